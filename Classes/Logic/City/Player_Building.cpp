/*
 * Sends the player's orders for his city to the server and turns the answers into changes of the
 * building list, the scene and the frames. At login the list arrives first without pictures; its
 * last message fills LoadBuildingQueue, which LoadBuilding then empties into the scene in steps.
 * Later answers find their building by id, change its job or level, and mostly go through
 * UpdateBuildingInfo, which refreshes the signs and the frames of the selected building. A listed
 * building changes its level between ApplyBuildingAttri(id, false) and ApplyBuildingAttri(id,
 * true), so that the old level's effects come off before the new ones go on.
 */
#include "Classes/Logic/City/Player_Building.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Building/BuildEvolutionFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/NewPlayerAdditionFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "localdata/PushConfig.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "platform/Track.h"

template Player_Building* my();

// Ids of the buildings that the loading screen still has to put into the city, grouped by their kind and level. Of two
// in one place, only the first will stand there.
static std::map<std::pair<int, int>, std::vector<i32>> LoadBuildingQueue;

// Null while the scene has no map layer, so test the result before touching the node.
static INode* nodeOf(Building* building) {
    NormalMap* map = GetSelfScene()->GetMapLayer();
    return map ? map->GetNodeByData(building) : nullptr;
}

// ---- requests

bool Player_Building::CreateBuilding(int baseId) { return GetSelfScene()->TestAddBuilding(baseId, 0, -1, -1); }
void Player_Building::CancleBuilding(int id) { RequestCancelBuild(id); }
void Player_Building::SpeedBuilding(int id) { RequestSpeedBuild(id); }
void Player_Building::SpeedBuildingItem(int id, int item, int count) { RequestSpeedBuildItem(id, item, count); }
void Player_Building::ChangeBuilding(int id, u16 baseId) { RequestChangeBuilding(id, baseId); }
void Player_Building::FillStorageCredit(i16 kind, int amount) { RequestFillStorageCredit(kind, amount); }
void Player_Building::DelBuilding(int id, int value) { RequestDelBuilding(id, value); }

// For each building the number of moves without an answer. An answer to an earlier move is outdated.
static std::map<int, int> s_moves;
// Ids counted in an earlier session would otherwise hold back the answers to the first moves of
// this one.
static const AtLogin s_forgetMoves([] { s_moves.clear(); });
// Without this a count would stay above zero after a lost answer, and RespMoveBuild would go on
// ignoring the server's position for that building.
static const AtResume s_forgetLostMoves(1313, [] { s_moves.clear(); });  // because their answers are lost

// The building stands in its new place at once; the server's answer confirms or corrects it later,
// in RespMoveBuild.
void Player_Building::_buildingMoveEnd(Building* building, u16 x, u16 y) {
    // A building dropped where it stood sends no request and so must not be counted as waiting for
    // an answer.
    if (building->x == x && building->y == y) return;
    building->SetPos(x, y);
    // Goes up once for each request, as RespMoveBuild takes one off for each answer. After two
    // quick moves the count is 2: the first answer lowers it to 1 and is ignored, the second
    // lowers it to 0 and sets the position.
    ++s_moves[building->id];
    RequestMoveBuild(building->id, x, y);
    GetEditPlayer()->MovedInCity(*building);
    GameAIManager::Instance()->SetLastMovedBuilding(building->id);
    RequesCompleteActiveTask(177);
}

// ---- the building list at login

static Building* makeBuilding(int id, u16 baseId, int wireLevel, int seconds, u16 x, u16 y) {
    // Callers must be ready for null and skip such an entry.
    auto* building = GameObjectManager::m_pThis->Create<Building>(baseId);
    if (!building) return nullptr;
    building->id = id;
    building->SetPos(x, y);
    // The wire counts levels from 0, the game from 1: a wire level of 0 becomes 1. The minimum
    // keeps the level within the table, so with 10 levels a wire level of 10 still gives 10.
    building->SetLvl(std::min<int>(wireLevel + 1, building->info->LevelCount()));
    building->StartJob(seconds);
    // A look is bound to the base id and not to one building, so a new building takes the look its
    // kind already has.
    building->SetBuildSkinLvlInfo(GetMainPlayer()->GetBuildSkinBindInfo(baseId));
    return building;
}

