#pragma once
#include "Classes/UI/Common/FormBase.h"

// All heroes who may come in the Hero Trial: the usual ones, and the elite below them.
class HeroBattleShowHeroFrame : public FormBase {
  public:
    static inline Single<HeroBattleShowHeroFrame> m_pThis;
    HeroBattleShowHeroFrame() : FormBase("HeroBattleShowHeroNew.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(BaseFrame* caller, bool elite);

  private:
    void _setText() override;
    void _initData() override;
    float _addHeroes(bool elite, float top);  // returns the lower edge of the heroes

    bool m_isBuilt = false;
};
