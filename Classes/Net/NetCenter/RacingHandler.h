// Racing Ladder, on which players fight for their ranks, and the same battles among friends.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"

// RequestRacingInfo takes one of these as an int and narrows it to the single byte that the record
// has for kind.
enum E_RacingInfo : u8 { Racing_Show, Racing_OtherOpponents, Racing_PaidOpponents };
void RequestRacingInfo(int kind);
void RequestRacingBattle(i64 opponent);
void RequestRacingBattleBegin();
void RequestRacingBattleEnd(u8 result);
void RequestRacingFriendBattle(i64 user);
void RequestRacingFriendResult(i64 user, u8 result);

// The entries start 18 bytes apart from byte 16, but only the first 8 bytes of each are described
// and copied. An array of full entries would end at 16 + 6 * 18 = 124, past count at 116 and the
// record's end at 118, so Add and operator[] work out the place and use memcpy.
union MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP {
    struct WIRE Entry {
        u16 hero;
        u8 levelMinusOne, site;
        u16 filler4, talent;
    };
    static constexpr int Room = 6, First = 16, Size = 18;  // the last entry's filler would lie on the count
    RECORD(118, 1754);
    AT(116, u8 count);
    // Writes at the old count and then raises it: the first entry goes to byte 16, the second to
    // 34. count must start at 0, and callers may add at most Room entries; the sixth ends at 114,
    // just before count.
    void Add(const Entry& entry) { std::memcpy(bytes + First + Size * count++, &entry, sizeof entry); }
    // Returns a copy, so changing it leaves the record as it was. The place counts from 0 and must
    // be below count.
    Entry operator[](int place) const {
        Entry entry;
        std::memcpy(&entry, bytes + First + Size * place, sizeof entry);
        return entry;
    }
};
void RequestUpdateRacingHero(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP& request);

// An opponent with his line-up.
struct WIRE NewRacingEnemyInfo {
    static constexpr i32 Unranked = -1;
    struct WIRE Defender {
        std::array<u16, 4> runes;
        u16 baseId;
        u8 level, site, skillLevel, filler13;
        u16 talent;
        u8 inscriptionLevel, filler17;
    };
    i64 user;
    i32 power, rank;
    u16 shownHero;
    u8 count, filler19;
    std::array<char, 32> name;
    std::array<Defender, 6> defenders;
    // Compares the raw bytes, including fillers and whatever follows the end of name. It relies on
    // the struct having no hidden padding, whose bytes could differ between equal entries.
    bool operator==(const NewRacingEnemyInfo& other) const { return !std::memcmp(this, &other, sizeof *this); }
    std::string Name() const { return PlainText(TextOf(name)); }
};
// 52 bytes up to the defenders, then six of 18 each. Lists step by this size, so a new field has
// to take the place of a filler.
static_assert(sizeof(NewRacingEnemyInfo) == 160);

struct WIRE NewRacingReportInfo {
    u32 video, attacked, seconds, filler12;  // seconds: since the battle
    i32 change;                              // change of the player's rank; above 0: he rose
    std::array<char, 32> name;
    u8 won, filler53[3];
    std::string Name() const { return PlainText(TextOf(name)); }
};
static_assert(sizeof(NewRacingReportInfo) == 56);

union MSG_RESP_NEW_RACING_INFO {
    RECORD(1008, 1751);
    AT(8, i64 user; i32 rank, secondsLeft, secondsToAttempt);
    AT(29, u8 attempts, itemAdditions, freeRefreshes);
    AT(33, u8 isSimulation, reportCount, enemyCount);
    // Five opponents of 160 bytes end at 840, where the reports begin, and three reports of 56
    // bytes end the record at 1008.
    LIST(40, NewRacingEnemyInfo, 5, enemies, enemyCount);
    LIST(840, NewRacingReportInfo, 3, reports, reportCount);
};

// Further attributes of an opponent's heroes.
union MSG_RESP_NEW_RACING_INFO_XDATA {
    RECORD(704, 1752);
    AT(4, u8 count);
    AT(16, i64 user);
};

union MSG_RESP_NEW_RACING_REWARD_INFO {
    RECORD(108, 1753);
    AT(16, i32 rank);  // the rank that is paid
};

// The player's own defenders.
union MSG_RESP_NEW_RACING_DEFEND_LINEUP {
    struct WIRE Defender {
        // The number in a filler's name is its offset, which helps to check the layout: filler28
        // covers 28 to 57, so petAttributes starts at 58.
        u8 filler0[8];
        u16 baseId;
        u8 levelMinusOne, site, isSet, petGrade;
        u16 talent;
        u8 filler16[4];
        i32 petSkillExp;
        u16 pet, petId;  // pet: its kind; 0: none
        u8 filler28[30];
        SUPER_PET_ATTR_INFO petAttributes;
        u8 filler66[46];
    };
    static constexpr int Room = 6;
    RECORD(688, 1756);
    AT(4, i32 count; i64 user; std::array<Defender, Room> defenders);
};
// Six defenders of this size fill the record after its first 16 bytes: 16 + 6 * 112 = 688.
static_assert(sizeof(MSG_RESP_NEW_RACING_DEFEND_LINEUP::Defender) == 112);

union MSG_RESP_RACINRANK {
    RECORD(8, 1715);
    AT(4, i32 rank);
};

union MSG_RESP_NEW_RACING_ADD_NUM {
    RECORD(8, 1759);
    AT(4, i32 attempts);
};

union MSG_RESP_NEW_RACING_BATTLE {
    RECORD(32, 1761);
    AT(4, u16 refusal);
    AT(16, i64 opponent; i32 report);
};

union MSG_RESP_FIGHTINIT {
    RECORD(13, 2050);
    // Starts at an odd byte, and its 8 bytes end the record at 13.
    AT(5, i64 opponent);
};

union MSG_RESP_FRIEND_NEW_RACING_INFO {
    RECORD(876, 1767);
    AT(15, u8 refusal; HeadInfo avatar);
    // The same entry type as in the ladder's list of opponents, here a single one in bytes 24 to
    // 183.
    AT(24, NewRacingEnemyInfo opponent);
};

// The first three of a ranking.
enum E_FrontRankType : u8 { FrontRank_Racing, FrontRank_CampBoss };
union MSG_RESP_FRONT_RANK {
    struct WIRE Entry {
        std::array<char, 32> name;
        i32 score, second;
        i64 user;
        HeadInfo head;
        u32 filler52;
        std::string Name() const { return PlainText(TextOf(name)); }
    };
    RECORD(296, 1771);
    AT(4, u8 count, kind);
    // There is room for five entries of 56 bytes, 16 + 5 * 56 = 296; count tells how many are
    // filled.
    LIST(16, Entry, 5, entries, count);
};

union MSG_REQUEST_RACINGINFO {
    RECORD(64, 1750);
    // The long filler keeps kind at byte 56. RequestRacingInfo sets only kind.
    AT(8, u64 me; u8 filler16[40], kind);
};

union MSG_REQUEST_RACINGBATTLE {
    RECORD(24, 1760);
    AT(16, i64 opponent);
};

union MSG_REQUEST_RACINGBATTLEEND {
    RECORD(32, 1764);
    // Four bytes wide here, while the friends' record has a single byte for its result.
    AT(28, u32 result);
};

union MSG_REQUEST_RACINGFRIENDBATTLE {
    RECORD(24, 1766);
    AT(8, u64 me; i64 user);
};

union MSG_REQUEST_RACINGFRIENDRESULT {
    RECORD(32, 1727);
    AT(8, u64 me; i64 user; u8 result);
};
