#include "Classes/Net/NetCenter/MonopolyHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Event/Player_Monopoly.h"
#include "Classes/Net/Message.h"

void RequestAcMonopolyUpdateHero(MSG_REQUEST_MONOPOLY_UPDATE_HERO* request) { send<6553>(*request); }
void RequestAcMonopolyBattleInfo() { send<6555, 16>(me()); }

RESP(6560, AcMonopolyBattleBegin, DungePlayer);
RESP(6556, AcMonopolyBattleInfo, Player_Monopoly);

HANDLER(6554, RespAcMonopolyUpdateHero, MSG_RESP_MONOPOLY_UPDATE_HERO) {
    Player_Monopoly::m_pThis->Server_RespAcMonopolyUpdateHero(m);
    RequestAcMonopolyBattleInfo();
}
