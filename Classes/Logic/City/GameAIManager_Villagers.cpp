/*
 * Sends villagers from building to building and home again. A villager starts at a building's
 * entrance or at the city centre, waits at his target, then goes on or returns to the centre,
 * where he is deleted. Each pass drops villagers whose nodes are gone, redirects one whose target
 * was moved, and only then advances those at rest. In a visited city where a battle starts,
 * hideNPC takes over and empties the list step by step.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BaseScene.h"

constexpr int Villager = 6001;

// ---- buildings that are worth a visit

void GameAIManager::getBuildingFromHome() {
    // The list is rebuilt only when the number of buildings differs from the last one seen. It
    // holds ids, not pointers, and _isFree refuses an id whose building is gone.
    if (m_home->GetBuildingCount() == std::exchange(m_buildingCount, m_home->GetBuildingCount())) return;
    m_buildings.clear();
    for (const auto& [id, building] : m_home->GetBuildingList())
        if (building->info && building->info->Type != BuildingType_Trap && !building->IsWall())
            m_buildings.push_back(id);
}

INode* GameAIManager::_nodeOf(int id) const {
    const Building* building = m_home->GetBuilding(id);
    return building ? building->node : nullptr;
}

bool GameAIManager::_isFree(const Building* building) const {
    return building && building != m_center && building->node &&
           std::ranges::find(*m_walkers, building->id, &Walker::target) == m_walkers->end();
}

Building* GameAIManager::getRandBuilding() {
    Building* building = m_buildings.empty() ? nullptr : m_home->GetBuilding(m_buildings[rand() % m_buildings.size()]);
    // Draws just once, so null is common when many buildings are taken. Callers have to expect it.
    return _isFree(building) ? building : nullptr;
}

// ---- villagers

void GameAIManager::initNPC() {
    constexpr size_t ManyBuildings = 40, Most = 8;
    if (!m_home || !m_center || !m_scene || !m_walkers->empty()) return;
    getBuildingFromHome();
    // 23 buildings give 4 attempts, 39 give 7, and 40 or more give 8. An attempt that draws a
    // taken building adds nobody.
    const size_t attempts = m_buildings.size() >= ManyBuildings ? Most : m_buildings.size() / 5;
    for (size_t i = 0; i < attempts; ++i)
        if (const Building* building = getRandBuilding()) {
            INode* node = m_scene->CreateNPC(Villager, m_scene->GetNodeEnterPoint(building->node));
            // These villagers already stand at their target, so the first pass that finds them at
            // rest makes them wait. The different timers keep them from leaving together.
            m_walkers->push_back({.node = node, .target = building->id, .timer = rand() % 4 * 600});
        }
}

void GameAIManager::createNPCFromCityCenter() {
    const Building* building = getRandBuilding();
    if (!building) return;
    // The node comes first because appendPath needs one to start from. If there is no path, it is
    // deleted again.
    INode* node = m_scene->CreateNPC(Villager, m_scene->GetNodeEnterPoint(m_center->node));
    if (appendPath(m_scene->GetNodeEnterPoint(building->node), node))
        m_walkers->push_back({.node = node, .target = building->id});
    else
        m_scene->DeleteNPC(node);
}

void GameAIManager::_remove(Walkers& walkers, size_t index) {
    if (INode* node = walkers[index].node) m_scene->DeleteNPC(node);
    walkers.erase(walkers.begin() + index);
}

void GameAIManager::autoNPC_WalkAI(int ms) {
    m_center = m_home ? m_home->GetCityCenter() : nullptr;  // the server may have removed the old centre
    if (!m_center || !m_center->node) return;
    getBuildingFromHome();
    Walkers& walkers = *m_walkers;
    std::erase_if(walkers, [](const Walker& walker) { return !walker.node; });  // the node went with its map
    // This may remove a villager, so it must be done before the loop below uses indices.
    if (m_movedBuilding != None) _turnToMoved(walkers);
    for (size_t i = 0; i < walkers.size(); ++i) {
        if (!_isResting(walkers[i].node) || _goOn(walkers[i], ms)) continue;
        _remove(walkers, i);
        return;  // only one villager leaves in a pass
    }
    const size_t count = walkers.size();
    // With 23 buildings a newcomer can appear while there are up to 4 villagers, so there are at
    // most 5, and never more than 8. The chance falls from 1 in 10 in an empty city to 1 in 50
    // with 4.
    if (count <= 7 && count <= m_buildings.size() / 5 && rand() % (10 * count + 10) == 0) createNPCFromCityCenter();
}

bool GameAIManager::_goOn(Walker& walker, int ms) {
    constexpr int Idle = 30, Front = 3, Stay = 3000;
    switch (walker.state) {
        case Walker::ToBuilding:
            // Called for villagers at rest, so one in this state has arrived.
            ActionPlayer::GetInstance()->PlayAction(walker.node, Idle, Front, 0, true);
            walker.state = Walker::Waiting;
            walker.reroutings = 0;
            walker.timer += ms;
            return true;
        case Walker::Waiting:
            if (walker.timer < Stay)
                walker.timer += ms;
            else if (!nextBuilding(walker))
                walker.state = Walker::GoingHome;
            return true;
        default:
            return false;
    }
}

// In two of three cases the villager goes on to another free building, otherwise home.
bool GameAIManager::nextBuilding(Walker& walker) {
    walker.timer = walker.reroutings = 0;
    walker.state = Walker::ToBuilding;
    walker.target = None;
    // A taken building gives null too, so more than one villager in three goes home.
    const Building* next = rand() % 3 ? getRandBuilding() : nullptr;
    if (!next) {
        next = m_center;
        walker.state = Walker::GoingHome;
    }
    if (!next->node || !appendPath(m_scene->GetNodeEnterPoint(next->node), walker.node)) return false;
    // Set only when there is a path. After a failure the target stays None, and the caller decides
    // what becomes of the villager.
    walker.target = next->id;
    return true;
}

// Villagers on the way to a moved building follow it, but only a few times.
void GameAIManager::_turnToMoved(Walkers& walkers) {
    constexpr int Patience = 4;
    const auto walker = std::ranges::find(walkers, m_movedBuilding, &Walker::target);
    INode* building = _nodeOf(m_movedBuilding);
    if (walker == walkers.end() || !building) return;
    _halt(walker->node);
    // He follows five moves; at the sixth, reroutings is 5 and he chooses a new target. A villager
    // who was already waiting doesn't follow at all.
    if (walker->state == Walker::Waiting || walker->reroutings > Patience) {
        if (!nextBuilding(*walker)) walker->state = Walker::GoingHome;
        return;
    }
    ++walker->reroutings;
    // The iterator is invalid after _remove, so nothing may use it from here on.
    if (!appendPath(m_scene->GetNodeEnterPoint(building), walker->node)) _remove(walkers, walker - walkers.begin());
}

// Before a battle all villagers hurry home.
void GameAIManager::hideNPC() {
    constexpr float Hurry = 1.5f;
    Walkers& walkers = *m_walkers;
    std::erase_if(walkers, [](const Walker& walker) { return !walker.node; });
    for (size_t i = 0; i < walkers.size(); ++i) {
        Walker& walker = walkers[i];
        // Villagers who are already walking home keep their path and their pace.
        if (walker.state == Walker::GoingHome && !_isResting(walker.node)) continue;
        // Must be read before the state is overwritten: a villager going home who is at rest has
        // arrived.
        const bool hasArrived = walker.state == Walker::GoingHome;
        if (!hasArrived) _halt(walker.node);
        walker.state = Walker::GoingHome;
        walker.target = None;
        const bool canGo = m_center && m_center->node && !hasArrived &&
                           appendPath(m_scene->GetNodeEnterPoint(m_center->node), walker.node, Hurry);
        // Removing shifts the list, so the loop ends here. The next call of AI deals with the
        // others.
        if (!canGo) return _remove(walkers, i);
    }
}
