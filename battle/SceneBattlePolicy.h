#pragma once
#include "battle/BattleLists.h"
#include "engine/Log.h"

struct T_PolicyParameter {
    CBaseObject* seeker = nullptr;
    u8 layers = 0;
    u8 policy = 0;
    u8 minDistance = 0, maxDistance = 0;
    u16 heroMark = 0;  // 0: any
    u8 kinds = 0;      // 0: all
    u8 races = 0;      // 0: all
    u8 self = 0;       // 5: never the seeker itself
    u8 lineSide = 0;
    u16 lockFlags = 0;
    u16 lineX = 0;
};

// Chooses whom an object attacks or casts at.
class SceneBattlePolicy : public BattleLists {
  public:
    CBaseObject* GetAttackNode(u8 /*camp*/, const T_PolicyParameter&, const Kq_Point_* /*cell*/) {
        return Unbuilt("SceneBattlePolicy::GetAttackNode");
    }
};
