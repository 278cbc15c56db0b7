/*
 * Builds the requests to train, cancel, speed up, upgrade and dismiss soldiers, and hands the
 * answers to the player's data. Single orders are filled in place, while a batch is copied from a
 * plan under the limits of its record. Answers to single orders go to Player_Soldier; those about
 * a batch or about the soldiers left after a battle go to Player_LostSoldiers.
 */
#include "Classes/Net/NetCenter/SoldierHandler.h"

#include "Classes/Net/NetCenter/ByOwner.h"

void RequestCreateSoldier(int barracks, int soldier, u8 count, u8 paid) {
    send(MSG_REQUEST_CREATESOLDIER{.barracks = barracks, .soldier = soldier, .count = count, .paid = paid},
         freely<1404>);
}
void RequestCancelSoldier(int barracks, int soldier) {
    send(MSG_REQUEST_CANCELSOLDIER{.barracks = barracks, .soldier = soldier}, freely<1406>);
}
void RequestBuildSoldierInfo(int barracks) { send(MSG_REQUEST_BUILDSOLDIERINFO{.barracks = barracks}); }
void RequestUpgradeSoldier(int soldier) { send(MSG_REQUEST_UPGRADESOLDIER{.soldier = soldier}); }
// There is no answer of its own: the new soldier counts of the barracks, 1401, serve as one.
void RequestSpeedSoldier(int barracks) { send(MSG_REQUEST_SPEEDSOLDIER{.barracks = barracks}, answeredBy<1401>); }
void RequestSpeedUpgradeSoldier() { send<1415, 8>(answeredBy<1413>); }
void RequestDeleteSoldier(int building, int soldier) {
    send(MSG_REQUEST_DELETESOLDIER{.building = building, .soldier = soldier});
}

void RequestCreateSoldierBatch(const std::vector<SoldierBatchCreate>& plan, bool paid, bool barracksOnly) {
    // Both levels of counts serve as the next free index below, so they have to start at zero.
    MSG_REQUEST_CREATESOLDIER_BATCH request{};
    for (const SoldierBatchCreate& barracks : plan) {
        // Stops when the groups are full: of nine barracks in a plan, the first eight are sent.
        if (request.count == request.groups.size()) break;
        BatchGroup& group = request.groups[request.count++];
        group.barracks = barracks.barracks;
        for (auto [soldier, count] : barracks.items) {
            // With barracksOnly a group names its barracks and keeps a count of 0. Otherwise at
            // most 20 kinds of soldiers are copied, and later ones are dropped.
            if (barracksOnly || group.count == group.items.size()) break;
            // The seconds stay 0 in a request.
            group.items[group.count++] = {soldier, count, 0};
        }
    }
    request.paid = paid;
    request.barracksOnly = barracksOnly;
    send(request);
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
    // A record about another owner's barracks is ignored.
    if (m->owner == GetUserId()) my<Player_LostSoldiers>()->Server_RespBattleSoldierInfo(m);
}
