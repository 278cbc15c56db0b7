// Hearts: friends send each other one a day, and they turn the dial.
#include <random>

#include "Classes/Net/NetCenter/FriendHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Friends.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using namespace sample;

namespace {

// States of an entry in "received", which is keyed by sender. A missing entry reads as 0 and so is
// neither.
enum E_Received : u8 { Waits = 1, Collected = 2 };
constexpr size_t Slots = 8;

struct Prize {
    u16 item, most;  // the most of the item in one prize
    int chance;      // weight among all prizes
};
// fillDial takes the first Slots rows after a shuffle, so this table needs at least that many.
constexpr Prize Prizes[] = {{7, 5, 20},  {8, 4, 20},  {9, 4, 16},    {10, 4, 14}, {11, 5, 14}, {12, 3, 12},
                            {13, 6, 16}, {34, 3, 18}, {181, 30, 16}, {206, 2, 8}, {14, 2, 6},  {202, 1, 3}};

Row rules() { return table("FLove"); }
int rule(const char* name) { return rules()->IntAttribute(name); }

int hearts(Client& client) { return client.player()["hearts"].asInt(); }

// ---- the dial: [{item, count, chance}]

const Json::Value& fillDial(Client& client) {
    // A copy, because the shuffle works in place and Prizes is constant. Taking rows from its
    // front keeps a prize from filling two slots.
    std::vector<Prize> prizes(std::begin(Prizes), std::end(Prizes));
    std::mt19937& dice = sample::dice();
    std::ranges::shuffle(prizes, dice);
    Json::Value& dial = client.player()["dial"] = Json::arrayValue;
    for (size_t i = 0; i < Slots; ++i) {
        Json::Value slot;
        slot["item"] = prizes[i].item;
        // Gives 1 to most: with most 5, a roll of 13 leaves 3 and the count is 4.
        slot["count"] = 1 + int(dice() % prizes[i].most);
        slot["chance"] = prizes[i].chance;
        dial.append(slot);
    }
    return dial;
}

DialSlot slotEntry(const Json::Value& slot) {
    return {.kind = Dial_Item, .id = u16(slot["item"].asUInt()), .count = u16(slot["count"].asUInt())};
}

void tellDial(Client& client) {
    // Must come before the dial is read: on a new day heartsToday removes the old dial, and the
    // size check below then fills another.
    const Json::Value& today = heartsToday(client.server, client.user);
    const Json::Value& dial = client.player()["dial"].size() == Slots ? client.player()["dial"] : fillDial(client);
    Filled<MSG_RESP_FRDLOVE_DIAL_INFO> told({.refreshes = u16(today["refreshes"].asUInt()),
                                             .points = u8(hearts(client)),
                                             .collected = u8(today["collected"].asUInt())});
    for (const Json::Value& slot : dial) told->slots(slotEntry(slot));
    client.send(told);
}

// Returns the index of a slot. Chances are weights relative to the slots on this dial and need no
// fixed sum: a slot of 16 comes up twice as often as one of 8.
size_t draw(const Json::Value& dial) {
    std::vector<int> chances;
    for (const Json::Value& slot : dial) chances.push_back(slot["chance"].asInt());
    return std::discrete_distribution<size_t>(chances.begin(), chances.end())(sample::dice());
}

// Today's remaining videos for the dial, not below 0: with AdsNum 3 and one video counted, 2 are
// left. Without a row in the table there are none.
int videosLeft(Client& client) {
    constexpr int ForDial = 5;
    const Row ad = findRow(table("AdReward"), ForDial, "ID");
    return std::max((ad ? ad->IntAttribute("AdsNum") : 0) - heartsToday(client.server, client.user)["videos"].asInt(),
                    0);
}

// ---- hearts

void tellHearts(Client& client, FriendLoveOperate operation, const std::vector<std::string>& users, u8 flag) {
    Filled<MSG_RESP_FRIEND_LOVE_OPERATE> told(
        {.operation = operation,
         .points = u8(hearts(client)),
         .collected = u8(heartsToday(client.server, client.user)["collected"].asUInt())});
    // Users are kept as text but sent as numbers; std::stoll throws on text that does not start
    // with one.
    for (const std::string& user : users) told->friends(std::stoll(user));
    told->flag = flag;
    client.send(told);
}

// Returns just the users who got a heart now. A user named twice is skipped the second time,
// because sendHeart has already entered him under "sent".
std::vector<std::string> sendTo(Client& client, const std::vector<std::string>& users) {
    std::vector<std::string> sent;
    for (const std::string& user : users) {
        if (!client.player()["friends"].isMember(user) ||
            heartsToday(client.server, client.user)["sent"].isMember(user))
            continue;
        sendHeart(client.server, client.user, user);
        sent.push_back(user);
    }
    return sent;
}

// A player collects hearts up to the most that can be kept, and the most of a day.
std::vector<std::string> collectFrom(Client& client, const std::vector<std::string>& users) {
    std::vector<std::string> collected;
    // heartsToday goes first, since on a new day it removes entries from "received".
    Json::Value &today = heartsToday(client.server, client.user), &received = client.player()["received"];
    for (const std::string& user : users) {
        // Both limits are read again for each heart because the loop raises the counts. With FLNum
        // 10, 8 collected and 5 waiting, two are taken and three keep Waits for later.
        if (received[user].asInt() != Waits || hearts(client) >= rule("FLMaxNum") ||
            today["collected"].asInt() >= rule("FLNum"))
            continue;
        received[user] = Collected;
        sample::addTo(today["collected"]);
        client.player()["hearts"] = hearts(client) + 1;
        collected.push_back(user);
    }
    return collected;
}

}  // namespace

