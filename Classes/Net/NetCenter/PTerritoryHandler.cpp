/*
 * Sends the requests of the territorial dispute and routes the answers by record number. Applying,
 * creating a country and resetting have no result records of their own: all three are answered by
 * the season record 4471, so Player_PT takes in the whole state again after each. The log goes to
 * PTLogsFrame and a replay to DungePlayer.
 */
#include "Classes/Net/NetCenter/PTerritoryHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Dispute/PTLogsFrame.h"

void RequestPTerritoryInfo() { sendQuestion(Mine<4470, 64>{}); }
void RequestPTerritoryApply(const std::vector<int>& heroes) {
    MSG_REQUEST_PTERRITORYAPPLY request{};
    request.heroes(heroes);
    send(request, answeredBy<4471>);
}
void RequestPTerritoryCreateCountry() { send(Mine<4473, 16>{}, answeredBy<4471>); }
void RequestPTerritoryReset(u8 kind, u16 item) {
    send(MSG_REQUEST_PTERRITORYRESET{.kind = kind, .item = item}, answeredBy<4471>);
}
void RequestPTerritoryAttackPre(int cell) { send(MSG_REQUEST_PTERRITORYATTACKPRE{.cell = u8(cell)}); }
// The request is 4477 but its result is 4479, two numbers on, so the answer is named.
void RequestPTerritoryAttack(MSG_REQUEST_PTERRITORY_ATTACK& request) { send(request, answeredBy<4479>); }
void RequestPTerritoryReport(u32 from, bool isOlder) {
    sendQuestion(MSG_REQUEST_PTERRITORYREPORT{.from = from, .isOlder = isOlder});
}
void RequestPTerritoryAttackReplay(u32 report) { send(MSG_REQUEST_PTERRITORYATTACKREPLAY{.report = report}); }
void RequestPTerritoryTaskReward(int order) { send(MSG_REQUEST_PTERRITORYTASKREWARD{.order = u8(order)}); }

RESP(4471, PTerritoryInfo, Player_PT);
RESP(4476, PTerritoryAttackPre, Player_PT);
RESP(4479, PTerritoryAttack, Player_PT);
RESP_TO(4481, RespPTerritoryReport, PTLogsFrame, RespPTerritoryReport);
RESP(4483, PTerritoryAttackReplay, DungePlayer);
RESP(4485, PTerritoryTaskReward, Player_PT);
