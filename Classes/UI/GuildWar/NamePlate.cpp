/*
 * Resizes the plate behind a name to the width of its text and centres it on the label, doing
 * nothing outside the Arabic edition or in layouts without the plate.
 */
#include "Classes/UI/GuildWar/NamePlate.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_Paths.h"

void FitNamePlate(D_Paths& place, const char* name) {
    constexpr int Margins = 54;
    D_Control* plate = IsArial() ? place.GetControl("ImageName") : nullptr;
    if (!plate) return;
    auto* label = place.Get<D_Label>(name);
    const float width = label->getFontContentSize().width + float(GetFixedPos(Margins));
    plate->setContentSize({width, float(plate->_height())});
    // A label at 10 that is 200 wide puts a plate of 120 at 10 + (200 - 120) / 2 = 50.
    plate->setPositionX(label->getPositionX() + (float(label->_width()) - width) / 2);
}
