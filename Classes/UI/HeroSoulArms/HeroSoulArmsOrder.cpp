/*
 * Lists the main player's soul arms that have a working skill, and steps through such a list in a
 * circle.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsOrder.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"

std::vector<const SoulArmsBaseInfo*> SoulArmsWithSkills() {
    std::vector<const SoulArmsBaseInfo*> all;
    for (const auto& [id, arms] : GetMainPlayer()->GetSoulArms())
        if (const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(id);
            info && Player_SoulArms::GetWorkSoulArmsSkill(&arms))
            all.push_back(info);
    // The ID decides between equal Orders, so the sequence is the same at each call.
    std::ranges::sort(all, {}, [](const SoulArmsBaseInfo* info) { return std::pair(info->Order, info->ID); });
    return all;
}

const SoulArmsBaseInfo* NextSoulArms(const std::vector<const SoulArmsBaseInfo*>& all, u16 arms, int step) {
    const auto found = std::ranges::find(all, arms, &SoulArmsBaseInfo::ID);
    if (found == all.end()) return nullptr;
    // Adding the size keeps a backward step from going negative: in a list of 5, step -1 from the
    // first gives (0 - 1 + 5) % 5 = 4, the last. This holds for steps down to minus the size.
    return all[size_t(found - all.begin() + step + i64(all.size())) % all.size()];
}
