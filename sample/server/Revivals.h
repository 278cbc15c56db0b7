#pragma once
#include "sample/server/Server.h"

namespace sample {
// The client counts from a hero's fall, of which the server may hear only at the battle's end. He is away until
// "revives", as the player may still see him, but nobody is refused or charged for whom the game may show ready.
i64 readyAt(const Json::Value& hero);

bool reviveAll(Client& client);  // revives fallen heroes for a battle; false: the player can't pay

}  // namespace sample
