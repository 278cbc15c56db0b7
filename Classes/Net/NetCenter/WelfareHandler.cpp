/*
 * Asks for and claims what an alliance gives its members. Most requests go through ask(), which
 * puts the ids of the player and his alliance in front; a chest of his own goes through
 * sendOperation() instead. Player_Welfare takes most answers, AllianceWelfareFrame the shared
 * chests and the claimed salary.
 */
#include "Classes/Net/NetCenter/WelfareHandler.h"

#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Welfare.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"

// The alliance's id takes bytes 16 to 19, hence the default length of 20; a request with parts
// from 20 on must give a longer one, such as 24 for a u16 at 20 and a u8 at 22. The player's
// alliance record must exist, since it is read without a test.
template <int Id, int Length = 20, class... Parts>
static void ask(const Parts&... parts) {
    send<Id, Length>(me(), put<16, i32>(GetMainPlayer()->GetConsortiaMySelf()->consortiaId), parts...);
}

void RequestDomainWelfareInfo() { ask<3516>(); }
void RequestDomainGainWelfare(int packet, int kind) { ask<3520, 24>(put<20, u16>(packet), put<22, u8>(kind)); }
void RequestDomainRedPacketInfo() { ask<3517>(); }
void RequestDomainRedPacketRecord(int packet) { ask<3522, 24>(put<20, u16>(packet)); }
void RequestDomainGuildSalaryInfo() { ask<2351>(); }
void RequestDomainGuildSalaryReward() { ask<2353>(); }
void RequestDomainPersonalReward(int chest) {
    constexpr int Claim = 19;
    sendOperation(Claim, chest);
}

RESP_TO(3518, RespDomainGuildChest, AllianceWelfareFrame, RespDomainGuildChest);
// Even an empty handler gives the message a route, so it counts as handled.
HANDLER(3519, RespDomainRedPacket) {}  // no screen lists them
RESP(3521, DomainGainWelfare, Player_Welfare);
RESP(3527, DomainBroadcast, Player_Welfare);
RESP(3529, WorldServerDomainInfo, Player_Welfare);
RESP(3565, DomainPersonalReward, Player_Welfare);
RESP(2352, GuildSalaryInfo, Player_Welfare);
RESP_TO(2354, RespGuildSalaryReward, AllianceWelfareFrame, RespGuildSalaryReward);
