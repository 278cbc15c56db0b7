#pragma once
#include "Classes/Net/NetCenter/BountyHandler.h"

struct T_RewardTaskInfo;

// The board of bounties, as the server has told it last.
struct RewardTasks {
    std::map<u16, ExtBattleTask> tasks;
    ExtBattleTask chests{};  // done: how many are full, taken: how many were opened
    u64 stamp = 0;
    u16 state = Bounty_Unknown;
    bool isBoardShown = false;  // otherwise the wait for the next one
    int finishedNow = 0;        // quick finishes of the day
    u32 power = 0, timeBase = 0;
    u16 selected = 0;
    int finished = 0;  // bounties done and claimed

    // ---- what was asked, until its answer comes
    bool claimsAll = false, finishesNow = false;
    std::vector<u16> claimed;       // together
    bool claimsLast = false;        // the only one that was ready
    int chestsBefore = 0;           // that were opened before the last claim
};
