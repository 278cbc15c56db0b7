/*
 * Reads the groups into a map by KindID, where each group owns a map of its dungeons by ID. A kind
 * is looked up directly, while a dungeon's id is sought in one group after another.
 */
#include "Classes/DBC/StaticDB_ChallengeDungen.h"

#include "Classes/DBC/Table.h"

static T_ChallengeDungenSettings s_settings;
static std::map<u16, T_ChallengeDungen> s_groups;

static DataFile _loadChallengeDungen("kq_data/ChallengeDungen.xml", [](XmlRow root) {
    s_settings = Read<T_ChallengeDungenSettings>(root);
    for (XmlRow row : root) {
        auto group = Read<T_ChallengeDungen>(row);
        // Taken before the group is moved from in the next line. A later group with the same kind
        // replaces the earlier one.
        const u16 kind = static_cast<u16>(group.KindID);
        s_groups.insert_or_assign(kind, std::move(group));
    }
});

const T_ChallengeDungenSettings& StaticDB::GetChallengeDungenSettings() { return _loadChallengeDungen(s_settings); }
const std::map<u16, T_ChallengeDungen>& StaticDB::GetChallengeDungens() { return _loadChallengeDungen(s_groups); }

const T_ChallengeDungen* StaticDB::GetChallengeDungenInfo(u16 kind) {
    const auto& groups = GetChallengeDungens();
    return Find(groups, kind);
}

const T_ChallengeDungenData* StaticDB::GetChallengeDungenInfoData(u32 id) {
    // Goes through the groups by rising kind, so for an id in two groups the lower kind wins.
    for (const auto& [kind, group] : GetChallengeDungens())
        if (const auto found = group.dungens.find(id); found != group.dungens.end()) return &found->second;
    return nullptr;
}

T_ChallengeDungenData::T_ChallengeDungenData() {
    constexpr i32 Item = 4;
    const XmlEntries rewards = xml("Reward").from(5);
    XmlNumbers entry;
    for (const char* at = rewards.text; rewards.next(at, entry);) {
        const auto& values = entry.values;
        // An entry of 1, 2, 3, 77, 5 adds an item with 77 and 5, and 1, 2, 3 to numbers. Both
        // lists must grow together: the numbers of items[i] start at numbers[3 * i].
        items.push_back({Item, values[3].value, values[4].value});
        for (int i = 0; i < 3; ++i) numbers.push_back(values[i].value);
    }
}

std::vector<u16> T_ChallengeDungen::_skills(XmlValue text) { return text.all(); }

std::map<u32, T_ChallengeDungenData> T_ChallengeDungen::_dungens(const std::vector<T_ChallengeDungenData>& all) {
    std::map<u32, T_ChallengeDungenData> byId;
    // Of two dungeons with the same ID, the later one stays.
    for (const T_ChallengeDungenData& dungen : all) byId.insert_or_assign(static_cast<u32>(dungen.ID), dungen);
    return byId;
}
