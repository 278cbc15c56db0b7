#pragma once
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// Signs the player up for a war with the heroes that he chooses.
class GVGNewSelectHeroForm : public HeroTeamSettingBaseForm {
  public:
    static inline Single<GVGNewSelectHeroForm> m_pThis;
    GVGNewSelectHeroForm() : HeroTeamSettingBaseForm("GVGNewSelectHeroForm.xml", Frame_Centred) { m_places = 30; }

  private:
    void _setText() override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _refreshCanvasProtector(const std::vector<Hero*>&) override {}
    void _onClickButtonBattle(D_Control* button) override;
    void _saveHeroes() override {}
};
