#pragma once
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// Who attacks for the player on the arena's ladder, and who defends him. Where the defenders stand is settled in the
// arena itself.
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

    bool m_defends = false;          // the second tab
    std::vector<i32> m_attackers{};  // when the window was opened
};
