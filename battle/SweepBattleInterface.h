/*
 * Offers one shared instance whose two battle calls pass their own names to Unbuilt and leave
 * their arguments unread, so pointers to undefined types are enough here.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"

class INode;
union MSG_RESP_BATTLE_OPERATION;

// Between the game and card battles.
class SweepBattleInterface {
  public:
    static inline Single<SweepBattleInterface> m_This;
    static SweepBattleInterface* Instance() { return m_This; }
    void SetBattleMode(const MSG_RESP_BATTLE_OPERATION*) { Unbuilt("SweepBattleInterface::SetBattleMode"); }
    void CastMagicFromPlayer(INode*, u16) { Unbuilt("SweepBattleInterface::CastMagicFromPlayer"); }
};
