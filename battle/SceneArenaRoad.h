#pragma once
#include "battle/Kq_Point_.h"
#include "engine/Std.h"

struct T_SweepBuildInfo;
struct T_SweepCardInfo;
struct T_SweepMonsterInfo;
struct T_TowerDefenceInfo;
struct T_UnearthlyInfo;

// The ways that heroes take in the arena, from the attackers' hall to the defenders' hall, and the honour of a battle.
class SceneArenaRoad {
  public:
    static const std::vector<Kq_Point_>& GetArenaRoad(u8 type);  // places of the map
    static std::vector<Kq_Point_> GetWay(u8 site, u8 camp);      // the way of a hero who starts at this site
    static u8 GetHonor(bool won);

    // ---- tables of other modes, whose battles use them as well; null: no such entry
    static const T_TowerDefenceInfo* GetTowerDefenceInfo(int level);
    static const T_UnearthlyInfo& GetUnearthlyInfo();  // of the Battle of Cards
    static const T_SweepBuildInfo* GetSweepBuildInfo(int kind);
    static const T_SweepCardInfo* GetSweepCardInfo(int card);
    static const T_SweepMonsterInfo* GetSweepMonsterInfo(int group);
    static u32 GetSweepRepress(u8 camp);  // which camp this one is strong against, and how much
};
