/*
 * Reads the pet files into static tables and answers lookups on them. The getters pass their table
 * through the DataFile object of its file, which loads it, before they look anything up. A pet's
 * skill level is worked out from its total exp, the Exp column and a factor for the quality of its
 * hero entry, so the skill functions must share that factor and its rounding to agree with each
 * other.
 */
#include "Classes/DBC/StaticDB_Pet.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

static Table<&T_PetInfo::Id> s_pets;
static StaticDB::PetSettings s_settings;
static DataFile _loadPetInfo("kq_data/Pet.xml", [](XmlRow root) {
    s_settings = Read<StaticDB::PetSettings>(root);
    s_pets.read(root);
    // Pets and heroes share their ids. The pointer is borrowed, so it holds only while the hero
    // data stays in place.
    for (auto& [id, pet] : s_pets) pet.hero = StaticDB::GetHeroInfo(id);
});

static std::vector<T_PetLvlItem> s_levels;
static DataFile _loadPetLevel("kq_data/Petlevels.xml", [](XmlRow root) { s_levels = kids(root); });

static std::vector<T_PetSkillLvlItem> s_skillLevels;
static double s_blue = 1, s_purple = 1;
static DataFile _loadPetSkillLevel("kq_data/PetSkillLevels.xml", [](XmlRow root) {
    s_skillLevels = kids(root);
    s_blue = root("Quality_Blue");
    s_purple = root("Quality_Purple");
});

static Table<&T_PetAddInfo::ID> s_additions;
static DataFile _loadPetAddInfo("kq_data/Petadd.xml", [](XmlRow root) { s_additions.read(root); });

static std::vector<T_PetEggTrain> s_trainings;
static DataFile _loadEggTrain("kq_data/PetEggTrain.xml", [](XmlRow root) { s_trainings = kids(root); });

static std::vector<T_PetContract> s_contracts;
static DataFile _loadPetContract("kq_data/Pet_Contract.xml", [](XmlRow root) { s_contracts = kids(root); });

const StaticDB::PetSettings& StaticDB::GetPetSettings() { return _loadPetInfo(s_settings); }
const T_PetInfo* StaticDB::GetPetInfo(u16 id) { return _loadPetInfo(s_pets)[id]; }
const std::map<u16, T_PetInfo>& StaticDB::GetPetInfos() { return _loadPetInfo(s_pets); }

const T_PetLvlItem* StaticDB::GetPetLvlItem(u8 level) {
    // The condition runs first and loads the table, so the plain s_levels after it is already
    // filled. A level equal to the number of rows gives null.
    return level < _loadPetLevel(s_levels).size() ? Nth(s_levels, level) : nullptr;
}
const T_PetLvlItem* StaticDB::GetPetMaxLvlItem() {
    return _loadPetLevel(s_levels).empty() ? nullptr : &s_levels.back();
}

// ---- skills: a purple pet learns more slowly than a blue one

const T_PetSkillLvlItem* StaticDB::GetPetSkillLvlItem(u8 level) {
    return Nth(_loadPetSkillLevel(s_skillLevels), level);
}
int StaticDB::GetPetSkillLevels() { return int(_loadPetSkillLevel(s_skillLevels).size()); }

// The factor on Exp by quality: 0 gives 1, 1 gives s_blue, 2 gives s_purple. It is empty for an
// unknown hero or a higher quality, and each caller decides what that means.
static std::optional<double> slownessOf(u16 pet) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(pet);
    if (!info || info->Quality > 2) return {};
    return std::array{1., s_blue, s_purple}[info->Quality];
}

u32 StaticDB::GetPetSkillUpgradeExp(u16 pet, u8 level) {
    const auto& levels = _loadPetSkillLevel(s_skillLevels);
    if (levels.empty() || !GetHeroInfo(pet)) return 0;
    const T_PetSkillLvlItem* row = level < levels.size() ? Nth(levels, level) : nullptr;
    // Cuts off the fraction just as GetPetSkillLevel does, so both see the same threshold: Exp 75
    // at 1.5 is 112. Past the last row, or where Exp is 0, the last row's Exp is returned without
    // the factor.
    return row && row->Exp ? u32(row->Exp * slownessOf(pet).value_or(1)) : u32(levels.back().Exp);
}

u8 StaticDB::GetPetSkillLevel(u16 pet, u32 exp) {
    if (!GetHeroInfo(pet)) return 0;
    const auto& levels = _loadPetSkillLevel(s_skillLevels);
    const auto slowness = slownessOf(pet);
    // Exp holds totals, so each row is compared with the whole exp. With rows 100, 300, 600 and
    // factor 1.5 the thresholds are 150, 450, 900: exp 500 gives level 3, and 900 would give 4 but
    // is capped at the 3 rows.
    size_t level = 1;
    for (const T_PetSkillLvlItem& row : levels) {
        const u32 needed = slowness ? u32(row.Exp * *slowness) : 0;
        if (!needed) break;
        level += needed <= exp;
    }
    return u8(std::min(level, levels.size()));
}

u32 StaticDB::GetPetMaxSkillExp(u16 pet) {
    const auto& levels = _loadPetSkillLevel(s_skillLevels);
    const auto slowness = slownessOf(pet);
    // The last level is reached at the threshold of the row before the last: rows 100, 300, 600 at
    // 1.5 give 450.
    return levels.size() > 1 && slowness ? u32(levels[levels.size() - 2].Exp * *slowness) : 0;
}

// ---- bonuses for owning certain pets together

const T_PetAddInfo* StaticDB::GetPetAddInfo(u16 id) { return _loadPetAddInfo(s_additions)[id]; }
const std::map<u16, T_PetAddInfo>& StaticDB::GetPetAddInfos() { return _loadPetAddInfo(s_additions); }

const T_PetAddLvl* StaticDB::GetPetAddLvl(u16 id, u8 level) {
    const T_PetAddInfo* info = GetPetAddInfo(id);
    const T_PetAddLvl* reached = nullptr;
    if (info)
        for (const T_PetAddLvl& row : info->levels) {
            // Needs rows in ascending order of Lv. With 1, 5, 10, level 7 gives the row of 5; a
            // level below the first row gives null.
            if (row.Lv > level) break;
            reached = &row;
        }
    return reached;
}

const T_PetEggTrain* StaticDB::GetPetEggTrainByType(int type) {
    return First(_loadEggTrain(s_trainings), &T_PetEggTrain::Type, type);
}
const T_PetContract* StaticDB::GetPetContractInfo(int id) {
    return First(_loadPetContract(s_contracts), &T_PetContract::ID, id);
}
