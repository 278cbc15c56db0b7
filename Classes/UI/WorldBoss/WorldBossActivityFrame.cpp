/*
 * Runs what the boss screens share: the progress bar, the attempts, the reward button and the
 * countdown. _beginUI wires the controls, _beginData subscribes to events and ends in Refresh, and
 * Refresh redraws everything, with _fill as the hook for the derived screen. A changed item
 * redraws only the attempts, and a passed second only the countdown. A ticket of 0 switches off
 * all that concerns attempts.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/WorldBoss/WorldBossHelpFrame.h"
#include "Classes/UI/WorldBoss/WorldBossRankNewFrame.h"
#include "Classes/UI/WorldBoss/WorldBossRewardAlertFrame.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *Bar = "CanvasMain.LeftCanvas.HpPro", *Worn = "CanvasMain.LeftCanvas.LabelPro",
                     *Tip = "CanvasMain.LeftCanvas.LabelTip", *TipImage = "CanvasMain.LeftCanvas.ImageTip",
                     *More = "#AddImg";
constexpr int RewardWaits = 23;  // number of an effect

void WorldBossActivityFrame::_beginUI() {
    FormBase::_beginUI();
    if (!GetRoot()) return;
    if (GetControl(Bar)) Get<D_ProgressEx>(Bar)->SetMaximum(100);
    Visible(m_places.reward, false);
    // The Legion's screen fills this label in its own _updateTime.
    if (m_activity != WB_Legion) HideLeftovers({"#LabelTime"});
    Click("BackCanvas", [this] { Close(false); });
    // The tabs of the ranking are numbered one above the activities, so both enums must keep the
    // same order.
    Click("#BtnRank", [this] { WorldBossRankNewFrame::m_pThis->Show(E_WorldBossRankNewFrameTab(m_activity + 1)); });
    Click(FormatText("%s.BtnHelp", {m_places.info}), [this] { WorldBossHelpFrame::m_pThis->Show(m_activity); });
    Click(m_places.reward, &WorldBossActivityFrame::_clickReward);
    if (!m_ticket) return;
    Click(m_places.challenge, [this] {
        if (event()->CheckChallenge(m_activity)) _challenge();
    });
    Click(More, [this] {
        if (CItemMgr::m_pThis->CanUseItem(m_ticket)) FunctionHelp::WantToDo(Help_Item, m_ticket, this);
    });
}

void WorldBossActivityFrame::_beginData() {
    FormBase::_beginData();
    Listen({WorldBossTold, SessionResumed}, &WorldBossActivityFrame::Refresh);  // answers may be lost
    Listen(SecondPassed, &WorldBossActivityFrame::_updateTime);
    if (m_ticket) Listen(ItemChanged, &WorldBossActivityFrame::_refreshChallenge);
    Refresh();
}

void WorldBossActivityFrame::_doClose() {
    _stopUIEffect(m_places.reward);
    FormBase::_doClose();
}

void WorldBossActivityFrame::Refresh() {
    if (!IsShow()) return;
    if (GetControl(Bar)) {
        Get<D_ProgressEx>(Bar)->SetContentValue(event()->GetActivityCompleteRate(m_activity));
        Text(Worn, event()->GetActivityCompleteRateDes(m_activity));
    }
    _refreshChallenge();
    _refreshReward();
    // _fill may close the screen, as the Legion's does, so _updateTime checks IsShow again.
    _fill();
    _updateTime();
}

void WorldBossActivityFrame::_refreshChallenge() {
    if (!IsShow() || !m_ticket) return;
    auto& button = *Get<D_Canvas>(m_places.challenge);
    const int left = event()->GetChallengeNum(m_activity), most = StaticDB::GetWorldBossChallengeTimes();
    const bool runs = event()->IsOpen() && !event()->IsBeaten(m_activity);
    button.Text("TwoCanvas.LabelNum", "%d/%d", left, most);
    button.Visible({{"TwoCanvas", runs}, {"OneCanvas", !runs}});
    button.SetTouchEnable(true);  // a tap on the grey button tells why it is grey
    button.SetGray(!runs || !left);
    // More attempts are offered only below the maximum: with 3 of 3 left the button stays hidden.
    // The undead boss never offers them, although his screen passes a ticket, which it needs to
    // get its challenge button wired.
    const bool mayHaveMore = m_activity != WB_Undead && left < most && !event()->IsBeaten(m_activity);
    Visible(More, mayHaveMore && CItemMgr::m_pThis->CanUseItem(m_ticket));
}

// ---- the reward

void WorldBossActivityFrame::_refreshReward() {
    const bool waits = event()->GetRewardStatus(m_activity) == WBReward_Waits;
    Visible(m_places.reward, waits);
    // Stopped before it is played, so that repeated refreshes do not pile up effects.
    _stopUIEffect(m_places.reward);
    if (waits) _playUIEffect(RewardWaits, m_places.reward);
}

void WorldBossActivityFrame::_clickReward() {
    // Read again at the tap, since the status may have changed after the last refresh.
    const WB_RewardStatus status = event()->GetRewardStatus(m_activity);
    if (status == WBReward_Waits)
        WorldBossRewardAlertFrame::m_pThis->Show(this, m_activity);
    else
        WorldBossMgr::ShowRewardErrorMsg(status);
}

void WorldBossActivityFrame::_updateTime() {
    if (!IsShow() || !GetControl(Tip)) return;
    const int left = event()->GetRewardRemainTime(m_activity);
    const bool waits = event()->GetRewardStatus(m_activity) == WBReward_Waits;
    Visible({{Tip, left > 0 || waits}, {TipImage, left > 0 || waits}});
    // 125 seconds are shown as 02:05. At 0 the other text is set, which is seen only while a
    // reward waits, as both controls are hidden otherwise.
    left > 0 ? Text(Tip, "%02d:%02d", left / 60, left % 60) : TextId(Tip, Phrase::YoursNow);
}
