// The smith's chests: each opens with its own keys, and by itself now and then.
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Equipment.h"
#include "sample/server/Items.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Relics.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// Opens the silver and the gold chest for a key, a free turn or a video, sells the keys, and tells
// the player what is left. An opening is paid for in payFor before prizes are drawn; a purchase of
// keys is checked against the day's limit and the room for them. Both work on the counters that
// stateOf hands out, which it sets back on a new day, so reach them through it. The chest numbers
// find the row in DrawSetting and go out in messages, so they can't be changed here alone.
enum E_Chest : u8 { Silver = 7, Gold = 8 };
// The numbers arrive in the request and must stay in one unbroken row, since the check for known
// ones only compares with the first and the last.
enum E_Payment : u8 { SilverFree = 1, SilverKeys, GoldFree, GoldKeys, ForVideo };
// The keys count for each chest separately; videos open the gold chest only.
constexpr int KeysADay = 100, VideosADay = 1;

// The price is for one key, in Credit; wait is in seconds, and key is the item that opens the
// chest.
struct Terms {
    int price, freeADay, wait, key;
};
// The row and both texts must exist. The first number of each text is skipped: "1,5,600" would
// mean five free openings a day, 600 seconds apart. Numbers missing at the end stay 0.
Terms termsOf(E_Chest chest) {
    Row row = sample::findRow(sample::table("DrawSetting"), chest, "Type");
    Terms terms{row->IntAttribute("Value"), 0, 0, 0};
    int unused = 0;
    sscanf(row->Attribute("ExtractType"), "%d,%d,%d", &unused, &terms.freeADay, &terms.wait);
    sscanf(row->Attribute("itemtype"), "%d,%d", &unused, &terms.key);
    return terms;
}

// A chest's {free: when it opens without a key again, today: how often it did, bought: keys, videos}; the last three
// are the day's.
Json::Value& stateOf(Client& client, E_Chest chest) {
    Json::Value& state = client.player()["chests"][chest == Gold ? "gold" : "silver"];
    // "free" is left alone, so a wait that has begun runs on past the change of day.
    if (hasNewDay(client.server, state)) state["today"] = state["bought"] = state["videos"] = 0;
    return state;
}
// Gold has no daily count and is held back by its wait alone. For silver, five a day with two used
// leaves three.
int freeLeft(Client& client, E_Chest chest) {
    return chest == Gold ? 1 : std::max(termsOf(chest).freeADay - stateOf(client, chest)["today"].asInt(), 0);
}
// A chest never opened has no time yet, which reads as 0, so it is free at once.
int secondsUntilFree(Client& client, E_Chest chest) {
    return int(std::max<i64>(stateOf(client, chest)["free"].asInt64() - client.server.now(), 0));
}
int keysLeft(Client& client, E_Chest chest) { return KeysADay - stateOf(client, chest)["bought"].asInt(); }
int videosLeft(Client& client) { return VideosADay - stateOf(client, Gold)["videos"].asInt(); }

// A template, because two different messages carry the same list of chests.
template <class Told>
void tellBoth(Client& client, Told told) {
    for (E_Chest chest : {Silver, Gold})
        told->lotteries({.kind = chest,
                         .buyLeft = u16(keysLeft(client, chest)),
                         .freeNum = u8(freeLeft(client, chest)),
                         .freeWaitSec = secondsUntilFree(client, chest)});
    client.send(told);
}

// Says whether the opening is paid for, and takes the payment in the same step, so it must be the
// last condition asked. Only keys can pay for more than one opening.
bool payFor(Client& client, E_Chest chest, E_Payment payment, int count) {
    Json::Value& state = stateOf(client, chest);
    const Terms terms = termsOf(chest);
    if (payment == SilverKeys || payment == GoldKeys) return sample::takeItem(client, terms.key, count);
    if (count != 1) return false;
    Json::Value& used = state[payment == ForVideo ? "videos" : "today"];
    if (payment == ForVideo ? used.asInt() >= VideosADay : secondsUntilFree(client, chest) || !freeLeft(client, chest))
        return false;
    sample::addTo(used);
    // A video doesn't start the wait, so it leaves the free opening as it was.
    if (payment != ForVideo) state["free"] = Json::Int64(client.server.now() + terms.wait);
    return true;
}

}  // namespace

ENTER(keys) { tellBoth(client, Filled<MSG_RESP_DRAWLOTTERY_INFO>()); }

ROLE(chests) { role.at771 = u8(videosLeft(client)); }

ANSWER(MSG_REQUEST_SYNCDRAWLOTTERYINFO) {
    constexpr i32 Relics = 2;
    if (request.mode == Relics) return sample::tellRelicDraws(client);
    tellBoth(client, Filled<MSG_RESP_SYNC_DRAWLOTTERY_INFO>({.mode = 1}));
}

ANSWER(MSG_REQUEST_CREATEEQUIPMENT) {
    const auto payment = E_Payment(request.kind);
    const int count = request.count;
    // An unknown payment lands on Gold here, but isKnown turns it away before anything is taken.
    const E_Chest chest = payment == SilverFree || payment == SilverKeys ? Silver : Gold;
    Filled<MSG_RESP_CREATE_EQUIPMENT> answer({.drawType = payment, .result = 1});
    const bool isKnown = payment >= SilverFree && payment <= ForVideo && (count == 1 || count == 10);
    // The room is checked before payFor, or keys would be gone for prizes that don't fit. Until
    // the end the answer says 1, refused.
    if (!isKnown || sample::equipmentRoom(client) < count || !payFor(client, chest, payment, count))
        return client.send(answer);
    // Read at the first opening and kept while the server runs.
    static const std::vector<sample::Prize> silver = sample::prizesOf("SilverEquip"),
                                            gold = sample::prizesOf("GoldEquip");
    for (int i = 0; i < count; ++i) {
        const sample::Goods& prize = sample::draw(chest == Gold ? gold : silver).goods;
        award(client, {prize});
        answer->rewards(prize);
    }
    constexpr int SilverFame = 1, GoldFame = 3;
    // Ten gold chests bring 30, ten silver ones 10.
    change(client, Reputation, count * (chest == Gold ? GoldFame : SilverFame));
    answer->result = 0;
    // Filled in after payFor, so that the numbers include this opening.
    answer->freeNum = u8(freeLeft(client, chest));
    answer->adLeft = u8(videosLeft(client));
    answer->freeWaitSec = secondsUntilFree(client, chest);
    client.send(answer);
    did(client, "equipment.drawn", count);
}

ANSWER(MSG_REQUEST_BUYDRAWNUM) {
    const int count = request.reels;
    const u8 kind = request.lottery;
    if (kind != Silver && kind != Gold) return;
    const auto chest = E_Chest(kind);
    const Terms terms = termsOf(chest);
    Filled<MSG_RESP_BUY_DRAW_NUM> answer({.result = 1, .kind = kind});
    // Bounds the count to 1 to 100 before it is multiplied by the price, and makes sure that the
    // keys fit before they are paid for.
    const bool isOffered =
        count > 0 && count <= keysLeft(client, chest) && count <= sample::roomForItem(client, terms.key);
    if (isOffered && pay(client, Credit, terms.price * count, false)) {
        sample::giveItem(client, terms.key, count);
        Json::Value& bought = stateOf(client, chest)["bought"];
        sample::addTo(bought, count);
        answer->result = 0;
    }
    // Sent after a refusal, too: with 30 keys bought today it says 70.
    answer->buyLeft = u16(keysLeft(client, chest));
    client.send(answer);
}
