/*
 * Takes a name and either asks the server to create the role or passes the name on to an alert for
 * the rename. Show prepares the first case, as _initData clears m_renames; UpadatePlayerName or
 * SetName has to come after it to switch to the second. The owner given to Show opens again when
 * the window is left.
 */
#include "Classes/UI/System/CreateRoleFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Frame.h"

constexpr const char* Name = "CanvasMain.NameEditBox";
constexpr int MostLetters = 21;

void CreateRoleFrame::Show(FormBase* owner) {
    const StepManager* guide = StepManager::m_pThis;
    // During the guide the window opens only at the step that asks for the name; at other steps
    // the call is ignored and the owner stays as it was.
    if (StepManager::m_pThis->IsGuide() && guide->GetCurrent() != Guide_NameYourself) return;
    m_owner = owner;
    FormBase::Show(true);
}

// A layout that is no larger than its window stands at the top, where the device's keyboard doesn't cover it.
static void placeAtTop(D_Frame& window, D_Control& shade) {
    constexpr int Gap = 20;
    const engine::Size screen = D_UI::GetScreenSize();
    // On a screen 640 high, a window of 500 passes, as 520 < 640, and goes to 640 - 520 = 120,
    // which leaves the gap of 20 above it. A larger one stays where it is.
    if (window.GetHeight() + Gap < int(screen.height))
        window.SetPosition((screen.width - float(window.GetWidth())) / 2,
                           screen.height - float(window.GetHeight() + Gap));
    // The shade's position counts from the window, so the window's own position is taken off
    // again: with the window at (200, 120) it goes to (-200, -120), the corner of the screen. This
    // must follow the move above.
    shade.setPosition(engine::Point() - window.GetPosition());
    shade.setContentSize(screen);
}

void CreateRoleFrame::_initUI() {
    Click("CanvasMain.CanvsOK", &CreateRoleFrame::_clickEvt);
    const auto leave = [this] {  // a player without a name is asked again when he needs one
        if (!StepManager::m_pThis->IsGuide()) _closeClickEvt(nullptr);
    };
    Click("ShadeBg", leave, Audio_None);
    Get<D_EditBox>(Name)->setInputMaxLength(MostLetters);
}

void CreateRoleFrame::_setText() { placeAtTop(*GetRoot(), *Get("ShadeBg")); }

void CreateRoleFrame::_initData() {
    m_renames = false;
    SetTitle(GetTextInfo(70));
    TextId("CanvasMain.CanvsOK.Label", 1);
    Get<D_EditBox>(Name)->SetText("");
    ShowRoom(*this, Name);
}

void CreateRoleFrame::UpadatePlayerName() {
    m_renames = true;
    SetTitle(GetTextInfo(34750));
}

void CreateRoleFrame::SetName(const std::string& name) {
    UpadatePlayerName();
    // Before the window is built there is no edit box to fill.
    if (GetRoot()) Get<D_EditBox>(Name)->SetText(name);
}

void CreateRoleFrame::ReqChangeName(const std::string& name) { RequestRename(name); }

// A new player's window stays open until the server has accepted the name.
void CreateRoleFrame::_clickEvt() {
    constexpr int NoName = 71;
    const std::string name = PlainText(Get<D_EditBox>(Name)->GetText());  // as others will read it
    // Tested after PlainText, so that input of which nothing is left is refused as well.
    if (Refuse(name.empty(), NoName)) return;
    if (!m_renames) return RequestCreateRole(name);
    AlertFrame::m_pThis->Show(Alert_RoleName, {}, this, name);
    // The alert's answer is ignored here: after either one the owner opens again.
    AlertFrame::m_pThis->setAlertBoolCallBack([this](bool) { _closeClickEvt(nullptr); });
    // Closes directly and not through _closeClickEvt, which would open the owner while the alert
    // is still asking.
    Close(true);
}

void CreateRoleFrame::_closeClickEvt(D_Control*) {
    Close(false);
    NC::Notify(AchievementsToPlay);
    if (m_owner && !m_owner->IsShow()) m_owner->Show(true);
}
