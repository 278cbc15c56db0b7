// The long line, a fishing game. The client plays a dive; the server says what has to be in the sea, and takes no more
// than gear and sea allow.
#include "Classes/Net/NetCenter/FishingHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Mail.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::MiniGame;
using sample::Row;

namespace {

// The macros at the end repeat the first two as plain numbers: 6 for the mini game and 184 for the
// activity. They have to change together.
constexpr int Fishing = 6, Hub = 184, FishType = 1;
// The numbers are also the kinds of goods, 68 to 76, that the GOODS handlers take. The order
// counts: stock() sends the five from Play to Light by position, and start() reads the request's
// items from Guard on.
enum E_Reward { Play = 68, PremiumPlay, Guard, Scout, Light, Currency, Horn, Ticket, Points };
enum E_Gear { Hook = 1, Line, Weight };
// Done has to stay 0, because the callers test a result as a condition and take anything else for
// a refusal.
enum E_Result : u8 { Done, Over, LastDay, TooPoor, Failed = 8, FullMailbox = 9, Silent = 99 };
enum E_Claim { Kinds = 1, Stars, Wheel = 4, Complete };

std::string keyOf(int number) { return std::to_string(number); }
// 101 percent-hundredths become 2, 100 become 1 and 0 stays 0. The product is an i64, so callers
// widen a factor before they multiply.
int roundedUp(i64 product) { return int((product + 99) / 100); }  // of percents

// The state of a season: {held: {reward: amount}, gear: {kind: level}, kinds: {element: claimed}, stars: the last box,
// complete: {type: true}, record: metres, playsSince, dive: {sea, times, items, forced: [element], gear}, last: what
// the last dive brought}
struct Sea {
    // Takes a reference into the game's state, so changes are made in place; `game` has to be
    // declared before `state` for that. The first visit, when the state is null, brings the
    // starting supplies and level 1 for all gear.
    explicit Sea(Client& client) : client(client), game(client, Fishing), state(game.state()["fishing"]) {
        if (!state.isNull()) return;
        for (const auto& [reward, amount] :
             std::map<int, int>{{PremiumPlay, 1}, {Guard, 2}, {Scout, 2}, {Light, 1}, {Horn, 1}, {Ticket, 1}})
            state["held"][keyOf(reward)] = amount;
        for (int gear : {Hook, Line, Weight}) state["gear"][keyOf(gear)] = 1;
        game.state()["group"] = map();
    }

    // ---- the table

    static Row table() { return sample::table("DiveFish"); }
    // Group 4 has the elements that can be caught, 5 the levels of gear, 6 the boxes for stars and
    // 7 the slots of the wheel.
    static Row group(int type) { return sample::findRow(table(), type, "TypeID"); }
    // Null for an unknown id. Ids from a request have to be checked for that before the row is
    // used.
    static Row elementRow(int id) { return sample::findRow(group(4), id, "Param"); }
    Row gearRow(int gear, int level) const {
        return sample::findRow(sample::findRow(group(5), gear, "Param"), level, "RodLevel");
    }
    // The meaning depends on the gear: for the line it is the greatest depth, for the hook the
    // room for the catch.
    int effectOf(int gear) const { return gearRow(gear, levelOf(gear))->IntAttribute("Params"); }
    int levelOf(int gear) const { return state["gear"][keyOf(gear)].asInt(); }
    int allLevels() const { return levelOf(Hook) + levelOf(Line) + levelOf(Weight); }
    static int limit() { return table()->IntAttribute("MaxCount"); }

    // Seasons take turns with two maps: an even season number gives map 1, an odd one map 2.
    int map() const { return 1 + int(MiniGame::season.number(client.server) % 2); }
    bool livesHere(Row element, int deepest) const {
        return element->IntAttribute("MinDepth") <= deepest &&
               std::ranges::count(sample::numbersOf(element, "Enum"), map()) > 0;
    }

    // ---- the player's supplies. Plays come back one by one.

