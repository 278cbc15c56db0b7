/*
 * Counts worn pieces by suit in two groups of slots, then looks up the steps that these counts
 * reach. All pieces must be added before active is called, because any of them can still lower its
 * group's level.
 */
#include "Classes/Logic/Bag/WornSuits.h"

void WornSuits::add(size_t slot, const T_EquipBaseInfo& piece) {
    // Slots 0 to 3 go to group 0, later ones to group 1. A piece without a suit still lowers the
    // level.
    Group& group = m_groups[slot >= 4];
    group.lowestLevel = std::min(group.lowestLevel, piece.EquipLevle);
    if (piece.suit) ++group.worn[piece.suit];
}

// More pieces beat fewer; a higher level counts only if the lowest level reaches it. With 4 worn
// and lowest level 3, steps (pieces/level) 2/1, 4/1, 4/3, 4/5 lead to 4/3.
static const T_EquipBasSuitItem* chooseStep(const T_EquipBasSuit& suit, int worn, int lowestLevel) {
    const T_EquipBasSuitItem* chosen = nullptr;
    for (const T_EquipBasSuitItem& step : suit.items) {
        if (step.SuitNum > worn) continue;
        const bool higher = chosen && step.Suitlevel > chosen->Suitlevel && lowestLevel >= step.Suitlevel;
        if (!chosen || chosen->SuitNum < step.SuitNum || higher) chosen = &step;
    }
    return chosen;
}

WornSuits::Active WornSuits::active() const {
    Active active;
    size_t skills = 0;
    for (const Group& group : m_groups) {
        for (auto [suit, worn] : group.worn) {
            // a suit's number of steps tells its slots
            const auto* step = chooseStep(*suit, worn, m_groups[suit->items.size() < 4].lowestLevel);
            if (!step) continue;
            active.steps.push_back(step);
            if (!step->Skill_Id) continue;
            if (skills < active.skills.size()) active.skills[skills++] = u16(step->SuitId);
            if (skills == active.skills.size()) break;
        }
    }
    return active;
}
