#include "Classes/Net/NetCenter/NGBHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/HolyFire/Player_NGB.h"
#include "Classes/Net/Message.h"

void RequestNGBDefenseInfo(MSG_REQUEST_NGB_UPDATE_LINE_UP& request) { send<4402>(request); }
void RequestNGBAttack(MSG_REQUEST_NGB_ATTACK_BUILDING& request) { send<4420>(request); }
void RequestNGBFocus(int building, bool isFocus) { send<4427, 19>(put<16, u16>(building), put<18, u8>(isFocus)); }

RESP(4401, NGBInfo, Player_NGB);
RESP(4419, NGBLinrUp, Player_NGB);
RESP(4434, NGBUpdateLineInfo, Player_NGB);
RESP_TO(4422, RespNGBBuildInfo, Player_NGB, Server_RespNGBBuildInfo);
HANDLER(4423, RespNGBBattleInfo, MSG_RESP_NGB_BATTLE_INFO) { GetDungePlayer()->SetBattleTeam(m); }
