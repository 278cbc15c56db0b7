#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Hero;
union MSG_RESP_CAMP_BOSS_BATTLE;

// Who watches over heroes that have earned it.
struct CampProtector {
    int level = 0;  // 0: nobody
    std::string picture;
    int effect = 0;
};

// The user in the camp dungeons.
class Player_Camp {
  public:
    static inline Single<Player_Camp> m_pThis;
    static bool IsCampProtectorActive();  // one of them at least
    static CampProtector GetProtector(const std::vector<Hero*>& heroes);
    static int GetImgResByTypeId(u8 camp);  // its sign, as resources have them
    int GetCampBossRepress(i8) { return Unbuilt("Player_Camp::GetCampBossRepress"); }
    int GetCampBossHeroUp(Hero*) { return Unbuilt("Player_Camp::GetCampBossHeroUp"); }
    void SetDailyReward(int, const RewardResInfo&) { Unbuilt("Player_Camp::SetDailyReward"); }
    int GetBossSeasonState() { return Unbuilt("Player_Camp::GetBossSeasonState"); }  // 0: it runs, -1: there is none
    u32 GetBossSeasonTime() { return Unbuilt("Player_Camp::GetBossSeasonTime"); }
    void Clear() { Unbuilt("Player_Camp::Clear"); }
    void Update(float) { Unbuilt("Player_Camp::Update"); }
    std::string GetDailyRewardRes() { return Unbuilt("Player_Camp::GetDailyRewardRes"); }  // its picture; "": none
    bool CheckGainDailyRewardValid(int) { return Unbuilt("Player_Camp::CheckGainDailyRewardValid"); }
    void GainDailyReward(int) { Unbuilt("Player_Camp::GainDailyReward"); }
    void Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE*) { Unbuilt("Player_Camp::Server_RespCampBossBattle"); }
    void Server_RespUpdateCampDungeon(const char*) { Unbuilt("Player_Camp::Server_RespUpdateCampDungeon"); }
    void Server_RespCampDungeonDayReward(const char*) { Unbuilt("Player_Camp::Server_RespCampDungeonDayReward"); }
};
