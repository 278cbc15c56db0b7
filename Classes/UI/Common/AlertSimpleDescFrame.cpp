/*
 * Makes the content label scroll and hides the OK button, as there is nothing to confirm.
 */
#include "Classes/UI/Common/AlertSimpleDescFrame.h"

#include "uitoolkit/D_Label.h"

void AlertSimpleDescFrame::_initUI() {
    if (auto* text = Get<D_Label>("#LabelContent")) text->CreateScrollLabel("#LabelContentScroll", text->GetCanvas());
}

void AlertSimpleDescFrame::_initData() { SetButtonOKVisible(false); }
