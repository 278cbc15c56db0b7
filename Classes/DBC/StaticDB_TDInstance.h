// The levels and challenges of the Towers of the pass, their monsters, and the mode's prices and rewards.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "engine/Geometry.h"
#include "xml/XmlRow.h"

struct T_TDInstace {
    enum E_Type : i32 { Level = 1, Challenge, Journey };
    // Rows that tell when all challenges, or all journeys, open.
    static constexpr int AllChallenges = 10000, AllJourneys = 30000;
    i32 ID = xml("ID");
    i32 Type = xml("Type");
    i32 Name = xml("Name");  // the number in the name
    i32 MapID = xml("MapID");
    i32 Time = xml("Time");  // ms; 0: no time limit
    i32 TotalWave = xml("TotalWave");
    i32 FailNum = xml("FailNum");  // the number of monsters on the field that means defeat
    i32 MonGroup = xml("MonGroup");
    i32 DareNum = xml("DareNum");      // how often monsters can be called
    i32 SuperTime = xml("SuperTime");  // ms until the super boss
    i32 AttributesText = xml("AttributesText"), IntegralText = xml("IntegralText");
    std::map<u8, u16> Pre_Instance = xml("Pre_Instance").of(2);  // entry 1: the level that must be won before
    std::vector<TypeResInfoBig> FirstAward = xml("FirstAward").of(3);
    std::vector<i32> MonsterTip = xml("MonsterTip");
    std::vector<i32> DailyReward = xml("DailyReward");  // two numbers, then items
};

struct T_TDSettings {
    i32 Strength = xml("Strength");        // the most strength
    i32 Cost = xml("Cost");                // strength for a battle
    i32 ReplyCd = xml("ReplyCd");          // seconds until a point of strength comes back
    i32 CostDiamond = xml("CostDiamond");  // price of a purchase of strength, in starlight
    i32 BuyStrength = xml("BuyStrength");  // strength from one purchase
    i32 BuyMax = xml("BuyMax");
    // Fast rewards of the patrol: price, and number a day.
    i32 HungUpCost = xml("HungUpCost"), HungUpMax = xml("HungUpMax");
    i32 HungUpTimeMax = xml("HungUpTimeMax");  // the longest patrol that counts, in seconds
    float DareCd = i32(xml("DareCd")), IntegralBossCd = i32(xml("IntegralBossCd")), RuneBossCd = i32(xml("RuneBossCd"));
    i32 RuneBoss = xml("RuneBoss");  // the stage from which on the boss can be called
    std::vector<std::array<i32, 2>> Price = xml("Price").from(2);
    std::vector<TypeResInfoBig> FreeDailyGift = xml("FreeDailyGift").of(3), PayDailyGift = xml("PayDailyGift").of(3);
};

// The monsters of a wave that come first.
struct T_TDMonGroup {
    i32 WaveNum = xml("WaveNum");
    i32 MonsterID = xml("MonsterID"), MonsterCopy = xml("MonsterCopy", 1);
    i32 StartTime = xml("StartTime");  // ms
    i32 StartFrame = StartTime / 100 * 3;
};

struct T_TDMon {
    i32 MonsterID = xml("MonsterID");
    i32 Name = xml("Name"), Type = xml("Type"), ModelID = xml("ModelID");
    i32 HP = xml("HP"), Move_Speed = xml("Move_Speed");
    i32 SetDeadNum = xml("SetDeadNum");  // hits that kill the monster on patrol
    i32 Scale = xml("Scale");            // percent
};

namespace StaticDB {

const T_TDInstace* GetTDInstaceInfo(int id);
int GetInstanceFailNum(int id);
const T_TDSettings& GetTDSettings();
int GetTDPrivilege(u8 privilege);
std::vector<u32> PrepareDatas();  // the monsters of each level
std::vector<const T_TDInstace*> FetchTDChallengeInstaces();
int GetNextLordLvExp(int level);

int GetTDHeroSiteId(int map, int x, int y);  // from 1; 0: there is no such site
engine::Point GetTDSitexy(int map, int site);
int GetNextWaveTime(int group, int wave);                 // ms; 0: there is no such wave
const std::map<u16, T_TDMonGroup>& GetAFKMon(int group);  // by wave
std::vector<i32> GetTDBossTip(int group, int wave);
const T_TDMon* GetTDMonsterDatas(int id);

}  // namespace StaticDB
