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
void AddCashShopInfo(T_CashShopInfo offer);     // it keeps the name that it has
void SetProductName(int id, std::string name);  // as the store calls it
void RemoveCashShopInfo(int id);
const T_CashShopInfo* GetCashShopInfo(int id);  // null when there is none
const std::map<int, T_CashShopInfo>& GetCashShopInfos();

}  // namespace StaticDB
