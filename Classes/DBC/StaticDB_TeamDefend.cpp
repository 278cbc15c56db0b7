#include "Classes/DBC/StaticDB_TeamDefend.h"

#include "Classes/DBC/Table.h"

static std::map<u16, std::vector<T_TeamDefendBuildingLvlUp>> s_buildings;
static Table<&T_TeamDefendInfo::Id> s_levels;
static Table<&T_TeamDefendGroupInfo::GroupId> s_groups;

static T_TeamDefendBuildingLvlUp ReadLevel(XmlRow row) {
    struct Need {
        i32 kind, amount;
    };
    auto level = Read<T_TeamDefendBuildingLvlUp>(row);
    for (const Need& need : std::vector<Need>(row("Need").of(2))) {
        if (need.kind == 1) level.gold = need.amount;
        if (need.kind == 2) level.crystal = need.amount;
        if (need.kind == 3) level.honor = need.amount;
    }
    return level;
}

static DataFile _loadTeamDefendInfo("kq_data/TeamDefend.xml", [](XmlRow root) {
    constexpr int Group = 1, Buildings = 2;
    s_buildings.clear();
    for (XmlRow section : root) {
        if (int(section("KindID")) == Group) {
            s_groups.add(Read<T_TeamDefendGroupInfo>(section));
            s_levels.read(section);
        }
        if (int(section("KindID")) != Buildings) continue;
        for (XmlRow building : section) {
            auto& levels = s_buildings[building("Id")];
            levels.clear();
            for (XmlRow level : building) levels.push_back(ReadLevel(level));
        }
    }
});

const T_TeamDefendBuildingLvlUp* StaticDB::GetTeamDefendBuildingLvlUp(u16 building, int level) {
    _loadTeamDefendInfo();
    const auto found = s_buildings.find(building);
    if (found == s_buildings.end() || level < 1 || level > int(found->second.size())) return nullptr;
    return &found->second[level - 1];
}

const T_TeamDefendInfo* StaticDB::GetTeamDefendInfo(int level) { return _loadTeamDefendInfo(s_levels)[u16(level)]; }
const T_TeamDefendGroupInfo* StaticDB::GetTeamDefendGroupInfo(int group) { return _loadTeamDefendInfo(s_groups)[u16(group)]; }
