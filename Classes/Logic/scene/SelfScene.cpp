/*
 * Runs a city that the player can touch: it sets up the map, turns taps and drags into collecting,
 * selecting, moving or opening a screen, and keeps buildings and their map nodes in step. Init
 * hooks the map's events to this class and has to come first, then LoadMap is called until it
 * returns true. A tap goes from MapTouched to _touchBuilding and _select, while a drag reports
 * through OnMoveBegin, OnNodeMoving and OnMoveEnd, where the owner learns the new cell. Code that
 * swaps or removes a node first cancels a running move and drops the selection, because both refer
 * to the node itself.
 */
#include "Classes/Logic/scene/SelfScene.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/EllipseBase.h"
#include "Classes/Logic/scene/WallNode.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_ProgressEx.h"

namespace act = engine::act;
using engine::Point;

enum E_Sound { Sound_Moved = 7, Sound_Built = 160, Sound_Fits = 172, Sound_DoesNotFit = 175, Sound_Place = 1044 };
static void play(E_Sound sound) { AudioManager::m_pThis->PlayEffect(sound); }

SelfScene::SelfScene(E_Owner owner) : m_ownerKind(owner) {}
SelfScene::~SelfScene() = default;

void SelfScene::InitPlayer() {
    // Any kind not named here, Owner_Editor included, gets the edit player. The rest of the scene
    // works through PlayerBase and doesn't ask again whose city it is.
    m_owner = m_ownerKind == Owner_User        ? static_cast<PlayerBase*>(GetMainPlayer())
              : m_ownerKind == Owner_WorldBoss ? static_cast<PlayerBase*>(GetWorldBossOnePlayer())
              : m_ownerKind == Owner_Alliance  ? static_cast<PlayerBase*>(GetConsortiaPlayer())
                                               : static_cast<PlayerBase*>(GetEditPlayer());
}

// ---- the map

int SelfScene::Init(int id) {
    // A second call changes nothing and ignores its id: it returns the number of pieces found by
    // the first. ChangeMap is the way to another map.
    if (std::exchange(m_initialised, true)) return m_pieces;
    // The call is virtual, so a derived city can choose its own owner. It comes before the events
    // are hooked, because the handlers use m_owner.
    InitPlayer();
    _setMap(id, MapManager::Map_Modifyable, false);
    ModifyableMap* map = GetMap();
    map->events.touch = {this, &SelfScene::MapTouched};
    map->events.touchDown = {this, &SelfScene::_onTouchDown};
    map->events.moveNodeBegin = {this, &SelfScene::OnMoveBegin};
    map->events.moveNodeEnd = {this, &SelfScene::OnMoveEnd};
    map->events.testAddNode = {this, &SelfScene::OnTestAddNodeChanged};
    map->events.nodeMoving = {this, &SelfScene::OnNodeMoving};
    map->events.enter = {this, &SelfScene::OnMapEnter};
    map->events.exit = {this, &SelfScene::OnMapExit};
    if (map->GetMapWidth() > 0) {
        // The factor tells how many windows wide the map appears. With a window of 1000, a map of
        // 4000 and a factor of 2.2 the scale is 0.55, so the map is drawn 2200 wide. The test for
        // a width above 0 keeps the division valid.
        const float near = m_ownerKind == Owner_WorldBoss                    ? 2.5f
                           : GameLogic::m_pThis->GetState() == State_Loading ? 1.6f
                                                                             : 2.2f;
        map->SetZoomScale(engine::Director::instance()->getWinSize().width * near / map->GetMapWidth(), 0);
    }
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2, 0);
    InitDefenseInfo();
    return m_pieces = map->GetMapCount();
}

// Loads a batch per call so that the caller can show progress between calls. The count may pass
// the total: with 12 pieces it goes 5, 10, 15, and the third call returns true. Once all is
// loaded, pieces is left as the caller set it.
bool SelfScene::LoadMap(int& pieces) {
    constexpr int AtOnce = 5;
    if (m_loaded < m_pieces) {
        GetMap()->LoadMap(AtOnce);
        pieces = m_loaded += AtOnce;
    }
    return m_loaded >= m_pieces;
}

