/*
 * Clears a player's soldiers and answers questions about their levels. GetSoldierLevel brings a
 * stored level into the range of the static data, and the training check builds on it. Levels
 * survive _initSoldier, which resets only the soldiers and their counts.
 */
#include "Classes/Logic/City/PlayerBase_Soldier.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"

void PlayerBase_Soldier::_initSoldier() {
    // GameObjectManager owns the soldiers, so they are destroyed before the lists that name them
    // are cleared.
    for (auto& [building, soldiers] : m_soldiers)
        for (Soldier* soldier : soldiers) GameObjectManager::m_pThis->DestoryObject(soldier);
    m_soldiers.clear();
    m_completeSoldiers.clear();
}

bool PlayerBase_Soldier::HasSoldierLevel(int kind, int level) const {
    const auto found = m_soldierLevels.find(kind);
    // Uses the stored level as it is: an unknown kind fails even for level 0, whereas
    // GetSoldierLevel takes it as 1.
    return found != m_soldierLevels.end() && found->second >= level;
}

u8 PlayerBase_Soldier::GetSoldierLevel(int kind) const {
    const auto found = m_soldierLevels.find(kind);
    if (found == m_soldierLevels.end()) return 1;
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(kind);
    if (!info || info->levels.empty()) return found->second;
    const u8 lowest = info->levels.front().Lvl, highest = info->levels.size();
    // With levels 1 to 10, a stored 12 becomes 10 and a stored 0 becomes 1.
    return std::max(std::min(found->second, highest), lowest);
}

bool PlayerBase_Soldier::IsSoldierNeedTraining() const {
    return std::ranges::any_of(StaticDB::GetSoldierInfos(), [this](const auto& entry) {
        const T_SoldierInfo& soldier = entry.second;
        const auto* level =
            soldier.Show ? StaticDB::GetSoldierLvlInfo(soldier.Id, GetSoldierLevel(soldier.Id)) : nullptr;
        // The number of levels stands for the highest one: of 10 levels, 9 still needs training
        // and 10 doesn't.
        return level && level->Lvl < soldier.levels.size();
    });
}
