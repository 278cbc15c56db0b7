#pragma once
#include "sample/server/Server.h"

namespace sample {
bool hasSignedIn(Client& client);  // today
}  // namespace sample
