#include "Classes/DBC/StaticDB_Territory.h"

#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/Table.h"

static std::map<u8, T_Positon> s_positions;
static std::map<u16, std::vector<TerritoryMonster>> s_lineups;

static std::vector<TerritoryMonster> monsters(const XmlEntries& entries) {
    std::vector<TerritoryMonster> all;
    XmlNumbers entry;
    for (const char* at = entries.text; entries.next(at, entry);) {
        const auto& [base, level, skillLevel, talent, position, f, g, h] = entry.values;
        all.push_back({base, level, skillLevel, talent, position});
    }
    return all;
}

static DataFile _loadConsortiaTerritoryInfo("kq_data/ConsortiaTerritory.xml", [](XmlRow root) {
    enum { LineUps = 3, Positions = 4 };
    for (XmlRow group : root)
        for (XmlRow row : group) {
            if (int(group("TypeID")) == LineUps) s_lineups[row("MonsterID")] = monsters(row("Monster").of(5));
            if (int(group("TypeID")) == Positions) s_positions[row("PosID")] = {row("PosX"), row("PosY"), 0};
        }
});

const T_Positon* StaticDB::GetTerritoryBattlePos(u8 id) { return Find(_loadConsortiaTerritoryInfo(s_positions), id); }
const std::vector<TerritoryMonster>* StaticDB::GetTerritoryNpcLineup(u16 id) {
    return Find(_loadConsortiaTerritoryInfo(s_lineups), id);
}
