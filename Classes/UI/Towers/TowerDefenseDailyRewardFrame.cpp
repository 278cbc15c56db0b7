/*
 * Shows the daily reward that belongs to the last challenge won, and asks the server for it.
 * Refresh draws everything from the challenge's table row and the daily flags; it runs when the
 * form opens and again when it returns to the top.
 */
#include "Classes/UI/Towers/TowerDefenseDailyRewardFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }
static u32 lastWon() { return info().GetLastBranchEctypeID(T_TDInstace::Challenge); }

void TowerDefenseDailyRewardFrame::_initUI() {
    constexpr int OfChallenges = 2;
    // lastWon() is read at the click, not when the button is bound, so the request names the
    // challenge that is current then.
    Click("CanvasMain.ButtonOK", [] { RequestTDDailyReward(OfChallenges, int(lastWon())); });
}

void TowerDefenseDailyRewardFrame::_initData() {
    constexpr int Title = 31335;
    SetTitleId(Title);
    Refresh();
}

bool TowerDefenseDailyRewardFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool result = AlertSimpleEmptyFrame::RiseToTop(above, popped);
    // Another window may have covered this one while the daily flags changed, so the button is
    // brought up to date.
    if (_isTop()) Refresh();
    return result;
}

// The table's row begins with two numbers, which only the sum below the items tells. How many of each there are, the
// server decides.
void TowerDefenseDailyRewardFrame::Refresh() {
    constexpr int Challenge = 182046, Worth = 182047, NoCount = -1;
    constexpr size_t Wide = 3;
    const T_TDInstace* instance = StaticDB::GetTDInstaceInfo(int(lastWon()));
    // Without a won challenge, or with a row lacking its two leading numbers, there is nothing to
    // draw.
    if (!instance || instance->DailyReward.size() < 2) return;
    const std::vector<i32>& row = instance->DailyReward;
    std::vector<TypeResInfoBig> rewards;
    for (size_t i = 2; i < row.size(); ++i) rewards.push_back({GoodsKind::Item, u16(row[i]), NoCount});
    Rewards("CanvasMain.CanvasItems", rewards, {.gap = rewards.size() == Wide ? Gaps_Between : Gaps_Around});
    TextId("CanvasMain.LabelDesc", Challenge, instance->Name);
    // For a row of 10, 5 and three items the sum is 5 + 10 * 3 = 35.
    TextId("CanvasMain.Label", Worth, row[1] + row[0] * int(rewards.size()));
    const bool isClaimed = info().daily & 1;
    TextId("CanvasMain.ButtonOK.Label", isClaimed ? Phrase::AlreadyTaken : Phrase::Claim);
    Enable("CanvasMain.ButtonOK", !isClaimed);
}
