// The gift bag: its offers and what they cost stand in GiftBag.xml. The kind of an offer is the last digit of its mark.
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Gifts.h"
#include "sample/server/Goals.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;
using sample::Text;
using enum sample::E_Kind;

namespace {

// Times in this code are in seconds. Always comes to 31536000, which still fits an int.
constexpr i64 Day = 86400;
constexpr int Always = 365 * Day;  // so long that the client shows no time
// Whole marks with special rules. Their last digit is 0, so they match none of the kinds below and
// have to be sorted out before a switch over the kind.
enum E_Mark { Week = 10, Month = 100, Subscription = 200 };
enum E_OfferKind { Series = 1, ForDiamonds, Spent, Once, ForCredit };

// One row of the table along with the offer it stands in. It holds nothing about the player, so
// each function that needs his state takes the client as well.
struct Gift {
    Row offer, row;
    int mark() const { return offer->IntAttribute("Mark"); }
    int kind() const { return mark() % 10; }
    int task() const { return row->IntAttribute("Task"); }
    bool isCard() const { return mark() == Week || mark() == Month; }
    bool isClaimedDaily() const { return isCard() || mark() == Subscription; }
    // Kind 1 has two uses, and the size of the mark parts them: 201 is a daily offer, while 1
    // itself is the series that moves on with purchases of credit.
    bool isDaily() const { return mark() > Subscription && kind() == Series; }
    std::vector<Goods> rewards() const { return sample::goods(row->Attribute("Reward")); }
    std::vector<Goods> more() const { return sample::goods(row->Attribute("More")); }
    // Count may be null here. Such a task makes no progress by counting, and claimOf turns it
    // away.
    Task goal() const {
        return {"giftGoals", row->Attribute("Task"), row->Attribute("Count"), row->IntAttribute("Goal")};
    }
};

// What the fields mean depends on the offer. The value is seconds left for cards and the
// subscription, purchases for daily and limited gifts, progress for goals. For a card isDone says
// that it is running and isClaimed that today's share was taken; for the subscription isDone says
// the latter.
struct State {
    int value = 0;
    bool isOpen = false, isDone = false, isClaimed = false;
};

// The visitor can't end the walk: a return in it just goes on to the next offer.
template <class F>
void eachOffer(F visit) {
    for (Row offer : sample::rowsOf(sample::table("GiftBag"), "Offer")) visit(offer);
}

// Keeps the order of the table. The series relies on it, as a step is an index into this list.
std::vector<Gift> giftsOf(Row offer) {
    std::vector<Gift> gifts;
    for (Row row : offer) gifts.push_back({offer, row});
    return gifts;
}

// The search runs through all offers and a later match replaces an earlier one, so a task's number
// should be unique in the whole bag, not just in its offer.
std::optional<Gift> findGift(int task) {
    std::optional<Gift> found;
    eachOffer([&](Row offer) {
        if (Row row = sample::findRow(offer, task, "Task")) found = Gift{offer, row};
    });
    return found;
}

// player["gifts"]: {task: {day, count: on that day, ever, until}, today: the day on which the player was told, steps,
// hot: {mark: whether he was told that something in the offer waits}}
Json::Value& kept(Client& client, const Gift& gift) { return client.player()["gifts"][gift.row->Attribute("Task")]; }

// Reading also resets: on a new day the count goes back to 0 first. Read the count through here,
// or yesterday's purchases will pass for today's. The fields ever and until are left alone, as
// they outlast a day.
int boughtToday(Client& client, const Gift& gift) {
    Json::Value& gifts = kept(client, gift);
    if (hasNewDay(client.server, gifts)) gifts["count"] = 0;
    return gifts["count"].asInt();
}

// Gives a reference, so that stateOf can read the mark and claimGift can set it.
Json::Value& isTakenToday(Client& client, const Gift& gift) {
    return today(client, "giftsTaken")[gift.row->Attribute("Task")];
}

// Takes the count from boughtToday, so that an old one is reset before it grows: after three
// purchases yesterday, the first of today stores 1, not 4.
void countPurchase(Client& client, const Gift& gift) {
    const int before = boughtToday(client, gift);
    kept(client, gift)["count"] = before + 1;
    kept(client, gift)["ever"] = true;
}

// Yields 0 for a time that has passed as well as for a gift that was never paid for, so callers
// can use it as a test.
int secondsLeft(Client& client, const Gift& gift) {
    return int(std::max<i64>(kept(client, gift)["until"].asInt64() - client.server.now(), 0));
}

// Sums up a gift for both the client and the checks in buy and claimOf, so a change here alters
// what can be bought or claimed, not just what is shown.
State stateOf(Client& client, const Gift& gift) {
    const Json::Value& gifts = kept(client, gift);
    const int count = boughtToday(client, gift), limit = gift.row->IntAttribute("Limit");
    const bool isTaken = isTakenToday(client, gift).asBool();
    if (gift.isClaimedDaily()) {
        const int seconds = secondsLeft(client, gift);
        // An unpaid card counts as open, with Always as its time. With two days left and today's
        // share taken, the card gives 172800, true, true, true.
        return gift.isCard() ? State{seconds ? seconds : Always, true, seconds > 0, isTaken}
                             : State{seconds, seconds > 0, isTaken};
    }
    if (gift.isDaily()) {
        const auto isFresh = [&](const Gift& other) { return !boughtToday(client, other); };
        // A bundle holds every pack of its offer, so it can be had just while none of them, itself
        // included, was bought today. One single pack sold closes it until the next day.
        const bool isWhole = !gift.row->BoolAttribute("Bundle") || std::ranges::all_of(giftsOf(gift.offer), isFresh);
        return {count, isWhole && !count, count > 0};
    }
    switch (gift.kind()) {
        case Series: {
            const std::vector<Gift> steps = giftsOf(gift.offer);
            // With steps at 2, the gifts at index 0 and 1 are done and the one at 2 isn't. None is
            // ever open, since creditPackBought hands them out and buy must refuse them.
            const int step = int(std::ranges::find(steps, gift.task(), &Gift::task) - steps.begin());
            return {0, false, step < client.player()["gifts"]["steps"].asInt()};
        }
        case Once:
            // Stays open even after the purchase; it is isDone that keeps buy from selling it
            // again.
            return {0, true, gifts["ever"].asBool()};
        case ForDiamonds:
        case ForCredit:
            // With a limit of 3 the third purchase still passes, as the count is 2 before it. Then
            // 3 < 3 fails and the gift is closed for the day.
            return {count, count < limit, false};
        // Here isOpen means that the goal is reached and isDone that the reward was taken, which
        // is how claimOf reads them.
        default: {
            const sample::Reached reached = sample::reached(client, gift.goal());
            return {reached.progress, reached.done, reached.taken};
        }
    }
}

// What claiming a gift would bring, but for the bag's room. Others are bought.
enum E_Claim : u8 { Claimed, NotYet, ClaimedBefore = 3, NoRoom = 5 };
// Checks without changing whether the gift is taken, so isHot can ask for every gift and claimGift
// can ask before it acts.
E_Claim claimOf(Client& client, const Gift& gift) {
    const State state = stateOf(client, gift);
    // Cards and the subscription are judged by their time, because an unpaid card is open, too.
    // For the others a row without a Count is for sale, and being open doesn't make it free.
    if (gift.isClaimedDaily() ? !secondsLeft(client, gift) : !state.isOpen || !gift.row->Attribute("Count"))
        return NotYet;
    return (gift.isCard() ? state.isClaimed : state.isDone) ? ClaimedBefore : Claimed;
}

// Gifts that can merely be bought don't make an offer hot.
bool isHot(Client& client, Row offer) {
    return std::ranges::any_of(giftsOf(offer), [&](const Gift& gift) { return claimOf(client, gift) == Claimed; });
}

// ---- telling

constexpr u8 IsOpen = 1, IsStale = 2;
// Stores the day along with the message. The tick compares with it, so a new day is announced once
// and not at each tick.
void tellStatus(Client& client, u8 status) {
    constexpr u8 Bag = 1, Calendar = 2;
    // Just looks at the mark. It is the free gift's own request that uses it up.
    const bool hasFreeGift = !today(client)["freeGift"].asBool();
    client.player()["gifts"]["today"] = dayOf(client.server);
    Filled<MSG_RESP_GIFTTASKSTATUS> told({.status = status});
    told->icon = Bag;
    told->hasFreeGift = hasFreeGift;
    told->activityIcon = Calendar;
    client.send(told);
}

// What the client was last told, not how things stand now; isHot works out the latter, and update
// compares the two.
Json::Value& toldHot(Client& client, Row offer) { return client.player()["gifts"]["hot"][offer->Attribute("Mark")]; }

GiftTask taskEntry(Client& client, const Gift& gift) {
    const State state = stateOf(client, gift);
    return {.value = state.value,
            .id = u16(gift.task()),
            .isOpen = state.isOpen,
            .isDone = state.isDone,
            .isClaimed = state.isClaimed};
}

// What all packs of a day hold together
std::vector<Goods> contentsOf(const Gift& gift) {
    // For a bundle the rows of the whole offer are joined, its own among them. Equal goods stay
    // separate entries.
    if (!gift.row->BoolAttribute("Bundle")) return gift.rewards();
    std::vector<Goods> all;
    for (const Gift& other : giftsOf(gift.offer))
        for (const Goods& one : other.rewards()) all.push_back(one);
    return all;
}

MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP giftEntry(Client& client, const Gift& gift, int order) {
    constexpr size_t More = 10;
    const auto number = [&](const char* name) { return gift.row->IntAttribute(name); };
    // The sum serves as a choice between two attributes: one that is absent adds 0, so a row with
    // just a Usd of 4.99 shows 4.99. The value below is made in the same way.
    MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP entry{.price = gift.row->FloatAttribute("Was") + gift.row->FloatAttribute("Usd"),
                                            .diamonds = number("Diamonds"),
                                            .value = number("Credit") + number("Goal") + number("Product"),
                                            .task = u16(gift.task()),
                                            .isBundle = gift.row->BoolAttribute("Bundle"),
                                            .order = u8(order),
                                            .mark = u8(gift.mark()),
                                            .currency = 1,
                                            .limit = u8(number("Limit")),
                                            .name = Text{sample::translated(client, gift.row->Attribute("Name"))},
                                            .product = number("Product")};
    entry.rewardCount = sample::layGoods(entry.rewards, gift.rewards());
    // The goods of More begin at index 10, however few rewards stand before them: two of them fill
    // 10 and 11 and leave moreCount at 2.
    for (const Goods& reward : gift.more()) entry.rewards.at(More + entry.moreCount++) = reward;
    return entry;
}

GiftOffer offerEntry(Client& client, Row offer) {
    // The one place where the told state is brought up to date. Whoever builds an entry has to
    // send it, or update will miss a change.
    toldHot(client, offer) = isHot(client, offer);
    // The first gift speaks for the whole offer, so an offer needs at least one row, and its rows
    // should be of the same sort.
    const Gift first = giftsOf(offer).front();
    const bool isNewEachDay = first.kind() == ForDiamonds || first.kind() == ForCredit || first.isDaily();
    // Time until the next full day: at 82800 seconds into a day 3600 are left, and right at its
    // start a whole 86400. Cards show their own time, other offers none.
    const i64 seconds = isNewEachDay     ? Day - client.server.now() % Day
                        : first.isCard() ? stateOf(client, first).value
                                         : 0;
    return {.seconds = u32(seconds),
            .mark = u8(offer->IntAttribute("Mark")),
            .isHot = toldHot(client, offer).asBool(),
            .title = Text{sample::translated(client, offer->Attribute("Title"))},
            .description = Text{sample::translated(client, offer->Attribute("Text"))}};
}

// Sends pages of three. A full page goes out before the next offer is added, and the exchange
// leaves an empty one in its place: seven offers make pages of 3, 3 and 1.
void tellOffers(Client& client) {
    Filled<MSG_RESP_GIFTTASKCOMMENT> page;
    eachOffer([&](Row offer) {
        if (page->count == 3) client.send(std::exchange(page, {}));
        page->offers(offerEntry(client, offer));
    });
    if (page->count) client.send(page);
}

// Pages of five, which may part an offer's gifts. The order starts at 1 in each offer and runs on
// across pages, so it still tells a gift's place.
void tellGifts(Client& client) {
    Filled<MSG_RESP_GIFTTASKSUBCOMMENT> page;
    eachOffer([&](Row offer) {
        int order = 0;
        for (const Gift& gift : giftsOf(offer)) {
            if (page->count == 5) client.send(std::exchange(page, {}));
            page->gifts(giftEntry(client, gift, ++order));
        }
    });
    if (page->count) client.send(page);
}

// An offer's longer text and pictures, where there are any
void tellMore(Client& client, Row offer) {
    const char *detail = offer->Attribute("Detail"), *picture = offer->Attribute("Picture");
    if (detail) {
        Filled<MSG_RESP_GIFTTASKDETAILCOMMENT> told;
        told->text(sample::translated(client, detail));
        told->mark = u8(offer->IntAttribute("Mark"));
        client.send(told);
    }
    if (!picture) return;
    // One message is filled once and sent again for each gift, with just the task changed.
    Filled<MSG_RESP_GIFTTASK_EXTENDURLINFO> told({.discount = u16(offer->IntAttribute("Discount"))});
    told->url("http://127.0.0.1:" + std::to_string(client.server.port()) + "/offers/" + picture + ".png");
    for (const Gift& gift : giftsOf(offer)) {
        told->task = u16(gift.task());
        client.send(told);
    }
}

void tellTabs(Client& client) {
    Filled<MSG_RESP_GIFTTASK_MAINTEXT> told;
    for (Row tab : sample::rowsOf(sample::table("GiftBag"), "Tab"))
        told->names(
            {.text = Text{sample::translated(client, tab->Attribute("Name"))}, .tab = u8(tab->IntAttribute("Id"))});
    client.send(told);
}

// The states come last, marked as such, after the offers and gifts they belong to. On the way
// tellOffers also renews what was told as hot.
void tellAll(Client& client) {
    client.send(Filled<MSG_RESP_SUBSCRIBE_INFO>({.task = Subscription}));
    tellTabs(client);
    tellOffers(client);
    tellGifts(client);
    eachOffer([&](Row offer) { tellMore(client, offer); });
    Filled<MSG_RESP_GIFTTASKINFO> states({.isLast = true});
    eachOffer([&](Row offer) {
        for (const Gift& gift : giftsOf(offer)) states->tasks(taskEntry(client, gift));
    });
    client.send(states);
}

// The offers tell whether something in them waits. Whoever buys or claims has the bag open, and gets them at once;
// others ask for them when they open it.
void update(Client& client, Row offer, bool isOpen = false) {
    Filled<MSG_RESP_UPDATEGIFTTASKINFO> told;
    for (const Gift& gift : giftsOf(offer)) told->tasks(taskEntry(client, gift));
    client.send(told);
    // A stale status doesn't renew what was told; that happens when the offers are sent. Until
    // then each update that still finds a difference sends the status again.
    if (toldHot(client, offer).asBool() == isHot(client, offer)) return;
    isOpen ? tellAll(client) : tellStatus(client, IsStale);
}

// ---- buying

bool buy(Client& client, int task, sample::E_Kind currency) {
    const std::optional<Gift> gift = findGift(task);
    const char* price = currency == Credit ? "Credit" : "Diamonds";
    // A gift is sold just in a currency that its row has a price for. Without this check a missing
    // price would be read as a number and paid.
    if (!gift || !gift->row->Attribute(price)) return false;
    const State state = stateOf(client, *gift);
    const std::vector<Goods> contents = contentsOf(*gift);
    // All that can refuse the purchase comes before the payment. A running card is done and thus
    // can't be bought again until it ends.
    if (!state.isOpen || state.isDone || !canAward(client, contents)) return false;
    if (!pay(client, currency, gift->row->IntAttribute(price), false)) return false;
    countPurchase(client, *gift);
    // The other packs count as bought, too, so that they can't be had again singly today. The
    // bundle itself was counted above and is left out.
    if (gift->row->BoolAttribute("Bundle"))
        for (const Gift& other : giftsOf(gift->offer))
            if (other.task() != task) countPurchase(client, other);
    // A card ends at the border of a day and the day of purchase counts in full: with 7 days
    // bought on day 20000 it runs until day 20007 begins, which gives seven daily shares.
    if (gift->isCard())
        kept(client, *gift)["until"] = Json::Int64(Day * (dayOf(client.server) + gift->offer->IntAttribute("Days")));
    present(client, contents);
    update(client, gift->offer, true);
    return true;
}

// Heroes whose soul stones are among the gifts are named.
void nameSenders(Client& client, const std::vector<Goods>& goods) {
    Filled<MSG_RESP_GIFTTASK_HEROES> told;
    for (const Goods& one : goods)
        if (one.kind == GoodsKind::HeroSoul) told->gifts({.hero = u16(one.id), .count = u16(one.amount)});
    if (told->count) client.send(told);
}

// Returns the code that goes to the client. Nothing is changed until the claim and the room are
// both checked.
u8 claimGift(Client& client, int task) {
    const std::optional<Gift> gift = findGift(task);
    if (!gift) return NotYet;
    if (const E_Claim claim = claimOf(client, *gift); claim != Claimed) return claim;
    // A card's Reward was handed over by buy; its daily share stands in More.
    const std::vector<Goods> goods = gift->isCard() ? gift->more() : gift->rewards();
    if (!sample::hasRoom(client, goods)) return NoRoom;
    // The mark is set before the goods are given. For goals, claim gets an empty list of rewards
    // because present brings them below; passing them here would give them twice.
    if (gift->isClaimedDaily())
        isTakenToday(client, *gift) = true;
    else if (!claim(client, gift->goal(), {}))
        return NotYet;
    present(client, goods);
    nameSenders(client, goods);
    return Claimed;
}

}  // namespace

