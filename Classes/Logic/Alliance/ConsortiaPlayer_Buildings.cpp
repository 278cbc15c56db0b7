// The buildings of the alliance's city.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/AllianceBanner.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/AllianceCity/CD_BuildingFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "engine/Director.h"

enum E_AllianceBase : u16 { Base_Hall = 221, Base_Banner = 225 };

static bool isHere() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }
static ConsortiaScene* scene() { return SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map); }
static engine::Scheduler& scheduler() { return engine::Director::instance()->scheduler(); }

// ---- what the server tells

static void fill(Building* building, const MSG_RESP_DOMAIN_BUILDINFO_TEMP& entry) {
    building->SetPos(entry.x, entry.y);
    building->SetLvl(entry.level());
    building->StartJob(entry.time);
    building->canGather = false;
    // In this city the field holds the hero that the entry names, so gathering is switched off and
    // its clock is cleared.
    building->stored = entry.hero;
    building->storageClock = 0;
}

Building* ConsortiaPlayer::_create(const MSG_RESP_DOMAIN_BUILDINFO_TEMP& entry) {
    auto* building = GameObjectManager::m_pThis->Create<Building>(entry.baseId());
    if (!building) return nullptr;
    building->id = entry.id;
    // Place, level and job are filled in before the building is added, so _addBuilding already
    // finds them.
    fill(building, entry);
    if (_addBuilding(building, true)) return building;
    // A building that wasn't added is in no list, so it has to be destroyed here.
    GameObjectManager::m_pThis->DestoryObject(building);
    return nullptr;
}

void ConsortiaPlayer::RespOperateBuild(int operation, const MSG_RESP_DOMAIN_BUILDINFO_TEMP& entry, bool isLast) {
    if (!isHere() || !IsLoaded()) return;
    Building* building = GetBuilding(entry.id);
    // A new building gets -1, which differs from any real level. So a new wall that arrives idle
    // at level 1 counts as completed below, just like one that went from 3 to 4. An entry that
    // leaves the level at 4 doesn't.
    const int level = building ? building->level : -1;
    if (building) {
        // Compared before fill, which overwrites the old place. For the same reason the line is
        // let go before fill, while the node is put in its new place after it.
        const bool isMoved = operation == Domain_Moved && (building->x != entry.x || building->y != entry.y);
        if (isMoved) scene()->LetGoOfLine(building);
        fill(building, entry);
        if (isMoved && building->node) scene()->ReplaceNode(building);
    } else {
        building = _create(entry);
    }
    if (building && building->idle && building->level != level) _respBuildCompleted(building);
    // One operation can bring several entries. The screens are refreshed once, with the last of
    // them.
    if (!isLast) return;
    if (auto* screen = CD_BuildingFrame::m_pThis.Shown())
        operation == Domain_Upgraded ? screen->Close(false) : screen->Reflash(entry.id);
    CD_BuildingShopFrame::m_pThis->Refresh();
    if (auto* site = CD_HeroSiteFrame::m_pThis.Shown()) site->Refresh();
    if (building && building == m_pickedUp) CD_MainFrame::m_pThis->RefreshTipBtn(false);
}

void ConsortiaPlayer::_respBuildCompleted(Building* building) {
    // A building without a node isn't on the map, so there is nothing to exchange.
    if (!building->node) return;
    scene()->ReplaceBuilding(building, building->node);
    scene()->RefreshSelectedStatus(building);
    // After a new wall the player can go straight on to the next one, if he may build and the hall
    // allows more. With 50 allowed, the 49th wall still leads on to another and the 50th doesn't.
    if (my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Build) && building->level == 1 && building->IsWall() &&
        GetBuildingNumByID(building->baseId) < GetBuildingMaxNumByID(building->baseId))
        scene()->ContinuouslyBuild(building->baseId, building->x, building->y);
    scene()->UpdateHeroSiteSpace(building);
}

// Raises walls that were upgraded together. Only the id of each entry is used: the level is
// counted up from the one known here, 6 to 7 for example, so handling the same message twice would
// raise the walls twice. Unknown ids are skipped.
void ConsortiaPlayer::Server_RespUpgradeWall(MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST* message) {
    if (!isHere() || !IsLoaded()) return;
    std::vector<Building*> raised;
    for (const auto& entry : message->buildings()) {
        Building* building = GetBuilding(entry.id);
        if (!building) continue;
        building->StartJob(0);
        building->SetLvl(building->level + 1);
        raised.push_back(building);
    }
    // The player who gave the order sees his walls exchanged as one batch. For everyone else they
    // are exchanged one by one, where they have a node.
    if (message->user == ::GetUserId()) return scene()->ReplaceBatchBuilding(raised);
    for (Building* building : raised)
        if (building->node) scene()->ReplaceBuilding(building, building->node);
}

void ConsortiaPlayer::UpdateDomainBuilding() {
    // Without a loaded city or a banner building there is nothing to draw on. _loadComplete calls
    // this again once the city is there.
    const Building* building = IsLoaded() ? GetBuildingByBaseId(Base_Banner) : nullptr;
    if (building && building->node) ShowAllianceBanner(building->node, *GetConsortiaMySelf(), false);
}

// ---- what the player does

bool ConsortiaPlayer::CreateBuilding(u16 baseId) { return isHere() && scene()->TestAddBuilding(baseId, 0, -1, -1); }

