// The gift bag: its offers and what they cost stand in GiftBag.xml. The kind of an offer is the last digit of its mark.
#include "sample/server/Days.h"
#include "sample/server/Gifts.h"

#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;
using sample::Task;
using enum sample::E_Kind;

namespace {

constexpr i64 Day = 86400;
constexpr int Always = 365 * Day;  // so long that the game shows no time
enum E_Mark { Week = 10, Month = 100, Subscription = 200 };
enum E_OfferKind { Series = 1, ForDiamonds, Spent, Once, ForCredit };

struct Gift {
    Row offer, row;
    int mark() const { return offer->IntAttribute("Mark"); }
    int kind() const { return mark() % 10; }
    int task() const { return row->IntAttribute("Task"); }
    bool isCard() const { return mark() == Week || mark() == Month; }
    bool isDaily() const { return mark() > Subscription && kind() == Series; }
    std::vector<Goods> rewards() const { return sample::goods(row->Attribute("Reward")); }
    std::vector<Goods> more() const { return sample::goods(row->Attribute("More")); }
    Task goal() const {
        return {"giftGoals", row->Attribute("Task"), row->Attribute("Count"), row->IntAttribute("Goal")};
    }
};

struct State {
    int value = 0;
    bool isOpen = false, isDone = false, isClaimed = false;
};

template <class F>
void eachOffer(F visit) {
    for (Row offer : sample::rowsOf(sample::table("GiftBag"), "Offer")) visit(offer);
}

std::vector<Gift> giftsOf(Row offer) {
    std::vector<Gift> gifts;
    for (Row row : offer) gifts.push_back({offer, row});
    return gifts;
}

std::optional<Gift> findGift(int task) {
    std::optional<Gift> found;
    eachOffer([&](Row offer) {
        if (Row row = sample::findRow(offer, task, "Task")) found = Gift{offer, row};
    });
    return found;
}

// player["gifts"]: {task: {day, count: on that day, ever, until}, today: when he was told of them, steps}
Json::Value& kept(Client& client, const Gift& gift) { return client.player()["gifts"][gift.row->Attribute("Task")]; }

int boughtToday(Client& client, const Gift& gift) {
    Json::Value& gifts = kept(client, gift);
    if (hasNewDay(client.server, gifts)) gifts["count"] = 0;
    return gifts["count"].asInt();
}

Json::Value& isTakenToday(Client& client, const Gift& gift) {
    return today(client, "giftsTaken")[gift.row->Attribute("Task")];
}

void countPurchase(Client& client, const Gift& gift) {
    const int before = boughtToday(client, gift);
    kept(client, gift)["count"] = before + 1;
    kept(client, gift)["ever"] = true;
}

int secondsLeft(Client& client, const Gift& gift) {
    return int(std::max<i64>(kept(client, gift)["until"].asInt64() - client.server.now(), 0));
}

State stateOf(Client& client, const Gift& gift) {
    const Json::Value& gifts = kept(client, gift);
    const int count = boughtToday(client, gift), limit = gift.row->IntAttribute("Limit");
    const bool isTaken = isTakenToday(client, gift).asBool();
    if (gift.isCard() || gift.mark() == Subscription) {
        const int seconds = secondsLeft(client, gift);
        return gift.isCard() ? State{seconds ? seconds : Always, true, seconds > 0, isTaken}
                             : State{seconds, seconds > 0, isTaken};
    }
    if (gift.isDaily()) {
        const auto isFresh = [&](const Gift& other) { return !boughtToday(client, other); };
        const bool isWhole = !gift.row->BoolAttribute("Bundle") || std::ranges::all_of(giftsOf(gift.offer), isFresh);
        return {count, isWhole && !count, count > 0};
    }
    switch (gift.kind()) {
        case Series: {
            const std::vector<Gift> steps = giftsOf(gift.offer);
            const int step = int(std::ranges::find(steps, gift.task(), &Gift::task) - steps.begin());
            return {0, false, step < client.player()["gifts"]["steps"].asInt()};
        }
        case Once:
            return {0, true, gifts["ever"].asBool()};
        case ForDiamonds:
        case ForCredit:
            return {count, count < limit, false};
        default: {
            const sample::Reached reached = sample::reached(client, gift.goal());
            return {reached.progress, reached.done, reached.taken};
        }
    }
}

// ---- telling

void putState(Client& client, Message& message, size_t at, const Gift& gift) {
    const State state = stateOf(client, gift);
    message.set<i32>(at, state.value).set<u16>(at + 4, u16(gift.task()));
    message.set<u8>(at + 7, state.isOpen).set<u8>(at + 8, state.isDone).set<u8>(at + 9, state.isClaimed);
}

void update(Client& client, Row offer) {
    const std::vector<Gift> gifts = giftsOf(offer);
    Message message(1933, 968);
    for (size_t i = 0; i < gifts.size(); ++i) putState(client, message, 8 + 12 * i, gifts[i]);
    client.send(message.set<u8>(4, u8(gifts.size())));
}

// What all packs of a day hold together
std::vector<Goods> contentsOf(const Gift& gift) {
    if (!gift.row->BoolAttribute("Bundle")) return gift.rewards();
    std::vector<Goods> all;
    for (const Gift& other : giftsOf(gift.offer))
        for (const Goods& one : other.rewards()) all.push_back(one);
    return all;
}

// A list that comes in several messages, with its count at 4 and its entries from 8 on.
class Batch {
  public:
    Batch(Client& client, u16 id, size_t entry, size_t most)
        : m_client(client), m_id(id), m_entry(entry), m_most(most) {}
    ~Batch() { _send(); }
    Message& add(size_t& at) {
        if (m_count == m_most) _send();
        if (!m_count) m_message = Message(m_id, u16(8 + m_entry * m_most));
        at = 8 + m_entry * m_count++;
        return m_message;
    }

