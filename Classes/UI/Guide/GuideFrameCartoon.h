#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Touch.h"

// Four pictures with their captions, before anything else. What lies below them takes no touches.
class GuideFrameCartoon : public IGuideFrame, public engine::TouchDelegate {
  public:
    static inline Single<GuideFrameCartoon> m_pThis;
    GuideFrameCartoon() : IGuideFrame("GuideCartoon.xml") {}
    void Begin(E_Guide story) override;
    void Pause() override { _leave(); }  // it is seen once, however much of it
    void Close(bool) override { _leave(); }

  private:
    void _initUI() override;
    void _setText() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void _show(size_t picture);
    void _fadeOut();
    void _leave();
    size_t m_picture = 0;
};
