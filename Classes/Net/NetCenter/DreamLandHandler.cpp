#include "Classes/Net/NetCenter/DreamLandHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

void RequestDreamLandGameOperate(E_DreamLandOperation operation, u8 row, u8 column, u8 value, u16 count) {
    send<6631, 24>(me(), put<16, u8>(operation), put<17, u8>(row), put<18, u8>(column), put<19, u8>(value),
                   put<20, u16>(count), answeredBy<6632, 6629>);
}

RESP(6629, MiniGameDreamLandInfo, Player_MiniGame);
RESP(6632, MiniGameDreamLandRewardInfo, Player_MiniGame);
