/*
 * Lists the dispute's ranks with their score ranges and rewards; the rows are built in _setText,
 * and _initData only scrolls back to the top.
 */
#include "Classes/UI/Dispute/PTRewardFrame.h"

#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "uitoolkit/D_ListBox.h"

void PTRewardFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(true); });
}

void PTRewardFrame::_setText() {
    constexpr int Score = 194722;
    constexpr float Gap = 5, ItemGap = 20;
    const auto& dans = StaticDB::GetPTerritoryDans();
    auto* list = Get<D_ListBox>("#List");
    list->Build(int(dans.size()));
    for (size_t row = 0; row < dans.size(); ++row) {
        // The table is read from its end. With the limits 0, 100 and 200, row 0 shows "200+" and
        // row 1 "100-199", its upper bound being one below the limit of the row above.
        const T_PTerritoryDanScore& dan = dans[dans.size() - 1 - row];
        auto* cell = list->Data(int(row))->Get<D_Canvas>("CanvasCell");
        cell->TextId("L_1", Score);
        if (row)
            cell->Text("L_2", "%d-%d", dan.Parameter, dans[dans.size() - row].Parameter - 1);
        else
            cell->Text("L_2", "%d+", dan.Parameter);
        PlaceAfter(cell->Get("L_1"), cell->Get("L_2"), Gap);
        cell->Image("a", "ui/res/PTerritory/%d.png", dan.id);
        cell->Rewards("Items", dan.rewards, {.gap = ItemGap});
    }
}

void PTRewardFrame::_initData() {
    // An empty list has no row 0 to scroll to.
    if (auto* list = Get<D_ListBox>("#List"); list->Count()) list->AdjustViewAtIndex(0);
}
