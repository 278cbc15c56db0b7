/*
 * Lists the bonuses for refining the whole equipment, one row for each table entry, and greys the
 * mark of levels not reached yet.
 */
#include "Classes/UI/Smithy/EquipRefineTipFrame.h"

#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "uitoolkit/D_ListBox.h"

void EquipRefineTipFrame::Show(u8 level) {
    constexpr int Title = 180602;
    Show(true);
    SetTitleId(Title);
    auto* list = Get<D_ListBox>("#List");
    const auto& rows = StaticDB::GetEquipRefineSames();
    list->Build(int(rows.size()));
    for (size_t i = 0; i < rows.size(); ++i) {
        D_Canvas* whole = list->Data(int(i));
        auto* panel = dynamic_cast<D_Canvas*>(whole->GetControl("LevelCanvs"));  // some layouts have one in each row
        D_Canvas& row = panel ? *panel : *whole;
        row.Text("Icon.Num", "%d", rows[i].Lv);
        row.TextId("Label", rows[i].TextID, rows[i].HpBonus);
        // If level is 6, a row with Lv 6 keeps its colour and one with Lv 7 turns grey.
        row.Grey("Ck", level < rows[i].Lv);
    }
}