    int held(int reward) const { return state["held"][keyOf(reward)].asInt(); }
    // A negative amount spends. Points belong to the mini game and plays to their regrowth; the
    // rest is kept here and stops at 0. That stop would hide a shortage, so whoever spends
    // compares with held() first.
    void change(int reward, int by) {
        if (reward == Points) return game.gain(by);
        if (reward == Play) return plays().change(by);
        state["held"][keyOf(reward)] = std::max(held(reward) + by, 0);
    }
    // Works on the kept count and on the time since which plays grow back. Call count() before
    // held(Play), or plays that have come back since are missed.
    sample::Regrowth plays() {
        return {state["held"][keyOf(Play)], state["playsSince"], limit(), 60 * table()->IntAttribute("Minutes"),
                client.server.now()};
    }

    // ---- a dive

    E_Result start(const MSG_REQUEST_AC_DIVE_FISH_OPERATE& request) {
        if (!game.isOpen()) return LastDay;
        // The answer then describes the same dive again, and nothing more is taken.
        if (!state["dive"].isNull()) return Done;  // the dive broke off, and is paid for
        if (request.goesOn) return Silent;
        const int play = request.way ? PremiumPlay : Play, times = request.multiplier, called = request.horn;
        // Five or ten plays at once need the sum of the three gear levels that also opens the
        // wheel.
        if (times != 1 && ((times != 5 && times != 10) || allLevels() < table()->IntAttribute("WheelCond")))
            return Silent;
        Row horn = called ? elementRow(called) : nullptr;
        // The horn calls one element by its id, which must live on this map and within the reach
        // of the line.
        if (called && (!horn || !livesHere(horn, effectOf(Line)))) return Silent;
        std::vector<int> costs{play};
        for (int item : {Guard, Scout, Light})
            if (request.items[item - Guard]) costs.push_back(item);
        if (called) costs.push_back(Horn);
        plays().count();
        // All costs are checked before any is taken, so a refusal leaves the supplies whole. Each
        // is paid once for every play: 5 times with a guard costs 5 plays and 5 guards.
        for (int cost : costs)
            if (held(cost) < times) return TooPoor;
        for (int cost : costs) change(cost, -times);

        Json::Value dive;
        dive["sea"] = play == PremiumPlay;
        dive["times"] = times;
        // The list also holds the play itself. answerStart() looks up the guard, scout and light
        // in it.
        for (int cost : costs) dive["uses"][keyOf(cost)] = true;
        if (called) dive["forced"].append(called);
        // A premium dive gets three rare fish, another gets one. The same fish may be drawn twice
        // and may then be caught twice. Zero means that none lives here, and adds nothing.
        for (int i = 0; i < (play == PremiumPlay ? 3 : 1); ++i)
            if (const int rare = rareFish()) dive["forced"].append(rare);
        state["dive"] = dive;
        did(client, "fish.dived");
        return Done;
    }

    // Fish of four stars and more aren't dealt by the game itself.
    int rareFish() const {
        std::vector<int> all;
        for (Row row : group(4))
            if (row->IntAttribute("Star") > 3 && livesHere(row, effectOf(Line) - 1000))
                all.push_back(row->IntAttribute("Param"));
        return all.empty() ? 0 : all[sample::dice()() % all.size()];
    }

    // The catch that the player reports, if it is possible.
    std::optional<std::map<int, int>> catchOf(const MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT& request) const {
        // Sums by element, so that one element reported in several entries is still held to the
        // limits below.
        std::map<int, int> caught;
        const i64 depth = request.depth, deepest = effectOf(Line);
        // The hook limits the catch by HookCount, the line by number: a line of 2000 allows 2 *
        // (2000 / 400) = 10 pieces.
        i64 room = effectOf(Hook), rows = 2 * (deepest / 400);
        if (depth > deepest + 100) return {};
        for (const FishCount& fish : request.caught()) {
            const int id = int(fish.element), count = fish.count;
            Row element = elementRow(id);
            if (!element || count < 1 || !livesHere(element, int(deepest))) return {};
            // The id is compared as a signed number, as start() has stored it; JsonCpp holds
            // values of different types to be unequal.
            const int forced = int(std::ranges::count(state["dive"]["forced"], Json::Value(id)));
            caught[id] += count;
            // An element above three stars can be caught as often as this dive's list has it, by
            // horn or by draw. If it is listed once, a second one makes the whole report
            // impossible.
            if (element->IntAttribute("Star") > 3 && caught[id] > forced) return {};
            room -= i64(count) * element->IntAttribute("HookCount");
            rows -= count;
        }
        // An empty catch is possible and gives an empty map. No value means that the report is
        // refused.
        return room < 0 || rows < 0 ? std::nullopt : std::optional(caught);
    }

