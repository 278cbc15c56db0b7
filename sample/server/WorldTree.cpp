// Three events that take turns by the hour: the world tree, three bosses, enemies at the gates. They share their state,
// their messages and the form of their tables, WorldTree.xml and ThemeActivity.xml.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"
#include "sample/server/Turns.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using sample::Text;

namespace {

constexpr int Event = 149, LastDay = 7, ItemsOfFight = 3, GoldenCan = 5312;
constexpr i64 Hour = 3600;
// These values are also the turns of the activity and the modes in the players' requests.
enum E_Variant { Tree = 1, Bosses, Gates };
// TypeID of the sections in the tables.
enum E_Section { Packs = 5, Fruit = 7 };

// The tree has a table to itself, and the other two are rows of ThemeActivity, whose ActivityID
// starts at 1: Bosses is row 1, Gates is row 2.
Row settings(int variant) {
    return variant == Tree ? sample::table("WorldTree")
                           : sample::findRow(sample::table("ThemeActivity"), variant - 1, "ActivityID");
}
Row section(int variant, int type) { return sample::findRow(settings(variant), type, "TypeID"); }
int itemOf(int variant) { return number(settings(variant), "Item"); }

// What the game knows of an event, too.
const T_ThemeActivity& rules(int variant) {
    // Each variant is read from its tables once, at the first question, and then kept. A std::map
    // doesn't move its entries, so the returned references stay valid when another variant is
    // added.
    static std::map<int, T_ThemeActivity> all;
    const auto [place, isNew] = all.try_emplace(variant);
    T_ThemeActivity& event = place->second;
    if (isNew && variant == Tree) {
        event.readTree(settings(variant));
        event.readTreeShop(sample::table("ThemeShop"));
    }
    if (isNew && variant != Tree) event.readTheme(settings(variant));
    return event;
}

// ---- the latest waterings: {count, latest: [{user, number, apple}], next}

void note(Json::Value& kept, const std::string& user, int apple) {
    constexpr Json::ArrayIndex Shown = 10;
    Json::Value one;
    one["user"] = user;
    one["apple"] = apple;
    // The number runs on for the whole record, although only the latest entries are kept; it
    // doesn't start again when old ones go.
    one["number"] = kept["count"] = kept["count"].asInt() + 1;
    kept["latest"].append(one);
    Json::Value gone;
    // One entry comes in with each call, so removing the oldest one is enough to hold the limit.
    if (kept["latest"].size() > Shown) kept["latest"].removeIndex(0, &gone);
}

// Neighbours' visits are made up when someone looks, one every 25 seconds since the last look.
Json::Value& visitors(sample::Server& server) {
    constexpr i64 Between = 25, Before = 6;
    Json::Value& kept = sample::stateOfActivity(server, Event);
    const std::vector<std::string> others = sample::neighbours(server);
    // After a long pause only the last 150 seconds are made up. At 1000 with nothing kept, the
    // visits are those of 850, 875 and so on to 1000, seven in all, and the next is due at 1025.
    i64 next = std::max(kept["next"].asInt64(), server.now() - Before * Between);
    for (; next <= server.now() && !others.empty(); next += Between)
        note(kept, others[size_t(next / Between * 7) % others.size()], 1);
    kept["next"] = Json::Int64(next);
    return kept;
}

std::vector<WORLDTREE_USERINFO> visitorEntries(sample::Server& server) {
    std::vector<WORLDTREE_USERINFO> all;
    for (const Json::Value& one : visitors(server)["latest"]) {
        const std::string user = one["user"].asString();
        all.push_back({.user = std::stoll(user),
                       .number = one["number"].asUInt(),
                       .head = sample::headOf(server, user),
                       .name = Text{sample::nameOf(server, user)},
                       .apple = u8(one["apple"].asUInt())});
    }
    return all;
}

// ---- ranks. Neighbours, and members whom nobody plays, water as long as players can.

// Of an hour: nobody waters on the last day.
i64 passed(i64 secondsLeft) {
    constexpr i64 Open = Hour * (LastDay - 1) / LastDay;
    return std::clamp<i64>(Hour - secondsLeft, 0, Open) * Hour / Open;
}

std::vector<sample::Ranked> players(sample::Server& server, i64 run, i64 secondsLeft) {
    std::vector<sample::Ranked> all = sample::ranked(server, [=](const sample::Contender& one) {
        // Neighbour 40 has 40 * 2100 / 3600 = 23 waterings at half time and 40 at the end.
        if (one.neighbour) return sample::Score{i32(one.neighbour * passed(secondsLeft) / Hour)};
        return sample::Score{sample::recordOf(std::as_const(one.player)["worldTree"], run)["waterings"].asInt()};
    });
    // The alliance's name and banner are filled in afterwards for players and neighbours alike;
    // whoever has no alliance keeps the entry as it was.
    for (sample::Ranked& one : all)
        if (const Json::Value* alliance = sample::allianceOf(server, std::to_string(one.user))) {
            one.secondName = (*alliance)["name"].asString();
            one.banner = u8((*alliance)["banner"].asUInt());
        }
    return all;
}

// Each member adds up to 6 waterings as time passes, on top of those that count has recorded for
// this run. Ten members with 1800 seconds left give 10 * 6 * 2100 / 3600 = 35. An alliance without
// recorded waterings has no object yet, hence the check.
i32 scoreOf(const Json::Value& alliance, i64 run, i64 secondsLeft) {
    constexpr i64 OfMember = 6;
    const Json::Value& own = alliance["worldTree"];
    const i64 others = i64(alliance["members"].size()) * OfMember * passed(secondsLeft) / Hour;
    return i32(others + (own.isObject() ? own[std::to_string(run)].asInt() : 0));
}

void count(Json::Value& alliance, i64 run, int times) {
    constexpr Json::ArrayIndex Kept = 48;  // hours, so that a player who comes back later is still paid
    Json::Value& own = alliance["worldTree"];
    sample::addTo(own[std::to_string(run)], times);
    while (own.size() > Kept) own.removeMember(own.getMemberNames().front());
}

std::vector<sample::Ranked> alliances(Client& client, i64 run, i64 secondsLeft) {
    const Json::Value* own = sample::allianceOf(client);
    std::vector<sample::Ranked> all;
    for (const Json::Value& one : sample::alliances(client.server)) {
        const bool isOwn = own && (*own)["id"] == one["id"];
        all.push_back({.name = "",
                       .secondName = one["name"].asString(),
                       .user = isOwn ? std::stoll(client.user) : 0,
                       .value = scoreOf(one, run, secondsLeft),
                       .banner = u8(one["banner"].asUInt()),
                       .thirdValue = one["id"].asInt()});
    }
    // A stable sort leaves alliances with equal scores in the order in which they were listed.
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::value);
    return all;
}

