// The server's answers about alliances: lists of them, their members, applicants, votes and notices.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

// ---- lists of alliances

enum E_ConsortiaList : int { List_Ranking = 0, List_Ranking2 = 1, List_Search = 3 };

// One row of an alliance list, also embedded whole in the recommendation, info and invitation
// records, so a change of its layout shifts the fields behind it there.
struct WIRE MSG_RESP_RANKCONSORTIA_TEMP {
    std::array<char, 32> name, leaderName;
    i32 consortiaId, rank, wealth, power;
    u32 joinPower;
    HeadInfo leaderHead;
    u8 unnamed88, memberCount, memberMax, bannerId, needAudit, unnamed93[3];
    // The comparison covers the unnamed bytes and the whole name arrays, including whatever
    // follows the end of a text. Two rows that look alike on a screen can therefore differ.
    bool operator==(const MSG_RESP_RANKCONSORTIA_TEMP&) const = default;
};
// Guards the step from one list entry to the next: with 96 bytes each, ten rows from byte 32 end
// at 992, within the record's 1024.
static_assert(sizeof(MSG_RESP_RANKCONSORTIA_TEMP) == 96);

// Carries the battle results that the 96-byte row has no room for; `consortiaId` tells which
// alliance they belong to.
struct WIRE MSG_RESP_RANKCONSORTIA_TEMP_EX {
    i32 consortiaId;
    ConsortiaLastBattleInfo lastBattle;
};

union MSG_RESP_RANKCONSORTIA {
    RECORD(1024, 2242);
    // `totalCount` concerns the whole list and `entryCount` this record, which has room for ten
    // rows; longer lists come in pages.
    AT(16, i32 listKind, pageIndex, totalCount, entryCount);
    LIST(32, MSG_RESP_RANKCONSORTIA_TEMP, 10, entries, entryCount);
};

union MSG_RESP_RANKCONSORTIA_EX {
    RECORD(1024, 2312);
    // Both fields are single bytes at 4 and 5 here, not the `i32` values at 16 that
    // MSG_RESP_RANKCONSORTIA has.
    AT(4, u8 listKind, entryCount);
    LIST(24, MSG_RESP_RANKCONSORTIA_TEMP_EX, 22, entries, entryCount);
};

// Not interchangeable with MSG_RESP_RANKCONSORTIA_TEMP, though both take 96 bytes: the id comes
// first here, and the name has 65 bytes instead of 32.
struct WIRE ConsortiaRecommendInfo {
    i32 consortiaId;
    u32 joinPower;
    u8 unnamed8[16];
    std::array<char, 65> name;
    u8 memberCount, memberMax, bannerId, highlightBg, needAudit, unnamed94[2];
    bool operator==(const ConsortiaRecommendInfo&) const = default;
};
static_assert(sizeof(ConsortiaRecommendInfo) == 96);

union MSG_RESP_CONSORTIA_RECOMMEND {
    RECORD(1024, 2378);
    AT(16, u32 totalCount, pageIndex; u8 entryCount);
    LIST(32, ConsortiaRecommendInfo, 10, entries, entryCount);
};

union MSG_RESP_GUILD_RECOMMEND {
    RECORD(160, 2382);
    AT(4, u8 result);
    // The three parts follow one another without a gap: 16 + 8 + 96 + 40 = 160, the record's size.
    AT(16, i64 leader; MSG_RESP_RANKCONSORTIA_TEMP alliance; ConsortiaLastBattleInfo lastBattle);
};

union MSG_RESP_CONSORTIA_INFO {
    RECORD(408, 2375);
    AT(272, MSG_RESP_RANKCONSORTIA_TEMP alliance; ConsortiaLastBattleInfo lastBattle);
};

union MSG_RESP_CONSORTIAPROCLAIM {
    RECORD(312, 2203);
    AT(4, i32 consortiaId);
    AT(16, i64 leaderUserId);
    TEXT(56, 256, notice);
};

// ---- coming and going

union MSG_RESP_CREATECONSORTIA {
    RECORD(328, 2205);
    AT(4, u32 result);
    AT(16, u32 consortiaId);
    TEXT(20, 32, name);
    TEXT(52, 256, notice);
    // Starts where the notice ends, 52 + 256 = 308. The unnamed bytes keep `rank` at 320 and
    // `needAudit` at 324.
    AT(308, u32 joinPower; u8 bannerId, unnamed313[3]; u32 unnamed316, rank; u8 needAudit);
};

union MSG_RESP_JOINCONSORTIA2 {
    RECORD(20, 2229);
    AT(4, u32 result);
    AT(16, i32 cooldown);
};

// Differs from MSG_RESP_JOINCONSORTIA2 in the order and width of its fields: the cooldown comes
// first, and the result is one byte behind it.
union MSG_RESP_CONSORTIA_JOIN_FROM_RECRUITMENT {
    RECORD(28, 2376);
    AT(20, i32 cooldown; u8 result);
};

// An answer that only tells a result.
union MSG_RESP_CONSORTIA_RESULT {
    // Seven messages share this layout, and the aliases below give it a name for each. A field
    // added here would be added to all of them.
    RECORD(8, 2211, 2215, 2220, 2294, 2301, 2308, 2380);
    AT(4, u32 result);
};
using MSG_RESP_QUICKJOINCONSORTIA = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_EDITCONSORTIA = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_EDITCONSORTIANAME = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_CONSORTIADELMEMBER = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_CONSORTIASETJOB = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_CONSORTISERVERERROR = MSG_RESP_CONSORTIA_RESULT;
using MSG_RESP_DEALCONSORTIAINVITE = MSG_RESP_CONSORTIA_RESULT;

