/*
 * Looks up, counts, adds and removes a player's buildings, and shows the levels of heroes bound to
 * towers. m_buildings is the main index. The city center, smithy, alliance building, type map and
 * barracks list are shortcuts to the same objects, so whatever takes a building out must clear
 * them too. _addBuilding indexes a building, shows it if asked and then applies its storage
 * capacity. GameObjectManager owns the objects, so they are destroyed through it.
 */
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Logic/scene/WorldBossOneScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"

// ---- lookups

Building* PlayerBase::GetBuilding(int id) {
    const auto found = GetBuildingList().find(id);
    return found == GetBuildingList().end() ? nullptr : found->second;
}

Building* PlayerBase::GetBuildingByType(E_BuildingSubType subType) const {
    // The city center has a pointer of its own. For other types the map holds the building added
    // last, because _addBuilding overwrites the entry.
    if (subType == Building_CityCenter) return m_cityCenter;
    const auto found = m_buildingsByType.find(subType);
    return found == m_buildingsByType.end() ? nullptr : found->second;
}

Building* PlayerBase::GetBuildingByBaseId(u16 baseId) {
    for (auto [id, building] : GetBuildingList())
        if (building->baseId == baseId) return building;
    return nullptr;
}

Building* PlayerBase::GetBuildingByBaseIdMaxLvl(u16 baseId) {
    Building* highest = nullptr;
    for (auto [id, building] : GetBuildingList()) {
        // Only a strictly higher level replaces the choice, so among equals the first one found
        // stays.
        if (building->baseId == baseId && (!highest || building->level > highest->level)) highest = building;
    }
    return highest;
}

// ---- how many buildings there are, and may be

int PlayerBase::GetBuildingNumByIdLvl(u16 id, u8 level) {
    if (!StaticDB::GetBuildInfo(id)) return 0;
    int count = 0;
    for (auto [key, building] : GetBuildingList()) {
        if (!building->info) break;
        // A building that depends on another kind is counted as that kind: with DependBaseId 7 it
        // counts for id 7 and not for its own Id.
        const u16 counted = building->info->DependBaseId ? building->info->DependBaseId : building->info->Id;
        if (counted == id && building->level >= level) ++count;
    }
    return count;
}

// Level 0 sets no lower bound.
int PlayerBase::GetBuildingNumByID(u16 id) { return GetBuildingNumByIdLvl(id, 0); }

static int allowed(const T_BuildLvlInfo* cityCenter, u16 id) {
    // Without a city center level, or without an entry for the kind, none are allowed.
    if (!cityCenter) return 0;
    const auto found = cityCenter->Number_Of_Buildings.find(id);
    return found == cityCenter->Number_Of_Buildings.end() ? 0 : found->second;
}

int PlayerBase::GetBuildingMaxNumByID(u16 id) {
    if (!m_cityCenter || !StaticDB::GetBuildInfo(id)) return 0;
    // The limit at the city center's present level. GetBuildingLimitNumByID asks the same for the
    // last level.
    return allowed(StaticDB::GetBuildLvlInfo(m_cityCenter->baseId, m_cityCenter->level), id);
}

int PlayerBase::GetBuildingLimitNumByID(u16 id) {
    const auto* center = StaticDB::GetCityCentreInfo();
    if (!m_cityCenter || !center) return 0;
    // LevelCount serves as the number of the last level, so this is the limit with a fully
    // upgraded city center.
    return allowed(StaticDB::GetBuildLvlInfo(m_cityCenter->baseId, center->LevelCount()), id);
}

int PlayerBase::GetBuildingNextLevelByID(u16 id, int count) {
    const auto* center = StaticDB::GetCityCentreInfo();
    if (!m_cityCenter || !center) return 0;
    const auto more = [&](const T_BuildLvlInfo& level) { return allowed(&level, id) > count; };
    // Finds the first city center level that allows more than count. If levels 1, 2 and 3 allow 1,
    // 1 and 2 buildings, a count of 1 gives level 3. The result is 0 when no level allows more.
    const auto level = std::ranges::find_if(center->levels, more);
    return level == center->levels.end() ? 0 : level->Lvl;
}

