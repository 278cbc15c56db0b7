// The Sand Table, a map that players explore.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_STL_PLOT {
    u8 Type = xml("Type");
    u16 NeedLv = xml("NeedLv");  // the sand-table level that opens the plot
    u16 Id = xml("Id");
    i32 ImgId = xml("ImgId");
    i32 ImgId2 = xml("ImgId2");
    i32 ImgId3 = xml("ImgId3");
};

struct T_STL_LevelExp {
    u8 Level = xml("Level", 1);
    u8 MonsterNum = xml("MonsterNum");
    u8 EventNum = xml("EventNum");
    u8 BuySP = xml("BuySP");
    u16 MaxSP = xml("MaxSP");
    i32 Exp = xml("Exp");
};

struct ST_MONSTER {
    i32 id, level;
};

// The monsters of a plot.
struct T_STL_MONSTER {
    struct Placed {
        i32 code, id, level;  // the code's last digit is the place, from 1
    };
    i32 Id = xml("Id");
    i32 UseGems = xml("UseGems");  // price of beating the team at once
    i32 UseSP = xml("UseSP");      // stamina for an attack
    std::vector<Placed> Monster = xml("Monster").from(3);
};

// What stamina costs.
struct T_STL_BuySP {
    struct Price {
        i32 NeedGems = xml("NeedGems");
    };
    i32 RestoreSP = xml("RestoreSP");
    std::vector<Price> prices = kids();  // of the first purchase of a day, the second, ...
};

struct T_ST_BossNum {
    u16 Num;
    std::vector<TypeResInfoBig> Reward;
};

struct T_ST_Boss {
    i32 ID = xml("ID");
    i32 MonsterId = 0, attendant = 0;    // attendant: fights beside a boss who is no event's
    std::vector<RewardResInfo> rewards;  // rewards of this boss: items, then currencies
    std::vector<i32> BOSS_text;
    std::vector<T_ST_BossNum> tiers;

    T_ST_Boss();
};

struct T_ST_BossSkill {
    i32 WarehouseID = xml("WarehouseID");
    std::vector<i32> SkillID = xml("SkillID");
};

struct T_ST_BattleBuff {
    i32 ID = xml("ID");
    i32 BuffType = xml.begin()("BuffType");
};

struct T_STL_Event {
    u16 Id = xml("Id");
    std::vector<ItemInfo> Item = xml("Item").from(1);
    u16 Condition_Item = xml("Condition_Item");
};

// A level of a building that yields essence.
struct T_STL_BuildLvlInfo {
    u32 cost = xml(costOf(int(xml.parent()("Id"))));  // the price of this level, in red essence
    u32 UpExp = xml("UpExp");
    u32 Resource_Productivity = xml("Resource_Productivity");  // yield in an hour
    u32 Resources_Stored = xml("Resources_Stored");
    u8 level = xml.position(), UpTime = xml("UpTime");  // UpTime: seconds

  private:
    // Wells have one column for it, fields another, other buildings none.
    static const char* costOf(int building) { return building == 1 ? "UpGold" : building == 2 ? "UPRubyCrystal" : ""; }
};
struct T_STL_BuildInfo {
    u16 Id = xml("Id");
    i32 NameId = xml("NameId"), TextId = xml("TextId");
    u8 Resource_Type = xml("Resource_Type");
    std::vector<T_STL_BuildLvlInfo> levels = kids();

    const T_STL_BuildLvlInfo* LevelByExp(u32 exp) const;  // the highest level that `exp` has reached
};

namespace StaticDB {

const T_STL_Event* GetSTLEvent(u16 id);
const T_STL_BuildInfo* GetBuildInfoSTL(u16 id);
const T_STL_BuildLvlInfo* GetBuildSTLLvlInfo(u16 id, u8 level);  // level: from 1
const T_STL_BuildLvlInfo* GetBuildSTLLvlInfoByExp(u16 id, u32 exp);

}  // namespace StaticDB

namespace StaticDB_ST {

inline constexpr int m_nRegistCount = 5;
bool InitData(int& step);  // like StaticDB::InitData

// Functions that load their table say so; the others only know what is loaded.
const T_STL_PLOT* GetSTLPlotInfo(i32 id);
std::vector<const T_STL_PLOT*> GetSTLPlots(int level);  // plots that are open at this level
// Plots that open above level `from`, up to `to`.
void GetAdditionPlots(std::map<u16, T_STL_PLOT>& plots, u16 from, u16 to);

u16 GetSandTableLvl(u32 exp);  // loads the table
i32 GetSTLExpByLvl(u8 level);
const T_STL_LevelExp* GetSTLvlInfo(u8 level);
u8 GetBuySp(u8 level);
u8 GetTopLevel();
i32 GetSTPowerLimit();  // loads the table
struct LevelSettings {
    i32 NeedFight = xml("NeedFight", 5000);  // the battle power that lets a player in
    i32 ExpPrice = xml("ExpPrice");          // experience for one starlight
    i32 BuyLevel = xml("BuyLevel");          // the highest level that can be bought
};
const LevelSettings& GetLevelSettings();  // loads the table

using MonsterTeam = std::array<ST_MONSTER, 9>;  // by place; 0: an empty place
void GetSTMonsterTeam(i32 team, MonsterTeam& monsters);
i32 GetSTMonsterTeamHead(i32 team);  // one of the team's strongest monsters, chosen at random
i32 GetGodKillSTMosterCost(i32 team);
i32 GetKillSTMosterSPCost(i32 team);

i32 GetBuySPNeedCredit(i32 bought);
i32 GetRestoreSP();

u16 GetBossVersion();  // the highest version below 1000
const T_ST_Boss* GetSTBossInfo(u32 id);
const T_ST_BossSkill* GetSTBossSkill(i32 warehouse);  // loads the table
const T_ST_BattleBuff* GetSTBattleBuffInfo(u32 id);

}  // namespace StaticDB_ST
