// Shared by the screens of the season tournament.
#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Canvas.h"

namespace SeasonScreen {

constexpr int Division = 174049;  // a text's id
constexpr int BetSession = 1;     // the only session with bets on its finals

// Shows the tournament's stage and the time left in "Time", as long as the screen is open.
void ShowTime(BaseFrame& screen);

std::vector<int> CountTo(int last);  // 1, 2, ...

// Shows a competitor's head and name; null: nobody yet.
void ShowPlayer(D_Canvas& cell, const char* avatar, const char* name, const MsgPVPPlayer* player);

}  // namespace SeasonScreen
