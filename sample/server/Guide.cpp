// How far a new player has been guided. The bits are the client's own; the server only keeps them.
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Role.h"

// player["guide"]: [low, high, whether the player is led the shorter way, as all but the first are]; null: no guide
ROLE(guide) {
    const Json::Value& progress = client.player()["guide"];
    if (progress.isNull()) return;
    role.guideLow = progress[0].asInt64();
    role.guideHigh = progress[1].asInt64();
    role.guideFlag = progress[2].asUInt();
}

ANSWER(MSG_REQUEST_UPDATEGUIDE) {
    Json::Value& progress = client.player()["guide"];
    progress[0] = Json::Int64(request.low);
    progress[1] = Json::Int64(request.high);
}
