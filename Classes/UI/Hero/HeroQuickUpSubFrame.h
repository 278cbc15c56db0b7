#pragma once
#include "Classes/Logic/Hero/HeroQuickPlan.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Takes a hero in one go to the end of his last star: all promotions, and the exp for all levels. The page shows the
// price and what the player would give for it.
class HeroQuickUpSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroQuickUpSubFrame> m_pThis;
    explicit HeroQuickUpSubFrame(std::string layout = "HeroQuickUpSubFrame.xml")
        : HeroUpgradeBaseSubFrame(std::move(layout)) {}

  protected:
    // ---- overridden by pages of this kind
    virtual bool _calcNeeds();  // fills m_plan; false: the hero can't rise this way
    virtual void _send();

    void _showGoal(const char* path, const std::string& icon, int star, int level);  // level 0: no level is shown
    HeroQuickPlan m_plan;
    std::array<u16, 2> m_payable{1, 4};  // coins and honour

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keepOffset) override;
    void _refreshItems();
    void _fillItem(D_Canvas& cell, const T_ItemCustomData& item);
    void _onClickButtonSubmit();
    void _doUpHero();
    void _goBack();

    D_ListBox_Binder<T_ItemCustomData> m_items;
};
