/*
 * Adds up what a hero gains from its top levels and finds the entries of one level or star level.
 * Only GetHeroTopLevelAttr goes through _loadTopLevelInfo; the others find nothing while s_levels
 * is still empty.
 */
#include "Classes/DBC/StaticDB_TopLevel.h"

#include "Classes/DBC/Table.h"

static std::vector<TopLevelInfo> s_levels;
static DataFile _loadTopLevelInfo("kq_data/TopLevel.xml", [](XmlRow root) { s_levels = kids(root); });

bool StaticDB::GetHeroTopLevelAttr(u32 attributes[7], u16 level) {
    std::fill_n(attributes, 7, 0);
    for (const TopLevelInfo& info : _loadTopLevelInfo(s_levels)) {
        // Skips instead of stopping, so the entries may come in any order.
        if (info.ID > level) continue;
        const i32 bonuses[] = {info.HP, info.Attack, info.Tenacity, info.Hit_DMG, info.Dodge, info.Roquet, info.Crit};
        for (int i = 0; i < 7; ++i) attributes[i] += bonuses[i];
    }
    return true;
}

const std::vector<TopLevelInfo>& StaticDB::GetTopLevelInfos() { return s_levels; }

const TopLevelInfo* StaticDB::GetTopLevelInfoByLvl(i32 level) { return First(s_levels, &TopLevelInfo::ID, level); }

std::vector<const TopLevelInfo*> StaticDB::GetVecTopLevelByLvl(i32 level) {
    std::vector<const TopLevelInfo*> same;
    const TopLevelInfo* of = GetTopLevelInfoByLvl(level);
    // The level leads to its entry's Lv, and all entries with that Lv are collected; an unknown
    // level gives an empty list.
    for (const TopLevelInfo& info : s_levels)
        if (of && info.Lv == of->Lv) same.push_back(&info);
    return same;
}

i32 StaticDB::GetAddBattlePowerByTopLevel(i32 level) {
    i32 power = 0;
    for (const TopLevelInfo& info : s_levels)
        if (info.ID <= level) power += info.GS;
    return power;
}
