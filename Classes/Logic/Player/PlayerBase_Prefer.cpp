/*
 * Edits the player's lists of preferred heroes. Adding, removing and reading heroes work on the
 * selected list, while the ByIndex methods take an index of their own. Both ways lead through
 * GetPreferDataByIndex, which turns an index out of range into null, and the callers then answer
 * false, null, 0 or an empty name, or do nothing.
 */
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"

void PlayerBase_Prefer::_emptyPreferLists() {
    for (PreferData& list : m_preferLists) list.heroes.clear();
}

// The lists hold plain pointers, so a hero that is deleted while still in one of them would leave
// a dangling entry.
void PlayerBase_Prefer::_forgetPreferred(Hero* hero) {
    for (PreferData& list : m_preferLists) std::erase(list.heroes, hero);
}

PreferData* PlayerBase_Prefer::GetPreferDataByIndex(int index) {
    return index >= 0 && index < static_cast<int>(m_preferLists.size()) ? &m_preferLists[index] : nullptr;
}

bool PlayerBase_Prefer::AddPreferenceHero(int id) {
    PreferData* list = GetPreferSelectData();
    Hero* hero = GetMainPlayer()->GetHeroById(id);
    if (!list || !hero) return false;
    list->heroes.push_back(hero);
    return true;
}

bool PlayerBase_Prefer::RemovePreferenceHero(int id) {
    PreferData* list = GetPreferSelectData();
    if (!list) return false;
    const auto found = std::ranges::find(list->heroes, id, &Hero::id);
    if (found == list->heroes.end()) return false;
    list->heroes.erase(found);
    return true;
}

// Leads into the selected list itself, not to a copy; adding or removing lists can invalidate the
// pointer.
std::vector<Hero*>* PlayerBase_Prefer::GetPreferenceHero() {
    PreferData* list = GetPreferSelectData();
    return list ? &list->heroes : nullptr;
}

int PlayerBase_Prefer::GetPreferHeroSizeByIndex(int index) {
    const PreferData* list = GetPreferDataByIndex(index);
    return list ? static_cast<int>(list->heroes.size()) : 0;
}

std::string PlayerBase_Prefer::GetPreferNameByIndex(int index) {
    const PreferData* list = GetPreferDataByIndex(index);
    return list ? list->name : "";
}

void PlayerBase_Prefer::SetPreferNameByIndex(int index, std::string name) {
    if (PreferData* list = GetPreferDataByIndex(index)) list->name = std::move(name);
}

// Removes the whole list, not one hero. Later lists move down: after removing 1, the former list 2
// is found at 1.
void PlayerBase_Prefer::RemovePreferHero(int index) {
    if (GetPreferDataByIndex(index)) m_preferLists.erase(m_preferLists.begin() + index);
}

bool PlayerBase_Prefer::GetPreferIsChange() {
    const PreferData* list = GetPreferSelectData();
    return list && list->changed;
}
