/*
 * Lists the steps of the resonance table with their bonuses and marks those that the player's rune
 * total has reached.
 */
#include "Classes/UI/Journey/EndlessJourneyResonanceFrame.h"

#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "uitoolkit/D_ListBox.h"

// The first step is the start without a bonus, so it isn't listed.
void EndlessJourneyResonanceFrame::_initData() {
    const int total = my<Player_Journey>()->GetEndlessRuneTotal();
    const auto& steps = StaticDB::GetEndlessResonance().steps;
    auto* list = Get<D_ListBox>("#ListBox");
    // The cast comes before the subtraction, because an unsigned 0 minus 1 would wrap around. A
    // table with one step or none gives an empty list.
    const int rows = std::max(int(steps.size()) - 1, 0);
    list->Build(rows);
    for (int row = 0; row < rows; ++row) {
        const T_EndlessRuneUp& step = steps[size_t(row) + 1];
        auto& cell = *list->Data(row)->Get<D_Canvas>("CanvasCell");
        cell.Text("LabelLv", "Lv %d", step.LvNum);
        cell.TextId("LabelTip", step.NameID, step.Attack);
        cell.Visible({{"ImageHook", step.LvNum <= total}, {"ImgLine", row % 2 == 0}});
    }
}
