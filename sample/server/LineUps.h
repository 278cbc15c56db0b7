#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "sample/server/Server.h"

namespace sample {

// The heroes whom the player last chose for this kind of battle. most: who may fight there
std::vector<int> sentLineUp(Client& client, int state, size_t most = 16);

// Three teams as [[hero, cell, team], ...]. Nothing unless each hero's kind comes once, each hero has a place of his
// own, and no team is empty.
std::optional<Json::Value> readTeams(Client& client, const std::vector<PvpPlace>& heroes);

}  // namespace sample
