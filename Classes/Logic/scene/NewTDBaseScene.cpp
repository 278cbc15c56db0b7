/*
 * Builds a closed road with sites for heroes from XML, converts between cell numbers and places,
 * and puts passing marks such as arrows and spell effects on the field. InitMap drives the setup:
 * it clears what the former layout left, reads measures, road and sites, and then lays the floors
 * and the decoration. m_width has to be set before cells are converted, since the numbering
 * depends on it. Nodes are kept in lists by purpose, so that one group can be removed without the
 * others. A touch near a site marks it and hands its cell to the shown screen.
 */
#include "Classes/Logic/scene/NewTDBaseScene.h"

#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "xml/Tinyxml_loader.h"

using namespace engine;

constexpr int Map = 53;
constexpr const char *Sheet = "map/53/Map.plist", *Picture = "map/53/Map.png";

NewTDBaseScene::~NewTDBaseScene() { SpriteFrameCache::instance()->removeSheet(Sheet); }

// ---- the field

// The nodes on the field, and the ground if the layout has one of its own.
static XmlRow thingsOf(XmlRow file, int layout) { return file.child(FormatText("MapNode%d", {layout}).c_str()); }

void NewTDBaseScene::InitMap(int layout) {
    SpriteFrameCache::instance()->addSheet(Sheet, Picture);
    // The map is made once and reused for later layouts, which is why the former layout's nodes
    // have to be removed one group after another below.
    if (!m_map) {
        _setMap(Map, MapManager::Map_Normal, true);
        m_map->events.touch = {this, &NewTDBaseScene::MapTouched};
    }
    SetOnHookSwitch(false);
    RemoveAllHero();
    ClearAllEffect();
    _remove(m_decoration);
    m_layout = layout;
    const XmlRow file = MapManager::GetInstance()->GetMapXml(Map), things = thingsOf(file, layout);
    if (things.has("BG")) m_map->UpdateMapBackground(things("BG"));
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
    m_width = m_map->GetAreaInfo(0).cellsY;
    // The order matters: _createFloors needs the scale from _readMap and the cells from _readRoad,
    // and _decorate needs the batch from _createFloors and the offset of the road's beginning.
    _readMap(file);
    _readRoad();
    _createFloors();
    _decorate(file);
    SetOnHookSwitch(true);
}

void NewTDBaseScene::_readMap(XmlRow file) {
    constexpr float Width = 1280;
    if (const XmlRow cell = file.child("Cell")) {
        m_floorScale = cell("FloorScale");
        m_touchable = {cell("NumX"), cell("NumY")};
        m_map->SetAllNodeScale(cell("Scale"));
        m_roleScale = cell("RoleScale");
        const Size screen = Director::instance()->getWinSize();
        // Scales with the screen's width: an InitScale of 1.2 gives 1.2 on a screen 1280 wide, and
        // 1280 / 1920 * 1.2 = 0.8 on one 1920 wide.
        if (cell.has("InitScale")) m_map->SetZoomScale(Width / screen.width * float(cell("InitScale")), 0);
    }
    const XmlRow move = file.child("Move");
    m_roleOffset = {move ? i32(move("RoleX")) : 0, move ? i32(move("RoleY")) : 0};
    m_offsets = {};
    if (!move) return;
    m_offsets[0] = {move("mX1"), move("mY1")};
    // Without values of their own, the arrows take the offset of the road's beginning.
    m_offsets[1] = {move("mX2", m_offsets[0].x), move("mY2", m_offsets[0].y)};
}

static std::vector<std::array<i32, 2>> cellsOf(XmlRow root, const std::string& name) {
    return root(name.c_str()).of(2);
}

// The road returns to its beginning.
void NewTDBaseScene::_readRoad() {
    m_road.clear();
    m_sites.clear();
    const auto document = Tinyxml_loader::LoadTiXmlCodument("kq_data/TD_InstanceMon.xml");
    if (!document) return;
    const XmlRow root(*document);
    // A point equal to the first one is dropped. The loops over the road close it themselves with
    // a modulo, so a repeated beginning would add a side without length.
    for (const auto& [column, row] : cellsOf(root, "Road"))
        if (const int cell = GetMapCellID(column, row); m_road.empty() || cell != m_road.front())
            m_road.push_back(cell);
    if (m_layout < 1) return;
    // Layout 1 reads "Site", layout 2 "Site1" and layout 3 "Site2".
    const std::string sites = m_layout == 1 ? "Site" : "Site" + std::to_string(m_layout - 1);
    // The sprite stays null until _createFloors makes it. If the batch can't be made it remains
    // null, so users of m_sites have to check it.
    for (const auto& [column, row] : cellsOf(root, sites)) m_sites[GetMapCellID(column, row)] = nullptr;
}

