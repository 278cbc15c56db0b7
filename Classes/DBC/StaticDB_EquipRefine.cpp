/*
 * Sorts the sections of one file by TypeA into tables for refinements, casts and the raising of
 * the best pieces. Refinements and cast entries are found by ID, casts and raises by their
 * position in the section, and the bonus for equal refinement by the highest level reached.
 */
#include "Classes/DBC/StaticDB_EquipRefine.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/Table.h"

static Table<&T_EquipRefine::ID> s_refines;
static std::vector<T_EquipRefineSame> s_same;
static std::vector<T_EquipCastLvl> s_casts;
static Table<&T_EquipCastEntry::ID> s_entries;
static std::vector<T_EquipOrangeUp> s_raises;
struct CastLimit {
    i32 quality, most;
};
static std::vector<CastLimit> s_castLimits;

static DataFile _loadEquipRefine("kq_data/EquipExtend.xml", [](XmlRow root) {
    enum { Refines = 1, SpecialRefines, Same, Casts, Entries, Raises };
    s_castLimits = root("CastLim").all();
    for (XmlRow section : root) {
        const int kind = section("TypeA");
        // Both kinds share one table, so their IDs must differ; IsSpecial() tells them apart by
        // ID.
        if (kind == Refines || kind == SpecialRefines) s_refines.read(section);
        if (kind == Same) Append(s_same, section);
        if (kind == Casts) Append(s_casts, section);
        if (kind == Entries) s_entries.read(section);
        if (kind == Raises) Append(s_raises, section);
    }
});

const T_EquipRefine* StaticDB::GetEquipRefineInfo(i32 id) {
    // The table's keys have 16 bits, so ids outside 1 to 65535 are answered with null before the
    // lookup.
    return id > 0 && id <= UINT16_MAX ? _loadEquipRefine(s_refines)[id] : nullptr;
}

const std::map<u16, T_EquipRefine>& StaticDB::GetEquipRefines() { return _loadEquipRefine(s_refines); }

const T_EquipRefineSame* StaticDB::GetEquipRefineSame(u8 level) {
    const T_EquipRefineSame* reached = nullptr;
    for (const T_EquipRefineSame& row : _loadEquipRefine(s_same)) {
        // Rows must ascend by Lv, since the search ends at the first that is too high. With rows
        // at 3, 6 and 9, level 7 gives the row at 6 and level 2 gives null.
        if (row.Lv > level) break;
        reached = &row;
    }
    return reached;
}

const std::vector<T_EquipRefineSame>& StaticDB::GetEquipRefineSames() { return _loadEquipRefine(s_same); }
// The position of the row counts, not its Lv or ID, so the order in the file matters.
const T_EquipCastLvl* StaticDB::GetEquipCastLvl(u8 level) { return Nth(_loadEquipRefine(s_casts), level); }
const T_EquipCastEntry* StaticDB::GetEquipCastEntry(i32 id) { return _loadEquipRefine(s_entries)[id]; }
int StaticDB::GetEquipCastLimit(i32 quality) {
    const CastLimit* limit = First(_loadEquipRefine(s_castLimits), &CastLimit::quality, quality);
    return limit ? limit->most : 0;
}
const T_EquipOrangeUp* StaticDB::GetEquipOrangeUpInfo(u8 step) { return Nth(_loadEquipRefine(s_raises), step); }
int StaticDB::GetEquipOrangeUps() { return int(_loadEquipRefine(s_raises).size()); }
