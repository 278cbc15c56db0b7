// Best of three: duels of three teams each.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Record.h"

// A hero in a team. Cells count from 1.
struct WIRE Best3Hero {
    // The fields of a hero follow each other without gaps: 20 bytes up to the runes' end, six
    // single bytes, then topLevel at 26.
    i32 exp;
    u32 skillExp;
    u16 baseId, talent;
    std::array<u16, 4> runes;
    u8 cell, id, inscriptionLevel, campStarLevel, fateLevel, protectorLevel;
    u16 topLevel;
};
// 4 + 4 + 2 + 2 + 4 * 2 + 6 + 2 = 28. The line-up's size rests on this.
static_assert(sizeof(Best3Hero) == 28);

struct WIRE Best3Lineup {
    u8 count, filler[3];
    std::array<Best3Hero, 6> heroes;  // only the first `count` are used
    // Compares raw bytes, filler and unused places included. Two line-ups with a count of 2 and
    // the same two heroes still differ if something is left in the third place, so clear the
    // unused places before comparing.
    bool operator==(const Best3Lineup& other) const { return !std::memcmp(this, &other, sizeof other); }
};
// 4 + 6 * 28 = 172. Three line-ups make the 516 bytes of Best3Teams that the messages below count
// on.
static_assert(sizeof(Best3Lineup) == 172);
using Best3Teams = std::array<Best3Lineup, 3>;

struct WIRE Best3Pet {
    u32 skillExp;
    u16 baseId, level, hero, talent;
    // filler13 and filler22 are named after their offsets; the attributes lie between them, from
    // 14 to 22.
    u8 grade, filler13;
    SUPER_PET_ATTR_INFO attributes;
    u16 filler22;
};
struct WIRE Best3Pets {
    u8 count, filler[3];
    std::array<Best3Pet, 6> pets;
};
// A pet takes 24 bytes: 4 + 6 * 24 = 148.
static_assert(sizeof(Best3Pets) == 148);

struct WIRE Best3SoulArms {
    // A single filler byte here, not three as in the other lists, so the arms start at 2.
    u8 count, filler;
    std::array<EctypeSoulArms, 6> arms;
};
// 2 + 6 * 22 = 134.
static_assert(sizeof(Best3SoulArms) == 134);

struct WIRE Best3Skin {
    HeroBonus add;
    // These four values end at 44, where filler44 begins; the bonus before them takes 28 bytes.
    std::array<u32, 4> petAdd;
    u16 filler44;
    u8 hero, filler47;
};
struct WIRE Best3Skins {
    u8 count, filler[3];
    std::array<Best3Skin, 6> skins;
};
// A skin takes 48 bytes: 4 + 6 * 48 = 292.
static_assert(sizeof(Best3Skins) == 292);

struct WIRE Best3Opponent {
    i64 user;
    std::array<char, 32> name;  // ends without a zero if it fills the field
    u32 filler40, score, power;
    HeadInfo head;
};
// 8 + 32 + 3 * 4 + 4 = 56, so the five opponents of a list take 280 bytes.
static_assert(sizeof(Best3Opponent) == 56);
using Best3Opponents = std::array<Best3Opponent, 5>;

// ---- requests

void RequestBest3RemainTime();
void RequestBest3Info();
void RequestBest3GetLineup();
// The teams are copied into the request before the call returns, so the caller keeps them. Null is
// not allowed.
void RequestBest3SetLineup(const Best3Teams* teams);
void RequestBest3OpponentLineup(i64 opponent);
void RequestBest3Refresh();
void RequestBest3Ranking(u32 page);
// Sends the teams along with the opponent, so the battle does not depend on an earlier
// RequestBest3SetLineup call for its line-up. Null is not allowed here either.
void RequestBest3Battle(i64 opponent, const Best3Teams* teams);
void RequestBest3Reward();

// ---- answers; a result of 0 is a success

union MSG_RESP_BEST3_REMAIN_TIME {
    RECORD(8, 2802);
    AT(4, u32 seconds);
};

union MSG_RESP_BEST3_INFO {
    RECORD(312, 2804);
    AT(4, u8 result);
    // The opponents start at 32 and fill the rest: 32 + 5 * 56 = 312. opponentCount tells how many
    // of the five places count.
    AT(8, i64 user; i32 rank, score, reward; u8 level, battles, refreshes, opponentCount; Best3Opponents opponents);
};

union MSG_RESP_BEST3_GET_LINEUP {
    RECORD(976, 2806);
    // The teams end at 532. The 444 bytes after them have no field here.
    AT(8, i64 user; Best3Teams teams);
};

