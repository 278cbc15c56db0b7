#include "Classes/Net/Message.h"
#include "battle/SceneBattleInterface.h"

enum E_BattleBridge : u8 { Bridge_Scene = 1, Bridge_Arena, Bridge_TowerDefence, Bridge_Sweep, Bridge_EndlessTower };

HANDLER(4602, RespBattleKey, MSG_RESP_BATTLE_OPERATION) {
    if (m->bridge == Bridge_Scene) return SceneBattleInterface::Instance()->SetBattleMode(m);
    Unbuilt("RespBattleKey of the other kinds of battles");
}

HANDLER(4606, RespBattleUpLoad, MSG_RESP_BATTLE_UPLOAD) {
    if (m->bridge == Bridge_Scene) return SceneBattleInterface::Instance()->RespUpLoad(m);
    Unbuilt("RespBattleUpLoad of the other kinds of battles");
}
