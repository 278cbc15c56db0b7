#include "Classes/Net/NetCenter/HolyFireHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Net/Message.h"

void RequsetFlameInfoNew(int kind, int first, int second) {
    send<2423, 12>(put<8, u8>(kind), put<9, u8>(first), put<10, u16>(second));
}
void RequestFlamePlunderBattle(MSG_REQUEST_FLAME_PLUNDER_BATTLE& request) {
    request.user = GetUserId();
    send<2432>(request);
}

RESP_TO(2427, RespFlameHeroInfo, DungePlayer, Server_RespFlameHeroInfo);
RESP(2433, FlamePlunderBattle, Player_ModeBattles);
