/*
 * Gives the city on the screen its moving residents and starts and ends its battles. setCurrHome
 * picks the city, and setCurrMap then finds its scene, map and list of villagers. From then on AI
 * is called at short intervals, and every third call outside a battle makes a pass over soldiers,
 * villagers, heroes, pets and the goblin. They all find their way with the helpers here: _search
 * leaves its result in the shared AStarWalk object, and _walkAlong turns it into move points. That
 * result must therefore be used before the next search replaces it.
 */
#include "Classes/Logic/City/GameAIManager.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "battle/AStarWalk.h"
#include "battle/BattleMode.h"
#include "map/NormalMap.h"

using engine::Point;

GameAIManager* GameAIManager::Instance() {
    static GameAIManager object;
    return &object;
}

// ---- the city

void GameAIManager::setCurrHome(PlayerBase* home) {
    m_home = home;
    // A count of 0 makes getBuildingFromHome rebuild its list, even if the new city has as many
    // buildings as the last one.
    m_buildingCount = 0;
    // This has to come before setCurrMap: startBattle does nothing while a battle is on, and
    // initNPC does nothing while the list of villagers isn't empty.
    endBattle();
    if (home) setCurrMap();
}

bool GameAIManager::setCurrMap() {
    constexpr int AllianceDomain = 18;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const bool isOwn = m_home == m_player;
    const bool isEdited = state == State_LayoutEditing || state == State_Editing;
    // The player's own villagers have a list of their own, so they outlast a visit to another
    // city.
    m_walkers = isOwn ? &m_ownWalkers : &m_visitWalkers;
    SceneManager* scenes = SceneManager::GetInstance();
    if (isOwn)
        m_scene = scenes->GetSelfScene();
    else if (isEdited || state == State_HolyFireEditing)
        m_scene = {};
    else if (state == State_AllianceDomain)
        m_scene = scenes->GetConsortiaScene(AllianceDomain);
    else
        m_scene = scenes->GetBattleScene();
    m_map = m_scene ? m_scene->GetMapLayer() : nullptr;
    // Without a scene there is no map, and AI then does nothing.
    if (!m_map) return false;
    m_center = m_home->GetCityCenter();
    if (!isOwn && !isEdited) initNPC();
    if (IsSceneBattle(state)) startBattle();
    return true;
}

void GameAIManager::terminateAI() {
    endBattle();
    m_home = m_player = nullptr;
    m_map = {};
    m_scene = {};
    m_center = nullptr;
    m_buildings.clear();
    m_buildingCount = m_tick = 0;
    m_movedBuilding = None;
    m_ownWalkers.clear();
    m_walkers = &m_ownWalkers;
}

// Runs about every 600 ms, in cities where no battle is on.
void GameAIManager::AI(float seconds) {
    constexpr int TicksOfAPass = 3;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const StateView& view = StateViews::Of(state);
    if (!m_home || !m_map || view.isStill || view.isReplay) return;
    if (IsSceneBattle(state)) {
        if (m_home != m_player) hideNPC();
        return;
    }
    // With a call every 600 ms, a pass comes about every 1.8 seconds. Battles return above, so
    // there hideNPC runs on each call.
    if (++m_tick < TicksOfAPass) return;
    m_tick = 0;
    autoWalkAI();
    autoNPC_WalkAI(int(seconds * 1000));
    // Heroes are asked in one pass of three, but always after a move, because the id of the moved
    // building is forgotten at the end of this pass.
    if (m_movedBuilding != None || rand() % 3 == 0)
        for (const auto& [id, hero] : m_home->GetHeroList()) hero_walk(hero, 4);
    PetWalk();
    // Cleared last, because soldiers, villagers and heroes all compare their building with it.
    m_movedBuilding = None;
    npcGoblinWalk(seconds);
}

// ---- battles

bool GameAIManager::IsSceneBattle(E_Game_State state) { return BattleMode::IsBattle(state); }

void GameAIManager::startBattle() {
    if (m_battle != State_None) return;
    m_battle = GameLogic::m_pThis->GetState();
    SceneBattleInterface::Instance()->Start(m_battle);
}

void GameAIManager::endBattle() {
    m_visitWalkers.clear();
    // The exchange makes a second call harmless, so setCurrHome can call this whether or not a
    // battle was started.
    if (std::exchange(m_battle, State_None) != State_None) SceneBattleInterface::Instance()->EndBattle();
}

// ---- paths

bool GameAIManager::_isResting(INode* node) {
    constexpr int Idle = 30;
    const int action = ActionPlayer::GetInstance()->GetActionType(node);
    // The idle action has to count as rest: waiting villagers and the goblin play it, and would
    // otherwise never be sent on.
    return !node->IsMoving() && (action == Action_Stand || action == Idle);
}

void GameAIManager::_halt(INode* node) {
    const Point place = node->getPosition();
    if (node->IsMoving()) ActionPlayer::GetInstance()->Stop(node, int(place.x), int(place.y));
    ActionPlayer::GetInstance()->ClearPath(node);
}

Point GameAIManager::_cellOf(const INode* node) const {
    return m_map->GetCellPosition(node->getPosition().x, node->getPosition().y).cell;
}

bool GameAIManager::_search(Point from, Point to, int tolerance) {
    AStarWalk* way = AStarWalk::Instance();
    // Set before each search, because other searches use other cities, which may be gone.
    const engine::Size cells = m_map->GetMapCellSize(0);
    way->setMapHandler(m_scene->GetDefenseInfo().data(), int(cells.width), int(cells.height));
    way->startSearch({u8(from.x), u8(from.y), u8(to.x), u8(to.y), u8(tolerance), u8(tolerance), false}, false);
    return !way->getPathList().empty();
}

void GameAIManager::_walkAlong(INode* node, size_t leaveOut, float speed) {
    const auto& way = AStarWalk::Instance()->getPathList();
    // The sum on the left avoids an unsigned underflow: with an empty path and leaveOut 1, 1 < 0
    // is false and nothing is added.
    for (size_t i = 0; i + leaveOut < way.size(); ++i) {  // a cell behind a wall is below 0, as is its place: a hop
        const Point place = m_map->GetMapPositionByCell(0, way[i].x, way[i].y, true);
        ActionPlayer::GetInstance()->AddMovePoint(node, int(place.x), int(place.y), speed);
    }
}

bool GameAIManager::appendPath(Point to, INode* node, float speed) {
    if (!_search(_cellOf(node), m_map->GetCellPosition(to.x, to.y).cell)) return false;
    _walkAlong(node, 0, speed);
    // The path ends at a cell, so one more point leads to the exact place. If the search fails,
    // the node gets no move points.
    ActionPlayer::GetInstance()->AddMovePoint(node, int(to.x), int(to.y), speed);
    return true;
}

// ---- after a tap on a barracks

void GameAIManager::barrackTouched(Building* building) {
    constexpr int Greet = 50, Duration = 2000;
    if (!m_home || !building) return;
    const auto soldiers = m_home->GetSoldiersList().find(building->id);
    if (soldiers == m_home->GetSoldiersList().end()) return;
    ActionPlayer* player = ActionPlayer::GetInstance();
    // Soldiers who walk or do something else aren't interrupted.
    for (Soldier* soldier : soldiers->second)
        if (soldier->node && player->GetActionType(soldier->node) == Action_Stand)
            player->PlayAction(soldier->node, Greet, 0, Duration, false);
}
