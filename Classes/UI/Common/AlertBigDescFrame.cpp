/*
 * Makes the content label scroll when the layout is set up, then fills title and content from text
 * ids at each Show.
 */
#include "Classes/UI/Common/AlertBigDescFrame.h"

#include "uitoolkit/D_Label.h"

void AlertBigDescFrame::_initUI() {
    if (auto* text = Get<D_Label>("CanvasMain.LabelContent")) text->CreateScrollLabel("LabelScroll", text->GetCanvas());
}

void AlertBigDescFrame::Show(int content, int title, bool animated) {
    Show(animated);
    TextId("CanvasMain.LabelTitle", title);
    TextId("CanvasMain.LabelContent", content);
}
