// The pass of the Towers and of the endless journey.
#pragma once
#include "Classes/DBC/StaticDB_Evolution.h"

struct EndlessPass : EvolutionPass {    // the table gives a level's points from the level before
    i32 Price = priceOf(xml("Price"));  // points for one starlight
    i32 BuyLevelMax = xml("BuyLevelMax"), privilege = xml("privilege");

    static i32 priceOf(XmlValue text);
};

struct T_EndlessTask {
    i32 Id = xml("Id"), TextID = xml("TextID"), Condition_Num = xml("Condition_Num"), Reward = xml("Reward");
    i32 Difficulty = xml("Difficulty"), Type = xml("Type"), GO = xml("GO");
};

namespace StaticDB {

const EndlessPass& GetEndlessPass();
const std::vector<T_EndlessBp>& GetEndlessBpReward(int classId);  // empty: there is no such class
const T_EndlessTask* GetEndlessTask(int id);

}  // namespace StaticDB
