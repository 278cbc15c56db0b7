// The carnival: dishes are added for energy, merged, and served to guests. Boxes open around merged dishes.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::MiniGame;
using sample::Row;

namespace {

// The boxes are numbered row by row from 0 to 48. None lies outside that range and still fits into
// the bytes of a place.
constexpr int Feast = 2, Side = 7, Boxes = Side * Side, None = 255;
constexpr i64 Day = 600;  // seconds after which other guests come, and the energy is full again
// The client sends these numbers as its operation, so their order is part of the protocol.
enum E_Operation { Merge, Add, Delete, Serve, Move };
// Nothing has to stay 0, as the answer to an operation tests the change as a truth value.
enum E_Change { Nothing, Merged, Added, Deleted, Served = 5, NewGuests, Moved };
enum E_Cell { Open, Locked, Covered };
enum E_Result : u8 { Done, Refused = 3 };

// A guest: the dishes that he asks for, and what he pays.
struct Guest {
    int id, first, second, points, energy;  // second: 0 or another dish
};

// The state of a season: {boxes: [dish, state, ...], guests: [[id, first, second, points, energy], ...], lastGuest,
// energy, energySince, day, served}
struct Carnival {
    explicit Carnival(Client& client) : client(client), game(client, Feast), state(game.state()["carnival"]) {
        if (!state.isNull()) return;
        for (int box = 0; box < Boxes; ++box) {
            // The distance from the middle box in rings, diagonals included. The inner 3 by 3
            // boxes are open and empty, the ring around them is covered with dishes of level 1,
            // and the edge is locked with level 2. Box 0 lies in row 0 and column 0, so its
            // distance is 3.
            const int far = std::max(std::abs(box / Side - Side / 2), std::abs(box % Side - Side / 2));
            state["boxes"].append(far < 2 ? 0 : randomDish(far - 1));
            state["boxes"].append(far < 2 ? Open : far == 2 ? Covered : Locked);
        }
        // The list holds a dish and a state for each box, so index 48 is the dish of the middle
        // box, 24. The player starts with this one dish in the open.
        state["boxes"][2 * (Boxes / 2)] = randomDish(1);
        beginDay();
    }

    static Row table() { return sample::table("Carnival"); }
    static Row dishes() { return table()->FirstChildElement("Dishes"); }
    static Row dishRow(int dish) { return sample::findRow(dishes(), dish, "Dish_ID"); }

    // The levels of each kind of dish follow one another. Kinds appear after a number of served guests.
    int randomDish(int level) const {
        // Picks among the first levels of the unlocked kinds, then counts up: level 3 of a kind
        // that begins with dish 21 is dish 23. At least one kind must be unlocked at 0 served
        // guests, as the number of kinds is a divisor.
        std::vector<int> kinds;
        for (Row row : dishes())
            if (row->IntAttribute("Dish_Level") == 1 && row->IntAttribute("Dish_Unlock") <= state["served"].asInt())
                kinds.push_back(row->IntAttribute("Dish_ID"));
        return kinds[sample::dice()() % kinds.size()] + level - 1;
    }
    static int nextLevel(int dish) {  // 0: none
        // The next id only counts if its level is higher. After the last dish of a kind comes
        // level 1 of another kind, so the result is 0 there.
        Row row = dishRow(dish), next = dishRow(dish + 1);
        return row && next && next->IntAttribute("Dish_Level") > row->IntAttribute("Dish_Level") ? dish + 1 : 0;
    }

    // ---- energy comes back by itself, and with each day

    int limit() const { return table()->IntAttribute(game.isVip() ? "Max_Energy_BP" : "Max_Energy"); }
    // Built anew for each call with the present time and limit. The object is a temporary, so a
    // change lasts only through the two entries of the state that it is given.
    sample::Regrowth regrowth() {
        return {state["energy"], state["energySince"], limit(), table()->IntAttribute("Recovery_Time"),
                client.server.now()};
    }
    int energy() { return regrowth().count(); }
    void changeEnergy(int by) { regrowth().change(by); }

    i64 today() const { return client.server.now() / Day; }
    void beginDay() {
        state["day"] = Json::Int64(today());
        // Energy above the limit is kept: with a limit of 100, 130 stays 130 and 40 becomes 100.
        state["energy"] = std::max(energy(), limit());
        state["guests"] = Json::arrayValue;
        for (int i = 0; i < 3; ++i) state["guests"].append(newGuest());
    }

    // ---- guests ask for more with time

