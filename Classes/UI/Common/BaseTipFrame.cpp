/*
 * Puts a BaseFrame on the UI's top layer and closes it by hiding its root. The root is kept, so
 * the next Show has to make it visible again.
 */
#include "Classes/UI/Common/BaseTipFrame.h"

#include "uitoolkit/D_Frame.h"

BaseTipFrame::BaseTipFrame(std::string layout, int traits) : BaseFrame(std::move(layout), traits) {
    m_layer = D_UI::m_pThis->GetTopLayer();
}

void BaseTipFrame::Show() {
    if (m_shown) return;
    BaseFrame::Show();
    if (GetRoot()) GetRoot()->GetRoot()->setVisible(true);  // hidden by Close
}

void BaseTipFrame::ShowFrame() {
    if (!IsShow() && GetRoot()) GetRoot()->GetRoot()->setVisible(true);
}

void BaseTipFrame::Close(bool) {
    if (!IsShow()) return;
    m_shown = false;
    GetRoot()->GetRoot()->setVisible(false);
}
