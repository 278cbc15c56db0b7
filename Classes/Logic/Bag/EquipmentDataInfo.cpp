/*
 * Turns an equipment record from a message into a piece linked to its table rows, and orders such
 * pieces for lists. Set has to succeed once before the slot, the attributes or the sorting are
 * used, because they read info without testing it. Level isn't sent but derived from experience.
 */
#include "Classes/Logic/Bag/EquipmentDataInfo.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"

bool EquipmentDataInfo::Set(const EquipmentRecord& record) {
    const T_EquipBaseInfo* found = StaticDB::GetEquipBaseInfo(record.baseId);
    // Leaves before anything is assigned, so a rejected record doesn't change the piece.
    if (!found) return false;
    info = found;
    stars = record.stars;
    refine = record.refine;
    // If the table finds no level for this experience, the previous level stays.
    if (const T_EquipBaseLvl* reached = StaticDB::GetEquipBaseLvlByExp(info, record.exp)) level = reached->level;
    casts = record.casts;
    exp = record.exp;
    // Negative numbers become 0, which means that nobody wears the piece.
    hero = std::max(record.hero, 0);
    id = record.id;
    starProgress = record.starProgress;
    return true;
}

int EquipmentDataInfo::GetSlot() const { return u8(info->EquipId / 1000); }

u32 EquipmentDataInfo::GetEquipBaseAttrBase(int place) const {
    return StaticDB::GetEquipBaseAttr(info, u8(place), level, stars, 0);
}

u32 EquipmentDataInfo::GetEquipBaseAttr(int place) const {
    return StaticDB::GetEquipBaseAttr(info, u8(place), level, stars, refine);
}

const T_EquipRefine* EquipmentDataInfo::GetEquipRefine() const {
    return refine ? StaticDB::GetEquipRefineInfo(refine) : nullptr;
}

int EquipmentDataInfo::GetCastLvl() const {
    int level = 0;
    for (const EquipmentCast& cast : casts) level += cast.level;
    return level;
}

// Pieces that heroes wear come first, then the best ones.
bool SortEquipment::operator()(const EquipmentDataInfo& a, const EquipmentDataInfo& b) const {
    // Larger ranks come first. When rising, 1 and 3 stars turn into -1 and -3, so 1 star leads;
    // quality still falls.
    const auto rank = [this](const EquipmentDataInfo& piece) {
        const int quality = piece.info->EquipQuality, direction = rises ? -1 : 1;
        const auto order = key == EquipSort_Stars   ? std::array{direction * piece.stars, quality, int(piece.level)}
                           : key == EquipSort_Level ? std::array{direction * piece.level, quality, int(piece.stars)}
                                                    : std::array{quality, int(piece.level), int(piece.stars)};
        return std::tuple(piece.hero > 0, order, piece.info->EquipLevle, piece.id);
    };
    const auto first = rank(a), second = rank(b);
    if (first != second) return first > second;
    // Reached only on a full tie: the lower slot leads, then the higher EquipId.
    return std::tuple(a.GetSlot(), -a.info->EquipId) < std::tuple(b.GetSlot(), -b.info->EquipId);
}
