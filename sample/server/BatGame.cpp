// The bats' perch: cards lie in layers, and three equal cards vanish from the perch. Each board is made backwards,
// three equal cards at a time, so that it can be won.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Regrowth.h"

using sample::Client;
using sample::Filled;
using sample::MiniGame;
using sample::Row;

namespace {

constexpr int Bats = 5, Hub = 183;
enum E_Items { Revival = 64, Shuffle, MoveOut };
enum E_Operation { Pick = 1, Stir, Revive, MoveAside, TakeBack, Start, Story, Sweep };
// Done has to stay 0: OPERATION takes a result other than 0 for a refusal and then sends no new
// board.
enum E_Result : u8 {
    Done,
    Over,
    LastDay,
    Unknown,
    FullPerch = 4,
    FullColumn,
    NoRoom,
    NoItem,
    EmptyPerch,
    NoPlays,
    Taken,
    Failed
};

struct Card {
    int kind, layer, x, y;
    // Packs the place into one number, so x and y must stay below 100: layer 3, x 12, y 5 gives
    // 31205, which cards() takes apart again.
    int key() const { return layer * 10000 + x * 100 + y; }
    // Places in one layer are two apart, so a card reaches one step to each side: 4,0 in layer 2
    // covers 5,1 in layer 1. Cards of the same layer do not cover one another.
    bool covers(const Card& other) const {
        return layer > other.layer && std::abs(x - other.x) < 2 && std::abs(y - other.y) < 2;
    }
};

// The state of a season: {level, isCleared, isPlayed, cards: [key, kind, ...], perch: [], columns: [[], [], []], won:
// points on this board, plays, playsSince, items: {kind: count}, free: {kind: true}, stories: {id: true}}
struct BatGame {
    // state refers into the season's record, so changes are kept there without a separate step. A
    // null record gets one of each item, and level must be set before deal() looks up its row.
    explicit BatGame(Client& client) : client(client), game(client, Bats), state(game.state()["bats"]) {
        if (!state.isNull()) return;
        for (int item : {Revival, Shuffle, MoveOut}) state["items"][std::to_string(item)] = 1;
        state["level"] = 1;
        deal();
    }

    static Row table() { return sample::table("ThreeTile"); }
    // Levels beyond the table play by its last row, so the level can go on rising.
    Row levelRow(int level) const {
        Row row = sample::findRow(sample::findRow(table(), 3, "Type"), level, "ID");
        return row ? row : sample::findRow(table(), 3, "Type")->LastChildElement();
    }
    int level() const { return state["level"].asInt(); }

    // ---- plays come back one by one

    int limit() const {
        return table()->IntAttribute("PowerMax") + (game.isVip() ? table()->IntAttribute("BPPower") : 0);
    }
    sample::Regrowth plays() {
        return {state["plays"], state["playsSince"], limit(), 60 * table()->IntAttribute("Minutes"),
                client.server.now()};
    }
    // Refuses a count below 1, since change(-count) would turn a negative one into more plays;
    // sweep() hands over the client's number as it came.
    bool spend(int count) {
        if (count < 1 || plays().count() < count) return false;
        plays().change(-count);
        return true;
    }

    // ---- the board

    std::vector<Card> cards() const {
        std::vector<Card> all;
        for (Json::ArrayIndex i = 0; i + 1 < state["cards"].size(); i += 2) {
            const int key = state["cards"][i].asInt();
            all.push_back({state["cards"][i + 1].asInt(), key / 10000, key / 100 % 100, key % 100});
        }
        return all;
    }
    void keep(const std::vector<Card>& cards) {
        state["cards"] = Json::arrayValue;
        for (const Card& card : cards) {
            state["cards"].append(card.key());
            state["cards"].append(card.kind);
        }
    }

    // Integer division makes broad rings around 11,6: the middle gives 0, the corner 4,0 gives 13
    // / 5 = 2. Places in one ring count as equally near.
    static int fromMiddle(const Card& card) { return (std::abs(card.x - 11) + std::abs(card.y - 6)) / 5; }

