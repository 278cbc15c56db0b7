#include "sample/server/Invitations.h"

std::map<int, sample::Inviter>& sample::inviters() {
    static std::map<int, Inviter> inviters;
    return inviters;
}

static void invite(sample::Client& client, int kind, const std::string& user) {
    const auto found = sample::inviters().find(kind);
    if (found != sample::inviters().end()) found->second(client, user);
}

ANSWER(2634) { invite(client, request.get<u16>(62), std::to_string(request.get<i64>(16))); }
ANSWER(2614) { invite(client, request.get<u16>(54), ""); }
