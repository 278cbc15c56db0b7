#pragma once
#include "Classes/Net/NetCenter/BountyHandler.h"

struct T_RewardTaskInfo;

// The board of bounties, as the server told it last.
struct RewardTasks {
    std::map<u16, ExtBattleTask> tasks;
    ExtBattleTask chests{};  // done: number of full chests, taken: number of opened chests
    u64 stamp = 0;
    u16 state = Bounty_Unknown;
    bool isBoardShown = false;  // false: the wait for the next board is shown
    int finishedNow = 0;        // today's number of quick finishes
    u32 power = 0, timeBase = 0;
    u16 selected = 0;
    int finished = 0;  // number of bounties done and claimed

    // ---- requests that the server hasn't answered yet
    bool claimsAll = false, finishesNow = false;
    std::vector<u16> claimed;  // bounties that are claimed together
    bool claimsLast = false;   // the claimed bounty is the only one that was ready
    int chestsBefore = 0;      // number of chests opened before the last claim
};
