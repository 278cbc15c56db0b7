/*
 * Builds the goods list of a shop that filters by group and by the player's rank. Choosing a group
 * makes the base class collect and bind the goods again, and the base asks here for bought counts
 * and the time left.
 */
#include "Classes/UI/Shop/ItemShopMeritSub.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"

// Indexed by group, so it needs an entry for each number passed to Offer.
constexpr int Titles[] = {Phrase::All, 38056, 38057, 34926};

void ItemShopMeritSub::_initUI() {
    const auto draw = [](D_Canvas& place, int group) {
        if (place.GetControl("TitleLabel")) place.TextId("TitleLabel", Titles[group]);  // the button also has a number
    };
    const auto choose = [this](int group) {
        // Cleared first, or _collect would return the old list and ignore the new group.
        m_buyIndex = 0;
        m_classes.Set(group);
        UpdatePlayReputation();
        return true;
    };
    m_classes.Bind(*this, {"#CanvsSelected", "#CanvasSelList", "#closeBg", "ImgSel"}, m_goodsBinder.GetListBox(), draw,
                   choose);
}

void ItemShopMeritSub::_beginData() {
    // The base call ends in _collect, which reads the chosen group, so the choices are offered
    // before it.
    m_classes.Offer({0, 1, 2, 3});
    ItemGoodsSub::_beginData();
}

// Unlimited goods come first, then limited ones, then those that are sold out. After a purchase the order stays as it
// was, so that the goods don't move under the player's finger.
ItemShopMeritSub::Goods ItemShopMeritSub::_collect() {
    if (m_buyIndex) return m_goodsBinder.GetItems();
    const T_NobilityInfo* nobility = GetMainPlayer()->GetNobilibyInfo();
    // Without nobility the rank is 0, which still admits goods whose RankLimit is 0; index 0
    // counts as rank 1.
    const int rank = nobility ? nobility->index + 1 : 0, group = m_classes.Get();
    Goods free, limited, soldOut;
    for (const T_Reputation_Good_Info& goods : StaticDB::GetReputationGoods()) {
        if (rank < goods.RankLimit || goods.LimitNum < 0 || (group && goods.group != group)) continue;
        (!goods.LimitNum ? free : _isSoldOut(goods) ? soldOut : limited).push_back(&goods);
    }
    // Only the mixed list is sorted; a single group keeps the table's order.
    if (!group) std::ranges::stable_sort(limited, {}, &T_Reputation_Good_Info::Order);
    free.insert(free.end(), limited.begin(), limited.end());
    free.insert(free.end(), soldOut.begin(), soldOut.end());
    Text("#CanvsSelected.Label", "%s (%d)", GetTextInfo(Titles[group]), free.size());
    return free;
}

int ItemShopMeritSub::_bought(const T_Reputation_Good_Info& goods) const {
    return CItemMgr::m_pThis->GetReputationItemByID(goods.ID);
}

int ItemShopMeritSub::_secondsLeft() const { return CItemMgr::m_pThis->GetReputationTime(); }
