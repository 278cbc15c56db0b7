#include "Classes/UI/Bag/ItemEntranceFrame.h"

#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/AllianceShopHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Bag/BagAllianceShopFrame.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/BagSparFrame.h"
#include "Classes/UI/Shop/ItemShopConsumptiveSub.h"
#include "Classes/UI/Shop/ItemShopMeritSub.h"
#include "Classes/UI/Shop/ItemShopReputationSub.h"
#include "Classes/UI/Shop/ItemShopVictorBadgeSub.h"

constexpr const char* PageArea = "CanvasSubFrame";

static BaseSubFrame* pageOf(ItemEntranceTab tab) {
    switch (tab) {
        case ItemEntrance_Bag:
            return BagFrameNew::m_pThis;
        case ItemEntrance_Runes:
            return BagSparFrame::m_pThis;
        case ItemEntrance_Shop:
            return ItemShopMeritSub::m_pThis;
        case ItemEntrance_AllianceShop:
            return BagAllianceShopFrame::m_pThis;
    }
    return nullptr;
}

static BaseSubFrame* shopOf(ItemChangeTab shop) {
    switch (shop) {
        case ItemChange_Merit:
            return ItemShopMeritSub::m_pThis;
        case ItemChange_Badges:
            return ItemShopVictorBadgeSub::m_pThis;
        case ItemChange_Score:
            return ItemShopConsumptiveSub::m_pThis;
        case ItemChange_Wealth:
            return ItemShopReputationSub::m_pThis;
    }
    return nullptr;
}

void ItemEntranceFrame::Show(ItemEntranceTab tab, bool onlyThisTab) {
    m_curTab = tab;
    m_onlyTab = onlyThisTab;
    m_page.Close();
    IsShow() ? _initData() : Show();
}

void ItemEntranceFrame::_initUI() {
    BaseFrame::_initUI();
    if (!GetRoot()) return;
    Click("#ButtonClose", [this] { Close(false); });
    m_tabs.OnClick(this, &ItemEntranceFrame::_clickTab);
    m_tabs.OnUpdate(this, &ItemEntranceFrame::_updateTab);
    m_tabs.OnHighlight(this, &ItemEntranceFrame::_selectTab, &ItemEntranceFrame::_leaveTab);
    m_tabs.Bind(this, "CanvasLeft.ListBoxTabs", &ItemEntranceFrame::_fillTab);
}

void ItemEntranceFrame::_initData() {
    BaseFrame::_initData();
    const bool isInAlliance = GetMainPlayer()->IsInAlliance();
    std::vector<ItemEntranceTab> tabs{ItemEntrance_Bag, ItemEntrance_Runes, ItemEntrance_Shop};
    if (isInAlliance) tabs.push_back(ItemEntrance_AllianceShop);
    if (m_onlyTab) tabs = {m_curTab};
    auto current = std::ranges::find(tabs, m_curTab);
    if (current == tabs.end()) current = tabs.begin();
    m_curTab = *current;
    const int index = int(current - tabs.begin());
    m_tabs.BindAndSelect(std::move(tabs), index);
    if (isInAlliance) ReqAllianceShopLv(GetMainPlayer()->GetConsortiaMySelf()->alliance);
    Listen(4309, [this] { m_tabs.UpdateItemCell(m_tabs.GetCellByIndex(0)); });
}

// ---- the tabs

void ItemEntranceFrame::_fillTab(D_Canvas& cell, ItemEntranceTab tab) {
    cell.TextId("Label1", tab);
    cell.TextId("Label2", tab);
    _leaveTab(cell, tab);
}

void ItemEntranceFrame::_updateTab(D_Canvas& cell, ItemEntranceTab tab) {
    const bool isShown = cell.GetControl("ImageSelected")->isVisible();
    _refreshRedTip(&cell, tab == ItemEntrance_Bag && !isShown ? int(CItemMgr::m_pThis->GetNewItems().size()) : 0, 0);
}

bool ItemEntranceFrame::_clickTab(ItemEntranceTab tab) {
    const bool isCurrent = std::exchange(m_curTab, tab) == tab;
    m_page.Show(this, PageArea, pageOf(tab), isCurrent);
    return true;
}

void ItemEntranceFrame::_selectTab(D_Canvas& cell, ItemEntranceTab) {
    cell.Visible({{"ImageSelected", true}, {"Label1", true}, {"Label2", false}});
    for (int i = 0; i < m_tabs.Count(); ++i) m_tabs.UpdateItemCell(m_tabs.GetCellByIndex(i));
}

void ItemEntranceFrame::_leaveTab(D_Canvas& cell, ItemEntranceTab) {
    cell.Visible({{"ImageSelected", false}, {"Label1", false}, {"Label2", true}});
}

void ItemEntranceFrame::ShowChangeSubFrame(ItemChangeTab shop) { m_page.Show(this, PageArea, shopOf(shop), true); }

// ---- for guides

void ItemEntranceFrame::GuideShow(ItemEntranceTab tab) {
    if (IsShow()) _clickTab(tab);
}

D_Control* ItemEntranceFrame::GetGuideCanvas(int row) {
    const D_ListBox* list = m_tabs.GetListBox();
    return list && row >= 0 && row < list->Count() ? list->Data(row) : nullptr;
}
