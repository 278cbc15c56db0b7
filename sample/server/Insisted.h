#pragma once
#include "sample/server/Server.h"

namespace sample {

// For answers that nothing else tells again: whoever loses his connection before one has left gets it with the next.
void insist(Client& client, const Message& answer);
void haveLeft(const std::string& user, const std::string& messages);

}  // namespace sample
