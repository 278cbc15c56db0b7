/*
 * Loads the tables of the season pass, its tasks and the competition, and answers lookups in them.
 * The loaders fill variables of this file, and the getters reach these through the loader object
 * of their table. Results are references or pointers into these variables, so callers own nothing.
 */
#include "Classes/DBC/StaticDB_BattlePass.h"

#include "Classes/DBC/Table.h"

using Rewards = std::vector<TypeResInfoBig>;

// ---- the competition

static T_BattlePassSettings s_competition;
static std::vector<T_BattlePassRankReward> s_ranks;
static std::vector<T_BattlePassTask> s_competitionTasks;
static DataFile _loadBattlePass("kq_data/BattlePass.xml", [](XmlRow root) {
    s_competition = Read<T_BattlePassSettings>(root);
    for (XmlRow row : root) {
        if (row.name() == "List") s_ranks.push_back(Read<T_BattlePassRankReward>(row));
        if (row.name() == "Task") s_competitionTasks.push_back(Read<T_BattlePassTask>(row));
    }
});
// The client uses nothing of this file.
static DataFile _loadBattlePassTask("kq_data/BattlePassTask.xml", [](XmlRow) {});

// The text has only kind and amount, so the middle number of a reward stays 0: the pair 7 and 20
// becomes {7, 0, 20}.
Rewards T_BattlePassSettings::privileges(XmlValue text) {
    Rewards all;
    for (const auto& [kind, amount] : std::vector<std::pair<i32, i32>>(text.from(2)))
        all.push_back({u16(kind), 0, amount});
    return all;
}

const T_BattlePassSettings& StaticDB::GetBattlePassSettings() { return _loadBattlePass(s_competition); }

// The last row that begins at this rank or before; for ranks before the first row the last row of all.
const T_BattlePassRankReward* StaticDB::GetBattlePassRankRewardInfoByLv(i32 rank) {
    const auto& ranks = _loadBattlePass(s_ranks);
    // The rows must ascend by Ranking, as the search stops at the first larger one. With rows at
    // 1, 4 and 10, rank 5 stops at 10 and steps back to 4; rank 50 finds none larger and steps
    // back from the end to 10.
    const auto above = std::ranges::find_if(ranks, [=](const auto& reward) { return reward.Ranking > rank; });
    return ranks.empty() ? nullptr : above == ranks.begin() ? &ranks.back() : &*std::prev(above);
}

const T_BattlePassTask* StaticDB::GetTopCompetTaskById(i32 task) {
    return First(_loadBattlePass(s_competitionTasks), &T_BattlePassTask::TaskId, task);
}

// ---- the pass

static T_BPSettings s_pass;
static std::map<i32, std::vector<T_BPLvInfo>> s_levels;

static void add(Rewards& rewards, XmlRow row, std::initializer_list<const char*> attributes) {
    for (const char* attribute : attributes)
        for (const TypeResInfoBig& reward : Rewards(row(attribute).of(3))) rewards.push_back(reward);
}

static std::vector<T_BPLvInfo> readLevels(XmlRow list) {
    // Each level's rewards are filled in the statement that appends it, before a further
    // emplace_back can move the levels and leave the reference dangling. The attributes' order
    // becomes the order of the tracks in rewards.
    std::vector<T_BPLvInfo> levels;
    for (XmlRow row : list)
        add(levels.emplace_back(Read<T_BPLvInfo>(row)).rewards, row, {"RewardSliver", "RewardGold", "RewardDiamond"});
    return levels;
}

static DataFile _loadBPItem("kq_data/BPitem.xml", [](XmlRow root) {
    // This assignment replaces the whole struct, so the loop rewards and privileges must be filled
    // in after it.
    s_pass = Read<T_BPSettings>(root);
    add(s_pass.loopRewards, root,
        {"LoopRewardSliver", "LoopRewardGold", "LoopRewardDiamond", "LoopRewardNormal", "LoopRewardSenior"});
    for (XmlRow list : root) {
        const int passClass = list("Class");
        if (passClass == 1 || passClass == 2) s_levels[passClass] = readLevels(list);
        // Only the position tells the three apart: index 1 is privilege5 here but privilege9 for
        // the diamond track.
        if (passClass == 3) s_pass.goldPrivileges = {list("privilege1"), list("privilege5"), list("privilege7")};
        if (passClass == 4) s_pass.diamondPrivileges = {list("privilege1"), list("privilege9"), list("privilege12")};
    }
});

const T_BPSettings& StaticDB::GetBPSettings() { return _loadBPItem(s_pass); }

const std::vector<T_BPLvInfo>* StaticDB::GetBPLvInfo(i32 passClass) { return Find(_loadBPItem(s_levels), passClass); }

// ---- tasks of the pass

static T_BPTaskSettings s_taskSettings;
static std::map<i32, std::vector<T_BPTask>> s_tasks;
static DataFile _loadBPTask("kq_data/BPtask.xml", [](XmlRow root) {
    s_taskSettings = Read<T_BPTaskSettings>(root);
    for (XmlRow list : root) s_tasks[list("Classify")] = kids(list);
});

const T_BPTaskSettings& StaticDB::GetBPTaskSettings() { return _loadBPTask(s_taskSettings); }

const std::vector<T_BPTask>* StaticDB::GetBPTaskVec(i32 category) { return Find(_loadBPTask(s_tasks), category); }

const T_BPTask* StaticDB::GetBPTask(i32 category, i32 task) {
    // A task id is searched only within its category; an unknown category gives null before the
    // search.
    const auto* tasks = GetBPTaskVec(category);
    return tasks ? First(*tasks, &T_BPTask::TaskID, task) : nullptr;
}
