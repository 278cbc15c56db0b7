/*
 * Adds to the common store page a countdown to the next goods, a message of its own for sold-out
 * goods and a check for full items before an order.
 */
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab3.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Shop/ItemShopSub.h"

void PandoraStoreFrame_Tab3::_initUI() {
    Click("#Plus", [] { PandoraChangeFrame::m_pThis->Show(true); });
}

void PandoraStoreFrame_Tab3::_initData() {
    const auto tellTime = [this] { Text("#LabelTip", UntilNewGoods(CItemMgr::m_pThis->GetReputationTime())); };
    // Called once directly, so that the label is right before the first SecondPassed comes.
    tellTime();
    Listen(SecondPassed, tellTime);
}

void PandoraStoreFrame_Tab3::_refuse(const T_PandoraStoreItem& goods, int verdict) {
    constexpr int NoneLeft = 36635;
    verdict == SoldOut ? ShowMsg(NoneLeft) : PandoraStorePage::_refuse(goods, verdict);
}

void PandoraStoreFrame_Tab3::_order(const T_PandoraStoreItem& goods, int count) {
    // For items, a full bag ends the order here, before the base opens its question.
    if (goods.Itemtype == GoodsKind::Item && CItemMgr::m_pThis->CheckItemIsFull(u16(goods.ItemID), count)) return;
    PandoraStorePage::_order(goods, count);
}
