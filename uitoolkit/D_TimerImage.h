#pragma once
#include "uitoolkit/D_Control.h"

namespace engine {
class ProgressTimer;
}

// A picture of which a growing sector shows, for cooldowns and dials.
class D_TimerImage : public D_Control {
  public:
    D_TimerImage(int width, int height, int timerType = 0);
    D_Control* Clone() override;

    void SetImage(D_CtrlImgType type, const std::string& name);
    void ClearImage();
    D_CtrlImgType GetImageType() const { return m_type; }
    const std::string& GetImageName() const { return m_name; }
    int GetTimerType() const { return m_timerType; }
    void setPercentage(float percent);
    float getPercentage() const;
    void ShowCD(float percent);  // shows the part of a cooldown that is left, for callers who count the time
    void RunCDTime(float seconds, D_Handler done = {});  // counts down from full to empty
    void SetProgressValue(int percent, float seconds);   // above 100: several turns
    void setCascadeOpacity(bool) override {}             // the picture always fades with the control

  private:
    int m_timerType;
    D_CtrlImgType m_type = Img_None;
    std::string m_name;
    engine::ProgressTimer* m_timer = nullptr;
};
