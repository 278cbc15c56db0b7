#pragma once
#include "sample/server/Server.h"

namespace sample {

// What new players get on top, in percent: "buildUp", "HeroExpUp" or "PlunderUp".
int beginnersBonus(const Json::Value& player, const char* kind);
bool isLeftInPeace(const Json::Value& player);  // the city is too small to be robbed
inline int withBonus(int amount, int percent) { return int(i64(amount) * (100 + percent) / 100); }

}  // namespace sample
