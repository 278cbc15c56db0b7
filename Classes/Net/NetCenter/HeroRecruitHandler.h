// The Hall of Names, where new heroes are drawn; pools that are open for a time; exchanges.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/HeroHandler.h"

// ---- senders of the pools for a time

// The kinds of draws. Add 1 to get the heroes as cards.
enum E_PoolDraw : int { PoolDraw_One = 0, PoolDraw_Lottery = 2, PoolDraw_Ten = 10 };

void RequestHeroACInfo();
void RequestHeroACGet(int draw);
void RequestHeroExtraAtion();
void RequestHeroExtraAtionGet(int draw);
void RequestHeroExtraAtionClaim(int box);

enum E_InfiniteOperation : int { Infinite_Draw = 1, Infinite_Save = 2 };

void RequestHeroInfiniteInfo();
void RequestHeroInfiniteChoose(int pool, E_InfiniteOperation operation);
void RequestHeroInfiniteGemgifBuy(int pool);
void RequestHeroInfiniteGetReward(int pool, int draw, int asCards);  // draw 0: the last one, 1: the kept one

// ---- draws at the altar

enum E_RecruitAnswer : u8 { Recruited_ForHonour = 3, Recruited_Free = 5, Recruited_ForVideo = 8 };

union MSG_RESP_CREATEHERO {
    RECORD(260, 1503);
    AT(4, i32 count; u8 kind);
    LIST(12, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, count);
    AT(252, i32 freeTime; u8 result, videoDraws);
};

struct WIRE HeroCard {
    u16 hero, second, third;
};

union MSG_RESP_CREATEHEROEX {
    RECORD(77, 1539);
    AT(4, i32 count; u8 result, kind);
    LIST(10, HeroCard, 10, cards, count);
    AT(72, i32 freeTime; u8 videoDraws);
};

// ---- heroes for chips, and those of the codex

union MSG_RESP_EXCHANGEHEROCHIP {
    RECORD(16, 1511);
    AT(4, u32 hero, baseId, talent);
};

union MSG_RESP_EXCHANGEHEROCHIPEX {
    RECORD(5, 1541);
    AT(4, u8 result);
};

struct WIRE ExchangedHero {
    u32 hero, baseId, talent;
};

union MSG_RESP_EXCHANGEHEROCHIPEX2 {
    RECORD(969, 1549);
    AT(4, i32 count);
    LIST(8, ExchangedHero, 80, heroes, count);
    AT(968, u8 succeeded);
};

struct WIRE HeroManualChips {
    u16 id, count;
};

union MSG_RESP_HEROMANUALINFO {
    RECORD(1024, 1552);
    AT(4, i16 count);
    LIST(16, HeroManualChips, 252, chips, count);
};

union MSG_RESP_UPDATE_HEROMANUAL {
    RECORD(8, 1553);
    AT(4, u16 id, count);
};

union MSG_RESP_HEROMANUAL_EXCHANGE {
    RECORD(5, 1555);
    AT(4, u8 result);
};

// ---- pools for a time

// A reward in a pool. `key` links it to its PoolChance.
struct WIRE PoolReward {
    u16 amount, id, key;
    u8 kind, filler;
};

struct WIRE PoolChance {
    u16 key, weight;
};

// A time that comes as a float or as whole seconds. Times are too short for their bits to be mistaken for a float's.
struct WIRE PoolTime {
    u32 bits;
    operator float() const { return bits < std::bit_cast<u32>(0.001f) ? float(bits) : std::bit_cast<float>(bits); }
};

// A pool whose draws cost hero coins.
union MSG_RESP_HEROAC_INFO {
    RECORD(680, 6095);
    AT(4, PoolTime seconds; u32 sellsCoins);
    AT(268, u8 cardsRoom, price, closed, rewardCount);
    AT(273, u8 coinCount);
    LIST(276, PoolReward, 50, rewards, rewardCount);
    AT(676, i32 coinPrice);  // in diamonds
};

// The chances of the pool for hero coins, or of the extraction.
union MSG_RESP_HEROAC_PROBABILITY {
    RECORD(720, 6218, 6219);
    LIST(4, PoolChance, 50, chances, count);
    TEXT(204, 512, text);
    AT(716, u8 count);
};

union MSG_RESP_HEROLOTTERY_INFO {
    RECORD(276, 6109);
    AT(4, PoolTime seconds; u32 value, price);
    AT(272, u8 closed);
    AT(274, u8 payKind);  // 1: credit, 2: hero coins
};

struct WIRE BoxReward {
    i32 amount;
    u16 id;
    u8 kind, filler;
};

// A box that opens once the player has collected enough points.
struct WIRE ExtractionBox {
    u16 claimable, threshold;
    u8 filler, count;
    u16 filler2;
    std::array<BoxReward, 10> rewards;
    std::vector<TypeResInfoBig> all() const;
};
static_assert(sizeof(ExtractionBox) == 88);

