/*
 * Builds a scene from the map's XML: buildings, square places with optional markers, and the
 * camera's view. Init has to run first, since _setMap provides the m_map that the other steps work
 * on. Touches arrive through MapTouched, are converted to a cell and passed on through touched,
 * together with the place found there or nullptr. The lookups return pointers into m_cells, which
 * ResetAll makes invalid.
 */
#include "Classes/Logic/scene/ArenaScene.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

void ArenaScene::Init(int map) {
    _setMap(map, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &ArenaScene::MapTouched};
    const XmlRow file = MapManager::GetInstance()->GetMapXml(map);
    for (XmlRow row : file.child("building")) _addBuilding(row);
    for (XmlRow row : file.child("base")) _addPlace(row);
    if (const XmlRow view = file.child("view")) _look(view);
}

void ArenaScene::_addBuilding(XmlRow row) {
    constexpr int LastSide = 1;
    const int type = row("Type"), number = row("NodeId"), level = row("level"), x = row("x"), y = row("y");
    auto* building = type > LastSide ? nullptr : GameObjectManager::m_pThis->Create<Building>(u16(number));
    if (!building) return;
    GameLogic::m_pThis->PushNodeObjectCache(building);
    INode* node = NodeManager::GetInstance()->GetNode(number, level);
    if (!node) return;
    // The id grows by the number of buildings placed before, of whatever type: the third one adds
    // 2.
    for (const auto& [side, nodes] : m_buildings) building->id += int(nodes.size());
    building->level = u8(level);
    building->x = u16(x);
    building->y = u16(y);
    node->Play(0);
    m_map->AddNodeToCell(0, x, y, node, building);
    if (!int(row("ShowBase"))) m_map->RemoveNodeBase(node);
    // A type's list is created only with a building to put in it, so front() in GetMainBuilding
    // finds one.
    m_buildings[type].push_back(engine::Ptr<INode>(node));
}

void ArenaScene::_addPlace(XmlRow row) {
    const i16 x = row("x"), y = row("y"), width = row("w");
    // The ends are exclusive: x 10 with w 5 gives x2 15 and covers cells 10 to 14.
    CellTypeInfo place{row("Id"), x, y, i16(x + width), i16(y + width), row("Type")};
    if (row.has("NodeId")) place.marker = NodeManager::GetInstance()->GetNode(row("NodeId"), 1);
    if (place.marker) {
        // Half is rounded up: w 5 gives 3 and passes 1 as the last argument below, w 4 gives 2 and
        // passes 0.
        const int half = width / 2 + width % 2;
        place.marker->Play(0);
        place.marker->setPosition(m_map->GetMapPositionByCell(0, x + half, y + half, width % 2));
        m_map->AddNode(place.marker, nullptr, -1, 0, 0);
    }
    m_cells.push_back(place);
}

// Shows as much of the view as fits into the window, from its upper left corner on.
void ArenaScene::_look(XmlRow view) {
    const engine::Size window = engine::Director::instance()->getWinSize();
    // The larger ratio fills the window: a 1000 by 500 window and an 800 by 600 view give 1.25, so
    // 800 by 400 of the map is seen. Half of that is added to x and taken from y, which grows
    // upwards, to reach the centre.
    const float scale = std::max(window.width / float(view("w")), window.height / float(view("h")));
    m_map->SetZoomScale(scale, 0);
    m_viewX = float(view("x")) + window.width / scale / 2;
    m_viewY = float(view("y")) - window.height / scale / 2;
    m_map->CameraMoveTo(int(m_viewX), int(m_viewY), 0);
}

void ArenaScene::CameraMoveToRight(float seconds) {
    // Mirrors the view across the map's middle: with a width of 3000, x 700 becomes 2300. _look
    // has to have set the view before.
    m_map->CameraMoveTo(int(float(m_map->GetMapWidth()) - m_viewX), int(m_viewY), seconds);
}

void ArenaScene::ResetAll() {
    ActionPlayer::GetInstance()->ClearActionList(true);
    if (m_map) m_map->ClearNode(true);
    m_cells.clear();
}

// ---- places

void ArenaScene::MapTouched(int, int x, int y, INode*) { touched(x, y, GetCellTypeInfo(x, y, touchMargin)); }

const CellTypeInfo* ArenaScene::GetCellTypeInfo(int x, int y, int margin) const {
    const auto cell = m_map->GetCellPosition(float(x), float(y)).cell;
    const auto found = std::ranges::find_if(m_cells, [&](const CellTypeInfo& place) {
        // The margin widens the place on all sides: cells 10 to 14 with margin 1 accept 9 to 15.
        // Where places overlap, the one added first wins.
        return place.x - margin <= cell.x && cell.x < place.x2 + margin && place.y - margin <= cell.y &&
               cell.y < place.y2 + margin;
    });
    return found == m_cells.end() ? nullptr : &*found;
}

const CellTypeInfo* ArenaScene::GetCellTypeInfoByCamp(int type, int id) const {
    const auto found =
        std::ranges::find_if(m_cells, [=](const CellTypeInfo& place) { return place.type == type && place.id == id; });
    return found == m_cells.end() ? nullptr : &*found;
}

Point ArenaScene::GetCellPosition(int type, int id) const {
    const CellTypeInfo* place = GetCellTypeInfoByCamp(type, id);
    return place ? m_map->GetScenePoint((place->x + place->x2) / 2, (place->y + place->y2) / 2) : Point();
}

GameObject* ArenaScene::GetMainBuilding(int type) const {
    const auto side = m_buildings.find(type);
    return side == m_buildings.end() ? nullptr : static_cast<GameObject*>(side->second.front()->GetData());
}

void ArenaScene::SetHeroBaseVisible(int type, bool visible) {
    for (const CellTypeInfo& place : m_cells)
        if (place.type == type && place.marker) {
            place.marker->setVisible(visible);
            place.marker->mapFrozen = !visible;
        }
}

void ArenaScene::PlayMapNode() {
    for (int number : {2, 3, 4})
        if (INode* node = m_map->GetMapNode(number)) node->Play(1);
}
