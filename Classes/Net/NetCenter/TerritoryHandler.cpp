#include "Classes/Net/NetCenter/TerritoryHandler.h"

#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Net/Message.h"

static u32 alliance() { return ConsortiaTerritoryMgr::m_pThis->GetConsortiaID(); }

void RequestTerritoryTime() { send<3200, 20>(me()); }
void RequestTerritoryEnroll(int slot) { send<3202, 98>(me(), put<97, u8>(slot)); }
void RequestTerritoryEnter() { send<3204, 56>(me()); }
void RequestTerritoryExit() { send<3207, 20>(me(), unanswered); }
void RequestTerritoryInfo() { sendQuestion<3249, 16>(me()); }
void RequestTerritorySetLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request) { send<3208>(request); }
void RequestTerritorySyncLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request) { send<3237>(request, unanswered); }
void RequestTerritoryMove(u8 lineup, u8 fort, bool reinforces) {
    send<3210, 23>(me(), put<16, u32>(alliance()), put<20, u8>(lineup), put<21, u8>(fort), put<22, u8>(reinforces));
}
void RequestTerritoryUpdateLineup(u8 lineup) { send<3212, 21>(me(), put<16, u32>(alliance()), put<20, u8>(lineup)); }
void RequestTerritoryRally(u8 fort) { send<3214, 21>(me(), put<16, u32>(alliance()), put<20, u8>(fort)); }
void RequestTerritoryFortInfo() { sendQuestion<3232, 20>(me(), put<16, u32>(alliance())); }
void RequestTerritoryWatch(u8 fort, u16 video) {
    send<3124, 24>(me(), put<16, u32>(alliance()), put<20, u8>(fort), put<22, u16>(video));
}
void RequestTerritoryWatchLog(MSG_REQUEST_TERRITORY_WATCH_LOG& request) {
    request.user = myUserId();
    send<3123>(request, unanswered);
}
void RequestTerritoryConsortiaRank(u8 kind, int page) {
    sendQuestion<3218, 24>(me(), put<20, u8>(kind), put<22, u16>(page));
}
void RequestTerritoryBattleFieldRank(u8 kind, int page, int alliance) {
    sendQuestion<3220, 24>(me(), put<16, u32>(alliance), put<20, u8>(kind), put<22, u16>(page));
}
void RequestTerritoryReward() { send<3222, 28>(me()); }
void RequestTerritoryRespawnHero(int hero, int paid) { send<3243, 20>(me(), put<16, u8>(hero), put<17, u8>(paid)); }
void RequestTerritoryBuyRespawn(int count) { send<3245, 20>(me(), put<16, u8>(count)); }
void RequestTerritoryRespawnInfo() { sendQuestion<3247, 20>(me()); }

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