// When the player's list refuses the building, it is destroyed here. After false the caller's
// pointer is dead and must not be used.
static bool enlist(Building* building, bool addToScene) {
    if (GetMainPlayer()->_addBuilding(building, addToScene)) return true;
    GameObjectManager::m_pThis->DestoryObject(building);
    return false;
}

// The list can be spread over several messages. Each puts its entries into the player's list but
// not into the scene; the one marked as last prepares the loading.
void Player_Building::Server_RespBuildingInfo(MSG_RESP_BUILDINFO* message) {
    for (const BuildInfoEntry& entry : message->buildings()) {
        Building* building = makeBuilding(entry.id, entry.baseId, entry.level, entry.seconds, entry.x, entry.y);
        if (!building) continue;
        // In a hero post this number is the id of the hero who stands there; showInCity reads it
        // back as such.
        building->stored = static_cast<float>(entry.stored);
        if (!enlist(building, false)) continue;

        // Server_RespBuildCompleted and RespCancelBuild delete this reminder by the same kind and
        // building id, so keep the pair in step with them.
        RemindWhenOver(Notify_BuildingFinished, building->id, building->spareTime,
                       FormatText(GetTextInfo(31646), {GetTextInfo(building->info->NameId)}));
        my<Player_Gathering>()->RestNotifiProduceStore(building);
        const bool isMine = building->Is(Building_MoneyMine) || building->Is(Building_CrystalMine);
        // A mine counts as full only with no job time left and with at least its level's capacity
        // in store.
        if (isMine && building->levelInfo && building->spareTime <= 0 &&
            entry.stored >= building->levelInfo->Resources_Stored)
            PushMessage(Push_StoreFull, 39030, true);
    }
    // A later message must not refill the queue: nobody would finish that loading.
    if (message->last != 1 || GameLogic::m_pThis->GetState() > State_Loading) return;

    // Groups left over from an earlier loading would otherwise be shown too and would not match
    // the number of steps registered below.
    LoadBuildingQueue.clear();
    // Goes through the player's whole list, since earlier messages have added buildings that this
    // one doesn't name.
    for (auto [id, building] : GetMainPlayer()->GetBuildingList())
        LoadBuildingQueue[{building->baseId, building->level}].push_back(id);
    // The number of steps is the number of groups, not of buildings, because LoadBuilding raises
    // its step once for each group.
    GameLogic::m_pThis->RegisterLoad(Load_Buildings, {this, &Player_Building::LoadBuilding}, LoadBuildingQueue.size());
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    my<Player_HeroGrowth>()->_reFlashCanPromotion();
    GetMainPlayer()->_initSoldierBuilding();
}

static void showInCity(Building* building) {
    SelfScene* city = GetSelfScene();
    city->AddBuilding(building, false);
    // The hero is bound only now, when the building is in the scene. A stored value of 0 means
    // that the post is empty, and an id without a hero is passed over.
    if (building->IsHeroPost() && building->stored > 0) {
        if (Hero* hero = GetMainPlayer()->GetHeroById(static_cast<int>(building->stored)))
            GetMainPlayer()->_bindHeroBase(building, hero);
    }
    if (building->info->Type == BuildingType_City || building->IsHeroPost()) {
        city->UdataBuildingCapacity(building);
        city->UpdateBarrackSpace(building);
        city->UpdateHeroSiteSpace(building);
    }
    GetMainPlayer()->_reFlashBuildingBindHerosNode(building);
}

// Shows at most two groups a call and returns false while some are left. Five groups take three
// calls, of 2, 2 and 1, and raise step by 5 in all. An empty queue is done at the first call.
bool Player_Building::LoadBuilding(int& step) {
    for (int groups = 2; groups > 0 && !LoadBuildingQueue.empty(); --groups, ++step) {
        // The queue holds ids and not pointers, so a building that has left the list since then is
        // skipped.
        for (i32 id : LoadBuildingQueue.begin()->second)
            if (Building* building = GetMainPlayer()->GetBuilding(id)) showInCity(building);
        LoadBuildingQueue.erase(LoadBuildingQueue.begin());
    }
    if (!LoadBuildingQueue.empty()) return false;
    // Runs once, after the last group, when the queued buildings have been put into the scene.
    GetMainPlayer()->UpdateConsortiaBuilding();
    return true;
}

