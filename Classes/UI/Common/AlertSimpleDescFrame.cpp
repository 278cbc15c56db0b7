#include "Classes/UI/Common/AlertSimpleDescFrame.h"

#include "uitoolkit/D_Label.h"

void AlertSimpleDescFrame::_initUI() {
    AlertSimpleFrame::_initUI();
    if (auto* text = Get<D_Label>("#LabelContent")) text->CreateScrollLabel("#LabelContentScroll", text->GetCanvas());
}

void AlertSimpleDescFrame::_initData() {
    AlertSimpleFrame::_initData();
    SetButtonOKVisible(false);
}
