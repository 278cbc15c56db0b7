// What members give their alliance, and the gift that it is offered every day: each member who haggles makes it cheaper
// for all. alliance["bargain"] is {day, log: [{name, amount}]}, memberOf(client)["bargain"] {day, state, paid}.
#include <random>

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaServices.h"
#include "sample/server/Alliance.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using sample::Text;

namespace {

// ---- the bargain

struct Offer {
    int price;
    const char* gifts;
};
constexpr Offer Offers[] = {{200, "3,0,500;5,112,4;5,17,2;14,0,40"},  {240, "5,183,2;5,113,1;1,0,8000;14,0,60"},
                            {300, "5,184,1;5,18,2;2,0,8000;14,0,60"}, {180, "5,131,4;5,182,4;5,1,3;3,0,300"},
                            {260, "5,702,5;5,722,4;14,0,50;5,17,2"},  {400, "10,0,60;5,203,1;5,184,1;14,0,100"},
                            {220, "5,44,5;5,112,3;5,18,1;3,0,400"}};
// Open must stay 0: a member who has done nothing today has no state, which reads as 0.
enum E_State : u8 { Open = 0, MayBuy = 1, Bought = 2 };
// Caps the hagglers and also divides the discount in haggle(), so a change here alters both.
constexpr u32 MostHagglers = 20;

// Seven offers take turns by the day number, and on a given day all alliances have the same one.
const Offer& offerOf(Server& server) { return Offers[size_t(dayOf(server)) % std::size(Offers)]; }

// today() ties a record to the current day; reading alliance["bargain"] directly could bring up
// the log of an earlier one.
Json::Value& bargainOf(Server& server, Json::Value& alliance) { return today(server, alliance["bargain"]); }
Json::Value& ownBargain(Client& client) { return today(client.server, sample::memberOf(client)["bargain"]); }

u32 hagglersOf(Server& server, Json::Value& alliance) { return bargainOf(server, alliance)["log"].size(); }
// 8 members make 8, and 35 make 20. If 10 have haggled and 8 members remain, the 10 stand, so the
// count can't exceed the most.
u32 mostHagglers(Server& server, Json::Value& alliance) {  // all members, and former ones who have haggled
    return std::max(std::min(alliance["members"].size(), MostHagglers), hagglersOf(server, alliance));
}

// The price isn't stored but worked out from the log, so an entry there is what lowers it. Lucky
// draws can add up to more than the full price, hence the floor of 1.
int priceOf(Server& server, Json::Value& alliance) {
    int price = offerOf(server).price;
    for (const Json::Value& entry : bargainOf(server, alliance)["log"]) price -= entry["amount"].asInt();
    return std::max(price, 1);
}

// All together bring the price down by four fifths, if there are enough of them.
int haggle(Server& server, Json::Value& alliance, const std::string& name) {
    std::mt19937& dice = sample::dice();
    // For a price of 200, fair is 160 / 20 = 8 and the amount 4 + 0..8, which is 8 on average, so
    // twenty hagglers leave about 40. Callers have to check the state and the free places first.
    const int fair = offerOf(server).price * 4 / 5 / int(MostHagglers);
    Json::Value entry;
    entry["name"] = name;
    entry["amount"] = std::max(fair / 2 + int(dice() % u32(fair + 1)), 1);
    bargainOf(server, alliance)["log"].append(entry);
    return entry["amount"].asInt();
}

void tellLog(Client& client, Json::Value& alliance) {
    constexpr Json::ArrayIndex PageSize = 20;
    const Json::Value& log = bargainOf(client.server, alliance)["log"];
    // The test for page 0 lets an empty log through as one empty page, so the client still gets an
    // answer. 20 entries make one page and 21 make two; the page numbers sent begin with 1.
    for (Json::ArrayIndex page = 0; page == 0 || page * PageSize < log.size(); ++page) {
        Filled<MSG_RESP_GUILD_BARGAIN_LIST> told;
        told->page = u8(page + 1);
        told->total = log.size();
        for (Json::ArrayIndex i = page * PageSize; i < log.size() && told->count < PageSize; ++i)
            told->logs({.name = Text{log[i]["name"].asString()}, .num = log[i]["amount"].asInt()});
        client.send(told);
    }
}

}  // namespace

ALLIANCE(bargain) {
    const Json::Value& own = ownBargain(client);
    // The price is that of this moment, while "bought" is what he paid himself, which later
    // hagglers don't change.
    record.bargain = {.state = u8(own["state"].asUInt()),
                      .count = u8(hagglersOf(client.server, alliance)),
                      .most = u8(mostHagglers(client.server, alliance)),
                      .price = u32(priceOf(client.server, alliance)),
                      .fullPrice = u32(offerOf(client.server).price),
                      .bought = own["paid"].asUInt()};
    size_t place = 0;
    for (const sample::Goods& gift : sample::goods(offerOf(client.server).gifts))
        record.bargain.gifts.at(place++) = gift;
}

