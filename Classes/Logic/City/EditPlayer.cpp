/*
 * Runs the layout editor on copies of the city's buildings, which share their ids with the
 * originals. Edits change the copies only; saving keeps the layout on the device and, once each
 * movable building has a place, sends it to the server. Sent layouts wait in m_sent for their
 * answers, an accepted one becomes m_confirmed, and _updateCity carries that over to the real
 * city. Leaving normally waits for the answer, and m_sent outlives the editor for answers that
 * come later. In State_Editing the same editor serves the holy fire, whose requests aren't queued.
 */
#include "Classes/Logic/City/EditPlayer.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/FloatingGain.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/Main/EditFrame.h"
#include "localdata/UserLocalData.h"

static const AtResume s_resume(1338, [] { GetEditPlayer()->Resume(); });
// ResetAll also empties m_sent and m_confirmed, so no layout from before the login is sent again
// or applied.
static const AtLogin s_forget([] { GetEditPlayer()->ResetAll(); });

EditScene* EditPlayer::_scene() const { return SceneManager::GetInstance()->GetEditScene(); }
bool EditPlayer::IsRemoving() const { return EditFrame::m_pThis->IsRemoving(); }

void EditPlayer::_refreshScreen() {
    if (auto* screen = EditFrame::m_pThis.Shown()) screen->Refresh();
}

void EditPlayer::ResetAll() {
    if (_scene()) _scene()->ResetAll();
    PlayerBase::ResetAll();
    m_modified = m_leaving = false;
    m_selectedKind = 0;
    m_order.clear();
    m_sent.clear();
    m_confirmed.clear();
}

void EditPlayer::Update(float seconds) {
    for (const auto& [id, building] : GetBuildingList()) {
        building->Update(seconds);
        if (!IsMovable(*building) && _scene()) _scene()->UpdateBuildingProgress(building);
    }
}

void EditPlayer::PickUpGameObject(GameObject* object, bool group) {
    PlayerBase::PickUpGameObject(object, group);
    if (auto* fire = HolyFireSecondVistFrame::m_pThis.Shown())
        fire->SetSelBuilding(object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr);
    if (auto* screen = EditFrame::m_pThis.Shown()) screen->RefreshTipBtn(true);
}

void EditPlayer::MoveNodeByBuilding(Building& building) {
    INode* node = building.node;
    if (!_scene() || !node) return;
    _scene()->SetSelectedStatus(nullptr, false);
    _scene()->GetMap()->CameraMoveTo(int(node->getPositionX()), int(node->getPositionY()), 0);
    PickUpGameObject(&building, false);
    if (CheckBuildMove(&building)) _scene()->MoveNode(node);
}

void EditPlayer::MoveEndGameObject(GameObject* object, u16 x, u16 y) {
    // A building put back where it stood doesn't count as a change, so the layout needn't be saved
    // for it.
    if (object->x == x && object->y == y) return;
    object->SetPos(x, y);
    if (auto* fire = HolyFireSecondVistFrame::m_pThis.Shown())
        fire->RefreshBuildHeroPos(static_cast<Building*>(object));
    SetBuildingModifyFlag(true);
}

void EditPlayer::SetBuildingModifyFlag(bool modified) {
    m_modified = modified;
    _refreshScreen();
}

// ---- the copy

bool EditPlayer::IsMovable(const Building& building) {
    // A building without a table entry counts as fixed, so callers may use info after this check.
    return building.info && building.info->Type != BuildingType_Obstacle;
}

int EditPlayer::GetCanMoveBuildingCount() {
    return int(std::ranges::count_if(GetBuildingList(), [](const auto& entry) { return IsMovable(*entry.second); }));
}

// Only the clearing of obstacles goes on in the copy; other jobs aren't shown.
void EditPlayer::CopyBuilding(const Building& original, int x, int y) {
    auto* building = GameObjectManager::m_pThis->Create<Building>(original.baseId);
    if (!building) return;
    // The shared id links the copy to its original: layouts, server answers and _updateCity all go
    // by it.
    building->id = original.id;
    building->SetPos(u16(x), u16(y));
    // A building under construction for the first time has level 0, but its copy is shown at level
    // 1.
    building->SetLvl(std::max<u8>(original.level, 1));
    if (!IsMovable(original) && !original.idle) building->StartJob(int(original.spareTime));
    building->SetBuildSkinLvlInfo(GetMainPlayer()->GetBuildSkinBindInfo(original.baseId));
    // A copy that the list doesn't accept has no other owner and is destroyed here.
    if (!_addBuilding(building, true)) GameObjectManager::m_pThis->DestoryObject(building);
}