    static std::vector<Card> places(Row row) {
        constexpr int Left = 4, Right = 18, Bottom = 12, Piles[] = {84, 94};
        std::vector<Card> all;
        const int layers = row->IntAttribute("Layers"), count = 3 * row->IntAttribute("CardGroupNum");
        for (int layer = 1; layer <= layers; ++layer) {
            std::vector<Card> free;
            const int shift = layer % 2;
            for (int x = Left + shift; x <= Right - shift; x += 2)
                for (int y = shift; y <= Bottom - shift; y += 2) free.push_back({0, layer, x, y});
            std::ranges::shuffle(free, sample::dice());
            // The farthest come first, so free.back() is a place near the middle. The sort has to
            // be stable to keep the shuffled order within a ring.
            std::ranges::stable_sort(free, std::greater(), fromMiddle);
            // A running total, which reaches count exactly in the last layer: 30 cards in 4 layers
            // give 7, 15, 22 and 30. What a full layer cannot take falls to the later ones.
            const int upTo = count * layer / layers;
            while (int(all.size()) < upTo && !free.empty()) {
                all.push_back(free.back());
                free.pop_back();
            }
        }
        // Each number is a pile in groups of three: "2,3" puts 6 cards on the first pile and 9 on
        // the second. One card a layer leaves just the top one uncovered.
        std::istringstream zones(row->Attribute("StakeZone"));
        size_t pile = 0;
        for (std::string zone; std::getline(zones, zone, ',') && pile < std::size(Piles); ++pile)
            for (int layer = 1; layer <= 3 * std::stoi(zone); ++layer) all.push_back({0, layer, Piles[pile], 0});
        return all;
    }

    // The cards get their kinds in an order that wins.
    void deal() {
        // Takes the board apart at random, an uncovered card at a time, and gives each three taken
        // in a row one kind. Who picks in that order has at most two cards on the perch between
        // triples.
        Row row = levelRow(level());
        std::vector<Card> left = places(row), dealt;
        for (int kind = 0; !left.empty();) {
            // A new kind is drawn at 0, 3, 6 cards and so on; the same kind may come again. Kinds
            // must not be 0, as it divides here.
            if (dealt.size() % 3 == 0) kind = 1 + int(sample::dice()() % u32(row->IntAttribute("Kinds")));
            std::vector<size_t> free;
            for (size_t i = 0; i < left.size(); ++i)
                if (std::ranges::none_of(left, [&](const Card& card) { return card.covers(left[i]); }))
                    free.push_back(i);
            // free has an entry as long as left has, because nothing can cover a card of the
            // highest layer left.
            const size_t next = free[sample::dice()() % free.size()];
            dealt.push_back(left[next]);
            dealt.back().kind = kind;
            left.erase(left.begin() + i64(next));
        }
        // The cards are stored and sent in this order; unsorted, they would give away the order
        // that wins.
        std::ranges::sort(dealt, {}, &Card::key);
        keep(dealt);
        state["perch"] = Json::arrayValue;
        state["columns"] = Json::arrayValue;
        for (int i = 0; i < 3; ++i) state["columns"].append(Json::arrayValue);
        state["won"] = 0;
        state["isCleared"] = state["isPlayed"] = false;
        // One free use a board, and unused ones do not add up. Revival is not among them.
        for (int item : {Shuffle, MoveOut}) state["free"][std::to_string(item)] = true;
    }

    bool isEmpty() const {
        // Cards in the columns count too: they were set aside, not won, and a board is cleared
        // when they are gone as well.
        return state["cards"].empty() && state["perch"].empty() &&
               std::ranges::all_of(state["columns"], [](const Json::Value& column) { return column.empty(); });
    }

    // ---- the perch

    size_t room() const { return game.isVip() ? 7 : 6; }

    // Puts the card behind its equals, so equal cards lie side by side, and takes out a triple: 2
    // landing on 1, 2, 2, 3 leaves 1, 3. Callers make sure of room first.
    void land(int kind) {
        std::vector<int> perch;
        for (const Json::Value& card : state["perch"]) perch.push_back(card.asInt());
        auto after = std::ranges::find(perch, kind);
        while (after != perch.end() && *after == kind) ++after;
        after = perch.insert(after, kind);
        if (after - perch.begin() >= 2 && after[-1] == kind && after[-2] == kind) {
            perch.erase(after - 2, after + 1);
            win(levelRow(level())->IntAttribute("RemovePoint"));
        }
        state["perch"] = Json::arrayValue;
        for (int card : perch) state["perch"].append(card);
        // isEmpty() reads the state, so the perch must be written back before. The flag makes a
        // board pay ClearPoint once.
        if (!isEmpty() || state["isCleared"].asBool()) return;
        state["isCleared"] = true;
        win(levelRow(level())->IntAttribute("ClearPoint"));
        did(client, "bat.cleared");
    }
    void win(int points) {
        game.gain(points);
        sample::addTo(state["won"], points);
    }

    // Moves up to three cards from the front of the perch, one to a column: 4, 4, 7, 9 leaves 9.
    // The columns are checked first, so that a refusal moves nothing.
    bool moveAside(int most) {
        Json::Value& perch = state["perch"];
        for (Json::Value& column : state["columns"])
            if (int(column.size()) >= most) return false;
        for (Json::Value& column : state["columns"])
            if (Json::Value card; perch.removeIndex(0, &card)) column.append(card);
        return true;
    }

    // ---- items that help; some are free once a board

