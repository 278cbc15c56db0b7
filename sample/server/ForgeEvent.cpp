// The great forge: nine places for weapons, and buyers whose prices change every few minutes. Forge.xml has the rest.
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goals.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Text;

namespace {

// Runs an event in which a player turns patterns into weapons, sells them for currency and spends
// that in a shop. The handlers build a Forge over the player's record; its constructor first
// settles a run that has ended and begins the next. A handler then calls a method that checks the
// request, changes the record and returns a result, and a tell method or the handler itself writes
// the record into a message. Prices and tasks have no timer of their own: whoever reads them
// renews them first if their end has passed. What a player earns by selling also places him in the
// ranking.
constexpr int Event = 174, Places = 9, Weapons = 6, Ranking = 29;
constexpr i64 Hour = 3600, PricesLast = 180, TasksLast = 900;
// The values are compared with the "Type" of the sections in the Forge table, so their order here
// has to follow the table.
enum E_Section { Settings = 1, Gifts, Shop, Tasks, Ranks, Kinds, Prices };
// Done is 0, so "if (!result)" means success throughout. PricesChanged and SoldOut share the 4:
// the first answers a sale, the second a purchase, and the message sent tells which one is meant.
enum E_Result : u8 { Done, Over = 2, TooLittle, PricesChanged, SoldOut = 4, MailboxFull };
enum E_Goods { Pattern = 29, Bell, Hammer };
const char* const TaskList = "forgeTasks";

Row section(E_Section type) { return sample::findRow(sample::table("Forge"), type, "Type"); }
Row setting() { return section(Settings)->FirstChildElement(); }
std::string keyOf(int number) { return std::to_string(number); }

// A neighbour's earnings until now: the stronger he is, the more. The event begins with the hour.
i32 earnedBy(int neighbour, i64 secondsLeft) { return i32(neighbour * 22 * (Hour - secondsLeft) / Hour); }

std::vector<sample::Ranked> ranked(sample::Server& server, i64 run, i64 secondsLeft) {
    return sample::ranked(server, [=](const sample::Contender& one) {
        // Neighbour 50 with 1800 seconds left has 50 * 22 * 1800 / 3600 = 550, and 1100 with none
        // left. That's why payRank asks with 0 seconds: it wants the neighbours' final earnings.
        if (one.neighbour) return sample::Score{earnedBy(one.neighbour, secondsLeft)};
        // Read through as_const, because the plain operator[] would add an empty "forge" to a
        // player who has none, and hasBegun would then take him for a participant.
        return sample::Score{sample::recordOf(std::as_const(one.player)["forge"], run)["earned"].asInt()};
    });
}

// player["forge"]: {season, currency, earned, bells, hammers, patterns: [], held: [], places: [{weapon, end}],
//                   bought: {}, gifts: {}, prices: [], offers: [[{user, price}]], pricesEnd, wasCalled, tasks: [],
//                   tasksEnd, done}
struct Forge {
    explicit Forge(Client& client) : client(client), state(client.player()["forge"]) {
        const i64 run = sample::runOfActivity(client.server, Event);
        // The record fits if it belongs to the present run and has been filled. Otherwise payRank
        // comes before begin, as it needs the season and the earnings that the record still holds
        // from the last run.
        if (state["season"].asInt64() == run && state.isMember("places")) return;
        payRank();
        begin(run);
    }

    void begin(i64 run) {
        sample::beginRecord(state, run, {"earned"});
        state["bells"] = setting()->IntAttribute("Tokens");
        state["hammers"] = setting()->IntAttribute("Hammers");
        // These lists are filled by appending and read by position, so they must be empty when
        // begin gets here. Older entries would stay in front and be taken for the new ones.
        for (int count : sample::numbersOf(setting(), "Begin")) state["patterns"].append(count);
        for (int i = 0; i < Weapons; ++i) state["held"].append(0);
        // An empty object is a free place. Collecting a weapon puts the place back into this form.
        for (int i = 0; i < Places; ++i) state["places"].append(Json::objectValue);
    }

