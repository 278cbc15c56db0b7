#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"

// Four pictures with their captions, before anything else.
class GuideFrameCartoon : public IGuideFrame {
  public:
    static inline Single<GuideFrameCartoon> m_pThis;
    GuideFrameCartoon() : IGuideFrame("GuideCartoon.xml") {}
    void Begin(E_Guide story) override;
    void Pause() override { _leave(); }  // it is seen once, however much of it
    void Close(bool) override { _leave(); }

  private:
    void _initUI() override;
    void _setText() override;
    void _show(size_t picture);
    void _fadeOut();
    void _leave();
    size_t m_picture = 0;
};
