/*
 * Swaps a tab's two pictures and recolours and moves its name. Y grows upwards, so the distance
 * from the upper edge is subtracted from the height: 80 in a tab of 100 gives 20, if nothing is
 * scaled.
 */
#include "Classes/UI/Common/TallTab.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void TallTab::operator()(D_Canvas& tab, bool isChosen) const {
    constexpr engine::Color Bright{255, 255, 255}, Dim{205, 205, 205};
    tab.Visible({{"ImgSelected", isChosen}, {"Img", !isChosen}});
    auto* name = tab.Get<D_Label>("Label");
    name->SetColor(isChosen ? Bright : Dim);
    name->setPositionY(float(tab._height() - GetFixedPos(isChosen ? chosen : other)));
}
