/*
 * Answers which looks a hero can wear, which picture stands for the hero without one, and what the
 * levels of looks cost and give. HeroSkin.xml fills the looks and the replacement pictures,
 * SkinUp.xml the levels. Heroes and looks are joined by Mark, while looks and their levels are
 * joined by SkinId.
 */
#include "Classes/DBC/StaticDB_HeroSkin.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

// The table has whole paths. The game needs the part between a folder of ten letters and the ending.
std::string T_HeroSkinInfo::pictureName(std::string path, std::string_view ending) {
    constexpr size_t Folder = 10;
    const size_t end = path.find(ending);
    // A path without the ending comes back whole, folder included.
    if (end == path.npos) return path;
    // The ending goes first, because cutting the folder would shift the position in end.
    // "abcdefghi/hero_s.png" with "_s.png" becomes "abcdefghi/hero", then "hero".
    path.erase(end, ending.size());
    return path.erase(0, Folder);
}

static Table<&T_HeroSkinInfo::SkinId> s_skins;
static std::map<i32, i32> s_looks;  // by hero
static i32 s_comItem;

static void readLooks(XmlRow skin) {
    for (const char* change : {"Change0", "Change1", "Change2"}) {
        const std::vector<std::array<i32, 2>> pairs = skin(change).from(2);
        // A hero named more than once keeps the last look read, so Change2 wins over Change0.
        for (const auto& [look, hero] : pairs) s_looks[hero] = look;
    }
}

static DataFile _loadHeroSkinInfo("kq_data/HeroSkin.xml", [](XmlRow root) {
    s_comItem = root("ComItem");
    for (XmlRow group : root) {
        s_skins.read(group);
        for (XmlRow skin : group) readLooks(skin);
    }
});

const T_HeroSkinInfo* StaticDB::GetHeroSkinInfo(int id) { return _loadHeroSkinInfo(s_skins)[id]; }
const std::map<i32, T_HeroSkinInfo>& StaticDB::GetHeroSkins() { return _loadHeroSkinInfo(s_skins); }
int StaticDB::GetHeroSkinComItemId() { return _loadHeroSkinInfo(s_comItem); }

std::vector<const T_HeroSkinInfo*> StaticDB::GetHeroSkin(int hero) {
    std::vector<const T_HeroSkinInfo*> skins;
    const T_HeroInfo* info = GetHeroInfo(u16(hero));
    // Heroes with the same mark get the same list. An unknown hero gets an empty one.
    for (const auto& [id, skin] : GetHeroSkins())
        if (info && skin.Mark == info->Mark) skins.push_back(&skin);
    return skins;
}

bool StaticDB::HasHeroSkin(int mark) {
    return std::ranges::any_of(GetHeroSkins(), [&](const auto& skin) { return skin.second.Mark == mark; });
}

int StaticDB::GetHeroSkinChangeId(int hero) {
    const int look = ValueOf(_loadHeroSkinInfo(s_looks), hero);
    // A look of 0 stands for no replacement, and the hero's own id is returned.
    return look ? look : hero;
}

// ---- levels of looks

static std::vector<T_HeroSkinUp> s_levels;
static DataFile _loadHeroSkinUp("kq_data/SkinUp.xml", [](XmlRow root) {
    // Rows are appended below, so without this a second read would double them.
    s_levels.clear();
    for (XmlRow skin : root) s_levels.push_back(Read<T_HeroSkinUp>(skin));
});

std::vector<T_HeroSkinAttribute> T_HeroSkinUpLvl::read(XmlRow row) {
    // The numbers are places in the totals of GetHeroSkinUpgradeAttrValue, which writes to kind -
    // 1: "Hp" goes to index 0, "Attack" to index 1. They must stay between 1 and the size of
    // HeroBonus.
    constexpr std::pair<const char*, int> Kinds[] = {{"Attack", 2}, {"Hp", 1},     {"Tenacity", 3}, {"Hit_DMG", 4},
                                                     {"Dodge", 5},  {"Roquet", 6}, {"Crit", 7}};
    std::vector<T_HeroSkinAttribute> attributes;
    for (const auto& [name, kind] : Kinds)
        if (row.has(name)) attributes.push_back({kind, row(name)});
    return attributes;
}

std::vector<T_ResourcesItem> T_HeroSkinUpLvl::read(XmlValue costs) {
    const std::vector<std::array<i32, 2>> pairs = costs.of(2);
    std::vector<T_ResourcesItem> all;
    for (const auto& [kind, amount] : pairs) all.push_back({kind, 0, amount});
    return all;
}

const T_HeroSkinUp* StaticDB::GetHeroSkinUpInfo(int skin) {
    return First(_loadHeroSkinUp(s_levels), &T_HeroSkinUp::SkinId, skin);
}

const T_HeroSkinUpLvl* StaticDB::GetHeroSkinUp(int skin, int level) {
    const T_HeroSkinUp* levels = GetHeroSkinUpInfo(skin);
    return levels ? Nth(levels->levels, level) : nullptr;
}

bool StaticDB::GetHeroSkinUpgradeAttrValue(u32* totals, const std::vector<HeroSkinLvlInfo>& skins) {
    // The caller's array needs room for as many values as HeroBonus has. It is zeroed even when
    // the result is false.
    std::fill_n(totals, HeroBonus{}.size(), 0);
    for (const HeroSkinLvlInfo& skin : skins) {
        const T_HeroSkinUp* up = GetHeroSkinUpInfo(skin.skin);
        if (!up) continue;
        // Levels add up: if levels 1 to 3 give 10, 20 and 30 of a kind, a look at level 2 adds 30.
        for (const T_HeroSkinUpLvl& level : up->levels)
            for (const auto& [kind, value] : level.attributes)
                if (level.Lv <= skin.level) totals[kind - 1] += value;
    }
    // Tells whether looks were passed in, not whether the table knew them.
    return !skins.empty();
}
