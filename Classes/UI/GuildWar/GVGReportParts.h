// What the list of battles and the single one share.
#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class D_Canvas;

bool HasWon(const GVGBattleReport& report);                   // the user
int TiredBy(const GVGBattleReport& report, bool isDefender);  // strength that it took of each hero
std::string AgeOf(i32 seconds);                               // "5m ago"
void ShowReportHero(D_Canvas& cell, const GVGBattleReportHero& hero, int lost);
