/*
 * Lists the season's rewards, one row for each range of ranks in the table, with a title and up to
 * six items. The rows are built first and filled afterwards.
 */
#include "Classes/UI/Journey/EndlessJourneyRankRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessSeason.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/D_ListBox.h"

// The ranks 4 to 10 make a title with both numbers. If first and last are both 4, it names that
// rank alone. A last of 0 means that the range has no end, and "~" follows the first rank.
static std::string titleOf(const T_EndlessRank& rank) {
    constexpr int Several = 133205;
    if (rank.last && rank.last != rank.first) return FormatText(GetTextInfo(Several), {rank.first, rank.last});
    return FormatText(GetTextInfo(Phrase::Rank), {rank.first}) + (rank.last ? "" : "~");
}

void EndlessJourneyRankRewardFrame::_initData() {
    constexpr int Cells = 6;
    const std::vector<T_EndlessRank>& ranks = StaticDB::GetSeasonRanks();
    auto* list = Get<D_ListBox>("#RewardCanvas_A.ListReward");
    list->Build(int(ranks.size()));
    for (int i = 0; i < int(ranks.size()); ++i) {
        const T_EndlessRank& rank = ranks[size_t(i)];
        auto& row = *list->Data(i)->Get<D_Canvas>("CanvasCell");
        row.Text("LabelTitle", titleOf(rank));
        row.ForEach("ItemNodeList.ItemNode%d", 0, Cells - 1, [&](D_Canvas& cell, int place) {
            // Cells beyond the rewards of this range are hidden and left unfilled.
            cell.setVisible(place < int(rank.rewards.size()));
            if (!cell.isVisible()) return;
            D_ItemNewCanvas& item = ItemIn(cell, true);
            item.SetTypeResInfoBig(rank.rewards[size_t(place)]);
            item.SetClickEnabled(true);
        });
        // Placed after the loop, which decides how many cells the row shows.
        PlaceRow(row.Get<D_Canvas>("ItemNodeList"), 20);
    }
}
