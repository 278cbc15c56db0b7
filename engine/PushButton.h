#pragma once
#include "engine/Label.h"

namespace engine {

// A button with a stretched background and a title for each state.
class PushButton : public Layer {
  public:
    enum State { Normal = 1, Highlighted = 2, Disabled = 4, Selected = 8 };

    PushButton();
    static PushButton* create(const std::string& title, float fontSize);
    void setBackground(NineSlice* background, int states);
    void setTitle(const std::string& title, int states);
    void setTitleColor(Color color, int states);
    void setTitleSize(float fontSize, int states);
    std::string getTitle() const;      // the present state's title
    void setPreferredSize(Size size);  // a side of 0: the size follows from title and background
    void setEnabled(bool enabled);
    bool isEnabled() const { return m_enabled; }
    void setZoomOnTouchDown(bool zoom) { m_zooms = zoom; }
    void onDown(Handler<void()> handler) { m_down = handler; }
    void onUpInside(Handler<void()> handler) { m_upInside = handler; }

    void registerWithTouchDispatcher() override;
    bool onTouchBegan(Touch* touch) override;
    void onTouchMoved(Touch* touch) override;
    void onTouchEnded(Touch* touch) override;
    void onTouchCancelled(Touch* touch) override;

  private:
    struct Look {
        Ptr<NineSlice> background;
        std::string title;
        Color color;
        float fontSize = 12;
    };
    template <class F>
    void change(int states, F change);
    const Look& look() const;  // the present state's look
    void show();
    void press(bool pressed);
    bool isInside(const Touch* touch) const;

    std::array<Look, 4> m_looks;
    Node* m_face;  // background and title, which grow together when pressed
    TextLabel* m_label;
    NineSlice* m_background = nullptr;
    Size m_preferred;
    bool m_enabled = true, m_pressed = false, m_zooms = true;
    Handler<void()> m_down, m_upInside;
};

}  // namespace engine
