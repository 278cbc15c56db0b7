// Friends, applicants, blocked players, and what friends give each other.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"

// The 88 bytes hold only while HeadInfo takes 4. Ten of these from 16 end right before the banners
// at 896.
struct WIRE FriendChatUserInfo {
    std::array<char, 32> name, alliance;
    i64 user;
    i32 power;
    i32 allianceId;
    HeadInfo head;
    u32 unnamed84;
};
static_assert(sizeof(FriendChatUserInfo) == 88);

enum E_FriendList : u8 { FriendList_Page = 0, FriendList_Added = 2, FriendList_Recommended = 4 };

union MSG_RESP_FRIENDLIST {
    RECORD(906, 1205);
    AT(4, u8 count; E_FriendList kind);
    LIST(16, FriendChatUserInfo, 10, friends, count);
    AT(896, std::array<u8, 10> banners);  // banners of their alliances
};

struct WIRE MSG_RESP_FRIENDSTATUS_TEMP {
    static constexpr u8 Offline = 255;
    i64 user;
    u8 online, unnamed9;
    u8 sent, received;  // hearts: E_HeartSent, E_HeartReceived
    u32 lastSeen;
    u32 consumption, consumption2;  // spent in the event for groups
};
static_assert(sizeof(MSG_RESP_FRIENDSTATUS_TEMP) == 24);

enum E_FriendStatus : int { Status_Friends = 0, Status_Listed = 3, Status_Recommend = 4, Status_Invite = 5 };

union MSG_RESP_FRIENDSTATUS {
    RECORD(977, 1209);
    AT(4, u16 kind; i16 count);
    // Forty entries of 24 bytes fill 16 to 975, right up to isLast. A longer list needs several
    // records: 41 friends take two, and isLast marks the end of the series.
    LIST(16, MSG_RESP_FRIENDSTATUS_TEMP, 40, friends, count);
    AT(976, u8 isLast);
};

union MSG_RESP_ADDFRIENDEX {
    RECORD(32, 1222);
    AT(4, i32 removes, status);
    AT(24, i64 user);
};

union MSG_RESP_DEALADDFRIENDEXAUTH {
    RECORD(36, 1224);
    AT(4, i32 result);
    AT(24, i64 user);
    AT(34, u8 isAnswer);
};

struct WIRE FriendApplyUserInfo {
    std::array<char, 32> name;
    i64 user;
    i32 power;
    HeadInfo head;
};
static_assert(sizeof(FriendApplyUserInfo) == 48);

union MSG_RESP_GETAPPLYFRDLIST {
    RECORD(1024, 1226);
    AT(16, i32 count);
    LIST(24, FriendApplyUserInfo, 20, applicants, count);
};

struct WIRE MSG_RESP_RECENTCONTACT_TEMP {
    i64 user;
    i32 power;
    u8 online, unnamed13[3];
    std::array<char, 32> name;
    HeadInfo head;
    u32 unnamed52;
};
static_assert(sizeof(MSG_RESP_RECENTCONTACT_TEMP) == 56);

// One layout under two numbers: 1228 brings recent contacts, 1232 blocked players. Eighteen users
// of 56 bytes from 16 end exactly at 1024, so the list has no room to grow.
union MSG_RESP_RECENTCONTACT {
    RECORD(1024, 1228, 1232);
    AT(4, i16 count);
    LIST(16, MSG_RESP_RECENTCONTACT_TEMP, 18, users, count);
};
using MSG_RESP_GETBLACKLIST = MSG_RESP_RECENTCONTACT;

union MSG_RESP_ADDBLACKLIST {
    RECORD(64, 1230);
    AT(4, u8 result);
    AT(8, i32 removes, power);
    AT(24, i64 user);
    TEXT(32, 32, name);
};

union MSG_RESP_PLAYERFRIEND {
    RECORD(28, 1244);
    AT(24, i32 report);
};

// ---- the Friendship Dial

enum FriendLoveOperate : u8 { Love_Send = 0, Love_Collect = 1, Love_All = 2 };

// Six bytes: ten slots from 10 fill the dial's record of 70 to its end, and in the answer to a
// turn, won at 6 puts slot at 12.
struct WIRE DialSlot {
    u16 kind, id, count;
    bool operator==(const DialSlot&) const = default;
};
enum E_DialSlot : u16 { Dial_Hero = 1, Dial_Item = 2 };

union MSG_RESP_FRDLOVE_DIAL_INFO {
    RECORD(70, 1235);
    AT(4, u16 refreshes; u8 points, collected, counter, slotCount);
    LIST(10, DialSlot, 10, slots, slotCount);
};

