// Sessions, which go on when a player's line falls silent and another connection takes its place.
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Session {
    std::string ticket;   // opens the next session, once
    std::string key;      // proves that the client is the same
    std::string unheard;  // messages that were sent into the silent line
};
std::map<std::string, Session>& sessions();  // by user

std::string newKey(size_t length);  // a random key

}  // namespace sample
