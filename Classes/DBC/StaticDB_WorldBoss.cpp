/*
 * Serves the world boss event from three files, each with its own load: the event itself, the
 * buildings allowed against the first boss, and the rewards by rank. The groups of the event file
 * are told apart by their position, not by an attribute, so their order in the file must match the
 * enum in the loader.
 */
#include "Classes/DBC/StaticDB_WorldBoss.h"

#include "Classes/DBC/Table.h"

// ---- the event

static u8 s_times;
static std::vector<LegionInfo> s_legions;
static std::vector<T_WB_Trick_QA> s_questions;
// Entry 0 is never filled; it is the empty answer for unknown numbers.
static std::array<T_WB_Donate, 5> s_donations;  // by number
static std::vector<i32> s_magics;
static Table<&T_WB_Leader::BossId> s_leaders;

// Uses only the first row with the right EventId. Each of its texts becomes a question, and all
// share the same two answers: three texts give three entries.
static void readQuestions(XmlRow group) {
    constexpr int Questions = 4;
    for (XmlRow row : group) {
        if (i32(row("EventId")) != Questions) continue;
        const std::vector<i32> texts = row("TextId").from(1);
        for (i32 text : texts) s_questions.push_back({text, row("Text1Id"), row("Text2Id")});
        return;
    }
}

static void readDonations(XmlRow group) {
    struct Pair {
        i32 first, second;
    };
    const XmlRow row = group.begin();
    // A rate is the first number divided by the second, so 1 and 100 give 0.01; a second number of
    // 0 gives rate 0 instead of a division by zero.
    const std::vector<Pair> rates = row("ExchangePercent").of(2), ranges = row("Section").of(2);
    // The shorter list sets the count, and one place is taken off for entry 0: four rates with
    // three ranges fill entries 1 to 3.
    for (size_t i = 0; i < std::min({rates.size(), ranges.size(), s_donations.size() - 1}); ++i)
        s_donations[i + 1] = {ranges[i].first, ranges[i].second,
                              rates[i].second ? float(rates[i].first) / float(rates[i].second) : 0};
}

static DataFile _loadWorldBossOneBattleInfo("kq_data/WorldEvent.xml", [](XmlRow root) {
    enum { Waves = 1, Trick, Donation, Leader };
    s_times = root("ChallengeTimes");
    for (XmlRow group : root) {
        if (group.position() == Waves) s_legions = kids(group);
        if (group.position() == Trick) readQuestions(group);
        if (group.position() == Donation) readDonations(group);
        if (group.position() != Leader) continue;
        s_magics = group("MagicId");
        s_leaders.read(group);
    }
});

int StaticDB::GetWorldBossChallengeTimes() { return _loadWorldBossOneBattleInfo(s_times); }
const std::vector<LegionInfo>& StaticDB::GetLegionInfos() { return _loadWorldBossOneBattleInfo(s_legions); }
const std::vector<T_WB_Trick_QA>& StaticDB::GetWorldBossQuestions() { return _loadWorldBossOneBattleInfo(s_questions); }
const std::vector<i32>& StaticDB::GetWorldBossMagicIds() { return _loadWorldBossOneBattleInfo(s_magics); }
const T_WB_Leader* StaticDB::GetWorldBossLeaderRes(u8 boss) { return _loadWorldBossOneBattleInfo(s_leaders)[boss]; }

const T_WB_Donate& StaticDB::GetWorldBossDonateRes(u8 number) {
    return _loadWorldBossOneBattleInfo(s_donations)[number < s_donations.size() ? number : 0];
}

// ---- the city against the first boss

static std::set<u16> s_buildings;
static DataFile _loadWorldBossOneBuildings("kq_data/WorldBossOne.xml", [](XmlRow root) {
    for (XmlRow row : root) s_buildings.insert(row("Id"));
});

bool StaticDB::IsWorldBossOneBuilding(u16 baseId) { return _loadWorldBossOneBuildings(s_buildings).contains(baseId); }

// ---- rewards

static Table<&T_WorldRewardInfo::Id> s_rewards;

// Donations need a column for each distinct item of all rows, other activities only as many as
// their longest row. Rows with A, then A and B, then C give 3 for donations and 2 otherwise.
static size_t columnsOf(const T_WorldRewardInfo& info) {
    constexpr u8 Donations = 3;
    size_t most = 0;
    std::set<std::pair<u16, u16>> all;
    for (const T_WorldReward& row : info.rows) {
        most = std::max(most, row.items.size());
        for (const TypeResInfoBig& item : row.items) all.emplace(item.kind, item.id);
    }
    return info.Id == Donations ? all.size() : most;
}

static DataFile _loadWorldReward("kq_data/WorldReward.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        T_WorldRewardInfo info{.Id = group("Id")};
        // Rows whose Ranking is not a pair are left out, as low and high need both numbers.
        for (XmlRow row : group)
            if (row("Ranking").pieces().size() == 2) info.rows.push_back(Read<T_WorldReward>(row));
        // Needs the finished rows, and must come before info is moved away.
        info.RewardColumns = columnsOf(info);
        s_rewards.addFirst(std::move(info));
    }
});

// Takes the first row whose high reaches the rank; low is not checked, so rows must be in
// ascending order. With highs 1, 3, 0, rank 2 gets the second row and rank 50 the third. Null if
// no row reaches that far.
const T_WorldReward* T_WorldRewardInfo::GetRewardByRankId(int rank) const {
    const auto row =
        std::ranges::find_if(rows, [=](const T_WorldReward& row) { return !row.high || row.high >= rank; });
    return row == rows.end() ? nullptr : &*row;
}

const T_WorldRewardInfo* StaticDB::GetWorldRewardInfo(u8 id) { return _loadWorldReward(s_rewards)[id]; }

const T_WorldReward* StaticDB::GetWorldRewardByRankId(u8 id, int rank) {
    const T_WorldRewardInfo* info = GetWorldRewardInfo(id);
    return info ? info->GetRewardByRankId(rank) : nullptr;
}
