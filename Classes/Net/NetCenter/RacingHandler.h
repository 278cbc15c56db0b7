#pragma once
void RequestRacingInfo(int kind);  // 0 the ladder, 1 other opponents, 2 the same for credit
void RequestRacingFriendBattle(i64 user);
