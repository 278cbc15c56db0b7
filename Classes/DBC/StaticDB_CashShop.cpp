#include "Classes/DBC/StaticDB_CashShop.h"

static std::map<int, T_CashShopInfo> s_offers;

namespace StaticDB {

void ClearCashShopInfo() { s_offers.clear(); }
void AddCashShopInfo(T_CashShopInfo offer) { s_offers[offer.id] = std::move(offer); }
void RemoveCashShopInfo(int id) { s_offers.erase(id); }
const std::map<int, T_CashShopInfo>& GetCashShopInfos() { return s_offers; }

const T_CashShopInfo* GetCashShopInfo(int id) {
    const auto offer = s_offers.find(id);
    return offer == s_offers.end() ? nullptr : &offer->second;
}

}  // namespace StaticDB
