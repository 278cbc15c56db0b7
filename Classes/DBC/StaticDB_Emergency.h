// The night alarm: bosses that turn up unannounced, and that others are asked to fight, too.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_EmergencyItem {
    u8 Type = 0;
    i32 MonsterID = 0;
    TypeResInfoBig Cost{}, Reward3{}, Reward4{};
    std::vector<u16> Reward1, Reward2;
};

struct T_Emergency {
    i32 TextID = 0;
    i32 HomeownerRW = 0, TenantRW = 0;  // boxes a day: from the player's own bosses, and from others'
    std::map<u8, T_EmergencyItem> items;
};

namespace StaticDB {

i32 GetEmergencyMight();  // the battle power that opens the mode
const T_Emergency* GetEmergency(i32 event);
const T_EmergencyItem* GetEmergencyItem(i32 event, u8 type);

}  // namespace StaticDB
