// Festivals: offers to exchange heroes and goods for others while a festival lasts.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// A hero whom the player gives for an offer.
struct WIRE FestivalHeroInfo {
    u16 code;              // the hero, or four bits each for his quality, awakening and stars
    u8 level, skillLevel;  // both: at least
    int Quality() const { return code >> 8 & 15; }
    int Awake() const { return code >> 4 & 15; }
    int Stars() const { return code & 15; }
};

struct WIRE FestivalGoods {
    u16 kind, id, amount;
};

struct WIRE FestivalOffer {
    std::array<FestivalHeroInfo, 2> heroes;
    std::array<FestivalGoods, 5> costs, rewards;
    u16 limit, id;  // limit 0: no limit

    std::vector<FestivalHeroInfo> Heroes() const;
    std::vector<TypeResInfoBig> Costs(bool takesHeroes) const;  // empty if the offer takes two heroes
    std::vector<TypeResInfoBig> Rewards() const;
};
static_assert(sizeof(FestivalOffer) == 72);

struct WIRE FestivalCount {
    u16 offer, times;
};

union MSG_RESP_FESTIVAL_INFO {
    RECORD(796, 1661);
    AT(8, i32 version; u32 seconds; u8 festival, status, offerCount, takenCount, kind, total, place, order);
    AT(24, i32 title; u32 picture; i32 text);
    LIST(36, FestivalOffer, 10, offers, offerCount);
    LIST(756, FestivalCount, 10, taken, takenCount);
    bool TakesHeroes() const { return kind > 10; }
    bool GoesByQuality() const { return kind > 20; }
};

union MSG_RESP_FESTIVAL_EXCHANGE {
    RECORD(32, 1663);
    AT(4, u8 result, festival, filler, heroCount; u16 offer, times);
    LIST(12, i32, 5, heroes, heroCount);
};

union MSG_RESP_FESTIVAL_BATTLE_ITEM {
    RECORD(45, 1664);
    AT(4, u16 item, count);
    AT(44, u8 isFound);
};

void RequestFestivalInfo();
// False: the same exchange is still on its way.
bool RequestFestivalExchange(int festival, u16 offer, u16 times, const std::vector<i32>& heroes);

union MSG_REQUEST_FESTIVALEXCHANGE {
    RECORD(34, 1662);
    AT(28, u16 offer, times; u8 festival, count);
    LIST(8, i32, 5, heroes, count);
};
