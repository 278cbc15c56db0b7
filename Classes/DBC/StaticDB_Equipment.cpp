/*
 * Loads equipment and runes, which share their types, into two lists, and indexes the levels of
 * both in s_levels by id. Pointers lead from the index to a level and from there to its owner, so
 * the lists must stay as they are once indexed. Inscriptions and the currencies for changing runes
 * have files and lists of their own.
 */
#include "Classes/DBC/StaticDB_Equipment.h"

#include "Classes/DBC/StaticDB_Runes.h"
#include "Classes/DBC/Table.h"

enum { Equipment = 3, Rune = 5 };  // the kinds of a T_EquipmentLvlInfo

constexpr u16 kLastEquipment = 4000;  // higher ids are runes

static std::vector<T_EquipmentInfo> s_equipment, s_runes;
static std::map<u16, const T_EquipmentLvlInfo*> s_levels;  // of equipment and runes
static std::map<u32, std::vector<u32>> s_runeCurrencies;
static std::vector<T_InscriptionLvlInfo> s_inscriptions;
static i32 s_breachLevel = 0;

static void readKinds(XmlRow root, std::vector<T_EquipmentInfo>& all, u8 kind) {
    // The list is completed before addresses are taken from it. Adding to it later could move the
    // elements and leave the pointers in s_levels and `owner` dangling.
    all = kids(root);
    for (T_EquipmentInfo& info : all)
        for (T_EquipmentLvlInfo& level : info.levels) {
            level.kind = kind;
            level.owner = &info;
            s_levels[level.id] = &level;
        }
}

static DataFile _loadEquipmentInfo("kq_data/Equipment.xml",
                                   [](XmlRow root) { readKinds(root, s_equipment, Equipment); });
static DataFile _loadRunesInfo("kq_data/Runes.xml", [](XmlRow root) { readKinds(root, s_runes, Rune); });

static DataFile _loadRunesChange("kq_data/RunesChange.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        // The position in this list serves as the level in GetRunesChangeCurrency, so the rows
        // must be in the order of levels.
        std::vector<u32>& levels = s_runeCurrencies[group("Type")];
        levels.clear();
        for (XmlRow row : group) levels.push_back(row("RunesCurrency"));
    }
});

static DataFile _loadInscriptionLvlInfo("kq_data/Inscription.xml", [](XmlRow root) {
    s_inscriptions = kids(root);
    // If several rows have a Breach, the last one sets the level.
    for (XmlRow row : root)
        if (row.has("Breach")) s_breachLevel = row("Lvl");
});

// Looks at the index as it stands and loads nothing, so callers must run the loaders first.
static const T_EquipmentLvlInfo* findLevel(u16 id) { return ValueOf(s_levels, id); }

const T_EquipmentLvlInfo* StaticDB::GetEquipmentLvlInfo(u16 id) {
    // Searches the equipment itself rather than s_levels, which holds runes as well, so the id of
    // a rune gives null. Id 0 stands for no equipment.
    for (const T_EquipmentInfo& info : _loadEquipmentInfo(s_equipment))
        if (const auto* level = id ? First(info.levels, &T_EquipmentLvlInfo::id, id) : nullptr) return level;
    return nullptr;
}

const T_EquipmentLvlInfo* StaticDB::GetConsumeItemInfo(u16 id) {
    // Id 4000 is still looked up as equipment, 4001 as a rune.
    return id > kLastEquipment ? GetRunesLvlInfoById(id) : GetEquipmentLvlInfo(id);
}

const T_EquipmentLvlInfo* StaticDB::GetRunesLvlInfoById(u16 id) {
    // Both files fill s_levels, so both are loaded before the lookup, and the id of a piece of
    // equipment is found here, too.
    _loadRunesInfo();
    _loadEquipmentInfo();
    return id ? findLevel(id) : nullptr;
}

const std::vector<T_EquipmentInfo>& StaticDB::GetRunesInfos() { return _loadRunesInfo(s_runes); }

// Takes the id of a level, not of a rune, and follows the `owner` that readKinds has set.
const T_EquipmentInfo* StaticDB::GetRunesInfoById(u16 levelId) {
    _loadRunesInfo();
    const T_EquipmentLvlInfo* level = levelId ? findLevel(levelId) : nullptr;
    return level ? level->owner : nullptr;
}

const T_EquipmentInfo* StaticDB::GetRunesInfoByIconId(u16 icon) {
    for (const T_EquipmentInfo& rune : _loadRunesInfo(s_runes))
        if (icon && First(rune.levels, &T_EquipmentLvlInfo::Icon, i32(icon))) return &rune;
    return nullptr;
}

u32 StaticDB::GetRunesChangeCurrency(i32 type, i32 level) {
    const auto currencies = s_runeCurrencies.find(type);
    const u32* currency = currencies == s_runeCurrencies.end() ? nullptr : Nth(currencies->second, level);
    return currency ? *currency : 0;
}

const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfo(u8 level) {
    // Found by position, so the rows of the file must follow the levels without gaps.
    return Nth(_loadInscriptionLvlInfo(s_inscriptions), level);
}

const T_InscriptionLvlInfo* StaticDB::GetPosyLevelInfo(u8 level) { return GetInscriptionLvlInfo(level); }

const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfoByLvlMax(u8 cap) {
    // Needs an exact match: a cap between the LvlMax of two rows gives null, not the nearest row.
    return First(_loadInscriptionLvlInfo(s_inscriptions), &T_InscriptionLvlInfo::LvlMax, cap);
}

const T_InscriptionLvlInfo* StaticDB::GetInscriptionLvlInfoByLvlMax1(u8 cap) {
    return First(_loadInscriptionLvlInfo(s_inscriptions), &T_InscriptionLvlInfo::LvlMax1, cap);
}

i32 StaticDB::GetInscriptionBreachLvl() { return s_breachLevel; }
