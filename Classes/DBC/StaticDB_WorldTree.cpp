/*
 * Fills one kind of record for three events: the tree from two files, the other two from a shared
 * one. _readSection sorts goals, ranks and packs for all of them, while goods are read separately.
 * GetThemeActivity starts the loads and picks the record.
 */
#include "Classes/DBC/StaticDB_WorldTree.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

enum { Packs = 5, Goods };

static T_ThemeActivity s_tree;
static std::array<T_ThemeActivity, 2> s_themes;

void T_ThemeActivity::_readSection(XmlRow section) {
    const int type = section("TypeID");
    // Types 1 to 4 follow the order of E_Rewards: type 3 goes to rewards[2], Ranks.
    if (type >= 1 && type < Packs) Append(rewards[size_t(type - 1)], section);
    if (type == Packs) Append(gifts, section);
}

void T_ThemeActivity::readTreeShop(XmlRow root) {
    // The goods lie one level deeper, under the root's first child.
    for (XmlRow row : root.begin()) shop.push_back({row("Order"), row("Value"), row("LimitNum"), row("ItemID").all()});
}

void T_ThemeActivity::readTree(XmlRow root) {
    const XmlValue waterings = root("WaterNum");
    free = waterings[0];
    limit = waterings[1];
    bonus = waterings[2];
    for (XmlRow section : root) _readSection(section);
}

// Files of their own, because screens point to the tree's rows, which must stay if the shop's file is missing.
static DataFile _loadThemeShop("kq_data/ThemeShop.xml", [](XmlRow root) { s_tree.readTreeShop(root); });
static DataFile _loadWorldTree("kq_data/WorldTree.xml", [](XmlRow root) { s_tree.readTree(root); });

// "30,431,432;20,433": groups of numbers
static std::vector<std::vector<i32>> groupsOf(const std::string& text) {
    std::vector<std::vector<i32>> groups;
    if (text.empty()) return groups;
    for (const std::string& entry : SplitStdString(text, ";")) {
        groups.push_back(XmlValue{entry.c_str()});
        // Zeros are dropped: "30,4,0" becomes 30 and 4.
        std::erase(groups.back(), 0);
    }
    return groups;
}

void T_ThemeActivity::readTheme(XmlRow row) {
    for (const std::vector<i32>& group : groupsOf(row("P1"))) {
        // A group needs a gauge and at least one pool: 30, 4, 5 means most = 30 with pools 4 and
        // 5. A shorter group ends the list.
        if (group.size() < 2) break;
        bosses.push_back({u16(group[0]), {group.begin() + 1, group.end()}});
    }
    free = row("P2")[0];
    limit = row("P2")[1];
    // Even an empty group keeps its place, so the index still matches the boss.
    for (const std::vector<i32>& group : groupsOf(row("P3"))) pools.emplace_back(group.begin(), group.end());
    prizes = row("P4").of(3);
    for (XmlRow section : row) {
        _readSection(section);
        if (i32(section("TypeID")) != Goods) continue;
        for (XmlRow goods : section)
            shop.push_back({goods("Points"), goods("Type"), goods("BuyNum"), goods("Reward").all()});
    }
}

static DataFile _loadThemeActivity("kq_data/ThemeActivity.xml", [](XmlRow root) {
    // readTheme appends, so old rows must go first.
    s_themes = {};
    // ActivityID 1 and 2 become 0 and 1. An ID of 0 wraps to a huge size_t, so the single
    // comparison rejects it too.
    for (XmlRow row : root)
        if (const size_t number = size_t(i32(row("ActivityID"))) - 1; number < s_themes.size())
            s_themes[number].readTheme(row);
});

const T_ThemeActivity& StaticDB::GetThemeActivity(T_ThemeActivityMode mode) {
    if (mode == Theme_WorldTree) {
        // Both files fill s_tree, so both loads must run before it is returned.
        _loadThemeShop();
        return _loadWorldTree(s_tree);
    }
    return _loadThemeActivity(s_themes)[mode == Theme_Bosses ? 0 : 1];
}

const T_WorldTreeGift* StaticDB::GetWorldTreeGiftById(u16 id) { return GetTAGiftById(Theme_WorldTree, id); }

const T_WorldTreeGift* StaticDB::GetTAGiftById(T_ThemeActivityMode mode, u16 id) {
    return First(GetThemeActivity(mode).gifts, &T_WorldTreeGift::Points, id);
}
