/*
 * Lets the player rearrange a copy of the city by taps, by dragging and by drawing walls in lines.
 * MapTouched turns a tap into selecting, placing or removing; TestAddNode puts a building on the
 * map or keeps it as pending until OnMoveEnd finds it a place or NodeMoveEnd drops it. For a line,
 * ShowWallButton sets the anchor and the arrows, OnTouchDown starts drawing on an arrow,
 * OnTouchMove shows waiting walls as a preview, and OnTouchUp hands them to the editor or
 * _dropLine gives them up.
 */
#include "Classes/Logic/scene/EditScene.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "map/NodeManager.h"

using engine::Point;

constexpr int WallSize = 2;  // cells

EditPlayer* EditScene::_editor() const { return static_cast<EditPlayer*>(m_owner); }

void EditScene::Init(int map) {
    SelfScene::Init(map);
    // LoadMap is called until it returns true, so the handlers below are set only after that.
    for (int pieces = 0; !LoadMap(pieces);) continue;
    GetMap()->events.touch = {this, &EditScene::MapTouched};
    GetMap()->events.touchDown = {this, &EditScene::OnTouchDown};
    GetMap()->events.editTouchMove = {this, &EditScene::OnTouchMove};
    GetMap()->events.editTouchUp = {this, &EditScene::OnTouchUp};
    GetMap()->events.editTouchCancelled = {this, &EditScene::_dropLine};
}

// Hides places that call the player when something is new.
void EditScene::OnMapEnter(engine::Node* map) {
    constexpr int Board = 12, Dial = 14, Festival = 150;
    SelfScene::OnMapEnter(map);
    for (int place : {Board, Dial, Festival}) {
        INode* node = GetMap()->GetMapNode(place);
        if (!node) continue;
        node->mapFrozen = true;
        node->setVisible(false);
    }
}