// ---- a player's part

// player["worldTree"]: {season, variant, currency, waterings, counted, free, bought: {}, packs: {}, claimed: [{}, {}],
//                       bosses: [], waves, isLast}
struct Garden {
    // Works directly on the player's stored record. Making one is not a mere look: the constructor
    // may pay for the last run and begin a new one, so code that mustn't start a record asks
    // hasBegun first.
    enum E_Result : u8 { Done, Over, TooFew, BagFull, LimitReached, MailboxFull = 7 };

    explicit Garden(Client& client) : client(client), state(client.player()["worldTree"]) {
        const bool isNew = !state.isMember("free"), isOver = !isNew && state["season"].asInt64() != present();
        // If sendLeft declines, the old record stays in place. Then run differs from present(),
        // left() is 0, and progress is measured as at the end of that old run.
        if (isNew || (isOver && sendLeft(client, "worldTree"))) {
            // Has to come before begin, which replaces the season, variant and waterings that the
            // payment is worked out from.
            payRanks();
            begin();
        }
        run = state["season"].asInt64();
        variant = get("variant");
    }

    void begin() {
        sample::beginRecord(state, present(), {"waterings"});
        const int turn = sample::turnOfActivity(client.server, Event);
        // The table of the other two events may lack this one.
        state["variant"] = variant = settings(turn) ? turn : Tree;
        state["free"] = rules(variant).free;
        state["waves"] = number(settings(variant), "Waves");
        // One gauge for each of the three bosses, also when another variant has its turn, because
        // tell reads all three.
        for (int boss = 0; boss < 3; ++boss) state["bosses"].append(0);
    }

