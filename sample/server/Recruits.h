#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellRecruits(Client& client, Message& role);  // what the role says of them

}  // namespace sample
