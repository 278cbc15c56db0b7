#pragma once
#include <json/value.h>

namespace sample {

// Of a skill that the alliance's members share.
int skillBonus(const Json::Value& alliance, int skill, const char* attribute);

}  // namespace sample
