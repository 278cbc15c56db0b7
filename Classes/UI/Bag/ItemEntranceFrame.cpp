/*
 * Fills one window with a column of tabs and, beside it, a single page at PageArea. Show stores
 * the wanted tab, which _initData then offers to m_tabs as the current one. The callback bound in
 * _initUI notes the chosen tab in m_curTab and has m_page show the sub-frame that pageOf finds for
 * it. The currency shops share one tab, so m_shop tells which of them that tab shows, and
 * ShowChangeSubFrame swaps them without a change of tab.
 */
#include "Classes/UI/Bag/ItemEntranceFrame.h"

#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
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

static BaseSubFrame* pageOf(ItemEntranceTab tab, ItemChangeTab shop) {
    switch (tab) {
        case ItemEntrance_Bag:
            return BagFrameNew::m_pThis;
        case ItemEntrance_Runes:
            return BagSparFrame::m_pThis;
        case ItemEntrance_Shop:
            return shopOf(shop);
        case ItemEntrance_AllianceShop:
            return BagAllianceShopFrame::m_pThis;
    }
    return nullptr;
}

void ItemEntranceFrame::Show(ItemEntranceTab tab, bool onlyThisTab) {
    // Both are set before the window is filled, since _initData builds the column of tabs from
    // them.
    m_curTab = tab;
    m_onlyTab = onlyThisTab;
    m_page.Close();
    // A window that is open and on top is filled again in place; one that is closed or covered
    // goes through Show().
    IsShow() && _isTop() ? _fillAnew() : Show();
}

void ItemEntranceFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    m_tabs.Bind(
        *this,
        [this](int tab, bool again) {
            m_curTab = ItemEntranceTab(tab);  // the tab that opens when the player comes back from a full screen
            // Without `again` the shops' tab starts at the merit shop; with it the shop set by
            // ShowChangeSubFrame stays.
            if (!again) m_shop = ItemChange_Merit;
            m_page.Show(this, PageArea, pageOf(m_curTab, m_shop), again);
        },
        [this](D_Canvas& cell, int tab, bool isCurrent) {
            // New items are counted at the bag's tab alone, and only while another tab is current;
            // otherwise the tip gets 0.
            const int news = tab == ItemEntrance_Bag && !isCurrent ? int(CItemMgr::m_pThis->GetNewItems().size()) : 0;
            _refreshRedTip(&cell, news, 0);
        });
}

void ItemEntranceFrame::_initData() {
    m_shop = ItemChange_Merit;
    const bool isInAlliance = my<Player_Consortia>()->IsInAlliance();
    std::vector<int> tabs{ItemEntrance_Bag, ItemEntrance_Runes, ItemEntrance_Shop};
    if (isInAlliance) tabs.push_back(ItemEntrance_AllianceShop);
    // Replaces the list built above, so m_curTab is the one tab offered.
    if (m_onlyTab) tabs = {m_curTab};
    m_tabs.Offer(std::move(tabs), m_curTab);
    if (isInAlliance) ReqAllianceShopLv(GetMainPlayer()->GetConsortiaMySelf()->consortiaId);
    Listen(BagNewsChanged, [this] { m_tabs.RefreshNews(); });
}

void ItemEntranceFrame::ShowChangeSubFrame(ItemChangeTab shop) {
    // Kept so that opening the tab with `again` returns to this shop.
    m_shop = shop;
    m_page.Show(this, PageArea, shopOf(shop), true);
}

// ---- for guides

void ItemEntranceFrame::GuideShow(ItemEntranceTab tab) {
    if (IsShow()) m_tabs.Open(tab);
}

D_Control* ItemEntranceFrame::GetGuideCanvas(int tab) { return m_tabs.GetRow(tab); }