void NewTDBaseScene::_createFloors() {
    constexpr int Tile = 3;
    m_area = Node::create();
    m_map->AddAreaBase(m_area);
    m_tiles = SpriteBatch::create(Picture);
    if (!m_tiles) return;
    m_area->addChild(m_tiles);
    // A set, because corners belong to two sides and a cell must get only one floor.
    std::set<int> paved(m_road.begin(), m_road.end());
    for (size_t i = 0; i < m_road.size(); ++i) {
        const Point a = GetMapXY(m_road[i]), b = GetMapXY(m_road[(i + 1) % m_road.size()]);
        const auto from = int(std::min(a.x, b.x)), to = int(std::max(a.x, b.x));
        const auto top = int(std::min(a.y, b.y)), bottom = int(std::max(a.y, b.y));
        // Floors are three cells wide, so a side from row 5 to row 14 adds rows 5, 8 and 11; row
        // 14 is already there as a corner. Taking the smaller end first makes the side's direction
        // irrelevant.
        for (int row = top; a.x == b.x && row < bottom; row += Tile) paved.insert(GetMapCellID(from, row));
        for (int column = from; a.x != b.x && column < to; column += Tile) paved.insert(GetMapCellID(column, int(a.y)));
    }
    for (int cell : paved) _floor(cell, rand() % 2 ? "w1" : "w2", 0);
    constexpr float Raised = 6;
    constexpr int Plain = 3;  // this layout only has one kind of site
    for (auto& [cell, sprite] : m_sites)
        sprite = _floor(cell, m_layout == Plain || rand() % 2 ? "g1" : "g2", Raised * m_floorScale);
}

Sprite* NewTDBaseScene::_floor(int cell, const char* name, float raised) {
    Sprite* sprite = Sprite::createWithFrameName(FormatText("Map%d_%s.png", {m_layout, name}));
    const Point at = GetMapXY(cell), middle = _areaPoint(int(at.x), int(at.y));
    sprite->setAnchor({0.5f, 1});
    sprite->setPosition({middle.x, middle.y + m_map->GetAreaInfo(0).halfCellHeight() + raised});
    sprite->setScale(m_floorScale);
    // The smaller y is, the higher the order: y = 100 gives -100, y = -50 gives 50. Floors further
    // down thus cover those behind them.
    m_tiles->addChild(sprite, int(-sprite->getPositionY()));
    return sprite;
}

static INode* make(int number) { return number ? NodeManager::GetInstance()->GetNode(number, 1) : nullptr; }

void NewTDBaseScene::_decorate(XmlRow file) {
    constexpr int RoadBegins = 21982;
    const auto placed = [](Node* thing, XmlRow row) {
        thing->setPosition({row("X"), row("Y")});
        thing->setRotation(row("Rotation"));
        thing->setScale(row("Scale", 1));
    };
    for (XmlRow row : thingsOf(file, m_layout)) {
        const std::string name = row("Name");
        if (name.empty() || !m_tiles) continue;
        Sprite* thing = Sprite::createWithFrameName(name);
        placed(thing, row);
        m_tiles->addChild(thing, row("Layer"));
    }
    for (XmlRow row : file.child(FormatText("MapEffect%d", {m_layout}).c_str()))
        if (INode* node = make(row("NodeId"))) {
            placed(node, row);  // first, since the map adds its own scale, and the depth follows from the place
            _add(node, row("Layer"));
            m_decoration.push_back(node);
        }
    if (m_road.empty()) return;
    if (INode* gate = _play(RoadBegins, GetFloorPoint(m_road.front()) + m_offsets[0], 0)) m_decoration.push_back(gate);
}

// Stops the battle and the patrol and removes heroes and marks. It doesn't itself reset road,
// sites, floors or decoration; InitMap replaces those.
void NewTDBaseScene::ResetAll() {
    EndlessTowerInterface::Instance()->EndBattle();
    SetEnterFrameCallback({});
    ClearAllEffect();
    SetOnHookSwitch(false);
    RemoveAllHero();
    ActionPlayer::GetInstance()->ClearActionList(true);
    MagicPlayer::GetInstance()->Clear();
    EffectPlayer::GetInstance()->Clear();
}

// ---- cells and places

Point NewTDBaseScene::GetMapXY(int cell) const {
    // Rounds up, so that a row's last cell stays in its row. With a width of 40, cell 80 gives row
    // 119 / 40 = 2 and column 40, and cell 81 gives row 3 and column 1. A width of 0 must not
    // reach the division.
    const int row = m_width ? (cell + m_width - 1) / m_width : 0;
    return {float(cell - m_width * (row - 1)), float(row)};
}

Point NewTDBaseScene::_areaPoint(int column, int row) const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    // Columns lead right and down, rows left and down. With a width of 40, cell (1, 1) lies 39
    // half cells above the middle, (40, 40) lies 39 below it, and (20, 21) is level with it.
    return {area.halfCellWidth() * float(column - row),
            area.halfCellHeight() * float(m_width - (column - 1) - (row - 1) - 1)};
}

Point NewTDBaseScene::GetPathPoint(int column, int row) const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    return _areaPoint(column, row) + Point(area.positionX, float(area.positionY - area.cellHeight));
}

Point NewTDBaseScene::GetFloorPoint(int cell) const {
    const Point at = GetMapXY(cell);
    return GetPathPoint(int(at.x), int(at.y));
}

