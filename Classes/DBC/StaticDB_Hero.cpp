/*
 * Answers lookups of hero records and of the numbers for levels, skills, revival and awakening.
 * Hero records come from XML or a binary cache, and both ways end in indexHeroes, which builds the
 * lookups by mark and icon. GetHeroInfo also loads the level and skill files, so the experience
 * methods call it before they read thresholds. The lookups by icon and awakened mark, and those
 * for revival and awakening, load nothing themselves, so their files must be read before.
 */
#include "Classes/DBC/StaticDB_Hero.h"

#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/Table.h"
#include "Classes/DBC/TableCache.h"

constexpr u16 kAllianceRace = 12;
constexpr char kCache[] = "kq_data/Hero.data";

namespace {

struct Revive {
    u16 level;  // the highest level for which the entry counts
    u8 factor;
};

}  // namespace

static Table<&T_HeroInfo::Id> s_heroes;
// The pointers lead into s_heroes, so its entries must stay in place once indexHeroes has run.
static std::map<u16, const T_HeroInfo*> s_awakeHeroes;    // by mark
static std::unordered_map<std::string, u16> s_heroIcons;  // of heroes of the first star
static StaticDB::HeroSettings s_settings;
static std::vector<u32> s_levelExps, s_skillExps;
static std::array<double, 4> s_skillFactors;  // by the hero's quality
static std::vector<Revive> s_revives;
static Table<&T_HeroAwakeInfo::Id> s_awakenings;
static StaticDB::HeroAwakeSettings s_awakeSettings;

static void indexHeroes() {
    // GetHeroIDByIcon returns 0 for no hero, so a record with that id must not be indexed.
    s_heroes.erase(0);
    for (const auto& [id, hero] : s_heroes) {
        // Ids ascend and try_emplace keeps the first entry, so a shared icon leads to the lowest
        // id.
        if (hero.Star == 1 && hero.Race >= 1 && hero.Race <= 5) s_heroIcons.try_emplace(hero.Icon_a.data(), id);
        if (hero.Race == kAllianceRace) StaticDB_Consortia::AddGuideHeroInfo(&hero);
        if (hero.Awake) s_awakeHeroes.try_emplace(hero.Mark, &hero);
    }
}

static void _saveHeroData() {
    // _readHeroData takes the same parts in the same order, so change both together. Two heroes
    // make 16 + 8 + 2 * 168 = 360 bytes.
    std::string data(AsBytes(s_settings));
    data.append(8, '\0');
    for (const auto& [id, hero] : s_heroes) data += AsBytes(hero);
    WriteCache(kCache, data);
}

static bool _readHeroData() {
    const std::string data = ReadCache(kCache);
    ByteReader bytes(data);
    const auto settings = bytes.take<StaticDB::HeroSettings>();
    bytes.take<u64>();
    // A file too short for the settings and the eight bytes is refused before any table changes.
    if (bytes.isShort()) return false;
    s_settings = settings;
    while (bytes.left() >= sizeof(T_HeroInfo)) s_heroes.add(bytes.take<T_HeroInfo>()).Icon_a.back() = 0;
    // Reads Icon_a as a C string, which is why the loop above forces its last byte to zero.
    indexHeroes();
    return true;
}

static DataFile _loadHeroInfo(
    "kq_data/Hero.xml",
    [](XmlRow root) {
        s_settings = Read<StaticDB::HeroSettings>(root);
        s_heroes.read(root);
        indexHeroes();
        _saveHeroData();
    },
    _readHeroData);

static DataFile _loadHeroLevel("kq_data/HeroLevels.xml", [](XmlRow root) {
    for (XmlRow level : Numbered(root)) s_levelExps.push_back(level("Exp"));
    for (XmlRow row : root.next())
        for (const Revive& revive : std::vector<Revive>(row("Revive").of(2))) s_revives.push_back(revive);
});

static DataFile _loadHeroSkillLevel("kq_data/HeroSkillLevels.xml", [](XmlRow root) {
    s_skillFactors = {1, root("Quality_Blue"), root("Quality_Purple"), root("Quality_Orange")};
    for (XmlRow row : root) s_skillExps.push_back(row("Exp"));
});

static DataFile _loadHeroAwakeInfo("kq_data/HeroAwake.xml", [](XmlRow root) {
    s_awakeSettings = Read<StaticDB::HeroAwakeSettings>(root);
    s_awakenings.read(root);
});