    // Sends the rewards for the player's place in the last run by letter.
    void payRank() {
        // Who earned nothing gets no letter. This also covers a player whose record has just been
        // made, where "earned" reads as 0.
        if (state["earned"].asInt() < 1) return;
        const auto all = ranked(client.server, state["season"].asInt64(), 0);
        const auto own = std::ranges::find(all, std::stoll(client.user), &sample::Ranked::user);
        const int place = int(own - all.begin()) + 1;
        Row band = nullptr;
        // The last band that begins at or before the place wins, so the rows must rise by P1. With
        // bands from 1, 4 and 11, place 7 gets the one from 4. A band from 1 has to exist, as its
        // reward is read below without a check.
        for (Row row : section(Ranks))
            if (row->IntAttribute("P1") <= place) band = row;
        send(client.server, client.user,
             {.title = "The fire is out",
              .body = "Among all who forged you came in as number %s.",
              .goods = band->Attribute("Reward"),
              .words = {std::to_string(place)}});
    }

    int get(const char* what) const { return state[what].asInt(); }
    void add(const char* what, int by) { state[what] = get(what) + by; }
    // Weapons count from 1 and the lists from 0. The index is unsigned, so a weapon of 0 would
    // become a huge one; callers check the range first. Places, below, count from 0 as they are.
    Json::Value& patterns(int weapon) { return state["patterns"][Json::ArrayIndex(weapon - 1)]; }
    Json::Value& held(int weapon) { return state["held"][Json::ArrayIndex(weapon - 1)]; }
    Json::Value& place(int number) { return state["places"][Json::ArrayIndex(number)]; }
    bool isOver() const { return sample::isOver(client, Event); }

    // Never below 0. A free place gives 0 as well, so 0 alone doesn't mean that a weapon is ready;
    // hasFinished asks for the weapon too.
    u32 secondsOf(int number) { return u32(std::max<i64>(place(number)["end"].asInt64() - client.server.now(), 0)); }

    // ---- prices

    void drawPrices() {
        // Both lists start empty and gain one entry for each row of the table, so weapon n finds
        // its price and its offers at n - 1 in either.
        state["prices"] = state["offers"] = Json::arrayValue;
        const std::vector<std::string> neighbours = sample::neighbours(client.server);
        for (Row row : section(Prices)) {
            std::vector<std::vector<int>> ranges;
            for (Row range : row) ranges.push_back(sample::numbersOf(range, "PriceRange"));
            const auto& range = ranges[size_t(sample::ticket(double(ranges.size())))];
            // First one of the row's ranges is drawn, then a price within it. The + 1 lets the
            // upper end be drawn too: a range of 30 to 50 has 21 prices.
            const int price = range[0] + int(sample::ticket(range[1] - range[0] + 1));
            state["prices"].append(price);
            Json::Value offers(Json::arrayValue);
            // Takes every ninth neighbour from a drawn start, for example 3, 12, 21 and so on, so
            // the buyers differ from weapon to weapon.
            for (size_t i = size_t(sample::ticket(8)); i < neighbours.size(); i += 9) {
                Json::Value offer;
                offer["user"] = neighbours[i];
                // Buyers pay between 80 and 124 percent: with a price of 50 and a draw of 30 it's
                // 50 * 110 / 100 = 55. At least 1, because a price of 0 means that the buyer
                // doesn't want the weapon.
                offer["price"] = std::max(price * (80 + int(sample::ticket(45))) / 100, 1);
                offers.append(offer);
            }
            state["offers"].append(offers);
        }
        state["pricesEnd"] = Json::Int64(client.server.now() + PricesLast);
    }
    void renewPrices() {
        // A new record has no end, which reads as 0, so the first reader draws the first prices.
        if (state["pricesEnd"].asInt64() <= client.server.now()) drawPrices();
    }
    int priceOf(int weapon) {
        renewPrices();
        return state["prices"][Json::ArrayIndex(weapon - 1)].asInt();
    }
    const Json::Value& offersFor(int weapon) {
        renewPrices();
        return state["offers"][Json::ArrayIndex(weapon - 1)];
    }
    int priceOf(int weapon, const std::string& buyer) {  // 0: this buyer doesn't want the weapon
        // The player's own number stands for the plain price. The price message sends it the same
        // way, with him as the smith, apart from the neighbours' offers.
        if (buyer == client.user) return priceOf(weapon);
        for (const Json::Value& offer : offersFor(weapon))
            if (offer["user"].asString() == buyer) return offer["price"].asInt();
        return 0;
    }

