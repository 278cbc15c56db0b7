/*
 * Puts a value to the left of its name when IsArial() holds, and otherwise leaves the row as it
 * is.
 */
#include "Classes/UI/Building/ArabicValue.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void PlaceArabicValue(D_Canvas& row, const char* name, int nameX, const char* value, int aside) {
    if (!IsArial()) return;
    auto *before = row.Get<D_Label>(name), *after = row.Get<D_Label>(value);
    before->setPositionX(float(GetFixedPos(nameX)));
    after->SetHorizontalAlignment(Text_Right);
    // With nameX 230 and aside -12, this is the fixed position of 218 less the name's width.
    after->setPositionX(float(GetFixedPos(nameX + aside)) - before->getFontContentSize().width);
}
