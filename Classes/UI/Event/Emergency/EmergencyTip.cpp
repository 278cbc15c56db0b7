/*
 * Announces a new boss once on the home screen. EmergencyMain sets the boss, the home notice calls
 * Show, and the button leads to the choice of grade if he is still there.
 */
#include "Classes/UI/Event/Emergency/EmergencyTip.h"

#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencySel.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

using namespace engine;

static const HomeNotice s_notice{HomeNotice::Emergency, [] {
                                     if (GameFrame::m_pThis.Shown()) EmergencyTip::m_pThis->Show();
                                     return EmergencyTip::m_pThis->IsShow();
                                 }};

// GetEvent also finds bosses whose time is over, hence the look at the clock.
static bool isHere(int boss) {
    const auto event = EmergencyMain::m_pThis->GetEvent(boss);
    return event && TimeLeft(event->end) > 0;
}

void EmergencyTip::_initUI() {
    Click("#Close", [this] { Close(false); });
    Click("#Btn", &EmergencyTip::_go);
}

void EmergencyTip::Show() {
    constexpr u8 Dim = 153, Bright = 255;
    if (!m_boss || !isHere(m_boss)) return;
    BaseFrame::Show();
    // Emptying m_boss keeps the same notice from showing twice; m_shown holds the boss for the
    // button.
    m_shown = std::exchange(m_boss, 0);
    D_Control* sign = Get("a");
    // Ends the pulse of an earlier showing, so that two don't run at once.
    sign->stopAllActions();
    sign->setOpacity(Bright);
    sign->runAction(act::forever(act::sequence({act::fadeTo(0.75f, Dim), act::fadeTo(0.75f, Bright)})));
}

void EmergencyTip::_go() {
    Close(false);
    if (isHere(m_shown)) EmergencySel::m_pThis->Show(*EmergencyMain::m_pThis->GetEvent(m_shown));
}
