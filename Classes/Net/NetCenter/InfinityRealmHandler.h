// Infinity realm: teams search a world layer by layer.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/CellHero.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// A name that another player has chosen.
struct WIRE RealmName {
    std::array<char, 32> text;
    std::string Plain() const { return PlainText(TextOf(text)); }
    bool operator==(const RealmName&) const = default;
};

// ---- teams

struct WIRE RealmHero {
    u16 baseId, talent, topLevel;  // baseId 0: an empty place
    u8 level, protectorLevel, filler[2];
};

struct WIRE MSG_IR_TEAM_MEMBER {
    i64 user;  // below 1: the place is free
    RealmName name;
    HeadInfo head;
    i32 power;
    u8 filler48[4];
    i32 points;  // points that the member has won for the team
    u8 layer, helps;
    u16 helpSeconds;  // until the member can help again
    std::array<RealmHero, 6> heroes;
    u8 filler120[8];
};
static_assert(sizeof(MSG_IR_TEAM_MEMBER) == 128);

struct WIRE MSG_IR_TEAM_INFO {
    u8 hasSetOut, isChoosing, hasApplicants, filler3;  // isChoosing: the leader decides who joins
    i32 id, rank;                                      // id below 1: the player has no team
    RealmName name;
    u8 filler44[4];
    std::array<MSG_IR_TEAM_MEMBER, 4> members;  // the first member leads the team
};
static_assert(sizeof(MSG_IR_TEAM_INFO) == 560);

// ---- what the player has met

// A fighter of an event. hp is only told if he has fought before.
struct WIRE MSG_IR_EVENT_UNIT {
    u8 filler, place;
    u16 baseId, talent, pet, topLevel;
    u8 level, protectorLevel;
    i32 hp, maxHP;
};

struct WIRE MSG_IR_EVENT_STATE {
    static constexpr int Most = 9;
    RealmName name;  // the opponent's name, if he is a player
    std::array<MSG_IR_EVENT_UNIT, Most> units;
    u32 power;
    HeadInfo head;
    u8 count, filler[3];
    std::vector<MSG_IR_EVENT_UNIT> Units() const { return {units.begin(), units.begin() + std::min<int>(count, Most)}; }
};
static_assert(sizeof(MSG_IR_EVENT_STATE) == 224);

struct WIRE RealmBuff {
    u16 id, rounds;  // id 0: no blessing
};
struct WIRE RealmGoods {
    u16 id, bought;
    bool operator==(const RealmGoods&) const = default;
};

// ---- the player's own record

union MSG_RESP_IR_SEASON_INFO {
    static constexpr int Cards = 12, Crystals = 6, Goods = 6;
    RECORD(1000, 4240);
    AT(8, i64 user);
    AT(20, i32 seconds; u32 phaseSeconds);  // until the season ends
    AT(28, std::array<u32, 2> resources; u32 points, filler40, unlockItems);
    AT(48, u32 stamina, rank; i32 event; u8 hasTasks, phase; u16 staminaSeconds, attackPause, shopSeconds);
    AT(70, u8 bosses, layer, notice, filler73[2], goodsCount; RealmBuff buff);
    AT(80, std::array<u8, Cards> cards; std::array<u16, Crystals> crystals);  // cards: the box on each; 0: face down
    AT(104, MSG_IR_TEAM_INFO team);
    AT(664, std::array<RealmGoods, Goods> offers);
    LIST(664, RealmGoods, Goods, goods, goodsCount);
    AT(688, std::array<CellHero, 6> lineUp);
    AT(712, ActivityGift gifts[20]; ActivityBattlePass pass);
    AT(768, MSG_IR_EVENT_STATE encounter);
    AT(992, u16 helpRewards; u8 giftCount);
};

union MSG_RESP_IR_SYNC {
    RECORD(896, 4246);
    AT(24, u32 rank, points, filler32, unlockItems);
    AT(40, u8 bosses, filler41, layer, goodsCount, notice, filler45; u16 helpRewards, attackPause, staminaSeconds);
    AT(52, u32 stamina; u16 filler56, shopSeconds);
    AT(60, std::array<u8, 12> cards; RealmBuff buff; std::array<u16, 6> crystals);
    AT(88, std::array<RealmGoods, 6> goods);
    AT(112, MSG_IR_TEAM_INFO team);
    AT(672, MSG_IR_EVENT_STATE encounter);
};

// ---- what he does there

enum E_RealmDeed : u8 {
    Realm_Explore,
    Realm_Run,
    Realm_Survey,
    Realm_Attack,
    Realm_Unlock,
    Realm_Found,
    Realm_Leave,
    Realm_SetOption,
    Realm_Join,
    Realm_Judge,
    Realm_TurnCard,
    Realm_TakeHelpReward,
    Realm_ReadNotice,
    Realm_UseStamina,
    Realm_Buy,
};
enum E_RealmJoin : u8 { RealmJoin_One, RealmJoin_Invited, RealmJoin_Any };

struct MSG_REQUEST_IR_OPERATE {
    E_RealmDeed operation;
    i64 user = 0;
    std::string name{};
    std::vector<i64> ids{};  // ids of teams or players, 20 at most
    i32 team = 0;
    u8 flag = 0, card = 0, amount = 0, choice = 0, goods = 0;  // card and goods: their places, from 1
};

