#pragma once
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"

// The player lends a hero to his alliance. This can't be taken back.
class HolyFireNewHelpFightFrame : public HeroNewFilterListFormBase {
  public:
    static inline Single<HolyFireNewHelpFightFrame> m_pThis;
    HolyFireNewHelpFightFrame() : HeroNewFilterListFormBase("HolyFireNewHelpFightFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _beginData() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    void _fill(D_Canvas& cell, u32 hero);
    bool _choose(u32 hero);
    void _showChosen();
    void _onClickButtonOK();

    u32 m_chosen = 0;
};
