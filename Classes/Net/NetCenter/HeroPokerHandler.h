// Hero cards, a poker game against bosses: its records and requests.
#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// The player's supplies for the game.
struct WIRE HeroPokerStock {
    i32 coins, power, rethrows;
    u32 nextPower;  // seconds; in the client's own copy the time of the next power
};

// The level of a pattern of cards, and how often it was played.
struct WIRE MsgHeroPokerPatternLevel {
    u8 pattern, level;
    u16 played;
};

struct WIRE HeroPokerReward {
    u16 value;
    u8 kind;
    u8 rest;
};

struct WIRE HeroPokerNews {
    HeroPokerReward rewards[3];
};

enum E_HeroPokerState : u8 { Poker_None, Poker_Choosing, Poker_Rewards, Poker_Playing };

// The player's state in the game. The client keeps this record.
union MSG_RESP_HEROPOKER_ENTER {
    RECORD(284, 6701);
    static MSG_RESP_HEROPOKER_ENTER NotEntered() {
        MSG_RESP_HEROPOKER_ENTER none{.bytes = {}};
        none.result = 99;
        return none;
    }
    AT(4, HeroPokerStock stock; MsgHeroPokerPatternLevel patterns[20]);
    LIST(100, HeroPokerNews, 10, news, newsCount);
    AT(220, ActivityGift gifts[20]; ActivityBattlePass pass; u8 giftCount, newsCount; E_HeroPokerState state;
       u8 result, patternCount, flags);
};

struct WIRE HeroPokerHandCard {
    u8 id, kind;
    u8 rest[2];
};

enum E_HeroPokerPile : u8 { Pile_Draw, Pile_Played = 2, Pile_Discarded };

struct WIRE HeroPokerLibraryCard {
    u8 id, kind;
    E_HeroPokerPile pile;
    u8 rest;
};

struct WIRE HeroPokerHeroCard {
    i16 values[4];  // variants of the card's conditions; 0: the table's values
    i16 number;     // in hundredths
    u8 id, valueCount;
};

enum E_HeroPokerBlind : u8 { Blind_Locked, Blind_Current, Blind_Beaten };

struct WIRE HeroPokerBlind {
    u8 id;
    E_HeroPokerBlind state;
    u8 boss;
    u8 rest;
};

// A running game, as several messages carry it.
struct WIRE MsgHeroPokerGame {
    HeroPokerStock stock;
    E_HeroPokerState state;
    u8 basePlays, plays, baseDiscards, discards, heroCount, handCount, libraryCount;
    HeroPokerHandCard hand[20];
    HeroPokerLibraryCard library[100];
    HeroPokerHeroCard heroes[8];
    HeroPokerReward offers[3];
    HeroPokerBlind blinds[3];
    i64 damage;
    i32 points;  // points of the pass
    u8 more[4];
    i32 cash;
    u8 rest[4];

    template <class T, size_t Room>
    static std::span<const T> first(const T (&list)[Room], size_t count) {
        return {list, std::min(count, Room)};
    }
    auto Hand() const { return first(hand, handCount); }
    auto Library() const { return first(library, libraryCount); }
    auto Heroes() const { return first(heroes, heroCount); }
    const HeroPokerBlind* CurrentBlind() const {  // null: no blind is played
        const auto* blind =
            std::ranges::find(blinds, Blind_Current, [](const HeroPokerBlind& one) { return one.state; });
        return blind == std::end(blinds) ? nullptr : blind;
    }
};
static_assert(sizeof(MsgHeroPokerGame) == 648);

struct WIRE MsgHeroPokerSettlement {
    i32 beaten;  // beaten blinds
    i32 unused;
    i32 coins;
    u16 rewards[3];  // for a blind: its own reward, that for plays left, and that of hero cards
    u8 pattern;      // the pattern that was played most
    u8 rest[5];
};

