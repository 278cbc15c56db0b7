#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Touch.h"

// The opening of the game: four pictures with their captions. What lies below them takes no touches.
class GuideFrameCartoon : public IGuideFrame, public engine::TouchDelegate {
  public:
    static inline Single<GuideFrameCartoon> m_pThis;
    GuideFrameCartoon() : IGuideFrame("GuideCartoon.xml") {}
    void Begin(E_Guide story) override;
    void Pause() override { _leave(); }  // the opening is shown only once, even if it is broken off
    void Close(bool) override { _leave(); }

  private:
    void _initUI() override;
    void _setText() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void _show(size_t picture);
    void _stand();
    void _fadeOut();
    void _leave();
    size_t m_picture = 0;
};