    int get(const char* what) const { return state[what].asInt(); }
    void add(const char* what, int by) { state[what] = get(what) + by; }
    i64 present() const { return sample::runOfActivity(client.server, Event); }
    bool isLastDay() const { return sample::dayOfActivity(client, Event) >= LastDay; }
    // An old run has no time left, so neighbours and unplayed members count in full.
    i64 left() const { return run == present() ? sample::secondsOfActivity(client, Event) : 0; }

    // ---- ranks of the run that is over, by letter

    void pay(const std::vector<sample::Ranked>& all, T_ThemeActivity::E_Rewards list, const char* text) {
        const auto own = std::ranges::find(all, std::stoll(client.user), &sample::Ranked::user);
        const int place = int(own - all.begin()) + 1;
        if (own == all.end()) return;
        for (const T_WorldTreeReward& band : rules(get("variant")).rewards[list]) {
            // A band whose second bound is below the first means a single place: 3 and 0 stand for
            // place 3 alone.
            if (place < band.TypeFirst || place > std::max(band.TypeFirst, band.TypeSecond)) continue;
            return send(client.server, client.user,
                        {.title = settings(get("variant"))->Attribute("Name"),
                         .body = text,
                         .goods = sample::written(sample::goods(band.Reward)),
                         .words = {std::to_string(place)}});
        }
    }
    void payRanks() {
        // During construction the fields run and variant aren't set yet, so the season and the
        // variant are read from the record.
        const i64 before = state["season"].asInt64();
        // The alliance's rank, too, pays only members who watered themselves.
        if (get("waterings") < 1) return;
        pay(players(client.server, before, 0), T_ThemeActivity::Ranks, "You came in as number %s.");
        pay(alliances(client, before, 0), T_ThemeActivity::AllianceRanks, "Your alliance came in as number %s.");
    }

    // ---- goals

    i64 progress(int list) {
        if (!list) return get("waterings");
        const Json::Value* alliance = sample::allianceOf(client);
        return alliance ? scoreOf(*alliance, run, left()) : 0;
    }
    bool isClaimed(int list, int id) { return state["claimed"][list].isMember(std::to_string(id)); }
    // TypeFirst is the number of waterings that a goal takes, and Points serves as its id. The
    // last day isn't checked here, because the leftovers use this too after the run is over.
    bool isDue(int list, const T_WorldTreeReward& goal) {
        return progress(list) >= goal.TypeFirst && !isClaimed(list, goal.Points);
    }
    bool hasNews(int list) {
        return std::ranges::any_of(rules(variant).rewards[size_t(list)],
                                   [&](const T_WorldTreeReward& goal) { return isDue(list, goal); });
    }
    bool hasNews() { return !isLastDay() && (hasNews(0) || hasNews(1)); }
    bool isWaiting() { return hasNews() || (!isLastDay() && get("free") > 0); }  // for the player

    u8 claim(int list, int id, std::vector<Goods>& rewards) {
        enum : u8 { Taken = 2, NoRoom, NoAlliance };
        const auto* goal = First(rules(variant).rewards[size_t(list)], &T_WorldTreeReward::Points, id);
        if (list && !sample::allianceOf(client)) return NoAlliance;
        // An unknown goal, one not yet reached and any goal on the last day get the same answer as
        // one already taken.
        if (!goal || isLastDay() || !isDue(list, *goal)) return Taken;
        rewards = sample::goods(goal->Reward);
        if (!deliver(client, rewards)) return NoRoom;
        // Marked only after the delivery succeeded, so a player without room can claim again
        // later.
        state["claimed"][list][std::to_string(id)] = true;
        return Done;
    }

    // ---- waterings