union MSG_RESP_IR_OPERATE {
    RECORD(1000, 4244);
    AT(4, u8 result, operation, count, moreCount, hasGoods, hasBuff, hasEncounter, hasTeam);
    AT(14, i8 unlockItems);
    AT(20, u16 points, teamPoints);
    AT(40, i32 event);
    AT(48, MSG_IR_TEAM_INFO team);
    AT(608, std::array<u16, 6> crystals; RealmBuff buff);
    AT(624, std::array<RealmGoods, 6> goods);
    LIST(648, TypeResInfoBig, 5, rewards, count);
    LIST(688, TypeResInfoBig, 10, moreRewards, moreCount);
    AT(768, MSG_IR_EVENT_STATE encounter);
    AT(995, u8 isKilled, card, box);
};

union MSG_RESP_IR_UPDATE_LINE_UP {
    RECORD(40, 4242);
    AT(4, u8 result);
    AT(16, std::array<CellHero, 6> team);
};

union MSG_REQUEST_IR_UPDATE_LINE_UP {
    RECORD(36, 4241);
    AT(8, std::array<CellHero, 6> heroes; u8 count);
};

struct MsgGeneralData {
    i32 hp, maxHP;
};

// One side of a battle, with the hit points of those who have fought before.
union MSG_RESP_IR_BATTLE_RESULT {
    RECORD(936, 4247);
    AT(5, u8 value, count, attacks, isFirst, isLast; u16 bonus);  // bonus: per ten thousand, on all attributes
    AT(24, i64 team; u32 seed);
    LIST(36, MSG_BATTLE_HERO_INFO, 9, heroes, count);
    AT(864, std::array<MsgGeneralData, 9> health);
};

// ---- lists. Long ones come in parts, whose flags name the first and the last one.

struct WIRE MSG_IR_TEAM_ABOUT {
    i32 id, power;
    RealmName name;
    std::array<HeadInfo, 4> heads;
    std::array<i64, 4> users;
    bool operator==(const MSG_IR_TEAM_ABOUT& other) const { return id == other.id; }
};
static_assert(sizeof(MSG_IR_TEAM_ABOUT) == 88);

struct WIRE IRUserInfo {
    i64 user;
    HeadInfo head;
    i32 power;
    RealmName name;
    bool operator==(const IRUserInfo& other) const { return user == other.user; }
};
static_assert(sizeof(IRUserInfo) == 48);

struct WIRE MSG_IR_RANKINFO {
    RealmName name;
    u8 filler[4];
    i32 points;
    std::array<i64, 4> users;
    std::array<HeadInfo, 4> heads;
    bool operator==(const MSG_IR_RANKINFO& other) const { return users[0] == other.users[0]; }
};
static_assert(sizeof(MSG_IR_RANKINFO) == 88);

struct WIRE MsgIRReportInfo {
    u32 time;
    u16 event, layer, teamPoints, value;  // value: the player's points, or what the enemy has left
    RealmName name;
    bool operator==(const MsgIRReportInfo&) const = default;
};
static_assert(sizeof(MsgIRReportInfo) == 44);

struct WIRE MsgIREnemyInfo {
    i64 user;
    u32 time;
    i32 power;
    HeadInfo head;
    u8 hasWon, filler[3];
    RealmName name;
    bool operator==(const MsgIREnemyInfo&) const = default;
};
static_assert(sizeof(MsgIREnemyInfo) == 56);

enum E_ListPart : u8 { Part_First = 1, Part_Last = 4 };

union MSG_RESP_IR_TEAM_LIST {
    RECORD(1024, 4245);
    AT(6, u16 count);
    LIST(16, MSG_IR_TEAM_ABOUT, 11, teams, count);
};
union MSG_RESP_IR_TEAM_CHECK_LIST {
    RECORD(1024, 4249);
    AT(5, u8 count, flags);
    LIST(16, IRUserInfo, 21, rows, count);
};
union MSG_RESP_IR_RANK_INFO {
    RECORD(1024, 4251);
    AT(16, i32 page, total, count, ownRank);
    LIST(32, MSG_IR_RANKINFO, 11, teams, count);
};
union MSG_RESP_IR_BATTLE_REPORT {
    RECORD(1024, 4248);
    AT(5, u8 count, filler6, flags);
    LIST(16, MsgIRReportInfo, 22, rows, count);
};
union MSG_RESP_IR_ENEMY_LIST {
    RECORD(1024, 4252);
    AT(5, u8 count, filler6, flags);
    LIST(16, MsgIREnemyInfo, 18, rows, count);
};

void RequestInfinityRealmLineUp(MSG_REQUEST_IR_UPDATE_LINE_UP& request);
void RequestInfinityRealmOperate(const MSG_REQUEST_IR_OPERATE& request);
void RequestInfinityRealmTeam(int team);  // team 0: lists the teams that can be joined
void RequestInfinityRealmReport(int tab);
void RequestInfinityRealmTeamCheckList();
void RequestInfinityRealmEnemyList();

union MSG_REQUEST_INFINITYREALMOPERATE {
    RECORD(256, 4243);
    AT(16, i64 user; u8 filler24[192]; i32 team; u8 filler220[22], count; E_RealmDeed operation;
       u8 flag, card, amount, choice, goods);
    TEXT(24, 32, name);
    LIST(56, i64, 20, ids, count);
};
