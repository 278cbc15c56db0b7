/*
 * Holds two independent tables: talents by group and level, and the start times of waves by
 * difficulty, combination and wave number. Both are nested maps, so a lookup goes down one key at
 * a time and stops at the first that is missing.
 */
#include "Classes/DBC/StaticDB_EndlessTalent.h"

#include "Classes/DBC/Table.h"

static std::map<u16, std::map<u16, T_EndlessTalent>> s_talents;

std::vector<XmlRow> StaticDB::GetEndlessTalentGroups(XmlRow root) {
    std::vector<XmlRow> groups;
    for (XmlRow element : root) {
        // An element with its own TalentGroup is a group; one without it is taken as a list, and
        // its children as the groups.
        if (element.has("TalentGroup"))
            groups.push_back(element);
        else
            for (XmlRow group : element) groups.push_back(group);
    }
    return groups;
}

static DataFile _loadGodLegacy("kq_data/TD_GodLegacy.xml", [](XmlRow root) {
    for (XmlRow group : StaticDB::GetEndlessTalentGroups(root)) {
        auto& levels = s_talents[group("TalentGroup")];
        levels.clear();
        // The rows must be direct children of their group, because T_EndlessTalent reads the name,
        // text and icon from the parent.
        for (XmlRow row : group) levels.insert_or_assign(row("Level"), Read<T_EndlessTalent>(row));
    }
});

const T_EndlessTalent* StaticDB::GetEndlessTalent(int talent, int level) {
    const auto* levels = Find(_loadGodLegacy(s_talents), u16(talent));
    return levels ? Find(*levels, u16(level)) : nullptr;
}

// ---- waves

using WaveTimes = std::map<u16, i32>;
static std::map<u16, std::map<u16, WaveTimes>> s_waves;  // by difficulty and combination

static DataFile _loadEndlessStrategy("kq_data/Endless_Strategy.xml", [](XmlRow root) {
    constexpr int Ordinary = 1;
    for (XmlRow difficulty : root)
        for (XmlRow section : difficulty) {
            // Skipped before the map is touched: another section with the same Combination would
            // otherwise empty and replace these times.
            if (int(section("Type")) != Ordinary) continue;
            WaveTimes& waves = s_waves[difficulty("Difficulty")][section("Combination")];
            waves.clear();
            for (XmlRow row : section) {
                const i32 start = row("StartTime");
                // A wave starts with its earliest row: 9000, 4000 and 6000 leave 4000. try_emplace
                // puts in the first time itself; operator[] would begin at 0, and the minimum
                // would stay there.
                i32& first = waves.try_emplace(row("WaveNum"), start).first->second;
                first = std::min(first, start);
            }
        }
});

int StaticDB::GetNextEndelseeWaveTime(int difficulty, int combination, int wave) {
    const auto* combinations = Find(_loadEndlessStrategy(s_waves), u16(difficulty));
    const WaveTimes* waves = combinations ? Find(*combinations, u16(combination)) : nullptr;
    // A wave that starts at 0 looks the same to the caller as one that doesn't exist.
    return waves ? ValueOf(*waves, u16(wave)) : 0;
}
