// Small places with guards: towers of the heroes' camp, and levels of the Holy Fire.
#pragma once
#include "sample/server/Opponents.h"

namespace sample {

Json::Value outpost(const Strength& strength, u32 seed, int most);  // of each kind of building
void tellOutpost(Client& client, const Json::Value& city);  // the place's buildings; each mode tells the heroes itself

}  // namespace sample
