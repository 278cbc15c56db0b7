#pragma once
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/UI/Hero/HeroTeamSettingBaseForm.h"

// Chooses the player's twenty heroes for the territorial dispute. After his entry it shows fallen heroes, whom he can
// revive for a price.
class PTSettingFrame : public HeroTeamSettingBaseForm {
  public:
    static inline Single<PTSettingFrame> m_pThis;
    PTSettingFrame() : HeroTeamSettingBaseForm("PTSettingFrame.xml", Frame_Centred) {
        m_places = Rules::DisputeHeroes;
        m_onePerMark = false;
    }
    void Reflash();  // after news from the server
    bool KeyBackClick() override;

  private:
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) override;
    void _fillSelected(D_Canvas& cell, Hero* hero) override;
    bool _clickSelected(Hero* hero) override;
    void _refreshListBoxHeroes(bool keepOffset) override;
    void _refreshCanvasProtector(const std::vector<Hero*>&) override {}
    void _refresh(bool keepOffset) override;
    void _onClickButtonBattle(D_Control* button) override;
    void _saveHeroes() override {}
    void _refreshNum();
    void _reset(bool withTicket);
};
