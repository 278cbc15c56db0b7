#pragma once
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"

// What the next level of a hero's fate takes.
class HeroNewFateUpgradeFrame : public FormBase {
  public:
    static inline Single<HeroNewFateUpgradeFrame> m_pThis;
    HeroNewFateUpgradeFrame() : FormBase("HeroFateUpgradeFrame.xml", Frame_Centred) {}
    virtual void Show(int mark, HeroChooseInfo* choice);  // the caller keeps it
    void Refresh();                                       // after an answer: nothing is chosen any more

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _fill();
    void _fillGain(int level, bool isHighest);
    void _chooseHeroes();
    std::vector<T_ItemCustomData> _costs() const;     // of the next level; none: it is the highest
    std::vector<Player_Res::ResItem> _lacks() const;  // resources that can be supplied
    int _chosen() const;                              // in heroes
    void _upgrade();

    HeroChooseInfo* m_choice = nullptr;
    u16 m_mark = 0;
    bool m_canUpgrade = false;
};