    E_Result land(const MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT& request) {
        constexpr u32 GivenUp = 1;
        const int tickets = request.tickets;
        // A report with tickets isn't a landing: it adds to the dive that was landed before.
        if (tickets) return useTickets(tickets);
        const u32 depth = request.depth;
        // Done makes answerLanding() send the last result again, without paying for it again.
        if (state["dive"].isNull())  // the answer was lost, or the player has left since
            return state["last"].isNull() || depth == GivenUp ? Silent : Done;
        const auto caught = catchOf(request);
        // A copy, because the next line removes the original and the number of plays is needed
        // further down. The dive goes even if the catch is refused, so it can't be reported a
        // second time.
        const Json::Value dive = state["dive"];
        state.removeMember("dive");
        if (!caught) return Failed;
        if (depth == GivenUp) {
            // Without a last dive, a repeated report stays silent and tickets have nothing to add
            // to.
            state.removeMember("last");
            return Silent;
        }
        // Keeps the amounts for one play, without multiplier or pass. Tickets count from these,
        // and the answer sends them as the base.
        Json::Value last;
        int currency = 0, points = 0;
        for (const auto& [id, count] : *caught) {
            Row element = elementRow(id);
            currency += count * element->IntAttribute("Currency");
            points += count * element->IntAttribute("Integral");
            Json::Value& one = last["caught"].append(Json::arrayValue);
            // Must be asked before the element enters the book below, or nothing would be new. In
            // the book, false means caught but not yet rewarded.
            one.append(!state["kinds"].isMember(keyOf(id)));
            one.append(id);
            one.append(count);
            if (!state["kinds"].isMember(keyOf(id))) state["kinds"][keyOf(id)] = false;
            did(client, "fish.caught", count);
        }
        last["depth"] = depth;
        last["times"] = dive["times"];
        last["currency"] = currency;
        last["points"] = points;
        // Compared before the record is raised, and in whole metres: with a record of 123, a depth
        // of 12399 gives 123 and is no new record.
        last["isRecord"] = int(depth / 100) > state["record"].asInt();
        state["record"] = std::max(state["record"].asInt(), int(depth / 100));
        state["last"] = last;
        const int times = dive["times"].asInt();
        // The pass's bonus is rounded up once over all plays: 5 times 30 with 15 percent is 150 +
        // 23 = 173.
        change(Currency, times * currency + (game.isVip() ? roundedUp(i64(times) * currency * percents().second) : 0));
        change(Points, times * points + (game.isVip() ? roundedUp(i64(times) * points * percents().first) : 0));
        return Done;
    }

    // "10,15" gives 10 percent more points and 15 percent more currency. A number that is missing
    // counts as 0.
    static std::pair<int, int> percents() {  // the pass's bonus on points and on currency
        std::pair<int, int> both;
        sscanf(table()->Attribute("BPBonus"), "%d,%d", &both.first, &both.second);
        return both;
    }

    // More for the last dive, once.
    E_Result useTickets(int count) {
        Json::Value& last = state["last"];
        // The number of tickets is noted in the last dive, so a second use for the same dive
        // fails.
        if (last.isNull() || last["tickets"].asInt()) return Failed;
        if (held(Ticket) < count) return TooPoor;
        change(Ticket, -count);
        last["tickets"] = count;
        const int each = table()->IntAttribute("CouponBonus");
        // Rounded up for each ticket, unlike the pass's bonus: a base of 35 at 50 percent gives
        // 18, and two tickets give 36. The multiplier of the dive has no part in it.
        change(Currency, count * roundedUp(i64(last["currency"].asInt()) * each));
        change(Points, count * roundedUp(i64(last["points"].asInt()) * each));
        return Done;
    }

    // ---- gear, the book and the wheel

