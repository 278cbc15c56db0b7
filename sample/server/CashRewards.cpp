// Gifts for what players do outside the game. The server believes the client; each gift is given once.
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;

// player["cashRewards"]: the client's own record, {low, high}: a bit for each deed that was done, and half a word above
// that bit another one for its claimed gift.
static Json::Value& bitsOf(Client& client, int kind) {
    // Kinds 0 to 15 share one word, and kinds from 16 on the other. Both words go to the client
    // whole, so their layout must stay as the client reads it.
    return client.player()["cashRewards"][kind < 16 ? "low" : "high"];
}

ROLE(cashRewards) {
    role.cashReward = bitsOf(client, 0).asUInt();
    role.cashRewardValue = bitsOf(client, 16).asUInt();
}

static sample::Row rewardOf(int kind) {
    return sample::findRow(sample::table("CashReward")->FirstChildElement(), kind, "ID");
}

// ---- videos, which are watched again and again, so many times a day

enum E_Video { Film = 13, ForCredit = 100 };

static Json::Value& watched(Client& client, E_Video video) {
    return today(client)[video == Film ? "films" : "creditVideos"];
}
static int videosLeft(Client& client, E_Video video) {
    constexpr int OfCredit = 7;
    const int aDay = video == Film
                         ? sample::number(rewardOf(Film), "Num")
                         : sample::number(sample::findRow(sample::table("AdReward"), OfCredit, "ID"), "AdsNum");
    return std::max(aDay - watched(client, video).asInt(), 0);
}

ROLE(videos) {
    role.watchVideo = u8(videosLeft(client, Film));
    role.adsCreditState = u8(videosLeft(client, ForCredit));
}

static void rewardVideo(Client& client, E_Video video) {
    constexpr int Least = 30, Most = 100;  // as the offer says
    // The remainder needs the + 1 for 100 to be reached as well: 71 amounts from 30 to 100.
    int credit =
        video == Film ? rewardOf(Film)->IntAttribute("Cash") : Least + int(sample::dice()() % (Most - Least + 1));
    // With no videos left the credit becomes 0. Nothing is counted then, but the client still gets
    // its answer.
    if (!videosLeft(client, video)) credit = 0;
    if (credit) sample::addTo(watched(client, video));
    change(client, sample::Credit, credit);
    client.send(Filled<MSG_RESP_GAINCASHAWARD>({.first = bitsOf(client, 0).asUInt(),
                                                .amount = u16(credit),
                                                .left = u8(videosLeft(client, video)),
                                                .kind = u8(video),
                                                .second = bitsOf(client, 16).asUInt()}));
}

// ---- telling friends of the game, which a letter rewards

constexpr int Sharing = 11;

static void tellShare(Client& client) {
    const bool isDone = bitsOf(client, Sharing).asUInt() >> Sharing & 1;
    Filled<MSG_RESP_SHAREINFOSTATUS> told({.isOffered = !isDone});
    told->text("My lamp burns in the Lantern Vale. Come and light yours beside it!");
    client.send(told);
}

ENTER(share) { tellShare(client); }

static void thankForFriends(Client& client) {
    Json::Value& bits = bitsOf(client, Sharing);
    // Sets bit 11 for the deed and bit 27 for its gift at once. The letter is the gift, so a later
    // claim finds it taken and pays nothing, and a repeated report ends at the next line.
    const u32 before = bits.asUInt(), thanked = before | 0x10001u << Sharing;
    if (before == thanked) return;
    bits = thanked;
    send(client.server, client.user,
         {.title = "Good company", .body = "Thank you for telling them of us!", .goods = "5,280,1"});
    tellShare(client);
}

ANSWER(MSG_REQUEST_GAINCASHAWARD) {
    const bool claims = request.claims;
    const int kind = request.kind;
    // Videos leave here, before the bits are touched: they are limited by the day and not given
    // once.
    if (kind == Film || kind == ForCredit) return rewardVideo(client, E_Video(kind));
    // The request goes on after this. The bits are read below, when both are already set.
    if (kind == Sharing && !claims) thankForFriends(client);
    sample::Row reward = rewardOf(kind);
    if (!reward) return;
    Json::Value& bits = bitsOf(client, kind);
    // Kind 18 lies in the high word, with bit 2 for the deed and bit 18 for the gift.
    const u32 done = 1u << kind % 16, claimed = done << 16, before = bits.asUInt();
    // A gift takes two requests: one reports the deed, a later one claims it. A claim without a
    // report, or a second claim, changes no bit and pays nothing, but is answered with both words
    // all the same.
    const bool isGiven = claims && before & done && !(before & claimed);
    bits = before | (isGiven ? claimed : claims ? 0 : done);
    if (isGiven) change(client, sample::Credit, reward->IntAttribute("Cash"));
    client.send(Filled<MSG_RESP_GAINCASHAWARD>(
        {.first = bitsOf(client, 0).asUInt(), .kind = u8(kind), .second = bitsOf(client, 16).asUInt()}));
}
