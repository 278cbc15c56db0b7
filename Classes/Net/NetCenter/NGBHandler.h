// Season battle: two alliances storm each other's cities. Three teams attack a building, three others defend it.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/PvpHandler.h"

// ---- teams

union MSG_REQUEST_NGB_UPDATE_LINE_UP {
    RECORD(84, 4402);
    AT(80, u8 count);
    LIST(8, PvpPlace, 18, heroes, count);
};
void RequestNGBDefenseInfo(MSG_REQUEST_NGB_UPDATE_LINE_UP& request);

union MSG_REQUEST_NGB_ATTACK_BUILDING {
    RECORD(92, 4420);
    AT(88, u16 building; u8 count);
    LIST(16, PvpPlace, 18, heroes, count);
};
void RequestNGBAttack(MSG_REQUEST_NGB_ATTACK_BUILDING& request);

constexpr int Pending_City = 28;  // while this answer is awaited, no other city is asked for

struct NGBDefender {
    u8 hero, filler1, cell, team;
};

union MSG_RESP_NGB_UPDATE_LINE_UP {
    RECORD(88, 4434);
    AT(4, u8 result, count);
    LIST(16, NGBDefender, 18, defenders, count);
};

// ---- the season

enum E_NGBPhase : u8 { NGB_None, NGB_LineUp, NGB_Arrangement, NGB_Fight, NGB_Decided };  // the phases of each day
enum E_NGBSide { NGB_Own, NGB_Other };

void RequestNGBInfo();
union MSG_RESP_NGB_SEASON_INFO {
    RECORD(244, 4401);
    AT(16, u32 season, champion);  // champion: the alliance that won the last season; 0: none
    TEXT(24, 32, championName);
    AT(56, u8 day, championBanner, role, phase;  // day: from 1; role: the player's in his alliance
       i32 untilRefresh, secondsLeft, alliance, opponent);
    TEXT(76, 32, name);
    TEXT(108, 32, opponentName);
    AT(140, std::array<i32, 2> score; std::array<u8, 2> cities, buildings;  // of both sides
       std::array<i32, 2> cups; std::array<u8, 2> banners, people; u8 won, attacks, purchases, defenderCount);
    LIST(168, NGBDefender, 18, defenders, defenderCount);
    AT(240, u8 isOpen, division);
    bool IsLeader() const { return role == 1 || role == 2; }
    bool HasWon(int ofDay) const { return ofDay >= 1 && ofDay <= 4 && won >> (ofDay - 1) & 1; }
    bool CanAttack() const { return phase == NGB_Fight && secondsLeft > 0; }
    // secondsLeft below 0: the server settles the day (-1, then -3 once it is decided), or looks for an opponent (-2).
    bool IsFighting() const { return phase == NGB_Fight && secondsLeft >= 0; }
    bool IsDecided() const { return phase == NGB_Decided || secondsLeft == -3; }
    bool HasTarget() const { return opponent > 0 && cities[NGB_Other]; }
};

// The player buys attacks, and exchanges those for which no target is left.
void RequestNGBBuyCount(int count);
union MSG_RESP_NGB_ATTACK_NUM_BUY {
    RECORD(20, 4413);
    AT(17, u8 attacks, purchases);
};
void RequestNGBAttExchange();
union MSG_RESP_NGB_ATTACK_NUM_EXCHANGE {
    RECORD(64, 4430);
    AT(61, u8 attacks);
};

// ---- the battlefield and its cities

void RequestNGBBattleField();
union MSG_RESP_NGB_ENTER_BATTLEFIELD {
    struct WIRE Best {  // the member who has done most for his side
        HeadInfo head;
        std::array<char, 32> name;
        i32 count;
    };
    struct WIRE City {
        u8 filler0, standing, isMarked, isActive;
    };
    RECORD(160, 4415);
    AT(24, Best own);
    AT(72, Best other);
    AT(112, std::array<i32, 2> counts; std::array<std::array<City, 4>, 2> cities);
    const Best& BestOf(E_NGBSide side) const { return side == NGB_Own ? own : other; }
};
static_assert(sizeof(MSG_RESP_NGB_ENTER_BATTLEFIELD::Best) == 40);

struct WIRE NGBBuildingInfo {
    i64 defender;  // below 1: nobody
    HeadInfo head;
    u16 building, damage;
    u8 isMarked, isEngaged;
    u8 state;  // 0: open to attacks once the buildings before it have fallen; 1: open
    u8 filler19[5];
};
static_assert(sizeof(NGBBuildingInfo) == 24);

void RequestNGBEnterCity(int alliance, int city);  // sends nothing while another answer is awaited
union MSG_RESP_NGB_ENTER_CITY {
    RECORD(868, 4417);
    AT(16, i32 alliance);
    AT(864, u8 count, city);
    LIST(24, NGBBuildingInfo, 35, buildings, count);
};
void RequestNGBFocus(int building, bool isFocus);

