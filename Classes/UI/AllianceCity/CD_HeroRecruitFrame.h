#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_HeroInfo;

// Heroes whom the alliance can recruit for its Domain, a card for each. The card's back tells the hero's skill.
class CD_HeroRecruitFrame : public FormBase {
  public:
    static inline Single<CD_HeroRecruitFrame> m_pThis;
    CD_HeroRecruitFrame() : FormBase("cd_herorecruit.xml", Frame_Centred) {}
    void Refresh();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _onIntoSight(D_Control* row);
    void _updateHerolistBoxItem(D_Canvas& card, const T_HeroInfo& hero);
    void _recruit(const T_HeroInfo& hero);
};
