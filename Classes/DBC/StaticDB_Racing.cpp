#include "Classes/DBC/StaticDB_Racing.h"

#include "Classes/DBC/Table.h"

static RacingConfig s_config;
static std::vector<RacingReward> s_rewards;
static std::vector<RacingEachPrize> s_prizes;

static DataFile _loadRacingRewardInfo("kq_data/RankingNew.xml", [](XmlRow root) {
    enum { Rewards = 2, Prizes = 3 };
    s_config = Read<RacingConfig>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) {
            const int type = group("Type");
            if (type == Rewards) s_rewards.push_back(Read<RacingReward>(row));
            if (type == Prizes && row("EachPrize").pieces().size() == 3) s_prizes.push_back(Read<RacingEachPrize>(row));
        }
});

// The last row that begins at this rank or before.
template <class T>
static const T* lastUpTo(const std::vector<T>& rows, i32 T::*first, int rank) {
    const auto next = std::ranges::find_if(rows, [=](const T& row) { return row.*first > rank; });
    return next == rows.begin() ? nullptr : &*std::prev(next);
}

const RacingConfig& StaticDB::GetRacingConfig() { return _loadRacingRewardInfo(s_config); }

const RacingReward* StaticDB::GetRacingAward(int rank) {
    return lastUpTo(_loadRacingRewardInfo(s_rewards), &RacingReward::RankPrizeId, rank);
}

const RacingEachPrize* StaticDB::GetRacingEachPrize(int rank, bool previous) {
    const RacingEachPrize* prize = lastUpTo(_loadRacingRewardInfo(s_prizes), &RacingEachPrize::EachId, rank);
    return prize && previous && prize != &s_prizes.front() ? prize - 1 : prize;
}
