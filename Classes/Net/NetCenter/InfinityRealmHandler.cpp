#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Net/Message.h"

void RequestInfinityRealmLineUp(MSG_REQUEST_IR_UPDATE_LINE_UP& request) { send<4241>(request); }

void RequestInfinityRealmOperate(const MSG_REQUEST_IR_OPERATE& request) {
    send<4243, 256>(put<16, i64>(request.user), text<24, 32>(request.name),
                    list<56, i64, 20>(request.ids).counted<242, u8>(), put<216, i32>(request.team),
                    put<243, u8>(request.operation), put<244, u8>(request.flag), put<245, u8>(request.card),
                    put<246, u8>(request.amount), put<247, u8>(request.choice), put<248, u8>(request.goods));
}

void RequestInfinityRealmTeam(int team) { sendOperationQuestion<4245>(47, team); }
void RequestInfinityRealmReport(int tab) { sendOperationQuestion<4248>(48, tab); }
void RequestInfinityRealmTeamCheckList() { sendOperationQuestion<4249>(49); }
void RequestInfinityRealmEnemyList() { sendOperationQuestion<4252>(54); }

RESP(4240, InfinityRealmSrasonInfo, Player_InfinityRealm);
RESP(4242, InfinityRealmLineUp, Player_InfinityRealm);
RESP(4244, InfinityRealmOperate, Player_InfinityRealm);
RESP(4245, InfinityRealmTeam, Player_InfinityRealm);
RESP(4246, InfinityRealmSync, Player_InfinityRealm);
RESP(4247, InfinityRealmBattleResult, Player_InfinityRealm);
RESP(4248, InfinityRealmReport, Player_InfinityRealm);
HANDLER(4249, ResptInfinityRealmTeamCheckList, MSG_RESP_IR_TEAM_CHECK_LIST) {
    Player_InfinityRealm::m_pThis->Server_ResptInfinityRealmTeamCheckList(m);
}
HANDLER(4251, ResptInfinityRealmRank, MSG_RESP_IR_RANK_INFO) {
    Player_InfinityRealm::m_pThis->Server_ResptInfinityRealmRank(m);
}
HANDLER(4252, ResptInfinityRealmEnemyList, MSG_RESP_IR_ENEMY_LIST) {
    Player_InfinityRealm::m_pThis->Server_RespInfinityRealmEnemy(m);
}
