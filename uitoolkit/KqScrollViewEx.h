#pragma once
#include "engine/ScrollView.h"

class D_Control;

// The scroll view inside controls: it takes touches as long as its control does, and tells a tap from a drag.
class KqScrollViewEx : public engine::ScrollView {
  public:
    static KqScrollViewEx* create(engine::Size viewSize, D_Control* control, engine::Node* container = nullptr);
    bool IsClicked() const { return m_clicked; }
    bool isCanTouch() const;
    void registerAt(int priority);
    // Sets the offset within its bounds, bounceable or not.
    void setOffsetWithinBounds(engine::Point offset);

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onExit() override;

  private:
    bool m_clicked = false;
    D_Control* m_control = nullptr;
};
