// The alliances' season battle: three teams attack a building, three others stand there.
#pragma once
#include "Classes/Net/NetCenter/BattleHero.h"

struct WIRE NGBPlace {
    u16 hero;
    u8 cell, team;  // both from 1
};

union MSG_REQUEST_NGB_UPDATE_LINE_UP {
    RECORD(84);
    static constexpr int Room = 18;
    AT(8, std::array<NGBPlace, Room> places; u8 count);
};
void RequestNGBDefenseInfo(MSG_REQUEST_NGB_UPDATE_LINE_UP& request);

union MSG_REQUEST_NGB_ATTACK_BUILDING {
    RECORD(92);
    static constexpr int Room = 18;
    AT(16, std::array<NGBPlace, Room> places; u16 building; u8 count);
};
void RequestNGBAttack(MSG_REQUEST_NGB_ATTACK_BUILDING& request);
void RequestNGBFocus(int building, bool isFocus);

struct NGBDefender {
    u8 hero, filler1, cell, team;
};

union MSG_RESP_NGB_SEASON_INFO {
    RECORD(244);
    AT(58, u8 role);  // in his alliance
    AT(165, u8 attacks, purchases, defenderCount);
    LIST(168, NGBDefender, 18, defenders, defenderCount);
    bool IsLeader() const { return role == 1 || role == 2; }
};

union MSG_RESP_NGB_UPDATE_LINE_UP {
    RECORD(88);
    AT(4, u8 result, count);
    LIST(16, NGBDefender, 18, defenders, count);
};

// Who stands in a building.
union MSG_RESP_NGB_LINE_UP {
    struct WIRE Defender {
        u16 hero, pet;  // kinds; pet 0: none
        u8 cell, filler5[3];
    };
    struct WIRE Team {
        u8 count, filler1[3];
        std::array<Defender, 6> heroes;
        u32 power;
    };
    RECORD(204);
    AT(30, u16 building; std::array<Team, 3> teams; u8 showsArrows);
};
static_assert(sizeof(MSG_RESP_NGB_LINE_UP::Team) == 56);

// All rounds are decided before they are shown.
union MSG_RESP_NGB_ATTACK_BUILDING {
    RECORD(136);
    AT(8, i64 attacker, defender; u32 filler24, seed);           // defender below 1: nobody stands there
    AT(34, u8 result, filler35, spellAoeLine, won, spellCount);  // won: a bit each round
    LIST(80, u16, 6, spells, spellCount);
    TEXT(96, 40, name);  // the defender's
    bool HasWon(size_t round) const { return won >> round & 1; }
};

// Somebody's three teams, in parts; each hero's place tells his round, too.
union MSG_RESP_NGB_BATTLE_INFO {
    RECORD(1024);
    AT(16, i64 user; u8 isFirst, filler25, count);
    LIST(28, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};
