#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "engine/Log.h"

enum ChampionshipPhase : int {
    Championship_Unknown,
    Championship_Over,
    Championship_Preparing,
    Championship_Running,
    Championship_Pausing,
};

// The user in the championship of heroes, as the server last told it.
class Player_HeroChampionship {
  public:
    static inline Single<Player_HeroChampionship> m_pThis;
    void Clear() { *this = {}; }
    void Update(float seconds);
    bool IsHeroInTeam(int hero) const;
    bool IsHeroChampionshipInit() const { return m_phase != Championship_Unknown; }
    bool IsHeroChampionshipOpen() const { return m_phase == Championship_Preparing || m_phase == Championship_Running; }
    void AttackChampionshipBattle() { Unbuilt("Player_HeroChampionship::AttackChampionshipBattle"); }
    int GetMapId() const { return m_map; }
    int GetBattlesLeft() const { return m_battles; }  // today
    int GetPurchasesLeft() const { return m_purchases; }
    void Server_RespHeroChampionshipInfo(const MSG_RESP_HERO_CHAMPIONSHIP_INFO* message);
    void Server_RespHeroChampionshipBattle(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE* message);
    void Server_RespHeroChampionshipBuyNum(const MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM* message);
    void Server_RespHeroChampionshipReward() { Unbuilt("Player_HeroChampionship::Server_RespHeroChampionshipReward"); }
    void Server_RespChampionshipUserRank(const char*) {
        Unbuilt("Player_HeroChampionship::Server_RespChampionshipUserRank");
    }
    void ReturnHome() { Unbuilt("Player_HeroChampionship::ReturnHome"); }

  private:
    ChampionshipPhase m_phase = Championship_Unknown;
    std::array<float, 2> m_timesLeft{};  // until the server is asked again
    std::vector<ChampionshipPlace> m_team;
    int m_map = 0, m_battles = 0, m_purchases = 0;
};
