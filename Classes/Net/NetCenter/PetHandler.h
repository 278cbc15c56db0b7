// Pets: their eggs, their growth, and the heroes whom they follow.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

// Counted from 0 in this order, so PetUp_TalentLevel is 4. A new value in the middle would
// renumber those after it. The type is u8, like `kind` of the upgrade request.
enum E_PetUpGrade : u8 { PetUp_Level, PetUp_SuperLevel, PetUp_SuperSkill, PetUp_TalentDraw, PetUp_TalentLevel };
enum E_PetOpenEgg : int { PetOpen_Hatched, PetOpen_Credit, PetOpen_Video };

// ---- eggs
void RequestPetGashaponInfo();
void RequestPetGashapon(u8 kind, u8 count);
void RequestPetEggHatchInfo();
void RequestPetEggHatch(u16 kind);
void RequestPetOpenEgg(int slot, int kind, int way);  // slot -1: an egg outside the nest
void RequestPetEggUpGrade(int kind, int count, int withCredit);
void RequestPetEggPublishSpeedHelp(u16 egg);
void RequestPetEggSpeedHelp(i64 member, u16 egg);  // member -1: helps all members
void RequestPetEggSpeedHelpInfo();

// ---- pets
void RequestPetUpGrade(u16 pet, bool withCredit, u8 kind);
void RequestPetSkillUpGrade(u16 pet, const std::vector<u32>& heroes);
void RequestPetPossessionHero(u16 pet, u16 hero);                           // hero 0: the pet leaves its hero
void RequestSuperPetExchange(u16 pet, u16 crystal, u8 isGuide, u16 count);  // pet 0: exchanges crystals for essences
void RequestSuperPetRefreshAttr(u16 pet, const std::vector<int>& locked);
void RequestSuperPetRefreshByAds(u16 pet, const std::vector<int>& locked, i8 value);
void RequestPetAlbum(int all);  // all 1: as many levels as possible
void RequestPetUpgradeContract();

struct WIRE PetEggs {
    u16 kind, count;
};

union MSG_RESP_PET_GASHAPON_AND_EGG_INFO {
    RECORD(52, 3401);
    AT(8, i64 owner);  // 0: no answer yet
    AT(16, u16 draws, tasks; i32 credit; u32 seconds; u8 album);
    AT(30, u8 contract, count);
    // There are five places in each answer, 32 + 5 * 4 = 52. The array isn't tied to `count`, so a
    // reader has to heed that himself.
    AT(32, PetEggs eggs[5]);
};

union MSG_RESP_PET_GASHAPON {
    struct WIRE Entry {
        u16 kind, filler;
        u8 flag, filler2;  // flag 0: an egg
    };
    RECORD(70, 3403);
    AT(4, u8 result, count);
    LIST(6, Entry, 10, entries, count);
};

union MSG_RESP_UPDATE_PETEGGINFO {
    RECORD(8, 3404);
    AT(4, PetEggs eggs);
};

union MSG_RESP_PET_OPEN_EGG {
    struct WIRE Entry {
        u16 pet, count;
    };
    RECORD(92, 3408);
    AT(4, u16 kind; u8 result, count);
    LIST(8, Entry, 20, pets, count);
    // Twenty entries of 4 bytes from byte 8 end at 88, right where this field lies.
    AT(88, u8 videosLeft);
};

union MSG_RESP_PET_EGG_HATCH_INFO {
    RECORD(24, 3415);
    // The five slots take bytes 6 to 15 and hatching follows at 16. Unlike the slots, hatching is
    // signed and can hold a negative value.
    AT(4, u8 result, isHelpAsked; u16 slots[5]; i16 hatching);  // slots: the kinds of the eggs in the nest
    AT(20, u32 seconds);
};

union MSG_RESP_SUPER_PET_EXCHANGE {
    struct WIRE Entry {
        u16 id, count;
    };
    RECORD(92, 3431);
    AT(4, u16 result);
    AT(8, u8 cells, filler, petCount, itemCount);
    LIST(12, Entry, 10, pets, petCount);
    // Pets and items have counts of their own, so one answer can bring both. Ten pets from 12 end
    // at 52, where the items begin, and ten items end at 92.
    LIST(52, Entry, 10, items, itemCount);
};

union MSG_RESP_SUPER_PET_REFRESH_ATTR {
    RECORD(48, 3433);
    AT(44, u8 result, count);
};

union MSG_RESP_PET_UPGRADE_ALBUM {
    RECORD(8, 3435);
    AT(4, u8 result, level);
};

union MSG_RESP_PET_EGG_UPGRADE {
    RECORD(12, 3437);
    AT(4, PetEggs eggs; u8 result);
};

union MSG_RESP_PET_UPGRADE_CONTRACT {
    RECORD(8, 3438);
    // The same layout as the album's answer 3435; the record number alone tells them apart.
    AT(4, u8 result, level);
};

struct WIRE MSG_RESP_PETINFO_TEMP {
    u32 skillExp;
    u16 id, cards, level, talent;  // cards: held for the pet's next level
    u8 hero;                       // the hero whom the pet follows; 0: none
    u8 superPetGrade;
    u16 filler2;
    SUPER_PET_ATTR_INFO superPetAttributes;
    std::array<u32, 4> add;
};
// The plain fields take 4 + 4 * 2 + 1 + 1 + 2 + 4 * 4 = 32 bytes, which leaves 8 for
// SUPER_PET_ATTR_INFO. 25 pets take 1000 bytes and so end exactly with records 3405 (from byte 16)
// and 3417 (from byte 8).
static_assert(sizeof(MSG_RESP_PETINFO_TEMP) == 40);

