/*
 * Fills a ranking board with the alliances of the war and the player's own alliance, asking for it
 * each time _initData runs and writing each row in _fill.
 */
#include "Classes/UI/GuildWar/GVGConsortiaIntegralFrame.h"

#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"

constexpr const char *Unranked = "CanvasMain.CanvasSelf.LabelNone", *Empty = "#CanvasEmpty";

void GVGConsortiaIntegralFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "#ListBox",
                  .pages = "CanvasMain.PagePickerCanvas",
                  .own = "CanvasMain.CanvasSelf.CanvasCell",
                  .unranked = Unranked,
                  .empty = Empty,
                  .opensFirst = true,
                  .needsThird = true,
                  .ownIsListed = true},
                 &GVGConsortiaIntegralFrame::_fill);
}

void GVGConsortiaIntegralFrame::_initData() {
    constexpr int AlliancesByPoints = 34;
    m_board.Open(AlliancesByPoints);
    // Both notices are shown right after the request. They are the same controls that the board
    // was given as its unranked and empty parts.
    Visible({{Unranked, true}, {Empty, true}});
}

void GVGConsortiaIntegralFrame::_fill(D_Canvas& cell, const Ranked& alliance) {
    cell.Get<D_AllianceFlagCanvas>("AllianceFlagCanvas")->SetFlag(alliance.banner);
    cell.Text("LabelName", alliance.secondName);
    cell.Text("LabelPower", "%d", alliance.value);
    cell.Text("Label", "%lld", alliance.secondValue);
}