// The table must have a gift whose task equals the subscription's mark, as the result of the
// search is used unchecked.
void sample::subscribe(Client& client, int days) {
    const std::optional<Gift> gift = findGift(Subscription);
    Json::Value& until = kept(client, *gift)["until"];
    // Time is added to what is left: with 5 days to go, 30 more make 35. A lapsed or first
    // subscription starts from now.
    until = Json::Int64(std::max(until.asInt64(), client.server.now()) + Day * days);
    update(client, gift->offer);
}

// Buying credit brings the next gift of the series.
void sample::creditPackBought(Client& client) {
    Json::Value& steps = client.player()["gifts"]["steps"];
    eachOffer([&](Row offer) {
        const std::vector<Gift> gifts = giftsOf(offer);
        // Compares the whole mark, as daily offers share its last digit. Once all gifts of the
        // series are given, further purchases bring nothing here.
        if (offer->IntAttribute("Mark") != Series || steps.asUInt() >= gifts.size()) return;
        const Gift& next = gifts[steps.asUInt()];
        // The step goes up before the update, which then shows this gift as done. With steps at 2
        // the third gift is given and 3 is stored.
        sample::addTo(steps);
        present(client, next.rewards());
        update(client, offer);
    });
}

ENTER(giftBag) { tellStatus(client, IsOpen); }

