#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

class Hero;
struct T_HeroFateInfo;

// A fate map with the heroes who belong to it.
class HeroNewFateHeroesFrame : public BaseFrame2 {
  public:
    static inline Single<HeroNewFateHeroesFrame> m_pThis;
    HeroNewFateHeroesFrame() : BaseFrame2("HeroNewFateHeroesFrame.xml", Frame_Centred | Frame_Mutex) {}
    // comeBackTo: the hero whose screen opens again afterwards; null: none
    virtual void Show(u8 map, Hero* comeBackTo);
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override;

  private:
    using BaseFrame2::Show;
    void _initUI() override;
    void _initData() override;
    void _leave();  // goes back to the hero's screen
    void _refresh();
    void _step(int by);
    bool _fillHero(D_Canvas& cell, const T_HeroFateInfo* fate);  // false: the hero's fate isn't known
    void _openHero(D_Control* cell);

    u8 m_map = 1;
    Hero* m_hero = nullptr;
};
