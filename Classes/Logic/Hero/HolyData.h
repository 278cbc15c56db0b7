#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"

// A relic as the server tells it.
struct HolyRecord {
    u16 id;
    u8 level;  // 0: the relic isn't activated yet
    u8 star;
    u16 stacks;  // how often the relic's passive effect counts
    u8 filler[6];
    u32 amount;  // the relic's chips
};
static_assert(sizeof(HolyRecord) == 16);

struct HolyDropRecord {
    i32 id, first, second;
};

struct T_HeroHoly_Data : HolyRecord {
    const T_HeroHolyInfo* info = nullptr;
    std::map<i32, HolyDropRecord> drops;

    bool CanActivate() const { return !level && amount >= u32(info->ExchangeNum); }
    bool CanUpGrade() const;
    bool CanUpStar() const;
    bool HasNews() const { return CanActivate() || CanUpGrade() || CanUpStar(); }
    bool IsAtLastStar() const { return star + size_t{1} >= info->stars.size(); }
    const T_HeroHolyStarInfo& GetStar(int further = 0) const;
    bool IsAwakened(int further = 0) const;
    // Chips left for a star of `raised`; if that is this relic, the star's own price is taken off.
    int GetSpareChips(const T_HeroHoly_Data* raised) const;
    std::string DescribePassive(int further = 0) const;
};

// A card that pays out every day for a while.
struct HolyCardInfo {
    u32 price;  // in diamonds
    i32 discount;
    u32 end;  // server time; messages tell the seconds that are left
    TypeResInfoBig bought[5], daily[5];
    u8 boughtCount, dailyCount, filler, isClaimed;

    bool IsRunning() const;
    bool IsClaimed() const { return IsRunning() && isClaimed == 1; }
    std::vector<TypeResInfoBig> GetBought() const { return {bought, bought + std::min<int>(boughtCount, 5)}; }
    std::vector<TypeResInfoBig> GetDaily() const { return {daily, daily + std::min<int>(dailyCount, 5)}; }
};
static_assert(sizeof(HolyCardInfo) == 96);
