/*
 * Loads the levels and daily limits of Best of Three, and turns a score into a level and a rank
 * into a reward. The levels are walked in order of their ids, so MaxScore has to grow with the id.
 */
#include "Classes/DBC/StaticDB_Best3.h"

#include "Classes/DBC/Table.h"

static Best3Limits s_limits;
static Table<&T_Best3_Level::Id> s_levels;

static DataFile _loadBest3Info("kq_data/BestOfThree.xml", [](XmlRow root) {
    const XmlRow config = root.child("Config");
    if (config) s_limits = {config("RefreshNumberMax"), config("BattleNumberMax"), config("BattleTime")};
    for (XmlRow row : root)
        if (row.name() == "Level") s_levels.add(Read<T_Best3_Level>(row));
});

const Best3Limits& StaticDB::GetBest3Limits() { return _loadBest3Info(s_limits); }
const std::map<u8, T_Best3_Level>& StaticDB::GetBest3Levels() { return _loadBest3Info(s_levels); }
const T_Best3_Level* StaticDB::GetBest3LvlInfo(u8 level) { return _loadBest3Info(s_levels)[level]; }

u8 StaticDB::GetBest3Level(u32 score) {
    u8 place = 0;
    for (const auto& [id, level] : GetBest3Levels()) {
        // With MaxScore 100, 200 and 0, a score of 100 or 150 passes the first level and stops at
        // the second: index 1.
        if (!level.MaxScore || u32(level.MaxScore) > score) return place;
        ++place;
    }
    return 0;
}

i32 StaticDB::GetBest3CreditReward(u8 level, u32 rank) {
    const T_Best3_Level* info = GetBest3LvlInfo(level);
    if (!info) return 0;
    // Where ranges overlap, the first in the table pays.
    const auto paid = std::ranges::find_if(info->rewards, [rank](const T_Best3_Reward& reward) {
        return reward.HighRank <= rank && (!reward.LowRank || reward.LowRank >= rank);
    });
    return paid == info->rewards.end() ? 0 : paid->Credit;
}
