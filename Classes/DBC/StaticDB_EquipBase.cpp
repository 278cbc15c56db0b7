#include "Classes/DBC/StaticDB_EquipBase.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/EquipmentRules.h"

static Table<&T_EquipBaseInfo::EquipId> s_pieces;
static Table<&T_EquipBasSuit::Points> s_suits;
static Table<&T_EquipBaseStar::key> s_stars;
static std::vector<T_EquipBaseQuality> s_qualities;
static std::vector<T_EquipBaseLvl> s_levels;
static StaticDB::EquipSettings s_settings;

// The file gives each level's experience without that of the levels before.
static void readLevel(XmlRow row) {
    struct Need {
        i32 quality, exp;
    };
    T_EquipBaseLvl level = s_levels.empty() ? T_EquipBaseLvl{} : s_levels.back();
    level.level = u8(s_levels.size());
    const auto add = [](std::array<u32, 8>& sums, const std::vector<Need>& needs) {
        for (auto [quality, exp] : needs)
            if (quality > 0 && quality < int(sums.size())) sums[quality] += u32(exp);
    };
    add(level.Exp, row("Exp").of(2));
    add(level.Exp2, row("Exp2").of(2));
    s_levels.push_back(level);
}

static void readSuit(XmlRow row) {
    T_EquipBasSuit& suit = s_suits.add(Read<T_EquipBasSuit>(row));
    for (const char* list :
         {"Suit_EquipId", "Suit_EquipId1", "Suit_EquipId2", "Suit_EquipId3", "Suit_EquipId4", "Suit_EquipId5"}) {
        for (i32 id : std::vector<i32>(row(list)))
            if (const auto piece = s_pieces.find(id); piece != s_pieces.end()) piece->second.suit = &suit;
    }
    for (T_EquipBasSuitItem& step : suit.items) {
        step.suit = &suit;
        for (const T_EquipBasSuitItem& other : suit.items) {
            if (other.SuitNum > step.SuitNum || other.Suitlevel > step.Suitlevel) continue;
            step.totalAttribute += other.Attribute;
            if (other.Skill_Id) step.skills.push_back(other.Skill_Id);
        }
    }
}

static DataFile _loadEquipBase("kq_data/EquipBase.xml", [](XmlRow root) {
    enum { Pieces = 1, Levels, Stars, Qualities, Suits };
    s_settings = Read<StaticDB::EquipSettings>(root);
    s_levels.clear();
    for (XmlRow section : root) {
        const int kind = section("TypeID");
        if (kind == Pieces) s_pieces.read(section);
        if (kind == Stars) s_stars.read(section);
        if (kind == Qualities) Append(s_qualities, section);
        if (kind != Levels && kind != Suits) continue;
        for (XmlRow row : section) kind == Levels ? readLevel(row) : readSuit(row);
    }
});

const StaticDB::EquipSettings& StaticDB::GetEquipSettings() { return _loadEquipBase(s_settings); }

const T_EquipBaseInfo* StaticDB::GetEquipBaseInfo(i32 id) { return _loadEquipBase(s_pieces)[id]; }

// ---- levels

static u32 expOf(const T_EquipBaseInfo& piece, const T_EquipBaseLvl& level) {
    const int quality = std::clamp(piece.EquipQuality, 0, 7);
    return (EquipmentRules::IsJewel(piece.EquipId) ? level.Exp2 : level.Exp)[quality];
}

const T_EquipBaseLvl* StaticDB::GetEquipBaseLvlByExp(const T_EquipBaseInfo* piece, u32 exp) {
    const auto& levels = _loadEquipBase(s_levels);
    const auto reached = std::ranges::find_if(levels, [&](const T_EquipBaseLvl& level) {
        return expOf(*piece, level) > exp || level.level >= piece->LevelValue;
    });
    return reached != levels.end() ? &*reached : levels.empty() ? nullptr : &levels.back();
}

u32 StaticDB::GetEquipBaseExp(const T_EquipBaseInfo* piece, int level) {
    const T_EquipBaseLvl* row = level < 0 ? nullptr : Nth(_loadEquipBase(s_levels), level + 1);
    return row ? expOf(*piece, *row) : 0;
}

// ---- stars and qualities

const T_EquipBaseStar* StaticDB::GetEquipBaseStar(u8 quality, u8 star) {
    return _loadEquipBase(s_stars)[quality * 100 + star];
}

const T_EquipBaseQuality* StaticDB::GetEquipBaseQuality(u8 quality) {
    return Nth(_loadEquipBase(s_qualities), quality);
}
int StaticDB::GetTopEquipQuality() { return int(_loadEquipBase(s_qualities).size()); }

u32 StaticDB::GetEquipBaseAttr(const T_EquipBaseInfo* piece, u8 place, u8 level, u8 stars, u8 refine) {
    const i32* starPercent = Nth(GetEquipSettings().StarGrow, stars);
    const T_EquipRefine* row = refine ? GetEquipRefineInfo(refine) : nullptr;
    return EquipmentRules::ValueOf(u32(piece->attributes[place] + piece->growths[place] * level),
                                   starPercent ? *starPercent : 0, row ? row->Attribute : 0);
}

const std::vector<i32>* StaticDB::GetEquipSuitSkillInfo(i32 step) {
    if (step <= 0) return nullptr;
    for (const auto& [points, suit] : _loadEquipBase(s_suits))
        if (const auto* item = First(suit.items, &T_EquipBasSuitItem::SuitId, step)) return &item->skills;
    return nullptr;
}
