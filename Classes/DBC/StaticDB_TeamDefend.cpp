/*
 * Reads TeamDefend.xml into a table of stages and a table of buildings with the costs of their
 * levels. The KindID of a section decides which table its content goes to, and sections of other
 * kinds are skipped.
 */
#include "Classes/DBC/StaticDB_TeamDefend.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/Table.h"

static TeamStages s_defences;
static Table<&T_TeamDefendBuilding::Id> s_buildings;

static T_TeamDefendBuildingLvlUp ReadLevel(XmlRow row) {
    struct Need {
        i32 kind, amount;
    };
    auto level = Read<T_TeamDefendBuildingLvlUp>(row);
    // Kinds other than these three are ignored, and a cost that isn't listed stays 0. If a kind is
    // repeated, the last amount counts.
    for (const Need& need : std::vector<Need>(row("Need").of(2))) {
        if (need.kind == GoodsKind::Money) level.gold = need.amount;
        if (need.kind == GoodsKind::Crystal) level.crystal = need.amount;
        if (need.kind == GoodsKind::Honour) level.honor = need.amount;
    }
    return level;
}

static DataFile _loadTeamDefendInfo("kq_data/TeamDefend.xml", [](XmlRow root) {
    constexpr int Group = 1, Buildings = 2;
    s_defences.read(root, {"Number", "Number1"});
    s_buildings.clear();
    for (XmlRow section : root) {
        if (int(section("KindID")) == Group) s_defences.add(section);
        if (int(section("KindID")) != Buildings) continue;
        for (XmlRow row : section) {
            auto building = Read<T_TeamDefendBuilding>(row);
            // Levels are child rows, which Read doesn't put into the building, so they are added
            // before it moves into the table.
            for (XmlRow level : row) building.levels.push_back(ReadLevel(level));
            s_buildings.add(std::move(building));
        }
    }
});

const TeamStages& StaticDB::GetTeamDefences() { return _loadTeamDefendInfo(s_defences); }
const std::map<u16, T_TeamDefendBuilding>& StaticDB::GetTeamDefendBuildings() {
    return _loadTeamDefendInfo(s_buildings);
}

const T_TeamDefendBuildingLvlUp* StaticDB::GetTeamDefendBuildingLvlUp(u16 id, int level) {
    const T_TeamDefendBuilding* building = _loadTeamDefendInfo(s_buildings)[id];
    return building ? Nth(building->levels, size_t(level)) : nullptr;
}
