/*
 * Keeps the player's goblins in a map by slot, fills it from event messages and answers searches
 * and counts over it. A goblin's building number carries its state: below 0 it waits without a
 * building, above 0 it has one. Most lookups share _findGoblin and differ only in their test.
 */
#include "Classes/DBC/StaticDB_GoblinEvent.h"
#include "Classes/Logic/GameObjectManager.h"
#include "Classes/Logic/Goblin.h"
#include "Classes/Logic/PlayerBase.h"
#include "Classes/Logic/Player_Npc.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/GoblinHandler.h"

void PlayerBase::Server_RespGoblinEventInfo(MSG_RESP_GOBLIN_EVENT_INFO* message) {
    for (const GoblinEventInfo& event : message->events()) {
        // A slot already held keeps its goblin, so a repeated message doesn't undo its state.
        if (m_goblins.contains(event.slot)) continue;
        auto goblin = std::make_unique<Goblin>();
        // A goblin that refuses its data is never stored and is destroyed at the end of this
        // round.
        if (goblin->SetEventData(event)) m_goblins[event.slot] = std::move(goblin);
    }
}

template <class Test>
Goblin* PlayerBase::_findGoblin(Test test) const {
    // The map is sorted by slot, so the lowest matching slot wins.
    for (const auto& [slot, goblin] : m_goblins)
        if (test(*goblin)) return goblin.get();
    return nullptr;
}

Goblin* PlayerBase::GetGoblin(u32 slot) const {
    const auto found = m_goblins.find(slot);
    return found == m_goblins.end() ? nullptr : found->second.get();
}

Goblin* PlayerBase::GetGoblinFromBuilding(int building) const {
    return _findGoblin([&](const Goblin& goblin) { return goblin.building == building; });
}

Goblin* PlayerBase::GetGoblinFromIndex(int slot) const {
    return _findGoblin([&](const Goblin& goblin) { return goblin.id == slot; });
}

Goblin* PlayerBase::GetUsableGoblinWithEventForNode() const {
    return _findGoblin([](const Goblin& goblin) { return goblin.building < 0; });
}

bool PlayerBase::OwnReceiveGobinNum() const { return _findGoblin(std::mem_fn(&Goblin::HasReward)); }

std::string PlayerBase::GetGoblinRewardResIcon() const {
    const Goblin* goblin = _findGoblin(std::mem_fn(&Goblin::HasReward));
    return goblin ? Player_Npc::GetGoblinRewardRes(goblin->baseId) : "";
}

void PlayerBase::RemoveGoblinFromBuilding(int building) {
    // Erases by id, which must therefore equal the slot the goblin is stored under.
    if (const Goblin* goblin = GetGoblinFromBuilding(building)) m_goblins.erase(goblin->id);
}

void PlayerBase::RemoveGoblinFromIndex(int slot) { m_goblins.erase(slot); }

void PlayerBase::DelGoblinBuilding(Building* building) {
    if (!building) return;
    // Off the scene first, while the building still exists.
    GetSelfScene()->RemoveBuilding(building);
    GameObjectManager::m_pThis->DestoryObject(building);
}

int PlayerBase::GetNewGobinNum() const {
    return std::ranges::count_if(m_goblins, [](const auto& entry) { return entry.second->building < 0; });
}

int PlayerBase::GetGoblinBuildingQueueNum() const {
    // Building 12 counts here, -1 counts in GetNewGobinNum, and 0 in neither.
    return std::ranges::count_if(m_goblins, [](const auto& entry) { return entry.second->building > 0; });
}

u8 PlayerBase::GetGoblinBuildingQueueMax() const { return StaticDB::GetGoblinEventNum(GetBuildingQueueMax()); }

void PlayerBase::refreshNpcDailyData() {
    // Drops the waiting goblins; those with a building stay.
    std::erase_if(m_goblins, [](const auto& entry) { return entry.second->building < 0; });
}