// Returns 0 and leaves everything as it is if there is no map yet, the id is unknown or the map is
// already the current one.
int SelfScene::ChangeMap(int id, bool loadAll) {
    ModifyableMap* map = GetMap();
    const MapInfo* info = MapManager::GetInstance()->GetMapInfo(id);
    if (!map || !info || info->id == map->GetMapId()) return 0;
    // A carried node goes back and the selection is settled while the old cells still exist.
    map->MoveNodeCancel();
    _settleSelected();
    // The size has to be read before the change, as the comparison below needs the old one.
    const engine::Size cells = map->GetMapCellSize(0);
    map->ChangeMap(*info, loadAll);
    map->RemoveMapNode();
    map->ShowMapNode();
    // Defence zones are laid out in cells, so they are built again only if the new map has cells
    // of another size. Buildings without a node on the map are passed over.
    if (map->GetMapCellSize(0) != cells) {
        InitDefenseInfo();
        for (const auto& [id, building] : m_owner->GetBuildingList())
            if (INode* node = _nodeOf(building)) AddDefenseInfo(node, building);
    }
    m_pieces = map->GetMapCount();
    // With loadAll the next LoadMap returns true at once. Otherwise the count starts again from 0.
    m_loaded = loadAll ? m_pieces : 0;
    UpdateAllTip();
    return m_pieces;
}

// Drops the scene's own references before the base class clears the rest. It can run before Init,
// hence the tests for m_form and m_owner. m_freeFinish holds plain pointers to buildings, so it
// must not outlast them.
void SelfScene::ResetAll() {
    if (m_form) m_form->removeFromParent();
    if (m_owner) m_owner->PickUpGameObject(nullptr, false);
    SetSelectedStatus(nullptr, false);
    m_walls = nullptr;
    m_freeFinish.clear();
    ClearErrorNode();
    _closePlaceButtons();
    BaseScene::ResetAll();
}

bool SelfScene::_onTouchDown(int, int) {
    NC::Notify(CityMapTouched);
    return true;
}

void SelfScene::OnMapEnter(engine::Node*) {
    SetBuilding78Visible(true);
    // Only the first entry calls Reshow. Later ones just show the sign again.
    if (!std::exchange(m_entered, true)) Reshow();
}

void SelfScene::SetBuilding78Visible(bool visible) {
    constexpr size_t Part = 4;
    const Building* armoury = m_owner ? m_owner->GetBuildingByBaseId(Base_Armoury) : nullptr;
    const std::vector<INode*>* parts = armoury && armoury->node ? armoury->node->GetNodeList() : nullptr;
    // Index 4 needs at least five parts. A node with fewer has no such sign, and nothing happens.
    if (parts && parts->size() > Part) (*parts)[Part]->setVisible(visible);
}

void SelfScene::OnMapExit(engine::Node*) { SetSelectedStatus(nullptr, false); }

// ---- taps

static GameObject* objectOf(const INode* node) { return node ? static_cast<GameObject*>(node->GetData()) : nullptr; }

// Null stands for no map, no building or a building that isn't on the map, so callers need just
// one test. Nodes waiting in m_errorNodes aren't found here; GetErrorNode looks for those.
INode* SelfScene::_nodeOf(Building* building) const {
    return GetMapLayer() && building ? GetMapLayer()->GetNodeByData(building) : nullptr;
}

// Returns true if the tap is used up, even when CheckName refuses and no buttons open. False lets
// MapTouched go on to the object under the finger.
bool SelfScene::_openPlace(int area) {
    constexpr int FestivalNode = 150;
    switch (area) {
        case Place_Battles:
            if (my<Player_Wealth>()->CheckName()) _showPlaceButtons(area);
            return true;
        case Place_Teams:
        case Place_Campaigns:
            _showPlaceButtons(area);
            return true;
        case Place_TaskBoard:
            TaskCollectionFrame::m_pThis->RefreshCollection(0);
            return true;
        case Place_Friendship:
            FrdLoveDialFrame::m_pThis->OnMapDialClick();
            play(Sound_Place);
            return true;
        case Place_Festival: {
            const INode* festival = GetMap()->GetMapNode(FestivalNode);
            // While the festival's node is hidden its area counts as ordinary ground.
            if (!festival || !festival->isVisible()) return false;
            FestivalFrame::m_pThis->Show();
            play(Sound_Place);
            return true;
        }
        default:
            return false;
    }
}