union MSG_RESP_CONSORTIAINVITEPLAYER {
    RECORD(28, 2255);
    AT(24, u8 result);
};

union MSG_RESP_CONSORTIAINVITE {
    RECORD(200, 2244);
    AT(16, i64 user; i32 key);  // user: who invites; key: names the invitation in an answer
    TEXT(32, 32, name);
    // The same pair of row and battle results as in MSG_RESP_CONSORTIA_INFO, here from byte 64.
    AT(64, MSG_RESP_RANKCONSORTIA_TEMP alliance; ConsortiaLastBattleInfo lastBattle);
};

union MSG_RESP_CONSORTIAPRESENT {
    RECORD(28, 2213);
    AT(16, u32 kind);
    AT(24, u8 result);
};

union MSG_RESP_CONSORTIACHECKIN {
    RECORD(28, 2310);
    AT(4, u32 result);
    AT(24, u32 wealth);  // the player's own wealth
};

// ---- members

struct WIRE MSG_RESP_CONSORTIAMEMBER_TEMP {
    std::array<char, 32> name;
    i32 power, donation;
    i64 userId;
    i32 extraDonation;
    u8 unnamed52, offlineTime, onlineState, post;
    HeadInfo head;
    u32 unnamed60;
    bool operator==(const MSG_RESP_CONSORTIAMEMBER_TEMP&) const = default;
};
static_assert(sizeof(MSG_RESP_CONSORTIAMEMBER_TEMP) == 64);

union MSG_RESP_CONSORTIAMEMBER {
    RECORD(672, 2209);
    AT(4, i32 totalCount);
    // `unnamed28` keeps `purpose` at byte 30; the rows begin right after it, at 32.
    AT(16, i32 pageIndex, consortiaId, entryCount; u16 unnamed28, purpose);
    LIST(32, MSG_RESP_CONSORTIAMEMBER_TEMP, 10, entries, entryCount);
};

struct WIRE MSG_RESP_CONSORTIAAUTHUSER_TEMP {
    std::array<char, 32> name;
    i64 userId;
    i32 power;
    HeadInfo head;
    bool operator==(const MSG_RESP_CONSORTIAAUTHUSER_TEMP&) const = default;
};
static_assert(sizeof(MSG_RESP_CONSORTIAAUTHUSER_TEMP) == 48);

// The counts are split: `entryCount`, for this page, is at byte 4, where MSG_RESP_CONSORTIAMEMBER
// has its `totalCount`.
union MSG_RESP_CONSORTIAAUTHUSER {
    RECORD(504, 2291);
    AT(4, i32 entryCount);
    AT(16, i32 pageIndex, totalCount);
    LIST(24, MSG_RESP_CONSORTIAAUTHUSER_TEMP, 10, entries, entryCount);
};

union MSG_RESP_DEALCONSORTIAAUTHUSER {
    RECORD(24, 2293);
    AT(4, u32 result);
    AT(16, u32 decision, count);
};

struct WIRE MSG_RESP_CONSORTIAVOTEINFO_TEMP {
    std::array<char, 32> name;
    i64 userId;
    i32 unnamed40, donation;
    HeadInfo head;
    i16 votes;
    u8 post, unnamed55;
    bool operator==(const MSG_RESP_CONSORTIAVOTEINFO_TEMP&) const = default;
};
static_assert(sizeof(MSG_RESP_CONSORTIAVOTEINFO_TEMP) == 56);

// Ten candidates of 56 bytes from byte 32 fill the record exactly, up to 592.
union MSG_RESP_CONSORTIAVOTEINFO {
    RECORD(592, 2276);
    AT(4, i32 totalCount);
    AT(16, i32 pageIndex, remainingSeconds, hasVoted, entryCount);
    LIST(32, MSG_RESP_CONSORTIAVOTEINFO_TEMP, 10, entries, entryCount);
};

// Has no fields, so its arrival is all that it tells; new vote counts come with
// MSG_RESP_CONSORTIAVOTEINFO.
union MSG_RESP_CONSORTIAVOTE {
    RECORD(4, 2278);
};

// ---- recruitment notices

struct WIRE ConsortiaRecruitmentInfo {
    // The trailing `unnamed47[5]` brings the row to 52 bytes; ten of them from byte 40 end at the
    // record's 560.
    i32 consortiaId, power;
    std::array<char, 32> name;
    i32 cost;
    u8 memberCount, memberMax, bannerId, unnamed47[5];
    bool operator==(const ConsortiaRecruitmentInfo&) const = default;
};
static_assert(sizeof(ConsortiaRecruitmentInfo) == 52);

union MSG_RESP_CONSORTIA_RECRUITMENT_INFO {
    RECORD(560, 2373);
    // `entryCount` is a single byte at 33, behind an unnamed one, and not an `i32` like the counts
    // in the member and vote lists.
    AT(16, i32 totalCount; u32 cooldownSeconds; i32 presetCost, page; u8 unnamed32, entryCount);
    LIST(40, ConsortiaRecruitmentInfo, 10, entries, entryCount);
};

union MSG_RESP_CONSORTIA_RECRUITMENT_PUBLISH {
    RECORD(8, 2371);
    AT(4, u8 result);
};
