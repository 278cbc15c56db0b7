#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "engine/Log.h"

void Player_MiniGame::Server_RespMiniGameCarnivalInfo(MSG_RESP_AC_CARNIVAL_INFO*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameCarnivalInfo");
}
