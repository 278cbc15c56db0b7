#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Touch.h"

enum E_GuideFrameStaticHelp : int { Help_Nobility, Help_FateUpgrade, Help_Pet, Help_Racing, Help_RewardTask };

// A help picture with captions over the dark screen, until a touch or for three seconds. It belongs to no story.
class GuideFrameStaticHelp : public IGuideFrame, public engine::TouchDelegate {
  public:
    static inline Single<GuideFrameStaticHelp> m_pThis;
    GuideFrameStaticHelp() : IGuideFrame("GuideStaticHelp.xml") {}
    void Show(E_GuideFrameStaticHelp help);
    void Close(bool animated) override;
    void Begin(E_Guide) override {}
    void Pause() override { Close(false); }

  private:
    using IGuideFrame::Show;
    void _setText() override;
    bool onTouchBegan(engine::Touch*) override;
};
