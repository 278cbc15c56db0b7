#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Asks whether to begin the training, and says how long it takes.
class HeroNewTrainAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroNewTrainAlertFrame> m_pThis;
    HeroNewTrainAlertFrame() : AlertSimpleFrame("HeroNewTrainAlertFrame.xml") {}
    void SetCountDownTime(u32 seconds);
};
