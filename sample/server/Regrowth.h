// What comes back one by one until there is enough of it: attempts, energy, plays. Who has more keeps it.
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
    i32 untilNext() const;  // seconds; 0: there is enough

    Json::Value &left, &since;  // since: null for a beginner, who has enough
    int enough;
    i64 each, now;  // seconds
};

}  // namespace sample
