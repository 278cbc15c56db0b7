#include "sample/server/AllianceResults.h"

#include "sample/server/Alliance.h"

using sample::Message;
using sample::Server;

void sample::noteResult(Server& server, int id, E_Contest contest, int place, int points) {
    Json::Value* alliance = findAlliance(server, id);
    if (!alliance) return;
    Json::Value& result = (*alliance)["results"][std::to_string(contest)];
    result["place"] = place;
    result["points"] = points;
    sample::addTo(result["won"], place == 1);
}

void sample::writeResults(const Json::Value& alliance, Message& message, size_t at) {
    constexpr int Best = 5;  // grades of the border war, one for each place
    const auto of = [&](E_Contest contest, const char* what) {
        return alliance["results"][std::to_string(contest)][what].asInt();
    };
    message.set<i32>(at, std::max(alliance["level"].asInt(), 1));
    message.set<i32>(at + 4, of(Contest_Nations, "won")).set<i8>(at + 13, i8(of(Contest_Nations, "place")));
    message.set<u16>(at + 14, u16(of(Contest_Castles, "won"))).set<i16>(at + 16, i16(of(Contest_Castles, "place")));
    message.set<i16>(at + 18, i16(of(Contest_Flame, "place"))).set<i32>(at + 20, of(Contest_Flame, "won"));
    if (const int place = of(Contest_Border, "place"))
        message.set<i32>(at + 24, of(Contest_Border, "points")).set<i32>(at + 28, std::max(Best + 1 - place, 1));
    message.set<i32>(at + 32, of(Contest_Season, "place")).set<i32>(at + 36, of(Contest_Season, "won"));
}

ALLIANCE(results) { sample::writeResults(alliance, record, 448); }
