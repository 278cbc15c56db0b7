#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"

class Hero;
union MSG_RESP_CAMP_DUNGEON_DAY_REWARD;
union MSG_RESP_UPDATE_CAMPDUNGEON;

enum E_BossSeason : i8 {
    BossSeason_None = -1,  // nothing is known
    BossSeason_Fight,
    BossSeason_Counting,  // the best three are known, others not yet
    BossSeason_Podium,
    BossSeason_Over,
    BossSeason_Rest,
};

// Who watches over heroes that have earned it.
struct CampProtector {
    int level = 0;  // 0: nobody
    std::string picture;
    int effect = 0;
};

// What the user's camp does: it climbs two towers, and finds something for him each day.
class Player_Camp {
  public:
    static inline Single<Player_Camp> m_pThis;
    static bool IsCampProtectorActive();  // one of them at least
    static CampProtector GetProtector(const std::vector<Hero*>& heroes);
    static int GetImgResByTypeId(u8 camp);  // its sign, as resources have them

    // ---- the season of the camps' boss
    void ShowCampBoss();  // or says what is missing
    E_BossSeason GetBossSeasonState() const { return m_bossState; }
    u32 GetBossSeasonTime() const { return u32(m_bossTime); }  // seconds until the next state
    bool HasBossSeason() const { return m_bossState != BossSeason_None && m_bossState != BossSeason_Over; }
    bool IsBossOpen() const { return m_bossState == BossSeason_Fight && m_bossTime > 0; }
    const MSG_RESP_CAMP_BOSS_SEASON_INFO& GetBossSeason() const { return m_boss; }
    int GetBossCamp() const;                 // from 1
    std::vector<u16> GetBossReCamp() const;  // the camps that may fight it
    int GetCampBossLv() const;
    std::string GetStatusIcon() const;                // of the way to the boss; "": there is none
    static std::string GetBuffUIRes(int buff);        // a picture
    static std::string GetFloorSilhouette(int camp);  // of a boss that was beaten
    void RequestGetCampBossReward() const;            // if there is room for it
    void Server_RespCampBossSeasonInfo(const MSG_RESP_CAMP_BOSS_SEASON_INFO* message);
    void Server_RespCampBossSynInfo(const MSG_RESP_CAMP_BOSS_SYN_INFO* message);
    void Server_RespCampBossBuyInfo(const MSG_RESP_CAMP_BOSS_BUY_INFO* message);
    void Server_RespCampBossRankReward(const MSG_RESP_CAMP_BOSS_RANK_REWARD* message);

    // ---- the battle with him
    void Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE* message) { m_bossBattle = *message; }
    void Server_RespCampBossBattleResult(const MSG_RESP_CAMP_BOSS_BATTLE_RESULT* message);
    int GetBossBattleMagic() const { return int(m_bossBattle.magic); }
    int GetCampBossRepress(bool ofDefence) const { return int(m_bossBattle.repress[ofDefence]); }  // in percent
    int GetCampBossHeroUp(const Hero* hero) const;  // what he has in place of 100 percent; 0: nothing else

    void Clear();
    void Update(float seconds);

    // ---- the towers. The next floor can be climbed, and the last one that was cleared again.
    void SetNextFloors(int plain, int forbidden) { m_next = {plain, forbidden}; }
    int GetAttackCampDungeonId(E_CampTower tower) const;  // the floor to fight
    bool IsCampDungeonFirstAttack(E_CampTower tower, int floor) const { return floor == m_next[tower]; }
    void AttackCampDungeon(E_CampTower tower, int floor) const;
    void Server_RespUpdateCampDungeon(MSG_RESP_UPDATE_CAMPDUNGEON* message);

    // ---- what the camp finds each day
    const std::vector<RewardResInfo>& GetDailyRewards() const { return m_daily; }
    static TypeResInfoBig ToReward(const RewardResInfo& found);  // its kinds have numbers of their own
    void SetDailyReward(int place, const RewardResInfo& reward);
    std::string GetDailyRewardRes() const;           // a picture; "": nothing waits
    bool CheckGainDailyRewardValid(int item) const;  // which multiplies it; -1: none. False: it doesn't fit
    void GainDailyReward(int item);
    void RefreshDailyData();
    void Server_RespCampDungeonDayReward(MSG_RESP_CAMP_DUNGEON_DAY_REWARD* message);

    Player_Camp();

  private:
    enum E_Room { Room_Enough, Room_ForNoResource, Room_ForNoItem };
    static E_Room _checkGetRewardValid(const std::vector<RewardResInfo>& rewards, int times);
    void _refreshTowers();
    void _takeRank(const union MSG_RESP_RANKINFO& page);

    std::array<int, 2> m_next{-1, 0};  // floors
    std::vector<RewardResInfo> m_daily;
    E_BossSeason m_bossState = BossSeason_None;
    float m_bossTime = 0;
    MSG_RESP_CAMP_BOSS_SEASON_INFO m_boss{};
    MSG_RESP_CAMP_BOSS_BATTLE m_bossBattle{};
    float m_refresh = 0;  // seconds until the towers are asked for again
};
