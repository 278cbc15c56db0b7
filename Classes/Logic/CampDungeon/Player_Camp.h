#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"

class Hero;
union MSG_RESP_CAMP_DUNGEON_DAY_REWARD;
union MSG_RESP_UPDATE_CAMPDUNGEON;

enum E_BossSeason : i8 {
    BossSeason_None = -1,  // the season isn't known yet
    BossSeason_Fight,
    BossSeason_Counting,  // the best three are known, the other ranks not yet
    BossSeason_Podium,
    BossSeason_Over,
    BossSeason_Rest,
};

// The camp protector, who strengthens the heroes of one camp.
struct CampProtector {
    int level = 0;  // 0: no protector
    std::string picture;
    int effect = 0;
};

// The player's camp: the two towers of the Stairs, the camps' boss, and what the camp finds each day.
class Player_Camp {
  public:
    static inline Single<Player_Camp> m_pThis;
    static bool IsCampProtectorActive();  // true if at least one protector is active
    static CampProtector GetProtector(const std::vector<Hero*>& heroes);
    static int GetImgResByTypeId(u8 camp);  // the camp's sign

    // ---- the season of the camps' boss
    void ShowCampBoss();  // opens the boss's screen, or says what is missing
    E_BossSeason GetBossSeasonState() const { return m_bossState; }
    u32 GetBossSeasonTime() const { return u32(m_bossTime); }  // seconds until the next state
    bool HasBossSeason() const { return m_bossState != BossSeason_None && m_bossState != BossSeason_Over; }
    bool IsBossOpen() const { return m_bossState == BossSeason_Fight && m_bossTime > 0; }
    const MSG_RESP_CAMP_BOSS_SEASON_INFO& GetBossSeason() const { return m_boss; }
    int GetBossCamp() const;                 // from 1
    std::vector<u16> GetBossReCamp() const;  // the camps that may fight the boss
    int GetCampBossLv() const;
    std::string GetStatusIcon() const;                // picture on the way to the boss; "": none
    static std::string GetBuffUIRes(int buff);        // a picture
    static std::string GetFloorSilhouette(int camp);  // picture of a boss that was beaten
    void RequestGetCampBossReward() const;            // asks only if there is room for the reward
    void Server_RespCampBossSeasonInfo(const MSG_RESP_CAMP_BOSS_SEASON_INFO* message);
    void Server_RespCampBossSynInfo(const MSG_RESP_CAMP_BOSS_SYN_INFO* message);
    void Server_RespCampBossBuyInfo(const MSG_RESP_CAMP_BOSS_BUY_INFO* message);
    void Server_RespCampBossRankReward(const MSG_RESP_CAMP_BOSS_RANK_REWARD* message);

    // ---- the battle with the camps' boss
    void Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE* message) { m_bossBattle = *message; }
    void Server_RespCampBossBattleResult(const MSG_RESP_CAMP_BOSS_BATTLE_RESULT* message);
    int GetBossBattleMagic() const { return int(m_bossBattle.magic); }
    int GetCampBossRepress(bool ofDefence) const { return int(m_bossBattle.repress[ofDefence]); }  // in percent
    int GetCampBossHeroUp(const Hero* hero) const;  // the hero's percentage in place of 100; 0: the usual one

    void Clear();
    void Update(float seconds);

    // ---- the Stairs. The next floor can be climbed, and the last cleared floor repeated.
    void SetNextFloors(int plain, int forbidden) { m_next = {plain, forbidden}; }
    int GetAttackCampDungeonId(E_CampTower tower) const;  // the floor that can be fought
    bool IsCampDungeonFirstAttack(E_CampTower tower, int floor) const { return floor == m_next[tower]; }
    void AttackCampDungeon(E_CampTower tower, int floor) const;
    void Server_RespUpdateCampDungeon(MSG_RESP_UPDATE_CAMPDUNGEON* message);

    // ---- what the camp finds each day
    const std::vector<RewardResInfo>& GetDailyRewards() const { return m_daily; }
    static TypeResInfoBig ToReward(const RewardResInfo& found);  // the kinds of found rewards have numbers of their own
    void SetDailyReward(int place, const RewardResInfo& reward);
    std::string GetDailyRewardRes() const;  // picture of the waiting reward; "": none waits
    // item: the item that multiplies the reward; -1: none. False: the reward doesn't fit
    bool CheckGainDailyRewardValid(int item) const;
    void GainDailyReward(int item);
    void RefreshDailyData();
    void Server_RespCampDungeonDayReward(MSG_RESP_CAMP_DUNGEON_DAY_REWARD* message);

    Player_Camp();

  private:
    enum E_Room { Room_Enough, Room_ForNoResource, Room_ForNoItem };
    static E_Room _checkGetRewardValid(const std::vector<RewardResInfo>& rewards, int times);
    void _refreshTowers();
    void _takeRank(const union MSG_RESP_RANKINFO& page);

    std::array<int, 2> m_next{-1, 0};  // floors that come next
    std::vector<RewardResInfo> m_daily;
    E_BossSeason m_bossState = BossSeason_None;
    float m_bossTime = 0;
    MSG_RESP_CAMP_BOSS_SEASON_INFO m_boss{};
    MSG_RESP_CAMP_BOSS_BATTLE m_bossBattle{};
    float m_refresh = 0;  // seconds until the server is asked for the towers again
};
