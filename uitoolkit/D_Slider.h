/*
 * Holds a slider's limits, the value between them, its pictures and one listener. Touches and
 * callers both change the value through SetContentValue. The limits belong before the value, since
 * a new limit leaves m_value and the picture as they are.
 */
#pragma once
#include "uitoolkit/BarPicture.h"
#include "uitoolkit/D_Control.h"

// A slider with which the player picks a whole number.
class D_Slider : public D_Control {
  public:
    D_Slider(int width, int height);
    D_Control* Clone() override;

    void SetContentImage(D_CtrlImgType type, const std::string& name);
    void SetProBackground(D_CtrlImgType type, const std::string& name);
    void SetBarImage(D_CtrlImgType type, const std::string& name);  // the thumb
    void SetDirection(D_ProgressDir direction);
    void SetMinimum(int minimum) { m_minimum = minimum; }
    void SetMaximum(int maximum) { m_maximum = maximum; }
    void SetContentValue(int value);
    void ModifyContentValue(int delta) { SetContentValue(m_value + delta); }
    int GetCurrentValue() const { return m_value; }
    // There is room for one listener, and a new one replaces it. It also hears of changes made by
    // code, not just by touch.
    void addEventListener(std::function<void(D_Slider*)> changed) { m_changed = std::move(changed); }
    int valueForLocation(engine::Point location) const;

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

  private:
    void _setFromTouch(const engine::Touch* touch);
    bool _showValue();
    D_ProgressDir m_direction = Progress_FromLeft;
    int m_minimum = 0, m_maximum = 100, m_value = 0;
    BarPicture m_content;
    std::string m_proBackgroundFile, m_thumbFile;
    // Null until the matching picture is set; _showValue can do without a thumb.
    engine::Sprite *m_proBackground = nullptr, *m_thumb = nullptr;
    std::function<void(D_Slider*)> m_changed;
};
