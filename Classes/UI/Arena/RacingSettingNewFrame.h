#pragma once
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// Chooses the heroes who attack and defend for the player on the Racing Ladder. The places of the defenders are set in
// the arena itself.
class RacingSettingNewFrame : public HeroTeamSettingBaseForm {
  public:
    static inline Single<RacingSettingNewFrame> m_pThis;
    RacingSettingNewFrame() : HeroTeamSettingBaseForm("HeroTeamSettingTabForm.xml", Frame_Centred) { m_places = 20; }
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _beginData() override;
    void _setText() override;
    void _refresh(bool keepOffset) override;
    void _refreshCanvasProtector(const std::vector<Hero*>& heroes) override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _onClickButtonBattle(D_Control* button) override;
    void _saveHeroes() override;
    void _chooseTab(D_Control* tab);

    bool m_defends = false;          // the tab of the defenders is open
    std::vector<i32> m_attackers{};  // the attackers when the window was opened
};
