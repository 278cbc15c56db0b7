#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// Goods that are sold for Reputation.
struct T_Reputation_Good_Info {
    u16 Order = xml("Order");
    i32 group = xml.parent()("Id");
    i32 Value = xml("Value");
    i32 LimitNum = xml("LimitNum");  // the most purchases; 0: any number
    i32 RankLimit = xml("RankLimit");
    u16 ID = xml("ID");
    TypeResInfoBig ItemID = xml("ItemID").of(3);
};

namespace StaticDB {

const std::vector<T_Reputation_Good_Info>& GetReputationGoods();

}  // namespace StaticDB
