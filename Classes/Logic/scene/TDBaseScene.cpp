#include "Classes/Logic/scene/TDBaseScene.h"

#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "engine/Action.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "xml/Tinyxml_loader.h"

using namespace engine;

void TowerDefenceScene::Init(int stage) {
    constexpr int Map = 42;
    StepManager::m_pThis->Pause();
    TDBaseScene::Init(Map, stage);
    CreateFloorList();
    CreatePosEffect();
}

void TDBaseScene::Init(int map, int stage) {
    constexpr int ArrowDepth = 18;
    constexpr float Far = 0.3f;
    m_id = map;
    m_stage = stage;
    _setMap(map, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &TDBaseScene::MapTouched};
    m_map->SetZoomScale(Far, 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
    _readMap(MapManager::GetInstance()->GetMapXml(map));
    _readFloors();
    m_area = Node::create();
    m_map->AddAreaBase(m_area);
    m_arrows = SpriteBatch::create(FormatText("map/%d/path.png", {map}));
    if (m_arrows) m_area->addChild(m_arrows, ArrowDepth);
    m_area->setPosition({});
}

void TDBaseScene::ResetAll() {
    ActionPlayer::GetInstance()->ClearActionList(true);
    MagicPlayer::GetInstance()->Clear();
    EffectPlayer::GetInstance()->Clear();
}

// ---- files of the map and the stage

void TDBaseScene::_readMap(XmlRow file) {
    if (const XmlRow cell = file.child("cell")) {
        m_look.scale = cell("Scale");
        m_look.numX = cell("NumX");
        m_look.numY = cell("NumY");
        m_look.roleScale = cell("RoleScale");
        m_look.pedestalScale = cell("PedestalScale");
        m_map->SetAllNodeScale(m_look.roleScale);
    }
    const XmlRow other = file.child("Other");
    if (!other) return;
    for (const std::string name : {"Z0", "Z1", "Z2", "Z3", "T0", "T1", "T2", "T3", "S0"})
        m_offsets[name] = {other((name + "X").c_str()), other((name + "Y").c_str())};
    m_look.other1X = other("Other1X");
    m_look.other1Y = other("Other1Y");
    m_look.other2X = other("Other2X");
    m_look.other2Y = other("Other2Y");
    m_look.delay = other("delay");
    m_look.speed = other("speed");
}

void TDBaseScene::_readFloors() {
    const auto document = Tinyxml_loader::LoadTiXmlCodument(FormatText("kq_data/TDMap%d.xml", {m_stage}));
    if (!document) return;
    const XmlRow root(*document);
    for (const auto& [list, floors] : {std::pair("HeorFloorList", &m_heroFloors), {"MapList", &m_mapFloors}})
        for (XmlRow row : root.child(list)) {
            TowerDefenceMap info = Read<TowerDefenceMap>(row);
            floors->insert_or_assign(info.id, Floor{info, nullptr});
        }
}

// ---- cells

TDBaseScene::Cell TDBaseScene::_GetMapXY(int cell) const {
    const int width = m_map->GetAreaInfo(0).cellsY, row = (cell + width - 1) / width;
    return {cell - width * (row - 1), row};
}

Point TDBaseScene::GetFloorPoint(int cell) const { return _pointOf(_GetMapXY(cell)); }

Point TDBaseScene::GetPathPoint(int column, int row) const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const float scale = m_look.scale, right = float(column - row), down = float(column + row - 2);
    return {scale * float(m_look.other1X) + float(area.positionX) + scale * area.cellWidth * right / 2,
            scale * float(m_look.other1Y) + float(m_look.numY * area.cellHeight + area.positionY) -
                scale * area.cellHeight * down / 2 - area.halfCellHeight()};
}

// ---- floors

void TDBaseScene::CreateFloorList() {
    for (Floors* floors : {&m_heroFloors, &m_mapFloors})
        for (auto& [id, floor] : *floors) _createFloor(floor);
}

void TDBaseScene::_createFloor(Floor& floor) {
    enum { Open = 10, Named = 11, Pedestal = 21, Above = 23 };  // depths
    const auto& [id, type, column, row, image] = floor.info;
    const bool isHeros = type == TowerDefenceMap::HeroFloor;
    const std::string name = image.empty() ? "D0" : image, file = FormatText("map/%d/%s.png", {m_id, name});
    const auto offset = isHeros ? m_offsets.end() : m_offsets.find(image);
    SpriteBatch*& batch = m_batches[name];
    if (!batch) {
        batch = SpriteBatch::create(file);
        if (!batch) return;
        m_area->addChild(batch);
    }
    const bool isOpen = name.find('O') != name.npos;
    batch->setZ(isHeros ? Pedestal : offset != m_offsets.end() ? Named : isOpen ? Open : Above);
    floor.sprite = Sprite::create(file);
    floor.sprite->setScale(isHeros ? m_look.pedestalScale : m_map->GetAreaInfo(0).baseScale);
    floor.sprite->setTag((isHeros ? HeroFloor : MapFloor) + id);
    floor.sprite->setPosition(GetPathPoint(column, row) + (offset == m_offsets.end() ? Point() : offset->second));
    batch->addChild(floor.sprite);
}

static float distance(const Sprite* sprite, Point to) { return sprite->getPosition().distance(to); }

