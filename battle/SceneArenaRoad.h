#pragma once
#include "battle/Kq_Point_.h"
#include "engine/Std.h"

// The ways that heroes take in the arena, from the attackers' hall to the defenders', and the honour of a battle.
class SceneArenaRoad {
  public:
    static const std::vector<Kq_Point_>& GetArenaRoad(u8 type);  // places of the map; of an unknown type the first
    static std::vector<Kq_Point_> GetWay(u8 site, u8 camp);      // from where a hero sets out there
    static u8 GetHonor(bool won);
};