    // ---- tasks

    static sample::Task taskOf(Row row) {
        return {TaskList, row->Attribute("TaskID"), row->Attribute("Count"), row->IntAttribute("Num")};
    }
    static Row taskRow(int id) {
        for (Row group : section(Tasks))
            if (Row row = sample::findRow(group, id, "TaskID")) return row;
        return nullptr;
    }

    // All tasks begin anew together, drawn from a longer list. Those that were done pay, if nobody has claimed it.
    void renewTasks() {
        if (state["tasksEnd"].asInt64() > client.server.now()) return;
        // Set before the rewards are paid: should paying lead back into this method, it returns at
        // once and doesn't draw a second list.
        state["tasksEnd"] = Json::Int64(client.server.now() + TasksLast);
        // Walks over a copy, so the loop doesn't depend on what happens to the record while
        // rewards are given.
        for (const Json::Value& id : Json::Value(state["tasks"]))
            if (Row row = taskRow(id.asInt()))
                sample::claim(client, taskOf(row), sample::goods(row->Attribute("TaskReward")));
        std::vector<int> ids;
        for (Row group : section(Tasks))
            for (Row row : group) ids.push_back(row->IntAttribute("TaskID"));
        // Shuffling and cutting choose the tasks; sorting afterwards brings those chosen back into
        // the order of their numbers.
        std::ranges::shuffle(ids, sample::dice());
        ids.resize(std::min(ids.size(), size_t(setting()->IntAttribute("TaskLimit"))));
        std::ranges::sort(ids);
        state["tasks"] = Json::arrayValue;
        for (int id : ids) state["tasks"].append(id);
        state["done"] = 0;
        // The list's progress starts again last, since the claims above are judged by the old
        // progress.
        sample::begin(client, TaskList);
    }

    // The table may lack a task that was drawn before it changed.
    bool hasTask() {
        renewTasks();
        return std::ranges::any_of(state["tasks"], [&](const Json::Value& id) {
            Row row = taskRow(id.asInt());
            return row && reached(client, taskOf(row)).isClaimable();
        });
    }

    void claim(int id) {
        renewTasks();
        Json::Value left(Json::arrayValue);
        for (const Json::Value& one : state["tasks"]) {
            // A task leaves the list if it's the one asked for, still stands in the table and its
            // claim succeeds. In other cases it's kept, so a claim that comes too early loses
            // nothing.
            Row row = one.asInt() == id ? taskRow(id) : nullptr;
            if (!row || !sample::claim(client, taskOf(row), sample::goods(row->Attribute("TaskReward"))))
                left.append(one);
            else
                add("done", 1);
        }
        state["tasks"] = left;
    }

    // ---- messages

    bool hasFinished() {
        for (int i = 0; i < Places; ++i)
            if (place(i)["weapon"].asInt() && !secondsOf(i)) return true;
        return false;
    }
    ForgeWeaponBuilding buildingEntry(int number) {
        return {.seconds = secondsOf(number), .weapon = u8(place(number)["weapon"].asUInt())};
    }
    ForgeMaterials materials() {
        ForgeMaterials all{};
        for (int weapon = 1; weapon <= Weapons; ++weapon) all.counts[weapon - 1] = u16(patterns(weapon).asUInt());
        return all;
    }

    void tell() {
        renewTasks();  // which may pay
        Filled<MSG_RESP_AC_FORGE_INFO> told({.seconds = sample::secondsOfActivity(client, Event),
                                             .owner = std::stoll(client.user),
                                             .currency = u32(get("currency")),
                                             .tokens = u16(get("bells")),
                                             .hammers = u16(get("hammers")),
                                             .materials = materials(),
                                             .activity = Event,
                                             .state = isOver(),
                                             .isSeen = !hasFinished()});
        told->hasTask = hasTask();
        for (int i = 0; i < Places; ++i) told->places[size_t(i)] = buildingEntry(i);
        // at() throws if more kinds were bought than the message can hold, where a plain index
        // would write past its end.
        for (const std::string& id : state["bought"].getMemberNames())
            told->purchases.at(told->purchaseCount++) = {u8(std::stoi(id)), u8(state["bought"][id].asUInt())};
        for (Row gift : section(Gifts))
            told->gifts.at(told->giftCount++) = {u8(gift->IntAttribute("ID")),
                                                 u8(state["gifts"][gift->Attribute("ID")].asUInt())};
        client.send(told);
    }

