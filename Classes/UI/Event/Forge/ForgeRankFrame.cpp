/*
 * Shows the forge's ranking. _initUI tells the RankingBoard which controls of the layout to use,
 * _initData opens the board, and _fill completes a row with the value, the text of the rank and
 * the rewards.
 */
#include "Classes/UI/Event/Forge/ForgeRankFrame.h"

#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/Cells/RankBadge.h"

void ForgeRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListViewItems",
                  .own = "CanvasMain.ForgeRankCellCanvas",
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "CanvasMain.CanvasEmpty",
                  .cell = "ForgeRankCellCanvas",
                  .tellsOwnValue = true,
                  .mostPages = 2,
                  .ownIsApart = true,
                  .badge = "CanvasMain.ImgRankNumBg",
                  .rank = "CanvasMain.LabelRank",
                  .avatar = "CanvasMain.CanvasHead",
                  .name = "CanvasMain.LabelName"},
                 &ForgeRankFrame::_fill);
}

// Until the answer the player's own row stays as it was, but without rewards.
void ForgeRankFrame::_initData() {
    constexpr int Forge = 29;
    m_board.Open(Forge);
    auto& own = *Get<D_Canvas>("CanvasMain.ForgeRankCellCanvas");
    own.setVisible(true);
    own.Visible({{"CanvasMain.Item0", false}, {"CanvasMain.Item1", false}, {"CanvasMain.Item2", false}});
}

// The reward of the rank stands at the right.
void ForgeRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    constexpr int LastExact = 20;
    constexpr size_t Cells = 3;
    ShowRankGround(row, place.isOwn);
    row.Get("CanvasMain.CanvasHead")->SetTouchEnable(!place.isOwn);
    // A rank of zero or less has no reward; it is passed on as it is, and its text gets a size of
    // its own.
    if (place.rank <= 0) SizeRank(row, place.rank, 22);
    // Rank 20 is still shown exactly, while 35 reads "20+". The reward below is looked up with the
    // true rank.
    if (place.rank > LastExact) row.Text("CanvasMain.LabelRank", "%d+", LastExact);
    row.Text("CanvasMain.LabelValue1", "%d", place.value);
    const T_ForgeRank* band = place.rank > 0 ? StaticDB::GetForgeRank(u32(place.rank)) : nullptr;
    const size_t count = band ? std::min(band->Reward.size(), Cells) : 0;
    row.Get<D_Canvas>("CanvasMain")->ForEach("Item%d", 0, int(Cells) - 1, [&](D_Canvas& cell, int n) {
        // Rewards fill the cells from the right: with two, from is 1, so Item0 is hidden, Item1
        // shows the first and Item2 the second. Without a band from is 3 and no cell is visible,
        // so band is not touched when it is null.
        const size_t from = Cells - count;
        cell.setVisible(size_t(n) >= from);
        if (size_t(n) >= from) ItemIn(cell, true).SetTypeResInfoBig(band->Reward[size_t(n) - from]);
    });
}
