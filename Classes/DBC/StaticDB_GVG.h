// The world of the War of Alliances: floors in states, the cities on them, what marches take, rewards and tasks.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Single.h"

enum GVG_RES_TYPE : i32 { GVGRes_Food = 1, GVGRes_Water = 2, GVGRes_Stone = 3, GVGRes_Area = 100 };

// These bytes are also the record of the file HugeWorld.data.
struct BattlePalacesFloorData {
    u8 StateID = xml.parent()("StateID");
    u8 Capital = xml("Capital");
    u8 LocalX = xml("LocalX");
    u8 LocalY = xml("LocalY");
    u16 CityId = xml("CityId");
    u16 ID = xml("ID");
};
static_assert(sizeof(BattlePalacesFloorData) == 8);

// A level of a city; the id's last two digits are the level.
struct BattlePalacesMapCity {
    struct Buff {
        i32 type, value;
    };
    using Resources = std::map<i32, i32>;  // amounts by GVG_RES_TYPE

    i32 CityId = xml("CityId");
    i32 CityType = xml("CityType");
    i32 CityMax = xml("CityMax");
    i32 CityName = xml("CityName", 10001);
    i32 CityEye = xml("CityEye");
    i32 Level = xml.has("LevelUpRes") ? CityId % 100 : i32(xml("Level"));
    i32 CityPoint = xml("CityPoint");
    i32 CityHp = xml("CityHp");
    i32 CityRec = xml("CityRec");
    i32 DefNum = xml("DefNum");
    i32 DefMonster = xml("DefMonster");
    i32 CityMonster = xml("CityMonster");
    i32 CityMonsterRec = xml("CityMonsterRec");
    i32 NpcPower = xml("NpcPower");
    i32 CityDes = xml("CityDes");
    i32 BehindCity = xml("BehindCity");
    i32 HoldTime = xml("HoldTime", -1);
    std::vector<Buff> CountryBuff = xml("CountryBuff").from(2);
    i32 Belong = xml("Belong", -1);
    i32 DispelRange = xml("DispelRange", -1);
    i32 CampPoit = xml("CampPoit", -1);
    bool MapTip = int(xml("MapTip")) == 1;
    bool SmapTip = int(xml("SmapTip")) == 1;
    std::string CityRes = xml("CityRes");
    Resources ResType = xml("ResType").from(2);
    Resources CityResMax = xml("CityResMax").from(2);
    Resources LevelUpRes = xml("LevelUpRes").from(2);
};

std::vector<TypeResInfoBig> GVGRewards(XmlValue text);  // an entry without exactly three numbers is all 0

struct T_GVG_Huge_World_Rewards {
    i32 Rank = xml("Rank", -1);
    std::vector<TypeResInfoBig> TaskReward = GVGRewards(xml("TaskReward"));
};

struct T_GVG_Huge_World_MapRank_Rewards {
    i32 MapId = xml("MapId");
    std::map<i32, std::vector<T_GVG_Huge_World_Rewards>> rankings;  // by RankingType
};

struct T_GVG_Integral {
    i32 TextId = xml("TextId");
    i32 PointNum = xml("PointNum");
    i32 LandLv = xml("LandLv");
};

struct T_GVG_Task {
    i32 TaskId1 = xml("TaskId1");
    i32 TaskLv = xml("TaskLv");
    i32 TaskType = xml("TaskType");
    i32 TaskDes = xml("TaskDes");
    i32 TaskNum1 = xml("TaskNum1");
    std::array<i32, 2> TaskNum2 = xml("TaskNum2");
    i32 TaskCon = xml("TaskCon");
    i32 TaskNum3 = xml("TaskNum3");
    u8 MapType = xml("MapType", 1);
    std::vector<TypeResInfoBig> TaskReward = GVGRewards(xml("TaskReward"));
};

struct T_GVG_TaskMake {
    i32 MakeId = xml("MakeId");
    i32 TaskName = xml("TaskName");
    std::vector<T_GVG_Task> tasks = kids();
};

struct T_GVG_Map_Task {
    struct Group {
        std::vector<T_GVG_TaskMake> makes = kids();
    };
    i32 MapId = xml("MapId");
    std::vector<Group> groups = kids();
};

