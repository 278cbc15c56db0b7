#pragma once
#include "uitoolkit/D_Canvas.h"

class KqScrollViewEx;

// A view that scrolls over its controls in one direction: notices, details, chat.
class D_ScrollViewEx : public D_Canvas {
  public:
    D_ScrollViewEx(int width, int height);

    D_Control* GetControl(std::string_view path) override;  // also finds controls of the content
    D_Canvas* GetContent() const { return m_content; }      // holds the controls
    KqScrollViewEx* GetScrollView() const { return m_view; }
    void setContentSize(engine::Size size) override;  // sets the content's size; the view keeps its own
    void setViewSize(engine::Size size);
    engine::Size getViewSize() const;
    void SetBounceType(E_Bounce_Type type);
    void ReflashView();
    bool IsScrollable() const;
    bool IsClicked() const;  // the last touch was a tap
    engine::Point GetViewOffset() const;
    void AdjustViewOffset(engine::Point offset);
    void ScrollStep(bool forward);  // by one page
    void RemoveAll();
    engine::Ptr<D_Control> Remove(D_Control* control);  // takes a control out of the content
    engine::Ptr<D_Control> Remove(int index) { return Remove(m_content->GetControls().at(index)); }

    void ReflashFont() override;
    void setVisible(bool visible) override;
    void releaseTexture() override;
    void reloadTexture() override;

  private:
    engine::Ptr<KqScrollViewEx> m_view;
    engine::Ptr<D_Canvas> m_content;
    E_Bounce_Type m_bounceType = Bounce_WhenLarger;
};
