/*
 * Gives pop-ups about items a background that closes them on a tap, a grid of item cells and a
 * line with the amount held. _beginUI sets the tap's handler, so _stayOpen has an effect only
 * after it.
 */
#include "Classes/UI/Bag/ItemPopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

void ItemPopFrame::_beginUI() {
    BaseFrame::_beginUI();
    if (!GetRoot()) return;
    GetRoot()->SetEvtPriority(-3);
    D_Control* ground = GetControl("ImgBkg");
    if (!ground) return;
    ground->setVisible(true);
    ground->OnClick([this](D_Control*) { Close(false); }, Audio_None);
}

void ItemPopFrame::_stayOpen() {
    if (D_Control* ground = GetControl("ImgBkg")) ground->OnClick([](D_Control*) {}, Audio_None);
}

// A tap explains what a cell shows, unless `fill` takes its events away.
void ItemPopFrame::_showItems(std::string_view path, int count, const FillCell& fill, const Caption& caption) {
    constexpr int Columns = 5;
    auto* list = Get<D_ListBox>(path);
    if (!list) return;
    // Rounds up: 11 items need (11 + 4) / 5 = 3 rows, and the 4 cells left over are hidden below.
    // No items make no rows.
    list->Build((count + Columns - 1) / Columns);
    for (int i = 0; i < list->Count() * Columns; ++i) {
        auto* row = list->Data(i / Columns)->Get<D_Canvas>("ListRow");
        auto* cell = row ? row->Get<D_ItemNewCanvas>(FormatText("CanvasItem_%d", {i % Columns + 1})) : nullptr;
        if (!cell) return;
        const std::string line = FormatText("L_%d", {i % Columns + 1});
        cell->setVisible(i < count);
        if (row->GetControl(line)) row->Visible(line, i < count && caption);
        if (i >= count) continue;
        // Set before `fill`, which may turn it on again.
        cell->SetZoomEnable(false);
        fill(*cell, i);
        if (caption) row->Text(line, caption(i));
    }
}

void ItemPopFrame::_showHeld(std::string_view canvas, const std::string& amount, int gap) {
    auto* place = Get<D_Canvas>(canvas);
    // If the label sits in a nested canvas, the amount is looked up there too.
    if (const D_Control* caption = place->FindControl("SumLabel")) place = caption->GetCanvas();
    place->TextId("SumLabel", Phrase::YouHave);
    place->Text("NumLabel_2", amount);
    PlaceAfter(place->Get("SumLabel"), place->Get("NumLabel_2"), gap);
}
