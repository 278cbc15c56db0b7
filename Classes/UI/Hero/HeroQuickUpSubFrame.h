#pragma once
#include "Classes/Logic/Hero/HeroQuickPlan.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Takes a hero in one go to the end of his last star: all promotions, and the exp for all levels. The page shows what
// it costs and what the player would give for it.
class HeroQuickUpSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroQuickUpSubFrame> m_pThis;
    explicit HeroQuickUpSubFrame(std::string layout = "HeroQuickUpSubFrame.xml")
        : HeroUpgradeBaseSubFrame(std::move(layout)) {}

  protected:
    // ---- what a page of its own kind supplies
    virtual bool _calcNeeds();  // into m_plan; false: there is no such rise for him
    virtual void _send();

    void _showGoal(const char* path, const std::string& icon, int star, int level);  // level 0: none is told
    HeroQuickPlan m_plan;
    std::array<u16, 2> m_payable{1, 4};  // gold and honour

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
