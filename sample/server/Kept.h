// What a feature keeps as records of its own is put into the server's state before that is saved:
//   KEPT(guildWar) { server.state["guildWar"] = ...; }
#pragma once
#include "sample/server/Server.h"

namespace sample {

using Keeper = void (*)(Server& server);
std::map<std::string, Keeper>& keepers();

}  // namespace sample

#define KEPT(Name)                                                                          \
    static void keep_##Name(sample::Server& server);                                        \
    static const bool keeps_##Name = sample::enlist(sample::keepers(), #Name, keep_##Name); \
    static void keep_##Name(sample::Server& server)
