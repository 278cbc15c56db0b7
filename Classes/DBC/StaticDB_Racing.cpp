/*
 * Loads the ladder's settings, daily rewards and battle prizes from RankingNew.xml, and finds the
 * entry for a rank. An entry names only the rank where it begins and applies until the next one,
 * so both lookups go through lastUpTo.
 */
#include "Classes/DBC/StaticDB_Racing.h"

#include "Classes/DBC/Table.h"

RacingTables::RacingTables() {
    enum { Rewards = 2, Prizes = 3 };
    for (XmlRow group : xml)
        for (XmlRow row : group) {
            const int type = group("Type");
            if (type == Rewards) rewards.push_back(Read<RacingReward>(row));
            // EachPrize is read as exactly three numbers, so rows with another count are left out.
            if (type == Prizes && row("EachPrize").pieces().size() == 3) prizes.push_back(Read<RacingEachPrize>(row));
        }
}

// The last row that begins at this rank or before.
template <class T>
static const T* lastUpTo(const std::vector<T>& rows, i32 T::*first, int rank) {
    // Needs rows in ascending order. With rows that begin at 1, 4 and 11, rank 7 stops at 11 and
    // steps back to 4. Rank 0 or an empty table gives null.
    const auto next = std::ranges::find_if(rows, [=](const T& row) { return row.*first > rank; });
    return next == rows.begin() ? nullptr : &*std::prev(next);
}

const RacingReward* RacingTables::reward(int rank) const { return lastUpTo(rewards, &RacingReward::RankPrizeId, rank); }
const RacingEachPrize* RacingTables::prize(int rank) const { return lastUpTo(prizes, &RacingEachPrize::EachId, rank); }

static RacingTables s_tables;
static DataFile _loadRacingRewardInfo("kq_data/RankingNew.xml",
                                      [](XmlRow root) { s_tables = Read<RacingTables>(root); });

const RacingConfig& StaticDB::GetRacingConfig() { return _loadRacingRewardInfo(s_tables).config; }
const RacingReward* StaticDB::GetRacingAward(int rank) { return _loadRacingRewardInfo(s_tables).reward(rank); }

const RacingEachPrize* StaticDB::GetRacingEachPrize(int rank, bool previous) {
    const RacingEachPrize* prize = _loadRacingRewardInfo(s_tables).prize(rank);
    // Stepping back works because the entries lie side by side in a vector; the first has none
    // before it and is returned itself.
    return prize && previous && prize != &s_tables.prizes.front() ? prize - 1 : prize;
}
