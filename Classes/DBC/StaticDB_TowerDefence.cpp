/*
 * Reads the stages of the tower defence and answers requests about them, each of which passes
 * through _loadTowerDefence first. A stage keeps its groups by type, and a group keeps its nodes
 * by Id2. The way to a road leads from the stage to its group of roads and on to the node, and
 * ends in null where one of them is missing.
 */
#include "Classes/DBC/StaticDB_TowerDefence.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static Table<&T_TowerDefence::Id> s_stages;

static std::vector<i32> withoutZeros(std::vector<i32> numbers) {
    std::erase(numbers, 0);
    return numbers;
}

// The first number of each entry, for example of "101,2;102".
static std::vector<i32> firstOfEach(const std::string& text) {
    std::vector<i32> first;
    for (const std::string& entry : SplitStdStringChar(text, ';')) first.push_back(atoi(entry.c_str()));
    return withoutZeros(std::move(first));
}

// Reads "1,5;2,6"; entries that aren't pairs are ignored.
static std::vector<i32> pairsIn(const std::string& text) {
    // The pairs lie flat, as 1, 5, 2, 6, so the list is to be read two by two.
    std::vector<i32> all;
    for (const std::string& entry : SplitStdStringChar(text, ';'))
        if (const std::vector<int> pair = SplitStdStringInt(entry, ","); pair.size() == 2)
            all.insert(all.end(), pair.begin(), pair.end());
    return all;
}

static void readStage(XmlRow row) {
    T_TowerDefence stage = Read<T_TowerDefence>(row);
    stage.herostone = pairsIn(row("herostone"));
    stage.GiftList = pairsIn(row("GiftId"));
    stage.MonsterTypeTip = withoutZeros(row("MonsterTypeTip"));
    for (XmlRow group : row) {
        // Groups of the same type share one map, in which a repeated Id2 replaces the earlier
        // node.
        T_TowerDefence::Nodes& nodes = stage.Groups[group("Type")];
        for (XmlRow entry : group) {
            T_TowerDefenceNodeInfo node = Read<T_TowerDefenceNodeInfo>(entry);
            node.Road = withoutZeros(entry("Road"));
            node.Monster = firstOfEach(entry("Monster"));
            nodes[node.Id2] = std::move(node);
        }
    }
    // A stage without groups is left out of the table.
    if (!stage.Groups.empty()) s_stages.add(std::move(stage));
}

// The battle reads the same file itself: see SceneArenaRoad_Modes.cpp.
static DataFile _loadTowerDefence("kq_data/TowerDefence.xml", [](XmlRow root) {
    for (XmlRow stage : root) readStage(stage);
});

const T_TowerDefence* StaticDB::GetTowerDefence(int stage) { return _loadTowerDefence(s_stages)[stage]; }

const T_TowerDefence::Nodes* StaticDB::GetTowerDefenceInfos(int stage, int kind) {
    const T_TowerDefence* info = GetTowerDefence(stage);
    return info ? Find(info->Groups, kind) : nullptr;
}

const std::vector<i32>* StaticDB::GetTowerDefencePath(int stage, int road) {
    const T_TowerDefence::Nodes* roads = GetTowerDefenceInfos(stage, T_TowerDefenceNodeInfo::Roads);
    const T_TowerDefenceNodeInfo* node = roads ? Find(*roads, road) : nullptr;
    return node ? &node->Road : nullptr;
}
