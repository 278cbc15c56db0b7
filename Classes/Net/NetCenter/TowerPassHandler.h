#pragma once
#include "Classes/Net/NetCenter/BattlePassHandler.h"

// The pass of the newer tower defence. Its other messages are shared with the season pass.
union MSG_RESP_GCS_BP_INFO {
    RECORD(168, 3954);
    static constexpr int InGroup = 5;
    using Tasks = std::array<BattlePassTask, InGroup>;
    AT(4, u32 seconds);                                                    // until the season ends
    AT(20, i32 points; u8 isOver, freeLevel, paidLevel, season, hasPass);  // levels: rewards claimed up to
    AT(30, u16 levelsLeft);                                                // levels that may still be bought
    AT(40, i32 reducedPrice, price; Tasks daily, seasonal);                // reduced for holders of the privilege
};