// The order decides who gets the tap: first the open place buttons, which are matched by point,
// then the areas of the map, and last the object that the node carries. Empty ground ends with
// nothing selected.
void SelfScene::MapTouched(int area, int x, int y, INode* node) {
    m_owner->PickUpGameObject(nullptr, false);
    if (_tapPlaceButtons(Point(x, y))) return SetSelectedStatus(nullptr, false);
    if (_openPlace(area)) return;
    SetSelectedStatus(nullptr, false);
    GameObject* object = objectOf(node);
    if (!object) return;
    if (object->type == Object_Building)
        _touchBuilding(node, static_cast<Building*>(object));
    else
        m_owner->PickUpGameObject(object, false);
}

// Callers make sure that the node stands in its proper cell, which is why m_moveValid can start as
// true. OnNodeMoving and OnMoveEnd correct it from then on.
void SelfScene::_select(INode* node, Building* building) {
    m_moveValid = true;
    GetMap()->MoveNodeBegin(node);
    SetSelectedStatus(node, true);
    SetEllipseBase(node, building);
}

void SelfScene::_touchBuilding(INode* node, Building* building) {
    // A tap that collects something ends here, so the building is neither selected nor picked up.
    if (m_owner->GainresBuilding(building, true)) return;
    if (m_owner->CheckBuildMove(building)) {
        if (building->Is(Building_Barracks)) GameAIManager::Instance()->barrackTouched(building);
        _select(node, building);
    } else {
        // A building that can't be moved now is only highlighted, without a move or a range
        // ellipse.
        SetSelectedStatus(node, true);
    }
    m_owner->PickUpGameObject(building, false);
}

// ---- moving

void SelfScene::MoveNode(INode* node) {
    // Ends a move that is still running, so the node starts from its proper cell.
    GetMap()->MoveNodeCancel();
    GameObject* object = objectOf(node);
    if (object && object->type == Object_Building) _select(node, static_cast<Building*>(object));
}

void SelfScene::NodeMoveEnd(bool showDefence) {
    if (!GetMap()) return;
    // OnMoveEnd has no parameter for this, so the member carries the wish through the cancel and
    // then returns to true, the value for ordinary drops.
    m_showsDefence = showDefence;
    GetMap()->MoveNodeCancel();
    m_showsDefence = true;
}

void SelfScene::LetGo(bool showDefence) {
    NodeMoveEnd(showDefence);
    SetSelectedStatus(nullptr, false);
    if (m_owner) m_owner->PickUpGameObject(nullptr, false);
}

// Selecting the node afresh also builds its range ellipse anew. A building that isn't selected is
// left alone.
void SelfScene::RefreshSelectedStatus(Building* building) {
    INode* node = _nodeOf(building);
    if (node && node == m_selected) MoveNode(node);
}

// While a building is carried its defence zone is taken out at the old cell; OnMoveEnd adds it at
// the new one. The node of a wall line is left out here, as _endGroupMove deals with it.
void SelfScene::OnMoveBegin(INode* node) {
    _settleSelected();
    GameObject* object = objectOf(node);
    if (node != m_walls && object && object->type == Object_Building)
        RemoveDefenseInfo(node, static_cast<Building*>(object));
}

// A place without room doesn't stop the drag. It is only heard and noted in m_moveValid.
void SelfScene::OnNodeMoving(INode*, bool valid) {
    play(valid ? Sound_Fits : Sound_DoesNotFit);
    GetMap()->RemoveAreaBase();
    _forgetSelectedPlace();
    m_moveValid = valid;
    m_owner->PickUpGameObject(nullptr, false);
}

// Takes both kinds of call. After a drop with room, or a return to the old place, the owner gets
// the cells and the defence zone is added again. After a drop without room neither happens, and
// the node stays in hand.
void SelfScene::OnMoveEnd(INode* node, bool ended, bool* flag) {
    if (!m_owner) return;
    // The pending mark counts for one call: that call only clears the highlight, and the next is
    // handled in full.
    if (std::exchange(m_wallEndPending, false)) return SetSelectedStatus(node, false);
    if (node == m_walls) {
        // A line dropped where it has no room stays in hand. A drop with room passes true to
        // _endGroupMove; the end of the selection passes false, whatever the flag says.
        if (!*flag && !ended) return;
        _endGroupMove(*flag && !ended);
        *flag = false;
        return;
    }
    GameObject* object = objectOf(node);
    if (!ended) m_owner->PickUpGameObject(object, false);
    if (*flag && object && object->type == Object_Building) {
        m_owner->MoveEndGameObject(object, u16(node->cellX), u16(node->cellY));
        AddDefenseInfo(node, static_cast<Building*>(object));
        // NodeMoveEnd(false) skips the zone and the dust, but the cells above are still reported.
        if (m_showsDefence) {
            ShowDefenseView(2, true);
            PlayMoveEndAction(node);
        }
    }
    // After a drop the building remains selected and can be dragged on, so its highlight and
    // ellipse stay.
    if (!ended) {
        m_moveValid = *flag;
        return;
    }
    SetSelectedStatus(node, false);
    GetMap()->SetAdditionalBase(node, nullptr);
}