  private:
    void _send() {
        if (m_count) m_client.send(m_message.set<i32>(4, i32(m_count)));
        m_count = 0;
    }
    Client& m_client;
    u16 m_id;
    size_t m_entry, m_most, m_count = 0;
    Message m_message{0, 4};
};

void putGift(Batch& gifts, const Gift& gift, int order) {
    constexpr size_t More = 10;
    const auto number = [&](const char* name) { return gift.row->IntAttribute(name); };
    const std::vector<Goods> rewards = gift.rewards(), more = gift.more();
    size_t at;
    Message& message = gifts.add(at);
    message.set<float>(at, gift.row->FloatAttribute("Was") + gift.row->FloatAttribute("Usd"));
    message.set<i32>(at + 4, number("Diamonds"))
        .set<i32>(at + 8, number("Credit") + number("Goal") + number("Product"));
    message.set<u16>(at + 12, u16(gift.task())).set<u16>(at + 14, gift.row->BoolAttribute("Bundle"));
    message.set<u8>(at + 16, u8(order)).set<u8>(at + 17, u8(gift.mark())).set<u8>(at + 18, 1);
    message.set<u8>(at + 19, u8(rewards.size()))
        .set<u8>(at + 20, u8(number("Limit")))
        .set<u8>(at + 21, u8(more.size()));
    message.text(at + 24, 31, gift.row->Attribute("Name")).set<i32>(at + 180, number("Product"));
    writePackedGoods(message, at + 56, rewards);
    writePackedGoods(message, at + 56 + 8 * More, more);
}

void putOffer(Client& client, Batch& offers, Row offer) {
    const int mark = offer->IntAttribute("Mark");
    const Gift first = giftsOf(offer).front();
    const bool isNewEachDay = first.kind() == ForDiamonds || first.kind() == ForCredit || first.isDaily();
    const i64 seconds = isNewEachDay     ? Day - client.server.now() % Day
                        : first.isCard() ? stateOf(client, first).value
                                         : 0;
    size_t at;
    Message& message = offers.add(at);
    message.set<u32>(at, u32(seconds)).set<u8>(at + 4, u8(mark)).set<u8>(at + 6, u8(offer->IntAttribute("Hot")));
    message.text(at + 16, 31, offer->Attribute("Title")).text(at + 48, 255, offer->Attribute("Text"));
}

// Longer texts and pictures, where there are any
void tellMore(Client& client, Row offer) {
    const char *detail = offer->Attribute("Detail"), *picture = offer->Attribute("Picture");
    if (detail) client.send(Message(1944, 805).text(4, 799, detail).set<u8>(804, u8(offer->IntAttribute("Mark"))));
    if (!picture) return;
    const std::string url = "http://127.0.0.1:" + std::to_string(client.server.port()) + "/offers/" + picture + ".png";
    for (const Gift& gift : giftsOf(offer))
        client.send(Message(1957, 522)
                        .set<u16>(6, u16(offer->IntAttribute("Discount")))
                        .text(8, 511, url)
                        .set<u16>(520, u16(gift.task())));
}

void tellTabs(Client& client) {
    Message message(1977, 685);
    size_t count = 0;
    for (Row tab = sample::table("GiftBag")->FirstChildElement("Tab"); tab;
         tab = tab->NextSiblingElement("Tab"), ++count)
        message.text(4 + 34 * count, 31, tab->Attribute("Name"))
            .set<u8>(4 + 34 * count + 32, u8(tab->IntAttribute("Id")));
    client.send(message.set<u8>(684, u8(count)));
}

void tellStatus(Client& client, u8 status) {
    constexpr u8 Bag = 1, Calendar = 2;
    const bool hasFreeGift = !today(client)["freeGift"].asBool();
    client.player()["gifts"]["today"] = dayOf(client.server);
    client.send(Message(1928, 19).set<u8>(4, status).set<u8>(16, Bag).set<u8>(17, hasFreeGift).set<u8>(18, Calendar));
}

// ---- buying

// What the bag has no room for waits in a letter.
void bring(Client& client, const std::vector<Goods>& goods) {
    hasRoom(client, goods) ? present(client, goods) : award(client, goods);
}

bool buy(Client& client, int task, sample::E_Kind currency) {
    const std::optional<Gift> gift = findGift(task);
    const char* price = currency == Credit ? "Credit" : "Diamonds";
    if (!gift || !gift->row->Attribute(price)) return false;
    const State state = stateOf(client, *gift);
    const std::vector<Goods> contents = contentsOf(*gift);
    if (!state.isOpen || state.isDone || !canAward(client, contents)) return false;
    if (!pay(client, currency, gift->row->IntAttribute(price), false)) return false;
    countPurchase(client, *gift);
    if (gift->row->BoolAttribute("Bundle"))
        for (const Gift& other : giftsOf(gift->offer))
            if (other.task() != task) countPurchase(client, other);
    if (gift->isCard())
        kept(client, *gift)["until"] = Json::Int64(client.server.now() + Day * gift->offer->IntAttribute("Days"));
    bring(client, contents);
    update(client, gift->offer);
    return true;
}

// Heroes whose soul stones are among the gifts are named.
void nameSenders(Client& client, const std::vector<Goods>& goods) {
    constexpr int Souls = 11;
    Message message(1949, 1008);
    int count = 0;
    for (const Goods& one : goods)
        if (one.kind == Souls) {
            message.set<u16>(8 + 4 * count, u16(one.id)).set<u16>(10 + 4 * count, u16(one.amount));
            ++count;
        }
    if (count) client.send(message.set<i32>(4, count));
}

u8 claimGift(Client& client, int task) {
    enum : u8 { Claimed, NotYet, ClaimedBefore = 3, NoRoom = 5 };
    const std::optional<Gift> gift = findGift(task);
    if (!gift) return NotYet;
    const State state = stateOf(client, *gift);
    const bool isDaily = gift->isCard() || gift->mark() == Subscription;
    const std::vector<Goods> goods = gift->isCard() ? gift->more() : gift->rewards();
    if (isDaily ? !secondsLeft(client, *gift) : !state.isOpen || !gift->row->Attribute("Count")) return NotYet;
    if (gift->isCard() ? state.isClaimed : state.isDone) return ClaimedBefore;
    if (!sample::hasRoom(client, goods)) return NoRoom;
    if (isDaily)
        isTakenToday(client, *gift) = true;
    else if (!claim(client, gift->goal(), {}))
        return NotYet;
    present(client, goods);
    nameSenders(client, goods);
    return Claimed;
}

}  // namespace

