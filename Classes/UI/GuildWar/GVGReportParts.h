// What the list of battles and the report of a single battle share.
#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class D_Canvas;

bool HasWon(const GVGBattleReport& report);                   // true if the player has won
int TiredBy(const GVGBattleReport& report, bool isDefender);  // strength that the battle took from each hero
std::string AgeOf(i32 seconds);                               // "5m ago"
// The level's text differs by screen: "Lv%d".
void ShowReportHero(D_Canvas& cell, const GVGBattleReportHero& hero, int lost, const char* level);