void SelfScene::SetEllipseBase(INode* node, Building* building) {
    EllipseBase* ellipse = building ? EllipseBase::GetEllipseBase(building, m_owner) : nullptr;
    GetMap()->SetAdditionalBase(node, ellipse);
    if (!ellipse) return;
    // The ellipse has a scale of its own, so it is read first and used as the end of the
    // animation. At a scale of 1.5 it starts at 1.35 and grows back within 0.06 seconds.
    const float full = ellipse->getScale();
    ellipse->setScale(full * 0.9f);
    ellipse->runAction(act::scaleTo(0.06f, full));
}

// ---- buildings

INode* SelfScene::_makeNode(Building* building) {
    INode* node = NodeManager::GetInstance()->GetNode(building->baseId, building->GetNodeLvl());
    if (node) node->Play(0);
    return node;
}

static bool isBuiltAtOnce(Building* building) {
    // A building of level 0 has no finished level yet, so the time of level 1 counts.
    const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(building->baseId, std::max<u8>(building->level, 1));
    if (!level || !building->info) return false;
    // Buildings of the alliance take the plain time. For others the city's privilege is applied
    // first, and a result of 0 means built at once.
    const bool isAlliances = StaticDB::IsConsortiaHomes(building->info->Type, building->info->SubType);
    return (isAlliances
                ? level->Upgrade_Time
                : i32(StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, level->Upgrade_Time))) == 0;
}

// The node either lands on its cells and gets its zone and bar, or is kept in m_errorNodes.
// Without a map or a node for this kind and level nothing is added.
void SelfScene::AddBuilding(Building* building, bool isNew) {
    INode* node = GetMap() && building ? _makeNode(building) : nullptr;
    if (!node) return;
    if (GetMap()->AddNodeToCell(0, building->x, building->y, node, building)) {
        AddDefenseInfo(node, building);
        UpdateBuildingProgress(building);
        if (isNew && isBuiltAtOnce(building)) PlayUpdateAction(node);
        return;
    }
    // The building has no free place, and waits for the layout editor to find one.
    node->cellX = node->cellY = 0;
    // The node carries its building so that GetErrorNode and RemoveBuilding can find it. The
    // building's own pointer is cleared, so the code for signs passes it over.
    node->SetData(building);
    building->node = nullptr;
    m_errorNodes.push_back(node);
}

INode* SelfScene::GetErrorNode(Building* building) const {
    const auto found = std::ranges::find(m_errorNodes, static_cast<NodeData*>(building), &INode::GetData);
    return found == m_errorNodes.end() ? nullptr : found->get();
}

// Handles a building on the map as well as one still waiting for a place. A wall leaves its
// selected line first, so the line doesn't keep a node that is about to go.
void SelfScene::RemoveBuilding(Building* building) {
    LetGoOfLine(building);
    std::erase_if(m_errorNodes, [=](const auto& node) { return node->GetData() == building; });
    INode* node = _nodeOf(building);
    if (!node) return;
    // A node that stands where it can't stay goes back first.
    if (node == GetMap()->GetMovingNode()) GetMap()->MoveNodeCancel();
    if (node == m_selected) SetSelectedStatus(nullptr, false);
    // The zone is removed while the node still stands in its cell.
    RemoveDefenseInfo(node, building);
    if (m_freeFinish.erase(building->id)) building->freeFinish = false;  // a moved one shows its bubble anew
    GetMap()->RemoveNode(node);
}

void SelfScene::ClearBuildings() {
    if (!m_owner) return;
    for (const auto& [id, building] : m_owner->GetBuildingList()) RemoveBuilding(building);
}

