#pragma once
#include "sample/server/Server.h"

namespace sample {

std::vector<int> sentLineUp(Client& client, int state);  // whom he announced last for that kind of battle

// Three teams out of a message, as [[hero, cell, team], ...]. Nothing where they can't fight: each kind comes once, each
// at a place of his own, and no team is empty.
std::optional<Json::Value> readTeams(Client& client, const Message& request, size_t first, size_t count);

}  // namespace sample
