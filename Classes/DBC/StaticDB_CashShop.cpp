/*
 * Holds the offers in one map by id, filled by its callers. Name and offer may arrive in either
 * order, as SetProductName creates a bare entry if there is none.
 */
#include "Classes/DBC/StaticDB_CashShop.h"

#include "Classes/DBC/Find.h"

static std::map<int, T_CashShopInfo> s_offers;

namespace StaticDB {

void ClearCashShopInfo() { s_offers.clear(); }
void SetProductName(int id, std::string name) {
    T_CashShopInfo& product = s_offers[id];
    product.id = id;
    product.name = std::move(name);
}

void AddCashShopInfo(T_CashShopInfo offer) {
    const auto [known, isNew] = s_offers.try_emplace(offer.id);
    // Must come before the assignment below, which replaces the whole record.
    if (!isNew) offer.name = std::move(known->second.name);
    known->second = std::move(offer);
}

void RemoveCashShopInfo(int id) { s_offers.erase(id); }
const std::map<int, T_CashShopInfo>& GetCashShopInfos() { return s_offers; }

const T_CashShopInfo* GetCashShopInfo(int id) { return Find(s_offers, id); }

}  // namespace StaticDB
