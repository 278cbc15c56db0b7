#pragma once
#include "Classes/Net/Record.h"

// The hatching, an event: dragons grow on a board.

// Moves on the board. Its cells are told by row and column.
enum E_DragonOperation : int {
    Dragons_NewBoard,
    Dragons_Left,
    Dragons_Right,
    Dragons_Up,
    Dragons_Down,
    Dragons_UseTrap,
    Dragons_UsePortal,
    Dragons_UseGrass,
    Dragons_UseLiquid,
};
void RequestEvolutionGameOperate(int operation, int row1 = 0, int column1 = 0, int row2 = 0, int column2 = 0,
                                 int count = 0);
void RequestEvolutionMove(int way);
void RequestEvolutionBPGetReward();
void RequestEvolutionBPBuyVip();
void RequestEvolutionAchieve(int achievement);
void RequestEvolutionBuyGift(int gift);

enum E_DragonAchievement : u8 { Achievement_Reached = 1, Achievement_Claimed };
struct WIRE EvolutionAchieve {
    u8 id, filler, state, filler2;
};
struct WIRE EvolutionGift {
    u8 id, bought;
};

union MSG_RESP_AC_EVOLUTION_INFO {
    RECORD(212, 6564);
    AT(4, u32 seconds);  // until the event ends
    AT(16, u8 state, isSeen; u16 strength);
    AT(24, u32 score, best);
    AT(36, i32 points; u32 untilStrength);
    AT(44, u8 trapsUsed, portalsUsed; u16 liquidUsed; u8 grassUsed);  // used today
    AT(49, u8 normalClaimed, seniorClaimed, hasPass);
    AT(53, u8 passClass, achievementCount);
    AT(58, u8 kind);  // kind of update
    LIST(60, EvolutionAchieve, 20, achievements, achievementCount);
    AT(140, i8 board[16]);  // 0: empty, else the dragon's level
    AT(200, u8 giftCount);
    LIST(156, EvolutionGift, 22, gifts, giftCount);
    AT(202, u8 boards);  // boards that the player has played
    AT(208, u32 passPrice);
};

union MSG_REQUEST_EVOLUTIONGAMEOPERATE {
    RECORD(24, 6567);
    AT(16, u8 operation, row1, column1, row2, column2, filler21; u16 count);
};

union MSG_REQUEST_EVOLUTIONACHIEVE {
    RECORD(9, 6570);
    AT(8, u8 achievement);
};

union MSG_REQUEST_EVOLUTIONBUYGIFT {
    RECORD(9, 6571);
    AT(8, u8 gift);
};
