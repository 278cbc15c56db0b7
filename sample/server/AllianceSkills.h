#pragma once
#include <json/value.h>

#include "sample/server/Server.h"

namespace sample {

// Of a skill that the alliance's members share.
int skillBonus(const Json::Value& alliance, int skill, const char* attribute);
// What another player has learned in his alliance: it strengthens the heroes who defend him.
void tellLearned(Client& client, const std::string& user);

}  // namespace sample
