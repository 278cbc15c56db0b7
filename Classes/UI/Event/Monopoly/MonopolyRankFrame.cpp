/*
 * Fills the rows of a ranking and shows the time left until the event ends. RankingBoard gets the
 * names of the controls and calls _fill for a row, which writes the place, the result and the
 * rewards. ShowRewards is static and uses no state of the window, so other screens can fill a row
 * of the same layout with it.
 */
#include "Classes/UI/Event/Monopoly/MonopolyRankFrame.h"

#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Label.h"

void MonopolyRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListViewItems",
                  .pages = "CanvasMain.NumPickerSerchCanvas",
                  .own = "CanvasMain.MonopolyRankCellCanvas",
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "CanvasMain.CanvasEmpty",
                  .cell = "MonopolyRankCellCanvas",
                  .ownIsApart = true,
                  .badge = "CanvasMain.ImgRankNumBg",
                  .rank = "CanvasMain.LabelRank",
                  .avatar = "CanvasMain.CanvasHead",
                  .name = "CanvasMain.LabelName"},
                 &MonopolyRankFrame::_fill);
}

void MonopolyRankFrame::_initData() {
    constexpr int Rounds = 31;
    m_board.Open(Rounds);
    ShowTimeLeft(Get<D_Label>("CanvasMain.CanvasTime.LabelTime"), Player_Monopoly::m_pThis->GetEndTime(),
                 [this] { FrameManager::m_pThis->EndScreen(this); });
}

void MonopolyRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    constexpr int Result = 192545;
    constexpr float Gap = 10;
    ShowRankGround(row, place.isOwn);
    SizeRank(row, place.rank);
    WriteTexts(row, {{"CanvasMain.CanvasLabel.LabelValue", Result}});
    // The player's own row takes the rounds from Player_Monopoly instead of the value in the
    // ranking.
    row.Text("CanvasMain.CanvasLabel.LabelValue1", "%d",
             place.isOwn ? int(Player_Monopoly::m_pThis->GetMonopolyInfo().rounds) : place.value);
    PlaceRow(row.Get<D_Canvas>("CanvasMain.CanvasLabel"), Gap);
    ShowRewards(row, StaticDB::GetMonopolyTurnsRank(u32(place.rank)));
}

// Rewards are pushed to the right: two of them give first = 1, so slot 0 is hidden and slots 1 and
// 2 show rewards 0 and 1. Beyond three, the rest are left out.
void MonopolyRankFrame::ShowRewards(D_Canvas& row, const T_MonopolyRank* rank) {
    constexpr int Slots = 3;
    const int first = Slots - (rank ? std::min(int(rank->rewards.size()), Slots) : 0);
    row.ForEach("CanvasMain.Item%d", 0, Slots - 1, [&](D_Canvas& slot, int n) {
        slot.setVisible(n >= first);
        // Without a rank, first is 3 and each slot leaves here, so the null pointer is never read.
        if (n < first) return;
        D_ItemNewCanvas& item = ItemIn(slot, true);
        item.SetTypeResInfoBig(rank->rewards[size_t(n - first)]);
        item.SetClickEnabled(true);
    });
}
