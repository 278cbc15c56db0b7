/*
 * Keeps the flame rewards and picks one by percentage.
 */
#include "Classes/DBC/StaticDB_FlameReward.h"

#include "Classes/DBC/Table.h"

static Table<&FlameReward::id> s_rewards;
static DataFile _loadConsortiaFlameReward("kq_data/ConsortiaFlame.xml", [](XmlRow root) {
    for (XmlRow row : root)
        if (row.name() == "reward") s_rewards.add(Read<FlameReward>(row));
});

u8 StaticDB::GetFlameRewardIndex(u16 percent) {
    if (!percent) return 0;
    // Takes the first match in table order, so higher percentages must come first: with 100, 50
    // and 20, a value of 60 picks the second.
    const auto reached =
        std::ranges::find_if(s_rewards, [=](const auto& one) { return u16(one.second.percent) <= percent; });
    return reached == s_rewards.end() ? 0 : reached->first;
}

const FlameReward* StaticDB::GetFlameReward(u8 id) { return s_rewards[id]; }
