/*
 * Adds each deed to a running count in the player's diary before the listeners are called, so that
 * a listener which asks done() finds the new deed already counted.
 */
#include "sample/server/Diary.h"

namespace sample {

// A static inside the function exists as soon as the first HEARS enlists itself, in whatever order
// the files are initialised.
std::map<std::string, Hearer>& hearers() {
    static std::map<std::string, Hearer> all;
    return all;
}

void note(Client& client, const std::string& deed, int count) {
    Json::Value& times = client.player()["diary"][deed];
    times = Json::Int64(times.asInt64() + count);
}

void did(Client& client, const std::string& deed, int count) {
    note(client, deed, count);
    for (const auto& [name, hear] : hearers()) hear(client, deed, count);
}

i64 done(Client& client, const std::string& deed) { return client.player()["diary"][deed].asInt64(); }

}  // namespace sample
