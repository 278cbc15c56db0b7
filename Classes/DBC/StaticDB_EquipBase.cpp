/*
 * Reads pieces, levels, stars, qualities and suits from one file into s_tables and answers
 * questions about them. Experience is summed up while reading, so that a level can be found by
 * comparing totals, and suits are linked to their pieces by pointers. The value of an attribute
 * brings together the piece, its level, its stars and its refinement.
 */
#include "Classes/DBC/Append.h"
#include "Classes/DBC/EquipTables.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/EquipmentRules.h"

static EquipTables s_tables;

static DataFile _loadEquipBase("kq_data/EquipBase.xml", [](XmlRow root) { s_tables.read(root); });

void EquipTables::read(XmlRow root) {
    enum { Pieces = 1, Levels, Stars, Qualities, Suits };
    settings = Read<StaticDB::EquipSettings>(root);
    // _readLevel numbers a level by the size of this list and builds on its last entry, so a new
    // read has to start from an empty one.
    levels.clear();
    qualities.clear();
    // Sections are handled in the order of the file. Pieces must come before suits, because
    // _readSuit links the pieces that it finds already read.
    for (XmlRow section : root) {
        const int kind = section("TypeID");
        if (kind == Pieces) pieces.read(section);
        if (kind == Stars) stars.read(section);
        if (kind == Qualities) Append(qualities, section);
        if (kind != Levels && kind != Suits) continue;
        for (XmlRow row : section) kind == Levels ? _readLevel(row) : _readSuit(row);
    }
}

// The file gives each level's experience without that of the levels before.
void EquipTables::_readLevel(XmlRow row) {
    struct Need {
        i32 quality, exp;
    };
    // Starts as a copy of the level before, so the sums run on: needs of 100 and then 150 are
    // stored as 100 and 250. The first row becomes level 0.
    T_EquipBaseLvl level = levels.empty() ? T_EquipBaseLvl{} : levels.back();
    level.level = u8(levels.size());
    // Qualities outside 1 to 7 are ignored, so the sum at index 0 stays 0.
    const auto add = [](std::array<u32, 8>& sums, const std::vector<Need>& needs) {
        for (auto [quality, exp] : needs)
            if (quality > 0 && quality < int(sums.size())) sums[quality] += u32(exp);
    };
    add(level.Exp, row("Exp").from(2));
    add(level.Exp2, row("Exp2").from(2));
    levels.push_back(level);
}

void EquipTables::_readSuit(XmlRow row) {
    // Pieces and steps keep the address of this suit, so it must not move within `suits`
    // afterwards.
    T_EquipBasSuit& suit = suits.add(Read<T_EquipBasSuit>(row));
    for (const char* list :
         {"Suit_EquipId", "Suit_EquipId1", "Suit_EquipId2", "Suit_EquipId3", "Suit_EquipId4", "Suit_EquipId5"}) {
        // Ids without a piece are skipped; a piece listed by several suits keeps the one read
        // last.
        for (i32 id : std::vector<i32>(row(list)))
            if (const auto piece = pieces.find(id); piece != pieces.end()) piece->second.suit = &suit;
    }
    for (T_EquipBasSuitItem& step : suit.items) {
        step.suit = &suit;
        for (const T_EquipBasSuitItem& other : suit.items) {
            // A step includes itself and those that need no more pieces and no higher level. With
            // 5% at 2 pieces and level 1, 10% at 4 and level 1, and 8% at 2 and level 2, the
            // second step totals 15%: the third needs a higher level.
            if (other.SuitNum > step.SuitNum || other.Suitlevel > step.Suitlevel) continue;
            step.totalAttribute += other.Attribute;
            if (other.Skill_Id) step.skills.push_back(other.Skill_Id);
        }
    }
}

const StaticDB::EquipSettings& StaticDB::GetEquipSettings() { return _loadEquipBase(s_tables).settings; }

const T_EquipBaseInfo* StaticDB::GetEquipBaseInfo(i32 id) { return _loadEquipBase(s_tables).pieces[id]; }

// ---- levels

static u32 expOf(const T_EquipBaseInfo& piece, const T_EquipBaseLvl& level) {
    // The clamp keeps the index within the eight sums of a level.
    const int slot = EquipmentRules::SlotOf(piece.EquipId), quality = std::clamp(piece.EquipQuality, 0, 7);
    return (slot == 5 || slot == 6 ? level.Exp2 : level.Exp)[quality];  // pieces of no slot rise like armour
}

const T_EquipBaseLvl* EquipTables::levelByExp(const T_EquipBaseInfo& piece, u32 exp) const {
    // Finds the first level not yet completed, but stops at the piece's LevelValue. With totals of
    // 100, 250 and 450, exp 250 gives level 2, because 250 completes level 1; a LevelValue of 1
    // would hold it at level 1. Beyond the table the last level counts.
    const auto reached = std::ranges::find_if(levels, [&](const T_EquipBaseLvl& level) {
        return expOf(piece, level) > exp || level.level >= piece.LevelValue;
    });
    return reached != levels.end() ? &*reached : levels.empty() ? nullptr : &levels.back();
}

const T_EquipBaseLvl* StaticDB::GetEquipBaseLvlByExp(const T_EquipBaseInfo* piece, u32 exp) {
    return _loadEquipBase(s_tables).levelByExp(*piece, exp);
}

u32 StaticDB::GetEquipBaseExp(const T_EquipBaseInfo* piece, int level) {
    // Levels count from 0 and Nth from 1, so level 0 is the first row.
    const T_EquipBaseLvl* row = level < 0 ? nullptr : Nth(_loadEquipBase(s_tables).levels, level + 1);
    return row ? expOf(*piece, *row) : 0;
}

// ---- stars and qualities

const T_EquipBaseStar* StaticDB::GetEquipBaseStar(u8 quality, u8 star) {
    // Must match T_EquipBaseStar::key: quality 5 with star 3 is 503.
    return _loadEquipBase(s_tables).stars[quality * 100 + star];
}

const T_EquipBaseQuality* StaticDB::GetEquipBaseQuality(u8 quality) {
    return Nth(_loadEquipBase(s_tables).qualities, quality);
}
int StaticDB::GetTopEquipQuality() { return int(_loadEquipBase(s_tables).qualities.size()); }

u32 StaticDB::GetEquipBaseAttr(const T_EquipBaseInfo* piece, u8 place, u8 level, u8 stars, u8 refine) {
    const i32* starPercent = Nth(GetEquipSettings().StarGrow, stars);
    const T_EquipRefine* row = refine ? GetEquipRefineInfo(refine) : nullptr;
    // The level's growth is added before the percentages come in: 200 with a growth of 15 at level
    // 10 enters as 350. `place` must be 0 to 6, the range of both arrays.
    return EquipmentRules::ValueOf(u32(piece->attributes[place] + piece->growths[place] * level),
                                   starPercent ? *starPercent : 0, row ? row->Attribute : 0);
}

const std::vector<i32>* StaticDB::GetEquipSuitSkillInfo(i32 step) {
    if (step <= 0) return nullptr;
    for (const auto& [points, suit] : _loadEquipBase(s_tables).suits)
        if (const auto* item = First(suit.items, &T_EquipBasSuitItem::SuitId, step)) return &item->skills;
    return nullptr;
}