    void tellTasks() {
        renewTasks();
        Filled<MSG_RESP_ACFORGE_TASKINFO> told(
            {.seconds = u32(state["tasksEnd"].asInt64() - client.server.now()), .user = std::stoll(client.user)});
        // A task that the table no longer has is left out here, though it stays in the record
        // until the tasks are renewed. Progress is cut at 255 because it travels as one byte.
        for (const Json::Value& id : state["tasks"])
            if (Row row = taskRow(id.asInt()))
                told->tasks(
                    {.task = u8(id.asUInt()), .progress = u8(std::min(reached(client, taskOf(row)).progress, 255))});
        told->tokens = u16(get("bells"));
        told->hammers = u16(get("hammers"));
        told->materials = materials();
        told->done = u8(get("done"));
        told->hasTask = hasTask();
        client.send(told);
    }

    void tellPrices(E_Result result, bool isRefreshed) {
        // Renewing first keeps the end ahead of now. The seconds below are unsigned, and an end in
        // the past would turn into a huge number.
        renewPrices();
        Filled<MSG_RESP_ACFORGE_WEAPONINFO> told({.isRefreshed = isRefreshed, .isFree = !state["wasCalled"].asBool()});
        told->seconds = u32(state["pricesEnd"].asInt64() - client.server.now());
        for (int weapon = 1; weapon <= Weapons; ++weapon)
            told->weapons[size_t(weapon) - 1] = {
                .price = u16(priceOf(weapon)), .held = u16(held(weapon).asUInt()), .id = u8(weapon)};
        told->tokens = u16(get("bells"));
        told->result = result;
        client.send(told);
    }

    // ---- the player's requests

    E_Result work(int operation, int number, int weapon) {
        enum { Begin, FinishNow, Collect };
        Row kind = sample::findRow(section(Kinds), weapon, "ID");
        if (isOver()) return Over;
        if (number >= Places) return TooLittle;
        Json::Value& one = place(number);
        const int lies = one["weapon"].asInt();
        if (operation == Begin) {
            // An unknown weapon has no row, and asking for the row first also keeps patterns()
            // from an index outside its list.
            if (lies || !kind || patterns(weapon).asInt() < 1) return TooLittle;
            sample::addTo(patterns(weapon), -1);
            one["weapon"] = weapon;
            // The table gives minutes: a Time of 5 ends 300 seconds from now.
            one["end"] = Json::Int64(client.server.now() + 60 * kind->IntAttribute("Time"));
        } else if (operation == FinishNow) {
            // Nothing is left to shorten at a free or finished place, so no hammer is spent there.
            if (!secondsOf(number) || get("hammers") < 1) return TooLittle;
            add("hammers", -1);
            // The weapon is ready now but still lies at its place; it has to be collected like the
            // others.
            one["end"] = Json::Int64(client.server.now());
        } else {
            // Operations other than the first two end here. A weapon can't be collected before its
            // time is up.
            if (!lies || secondsOf(number)) return TooLittle;
            sample::addTo(held(lies));
            one = Json::objectValue;
            sample::did(client, "weapon.forged");
        }
        return Done;
    }

    E_Result sell(const std::string& buyer, int weapon, int price, int count) {
        if (isOver()) return Over;
        if (weapon < 1 || weapon > Weapons || count < 1 || held(weapon).asInt() < count) return TooLittle;
        // The player sends the price he has seen. If prices were renewed since, the two differ and
        // nothing is sold. A price of 0 is refused first, or a buyer without an offer would match
        // it and get the weapons for nothing.
        if (!price || priceOf(weapon, buyer) != price) return PricesChanged;
        sample::addTo(held(weapon), -count);
        add("currency", price * count);
        // Counts the same as currency here, but buying takes from currency alone, so a player can
        // spend without losing his place in the ranking.
        add("earned", price * count);
        return Done;
    }