// The teams in a building.
void RequestNGBLinrUp(int building, i64 defender);
union MSG_RESP_NGB_LINE_UP {
    struct WIRE Defender {
        u16 hero, pet;  // both are kinds; pet 0: none
        u8 cell, filler5[3];
    };
    struct WIRE Team {
        u8 count, filler1[3];
        std::array<Defender, 6> heroes;
        u32 power;
    };
    RECORD(204, 4419);
    AT(30, u16 building; std::array<Team, 3> teams; u8 showsArrows);
};
static_assert(sizeof(MSG_RESP_NGB_LINE_UP::Team) == 56);

// ---- an attack

// The server decides all rounds before the client shows them.
union MSG_RESP_NGB_ATTACK_BUILDING {
    RECORD(136, 4422);
    AT(8, i64 attacker, defender; u32 filler24, seed);                        // defender below 1: nobody
    AT(34, u8 result, filler35, spellAoeLine, won, spellCount, rewardCount);  // won: a bit each round
    LIST(40, TypeResInfoBig, 5, rewards, rewardCount);
    LIST(80, u16, 6, spells, spellCount);
    AT(92, i32 damage);
    TEXT(96, 36, name);  // the defender's
    AT(132, HeadInfo defenderHead);
    bool HasWon(size_t round) const { return won >> round & 1; }
};

// A player's three teams, in parts. Each hero's place also tells his round.
union MSG_RESP_NGB_BATTLE_INFO {
    RECORD(1024, 4423);
    AT(16, i64 user; u8 isFirst, filler25, count);
    LIST(28, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};

// ---- the members: who defends what, with whom, and what each has done

struct WIRE NGBMemberInfo {
    i64 user;
    HeadInfo head;
    i32 power;
    std::array<char, 32> name;
    u16 place;  // the building; 0: none
    u8 filler50[6];
    bool operator==(const NGBMemberInfo& other) const { return user == other.user; }
};
static_assert(sizeof(NGBMemberInfo) == 56);

void RequestMemberInfo();
union MSG_RESP_NGB_MEMBER_INFO {
    RECORD(1024, 4406);
    AT(18, u8 isLast, count);
    LIST(24, NGBMemberInfo, 17, members, count);
};

union MSG_REQUEST_NGB_MEMBER_PLACE {
    RECORD(768, 4407);
    static constexpr size_t Room = 75;
    AT(766, u8 count);
    ROWS(16, i64, Room, users, count);
    ROWS(616, u16, Room, places, count);
};
void RequestPlaceInfo(MSG_REQUEST_NGB_MEMBER_PLACE& request);

void RequestNGBBattleLineInfo(i64 user);
union MSG_RESP_NGB_BATTLE_LINE_INFO {
    RECORD(1024, 4433);
    AT(16, i64 user; u8 part, parts, count);
    LIST(28, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};

struct WIRE NGBReportItem {
    i64 user;
    HeadInfo head;
    std::array<char, 32> name;
    i32 damage;
    u8 attacks, hasDetails, filler50[6];
};
static_assert(sizeof(NGBReportItem) == 56);

void RequestNGBReport(int page, int day);
union MSG_RESP_NGB_REPORT {
    RECORD(584, 4409);
    AT(576, u8 count, page);
    LIST(16, NGBReportItem, 10, items, count);
};

struct WIRE NGBDeed {
    i32 time;
    u16 damage, rounds, building, filler10;
};

void RequestReportDetail(i64 user, int day);
union MSG_RESP_NGB_REPORT_DETAIL {
    RECORD(148, 4411);
    AT(16, i64 user);
    AT(144, u8 count);
    LIST(24, NGBDeed, 10, deeds, count);
};

union MSG_REQUEST_NGBREPORT {
    RECORD(20, 4408);
    AT(16, u8 page, day);
};

union MSG_REQUEST_REPORTDETAIL {
    RECORD(28, 4410);
    AT(16, i64 user; u8 day);
};

union MSG_REQUEST_NGBBUYCOUNT {
    RECORD(24, 4412);
    AT(20, u8 count);
};

union MSG_REQUEST_NGBLINRUP {
    RECORD(28, 4418);
    AT(16, i64 defender; u16 building);
};

union MSG_REQUEST_NGBFOCUS {
    RECORD(19, 4427);
    AT(16, u16 building; u8 isFocus);
};

union MSG_REQUEST_NGBBATTLELINEINFO {
    RECORD(24, 4432);
    AT(16, i64 user);
};

union MSG_REQUEST_NGBENTERCITY {
    RECORD(28, 4416);
    AT(16, i32 alliance; u8 filler20[4], city);
};
