/*
 * Paints cells with tinted tiles and surrounds groups of them with animated fences, all as sprites
 * in batches below one base node. Init has to run first, as it loads the map, the batches and the
 * offsets that the drawing code uses. Tiles and fences are remembered by cell, so that drawing a
 * cell again replaces its sprite. A touch goes the other way: its point becomes a cell, the cell
 * gets a marker, and an action on the marker sends the request.
 */
#include "Classes/Logic/scene/TerritorialDisputeMainScene.h"

#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Geometry.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

constexpr const char *Tiles = "map/63/TDMColor.plist", *TilePicture = "map/63/TDMColor.png";
// Names and ZoneTiles are indexed by E_TDM_COLOR and must keep its order. TDM_NoColor (9) has no
// entry, so it must not reach the functions that draw or delete by colour.
constexpr const char* Names[] = {"TDM_Red", "TDM_Yellow", "TDM_Green", "TDM_Blue", "TDM_Violet"};
constexpr int ZoneTiles[] = {3, 2, 4, 1, 5};

static std::string fenceFile(size_t color, const char* kind) {
    return FormatText("map/63/%s.%s", {Names[color], kind});
}

void TerritorialDisputeMainScene::Init() {
    constexpr int Capacity = 29, Land = 9430;
    _setMap(Map, MapManager::Map_Modifyable, true);
    m_map->events.touch = {this, &TerritorialDisputeMainScene::MapTouched};
    m_base = engine::autorelease(new engine::Node);
    m_map->AddAreaBase(m_base);
    // A batch that cannot be created stays null; _tile and _fence check for that and then add
    // nothing.
    const auto sheet = [this](const std::string& picture) {
        auto* batch = engine::SpriteBatch::create(picture, Capacity);
        if (batch) m_base->addChild(batch, 1);
        return batch;
    };
    m_tileSheet = sheet(TilePicture);
    for (size_t color = 0; color < m_fenceSheets.size(); ++color) m_fenceSheets[color] = sheet(fenceFile(color, "png"));
    m_look = Read<Look>(MapManager::GetInstance()->GetMapXml(Map).child("config"));
    if (INode* land = NodeManager::GetInstance()->GetNode(Land, 1)) {
        land->setPosition(0, _land().positionY - m_base->getPositionY());
        land->Play(0);
        m_base->addChild(land, 0);
    }
    m_map->SetZoomScale(m_map->GetScrollView()->getMinScale(), 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
}

void TerritorialDisputeMainScene::ResetAll() {
    // The cell maps hold plain pointers that keep no sprite alive, so they are emptied while the
    // batches still own the sprites.
    ClearAllCellColor();
    engine::SpriteFrameCache::instance()->removeSheet(Tiles);
    for (size_t color = 0; color < m_fenceSheets.size(); ++color)
        engine::SpriteFrameCache::instance()->removeSheet(fenceFile(color, "plist"));
    m_map->ClearNode(true);
    ActionPlayer::GetInstance()->ClearActionList(true);
}

void TerritorialDisputeMainScene::RemoveBase(INode* node) { m_map->RemoveNode(node); }

// ---- cells

int TerritorialDisputeMainScene::GetFloorID(float x, float y) {
    const AreaInfo& land = _land();
    return Tool_GetFloorCellID(int(x), int(y), land.cellWidth, land.cellHeight, land.cellsX, land.positionX,
                               land.positionY);
}

// The result leaves out the area's own position, so _place and MapTouched add positionY
// themselves.
Point TerritorialDisputeMainScene::GetFloorPoint(int cell) {
    const AreaInfo& land = _land();
    const Point at = Tool_GetMapCellXY(cell, land.cellsX);
    return Tool_GetPathPoint(int(at.x), int(at.y), land.cellWidth, land.cellHeight, land.cellsX);
}

void TerritorialDisputeMainScene::_place(engine::Sprite* sprite, int cell, Point shift) {
    const Point at = GetFloorPoint(cell);
    sprite->setAnchor({0.5f, 0.5f});
    // Children count from the base node, so its height is subtracted. With a cell point at y 30, a
    // shift of 4, positionY 500 and the base at 200, the sprite gets y 334, which is 534 on the
    // map.
    sprite->setPosition(at.x + shift.x, at.y + shift.y + _land().positionY - m_base->getPositionY());
}

// A cell without a sprite is accepted, so callers need not check first. The entry goes together
// with the sprite, or its pointer would dangle.
static void drop(std::map<int, engine::Sprite*>& sprites, int cell) {
    const auto found = sprites.find(cell);
    if (found == sprites.end()) return;
    found->second->removeFromParent();
    sprites.erase(found);
}

void TerritorialDisputeMainScene::_tile(Sprites& tiles, int cell, const std::string& frame) {
    // The old tile goes before the new one is made, so a missing frame leaves the cell bare. The
    // map gets an entry only after success and thus holds no null.
    drop(tiles, cell);
    engine::SpriteFrameCache::instance()->addSheet(Tiles, TilePicture);
    engine::Sprite* sprite = engine::Sprite::createWithFrameName(frame);
    if (!sprite || !m_tileSheet) return;
    sprite->setScale(m_look.scale);
    _place(sprite, cell, {m_look.x, m_look.y});
    m_tileSheet->addChild(sprite);
    tiles[cell] = sprite;
}

void TerritorialDisputeMainScene::AddCellColor(int cell, E_TDM_COLOR color) {
    _tile(m_tiles, cell, FormatText("TDMColor%d.png", {101 + color}));
}
void TerritorialDisputeMainScene::DelCellColor(int cell) { drop(m_tiles, cell); }

// DelCellColor erases the entry it is given, so the loop takes begin() anew each time instead of
// keeping an iterator.
void TerritorialDisputeMainScene::ClearAllCellColor() {
    while (!m_tiles.empty()) DelCellColor(m_tiles.begin()->first);
    DeleteALLProtectedZone();
}

// ---- fenced zones

void TerritorialDisputeMainScene::CreateProtectedZone(E_TDM_COLOR color, const std::vector<int>& cells) {
    // Replaces the colour's former zone; an empty list just removes it. Zones of different colours
    // must not share cells, because tiles and fences are stored by cell alone and deleting one
    // zone would take the other's.
    DeleteProtectedZone(color);
    const int size = _land().cellsX;
    for (int cell : cells) {
        const Point at = Tool_GetMapCellXY(cell, size);
        const int x = int(at.x), y = int(at.y);
        // The order is fixed: the index is the side number, which picks the entry in m_look.edges
        // and the pictures in _fence. Of two cells at (2, 2) and (3, 2), the first gets no fence
        // on side 3 and the second none on side 0, which leaves six fences.
        const std::array<std::array<int, 2>, 4> neighbours{{{x - 1, y}, {x, y - 1}, {x, y + 1}, {x + 1, y}}};
        for (size_t side = 0; side < neighbours.size(); ++side) {
            const auto [column, row] = neighbours[side];
            // The border is tested before the number is looked up, since a position outside has no
            // number of its own: counted row by row with 12 columns, column 0 of row 2 would come
            // out as 12, the last cell of row 1.
            const bool isEdge = column < 1 || row < 1 || column > size || row > size;
            if (isEdge || !std::ranges::count(cells, Tool_GetMapCellID(column, row, size))) _fence(color, side, cell);
        }
        _tile(m_zoneTiles, cell, FormatText("TDMColor%d.png", {ZoneTiles[color]}));
    }
    m_zones[color] = cells;
}

void TerritorialDisputeMainScene::_fence(E_TDM_COLOR color, size_t side, int cell) {
    constexpr float FrameSeconds = 0.1f;
    constexpr int Frames = 12, Steep = 100;  // Steep: number of the first picture for the sides that run the other way
    std::vector<std::string> frames;
    // Sides 1 and 2 use pictures 100 to 111, sides 0 and 3 use 0 to 11; for red, side 1 starts
    // with TDM_Red100.png.
    for (int i = 0; i < Frames; ++i)
        frames.push_back(FormatText("%s%d.png", {Names[color], i + (side == 1 || side == 2 ? Steep : 0)}));
    engine::Sprite* sprite =
        Tool_CreateAnimation(FrameSeconds, fenceFile(color, "plist"), fenceFile(color, "png"), frames);
    if (!sprite || !m_fenceSheets[color]) return;
    const Edge& edge = m_look.edges[side];
    sprite->setScale(m_look.fenceScale);
    sprite->setRotation(edge.rotation);
    _place(sprite, cell, {edge.x, edge.y});
    m_fenceSheets[color]->addChild(sprite);
    // A new map entry starts with four nulls. A fence already there, as when a cell is listed
    // twice, is removed before its pointer is overwritten.
    engine::Sprite*& fence = m_fences[cell][side];
    if (fence) fence->removeFromParent();
    fence = sprite;
}

void TerritorialDisputeMainScene::DeleteProtectedZone(E_TDM_COLOR color) {
    // The list is emptied as it is read, so a second call finds nothing to do. For a cell without
    // fences, m_fences[cell] makes an entry of nulls, which the erase below takes away again.
    for (int cell : std::exchange(m_zones[color], {})) {
        drop(m_zoneTiles, cell);
        for (engine::Sprite* fence : m_fences[cell])
            if (fence) fence->removeFromParent();
        m_fences.erase(cell);
    }
}

void TerritorialDisputeMainScene::DeleteALLProtectedZone() {
    for (u8 color = 0; color < TDM_Colors; ++color) DeleteProtectedZone(E_TDM_COLOR(color));
}

// ---- touches

// After a moment the server is asked for the cell's defenders, unless another cell was touched meanwhile.
void TerritorialDisputeMainScene::MapTouched(int, int x, int y, INode*) {
    constexpr int Marker = 9431, Top = 9;
    constexpr float Pause = 0.4f;
    const int cell = GetFloorID(float(x), float(y));
    // The request waits as an action on the marker, so taking the marker away also drops it. A
    // touch outside the grid does only this.
    if (m_marker) m_marker->removeFromParent();
    m_marker = cell == -1 ? nullptr : NodeManager::GetInstance()->GetNode(Marker, 1);
    if (!m_marker) return;
    m_base->addChild(m_marker, Top);
    const Point at = GetFloorPoint(cell), place = Tool_GetMapCellXY(cell, _land().cellsX);
    m_marker->setPosition(at.x, at.y + _land().positionY - m_base->getPositionY());
    m_marker->Play(0);
    // The place is captured by value because the call runs after this function has returned.
    // Column 5 in row 3 is sent as 3 * 16 + 5 = 53; the factor 16 leaves room for the 12 columns.
    m_marker->runAction(engine::act::sequence(
        {engine::act::delay(Pause),
         engine::act::call([place] { my<Player_PT>()->PTerritoryAttackPre(int(place.y) * 16 + int(place.x)); })}));
}
