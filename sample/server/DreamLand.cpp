// The sleeper's garden: boards to be dug up. One treasure lies on each, and its four checks are settled when its last
// part is open.
#include "Classes/Net/NetCenter/DreamLandHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Heaps.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Presents.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::MiniGame;
using sample::Row;

namespace {

// Cells are numbered row by row from 0 to 29, so cell / Columns is the row and cell % Columns the
// column. Pieces is the number of pieces on a page, each a bit.
constexpr int DreamLand = 4, Rows = 5, Columns = 6, Cells = Rows * Columns, Pieces = 9;
enum E_Operation { Nothing, Dig, Leave, Blast, Collect, Identify, Claim, Exchange, Multiply = 11, CollectAll };
// Done must stay 0: leave() and the message handler test a result as a truth value, where anything
// but 0 is a refusal.
enum E_Result : u8 { Done, Over = 2, FullBag = 14, TooFewPlays = 16, StillOpen = 17, Silent = 99 };
// Treasure parts count up from their kind: 11 alone, 21 to 24, or 31 to 36. From 41 on come the
// items, so the order of these values matters to isTreasure() and collect().
enum E_Cell { Covered, Empty, Bomb, Exit, Small = 11, Square = 21, Wide = 31, Item = 41 };
// The same numbers as in the GOODS handlers at the end, which book these kinds through addHeld().
enum E_Goods { Play = 59, Currency, Piece };
enum E_Group { ItemRewards = 1, Atlas, Shop };

int dice(int sides) { return int(sample::dice()() % u32(sides)); }
std::string keyOf(int number) { return std::to_string(number); }
bool isTreasure(int content) { return content >= Small && content < Item; }

// The state of a season: {cells: [content, ...], open: [true, ...], multiple, checks, plays, playsSince, currency,
// bought: {goods: count}, pieces: {page: a bit each}, claimed: {page: true}}
struct Dream {
    explicit Dream(Client& client) : client(client), game(client, DreamLand), state(game.state()["dreamLand"]) {
        // Only a player without a state gets a first board here; later the stored one goes on.
        // Fields not set yet are null, which reads as 0 or false.
        if (!state.isNull()) return;
        state["multiple"] = 1;
        layBoard();
    }

    static Row table() { return sample::table("Dreamland"); }
    static Row group(int type) { return sample::findRow(table(), type, "Type"); }
    static int limit() { return table()->IntAttribute("Max"); }

    sample::Regrowth plays() {
        return {state["plays"], state["playsSince"], limit(), table()->IntAttribute("Time"), client.server.now()};
    }
    int multiple() const { return state["multiple"].asInt(); }

    // ---- the board

    int contentOf(int cell) const { return state["cells"][Json::ArrayIndex(cell)].asInt(); }
    bool isOpen(int cell) const { return state["open"][Json::ArrayIndex(cell)].asBool(); }
    void empty(int cell) { state["cells"][Json::ArrayIndex(cell)] = Empty; }

    void layBoard() {
        std::array<int, Cells> cells;
        cells.fill(Empty);
        const int kinds[] = {Small, Square, Wide}, kind = kinds[dice(3)];
        const int width = kind == Wide ? 3 : kind == Square ? 2 : 1, height = kind == Small ? 1 : 2;
        // The top left corner is chosen so that the whole shape fits: a Wide one, 3 by 2, starts
        // in row 0 to 3 and column 0 to 3. Starting at row 3, column 2, it fills cells 20 to 22
        // with 31 to 33 and cells 26 to 28 with 34 to 36.
        const int row = dice(Rows - height + 1), column = dice(Columns - width + 1);
        for (int part = 0; part < width * height; ++part)
            cells[size_t((row + part / width) * Columns + column + part % width)] = kind + part;
        std::vector<int> free;
        for (int cell = 0; cell < Cells; ++cell)
            if (cells[size_t(cell)] == Empty) free.push_back(cell);
        // Shuffling the free cells and then filling them in order gives each content a cell of its
        // own. A Wide treasure leaves 24 cells free, and 8 go to the exit and the items, so Boom
        // may be 16 at most.
        std::ranges::shuffle(free, sample::dice());
        std::vector<int> contents(size_t(table()->IntAttribute("Boom")), Bomb);
        // The plus makes an int of Exit, since all values in the braces must have one type.
        for (int content : {+Exit, 41, 41, 42, 51, 51, 52, 53}) contents.push_back(content);
        for (size_t i = 0; i < contents.size(); ++i) cells[size_t(free[i])] = contents[i];
        state["cells"] = state["open"] = Json::arrayValue;
        for (int content : cells) {
            state["cells"].append(content);
            state["open"].append(false);
        }
    }

