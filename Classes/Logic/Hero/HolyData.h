#pragma once
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/Net/NetCenter/HolyHandler.h"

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