union MSG_RESP_HEROPOKER_GAME_START {
    RECORD(764, 6703);
    AT(4, u8 result, way, isSettled, patternCount; MsgHeroPokerGame game; MsgHeroPokerSettlement settlement);
    LIST(680, MsgHeroPokerPatternLevel, 20, patterns, patternCount);
    AT(760, u32 seed);  // 0: the seed stays
};

union MSG_RESP_HEROPOKER_SELECT_BLINDID {
    RECORD(656, 6705);
    AT(4, u8 result, blind);
    AT(8, MsgHeroPokerGame game);
};

enum E_HeroPokerMove : u8 { Move_Play, Move_Discard };
enum E_HeroPokerEnd : u8 { Poker_GoesOn, Poker_BlindWon, Poker_GameWon, Poker_GameOver };

union MSG_RESP_HEROPOKER_CARD_PLAYDISCARD {
    RECORD(700, 6707);
    AT(4, u8 result; E_HeroPokerMove move; E_HeroPokerEnd end);
    AT(8, MsgHeroPokerGame game; MsgHeroPokerSettlement settlement);
    AT(688, i32 chips, mults; MsgHeroPokerPatternLevel pattern);  // chips and mults in hundredths
};

union MSG_RESP_HEROPOKER_SELECT_SHOP {
    RECORD(656, 6709);
    AT(4, u8 result, isSkipped, offer);
    AT(8, MsgHeroPokerGame game);
};

union MSG_RESP_HEROPOKER_JOKER_INFO {
    RECORD(256, 6711);
    AT(254, u8 count);
    LIST(4, u8, 250, heroes, count);
};

union MSG_RESP_HEROPOKER_CARDCOMBINATION_UPGRADE {
    RECORD(28, 6713);
    AT(4, i32 result; HeroPokerStock stock; MsgHeroPokerPatternLevel pattern);
};

union MSG_RESP_HEROPOKER_DECK_INFO {
    RECORD(408, 6715);
    AT(4, HeroPokerLibraryCard library[100]; u8 count);
};

union MSG_RESP_HEROPOKER_BOSSRETHROW {
    RECORD(28, 6717);
    AT(4, i32 result; HeroPokerStock stock; u8 boss);
};

union MSG_RESP_HEROPOKER_ADJUST_JOKERPOS {
    RECORD(112, 6719);
    AT(4, i32 result, cash; HeroPokerHeroCard heroes[8]; u8 count, isSale, sold);
};

union MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD {
    RECORD(15, 6706);
    AT(8, E_HeroPokerMove move; u8 cards[5], count);
};

union MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS {
    RECORD(19, 6718);
    AT(8, u8 isSale, heroes[8], count, sold);  // heroes: in their new order
};

enum E_HeroPokerStart : u8 { Start_New, Start_Resume, Start_End };

void RequestMiniGameHeroCardEnter();
void RequestMiniGameHeroCardGameStart(E_HeroPokerStart way);
void RequestMiniGameHeroCardGameSelectBlindID(u8 blind);
void RequestMiniGameHeroCardPlay(MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD& request);
void RequestMiniGameHeroCardSelectShop(bool skips, u8 offer);
void RequestMiniGameHeroCardInfo();
void RequestMiniGameHeroCardUpgrade(u8 pattern);
void RequestMiniGameHeroCardDeckInfo();
void RequestMiniGameHeroCardBossReset();
void RequestMiniGameHeroCardAdjustPos(MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS& request);

union MSG_REQUEST_MINIGAMEHEROCARDGAMESTART {
    RECORD(9, 6702);
    AT(8, E_HeroPokerStart way);
};

union MSG_REQUEST_MINIGAMEHEROCARDGAMESELECTBLINDID {
    RECORD(9, 6704);
    AT(8, u8 blind);
};

union MSG_REQUEST_MINIGAMEHEROCARDSELECTSHOP {
    RECORD(10, 6708);
    AT(8, u8 skips, offer);
};

union MSG_REQUEST_MINIGAMEHEROCARDUPGRADE {
    RECORD(12, 6712);
    AT(8, u32 pattern);
};