// A threshold of skill experience for a hero's quality; 0 for qualities without a factor.
static u32 scaled(u32 exp, const T_HeroInfo& hero) {
    return hero.Quality < s_skillFactors.size() ? u32(exp * s_skillFactors[hero.Quality]) : 0;
}

const T_HeroInfo* StaticDB::GetHeroInfo(u16 id) {
    _loadHeroInfo();
    _loadHeroLevel();
    _loadHeroSkillLevel();
    return s_heroes[id];
}

const std::map<u16, T_HeroInfo>& StaticDB::GetHeroInfos() { return _loadHeroInfo(s_heroes); }

const StaticDB::HeroSettings& StaticDB::GetHeroSettings() { return _loadHeroInfo(s_settings); }

const T_HeroInfo* StaticDB::GetHeroInfoByMark(u16 mark) {
    for (const auto& [id, hero] : _loadHeroInfo(s_heroes))
        if (hero.Mark == mark) return &hero;
    return nullptr;
}

const T_HeroInfo* StaticDB::GetAwakeHeroInfo(u16 mark) { return ValueOf(s_awakeHeroes, mark); }

u16 StaticDB::GetHeroIDByIcon(const std::string& icon) { return ValueOf(s_heroIcons, icon); }

u32 StaticDB::GetHeroUpgradeExp(u16 id, u8 level) {
    const T_HeroInfo* hero = level ? GetHeroInfo(id) : nullptr;
    if (!hero) return 0;
    if (hero->Race == kAllianceRace) return StaticDB_Consortia::GetHeroUpgradeExp(id, level);
    // The last entry is no threshold for an upgrade: of three entries, levels 1 and 2 use the
    // first two, and level 3 gives 0.
    return level < s_levelExps.size() ? s_levelExps[level - 1] : 0;
}

// Counts the thresholds that the total experience has reached, skipping zeros and stopping at
// MaxLvl. With 100, 300 and 600, an exp of 350 gives level 3.
u8 StaticDB::GetHeroLevel(u16 id, u32 exp) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    if (!hero) return 0;
    if (hero->Race == kAllianceRace) return StaticDB_Consortia::GetHeroLevel(id, exp);
    u8 level = 1;
    for (u32 needed : s_levelExps)
        if (needed >= 1 && needed <= exp) level = std::min(level + 1, hero->MaxLvl);
    return level;
}

u32 StaticDB::GetHeroSkillUpgradeExp(u16 id, u8 level) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    if (!hero) return 0;
    if (hero->Race == kAllianceRace) return StaticDB_Consortia::GetHeroSkillUpgradeExp(id, level);
    if (s_skillExps.empty()) return 0;
    const u32 needed = level >= 1 && level < s_skillExps.size() ? s_skillExps[level - 1] : 0;
    // Level 0, levels from the last entry on and zero rows get the last entry unscaled. With 100,
    // 300, 9999 and a factor of 1.5, level 1 gives 150 and level 3 gives 9999.
    return needed ? scaled(needed, *hero) : s_skillExps.back();
}

u8 StaticDB::GetHeroSkillLevel(u16 id, u32 exp) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    if (!hero) return 0;
    if (hero->Race == kAllianceRace) return StaticDB_Consortia::GetHeroSkillLevel(id, exp);
    u8 level = 1;
    for (u32 needed : s_skillExps) {
        needed = scaled(needed, *hero);
        // A quality without a factor stops here at once and stays at level 1.
        if (!needed) break;
        if (needed <= exp) ++level;
    }
    return std::min<size_t>(level, s_skillExps.size());
}

u32 StaticDB::GetHeroMaxSkillExp(u16 id) {
    const T_HeroInfo* hero = GetHeroInfo(id);
    if (!hero) return 0;
    if (hero->Race == kAllianceRace) return StaticDB_Consortia::GetHeroMaxSkillExp(id);
    // Three entries allow three levels, and the second threshold already reaches the third, so the
    // last entry is left out.
    return s_skillExps.size() < 2 ? 0 : scaled(s_skillExps.end()[-2], *hero);
}

u8 StaticDB::GetHeroRevive(u8 level) {
    // The first entry that reaches the level wins, so entries must ascend. With limits 10 and 20,
    // level 15 takes the second entry, and so does level 25.
    for (const Revive& revive : s_revives)
        if (revive.level >= level) return revive.factor;
    return s_revives.empty() ? 0 : s_revives.back().factor;
}

const T_HeroAwakeInfo* StaticDB::GetHeroAwarkInfo(u16 id) { return s_awakenings[id]; }

const StaticDB::HeroAwakeSettings& StaticDB::GetHeroAwakeSettings() { return s_awakeSettings; }