void ConsortiaPlayer::PickUpGameObject(GameObject* object, bool flag) {
    // The base class goes first, so that the buttons are refreshed for the new selection. A null
    // object is passed on too, and then no sound is played.
    PlayerBase::PickUpGameObject(object, flag);
    if (auto* main = CD_MainFrame::m_pThis.existing()) main->RefreshTipBtn(true);
    const auto* building = object && object->type == Object_Building ? static_cast<const Building*>(object) : nullptr;
    if (building && building->info && building->info->Choose_Sound)
        AudioManager::m_pThis->PlayEffect(u16(building->info->Choose_Sound));
}

bool ConsortiaPlayer::CheckBuildMove(Building* building) {
    return building && my<Player_Domain>()->HaveConsortiaAuthority(Alliance_MoveBuildings);
}

// A line of walls arrives in one frame, and one message tells the server all its new places.
void ConsortiaPlayer::MoveEndGameObject(GameObject* object, u16 x, u16 y) {
    if (!object || object->type != Object_Building) return;
    // Only the first move of a frame schedules the callback. Three walls give three entries and
    // one call.
    if (m_moves.empty()) scheduler().schedule(this, {this, &ConsortiaPlayer::_delayBatchBuildingMoveEnd});
    m_moves.push_back({static_cast<Building*>(object), x, y});
}

void ConsortiaPlayer::_delayBatchBuildingMoveEnd(float) {
    // Unscheduling makes the callback run just once for each batch.
    scheduler().unschedule(this, {this, &ConsortiaPlayer::_delayBatchBuildingMoveEnd});
    // The list is emptied even if the player has left meanwhile, because the next move schedules
    // the callback only when it finds the list empty.
    const std::vector<Move> moves = std::exchange(m_moves, {});
    if (!isHere()) return;
    std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry> entries;
    for (const auto& [building, x, y] : moves) {
        // Has to be compared before SetPos, which makes both places equal.
        const bool isMoved = building->x != x || building->y != y;
        building->SetPos(x, y);
        // A building that was put back where it stood gets an empty entry instead of being left
        // out, so the batch keeps one entry for each moved building. Three walls of which one
        // stayed still make a batch of three.
        entries.push_back(isMoved ? MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry{building->id, x, y, 0}
                                  : MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry{});
    }
    if (entries.size() > 1) return RequestDomainBuildBatchUpdate(Domain_Moved, entries);
    // A single building that didn't move has an empty entry with id 0, and nothing is sent.
    if (!entries.empty() && entries[0].id) RequestDomainMovebuild(entries[0].id, entries[0].x, entries[0].y);
}

void ConsortiaPlayer::MoveNodeByBuilding(Building* building) {
    if (!building) return;
    INode* node = building->node;
    // The old selection is dropped even when the new building has no node to go to.
    scene()->SetSelectedStatus(nullptr, false);
    if (!node) return;
    scene()->GetMap()->CameraMoveTo(int(node->getPositionX()), int(node->getPositionY()), 0);
    PickUpGameObject(building, false);
    // Anyone may look at the building and select it, but only a member with the right to move
    // buildings gets it ready to be moved.
    if (CheckBuildMove(building)) scene()->MoveNode(node);
    CD_MainFrame::m_pThis->RefreshTipBtn(false);
}

// ---- how many buildings of a kind there may be

int ConsortiaPlayer::_countIn(const T_BuildLvlInfo* hall, u16 baseId) const {
    const auto count = hall ? hall->Number_Of_Buildings.find(baseId) : std::map<u16, u16>::const_iterator();
    // The null check must come first: without a hall the iterator belongs to no map and must not
    // be compared. A kind that the level doesn't list counts as 0.
    return hall && count != hall->Number_Of_Buildings.end() ? count->second : 0;
}

// The number allowed at the hall's present level. Without a hall, or for an unknown kind, it is 0.
int ConsortiaPlayer::GetBuildingMaxNumByID(u16 baseId) {
    const Building* hall = GetBuildingByBaseId(Base_Hall);
    return hall && StaticDB::GetBuildInfo(baseId) ? _countIn(hall->levelInfo, baseId) : 0;
}

// The number allowed at the hall's highest level, whatever its level is now. If the hall allows 2
// of a kind today and 5 at the top, GetBuildingMaxNumByID gives 2 and this gives 5.
int ConsortiaPlayer::GetBuildingLimitNumByID(u16 baseId) {
    const Building* hall = GetBuildingByBaseId(Base_Hall);
    if (!hall || !hall->info || !StaticDB::GetBuildInfo(baseId)) return 0;
    return _countIn(StaticDB::GetBuildLvlInfo(Base_Hall, u8(hall->info->LevelCount())), baseId);
}

int ConsortiaPlayer::GetBuildingNextLevelByID(u16 baseId, int count) {
    const Building* hall = GetBuildingByBaseId(Base_Hall);
    if (!hall || !hall->info) return 0;
    // Takes the first match, so the levels have to be stored in ascending order. If levels 1 to 4
    // allow 1, 2, 2 and 4, a count of 2 gives level 4.
    for (const T_BuildLvlInfo& level : hall->info->levels)
        if (_countIn(&level, baseId) > count) return level.Lvl;
    return 0;
}

int ConsortiaPlayer::GetLimitLvl(u16 baseId) { return my<Player_BuildingRules>()->GetLimitLvl(baseId); }

const BuildingLevel* ConsortiaPlayer::CheckBuildingDepend(const T_BuildLvlInfo* level) {
    // One building of the kind at the needed level or above is enough, however low the others are.
    // The result points into the level's own list, so it isn't the caller's to delete. The level
    // itself must not be null.
    for (const BuildingLevel& need : level->Upgrade_Condition)
        if (std::ranges::none_of(GetBuildingList(), [&](const auto& entry) {
                return entry.second->baseId == need.id && entry.second->level >= need.level;
            }))
            return &need;
    return nullptr;
}