    Json::Value newGuest() {
        // Orders get harder with the guests served: levels up to 2 at first, up to 4 after 8
        // guests, and up to 6 from 16 on. A second dish is asked for after two served guests at
        // the earliest, and then about half of the time.
        const int served = state["served"].asInt(), highest = std::min(2 + served / 4, 6);
        const auto order = [&] { return randomDish(1 + int(sample::dice()() % u32(highest))); };
        const int first = order(), second = served > 1 && sample::dice()() % 2 ? order() : 0;
        int value = dishRow(first)->IntAttribute("Dish_Value");
        if (second) value += dishRow(second)->IntAttribute("Dish_Value");
        // Ids run from 1 to 250 and begin again at 1. They fit into the byte that the record has
        // for them, and 0 stays free as the target when no guest was served.
        const int id = state["lastGuest"].asInt() % 250 + 1;
        state["lastGuest"] = id;
        Json::Value guest;
        // guest() reads these by position, so the order must match there. Dishes worth 20 together
        // pay 60 points and 3 energy.
        for (int each : {id, first, second, 3 * value, 1 + value / 8}) guest.append(each);
        return guest;
    }
    Guest guest(Json::ArrayIndex i) const {
        const Json::Value& guest = state["guests"][i];
        return {guest[0].asInt(), guest[1].asInt(), guest[2].asInt(), guest[3].asInt(), guest[4].asInt()};
    }

    // ---- the board

    int dishIn(int box) const { return state["boxes"][Json::ArrayIndex(2 * box)].asInt(); }
    int stateOf(int box) const { return state["boxes"][Json::ArrayIndex(2 * box + 1)].asInt(); }
    // The state defaults to Open, which is what opens a covered box when a dish is merged into it.
    void put(int box, int dish, int cell = Open) {
        state["boxes"][Json::ArrayIndex(2 * box)] = dish;
        state["boxes"][Json::ArrayIndex(2 * box + 1)] = cell;
    }
    // None is tested first, since the other two would reach for entries far behind the last box.
    bool holds(int box) const { return box != None && stateOf(box) == Open && dishIn(box); }

    // Dishes beside a merged dish come out from behind their lock; an equal dish then opens the box.
    void unlockBeside(int box) {
        for (int other = 0; other < Boxes; ++other)
            if (std::abs(other / Side - box / Side) + std::abs(other % Side - box % Side) == 1 &&
                stateOf(other) == Locked)
                put(other, dishIn(other), Covered);
    }

    // ---- the player's moves: each returns the change that the client shows, or nothing

    E_Change merge(int from, int to) {
        // The dish must come from an open box, but it may go to a covered one. An empty target
        // fails below, because its dish is 0.
        if (!holds(from) || to == None || to == from || stateOf(to) == Locked) return Nothing;
        const int dish = nextLevel(dishIn(from));
        if (dishIn(from) != dishIn(to) || !dish) return Nothing;
        put(from, 0);
        put(to, dish);
        unlockBeside(to);
        return Merged;
    }

    E_Change add() {
        std::vector<int> free;
        for (int box = 0; box < Boxes; ++box)
            if (stateOf(box) == Open && !dishIn(box)) free.push_back(box);
        // Room and energy are both tested before the energy is spent.
        if (free.empty() || energy() < 1) return Nothing;
        changeEnergy(-1);
        // Kept in first, so that tell() shows the client where the dish came out.
        first = free[sample::dice()() % free.size()];
        put(first, randomDish(1));
        return Added;
    }

    E_Change discard(int box) {
        if (!holds(box)) return Nothing;
        put(box, 0);
        return Deleted;
    }

    E_Change move(int from, int to) {
        if (!holds(from) || to == None || to == from || stateOf(to) != Open) return Nothing;
        // The boxes swap their dishes. An empty target simply hands back 0.
        const int other = dishIn(to);
        put(to, dishIn(from));
        put(from, other);
        return Moved;
    }

    E_Change serve(int id) {
        for (Json::ArrayIndex i = 0; i < state["guests"].size(); ++i) {
            const Guest guest = this->guest(i);
            if (guest.id != id) continue;
            // The order of the boxes matters: first must hold the guest's first dish, and second
            // the other one. If both dishes are equal, they still have to lie in two different
            // boxes.
            const bool hasFirst = holds(first) && dishIn(first) == guest.first;
            const bool hasSecond =
                !guest.second || (second != first && holds(second) && dishIn(second) == guest.second);
            if (!hasFirst || !hasSecond) return Nothing;
            put(first, 0);
            // A guest with one dish leaves the second box alone, so it isn't reported either.
            guest.second ? put(second, 0) : void(second = None);
            target = id;
            game.gain(guest.points);
            changeEnergy(guest.energy);
            // Counted before the next guest is made, as newGuest() and randomDish() go by this
            // number.
            sample::addTo(state["served"]);
            state["guests"][i] = newGuest();
            did(client, "carnival.served");
            return Served;
        }
        return Nothing;
    }

