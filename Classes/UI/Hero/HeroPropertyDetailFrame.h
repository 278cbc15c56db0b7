#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/UI/Common/FormBase2.h"

class Hero;

// The sources of a hero's bonuses: first their sums, then a block for each source. Sources that give something come
// first.
class HeroPropertyDetailFrame : public FormBase2 {
  public:
    static inline Single<HeroPropertyDetailFrame> m_pThis;
    HeroPropertyDetailFrame() : FormBase2("HeroPropertyDetailFrame.xml", Frame_Centred) {}
    void Show(Hero* hero, bool animated);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    D_Canvas* _addBlock(const std::string& title);
    void _fillAttrs(D_Canvas& block, const HeroBonus& bonus, const HeroBonus& most, bool showAll);
    void _layout();

    Hero* m_hero = nullptr;
};
