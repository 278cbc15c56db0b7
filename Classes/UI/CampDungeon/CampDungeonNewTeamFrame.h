/*
 * Extends the common hero chooser with tabs for three line-ups, for either tower.
 */
#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// Chooses the heroes of the three line-ups for The Stairs.
class CampDungeonNewTeamFrame : public HeroTeamSettingBaseForm {
  public:
    static inline Single<CampDungeonNewTeamFrame> m_pThis;
    CampDungeonNewTeamFrame() : HeroTeamSettingBaseForm("HeroTeamSettingTabForm.xml", Frame_Centred) {}
    // The only way to open the window from outside: the base's Show is made private, since it
    // would open the window without setting the tower.
    virtual void Show(E_CampTower tower, bool animated);

  private:
    using HeroTeamSettingBaseForm::Show;
    void _initUI() override;
    void _beginData() override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _refreshListBoxSelected(bool keepOffset) override;
    void _onClickButtonBattle(D_Control*) override {}  // the window has no such button
    void _saveHeroes() override;
    void _chooseTeam(D_Control* tab);
    void _refreshTower();

    // Decides whose line-ups are edited and which tower window is redrawn.
    E_CampTower m_tower = CampTower_Plain;
};
