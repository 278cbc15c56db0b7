// How far a new player has been guided. The bits are the client's own; the server only keeps them.
#include "sample/server/Role.h"

// player["guide"]: [low, high, whether the player is led the shorter way, as all but the first are]; null: no guide
ROLE(guide) {
    const Json::Value& progress = client.player()["guide"];
    if (progress.isNull()) return;
    role.guideLow = progress[0].asInt64();
    role.guideHigh = progress[1].asInt64();
    role.guideFlag = progress[2].asUInt();
}

ANSWER(1021) {
    Json::Value& progress = client.player()["guide"];
    progress[0] = Json::Int64(request.get<i64>(16));
    progress[1] = Json::Int64(request.get<i64>(24));
}