// ---- answers

void Player_Building::RespMoveBuild(int id, u16 x, u16 y) {
    Building* building = GetMainPlayer()->GetBuilding(id);
    // The index adds a zero for an id that has no count yet. With the lower bound in the next
    // line, an answer nobody waits for leaves the count at 0 and its position is applied.
    int& waiting = s_moves[id];
    waiting = std::max(waiting - 1, 0);
    // While a later move is still unanswered, this position is older than the one on the screen
    // and would make the building jump back.
    if (building && !waiting) building->SetPos(x, y);
}

// Takes a building out of the scene first and out of the player's list second. Callers must treat
// their pointer as dead afterwards; use the id if something is left to do.
static void remove(Building* building) {
    // Has to be asked before the removal, while the pointer can still be compared with the
    // selection.
    const bool wasSelected = GetMainPlayer()->GetPickedUp() == building;
    GetSelfScene()->RemoveBuilding(building);
    GetMainPlayer()->_removeBuilding(building);
    if (wasSelected) NC::Notify(BuildingButtonsChanged, false);
}

static void replaceInCity(Building* building, INode* node) {
    GetSelfScene()->ReplaceBuilding(building, node);
    GetSelfScene()->UdataBuildingCapacity(building);
    if (building->Is(Building_Alliance)) GetMainPlayer()->UpdateConsortiaBuilding();
}

// Ends the job and raises the level by one, but not past the last one. The first call must see the
// old level and the second the new one, or the effects taken off would differ from those put on.
static void finishLevel(Building* building) {
    GetMainPlayer()->ApplyBuildingAttri(building->id, false);
    building->StartJob(0);
    building->SetLvl(std::min<int>(building->level + 1, building->info->LevelCount()));
    GetMainPlayer()->ApplyBuildingAttri(building->id, true);
}

// Answers both a new building and an upgrade: an id already in the list means an upgrade, another
// id a new building. Zero seconds means that the work is done at once and no
// Server_RespBuildCompleted is needed for it.
void Player_Building::Server_RespCreateBuilding(MSG_RESP_CREATEBUILD* message) {
    if (Building* building = GetMainPlayer()->GetBuilding(message->id)) {
        const u8 level = message->level + 1;
        if (building->level != level) {
            GetMainPlayer()->ApplyBuildingAttri(building->id, false);
            building->SetLvl(level);
            GetMainPlayer()->ApplyBuildingAttri(building->id, true);
            // The picture changes only if no job is left to run. With time remaining the node
            // stays as it is, and showCompleted replaces it at the end.
            INode* node = message->seconds == 0 ? nodeOf(building) : nullptr;
            if (node) replaceInCity(building, node);
        }
        building->StartJob(message->seconds);
        my<Player_Soldier>()->_reflashSingleBuildTime(building);
        UpdateBuildingInfo(building, false);
    } else {
        building = makeBuilding(message->id, message->baseId, message->level, message->seconds, message->x, message->y);
        // The new building is refreshed quietly, as nothing about the selection has changed, and
        // only if it has no job.
        if (building && enlist(building, true) && building->idle) UpdateBuildingInfo(building, true);
    }
    // Looked up again by id, because enlist may have destroyed the building that the local pointer
    // meant.
    const Building* built = GetMainPlayer()->GetBuilding(message->id);
    if (built && built->Is(Building_Alliance)) NC::Notify(AllianceHallChanged);
    ShopFrame::m_pThis->RefreshBuildNum(false);
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    GetMainPlayer()->_initSoldierBuilding();
    // With seconds left the step manager hears of the building later, from showCompleted.
    if (!message->seconds) StepManager::m_pThis->BuildCompleted(GetMainPlayer()->GetBuilding(message->id), true);
    StepManager::m_pThis->checkStep(true);
}

