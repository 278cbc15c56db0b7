#pragma once
#include "battle/Kq_Point_.h"
#include "engine/Std.h"

struct T_SweepBuildInfo;
struct T_SweepCardInfo;
struct T_SweepMonsterInfo;
struct T_TowerDefenceInfo;
struct T_UnearthlyInfo;

// The ways that heroes take in the arena, from the attackers' hall to the defenders', and the honour of a battle.
class SceneArenaRoad {
  public:
    static const std::vector<Kq_Point_>& GetArenaRoad(u8 type);  // places of the map; of an unknown type the first
    static std::vector<Kq_Point_> GetWay(u8 site, u8 camp);      // from where a hero sets out there
    static u8 GetHonor(bool won);

    // ---- of other modes, whose battles use these as well; null: there is none
    static const T_TowerDefenceInfo* GetTowerDefenceInfo(int level);
    static const T_UnearthlyInfo& GetUnearthlyInfo();  // the field of the battle of cards
    static const T_SweepBuildInfo* GetSweepBuildInfo(int kind);
    static const T_SweepCardInfo* GetSweepCardInfo(int card);
    static const T_SweepMonsterInfo* GetSweepMonsterInfo(int group);
    static u32 GetSweepRepress(u8 camp);  // against which other one it is strong, and how much
};
