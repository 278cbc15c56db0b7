// World Boss: the waves of the first boss, the trickster's questions, donations, the legion's leaders, and the rewards
// for all of them.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct LegionInfo {
    struct Hero {
        u16 baseId;
        u8 level, skillLevel;
        u16 talent;
    };
    u16 Frame = xml("Frame");  // the frame of the battle
    u8 MonsterNum = xml("MonsterNum");
    u16 WaveNum = xml("WaveNum");
    std::vector<Hero> monsters = xml("MonsterId").of(4);
};

struct T_WB_Trick_QA {
    i32 textId = 0, text1Id = 0, text2Id = 0;  // the question, then the texts after a right and a wrong answer
};

struct T_WB_Donate {
    i32 step = 0, limit = 0;
    float rate = 0;  // points for one unit
};

struct T_WB_Leader {
    u8 BossId = xml("BossId");
    i32 MonsterId = xml("MonsterId")[0], HP = xml("HP");
    std::vector<i32> BossText = xml("BossText").of(1);
    i32 BossText1 = xml("BossText1");  // the text about the boss
    i32 PosX = xml("PosX"), PosY = xml("PosY"), Times = xml("Times");
    std::string BossIcon = xml("BossIcon");
};

struct T_WorldReward {
    i32 low = xml("Ranking")[0], high = xml("Ranking")[1];  // ranks from and to; high 0: all further ranks
    std::vector<TypeResInfoBig> items = xml("RewardItem").of(3);
};

struct T_WorldRewardInfo {
    u8 Id = 0;  // the activity's number, from 1
    size_t RewardColumns = 0;
    std::vector<T_WorldReward> rows{};
    const T_WorldReward* GetRewardByRankId(int rank) const;
};

namespace StaticDB {

int GetWorldBossChallengeTimes();
bool IsWorldBossOneBuilding(u16 baseId);  // true if the building may stand in the city against the first boss
const std::vector<LegionInfo>& GetLegionInfos();
const std::vector<T_WB_Trick_QA>& GetWorldBossQuestions();
const T_WB_Donate& GetWorldBossDonateRes(u8 number);  // number: 1 to 4; an empty entry for others
const T_WB_Leader* GetWorldBossLeaderRes(u8 boss);
const std::vector<i32>& GetWorldBossMagicIds();
const T_WorldRewardInfo* GetWorldRewardInfo(u8 id);
const T_WorldReward* GetWorldRewardByRankId(u8 id, int rank);

}  // namespace StaticDB
