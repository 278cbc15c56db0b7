/*
 * Shows the rank for which a reward is due and up to five of its items, and marks the reward as
 * shown.
 */
#include "Classes/UI/Arena/RacingAlertRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Tools/Tool_Layout.h"

void RacingAlertRewardFrame::_initData() {
    constexpr int Title = 34851, Rank = 34852;
    constexpr size_t Shown = 5;
    // Read before the reward is marked as shown, so that marking it can't alter the rank on
    // display.
    const int rank = my<Player_Racing>()->GetRewardRank();
    my<Player_Racing>()->SetRewardShown();
    SetTitleId(Title);
    // Languages say where the number stands, or else it stands behind the words.
    const std::string words = GetTextInfo(Rank);
    Text("CanvasMain.Label", FormatText(words.find('%') == words.npos ? words + "%d" : words, {rank}));
    const RacingReward* reward = StaticDB::GetRacingAward(rank);
    std::vector<TypeResInfoBig> items = reward ? reward->RankPrize : std::vector<TypeResInfoBig>{};
    // Cuts 7 items to 5 but leaves 3 as they are; a plain resize to 5 would add blank ones. A rank
    // without a reward gives an empty list.
    items.resize(std::min(items.size(), Shown));
    Rewards("#Items", items, {.gap = Gaps_Around});
}
