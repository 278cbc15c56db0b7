#include "Classes/DBC/StaticDB_EquipBase.h"

#include "Classes/DBC/Table.h"

static Table<&T_EquipBaseInfo::EquipId> s_pieces;
static Table<&T_EquipBasSuit::Points> s_suits;
static std::vector<i32> s_starGrowth;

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
    enum { Pieces = 1, Suits = 5 };
    s_starGrowth = root("StarGrow");
    for (XmlRow section : root) {
        if (int(section("TypeID")) == Pieces) s_pieces.read(section);
        if (int(section("TypeID")) != Suits) continue;
        for (XmlRow row : section) readSuit(row);
    }
});

const T_EquipBaseInfo* StaticDB::GetEquipBaseInfo(i32 id) { return _loadEquipBase(s_pieces)[id]; }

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
