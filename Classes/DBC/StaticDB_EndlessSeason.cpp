/*
 * Reads the rewards for ranks in groups and seasons from one file and the tasks from another. The
 * Type of a list decides whether its rows become group ranges or season ranks, and both get their
 * limits from readRange. Group rewards are then found by value and rank, tasks by id.
 */
#include "Classes/DBC/StaticDB_EndlessSeason.h"

#include "Classes/DBC/Table.h"

static std::vector<T_EndlessGroupRank> s_groups;
static std::vector<T_EndlessRank> s_ranks;

// The last entry counts. If it is a single number, `last` keeps its value.
static void readRange(const XmlEntries& entries, i32& first, i32& last) {
    XmlNumbers entry;
    for (const char* at = entries.text; entries.next(at, entry);) {
        first = entry.values[0];
        // A lone 2000 leaves `last` at the 0 of a new row, which GetGroupRankReward takes as no
        // upper end.
        if (entry.count > 1) last = entry.values[1];
    }
}

static DataFile _loadEndlessSeason("kq_data/EndlessSeason.xml", [](XmlRow root) {
    enum { Groups = 1, Season };
    for (XmlRow list : root)
        for (XmlRow row : list) {
            if (int(list("Type")) == Groups) {
                // The reference holds just until the next emplace_back, which may move the
                // elements, so the row is filled at once.
                T_EndlessGroupRank& group = s_groups.emplace_back();
                readRange(row("GrpupRank").from(1), group.first, group.last);
                // The attributes count from 1 and the array from 0: Reward1 goes to rewards[0],
                // Reward5 to rewards[4].
                for (size_t i = 0; i < group.rewards.size(); ++i)
                    group.rewards[i] = row(("Reward" + std::to_string(i + 1)).c_str()).of(3);
            } else if (int(list("Type")) == Season) {
                T_EndlessRank& rank = s_ranks.emplace_back();
                readRange(row("Rank").from(1), rank.first, rank.last);
                rank.rewards = row("Reward1").of(3);
            }
        }
});

const T_EndlessGroupRank* StaticDB::GetGroupRank(int value) {
    for (const T_EndlessGroupRank& group : _loadEndlessSeason(s_groups))
        if (group.first <= value && value <= group.last) return &group;
    return nullptr;
}

const std::vector<TypeResInfoBig>* StaticDB::GetGroupRankReward(int value, int rank) {
    // The first group that fits wins. For a group from 2000 with `last` 0, value 2500 and rank 2
    // give rewards[1], which was read from Reward2; ranks outside 1 to 5 give null.
    for (const T_EndlessGroupRank& group : _loadEndlessSeason(s_groups))
        if (group.first <= value && (!group.last || value <= group.last) && rank >= 1 &&
            rank <= int(group.rewards.size()))
            return &group.rewards[size_t(rank) - 1];
    return nullptr;
}

const std::vector<T_EndlessRank>& StaticDB::GetSeasonRanks() { return _loadEndlessSeason(s_ranks); }

static std::map<u16, T_EndlessChallenge> s_tasks;
static DataFile _loadEndlessChallenge("kq_data/EndlessChallenge.xml", [](XmlRow root) {
    for (XmlRow row : root) s_tasks.insert_or_assign(row("Id"), Read<T_EndlessChallenge>(row));
});
const T_EndlessChallenge* StaticDB::GetChallengeTask(int id) { return Find(_loadEndlessChallenge(s_tasks), u16(id)); }
