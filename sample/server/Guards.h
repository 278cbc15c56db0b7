// Small places that are held against whoever comes: towers of the heroes' camp, and levels of the holy fire.
#pragma once
#include "sample/server/Opponents.h"

namespace sample {

Json::Value outpost(const Strength& strength, u32 seed, int most);  // of each kind of building
void tellOutpost(Client& client, const Json::Value& city);          // its buildings; heroes come in the mode's own way

}  // namespace sample
