// The championship of heroes.
#pragma once
#include "engine/Std.h"

void RequestHeroChampionshipInfo();
void RequestHeroChampionshipBattle(bool attacks, const std::vector<u32>& heroes);  // or only keeps them as line-up
void RequestHeroChampionshipBuyNum(int attempts);
void RequestHeroChampionshipReward();
void RequestHeroChampionshipUserRankInfo(int tab, int start);
