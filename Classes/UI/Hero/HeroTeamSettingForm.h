#pragma once
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

struct HeroIdsInfo;
enum E_UserLocalDataType : i32;

// Chooses the heroes of modes whose line-up is kept only on the device. The mode's feature says in a file of its own
// what the button begins:
//   static const HeroPickMode s_tower(ULD_TD_HERO, {.begin = [](int tower) { ... }});
struct HeroPickMode {
    struct Rules {
        std::function<bool(int value)> canBegin{};  // false: the window stays open; tells the player why
        std::function<void(int value)> begin{};
        std::function<int(Hero* hero)> refusal{};  // id of the text that says why the hero is grey; 0: he can be chosen
    };
    HeroPickMode(E_UserLocalDataType kind, Rules rules);
};

class HeroTeamSettingForm : public HeroTeamSettingBaseForm {
  public:
    static inline Single<HeroTeamSettingForm> m_pThis;
    HeroTeamSettingForm() : HeroTeamSettingBaseForm("HeroTeamSettingForm.xml", Frame_Centred | Frame_Mutex) {}
    void DoRequestInstanceClean();  // the action of a sweep's button, after an item has made up for a lack
    virtual void Show(E_UserLocalDataType kind, int value, bool animated);  // value: depends on the mode; -1: none

  private:
    using HeroTeamSettingBaseForm::Show;
    void _beginData() override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _onClickButtonBattle(D_Control* button) override;
    void _saveHeroes() override;
    bool _onModifyListBoxHeroesEx(D_Canvas& cell, Hero* hero, int index) override;
    bool _onClickListBoxHeroesEx(D_Canvas& cell, Hero* hero, int index) override;
    bool _isFree(Hero* hero) override { return !_refusal(hero); }
    int _refusal(Hero* hero);
    std::vector<i32>& _stored();

    E_UserLocalDataType m_kind{};
    int m_value = -1;
};
