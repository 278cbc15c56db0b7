// Growth funds: bought once, a fund pays at each stage that the player reaches. Part of the rewards is free for
// everybody.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_FundRewardInfo {
    i32 Lv = xml("Lv");
    i32 Parameter1 = xml("Parameter1");
    i32 Parameter2 = xml("Parameter2");
    std::vector<TypeResInfoBig> FreeReward = xml("FreeReward").from(1);
    std::vector<TypeResInfoBig> PayReward = xml("PayReward").from(1);
};

struct T_FundInfo {
    u16 Type = xml("Type");
    i32 TextID = xml("TextID");
    i32 TaskID = xml("TaskID");
    i32 Pay = xml("Pay");
    std::string Img = xml("Img");
    std::vector<T_FundRewardInfo> levels = kids();
};

namespace StaticDB {

const T_FundInfo* GetFundeInfo(int fund);  // null: there is no such fund
const std::vector<T_FundRewardInfo>& GetFundeRewardInfo(int fund);
int GetFundeRewardSize(int fund);
const T_FundRewardInfo* GetFundeParameterInfo(int fund, int level);  // null: beyond the last level

}  // namespace StaticDB
