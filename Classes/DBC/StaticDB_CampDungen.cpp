/*
 * Keeps the floors of both towers in one array, indexed by E_CampTower. Each tower has its own
 * file and loader, and floorsOf runs the right loader before it hands out the table. The rewards
 * come as text, which _first and _daily split into records while a floor is read.
 */
#include "Classes/DBC/StaticDB_CampDungen.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Text.h"

constexpr u16 Item = 9;

static std::array<Table<&T_CampDungeonInfo::Id>, 2> s_floors;
static int s_open = 0;

static std::vector<i32> numbers(const std::string& text) {
    std::vector<i32> all;
    for (const std::string& piece : SplitStdString(text, ",")) all.push_back(atoi(piece.c_str()));
    return all;
}

std::vector<RewardResInfo> T_CampDungeonInfo::_first(XmlValue text) {
    std::vector<RewardResInfo> rewards;
    if (const std::string all = text; !all.empty())
        for (const std::string& entry : SplitStdString(all, ";"))
            if (const std::vector<i32> reward = numbers(entry); reward.size() >= 2) {
                // The text puts the amount before the item, and the third number counts only for
                // kind 9. So "9,5,120" becomes {9, 120, 5}, but "3,50,7" becomes {3, 0, 50}.
                const bool isItem = reward[0] == Item && reward.size() > 2;
                rewards.push_back({u8(reward[0]), u16(isItem ? reward[2] : 0), reward[1]});
            }
    return rewards;
}

std::vector<RewardResInfo> T_CampDungeonInfo::_daily(XmlValue text) {
    std::vector<RewardResInfo> rewards;
    const std::vector<std::string> parts = SplitStdString(std::string(text), ";");
    // All three parts must be there, or the floor has no daily rewards at all. "101,102;2;3,500"
    // gives {9, 101, 2}, {9, 102, 2} and {3, 0, 500}: the one amount holds for each listed item.
    if (parts.size() < 3) return rewards;
    for (i32 item : numbers(parts[0])) rewards.push_back({Item, u16(item), atoi(parts[1].c_str())});
    if (const std::vector<i32> pair = numbers(parts[2]); pair.size() > 1) rewards.push_back({u16(pair[0]), 0, pair[1]});
    return rewards;
}

std::string T_CampDungeonInfo::GetName() const {
    const std::string name = GetTextInfo(NameText);
    // Floor 0 shows the bare text, without a number.
    return Id ? FormatText("%s-%d", {name, NameId}) : name;
}

static void read(E_CampTower tower, XmlRow root) {
    s_floors[tower].clear();
    for (XmlRow row : root) s_floors[tower].add(Read<T_CampDungeonInfo>(row));
}

static DataFile _loadCampDungeonInfo("kq_data/CampDungen.xml", [](XmlRow root) { read(CampTower_Plain, root); });
static DataFile _loadCampDungeonPlusInfo("kq_data/CampDungenPlus.xml", [](XmlRow root) {
    s_open = root("Open");
    read(CampTower_Forbidden, root);
});

static const auto& floorsOf(E_CampTower tower) {
    // Run only for its effect: it loads the file of the asked tower and leaves the other alone.
    tower == CampTower_Plain ? _loadCampDungeonInfo() : _loadCampDungeonPlusInfo();
    return s_floors[tower];
}

const T_CampDungeonInfo* StaticDB::GetCampDungeonInfo(E_CampTower tower, int floor) {
    return floorsOf(tower)[u16(floor)];
}

int StaticDB::GetCampDungeonTop(E_CampTower tower) {
    // Stays 0 when the tower has no floors.
    int top = 0;
    for (const auto& [id, floor] : floorsOf(tower)) top = std::max<int>(top, id);
    return top;
}

int StaticDB::GetCampDungeonPlusOpen() {
    // s_open is filled by the second tower's file, so that must be read first.
    _loadCampDungeonPlusInfo();
    return s_open;
}
