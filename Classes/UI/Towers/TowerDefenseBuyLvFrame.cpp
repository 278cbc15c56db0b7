/*
 * Lets the player pick a number of levels and pay for them with credit. Each change of the number
 * goes through _choose, which limits it and has _refresh draw the rewards, points and price up to
 * the target level. The picker's buttons and the purchase check the credit themselves, because
 * _choose doesn't. When the pass changes, the same number is chosen again to fit the new limits.
 */
#include "Classes/UI/Towers/TowerDefenseBuyLvFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/RewardList.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

static Player_TowerPass* pass() { return my<Player_TowerPass>(); }
static int levelNow() { return std::max(pass()->GetProgress().level, 0); }
// Limited by what is still sold and by the last level: at level 26 of 30 with 10 left, it is 4. It
// can be 0 or less, so callers must allow for that.
static int most() { return std::min<int>(pass()->GetInfo().levelsLeft, int(pass()->GetLevels().size()) - levelNow()); }
static bool canPay(int levels) { return GetMainPlayer()->GetCredit() >= pass()->GetCreditTo(levelNow() + levels); }

void TowerDefenseBuyLvFrame::_initUI() {
    const std::string picker = "MianCavnas.Bottom.CanvasPicker.";
    const auto step = [this](int by) {
        if (!Refuse(!canPay(m_levels + by), Phrase::TooLittleCredit)) _choose(m_levels + by);
    };
    Click(picker + "CanvasSub", [=] { step(-1); });
    Click(picker + "CanvasAdd", [=] { step(1); });
    Click(picker + "CanvasMax", [this] {
        // Goes down from the limit to the first number that can be paid, but not below 1. If even
        // one level costs too much, 1 is chosen and the purchase refuses it.
        int levels = most();
        while (levels > 1 && !canPay(levels)) --levels;
        _choose(levels);
    });
    Click("#BtnBuy", [this] {
        // Asked again, because the credit may have changed since the number was chosen.
        if (Refuse(!canPay(m_levels), Phrase::TooLittleCredit)) return;
        RequsetBPLevelBuy(m_levels, 1);
        Close(false);
    });
}

void TowerDefenseBuyLvFrame::_initData() {
    Listen(JourneyTasksChanged, [this] { _choose(m_levels); });
    _choose(1);
}

void TowerDefenseBuyLvFrame::_choose(int levels) {
    // The upper bound is kept at 1 or more, because std::clamp needs it to be no less than the
    // lower one.
    m_levels = std::clamp(levels, 1, std::max(most(), 1));
    _refresh();
}

void TowerDefenseBuyLvFrame::_refresh() {
    constexpr int ToLevel = 128031;
    const std::string bottom = "MianCavnas.Bottom.", picker = bottom + "CanvasPicker.";
    const int now = levelNow(), target = now + m_levels;
    int points = 0;
    std::vector<TypeResInfoBig> free, paid;
    // Index 3 holds level 4, so from level 3 two more levels are indices 3 and 4. The size of the
    // list bounds the loop, too.
    for (int number = now; number < std::min(target, int(pass()->GetLevels().size())); ++number) {
        const T_EndlessBp& level = pass()->GetLevels()[size_t(number)];
        points += level.Stamp;
        for (const TypeResInfoBig& reward : level.RewardElementary) AddReward(free, reward);
        for (const TypeResInfoBig& reward : level.RewardHigh) AddReward(paid, reward);
    }
    ShowRewardList(*this, "MianCavnas.ListReward0", free);
    ShowRewardList(*this, "MianCavnas.ListReward1", paid);
    TextId("MianCavnas.LabelInfo", ToLevel, target);
    Text(picker + "Label", "%d", m_levels);
    Enable(picker + "CanvasSub", m_levels > 1);
    Enable(picker + "CanvasAdd", m_levels < most());
    Enable(picker + "CanvasMax", m_levels < most());
    // Points already gathered towards the next level are taken off: two levels of 300 with 120
    // gathered give +480.
    Text(bottom + "LabelExp", "+%d", points - pass()->GetProgress().exp);
    TextId(bottom + "LabelLv", Phrase::Level, target);
    Text("#Pross.Label", "0/%d", points);
    Get<D_ProgressEx>("#Pross.LoadingBar")->SetPlanValue(0);
    ShowPrice(*this, "#BtnBuy.Label", pass()->GetCreditTo(target));
}
