// Gifts left in a chat: the first who open one get a share. Neighbours leave gifts and open them, too.
// state["gifts"][id] is {user, channel, left, kind, time, shares: {user: amount}, alliance: the only one it is for}.
#include <random>

#include "Classes/Net/NetCenter/ChatHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Days.h"
#include "sample/server/Goods.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using namespace sample;

namespace {

// At most ten users open one gift. draw() divides what is left by the places that remain of these.
constexpr int Shares = 10;

void wrap(Server& server, i64 id, const std::string& user, E_Chat channel, const Goods& content) {
    constexpr Json::ArrayIndex Kept = 100;
    Json::Value& gifts = server.state["gifts"];
    // Names come sorted as text. The ids begin with the clock's digits, in seconds or
    // milliseconds, so the first name is as a rule the oldest gift. It goes before the new one
    // comes, which keeps the list at 100.
    if (gifts.size() >= Kept) gifts.removeMember(gifts.getMemberNames().front());
    Json::Value& gift = gifts[std::to_string(id)];
    gift["user"] = user;
    gift["channel"] = channel;
    gift["left"] = content.amount;
    gift["kind"] = content.kind;
    gift["time"] = Json::Int64(server.now());
}

void leaveForAll(Server& server, const std::string& user, E_Chat channel, const Goods& content) {
    // The id starts as the clock in seconds and moves on while it is taken, so a second gift in
    // the same second gets the next number.
    i64 id = server.now();  // the message has 32 bits for the id
    while (server.state["gifts"].isMember(std::to_string(id))) ++id;
    wrap(server, id, user, channel, content);
    say(server, channel, user, "", ChatLine_SnatchGift, u32(id));
}

// A small gift can run out before it has ten takers, so both the places and the amount are tested.
bool isOpen(const Json::Value& gift) { return int(gift["shares"].size()) < Shares && gift["left"].asInt() > 0; }

// Shares are drawn, but nobody gets nothing.
int draw(Json::Value& gift, const std::string& user) {
    // Call this only for a gift that isOpen() accepts: with ten shares gone, places would be 0 and
    // the division below would fail.
    const int left = gift["left"].asInt(), places = Shares - int(gift["shares"].size());
    std::mt19937 dice(u32(gift["time"].asInt64()) * Shares + u32(places));
    // With 100 left for 10 places a share is 1 to 19, just under twice the average, so something
    // remains for the others. With 3 left for 10 places the bound would fall below 1 and is raised
    // to it: three users get 1 each and the gift is closed.
    const int most = std::max(1, std::min(2 * left / places - 1, left - places + 1));
    // Whoever takes the last place gets the whole rest, so nothing stays behind in a gift with ten
    // takers.
    const int share = places == 1 ? left : 1 + int(dice() % u32(most));
    gift["shares"][user] = share;
    gift["left"] = left - share;
    return share;
}

std::vector<std::string> readers(Server& server, const Json::Value& gift) {
    if (gift["channel"].asInt() != sample::Chat_Alliance) return neighbours(server);
    std::vector<std::string> members;
    // If the alliance is gone, the list stays empty and nobody else takes a share.
    if (Json::Value* alliance = findAlliance(server, gift["alliance"].asInt()))
        for (const auto& [user, member] : folk(server, *alliance)) members.push_back(user);
    return members;
}

// Neighbours and members take their shares one after the other, so that players have time enough.
void othersTake(Server& server, Json::Value& gift) {
    constexpr i64 Pace = 8;
    // With no share taken the first falls due after 8 seconds, with three taken the next after 32.
    // Players' shares count too, so a gift that players open quickly keeps the others waiting
    // longer.
    if (!isOpen(gift) || (server.now() - gift["time"].asInt64()) / Pace <= i64(gift["shares"].size())) return;
    std::vector<std::string> users = readers(server, gift);
    std::erase_if(users, [&](const std::string& user) {
        return user == gift["user"].asString() || gift["shares"].isMember(user);
    });
    // The giver and those who have a share are out. If nobody remains, the remainder below would
    // be by zero.
    if (users.empty()) return;
    std::mt19937 dice(u32(server.now()));
    draw(gift, users[dice() % users.size()]);
}

void neighbourLeaves(Server& server) {
    constexpr int First = 150, Pause = 600;
    Json::Value& next = server.state["nextGift"];
    // The first gift comes 150 seconds after the first tick. The time is kept in the state, so it
    // goes on from there with a saved world.
    if (next.isNull()) next = Json::Int64(server.now() + First);
    if (server.now() < next.asInt64()) return;
    std::mt19937 dice(u32(server.now()));
    // The next gift comes 600 to 1199 seconds later.
    next = Json::Int64(server.now() + Pause + int(dice() % Pause));
    std::vector<Goods> contents;
    for (Row gift : table("SnatchGiftbag")) contents.push_back(goods(gift->Attribute("Consume")).at(0));
    const std::vector<std::string> users = neighbours(server);
    leaveForAll(server, users[dice() % users.size()], sample::Chat_World, contents[dice() % contents.size()]);
}

// Number of gifts that the player has taken today
Json::Value& taken(Client& client) { return today(client, "snatched")["count"]; }

}  // namespace

