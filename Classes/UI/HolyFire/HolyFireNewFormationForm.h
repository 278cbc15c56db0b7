#pragma once
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// The line-up for the Holy Fire: the player's own heroes, and one lent by another member.
class HolyFireNewFormationForm : public HeroTeamSettingBaseForm {
  public:
    static inline Single<HolyFireNewFormationForm> m_pThis;
    HolyFireNewFormationForm() : HeroTeamSettingBaseForm("HolyFireNewFormationForm.xml", Frame_Centred) {
        m_places = 6;
    }
    virtual void Show(i64 target, bool animated);  // target: the player who is attacked; 0: the next level of the map
    void Close(bool animated) override;

  private:
    using HeroTeamSettingBaseForm::Show;
    void _initUI() override;
    void _beginData() override;
    void _refresh(bool keepOffset) override;
    bool _onModifyListBoxHeroesEx(D_Canvas& cell, Hero* hero, int index) override;
    bool _onClickListBoxHeroesEx(D_Canvas& cell, Hero* hero, int index) override;
    bool _isValidHero(Hero* hero) override;
    bool _isFree(Hero* hero) override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _onClickButtonBattle(D_Control* button) override;
    void _saveHeroes() override;

    // ---- heroes lent by other members
    void _onClickTab(D_Control* tab);
    void _initAllyHeroes();
    void _clearAllyHeroes();
    void _refreshListBoxAlly();
    void _refreshCanvasAlly();
    void _fillAlly(D_Canvas& cell, Hero* hero);
    bool _clickAlly(Hero* hero);
    void _chooseAlly(u32 ally);
    void _showDetail();
    bool _canAllyFight(u32 ally) const;

    i64 m_target = 0;
    u32 m_ally = 0;  // the chosen lent hero; 0: none
    D_ListBox_Binder<Hero*> m_allies;
    std::map<u32, Hero*> m_allyHeroes;  // lent heroes, created for this window
};
