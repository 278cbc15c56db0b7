/*
 * Sends the player's moves in the garden as a single kind of message, answered by rewards (6632)
 * or the garden's state (6629), both handled by Player_MiniGame.
 */
#include "Classes/Net/NetCenter/DreamLandHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

void RequestDreamLandGameOperate(E_DreamLandOperation operation, u8 row, u8 column, u8 value, u16 count) {
    send(
        MSG_REQUEST_DREAMLANDGAMEOPERATE{
            .operation = operation, .row = row, .column = column, .value = value, .count = count},
        answeredBy<6632, 6629>);
}

RESP(6629, MiniGameDreamLandInfo, Player_MiniGame);
RESP(6632, MiniGameDreamLandRewardInfo, Player_MiniGame);
