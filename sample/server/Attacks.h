#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellCity(Client& client, const std::string& user);  // all that an attacker, or a visitor, sees of it

}  // namespace sample
