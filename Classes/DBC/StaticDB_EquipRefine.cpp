#include "Classes/DBC/StaticDB_EquipRefine.h"

#include "Classes/DBC/Table.h"

static Table<&T_EquipRefine::ID> s_refines;
static std::vector<T_EquipRefineSame> s_same;

static DataFile _loadEquipRefine("kq_data/EquipExtend.xml", [](XmlRow root) {
    for (XmlRow section : root) {
        const int kind = section("TypeA");
        if (kind == 1 || kind == 2) s_refines.read(section);
        if (kind == 3) s_same = kids(section);
    }
});

const T_EquipRefine* StaticDB::GetEquipRefineInfo(i32 id) {
    return id > 0 && id <= UINT16_MAX ? _loadEquipRefine(s_refines)[id] : nullptr;
}

const T_EquipRefineSame* StaticDB::GetEquipRefineSame(u8 level) {
    const T_EquipRefineSame* reached = nullptr;
    for (const T_EquipRefineSame& row : _loadEquipRefine(s_same)) {
        if (row.Lv > level) break;
        reached = &row;
    }
    return reached;
}
