#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The soul arm of the shown hero and its bonuses, or the soul arm that he could carry.
class HeroSoulArmsSubFrame : public HeroPage {
  public:
    static inline Single<HeroSoulArmsSubFrame> m_pThis;
    HeroSoulArmsSubFrame() : HeroPage("HeroSoulArmsSubFrame.xml") {}
    void Refresh(bool keep) override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _showArms(const Hero& hero);
    void _showNone(int reason);
    void _showOffer();
    void _onClickButtonActivity(D_Control* button);
    void playActivity(u16 effect);
    void playActivityEnd();
    void playEnd(int effect);
    void _setPlaying(bool playing);
};
