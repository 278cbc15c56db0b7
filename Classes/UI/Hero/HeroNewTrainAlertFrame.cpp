#include "Classes/UI/Hero/HeroNewTrainAlertFrame.h"

#include "Classes/Logic/Tools/Tool_Time.h"

void HeroNewTrainAlertFrame::SetCountDownTime(u32 seconds) {
    constexpr int Takes = 60607;
    TextId("#LabelTime", Takes, FormatTimeWith2Unit(seconds, false));
}
