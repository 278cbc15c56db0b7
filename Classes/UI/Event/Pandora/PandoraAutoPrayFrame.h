#pragma once
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_FATE_DICE_PRAY;

// Prays again and again, until a certain die comes.
class PandoraAutoPrayFrame : public BaseFrame {
  public:
    static inline Single<PandoraAutoPrayFrame> m_pThis;
    void ShowResult(const MSG_RESP_FATE_DICE_PRAY*) { Unbuilt("PandoraAutoPrayFrame::ShowResult"); }
};
