// The Racing Ladder.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct RacingConfig {
    i32 FreeRefresh = xml("FreeRefresh");  // free changes of opponents a day
    i32 PayRefresh = xml("PayRefresh");
    i32 PayRefreshPrice = xml("PayRefreshPrice");
    i32 MaxNum = xml("MaxNum");          // attempts
    i32 AddTime = xml("AddTime");        // seconds until there is another attempt
    i32 ItemAddMax = xml("ItemAddMax");  // attempts a day that a free pass brings
    // The ladder rests between these minutes of the day.
    i32 StartingTime = xml("StartingTime"), EndTime = xml("EndTime");
};

// The daily reward from this rank on.
struct RacingReward {
    i32 RankPrizeId = xml("RankPrizeId");
    std::vector<TypeResInfoBig> RankPrize = xml("RankPrize").of(3);
};

// The reward for each battle, from this rank on.
struct RacingEachPrize {
    struct Prize {
        i32 kind, won, lost;
    };
    i32 EachId = xml("EachId");
    Prize EachPrize = xml("EachPrize").of(3);
};

// The game has one set of these tables, the stand-in server another.
struct RacingTables {
    RacingConfig config;
    std::vector<RacingReward> rewards;
    std::vector<RacingEachPrize> prizes;

    RacingTables();                              // from the file's root
    const RacingReward* reward(int rank) const;  // null: there is none for this rank
    const RacingEachPrize* prize(int rank) const;
};

namespace StaticDB {

const RacingConfig& GetRacingConfig();
const RacingReward* GetRacingAward(int rank);
const RacingEachPrize* GetRacingEachPrize(int rank, bool previous);  // previous: the entry of the ranks before

}  // namespace StaticDB
