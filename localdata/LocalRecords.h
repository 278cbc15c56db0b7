// The records that UserLocalData keeps in memory, and their text forms.
#pragma once
#include "engine/Std.h"

// Also serves as a boss team through the alias below, so a field added here becomes part of each
// team.
struct HeroIdsInfo {
    std::vector<i32> heroIds;
    bool operator==(const HeroIdsInfo&) const = default;
};
using LocalData_BossHero = HeroIdsInfo;  // a single team
using BossHeroTeams = std::vector<LocalData_BossHero>;

struct LocalData_Favorite {
    // Only ids with true are written; one with false reads back as absent.
    std::map<i32, bool> ids;
};

struct LocalData_HolyFire {
    // Written only together with heroes: a record without them becomes an empty text and reads
    // back with 0 here.
    i32 number = 0;
    std::vector<i32> heroIds;
    bool operator==(const LocalData_HolyFire&) const = default;
};

struct LocalData_Racing {
    std::vector<i32> firstLineup, secondLineup;
    // Must be as long as attackers, or the pairs aren't written.
    std::vector<i32> sites;     // on site i stands attacker i
    std::vector<u8> attackers;  // the low bytes of their ids
    bool operator==(const LocalData_Racing&) const = default;
};

struct LocalData_Users {
    // Only ids above 0 are read back.
    std::vector<i64> first, second;
};

// _hcHeroToStr() takes the members apart by position, so their order and count matter.
struct LocalData_HeroChampionship {
    std::vector<i32> a;
    i32 number = 0;
    std::vector<i32> b, c, d;  // row i consists of a[i], b[i], c[i], d[i]
    bool operator==(const LocalData_HeroChampionship&) const = default;
};

struct LocalData_Lock {
    // A key without values isn't written.
    std::map<i32, std::vector<i32>> values;
};

struct GVGPosInfo {
    struct Entry {
        i32 position;
        std::string label;
        bool operator==(const Entry&) const = default;
    };
    std::vector<Entry> entries;
};

struct GVGTeamNameInfo {
    // Each name has room for 31 bytes and a closing zero.
    char names[3][32] = {"1", "2", "3"};
};

// Hero i of a line-up stands on cell i.
struct LocalData_NewTowerDefense {
    // Not in the text: reading keeps the value that the record had.
    i32 mode = 0;
    std::vector<i32> cells1, heroes1, cells2, heroes2;
    // Reading empties these lists, and they aren't written.
    std::vector<i32> extra1, extra2;
};

struct HeroPreferInfo {
    // Written as 1 or 0; on reading, each number but 0 counts as true.
    bool selected = false;
    std::string name;
    std::vector<i32> heroIds;
    bool operator==(const HeroPreferInfo&) const = default;
};

struct HeroPreferData {
    std::vector<HeroPreferInfo> list;
};

struct BuildingPosInfo {
    // Stands first because readLayout() fills the struct by position, with {} for the heroes and
    // then the four numbers.
    std::vector<i32> heroIds;
    // The same key finds the building in its BuildingLayout.
    i32 key = 0, type = 0, x = 0, y = 0;
    bool operator==(const BuildingPosInfo&) const = default;
};
using BuildingLayout = std::map<i32, BuildingPosInfo>;

struct LocalData_Lineup {
    static constexpr size_t Slots = 9;
    // Parentheses give nine zeros; braces would give a single element with the value 9. Reading
    // keeps the low 16 bits of an id.
    std::vector<i32> heroIds = std::vector<i32>(Slots);
    // Entry i belongs to the hero at index i; reading keeps the low byte.
    std::vector<u8> positions = std::vector<u8>(Slots);
    bool operator==(const LocalData_Lineup&) const = default;
};

// Readers empty the record first, take what fits and never fail; a null text gives an empty record. Texts that devices
// have stored must stay readable.
void _strToHero(const std::string* text, HeroIdsInfo& record);
void _heroToStr(const HeroIdsInfo& record, std::string& text);
// Afterwards teams has count entries, whatever the text holds.
void _strToBossHeroVec(const std::string* text, BossHeroTeams& teams, int count);
void _bossHeroVecToStr(const BossHeroTeams& teams, std::string& text);
void _strToFavorites(const std::string* text, LocalData_Favorite& record);
void _favoritesToStr(const LocalData_Favorite& record, std::string& text);
void _strToHolyFire(const std::string* text, LocalData_HolyFire& record);
void _holyFireToStr(const LocalData_HolyFire& record, std::string& text);
void _strToRacing(const std::string* text, LocalData_Racing& record);
void _racingToStr(const LocalData_Racing& record, std::string& text);
void strToUserID(const std::string* text, LocalData_Users& record);
void userIDToStr(const LocalData_Users& record, std::string& text);
void _strToHCHero(const std::string* text, LocalData_HeroChampionship& record);
void _hcHeroToStr(const LocalData_HeroChampionship& record, std::string& text);
void _strToSoulArmsLock(const std::string* text, LocalData_Lock& record);
void _SoulArmsLockToStr(const LocalData_Lock& record, std::string& text);
void _strToSuperPetLock(const std::string* text, LocalData_Lock& record);
void _SuperPetLockToStr(const LocalData_Lock& record, std::string& text);
void _strToGVGPos(const std::string* text, GVGPosInfo& record);
void _GVGPosToStr(const GVGPosInfo& record, std::string& text);
void _strToGVGTeamName(const std::string* text, GVGTeamNameInfo& record);
void _GVGTeamNameToStr(const GVGTeamNameInfo& record, std::string& text);
// Keeps record.mode, so a caller who wants another mode has to set it.
void _strToTowerDefense(const std::string* text, LocalData_NewTowerDefense& record);
void _TowerDefenseToStr(const LocalData_NewTowerDefense& record, std::string& text);
void _strToHeroPrefer(const std::string* text, HeroPreferData& record);
void _heroPreferToStr(const HeroPreferData& record, std::string& text);
void _strToLineup(const std::string& text, LocalData_Lineup& lineup);
// Changes text only if both vectors have nine entries; otherwise the old content stays.
void _lineupToStr(const LocalData_Lineup& lineup, std::string& text);

// Reads at most limit texts, in order; a limit of 0 or less gives an empty list.
void ParseBuildingPosStr(const std::vector<std::string>& texts, std::vector<BuildingLayout>& layouts, int limit);
void MakeBuildingPosStrVec(const std::vector<BuildingLayout>& layouts, std::vector<std::string>& texts);
// An unusable text still takes up an entry, so indexes match those of texts up to the limit.
void ParseLineupStr(const std::vector<std::string>& texts, std::vector<LocalData_Lineup>& lineups, int limit);
void MakeLineupStrVec(const std::vector<LocalData_Lineup>& lineups, std::vector<std::string>& texts);
