/*
 * Reads the stages of TeamDungeon.xml into one TeamStages table, adding each child of the root as
 * a group.
 */
#include "Classes/DBC/StaticDB_TeamDungeon.h"

#include "Classes/DBC/Table.h"

static TeamStages s_dungeons;

static DataFile _loadTeamDungeonInfo("kq_data/TeamDungeon.xml", [](XmlRow root) {
    s_dungeons.read(root, {"DungeonNum", "DungeonNum1"});
    for (XmlRow group : root) s_dungeons.add(group);
});

const TeamStages& StaticDB::GetTeamDungeons() { return _loadTeamDungeonInfo(s_dungeons); }