    // The prizes of a watering. Those from `bonus` on come out of a boss's full gauge.
    std::vector<Goods> draw(int times, int boss, size_t& bonus) {
        std::vector<sample::Prize> pool;
        if (variant == Tree)
            for (Row row : section(variant, Fruit))
                pool.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
        else if (variant == Bosses)
            pool = sample::prizesIn(groupOf("P3", boss));
        else
            for (const TypeResInfoBig& prize : rules(variant).prizes) pool.push_back({sample::goods(prize), 1});
        std::vector<Goods> won;
        // Adds to an equal prize from index `from` on, or appends a new one. Starting at `bonus`
        // keeps a gauge's prize apart even if the same goods were drawn before.
        const auto take = [&](const Goods& prize, size_t from) {
            const auto same = std::find_if(won.begin() + i64(from), won.end(), [&](const Goods& one) {
                return one.kind == prize.kind && one.id == prize.id;
            });
            same == won.end() ? won.push_back(prize) : void(same->amount += prize.amount);
        };
        for (int i = 0; i < times; ++i) take(sample::draw(pool).goods, 0);
        bonus = won.size();
        const int before = get("waterings"), each = rules(variant).bonus;
        // The tree gives its bonus when a multiple of `each` is passed: with 10, going from 8 to
        // 18 waterings passes 10, as 18 / 10 is greater than 8 / 10.
        if (variant == Tree && (before + times) / each > before / each)
            take(sample::goods(settings(variant)->Attribute("Bonus"))[0], 0);
        if (variant == Bosses && gaugeOf(boss) + times >= most(boss)) {
            const std::string group = groupOf("P1", boss);
            // The group's prizes follow its first comma. Without a comma, find gives npos, npos +
            // 1 is 0, and the whole group is read.
            take(sample::draw(sample::prizesIn(group.substr(group.find(',') + 1))).goods, bonus);
        }
        return won;
    }
    // Groups are separated by semicolons, one per boss, counted from 0.
    std::string groupOf(const char* attribute, int boss) const {
        std::istringstream groups(settings(variant)->Attribute(attribute));
        std::string group;
        for (int i = 0; i <= boss; ++i) std::getline(groups, group, ';');
        return group;
    }
    int gaugeOf(int boss) const { return std::as_const(state)["bosses"][boss].asInt(); }
    int most(int boss) const { return rules(variant).bosses[size_t(boss)].most; }

    E_Result water(int kind, int boss, std::vector<Goods>& won, size_t& bonus) {
        // Kind 0 is free and waters once, 1 waters once and 2 ten times; 11 and 12 do the same
        // with the golden can, which only the tree accepts.
        const int times = kind % 10 == 2 ? 10 : 1, item = kind > 10 ? GoldenCan : itemOf(variant);
        const bool isFree = !kind;
        if (isLastDay() || boss > 2 || (isFree && get("free") < 1) || (kind > 10 && variant != Tree)) return Over;
        // The limit concerns paid waterings alone; free ones aren't added to "counted".
        if (!isFree && get("counted") + times > rules(variant).limit) return LimitReached;
        if (!isFree && sample::countOfItem(client, item) < times) return TooFew;
        // From here to the last refusal nothing is taken or counted, so a full bag or mailbox
        // costs the player neither items nor his free watering.
        won = draw(times, boss, bonus);
        if (variant == Tree) {
            if (!deliver(client, won)) return BagFull;  // one full stack among many must not refuse what was drawn
        } else {
            if (!sample::hasLetterRoom(client, sample::lettersFor(won.size()))) return MailboxFull;
            send(
                client.server, client.user,
                {.title = settings(variant)->Attribute("Name"), .body = "Your spoils.", .goods = sample::written(won)});
        }
        isFree ? add("free", -1) : (void)sample::takeItem(client, item, times);
        if (!isFree) add("counted", times);
        add("waterings", times);
        add("currency", times * number(settings(variant), "Currency"));
        // What goes beyond a full gauge is carried over: 95 + 10 with a limit of 100 leaves 5. It
        // is the same sum for which draw has just given the bonus.
        if (variant == Bosses) state["bosses"][boss] = (gaugeOf(boss) + times) % most(boss);
        // A single watering beats one wave, ten at once beat all that are left; at 0 the number
        // starts again from the table.
        const int waves = times == 10 ? 0 : get("waves") - 1;
        if (variant == Gates) state["waves"] = waves > 0 ? waves : number(settings(variant), "Waves");
        if (Json::Value* alliance = sample::allianceOf(client)) count(*alliance, run, times);
        note(visitors(client.server), client.user, times == 10 ? 2 : 1);
        sample::did(client, "tree.watered", times);
        return Done;
    }

