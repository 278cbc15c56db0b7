/*
 * Shows what the towers have yielded while the player was idle, with a running clock, and offers a
 * fast reward for strength or a video. The first Show stores the finds and the time, then opens
 * the window, where _initData displays them. Idle rewards and those paid with strength pass
 * through _take, which sends the request from within ClaimRewards.
 */
#include "Classes/UI/Towers/TowerDefenseAFKFrame.h"

#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Take = 1;

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }

void TowerDefenseAFKFrame::Show(std::vector<TypeResInfoBig> rewards, int seconds) {
    // While the window is open, new finds are ignored, so the list on show and m_rewards stay the
    // same.
    if (IsShow()) return;
    m_rewards = std::move(rewards);
    m_seconds = float(seconds);
    Show(true);
}

void TowerDefenseAFKFrame::_initUI() {
    Click("#BtnGet", &TowerDefenseAFKFrame::_claim);
    // Closing claims as well, so the finds aren't left behind.
    Click("#BtnClose", &TowerDefenseAFKFrame::_claim);
    Click("#BtnPatro", &TowerDefenseAFKFrame::_offerFast);
}

void TowerDefenseAFKFrame::_initData() {
    constexpr int Longest = 182009;
    Listen(SecondPassed, &TowerDefenseAFKFrame::_update);
    SetButtonCloseVisible(false);
    Rewards("#ListBox", m_rewards);
    ExplainRewards(*Get<D_ListBox>("#ListBox"));
    Visible("#LabelEmpty", m_rewards.empty());
    Enable("#BtnGet", !m_rewards.empty());
    Enable("#BtnPatro", info().fastRewardsLeft > 0);
    TextId("#LabelTip", Longest, FormateDateTime(StaticDB::GetTDSettings().HungUpTimeMax, true));
    // Shows the time at once instead of a second later.
    _update(0);
}

// After a full screen the finds are out of date, so the window closes for good.
bool TowerDefenseAFKFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    // Forms and pop-up windows, such as the question of _offerFast, leave this window to the usual
    // handling. Anything else removes it.
    if (pushed->IsForm() || pushed->IsPopFrame()) return AlertSimpleEmptyFrame::FallToBottom(above, pushed);
    FrameManager::m_pThis->PopFrame(this, false, true);
    return true;
}

void TowerDefenseAFKFrame::_update(float seconds) {
    // The clock stops at the longest idle time: with a limit of 28800, 28799.5 + 1 becomes 28800.
    m_seconds = std::min(m_seconds + seconds, float(StaticDB::GetTDSettings().HungUpTimeMax));
    Text("#LabelTime", FormateDateTime(int(m_seconds), true));
}

// If a stack is full, the player is asked first, and this window doesn't open again afterwards.
void TowerDefenseAFKFrame::_take(const std::vector<TypeResInfoBig>& rewards, int kind) {
    // The request and the closing wait in the callback, so nothing is requested unless
    // ClaimRewards runs it.
    ClaimRewards(ThatNeedRoom(rewards), this, [=, this] {
        RequestTDAFKReward(kind, Take);
        Close(true);
    });
    if (!IsShow()) FrameManager::m_pThis->PopFrame(this, false, true);
}

void TowerDefenseAFKFrame::_claim() {
    constexpr int Idle = 0;
    // With nothing found, the window closes without a request.
    if (!m_rewards.empty()) _take(m_rewards, Idle);
    Close(true);
}

void TowerDefenseAFKFrame::_offerFast() {
    constexpr int Title = 182008, Question = 182010, Left = 182011, Placement = 15;
    // Together with Idle = 0 in _claim, these are the kinds of RequestTDAFKReward.
    enum { ForStrength = 1, ForVideo };
    AlertSimpleBuyTipFrame* question = AlertSimpleBuyTipFrame::m_pThis;
    question->Show(
        Title, Question, FormatText(GetTextInfo(Left), {info().fastRewardsLeft}).c_str(),
        [this] { _take(my<Player_TowerDefence>()->GetFastRewards(), ForStrength); }, true);
    question->SetButtonOKVisible(true);
    // Paying needs both a fast reward that is left and enough strength. With a cost of 10, a
    // strength of 9 keeps the button disabled.
    question->SetButtonOKEnabled(info().fastRewardsLeft > 0 && info().strength >= StaticDB::GetTDSettings().HungUpCost);
    question->UseAdButton(Placement, {}, [] {
        // Holders of the privilege get the reward requested at once, as kind ForVideo. For others
        // this returns false without a request.
        if (!my<Player_TowerDefence>()->IsTDPrivilegeBuyed()) return false;
        RequestTDAFKReward(ForVideo, Take);
        return true;
    });
}