    E_Result upgrade(int gear, int level) {
        // The client names the level that it wants, which must be the next one. A request that
        // arrives twice is therefore refused the second time and not paid as a further level.
        if (gear < Hook || gear > Weight || level != levelOf(gear) + 1) return Silent;
        // Price and condition stand in the row of the present level: going from 3 to 4 costs the
        // Quantity of level 3. No next row means that the gear is at its last level.
        Row now = gearRow(gear, level - 1), next = gearRow(gear, level);
        // Names another piece of gear that must have reached UnlockLvl first; 0 means no
        // condition.
        const int other = now->IntAttribute("PrevRod");
        if (!next || (other && levelOf(other) < now->IntAttribute("UnlockLvl"))) return Silent;
        if (!game.isOpen()) return LastDay;
        if (held(Currency) < now->IntAttribute("Quantity")) return TooPoor;
        change(Currency, -now->IntAttribute("Quantity"));
        state["gear"][keyOf(gear)] = level;
        did(client, "fish.upgraded");
        return Done;
    }

    // An element counts once, however many were caught and whether or not it has been rewarded.
    // Its row is used unchecked, so an element must stay in the table while a player's book has
    // it.
    int stars() const {
        int sum = 0;
        for (const std::string& id : state["kinds"].getMemberNames())
            sum += elementRow(std::stoi(id))->IntAttribute("Star");
        return sum;
    }

    // All rewards of the book pass through here. At the season's end they go to the heap that
    // `left` points to, which can't be refused; otherwise a failed delivery becomes FullMailbox.
    E_Result pay(const std::vector<Goods>& goods) {
        if (left) return *left += goods, Done;
        return deliver(client, goods) ? Done : FullMailbox;
    }

    // Rewards all unclaimed elements of one type in a single delivery, so either all of them are
    // paid or none.
    E_Result claimKinds(int type) {
        std::vector<Goods> all;
        std::vector<std::string> ids;
        for (const std::string& id : state["kinds"].getMemberNames()) {
            Row element = elementRow(std::stoi(id));
            if (state["kinds"][id].asBool() || element->IntAttribute("FishType") != type) continue;
            for (const Goods& one : sample::goods(element->Attribute("StarRewards"))) all.push_back(one);
            ids.push_back(id);
        }
        if (ids.empty()) return Silent;
        const E_Result result = pay(all);
        // If the delivery failed this writes false, which is what they had before, and the claim
        // can be repeated.
        for (const std::string& id : ids) state["kinds"][id] = result == Done;
        return result;
    }

    // Pays all boxes reached since the last one. With box 1 claimed and 25 stars, box 2 at 20 is
    // paid and box 3 at 30 isn't.
    E_Result claimStars() {
        std::vector<Goods> all;
        int last = state["stars"].asInt();
        for (Row box : group(6)) {
            // `last` rises within the loop, so the rows must be in the order of Param: a lower box
            // after a higher one would be skipped.
            if (box->IntAttribute("Param") <= last || box->IntAttribute("FishStar") > stars()) continue;
            last = box->IntAttribute("Param");
            for (const Goods& one : sample::goods(box->Attribute("ActiveAward"))) all.push_back(one);
        }
        if (all.empty()) return Silent;
        const E_Result result = pay(all);
        // The boxes count as claimed only once they are paid; after a failure the next claim
        // collects them again.
        if (result == Done) state["stars"] = last;
        return result;
    }

    E_Result claimComplete(int type) {
        // Asks for each element of the type, also those of the other map. Being caught is enough;
        // its own reward may still be waiting.
        for (Row row : group(4))
            if (row->IntAttribute("FishType") == type && !state["kinds"].isMember(row->Attribute("Param")))
                return Silent;
        if (state["complete"][keyOf(type)].asBool()) return Silent;
        const E_Result result = pay(sample::goods(table()->Attribute(type == FishType ? "FishReward" : "ItemReward")));
        if (result == Done) state["complete"][keyOf(type)] = true;
        return result;
    }

    // The prizes come by letter.
    E_Result spin(int count) {
        if (count != 1 && count != 10) return Silent;
        if (allLevels() < table()->IntAttribute("WheelCond")) return Silent;
        const int cost = count * table()->IntAttribute("WheelCost");
        if (held(Currency) < cost) return Failed;  // the client says then that the player is too poor
        // Asked before the currency is taken, because the prizes can't be given in another way
        // than by letter.
        if (!sample::hasLetterRoom(client)) return FullMailbox;
        change(Currency, -cost);
        std::vector<std::string> prizes;
        for (Row slot : group(7)) prizes.push_back(slot->Attribute("RewardList"));
        std::string goods;
        for (int i = 0; i < count; ++i) {
            // Slots count from 1 for the client. With 8 prizes, a throw of 11 gives slot 1 + 3 =
            // 4, and its prize is at index 3. All slots are about equally likely.
            slots.push_back(u16(1 + sample::dice()() % prizes.size()));
            // All prizes of ten spins go into one text, parted by semicolons, and so into one
            // letter.
            goods += (i ? ";" : "") + prizes[slots.back() - 1u];
        }
        sample::send(client.server, client.user,
                     {.title = "The fisherman's wheel", .body = "It stopped for you.", .goods = goods});
        return Done;
    }

