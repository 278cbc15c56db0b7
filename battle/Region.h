#pragma once
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "battle/CBaseBuilding.h"
#include "battle/CBaseSoldier.h"
#include "battle/EctypeBuilding.h"
#include "battle/SceneStage.h"

struct Kq_TowerHero_Data;
union MSG_RESP_BUILDINGBINDHERO;
union MSG_RESP_ECTYPE_BUILDING_PLUS;

// The field of one battle: it makes and owns every object, numbers them, and keeps the grid of obstacles. Its lists are
// in the order of creation. Functions that make objects return null when there are too many.
class Region {
  public:
    static constexpr int GridCells = 180 * 180;
    static constexpr u16 NoHero = 65535;  // the id of heroes that nobody looks up by id
    // Numbers that walls and other buildings add to a cell.
    enum Obstacle : u8 { Free = 0, WallMark = 151, BlockMark = 201 };

    SceneStage stage;

    SceneStage* InitRegionInfo(int map);
    void SetAreaInfo(const CBaseAreaInfo* area) { stage.SetAreaInfo(area); }
    void ClearRegionInfo();
    void BattleCompleted() { ClearRegionInfo(); }
    void Walk();  // each frame

    // ---- making objects without data
    CBaseBuilding* CreateBaseBuilding(u16 id);
    CBaseSoldier* CreateBaseSoldier();
    CBaseSoldier* CreateBaseHero(u16 id, u8 camp);
    CBaseSoldier* CreateBaseProtector(i64 owner, u8 camp);

    // ---- making objects from the data of players, dungeons and towers
    static constexpr u8 LastPosition = 8;  // heroes on later positions aren't listed
    void PushDefenderBuilding(CBaseBuilding* building, const EctypeBuilding* data, GameObject* gameObject);
    CBaseSoldier* PushSoldier(u16 site, u16 soldier, u8 level, GameObject* gameObject);
    CBaseSoldier* CreateHero(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp, u8 position);
    CBaseSoldier* PushAttackerHero(const Kq_Hero_Data& data, GameObject* gameObject);
    CBaseSoldier* PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject);
    CBaseSoldier* PushHeroBindBuild(const Kq_Hero_Data& data, GameObject* gameObject);  // only levels his building
    CBaseSoldier* CreatePet(Kq_Hero_Data data, GameObject* gameObject, u8 camp);
    CBaseSoldier* PushProtector(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp);
    CBaseSoldier* CreateTowerHero(const Kq_TowerHero_Data& data, GameObject* gameObject, u8 camp, u8 position);
    CBaseSoldier* CreateTowerMonster(const Kq_TowerHero_Data& data, GameObject* gameObject, u8 camp, u8 position);

    // ---- filling objects from the static data, and listing them
    void AddBuildingInfo(CBaseBuilding* building);
    void AddSoldierInfo(CBaseSoldier* soldier);
    void AddHeroInfo(CBaseSoldier* hero, const Kq_Hero_Data& data, u8 position);
    void AddPetInfo(CBaseSoldier* pet, const Kq_Hero_Data& data);
    void AddProtectorInfo(CBaseSoldier* protector, const Kq_Hero_Data& data);
    static void ObjectInfo(CBaseSoldier* soldier, const Kq_Hero_Data& data);

    // ---- skills from what heroes carry
    void Posy(CBaseSoldier* hero, const Kq_Hero_Data& data);
    static void AddTalentSkill(u16 skill, CBaseSoldier* hero);  // replaces a lower level of the same skill

    // ---- looking up objects: null or 0 for unknown ones
    CBaseSoldier* GetBaseObject(u16 primaryID);  // soldiers, heroes and pets
    CBaseBuilding* GetBaseBuilding(int id);
    CBaseBuilding* GetBuilding(u16 primaryID);
    CBaseSoldier* GetBaseHero(u16 id, u8 camp);
    u16 GetHeroPrimaryID(u16 id, u8 camp) const;
    CBaseSoldier* GetBaseProtector(i64 owner);
    u16 GetFreeGuid() const;
    const ObjectList& GetSoldiersList() const { return m_soldiers; }
    const ObjectList& GetHeroList() const { return m_heroes; }
    const ObjectList& GetPetList() const { return m_pets; }
    const ObjectList& GetBuildingList() const { return m_buildings; }
    const ObjectList& GetProtectorList() const { return m_protectors; }
    void PushObjectData(const Kq_Hero_Data& data, u16 primaryID) { m_objectData[primaryID] = data; }
    Kq_Hero_Data* GetObjectData(u16 primaryID);
    void DelObjectData(u16 primaryID) { m_objectData.erase(primaryID); }

    // ---- the grid of obstacles, row by row
    const u8* GetObstacle() const { return m_grid.empty() ? nullptr : m_grid.data(); }
    int GetObstacleInfo(int x, int y) const;  // x, y: a place of the map; -1 outside
    void SetObstacleInfo(CBaseObject* building, bool add);
    void KeepBand(int half);                         // closes cells farther from the line between the sides
    CBaseObject* GetNodeByCell(int x, int y) const;  // the wall on this cell
    void RemoveBuilding(CBaseObject* building) { SetObstacleInfo(building, false); }

    // ---- removing objects: first from the lists, then for good
    void DeleteObject(CBaseObject* object);
    void DeleteManagerObject(CBaseObject* object);   // ordinary heroes aren't removed
    void ResetMemoryPtr(const CBaseObject* object);  // first of all: nobody names an object that is removed
    void Forget(const GameObject* gone);             // for a node that is gone: its object fights on unseen

    // ---- heroes bound to buildings, which strengthen them
    void Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO* m);
    void AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS* m);
    void AddBuildingBindHeroLevel(const CBaseObject* building);
    const std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int building) const;
    static int GetBuildingBindType(int subType);

    // ---- cells at the edge, where units arrive
    Kq_Point_ GetRandPos();
    Kq_Point_ GetRandPos2(Kq_Point_ cell);

  private:
    static constexpr u16 FirstID = 50;

    bool isHeroPost(u16 building);
    void placeAtSite(CBaseSoldier* soldier);  // puts the soldier somewhere beside his site
    void list(CBaseSoldier* hero, u8 position);
    std::vector<BuildingBindHeroExpLevel>* newBindHeroLevels(int building);

    std::map<int, CBaseObject*> m_walls;  // by the index of each cell that a wall covers
    std::vector<u8> m_grid;
    ObjectList m_buildings, m_soldiers, m_heroes, m_pets, m_protectors;
    std::map<i32, std::vector<BuildingBindHeroExpLevel>> m_bindHeroLevels;
    u16 m_lastID = FirstID;
    std::map<u16, CBaseBuilding> m_buildingsById;
    std::map<u16, CBaseSoldier> m_soldiersById;  // soldiers, heroes and pets, by primary id
    std::map<u32, u16> m_heroIDs;                // primary ids by hero id and camp
    std::map<i64, CBaseSoldier> m_protectorsByOwner;
    std::map<u16, Kq_Hero_Data> m_objectData;
    std::map<u16, CBaseBuilding*> m_buildingsByPrimaryID;
};
