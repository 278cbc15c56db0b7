// The long journey, a board game with dice: its records and requests.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/CellHero.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// The kinds of places on the board's ring.
enum E_MonopolyGrid : int {
    Grid_None,
    Grid_Start,
    Grid_Dumplings,
    Grid_Stall,
    Grid_FirstAttribute,
    Grid_LastAttribute = 8,
    Grid_Hero,
    Grid_Challenge,
    Grid_Cards,
    Grid_Gate,  // sends the player back to the start
    Grid_Double,
    Grid_AllAttributes,
};
constexpr int MonopolyPlaces = 26;

enum E_MonopolyRoll : u8 { Roll_Free, Roll_Die, Roll_Lucky, Roll_Ten };
enum E_MonopolyState : u8 { Monopoly_Open, Monopoly_LastDay = 3 };
enum E_MonopolyCard : u8 { Card_Level = 1, Card_Dice, Card_LuckyDie, Card_Dumplings = 5 };

struct WIRE MonopolyBonus {
    i32 value;
    u16 attribute, filler;
};
struct WIRE MonopolyItem {
    i32 amount;
    u16 filler;
    u8 kind, filler7;
};
struct WIRE MonopolyPrize {
    u16 amount, id, filler;
    u8 kind, filler7;
};
struct WIRE MonopolyLevel {
    u8 grid, level;  // grid: from 1
};

// The player's state in the board game.
union MSG_RESP_AC_MONOPOLY_INFO {
    RECORD(200, 6544);
    AT(4, u32 seconds; u64 owner);
    AT(16, i32 dumplings; u16 dice, luckyDice, challenges, diceBought; u8 activity, state, isSeen, levelCount;
       MonopolyLevel levels[20]; ActivityGift goods[40]; ActivityGift gifts[20]; u16 rounds;
       u8 goodsCount, giftCount, place, freeRolls);
};

// The result of a roll. The counts up to `rounds` are the player's new totals.
union MSG_RESP_MONOPOLY_ROLL {
    RECORD(296, 6546);
    AT(4, i32 dumplings);
    AT(16, u16 dice, luckyDice, challenges, rounds; u8 result, kind, face, steps, place, filler29, freeRolls,
                                                    levelCount, level, winningFace, card, raised, raisedLevel, filler37,
                                                    bonusCount, itemCount);
    AT(240, u16 hero, talent, topLevel; u8 heroLevel, protectorLevel);
    AT(250, u16 rounds10; u8 popUpLevel, heroBonusCount);  // rounds10: rounds added by ten dice at once
    LIST(40, MonopolyBonus, 10, bonuses, bonusCount);
    LIST(120, MonopolyBonus, 10, heroBonuses, heroBonusCount);
    LIST(200, MonopolyItem, 5, items, itemCount);
    LIST(256, MonopolyLevel, 20, levels, levelCount);
};

union MSG_RESP_MONOPOLY_BUYDICE {
    RECORD(23, 6548);
    AT(16, u16 bought, dice);
    AT(22, u8 result);
};

union MSG_RESP_MONOPOLY_EXCHANGE {
    RECORD(180, 6550);
    AT(4, u8 result, list, id, count);
    AT(176, i32 dumplings);
};

// One of the player's two teams for duels, and his results there. The heroes' places are their cells, from 1, and also
// their places in the battle.
union MSG_RESP_MONOPOLY_BATTLE_INFO {
    RECORD(688, 6556);
    AT(4, i32 score; i64 owner; u32 seconds, group; u16 wins; u8 closed, rank, bonusCount, heroBonusCount, count,
                                                              isAttacking);  // closed 1, 2: the game is over
    LIST(40, MonopolyBonus, 6, bonuses, bonusCount);
    LIST(88, MonopolyBonus, 6, heroBonuses, heroBonusCount);
    LIST(136, MSG_BATTLE_HERO_INFO, 6, heroes, count);
};

struct WIRE MonopolyRival {
    u16 hero, talent, topLevel;
    u8 level, protectorLevel, filler[2];
    bool operator==(const MonopolyRival&) const = default;
};

union MSG_RESP_MONOPOLY_MATCH {
    RECORD(128, 6558);
    AT(4, u8 result);
    AT(16, i64 opponent);
    AT(56, HeadInfo avatar);
    AT(120, i32 nameId; u8 count);  // nameId: the name of an opponent below 0
    TEXT(24, 32, name);
    LIST(60, MonopolyRival, 6, heroes, count);
};

// A duel, in parts: one for each side's team.
union MSG_RESP_MONOPOLY_BATTLE_BEGIN {
    RECORD(624, 6560);
    AT(16, i64 opponent);
    AT(34, u8 result, parts, part, attacks, count);  // part: from 1
    TEXT(40, 32, opponentName);
    LIST(72, MSG_BATTLE_HERO_INFO, 6, heroes, count);
};

union MSG_RESP_MONOPOLY_BATTLE_RESULT {
    RECORD(33, 6561);
    AT(4, i32 score);
    AT(16, i32 dumplings, dumplingsWon, scoreWon, held; u8 won);
};

union MSG_RESP_MONOPOLY_HOLY_GET {
    RECORD(179, 6563);
    AT(4, i32 dumplings);
    AT(176, u8 count, result);
    LIST(16, MonopolyPrize, 20, rewards, count);
};

union MSG_RESP_MONOPOLY_UPDATE_HERO {
    RECORD(5, 6554);
    AT(4, u8 result);
};

union MSG_REQUEST_MONOPOLY_UPDATE_HERO {
    RECORD(42, 6553);
    AT(8, u64 me; std::array<CellHero, 6> heroes; u8 team, count);  // team: 1 attacks, 2 defends
};

void RequestAcMonopolyShakeDice(E_MonopolyRoll kind, u8 face = 0);  // face: of a lucky die
void RequestAcMonopolyBuyDice(u16 count);
void RequestAcMonopolyExchange(u16 count, u8 goods);
void RequestAcMonopolyUpdateHero(MSG_REQUEST_MONOPOLY_UPDATE_HERO* request);
void RequestAcMonopolyBattleInfo();
void RequestAcMonopolyMatch();
void RequestAcMonopolyBattleBegin();
void RequestAcMonopolyHolyGet(bool ten);

union MSG_REQUEST_ACMONOPOLYSHAKEDICE {
    RECORD(18, 6545);
    AT(8, u64 me; u8 kind, face);
};

union MSG_REQUEST_ACMONOPOLYBUYDICE {
    RECORD(24, 6547);
    AT(8, u64 me; u16 count);
};

union MSG_REQUEST_ACMONOPOLYEXCHANGE {
    RECORD(23, 6549);
    AT(8, u64 me; u8 filler16[4]; u16 count; u8 goods);
};

union MSG_REQUEST_ACMONOPOLYHOLYGET {
    RECORD(17, 6562);
    AT(8, u64 me; u8 ten);
};