    // The value is the number of spins for the wheel, and the type, 1 or 2, for Kinds and
    // Complete; Stars ignores it. After the season closes the wheel stands still, but the book can
    // still be claimed.
    E_Result claim(int kind, int value) {
        if (!game.isOpen() && kind == Wheel) return LastDay;
        if (kind == Wheel) return spin(value);
        if (kind == Stars) return claimStars();
        if (value != 1 && value != 2) return Silent;
        return kind == Kinds ? claimKinds(value) : kind == Complete ? claimComplete(value) : Silent;
    }

    // ---- messages

    FishingStock stock() {
        // Credits the plays that have come back before the amounts are read.
        plays().count();
        FishingStock stock{.horns = held(Horn)};
        for (int i = 0; i < 5; ++i) stock.amounts[i] = held(Play + i);
        return stock;
    }
    template <class Record>
    void fillGear(Record& record) const {
        record.lineLevel = u8(levelOf(Line));
        record.hookLevel = u8(levelOf(Hook));
        record.weightLevel = u8(levelOf(Weight));
    }
    template <class Record>
    void fillBook(Record& record) const {
        record.starReward = u16(state["stars"].asUInt());
        record.hasAllFish = state["complete"]["1"].asBool();
        record.hasAllSundries = state["complete"]["2"].asBool();
    }

    void tell() {
        Filled<MSG_RESP_AC_TAG_DIVE_FISH_INFO> told({.seconds = game.seconds()});
        told->stock = stock();
        for (const ActivityGift& gift : game.gifts()) told->gifts[told->giftCount++] = gift;
        told->pass = game.pass();
        told->nextPlayTime = u32(plays().untilNext());
        told->flags = flags();
        told->map = u8(map());
        told->hubKind = 2;
        told->hub = Hub;
        told->isSeen = !game.hasNews();
        told->isUnderWay = !state["dive"].isNull();
        fillGear(*told);
        told->tickets = held(Ticket);
        told->currency = held(Currency);
        told->points = game.points();
        client.send(told);
        // The book has a message of its own and follows here, so whoever calls tell() brings the
        // client fully up to date.
        tellKinds();
    }
    u8 flags() const { return game.flags(); }

    void tellKinds() {
        Filled<MSG_RESP_AC_DIVE_FISH_KIND> told;
        fillBook(*told);
        // All elements go in this one message, which is thus both the first and the last.
        told->isFirst = told->isLast = true;
        for (const std::string& id : state["kinds"].getMemberNames())
            told->kinds({.element = std::stoi(id), .isClaimed = state["kinds"][id].asBool()});
        client.send(told);
    }

    // A refusal carries the result alone. Otherwise all is read from the kept dive, so a new dive
    // and one that broke off get the same kind of answer.
    void answerStart(E_Result result) {
        Filled<MSG_RESP_AC_DIVE_FISH_OPERATE> answer({.result = result});
        if (result) return client.send(answer);
        const Json::Value& dive = state["dive"];
        answer->map = u8(map());
        answer->sea = dive["sea"].asBool();
        answer->stock = stock();
        answer->seconds = plays().untilNext();
        answer->protections = dive["uses"].isMember(keyOf(Guard));
        answer->hasTips = dive["uses"].isMember(keyOf(Scout));
        answer->hasLight = dive["uses"].isMember(keyOf(Light));
        fillGear(*answer);
        // A fish drawn twice is sent as two entries of one, which agrees with how catchOf() counts
        // the list.
        for (const Json::Value& element : dive["forced"]) answer->forced({.element = element.asUInt(), .count = 1});
        client.send(answer);
    }

