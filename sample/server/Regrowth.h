// Things that come back one by one up to a limit: attempts, energy, plays. A player with more keeps them.
//   sample::Regrowth attempts(Client& client) {
//       Json::Value& state = client.player()["raceAttempts"];
//       return {state["left"], state["since"], 5, 300, client.server.now()};
//   }
//   if (attempts(client).count() > 0) attempts(client).change(-1);
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Regrowth {
    int count() const;
    void change(int by) const;
    i32 untilNext() const;  // seconds; 0: the limit is reached

    Json::Value &left, &since;  // since: null for a beginner, who has all
    int enough;
    i64 each, now;  // seconds
};

}  // namespace sample
