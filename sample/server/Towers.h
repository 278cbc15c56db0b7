// What the newer tower defence shares with the endless journey, which is fought on its field by the same heroes.
#pragma once
#include "sample/server/Server.h"

union MSG_REQUEST_GCS_LINE_UP;

namespace sample::towers {

Json::Value& stateOf(Client& client);  // player["passTowers"]
bool hasPrivilege(Client& client);
int videosLeft(Client& client, int placement);
bool watch(Client& client, int placement);  // false: none is left for today
void tell(Client& client);                  // how the player stands
void tellHeroes(Client& client, const std::vector<int>& changed, int challenge = 0);

// ---- battles. The referee fights along.

using LineUp = std::vector<std::pair<int, int>>;                          // hero and site
LineUp lineUpOf(Client& client, const MSG_REQUEST_GCS_LINE_UP& request);  // empty: not six heroes whom the player has
// journey: what a stage of it begins with, message 3957
void fight(Client& client, const std::string& mode, int instance, const LineUp& lineUp, const Message* journey = {});
void tellReferee(Client& client, const Json::Value& line);
// {winner, monsters, awards: [[kind, id, count]], agrees, journey}, as sample/referee/Battles.h has it
Json::Value judge(Client& client, bool gaveUp);

}  // namespace sample::towers
