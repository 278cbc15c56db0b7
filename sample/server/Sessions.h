// What goes on when a player's line falls silent and another one takes its place.
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Session {
    std::string ticket;   // opens the next one, once
    std::string key;      // the client's proof that it is he
    std::string unheard;  // what was said into the silent line
};
std::map<std::string, Session>& sessions();  // by user

std::string newKey(size_t length);  // that nobody guesses

}  // namespace sample
