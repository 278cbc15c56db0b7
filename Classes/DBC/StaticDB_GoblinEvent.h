// What goblins offer, and the price of their time.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_GoblinEvent {
    static constexpr u8 Items = 9;  // the type of those that bring items
    u8 Type = xml("Type");          // the kind of reward
    u16 ListId = xml("ListId");
    u16 BuildingId = xml("BuildingId");
    std::vector<ItemInfo> Item = xml("Item").of(2);
    i32 BaseYield = xml("BaseYield");
    i32 DoubleCash = xml("DoubleCash");  // the price of a doubled reward
    i32 ProductionTime = xml("ProductionTime");
    i32 quality = xml("quality");
    bool IsItems() const { return Type == Items; }
};

namespace StaticDB {

const T_GoblinEvent* GetGoblinEventInfo(u16 id);
u8 GetGoblinEventNum(int buildingQueues);
int GoblinTimeExchange(int seconds);  // price in starlight

}  // namespace StaticDB
