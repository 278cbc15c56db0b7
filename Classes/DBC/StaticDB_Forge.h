// The great forge, an event: what can be forged and what it is worth, its packs, tasks and ranks, and what its currency
// buys.
#pragma once
#include "Classes/DBC/EventShopGoods.h"

struct T_ForgeGift {
    u16 ID = xml("ID");
    u8 Icon = xml("Icon", 1);
    i32 Crystal = xml("Crystal");  // the price; 0: a video
    i32 Discount = xml("Discount"), TextId = xml("TextId"), BuyNum = xml("BuyNum");
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

struct T_ForgeTask {
    u16 TaskID = xml("TaskID");
    u8 group = xml.parent()("ID");  // tells where the task is done
    i32 TaskText = xml("TaskText"), Num = xml("Num");
    std::vector<TypeResInfoBig> TaskReward = xml("TaskReward").of(3);
};

struct T_ForgeRank {
    i32 P1 = xml("P1");  // the best rank for this reward
    std::vector<TypeResInfoBig> Reward = xml("Reward").of(3);
};

// A weapon, and the material for it.
struct T_ForgeItem {
    i32 ID = xml("ID"), Time = xml("Time");  // Time: in minutes
    i32 P1 = 0;                              // the quality, from 1
    std::vector<i32> prices = {};            // the upper ends of the price ranges

    i32 GetHighestPrice() const { return prices.empty() ? 0 : std::ranges::max(prices); }
    int GetRangeOf(i32 price) const;  // from 1
};

struct T_Forge {
    u16 TaskLimit = 0, Price = 0;
    std::vector<T_ForgeGift> gifts;
    std::vector<T_WorldTreeShopData> shop;
    std::map<u16, T_ForgeTask> tasks;
    std::vector<T_ForgeRank> ranks;  // ordered from the last rank to the first
    std::vector<T_ForgeItem> items;
};

namespace StaticDB {
const T_Forge& GetForgeConfig();
const T_ForgeItem* GetForgeItem(u16 id);
const T_ForgeTask* GetForgeTask(u16 id);
const T_ForgeRank* GetForgeRank(u32 place);
}  // namespace StaticDB
