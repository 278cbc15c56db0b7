// The hatching, the dragons' event: its pass, its achievements and its gifts.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// A level of this pass, or of the Towers' pass.
struct T_EndlessBp {
    i32 Level = xml("Level");
    i32 Integral = xml("Integral");  // the points at which the level begins
    i32 Stamp = xml("Stamp");        // in the Towers' pass: the points from the level before
    std::vector<TypeResInfoBig> RewardElementary = xml("RewardElementary").from(3);
    std::vector<TypeResInfoBig> RewardHigh = xml("RewardHigh").from(3);
};

struct T_EvolutionPet {
    u16 ID = xml("ID");
    i32 Name = xml("Name"), P1 = xml("P1");
    std::string Icon = xml("Icon");
};

struct T_EvolutionAchievement {
    u16 ID = xml("ID");
    i32 P1 = xml("P1"), PetID = xml("PetID");
    std::string Icon = xml("Icon");
    std::vector<TypeResInfoBig> Award = xml("Award").from(3);
};

struct T_EvolutionGift {
    u16 ID = xml("ID");
    i32 Name = xml("Name"), Icon = xml("Icon");
    i32 BuyType = xml("BuyType");  // 1: free
    i32 Crystal = xml("Crystal"), Discount = xml("Discount"), BuyNum = xml("BuyNum");
    std::vector<TypeResInfoBig> Award = xml("Award").from(3);
};

struct T_EndlessRank {
    i32 first = 0, last = 0;
    std::vector<TypeResInfoBig> rewards = {};
};

struct EvolutionPass {
    // The number of levels in the table, and the points for each further level
    std::array<i32, 2> LoopReward = loopOf(xml("LoopReward"));
    std::vector<TypeResInfoBig> LoopRewardNormal = xml("LoopRewardNormal").from(3);
    std::vector<TypeResInfoBig> LoopRewardSenior = xml("LoopRewardSenior").from(3);
    std::vector<TypeResInfoBig> Gift = xml("Gift").from(3);
    std::map<u16, std::vector<T_EndlessBp>> levels = levelsOf(xml);  // by class
    const std::vector<T_EndlessBp>& LevelsOf(int classId) const;     // empty: there is no such class

    static std::array<i32, 2> loopOf(XmlValue text);
    static std::map<u16, std::vector<T_EndlessBp>> levelsOf(XmlRow root);
};

struct EvolutionSettings {
    i32 MaxLevel = xml("MaxLevel"), StrengthNum = xml("StrengthNum"), PowerMax = xml("PowerMax");
    i32 UseNum = xml("UseNum"), Time = xml("Time"), EliminateLevel = xml("EliminateLevel"), BPPower = xml("BPPower");
    std::map<u16, T_EvolutionPet> pets = {};
    std::vector<T_EndlessRank> ranks = {};
};

namespace StaticDB {

const EvolutionPass& GetDragonPass();
const std::vector<T_EndlessBp>& GetDragonBpReward(int classId);  // empty: there is no such class
const EvolutionSettings& GetDragonSettings();
const std::map<u16, T_EvolutionAchievement>& GetAllEvolutionAchievement();
const std::map<u16, T_EvolutionGift>& GetAllEvolutionGift();

}  // namespace StaticDB
