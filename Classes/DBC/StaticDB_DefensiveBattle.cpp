#include "Classes/DBC/StaticDB_DefensiveBattle.h"

#include "Classes/DBC/Table.h"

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
    for (const auto& [level, info] : _initDefensiveBattleRewardInfo(s_levels))
        if (info.BeginID <= battle && battle <= info.EndID) return &info;
    return nullptr;
}

std::vector<u16> StaticDB::GetBattleLevelVec() {
    std::vector<u16> levels;
    for (const auto& [level, info] : _initDefensiveBattleRewardInfo(s_levels)) levels.push_back(level);
    return levels;
}
