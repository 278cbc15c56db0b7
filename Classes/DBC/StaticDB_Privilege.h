// Privileges that a player holds for a time; each changes one kind of number.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

enum E_PrivilegeType : u32 { Privileges_OfPrices = 1, Privileges_OfCity = 2 };  // the two lists of Privilege.xml

// What a privilege changes: its ID in Privilege.xml
enum E_PrivilegeCorrelation : u32 {
    Privilege_TalentPrice = 1,
    Privilege_RefiningPrice = 2,
    Privilege_PetPrice = 3,
    Privilege_HeroPrice = 4,
    Privilege_Builders = 5,
    Privilege_DungenLoot = 6,
    Privilege_BuildTime = 7,
    Privilege_PlunderLoot = 8,
    Privilege_HatchTime = 9,
    Privilege_DungenLosses = 10,
    Privilege_Protection = 11,  // the city's shield counts as a privilege
};

struct T_Privilege {
    struct Item {
        i32 id, count;
    };
    i32 ID = xml("ID");
    i32 Name = xml("Name");
    std::string Describe = xml("Describe");
    i32 Text = xml("Text");
    i32 Time = xml("Time");
    i32 Parameter = xml("Parameter");
    i32 Effective = xml("Effective");
    i32 Gem = xml("Gem");
    Item Item = xml("Item").of(2);
    std::string Icon = xml("Icon");
    i32 Give = xml("Give");
};

namespace StaticDB {

const T_Privilege* GetPrivilegeByID(E_PrivilegeType type, E_PrivilegeCorrelation id);
const std::vector<T_Privilege>& GetPrivilegeList(i32 type);  // does not load the table
i32 GetPrivilegeCount(i32 type);
// The value after the player's privilege was applied.
u32 GetPrivilegeValue(E_PrivilegeType type, E_PrivilegeCorrelation id, u32 value);
bool IsConsortiaHomes(i32 buildingType, i32 subType);  // true: privileges don't change the times of these buildings

}  // namespace StaticDB
