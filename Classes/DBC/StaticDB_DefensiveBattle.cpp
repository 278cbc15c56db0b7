/*
 * Serves the data of a battle mode from two XML files. The first gives settings, reward
 * descriptions and levels with their ranges of battles. The second lists rewards per battle, which
 * are added up for each block of five battles and stored under the block's first battle. Both go
 * through their own DataFile, so a getter must use the one that fills its data.
 */
#include "Classes/DBC/StaticDB_DefensiveBattle.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static StaticDB::DefensiveBattleSettings s_settings;
static Table<&T_DefensiveBattleRewardInfo::ID> s_rewards;
static Table<&T_DefensiveBattleInfo::Level> s_levels;

static DataFile _initDefensiveBattleRewardInfo("kq_data/DefensiveBattle.xml", [](XmlRow root) {
    enum { Rewards, Levels };
    s_settings = Read<StaticDB::DefensiveBattleSettings>(root);
    for (XmlRow group : root) {
        const int kind = group("KindID");
        if (kind == Rewards) s_rewards.read(group);
        if (kind == Levels) s_levels.read(group);
    }
});

const StaticDB::DefensiveBattleSettings& StaticDB::GetDefensiveBattleSettings() {
    return _initDefensiveBattleRewardInfo(s_settings);
}
const T_DefensiveBattleRewardInfo* StaticDB::GetDefensiveBattleRewardInfo(u16 id) {
    return _initDefensiveBattleRewardInfo(s_rewards)[id];
}
const T_DefensiveBattleInfo* StaticDB::GetDefensiveBattleInfoByLevel(u16 level) {
    return _initDefensiveBattleRewardInfo(s_levels)[level];
}

const T_DefensiveBattleInfo* StaticDB::GetDefensiveBattleInfoByBattleID(u16 battle) {
    // Both ends of the range belong to the level. Where ranges overlap, the first match in key
    // order wins.
    for (const auto& [level, info] : _initDefensiveBattleRewardInfo(s_levels))
        if (info.BeginID <= battle && battle <= info.EndID) return &info;
    return nullptr;
}

std::vector<u16> StaticDB::GetBattleLevelVec() {
    std::vector<u16> levels;
    for (const auto& [level, info] : _initDefensiveBattleRewardInfo(s_levels)) levels.push_back(level);
    return levels;
}

// ---- rewards

u16 StaticDB::GetDefenceResource(int kind) {
    // The index is the reward kind of the file, so the order matters: kind 2 gives resource 26.
    // Kinds outside the array give 0.
    constexpr std::array<u16, 6> Resources{1, 2, 26, 5, 3, 4};
    return kind >= 0 && kind < int(Resources.size()) ? Resources[size_t(kind)] : 0;
}

// "kind,amount,0;9,item,count"
static void add(const std::string& text, std::vector<DefenceReward>& all) {
    constexpr int Item = 9;
    for (const std::string& entry : SplitStdStringChar(text, ';')) {
        int kind = 0, second = 0, third = 0;
        // Entries with fewer than three numbers, such as an empty one after a final semicolon, are
        // skipped.
        if (sscanf(entry.c_str(), "%d,%d,%d", &kind, &second, &third) != 3) continue;
        const bool isItem = kind == Item;
        // The meaning of the numbers depends on the first: "0,500,0" is 500 of resource 1, while
        // "9,40,2" is two of item 40.
        const DefenceReward reward{isItem, isItem ? u16(second) : StaticDB::GetDefenceResource(kind),
                                   isItem ? third : second};
        // Items and resources have separate ids, so both fields must match before amounts are
        // added together.
        const auto same = std::ranges::find_if(
            all, [&](const DefenceReward& one) { return one.isItem == isItem && one.id == reward.id; });
        same == all.end() ? all.push_back(reward) : void(same->count += reward.count);
    }
}

static std::map<int, std::vector<DefenceReward>> s_levelRewards;
static DataFile _loadMonsterAttack("kq_data/MonsterAttack.xml", [](XmlRow root) {
    constexpr int Battles = 5;
    // add() sums into existing entries, so a second run without this would double the amounts.
    s_levelRewards.clear();
    // Integer division finds the first battle of the block: ID 7 gives (7 - 1) / 5 * 5 + 1 = 6, as
    // do 6 to 10.
    for (XmlRow battle : root)
        for (const char* attribute : {"Reward", "Prize"})
            add(battle(attribute), s_levelRewards[(int(battle("ID")) - 1) / Battles * Battles + 1]);
});

const std::vector<DefenceReward>& StaticDB::GetDefensiveBattleRewards(int battle) {
    // A number that starts no block, such as 7, gets a new empty list, not the rewards of its
    // level.
    return _loadMonsterAttack(s_levelRewards)[battle];
}
