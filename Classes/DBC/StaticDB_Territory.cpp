/*
 * Reads ConsortiaTerritory.xml into static tables of positions, monster line-ups, schedules,
 * respawns and rewards, and answers lookups in them. The load takes single values and schedules
 * from the root, then sends each row to a table by the TypeID of its group. Rewards of members and
 * of alliances share one shape, a range of ranks with items, so one getter serves both.
 */
#include "Classes/DBC/StaticDB_Territory.h"

#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/Table.h"

static std::map<u8, T_Positon> s_positions;
static std::map<u16, std::vector<TerritoryMonster>> s_lineups;

static std::vector<TerritoryMonster> monsters(const XmlEntries& entries) {
    std::vector<TerritoryMonster> all;
    XmlNumbers entry;
    for (const char* at = entries.text; entries.next(at, entry);) {
        // A structured binding must name all eight values. Entries are read in fives, so f, g and
        // h aren't used.
        const auto& [base, level, skillLevel, talent, position, f, g, h] = entry.values;
        all.push_back({base, level, skillLevel, talent, position});
    }
    return all;
}

static int s_battleTime = 0, s_victory = 0;
static TerritoryRespawns s_respawns{};
static std::vector<ConsortiaTerritorySchedule> s_schedules;
static std::array<std::map<u8, TerritoryReward>, 2> s_rewards;  // for members, and for alliances

namespace {
struct Places {
    int from, to;
};
}  // namespace

// The last of several pairs counts.
static Places lastOf(XmlValue pairs) {
    const std::vector<Places> all = pairs.from(1);
    // Without a pair both numbers are 0.
    return all.empty() ? Places{} : all.back();
}

static DataFile _loadConsortiaTerritoryInfo("kq_data/ConsortiaTerritory.xml", [](XmlRow root) {
    enum { LineUps = 3, Positions = 4, OfAlliances = 5, OfMembers = 6 };
    s_battleTime = root("MaxBattleTime");
    s_victory = root("VictoryScore");
    // Of the last RespawnSet pair only the first number is kept.
    s_respawns = {lastOf(root("RespawnSet")).from, root("RespawnPurchase")};
    // Each hour in OpenAt becomes a schedule of its own, all with the same Duration.
    for (int hour : std::vector<i32>(root("OpenAt"))) s_schedules.push_back({hour, root("Duration")});
    for (XmlRow group : root)
        for (XmlRow row : group) {
            // An alliance's reward belongs to a single rank, so both ends of the range are equal:
            // GuildRank 2 gives 2 to 2.
            if (int(group("TypeID")) == OfAlliances)
                s_rewards[1][row("GuildRank")] = {row("GuildRank"), row("GuildRank"), row("GuildReward").from(3)};
            if (int(group("TypeID")) == OfMembers) {
                const Places places = lastOf(row("PersonalRankSection"));
                // The key is RankSet, not a rank: a last pair of 4 and 10 makes this the reward
                // for ranks 4 to 10.
                s_rewards[0][row("RankSet")] = {places.from, places.to, row("PersonalReward").from(3)};
            }
            if (int(group("TypeID")) == LineUps) s_lineups[row("MonsterID")] = monsters(row("Monster").of(5));
            if (int(group("TypeID")) == Positions) s_positions[row("PosID")] = {row("PosX"), row("PosY"), 0};
        }
});

const T_Positon* StaticDB::GetTerritoryBattlePos(u8 id) { return Find(_loadConsortiaTerritoryInfo(s_positions), id); }
const std::vector<TerritoryMonster>* StaticDB::GetTerritoryNpcLineup(u16 id) {
    return Find(_loadConsortiaTerritoryInfo(s_lineups), id);
}

int StaticDB::GetTerritoryBattleTime() { return _loadConsortiaTerritoryInfo(s_battleTime); }
int StaticDB::GetTerritoryVictoryScore() { return _loadConsortiaTerritoryInfo(s_victory); }
const TerritoryRespawns& StaticDB::GetTerritoryRespawns() { return _loadConsortiaTerritoryInfo(s_respawns); }
const ConsortiaTerritorySchedule* StaticDB::GetTerritorySchedule(u16 number) {
    return Nth(_loadConsortiaTerritoryInfo(s_schedules), number);
}
const std::map<u8, TerritoryReward>& StaticDB::GetTerritoryRewards(int ofAlliances) {
    // The comparison yields the index 0 or 1, so a value other than 0 selects the alliances.
    return _loadConsortiaTerritoryInfo(s_rewards)[ofAlliances != 0];
}
