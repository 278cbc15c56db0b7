#pragma once
#include "sample/server/Server.h"

namespace sample {

// For modes that ask for many different heroes: a player who has fewer gets one letter with cards, enough for that
// number.
void lendHeroes(Client& client, int needed);
void lendAwakened(Client& client, int needed);  // so many awakened heroes, at once; for a mode that takes no others
void lendHeroOf(Client& client,
                int camp);  // one hero of the camp, for a mode that takes no others, unless the player has one

}  // namespace sample
