/*
 * Shows the reward that waits for the player after a boss and lets him claim it. Show stores the
 * caller and the boss before the form opens, because _refresh reads the boss at once. Each
 * WorldBossTold refreshes the form again and closes it when no reward waits any longer. Both
 * claiming and the close button bring the caller back.
 */
#include "Classes/UI/WorldBoss/WorldBossRewardAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Prizes = "CanvasMain.RewardCanvs", *Take = "CanvasMain.SubMitCanvas";

void WorldBossRewardAlertFrame::Show(FormBase* caller, WB_ActivityType activity) {
    m_caller = caller;
    m_activity = activity;
    FormBase::Show(true);
}

void WorldBossRewardAlertFrame::_initUI() {
    Click(Take, &WorldBossRewardAlertFrame::_claim);
    if (D_Control* ground = GetControl("FrameBkgCanvs")) ground->SetTouchEnable(false);
}

void WorldBossRewardAlertFrame::_setText() {
    constexpr int Title = 44040;
    SetTitle(GetTextInfo(Title));
    TextId("NameLabel", Phrase::ClaimNow);
    TextId("CanvasMain.SubMitCanvas.Label", Phrase::Ok);
}

void WorldBossRewardAlertFrame::_initData() {
    Listen(WorldBossTold, &WorldBossRewardAlertFrame::_refresh);
    _refresh();
}

void WorldBossRewardAlertFrame::_refresh() {
    if (!IsShow()) return;
    if (WorldBossMgr::m_pThis->GetRewardStatus(m_activity) != WBReward_Waits) return Close(true);
    const std::vector<TypeResInfoBig> rewards = WorldBossMgr::m_pThis->GetOwnReward(m_activity);
    Visible(Prizes, !rewards.empty());
    Rewards(Prizes, rewards, {.gap = 8, .centred = true});
    D_Control* row = Get(Prizes);
    // Centres the row in its parent: 400 wide in 600 starts at 100.
    row->setPositionX(float(row->GetCanvas()->_width() - row->_width()) / 2);
}

// Without room for all rewards, nothing is claimed.
void WorldBossRewardAlertFrame::_claim() {
    const std::vector<TypeResInfoBig> rewards = WorldBossMgr::m_pThis->GetOwnReward(m_activity);
    // With nothing to gain no request is sent, and the form just gives way to its caller.
    if (!rewards.empty()) {
        if (!CItemMgr::m_pThis->CheckAddRewardValidTip(rewards)) return;
        WorldBossMgr::m_pThis->MyRequestWorldGainReward(m_activity);
    }
    _leave();
}

// Closing this way claims nothing, so the reward keeps waiting.
void WorldBossRewardAlertFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    if (m_caller) m_caller->Show(true);
}

void WorldBossRewardAlertFrame::_leave() {
    // The form may be closed already, but the caller has to come back all the same.
    if (IsShow()) Close(false);
    if (m_caller) m_caller->Show(true);
}
