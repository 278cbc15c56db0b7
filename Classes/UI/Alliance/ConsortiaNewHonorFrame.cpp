/*
 * Fills a window with an alliance's battle results from the ConsortiaLastBattleInfo passed to
 * Show, with four similar rows going through _fillRecord.
 */
#include "Classes/UI/Alliance/ConsortiaNewHonorFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "uitoolkit/D_Canvas.h"

void ConsortiaNewHonorFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(true); });
}

void ConsortiaNewHonorFrame::Show(const ConsortiaLastBattleInfo& battles, bool animated) {
    constexpr int NoLeague = 36235;
    FormBase2::Show(animated);
    TextId("CanvasMain.CanvasCell1.Label", battles.league ? Phrase::Level : NoLeague, battles.league);
    _fillRecord("CanvasMain.CanvasCell2", battles.place2, battles.wins2);
    _fillRecord("CanvasMain.CanvasCell3", battles.place3, int(battles.wins3));
    _fillRecord("CanvasMain.CanvasCell5", battles.place5, int(battles.wins5));
    _fillRecord("CanvasMain.CanvasCell6", battles.place6, battles.wins6);
    // A grade below 1 hides the icon and skips the image, so no path such as Rank0.png is
    // requested; the label then says unranked instead of giving points.
    const bool hasGrade = battles.grade >= 1;
    Visible("CanvasMain.CanvasCell4.ImageIcon", hasGrade);
    if (hasGrade) Image("CanvasMain.CanvasCell4.ImageIcon", "ui/res/NGB/Rank%d.png", battles.grade);
    Text("CanvasMain.CanvasCell4.Label",
         hasGrade ? std::to_string(battles.gradePoints) : GetTextInfo(Phrase::Unranked));
}

void ConsortiaNewHonorFrame::_fillRecord(const char* row, int place, int number) {
    D_Canvas& cell = *Get<D_Canvas>(row);
    // A place of 0 or less reads as unranked, yet the number beside it is still written.
    cell.Text("Label", place > 0 ? std::to_string(place) : GetTextInfo(Phrase::Unranked));
    cell.Text("LabelNum", "%d", number);
}