    bool isWhole() const {  // the treasure
        // Without any part on the board there is no treasure to be whole, so one that
        // addTreasure() has removed can't count again.
        bool lies = false;
        for (int cell = 0; cell < Cells; ++cell) {
            if (!isTreasure(contentOf(cell))) continue;
            if (!isOpen(cell)) return false;
            lies = true;
        }
        return lies;
    }

    void open(int cell) {
        // The checks are rolled only at the step from incomplete to whole. Opening further cells,
        // or the same cell again, leaves them as they are.
        const bool was = isWhole();
        state["open"][Json::ArrayIndex(cell)] = true;
        // Four bits, one for each check; a bit is 0 only if both rolls lack it. Rolls of 5 and 6
        // give 7, so three checks pass.
        if (!was && isWhole()) state["checks"] = dice(16) | dice(16);  // each goes well three times out of four
    }

    // ---- rewards

    void add(const Goods& one) { sample::addToHeap(rewards, one); }
    void addItem(int content) {
        // The last digit selects the goods within the row, counted from 1: content 42 is the
        // second of row 101, and 53 the third of row 102.
        Row items = sample::findRow(group(ItemRewards), content < 50 ? 101 : 102, "ID");
        const std::vector<Goods> goods = sample::goods(items->Attribute("Reward"));
        Goods one = goods[size_t(content % 10 - 1)];
        one.amount *= multiple();
        add(one);
    }

    // A piece of the first page that isn't complete; every third piece is a duplicate.
    void addPiece() {
        int page = 1;
        Row row = group(Atlas)->FirstChildElement();
        // Stops at the last page even if that is complete. Then no piece is missing, and the
        // refund below takes its place.
        for (; row->NextSiblingElement() && state["pieces"][keyOf(page)].asInt() == (1 << Pieces) - 1; ++page)
            row = row->NextSiblingElement();
        std::vector<int> missing;
        for (int piece = 0; piece < Pieces; ++piece)
            if (!(state["pieces"][keyOf(page)].asInt() >> piece & 1)) missing.push_back(piece);
        if (missing.empty() || !dice(3)) return add({Currency, 0, row->IntAttribute("OverflowRefund")});
        const int piece = missing[size_t(dice(int(missing.size())))];
        // Marked in the state at once, so that the next call for the same treasure can't draw this
        // piece again. The id holds page and piece: the first piece of page 2 is 201.
        addHeld({Piece, 100 * page + piece + 1, 1});
        rewards.push_back({Piece, 100 * page + piece + 1, 1});
    }

    void addTreasure() {
        const int passed = std::popcount(state["checks"].asUInt());
        int size = 0;
        for (int cell = 0; cell < Cells; ++cell) {
            if (!isTreasure(contentOf(cell))) continue;
            empty(cell);
            ++size;
        }
        // Six parts with two checks passed at multiple 10 give 2 * 6 * 3 * 10 = 360 currency, 20
        // pieces and 900 points. Even with no check passed, the factor is 1.
        add({Currency, 0, 2 * size * (1 + passed) * multiple()});
        for (int i = 0; i < passed * multiple(); ++i) addPiece();
        game.gain(5 * size * (1 + passed) * multiple());
    }

    // Currency and pieces stay in the game; the player gets everything else.
    bool addHeld(const Goods& goods) {
        if (goods.kind == Play) plays().change(goods.amount);
        if (goods.kind == Currency) sample::addTo(state["currency"], goods.amount);
        if (goods.kind != Piece) return true;
        Json::Value& pieces = state["pieces"][keyOf(goods.id / 100)];
        // Sets one bit and keeps the others: id 203 sets bit 2 of page 2. A piece that is already
        // there changes nothing.
        pieces = pieces.asInt() | 1 << (goods.id % 100 - 1);
        return true;
    }

    E_Result pay() {
        // addPiece() has already entered its pieces in the state; they are in the rewards only to
        // be shown.
        for (const Goods& one : rewards)
            if (one.kind != Piece) sample::give(client, one);
        return Done;
    }

    // ---- the player's moves

    E_Result dig(int cell) {
        if (isOpen(cell)) return Done;  // the answer was lost
        // A dig costs as many plays as the multiple and brings as many points. Too few plays leave
        // the cell covered.
        if (plays().count() < multiple()) return TooFewPlays;
        plays().change(-multiple());
        open(cell);
        game.gain(multiple());
        return Done;
    }

