#pragma once
#include "sample/server/Server.h"

namespace sample {

// For modes that ask for many heroes: who has fewer gets one letter with cards of others, enough for that number.
void lendHeroes(Client& client, int needed);

}  // namespace sample