Point NewTDBaseScene::GetFloorWorldCoordinate(int column, int row) const {
    const Point at = m_area->getPosition() + _areaPoint(column, row);
    return m_map->GetScenePointByMapPos(int(at.x), int(at.y));
}

int NewTDBaseScene::GetMapCellIDByXY(int x, int y) const {
    const MapCell at = m_map->GetCellPosition(float(x), float(y));
    // The map counts columns and rows from 0, the field from 1: with a width of 40, the map's (4,
    // 2) becomes column 5, row 3, which is cell 85.
    return at.area < 0 ? 0 : GetMapCellID(int(at.cell.x) + 1, int(at.cell.y) + 1);
}

// ---- marks

void NewTDBaseScene::_add(INode* node, int layer) {
    m_map->AddNode(node, nullptr, layer, 0, 0);
    node->Play(0);
}

// Gives null for number 0 or a node that can't be made. The caller has to put the node into one of
// the lists, or _remove won't find it later.
INode* NewTDBaseScene::_play(int number, Point at, int layer) {
    INode* node = make(number);
    if (!node) return nullptr;
    node->setPosition(at);
    _add(node, layer);
    return node;
}

void NewTDBaseScene::_remove(std::vector<Ptr<INode>>& nodes) {
    // The list is emptied before the first node is removed, so anything that looks into it
    // meanwhile finds no half-removed entries. The temporary keeps the nodes alive until the loop
    // ends.
    for (const Ptr<INode>& node : std::exchange(nodes, {})) m_map->RemoveNode(node);
}

// Each arrow lies in the middle of a side of the road, and is turned on by a quarter.
void NewTDBaseScene::CreateArrows() {
    constexpr int Arrow = 9002;
    ClearAllEffect();
    for (size_t i = 0; i < m_road.size(); ++i) {
        const Point a = GetMapXY(m_road[i]), b = GetMapXY(m_road[(i + 1) % m_road.size()]);
        const Point middle = GetPathPoint(int((a.x + b.x) / 2), int((a.y + b.y) / 2));
        INode* arrow = _play(Arrow, middle + m_offsets[1], 0);
        if (!arrow) return;
        // With four corners the arrows are turned by 45, 135, 225 and 315 degrees, so the corners
        // have to be listed in the order of the walk.
        arrow->setRotation(45 + 90 * float(i));
        m_arrows.push_back(arrow);
    }
}

void NewTDBaseScene::ClearAllEffect() {
    for (auto* nodes : {&m_arrows, &m_marks, &m_spells}) _remove(*nodes);
}

void NewTDBaseScene::ResetFloorEffect() { _remove(m_marks); }

void NewTDBaseScene::PlayAOEMagicEffect(u8 kind) {
    enum { Storm = 1, Frost, Blessing };
    // The leading 0 only fills the place of kind 0, so that kind can be the index.
    constexpr int Layer = 3, OnField[] = {0, 22465, 22466}, OnSites = 9360;
    const auto play = [this](int number, Point at) {
        INode* node = _play(number, at, Layer);
        if (!node) return;
        // The effect is gone after 0.5 + 0.8 = 1.3 seconds; _endEffect then also takes it out of
        // m_spells.
        node->runAction(
            act::sequence({act::delay(0.5f), act::fadeOut(0.8f), act::call([=, this] { _endEffect(node); })}));
        m_spells.push_back(node);
    };
    if (kind == Storm || kind == Frost) return play(OnField[kind], m_area->getPosition());
    for (const auto& [cell, site] : m_sites)
        if (kind == Blessing && site) play(OnSites, m_area->getPosition() + site->getPosition());
}

void NewTDBaseScene::MapTouched(int, int x, int y, INode*) {
    constexpr int Mark = 8972;
    constexpr float ToMiddle = 1.5f;  // from a floor's corner to its middle, in cells
    const AreaInfo& area = m_map->GetAreaInfo(0);
    TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis.Shown();
    if (!screen || !screen->IsArryType() || std::abs(x - area.positionX) > area.cellWidth * m_touchable.column ||
        std::abs(y - area.positionY) > area.cellHeight * m_touchable.row)
        return;
    int nearest = 0;
    Point place;
    // The search starts with one cell's width, so a touch further than that from every site does
    // nothing. At equal distances the lower cell number wins.
    float best = area.cellWidth;
    for (const auto& [cell, site] : m_sites) {
        if (!site) continue;
        // Of the 1.5 cells, one is the shift that GetPathPoint makes too; the other half makes up
        // for the half cell that _floor added to the sprite's position.
        const Point middle =
            site->getPosition() + Point(area.positionX, area.positionY - ToMiddle * float(area.cellHeight));
        if (middle.distance({float(x), float(y)}) >= best) continue;
        best = middle.distance({float(x), float(y)});
        nearest = cell;
        place = middle;
    }
    if (!nearest) return;
    ResetFloorEffect();
    if (INode* mark = _play(Mark, place, 0)) m_marks.push_back(mark);
    screen->SendHero(nearest);
}