void sample::subscribe(Client& client, int days) {
    const std::optional<Gift> gift = findGift(Subscription);
    Json::Value& until = kept(client, *gift)["until"];
    until = Json::Int64(std::max(until.asInt64(), client.server.now()) + Day * days);
    update(client, gift->offer);
}

// The next step of the trail
void sample::creditPackBought(Client& client) {
    Json::Value& steps = client.player()["gifts"]["steps"];
    eachOffer([&](Row offer) {
        const std::vector<Gift> gifts = giftsOf(offer);
        if (offer->IntAttribute("Mark") != Series || steps.asUInt() >= gifts.size()) return;
        const Gift& next = gifts[steps.asUInt()];
        sample::addTo(steps);
        bring(client, next.rewards());
        update(client, offer);
    });
}

ENTER(giftBag) {
    constexpr u8 IsOpen = 1;
    tellStatus(client, IsOpen);
}

// A new day: the next opening asks for everything again.
TICK(giftBag) {
    constexpr u8 IsStale = 2;
    if (client.player()["gifts"].isMember("today") && client.player()["gifts"]["today"] != dayOf(client.server))
        tellStatus(client, IsStale);
}

ANSWER(1938) {
    client.send(Message(1962, 776).set<i32>(4, Subscription));
    tellTabs(client);
    {
        Batch offers(client, 1930, 304, 3);
        eachOffer([&](Row offer) { putOffer(client, offers, offer); });
    }
    {
        Batch gifts(client, 1931, 188, 5);
        eachOffer([&](Row offer) {
            int order = 0;
            for (const Gift& gift : giftsOf(offer)) putGift(gifts, gift, ++order);
        });
    }
    eachOffer([&](Row offer) { tellMore(client, offer); });
    Message states(1932, 980);
    u8 count = 0;
    eachOffer([&](Row offer) {
        for (const Gift& gift : giftsOf(offer)) putState(client, states, 20 + 12 * size_t(count++), gift);
    });
    client.send(states.set<u8>(16, 1).set<u8>(18, count));
}

