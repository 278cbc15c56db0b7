/*
 * Tells the player in the home city about the battles that Player_BattleNotice has collected.
 * tellBattles, entered as a HomeNotice, tries to open the window, and Show declines during the
 * guide, in other states or without notices. The list works on its own copy of the notices, and
 * closing the window from the top clears the originals.
 */
#include "Classes/UI/Battle/BattleNoticeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Mail/EmailFrame.h"

// Answers whether the window is open, not whether there are notices, since Show may have declined.
static bool tellBattles() {
    if (!Player_BattleNotice::m_pThis->Get().empty()) BattleNoticeFrame::m_pThis->Show();
    return BattleNoticeFrame::m_pThis.Shown();
}
static const HomeNotice s_notice{HomeNotice::Battles, tellBattles};

void BattleNoticeFrame::_initUI() {
    m_notices.Bind(this, "CanvasMain.CanvasTop.InfoCanvs.NoticedListBox", &BattleNoticeFrame::_fillNotice);
    Click("CanvasMain.OkBtn", &BattleNoticeFrame::_clickEvt);
}

void BattleNoticeFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CanvasMain.CanvasTop.InfoCanvs.NameLabel", 36186},
                                                     {"CanvasMain.CanvasTop.InfoCanvs.ContentLabel", 36187},
                                                     {"CanvasMain.OkBtn.Label", Phrase::Ok}};
    for (const auto& [path, text] : Texts) TextId(path, text);
}

void BattleNoticeFrame::Show() {
    const bool isFree = !StepManager::m_pThis->IsGuide() && GameLogic::m_pThis->GetState() == State_HomeCity;
    if (isFree && !Player_BattleNotice::m_pThis->Get().empty()) Show(true);
}

// A copy, so the rows don't depend on the originals, which Close may clear.
void BattleNoticeFrame::_initData() { m_notices.BindItemDatas(std::vector(Player_BattleNotice::m_pThis->Get())); }

void BattleNoticeFrame::_fillNotice(D_Canvas& cell, const BattleNotice& notice) {
    cell.Text("ItemCanvas.NameLabel", notice.Name());
    cell.Text("ItemCanvas.PowerCanvas.LabelNum", "%d", notice.power);
    cell.TextId("ItemCanvas.TimeLabel", Phrase::Ago, FormateTimeTrim(notice.secondsAgo, 1));
    if (auto* avatar = cell.Get<D_AvatarCanvas>("AvatarCanvas")) {
        avatar->SetAvatar(notice.head);
        avatar->SetTouchUserId(notice.user);
    }
}

// Closed first, while this window can still be the top frame, so that its notices are cleared
// before the letters open.
void BattleNoticeFrame::_clickEvt() {
    Close(true);
    EmailFrame::m_pThis->ShowBattles();
}

// If the player leaves the city from an attacker's card, the other notices wait until he comes back.
void BattleNoticeFrame::Close(bool animated) {
    if (!IsShow()) return;
    // Asked before FormBase::Close, after which this window could no longer be the top one.
    if (FrameManager::m_pThis->GetTopFrame() == this) Player_BattleNotice::m_pThis->Clear();
    FormBase::Close(animated);
}

// Goes past this class's own Close, which could clear the notices.
void BattleNoticeFrame::DoHide() { FormBase::Close(false); }
