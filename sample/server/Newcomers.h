#pragma once
#include "sample/server/Server.h"

namespace sample {

inline bool g_fillsBags = false;  // new players have all that others get with their hall's levels

// For modes that ask for many different heroes: a player with fewer gets one letter with cards for the missing ones.
void lendHeroes(Client& client, int needed);
void lendAwakened(Client& client, int needed);  // awakened heroes at once, for a mode that takes no others
void lendHeroOf(Client& client,
                int camp);  // gives one hero of this camp, unless the player has one

}  // namespace sample