ANSWER(1936) {
    const int task = request.get<u16>(8);
    const u8 result = claimGift(client, task);
    client.send(Message(1937, 8).set<u8>(4, result).set<u16>(6, u16(task)));
    if (const std::optional<Gift> gift = findGift(task)) update(client, gift->offer);
}

ANSWER(1934) {
    enum : u8 { Bought, NotOnOffer = 4 };
    const int gift = request.get<u16>(8);
    u8 result = NotOnOffer;
    if (gift) {
        result = buy(client, gift, Credit) ? Bought : NotOnOffer;
    } else if (firstToday(client, "freeGift")) {
        bring(client, sample::goods(sample::table("GiftBag")->Attribute("Free")));
        result = Bought;
    }
    client.send(Message(1935, 13).set<u16>(8, u16(gift)).set<u8>(12, result));
}

PURCHASE(2) { buy(client, request.get<i32>(20), Diamonds); }
PURCHASE(3) { buy(client, request.get<i32>(20), Diamonds); }
PURCHASE(4) { buy(client, request.get<i32>(20), Diamonds); }
PURCHASE(5) { buy(client, request.get<i32>(20), Diamonds); }

// Packs of credit, as the shop's table has them. The first purchase of each gives twice as much.
PURCHASE(1) {
    constexpr int Packs = 17;
    int price = 0, credit = 0;
    const int id = request.get<i32>(20);
    Row pack = sample::findRow(sample::findRow(sample::table("Shop_config"), Packs, "Type"), id);
    if (!pack || sscanf(pack->Attribute("Buy_Gem"), "%d,%d", &price, &credit) != 2 ||
        !pay(client, Diamonds, price, false))
        return;
    Json::Value& bought = client.player()["cashShopMarks"];
    change(client, Credit, bought.asInt() >> id & 1 ? credit : 2 * credit);
    bought = bought.asInt() | 1 << id;
    client.send(Message(1935, 13).set<i32>(4, 1).set<u16>(8, u16(id)).set<u16>(10, u16(bought.asInt())));
    creditPackBought(client);
}

HEARS(giftBag) {
    eachOffer([&](Row offer) {
        const auto isCounted = [&](const Gift& gift) {
            return gift.row->Attribute("Count") && deed == gift.row->Attribute("Count");
        };
        if (std::ranges::any_of(giftsOf(offer), isCounted)) update(client, offer);
    });
}