void sample::leaveGift(Client& client, E_Chat channel) {
    const std::vector<Goods> price = goods(table("SnatchGiftbag")->FirstChildElement()->Attribute("Consume"));
    Json::Value* alliance = allianceOf(client);
    // take() stands last, so the price is paid only when there is a gift to leave and, in the
    // alliance's channel, an alliance to leave it to.
    if (price.empty() || (channel == Chat_Alliance && !alliance) || !take(client, price)) return;
    if (channel != Chat_Alliance) return leaveForAll(client.server, client.user, channel, price[0]);
    // An alliance's line has no value for the id, so the gift is numbered by the line's time. The
    // same number goes to sayToAlliance() below, and the two must stay equal for the line to find
    // its gift.
    const i64 id = nowInMilliseconds(client.server);
    wrap(client.server, id, client.user, channel, price[0]);
    client.server.state["gifts"][std::to_string(id)]["alliance"] = (*alliance)["id"];
    sayToAlliance(client.server, *alliance, client.user, "", ChatLine_SnatchGift, id);
}

std::string sample::giftMark(Client& client, i64 id) {
    // The constant view matters: a line may outlive its gift, and asking must not create an empty
    // one. A missing gift has nothing left, so it reads as closed.
    const Json::Value& gift = std::as_const(client.server.state)["gifts"][std::to_string(id)];
    return isOpen(gift) && !gift["shares"].isMember(client.user) ? "" : "\1";
}

ROLE(chatGifts) { role.dailyGiftSnatches = u8(taken(client).asUInt()); }

TICK(chatGifts) {
    neighbourLeaves(client.server);
    // Each gift gives away at most one share per tick here, even if several are due.
    for (Json::Value& gift : client.server.state["gifts"]) othersTake(client.server, gift);
}

ANSWER(MSG_REQUEST_SNATCHGIFTBAG) {
    Json::Value& gifts = client.server.state["gifts"];
    const std::string id = std::to_string(request.id);
    if (!gifts.isMember(id)) return;
    Json::Value &gift = gifts[id], &today = taken(client);
    const Json::Value* own = allianceOf(client);
    const bool isForHim = !gift.isMember("alliance") || (own && (*own)["id"] == gift["alliance"]);
    // The game can ask just to look: without confirmed, or when a share can't be had, nothing is
    // taken and the answer below still shows the gift as it stands.
    if (request.confirmed && isForHim && isOpen(gift) && !gift["shares"].isMember(client.user) &&
        today.asInt() < table("SnatchGiftbag")->IntAttribute("RobNum")) {
        // today refers to the stored count, so the number told below already includes this share.
        sample::addTo(today);
        give(client, Goods{gift["kind"].asInt(), 0, draw(gift, client.user)});
    }
    const std::string sender = gift["user"].asString();
    Filled<MSG_RESP_SNATCH_GIFT_BAG_INFO> result({.sender = std::stoll(sender), .id = std::stoll(id)});
    result->name(nameOf(client.server, sender));
    result->avatar = headOf(client.server, sender);
    result->channel = u8(gift["channel"].asUInt());
    result->takenToday = u8(today.asUInt());
    result->isTaken = gift["shares"].isMember(client.user);
    for (const std::string& user : gift["shares"].getMemberNames())
        result->shares({.user = std::stoll(user),
                        .name = Text{nameOf(client.server, user)},
                        .amount = gift["shares"][user].asUInt()});
    client.send(result);
}
