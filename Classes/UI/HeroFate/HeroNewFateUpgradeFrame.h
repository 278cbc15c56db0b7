#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"

struct T_HeroFateLvInfo;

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
    void _fillGain(int level);
    std::vector<T_ItemCustomData> _costs(const T_HeroFateLvInfo& level, u16 hero);
    int _chosen() const;  // in heroes
    void _upgrade();

    HeroChooseInfo* m_choice = nullptr;
    u16 m_mark = 0;
    bool m_canUpgrade = false;
};
