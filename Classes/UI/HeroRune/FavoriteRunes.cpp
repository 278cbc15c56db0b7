/*
 * Keeps the favourite marks in the local user data under the index of the rune's table row, and
 * writes each toggle out at once.
 */
#include "Classes/UI/HeroRune/FavoriteRunes.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/Table.h"
#include "localdata/UserLocalData.h"

static std::map<i32, bool>& marks() { return UserLocalData::s_pInstance->favoriteRunes.ids; }

void LoadFavoriteRunes() { UserLocalData::s_pInstance->LoadUserLocalData(ULD_RUNE); }

bool IsFavoriteRune(u16 rune) {
    const T_EquipmentInfo* info = StaticDB::GetRunesInfoById(rune);
    return info && ValueOf(marks(), info->index);
}

bool ToggleFavoriteRune(u16 rune) {
    const T_EquipmentInfo* info = StaticDB::GetRunesInfoById(rune);
    if (!info) return false;
    // A rune without a mark gets a false entry here, so its first toggle makes it a favourite.
    bool& mark = marks()[info->index];
    mark = !mark;
    UserLocalData::s_pInstance->bChanged[ULD_RUNE] = true;
    UserLocalData::s_pInstance->FlushData(ULD_RUNE);
    return true;
}
