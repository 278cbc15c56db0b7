// The tables of equipment with what follows from them. The game has one set, the stand-in server another.
#pragma once
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/Table.h"

struct EquipTables {
    Table<&T_EquipBaseInfo::EquipId> pieces;
    Table<&T_EquipBasSuit::Points> suits;
    Table<&T_EquipBaseStar::key> stars;
    std::vector<T_EquipBaseQuality> qualities;
    std::vector<T_EquipBaseLvl> levels;
    StaticDB::EquipSettings settings;

    void read(XmlRow root);
    const T_EquipBaseLvl* levelByExp(const T_EquipBaseInfo& piece, u32 exp) const;

  private:
    void _readLevel(XmlRow row);
    void _readSuit(XmlRow row);
};
