#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_HeroInfo;

// A new hero of high rank, alone on the screen. A tap leads to the next one.
class HeroRecruitHeroShowFrame : public BaseFrame {
  public:
    static inline Single<HeroRecruitHeroShowFrame> m_pThis;
    HeroRecruitHeroShowFrame() : BaseFrame("HeroRecruitHeroShowFrame.xml", Frame_Centred) {}

    using BaseFrame::Show;
    void Show(const T_HeroInfo* hero);
    void Close(bool animated) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override { return _hideBelow(above, pushed); }

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshHero();
    void _enter();

    const T_HeroInfo* m_pShowHero = nullptr;
};
