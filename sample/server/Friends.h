// Friends. Neighbours answer after a while, come and go in the course of the day, and send hearts.
#pragma once
#include "sample/server/Server.h"

namespace sample {

std::vector<std::string> usersIn(const RecordList<i64>& ids);  // of a request
bool isHere(Server& server, const std::string& user);  // true if the user, player or neighbour, is in the game now
std::vector<std::string> friendsOf(Server& server, const std::string& user);
bool areClose(Server& server, const std::string& one, const std::string& other);   // friends, or allies
void tellStatus(Client& client, int kind, const std::vector<std::string>& users);  // the users' status and hearts

// An account's day: {day, sent: {user: 1}, collected, refreshes, videos}
Json::Value& heartsToday(Server& server, const std::string& user);
void sendHeart(Server& server, const std::string& from, const std::string& to);

}  // namespace sample
