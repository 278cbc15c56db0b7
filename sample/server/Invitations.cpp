/*
 * Hands both invitation messages to the function enlisted for the room's kind. A kind without one
 * is passed over silently. The map lives inside a function so that INVITE can fill it during
 * static initialization.
 */
#include "sample/server/Invitations.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"

std::map<int, sample::Inviter>& sample::inviters() {
    static std::map<int, Inviter> inviters;
    return inviters;
}

static void invite(sample::Client& client, int kind, const std::string& user) {
    const auto found = sample::inviters().find(kind);
    if (found != sample::inviters().end()) found->second(client, user);
}

ANSWER(MSG_REQUEST_INVITETEAMDUNGEON) { invite(client, request.kind, std::to_string(request.user)); }
ANSWER(MSG_REQUEST_TEAMDUNGEONINVITEPLAYER) { invite(client, request.kind, ""); }