// A payment's page often costs the line: who has just paid for a month must not be asked to pay for it again.
RESUME(giftBag) {
    Filled<MSG_RESP_UPDATEGIFTTASKINFO> told;  // a single one, as such lines are often slow
    eachOffer([&](Row offer) {
        for (const Gift& gift : giftsOf(offer)) told->tasks(taskEntry(client, gift));
    });
    client.send(told);
}

// A new day: the next opening asks for everything again.
TICK(giftBag) {
    // A player who was never told a day has nothing to renew, hence the test for the member first.
    if (client.player()["gifts"].isMember("today") && client.player()["gifts"]["today"] != dayOf(client.server))
        tellStatus(client, IsStale);
}

ANSWER(MSG_REQUEST_GIFTTASKINFO) { tellAll(client); }

ANSWER(MSG_REQUEST_GAINGIFTTASKREWARD) {
    const int task = request.task;
    Filled<MSG_RESP_GAINGIFTTASKREWARD> told({.result = claimGift(client, task)});
    told->task = u16(task);
    client.send(told);
    // Sent after the answer and even when the claim failed, so that a client with an outdated view
    // gets the true states.
    if (const std::optional<Gift> gift = findGift(task)) update(client, gift->offer, true);
}

ANSWER(MSG_REQUEST_BUYGIFT) {
    enum : u8 { Bought, NotOnOffer = 4 };
    const int gift = request.gift;
    u8 result = NotOnOffer;
    // A request for gift 0 means the free gift of the day; any other number is a purchase with
    // credit.
    if (gift) {
        result = buy(client, gift, Credit) ? Bought : NotOnOffer;
    } else if (firstToday(client, "freeGift")) {
        present(client, sample::goods(sample::table("GiftBag")->Attribute("Free")));
        result = Bought;
    }
    Filled<MSG_RESP_BUYGIFT> told;
    told->gift = u16(gift);
    told->result = result;
    client.send(told);
}

