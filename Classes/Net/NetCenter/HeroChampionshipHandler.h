// The championship of heroes.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlayerName.h"

// Equality needs both hero and cell to match, so two vectors of places are equal only if they also
// list them in the same order.
struct WIRE ChampionshipPlace {
    u16 hero, cell;
    bool operator==(const ChampionshipPlace&) const = default;
};

void RequestHeroChampionshipInfo();
void RequestHeroChampionshipBattle(bool attacks, const std::vector<ChampionshipPlace>& team);  // or only saves it
void RequestHeroChampionshipBuyNum(int attempts);
void RequestHeroChampionshipReward();
void RequestHeroChampionshipUserRankInfo(int tab, int page);

// The value arrives as one byte of the info answer, so the order here is part of the protocol:
// Locked must stay 1 and Waiting 2.
enum E_ChampionshipStatus : u8 {
    Championship_Open,
    Championship_Locked,   // battles go on, but teams can't be changed
    Championship_Waiting,  // until the next season
    Championship_Closed,
    Championship_Unknown,
};

union MSG_RESP_HERO_CHAMPIONSHIP_INFO {
    RECORD(168, 3651);
    AT(4, u32 time);  // seconds until the season ends
    TEXT(16, 32, first);
    TEXT(48, 32, second);
    TEXT(80, 32, third);
    LIST(112, ChampionshipPlace, 6, team, teamSize);
    AT(136, i32 camps, segment; u32 rank, reward, season);
    AT(156, u32 nextTime; E_ChampionshipStatus status; u8 map, battles, purchases);  // battles, purchases: left today
    AT(164, u8 version, nameCount, teamSize);
};

// The fillers are named after their offsets: filler15 starts at byte 15 and filler90 at byte 90.
// That leaves 58 bytes, from 32 to 90, for the pet attributes, skin and soul arms together.
struct WIRE ChampionshipHero {
    u8 id, position;
    u16 baseId;
    u8 level, skillLevel;
    u16 talent, pet;  // pet: its kind; 0: none
    u8 petLevel, petSkillLevel, inscriptionLevel, protectorLevel, campStarLevel, filler15[3];
    u16 petTalent, topLevel;
    u8 fateLevel, superPetGrade;
    std::array<u16, 4> runes;
    SUPER_PET_ATTR_INFO superPetAttributes;
    HeroBonus skin;
    EctypeSoulArms soulArms;
    u8 filler90[2];
    std::array<u32, 4> petAdd;
};
// Six of these lie in a row in ChampionshipSide, so one byte more would move segment and all that
// follows it by six.
static_assert(sizeof(ChampionshipHero) == 108);

struct WIRE ChampionshipSide {
    static constexpr i64 Robot = -1;
    i64 user;
    std::array<char, 32> name;
    std::array<ChampionshipHero, 6> heroes;
    i32 segment;
    HeadInfo head;
    u8 count, filler697[7];
    std::string Name() const { return PlayerName(TextOf(name), user == Robot); }
};
static_assert(sizeof(ChampionshipSide) == 704);

// One side of a battle (the defender's comes first), or the saved line-up.
union MSG_RESP_HERO_CHAMPIONSHIP_BATTLE {
    RECORD(733, 3653);
    AT(4, u32 seed; u64 match; ChampionshipSide side);
    AT(728, u8 map, isRefused, isBattle, begins, spellAoeLine);
    // The same bytes as side.heroes, seen as a list that side.count limits: side starts at byte 16
    // and its heroes 40 bytes further on, hence 56.
    ROWS(56, ChampionshipHero, 6, heroes, side.count);
};

union MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM {
    RECORD(8, 3655);
    AT(4, u8 refusal, battles, purchases, result);
};

union MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT {
    RECORD(40, 3661);
    AT(16, i32 segment, segmentBefore, reward);
    AT(32, i32 result);  // above 0: won; below 0: lost
};

union MSG_RESP_CHAMPIONSHIP_RANKINFO {
    struct WIRE Row {
        std::array<char, 40> name;
        i32 segment;
        // Pads a row to 48 bytes, so that ten rows from byte 40 end at 520, the record's size.
        u8 filler44[4];
    };
    RECORD(520, 3663);
    AT(16, i32 segment, rank, page, total, count);  // segment, rank: the player's own
    LIST(40, Row, 10, rows, count);
};

union MSG_REQUEST_HEROCHAMPIONSHIPBATTLE {
    RECORD(48, 3652);
    AT(44, u8 count, attacks);
    // Has room for seven places, one more than the team in the info answer; 16 + 7 * 4 = 44 is
    // where count lies.
    LIST(16, ChampionshipPlace, 7, team, count);
};

union MSG_REQUEST_HEROCHAMPIONSHIPBUYNUM {
    RECORD(12, 3654);
    AT(8, u8 attempts);
};

union MSG_REQUEST_HEROCHAMPIONSHIPUSERRANKINFO {
    RECORD(28, 3662);
    AT(8, u64 me; u32 tab, page);
};
