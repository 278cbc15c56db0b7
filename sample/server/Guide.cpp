// How far a new player has been guided. The bits are the client's own; the server only keeps them.
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Role.h"

// player["guide"]: [low, high, whether the player is led the shorter way, as all but the first are, whether he has begun
// anew since his login]; null: no guide
static bool isInOpening(const Json::Value& progress) {
    constexpr int FirstTask = 75 - 64, HallIsRaised = 78 - 64;  // the last steps, bits of the upper half
    const int last = progress[2].asUInt() ? HallIsRaised : FirstTask;
    return progress[0].asInt64() >= 0 && !(progress[1].asInt64() >> last & 1);
}

// Only who has been told nothing is led through the opening. So whoever has left in its middle begins it anew, and
// what he has built already is passed over.
ROLE(guide) {
    Json::Value& progress = client.player()["guide"];
    if (progress.isNull()) return;
    const bool beginsAnew = isInOpening(progress);
    progress[3] = beginsAnew;
    role.guideLow = beginsAnew ? 0 : progress[0].asInt64();
    role.guideHigh = beginsAnew ? 0 : progress[1].asInt64();
    role.guideFlag = progress[2].asUInt();
}

ANSWER(MSG_REQUEST_UPDATEGUIDE) {
    Json::Value& progress = client.player()["guide"];
    const bool beganAnew = progress[3].asBool();  // then he hasn't been told what he knew before
    progress[0] = Json::Int64(request.low | (beganAnew ? progress[0].asInt64() : 0));
    progress[1] = Json::Int64(request.high | (beganAnew ? progress[1].asInt64() : 0));
}