union MSG_RESP_BEST3_SET_LINEUP {
    RECORD(532, 2808);
    AT(4, u8 result);
    AT(16, Best3Teams teams);
};

union MSG_RESP_BEST3_OPPONENT_LINEUP {
    RECORD(984, 2810);
    AT(4, u8 result);
    AT(6, u8 showsOrder);
    // Pets follow the teams directly: 24 + 3 * 172 + 3 * 148 = 984.
    AT(24, Best3Teams teams; std::array<Best3Pets, 3> pets);
};

union MSG_RESP_BEST3_REFRESH {
    RECORD(304, 2812);
    AT(4, u8 result);
    AT(16, u8 opponentCount);
    AT(24, Best3Opponents opponents);
};

union MSG_RESP_BEST3_RANKING {
    struct WIRE Row {
        std::array<char, 32> name;
        u32 score;
    };
    RECORD(400, 2814);
    AT(4, u8 result, level);
    AT(12, u32 ownScore);
    // The rows start at 40 and take 36 bytes each: 40 + 10 * 36 = 400. No count comes with them.
    AT(32, u32 page, total; std::array<Row, 10> rows);
};

union MSG_RESP_BEST3_WIN_REFRESH {
    RECORD(304, 2821);
    AT(16, i32 score; u8 opponentCount);
    AT(24, Best3Opponents opponents);
};

union MSG_RESP_BEST3_REWARD {
    RECORD(20, 2824);
    AT(4, u8 result);
    AT(16, u32 credit);
};

union MSG_RESP_BEST3_SYN_NUMBER {
    RECORD(18, 2828);
    AT(16, u8 battles, refreshes);
};

// ---- a battle: both sides of all rounds come before the first; the own teams come last and start it

union MSG_RESP_BEST3_BATTLE_OPPONENT {
    RECORD(976, 2816);
    // Teams and pets are the same pair as in the 2827 record, but start at 16 there being no
    // opponent's id before them.
    AT(16, Best3Teams teams; std::array<Best3Pets, 3> pets);
};

union MSG_RESP_BEST3_BATTLE_WITH_LINEUP {
    RECORD(992, 2827);
    AT(4, u8 result);
    AT(16, i64 opponent);
    // The same teams and pets as in 2816, moved back by 16 bytes for the result and the opponent's
    // id.
    AT(32, Best3Teams teams; std::array<Best3Pets, 3> pets);
};

union MSG_RESP_BEST3_BATTLE_OPPONENT_EX {
    RECORD(418, 2836);
    AT(16, std::array<Best3SoulArms, 3> arms);
};

union MSG_RESP_BEST3_BATTLE_WITH_LINEUP_EX {
    RECORD(426, 2840);
    // Starts 8 bytes later than the opponent's arms in 2836: 24 + 3 * 134 = 426.
    AT(24, std::array<Best3SoulArms, 3> arms);
};

union MSG_RESP_BEST3_BATTLE_OPPONENT_HEROADDATTR {
    RECORD(892, 2846);
    AT(16, std::array<Best3Skins, 3> skins);
};

union MSG_RESP_BEST3_BATTLE_WITH_LINEUP_HEROADDATTR {
    RECORD(900, 2850);
    // Again 8 bytes later than the opponent's: 24 + 3 * 292 = 900.
    AT(24, std::array<Best3Skins, 3> skins);
};

union MSG_RESP_BEST3_BATTLE_ROUND {
    RECORD(7, 2818);
    AT(4, u8 won, next, isSeason);  // won: 1; next: the round that follows, from 2
};

union MSG_RESP_BEST3_BATTLE_RESULT {
    RECORD(16, 2819);
    AT(4, std::array<u8, 3> won);
    // The score's change is signed and can be a loss; the reputation's is unsigned and cannot.
    AT(8, i32 score; u32 reputation);  // both: the change
};

union MSG_REQUEST_BEST3SETLINEUP {
    RECORD(568, 2807);
    // The teams start at 52 and end with the record at 568. The bytes from 8 to 52 have no field.
    AT(52, Best3Teams teams);
};

union MSG_REQUEST_BEST3BATTLE {
    RECORD(540, 2826);
    // The teams start at 24, after both players' ids: 24 + 516 = 540.
    AT(8, u64 me; i64 opponent; Best3Teams teams);
};

union MSG_REQUEST_BEST3OPPONENTLINEUP {
    RECORD(24, 2809);
    AT(8, u64 me; i64 opponent);
};

union MSG_REQUEST_BEST3RANKING {
    RECORD(20, 2813);
    AT(16, u32 page);
};
