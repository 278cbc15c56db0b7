/*
 * Marks the chosen tab by the colour and height of its name; children that aren't tabs with a
 * label are skipped.
 */
#include "Classes/UI/AllianceCity/CityTabs.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void ShowTabNames(D_Canvas& tabs, int chosenTag) {
    constexpr int BelowTop[] = {70, 80};
    constexpr engine::Color Colours[] = {{205, 205, 205}, {255, 255, 255}};
    for (D_Control* control : tabs.GetControls()) {
        auto* tab = dynamic_cast<D_Canvas*>(control);
        auto* name = tab ? dynamic_cast<D_Label*>(tab->GetControl("Label")) : nullptr;
        if (!name) continue;
        const bool isChosen = tab->getTag() == chosenTag;
        const auto placeOf = [&](bool chosen) { return float(tab->_height() - GetFixedPos(BelowTop[chosen])); };
        const float y = name->getPositionY();
        // Moves a name only from 0 or from one of the two heights given here. A different height
        // is the layout's own and stays.
        if (y == 0 || y == placeOf(false) || y == placeOf(true)) name->setPositionY(placeOf(isChosen));
        name->SetColor(Colours[isChosen]);
    }
}
