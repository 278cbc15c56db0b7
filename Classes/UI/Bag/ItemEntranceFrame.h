#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/PageHost.h"
#include "Classes/UI/Common/TabColumn.h"

enum ItemEntranceTab : int {  // the numbers are the ids of the tabs' texts
    ItemEntrance_Bag = 42387,
    ItemEntrance_Runes = 42388,
    ItemEntrance_Shop = 34486,
    ItemEntrance_AllianceShop = 115123,
};

// The currency shops. The values are the tags of the buttons that lead from one shop to another.
enum ItemChangeTab : int { ItemChange_Merit = 1, ItemChange_Badges = 2, ItemChange_Score = 3, ItemChange_Wealth = 4 };

// The window with a tab each for the bag, the runes and the currency shops.
class ItemEntranceFrame : public BaseFrame {
  public:
    static inline Single<ItemEntranceFrame> m_pThis;
    ItemEntranceFrame() : BaseFrame("ItemEntranceFrame.xml", Frame_Centred | Frame_Mutex | Frame_ShownOnTop) {}
    using BaseFrame::Show;
    virtual void Show(ItemEntranceTab tab, bool onlyThisTab);
    void ShowChangeSubFrame(ItemChangeTab shop);

    // ---- for guides
    void GuideShow(ItemEntranceTab tab);
    D_Control* GetGuideCanvas(int tab);

  private:
    void _initUI() override;
    void _initData() override;

    TabColumn m_tabs;
    PageHost m_page;
    ItemEntranceTab m_curTab = ItemEntrance_Bag;
    ItemChangeTab m_shop = ItemChange_Merit;  // the shop that the shops' tab opens
    bool m_onlyTab = false;
};