    // Collects goods that the player has left lying, too.
    E_Result leave(int cell) {
        if (contentOf(cell) != Exit || !isOpen(cell)) return Silent;
        // Must come first: if the bag is full, the player keeps the board with everything on it.
        // Once layBoard() has run, the old contents are gone, so goods and treasure are gathered
        // before it.
        if (const E_Result result = collect(0, Cells)) return result;
        if (isWhole()) addTreasure();
        layBoard();
        return pay();
    }

    E_Result blast(int cell) {
        if (contentOf(cell) != Bomb || !isOpen(cell)) return Silent;
        // The bomb is removed first, so it can't be blasted twice. Other bombs in reach are merely
        // opened and wait for a blast of their own.
        empty(cell);
        // Rows and columns are compared separately, because neighbouring numbers may lie at
        // opposite edges: cell 5 ends the first row and cell 6 begins the second.
        for (int other = 0; other < Cells; ++other)
            if (std::abs(other / Columns - cell / Columns) < 2 && std::abs(other % Columns - cell % Columns) < 2)
                open(other);
        return Done;
    }

    // Gathers the open items from first up to, but not including, end into the rewards. Paying is
    // left to the caller. Cells are emptied only once there is room for everything, so a full bag
    // leaves all of them lying.
    E_Result collect(int first, int end) {
        std::vector<int> cells;
        for (int cell = first; cell < end; ++cell) {
            if (!isOpen(cell) || contentOf(cell) < Item) continue;
            addItem(contentOf(cell));
            cells.push_back(cell);
        }
        if (!hasRoom(client, rewards)) return FullBag;
        for (int cell : cells) empty(cell);
        return Done;
    }

    E_Result claim(int page) {
        Row row = group(Atlas)->FirstChildElement();
        for (int i = 1; row && i < page; ++i) row = row->NextSiblingElement();
        // Pages count from 1 in the order of the rows. A page below 1 would leave the first row
        // selected, hence the separate check.
        if (!row || page < 1 || !isClaimable(row, page)) return Silent;
        rewards = sample::goods(row->Attribute("Reward"));
        if (!hasRoom(client, rewards)) return FullBag;
        state["claimed"][keyOf(page)] = true;
        return pay();
    }
    bool isClaimable(Row row, int page) const {
        // The lowest PuzzleCnt bits must all be set: for 9 pieces that is 511.
        const u32 needed = (1u << row->UnsignedAttribute("PuzzleCnt")) - 1;
        return !state["claimed"][keyOf(page)].asBool() && (state["pieces"][keyOf(page)].asUInt() & needed) == needed;
    }

    E_Result exchange(int id, int count) {
        Row row = sample::findRow(group(Shop), id, "ID");
        if (!row || count < 1 || count > 999) return Silent;
        const int most = row->IntAttribute("BuyNum"), price = count * row->IntAttribute("Num");
        Json::Value& bought = state["bought"][keyOf(id)];
        // A BuyNum of 0 means no limit. With a limit of 5 and 3 already bought, a count of 3 is
        // refused as a whole, not cut to 2.
        if ((most && bought.asInt() + count > most) || state["currency"].asInt() < price) return Silent;
        rewards = sample::goods(row->Attribute("Reward"));
        for (Goods& one : rewards) one.amount *= count;
        if (!hasRoom(client, rewards)) return FullBag;
        // Price and count are booked only after all the checks, so a refused exchange costs
        // nothing.
        addHeld({Currency, 0, -price});
        sample::addTo(bought, count);
        return pay();
    }

    // The player chooses the multiple, unless goods that it would change lie open.
    E_Result multiply(int by) {
        if (by != 1 && by != 10 && by != 100) return Silent;
        // The multiple is applied when goods are collected, not when they are dug up. An open bomb
        // or treasure part holds the change up as well.
        for (int cell = 0; cell < Cells; ++cell)
            if (isOpen(cell) && contentOf(cell) != Empty && contentOf(cell) != Exit) return StillOpen;
        state["multiple"] = by;
        return Done;
    }

