// The account service. A guest is known by his device; an account elsewhere that he binds opens his city on any other.
#include <random>

#include "sample/server/City.h"
#include "sample/server/Numbers.h"
#include "sample/server/Sessions.h"

using sample::parameter;
using sample::Server;

// Random in tests, too, where the dice are fixed: nobody may guess a key.
std::string sample::newKey(size_t length) {
    // Letters and digits alone, so a key can come back in the address of a request, as bind
    // expects it, without being escaped.
    constexpr std::string_view Signs = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    std::random_device random;
    std::string key;
    while (key.size() < length) key += Signs[random() % Signs.size()];
    return key;
}

Json::Value& Server::account(const std::string& device, std::string* user) {
    // This access already adds the device, so the size taken below includes it. In an older world
    // without lastUser, a fourth way in gives 999 + 4 = 1003, from which addTo counts on.
    Json::Value& id = state["guests"][device];
    if (id.isNull()) {
        Json::Value& last = state["lastUser"];
        const int ways = int(state["guests"].size());  // by which older worlds counted
        if (last.isNull()) last = ways > 1 ? 999 + ways : sample::firstNumber(*this);
        sample::addTo(last);
        id = last.asString();
        // Made together with the player and kept, so later log-ins get the same key.
        state["players"][id.asString()]["key"] = sample::newKey(32);
    }
    if (user) *user = id.asString();
    return state["players"][id.asString()];
}

// Accounts elsewhere stand beside the devices, as "googleplus:" and the key that proves them.
static bool isBound(const Server& server, const std::string& user) {
    const Json::Value& guests = server.state["guests"];
    const std::vector<std::string> ways = guests.getMemberNames();
    // Guests hold both devices and accounts elsewhere, each leading to a user. With "abc" and
    // "googleplus:xyz" both leading to 1001, user 1001 is bound because of the second.
    return std::ranges::any_of(
        ways, [&](const std::string& way) { return way.find(':') != way.npos && guests[way] == user; });
}

// Who tries to change his account on the way to bind it makes such a city, which may then give way.
static bool hasHardlyBegun(const Json::Value& player) {
    // Both must hold: a city that has a name, or whose Base_City has passed level 1, doesn't give
    // way.
    return !player.isMember("name") && sample::highestLevel(player, Base_City) <= 1;
}

static bool hasPaid(const Server& server, const std::string& user) {
    const Json::Value& orders = server.state["store"];
    // An order without an answer yet counts as paid, too, since a missing answer differs from
    // "refused".
    return std::ranges::any_of(
        orders, [&](const Json::Value& order) { return order["user"] == user && order["answer"] != "refused"; });
}

// The form in which the pages under /public/ reply; an errCode of 0 means success.
static std::string answer(const Json::Value& result, int error = 0) {
    Json::Value answer;
    answer["errCode"] = error;
    answer["result"] = result;
    return answer.toStyledString();
}

static std::string logIn(Server& server, const std::string& way) {
    std::string user;
    Json::Value result;
    // This call comes first because it also fills in the user for the lines below. For an unknown
    // way it makes a new account, so a log-in that gets here succeeds.
    result["access_key"] = server.account(way, &user)["key"];
    result["kvoid"] = user;
    result["hasbind"] = isBound(server, user) ? 1 : 0;
    return answer(result);
}

PAGE(accounts, "/public/") { return answer(Json::objectValue); }
PAGE(guestLogin, "/public/guest_user_login_kvo") { return logIn(server, parameter(target, "m_guest")); }
PAGE(googleLogin, "/public/google_plus_login_kvo") {
    return logIn(server, "googleplus:" + parameter(target, "m_google_plus_token"));
}
PAGE(passportLogin, "/public/passport_login") {
    constexpr int NoPassport = 10017;
    const std::string way = "passport:" + parameter(target, "passport");
    // Unlike the other log-ins, an unknown passport opens no account unless the request asks for
    // one. isMember looks without adding the entry, which account would do.
    const bool isKnown = server.state["guests"].isMember(way) || parameter(target, "create") == "1";
    return isKnown ? logIn(server, way) : answer(Json::objectValue, NoPassport);
}

PAGE(bind, "/public/GuestBind3rdByKey") {
    constexpr int NoSuchAccount = 10017, TakenByOther = 10015;
    const std::string key = parameter(target, "access_key"), other = parameter(target, "3rd_access_key");
    const Json::Value& players = std::as_const(server.state)["players"];  // a neighbour must not get an empty key
    const std::vector<std::string> users = players.getMemberNames();
    // A player without a key yields null, which equals no string, so an empty key finds nobody by
    // way of such a record.
    const auto user = std::ranges::find_if(users, [&](auto& id) { return players[id]["key"] == key; });
    if (user == users.end() || other.empty()) return answer(Json::objectValue, NoSuchAccount);
    // The name must be built as the log-ins build it: type "googleplus" and key "xyz" give
    // "googleplus:xyz". The access adds a missing entry, so the check for an unknown user or an
    // empty key has to come before it.
    Json::Value& owner = server.state["guests"][parameter(target, "s_type") + ':' + other];
    // A free account is bound, and binding one's own again succeeds. One that leads to another
    // city is refused if that city has paid or is past its beginnings. Otherwise the account just
    // leads elsewhere from now on; the other city's record isn't deleted here.
    if (!owner.isNull() && owner != *user &&
        (hasPaid(server, owner.asString()) || !hasHardlyBegun(server.player(owner.asString()))))
        return answer(Json::objectValue, TakenByOther);
    owner = *user;
    Json::Value result;
    result["return"] = 1;
    return answer(result);
}

PAGE(isBound, "/public/CheckHasBind") {
    Json::Value result;
    // The m_id is looked up as a user's number, the one that a log-in tells as kvoid.
    result["return"] = isBound(server, parameter(target, "m_id")) ? 1 : 0;
    return answer(result);
}

// This page and the three after it are fixed text and read neither the request nor the state. What
// they promise must be changed by hand when the server changes.
PAGE(policies, "/policies") {
    return "<!doctype html><meta charset=utf-8><title>Lantern Vale</title><h1>What is kept of you</h1>"
           "<p>Your city, your name and your letters lie on the game server; it runs on this machine.</p>"
           "<p>If you agreed to notes on how the game is played, they stand in the file <code>tracking.log</code> "
           "beside "
           "your settings, and nobody fetches them.</p>";
}

PAGE(score, "/score") {
    return "<!doctype html><meta charset=utf-8><title>Lantern Vale</title><h1>Thank you!</h1>"
           "<p>Nobody counts stars in this Vale: it runs on your machine alone.</p>";
}

PAGE(community, "/community") {
    return "<!doctype html><meta charset=utf-8><title>Lantern Vale</title><h1>The people of the Vale</h1>"
           "<p>They meet in the game, in its chat and its alliances. Is it closed just now? Then they sleep, too.</p>";
}

PAGE(help, "/help") {
    return "<!doctype html><meta charset=utf-8><title>Lantern Vale</title><h1>Something is wrong?</h1>"
           "<p>This Vale runs on your machine alone. The files README.md and CONTRIBUTING.md tell how to mend it.</p>";
}