void TDBaseScene::MapTouched(int, int x, int y, INode*) {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    if (std::abs(x - area.positionX) > area.cellWidth * m_look.numX ||
        std::abs(y - area.positionY) > area.cellHeight * m_look.numY)
        return;
    float nearest = area.cellWidth;
    const TowerDefenceMap* found = nullptr;
    int kind = 0;
    for (const auto& [floors, itsKind] : {std::pair(&m_heroFloors, HeroFloor), {&m_mapFloors, MapFloor}})
        for (const auto& [id, floor] : *floors) {
            if (!floor.sprite || distance(floor.sprite, Point(x, y)) >= nearest) continue;
            nearest = distance(floor.sprite, Point(x, y));
            found = &floor.info;
            kind = itsKind;
        }
    if (found) m_touched(kind, found->pos_x, found->pos_y, nullptr);
}

Sprite* TDBaseScene::GetMiddleHeorFloor() const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const Point middle(area.positionX, area.positionY);
    Sprite* best = nullptr;
    for (const auto& [id, floor] : m_heroFloors)
        if (floor.sprite && (!best || distance(floor.sprite, middle) < distance(best, middle))) best = floor.sprite;
    return best;
}

// ---- roads

void TDBaseScene::CreatePosEffect() {
    constexpr int Begin = 21133, End = 21132;  // nodes
    const T_TowerDefence::Nodes* roads = StaticDB::GetTowerDefenceInfos(m_stage, T_TowerDefenceNodeInfo::Roads);
    if (!roads) return;
    std::vector<Point> begins, ends;
    for (const auto& [id, info] : *roads) {
        if (info.Road.empty()) continue;
        _mark(GetFloorPoint(info.Road.front()), Begin, 1, begins);
        if (info.Road.size() > 1) _mark(GetFloorPoint(info.Road.back()), End, m_look.roleScale, ends);
    }
}

// Roads that begin or end in the same row or column share a mark.
void TDBaseScene::_mark(Point at, int number, float scale, std::vector<Point>& marked) {
    constexpr int Depth = -79;
    if (std::ranges::any_of(marked, [&](Point other) { return other.x == at.x || other.y == at.y; })) return;
    INode* node = NodeManager::GetInstance()->GetNode(number, 1);
    if (!node) return;
    marked.push_back(at);
    node->Play(0);
    node->setPosition(at);
    m_map->AddNode(node, nullptr, 1, 0, 0);
    node->setChangeScale(0);
    node->setScale(node->getScale() / scale);
    m_map->ReorderNode(node, Depth);
}

void TDBaseScene::DrawPath(int road) {
    const std::vector<i32>* points = StaticDB::GetTowerDefencePath(m_stage, road);
    if (!points || points->empty() || !m_arrows) return;
    std::vector<Cell>& cells = m_roads[road];
    const auto towards = [](int from, int to) { return from < to ? 1 : -1; };
    for (size_t i = 1; i < points->size(); ++i) {
        Cell at = _GetMapXY((*points)[i - 1]);
        const Cell to = _GetMapXY((*points)[i]);
        if (!to.row) continue;  // no cell
        if (at.row == to.row)
            for (; at.column != to.column; at.column += towards(at.column, to.column)) cells.push_back(at);
        else
            for (; at.row != to.row; at.row += towards(at.row, to.row)) cells.push_back(at);
    }
    _runArrows(road);
}

void TDBaseScene::_runArrows(int road) {
    const auto found = m_roads.find(road);
    if (found == m_roads.end()) return;
    for (size_t step = 0; step + 1 < found->second.size(); ++step)
        m_arrows->runAction(
            act::sequence({act::delay(float(step) * m_look.delay), act::call([=, this] { _arrow(road, step); })}));
}

// The arrow's direction, and the side of the road where it lies: sides alternate.
int TDBaseScene::_GetPosDirection(Cell from, Cell to, size_t step) const {
    const Point a = _pointOf(from), b = _pointOf(to);
    const int way = b.x > a.x ? (b.y > a.y ? 1 : 2) : (b.y > a.y ? 0 : 3);
    return way + (step % 2 ? 0 : 4);
}

// Shows an arrow that fades. After the last arrow the road begins again.
void TDBaseScene::_arrow(int road, size_t step) {
    constexpr std::array<float, 4> Degrees{-100, 10, 85, -175};
    const auto found = m_roads.find(road);
    if (found == m_roads.end() || step + 1 >= found->second.size()) return;
    const std::vector<Cell>& cells = found->second;
    const int direction = _GetPosDirection(cells[step], cells[step + 1], step);
    const float side = direction < 4 ? -1 : 1, rise = direction % 2 ? -side : side;
    Sprite* arrow = Sprite::create(FormatText("map/%d/path.png", {m_id}));
    arrow->setRotation(Degrees[size_t(direction % 4)]);
    arrow->setPosition(_pointOf(cells[step]) + Point(side * float(m_look.other2X), rise * float(m_look.other2Y)));
    m_arrows->addChild(arrow);
    std::vector<IntervalAction*> course{act::fadeIn(0), act::fadeOut(m_look.speed)};
    if (step + 2 >= cells.size()) course.push_back(act::call([=, this] { _runArrows(road); }));
    course.push_back(act::removeSelf());
    arrow->runAction(act::sequence(course));
}

// ---- nodes that stand on a cell for a while

void TDBaseScene::AddTimeNode(Node* node, int cell) {
    constexpr int Depth = -74;
    const auto stand = Ptr<INode>::take(new INode);
    stand->addChild(node);
    stand->setPosition(GetFloorPoint(cell));
    m_map->AddNode(stand, nullptr, 1, 0, 0);
    stand->setChangeScale(0);
    stand->setScale(1);
    m_map->ReorderNode(stand, Depth);
}

void TDBaseScene::RemoveTimeNode(Node* node) {
    if (INode* stand = dynamic_cast<INode*>(node->getParent())) m_map->RemoveNode(stand);
}