union MSG_RESP_FRIEND_LOVE_TURN_DIAL {
    RECORD(16, 1239);
    AT(4, u8 result);
    AT(6, DialSlot won; u8 slot, points, counter, adTurns);
};

union MSG_RESP_FRIEND_LOVE_OPERATE {
    RECORD(744, 1237);
    AT(4, u8 result; FriendLoveOperate operation; u8 points, collected);
    // Ninety friends of 8 bytes fill 16 to 735. Their count stands behind them at 736, not in
    // front as slotCount does for the dial.
    LIST(16, i64, 90, friends, count);
    AT(736, u8 count, flag);
};

// Without users the list stays empty, and the request carries only kind.
void RequestFriendStatus(int kind, const std::vector<i64>& users = {});
void RequestAddfriend(int removes, i64 user);  // 0: asks for friendship, 1: ends it
void RequestBatchAddfriend(const std::vector<i64>& users);
void RequestDealAddFriendEXAuth(int refuses, i64 user);
void RequestBatchDealAddFriendEXAuth(int refuses, const std::vector<i64>& users);
void RequestGetApplyFriendList();
void RequestRecentContact(const std::vector<i64>& users);
void RequestGetBlackList();
void RequestAddBlackList(i64 user, bool add);
void RequestPlayerFriend(i64 user, bool revives);
void RequestFrdLoveDialInfo(u8 refreshes);
void RequestFriendLoveOperate(FriendLoveOperate operation, i64 user, const std::vector<i64>& users);
void RequestFriendLoveTurnDial(u8 kind);
void RequestInviteTeamDefend(i64 user, i32 power);
void RequestInviteTeamDungeon(i64 user, u16 kind);

union MSG_REQUEST_FRIENDSTATUS {
    RECORD(744, 1208);
    AT(8, i32 kind; u16 count);
    LIST(24, i64, 90, users, count);
};

// filler12 is named after its offset: 12 bytes from 12 bring user to 24. The requests that deal
// with one applicant or one blocked player have the same layout under their own numbers.
union MSG_REQUEST_ADDFRIEND {
    RECORD(36, 1221);
    AT(8, i32 removes; u8 filler12[12]; i64 user);
};

// The count comes last: ten users of 8 bytes fill 8 to 87. Ten is the most that one request can
// hold.
union MSG_REQUEST_BATCHADDFRIEND {
    RECORD(92, 1248);
    AT(88, u8 count);
    LIST(8, i64, 10, users, count);
};

union MSG_REQUEST_DEALADDFRIENDEXAUTH {
    RECORD(36, 1223);
    AT(8, i32 refuses; u8 filler12[12]; i64 user);
};

union MSG_REQUEST_BATCHDEALADDFRIENDEXAUTH {
    RECORD(180, 1247);
    // filler12 spans 12 to 175 and so brings count to 176. The users, from 16 to 95, lie inside
    // that span: members of a union overlap, and the filler only sets an offset.
    AT(8, i32 refuses; u8 filler12[164], count);
    LIST(16, i64, 10, users, count);
};

// The count is a u32 here, but a u16 in the status request and a u8 in the batch requests. Sixty
// users from 24 end at 504, the full record.
union MSG_REQUEST_RECENTCONTACT {
    RECORD(504, 1227);
    AT(8, u32 count);
    LIST(24, i64, 60, users, count);
};

union MSG_REQUEST_ADDBLACKLIST {
    RECORD(36, 1229);
    AT(8, i32 removes; u8 filler12[12]; i64 user);
};

union MSG_REQUEST_PLAYERFRIEND {
    RECORD(25, 1243);
    AT(16, i64 user; u8 revives);
};

union MSG_REQUEST_FRDLOVEDIALINFO {
    RECORD(12, 1234);
    AT(8, u8 refreshes);
};

union MSG_REQUEST_FRIENDLOVEOPERATE {
    RECORD(744, 1236);
    // Here too the filler lies under the list: 16 plus 720 is 736, so count follows right behind
    // the ninety users and operation is at 737.
    AT(8, i64 user; u8 filler16[720], count; FriendLoveOperate operation);
    LIST(16, i64, 90, users, count);
};

union MSG_REQUEST_FRIENDLOVETURNDIAL {
    RECORD(12, 1238);
    AT(8, u8 kind);
};

union MSG_REQUEST_INVITETEAMDEFEND {
    RECORD(72, 2739);
    // 40 bytes of filler from 24 bring power to 64.
    AT(16, i64 user; u8 filler24[40]; i32 power);
};

union MSG_REQUEST_INVITETEAMDUNGEON {
    RECORD(80, 2634);
    // Only 38 bytes of filler here, which bring kind to 62.
    AT(16, i64 user; u8 filler24[38]; u16 kind);  // E_RoomKind
};
