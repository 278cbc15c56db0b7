// What features tell a player of himself when he comes in, each its own fields of one long message.
//   ROLE(recruits) { role.set<u32>(464, secondsUntilFree(client)); }
#pragma once
#include "sample/server/Server.h"

namespace sample {
using RoleTeller = void (*)(Client& client, Message& role);
std::map<std::string, RoleTeller>& roleTellers();  // by name
}  // namespace sample

#define ROLE(Name)                                                                                \
    static void role_##Name(sample::Client& client, sample::Message& role);                       \
    static const bool tellsRole_##Name = sample::roleTellers().emplace(#Name, role_##Name).second; \
    static void role_##Name(sample::Client& client, sample::Message& role)
