/*
 * Loads the season battle's rules, buildings and rewards from one XML file, and the places of the
 * buildings in each city from another. Each lookup goes through the loader of the file it needs.
 * Reward lists and city maps are stored by number, and lookups return pointers into the stored
 * data instead of copies.
 */
#include "Classes/DBC/StaticDB_NGB.h"

#include "Classes/DBC/Table.h"

static struct {
    T_NGB settings;
    Table<&T_NGBBuildInfo::BuildingID> buildings;
    std::map<u16, std::vector<T_NGBAllianceReward>> allianceRewards;
    std::map<u16, std::vector<T_NGBPersonalReward>> personalRewards;
} s_ngb;
static std::map<u16, std::vector<T_NGBFort>> s_cities;

template <class T>
static std::vector<T> readAll(XmlRow rows) {
    // A parent without rows gives an empty list, so a known division can still have no rewards.
    std::vector<T> all;
    for (XmlRow row : rows) all.push_back(Read<T>(row));
    return all;
}

static DataFile _loadNGBInfo("kq_data/NewGuildBattle.xml", [](XmlRow root) {
    enum { Buildings = 1, AllianceRewards, PersonalRewards };
    // Everything from this file is reset together, so reading it again leaves no old divisions
    // behind.
    s_ngb = {};
    s_ngb.settings = Read<T_NGB>(root);
    for (XmlRow group : root) {
        const i32 kind = group("ID");
        // Buildings lie directly in their group, while rewards have a level of divisions in
        // between.
        if (kind == Buildings) s_ngb.buildings.read(group);
        for (XmlRow division : group) {
            if (kind == AllianceRewards)
                s_ngb.allianceRewards[division("GuildLevel")] = readAll<T_NGBAllianceReward>(division);
            if (kind == PersonalRewards)
                s_ngb.personalRewards[division("GuildLevel")] = readAll<T_NGBPersonalReward>(division);
        }
    }
});

static DataFile _loadNGBCityMap("ui/ui_1024_768/NGBCityMap.xml", [](XmlRow root) {
    for (XmlRow city : root) s_cities[city("City")] = readAll<T_NGBFort>(city);
});

const T_NGB& StaticDB::GetNGBInfo() { return _loadNGBInfo(s_ngb).settings; }
const T_NGBBuildInfo* StaticDB::GetNGBBuildInfo(int building) { return _loadNGBInfo(s_ngb).buildings[u16(building)]; }
const std::vector<T_NGBFort>* StaticDB::GetNGBAMapInfo(int city) { return Find(_loadNGBCityMap(s_cities), u16(city)); }

const std::vector<T_NGBAllianceReward>* StaticDB::GetNGBAllianceReward(int division) {
    return Find(_loadNGBInfo(s_ngb).allianceRewards, u16(division));
}

const T_NGBPersonalReward* StaticDB::GetNGBPersonalReward(int division, u32 rank) {
    const auto* rewards = Find(_loadNGBInfo(s_ngb).personalRewards, u16(division));
    if (!rewards) return nullptr;
    // Both ends belong to the range: with 1 to 1 and 2 to 10, rank 7 gets the second reward and
    // rank 11 gets null. If ranges overlap, the first one counts.
    const auto found = std::ranges::find_if(*rewards, [=](const T_NGBPersonalReward& reward) {
        return reward.PlayerRankSection[0] <= rank && rank <= reward.PlayerRankSection[1];
    });
    return found == rewards->end() ? nullptr : &*found;
}