    E_Result operate(const MSG_REQUEST_DREAMLANDGAMEOPERATE& request) {
        const int operation = request.operation, value = request.value;
        const int cell = request.row * Columns + request.column;
        // Holds for every operation, even those that use no cell. The column needs its own check,
        // or column 6 of row 0 would pass for the first cell of row 1.
        if (request.row >= Rows || request.column >= Columns) return Silent;
        // Claiming, exchanging and collecting everything come before the check of isOpen(), so
        // they still work when the game is closed.
        if (operation == Claim) return claim(value);
        if (operation == Exchange) return exchange(value, request.count);
        if (operation == CollectAll) return collect(0, Cells) == Done ? pay() : FullBag;
        if (!game.isOpen()) return Over;
        switch (operation) {
            case Dig:
                return dig(cell);
            case Leave:
                return leave(cell);
            case Blast:
                return blast(cell);
            case Collect:
                return collect(cell, cell + 1) == Done ? pay() : FullBag;
            case Identify:
                // No room is checked here, because a treasure consists of currency and pieces,
                // which take none in the bag.
                if (!isWhole()) return Silent;
                addTreasure();
                return pay();
            case Multiply:
                return multiply(value);
            default:
                return Silent;
        }
    }

    // ---- messages

    bool hasPage() const {
        // Counts pages in the same row order as claim(), so both mean the same page by a number.
        int page = 1;
        for (Row row : group(Atlas))
            if (isClaimable(row, page++)) return true;
        return false;
    }
    u8 flags() const {
        constexpr u8 Own = 8;
        return u8(game.flags() | (hasPage() ? Own : 0));
    }

    bool hasNews() const { return game.hasNews(hasPage()); }

    void tell(int change, E_Result result = Done) {
        Filled<MSG_RESP_AC_DREAMLAND_INFO> told(
            {.seconds = game.seconds(), .state = result, .isSeen = !hasNews(), .flags = flags()});
        told->plays = {u16(plays().count())};
        told->change = u8(change);
        told->checks = u8(state["checks"].asUInt());
        told->nextPlay = game.isOpen() ? u32(plays().untilNext()) : 0;
        told->currency = state["currency"].asInt();
        told->points = game.points();
        told->multiple = u8(multiple());
        // What lies under a covered cell isn't sent; the client sees just Covered there.
        for (int cell = 0; cell < Cells; ++cell)
            told->cells[cell].content = u8(isOpen(cell) ? contentOf(cell) : Covered);
        for (const std::string& id : state["bought"].getMemberNames())
            told->purchases[told->purchaseCount++] = {.id = u8(std::stoi(id)),
                                                      .bought = u8(std::min(state["bought"][id].asUInt(), 255u))};
        for (const ActivityGift& gift : game.gifts()) told->gifts[told->giftCount++] = gift;
        for (const std::string& page : state["pieces"].getMemberNames())
            told->pages({.pieces = state["pieces"][page].asUInt(),
                         .isClaimed = state["claimed"][page].asBool(),
                         .number = u8(std::stoi(page))});
        client.send(told);
    }

    void tellRewards(int operation) {
        // Digging, blasting and changing the multiple bring no goods, so no second message follows
        // them.
        if (rewards.empty()) return;
        Filled<MSG_RESP_DREAMLAND_REWARD_INFO> told({.mode = u8(operation)});
        for (const Goods& one : rewards) told->rewards(one);
        client.send(told);
    }

    // The order matters: members are initialized as declared, and state refers to what game
    // returns, so game has to come before it.
    Client& client;
    MiniGame game;
    Json::Value& state;
    std::vector<Goods> rewards;
};

}  // namespace

ACTIVITY_NEWS(181) { return Dream(client).hasNews(); }
ACTIVITY(181) { Dream(client).tell(Nothing); }

ANSWER(MSG_REQUEST_DREAMLANDGAMEOPERATE) {
    const int operation = request.operation;
    Dream dream(client);
    const E_Result result = dream.operate(request);
    dream.tell(operation, result);
    // After a refusal the rewards may still hold goods that were never paid, as with a full bag,
    // so they are shown only on success.
    if (!result) dream.tellRewards(operation);
}

GOODS(59) { return Dream(client).addHeld(goods); }
GOODS(60) { return Dream(client).addHeld(goods); }
GOODS(61) { return Dream(client).addHeld(goods); }

GAME_LEFTOVERS(4) {
    Dream dream(client);
    // The result doesn't matter here: the rewards are filled before room is checked, so goods that
    // don't fit the bag are handed on too.
    dream.collect(0, Cells);
    left += dream.rewards;
    // Comes before due() and the loop over the pages, since it adds both points and pieces. Its
    // currency isn't handed on, as the rewards have been copied already.
    if (dream.isWhole()) dream.addTreasure();  // its pieces may complete a page
    left += dream.game.due();
    for (int page = 1; Row row : Dream::group(Atlas))
        if (dream.isClaimable(row, page++)) left += row->Attribute("Reward");
}
PLAYS(4) { return u16(Dream(client).plays().count()); }

RANKING(46) { return sample::rankedInMiniGame(client.server, DreamLand); }
