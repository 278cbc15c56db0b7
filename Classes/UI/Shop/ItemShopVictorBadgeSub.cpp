/*
 * Answers the base shop's questions about goods, bought counts and remaining time by asking the
 * item manager; the order of goods stays as received.
 */
#include "Classes/UI/Shop/ItemShopVictorBadgeSub.h"

#include "Classes/Logic/Bag/CItemMgr.h"

ItemShopVictorBadgeSub::Goods ItemShopVictorBadgeSub::_collect() { return CItemMgr::m_pThis->GetEmblemShopInfo(); }

int ItemShopVictorBadgeSub::_bought(const T_Reputation_Good_Info& goods) const {
    return CItemMgr::m_pThis->GetEmblemItemByID(goods.ID);
}

int ItemShopVictorBadgeSub::_secondsLeft() const { return CItemMgr::m_pThis->GetEmblemTime(); }
