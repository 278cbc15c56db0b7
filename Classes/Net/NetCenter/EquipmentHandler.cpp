#include "Classes/Net/NetCenter/EquipmentHandler.h"

#include "Classes/Logic/ChoosePlayer.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/Message.h"

void RequestCreateEquipMent(int kind, bool single) { send<6332, 12>(put<8, u8>(kind), put<9, u8>(single ? 1 : 10)); }

HANDLER(6301, RespEquipmentInfo, MSG_RESP_EQUIPMENT_INFO) {
    if (m->owner != GetUserId()) return GetChoosePlayer()->Server_RespEquipmentInfo(m);
    Unbuilt("Player::Server_RespEquipmentInfo");
}
