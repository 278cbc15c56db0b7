/*
 * Keeps a byte for each map cell that tells which cells buildings and their surroundings take up,
 * and uses it to join walls and to show the zone. A building adds one value to each cell it covers
 * or surrounds and takes the same values off when it leaves, so overlapping rings need no list of
 * owners. Wall pictures are chosen from the grid, which therefore has to be changed first. Walls
 * that have an animation for their present state are kept in a list, and OnFrame plays it row by
 * row. InitDefenseInfo must run before buildings are added, as cells without a byte are skipped.
 */
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "map/NodeManager.h"
#include "xml/Tinyxml_loader.h"

using engine::Point;

// The values that a building adds to the cells it covers. They are subtracted again when the building leaves.
enum E_CellPart : u8 { Part_Ring = 1, Part_Footprint = 101, Part_Wall = 151, Part_Core = 201 };
// Added to remove Part_Wall or Part_Core from a byte: 256 - 151, 256 - 201.
static constexpr u8 LessWall = 105, LessCore = 55;

// Traps are left out of adding, removing and RemoveBase alike, so that the sums in the grid stay
// balanced.
static bool isInGrid(const Building* building) {
    return building && building->info && building->info->Type != BuildingType_Trap;
}
static Building* buildingOf(INode* node) {
    auto* object = static_cast<GameObject*>(node->GetData());
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

// ---- the grid

void BaseScene::InitDefenseInfo() {
    const engine::Size cells = m_map->GetMapCellSize(0);
    m_grid.assign(static_cast<size_t>(cells.width * cells.height), 0);
}

// Cells are stored row by row: with 80 cells in a row, (3, 2) has index 163. A cell off the map,
// or any cell while the grid is empty, gets an index past the end and so null.
u8* BaseScene::_cell(int x, int y) {
    const engine::Size cells = m_map->GetMapCellSize(0);
    const bool isInside = x >= 0 && y >= 0 && x < cells.width && y < cells.height;
    const size_t index = isInside ? x + static_cast<size_t>(y * cells.width) : m_grid.size();
    return index < m_grid.size() ? &m_grid[index] : nullptr;
}

u8 BaseScene::GetCellValue(int x, int y) const {
    const u8* cell = const_cast<BaseScene*>(this)->_cell(x, y);
    return cell ? *cell : 0;
}

// Each ring of a neighbour adds 1 to the 151 of a wall, so the values up to 200 still mean a wall;
// from 201 on it is the core of another building.
bool BaseScene::_isWallCell(int x, int y) const {
    const u8 value = GetCellValue(x, y);
    return value >= Part_Wall && value < Part_Core;
}

// Removal walks the same cells as adding, so the node's place and the ring's width must not have
// changed in between. A wall cell inside one neighbour's ring holds 152 and falls back to 1.
void BaseScene::_setDefenseInfo(INode* node, Building* building, bool adds) {
    const NodeInfo* info = node ? node->GetNodeInfo() : nullptr;
    if (!info || !isInGrid(building)) return;
    const int ring = building->info->Lattice3;
    const auto within = [](int value, int from, int size) { return value >= from && value < from + size; };
    // The ring lies on both sides: an outer size of 3 and a ring of 2 give 7 by 7 cells, starting
    // 2 before the node's base.
    for (int row = 0; row < info->outerWidth + 2 * ring; ++row) {
        for (int column = 0; column < info->outerHeight + 2 * ring; ++column) {
            u8* cell = _cell(node->baseX - ring + column, node->baseY - ring + row);
            if (!cell) continue;
            const bool isFootprint = within(row, ring, info->outerWidth) && within(column, ring, info->outerHeight);
            const bool isCore =
                within(row, ring + info->road, info->baseHeight) && within(column, ring + info->road2, info->baseWidth);
            const u8 part = !isFootprint         ? Part_Ring
                            : !isCore            ? Part_Footprint
                            : building->IsWall() ? Part_Wall
                                                 : Part_Core;
            *cell = u8(adds ? *cell + part : *cell - part);
        }
    }
    // The pictures of walls look up their neighbours in the grid, so this follows the loop. A
    // removed wall also leaves the animation list, which holds bare pointers.
    if (!building->IsWall()) return;
    if (adds) return ResetBuildStatus(node);
    RemoveSpecialWall(node);
    ResetNextWall(node, false);
}

// Takes off just the wall or core part and leaves the rings and the rest of the footprint, so the
// cells of the base then count as zone and no longer as building.
void BaseScene::RemoveBase(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    const Building* building = buildingOf(node);
    if (!info || !isInGrid(building)) return;
    for (int y = node->cellY; y < node->cellY + info->baseHeight; ++y) {
        for (int x = node->cellX; x < node->cellX + info->baseWidth; ++x) {
            u8* cell = _cell(x, y);
            // Bytes wrap at 256, so the addition below subtracts: 203 + 55 is 258 and becomes 2. A
            // bare core of 201 would become 0 and is raised to 1, which keeps the cell in the
            // zone. Skipping lower values keeps a second call from subtracting again.
            if (!cell || *cell < Part_Wall) continue;
            *cell = std::max<u8>(u8(*cell + (building->IsWall() ? LessWall : LessCore)), 1);
        }
    }
}

// ---- showing the zone

void BaseScene::ShowDefenseView(float seconds, bool own) {
    if (m_grid.empty()) return;
    const AreaInfo& area = m_map->GetAreaInfo(0);
    // The battle view is made once and used again until ResetAll drops it, while an own view is
    // made anew for each call.
    if (!own && !m_battleView) m_battleView = DefenseView::create(DefenseView::View_Battle, m_grid, area);
    DefenseView* view = own ? DefenseView::create(DefenseView::View_Own, m_grid, area) : m_battleView.get();
    // Read before the view is added, because the fade starts at 255 for a view that was already
    // shown and at 1 for a new one.
    const bool isShown = view->getParent();
    m_map->AddAreaBase(view);
    if (seconds > 0) view->SetFadeOutCallback(seconds, {this, &BaseScene::_defenseViewFaded}, isShown ? 255 : 1);
}

void BaseScene::HideDefenseView(float seconds, bool own) {
    if (own || !m_battleView || !m_battleView->getParent() || m_battleView->IsFading() || seconds <= 0) return;
    m_battleView->SetFadeOutCallback(seconds, {this, &BaseScene::_defenseViewFaded}, 255);
}

// ---- walls. They stand on every second cell and join the walls above and to the left; "end" pictures finish a row.

enum E_WallStatus { Wall_Alone = 0, Wall_Both = 1, Wall_Above = 2, Wall_Left = 3, Wall_End = 4 };

// Asks the grid first, so a node that isn't a wall is not returned. The result can still be null
// for a wall cell if the map has no node there.
INode* BaseScene::_wallAt(int x, int y) { return _isWallCell(x, y) ? m_map->GetNodeByCell(0, x, y) : nullptr; }

void BaseScene::PlayWallStatus(INode* wall, int status) {
    const NodeInfo* info = wall->GetNodeInfo();
    if (!info) return;
    // Brings a status back to its plain join, 6 to 2 for example, so callers may pass a wall's
    // present status even if it is an "end" picture.
    int played = std::max(status, 0) % Wall_End;
    const NodeInfo* looks = info;
    int level = 0;
    if (!info->mixParts.empty()) looks = NodeManager::GetInstance()->GetNodeInfo(info->mixParts[0].partNodeId, level);
    const int x = wall->cellX, y = wall->cellY;
    const bool up = _isWallCell(x, y - 2), left = _isWallCell(x - 2, y);
    const bool down = _isWallCell(x, y + 2), right = _isWallCell(x + 2, y);
    const int rows = up + down, columns = left + right;
    // A wall between two others in a straight line is no end; one neighbour, or one in each
    // direction, makes it one. A wall joined to the left with no other neighbour goes from 3 to 7,
    // if its node has that many pictures.
    const bool isEnd = played == Wall_Alone || rows + columns == 1 || (rows == 1 && columns == 1);
    if (looks && looks->statuses.size() > Wall_End && isEnd) played += Wall_End;
    wall->Play(played);
    // Follows Play, because the table of animations is searched by the wall's status.
    IsSpecialWall(wall) ? AddSpecialWall(wall) : RemoveSpecialWall(wall);
}

// The wall must be in the grid already. The walls above and to the left keep their joins, as they
// don't join this one, but they may stop being an end.
void BaseScene::ResetBuildStatus(INode* wall) {
    INode *above = _wallAt(wall->cellX, wall->cellY - 2), *left = _wallAt(wall->cellX - 2, wall->cellY);
    for (INode* neighbour : {above, left})
        if (neighbour) PlayWallStatus(neighbour, neighbour->statusId);
    PlayWallStatus(wall, above && left ? Wall_Both : above ? Wall_Above : left ? Wall_Left : Wall_Alone);
    ResetNextWall(wall, true);
}

// After a wall was added or removed, the next wall joins other neighbours.
void BaseScene::_joinNext(int x, int y, bool added, int corner, int both, int alone) {
    // `corner` is the join to the wall's other neighbour and `alone` the join to the changed wall.
    // For the wall below with status 7, 7 % 4 is Wall_Left: adding makes it Wall_Both, and
    // removing makes it Wall_Left again.
    if (!_isWallCell(x, y)) return;
    INode* next = m_map->GetNodeByCell(0, x, y);
    // The grid names a wall that the map doesn't have, so its part is taken off: 152 + 105 wraps
    // to 1.
    if (!next) {
        *_cell(x, y) += LessWall;
        return;
    }
    const int joins = next->statusId % Wall_End;
    if (added)
        PlayWallStatus(next, joins == corner || joins == Wall_Both ? Wall_Both : alone);
    else
        PlayWallStatus(next, joins == both || joins == corner ? corner : Wall_Alone);
}

void BaseScene::ResetNextWall(INode* wall, bool added) {
    const int x = wall->cellX, y = wall->cellY;
    // On adding, ResetBuildStatus has already refreshed these two.
    if (!added)
        for (INode* neighbour : {_wallAt(x, y - 2), _wallAt(x - 2, y)})
            if (neighbour) PlayWallStatus(neighbour, neighbour->statusId);
    _joinNext(x, y + 2, added, Wall_Left, Wall_Both, Wall_Above);
    _joinNext(x + 2, y, added, Wall_Above, Wall_Both, Wall_Left);
}

// ---- walls with an occasional animation

namespace {

struct WallActions {
    float interval = 0;
    std::map<std::array<int, 3>, int> nodes;  // node of the animation, by the wall's node, level and status

    static const WallActions& get() {
        static const WallActions table = [] {
            WallActions table;
            const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/WallAction.xml");
            const XmlRow root = document ? XmlRow(*document) : XmlRow();
            table.interval = root("Interval");
            for (XmlRow row : root) table.nodes[{row("NodeId"), row("lv"), row("status")}] = row("act");
            return table;
        }();
        return table;
    }
    int find(INode* wall, int level) const {
        const NodeInfo* info = wall->GetNodeInfo();
        const auto found = info ? nodes.find({info->nodeId, level, wall->statusId}) : nodes.end();
        return found == nodes.end() ? 0 : found->second;
    }
};

}  // namespace

bool BaseScene::IsSpecialWall(INode* wall) const {
    const Building* building = buildingOf(wall);
    return building && WallActions::get().find(wall, building->level);
}

// Walls in another look have animations of their own.
static int animationOf(INode* wall) {
    const Building* building = buildingOf(wall);
    if (!building) return 0;
    // A node level of 203 is looked up as 200; below 100 the building's own level is used.
    const int look = building->GetNodeLvl() / 100;
    return WallActions::get().find(wall, look ? look * 100 : building->level);
}

// Keeps the list free of duplicates and sorted by falling y. The cursor moves along when a wall is
// put in before it, so that it still points to the wall that is next.
void BaseScene::AddSpecialWall(INode* wall) {
    if (std::ranges::count(m_specialWalls, wall)) return;
    const auto isLower = [&](INode* other) { return other->getPositionY() < wall->getPositionY(); };
    const auto place = std::ranges::find_if(m_specialWalls, isLower);
    if (size_t(place - m_specialWalls.begin()) < m_wallCursor) ++m_wallCursor;
    m_specialWalls.insert(place, wall);
}

void BaseScene::RemoveSpecialWall(INode* wall) {
    const auto place = std::ranges::find(m_specialWalls, wall);
    if (place == m_specialWalls.end()) return;
    if (size_t(place - m_specialWalls.begin()) < m_wallCursor) --m_wallCursor;
    m_specialWalls.erase(place);
}

// Plays the animation for one row at a time
void BaseScene::WallActionUpdate(float dt) {
    // With walls at y 300, 300 and 280, the first run plays two and leaves the cursor on the
    // third; the next run plays that one and reaches the end, and the one after starts again at
    // the top.
    if (m_specialWalls.empty() || (m_wallTimer -= dt) > 0) return;
    m_wallTimer = WallActions::get().interval;
    if (m_wallCursor >= m_specialWalls.size()) m_wallCursor = 0;
    const float row = m_specialWalls[m_wallCursor]->getPositionY();
    for (; m_wallCursor < m_specialWalls.size(); ++m_wallCursor) {
        INode* wall = m_specialWalls[m_wallCursor];
        if (wall->getPositionY() < row) return;
        const int nodeId = animationOf(wall);
        INode* shown = nodeId ? NodeManager::GetInstance()->GetNode(nodeId, 1) : nullptr;
        if (!shown) continue;
        shown->setScale(shown->getScale() * NodeScale::inverse);
        // The animation is a child of the wall and not a node of the map, so it needs the handler
        // that removes it from its parent.
        shown->SetPlayStopEvent({this, &BaseScene::_removeFromParent});
        shown->Play(0, 0, false);
        shown->PlayWithoutMap();
        wall->addChild(shown);
    }
}

void BaseScene::OnFrame(float dt) { WallActionUpdate(dt); }
