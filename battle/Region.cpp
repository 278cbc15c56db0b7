/*
 * Holds the objects of a battle and the grid of obstacles they stand on. The maps contain the
 * objects themselves; the lists, walls, targets and links are pointers into them. So an object
 * that goes has to leave the lists with DeleteObject and the other objects' pointers with
 * ResetMemoryPtr before DeleteManagerObject destroys it. Buildings, soldiers, heroes and
 * protectors draw their primary ids from one counter, which ClearRegionInfo sets back.
 */
#include "battle/Region.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "battle/SceneMap.h"

// The last id that the counter gives to soldiers, heroes and protectors.
static constexpr u16 LastFreeID = 65534;

// Unique as long as camps stay below 10: hero 12 of camp 1 has key 121, which hero 11 would share
// in a camp 11.
static u32 heroKey(u16 id, u8 camp) { return id * 10u + camp; }

// ---- the field

SceneStage* Region::InitRegionInfo(int map) {
    // A region whose grid is already set up keeps its objects and obstacles here; ClearRegionInfo
    // is what empties it.
    if (m_grid.empty()) ClearRegionInfo();
    stage.SetAreaInfo(SceneMap::Instance()->GetAreaInfo(map));
    return &stage;
}

void Region::ClearRegionInfo() {
    for (ObjectList* list : {&m_buildings, &m_soldiers, &m_heroes, &m_pets, &m_protectors}) list->clear();
    m_walls.clear();
    m_bindHeroLevels.clear();
    m_buildingsByPrimaryID.clear();
    m_buildingsById.clear();
    m_soldiersById.clear();
    m_heroIDs.clear();
    m_protectorsByOwner.clear();
    m_objectData.clear();
    // Ids are counted up before use, so the first object gets FirstID + 1.
    m_lastID = FirstID;
    m_grid.assign(GridCells, Free);
}

void Region::Walk() {
    for (ObjectList* list : {&m_soldiers, &m_heroes, &m_pets})
        for (CBaseObject* object : *list) object->Run();
}

// ---- objects without data

CBaseBuilding* Region::CreateBaseBuilding(u16 id) {
    CBaseBuilding& building = m_buildingsById[id];
    if (m_lastID < UINT16_MAX) ++m_lastID;
    building.type = Object_Building;
    building.primaryID = m_lastID;
    building.key = id;
    m_buildingsByPrimaryID[m_lastID] = &building;
    return &building;
}

// Null once the counter has run out; unlike heroes, soldiers get no reused ids.
CBaseSoldier* Region::CreateBaseSoldier() {
    if (m_lastID >= LastFreeID) return nullptr;
    CBaseSoldier& soldier = m_soldiersById[++m_lastID];
    soldier.primaryID = m_lastID;
    return &soldier;
}

// Finds the first gap from 2000 on, which needs the map's order: with 2000, 2001 and 2003 in use
// it returns 2002. 0 means that no id is left.
u16 Region::GetFreeGuid() const {
    constexpr u16 First = 2000;
    u16 id = First;
    for (auto used = m_soldiersById.lower_bound(First); used != m_soldiersById.end() && used->first == id; ++used) ++id;
    return id < LastFreeID ? id : 0;
}

CBaseSoldier* Region::CreateBaseHero(u16 id, u8 camp) {
    const u16 primaryID = m_lastID < LastFreeID ? ++m_lastID : GetFreeGuid();
    if (!primaryID) return nullptr;
    CBaseSoldier& hero = m_soldiersById[primaryID];
    hero.primaryID = primaryID;
    hero.camp = camp;
    // A hero created with NoHero can be found by his primary id, but not through GetBaseHero.
    if (id != NoHero) m_heroIDs[heroKey(id, camp)] = primaryID;
    return &hero;
}

// Protectors are kept by owner, one for each, and apart from the soldiers, so GetBaseObject
// doesn't find them.
CBaseSoldier* Region::CreateBaseProtector(i64 owner, u8 camp) {
    if (m_lastID >= LastFreeID) return nullptr;
    CBaseSoldier& protector = m_protectorsByOwner[owner];
    protector.primaryID = ++m_lastID;
    protector.camp = camp;
    return &protector;
}