    // ---- purchases

    enum E_Purchase : u8 { Bought, TooPoor, SoldOut, NoRoom, NoLetters };

    // Unlike packs, the shop has no check for the last day, so currency can still be spent then.
    E_Purchase buy(int id, int units) {
        const auto* offer = First(rules(variant).shop, &T_WorldTreeShopData::ID, id);
        if (!offer || units < 1 || units > 999) return SoldOut;
        Json::Value& bought = state["bought"][std::to_string(id)];
        // A BuyNum of 0 means that there is no limit.
        if (offer->BuyNum && bought.asInt() + units > offer->BuyNum) return SoldOut;
        if (get("currency") < offer->Num * units) return TooPoor;
        Goods goods = sample::goods(offer->Reward);
        goods.amount *= units;
        if (!deliver(client, {goods})) return NoRoom;
        // Paid after the delivery, so a refusal for lack of room costs nothing.
        add("currency", -offer->Num * units);
        // Capped because the messages carry this count in 8 bits.
        bought = std::min(bought.asInt() + units, 255);
        return Bought;
    }

    E_Purchase buyPack(int id, bool withDiamonds) {
        Row row = sample::findRow(section(variant, Packs), id, "Points");
        const auto& pack = sample::as<T_WorldTreeGift>(row);
        Json::Value& bought = state["packs"][std::to_string(id)];
        // A Type above 0 is the pack's price in credit, otherwise it is sold for diamonds at its
        // "Crystal" price. Asking with the wrong purse counts as sold out.
        if (!row || isLastDay() || withDiamonds == (pack.Type > 0)) return SoldOut;
        if (pack.BuyNum && bought.asInt() >= pack.BuyNum) return SoldOut;
        const int price = withDiamonds ? number(row, "Crystal") : pack.Type;
        const sample::E_Kind purse = withDiamonds ? sample::Diamonds : sample::Credit;
        if (sample::amount(client, purse) < price) return TooPoor;
        if (!deliver(client, sample::goods(pack.Reward))) return NoLetters;
        change(client, purse, -price);
        bought = std::min(bought.asInt() + 1, 255);
        return Bought;
    }

    void answerPurchase(E_Purchase result, bool isPack, int id, bool withDiamonds = false) {
        const Json::Value& bought = state[isPack ? "packs" : "bought"];
        // Reads the count from the record, so the purchase must be carried out before this is
        // called.
        Filled<MSG_RESP_WORLDTREE_BUY> answer(
            {.result = result, .kind = isPack, .id = u8(id), .bought = u8(bought[std::to_string(id)].asUInt())});
        answer->currency = u32(get("currency"));
        answer->shop = variant == Tree;
        answer->lacksDiamonds = withDiamonds;
        client.send(answer);
    }

    // ---- messages

    void tell() {
        enum { Running, Ended = 3 };
        // Remembers what the player was told, so that TICK can notice when the last day begins.
        state["isLast"] = isLastDay();
        Filled<MSG_RESP_AC_WORLDTREE_INFO> told({.seconds = sample::secondsOfActivity(client, Event),
                                                 .owner = std::stoll(client.user),
                                                 .currency = u32(get("currency")),
                                                 .waterings = u16(get("waterings")),
                                                 .counted = u16(get("counted")),
                                                 .activity = Event,
                                                 .state = isLastDay() ? u8(Ended) : u8(Running),
                                                 .isSeen = !isWaiting(),
                                                 .free = u8(get("free")),
                                                 .hasAchievement = hasNews(),
                                                 .variant = T_ThemeActivityMode(variant),
                                                 .waves = u8(get("waves"))});
        for (const WORLDTREE_USERINFO& visitor : visitorEntries(client.server))
            told->waterers.at(told->watererCount++) = visitor;
        for (Row row : section(variant, Packs))
            told->gifts.at(told->giftCount++) = {.price = number(row, "Crystal"),
                                                 .id = u8(number(row, "Points")),
                                                 .bought = u8(state["packs"][row->Attribute("Points")].asUInt())};
        for (const std::string& id : state["bought"].getMemberNames())
            told->purchases.at(told->purchaseCount++) = {u8(std::stoi(id)), u8(state["bought"][id].asUInt())};
        for (int boss = 0; boss < 3; ++boss) told->bosses[size_t(boss)] = u8(gaugeOf(boss));
        client.send(told);
    }

