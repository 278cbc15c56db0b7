/*
 * Lays out the records for battles between players, the city's looks and the player's own data,
 * and declares the functions that send the requests. RECORD gives a record's size and number,
 * while AT, TEXT, LIST and ROWS put fields at byte offsets. A field can't be moved or widened on
 * this side alone, as the other end reads the same bytes. A list goes with a count that may stand
 * before or behind it, and the room of a list limits what one record can carry.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"
#include "localdata/LocalRecords.h"

class BigNumber;
// Declared with its underlying type, so the enum can be passed by value without its header. The
// type must stay the same as in the full definition.
enum E_REQUEST_TYPE : int;

// ---- visiting and attacking

union MSG_REQUEST_BATTLELAYSOLDIER {
    RECORD(132, 2010);
    struct WIRE Sent {
        u16 soldier, count;
    };
    AT(8, i32 count);
    // 12 + 30 * 4 = 132, the size of the record.
    LIST(12, Sent, 30, soldiers, count);
};

union MSG_REQUEST_GETBATTLERESOURCE {
    RECORD(268, 2008);
    struct WIRE Robbed {
        u32 building;
        i32 amount;
    };
    AT(8, i32 count);
    // 12 + 32 * 8 = 268, so one record reports 32 buildings at most.
    LIST(12, Robbed, 32, robbed, count);
};

union MSG_RESP_BATTLEPLAYER {
    RECORD(68, 1018);
    AT(4, i32 result);
    AT(28, i32 report);
    TEXT(32, 32, allianceName);
    AT(64, u8 banner);
};

// The result of a battle.
union MSG_RESP_FINISHBATTLE {
    RECORD(724, 1020);
    // A result of 228 is 128 + 100: won, with 100 percent damage. 60 is a lost battle with 60
    // percent. The percentage has to be taken without bit 7, as result & 127.
    AT(4, u8 result, isVoid, heroCount);  // result: the damage in percent; bit 7: won
    AT(12, i32 exp, heroChips, money, crystal, honor);
    TEXT(32, 512, battleInfo);  // lost defenders;lost attackers;spells;alliance buffs, as "id,count#id,count"
    // Ten bytes of heroes from 544 and the league points end at 556, where the ten values of
    // heroExp begin. heroTopExp has ten places as well but lies apart, behind the rewards.
    AT(544, std::array<u8, 10> heroes; u16 leaguePoints; std::array<i32, 10> heroExp);
    AT(599, u8 rewardCount);
    LIST(600, TypeResInfoBig, 5, rewards, rewardCount);
    AT(640, std::array<i32, 10> heroTopExp; i32 plunders);
    // Three rows in each record, with no count field of their own.
    ROWS(684, TypeResInfoBig, 3, bossRewards, 3);
};

void RequestChoosePlayer(i64 user);
void RequestBattlePlayer(i64 user, bool revives, bool usesItem);
void RequestFinishBattle(u8 gaveUp, u32 ms);
void RequesBattleLosing(int kind, int id, int place);  // place: the barracks, post or building
void RequesDefenderBattleLosing(int kind, int id, int place, i8 destroyed);
void RequesBattleDeathaWard();
void RequesBattleLayHero(int hero);
void RequesBeginbattle();
void RequesGetbattleResource(MSG_REQUEST_GETBATTLERESOURCE& request);

// ---- the city and its looks

union MSG_RESP_CHANGEBUILDINGPOS {
    RECORD(17, 1339);
    AT(4, u32 result);  // 0: accepted
    AT(16, u8 layout);
};

// On the wire a building's id has 16 bits and each coordinate 8, so x and y must stay within 255.
// RequestHomeLayout casts to these sizes.
struct WIRE BuildingPlace {
    u16 building;
    u8 x, y;
};

union MSG_REQUEST_HOMELAYOUT {
    // 24 + 250 * 4 = 1024 fills the record exactly, and 250 still fits into the one byte of count.
    static constexpr size_t Room = 250;
    RECORD(1024, 1338);
    AT(8, u64 me; u8 packet, packets, count, layout);
    LIST(24, BuildingPlace, Room, places, count);
};

void RequestHomeLayout(const BuildingLayout& layout, bool isHolyFire = false);
void RequestBuildingBackTimeLong(int onlyAsks);  // 0: the layouts have just been stored
void RequestExchangeSceneSkin(int skin, u8 forGood, u8 count);
void RequestSwitchSceneSkin(int skin);

// ---- the player

void RequesUpdateGuide(const BigNumber& progress);
void RequesUpdateGuideSub(int step);
void RequestFunctionState();
void RequestFunctionTeamState();
void RequestUpDateOptswitch(bool on);
void RequestCreateRole(const std::string& name);  // a new player's first name
void RequestRename(const std::string& name);
void RequestChangeAvatar(u16 avatar);
void RequestChangeAvatarFrame(u16 frame);
void RequestBuyAvatarFrame(u16 frame);
void RequestPlayerInformation(i64 user);  // opens this player's profile when the answer arrives
void RequestPlayerHeadInfo(i64 user);
void RequestPlayerHeadInfos(const std::vector<i64>* users);  // ten at most
void RequestCLientUnify(E_REQUEST_TYPE operation, int a, int b, int c);
void RequestNoticeVersion();

// ---- answers

struct WIRE ProfileHero {
    // Kept as raw bytes. The size matters to both profile records: six heroes take 408 bytes,
    // which is 28 to 436 in 1077 and 20 to 428 in 1081.
    std::array<u8, 68> bytes;
};

union MSG_RESP_PLAYER_PROFILE {
    RECORD(440, 1077);
    AT(16, std::array<u16, 6> heroIds);
    AT(28, std::array<ProfileHero, 6> heroes);
    AT(436, u8 heroCount);
};

union MSG_RESP_PLAYER_PROFILE_HERO {
    RECORD(428, 1081);
    AT(4, u8 result, count);
    // One count holds for the ids here and for the heroes below.
    LIST(6, u16, 6, heroIds, count);
    ROWS(20, ProfileHero, 6, heroes, count);
};

union MSG_RESP_BUILDINGBACKTIME {
    RECORD(12, 1058);
    AT(4, i32 day, second);
};

struct WIRE SceneSkin {
    i32 id;
    u32 seconds;
    u8 active, forever;
    u16 filler;
};

union MSG_RESP_SCENE_SKIN_INFO {
    RECORD(632, 3701);
    AT(4, i32 active; i64 owner);
    // The count stands behind its list: 24 + 50 * 12 = 624.
    AT(624, i16 count);
    LIST(24, SceneSkin, 50, skins, count);
};

union MSG_RESP_UPDATE_SCENE_SKIN {
    RECORD(20, 3702);
    AT(16, i32 active);
};

union MSG_RESP_SWITCH_SCENE_SKIN {
    RECORD(8, 3706);
    AT(4, i32 active);
};

union MSG_RESP_EXCHANGE_SCENE_SKIN {
    RECORD(17, 3704);
    // The skin takes bytes 4 to 15, so result is the last byte, at 16.
    AT(4, SceneSkin skin);
    AT(16, u8 result);
};

union MSG_RESP_BUYNOBILITYGIFT {
    RECORD(184, 1066);
    AT(4, u8 result);
    AT(8, i64 first, second);
};

union MSG_RESP_INITDAILYDATA {
    RECORD(24, 1047);
    AT(8, i64 time, clock);
};

struct WIRE MsgFunctionState {
    u8 type;
    u8 open;
    u16 count;
    u32 seconds;  // until the feature closes
};

union MSG_RESP_FUNCTION_STATE {
    RECORD(1024, 6167);
    AT(4, u32 count);
    // 16 + 126 * 8 = 1024, so the record has no room for another entry.
    LIST(16, MsgFunctionState, 126, states, count);
};

union MSG_RESP_FUNCTIONON_STUTUS {
    RECORD(28, 6345);
    AT(16, u8 activity);
    AT(24, u8 closed);
};

struct WIRE PushReward {
    u16 count, id;
    u8 kind, filler;
};
// Eight rewards from byte 400 take 48 bytes and end at 448, the size of record 6005.
static_assert(sizeof(PushReward) == 6);

union MSG_RESP_PUSHUSER_REWARD {
    RECORD(448, 6005);
    AT(4, u8 count);
    AT(8, i32 tag);
    TEXT(16, 128, title);
    // The title's 128 bytes end at 144, where the comment begins, and its 256 bytes end at 400,
    // where the rewards do.
    TEXT(144, 256, comment);
    LIST(400, PushReward, 8, rewards, count);
};

union MSG_REQUEST_CHOOSEPLAYER {
    RECORD(16, 1015);
    AT(8, i64 user);
};

union MSG_REQUEST_BATTLEPLAYER {
    RECORD(34, 1017);
    // Eight bytes of filler put the two flags at 32 and 33, the last bytes of the record.
    AT(16, i64 user; u8 filler24[8], revives, usesItem);
};

// place: a soldier's barracks, a hero's post, or the building whose hp are `id`.
union MSG_REQUEST_BATTLELOSING {
    RECORD(20, 2000);
    AT(8, i32 place, kind, id);
};

union MSG_REQUEST_DEFENDERBATTLELOSING {
    RECORD(24, 2001);
    // The first three fields lie as in record 2000; destroyed is added behind them.
    AT(8, i32 place, kind, id; i8 destroyed);  // destroyed: percent of the city, when a building falls
};

union MSG_REQUEST_BATTLELAYHERO {
    RECORD(12, 2007);
    AT(8, i32 hero);
};

union MSG_REQUEST_UPDATEGUIDE {
    RECORD(40, 1021);
    // Parts 0 and 1 of the guide's progress. RequesUpdateGuide sends no negative high part, as
    // that means the guide is complete.
    AT(16, i64 low, high);
};

union MSG_REQUEST_UPDATEGUIDESUB {
    RECORD(20, 1028);
    AT(16, i32 step);
};

union MSG_REQUEST_FINISHBATTLE {
    RECORD(33, 1019);
    AT(28, u32 ms; u8 gaveUp);
};

union MSG_REQUEST_BUILDINGBACKTIMELONG {
    RECORD(9, 1056);
    AT(8, u8 onlyAsks);
};

union MSG_REQUEST_EXCHANGESCENESKIN {
    RECORD(16, 3703);
    AT(8, i32 skin; u8 forGood, count);
};

union MSG_REQUEST_SWITCHSCENESKIN {
    RECORD(12, 3705);
    AT(8, i32 skin);
};

union MSG_REQUEST_FUNCTIONSTATE {
    RECORD(21, 6166);
    // The last of the 21 bytes. RequestFunctionState gives this number and size by hand, so both
    // places have to change together.
    AT(20, u8 ofTeam);
};

union MSG_REQUEST_UPDATEOPTSWITCH {
    RECORD(10, 1983);
    AT(8, u8 option, on);
};

union MSG_REQUEST_CREATEROLE {
    RECORD(50, 1000);
    AT(8, u64 me);
    TEXT(16, 32, name);
};

union MSG_REQUEST_RENAME {
    RECORD(88, 1060);
    AT(8, u64 me);
    TEXT(16, 32, name);
    // The filler puts avatar at 84 and frame at 86. Each kind of change has a field of its own, so
    // a request fills just the one that it means.
    AT(80, u8 kind, filler81[3]; u16 avatar, frame);  // kind: E_Rename
};

union MSG_REQUEST_VERSIONREWARD {
    RECORD(24, 1958);
    TEXT(8, 16, version);
};

union MSG_REQUEST_BUYAVATARFRAME {
    RECORD(18, 6349);
    AT(8, u64 me; u16 frame);
};

union MSG_REQUEST_PLAYERINFORMATION {
    RECORD(24, 1078);
    AT(16, i64 user);
};

union MSG_REQUEST_PLAYERHEADINFOS {
    RECORD(104, 1073);
    // Unlike in the other requests here, count stands before `me`; three bytes of filler bring
    // `me` to 16.
    AT(12, u8 count, filler13[3]; u64 me);
    // 24 + 10 * 8 = 104, which is where the limit of ten users comes from.
    LIST(24, i64, 10, users, count);
};