int PlayerBase::GetBuildingQueueMax() const {
    // Privileges and the first charge count only for the user's own city. Every other kind of
    // player has the extra queues plus 2.
    if (m_kind != Player_User) return m_extraQueues + 2;
    const u32 base = StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_Builders, 2);
    return m_extraQueues + Player_GameSystem::m_pThis->GetBPVIPPrivilegeData(0) + base +
           FirstChargeFrame::m_pThis->HasCharged();
}

int PlayerBase::GetBuildingStorage(int id) {
    const Building* building = GetBuilding(id);
    if (!building || !building->info || building->info->Type != BuildingType_City) return 0;
    const int subType = building->info->SubType;
    // The range test relies on the order of the enum. It also matters because stored isn't an
    // amount everywhere: in a hero post it holds a hero id.
    if (subType < Building_MoneyMine || subType > Building_CrystalStorage) return 0;
    // The outer cast cuts off the fraction: 1001 stored at a scale of 0.5 gives 500.
    return static_cast<int>(static_cast<int>(building->stored) * m_plunderScale);
}

// ---- adding and resetting

void PlayerBase::_initBuilding() {
    // Destroy the objects while the list still names them. All the shortcuts are cleared
    // afterwards, since they would point to deleted buildings.
    for (auto [id, building] : m_buildings) GameObjectManager::m_pThis->DestoryObject(building);
    m_buildings.clear();
    m_buildingsByType.clear();
    m_soldierBuildings.clear();
    m_cityCenter = m_allianceBuilding = m_smithy = nullptr;
    m_pickedUp = nullptr;
    _initBuildSkins();
}

// The result can be null, for a kind that has no scene here or a world boss whose scene doesn't
// exist, so callers must check it.
BaseScene* PlayerBase::GetScene() const {
    SceneManager* scenes = SceneManager::GetInstance();
    if (m_kind == Player_Guard) return scenes->GetGuardSceneInstance();
    switch (m_kind) {
        case Player_User:
            return scenes->GetSelfScene();
        case Player_Opponent:
        case Player_Dungeon:
            return scenes->GetBattleScene();
        case Player_WorldBoss:
            return scenes->HasWorldBossOneScene() ? scenes->GetWorldBossOneScene() : nullptr;
        case Player_Editor:
            return scenes->GetEditScene();
        case Player_AllianceCity:
            return scenes->GetConsortiaScene(18);
        default:
            return nullptr;
    }
}

bool PlayerBase::_addBuilding(Building* building, bool addToScene) {
    // emplace never overwrites, so a second building with the same id is refused and the shortcuts
    // stay untouched. After false the building isn't held here.
    if (!building->info || !m_buildings.emplace(building->id, building).second) return false;
    if (building->info->Type == BuildingType_City) {
        // These pointers must be set before the building is shown, because _showBuilding compares
        // it with m_allianceBuilding.
        if (building->Is(Building_Smithy)) m_smithy = building;
        if (building->Is(Building_Alliance)) m_allianceBuilding = building;
        if (building->Is(Building_CityCenter)) m_cityCenter = building;
        m_buildingsByType[E_BuildingSubType(building->info->SubType)] = building;
    }
    if (addToScene) _showBuilding(building);
    // Has to come after the insert, since the building is looked up by its id.
    ApplyBuildingAttri(building->id, true);
    return true;
}

void PlayerBase::_showBuilding(Building* building) {
    BaseScene* scene = GetScene();
    if (!scene) return;
    scene->AddBuilding(building, m_kind == Player_User);
    // A hero post keeps the id of its hero in stored, so it is bound to that hero instead of
    // showing a fill level.
    if (building->IsHeroPost())
        _bindHeroBase(building, GetHeroById(static_cast<int>(building->stored)));
    else if (building->info->Type == BuildingType_City && building->levelInfo)
        scene->UdataBuildingCapacity(building);
    if (building == m_allianceBuilding) UpdateConsortiaBuilding();
    _reFlashBuildingBindHerosNode(building);
}

