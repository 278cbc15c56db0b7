/*
 * Keeps the last place and points and the running number of wins for each contest in the
 * alliance's JSON, and turns them into the battle entry that goes into an alliance's record.
 */
#include "sample/server/AllianceResults.h"

#include "sample/server/Alliance.h"

using sample::Server;

void sample::noteResult(Server& server, int id, E_Contest contest, int place, int points) {
    Json::Value* alliance = findAlliance(server, id);
    if (!alliance) return;
    Json::Value& result = (*alliance)["results"][std::to_string(contest)];
    result["place"] = place;
    result["points"] = points;
    // The comparison is the amount: a first place adds 1, any other adds 0.
    sample::addTo(result["won"], place == 1);
}

ConsortiaLastBattleInfo sample::resultsEntry(const Json::Value& alliance) {
    constexpr int Best = 5;  // grades of the border war, one for each place
    const auto of = [&](E_Contest contest, const char* what) {
        return alliance["results"][std::to_string(contest)][what].asInt();
    };
    ConsortiaLastBattleInfo entry{.league = std::max(alliance["level"].asInt(), 1),
                                  .wins3 = u32(of(Contest_Nations, "won")),
                                  .place3 = i8(of(Contest_Nations, "place")),
                                  .wins2 = u16(of(Contest_Castles, "won")),
                                  .place2 = i16(of(Contest_Castles, "place")),
                                  .place5 = i16(of(Contest_Flame, "place")),
                                  .wins5 = u32(of(Contest_Flame, "won")),
                                  .place6 = of(Contest_Season, "place"),
                                  .wins6 = of(Contest_Season, "won")};
    // A contest without an entry reads as place 0; grade and points then keep their defaults.
    if (const int place = of(Contest_Border, "place")) {
        entry.gradePoints = u32(of(Contest_Border, "points"));
        // Place 1 gives 5 + 1 - 1 = 5 and place 5 gives 1; place 7 would give -1 and is held at 1.
        entry.grade = std::max(Best + 1 - place, 1);
    }
    return entry;
}

ALLIANCE(results) { record.lastBattle = sample::resultsEntry(alliance); }
