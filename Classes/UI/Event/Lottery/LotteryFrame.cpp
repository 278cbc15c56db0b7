/*
 * Gives the lottery screens their common frame: opening only with a known event, the buttons for
 * going back, and a clock that runs each second. The event's number and state come from _event,
 * which the derived screen supplies.
 */
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"

void LotteryFrame::Show() {
    if (_event().activity) BaseFrameTip::Show();
}

void LotteryFrame::Reflash() {
    if (IsShow()) _fillAnew();
}

void LotteryFrame::_beginUI() {
    BaseFrameTip::_beginUI();
    Click("BackBtn", [this] { Close(false); });
    TouchOutside("BackBtn");
    // The button is optional, so a layout without it gets no handler.
    if (GetControl("CloseBtn")) Click("CloseBtn", [] { FrameManager::m_pThis->PopToMain(); });
}

void LotteryFrame::_beginData() {
    BaseFrameTip::_beginData();
    Listen(SecondPassed, &LotteryFrame::_update);
    // Fills the clock at once instead of a second later.
    _update(0);
}

void LotteryFrame::_askAnew() { RequestAcTag(Events_Markets, _event().activity, 0); }

void LotteryFrame::_update(float) {
    if (!IsShow()) return;
    const auto [activity, state] = _event();
    Visible(m_time, !state);
    Text(m_time, FormatTimeLeft(ActivityExNewFrame::m_pThis->GetAcTime(activity)));
}