    void answerLanding(E_Result result) {
        Filled<MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT> answer({.result = result});
        // What the player holds is sent with a refusal too; the details of the dive follow only
        // for Done.
        answer->tickets = held(Ticket);
        answer->currency = held(Currency);
        answer->points = game.points();
        answer->flags = flags();
        if (result) return client.send(answer);
        const Json::Value& last = state["last"];
        answer->hasPass = game.isVip();
        answer->multiplier = u8(last["times"].asUInt());
        answer->depth = last["depth"].asInt();
        answer->baseCurrency = last["currency"].asUInt();
        answer->basePoints = last["points"].asUInt();
        answer->usedTickets = u16(last["tickets"].asUInt());
        answer->isRecord = last["isRecord"].asBool();
        for (const Json::Value& one : last["caught"])
            answer->caught({.isNew = one[0].asInt(), .element = one[1].asInt(), .count = one[2].asInt()});
        client.send(answer);
    }

    Client& client;
    MiniGame game;
    Json::Value& state;
    std::vector<u16> slots;         // the slots at which the wheel has stopped
    // Null except at the season's end. Sea doesn't own the heap, which must outlive it.
    sample::Heaps* left = nullptr;  // gets what the book pays once the season is over
};

// Goes through change(), so plays and points given as goods also reach the regrowth and the mini
// game.
bool addHeld(Client& client, const Goods& goods) {
    Sea sea(client);
    sea.change(goods.kind, goods.amount);
    sea.tell();
    return true;
}

}  // namespace

// Asks the mini game directly: building a Sea would already hand out the starting supplies.
ACTIVITY_NEWS(184) { return MiniGame(client, Fishing).hasNews(); }
ACTIVITY(184) { Sea(client).tell(); }

ANSWER(MSG_REQUEST_AC_DIVE_FISH_OPERATE) {
    Sea sea(client);
    sea.answerStart(sea.start(request));
}

ANSWER(MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT) {
    Sea sea(client);
    sea.answerLanding(sea.land(request));
}

OPERATION(60) {
    const int kind = numbers[0];
    Sea sea(client);
    const E_Result result = sea.claim(kind, numbers[1]);
    // Filled after the claim, so that it has the amounts that are left.
    Filled<MSG_RESP_AC_DIVE_FISH_REWARD> answer({.currency = sea.held(Currency), .points = sea.game.points()});
    answer->result = result;
    answer->kind = u8(kind);
    answer->flags = sea.flags();
    sea.fillBook(*answer);
    for (u16 slot : sea.slots) answer->slots[answer->slotCount++] = slot;
    client.send(answer);
    // The claim has changed marks in the book, so it is sent again. The wheel doesn't touch the
    // book.
    if (!result && kind != Wheel) sea.tellKinds();
}

OPERATION(61) {
    const int gear = numbers[0];
    Sea sea(client);
    const E_Result result = sea.upgrade(gear, numbers[1]);
    Filled<MSG_RESP_AC_DIVE_FISH_UPGRADE> answer(
        {.result = result, .gear = u8(gear), .level = result ? u8(0) : u8(sea.levelOf(gear)), .flags = sea.flags()});
    answer->currency = sea.held(Currency);
    answer->points = sea.game.points();
    client.send(answer);
}

GAME_LEFTOVERS(6) {
    Sea sea(client);
    left += sea.game.due();
    // From here pay() fills the heap instead of delivering, so this must be set before the claims.
    sea.left = &left;
    sea.claimStars();
    // Both types are tried. Claims with nothing to pay return Silent and add nothing, so their
    // results aren't needed.
    for (int type : {1, 2}) {
        sea.claimKinds(type);
        sea.claimComplete(type);
    }
}

// These numbers are those of E_Reward from Play to Points, and each kind of supply needs its own
// line here.
GOODS(68) { return addHeld(client, goods); }
GOODS(69) { return addHeld(client, goods); }
GOODS(70) { return addHeld(client, goods); }
GOODS(71) { return addHeld(client, goods); }
GOODS(72) { return addHeld(client, goods); }
GOODS(73) { return addHeld(client, goods); }
GOODS(74) { return addHeld(client, goods); }
GOODS(75) { return addHeld(client, goods); }
GOODS(76) { return addHeld(client, goods); }

RANKING(48) { return sample::rankedInMiniGame(client.server, Fishing); }