class StaticDB_GVG {
  public:
    // These bytes also begin the file HugeWorld.data.
    struct MapSettings {
        i32 CDTime = xml("CDTime");
        i32 SignTime = xml("SignTime");
        i32 MatchTime = xml("MatchTime");
        i32 GameTime = xml("GameTime");
        i32 SettleTime = xml("SettleTime");
        i32 Hero1 = xml("Hero"), Hero2 = xml("Hero");  // only kept for the file
        i32 Hero = xml("Hero");
        std::array<i32, 2> DifferenceTime = xml("DifferenceTime");
        std::array<i32, 10> StateKeyID{};  // by state
    };
    struct CitySettings {
        i32 TroopMax = xml("TroopMax");
        i32 ProtectTime = xml("ProtectTime");
        i32 RoyalPoint = xml("RoyalPoint");
        i32 GuildCityMax = xml("GuildCityMax");
        i32 TimeA = xml("TimeA");  // percent that each unit beyond 5 adds to the time
        i32 TimeB = xml("TimeB");  // time for one unit of distance
        i32 DistanceLimit = xml("DistanceLimit");
        i32 ReturnTime = xml("ReturnTime");
        i32 MoveResCost = xml("MoveResCost");
        i32 StrengtRec = xml("StrengtRec");
        i32 Strength = xml("Strength");
        std::array<i32, 2> StrengthW = xml("StrengthW");
        std::array<i32, 2> StrengthL = xml("StrengthL");
        i32 StrengthMoveCost = xml("StrengthMoveCost");
        i32 StrengthTime = xml("StrengthTime");
        i32 GuildMark = xml("GuildMark");
    };
    struct RankSettings {
        i32 RankingLimit2 = xml("RankingLimit2", -1);
        i32 RankingLimit3 = xml("RankingLimit3", -1);
    };
    static constexpr int m_nRegistCount = 4;

    static inline Single<StaticDB_GVG> m_pThis;
    StaticDB_GVG();
    virtual ~StaticDB_GVG() = default;

    virtual bool InitData(int& step);  // like StaticDB::InitData
    bool InitMapData();

    // ---- the loaded parts of the map and its cities
    const MapSettings& GetMapSettings() const { return m_map; }
    const CitySettings& GetCitySettings() const { return m_city; }
    const BattlePalacesFloorData* GetFloorData(i32 id) const;
    const std::map<u16, BattlePalacesFloorData>& GetFloors() const { return m_floors; }
    const std::map<i32, BattlePalacesMapCity>& GetCities() const { return m_cities; }
    const BattlePalacesMapCity* GetCityData(i32 id) const { return m_cities[id]; }
    const BattlePalacesMapCity* GetCityData(i32 id, i32 level) const { return GetCityData(id / 100 * 100 + level); }
    i32 GetStrength() const { return m_city.Strength; }
    i32 GetHeroStrengthW(i32 index) const { return m_city.StrengthW.at(index); }
    i32 GetHeroStrengthL(i32 index) const { return m_city.StrengthL.at(index); }
    i32 GetMoveNeedWell(i32 a, i32 b) const { return a * b * m_city.MoveResCost; }
    static const char* GetResTypeIcon(GVG_RES_TYPE type);

    // ---- these functions load their table
    const std::vector<T_GVG_TaskMake>* GetTaskMakes(i32 mapLevel, i32 group);
    const T_GVG_Task* GetTaskInfo(i32 mapLevel, i32 task);
    const std::vector<T_GVG_Huge_World_Rewards>* GetGVGGift(i32 mapLevel, i32 ranking);
    const std::vector<T_GVG_Integral>& GetIntegralShelfInfos();  // goods for the player's own points
    const std::vector<T_GVG_Integral>& GetIntegralUnionInfos();  // goods for the alliance's points
    i32 GetRankLimitLabour();
    i32 GetRankLimitImperial();

    // ---- marches, between floors or places; -1 for a floor that doesn't exist
    virtual double GetMoveDist(i32 fromFloor, i32 toFloor);
    virtual double GetMoveDist(i32 x1, i32 y1, i32 x2, i32 y2);
    virtual i32 GetMoveTime(i32 fromFloor, i32 toFloor, bool real);
    virtual i32 GetMoveTime(i32 x1, i32 y1, i32 x2, i32 y2, bool real);
    i32 GetCalcMoveTime(i32 x1, i32 y1, i32 x2, i32 y2);  // for one unit of distance
    static float GetNobilityRate();  // the part of a march's time that is left by the player's nobility
    i32 GetRealityMoveTime(i32 fromFloor, i32 toFloor, bool real, float rate);  // with the player's nobility
    i32 GetMoveStrength(i32 fromFloor, i32 toFloor);

    // ---- called by the data files
    void _loadGVGMap(XmlRow root);
    void _loadGVGCity(XmlRow root);
    void _loadGVGGift(XmlRow root);
    void _loadGVGTask(XmlRow root);
    bool _ReadGVGMapData();

  protected:
    enum File { Map, Cities, Rewards, Tasks };
    using Files = std::array<DataFile*, 5>;  // the steps of InitData
    explicit StaticDB_GVG(const Files& files) : m_files(files) {}
    bool load(File file) { return (*m_files[file])(); }

  private:
    Files m_files;
    MapSettings m_map;
    CitySettings m_city;
    RankSettings m_ranks;
    Table<&BattlePalacesFloorData::ID> m_floors;
    Table<&BattlePalacesMapCity::CityId> m_cities;
    std::vector<T_GVG_Huge_World_MapRank_Rewards> m_rewards;
    std::vector<T_GVG_Integral> m_points, m_alliancePoints;
    std::vector<T_GVG_Map_Task> m_tasks;
};
static_assert(sizeof(StaticDB_GVG::MapSettings) == 80);
