// The fates of the player's heroes, and the rewards of their maps.
#pragma once
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Net/Record.h"

void RequestHeroFateInfo();
// Activates the fate (upgrade 0) or raises it. It costs other forms of the hero, as items or as the player's own cards.
void RequestHeroFateUpgrade(u16 hero, u8 upgrade, u8 byItems, u8 byCards, u8 paid);
void RequestHeroFateMapReward(u8 map);

union MSG_RESP_HEROFATE_INFO {
    struct MapReward {
        u8 map, reward;
    };
    RECORD(828, 3621);
    AT(4, u8 pages, page, fateCount, rewardCount);
    LIST(8, SingleHeroFateInfo, 120, fates, fateCount);
    LIST(728, MapReward, 50, rewards, rewardCount);
};

union MSG_RESP_HEROFATE_UPGRADE {
    RECORD(10, 3624);
    AT(4, u8 result, filler, level);
    AT(8, u16 hero);  // id in the hero table
};

union MSG_RESP_HEROFATE_UPDATE {
    RECORD(14, 3625);
    AT(4, u8 kind);
    AT(6, SingleHeroFateInfo fate);
    AT(12, u8 rewardMap, reward);
};

union MSG_RESP_HEROFATE_MAP_REWARD {
    RECORD(12, 3627);
    AT(4, u8 result);
    AT(8, u16 item, count);
};

union MSG_REQUEST_HEROFATEUPGRADE {
    RECORD(16, 3623);
    AT(8, u16 hero; u8 upgrade, byItems, byCards, paid);
};

union MSG_REQUEST_HEROFATEMAPREWARD {
    RECORD(12, 3626);
    AT(8, u8 map);
};
