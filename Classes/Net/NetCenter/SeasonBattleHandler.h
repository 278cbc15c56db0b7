// Season Battles, a tournament: rounds as in best of three, each side of a round in a record of its own.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlayerName.h"
#include "Classes/Net/NetCenter/BattleHero.h"

// The last record of a battle begins it.
union MSG_RESP_SEASON_BATTLE_INFO {
    RECORD(606, 4384);
    AT(4, u8 result, round, records, spell);  // result 0: valid; round: from 1; records: of the whole battle
    AT(600, u8 count);
    AT(604, u8 attacks, number);  // number: of this record, from 1
    TEXT(8, 40, opponent);
    LIST(48, MSG_BATTLE_HERO_INFO, 6, heroes, count);
};

union MSG_RESP_SEASON_BATTLE_RESULT {
    RECORD(16, 4385);
    AT(4, std::array<u8, 3> won; u8 points);
};

// One side of a round that is replayed. The second side's record begins the replay.
union MSG_RESP_PVP_BATTLE_REPORT {
    RECORD(628, 4381);
    AT(4, u32 seed; i64 user);
    AT(617, u8 attackersWon, spell, result, count, spellAoeLine, attacks, isLast; HeadInfo avatar);
    TEXT(32, 32, name);
    LIST(64, MSG_BATTLE_HERO_INFO, 6, heroes, count);
    std::string Name() const { return PlayerName(name(), user < 0); }
};
