// Who likes whom. Neighbours answer after a while, come and go in the course of the day, and send hearts.
#pragma once
#include "sample/server/Server.h"

namespace sample {

bool isHere(Server& server, const std::string& user);  // in the game now, he or the one who plays him
std::vector<std::string> friendsOf(Server& server, const std::string& user);
void tellStatus(Client& client, int kind, const std::vector<std::string>& users);  // how they are, and their hearts

// What an account has of the day: {day, sent: {user: 1}, collected, refreshes, videos}
Json::Value& heartsToday(Server& server, const std::string& user);
void sendHeart(Server& server, const std::string& from, const std::string& to);

}  // namespace sample
