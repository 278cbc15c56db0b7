#pragma once
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"

// The price of the next level of a hero's fate.
class HeroNewFateUpgradeFrame : public FormBase {
  public:
    static inline Single<HeroNewFateUpgradeFrame> m_pThis;
    HeroNewFateUpgradeFrame() : FormBase("HeroFateUpgradeFrame.xml", Frame_Centred) {}
    virtual void Show(int mark, HeroChooseInfo* choice);  // choice: belongs to the caller
    void Refresh();                                       // after an answer: clears the choice

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _fill();
    void _fillGain(int level, bool isHighest);
    void _chooseHeroes();
    std::vector<T_ItemCustomData> _costs() const;     // price of the next level; empty at the highest level
    std::vector<Player_Res::ResItem> _lacks() const;  // missing resources that the player can buy
    int _chosen() const;                              // number of chosen heroes
    void _upgrade();

    HeroChooseInfo* m_choice = nullptr;
    u16 m_mark = 0;
    bool m_canUpgrade = false;
};
