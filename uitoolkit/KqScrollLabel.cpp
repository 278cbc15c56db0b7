/*
 * Shows a copy of a label inside a scroll view, starting at the upper end of the text. A new text
 * goes through SetText to ResetContentOffset, which measures it, aligns the label and sets the
 * view's bounce switch. IsScrollable reads that switch, so paging, anchoring and the reported
 * offset depend on the last measurement. Colour and font calls go straight to the copy and measure
 * nothing.
 */
#include "uitoolkit/KqScrollLabel.h"

#include "engine/Label.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/KqScrollViewEx.h"

using namespace engine;

constexpr int ViewMargin = 10;  // points by which the view is wider than the label

KqScrollLabel* KqScrollLabel::create(D_Label* label) { return label ? autorelease(new KqScrollLabel(label)) : nullptr; }

// m_alignment keeps the label's own vertical alignment, because ResetContentOffset may change that
// of the clone. Nothing is measured here, so the view can't scroll until SetText or
// ResetContentOffset has run.
KqScrollLabel::KqScrollLabel(D_Label* label)
    : D_Canvas(label->_width(), label->_height()),
      m_label(static_cast<D_Label*>(label->Clone())),
      m_view(KqScrollViewEx::create(Size(_width() + ViewMargin, _height()), this, KqScrollViewEx::WithControls)),
      m_alignment(label->GetVerticalAlignment()) {
    m_label->setPosition(0, 0);
    m_label->SetCanvas(this);
    m_view->setDirection(ScrollView::Direction::Vertical);
    m_view->addChild(m_label);
    addChild(m_view);
}

// The text is laid out at once, even if it is hidden, since the view needs its size.
void KqScrollLabel::SetText(const std::string& text) {
    m_label->SetText(text, true);
    ResetContentOffset();
}

// The view has the label's size. The content is as long as the text.
void KqScrollLabel::ResetContentOffset() {
    const Size text = m_label->getFontContentSize();
    Size view = m_view->getViewSize();
    // The width only grows: a narrower text doesn't shrink the view again.
    view.width = std::max(view.width, std::ceil(text.width));
    m_view->setViewSize(view);

    const int font = int(m_label->GetFontSize());
    const LineSettings& lines = lineSettings();
    const float added = !m_label->IsBmpFont() ? std::abs(lines.shift) : font * lines.addedHeight;
    // In a view 100 high, a text of 150 with font size 20 and nothing added needs 170, so 70 are
    // hidden. A label aligned to the top then stands at y 70, and the offset -70 shows the upper
    // end.
    const float height = text.height + font + added, hidden = std::max(height - view.height, 0.f);
    const bool isLonger = hidden > 0;
    // Centred on the label, a long text would lose its first lines above the content, so it is
    // aligned to the top until a text fits again.
    m_label->SetVerticalAlignment(isLonger && m_alignment == Text_Middle ? Text_Top : m_alignment);
    m_label->setPosition(0, m_label->GetVerticalAlignment() == Text_Top ? hidden : 0);
    m_view->setContentSize(Size(view.width, std::max(height, view.height)));
    m_view->setContentOffset({0, -hidden});
    m_view->setBounceable(isLonger);
}

void KqScrollLabel::setTextAnchorPoint(Point anchor, bool onlyWhenLarger) {
    if (!IsScrollable()) return;
    const Size text = m_label->getFontContentSize(), view = m_view->getViewSize();
    const float x = text.width - view.width, y = text.height - view.height;
    if (onlyWhenLarger && x <= 0 && y <= 0) return;
    // The anchor is a fraction of what doesn't fit: for a text of 150 in a view of 100, anchor.y
    // 0.5 gives y 25.
    if (x > 0) m_label->setPositionX(x * anchor.x);
    if (y > 0) m_label->setPositionY(y * anchor.y);
}

bool KqScrollLabel::IsScrollable() const { return m_view->IsScrollable(); }
// Forward raises the offset towards 0, the lower end: from -70, a page of 100 stops at 0.
void KqScrollLabel::ScrollStep(bool forward) { m_view->ScrollStep(forward ? _height() : -_height()); }
Point KqScrollLabel::GetViewOffset() const { return IsScrollable() ? m_view->getContentOffset() : Point(); }
Size KqScrollLabel::GetTextSize() const { return m_label->getFontContentSize(); }
void KqScrollLabel::SetColor(Color color) { m_label->SetColor(color); }
void KqScrollLabel::SetHorizontalAlignment(D_TextAlignmentH alignment) { m_label->SetHorizontalAlignment(alignment); }
void KqScrollLabel::ReflashFont() { m_label->ReflashFont(); }

void KqScrollLabel::releaseTexture() {
    D_Canvas::releaseTexture();
    m_label->releaseTexture();
}

void KqScrollLabel::reloadTexture() {
    if (!m_showTextured || !IsVisibleEx()) return;
    D_Canvas::reloadTexture();
    m_label->reloadTexture();
}

void KqScrollLabel::setVisible(bool visible) {
    // Without this check, showing a visible label would add the view a second time.
    if (visible == isVisible()) return;
    D_Canvas::setVisible(visible);
    visible ? addChild(m_view) : removeChild(m_view, false);
}

void KqScrollLabel::_resetTargetedDelegate() {
    D_Canvas::_resetTargetedDelegate();
    if (m_view->isRunning()) m_view->registerWithTouchDispatcher();
}
