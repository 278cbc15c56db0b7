/*
 * Collects three agreements and, while the game loads, the player's word on whether he is an adult
 * or a minor whose guardian agrees. m_inCity tells the two uses apart; checkShow and Show set it
 * before the window opens, because _initData reads it. The platform reports through
 * setGuardianVerification, whether the window is open or not. Ticks, choices and reports all lead
 * to _refreshAllAgreementState, which decides whether the answer can be sent.
 */
#include "Classes/UI/System/GuardianVerificationFrame.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/System/Links.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"

enum E_GuardianState : u8 { Guardian_Unknown, Guardian_Agreed, Guardian_Settled };

static constexpr const char* Rows[] = {"#PrivacyCanvas", "#InfoCollectCanvas", "#PersonalInfoCollectCanvas"};
// What the platform reported belongs to one login, so it is cleared at the next. Without a window
// there is nothing to clear.
static const AtLogin s_forget([] {
    if (auto* window = GuardianVerificationFrame::m_pThis.existing())
        window->setGuardianVerification(false, false, false);
});
static auto& role() { return my<Player_Role>()->GetRole(); }

// Lets the loading go on only when the matter is settled or the platform has reported that all is
// done. Until the platform has reported anything, the answer is false and the loading waits.
bool GuardianVerificationFrame::checkShow() {
    if (IsShow()) return false;
    if (role().guardianState == Guardian_Settled || m_isFinished) return true;
    m_inCity = false;
    // With an alert open the window isn't shown now; a later call tries again.
    if (m_isRequired && !AlertFrame::m_pThis.Shown()) FormBase2::Show(true);
    return false;
}

void GuardianVerificationFrame::Show(bool animated) {
    // In the city nothing opens while the platform's report says that all is done.
    if (m_isFinished) return;
    m_inCity = true;
    FormBase2::Show(animated);
}

// An alert closes this window, too. The loading then waits, and opens it again.
void GuardianVerificationFrame::Close(bool animated) {
    FormBase2::Close(animated);
    // From here on the settled state answers checkShow. m_isFinished has to be cleared too, or
    // Show would refuse to open the window in the city later on.
    if (role().guardianState == Guardian_Settled) m_isRequired = m_hasGuardian = m_isFinished = false;
}

void GuardianVerificationFrame::setGuardianVerification(bool required, bool agreed, bool finished) {
    m_isRequired = required;
    m_hasGuardian = agreed;
    m_isFinished = finished;
    // Only an unknown state is raised, so a late report can't turn a settled one back into an
    // agreed one.
    if (agreed && role().guardianState == Guardian_Unknown) role().guardianState = Guardian_Agreed;
    if (IsShow()) _refreshAllAgreementState();
}

void GuardianVerificationFrame::_initUI() {
    Click("#ClsoeImg", [] { GameLogic::m_pThis->Exit(); });
    Click("#ChooseCanvas1", [this] { _choose(Choice_Adult); });
    Click("#ChooseCanvas2", [this] { _choose(Choice_Minor); });
    Get("#ChooseCanvas2")->SetEvtPriority(-10);  // gets touches before whatever lies over it
    Click("#PrivacyCanvas.LabCanvas1", [] { Browse(g_strTermsofServiceUrl); });
    Click("#PrivacyCanvas.LabCanvas3", [] { Browse(g_strPrivacyPolicyUrl); });
    Click("#InfoCollectCanvas.LabCanvas1", [] { Browse(g_strInfoCollectUrl); });
    Click("#PersonalInfoCollectCanvas.LabCanvas1", [] { Browse(g_strPersonalInfoCollectUrl); });
    for (int i = 0; i < int(std::size(Rows)); ++i)
        Click(Rows[i] + std::string(".SelectCanvas"), [this, i] { _tick({i}, !m_agreed[i]); });
    // With ticks 1, 0, 1 not all are set, so a press sets all three; the next press clears them.
    Click("#AgreeAllCanvas.SelectCanvas", [this] { _tick({0, 1, 2}, !_agreedToAll()); });
    Click("#BtnConfirm", &GuardianVerificationFrame::_confirm);
    Click("#BtnSubmit", &GuardianVerificationFrame::_submit);
}

void GuardianVerificationFrame::_initData() {
    constexpr float Gap = 5;
    // Cleared before the call of _tick below, whose refresh would otherwise go by the choice from
    // the last opening.
    m_choice = Choice_None;
    Visible({{"#ChooseCanvas1", !m_inCity},
             {"#ChooseCanvas2", !m_inCity},
             {"#ChooseCanvas1.Img2", false},
             {"#ClsoeImg", !m_inCity},
             {"#BtnConfirm", !m_inCity},
             {"#BtnSubmit", m_inCity}});
    for (const char* row : Rows) LayOutLinks(*Get<D_Canvas>(row), Gap);
    _tick({0, 1, 2}, false);
}

// The platform asks a minor's guardian, and answers through setGuardianVerification.
void GuardianVerificationFrame::_choose(E_Choice choice) {
    m_choice = choice;
    Visible("#ChooseCanvas1.Img2", choice == Choice_Adult);
    _refreshAllAgreementState();
    // If the guardian has already agreed, the platform isn't asked again. Otherwise the confirm
    // button stays disabled until its report arrives, since the refresh above found no guardian.
    if (choice == Choice_Minor && !m_hasGuardian) PlatformImpl::onShowGuardianVerification();
}

void GuardianVerificationFrame::_tick(std::initializer_list<int> agreements, bool agreed) {
    for (int i : agreements) m_agreed[i] = agreed;
    for (size_t i = 0; i < std::size(Rows); ++i) Visible(Rows[i] + std::string(".SelectCanvas.Img2"), m_agreed[i]);
    Visible("#AgreeAllCanvas.SelectCanvas.Img2", _agreedToAll());
    _refreshAllAgreementState();
}

void GuardianVerificationFrame::_refreshAllAgreementState() {
    constexpr int Agreed = 600, Asks = 597, Changed = 601, AtFirst = 595;
    // The guardian's consent counts only once the player has said that he is a minor. With
    // Choice_None the label already tells of the consent, but the mark and the confirm button
    // still wait for his click.
    const bool hasGuardian = m_choice == Choice_Minor && m_hasGuardian;
    Enable("#BtnSubmit", _agreedToAll());
    // Adult with three ticks: enabled. Minor with three ticks but no consent, or adult with two
    // ticks: disabled.
    Enable("#BtnConfirm", _agreedToAll() && (hasGuardian || m_choice == Choice_Adult));
    Get("#ChooseCanvas2")->SetTouchEnable(!hasGuardian);
    Visible("#ChooseCanvas2.Img2", hasGuardian);
    TextId("#ChooseCanvas2.Label", m_hasGuardian ? Agreed : Asks);
    TextId("#ContentLab", m_inCity ? Changed : AtFirst);
}

void GuardianVerificationFrame::_confirm() {
    constexpr int GuardianAnswer = 13;
    sendOperation(GuardianAnswer, Guardian_Settled);
    // Set before Close, which clears the platform's report only in the settled state. It doesn't
    // wait for the server's reply.
    role().guardianState = Guardian_Settled;
    Close(true);
}

void GuardianVerificationFrame::_submit() {
    Close(true);
    RequestNoticeVersion();
    // Cleared before CheckNotify, because the notice for the terms goes by this value and would
    // ask for the same window again.
    role().versionNotice = 0;
    my<Player_Notify>()->CheckNotify();
}