static BuildingPosInfo placeOf(const Building& building) {
    return {.heroIds = {}, .key = building.id, .type = building.baseId, .x = building.x, .y = building.y};
}

// ---- buildings that wait for a place

// The order of the shop's groups: the city, towers, walls, totems, and the rest.
static int sortId(const BuildingNode& kind) {
    const T_BuildInfo* info = StaticDB::GetBuildInfo(kind.baseId);
    constexpr int Groups[] = {1000, 2000, 5000, 6000, 4000};
    // The type picks the group, except that walls get their own: a wall with base id 34 sorts at
    // 3034, between a tower with id 8 at 2008 and a trap with id 76 at 4076. The entry must exist,
    // which the IsMovable check in GetWaitingBuildings ensures.
    const int group = info->IsWall() ? 3000 : info->Type < std::size(Groups) ? Groups[info->Type] : 0;
    return group + kind.baseId % 1000;
}

// In the layout editor, a kind that is taken off the map joins the end.
std::vector<BuildingNode> EditPlayer::GetWaitingBuildings() {
    std::map<int, BuildingNode> kinds;
    for (const auto& [id, building] : GetBuildingList()) {
        // A building without a node isn't on the map and therefore waits for a place.
        if (building->node || !IsMovable(*building)) continue;
        BuildingNode kind{building->baseId, building->level, {}};
        // The first building of a kind creates the entry; the others only join its list.
        kinds.try_emplace(kind.key(), kind).first->second.buildings.push_back(building);
    }
    std::vector<BuildingNode> sorted;
    for (auto& [key, kind] : kinds) sorted.push_back(std::move(kind));
    std::ranges::stable_sort(sorted, {}, sortId);
    if (GetKind() == Player_WorldBoss) return sorted;
    const auto place = [&](const BuildingNode& kind) {
        // A kind missing from m_order gets the position past the end. With A and C in m_order and
        // A, B and C waiting, the places are 0, 2 and 1, so the result is A, C, B. Several new
        // kinds share that last position and keep the order of sortId, because the sort is stable.
        return std::ranges::find(m_order, kind.key()) - m_order.begin();
    };
    std::ranges::stable_sort(sorted, {}, place);
    // Written anew from the waiting kinds only, so a kind whose buildings are all placed loses its
    // position and joins the end if it comes back.
    m_order.clear();
    for (const BuildingNode& kind : sorted) m_order.push_back(kind.key());
    return sorted;
}

void EditPlayer::SelectKind(int key) {
    m_selectedKind = key;
    _refreshScreen();
}

// After the last building of a kind was placed, the next kind is selected.
void EditPlayer::AddBuilding(int key, int x, int y) {
    const std::vector<BuildingNode> kinds = GetWaitingBuildings();
    const auto kind = std::ranges::find(kinds, key, &BuildingNode::key);
    // The kind may have run out since it was selected; then the selection is cleared.
    if (kind == kinds.end()) return SelectKind(0);
    _scene()->TestAddNode(kind->buildings.front(), x, y);
    // The list was made before the placing, so a size of 1 means that none of this kind is left
    // now.
    if (kind->buildings.size() == 1) {
        // The choice wraps from the last kind to the first. If that leads back to the same kind,
        // nothing else waits and the selection becomes 0.
        const auto next = kind + 1 != kinds.end() ? kind + 1 : kinds.begin();
        m_selectedKind = next == kind || IsRemoving() ? 0 : next->key();
    }
    SetBuildingModifyFlag(true);
}

// Nothing is picked up any more, and the buttons for it are gone at once.
void EditPlayer::_letGo() {
    PickUpGameObject(nullptr, false);
    _scene()->NodeMoveEnd(false);
    if (auto* screen = EditFrame::m_pThis.Shown()) screen->RefreshTipBtn(false);
}

void EditPlayer::_takeAway(Building& building) {
    _takenAway(building);
    _scene()->RemoveBuilding(&building);
}

void EditPlayer::RemoveBuilding(Building* building) {
    const bool isGroup = IsGroupPickedUp();
    std::vector<Building*> taken{building};
    // The group has to be read before _letGo, which ends the picking up.
    if (isGroup) taken = _scene()->GetWallArray();
    _letGo();
    for (Building* each : taken)
        if (each && IsMovable(*each)) _takeAway(*each);
    // After a whole group was removed, the waiting list starts again in the order of sortId.
    if (isGroup) m_order.clear();
    SetBuildingModifyFlag(true);
}

