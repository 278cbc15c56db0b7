#include "Classes/Net/NetCenter/PTerritoryHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Dispute/PTLogsFrame.h"

void RequestPTerritoryInfo() { sendQuestion<4470, 64>(me()); }
void RequestPTerritoryApply(const std::vector<int>& heroes) {
    send<4472, 104>(me(), list<64, u16, 20>(heroes).counted<56, u8>(), answeredBy<4471>);
}
void RequestPTerritoryCreateCountry() { send<4473, 16>(me(), answeredBy<4471>); }
void RequestPTerritoryReset(u8 kind, u16 item) {
    send<4474, 24>(me(), put<16, u8>(kind), put<18, u16>(item), answeredBy<4471>);
}
void RequestPTerritoryAttackPre(int cell) { send<4475, 20>(me(), put<16, u8>(cell)); }
void RequestPTerritoryAttack(MSG_REQUEST_PTERRITORY_ATTACK& request) {
    request.user = myUserId();
    send<4477>(request, answeredBy<4479>);
}
void RequestPTerritoryReport(u32 from, bool isOlder) {
    sendQuestion<4480, 24>(me(), put<16, u32>(from), put<20, u8>(isOlder));
}
void RequestPTerritoryAttackReplay(u32 report) { send<4482, 20>(me(), put<16, u32>(report)); }
void RequestPTerritoryTaskReward(int order) { send<4484, 20>(me(), put<16, u8>(order)); }

RESP(4471, PTerritoryInfo, Player_PT);
RESP(4476, PTerritoryAttackPre, Player_PT);
RESP(4479, PTerritoryAttack, Player_PT);
RESP_TO(4481, RespPTerritoryReport, PTLogsFrame, RespPTerritoryReport);
RESP(4483, PTerritoryAttackReplay, DungePlayer);
RESP(4485, PTerritoryTaskReward, Player_PT);
