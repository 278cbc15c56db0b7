/*
 * Show hands its own name to UnbuiltScreen and leaves the message unread, so a null pointer makes
 * no difference here.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

union MSG_RESP_FATE_DICE_PRAY;

// What a prayer has brought.
class PandoraPrayTipFrame : public BaseFrame {
  public:
    static inline Single<PandoraPrayTipFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const MSG_RESP_FATE_DICE_PRAY*) { UnbuiltScreen("PandoraPrayTipFrame::Show"); }
};
