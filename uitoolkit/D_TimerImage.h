#pragma once
#include "uitoolkit/D_Control.h"

namespace engine {
class ProgressTimer;
}

// A picture of which a growing sector shows: cooldowns and dials.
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
    void ShowCD(float percent);                          // what is left of it, where another keeps the time
    void RunCDTime(float seconds, D_Handler done = {});  // empties
    void SetProgressValue(int percent, float seconds);   // above 100: several turns
    void setCascadeOpacity(bool) override {}             // the picture always fades with the control

  private:
    int m_timerType;
    D_CtrlImgType m_type = Img_None;
    std::string m_name;
    engine::ProgressTimer* m_timer = nullptr;
};