// ---- lookup

CBaseSoldier* Region::GetBaseObject(u16 primaryID) { return Find(m_soldiersById, primaryID); }

// An id outside 16 bits is refused, since 65537 would otherwise be cut down to building 1.
CBaseBuilding* Region::GetBaseBuilding(int id) { return id == u16(id) ? Find(m_buildingsById, u16(id)) : nullptr; }

CBaseBuilding* Region::GetBuilding(u16 primaryID) {
    CBaseBuilding** building = Find(m_buildingsByPrimaryID, primaryID);
    return building ? *building : nullptr;
}

u16 Region::GetHeroPrimaryID(u16 id, u8 camp) const {
    const u16* primaryID = Find(m_heroIDs, heroKey(id, camp));
    return primaryID ? *primaryID : 0;
}

CBaseSoldier* Region::GetBaseHero(u16 id, u8 camp) {
    // Hero 0 of camp 0 has key 0 and stands for nobody.
    const u16 primaryID = heroKey(id, camp) ? GetHeroPrimaryID(id, camp) : 0;
    return primaryID ? GetBaseObject(primaryID) : nullptr;
}

CBaseSoldier* Region::GetBaseProtector(i64 owner) { return Find(m_protectorsByOwner, owner); }

Kq_Hero_Data* Region::GetObjectData(u16 primaryID) { return Find(m_objectData, primaryID); }

// ---- obstacles

void Region::SetObstacleInfo(CBaseObject* building, bool add) {
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    const T_BuildInfo* info = building->IsBuilding() ? StaticDB::GetBuildInfo(building->baseId) : nullptr;
    if (!area || !info || info->Type == BuildingType_Trap) return;  // traps are walked over

    const Kq_Point_ corner = building->getPosition();
    const u8 mark = info->IsWall() ? WallMark : BlockMark;
    // What hangs over the right edge goes on in the next row.
    for (int y = corner.y; y < corner.y + info->Lattice1; ++y) {
        for (int x = corner.x; x < corner.x + info->Lattice1; ++x) {
            // With a width of 40, x 40 in row 2 gives cell 120, which is x 0 of row 3.
            const int cell = x + y * area->width;
            // The cast turns a negative cell into a huge number, so this skips cells before the
            // grid as well as behind it.
            if (size_t(cell) >= m_grid.size()) continue;
            // Marks are added up, so where buildings overlap each takes back just its own. A
            // removal must therefore match an earlier entry at the same position.
            m_grid[cell] += add ? mark : -mark;
            if (mark != WallMark) continue;
            if (add)
                m_walls[cell] = building;
            else
                m_walls.erase(cell);
        }
    }
}

// Leaves open a band along the diagonal where x + y is size - 1, and takes the map to be square.
// With size 10 and half 3, cell (0, 7) is 2 off and stays, (0, 6) is 3 off and is blocked. Marks
// are overwritten here, not added to, so buildings have to be entered afterwards.
void Region::KeepBand(int half) {
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    if (!area || m_grid.empty()) return;
    const int size = area->width;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            if (std::abs(x + y - (size - 1)) >= half && size_t(x + y * size) < m_grid.size())
                m_grid[x + y * size] = BlockMark;
}

// Takes a place on the map, unlike GetNodeByCell, which takes a cell. The result is the sum of the
// marks there, or -1 outside the grid.
int Region::GetObstacleInfo(int x, int y) const {
    const Kq_Point_ cell = stage.GetCellPosition(x, y);
    if (cell == SceneStage::NoCell || m_grid.empty()) return -1;
    const size_t index = cell.x + cell.y * stage.GetAreaInfo()->width;
    return index < m_grid.size() ? m_grid[index] : -1;
}

CBaseObject* Region::GetNodeByCell(int x, int y) const {
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    CBaseObject* const* wall = area ? Find(m_walls, x + y * area->width) : nullptr;
    return wall ? *wall : nullptr;
}