void SelfScene::ReplaceBuilding(Building* building, INode* old) {
    // A wall in the selected line takes the way round: ReplaceBatchBuilding cancels the move,
    // calls back here and then selects the line again.
    if (_isInLine(old)) return ReplaceBatchBuilding({building});
    INode* node = _makeNode(building);
    if (!node || !old) return;
    // Keeps the old node alive after it leaves the map, because its signs are moved over further
    // down.
    const engine::Ptr<INode> keep = old;
    const bool wasSelected = old == m_selected;
    if (wasSelected) SetSelectedStatus(nullptr, false);
    // A node that stands where it can't stay goes back first.
    if (old == GetMap()->GetMovingNode()) GetMap()->MoveNodeCancel();
    // Read after the cancel, so these are the cells the node returned to and not those under the
    // finger. A negative status counts as 0, which _makeNode has already played.
    const int status = std::max(old->statusId, 0), area = old->cellLayer, x = old->cellX, y = old->cellY;
    RemoveSpecialWall(old);
    GetMap()->RemoveNode(old);
    GetMap()->AddNodeToCell(area, x, y, node, building);
    if (status) node->Play(status);
    if (building->IsWall()) PlayWallStatus(node, status);
    for (int tag : {Bubble_Progress, Bubble_Collect, Bubble_Full}) {
        // The pointer holds the sign between leaving one node and joining the next.
        const engine::Ptr<engine::Node> sign = old->getChildByTag(tag);
        if (!sign) continue;
        old->RemoveTip(sign);
        node->AddTip(sign);
    }
    // The sign for a free finish isn't among those moved above; it is made anew on the new node.
    if (building->freeFinish) UpdateBuildFree(building);
    if (wasSelected) _select(node, building);
    PlayUpdateAction(node);
    _refreshKind(building);
    play(Sound_Built);
}

// SubType is compared only for city buildings. Besides ReplaceBuilding, the two methods for free
// finishing call this after they change freeFinish, so the kind's own sign can react to it.
void SelfScene::_refreshKind(Building* building) {
    if (!building->info || building->info->Type != BuildingType_City) return;
    switch (building->info->SubType) {
        case Building_CityCenter:
            return UpdateCityCenterTip();
        case Building_HeroAltar:
            return UpdateHeroAltar();
        case Building_PetHouse:
            return UpdatePetHouse();
        case Building_SoulArms:
            return UpdateSoulArmsTip();
        case Building_HeroCamp:
            return UpdateHeroCampBuilding();
        case Building_Smithy:
            return UpDateSmithyTask();
        case Building_TrainingCamp:
            return UpdateTrainingCampHeroSynthesis();
        default:
            return;
    }
}

// Keeps the walls of a selected line together.
void SelfScene::ReplaceBatchBuilding(const std::vector<Building*>& buildings) {
    INode* const middle = m_walls ? static_cast<INode*>(m_reselect) : nullptr;
    // The building is remembered and not its node, since the loop may replace that very node.
    // Without a selected line this is null and the last step does nothing.
    Building* const wall = middle ? static_cast<Building*>(middle->GetData()) : nullptr;
    GetMap()->MoveNodeCancel();
    for (Building* building : buildings)
        if (INode* node = _nodeOf(building)) ReplaceBuilding(building, node);
    if (INode* node = _nodeOf(wall)) {
        MoveNode(node);
        SelectAllWall();
    }
}

// Here the building's cell is the truth and the node follows, the reverse of OnMoveEnd. False
// means either no node or no room.
bool SelfScene::ReplaceNode(Building* building) {
    INode* node = _nodeOf(building);
    if (!node) return false;
    SetSelectedStatus(nullptr, false);
    RemoveDefenseInfo(node, building);
    const bool hasRoom = GetMap()->ReplaceNode(node, building->x, building->y);
    AddDefenseInfo(node, building);
    return hasRoom;
}

void SelfScene::_relevelSoldier(INode* node) {
    const int id = NodeOfSoldier(m_soldier);
    const std::vector<INode*>* parts = node->GetNodeList();
    if (parts && parts->size() > 1) node = (*parts)[1];  // for a mounted soldier, the rider
    // Nodes of other soldiers are passed over. The visit hands over just the node, so the kind and
    // level come from the members that UpdateSoldierLevel sets.
    if (node->GetNodeInfo() && node->GetNodeInfo()->nodeId == id)
        NodeManager::GetInstance()->UpdateNodeLevel(node, id, m_soldierLevel);
}

