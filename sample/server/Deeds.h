#pragma once
#include "sample/server/Server.h"

namespace sample {

std::string& lastDeeds(Client& client);  // what each hero did in his last fight, as message 1084 has it

}  // namespace sample