// The marketing services hear of the first building of some kinds.
static void announceFirst(const Building* building) {
    // Called after finishLevel, so level 1 means that the first construction has just ended;
    // upgrades arrive here with 2 or more.
    if (building->level != 1) return;
    if (building->Is(Building_PetHouse)) NC::Notify(Track::PetHouseBuilt);
    if (building->Is(Building_Racing)) {
        NC::Notify(Track::ArenaBuilt);
        NC::Notify(Track::ArenaGoal);
    }
    if (building->Is(Building_HeroAltar)) {
        NC::Notify(Track::FbBuilding);
        NC::Notify(Track::AltarBuilt);
    }
}

// Compares with exact levels, so each branch runs when the centre reaches that level and not again
// at higher ones.
static void announceCityCenter(int level) {
    if (level == 4 && g_bShowGooglePraise && !my<Player_Role>()->GetRole().rated && !GetSelfScene()->IsOnBuilding())
        DoCheckNotify(true);
    if (level == 3) NC::Notify(Track::CentreLevel3);
}

static void showCompleted(Building* building) {
    Player* player = my<Player>();
    const bool isWall = building->IsWall();
    // A new wall segment leads straight to the next: while the player has fewer than he may have,
    // the city offers another beside it. With 24 of 25 it goes on, with 25 it stops. Either way
    // the rest of this function is skipped.
    if (isWall && building->level == 1) {
        if (player->GetBuildingNumByID(building->baseId) < player->GetBuildingMaxNumByID(building->baseId))
            GetSelfScene()->ContinuouslyBuild(building->baseId, building->x, building->y);
        return;
    }
    INode* node = nodeOf(building);
    if (!node) return;
    const bool isCenter = building == player->GetCityCenter();
    // The calls after this one refresh what belongs to the picture, such as capacity, heroes and
    // selection, so they must follow the replacement.
    GetSelfScene()->ReplaceBuilding(building, node);
    GetSelfScene()->UdataBuildingCapacity(building);
    player->_reFlashBuildingBindHerosNode(building);
    GetSelfScene()->RefreshSelectedStatus(building);
    // Only the centre and buildings the shop relates to others can change what the shop offers, so
    // other buildings don't refresh it here.
    if (isCenter || ShopFrame::m_pThis->IsRelatedBuilding(building->baseId)) ShopFrame::m_pThis->RefreshBuildNum(true);
    if (isCenter) {
        NC::Notify(CityCenterRisen, building->level > 5);
        NC::Notify(UnlockedButtonsChanged);
    }
    if (building->Is(Building_Alliance)) {
        player->UpdateConsortiaBuilding();
        NC::Notify(AllianceHallChanged);
    }
    StepManager::m_pThis->BuildCompleted(building, false);
}

// An id that is no longer in the list is ignored. The level is raised first, and then the scene,
// the frames and the trackers are told, as they read the new level from the building.
void Player_Building::Server_RespBuildCompleted(MSG_RESP_BUILDCOMPLETE* message) {
    Player* player = my<Player>();
    Building* building = player->GetBuilding(message->id);
    if (!building) return;
    GetSelfScene()->RemoveBuildFree(building);
    if (!StepManager::m_pThis->IsGuide() && building->info->SubType != 4)
        PushMessage(Push_BuildingFinished, 39026, false);
    finishLevel(building);
    // A job that was sped up ends before its reminder is due, and the reminder would then announce
    // something long finished.
    PlatformImpl::DeleteNotification(Notify_BuildingFinished, building->id);
    // Set anew after the level has risen, since the capacity read from levelInfo can differ
    // between levels.
    player->RestNotifiProduceStore(building);

    showCompleted(building);
    if (building == player->GetCityCenter()) announceCityCenter(building->level);
    UpdateBuildingInfo(building, false);
    BuildUpgradeAddTimeFrame::m_pThis->Reflash(building->id);
    player->_reflashSingleBuildTime(building);
    player->UpdatePlayerData(Update_Buildings);
    // Shown gives null when the frame isn't open, so a closed one is left alone.
    if (auto* frame = BuildUpgradeFrame::m_pThis.Shown()) frame->Reflash(building->id);
    announceFirst(building);
}

static int s_speedUpVideos = 0;

