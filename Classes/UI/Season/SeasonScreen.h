// What the screens of the season tournament have in common.
#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Canvas.h"

namespace SeasonScreen {

constexpr int PhaseClosed = 121006, Division = 174049;  // texts
constexpr int BetSession = 1;                           // the only one whose finals are bet on

// "Time" shows the tournament's stage and what is left of it, as long as the screen is open.
void ShowTime(BaseFrame& screen);

std::vector<int> CountTo(int last);  // 1, 2, ...

// A player's head and name; null: nobody yet.
void ShowPlayer(D_Canvas& cell, const char* avatar, const char* name, const MsgPVPPlayer* player);

}  // namespace SeasonScreen
