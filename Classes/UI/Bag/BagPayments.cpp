// What is paid for around the bag.
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Payment/PayType.h"

static std::string sayRefreshes(const T_PayOrder& order) {
    const char* text = GetTextInfo(42071);
    return order[1] ? FormatText("%s(%d/%d)", {text, order[0], order[1]}) : text;
}

static const PayTypes s_payments({
    {PayAlert_AddBagPlaces, {.text = 42059, .pay = [](auto&) { RequestAddItemGrid(5); }, .showsCaller = true}},
    {PayAlert_RefreshItemShop,
     {.message = sayRefreshes,
      .values = 3,
      .pay = [](auto& order) { CItemMgr::m_pThis->ReqRefreshShopItem(PROPS_SHOP_TYPE(order[2])); },
      .showsCaller = true}},
});