    Client& client;
    Json::Value& state;
    i64 run = 0;
    int variant = Tree;
};

// Rewards from `marked` on are shown as a bonus.
u8 layRewards(std::array<EventReward, 20>& rewards, const std::vector<Goods>& goods, size_t marked = SIZE_MAX) {
    for (size_t i = 0; i < goods.size(); ++i) {
        rewards.at(i) = goods[i];
        rewards[i].mark = i >= marked ? 2 : 0;
    }
    return u8(goods.size());
}

// Tells whether there is a record without making a Garden, which would begin one.
bool hasBegun(Client& client) { return client.player().isMember("worldTree"); }

}  // namespace

LEFTOVERS(worldTree, settings(client.player()["worldTree"]["variant"].asInt())->Attribute("Name")) {
    Garden garden(client);
    if (!garden.get("waterings")) return;  // his alliance's goals are for those who took part
    for (int list = 0; list < 2; ++list)
        for (const T_WorldTreeReward& goal : rules(garden.variant).rewards[size_t(list)])
            if (garden.isDue(list, goal)) left += sample::goods(goal.Reward);
}
// Whoever leaves his alliance can't claim its goals any more.
LEFTOVERS(allianceGoals, "Your alliance's goals") {
    constexpr int OfAlliance = 1;
    if (!hasBegun(client)) return;
    Garden garden(client);
    if (!garden.get("waterings")) return;
    for (const T_WorldTreeReward& goal : rules(garden.variant).rewards[OfAlliance]) {
        if (!garden.isDue(OfAlliance, goal)) continue;
        left += sample::goods(goal.Reward);
        // This record goes on after the player leaves. Without the mark he could claim the same
        // goal again in his next alliance.
        garden.state["claimed"][OfAlliance][std::to_string(goal.Points)] = true;
    }
}
ACTIVITY(149) {
    constexpr u8 WholeText = 3;
    Garden garden(client);
    Filled<MSG_RESP_AC_CONTENT, 6529> content({.activity = Event, .part = WholeText});
    content->text(sample::translated(client, settings(garden.variant)->Attribute("Text")));
    client.send(content);
    garden.tell();
}
ACTIVITY_NEWS(149) { return Garden(client).isWaiting(); }

ANSWER(MSG_REQUEST_WORLDTREEPOUR) {
    Garden garden(client);
    const int kind = request.kind, boss = request.boss;
    std::vector<Goods> won;
    size_t bonus = 0;
    // The turn may have changed while the player's screen was open. Then nothing is watered, and
    // the answer is followed by the current state.
    const bool isTurn = request.mode == garden.variant;
    const Garden::E_Result result = isTurn ? garden.water(kind, boss, won, bonus) : Garden::Over;
    Filled<MSG_RESP_WORLDTREE_POUR> answer(
        {.result = result, .kind = u8(kind), .waterings = u16(garden.get("waterings"))});
    // Prizes are laid out only on success, because `won` is already filled when the bag or mailbox
    // refuses them.
    if (!result) {
        for (const WORLDTREE_USERINFO& visitor : visitorEntries(client.server))
            answer->waterers.at(answer->watererCount++) = visitor;
        answer->rewardCount = layRewards(answer->rewards, won, garden.variant == Bosses ? bonus : SIZE_MAX);
    }
    answer->currency = u32(garden.get("currency"));
    answer->counted = u16(garden.get("counted"));
    answer->free = u8(garden.get("free"));
    answer->hasAchievement = garden.hasNews();
    // A boss number that water has refused still gets here, so it is checked again before it is
    // used as an index.
    answer->progress = u8(garden.variant == Bosses && boss < 3 ? garden.gaugeOf(boss) : garden.get("waves"));
    answer->isShown = true;
    answer->boss = u8(boss);
    client.send(answer);
    if (result == Garden::Over) garden.tell();  // the player's screen was out of date
}