void EditPlayer::RemoveAllBuilding() {
    if (!_scene()) return;
    _letGo();
    for (const auto& [id, building] : GetBuildingList())
        if (IsMovable(*building)) _takeAway(*building);
    m_order.clear();
    SelectKind(0);
    SetBuildingModifyFlag(true);
}

// ---- layouts

static BuildingLayout layoutOf(PlayerBase& player) {
    BuildingLayout layout;
    for (const auto& [id, building] : player.GetBuildingList())
        if (EditPlayer::IsMovable(*building) && building->node) layout[id] = placeOf(*building);
    return layout;
}

BuildingLayout EditPlayer::_layout() { return layoutOf(*this); }

// A tower can replace any other tower, because it may have been changed into another kind since.
static bool takesPlaceOf(const Building& building, int baseId) {
    const auto isTower = [](const T_BuildInfo* info) {
        // Walls are excluded: they fit only a place saved for the same base id.
        return info && info->Type == BuildingType_Defence && info->SubType != Defence_Wall && info->SubType <= 5;
    };
    return building.baseId == baseId || (isTower(building.info) && isTower(StaticDB::GetBuildInfo(u16(baseId))));
}

// Buildings that the layout lacks, or whose places are taken, wait for new places.
void EditPlayer::_applyLayout(const BuildingLayout& layout) {
    if (!_scene()) return;
    PickUpGameObject(nullptr, false);
    _scene()->NodeMoveEnd(false);
    m_selectedKind = 0;
    std::vector<Building*> movable;
    for (const auto& [id, building] : GetBuildingList())
        if (IsMovable(*building)) movable.push_back(building);
    // All buildings are taken away before the first is put back. Otherwise two that swap places
    // would each find the other in the way.
    for (Building* building : movable) _takeAway(*building);
    for (Building* building : movable) {
        const auto place = layout.find(building->id);
        if (place == layout.end() || !takesPlaceOf(*building, place->second.type)) continue;
        // A coordinate below 1 means that the layout holds no real place for the building.
        if (place->second.x < 1 || place->second.y < 1) continue;
        building->SetPos(u16(place->second.x), u16(place->second.y));
        _scene()->AddBuilding(building, false);
    }
    _scene()->ClearErrorNode();
    m_order.clear();
    // A layout that places everything counts as unmodified, while leftovers mark it as modified.
    // The call also fills m_order again, which was just emptied.
    SetBuildingModifyFlag(!GetWaitingBuildings().empty());
}

// The answer to the last change may have been lost: then the device's number is older than the city. Buildings are also
// moved outside the editor: then the device's layout is older. Its file waits for the next save, because a device
// without one is offered the layouts of the player's other device.
int EditPlayer::KeepCity() {
    UserLocalData& device = *UserLocalData::s_pInstance;
    const BuildingLayout city = layoutOf(*GetMainPlayer());
    const int kept = device.GetHomeLayoutIndex();
    // The device's own number is tried first, so it wins when several layouts equal the city. Only
    // when none matches is that slot overwritten.
    for (int index : {kept, 0, 1, 2})
        if (const BuildingLayout* layout = device.GetLayout(ULD_HOME_LAYOUT, index); layout && *layout == city)
            return index;
    device.UpdateLayout(ULD_HOME_LAYOUT, kept, city);
    return kept;
}

bool EditPlayer::LoadHomeLayout(int index) {
    const BuildingLayout* layout = UserLocalData::s_pInstance->GetLayout(ULD_HOME_LAYOUT, index);
    if (!layout) return false;
    _applyLayout(*layout);
    return true;
}

bool EditPlayer::SwitchToHomeLayout(int index) {
    constexpr int Layouts = 3;
    UserLocalData& store = *UserLocalData::s_pInstance;
    if (index < 0 || index >= Layouts || IsSaving()) return false;
    // Has to run before m_shown changes, because it saves into the slot that m_shown names.
    if (m_modified) SaveCurHomeLayout();
    // An empty slot starts as a copy of what is on the map now, so the load below finds a layout.
    if (!store.GetLayout(ULD_HOME_LAYOUT, index)) store.UpdateLayout(ULD_HOME_LAYOUT, index, _layout());
    store.FlushData(ULD_HOME_LAYOUT);
    m_shown = index;
    return LoadHomeLayout(index);
}

// The device also keeps unfinished layouts.
bool EditPlayer::SaveHomeLayout(int index) {
    const BuildingLayout layout = _layout();
    // An empty map never replaces a stored layout.
    if (layout.empty()) return false;
    if (GameLogic::m_pThis->GetState() == State_LayoutEditing) {
        if (!UserLocalData::s_pInstance->UpdateLayout(ULD_HOME_LAYOUT, index, layout)) return false;
        UserLocalData::s_pInstance->FlushData(ULD_HOME_LAYOUT);
    }
    // The result tells whether a request was made, not whether the device kept the layout. With 50
    // of 52 buildings placed, the layout may be stored, but it isn't sent and the result is false.
    if (int(layout.size()) != GetCanMoveBuildingCount()) return false;
    _request(layout, index);
    return true;
}

