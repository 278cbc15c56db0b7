#pragma once
#include "xml/XmlRow.h"

// A kind of draw. Where the file has a list, its last entry counts.
struct T_DrawSettingInfo {
    i32 Value = 0;
    i32 extractSecond = 0, extractThird = 0;
    i32 itemType = 0, drawId = 0, itemThird = 0;
    std::vector<i32> ItemId;
};

// A step of the ladder of relic draws.
struct T_HolyExtractReward {
    u16 draws;  // draws after the last step
    u16 kind, id, count;
};

namespace StaticDB {

struct DrawSettings {
    u8 NormalCost;                 // recruit tickets for a hero
    std::map<i32, i32> discounts;  // percent, by kind
    std::map<int, T_DrawSettingInfo> kinds;
    std::vector<T_HolyExtractReward> extractRewards;
};
const DrawSettings& GetDrawSettings();
const T_DrawSettingInfo* GetDrawInfoById(i32 drawId);
const T_HolyExtractReward* GetHolyExtractRewardByIdx(size_t index);  // the first step for an index beyond the last
i32 GetDrawSettingDiscount(i32 kind);                                // kind 0: ten heroes for starlight, 5: for tickets

}  // namespace StaticDB
