#pragma once
#include "uitoolkit/D_Canvas.h"

class D_Label;
class KqScrollViewEx;

// A label's text in a view of the label's size, which scrolls if the text is longer.
class KqScrollLabel : public D_Canvas {
  public:
    static KqScrollLabel* create(D_Label* label);  // null if `label` is null

    void SetText(const std::string& text);
    void SetColor(engine::Color color);
    void SetHorizontalAlignment(D_TextAlignmentH alignment);
    void ResetContentOffset();
    void setTextAnchorPoint(engine::Point anchor, bool onlyWhenLarger);
    bool IsScrollable() const;
    void ScrollStep(bool forward);  // by one page
    engine::Point GetViewOffset() const;
    engine::Size GetTextSize() const;

    void ReflashFont() override;
    void releaseTexture() override;
    void reloadTexture() override;
    void setVisible(bool visible) override;

  private:
    explicit KqScrollLabel(D_Label* label);
    void _resetTargetedDelegate() override;
    engine::Ptr<D_Label> m_label;
    engine::Ptr<KqScrollViewEx> m_view;
    D_TextAlignmentV m_alignment;
};
