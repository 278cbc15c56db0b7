#pragma once
#include "xml/XmlRow.h"

// One kind of draw. Of the lists in the file, the last entry counts.
struct T_DrawSettingInfo {
    i32 Value = 0;
    i32 extractSecond = 0, extractThird = 0;
    i32 itemType = 0, drawId = 0, itemThird = 0;
    std::vector<i32> ItemId;
};

// One step of the ladder of relic draws.
struct T_HolyExtractReward {
    u16 draws;  // beyond the step before
    u16 kind, id, count;
};

namespace StaticDB {

struct DrawSettings {
    u8 NormalCost;                  // recruit tickets for a hero
    std::map<i32, i32> discounts;   // percent, by kind
    std::map<int, T_DrawSettingInfo> kinds;
    std::vector<T_HolyExtractReward> extractRewards;
};
const DrawSettings& GetDrawSettings();
const T_DrawSettingInfo* GetDrawInfoById(i32 drawId);
const T_HolyExtractReward* GetHolyExtractRewardByIdx(size_t index);  // beyond the last one: the first
i32 GetDrawSettingDiscount(i32 kind);  // 0: ten heroes for credit, 5: for tickets

}  // namespace StaticDB