void Player_Building::SetSpeedUpVideoNum(int count) { s_speedUpVideos = count; }
int Player_Building::GetSpeedUpVideoNum() { return s_speedUpVideos; }
// A count of 0 turns the offer off even when both switches for ads are on.
bool Player_Building::IsAdsBuildNumFlag() { return g_bAdmobFlag && IsAdsGameIDFlag() && s_speedUpVideos; }

void Player_Building::Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building) return;
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(message->item);
    // Worked out before SetSpareTime overwrites the old time. A known item gives its Data times
    // the count, so 15 and 4 make 60 minutes. Without an item the saved time is used: from 1800
    // seconds down to 600 makes 20 minutes.
    const int minutes =
        item ? item->Data * message->count : static_cast<int>((building->spareTime - message->seconds) / 60);
    building->SetSpareTime(message->seconds);  // the job ends only when the server says so
    UpdateBuildingInfo(building, false);
    BuildUpgradeAddTimeFrame::m_pThis->Server_RespSpeedBuildItem(message, minutes);
}

// Many walls rise in one message. Each gets its level and its signs in the loop, but the pictures
// are replaced together at the end; unknown ids are left out, and with none known the scene isn't
// touched.
void Player_Building::Server_RespUpgradeWall(MSG_RESP_UPGRADEWALL* message) {
    std::vector<Building*> upgraded;
    for (u16 id : message->walls()) {
        Building* wall = GetMainPlayer()->GetBuilding(id);
        if (!wall) continue;
        finishLevel(wall);
        UpdateBuildingInfo(wall, false);
        upgraded.push_back(wall);
    }
    if (!upgraded.empty()) GetSelfScene()->ReplaceBatchBuilding(upgraded);
}

void Player_Building::RespCancelBuild(int id) {
    Building* building = GetMainPlayer()->GetBuilding(id);
    if (!building) return;
    GetSelfScene()->RemoveBuildFree(building);
    // A building with a level was being upgraded: it stays at that level and only the job ends. At
    // level 0 it was never finished, so it goes altogether.
    if (building->level) {
        building->StartJob(0);
        UpdateBuildingInfo(building, false);
    } else {
        remove(building);
        ShopFrame::m_pThis->RefreshBuildNum(false);
    }
    GetMainPlayer()->_initSoldierBuilding();
    NC::Notify(BuildingButtonsChanged, false);
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    // Takes the id from the parameter, because the building may have been removed above.
    PlatformImpl::DeleteNotification(Notify_BuildingFinished, id);
}

// Turns a building into another kind while it keeps its id and its place. An unknown kind is
// refused before anything is changed, so the old effects stay in force.
void Player_Building::Server_RespChangeBuilding(MSG_RESP_CHANGEBUILDING* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building || !StaticDB::GetBuildInfo(message->baseId)) return;
    GetMainPlayer()->ApplyBuildingAttri(building->id, false);
    building->SetBaseID(message->baseId);
    building->SetLvl(message->level + 1);
    building->StartJob(0);
    // The look follows the base id, so the one bound to the former kind no longer applies.
    building->SetBuildSkinLvlInfo(GetMainPlayer()->GetBuildSkinBindInfo(message->baseId));
    GetMainPlayer()->ApplyBuildingAttri(building->id, true);
    // Level, kind and look must be set by now, since the new picture is made from the building.
    // Without a node there is nothing to replace.
    if (INode* node = nodeOf(building)) GetSelfScene()->ReplaceBuilding(building, node);
    my<Player_HeroPosts>()->_reFlashBuildingBindHeros(building);
    GetMainPlayer()->_reFlashBuildingBindHerosNode(building);
    GetSelfScene()->RefreshSelectedStatus(building);
    if (auto* frame = BuildEvolutionFrame::m_pThis.Shown()) FrameManager::m_pThis->PopFrame(frame, false, true);
    NC::Notify(BuildingButtonsChanged, false);
}

// Three cases: a goblin hut is handed over, a removal that takes time starts a job that
// Server_RespDelBuildingCompleted ends, and with zero seconds the building goes at once.
void Player_Building::Server_RespDelBuilding(MSG_RESP_DELETEBUILDING* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building) return;
    if (building->info->Type == BuildingType_GoblinHut) {
        const bool wasSelected = GetMainPlayer()->GetPickedUp() == building;
        // The hut leaves the player's list but isn't sent through remove, because Player_Npc still
        // works with the same object in the next line.
        GetMainPlayer()->_takeBuilding(building);
        Player_Npc::m_pThis->Server_RespDelBuilding(building);
        if (wasSelected) NC::Notify(BuildingButtonsChanged, false);
    } else if (message->seconds) {
        building->StartJob(message->seconds);
        UpdateBuildingInfo(building, false);
    } else {
        remove(building);
    }
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
}