union MSG_RESP_PETINFO {
    RECORD(1016, 3405);
    AT(4, i16 count);
    AT(8, i64 owner);
    LIST(16, MSG_RESP_PETINFO_TEMP, 25, pets, count);
};

union MSG_RESP_UPDATE_PETINFO {
    RECORD(44, 3406);
    // The pet's whole state, not just what has changed.
    AT(4, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_PET_UPGRADE {
    RECORD(48, 3412);
    AT(4, u8 result);
    AT(8, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_PET_SKILL_UPGRADE {
    RECORD(72, 3411);
    AT(4, u32 count);
    // Room for five, as many as the request can name. They end at 8 + 5 * 4 = 28, where result
    // lies.
    LIST(8, u32, 5, consumed, count);
    AT(28, u8 result);
    AT(32, MSG_RESP_PETINFO_TEMP pet);
};

union MSG_RESP_UPGRADE_PETSKILLEXP {
    RECORD(12, 3429);
    AT(4, u32 pet, exp);
};

union MSG_RESP_PET_POSSESSION_HERO {
    RECORD(1008, 3417);
    AT(4, u8 result, count);
    // A list and not a single pet, so one answer can bring new states for up to 25 pets.
    LIST(8, MSG_RESP_PETINFO_TEMP, 25, pets, count);
};

union MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP {
    RECORD(63, 3419);
    AT(8, i64 user, owner);
    AT(28, u8 egg, kind, result);
    TEXT(31, 32, name);
};

// An egg that waits for the alliance's help.
struct WIRE ConsortiaPetEggHelpInfo {
    i64 owner;
    u8 egg, kind, helps, helped;  // helped: the player has helped
    std::array<char, 36> name;
};
// 8 + 4 + 36 = 48, and 20 eggs from byte 24 end at 984, the size of record 3425. The record has
// them as a plain array, so its count must be heeded when reading.
static_assert(sizeof(ConsortiaPetEggHelpInfo) == 48);

union MSG_RESP_PET_EGG_SPEEDHELPINFO {
    RECORD(984, 3425);
    AT(16, u8 last, count);
    AT(24, std::array<ConsortiaPetEggHelpInfo, 20> eggs);
};

// The state of an egg that the player has helped.
struct WIRE HelpedPetEgg {
    // The entry names an egg by its owner alone; it has no field for the egg's number.
    i64 owner;
    u16 filler;
    u8 finished, helps;
    u32 filler2;
};

union MSG_RESP_PET_EGG_SELFHELPSPEED {
    RECORD(1016, 3422);
    AT(16, u8 count);
    // 62 entries of 16 bytes from 24 end at 1016. This lets a single answer cover the help for all
    // members at once.
    AT(24, std::array<HelpedPetEgg, 62> eggs);
};

union MSG_RESP_PET_EGG_HELPSPEED {
    RECORD(31, 3423);
    AT(30, u8 helps);
};

union MSG_REQUEST_PETGASHAPON {
    RECORD(10, 3402);
    AT(8, u8 kind, count);
};

union MSG_REQUEST_PETEGGHATCH {
    RECORD(10, 3414);
    AT(8, u16 kind);
};

union MSG_REQUEST_PETOPENEGG {
    RECORD(13, 3407);
    AT(8, u16 slot, kind; u8 way);
};

union MSG_REQUEST_PETEGGUPGRADE {
    RECORD(16, 3436);
    AT(8, u16 kind, count; u8 withCredit);
};

union MSG_REQUEST_PETEGGPUBLISHSPEEDHELP {
    RECORD(27, 3418);
    // Six bytes of filler after the sequence put egg at 26, the last byte of the record.
    AT(8, u64 me; u32 sequence; u8 filler20[6], egg);
};

union MSG_REQUEST_PETEGGSPEEDHELPINFO {
    RECORD(20, 3424);
    AT(8, u64 me; u32 sequence);
};

union MSG_REQUEST_PETEGGSPEEDHELP {
    RECORD(30, 3420);
    AT(8, u64 me; i64 member; u32 sequence; u8 egg);  // member -1: all
};

union MSG_REQUEST_PETUPGRADE {
    RECORD(12, 3409);
    AT(8, u16 pet; u8 withCredit, kind);
};

union MSG_REQUEST_PETSKILLUPGRADE {
    RECORD(36, 3410);
    // The pet is an i32 here, though its number is a u16 in the pet's own record. This puts count
    // at 12 and the heroes at 16.
    AT(8, i32 pet; u32 count);
    LIST(16, u32, 5, heroes, count);
};

union MSG_REQUEST_PETPOSSESSIONHERO {
    RECORD(13, 3416);
    // A hero has one byte here, as in the pet's own record, so his number must stay within 255.
    AT(8, i32 pet; u8 hero);
};

union MSG_REQUEST_SUPERPETEXCHANGE {
    RECORD(14, 3430);
    AT(8, u16 pet, crystal; u8 isGuide, count);
};

union MSG_REQUEST_SUPERPETREFRESHATTR {
    RECORD(15, 3432);
    AT(8, u16 pet; u8 count);
    // Four attributes can be locked at most: 11 + 4 = 15, the end of the record.
    LIST(11, u8, 4, locked, count);
};

union MSG_REQUEST_SUPERPETREFRESHBYADS {
    RECORD(16, 3434);
    // filler11 covers the same four bytes as `locked` below and puts value behind them at 15.
    // RequestSuperPetRefreshByAds sets value first and then fills the list, which doesn't reach
    // it.
    AT(8, u16 pet; u8 count, filler11[4]; i8 value);
    LIST(11, u8, 4, locked, count);
};