bool EditPlayer::SaveCurHomeLayout() {
    if (!_scene()) return false;
    // A move still under way ends first, so that the layout is read from settled places.
    _scene()->NodeMoveEnd(false);
    const bool isSent = SaveHomeLayout(m_shown);
    // An unfinished layout stays marked as modified, even if the device has kept it.
    SetBuildingModifyFlag(!isSent);
    return isSent;
}

void EditPlayer::_request(const BuildingLayout& layout, int index) {
    const bool isFire = GameLogic::m_pThis->GetState() == State_Editing;
    if (!isFire && !m_sent.empty() && m_sent.back().layout == layout) {  // it is on its way already
        // The same layout isn't sent twice; only the slot that its answer will confirm changes. If
        // it was sent for slot 0 and is then saved to slot 2, one request remains, now with index
        // 2. Comparing with the last request is enough, because that one decides the final state.
        m_sent.back().index = index;
        return;
    }
    RequestHomeLayout(layout, isFire);
    if (isFire)
        Player_HolyFire::m_pThis->Arrange(layout);
    else
        m_sent.push_back({layout, index});
}

// The answer may be lost: the last layout is sent again.
void EditPlayer::Resume() {
    if (m_sent.empty()) return;
    // The queue is emptied before sending. If the last entry stayed in it, _request would take the
    // layout as being on its way and send nothing. Older entries can go, since the last layout
    // replaces them.
    const Sent last = std::exchange(m_sent, {}).back();
    _request(last.layout, last.index);
}

// A device that has no layouts yet is offered those of the player's other one, so nothing is written without need.
static void keepIndex(int index) {
    UserLocalData& device = *UserLocalData::s_pInstance;
    if (device.GetHomeLayoutIndex() == index) return;
    device.SetHomeLayoutIndex(index);
    device.FlushData(ULD_HOME_LAYOUT);
}

void EditPlayer::Server_RespChangeBuildingPos(MSG_RESP_CHANGEBUILDINGPOS* message) {
    constexpr int Refused = 34283;
    if (m_sent.empty()) return;
    // Answers are matched by order alone: each one belongs to the oldest request still waiting.
    const Sent sent = std::move(m_sent.front());
    m_sent.pop_front();
    const bool isLeft = GameLogic::m_pThis->GetState() != State_LayoutEditing;
    if (!message->result) {
        // A result of 0 means accepted. Only then do the layout to apply and the device's number
        // change.
        m_confirmed = sent.layout;
        keepIndex(sent.index);
    }
    // When the editor is already closed, the answer goes straight to the city, and a refusal shows
    // no message.
    if (isLeft) return _updateCity();
    if (message->result) ShowMsg(Refused);
    // The order of the two checks matters: m_leaving is cleared only when no save is pending, so
    // the last answer decides whether the editor closes.
    if (IsSaving() || !std::exchange(m_leaving, false)) return;
    if (!message->result) return _leaveSaved();
    // After a refusal the player is back in the editor and is asked whether to leave anyway.
    EditFrame::m_pThis->ShowFrame();
    AlertFrame::m_pThis->Show(Alert_LeaveEditor, true);
}

// ---- leaving

void EditPlayer::ExitEditMode() {
    if (m_leaving) return AlertFrame::m_pThis->Show(Alert_LeaveEditor, true);  // the answer is late, or lost
    // If the layout was sent, the editor stays open until Server_RespChangeBuildingPos closes it.
    // If not, the player has to decide at once.
    m_leaving = SaveCurHomeLayout();
    if (!m_leaving) AlertFrame::m_pThis->Show(Alert_LeaveEditor, true);
}

// Leaves without saving: the city gets the last confirmed layout, if there is one.
void EditPlayer::DoExitEditMode() { _leave(); }

// Whoever came from the friendship dial, to copy a friend's layout, is back in his city.
void EditPlayer::_leaveSaved() {
    // Asked before _leave, which changes the stack of frames.
    const bool cameFromDial = FrameManager::m_pThis->GetFrameIndex(FrdLoveDialFrame::m_pThis.existing()) >= 0;
    _leave();
    if (!cameFromDial) return;
    FrameManager::m_pThis->PopToMain();
    ModifyableMap* map = GetSelfScene()->GetMap();
    map->CameraMoveTo(int(map->GetMapWidth()) / 2, int(map->GetMapHeight()) / 2, 1);
}

