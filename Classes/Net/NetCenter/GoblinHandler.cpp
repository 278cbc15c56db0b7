/*
 * Asks for the goblins' events, accepts their offers, collects from them and speeds them up, then
 * routes the answers. Work and huts are accepted with the same trigger record, and changes to an
 * event come back to Player_Npc.
 */
#include "Classes/Net/NetCenter/GoblinHandler.h"

#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"

void RequestGoblinEventInfo() { sendQuestion<1349, 8>(answeredBy<1342>); }
void RequestGoblinWork(const Goblin& goblin) {
    send(MSG_REQUEST_GOBLINEVENTTRIGGER{.baseId = goblin.baseId, .one = 1, .slot = u8(goblin.id)});
}
// Differs from RequestGoblinWork by isHut and the fields that a hut needs. x and y are cut to 16
// bits, so -1 would go out as 65535.
void RequestGoblinHut(const Goblin& goblin, int x, int y, bool paid) {
    send(MSG_REQUEST_GOBLINEVENTTRIGGER{.baseId = goblin.baseId,
                                        .one = 1,
                                        .slot = u8(goblin.id),
                                        .paid = paid,
                                        .x = u16(x),
                                        .y = u16(y),
                                        .isHut = true});
}
void RequestGoblinReceive(int building, u8 times, u8 slot, u8 isHut) {
    send(MSG_REQUEST_GOBLINRECEIVE{.building = building, .times = times, .slot = slot, .isHut = isHut});
}
void RequestGoblinSpeed(int slot) {
    send(MSG_REQUEST_GOBLINSPEED{.building = Goblin::Mining, .slot = u8(slot)}, answeredBy<1343>);
}

// Written out because two objects take the same record: the player first, then Player_Npc.
HANDLER(1342, RespGoblinEventInfo, MSG_RESP_GOBLIN_EVENT_INFO) {
    GetMainPlayer()->Server_RespGoblinEventInfo(m);
    Player_Npc::m_pThis->Server_RespGoblinEventInfo(m);
}
RESP_TO(1343, RespGoblinEventUpdata, Player_Npc, Server_ResUpdateGoblinEvent);
RESP(1345, GoblinEventTrigger, Player_Npc);
RESP(1347, GoblinReceive, Player_Npc);
