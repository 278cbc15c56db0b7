// Neighbours and others whom nobody plays: they found the first alliances and fill their ranks.
#pragma once
#include "sample/server/Server.h"

namespace sample {

void foundAlliances(Server& server, Json::Value& alliances);
Json::Value* settle(Server& server, const std::string& user);  // a member gets his city now; null: unknown user
// The name and avatar by which others know a user. A member who has no city yet needs none for that.
const Json::Value* findPerson(Server& server, const std::string& user);

}  // namespace sample
