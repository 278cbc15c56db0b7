/*
 * Keeps a button above the guide that opens the dialog for changing the account and pauses the
 * guide's steps. Show does nothing if the button is already there or the edition has no account
 * switch.
 */
#include "Classes/UI/System/SwitchFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "platform/Service.h"
#include "platform/Track.h"
#include "uitoolkit/D_Frame.h"

void SwitchFrame::Show() {
    if (!IsShow() && !Service::isEdition("editionsWithoutAccountSwitch")) BaseFrame::Show();
}

void SwitchFrame::_initUI() {
    constexpr int OverTheGuide = 19998, BeforeTheGuide = -333;
    GetRoot()->ZOrder(OverTheGuide);
    // Bound without a sound, because _btnClick plays it itself, and only after the exit window has
    // been ruled out.
    Click("Btn", &SwitchFrame::_btnClick, Audio_None);
    Get("Btn")->SetEvtPriority(BeforeTheGuide);
}

void SwitchFrame::_btnClick() {
    if (ExitFrame::m_pThis.Shown()) return;
    if (GetSelfScene()->IsOnBuilding()) GetSelfScene()->CancelTestAddBuilding();
    PlayClickSound();
    NewSettingConfirmFrame::m_pThis->Show(Account_Change);
    StepManager::m_pThis->Pause();
    NC::Notify(Track::TouchedSwitch);
}
