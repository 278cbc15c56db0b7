// The payments around the bag.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Payment/PayType.h"

// Each entry ties an alert to the request that carries it out. Refreshing the shop reads its type
// from order[2], so that order needs three values.
static const PayTypes s_payments({
    {PayAlert_DrawItem, {.pay = [](auto& order) { RequestItemLottery(order[0]); }}},
    {PayAlert_AddBagPlaces, {.text = 42059, .pay = [](auto&) { RequestAddItemGrid(5); }, .showsCaller = true}},
    {PayAlert_RefreshItemShop,
     {.message = SayCount(42071),
      .values = 3,
      .pay = [](auto& order) { CItemMgr::m_pThis->ReqRefreshShopItem(PROPS_SHOP_TYPE(order[2])); },
      .showsCaller = true}},
});