// Makes the player forget the building without destroying it: the object stays alive in
// GameObjectManager.
void PlayerBase::_takeBuilding(Building* building) {
    ShownBuilding::CloseWindows(building);
    m_buildings.erase(building->id);
    if (m_cityCenter == building) m_cityCenter = nullptr;
    if (m_smithy == building) m_smithy = nullptr;
    if (m_allianceBuilding == building) m_allianceBuilding = nullptr;
    if (m_pickedUp == building) m_pickedUp = nullptr;
    std::erase(m_soldierBuildings, building);
    // Compares the building and not its type, because another building of the same type may hold
    // the entry.
    std::erase_if(m_buildingsByType, [&](const auto& entry) { return entry.second == building; });
}

void PlayerBase::_removeBuilding(Building* building) {
    // The order matters: _takeBuilding reads the building's id and closes its windows, so the
    // object must still exist.
    _takeBuilding(building);
    GameObjectManager::m_pThis->DestoryObject(building);
}

void PlayerBase::_initSoldierBuilding() {
    // _addBuilding doesn't touch this list. It is rebuilt here as a whole, so repeated calls add
    // no duplicates.
    m_soldierBuildings.clear();
    for (auto [id, building] : GetBuildingList())
        if (building->Is(Building_Barracks)) m_soldierBuildings.push_back(building);
}

void PlayerBase::ApplyBuildingAttri(int id, bool apply) {
    const Building* building = GetBuilding(id);
    if (!building || !building->levelInfo) return;
    // Undoing subtracts what the present level stores, so it must run before the level changes and
    // while the building is still in the list. A storage of 5000 adds 5000 when applied and takes
    // 5000 off when not.
    const int capacity = building->levelInfo->Resources_Stored * (apply ? 1 : -1);
    if (building->Is(Building_MoneyStorage)) ModifyMaxMoney(capacity);
    if (building->Is(Building_CrystalStorage)) ModifyMaxCrystal(capacity);
}

// ---- heroes who are bound to towers

void PlayerBase::_reFlashBuildingBindHerosNode(Building* building) {
    if (!building->info || !IsTower(*building->info)) return;
    SceneManager* scenes = SceneManager::GetInstance();
    const bool hasOwnScene = m_kind == Player_User || m_kind == Player_Guard || m_kind == Player_WorldBoss;
    // For players without a scene of their own, the node is looked up in the self scene, while the
    // status is set through the battle scene.
    BaseScene* found = hasOwnScene ? GetScene() : scenes->GetSelfScene();
    INode* node = found && found->GetMapLayer() ? found->GetMapLayer()->GetNodeByData(building) : nullptr;
    BaseScene* shown = hasOwnScene ? found : scenes->GetBattleScene();
    if (!node || !shown) return;
    int levels[3];
    GetBuildingBindHerosValue(building, &levels[0], &levels[1], &levels[2]);
    shown->SetAdvancedStatus(node, 3, levels[0], levels[1], levels[2]);
}

// The three pointers mustn't be null: they are zeroed first, so a null building or one without
// bound heroes gives 0, 0, 0.
void PlayerBase::GetBuildingBindHerosValue(Building* building, int* level0, int* level1, int* level2) {
    *level0 = *level1 = *level2 = 0;
    const auto* bound = building ? GetBuildingBindHeroLevelInfo(building->id) : nullptr;
    if (!bound) return;
    for (const auto& entry : *bound) {
        // type2 picks the output: an entry with type2 = 1 and Lvl 5 sets *level1 to 5. The test
        // against 3 keeps the index inside the array.
        if (entry.info && entry.type2 < 3) *std::array{level0, level1, level2}[entry.type2] = entry.info->Lvl;
    }
}

std::vector<BuildingBindHeroExpLevel>* PlayerBase::GetBuildingBindHeroLevelInfo(int building) {
    return Find(m_bindHeroLevels, building);
}

bool PlayerBase::CheckBuildMove(Building* building) {
    // Obstacles can't be moved, nor can a building without static data.
    return building && building->info && building->info->Type != BuildingType_Obstacle;
}
