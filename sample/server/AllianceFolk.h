// Those who found the first alliances and fill their ranks.
#pragma once
#include "sample/server/Server.h"

namespace sample {

void foundAlliances(Server& server, Json::Value& alliances);
Json::Value* settle(Server& server, const std::string& user);  // a player, or a member, who gets his city now; or null

}  // namespace sample
