// The territorial dispute: its ranks by score, its tasks, and what it costs to choose other heroes.
#pragma once
#include "Classes/DBC/ResInfo.h"

struct T_PTerritoryDanScore {
    i32 id, Parameter, Text;  // Parameter: the score that reaches it
    std::vector<TypeResInfoBig> rewards;
};

struct T_PTerritoryTask {
    u8 group;   // what is counted
    u16 Order;  // its number
    i32 Parameter;
    std::vector<TypeResInfoBig> rewards;
};

namespace StaticDB {

int GetPTerritoryTime();  // seconds that a country takes
const std::vector<i32>& GetPTerritoryResetCosts();
const std::vector<T_PTerritoryDanScore>& GetPTerritoryDans();  // the lowest first
const std::vector<T_PTerritoryTask>& GetPTerritoryTasks();
const T_PTerritoryDanScore* GetPTerritoryDanScore(int score);  // null: below the lowest
const T_PTerritoryDanScore* GetPTerritoryDan(int id);

}  // namespace StaticDB
