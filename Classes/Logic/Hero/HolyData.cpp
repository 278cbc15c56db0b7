/*
 * Decides whether a relic can gain a level or a star, and supplies the star data and passive text
 * to show. Both checks take the table row of the present level or star, which holds the price of
 * the next step. Star checks also pool chips from other relics through Player_Holy. info must be
 * set before these relic methods are called.
 */
#include "Classes/Logic/Hero/HolyData.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"

static bool canPay(const std::vector<TypeResInfoBig>& costs) {
    return std::ranges::all_of(costs, [](const TypeResInfoBig& cost) { return IsPlayerTypeResEnough(&cost); });
}

bool T_HeroHoly_Data::CanUpGrade() const {
    // Level 0 is a relic not yet activated, so it has no next level.
    const T_HeroHolyLvl* step = level && level < info->MaxLv ? StaticDB::GetHeroHolyLvl(info->Quality, level) : nullptr;
    return step && canPay(step->OrdinaryCost);
}

bool T_HeroHoly_Data::CanUpStar() const {
    const T_HeroHolyStar* step = level && !IsAtLastStar() ? StaticDB::GetHeroHolyStar(info->Quality, star) : nullptr;
    if (!step || !canPay(step->OrdinaryCost) || amount < step->HolyChip) return false;
    return std::ranges::all_of(step->GeneralChip, [this](const T_HeroHolyStar::Chips& chips) {
        i64 spare = 0;
        // The raised relic takes part with what its own price leaves: 30 chips at a price of 20
        // add 10 to the pool.
        for (const T_HeroHoly_Data* relic : Player_Holy::m_pThis->GetHeroHolysByQuality(chips.quality, 1))
            spare += relic->GetSpareChips(this);
        return spare >= chips.count;
    });
}

const T_HeroHolyStarInfo& T_HeroHoly_Data::GetStar(int further) const {
    static const T_HeroHolyStarInfo none{};
    // A negative sum turns into a huge size_t, so it also ends at the empty row.
    const size_t place = size_t(star + further);
    return place < info->stars.size() ? info->stars[place] : none;
}

bool T_HeroHoly_Data::IsAwakened(int further) const {
    const T_HeroHolyStar* step = StaticDB::GetHeroHolyStar(info->Quality, u8(star + further));
    return step && step->Awaken;
}

// Chips for the relic's own star can't be given to another.
int T_HeroHoly_Data::GetSpareChips(const T_HeroHoly_Data* raised) const {
    const T_HeroHolyStar* step = raised == this ? StaticDB::GetHeroHolyStar(info->Quality, star) : nullptr;
    // Counting in i64 keeps 5 chips minus a price of 20 at -15, which is raised to 0; unsigned
    // numbers would wrap around.
    return int(std::clamp<i64>(i64{amount} - (step ? step->HolyChip : 0), 0, INT32_MAX));
}

std::string T_HeroHoly_Data::DescribePassive(int further) const {
    const T_HeroHolyStarInfo& row = GetStar(further);
    return FormatText(GetTextInfo(row.Text0), {row.GetPassive(), int(stacks), std::max<int>(row.MaxNum1, 1)});
}

bool HolyCardInfo::IsRunning() const { return i64{end} > ServerNow(); }
