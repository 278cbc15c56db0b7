/*
 * Serves the alliance from three files: buildings, which are passed on to StaticDB, donations with
 * the experience thresholds, and defence battles. InitData reads them step by step. Some getters
 * also run their loader, but others return the statics as they are, so the file must have been
 * read before. The guide heroes come from no file here; they are registered through
 * AddGuideHeroInfo.
 */
#include "Classes/DBC/StaticDB_Consortia.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

constexpr i32 kFirstBuilding = 220;  // added to the ids in the alliance's file

static std::map<u16, const T_HeroInfo*> s_heroes;
static std::vector<u32> s_levelExps, s_skillExps;
static StaticDB_Consortia::Donation s_donation;
static StaticDB_Consortia::Advance s_advance;
static Table<&GuildDonateSingleConfig::ID> s_donations;
static Table<&GuildDonateHeroStarConfig::NeedLvl> s_stars;
static Table<&T_GuildHeroManualInfo::HeroID> s_manual;
static Table<&ConsortiaDefend::Id> s_battles;

static DataFile _loadHomesInfo("kq_data/ConsortiaHomes.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        T_BuildInfo building = Read<T_BuildInfo>(row);
        // Id 5 in the file becomes 225. The ids in the upgrade conditions and building counts
        // below need the same shift, or they would refer to other buildings.
        building.Id += kFirstBuilding;
        for (XmlRow levelRow : row) {
            // The levels were already read with the building and are only amended here; the row at
            // position 1 belongs to levels[0].
            T_BuildLvlInfo& level = building.levels[levelRow.position() - 1];
            level.SkillId = levelRow("SkillID");
            for (BuildingLevel& needed : level.Upgrade_Condition) needed.id += kFirstBuilding;
            // Keys of a map can't be changed in place, so the counts go into a new map under the
            // shifted ids.
            std::map<u16, u16> numbers;
            for (auto [id, count] : level.Number_Of_Buildings) numbers[id + kFirstBuilding] = count;
            level.Number_Of_Buildings = std::move(numbers);
        }
        // Comes last because the building is moved away here, so it must be complete.
        StaticDB::AddBuildInfo(std::move(building));
    }
});

// Reads the first child with the name "List", and all children after it.
template <class Records>
static void readLists(XmlRow parent, Records& records) {
    for (XmlRow row = parent.child("List"); row; ++row) records.add(Read<typename Records::mapped_type>(row));
}

static void readDonations(XmlRow cycle) {
    // A row's quality follows from the name of its group: the index here is the stored value, so
    // the order must not change.
    constexpr const char* qualities[] = {"Green", "Blue", "Purple"};
    for (u32 quality = 0; quality < 3; ++quality)
        for (XmlRow row = cycle.child(qualities[quality]).child("List"); row; ++row)
            s_donations.add(Read<GuildDonateSingleConfig>(row)).quality = quality;
}

static DataFile _loadDonateInfo("kq_data/Donate.xml", [](XmlRow root) {
    for (XmlRow level : Numbered(root.child("Level"))) s_levelExps.push_back(level("Exp"));
    for (XmlRow level : root.child("SkillLevel")) s_skillExps.push_back(level("Exp"));
    const XmlRow donate = root.child("Donate");
    s_donation = Read<StaticDB_Consortia::Donation>(donate);
    for (XmlRow row : donate)
        if (row.name() == "Cycle") readDonations(row);
    // The same element is used twice: its attributes go into s_advance, and its list into s_stars.
    s_advance = Read<StaticDB_Consortia::Advance>(donate.child("Advanced"));
    readLists(donate.child("Advanced"), s_stars);
    readLists(root.child("Manual"), s_manual);
});

static DataFile _loadDefendInfo("kq_data/ConsortiaDefend.xml", [](XmlRow root) {
    for (XmlRow row = root.child("Battle"); row; ++row) s_battles.add(Read<ConsortiaDefend>(row));
});

bool StaticDB_Consortia::InitData(int& step) {
    // A further file needs both an entry here and a higher m_nRegistCount; if only the count grew,
    // the array would end in a null pointer.
    static DataFile* const files[m_nRegistCount] = {&_loadHomesInfo, &_loadDonateInfo, &_loadDefendInfo};
    return DataFile::readNext(files, step);
}

