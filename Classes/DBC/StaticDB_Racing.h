// The ladder of the arena.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct RacingConfig {
    i32 FreeRefresh = xml("FreeRefresh");  // other opponents a day
    i32 PayRefresh = xml("PayRefresh");
    i32 PayRefreshPrice = xml("PayRefreshPrice");
    i32 MaxNum = xml("MaxNum");                                        // attempts
    i32 AddTime = xml("AddTime");                                      // seconds until another one
    i32 ItemAddMax = xml("ItemAddMax");                                // attempts a day that a free pass brings
    i32 StartingTime = xml("StartingTime"), EndTime = xml("EndTime");  // it rests between these minutes of the day
};

// From this rank on, once a day.
struct RacingReward {
    i32 RankPrizeId = xml("RankPrizeId");
    std::vector<TypeResInfoBig> RankPrize = xml("RankPrize").of(3);
};

// From this rank on, for each battle.
struct RacingEachPrize {
    struct Prize {
        i32 kind, won, lost;
    };
    i32 EachId = xml("EachId");
    Prize EachPrize = xml("EachPrize").of(3);
};

namespace StaticDB {

const RacingConfig& GetRacingConfig();
const RacingReward* GetRacingAward(int rank);
const RacingEachPrize* GetRacingEachPrize(int rank, bool previous);  // or the one of the ranks before

}  // namespace StaticDB
