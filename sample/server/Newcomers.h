#pragma once
#include "sample/server/Server.h"

namespace sample {

// For modes that ask for many different heroes: who has fewer gets one letter with cards of others, enough for that
// number.
void lendHeroes(Client& client, int needed);
void lendAwakened(Client& client, int needed);  // that many of them, at once; a mode takes only those
void lendHeroOf(Client& client, int camp);      // one, for a mode that takes only that camp's, unless he has any

}  // namespace sample
