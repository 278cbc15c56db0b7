#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The screens of BaseFrameTip.
class GameFrameTipCheck {
  public:
    static inline Single<GameFrameTipCheck> m_pThis;
    bool CheckShow() const;  // whether one of them is shown
    void PushFrame(BaseFrame* frame) { m_frames.push_back(frame); }
    void RemoveFrame(BaseFrame* frame) { std::erase(m_frames, frame); }

  private:
    std::vector<BaseFrame*> m_frames;
};

// A screen during which the main screen's task box rests.
class BaseFrameTip : public BaseFrame {
  public:
    explicit BaseFrameTip(std::string layout = "", int traits = 0);
    ~BaseFrameTip() override { GameFrameTipCheck::m_pThis->RemoveFrame(this); }
    void Show() override;
    void Close(bool animated) override;
};