void SelfScene::UpdateSoldierLevel(int soldier, u8 level) {
    if (!GetMap()) return;
    m_soldier = u16(soldier);
    m_soldierLevel = level;
    GetMap()->ForeachNode({this, &SelfScene::_relevelSoldier});
}

// ---- effects

void SelfScene::_playOnce(INode* effect, int layer) {
    // The handler is set before the effect starts, and takes it off the map when it stops.
    effect->SetPlayStopEvent({this, &SelfScene::_removeFromMap});
    effect->Play(0, 0, false);
    GetMap()->AddNode(effect, nullptr, layer, 0, 0);
}

void SelfScene::PlayUpdateAction(INode* node) {
    constexpr int BuiltEffect = 20157;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const NodeInfo* info = node->GetNodeInfo();
    if ((state != State_HomeCity && state != State_AllianceDomain) || !info) return;
    const int size = info->outerWidth ? info->outerWidth : info->baseWidth;
    // Widths up to 2 take the first size of the effect, 3 and 4 the second, and larger ones the
    // third.
    INode* effect = NodeManager::GetInstance()->GetNode(BuiltEffect, size <= 2 ? 1 : size <= 4 ? 2 : 3);
    if (!effect) return;
    const Point cell = GetMap()->GetMapPositionByCell(node->cellLayer, node->cellX, node->cellY, false);
    // Moves the effect down by half a cell for each cell of width: at width 4 and half height 20,
    // y 500 becomes 420.
    effect->setPosition(cell - Point(0, size * GetMap()->GetAreaInfo(0).halfCellHeight()));
    _playOnce(effect, NormalMap::Layer_Upper);
}

void SelfScene::PlayMoveEndAction(INode* node) {
    constexpr int Dust = 1084;
    const NodeInfo* info = node->GetNodeInfo();
    if (!info) return;
    const int size = info->outerWidth ? info->outerWidth : info->baseWidth;
    const Point cell = GetMap()->GetMapPositionByCell(node->cellLayer, node->cellX, node->cellY, false);
    // Wider buildings raise more dust: width 3 gives three puffs at the same point, which differ
    // by their random turn. Each has a depth one below the building's. If no dust can be made, the
    // highlight and the sound still follow.
    for (int i = 0; i < size; ++i) {
        INode* dust = NodeManager::GetInstance()->GetNode(Dust, size > 2 ? 2 : 1);
        if (!dust) break;
        dust->setPosition(cell - Point(0, size * GetMap()->GetAreaInfo(0).halfCellHeight()));
        dust->setRotation(rand() % 360);
        dust->depth = node->depth - 1;
        _playOnce(dust, NormalMap::Keep);
    }
    PlaySelectedAction(node);
    play(Sound_Moved);
}

// ---- countdown bars

void SelfScene::CreateHpProgress(INode* node, float total, float elapsed) {
    if (!node || node->getChildByTag(Bubble_Revival)) return;
    // A bar is half a cell wide but not narrower than 166: a cell of 400 gives 200, one of 300
    // gives 166.
    const int cellWidth = GetMap()->GetAreaInfo(0).cellWidth, width = cellWidth < 334 ? 166 : cellWidth / 2;
    Bubble::MakeBar(node, Bubble_Revival, width, "ui/res/pro3/pro_hero.png");
    // The bar fills with the time that has passed and the text shows what is left: 45.5 of 60
    // seconds fill it to 45 and leave 14. The lower limit of 0 matters because the text takes an
    // unsigned number.
    Bubble::FillBar(node, Bubble_Revival, int(total), int(elapsed),
                    FormateTime(u32(std::max(total - elapsed, 0.f)), Time_Seconds, true));
}

void SelfScene::ModifyHpProgress(INode* node, float seconds) {
    const D_ProgressEx* bar = node ? Bubble::BarOf(node, Bubble_Revival) : nullptr;
    if (!bar) return;
    // The bar itself stores the time passed. Fractions are cut off, so a call with 0.9 adds
    // nothing, and the sum stops at the total: 58 and 5 of 60 give 60, with 0 left.
    const int total = bar->GetMaximum(), elapsed = std::min(bar->GetCurrentValue() + int(seconds), total);
    Bubble::FillBar(node, Bubble_Revival, total, elapsed, FormateTime(total - elapsed, Time_Seconds, true));
}

void SelfScene::RemoveHpProgress(INode* node) {
    if (node) Bubble::RemoveBar(node, Bubble_Revival);
}