// ---- removing

void Region::DeleteObject(CBaseObject* object) {
    // Takes the object off its list but doesn't destroy it.
    if (object->type == Object_Building) std::erase(m_buildings, object);
    if (object->type == Object_Soldier) std::erase(m_soldiers, object);
    if (object->type == Object_Hero) std::erase(m_heroes, object);
}

// Objects that stay in memory when they are removed, so that pointers to them remain good: all but
// buildings, soldiers and summoned heroes.
static bool isKept(const CBaseObject* object) {
    return !object->IsBuilding() && object->type != Object_Soldier && !(object->IsHero() && object->IsSummon());
}

void Region::DeleteManagerObject(CBaseObject* object) {
    const u16 primaryID = object->primaryID;
    if (object->IsBuilding()) {
        std::erase_if(m_walls, [=](const auto& wall) { return wall.second == object; });  // not all duels clear ruins
        m_buildingsByPrimaryID.erase(primaryID);
        if (GetBaseBuilding(object->key) == object) m_buildingsById.erase(object->key);
        return;
    }
    // The id must still lead to this very object, or the entry of another would be erased.
    if (isKept(object) || GetBaseObject(primaryID) != object) return;
    // Has to come before the next erase, which destroys the object whose key and camp are read
    // here.
    if (object->IsHero() && object->key != NoHero) m_heroIDs.erase(heroKey(object->key, object->camp));
    m_soldiersById.erase(primaryID);
}

// Reads the object to see whether it is kept, so it must be called while the object still exists.
// Buildings drop it as a target in either case.
void Region::ResetMemoryPtr(const CBaseObject* object) {
    for (CBaseObject* building : m_buildings)
        if (building->target == object) building->target = nullptr;
    if (isKept(object)) return;  // what his summoned heroes do still counts for him
    for (const ObjectList* list : {&m_soldiers, &m_heroes, &m_pets}) {
        for (CBaseObject* other : *list) {
            if (other->target == object) other->target = nullptr;
            if (other->secondTarget == object) other->secondTarget = nullptr;
        }
    }
    // Goes through the map and not the lists, so that soldiers and heroes who have left the lists
    // lose the link too.
    for (auto& [id, soldier] : m_soldiersById)
        if (soldier.link == object) soldier.link = nullptr;
}

// Compares addresses and doesn't look into the object that is gone.
void Region::Forget(const GameObject* gone) {
    const auto forget = [gone](auto& objects) {
        for (auto& [id, object] : objects)
            if (object.gameObject == gone) object.gameObject = nullptr;
    };
    forget(m_buildingsById);
    forget(m_soldiersById);
    forget(m_protectorsByOwner);
}

// ---- cells at the edge

Kq_Point_ Region::GetRandPos() {
    // Picks a cell near one of the four edges. With 40 cells across, near gives 0 or 1 at the low
    // end and 39 for both 2 and 3, so each end is equally likely. The number and order of the
    // draws must stay as they are, or later random numbers would differ between devices.
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    const int width = area ? area->width : 0, height = area ? area->height : 0;
    const bool isSide = stage.randGet(2);
    const int near = stage.randGet(4);
    const auto edge = [near](int cells) { return i16(near >= 2 ? cells - 1 : near); };
    if (isSide) return {edge(width), i16(stage.randGet(height))};
    return {i16(stage.randGet(width)), edge(height)};
}

// Shifts a cell by up to two along its edge, without leaving the map. At width 40, cell (1, 20)
// lies at a side, so x stays and y becomes 18 to 22; from x 2 to 37 it is x that changes.
Kq_Point_ Region::GetRandPos2(Kq_Point_ cell) {
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    if (!area) return cell;
    const auto near = [this](int from, int cells) {
        return i16(std::clamp(from + stage.randGet(5) - 2, 0, std::max(cells - 1, 0)));
    };
    if (cell.x > 1 && cell.x < area->width - 2) return {near(cell.x, area->width), cell.y};
    return {cell.x, near(cell.y, area->height)};
}
