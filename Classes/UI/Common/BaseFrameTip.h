#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Tells whether any screen that derives from BaseFrameTip is shown.
class GameFrameTipCheck {
  public:
    static inline Single<GameFrameTipCheck> m_pThis;
    bool CheckShow() const;
    void PushFrame(BaseFrame* frame) { m_frames.push_back(frame); }
    void RemoveFrame(BaseFrame* frame) { std::erase(m_frames, frame); }

  private:
    std::vector<BaseFrame*> m_frames;
};

// A screen over which the main screen's task box is hidden.
class BaseFrameTip : public BaseFrame {
  public:
    explicit BaseFrameTip(std::string layout = "", int traits = 0);
    ~BaseFrameTip() override { GameFrameTipCheck::m_pThis->RemoveFrame(this); }
    void Show() override;
    void Close(bool animated) override;
};
