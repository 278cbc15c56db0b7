// The endless journey: how far the player is, and what he owns there.
#pragma once
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"

void RequestGCSRuneUp();  // the server chooses the rune
void RequestTalentUpgrade(int talent);

union MSG_RESP_GCS_EL_INFO {
    RECORD(288, 3956);
    AT(16, u32 seasonSeconds, phaseSeconds, groupSeconds);
    AT(32, i32 bestIntegral, runIntegral);
    AT(44, i32 rankGroup; std::array<MSG_REQUEST_GCS_LINE_UP::Place, 6> places; std::array<u8, 40> runeLevels;
       std::array<u8, 4> spells; u16 stage; u8 runType, closed; i32 strength; u8 strengthPriceKind, taskCount);
    LIST(128, ExtBattleTask, 20, tasks, taskCount);
};

union MSG_RESP_GCS_RUNE_UP {
    RECORD(8, 3958);
    AT(4, u8 result, level; u16 rune);
};

union MSG_RESP_GCS_EL_MAGIC_BUY {
    RECORD(8, 3960);
    AT(4, u8 result, spell, count);  // count: spells that were bought
};

union MSG_RESP_GCS_LEGACY_UPGRADE {
    RECORD(8, 3961);
    AT(4, u8 result, talent, level);
};
