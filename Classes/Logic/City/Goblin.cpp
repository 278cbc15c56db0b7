/*
 * Fills a goblin from a server record and looks up its event by base id.
 */
#include "Classes/Logic/City/Goblin.h"

#include "Classes/DBC/StaticDB_GoblinEvent.h"

void Goblin::SetBaseID(u16 baseId) {
    GameObject::SetBaseID(baseId);
    event = StaticDB::GetGoblinEventInfo(baseId);
}

bool Goblin::SetEventData(const GoblinEventInfo& data) {
    id = data.slot;
    SetBaseID(data.event);
    // The slot and base id are already changed at this point, so a goblin that fails here is only
    // fit to be dropped.
    if (!event) return false;
    building = data.building;
    value = data.value;
    time = data.time;
    return true;
}