void EditPlayer::_leave() {
    // Comes before ResetAll, which clears the m_confirmed that this reads.
    _updateCity();
    FrameManager::m_pThis->PopFrame(EditFrame::m_pThis, true, true);  // also closes the windows over the editor
    std::deque<Sent> sent = std::move(m_sent);                        // kept, because their answers are still to come
    ResetAll();
    // Put back after ResetAll, which would otherwise have emptied the queue.
    m_sent = std::move(sent);
    SceneManager::GetInstance()->DeleteEditScene();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
}

void EditPlayer::MovedInCity(const Building& building) {
    const auto follow = [&](BuildingLayout& layout) {
        if (const auto place = layout.find(building.id); place != layout.end()) place->second = placeOf(building);
    };
    // A building moved in the city after a save must also move in the layouts that are still to be
    // applied. Otherwise a late answer would bring it back: saved at 10, 10 and then moved to 14,
    // 10, it would jump to 10, 10 again.
    std::ranges::for_each(m_sent, follow, &Sent::layout);
    follow(m_confirmed);
}

// The stage may end while some buildings wait for a place: those stay where they were.
void EditPlayer::RequsetFireChangeBuildingPos() {
    if (_scene() && GameLogic::m_pThis->GetState() == State_Editing) _request(_layout(), m_shown);
}

// Unlike _leave, this applies nothing to the city before the editor's state is dropped.
void EditPlayer::ExitHolyEditMode() {
    FrameManager::m_pThis->PopFrame(EditFrame::m_pThis, true, true);
    ResetAll();
    SceneManager::GetInstance()->DeleteEditScene();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    HolyFireFrame::m_pThis->ShowAgain();
}

// Only buildings that have moved, or had no place, are placed anew, all in one frame.
void EditPlayer::_updateCity() {
    Player* player = my<Player>();
    SelfScene* city = GetSelfScene();
    std::vector<Building*> moved;
    for (const auto& [id, building] : player->GetBuildingList()) {
        const auto place = m_confirmed.find(id);
        if (!IsMovable(*building) || place == m_confirmed.end()) continue;
        if (!building->node || building->x != place->second.x || building->y != place->second.y)
            moved.push_back(building);
    }
    if (moved.empty()) return;
    player->PickUpGameObject(nullptr, false);
    city->NodeMoveEnd(false);
    // As in _applyLayout, all are removed first, so that buildings can exchange places.
    for (Building* building : moved) city->RemoveBuilding(building);
    for (Building* building : moved) {
        // The id is known to be in m_confirmed, because only buildings found there were collected
        // above; the brackets therefore add no entry.
        building->SetPos(u16(m_confirmed[building->id].x), u16(m_confirmed[building->id].y));
        player->_showBuilding(building);
        player->UpdateBuildingInfo(building, true);
    }
}

// ---- obstacles are cleared while the editor is open

void EditPlayer::Server_RespDelBuilding(MSG_RESP_DELETEBUILDING* message) {
    Building* building = GetBuilding(int(message->id));
    // With a time given, the clearing has only begun. With 0 seconds it is already done and takes
    // the path of a finished job, with a gain of 0 and so without an animation.
    if (building && message->seconds) return building->StartJob(message->seconds);
    MSG_RESP_DELBUILDCOMPLETE gone{};
    gone.id = message->id;
    Server_RespDelBuildingCompleted(&gone);
}

void EditPlayer::Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE* message) {
    Building* building = GetBuilding(int(message->id));
    if (!building) return;
    building->idle = true;
    // The selection is dropped first, so that it doesn't keep pointing to a building about to be
    // destroyed.
    if (GetPickedUp() == building) PickUpGameObject(nullptr, false);
    INode* node = _scene() ? building->node : nullptr;
    // Without a gain or a node there is nothing to animate, and the building goes at once.
    if (!message->gain || !node) return _destroy(building->id);
    ActionPlayer::GetInstance()->PlayCollectAction(node, message->gain);
    // The building stays until the callback runs, because the animation uses its node. The
    // callback holds the id instead of the pointer, since the editor may have been reset by then;
    // _destroy looks the id up again and does nothing if it is gone.
    ShowFloatingGain(node, message->gain, {255, 69, 231}, [id = building->id] { GetEditPlayer()->_destroy(id); });
}

void EditPlayer::_destroy(int id) {
    Building* building = GetBuilding(id);
    if (!building) return;
    if (_scene()) _scene()->RemoveBuilding(building);
    _removeBuilding(building);
}
