// The same two messages invite into rooms of all kinds: one player, or the whole alliance.
//   INVITE(2) { user.empty() ? inviteAlliance(client) : invite(client, user); }
#pragma once
#include "sample/server/Server.h"

namespace sample {
using Inviter = void (*)(Client& client, const std::string& user);
std::map<int, Inviter>& inviters();  // by the room's kind
}  // namespace sample

#define INVITE(Kind)                                                                          \
    static void invite##Kind(sample::Client& client, const std::string& user);                \
    static const bool invites##Kind = sample::enlist(sample::inviters(), Kind, invite##Kind); \
    static void invite##Kind(sample::Client& client, const std::string& user)
