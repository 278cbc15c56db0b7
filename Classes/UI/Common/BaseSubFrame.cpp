/*
 * Runs a screen as a page inside its parent. ShowTo notes the parent and the canvas and hands the
 * page to AppendSubFrame; the canvas then gives the size for loading. Show and Close only switch
 * the visibility of the loaded page.
 */
#include "Classes/UI/Common/BaseSubFrame.h"

#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Frame.h"

void BaseSubFrame::ShowTo(BaseFrame* parent, const char* path) { ShowTo(parent, parent->Get<D_Canvas>(path)); }

void BaseSubFrame::ShowTo(BaseFrame* parent, D_Canvas* container) {
    if (!container) return;
    // Both are set before AppendSubFrame, since _beginUI, _beginText and IsShow read them.
    m_parent = parent;
    m_container = container;
    parent->AppendSubFrame(this, container, -1);
    if (!GetRoot()) return;
    GetRoot()->SetPosition({});
    // Edit boxes take touches only while the parent is on top; RiseToTop and FallToBottom keep to
    // this later.
    if (_isParentTop()) GetRoot()->SetAllEditTouch(true);
}

bool BaseSubFrame::_isParentTop() const { return m_parent && FrameManager::m_pThis->GetTopFrame() == m_parent; }

void BaseSubFrame::_beginUI() {
    if (m_container) _load(nullptr, m_container->_width(), m_container->_height());
}

void BaseSubFrame::_beginData() { SetEffectPlaying(false); }

void BaseSubFrame::_beginText() {
    if (!IsShow() && !_areTextsCurrent()) BaseFrame2::_beginText();
}

void BaseSubFrame::Show() {
    if (m_shown) return;
    _writeAnew();
    ShowFrame();
}

void BaseSubFrame::ShowFrame() {
    if (m_shown) return;
    m_shown = true;
    if (!GetRoot()) return;
    GetRoot()->GetRoot()->setVisible(true);
    ScreenOffsetChanged(D_UI::m_pThis->GetScreenOffsetL(), D_UI::m_pThis->GetScreenOffsetR());
}

void BaseSubFrame::Close(bool) {
    // Asks m_shown and not IsShow, so the page also closes when its parent or canvas is already
    // hidden.
    if (!GetRoot() || !m_shown) return;
    _removeListeners();
    m_shown = false;
    SetEffectPlaying(false);
    GetRoot()->GetRoot()->setVisible(false);
    GetRoot()->GetRoot()->releaseTexture();
}

bool BaseSubFrame::IsShow() const {
    return BaseFrame2::IsShow() && m_parent && m_parent->IsShow() && m_container && m_container->isVisible();
}

bool BaseSubFrame::RiseToTop(BaseFrame*, BaseFrame*) {
    if (_isParentTop() && GetRoot()) GetRoot()->SetAllEditTouch(true);
    return true;
}

bool BaseSubFrame::FallToBottom(BaseFrame*, BaseFrame*) {
    if (GetRoot()) GetRoot()->SetAllEditTouch(false);
    return true;
}