void StaticDB_Consortia::InitBuildInfo() { _loadHomesInfo(); }

// The first threshold completes level 1; the last threshold also counts for all higher levels.
static u32 neededExp(const std::vector<u32>& exps, u8 level) {
    if (exps.empty() || !level) return 0;
    // With thresholds 100, 300, 600, level 1 needs 100, level 2 needs 300, and level 3 and above
    // need 600.
    return level < exps.size() ? exps[level - 1] : exps.back();
}

// Starts at 1 and adds a level for each threshold that is not above exp. With 100, 300, 600, exp
// 99 gives 1, 300 gives 3 and 600 gives 4, one more than there are thresholds, so the callers cap
// the result.
static u8 reachedLevel(const std::vector<u32>& exps, u32 exp) {
    u8 level = 1;
    for (u32 needed : exps) {
        // A threshold of 0 ends the list; otherwise it would count as reached by everyone.
        if (!needed) break;
        if (needed <= exp) ++level;
    }
    return level;
}

u32 StaticDB_Consortia::GetHeroUpgradeExp(u16, u8 level) { return neededExp(s_levelExps, level); }

u8 StaticDB_Consortia::GetHeroLevel(u16 hero, u32 exp) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero);
    // The hero's own MaxLvl caps the level; an unknown hero has level 0.
    return info ? std::min<i32>(reachedLevel(_loadDonateInfo(s_levelExps), exp), info->MaxLvl) : 0;
}

u32 StaticDB_Consortia::GetHeroSkillUpgradeExp(u16, u8 level) { return neededExp(s_skillExps, level); }

u8 StaticDB_Consortia::GetHeroSkillLevel(u16, u32 exp) {
    const u8 level = reachedLevel(_loadDonateInfo(s_skillExps), exp);
    // The number of thresholds is the highest skill level, so the 4 from three thresholds becomes
    // 3. The line above has to run first, as it loads the list.
    return std::min<size_t>(level, s_skillExps.size());
}

// The last threshold but one is where the capped level is reached: with 100, 300, 600, exp 300
// already gives level 3. A single threshold allows only level 1, which needs nothing.
u32 StaticDB_Consortia::GetHeroMaxSkillExp(u16) { return s_skillExps.size() < 2 ? 0 : s_skillExps.end()[-2]; }

int StaticDB_Consortia::GetSkillLevels() { return int(_loadDonateInfo(s_skillExps).size()); }

const std::map<u16, const T_HeroInfo*>& StaticDB_Consortia::GetGuideHeroInfos() { return s_heroes; }

const T_HeroInfo* StaticDB_Consortia::GetGuideHeroInfo(u16 hero) { return ValueOf(s_heroes, hero); }

// Keeps the pointer and not a copy, so the record must outlive this map.
void StaticDB_Consortia::AddGuideHeroInfo(const T_HeroInfo* hero) { s_heroes[hero->Id] = hero; }

const GuildDonateSingleConfig* StaticDB_Consortia::GetGuildDonateSingleConfig(u16 id) { return s_donations[id]; }

const GuildDonateHeroStarConfig* StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16 level) { return s_stars[level]; }

const T_GuildHeroManualInfo* StaticDB_Consortia::GetHeroManualInfo(u16 hero) {
    const T_HeroInfo* asked = StaticDB::GetHeroInfo(hero);
    // Compares marks and not ids, so one entry serves all heroes with its mark. If several entries
    // match, the lowest hero id wins.
    for (const auto& [id, entry] : s_manual)
        if (const T_HeroInfo* info = StaticDB::GetHeroInfo(id); asked && info && info->Mark == asked->Mark)
            return &entry;
    return nullptr;
}

// Doesn't run the loader: the map is empty until the defence file has been read.
const std::map<u16, ConsortiaDefend>& StaticDB_Consortia::GetConsortiaDefends() { return s_battles; }

const ConsortiaDefend* StaticDB_Consortia::GetConsortiaDefend(u16 id) { return _loadDefendInfo(s_battles)[id]; }

const StaticDB_Consortia::Donation& StaticDB_Consortia::GetDonation() { return s_donation; }

const StaticDB_Consortia::Advance& StaticDB_Consortia::GetAdvance() { return s_advance; }
