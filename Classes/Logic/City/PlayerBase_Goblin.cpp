/*
 * Keeps a player's goblins by slot and finds them by what they do. The field building tells that:
 * above 0 it is the building where the goblin works, below 0 a state such as offering or mining.
 * Server events add goblins, and the removals erase them from the map, which owns them, so a
 * pointer from a lookup ends with its entry.
 */
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"

void PlayerBase_Goblin::Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message) {
    for (const GoblinEventInfo& event : message->events()) {
        // A taken slot keeps its goblin and the new event is passed over, so a repeated message
        // doesn't reset anything.
        if (m_goblins.contains(event.slot)) continue;
        auto goblin = std::make_unique<Goblin>();
        // A goblin without a known event is never stored; the unique pointer frees it.
        if (goblin->SetEventData(event)) m_goblins[event.slot] = std::move(goblin);
    }
}

template <class Test>
Goblin* PlayerBase_Goblin::_findGoblin(Test test) const {
    // The map is sorted by slot, so of several matches the lowest slot wins.
    for (const auto& [slot, goblin] : m_goblins)
        if (test(*goblin)) return goblin.get();
    return nullptr;
}

Goblin* PlayerBase_Goblin::GetGoblin(u32 slot) const {
    const auto found = m_goblins.find(slot);
    return found == m_goblins.end() ? nullptr : found->second.get();
}

Goblin* PlayerBase_Goblin::GetGoblinFromBuilding(int building) const {
    return _findGoblin([&](const Goblin& goblin) { return goblin.building == building; });
}

Goblin* PlayerBase_Goblin::GetGoblinFromIndex(int slot) const {
    // SetEventData makes the id equal to the slot, so this finds the goblin stored under that key.
    return _findGoblin([&](const Goblin& goblin) { return goblin.id == slot; });
}

Goblin* PlayerBase_Goblin::GetUsableGoblinWithEventForNode() const {
    // Takes mining goblins as well as offering ones, since both states are below 0.
    return _findGoblin([](const Goblin& goblin) { return goblin.building < 0; });
}

bool PlayerBase_Goblin::OwnReceiveGobinNum() const { return _findGoblin(std::mem_fn(&Goblin::HasReward)); }

std::string PlayerBase_Goblin::GetGoblinRewardResIcon() const {
    const Goblin* goblin = _findGoblin(std::mem_fn(&Goblin::HasReward));
    return goblin ? Player_Npc::GetGoblinRewardRes(goblin->baseId) : "";
}

void PlayerBase_Goblin::RemoveGoblinFromBuilding(int building) {
    // The goblin's id is its key in the map.
    if (const Goblin* goblin = GetGoblinFromBuilding(building)) m_goblins.erase(goblin->id);
}

void PlayerBase_Goblin::RemoveGoblinFromIndex(int slot) { m_goblins.erase(slot); }

void PlayerBase_Goblin::DelGoblinBuilding(Building* building) {
    if (!building) return;
    // Out of the scene first, because the next call deletes the building.
    GetSelfScene()->RemoveBuilding(building);
    GameObjectManager::m_pThis->DestoryObject(building);
}

int PlayerBase_Goblin::GetNewGobinNum() const {
    return std::ranges::count_if(m_goblins, [](const auto& entry) { return entry.second->building < 0; });
}

int PlayerBase_Goblin::GetGoblinBuildingQueueNum() const {
    // Counts only goblins at a building, so those in a negative state take up no queue.
    return std::ranges::count_if(m_goblins, [](const auto& entry) { return entry.second->building > 0; });
}

u8 PlayerBase_Goblin::GetGoblinBuildingQueueMax() const {
    // GetBuildingQueueMax belongs to PlayerBase, so this cast is valid only when the object is
    // part of a PlayerBase.
    return StaticDB::GetGoblinEventNum(static_cast<const PlayerBase*>(this)->GetBuildingQueueMax());
}

void PlayerBase_Goblin::refreshNpcDailyData() {
    // Goblins at a building stay. Offering and mining ones go, even with a reward that is ready.
    std::erase_if(m_goblins, [](const auto& entry) { return entry.second->building < 0; });
}