// These four kinds of purchase are handled alike. The result of buy is dropped, so a refused one
// brings no answer from here.
PURCHASE(2) { buy(client, request.id, Diamonds); }
PURCHASE(3) { buy(client, request.id, Diamonds); }
PURCHASE(4) { buy(client, request.id, Diamonds); }
PURCHASE(5) { buy(client, request.id, Diamonds); }

// Packs of credit, as the shop's table has them. The first purchase of each gives twice as much.
PURCHASE(1) {
    constexpr int Packs = 17;
    int price = 0, credit = 0;
    const int id = request.id;
    Row pack = sample::findRow(sample::findRow(sample::table("Shop_config"), Packs, "Type"), id);
    // Both numbers must be read before pay is called, as the order of these tests ensures.
    if (!pack || sscanf(pack->Attribute("Buy_Gem"), "%d,%d", &price, &credit) != 2 ||
        !pay(client, Diamonds, price, false))
        return;
    Json::Value& bought = client.player()["cashShopMarks"];
    // Bit number id tells whether this pack was bought before. With marks of 5 and id 1 the bit is
    // clear, so the credit is doubled and the marks become 7; the next time it is given once.
    change(client, Credit, bought.asInt() >> id & 1 ? credit : 2 * credit);
    bought = bought.asInt() | 1 << id;
    Filled<MSG_RESP_BUYGIFT> told({.isPaid = true});
    told->gift = u16(id);
    told->shopMarks = u16(bought.asInt());
    client.send(told);
    creditPackBought(client);
}

HEARS(giftBag) {
    eachOffer([&](Row offer) {
        const auto isCounted = [&](const Gift& gift) {
            // The test for null comes first because the comparison needs a string. Just offers
            // that count this very deed are looked at further, which spares the others a message.
            return gift.row->Attribute("Count") && deed == gift.row->Attribute("Count");
        };
        if (std::ranges::any_of(giftsOf(offer), isCounted)) update(client, offer);
    });
}
