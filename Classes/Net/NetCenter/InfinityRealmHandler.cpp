/*
 * Sends what the player does in the infinity realm and hands the answers to Player_InfinityRealm.
 * Line-ups and deeds have messages of their own, while teams, reports and enemies are asked for
 * with general questions told apart by a number. Nothing is kept here, so the receiver has to join
 * lists that come in several parts.
 */
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Net/Message.h"

void RequestInfinityRealmLineUp(MSG_REQUEST_IR_UPDATE_LINE_UP& request) { send(request); }

void RequestInfinityRealmOperate(const MSG_REQUEST_IR_OPERATE& request) {
    // Copies the deed into the fixed layout of message 4243. count isn't set here because it is
    // the length of the list that ids() fills.
    MSG_REQUEST_INFINITYREALMOPERATE message{.user = request.user,
                                             .team = request.team,
                                             .operation = request.operation,
                                             .flag = request.flag,
                                             .card = request.card,
                                             .amount = request.amount,
                                             .choice = request.choice,
                                             .goods = request.goods};
    message.name(request.name);
    // There is room for 20 ids: they take the bytes 56 to 215, and team follows at 216.
    message.ids(request.ids);
    send(message);
}

// The first argument selects the question; the template argument is the message that answers it,
// here 4245, handled below.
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
// Passed on whole, since its flags mark the first and the last part. A part holds 21 rows, so 30
// rows need two.
HANDLER(4249, ResptInfinityRealmTeamCheckList, MSG_RESP_IR_TEAM_CHECK_LIST) {
    Player_InfinityRealm::m_pThis->Server_ResptInfinityRealmTeamCheckList(m);
}
// Rankings carry a page and a total in place of such flags.
HANDLER(4251, ResptInfinityRealmRank, MSG_RESP_IR_RANK_INFO) {
    Player_InfinityRealm::m_pThis->Server_ResptInfinityRealmRank(m);
}
HANDLER(4252, ResptInfinityRealmEnemyList, MSG_RESP_IR_ENEMY_LIST) {
    Player_InfinityRealm::m_pThis->Server_RespInfinityRealmEnemy(m);
}
