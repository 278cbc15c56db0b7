#pragma once
#include "Classes/Logic/Hero/HeroQuickPlan.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Raises a soul arm to the next breakthrough in one go, and shows the price: the player's points first, then items that
// are worth points.
class HeroSoulArmsQuickUpSubFrame : public HeroSoulArmsPage {
  public:
    static inline Single<HeroSoulArmsQuickUpSubFrame> m_pThis;
    HeroSoulArmsQuickUpSubFrame() : HeroSoulArmsPage("HeroSoulArmsQuickUpSubFrame.xml") {}
    void Refresh(bool keep) override;
    bool IsUsedItems() const { return IsShow() && m_isEnough && !m_items.empty(); }

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshItems();
    void _fillItem(D_Canvas& cell, const T_ItemCustomData& item);
    void _onClickButtonSubmit();
    void _doUp();

    u8 m_goal = 0;                     // the level to be reached
    std::vector<ResItemEx> m_needs;    // price of that level
    std::vector<ResItemEx> m_surplus;  // points that the items give beyond the price
    i64 m_points = 0;                  // the player's own points that are used up
    std::vector<ItemInfo> m_items;
    bool m_isEnough = false;
    D_ListBox_Binder<T_ItemCustomData> m_list;
};
