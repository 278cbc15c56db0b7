// The championship of heroes.
#pragma once
#include "Classes/Net/Record.h"

void RequestHeroChampionshipInfo();
void RequestHeroChampionshipBattle(bool attacks, const std::vector<u32>& heroes);  // or only keeps them as line-up
void RequestHeroChampionshipBuyNum(int attempts);
void RequestHeroChampionshipReward();
void RequestHeroChampionshipUserRankInfo(int tab, int start);

struct ChampionshipPlace {
    u16 hero, position;
};

union MSG_RESP_HERO_CHAMPIONSHIP_INFO {
    RECORD(168);
    AT(4, u32 time);  // seconds
    LIST(112, ChampionshipPlace, 6, team, teamSize);
    AT(156, u32 nextTime; u8 phase, map, battles, purchases);  // those that are left today
    AT(166, u8 teamSize);
};

// A side of a battle, or the line-up that was saved.
union MSG_RESP_HERO_CHAMPIONSHIP_BATTLE {
    struct Fighter {
        u8 hero, position, others[106];
    };
    RECORD(733);
    LIST(56, Fighter, 6, fighters, count);
    AT(712, u8 count);
    AT(729, u8 isRefused, isBattle, begins);
};

union MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM {
    RECORD(8);
    AT(4, u8 refusal, battles, purchases, result);
};
