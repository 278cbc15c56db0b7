// The season pass: its levels and tasks, and the competition that goes with it.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// ---- the competition

// How the competition's battles are rated.
struct T_BattlePassRating {
    double Parameter1 = xml("Parameter1"), Parameter2 = xml("Parameter2", 1), Parameter3 = xml("Parameter3", 1);
    double Parameter4 = xml("Parameter4"), Parameter5 = xml("Parameter5");
    int BuildExp = xml("BuildExp"), HeroExp = xml("HeroExp"), FailExp = xml("FailExp");
};

struct T_BattlePassSettings {
    i32 BattleNum = xml("BattleNum");
    i32 DefendPoints = xml("DefendPoints");
    i32 GSLimit = xml("GSLimit");
    std::vector<i32> BuyPrice = xml("BuyPrice").pieces();
    std::vector<i32> InactivityName = xml("InactivityName").pieces();
    std::vector<TypeResInfoBig> privilege4 = privileges(xml("privilege4"));
    T_BattlePassRating rating;

    static std::vector<TypeResInfoBig> privileges(XmlValue text);  // pairs of kind and amount
};

struct T_BattlePassRankReward {
    i32 Ranking = xml("Ranking");
    std::vector<TypeResInfoBig> Reward1 = xml("Reward1").of(3);
};

struct T_BattlePassTask {
    i32 TaskId = xml("TaskId");
    i32 TaskType = xml("TaskType");
    i32 TextId = xml("TextId");
    i32 Point = xml("Point");
    std::vector<TypeResInfoBig> Reward1 = xml("Reward1").of(3);
};

// ---- the pass

struct T_BPLvInfo {
    i32 Level = xml("Level");
    i32 Exp = xml("Exp");  // the sum of all levels up to this one
    // One of the free track, one of the gold track, one or two of the diamond track.
    std::vector<TypeResInfoBig> rewards = {};
};

struct T_BPSettings {
    i32 BuyLevelMax = xml("BuyLevelMax");
    i32 Price = xml("Price");      // experience for a tenth of a starlight
    i32 GSLimit = xml("GSLimit");  // the battle power that opens the pass
    i32 LastLevel = xml("LoopReward")[0];
    i32 LoopExp = std::max(xml("LoopReward")[1], 1);      // for each level beyond the table
    TypeResInfoBig ItemReward = xml("ItemReward").of(3);  // the avatar frame that comes with the diamond track
    std::vector<TypeResInfoBig> loopRewards = {};         // for everybody, then for owners of a paid track
    std::vector<TypeResInfoBig> dailyGift = xml("DailyGift").of(3);
    std::array<i32, 3> goldPrivileges{}, diamondPrivileges{};  // 1, 5 and 7; 1, 9 and 12
};

struct T_BPTask {
    i32 TextID = xml("TextID");  // a format that takes the goal
    i32 TaskID = xml("TaskID");
    i32 BpExp = xml("BpExp");
    i32 GO = xml("GO");  // the screen where the task is done
    i32 Condition_Num = xml("Condition_Num");
};

struct T_BPTaskSettings {
    i32 DailyTask = xml("DailyTask");
    i32 ChallengeNum = xml("ChallengeNum");
    i32 AppointTask = xml("AppointTask");  // the first task, with which the guide explains tasks
    i32 AppointExp = xml("AppointExp");
};

namespace StaticDB {

const T_BattlePassSettings& GetBattlePassSettings();
inline T_BattlePassRating GetBattlePassRating() { return GetBattlePassSettings().rating; }
const T_BattlePassRankReward* GetBattlePassRankRewardInfoByLv(i32 rank);
const T_BattlePassTask* GetTopCompetTaskById(i32 task);

const T_BPSettings& GetBPSettings();
inline int GetBattlePassGSLimit() { return GetBPSettings().GSLimit; }
const std::vector<T_BPLvInfo>* GetBPLvInfo(i32 passClass);  // 1 and 2 take turns, season by season
inline u16 GetBPItem() { return 2222; }                     // the item that raises the pass

const T_BPTaskSettings& GetBPTaskSettings();
const std::vector<T_BPTask>* GetBPTaskVec(i32 category);
const T_BPTask* GetBPTask(i32 category, i32 task);

inline int GetBPLoopLevel() { return GetBPSettings().LastLevel; }  // the level after which rewards repeat

}  // namespace StaticDB
