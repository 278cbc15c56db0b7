/*
 * Places controls by the direction of reading, either one behind another or a whole row against
 * its end. Rows are split into lines first, and each line is laid out on its own.
 */
#include "Classes/Logic/Tools/PlaceAfter.h"

#include "Classes/Logic/Tools/LinesOf.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

void PlaceAfter(D_Control* before, D_Control* next, float gap) {
    auto* label = dynamic_cast<D_Label*>(before);
    const float length = label ? label->getFontContentSize().width : float(before->_width());
    const float aside = length + gap * D_UI::m_pThis->GetFixedScale();
    // With `before` at 100, 200 wide, its text 80, a gap of 10 and `next` 30 wide, `next` goes to
    // 190, or in Arabic to 180, where its right edge lies 10 before the text.
    next->setPositionX(before->getPositionX() + (IsArial() ? float(before->_width() - next->_width()) - aside : aside));
}

void PlaceAtEnd(D_Canvas* row, float gap) {
    for (auto& line : LinesOf(*row)) {
        std::ranges::reverse(line);
        Tool_forceDoLayout(row, gap, {.fromFarEnd = !IsArial(), .controls = &line});
    }
}