// Returns the player's record of the day. The first call on a new day also clears collected hearts
// and the dial, so references to those must not be held across it. Hearts that still wait are
// kept.
Json::Value& sample::heartsToday(Server& server, const std::string& user) {
    Json::Value &player = server.player(user), &kept = player["heartsToday"];
    if (kept["day"] == dayOf(server)) return kept;
    // getMemberNames returns a copy, so members can be removed during the loop.
    for (const std::string& other : player["received"].getMemberNames())
        if (player["received"][other].asInt() == Collected) player["received"].removeMember(other);
    player.removeMember("dial");  // a new day's prizes
    return today(server, kept);
}

// Checks neither friendship nor an earlier heart of the same day; sendTo does both before calling.
void sample::sendHeart(Server& server, const std::string& from, const std::string& to) {
    heartsToday(server, from)["sent"][to] = 1;
    // Called only to bring the receiver's record to the current day, which happens even if he is
    // offline.
    heartsToday(server, to);
    server.player(to)["received"][from] = Waits;  // also if yesterday's was collected today
    if (Client* client = server.online(to)) tellStatus(*client, 0, {from});
}

ENTER(hearts) { tellDial(client); }
TICK(hearts) {
    // Called for its change of day: it then removes "dial", which the next line takes as the sign
    // to fill and send a new one. On other ticks nothing is sent.
    heartsToday(client.server, client.user);
    if (!client.player().isMember("dial")) tellDial(client);  // a new day has other prizes
}
ROLE(hearts) { role.loveDialAds = u8(videosLeft(client)); }

ANSWER(MSG_REQUEST_FRIENDLOVEOPERATE) {
    const std::vector<std::string> users = usersIn(request.users());
    // The reply lists the hearts that went out; its flag is 1 if there were none.
    if (request.operation == Love_Send) {
        const auto sent = sendTo(client, users);
        return tellHearts(client, Love_Send, sent, sent.empty());
    }
    // The sender is named in request.user here, not in the list of users.
    if (request.operation == Love_Collect)
        return tellHearts(client, Love_Collect, collectFrom(client, {std::to_string(request.user)}), 0);
    // Sends to the users in the request but collects from the player's whole list of friends. Each
    // part that did something gets its own message, and a last one without names closes the
    // answer.
    const auto sent = sendTo(client, users), collected = collectFrom(client, friendsOf(client.server, client.user));
    if (!sent.empty()) tellHearts(client, Love_Send, sent, 1);
    if (!collected.empty()) tellHearts(client, Love_Collect, collected, 0);
    tellHearts(client, Love_All, {}, !sent.empty());
}

ANSWER(MSG_REQUEST_FRDLOVEDIALINFO) {
    Json::Value& today = heartsToday(client.server, client.user);
    int price = 0, most = 0;
    // "20,3" means a price of 20 and at most 3 refreshes a day. If the second number is missing,
    // most stays 0, which sets no limit.
    sscanf(rules()->Attribute("ReGem"), "%d,%d", &price, &most);
    const int done = today["refreshes"].asInt();
    // pay stands last so that it is not reached without a refresh asked for or one left today.
    if (request.refreshes && (!most || done < most) && pay(client, Credit, price, false)) {
        today["refreshes"] = done + 1;
        fillDial(client);
    }
    tellDial(client);
}

ANSWER(MSG_REQUEST_FRIENDLOVETURNDIAL) {
    enum : u8 { ForVideo = 2, Refused = 1 };
    const bool isForVideo = request.kind == ForVideo;
    // A copy, because videosLeft and heartsToday below can remove the player's dial on a change of
    // day while slot still refers into it.
    const Json::Value dial = client.player()["dial"];
    // The 0 for an incomplete dial is not used as a prize: the size check below refuses first.
    const size_t won = dial.size() == Slots ? draw(dial) : 0;
    const Json::Value& slot = dial[Json::ArrayIndex(won)];
    const bool isPaid = isForVideo ? videosLeft(client) > 0 : hearts(client) >= rule("FLOne");
    // The prize is drawn before this check, so room is needed for that very item and its full
    // count. Nothing has been charged yet.
    if (dial.size() != Slots || !isPaid || roomForItem(client, slot["item"].asInt()) < slot["count"].asInt()) {
        client.send(Filled<MSG_RESP_FRIEND_LOVE_TURN_DIAL>({.result = Refused}));
        return tellDial(client);
    }
    Json::Value& today = heartsToday(client.server, client.user);
    if (isForVideo)
        sample::addTo(today["videos"]);
    else
        client.player()["hearts"] = hearts(client) - rule("FLOne");
    giveItem(client, slot["item"].asInt(), slot["count"].asInt());
    // Built after the charge, so points and adTurns are the new totals: 12 hearts with FLOne 5 are
    // told as 7. The dial keeps its prizes after a win.
    client.send(Filled<MSG_RESP_FRIEND_LOVE_TURN_DIAL>(
        {.won = slotEntry(slot), .slot = u8(won), .points = u8(hearts(client)), .adTurns = u8(videosLeft(client))}));
}
