/*
 * Turns a piece of equipment as the server sends it into its level and attributes. Set must
 * succeed first, because the other methods that use info don't check it for null. An attribute is
 * then built in steps: base value and growth by level, then stars, then refinement.
 */
#include "Classes/Logic/EquipmentDataInfo.h"

#include <numeric>

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Percent.h"

// An unknown baseId returns false before anything is changed, so the object keeps the piece it
// had.
bool EquipmentDataInfo::Set(const EquipmentRecord& record) {
    const T_EquipBaseInfo* found = StaticDB::GetEquipBaseInfo(record.baseId);
    if (!found) return false;
    info = found;
    stars = record.stars;
    refine = record.refine;
    if (const T_EquipBaseLvl* reached = StaticDB::GetEquipBaseLvlByExp(info, record.exp)) level = reached->level;
    for (size_t i = 0; i < castLevels.size(); ++i) castLevels[i] = record.parts[i].level;
    return true;
}

int EquipmentDataInfo::GetSlot() const { return u8(info->EquipId / 1000); }

// With a base of 100, a growth of 10 and level 5 the value is 150; a star growth of 20 then makes
// it 120 percent of that, 180. Without stars the table isn't asked.
u32 EquipmentDataInfo::GetEquipBaseAttrBase(int place) const {
    const u32 value = info->attributes[place] + info->growths[place] * level;
    return stars ? PercentOf(value, StaticDB::GetEquipStarGrow(stars) + 100) : value;
}

u32 EquipmentDataInfo::GetEquipBaseAttr(int place) const {
    const u32 value = GetEquipBaseAttrBase(place);
    const auto* row = GetEquipRefine();
    return row ? value + PercentOf(value, row->Attribute) : value;
}

const T_EquipRefine* EquipmentDataInfo::GetEquipRefine() const {
    return refine ? StaticDB::GetEquipRefineInfo(refine) : nullptr;
}

int EquipmentDataInfo::GetCastLvl() const { return std::accumulate(castLevels.begin(), castLevels.end(), 0); }
