/*
 * Loads one file into the settings, the boss table and two reward maps, which the getters reach
 * through _loadCampBossInfo. The buff getters build on the settings alone, while both reward
 * getters share the search in upTo.
 */
#include "Classes/DBC/StaticDB_CampBoss.h"

#include "Classes/DBC/Table.h"

using Rewards = std::map<i32, std::vector<TypeResInfo>>;  // each entry holds up to the next one

static StaticDB::CampBossSettings s_settings;
static Table<&T_CampBossInfo::BOSS> s_bosses;
static Rewards s_battleRewards, s_rankRewards;

static void read(Rewards& rewards, XmlRow group, const char* key, const char* list) {
    rewards.clear();
    for (XmlRow row : group) {
        std::vector<TypeResInfo> entries = row(list).from(3);
        // An id counts only for items; in rewards of other kinds it becomes 0, whatever the file
        // holds.
        for (TypeResInfo& entry : entries)
            if (entry.kind != GoodsKind::Item) entry.id = 0;
        rewards[row(key)] = entries;
    }
}

static DataFile _loadCampBossInfo("kq_data/CampBoss.xml", [](XmlRow root) {
    s_settings = Read<StaticDB::CampBossSettings>(root);
    s_bosses.clear();
    for (XmlRow list : root.child("BOSS")) s_bosses.read(list);
    read(s_battleRewards, root.child("RewardA"), "Level", "Reward1");
    read(s_rankRewards, root.child("RewardB"), "Rank", "Reward2");
});

const StaticDB::CampBossSettings& StaticDB::GetCampBossSettings() { return _loadCampBossInfo(s_settings); }
const T_CampBossInfo* StaticDB::GetCampBossInfo(int id) { return _loadCampBossInfo(s_bosses)[id]; }

i32 StaticDB::GetCampBuffBuyNumPrice(int bought) {
    constexpr i32 Unknown = 3000;
    const std::vector<i32>& prices = GetCampBossSettings().NumPrice;
    // Also guards the call of back() below. With prices 10, 20, 50, bought 0 costs 10, bought 2
    // costs 50, and bought 3 or a negative number costs 50 too.
    if (prices.empty()) return Unknown;
    return bought >= 0 && bought < int(prices.size()) ? prices[size_t(bought)] : prices.back();
}

const T_CampBossBuff* StaticDB::GetCampBossBuffPrice(int magic) {
    return First(GetCampBossSettings().MagicId, &T_CampBossBuff::magic, magic);
}

static const std::vector<TypeResInfo>* upTo(const Rewards& rewards, int key) {
    // Finds the first key above the asked one, so the entry before it is the greatest key not
    // above it. With keys 1, 5 and 10, key 7 gets the entry of 5, 12 that of 10, and 0 gets null.
    const auto next = _loadCampBossInfo(rewards).upper_bound(key);
    return next == rewards.begin() ? nullptr : &std::prev(next)->second;
}
const std::vector<TypeResInfo>* StaticDB::GetCBBattleReward(int level) { return upTo(s_battleRewards, level); }
const std::vector<TypeResInfo>* StaticDB::GetCBRankReward(int rank) { return upTo(s_rankRewards, rank); }
