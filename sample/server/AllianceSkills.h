#pragma once
#include <json/value.h>

namespace sample {

int skillBonus(const Json::Value& alliance, int skill, const char* attribute);  // of one that its members share

}  // namespace sample
