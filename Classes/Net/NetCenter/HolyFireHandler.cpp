#include "Classes/Net/NetCenter/HolyFireHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"

void RequsetFlameInfoNew(int kind, int first, int second) {
    send<2423, 12>(put<8, u8>(kind), put<9, u8>(first), put<10, u16>(second));
}
void RequestFlamePlunderBattle(MSG_REQUEST_FLAME_PLUNDER_BATTLE& request) {
    request.user = GetUserId();
    send<2432>(request);
}

HANDLER(2427, RespFlameHeroInfo, MSG_RESP_FLAME_HERO_INFO) {
    constexpr u8 ForBattle = 101;
    m->purpose == ForBattle ? GetDungePlayer()->Server_RespFlameHeroInfo(m)
                            : HolyFireFrame::m_pThis->Server_RespFlameHeroInfo(m);
}
RESP(2433, FlamePlunderBattle, Player_ModeBattles);
