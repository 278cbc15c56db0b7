/*
 * Hands two records about a visited player, his heroes' fates and his protectors, to the object
 * that GetChoosePlayer() returns.
 */
#include "Classes/Net/NetCenter/OtherCityHandler.h"

#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Net/Message.h"

HANDLER(3622, RespChoosePlayerHeroInfo, MSG_RESP_CHOOSEPLAYER_HEROINFO) {
    GetChoosePlayer()->Server_RespChoosePlayerHeroInfo(m);
}
HANDLER(4206, RespChooseProtectorsInfo, MSG_RESP_CHOOSE_PROTECTORS_INFO) {
    GetChoosePlayer()->Server_RespChooseProtectorsInfo(m);
}