HOURLY(bargain) {
    std::mt19937 dice = sample::diceOf(alliance, 5);
    for (const auto& [user, member] : sample::folk(server, alliance)) {
        // Asked anew for each member, since a haggle fills a place: of 8 places, the seventh is
        // the last to be taken here.
        if (hagglersOf(server, alliance) + 1 >= mostHagglers(server, alliance))
            return;  // one place is left for players
        Json::Value& own = today(server, (*member)["bargain"]);
        // The chance is one in 24 each time; whoever has haggled today is passed over without a
        // draw.
        if (own["state"].asInt() || dice() % 24) continue;
        own["state"] = MayBuy;
        haggle(server, alliance, (*member)["name"].asString());
    }
}

OPERATION(53) {
    enum E_Request : u32 { Haggle = 1, Buy, Look };
    enum : u8 { Done = 0, TooDear = 1, NotNow = 4 };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    Json::Value& own = ownBargain(client);
    const u32 kind = u32(numbers[0]);
    const auto state = [&] { return u8(own["state"].asUInt()); };
    // Once all places are taken nobody can haggle, and a member who hasn't done so may buy as
    // well.
    const bool isOver = hagglersOf(client.server, *alliance) >= mostHagglers(client.server, *alliance);
    if (kind == Look) {
        sample::tellAlliance(client);
        tellLog(client, *alliance);
    } else if (kind == Haggle) {
        if (state() != Open || isOver)
            return client.send(Filled<MSG_RESP_GUILD_BARGAIN>({.result = NotNow, .state = state()}));
        own["state"] = MayBuy;
        const std::string name = sample::memberOf(client)["name"].asString();
        // haggle() comes first in this line, so the price already includes his own amount.
        const int amount = haggle(client.server, *alliance, name), price = priceOf(client.server, *alliance);
        Filled<MSG_RESP_GUILD_BARGAIN> answer({.state = MayBuy});
        answer->price = u32(price);
        answer->amount = u32(amount);
        client.send(answer);
        sample::announce(client, sample::News_Bargain, [&](sample::AllianceNews& news) {
            news.bargainer = Text{name};
            news.bargained = amount;
        });
    } else if (kind == Buy) {
        const int price = priceOf(client.server, *alliance);
        Filled<MSG_RESP_GUILD_BARGAIN_BUY_GIFT> answer;
        const std::vector<sample::Goods> gifts = sample::goods(offerOf(client.server).gifts);
        const bool mayBuy = state() == MayBuy || (state() == Open && isOver);
        // The order matters: pay() takes the credit, so it is reached only if he may buy and the
        // gifts can be awarded.
        if (!mayBuy || !canAward(client, gifts) || !pay(client, sample::Credit, price, false)) {
            answer->result = TooDear;
            answer->state = state();
            return client.send(answer);
        }
        award(client, gifts);
        own["state"] = Bought;
        own["paid"] = price;
        answer->state = Bought;
        answer->boughtNum = u32(price);
        client.send(answer);
    }
}

// ---- donations

ROLE(donations) {
    if (sample::allianceOf(client))
        role.allianceDonation = today(client.server, sample::memberOf(client)["given"])["shards"].asUInt();
}

ANSWER(MSG_REQUEST_CONSORTIAPRESENT) {
    enum E_Present : u32 { Shards = 1, NameTags = 2 };
    enum : u8 { Thanks = 0, Refused = 1, Tomorrow = 2 };
    const u32 kind = request.kind;
    const int amount = request.amount;
    const auto answer = [&](u8 result) {
        Filled<MSG_RESP_CONSORTIAPRESENT> told({.kind = kind});
        told->result = result;
        client.send(told);
    };
    Json::Value* alliance = sample::allianceOf(client);
    // Zero and negative amounts end here, before they can reach a payment or a stock.
    if (!alliance || amount < 1) return answer(Refused);
    if (kind == Shards) {
        Json::Value& given = today(client.server, sample::memberOf(client)["given"])["shards"];
        // The game has forgotten what he gave today in another alliance, and offers too much.
        const int shards = std::min(amount, sample::table("Corps")->IntAttribute("Shard") - given.asInt());
        if (shards < 1) return answer(Tomorrow);
        // Payment comes before the bookkeeping, so a failed one leaves the day's count and the
        // wealth as they were.
        if (!pay(client, sample::HeroClips, shards, false)) return answer(Refused);
        sample::addTo(given, shards);
        change(client, sample::AllianceWealth, shards);
        sample::donate(client, shards);
        did(client, "alliance.helped");
    } else if (kind == NameTags) {
        // Each tag becomes an eraser in the common stock, which renaming the alliance uses up. No
        // daily limit applies to them.
        if (!sample::takeItem(client, ItemId_NameTag, amount)) return answer(Refused);
        sample::addTo((*alliance)["erasers"], amount);
        sample::announce(client, sample::News_Erasers,
                         [&](sample::AllianceNews& news) { news.eraseStock = (*alliance)["erasers"].asUInt(); });
        answer(Thanks);
    }
}
