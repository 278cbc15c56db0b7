/*
 * Names the states of a battle, from preview to replay, and gives the frame class that is told of
 * them.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_PTBattleStatus { PTBattle_Preview = 0, PTBattle_Live = 1, PTBattle_Finished = 2, PTBattle_Replay = 3 };

// A battle of the territorial dispute.
class PTBattleFrame : public BaseFrame {
  public:
    static inline Single<PTBattleFrame> m_pThis;
    void SetStatus(E_PTBattleStatus) { Unbuilt("PTBattleFrame::SetStatus"); }
};