    bool isFree(int item) const { return state["free"][std::to_string(item)].asBool(); }
    int held(int item) const { return state["items"][std::to_string(item)].asInt(); }
    // Takes the free use before one that is held, and tells whether there was either. A refusal
    // changes nothing.
    bool use(int item) {
        if (isFree(item)) return state["free"].removeMember(std::to_string(item)), true;
        if (held(item) < 1) return false;
        state["items"][std::to_string(item)] = held(item) - 1;
        return true;
    }

    // ---- the player's moves

    E_Result pick(int key) {
        std::vector<Card> all = cards();
        const auto card = std::ranges::find(all, key, &Card::key);
        if (card == all.end()) return Unknown;
        if (std::ranges::any_of(all, [&](const Card& other) { return other.covers(*card); })) return Unknown;
        if (state["perch"].size() >= room()) return NoRoom;
        // The kind is copied first because erase invalidates card.
        const int kind = card->kind;
        all.erase(card);
        // The board is stored before land(), which asks isEmpty() whether this was the last card.
        keep(all);
        // isPlayed goes back to false in deal(), so the diary hears of the first pick on each
        // board.
        if (!std::exchange(state["isPlayed"], true).asBool()) did(client, "bat.played");
        land(kind);
        return Done;
    }

    E_Result stir() {
        std::vector<Card> all = cards();
        if (state["perch"].size() >= room()) return FullPerch;
        if (all.empty() || !use(Shuffle)) return NoItem;
        std::vector<int> kinds;
        for (const Card& card : all) kinds.push_back(card.kind);
        // The kinds change places among the cards left, so there are as many of each as before and
        // the triples still come out even.
        std::ranges::shuffle(kinds, sample::dice());
        for (size_t i = 0; i < all.size(); ++i) all[i].kind = kinds[i];
        keep(all);
        return Done;
    }

    E_Result revive() {
        constexpr int Most = 30;  // the most cards in a column
        if (state["perch"].size() < room()) return Unknown;
        // The item is looked for first and spent last, since moveAside() may still refuse; after
        // this check use() cannot fail.
        if (!isFree(Revival) && held(Revival) < 1) return NoItem;
        if (!moveAside(Most)) return FullColumn;
        use(Revival);
        return Done;
    }

    E_Result moveOut() {
        if (state["perch"].empty()) return EmptyPerch;
        const int most = table()->IntAttribute("StackMaxLevel");
        // With this limit checked here, the moveAside() below cannot refuse once the item is
        // spent.
        for (const Json::Value& column : state["columns"])
            if (int(column.size()) >= most) return FullColumn;
        if (!use(MoveOut)) return NoItem;
        moveAside(most);
        return Done;
    }

    E_Result takeBack(int column) {
        if (column < 1 || column > 3) return Unknown;
        Json::Value& cards = state["columns"][Json::ArrayIndex(column - 1)];
        if (cards.empty()) return Unknown;
        if (state["perch"].size() >= room()) return NoRoom;
        Json::Value card;
        cards.removeIndex(cards.size() - 1, &card);
        land(card.asInt());
        return Done;
    }

    E_Result start() {
        if (!spend(1)) return NoPlays;
        // A board that was not cleared is given up and dealt anew at the same level.
        if (state["isCleared"].asBool()) state["level"] = level() + 1;
        deal();
        return Done;
    }

    static Row stories() { return sample::findRow(table(), 5, "Type"); }
    // Counts cleared levels: at level 4 it is 3 until the board is cleared, and 4 afterwards.
    bool isReached(Row story) const { return level() - !state["isCleared"].asBool() >= story->IntAttribute("Level"); }
    bool isTaken(Row story) const { return state["stories"][story->Attribute("ID")].asBool(); }
    E_Result claimStory(int id) {
        Row story = sample::findRow(stories(), id, "ID");
        if (!story || !isReached(story)) return Failed;
        if (isTaken(story)) return Taken;
        // Marked as taken after the delivery, so a story whose goods could not be delivered can be
        // claimed later.
        if (!sample::deliver(client, sample::goods(story->Attribute("Data")))) return Failed;
        state["stories"][std::to_string(id)] = true;
        return Done;
    }

    E_Result sweep(int count) {
        if (level() <= table()->IntAttribute("UnlockSweep")) return Unknown;
        if (!spend(count)) return NoPlays;
        // Pays for the level before the present one as if it were played in full. With 10 groups,
        // zones "2,3", 10 points a triple and 100 for clearing, two sweeps bring 2 * (15 * 10 +
        // 100) = 500.
        Row row = levelRow(level() - 1);
        int groups = row->IntAttribute("CardGroupNum"), zone = 0;
        std::istringstream zones(row->Attribute("StakeZone"));
        for (char comma; zones >> zone; zones >> comma) groups += zone;
        game.gain(count * (groups * row->IntAttribute("RemovePoint") + row->IntAttribute("ClearPoint")));
        return Done;
    }

