#include "Classes/Net/NetCenter/SoldierHandler.h"

#include "Classes/Net/NetCenter/ByOwner.h"

void RequestCreateSoldier(int barracks, int soldier, u8 count, u8 paid) {
    send<1403, 18>(put<8, u32>(barracks), put<12, u32>(soldier), put<16, u8>(count), put<17, u8>(paid), freely<1404>);
}
void RequestCancelSoldier(int barracks, int soldier) {
    send<1405, 16>(put<8, u32>(barracks), put<12, u32>(soldier), freely<1406>);
}
void RequestBuildSoldierInfo(int barracks) { send<1408, 12>(put<8, u32>(barracks)); }
void RequestUpgradeSoldier(int soldier) { send<1411, 12>(put<8, u32>(soldier)); }
void RequestSpeedSoldier(int barracks) { send<1414, 12>(put<8, u32>(barracks), answeredBy<1401>); }
void RequestSpeedUpgradeSoldier() { send<1415, 8>(answeredBy<1413>); }
void RequestDeleteSoldier(int building, int soldier) { send<1416, 16>(put<8, u32>(building), put<12, u32>(soldier)); }

void RequestCreateSoldierBatch(const std::vector<SoldierBatchCreate>& plan, bool paid, bool barracksOnly) {
    MSG_REQUEST_CREATESOLDIER_BATCH request{};
    for (const SoldierBatchCreate& barracks : plan) {
        if (request.count == request.groups.size()) break;
        BatchGroup& group = request.groups[request.count++];
        group.barracks = barracks.barracks;
        for (auto [soldier, count] : barracks.items) {
            if (barracksOnly || group.count == group.items.size()) break;
            group.items[group.count++] = {soldier, count, 0};
        }
    }
    request.paid = paid;
    request.barracksOnly = barracksOnly;
    send<1420>(request);
}

RESP(1404, CreateSoldier, Player_Soldier);
RESP(1406, CancelSoldier, Player_Soldier);
RESP(1407, SoldierCompleted, Player_Soldier);
RESP_TO(1409, RespBuildSoldierInfo, Player_Soldier, Server_RespBuildSoldier);
RESP(1412, UpgradeSoldier, Player_Soldier);
RESP(1413, UpgradeSoldierComplete, Player_Soldier);
RESP(1417, DeleteSoldier, Player_Soldier);
RESP(1421, CreateSoldierBatch, Player_LostSoldiers);

RESP_BY_OWNER(1401, SoldierInfo, MSG_RESP_SOLDIERINFO);
RESP_BY_OWNER(1410, SoldierLevel, MSG_RESP_SOLDIERLEVEL);

HANDLER(1419, RespBattleSoldierInfo, MSG_RESP_BATTLESOLDIERINFO) {
    if (m->owner == GetUserId()) my<Player_LostSoldiers>()->Server_RespBattleSoldierInfo(m);
}