    E_Result buy(int id, int count) {
        Row row = sample::findRow(section(Shop), id, "ID");
        if (isOver() || !row || count < 1 || count > 999) return Over;
        const int most = row->IntAttribute("BuyNum"), price = count * row->IntAttribute("P1");
        // The reference adds an empty entry even if the purchase then fails. It's told to the
        // client as 0 bought.
        Json::Value& bought = state["bought"][keyOf(id)];
        // A BuyNum of 0 sets no limit. With a limit of 5 and 3 already bought, a count of 3 is
        // refused as a whole.
        if (most && bought.asInt() + count > most) return SoldOut;
        if (get("currency") < price) return TooLittle;
        std::vector<Goods> goods = sample::goods(row->Attribute("Reward"));
        for (Goods& one : goods) one.amount *= count;
        // Delivery comes before payment, so a full mailbox costs the player nothing.
        if (!deliver(client, goods)) return MailboxFull;
        add("currency", -price);
        // Told as one byte, so the count stops at 255: after 250, ten more of an unlimited kind
        // leave 255.
        bought = std::min(bought.asInt() + count, 255);
        return Done;
    }

    E_Result buyGift(int id) {
        Row row = sample::findRow(section(Gifts), id, "ID");
        if (isOver() || !row) return Over;
        Json::Value& bought = state["gifts"][keyOf(id)];
        const int most = row->IntAttribute("BuyNum"), price = row->IntAttribute("Crystal");
        if (most && bought.asInt() >= most) return SoldOut;
        // The diamonds are checked before delivery but taken after it: a failed delivery is free,
        // and no gift goes out that can't be paid.
        if (sample::amount(client, sample::Diamonds) < price) return TooLittle;
        if (!deliver(client, sample::goods(row->Attribute("Reward")))) return MailboxFull;
        if (price) change(client, sample::Diamonds, -price);
        sample::addTo(bought);
        return Done;
    }

    void answerPurchase(E_Result result, bool isGift, int id) {
        const Json::Value& bought = state[isGift ? "gifts" : "bought"];
        Filled<MSG_RESP_ACFORGE_BUY> answer(
            {.result = result, .kind = isGift, .id = u8(id), .bought = u8(bought[keyOf(id)].asUInt())});
        answer->currency = u32(get("currency"));
        client.send(answer);
    }

    Client& client;
    Json::Value& state;
};

// Building a Forge creates the record, so the hooks below ask this first. A player who has never
// opened the event is left without one.
bool hasBegun(Client& client) { return client.player().isMember("forge"); }

}  // namespace

ACTIVITY(174) { Forge(client).tell(); }
ACTIVITY_NEWS(174) { return hasBegun(client) && (Forge(client).hasFinished() || Forge(client).hasTask()); }

ANSWER(MSG_REQUEST_ACFORGEWEAPONINFO) {
    Forge forge(client);
    const bool refreshes = request.refreshes, pays = request.paysWithToken;
    E_Result result = forge.isOver() ? Over : Done;
    if (!result && refreshes) {
        // The exchange marks the call and returns the old mark, so the first refresh of a run is
        // free. Later ones need the player's consent to pay and a bell.
        const bool isFree = !std::exchange(forge.state["wasCalled"], true).asBool();
        if (!isFree && (!pays || forge.get("bells") < 1)) result = TooLittle;
        if (!isFree && !result) forge.add("bells", -1);
        if (!result) forge.drawPrices();
    }
    // Sent after drawPrices, so a successful refresh already shows the new prices. A refused one
    // carries the old ones, unless their time has run out.
    forge.tellPrices(result, refreshes);
    if (result == TooLittle) forge.tellPrices(Done, false);  // the player's screen was out of date
}

ANSWER(MSG_REQUEST_ACFORGETASKINFO) {
    Forge forge(client);
    if (forge.isOver()) return forge.tell();
    if (request.claims) forge.claim(request.task);
    forge.tellTasks();
}