// Ends a removal that took time. If it yields something and the city isn't being edited, the
// building stays until the gain has been shown; otherwise it goes at once.
void Player_Building::Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building) return;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    building->idle = true;
    if (message->gain && state != State_LayoutEditing && state != State_Editing && nodeOf(building)) {
        INode* node = nodeOf(building);
        if (GetMainPlayer()->GetPickedUp() == building) {
            // The class name in the call picks the base version, even where Player has its own.
            // The selection is dropped now, before the building disappears.
            GetMainPlayer()->PlayerBase::PickUpGameObject(nullptr, false);  // an open chat stays open
            NC::Notify(BuildingButtonsChanged, false);
        }
        ActionPlayer::GetInstance()->PlayCollectAction(node, message->gain);
        // Keeps the id and not the pointer, as the building may be gone when the display ends.
        // DestroyBuilding looks the id up again and does nothing if it isn't found.
        ShowFloatingGain(node, message->gain, {255, 75, 231},
                         [id = building->id] { my<Player_Building>()->DestroyBuilding(id); });
    } else {
        remove(building);
    }
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    // After a gain the building is still in the list here, so DestroyBuilding refreshes these
    // numbers once more.
    ShopFrame::m_pThis->RefreshBuildNum(false);
}

void Player_Building::Server_RespAddBuildingQueue(MSG_RESP_ADDBUILDINGQUEUE* message) {
    // Replaces the count of extra queues, from which Player_BuildingRules::GetOwnBuilders works
    // out the builders.
    GetMainPlayer()->SetBuildingQueueExtra(message->queues);
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
}

void Player_Building::Server_RespRepairBuildComplete(MSG_RESP_REPAIRBUILDCOMPLETE* message) {
    Building* building = GetMainPlayer()->GetBuilding(message->id);
    if (!building) return;
    // The job is set even if the building has no node; only the refreshes after it depend on being
    // in the scene.
    building->StartJob(message->seconds);
    if (!nodeOf(building)) return;
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    UpdateBuildingInfo(building, false);
    StepManager::m_pThis->BuildCompleted(building, false);
}

void Player_Building::Server_RespBuildingShoping(MSG_RESP_BUILDINGSHOPING* message) {
    // A refusal leaves the end of the protection as it was.
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    GetMainPlayer()->SetProtectEndTime(message->seconds);
}

// ---- the city

void Player::ApplyBuildingAttri(int id, bool apply) {
    // The hero altar also moves the limit of heroes. The amount is read from the current level, so
    // false must come before a level change and true after it: from a level with 5 to one with 7
    // heroes, -5 and +7 raise the limit by 2.
    PlayerBase::ApplyBuildingAttri(id, apply);
    const Building* building = GetBuilding(id);
    if (!building || !building->levelInfo || !building->Is(Building_HeroAltar)) return;
    ModifyMaxHeroNum(building->levelInfo->Hero_Max_Number * (apply ? 1 : -1));
    GetSelfScene()->UpdateHeroAltar();
}

// Refreshes the sign that belongs to the building's subtype. Subtypes without a case have none
// here.
static void refreshSign(Building* building) {
    SelfScene* city = GetSelfScene();
    switch (building->info->SubType) {
        case Building_CityCenter:
            return city->UpdateCityCenterTip();
        case Building_HeroAltar:
            return city->UpdateHeroAltar();
        case Building_Barracks:
            city->UpdateBarrackSpace(building);
            return GetMainPlayer()->_initSoldierBuilding();
        case Building_Racing:
            return city->UpdateRacingFight();
        case Building_PropRoom:
            return city->UpdatePropRoomSpace();
        case Building_HeroPost:
            return city->UpdateHeroSiteSpace(building);
        case Building_TrainingCamp:
            city->UpdateTrainingCampHeroSynthesis();
            return city->UpdateTraining();
        case Building_PetHouse:
            return city->UpdatePetHouse();
        case Building_SoulArms:
            return city->UpdateSoulArmsTip();
        case Building_Smithy:
            return city->UpDateSmithyTask();
        case Building_Pandora:
            return city->UpdateBuildPandoraNumber(Player_Pandora::m_pThis->GetLevelSum());
    }
}

