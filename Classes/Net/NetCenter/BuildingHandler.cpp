/*
 * Sends the player's building orders and spreads the answers over the objects that keep the city.
 * New buildings and upgrades share one request, told apart by the building's id. Lists of
 * buildings and skins can describe another player, so they are sorted by owner first. Answers
 * about demolition go to the edit player and then to the player's own buildings. When a skin
 * changes, the player's data is updated before the listeners are notified, so that they read the
 * new state.
 */
#include "Classes/Net/NetCenter/BuildingHandler.h"

#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Net/NetCenter/ByOwner.h"

void RequestCreateBuilding(int baseId, u16 x, u16 y, int paid) {
    using Request = MSG_REQUEST_CREATEBUILDING;
    // New in place of an id asks for a new building of this baseId at x, y.
    send(Request{.baseId = baseId, .building = Request::New, .x = x, .y = y, .paid = paid});
}
void RequestUpgradeBuilding(int building, int paid) {
    // The id of an existing building makes this an upgrade; baseId and the place are not given.
    send(MSG_REQUEST_CREATEBUILDING{.building = building, .paid = paid});
}
void RequestMoveBuild(int building, u16 x, u16 y) { send(MSG_REQUEST_MOVEBUILD{.building = building, .x = x, .y = y}); }
void RequestBuildSkinExchange(int skin) { send(MSG_REQUEST_BUILDSKINEXCHANGE{.skin = u16(skin)}); }
void RequestCancelBuild(int building) { send(MSG_REQUEST_CANCELBUILD{.building = building}); }
// The job cut short may be construction or demolition, so the completion of either (1304 or 1327)
// settles the request.
void RequestSpeedBuild(int building) { send(MSG_REQUEST_SPEEDBUILD{.building = building}, answeredBy<1304, 1327>); }
void RequestSpeedBuildItem(int building, int item, int count) {
    // The casts turn the -1 of a watched video into 65535 in both fields.
    send(MSG_REQUEST_SPEEDBUILDITEM{.building = building, .item = u16(item), .count = u16(count)});
}
void RequestGainresBuilding(int building) { send(MSG_REQUEST_GAINRESBUILDING{.building = building}); }
void RequestChangeBuilding(int building, int baseId) {
    send(MSG_REQUEST_CHANGEBUILDING{.building = building, .baseId = baseId});
}
void RequestFillStorageCredit(int kind, int amount) {
    send(MSG_REQUEST_FILLSTORAGECREDIT{.kind = kind, .amount = amount});
}
void RequestDelBuilding(int building, int paid) { send(MSG_REQUEST_DELBUILDING{.building = building, .paid = paid}); }
void RequestAddBuildingQueue() { send<1328, 8>(); }
void RequestBuildingShoping(int kind, int entry) { send(MSG_REQUEST_BUILDINGSHOPING{.kind = kind, .entry = entry}); }
void RequestBuildSkinSwitch(int baseId, int skin) {
    send(MSG_REQUEST_BUILDSKINSWITCH{.baseId = u16(baseId), .skin = u16(skin)});
}
void RequestBuildSkinIntensify(int skin) { send(MSG_REQUEST_BUILDSKININTENSIFY{.skin = u16(skin)}); }
void RequestBuildSkinSelect(int skin, int skill) {
    send(MSG_REQUEST_BUILDSKINSELECT{.skin = u16(skin), .skill = u16(skill)});
}
// The caller fills in the record, list of walls included, and it is sent as it stands.
void RequestUpgradeWall(MSG_REQUEST_UPGRADEWALL& request) { send(request); }

RESP(1301, CreateBuilding, Player_Building);
RESP(1304, BuildCompleted, Player_Building);
RESP(1320, GainresBuilding, Player_Gathering);
RESP(1322, ChangeBuilding, Player_Building);
RESP(1329, AddBuildingQueue, Player_Building);
RESP(1330, RepairBuildComplete, Player_Building);
RESP(1332, BuildingShoping, Player_Building);
RESP(1334, UpgradeWall, Player_Building);
RESP(1341, SpeedBuildItem, Player_Building);

HANDLER(1303, RespBuildingInfo, MSG_RESP_BUILDINFO) {
    // The player's own buildings end here and never touch the battle scene.
    if (m->owner == GetUserId()) return my<Player_Building>()->Server_RespBuildingInfo(m);
    // For another player the battle scene's team is set by the owner's id before the chosen player
    // takes in the buildings.
    SceneBattleInterface::Instance()->ReSetTeamId(m->owner);
    GetChoosePlayer()->Server_RespBuildingInfo(m);
}

// The record names its owner, so the answer can go to the player it describes.
RESP_BY_OWNER(1351, BuildSkinInfo, MSG_RESP_BUILD_SKIN_INFO);

HANDLER(1353, RespBuildSkinExchange, MSG_RESP_BUILD_SKIN_LEVEL) {
    my<Player_BuildSkin>()->Server_RespBuildSkinExchange(m);
    // Sent whatever the result says, as the handler does not look at it. The same holds for 1357
    // and 1359.
    NC::Notify(HeroChipsChanged, 3);
}

HANDLER(1355, RespBuildSkinSwitch, MSG_RESP_BUILD_SKIN_SWITCH) {
    my<Player_BuildSkin>()->Server_RespBuildSkinSwitch(m);
    // A switch notifies the hero towers, not the chips: it changes which skin is worn.
    NC::Notify(HeroTowersChanged);
}

// Uses the same record as an exchange (1353), but also notifies those who show the building skins.
HANDLER(1357, RespBuildSkinIntensify, MSG_RESP_BUILD_SKIN_LEVEL) {
    my<Player_BuildSkin>()->Server_RespBuildSkinIntensify(m);
    NC::Notify(HeroChipsChanged, 3);
    NC::Notify(BuildingSkinsChanged);
}

HANDLER(1359, RespBuildSkinSelect, MSG_RESP_BUILD_SKIN_SELECT_SKILL) {
    my<Player_BuildSkin>()->Server_RespBuildSkinSelect(m);
    NC::Notify(HeroChipsChanged, 3);
}

HANDLER(1306, RespCancelBuild, MSG_RESP_CANCELBUILD) {
    // Any result but 0 leaves the building's construction as it was.
    if (m->result == 0) my<Player_Building>()->RespCancelBuild(m->building);
}

// Ids are unsigned in this answer but signed in the requests, hence the cast.
HANDLER(1314, RespBuildMove, MSG_RESP_MOVEBUILD) { my<Player_Building>()->RespMoveBuild(int(m->building), m->x, m->y); }

HANDLER(1324, RespFillStorageCredit, MSG_RESP_FILLSTORAGECREDIT) { my<Player_Wealth>()->SetShopStauts(m->status); }

HANDLER(1326, RespDelBuilding, MSG_RESP_DELETEBUILDING) {
    // Both objects get the start of a demolition, the edit player first; 1327 keeps the same order
    // for its end.
    GetEditPlayer()->Server_RespDelBuilding(m);
    my<Player_Building>()->Server_RespDelBuilding(m);
}

HANDLER(1327, RespDelBuildingCompleted, MSG_RESP_DELBUILDCOMPLETE) {
    GetEditPlayer()->Server_RespDelBuildingCompleted(m);
    my<Player_Building>()->Server_RespDelBuildingCompleted(m);
}