ANSWER(MSG_REQUEST_ACFORGEBUILDING) {
    Forge forge(client);
    const int place = request.place, work = request.work;
    const E_Result result = forge.work(work, place, request.weapon);
    Filled<MSG_RESP_ACFORGE_BUILDING_WEAPON> answer({.result = result});
    answer->work = u8(work);
    answer->place = u8(place);
    // Filled just on success: after a refusal the place may lie outside the nine, and the weapon
    // may not be there.
    if (!result) answer->building = forge.buildingEntry(place);
    answer->materials = forge.materials();
    answer->hammers = u16(forge.get("hammers"));
    answer->isSeen = !forge.hasFinished();
    client.send(answer);
    if (result) forge.tell();  // the player's screen was out of date
}

ANSWER(MSG_REQUEST_ACFORGEWEAPONPRICE) {
    Forge forge(client);
    const int weapon = request.weapon;
    Filled<MSG_RESP_ACFORGE_WEAPON_PRICE> answer;
    if (forge.isOver() || weapon < 1 || weapon > Weapons) {
        answer->result = Over;
        return client.send(answer);
    }
    // Renews the prices if needed, so the offers read below belong to the same draw as this price.
    answer->price = u16(forge.priceOf(weapon));
    answer->weapon = u8(weapon);
    answer->smith = std::stoll(client.user);
    for (const Json::Value& offer : forge.offersFor(weapon)) {
        const std::string user = offer["user"].asString();
        answer->offers({.user = std::stoll(user),
                        .name = Text{client.server.player(user).get("name", "Traveller").asString()},
                        .head = sample::headOf(client.server, user),
                        .price = u16(offer["price"].asUInt())});
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACFORGEWEAPONSELL) {
    Forge forge(client);
    const int weapon = request.weapon;
    // Offers keep their user as text, so the buyer's number is turned into text to be compared
    // with them.
    const E_Result result = forge.sell(std::to_string(request.buyer), weapon, request.price, request.count);
    Filled<MSG_RESP_ACFORGE_WEAPON_SELL> answer;
    // An unknown weapon has no entry in the list, so its count stays as the empty message has it.
    if (weapon >= 1 && weapon <= Weapons) answer->left = u16(forge.held(weapon).asUInt());
    answer->currency = u32(forge.get("currency"));
    answer->result = result;
    answer->weapon = u8(weapon);
    client.send(answer);
}

ANSWER(MSG_REQUEST_ACFORGEBUY) {
    Forge forge(client);
    const int id = request.goods;
    forge.answerPurchase(forge.buy(id, request.count), false, id);
}

PURCHASE(59) {
    Forge forge(client);
    const int id = request.part;
    const E_Result result = forge.buyGift(id);
    forge.answerPurchase(result, true, id);
    if (!result) forge.tell();  // the gift may hold patterns, bells or hammers
}

GOODS(29) {
    // The id of these goods is the weapon whose patterns they add. Others are turned down before a
    // Forge is built.
    if (goods.id < 1 || goods.id > Weapons) return false;
    Forge forge(client);
    return sample::addTo(forge.patterns(goods.id), goods.amount), true;
}
GOODS(30) { return Forge(client).add("bells", goods.amount), true; }
GOODS(31) { return Forge(client).add("hammers", goods.amount), true; }

// The player hears at once of a task that can be claimed.
HEARS(forge) {
    if (!hasBegun(client) || deed.starts_with("forge")) return;
    Forge forge(client);
    const bool hasTask = forge.hasTask();
    // "told" holds what was last announced, so the player hears when a claimable task appears and
    // when the last one has gone, but not of each deed in between.
    if (forge.state["told"].asBool() != hasTask) forge.tellTasks();
    forge.state["told"] = hasTask;
}

// A run that ended while the player was away pays him now.
ENTER(forge) {
    // The constructor does the work, so the object isn't kept. With parentheses the statement
    // would declare a variable named client.
    if (hasBegun(client)) Forge{client};
}
TICK(forge) {
    if (hasBegun(client)) Forge{client};
}

RANKING(29) {
    return ranked(client.server, sample::runOfActivity(client.server, Event), sample::secondsOfActivity(client, Event));
}
// The initialiser runs when the program starts and so enters the function into the table of own
// values. A player who hasn't begun counts as 0 and gets no record.
static const bool s_tellsValue =
    sample::ownValues()
        .emplace(Ranking, [](Client& client) { return hasBegun(client) ? i32(Forge(client).get("earned")) : 0; })
        .second;
