// Gifts of starlight, what signing in late costs, what can be recovered, and how often videos are rewarded.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_CashRewardInfo {
    u8 ID = xml("ID");
    i32 Cash = xml("Cash");
    i32 NameID = xml("NameID");
    std::string ImageIcon = xml("ImageIcon");
};

struct T_ResRecovery {
    i32 ID = xml("ID");
    i32 Type = xml("Type");
    i32 Text = xml("Text");
    i32 SingleCash = xml("SingleCash");  // price for each missed time
};

namespace StaticDB {

const std::vector<T_CashRewardInfo>& GetCashRewards();
const T_CashRewardInfo* GetCashRewardInfo(u8 id);
i32 GetCashRewardVideos();                              // videos a day
const std::vector<TypeResInfoBig>& GetRatingRewards();  // for answering whether the player likes the game
i32 GetRetroactiveCost(int before);                     // before: number of missed days that were already signed
const T_ResRecovery* GetResourceRecovery(i32 id);
i32 GetResourceRecoveryCash(i32 id);

const std::map<i32, i32>& GetStaticAdsNumMap();  // views a day, by placement
i32 GetStaticAdsNum(i32 placement);
i32 GetStaticAdsTime(i32 placement);

}  // namespace StaticDB
