#pragma once
#include "Classes/UI/Common/FormBase.h"

// Every hero who may come in the trial: the usual ones, and the elite below them.
class HeroBattleShowHeroFrame : public FormBase {
  public:
    static inline Single<HeroBattleShowHeroFrame> m_pThis;
    HeroBattleShowHeroFrame() : FormBase("HeroBattleShowHeroNew.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(BaseFrame* caller, bool elite);

  private:
    void _initData() override;
    float _addHeroes(bool elite, float top);  // where they end

    bool m_isBuilt = false;
};
