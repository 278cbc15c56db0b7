#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"

class Hero;

// A battle that the server has decided, from both line-ups and the seed.
struct T_ChampionshipBattleMatching {
    u32 seed = 0;
    ChampionshipSide left{}, right{};  // left attacks, right defends
    u8 map = 0;
};

// The championship: a season of battles between teams of heroes. Holds what the server last told of the player in it.
class Player_HeroChampionship {
  public:
    static inline Single<Player_HeroChampionship> m_pThis;
    void Clear() { *this = {}; }
    void Update(float seconds);
    void RefreshDailyData();  // when a new day begins

    bool IsHeroChampionshipInit() const { return m_status != Championship_Unknown; }
    bool IsHeroChampionshipOpen() const { return m_status == Championship_Open || m_status == Championship_Locked; }
    E_ChampionshipStatus GetStatus() const { return m_status; }
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& GetInfo() const { return m_info; }
    std::vector<ChampionshipPlace> GetTeam() const;  // the saved team
    bool IsHeroInTeam(int hero) const;
    bool MayFight(const Hero& hero) const;                // true if the hero may fight this season
    float GetSeasonTime() const { return m_seasonTime; }  // seconds; 0: no season is on
    float GetStatusTime() const { return m_statusTime; }

    void AttackChampionshipBattle();
    void ReturnHome();   // leaves the screen that sets up the line-up
    void OpenRanking();  // opens the ranking as soon as its first page has come

    void Server_RespHeroChampionshipInfo(const MSG_RESP_HERO_CHAMPIONSHIP_INFO* message);
    void Server_RespHeroChampionshipBattle(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE* message);
    void Server_RespHeroChampionshipBuyNum(const MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM* message);
    void Server_RespHeroChampionshipReward();
    void Server_RespChampionshipUserRank(const MSG_RESP_CHAMPIONSHIP_RANKINFO* message);

  private:
    void _saved(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE& message);

    E_ChampionshipStatus m_status = Championship_Unknown;
    float m_seasonTime = 0, m_statusTime = 0;  // seconds; at 0 the server is asked again
    MSG_RESP_HERO_CHAMPIONSHIP_INFO m_info{};
    T_ChampionshipBattleMatching m_match;
    bool m_opensRanking = false;
};