ANSWER(6505) {
    Garden garden(client);
    Filled<MSG_RESP_WORLDTREE_ACHIEVEMENT_INFO> answer({.allianceProgress = u32(garden.progress(1))});
    answer->progress = u16(garden.progress(0));
    for (int list = 0; list < 2; ++list) {
        const auto place = size_t(list);
        for (const std::string& id : garden.state["claimed"][list].getMemberNames())
            answer->claimed[place].at(answer->claimedCounts[place]++) = u8(std::stoi(id));
        answer->hasNews[place] = garden.hasNews(list);
    }
    client.send(answer);
}

ANSWER(MSG_REQUEST_WORLDTREEBUY) {
    Garden garden(client);
    const bool isPack = request.kind;
    const int id = request.id;
    // The two fields swap their meaning: for packs countOrMode holds the variant, for the shop it
    // holds the units and modeOrCount the variant. If the variant is an old one, the player gets
    // the current state instead of a purchase.
    if ((isPack ? request.countOrMode : request.modeOrCount) != garden.variant) return garden.tell();
    garden.answerPurchase(isPack ? garden.buyPack(id, false) : garden.buy(id, request.countOrMode), isPack, id);
}

ANSWER(MSG_REQUEST_WORLDTREEACHIEVEMENTGAIN) {
    Garden garden(client);
    // Any value other than 0 means the alliance's list, so the index stays within the two lists.
    const int list = request.list ? 1 : 0, id = request.id;
    std::vector<Goods> rewards;
    const u8 result = garden.claim(list, id, rewards);
    Filled<MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN> answer({.allianceProgress = u32(garden.progress(1))});
    if (!result) answer->rewardCount = layRewards(answer->rewards, rewards);
    answer->currency = u32(garden.get("currency"));
    answer->progress = u16(garden.progress(0));
    answer->id = u8(id);
    answer->result = result;
    answer->list = u8(list);
    answer->hasNews = garden.hasNews(list);
    client.send(answer);
}

// The way for packs that cost diamonds; MSG_REQUEST_WORLDTREEBUY sells those for credit.
static void sellPack(Client& client, int id) {
    Garden garden(client);
    garden.answerPurchase(garden.buyPack(id, true), true, id, true);
}
PURCHASE(55) { sellPack(client, request.id); }
PURCHASE(56) { sellPack(client, request.id); }

// Won battles bring the items that waterings take.
HEARS(worldTree) {
    if (deed != "fight.won" || !hasBegun(client)) return;
    Garden garden(client);
    // Three items for each won battle, of the kind that the record's variant takes; none on the
    // last day, when nobody can water.
    if (!garden.isLastDay()) sample::giveItem(client, itemOf(garden.variant), ItemsOfFight * count);
}

ENTER(worldTree) {
    // Made only for what its constructor does: a player who returns after a run is paid, and his
    // new record begins.
    if (hasBegun(client)) Garden{client};
}
// The event's last day and the next event are told to players who are online when they begin.
TICK(worldTree) {
    if (!hasBegun(client)) return;
    // Read before the Garden is made, since its constructor may already move the record to the
    // next run.
    const i64 before = client.player()["worldTree"]["season"].asInt64();
    Garden garden(client);
    if (garden.run != before || garden.state["isLast"].asBool() != garden.isLastDay()) garden.tell();
}

RANKING(22) {
    return players(client.server, sample::runOfActivity(client.server, Event),
                   sample::secondsOfActivity(client, Event));
}
RANKING(23) {
    return alliances(client, sample::runOfActivity(client.server, Event), sample::secondsOfActivity(client, Event));
}
template <int List>
static i32 ownScore(Client& client) {
    // A player without a record scores 0 in the ranking of players, and no record is begun for
    // him. The alliance's score needs the Garden in any case.
    return hasBegun(client) || List ? i32(Garden(client).progress(List)) : 0;
}
// Evaluated before main's work begins, only for its effect of registering both functions under the
// numbers of the rankings above.
static const bool s_tellsScores =
    sample::enlist(sample::ownValues(), 22, ownScore<0>) && sample::enlist(sample::ownValues(), 23, ownScore<1>);
