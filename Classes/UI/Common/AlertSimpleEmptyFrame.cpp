/*
 * Leads clicks on the X and on the shade around the window to _onClickButtonClose, so a subclass
 * that overrides it changes both.
 */
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "uitoolkit/D_Label.h"

void AlertSimpleEmptyFrame::_beginUI() {
    FormBase2::_beginUI();
    Click("CanvasBaseMain.ButtonClose", &AlertSimpleEmptyFrame::_onClickButtonClose);
    // Bound without a sound, because a click on the shade may be ignored; the handler plays it
    // once the click counts.
    Click("CanvasShadeBg", &AlertSimpleEmptyFrame::_onClickCanvasShadeBg, Audio_None);
}

void AlertSimpleEmptyFrame::_beginData() {
    FormBase2::_beginData();
    m_ignoresShade = false;
}

void AlertSimpleEmptyFrame::SetTitle(const AnyText& title) {
    if (!title.text.empty()) Text("CanvasBaseMain.LabelTitle", title.text);
}

void AlertSimpleEmptyFrame::SetContent(const AnyText& content) {
    auto* label = dynamic_cast<D_Label*>(GetControl("#LabelContent"));
    if (!label) return;
    label->setVisible(true);
    label->SetText(content.text, true);
}

void AlertSimpleEmptyFrame::_onClickButtonClose() { Close(false); }

void AlertSimpleEmptyFrame::_onClickCanvasShadeBg() {
    const D_Control* close = Get("CanvasBaseMain.ButtonClose");
    // Hiding the X also stops the shade from closing the dialog.
    if (m_ignoresShade || !close || !close->isVisible()) return;
    PlayClickSound();
    _onClickButtonClose();
}