    E_Change operate(int operation, int id) {
        switch (operation) {
            case Merge:
                return merge(first, second);
            case Add:
                return add();
            case Delete:
                return discard(first);
            case Serve:
                return serve(id);
            case Move:
                return move(first, second);
            default:
                return Nothing;
        }
    }

    // ---- the record

    static CarnivalPlace placeOf(int box) {
        if (box == None) return {.row = None, .column = None};
        return {.row = u8(box / Side), .column = u8(box % Side)};
    }

    void tell(E_Change change, E_Result result = Done) {
        Filled<MSG_RESP_AC_CARNIVAL_INFO> told({.seconds = game.seconds()});
        told->state = result;
        told->flags = game.flags();
        told->isSeen = !game.hasNews();
        told->energy = {u16(energy())};
        // Seconds until the next guests come: 450 seconds into a day leave 150.
        told->refresh = game.isOpen() ? u32(Day - client.server.now() % Day) : 0;
        told->change = change;
        told->pass = game.pass();
        for (const ActivityAchievement& task : game.tasks()) told->tasks(task);
        for (Json::ArrayIndex i = 0; i < state["guests"].size(); ++i) {
            const Guest guest = this->guest(i);
            told->targets[told->targetCount++] = {.dishes = {u16(guest.first), u16(guest.second)},
                                                  .count = guest.second ? u8(2) : u8(1),
                                                  .id = u8(guest.id),
                                                  .secondReward = u8(guest.energy),
                                                  .firstReward = u16(guest.points)};
        }
        for (int box = 0; box < Boxes; ++box) told->cells[box] = {.dish = u16(dishIn(box)), .state = u8(stateOf(box))};
        told->first = placeOf(first);
        told->second = placeOf(second);
        told->target = u8(target);
        client.send(told);
    }

    // The client shows other guests only if it is told that they have come.
    bool greetDay() {
        // A new state has already begun its day in the constructor, so this is false for it. No
        // new day begins once the game is closed.
        if (!game.isOpen() || state["day"].asInt64() == today()) return false;
        beginDay();
        return true;
    }

    Client& client;
    MiniGame game;
    // Must stay declared after game: members are set up in this order, and the state is taken from
    // the game.
    Json::Value& state;
    int first = None, second = None, target = 0;  // of the last operation
};

int boxOf(CarnivalPlace place) {
    // Places outside the board, such as the one that placeOf() makes of None, become None, which
    // the moves refuse.
    return place.row < Side && place.column < Side ? place.row * Side + place.column : None;
}

bool hasBegun(Client& client) {
    // Looked up through a const reference, which adds nothing. A Carnival object would set up a
    // board for players who never opened the game; the tick asks here first to prevent that.
    const Json::Value& player = client.player();
    return player["miniGames"]["2"]["carnival"].isObject();
}

}  // namespace

ACTIVITY_NEWS(179) { return MiniGame(client, Feast).hasNews(); }
ACTIVITY(179) {
    Carnival carnival(client);
    carnival.tell(carnival.greetDay() ? NewGuests : Nothing);
}

ANSWER(MSG_REQUEST_CARNIVAL_GAME_OPERATE) {
    Carnival carnival(client);
    // The new guests are told before the operation is carried out. Serving one of the old guests
    // then finds no such id and is refused.
    if (carnival.greetDay()) carnival.tell(NewGuests);
    carnival.first = boxOf(request.first);
    carnival.second = boxOf(request.second);
    const E_Change change = carnival.operate(request.operation, request.target);
    // Adding and deleting concern one box. The second place of the request is dropped, so that it
    // isn't reported as changed.
    if (change == Added || change == Deleted) carnival.second = None;
    carnival.tell(change, change ? Done : Refused);
}

static void tellEnergy(Carnival& carnival) {
    Filled<MSG_RESP_AC_UPDATE_RES> told({.times = carnival.energy()});
    told->activity = Feast;
    carnival.client.send(told);
}

GOODS(55) {
    Carnival carnival(client);
    carnival.changeEnergy(goods.amount);
    tellEnergy(carnival);
    return true;
}

TICK(carnival) {
    if (!hasBegun(client)) return;
    Carnival carnival(client);
    // The stored energy is read before energy() works out the present one. The client is told only
    // if the two differ.
    const int before = carnival.state["energy"].asInt();
    if (carnival.energy() != before) tellEnergy(carnival);
}

GAME_LEFTOVERS(2) { left += MiniGame(client, Feast).due(); }
PLAYS(2) { return u16(Carnival(client).energy()); }
