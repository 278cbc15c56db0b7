// The alliances' results in their last battles against others, for all who look at an alliance.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "sample/server/Server.h"

namespace sample {

enum E_Contest { Contest_Castles, Contest_Nations, Contest_Border, Contest_Flame, Contest_Season };

// alliance["results"]: {contest: {place, points: of the last one, won: how many}}
void noteResult(Server& server, int alliance, E_Contest contest, int place, int points = 0);
ConsortiaLastBattleInfo resultsEntry(const Json::Value& alliance);

}  // namespace sample
