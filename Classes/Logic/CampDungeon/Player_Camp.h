#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Hero;
union MSG_RESP_CAMP_BOSS_BATTLE;
union MSG_RESP_CAMP_BOSS_SEASON_INFO;
union MSG_RESP_CAMP_DUNGEON_DAY_REWARD;
union MSG_RESP_UPDATE_CAMPDUNGEON;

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
    int GetCampBossRepress(i8) { return Unbuilt("Player_Camp::GetCampBossRepress"); }
    int GetCampBossHeroUp(Hero*) { return Unbuilt("Player_Camp::GetCampBossHeroUp"); }

    // ---- the season of the camps' boss
    void ShowCampBoss();                                                                // or says what is missing
    std::vector<u16> GetBossReCamp() { return Unbuilt("Player_Camp::GetBossReCamp"); }  // the camps that may fight it
    int GetBossSeasonState() const { return m_bossSeason; }                             // 0: it runs, -1: there is none
    u32 GetBossSeasonTime() const { return u32(m_bossTime); }                           // seconds until the next state
    bool HasBossSeason() const { return m_bossSeason != -1 && m_bossSeason != 3; }
    void Server_RespCampBossSeasonInfo(MSG_RESP_CAMP_BOSS_SEASON_INFO* message);

    void Clear();
    void Update(float seconds);
    void Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE*) {
        Unbuilt("Player_Camp::Server_RespCampBossBattle");
    }
    void Server_RespCampBossRankReward(const char*) { Unbuilt("Player_Camp::Server_RespCampBossRankReward"); }
    void Server_RespCampBossBuyInfo(const char*) { Unbuilt("Player_Camp::Server_RespCampBossBuyInfo"); }
    void Server_RespCampBossSynInfo(const char*) { Unbuilt("Player_Camp::Server_RespCampBossSynInfo"); }
    void Server_RespCampBossBattleResult(const char*) { Unbuilt("Player_Camp::Server_RespCampBossBattleResult"); }

    // ---- the towers. The next floor can be climbed, and the last one that was cleared again.
    void SetNextFloors(int plain, int forbidden) { m_next = {plain, forbidden}; }
    int GetAttackCampDungeonId(E_CampTower tower) const;  // the floor to fight
    bool IsCampDungeonFirstAttack(E_CampTower tower, int floor) const { return floor == m_next[tower]; }
    void AttackCampDungeon(E_CampTower tower, int floor) const;
    void Server_RespUpdateCampDungeon(MSG_RESP_UPDATE_CAMPDUNGEON* message);

    // ---- what the camp finds each day
    const std::vector<RewardResInfo>& GetDailyRewards() const { return m_daily; }
    void SetDailyReward(int place, const RewardResInfo& reward);
    std::string GetDailyRewardRes() const;           // a picture; "": nothing waits
    bool CheckGainDailyRewardValid(int item) const;  // which multiplies it; -1: none. False: it doesn't fit
    void GainDailyReward(int item);
    void RefreshDailyData();
    void Server_RespCampDungeonDayReward(MSG_RESP_CAMP_DUNGEON_DAY_REWARD* message);

  private:
    enum E_Room { Room_Enough, Room_ForNoResource, Room_ForNoItem };
    static E_Room _checkGetRewardValid(const std::vector<RewardResInfo>& rewards, int times);

    std::array<int, 2> m_next{-1, 0};  // floors
    std::vector<RewardResInfo> m_daily;
    int m_bossSeason = -1;
    float m_bossTime = 0;
    float m_refresh = 0;  // seconds until the towers are asked for again
};
