#pragma once
#include "uitoolkit/D_Canvas.h"

class KqScrollViewEx;

// A view that scrolls over its controls in both directions and zooms, like a map.
class D_ScrollView : public D_Control {
  public:
    D_ScrollView(int width, int height);

    void setViewContentSize(engine::Size size);
    engine::Size getViewContentSize() const { return m_content->getContentSize(); }
    bool Append(D_Control* control, const std::string& name) { return m_content->Append(control, name); }
    void RemoveControl(D_Control* control) { m_content->RemoveControl(control); }
    void RemoveControl(const std::string& name) { m_content->RemoveControl(name); }
    void RemoveAll() { m_content->RemoveAll(); }
    D_Control* GetControl(std::string_view path) { return m_content->GetControl(path); }
    const std::vector<engine::Ptr<D_Control>>& GetControls() const { return m_content->GetControls(); }
    void CameraMoveTo(engine::Point point, float seconds = 0);  // puts `point` into the middle of the view
    void SetMinScale(float scale);
    D_Canvas* GetContent() const { return m_content; }  // holds the controls
    KqScrollViewEx* GetScrollView() const { return m_view; }

    bool IsClicked() const;   // the last touch was a tap
    void TakeTouchesFirst();  // for dragging over controls that were added since the view was shown

    void ReflashFont() { m_content->ReflashFont(); }
    void SetEnabled(bool enabled) override;
    bool SetCanvas(D_Canvas* canvas) override;
    void setVisible(bool visible) override;
    void onEnter() override;
    void releaseTexture() override { m_content->releaseTexture(); }
    void reloadTexture() override { m_content->reloadTexture(); }

  private:
    KqScrollViewEx* m_view;
    engine::Ptr<D_Canvas> m_content;
};
