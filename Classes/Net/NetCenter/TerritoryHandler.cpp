/*
 * Sends the requests of the war for territories and passes the answers to ConsortiaTerritoryMgr,
 * which keeps the war's state. Requests that need the player's alliance ask the same manager for
 * it at the moment of sending. Nothing is checked or stored here, so a caller sees the effect of a
 * request when the manager handles the answer.
 */
#include "Classes/Net/NetCenter/TerritoryHandler.h"

#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Net/Message.h"

// Asks anew for each request, so a change of alliance counts from the next message on. The manager
// has to exist before one of these requests is sent.
static u32 alliance() { return ConsortiaTerritoryMgr::m_pThis->GetConsortiaID(); }

void RequestTerritoryTime() { send(Mine<3200, 20>{}); }
void RequestTerritoryEnroll(int slot) { send(MSG_REQUEST_TERRITORYENROLL{.slot = u8(slot)}); }
void RequestTerritoryEnter() { send(Mine<3204, 56>{}); }
void RequestTerritoryExit() { send(Mine<3207, 20>{}, unanswered); }
void RequestTerritoryInfo() { sendQuestion(Mine<3249, 16>{}); }
// This and the sync below send the same record under different numbers, so the number is given
// explicitly. The caller fills in the line-up and the alliance; unlike the move and the rally,
// these two don't add alliance().
void RequestTerritorySetLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request) { send<3208>(request); }
void RequestTerritorySyncLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request) { send<3237>(request, unanswered); }
void RequestTerritoryMove(u8 lineup, u8 fort, bool reinforces) {
    // The alliance goes along with the line-up and the fort. The arguments are bytes already, so
    // no cast can cut them.
    send(MSG_REQUEST_TERRITORYMOVE{.alliance = alliance(), .lineup = lineup, .fort = fort, .reinforces = reinforces});
}
void RequestTerritoryUpdateLineup(u8 lineup) {
    send(MSG_REQUEST_TERRITORYUPDATELINEUP{.alliance = alliance(), .lineup = lineup});
}
void RequestTerritoryRally(u8 fort) { send(MSG_REQUEST_TERRITORYRALLY{.alliance = alliance(), .fort = fort}); }
void RequestTerritoryFortInfo() { sendQuestion(MSG_REQUEST_TERRITORYFORTINFO{.alliance = alliance()}); }
void RequestTerritoryWatch(u8 fort, u16 video) {
    send(MSG_REQUEST_TERRITORYWATCH{.alliance = alliance(), .fort = fort, .video = video});
}
void RequestTerritoryWatchLog(MSG_REQUEST_TERRITORY_WATCH_LOG& request) { send(request, unanswered); }
void RequestTerritoryConsortiaRank(u8 kind, int page) {
    sendQuestion(MSG_REQUEST_TERRITORYCONSORTIARANK{.kind = kind, .page = u16(page)});
}
// The parameter hides the function alliance() here: the ranking is asked for the alliance that the
// caller names, which needn't be the player's own.
void RequestTerritoryBattleFieldRank(u8 kind, int page, int alliance) {
    sendQuestion(MSG_REQUEST_TERRITORYBATTLEFIELDRANK{.alliance = alliance, .kind = kind, .page = u16(page)});
}
void RequestTerritoryReward() { send(Mine<3222, 28>{}); }
// Both values are cut to one byte, so 256 would arrive as 0.
void RequestTerritoryRespawnHero(int hero, int paid) {
    send(MSG_REQUEST_TERRITORYRESPAWNHERO{.hero = u8(hero), .paid = u8(paid)});
}
void RequestTerritoryBuyRespawn(int count) { send(MSG_REQUEST_TERRITORYBUYRESPAWN{.count = u8(count)}); }
void RequestTerritoryRespawnInfo() { sendQuestion(Mine<3247, 20>{}); }

// The handler's name is made from Name, but the method is written out, because some of the
// manager's methods begin with Server_ and others don't. The first line below becomes
// RESP_TO(3125, RespTerritoryWatch, ConsortiaTerritoryMgr, RespTerritoryWatch).
#define TO_MANAGER(Id, Name, Method) RESP_TO(Id, Resp##Name, ConsortiaTerritoryMgr, Method)
TO_MANAGER(3125, TerritoryWatch, RespTerritoryWatch);
TO_MANAGER(3126, TerritoryHeroAddAttr, RespTerritoryHeroAddAttr);
TO_MANAGER(3201, TerritoryTime, Server_RespTerritoryTime);
TO_MANAGER(3203, TerritoryEnroll, Server_RespTerritoryEnroll);
TO_MANAGER(3205, TerritoryEnter, RespTerritoryEnter);
TO_MANAGER(3206, TerritoryLineUp, RespTerritoryLineUp);
TO_MANAGER(3209, TerritorySetLineup, RespTerritorySetLineUp);
TO_MANAGER(3211, TerritoryMove, RespTerritoryMove);
TO_MANAGER(3213, TerritoryUpdateLineup, RespTerritoryUpdateLineup);
TO_MANAGER(3215, TerritoryRally, RespTerritoryRally);
TO_MANAGER(3219, TerritoryConsortiaRank, Server_RespTerritoryConsortiaRank);
TO_MANAGER(3221, TerritoryBattleFieldRank, Server_RespTerritoryBattleFieldRank);
TO_MANAGER(3223, TerritoryReward, Server_RespTerritoryReward);
TO_MANAGER(3224, TerritoryUpdateFort, RespTerritoryUpdateFort);
TO_MANAGER(3225, TerritoryResult, RespTerritoryResult);
TO_MANAGER(3233, TerritoryFortInfo, RespTerritoryFortInfo);
TO_MANAGER(3234, TerritorySelfArmyStatus, RespTerritorySelfArmyStatus);
TO_MANAGER(3239, TerritoryLineupPetinfo, RespTerritoryLineupPetinfo);
TO_MANAGER(3244, TerritoryRespawnHero, Server_RespTerritoryRespawnHero);
TO_MANAGER(3246, TerritoryBuyRespawn, Server_RespTerritoryBuyRespawn);
TO_MANAGER(3248, TerritoryRespawnInfo, Server_RespTerritoryRespawnPInfo);
TO_MANAGER(3250, TerritoryInfo, Server_RespTerritoryInfo);
