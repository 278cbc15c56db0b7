// Territorial dispute: its ranks by score, its tasks, and what it costs to choose other heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_PTerritoryDanScore {
    i32 id, Parameter, Text;  // Parameter: the score for the rank
    std::vector<TypeResInfoBig> rewards;
};

struct T_PTerritoryTask {
    u8 group;   // what the task counts
    u16 Order;  // the task's number
    i32 Parameter;
    std::vector<TypeResInfoBig> rewards;
};

namespace StaticDB {

int GetPTerritoryTime();  // seconds that it takes to conquer a land
const std::vector<i32>& GetPTerritoryResetCosts();
const std::vector<T_PTerritoryDanScore>& GetPTerritoryDans();  // the lowest rank first
const std::vector<T_PTerritoryTask>& GetPTerritoryTasks();
const T_PTerritoryDanScore* GetPTerritoryDanScore(int score);  // null: the score is below the lowest rank
const T_PTerritoryDanScore* GetPTerritoryDan(int id);

}  // namespace StaticDB
