#include "Classes/DBC/StaticDB_EquipBase.h"

#include "Classes/DBC/Table.h"

static Table<&T_EquipBaseInfo::EquipId> s_pieces;
static Table<&T_EquipBasSuit::Points> s_suits;
static std::vector<i32> s_starGrowth;

static std::vector<T_EquipBaseLvl> s_levels;

// Each level's experience is told without that of the levels before.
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
    enum { Pieces = 1, Levels = 2, Suits = 5 };
    s_starGrowth = root("StarGrow");
    s_levels.clear();
    for (XmlRow section : root) {
        if (int(section("TypeID")) == Levels)
            for (XmlRow row : section) readLevel(row);
        if (int(section("TypeID")) == Pieces) s_pieces.read(section);
        if (int(section("TypeID")) != Suits) continue;
        for (XmlRow row : section) readSuit(row);
    }
});

const T_EquipBaseInfo* StaticDB::GetEquipBaseInfo(i32 id) { return _loadEquipBase(s_pieces)[id]; }

const T_EquipBaseLvl* StaticDB::GetEquipBaseLvlByExp(const T_EquipBaseInfo* piece, u32 exp) {
    const int kind = piece->EquipId / 1000, quality = std::clamp(piece->EquipQuality, 0, 7);
    const auto& sums = kind == 5 || kind == 6 ? &T_EquipBaseLvl::Exp2 : &T_EquipBaseLvl::Exp;
    const auto& levels = _loadEquipBase(s_levels);
    const auto reached = std::ranges::find_if(levels, [&](const T_EquipBaseLvl& level) {
        return (level.*sums)[quality] > exp || level.level >= piece->LevelValue;
    });
    return reached != levels.end() ? &*reached : levels.empty() ? nullptr : &levels.back();
}

u16 StaticDB::GetEquipStarGrow(u8 star) {
    const i32* percent = Nth(_loadEquipBase(s_starGrowth), star);
    return percent ? *percent : 0;
}

const std::vector<i32>* StaticDB::GetEquipSuitSkillInfo(i32 step) {
    if (step <= 0) return nullptr;
    for (const auto& [points, suit] : _loadEquipBase(s_suits))
        if (const auto* item = First(suit.items, &T_EquipBasSuitItem::SuitId, step)) return &item->skills;
    return nullptr;
}
