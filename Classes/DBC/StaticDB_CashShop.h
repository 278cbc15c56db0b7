// The offers of the premium-currency shop, fetched from the operators' service.
#pragma once
#include "engine/Std.h"

struct T_CashShopInfo {
    int id = 0, points = 0, freePoints = 0;
    u8 flag = 0;
    std::string name{};
    float priceUsd = 0;
    std::map<std::string, float> prices{};  // by currency
};

namespace StaticDB {

void ClearCashShopInfo();
void AddCashShopInfo(T_CashShopInfo offer);     // an offer that is already known keeps its name
void SetProductName(int id, std::string name);  // name: as the store calls the offer
void RemoveCashShopInfo(int id);
const T_CashShopInfo* GetCashShopInfo(int id);  // null: there is no such offer
const std::map<int, T_CashShopInfo>& GetCashShopInfos();

}  // namespace StaticDB
