#pragma once
#include "engine/ScrollView.h"

class D_Control;

// The scroll view inside controls. It takes touches while its control does, and tells a tap from a drag.
class KqScrollViewEx : public engine::ScrollView {
  public:
    // Whether the view gets touches before the controls inside it, or together with them.
    enum Order { BeforeControls, WithControls };
    static KqScrollViewEx* create(engine::Size viewSize, D_Control* control, Order order,
                                  engine::Node* container = nullptr);
    bool IsClicked() const { return m_clicked; }  // the last touch was a tap

    // The bounce switch tells whether there is something to scroll: views that turn pages stand still without it.
    bool IsScrollable() const { return isBounceable(); }
    void AdjustOffset(engine::Point offset);  // keeps the offset within its bounds
    void ScrollStep(int distance) { AdjustOffset(getContentOffset() + engine::Point(0, distance)); }

    void registerWithTouchDispatcher() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

  private:
    bool _canTouch() const;
    bool m_clicked = false;
    D_Control* m_control = nullptr;
    Order m_order = WithControls;
};
