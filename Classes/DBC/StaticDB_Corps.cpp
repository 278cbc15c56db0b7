/*
 * Loads alliance data from one XML file and answers lookups in it. The handler takes the settings
 * from the root, then sends each row with its group's KindID to readRow, which stores it by kind.
 * Lookups return pointers into the vectors filled there, so nothing may be added to these once
 * loading is done.
 */
#include "Classes/DBC/StaticDB_Corps.h"

#include "Classes/DBC/Table.h"

// These are the KindIDs of the file. Banners is 3 and Magics 5, so rows of kind 4 match no case in
// readRow and are dropped.
enum E_Group { Levels, Buffs, Jobs, Banners, Magics = 5, CheckIn, War };

static T_CorpsSettings s_settings;
static std::vector<T_ConsortiaLevelInfo> s_levels;
static std::vector<T_BuffInfo> s_buffs;
static std::vector<T_ConsortiaJob> s_jobs;
static std::vector<T_CorpsBannerInfo> s_banners;
static std::vector<i32> s_magics;
static std::vector<T_ConsortiaCheckInReward> s_rewards;
static T_CorpsWarInfo s_war;

static void readRow(int group, XmlRow row) {
    switch (group) {
        case Levels:
            s_levels.push_back(Read<T_ConsortiaLevelInfo>(row));
            break;
        case Buffs:
            s_buffs.push_back(Read<T_BuffInfo>(row));
            break;
        case Jobs:
            if (row.has("DonateMoney")) s_jobs.push_back(Read<T_ConsortiaJob>(row));
            break;
        case Banners:
            s_banners.push_back(Read<T_CorpsBannerInfo>(row));
            break;
        case Magics:
            if (row.has("MagicID")) s_magics.push_back(row("MagicID"));
            break;
        case CheckIn:
            // One row can hold several rewards; they join those of other rows in one flat list.
            for (const T_ConsortiaCheckInReward& reward : std::vector<T_ConsortiaCheckInReward>(row("Sign").of(2)))
                s_rewards.push_back(reward);
            break;
        case War:
            // s_war holds a single record, which later rows would overwrite.
            if (row.position() == 1) s_war = Read<T_CorpsWarInfo>(row);
            break;
    }
}

static DataFile _loadConsortiaInfo("kq_data/Corps.xml", [](XmlRow root) {
    s_settings = Read<T_CorpsSettings>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) readRow(group("KindID"), row);
});

const T_CorpsSettings& StaticDB::GetCorpsSettings() { return _loadConsortiaInfo(s_settings); }
// The level is a place in the list, not the Level field, so the rows in the file must stay in
// order from level 1.
const T_ConsortiaLevelInfo* StaticDB::GetConsortiaLvlInfo(u8 level) { return Nth(_loadConsortiaInfo(s_levels), level); }

const T_BuffInfo* StaticDB::GetBuffInfo(int id) {
    // IDs are stored in eight bits. Without the comparison, 261 would be cut to 5 and find an
    // unrelated buff.
    return id == u8(id) ? First(_loadConsortiaInfo(s_buffs), &T_BuffInfo::ID, u8(id)) : nullptr;
}

const T_BuffInfo* StaticDB::GetBuffInfoNextLvl(int id) {
    const T_BuffInfo* buff = GetBuffInfo(id);
    if (!buff) return nullptr;
    const auto isNext = [buff](const T_BuffInfo& other) {
        return other.GroupID == buff->GroupID && other.Level == buff->Level + 1;
    };
    // GetBuffInfo has already passed s_buffs through the DataFile, so it can be read directly
    // here. At a group's top level nothing matches and the result is null.
    const auto next = std::ranges::find_if(s_buffs, isNext);
    return next == s_buffs.end() ? nullptr : &*next;
}

const T_ConsortiaJob* StaticDB::GetConsortiaJob(int donation) {
    const T_ConsortiaJob* highest = nullptr;
    // Row order doesn't matter: with titles at 100, 500 and 2000, a donation of 700 gives the one
    // at 500, and 50 gives null.
    for (const T_ConsortiaJob& job : _loadConsortiaInfo(s_jobs))
        if (job.DonateMoney <= donation && (!highest || job.DonateMoney > highest->DonateMoney)) highest = &job;
    return highest;
}

const T_CorpsBannerInfo* StaticDB::GetCorpsBannerInfo(int id) {
    return First(GetCorpsBanners(), &T_CorpsBannerInfo::ID, id);
}
const std::vector<T_CorpsBannerInfo>& StaticDB::GetCorpsBanners() { return _loadConsortiaInfo(s_banners); }
const std::vector<i32>& StaticDB::GetConsortiaMagics() { return _loadConsortiaInfo(s_magics); }
const std::vector<T_ConsortiaCheckInReward>& StaticDB::GetConsortiaCheckInRewards() {
    return _loadConsortiaInfo(s_rewards);
}
const T_CorpsWarInfo& StaticDB::GetCorpsWarInfo() { return _loadConsortiaInfo(s_war); }
