/*
 * Puts a question to the player and runs the action that belongs to it when he agrees. Show keeps
 * the type, the ids and the screen to return to, and pauses the StepManager. OK looks the type up
 * in Questions, while cancelling goes back to what was there before. Each way closes this window
 * before another screen is shown.
 */
#include "Classes/UI/Common/ExitFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "uitoolkit/D_Frame.h"

namespace {

// A question, and the action of OK, which gets the first id.
struct Question {
    E_ExitFrameType type;
    int text;
    // Null if OK has nothing to send and only closes the window.
    void (*confirm)(i64 id);
    // Whether m_back shows again after OK; after a cancel it does in any case.
    bool comesBack;
};

// Rows are found by their type, so their order is free.
constexpr Question Questions[] = {
    {Exit_Game, 7, [](i64) { GameLogic::m_pThis->Exit(); }, false},
    {Exit_Alliance, 115151, RequestConsortiaDelMember, false},
    {Exit_Alliance2, 36171, RequestConsortiaDelMember, true},
    {Exit_RemoveMember, 36167, RequestConsortiaDelMember, true},
    {Exit_HandOverLead, 36053, RequestConsortiaGiven, true},
    {Exit_UpgradeBuff, 36142, [](i64 id) { RequestDomainBuffUpgrade(int(id)); }, true},
    {Exit_StartFight, 34183, nullptr, true},
    {Exit_8, 37076, nullptr, false},
    {Exit_9, 31691, nullptr, false},
};

const Question* find(E_ExitFrameType type) {
    const auto* found = std::ranges::find(Questions, type, &Question::type);
    return found == std::end(Questions) ? nullptr : found;
}

}  // namespace

void ExitFrame::_initUI() {
    m_root->SetEvtPriority(-3);  // takes touches before the screens below
    m_root->ZOrder(101);
    Click("OKCanvs", &ExitFrame::_confirm, Audio_None);
    Click("CancelCanvs", &ExitFrame::_cancel, Audio_None);
    // Closes without _showBehind, so neither m_back nor the report is shown again from here.
    Click("#Close", [this] { Close(true); });
}

void ExitFrame::_setText() {
    TextId("OKCanvs.Txt", 1);
    TextId("CancelCanvs.Txt", 2);
    SetTitle(GetTextInfo(68));
}

void ExitFrame::Show(E_ExitFrameType type, const std::vector<i64>& ids, FormBase* back) {
    // Noted before this window opens, since _showBehind needs to know what was on the screen until
    // then.
    m_overReport = BattleReportFrame::m_pThis.Shown();
    m_back = back;
    m_ids = ids;
    Show(true);
    // Show(true) returns early if the window is already open; the new type and text still apply
    // then.
    m_type = type;
    if (const Question* question = find(type)) TextId("TxtLabel", question->text);
    StepManager::m_pThis->Pause();
}

// Ignores the argument and closes at once, so that the screens shown right afterwards don't meet a
// shrinking window.
void ExitFrame::Close(bool) {
    if (IsShow()) FormBase::Close(false);
}

void ExitFrame::_confirm() {
    const Question* question = find(m_type);
    if (!question) return;
    // Leaving the game needs no id, and the window isn't closed first.
    if (m_type == Exit_Game) return question->confirm(0);
    // Without an id nothing is requested, but the window still closes.
    if (question->confirm && !m_ids.empty()) question->confirm(m_ids[0]);
    Close(true);
    if (question->comesBack) _showBack();
}

void ExitFrame::_cancel() {
    Close(true);
    _showBehind();
}

void ExitFrame::_closeClickEvt(D_Control* control) {
    // The base calls the virtual Close, so the window is gone before the others are shown.
    FormBase::_closeClickEvt(control);
    _showBehind();
}

void ExitFrame::_showBack() {
    if (m_back) m_back->ShowFrame();
}

void ExitFrame::_showBehind() {
    _showBack();
    // Comes last, after m_back has been shown.
    if (m_overReport) BattleReportFrame::m_pThis->Show(my<Player_Attack>()->GetFinishedBattle(), false);
}
