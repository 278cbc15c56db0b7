#pragma once
#include "engine/Log.h"

class INode;

// What the user does in card battles.
namespace SweepBattleInterface {

inline void CastMagicFromPlayer(INode*, u16) { Unbuilt("SweepBattleInterface::CastMagicFromPlayer"); }

}  // namespace SweepBattleInterface