static Building* buildingOf(const INode* node) {
    auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

static bool isWall(const Building* building) { return building && building->IsWall(); }

// ---- buildings

void EditScene::MapTouched(int area, int x, int y, INode* node) {
    EditPlayer* editor = _editor();
    HideWallButton();
    editor->PickUpGameObject(nullptr, false);
    Building* building = buildingOf(node);
    // An ally's city can only be looked at.
    const bool isAllys = GameLogic::m_pThis->GetState() == State_HolyFireEditing;
    if (isAllys || area != 0 || (building && !EditPlayer::IsMovable(*building))) return;
    if (!building && editor->GetSelectedKind()) {
        const Point cell = GetMap()->GetCellPosition(x, y, 0).cell;
        return editor->AddBuilding(editor->GetSelectedKind(), int(cell.x), int(cell.y));
    }
    if (building && editor->IsRemoving()) {
        PlaySelectedAction(node);
        return editor->RemoveBuilding(building);
    }
    SelfScene::MapTouched(area, x, y, node);
    if (isWall(building)) ShowWallButton(*building);
}

void EditScene::TestAddNode(Building* building, int x, int y) {
    HideWallButton();
    // Ends the move before this one, which also takes away an earlier building that found no
    // place.
    NodeMoveEnd(false);
    INode* node = NodeManager::GetInstance()->GetNode(building->baseId, building->GetNodeLvl());
    if (!node) return;
    node->Play(0);
    if (GetMap()->TestAddNodeToCell(0, x, y, node, building, true)) {
        // The cell is read from the node, not from x and y. A building that becomes pending keeps
        // its old position here.
        building->SetPos(u16(node->cellX), u16(node->cellY));
        AddDefenseInfo(node, building);
        ShowDefenseView(2, true);
        SetSelectedStatus(node, true);
        m_moveValid = true;
        if (isWall(building)) ShowWallButton(*building);
    } else {
        m_pending = node;
    }
    SetEllipseBase(node, building);
    _editor()->PickUpGameObject(building, false);
}

// Removes the pending building first, because it has taken no cells that could be freed.
void EditScene::NodeMoveEnd(bool showDefence) {
    INode* pending = m_pending;
    m_pending = {};
    GetMap()->RemoveNode(pending);
    SelfScene::NodeMoveEnd(showDefence);
}

void EditScene::RemoveBuilding(Building* building) {
    HideWallButton();
    // m_anchor and m_line hold plain pointers, so a building that goes must leave both.
    if (m_anchor == building) m_anchor = nullptr;  // the player may be drawing a line from this wall
    std::erase(m_line, building);
    SelfScene::RemoveBuilding(building);
}

void EditScene::OnMoveEnd(INode* node, bool ended, bool* flag) {
    HideWallButton();
    Building* building = buildingOf(node);
    const bool wasPending = building && node == m_pending;
    if (wasPending && ended && !*flag) return _editor()->RemoveBuilding(building);
    const bool hasFoundPlace = wasPending && *flag;
    // NodeMoveEnd takes away the node that is still in m_pending, so a building with a place must
    // leave it. hasFoundPlace is settled before the base call, which gets flag as a pointer.
    if (hasFoundPlace) m_pending = {};
    SelfScene::OnMoveEnd(node, ended, flag);
    if (hasFoundPlace) SetSelectedStatus(node, true);
    if (ended) return;
    if (*flag && isWall(building)) ShowWallButton(*building);
    // Where a post of the Holy Fire can't stay, it has no buttons.
    auto* fire = *flag ? nullptr : HolyFireSecondVistFrame::m_pThis.Shown();
    if (fire) fire->SetSelBuilding(nullptr);
}

// ---- lines of walls

static Point middleOf(ModifyableMap& map, const Building& wall) {
    return map.GetMapPositionByCell(0, wall.x, wall.y, false) - Point(0, map.GetAreaInfo(0).cellHeight);
}

// Shows an arrow at each side of the wall. The finger may start from any of them.
void EditScene::ShowWallButton(const Building& wall) {
    constexpr int FirstArrow = 30133;
    constexpr Point Sides[] = {{-1.5f, 1.5f}, {1.5f, 1.5f}, {-1.5f, -1.5f}, {1.5f, -1.5f}};
    // Without a waiting wall there is nothing to draw with, so no arrows appear. Reading
    // buildings[0] needs a kind in the list to have at least one building.
    if (std::ranges::none_of(_editor()->GetWaitingBuildings(),
                             [](const BuildingNode& kind) { return isWall(kind.buildings[0]); }))
        return;
    GetMap()->HideArrowTip();
    m_anchor = _editor()->GetBuilding(wall.id);
    const AreaInfo& area = GetMap()->GetAreaInfo(0);
    const Point middle = middleOf(*GetMap(), wall);
    for (size_t i = 0; i < m_arrows.size(); ++i) {
        // The arrow nodes are made once and kept; HideWallButton only takes them off the map.
        if (!m_arrows[i]) m_arrows[i] = NodeManager::GetInstance()->GetNode(FirstArrow + int(i), 1);
        if (!m_arrows[i]) return;
        m_arrows[i]->Play(0);
        // With cells of 40 by 20 the first arrow stands 60 to the left of the middle and 30 above
        // it.
        m_arrows[i]->setPosition(middle + Point(Sides[i].x * area.cellWidth, Sides[i].y * area.cellHeight));
        GetMap()->AddNode(m_arrows[i], nullptr, NormalMap::Layer_Top, 0, 0);
    }
}

// Leaves m_anchor alone: OnTouchDown hides the arrows, but the line still starts from that wall.
void EditScene::HideWallButton() {
    for (INode* arrow : m_arrows)
        if (arrow && arrow->getParent()) GetMap()->RemoveNode(arrow);
}

bool EditScene::OnTouchDown(int x, int y) {
    const bool hits = std::ranges::any_of(m_arrows, [&](INode* arrow) {
        return arrow && arrow->getParent() && GetMap()->NodeTouched(arrow, Point(x, y));
    });
    if (!hits) return true;
    HideWallButton();
    // Has to be undone when the line ends, in OnTouchUp or _dropLine.
    GetMap()->SetOffsetStatus(true);
    m_draws = true;
    return true;
}

// The cells from the anchor towards the finger, along one of the two directions.
std::vector<Point> EditScene::_lineTo(int x, int y) {
    const Point nearest = GetMap()->GetCellPosition(x, y, 0).cell;  // negative when the finger has left the field
    const Point cell(std::abs(nearest.x), std::abs(nearest.y));
    const Point anchor = middleOf(*GetMap(), *m_anchor);
    const bool left = x < anchor.x, below = y < anchor.y;
    // On the slanted field y grows to the lower left and x to the lower right. A finger at the
    // lower left or upper right therefore draws along y, otherwise along x.
    const bool alongY = left == below;
    const int sign = below ? 1 : -1;
    const float distance = (alongY ? cell.y - m_anchor->y : cell.x - m_anchor->x) * sign;
    std::vector<Point> line;
    // An anchor at y 10 and a finger at the lower left on y 17 give a distance of 7, so 7 / 2 = 3
    // walls at y 12, 14 and 16. A distance below 2 gives an empty line.
    for (int i = 1; i <= int(distance) / WallSize; ++i) {
        const int by = sign * WallSize * i;
        line.emplace_back(m_anchor->x + (alongY ? 0 : by), m_anchor->y + (alongY ? by : 0));
    }
    return line;
}

// Uses walls of the anchor's kind and level first, then all others. Cells that are taken are skipped.
bool EditScene::OnTouchMove(int x, int y) {
    if (!m_draws || !m_anchor) return true;
    // The preview is built anew on each move. The old walls must go before IsOccupied is asked, or
    // they would block their own cells.
    HideTestWall();
    std::vector<Building*> walls;
    for (const BuildingNode& kind : _editor()->GetWaitingBuildings()) {
        if (!isWall(kind.buildings[0])) continue;
        const bool isSame = kind.baseId == m_anchor->baseId && kind.level == m_anchor->level;
        walls.insert(isSame ? walls.begin() : walls.end(), kind.buildings.begin(), kind.buildings.end());
    }
    auto next = walls.begin();
    for (const Point& cell : _lineTo(x, y)) {
        if (next == walls.end()) break;
        if (GetMap()->IsOccupied(0, int(cell.x), int(cell.y))) continue;
        (*next)->SetPos(u16(cell.x), u16(cell.y));
        AddBuilding(*next, false);
        // next moves on only when the wall got a node, so a cell that is taken or fails costs no
        // wall.
        if ((*next)->node) m_line.push_back(*next++);
    }
    ClearErrorNode();
    return true;
}

void EditScene::HideTestWall() {
    for (Building* wall : std::exchange(m_line, {})) SelfScene::RemoveBuilding(wall);
}

// Each wall is placed as if it was tapped there, so the last one is selected.
bool EditScene::OnTouchUp(int, int) {
    if (!std::exchange(m_draws, false)) return true;
    GetMap()->SetOffsetStatus(false);
    // A copy, because HideTestWall empties m_line. The preview goes first to free the cells; the
    // editor is then given kind, level and cell, not the wall itself.
    const std::vector<Building*> line = m_line;
    HideTestWall();
    for (const Building* wall : line)
        _editor()->AddBuilding(BuildingNode{wall->baseId, wall->level, {}}.key(), wall->x, wall->y);
    return true;
}

void EditScene::_dropLine() {
    if (!std::exchange(m_draws, false)) return;
    GetMap()->SetOffsetStatus(false);
    HideTestWall();
    // The wall is still the anchor, so its arrows come back.
    if (m_anchor) ShowWallButton(*m_anchor);
}