// The extraction: draws cost the event's own items, and each draw brings points.
union MSG_RESP_HEROEXTRACTION_INFO {
    RECORD(808, 6210);
    AT(4, PoolTime seconds; u32 held, points; u16 price; u8 closed, look, consumable, rewardCount, boxCount);
    TEXT(24, 32, title);
    LIST(56, PoolReward, 50, rewards, rewardCount);
    AT(456, std::array<ExtractionBox, 4> boxes);
};

// A drawn reward other than a whole hero.
struct WIRE DrawnReward {
    u16 souls, turned, hero;  // turned: the hero who became soul stones
    u8 kind, filler;
};
enum E_DrawnReward : u8 { Drawn_Hero = 5, Drawn_Souls = 11 };

union MSG_RESP_HEROAC_GET {
    RECORD(332, 6097);
    AT(4, PoolTime seconds; u8 result, draws, rewardCount, heroCount);
    LIST(12, DrawnReward, 10, rewards, rewardCount);
    LIST(92, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, heroCount);
};

struct WIRE LotteryHero {
    u16 hero, filler[3];
};

union MSG_RESP_HEROLOTTERY_GET {
    RECORD(332, 6110);
    AT(4, PoolTime seconds; u8 result, filler, cardCount, heroCount);
    LIST(16, LotteryHero, 10, cards, cardCount);  // cards that came in place of heroes
    LIST(92, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, heroCount);
};

union MSG_RESP_HEROEXTRACTION_GET {
    RECORD(344, 6212);
    AT(4, PoolTime seconds; u32 points, held; u8 result, draws, rewardCount, heroCount);
    LIST(24, DrawnReward, 10, rewards, rewardCount);
    LIST(104, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, heroCount);
};

union MSG_RESP_HEROAC_BUY {
    RECORD(5, 6197);
    AT(4, u8 result);
};

union MSG_RESP_HEROEXTRACTION_CLAIM {
    RECORD(360, 6214);
    AT(4, u8 result, boxCount, chosen);  // chosen: from 1
    AT(8, std::array<ExtractionBox, 4> boxes);
};

// ---- ten heroes at a time, until the player keeps some

enum E_InfinitePool : u8 { InfinitePool_Heroes, InfinitePool_Free, InfinitePool_Items, InfinitePool_Gift };

struct WIRE HeroInfinitePool {
    u8 id, kind, totalDraws, usedDraws;
    u32 creditPrice, diamondPrice;
    std::array<char, 32> title;
    std::array<u16, 100> values;  // heroes; in a free pool those left out; or pairs of items and counts
    u8 valueCount, filler[3];
};
static_assert(sizeof(HeroInfinitePool) == 248);

using TenHeroes = std::array<u16, 10>;
enum E_InfiniteDraw : u8 { InfiniteDraw_None, InfiniteDraw_Drawn, InfiniteDraw_Saved };

union MSG_RESP_HEROINFINITE_INFO {
    RECORD(588, 6169);
    AT(4, u32 seconds);
    TEXT(8, 32, title);
    AT(40, u8 open, chosen, poolCount, drawState; std::array<HeroInfinitePool, 2> pools);  // a chosen pool comes first
    AT(540, TenHeroes drawn);
    AT(564, TenHeroes saved);
};

union MSG_RESP_HEROINFINITE_CHOOSE {
    RECORD(30, 6171);
    AT(4, TenHeroes heroes; u8 open, pool, operation, usedDraws, totalDraws, result);
};

union MSG_RESP_HEROINFINITE_GETREWARD {
    RECORD(746, 6173);
    AT(4, u8 result, asCards, isOver, poolCount; std::array<HeroInfinitePool, 2> pools);
    LIST(504, MSG_RESP_HEROINFO_TEMPEX, 10, heroes, heroCount);
    AT(744, u8 heroCount, tells);
};

union MSG_RESP_HEROINFINITE_GEMGIFTBUY {
    RECORD(586, 6180);
    AT(4, u8 result, isOver, open, poolCount; std::array<HeroInfinitePool, 2> pools);
    AT(585, u8 lacksDiamonds);
};

union MSG_RESP_HEROINFINITE_TEXT {
    RECORD(805, 6175);
    TEXT(4, 800, text);
    AT(804, u8 pool);
};

union MSG_REQUEST_HEROACGET {
    RECORD(9, 6096);
    AT(8, u8 draw);
};

union MSG_REQUEST_HEROEXTRAATIONGET {
    RECORD(9, 6211);
    AT(8, u8 draw);
};

union MSG_REQUEST_HEROEXTRAATIONCLAIM {
    RECORD(9, 6213);
    AT(8, u8 box);
};

union MSG_REQUEST_HEROINFINITECHOOSE {
    RECORD(10, 6170);
    AT(8, u8 pool, operation);
};

union MSG_REQUEST_HEROINFINITEGEMGIFBUY {
    RECORD(9, 6179);
    AT(8, u8 pool);
};

union MSG_REQUEST_HEROINFINITEGETREWARD {
    RECORD(11, 6172);
    AT(8, u8 pool, draw, asCards);
};
