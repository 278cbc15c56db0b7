#include "Classes/DBC/StaticDB_WorldTree.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

enum { Packs = 5, Goods };

static T_ThemeActivity s_tree;
static std::array<T_ThemeActivity, 2> s_themes;

static void readSection(T_ThemeActivity& event, XmlRow section) {
    const int type = section("TypeID");
    for (XmlRow row : section) {
        if (type >= 1 && type < Packs) event.rewards[size_t(type - 1)].push_back(Read<T_WorldTreeReward>(row));
        if (type == Packs) event.gifts.push_back(Read<T_WorldTreeGift>(row));
    }
}

// A file of its own, because screens point to the tree's rows, which must stay if the shop's file is missing.
static DataFile _loadThemeShop("kq_data/ThemeShop.xml", [](XmlRow root) {
    for (XmlRow row : root.begin())
        s_tree.shop.push_back({row("Order"), row("Value"), row("LimitNum"), row("ItemID").all()});
});

static DataFile _loadWorldTree("kq_data/WorldTree.xml", [](XmlRow root) {
    const XmlValue waterings = root("WaterNum");
    s_tree.free = waterings[0];
    s_tree.limit = waterings[1];
    s_tree.bonus = waterings[2];
    for (XmlRow section : root) readSection(s_tree, section);
});

// "30,431,432;20,433": groups of numbers
static std::vector<std::vector<i32>> groupsOf(const std::string& text) {
    std::vector<std::vector<i32>> groups;
    if (text.empty()) return groups;
    for (const std::string& entry : SplitStdString(text, ";")) {
        groups.push_back(XmlValue{entry.c_str()});
        std::erase(groups.back(), 0);
    }
    return groups;
}

static void readTheme(XmlRow row) {
    const size_t number = size_t(i32(row("ActivityID"))) - 1;
    if (number >= s_themes.size()) return;
    T_ThemeActivity& theme = s_themes[number];
    for (const std::vector<i32>& group : groupsOf(row("P1"))) {
        if (group.size() < 2) break;
        theme.bosses.push_back({u16(group[0]), {group.begin() + 1, group.end()}});
    }
    theme.free = row("P2")[0];
    theme.limit = row("P2")[1];
    for (const std::vector<i32>& group : groupsOf(row("P3"))) theme.pools.emplace_back(group.begin(), group.end());
    theme.prizes = row("P4").of(3);
    for (XmlRow section : row) {
        readSection(theme, section);
        if (i32(section("TypeID")) != Goods) continue;
        for (XmlRow goods : section)
            theme.shop.push_back({goods("Points"), goods("Type"), goods("BuyNum"), goods("Reward").all()});
    }
}

static DataFile _loadThemeActivity("kq_data/ThemeActivity.xml", [](XmlRow root) {
    s_themes = {};
    for (XmlRow row : root) readTheme(row);
});

const T_ThemeActivity& StaticDB::GetThemeActivity(T_ThemeActivityMode mode) {
    if (mode == Theme_WorldTree) {
        _loadThemeShop();
        return _loadWorldTree(s_tree);
    }
    return _loadThemeActivity(s_themes)[mode == Theme_Bosses ? 0 : 1];
}

const T_WorldTreeGift* StaticDB::GetWorldTreeGiftById(u16 id) { return GetTAGiftById(Theme_WorldTree, id); }

const T_WorldTreeGift* StaticDB::GetTAGiftById(T_ThemeActivityMode mode, u16 id) {
    return First(GetThemeActivity(mode).gifts, &T_WorldTreeGift::Points, id);
}