// Refreshes what the city shows about a building. The buttons and frames follow only if it is the
// selected one and quiet is false; loops over many buildings pass true.
void Player_Building::UpdateBuildingInfo(Building* building, bool quiet) {
    const u8 type = building->info->Type;
    // The hero camp is told by its base id, not its type, and none of the signs below are
    // refreshed for it.
    if (building->baseId == Base_HeroCamp) {
        GetSelfScene()->UpdateHeroCampBuilding();
    } else {
        if (type == BuildingType_GoblinHut) GetSelfScene()->UpdateGoblinBuildingGainres(building, building->idle);
        if (type == BuildingType_City) refreshSign(building);
        if (type <= BuildingType_Defence && building->freeFinish) GetSelfScene()->UpdateBuildFree(building);
    }
    NC::Notify(NewPlayerBonusChanged);
    if (quiet || GetMainPlayer()->GetPickedUp() != building) return;
    NC::Notify(BuildingButtonsChanged, false);
    BuildUpgradeFrame::m_pThis->ReflashBuildInfo();
    BuildUpgradeFrame::m_pThis->Close(true);
    NC::Notify(RaidResultsChanged);
    BattleReportFrame::m_pThis->RefreshPlunderCoinNum();
    BattleFrame::m_pThis->RefreshPlunderCoin();
    NewPlayerAdditionFrame::m_pThis->RefreshTip();
}

void Player_Building::UpdateBarrackSpace() {
    // Does nothing unless the player is looking at his own city.
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    for (auto [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->Is(Building_Barracks)) GetSelfScene()->UpdateBarrackSpace(building);
    GetMainPlayer()->_initSoldierBuilding();
}

void Player_Building::ReflashAllBuildingTip() {
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    for (auto [id, building] : GetMainPlayer()->GetBuildingList()) {
        // Barracks are handled directly, because refreshSign would also call _initSoldierBuilding
        // once for each of them.
        if (building->Is(Building_Barracks))
            GetSelfScene()->UpdateBarrackSpace(building);
        else
            UpdateBuildingInfo(building, true);
    }
}

void Player_Building::MoveNodeByBuilding(Building* building) {
    // Clears the earlier selection mark first, even if the building turns out to have no node.
    GetSelfScene()->SetSelectedStatus(nullptr, false);
    INode* node = nodeOf(building);
    if (!node) return;
    GetSelfScene()->GetMapLayer()->CameraMoveTo(node->getPositionX(), node->getPositionY(), 0);
    GetMainPlayer()->PickUpGameObject(building, false);
    // The building is selected in any case, but it can be dragged only if the player may move it.
    if (GetMainPlayer()->CheckBuildMove(building)) GetSelfScene()->MoveNode(node);
    NC::Notify(BuildingButtonsChanged, false);
}

// Harmless for an id that has already left the list, which the delayed call in
// Server_RespDelBuildingCompleted relies on.
void Player_Building::DestroyBuilding(int id) {
    Building* building = GetMainPlayer()->GetBuilding(id);
    if (!building) return;
    remove(building);
    ShopFrame::m_pThis->RefreshBuildNum(false);
}

bool Player_Building::IsBuilt(u16 baseId) {
    const Building* building = GetMainPlayer()->GetBuildingByBaseId(baseId);
    // Level 0 is a building whose first construction is still running, so it doesn't count.
    return building && building->level;
}

// Each building moves its own time on first, so that the progress and the gains shown belong to
// the new moment.
void Player_Building::_buildingUpdate(float seconds) {
    for (auto [id, building] : GetMainPlayer()->GetBuildingList()) {
        building->Update(seconds);
        GetSelfScene()->UpdateBuildingProgress(building);
        GetSelfScene()->SetBuildingGainres(building);
    }
}
