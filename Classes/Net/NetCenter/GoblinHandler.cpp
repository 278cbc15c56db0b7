#include "Classes/Net/NetCenter/GoblinHandler.h"

#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"

constexpr int Mine = -2;  // the building's number for goblins who work in the mine

void RequestGoblinEventInfo() { sendQuestion<1349, 8>(answeredBy<1342>); }
void RequestGoblinWork(const Goblin& goblin) {
    send<1344, 24>(put<8, u16>(goblin.baseId), put<12, u16>(1), put<14, u8>(goblin.id));
}
void RequestGoblinHut(const Goblin& goblin, int x, int y, bool paid) {
    send<1344, 24>(put<8, u16>(goblin.baseId), put<12, u16>(1), put<14, u8>(goblin.id), put<15, u8>(paid),
                   put<16, u16>(x), put<18, u16>(y), put<20, u8>(1));
}
void RequestGoblinReceive(int building, u8 times, u8 slot, u8 isHut) {
    send<1346, 16>(put<8, i32>(building), put<12, u8>(times), put<13, u8>(slot), put<14, u8>(isHut));
}
void RequestGoblinSpeed(int slot) { send<1350, 13>(put<8, i32>(Mine), put<12, u8>(slot), answeredBy<1343>); }

HANDLER(1342, RespGoblinEventInfo, MSG_RESP_GOBLIN_EVENT_INFO) {
    GetMainPlayer()->Server_RespGoblinEventInfo(m);
    Player_Npc::m_pThis->Server_RespGoblinEventInfo(m);
}
RESP_TO(1343, RespGoblinEventUpdata, Player_Npc, Server_ResUpdateGoblinEvent);
RESP(1345, GoblinEventTrigger, Player_Npc);
RESP(1347, GoblinReceive, Player_Npc);