    E_Result operate(int operation, int value) {
        if (!game.isOpen()) return LastDay;
        switch (operation) {
            case Pick:
                return pick(value);
            case Stir:
                return stir();
            case Revive:
                return revive();
            case MoveAside:
                return moveOut();
            case TakeBack:
                return takeBack(value);
            case Start:
                return start();
            case Story:
                return claimStory(value);
            case Sweep:
                return sweep(value);
            default:
                return Unknown;
        }
    }

    // ---- messages

    template <class Record>
    void fill(Record& record) {
        record.score = u32(game.points());
        record.resultScore = state["won"].asUInt();
        record.revivalNum = u32(held(Revival));
        record.shuffleNum = u32(held(Shuffle));
        record.moveOutNum = u32(held(MoveOut));
        record.freeRevival = isFree(Revival);
        record.freeShuffle = isFree(Shuffle);
        record.freeMoveOut = isFree(MoveOut);
        record.playNum = {u16(plays().count())};
        record.nextPlayTime = u32(plays().untilNext());
        record.flags = game.flags();
        size_t story = 0;
        for (Row row : stories())
            if (story < std::size(record.storyGot)) record.storyGot[story++] = isTaken(row);
    }

    void tell() {
        Filled<MSG_RESP_AC_TAG_SHEEP_INFO> told({.seconds = game.seconds()});
        fill(*told);
        for (const ActivityGift& gift : game.gifts()) told->gifts[told->giftCount++] = gift;
        told->pass = game.pass();
        for (u32 column = 0; column < 3; ++column)
            for (u32 i = 0; i < state["columns"][column].size(); ++i)
                told->outCards[column][i] = u8(state["columns"][column][i].asUInt());
        for (u32 i = 0; i < state["perch"].size(); ++i) told->slotCards[i] = u8(state["perch"][i].asUInt());
        told->activityId = 2;
        told->tabId = Hub;
        told->isSeen = !game.hasNews();
        client.send(told);
    }

    void tellCards() {
        constexpr size_t InOne = 252;
        const std::vector<Card> all = cards();
        size_t from = 0;
        // A do loop, so that an empty board still sends a page, first and last at once. 300 cards
        // go as 252 and 48.
        do {
            const size_t to = std::min(from + InOne, all.size());
            Filled<MSG_RESP_AC_SHEEP_CARD_INFO> page(
                {.level = u8(level()), .isFirst = !from, .isLast = to == all.size()});
            for (; from < to; ++from) {
                const auto& [kind, layer, x, y] = all[from];
                page->cards({.kind = u8(kind), .layer = u8(layer), .x = u8(x), .y = u8(y)});
            }
            client.send(page);
        } while (from < all.size());
    }

    void answer(int operation, int value, E_Result result) {
        Filled<MSG_RESP_AC_SHEEP_OPERATE> told({.value = u32(value)});
        fill(*told);
        told->result = result;
        told->operation = u8(operation);
        client.send(told);
    }

    Client& client;
    MiniGame game;
    // Must be declared after game, as members are built in this order and state refers to what
    // game hands out.
    Json::Value& state;
};

bool addItem(Client& client, const sample::Goods& goods) {
    BatGame bats(client);
    bats.state["items"][std::to_string(goods.kind)] = bats.held(goods.kind) + goods.amount;
    bats.tell();
    return true;
}

}  // namespace

ACTIVITY_NEWS(183) { return MiniGame(client, Bats).hasNews(); }

// The board follows when the game opens. During play it would come in the middle of a move.
ACTIVITY(183) {
    BatGame bats(client);
    bats.tell();
    if (!isBrief) bats.tellCards();
}

OPERATION(58) {
    const int operation = numbers[0], value = numbers[1];
    BatGame bats(client);
    const E_Result result = bats.operate(operation, value);
    bats.answer(operation, value, result);
    // After Pick, TakeBack, Story and Sweep the answer is all that is sent.
    const bool dealsAnew = operation == Stir || operation == Revive || operation == Start;
    if (result || (!dealsAnew && operation != MoveAside)) return;
    bats.tell();  // the board's message also tells the items that are left
    if (!dealsAnew) return;
    bats.tellCards();
}

GOODS(64) { return addItem(client, goods); }
GOODS(65) { return addItem(client, goods); }
GOODS(66) { return addItem(client, goods); }

GAME_LEFTOVERS(5) {
    // What the player has earned but not fetched: the game's due and the stories he reached
    // without claiming.
    const BatGame bats(client);
    left += bats.game.due();
    for (Row story : BatGame::stories())
        if (bats.isReached(story) && !bats.isTaken(story)) left += story->Attribute("Data");
}
PLAYS(5) { return u16(BatGame(client).plays().count()); }
RANKING(47) { return sample::rankedInMiniGame(client.server, Bats); }
