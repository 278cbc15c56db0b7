/*
 * Serves two data files: the fate maps with their chapters, and the fates of heroes with their
 * levels. A hero record takes its Type from the enclosing Fate element, and that Type leads to the
 * list of levels, which heroes of the same Type share. The getters load their file first, directly
 * or through another getter, and then read s_maps, s_open or s_fates.
 */
#include "Classes/DBC/StaticDB_HeroFate.h"

#include "Classes/DBC/FateTables.h"

// ---- maps

static Table<&T_HeroFateMapInfo::ID> s_maps;
static std::set<u8> s_open;

static DataFile _loadHeroFateMapInfo("kq_data/MapFate.xml", [](XmlRow root) {
    for (i32 map : root("Mapopen").pieces()) s_open.insert(u8(map));
    s_maps.read(root);
});

std::vector<T_HFMapChapterInfo> T_HeroFateMapInfo::_chapters(std::vector<i32> needs, std::vector<i32> stories,
                                                             std::vector<ItemInfo> items) {
    // The number of needs decides the number of chapters. With three needs and two stories the
    // third chapter gets story 0, and surplus stories or items are dropped.
    stories.resize(needs.size());
    items.resize(needs.size());
    std::vector<T_HFMapChapterInfo> chapters;
    for (size_t i = 0; i < needs.size(); ++i) chapters.push_back({u8(needs[i]), stories[i], items[i]});
    return chapters;
}

const std::map<u8, T_HeroFateMapInfo>& StaticDB::GetHeroFateMaps() { return _loadHeroFateMapInfo(s_maps); }
const T_HeroFateMapInfo* StaticDB::GetHeroFateMapInfo(u8 map) { return _loadHeroFateMapInfo(s_maps)[map]; }
bool StaticDB::IsHeroFateMapOpen(u8 map) { return _loadHeroFateMapInfo(s_open).contains(map); }

// Lists only maps that are marked open and also have a record, in ascending order of id.
// GetHeroFateMaps loads s_open as well, so it has to come before the check.
std::vector<u8> StaticDB::GetOpenHeroFateMaps() {
    std::vector<u8> open;
    for (const auto& [id, map] : GetHeroFateMaps())
        if (s_open.contains(id)) open.push_back(id);
    return open;
}

// ---- heroes and levels

static FateTables s_fates;

static DataFile _loadHeroFateInfo("kq_data/HeroFate.xml", [](XmlRow root) { s_fates.read(root); });

std::vector<TypeResInfoBig> T_HeroFateLvInfo::_costs() {
    std::vector<TypeResInfoBig> costs;
    for (const char* name : {"NeedOne", "NeedTwo"}) {
        const std::vector<TypeResInfoBig> cost = xml(name).of(3);
        costs.insert(costs.end(), cost.begin(), cost.end());
    }
    return costs;
}

static std::vector<T_HeroFateLvInfo> readLevels(XmlRow fate) {
    const int last = fate("Maxlv");
    std::vector<T_HeroFateLvInfo> levels;
    for (XmlRow row : fate) {
        if (row.name() != "Lv") continue;
        // Ends the reading at the first level above Maxlv, so the rows must ascend.
        if (int(row("Lv")) > last) break;
        T_HeroFateLvInfo level = Read<T_HeroFateLvInfo>(row);
        // The last level has no next one to pay for.
        if (level.Lv == last) level.Fate = 0;
        // The previous entry already holds a sum, so rows with 10, 15 and 20 become 10, 25 and 45.
        if (!levels.empty()) level.GS += levels.back().GS;
        levels.push_back(std::move(level));
    }
    return levels;
}

void FateTables::read(XmlRow root) {
    most = u16(root("HeroMax"));
    for (XmlRow fate : root) {
        if (fate.name() != "Fate") continue;
        for (XmlRow hero : fate)
            if (hero.name() == "Hero") heroes[u8(hero("Map"))].add(Read<T_HeroFateInfo>(hero));
        // A second Fate element of the same Type replaces these levels, while its heroes are added
        // to the others.
        levels[u8(fate("Type"))] = readLevels(fate);
    }
}

const T_HeroFateInfo* FateTables::hero(u16 mark) const {
    // Heroes are stored by map first, so a mark has to be tried on one map after another. Mark 0
    // finds nothing.
    for (const auto& [map, all] : heroes)
        if (const T_HeroFateInfo* hero = mark ? all[mark] : nullptr) return hero;
    return nullptr;
}

const T_HeroFateLvInfo* FateTables::level(u8 type, size_t level) const {
    const auto* all = Find(levels, type);
    return all ? Nth(*all, level) : nullptr;
}

const T_HeroFateInfo* StaticDB::GetHeroFateInfo(u16 mark) { return _loadHeroFateInfo(s_fates).hero(mark); }

const std::map<u16, T_HeroFateInfo>* StaticDB::GetHeroFateByMap(u8 map) {
    return Find(_loadHeroFateInfo(s_fates).heroes, map);
}

const T_HeroFateLvInfo* StaticDB::GetHeroFateLvInfoByType(u8 type, u8 level) {
    return _loadHeroFateInfo(s_fates).level(type, level);
}

const std::vector<T_HeroFateLvInfo>* StaticDB::GetHeroFateLvVec(u16 mark) {
    const T_HeroFateInfo* hero = GetHeroFateInfo(mark);
    const auto* levels = hero ? Find(s_fates.levels, hero->Type) : nullptr;
    // An empty list also becomes null, so a caller that gets a list can rely on a first and a last
    // level.
    return levels && !levels->empty() ? levels : nullptr;
}

int StaticDB::GetHeroFateMax() { return _loadHeroFateInfo(s_fates).most; }
