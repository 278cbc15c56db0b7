/*
 * Puts icons and values of bonuses into numbered cells and sums up bonuses by attribute.
 */
#include "Classes/UI/Event/Monopoly/MonopolyBonuses.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

// The cell number is first plus the index: with first 6, looks[0] goes to A_6. Cells that are
// missing or of another type are skipped.
void BindBonuses(D_Paths& cells, std::span<const BonusLook> looks, int first) {
    for (size_t i = 0; i < looks.size(); ++i)
        if (auto* icon = dynamic_cast<D_PropertyCanvas*>(cells.GetControl(FormatText("A_%d.Img3", {first + int(i)}))))
            icon->SetPropertyTip(looks[i].icon);
}

void ShowBonuses(D_Paths& cells, std::span<const BonusLook> looks, const BonusValues& values, int first) {
    for (size_t i = 0; i < looks.size(); ++i)
        cells.Text(FormatText("A_%d.Label1", {first + int(i)}),
                   "+" + looks[i].Write(ValueOf(values, looks[i].attribute)));
}

void AddBonuses(BonusValues& values, RecordList<MonopolyBonus> more) {
    // An attribute that isn't in the map yet starts from 0.
    for (const MonopolyBonus bonus : more) AddTo(values[bonus.attribute], bonus.value);
}
