// How far a new player has been guided, in the client's own bits.
#include "Classes/Logic/Game/Guide.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Role.h"

// player["guide"]: [low, high, whether the player is led the shorter way, as all but the first are, low and high of the
// tours that he is spared until his next login]; null: no guide
static BigNumber bitsAt(const Json::Value& progress, int low) {
    return {progress[low].asInt64(), progress[low + 1].asInt64()};
}
static void keep(Json::Value& progress, int low, const BigNumber& bits) {
    for (int half : {0, 1}) progress[low + half] = Json::Int64(bits.GetPartOfNumber(half));
}

// The last step may come before the player has a name, which he chooses after a battle of his own.
bool sample::isInOpening(const Json::Value& player) {
    const Json::Value& progress = player["guide"];
    if (progress.isNull() || progress[0].asInt64() < 0) return false;
    BigNumber last = BitOf(progress[2].asUInt() ? Guide_CityCenter : Guide_LeadTask);
    last |= BitOf(Guide_NameYourself);
    return (bitsAt(progress, 0) & last) != last;
}

// Modes open with the player's battle power, up to three at once, and whoever grows fast would have one tour after the
// other. So each login brings two, in the order in which they open, and the game takes the others for known meanwhile.
// Ramparts come last, as their hours may keep the tour waiting.
static BigNumber laterTours(const BigNumber& known) {
    constexpr std::array Tours{Guide_DefensiveBattle, Guide_HeroBattle, Guide_TeamDungeon,  Guide_WorldBoss,
                               Guide_Pandora,         Guide_SandTable,  Guide_BuildingCamp, Guide_HolyRelic,
                               Guide_HeroFate,        Guide_Tower};
    constexpr int AtOnce = 2;
    int unknown = 0;
    BigNumber later;
    for (E_Guide tour : Tours)
        if (!(known & BitOf(tour)) && ++unknown > AtOnce) later |= BitOf(tour);
    return later;
}

ROLE(guide) {
    Json::Value& progress = client.player()["guide"];
    if (progress.isNull()) return;
    BigNumber told = bitsAt(progress, 0);
    const BigNumber later = laterTours(told);
    keep(progress, 3, later);
    told |= later;
    role.guideLow = told.GetPartOfNumber(0);
    role.guideHigh = told.GetPartOfNumber(1);
    role.guideFlag = progress[2].asUInt();
}

ANSWER(MSG_REQUEST_UPDATEGUIDE) {
    Json::Value& progress = client.player()["guide"];
    keep(progress, 0, BigNumber(request.low, request.high) & bitsAt(progress, 3).InvertBigNumber());
}
