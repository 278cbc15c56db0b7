/*
 * Shows an event's ranking through m_board, which is told the controls of the layout once in
 * _initUI and opened with the ranking's number in _initData. The board hands places to _fill,
 * which draws a holder with points and rewards, or an empty place with what it takes to get there.
 * The player's own place uses the same cell layout and goes through _fill too. The frame closes
 * when the event's time has run out.
 */
#include "Classes/UI/Event/DreamLand/DreamLandRankFrame.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "Classes/UI/Event/DreamLand/DreamLandRewardFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void DreamLandRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListViewItems",
                  .pages = "CanvasMain.NumPickerSerchCanvas",
                  .own = "CanvasMain.DreamLandRankCellCanvas",
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "CanvasMain.CanvasEmpty",
                  .cell = "DreamLandRankCellCanvas",
                  .ownIsApart = true,
                  .badge = "CanvasMain.ImgRankNumBg",
                  .rank = "CanvasMain.LabelRank",
                  .avatar = "CanvasMain.CanvasInfo.CanvasHead",
                  .name = "CanvasMain.CanvasInfo.LabelName"},
                 &DreamLandRankFrame::_fill);
    Click("#BtnReward", [] { DreamLandRewardFrame::m_pThis->Show(); });
}

void DreamLandRankFrame::_initData() {
    m_board.Open(m_ranking);
    ShowTimeLeft(Get<D_Label>("CanvasMain.CanvasTime.LabelTime"),
                 Player_MiniGame::m_pThis->GetActivityEndTime(m_activity), [this] { Close(false); });
}

i64 DreamLandRankFrame::_ownPoints() const { return Player_MiniGame::m_pThis->GetDreamLandInfo().points; }

void DreamLandRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    enum { Result = 192545, Takes = 195358 };
    constexpr int Slots = 4;  // filled from the right
    // The player's own row counts as held even if its user is 0, so it shows the points and not
    // the tip for an empty place.
    const bool isHeld = place.isOwn || place.user > 0;
    const T_MiniGame_CommonFunctions* functions = StaticDB::GetMiniGameCommonFunctions(m_activity);
    ShowRankGround(row, place.isOwn);
    SizeRank(row, place.rank);
    row.Visible({{"CanvasMain.CanvasInfo", isHeld}, {"CanvasMain.CanvasEmpty", !isHeld}});
    // Without the event's table the row keeps only its ground, rank and visibility.
    if (!functions) return;
    const T_MiniGame_CommonFunctionsData* band = BandOf(functions->ranks, place.rank);
    // An empty place names the band's Accumulate, if there is one; otherwise the tip is cleared,
    // because the row may have shown another rank before.
    if (!isHeld) {
        constexpr const char* Tip = "CanvasMain.CanvasEmpty.LabelTip";
        return band && band->Accumulate ? row.TextId(Tip, Takes, band->Accumulate) : row.Text(Tip, "");
    }
    row.TextId("CanvasMain.CanvasInfo.CanvasLabel.LabelValue", Result);
    row.Text("CanvasMain.CanvasInfo.CanvasLabel.LabelValue1", "%d", place.isOwn ? _ownPoints() : place.secondValue);
    PlaceRow(row.Get<D_Canvas>("CanvasMain.CanvasInfo.CanvasLabel"), 10);
    const std::span rewards = band ? std::span(band->rewards) : std::span<const TypeResInfoBig>();
    // Three rewards give first = 1: slot 0 is hidden, and slots 1 to 3 take rewards 0 to 2. With
    // no band all four slots are hidden, and with more than four rewards the first four are shown.
    const int first = std::max(Slots - int(rewards.size()), 0);
    row.ForEach("CanvasMain.CanvasInfo.Item%d", 0, Slots - 1, [&](D_Canvas& slot, int n) {
        slot.setVisible(n >= first);
        if (n < first) return;
        D_ItemNewCanvas& item = ItemIn(slot, true);
        item.SetTypeResInfoBig(rewards[size_t(n - first)]);
        item.SetClickEnabled(true);
    });
}
