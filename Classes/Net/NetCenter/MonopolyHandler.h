#pragma once
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/CellHero.h"

// The user in the board game.
union MSG_RESP_AC_MONOPOLY_INFO {
    RECORD(200);
    AT(16, i32 dumplings);  // what its dice cost
};

// One of his two teams there. Its heroes' places are their cells, from 1, and their places in the battle.
union MSG_RESP_MONOPOLY_BATTLE_INFO {
    RECORD(688);
    AT(26, u8 closed);  // 1, 2: the game is over
    AT(30, u8 count, isAttacking);
    LIST(136, MSG_BATTLE_HERO_INFO, 6, heroes, count);
};

// Two teams that fight there; a part for each side.
union MSG_RESP_MONOPOLY_BATTLE_BEGIN {
    RECORD(624);
    AT(16, i64 opponent);
    AT(34, u8 result, parts, part, attacks, count);  // part: from 1
    TEXT(40, 32, opponentName);
    LIST(72, MSG_BATTLE_HERO_INFO, 6, heroes, count);
};

union MSG_RESP_MONOPOLY_UPDATE_HERO {
    RECORD(5);
    AT(4, u8 result);
};

union MSG_REQUEST_MONOPOLY_UPDATE_HERO {
    RECORD(42);
    AT(8, u64 user; std::array<CellHero, 6> heroes; u8 team, count);  // team: 1 attacks, 2 defends
};

void RequestAcMonopolyUpdateHero(MSG_REQUEST_MONOPOLY_UPDATE_HERO* request);
void RequestAcMonopolyBattleInfo();
