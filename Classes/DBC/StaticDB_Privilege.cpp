/*
 * Keeps the two lists of Privilege.xml and applies a player's privileges to numbers.
 * GetPrivilegeValue asks Player_Privilege whether the privilege is open, finds its entry and
 * changes the value in the way that its id calls for. GetPrivilegeList returns a list as it
 * stands, so the functions that use it here load the table first.
 */
#include "Classes/DBC/StaticDB_Privilege.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Tools/Prices.h"

static std::vector<T_Privilege> s_lists[2];

static DataFile _loadPrivilege("kq_data/Privilege.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        // Only the first character of TypeID decides: a 1 selects the first list, anything else
        // the second.
        std::vector<T_Privilege>& list = s_lists[std::string(group("TypeID")).starts_with('1') ? 0 : 1];
        for (XmlRow row : group) list.push_back(Read<T_Privilege>(row));
    }
});

const std::vector<T_Privilege>& StaticDB::GetPrivilegeList(i32 type) { return s_lists[type == 1 ? 0 : 1]; }

const T_Privilege* StaticDB::GetPrivilegeByID(E_PrivilegeType type, E_PrivilegeCorrelation id) {
    _loadPrivilege();
    return First(GetPrivilegeList(type), &T_Privilege::ID, i32(id));
}

i32 StaticDB::GetPrivilegeCount(i32 type) {
    _loadPrivilege();
    return GetPrivilegeList(type).size();
}

u32 StaticDB::GetPrivilegeValue(E_PrivilegeType type, E_PrivilegeCorrelation id, u32 value) {
    const T_Privilege* privilege = my<Player_Privilege>()->ChkPrivilegeOpen(id) ? GetPrivilegeByID(type, id) : nullptr;
    if (!privilege) return value;
    // Parameter is a percentage here. A value of 10 with Parameter 25 gives 12.5 and 7.5, which
    // are rounded up below to 13 and 8. Rounding up also keeps a reduced value of 1 from becoming
    // 0 while Parameter is below 100.
    const double more = value * (privilege->Parameter * 0.01 + 1), less = value * (privilege->Parameter * -0.01 + 1);
    switch (id) {
        case Privilege_TalentPrice:
        case Privilege_RefiningPrice:
        case Privilege_PetPrice:
        case Privilege_HeroPrice:
            return Prices::Privileged(value, privilege->Parameter);
        case Privilege_Builders:
            // Here Parameter is an amount to add, not a percentage.
            return value + privilege->Parameter;
        case Privilege_DungenLoot:
        case Privilege_PlunderLoot:
            return ceil(more);
        case Privilege_BuildTime:
        case Privilege_HatchTime:
        case Privilege_DungenLosses:
            return ceil(less);
        default:
            return value;
    }
}

// GetPrivilegeValue doesn't check this itself, so it is up to the caller to ask before changing a
// building's time.
bool StaticDB::IsConsortiaHomes(i32 buildingType, i32 subType) {
    if (buildingType == 1) return subType == 1 || subType == 4;
    if (buildingType != 0) return false;
    return subType == 2 || subType == 10 || subType == 14 || (subType >= 16 && subType <= 19);
}
