// Hero cards, a poker game. The server plays by the client's own rules: a bout is kept as its beginning and its moves,
// and played anew for each answer.
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"
#include "Classes/Net/NetCenter/HeroPokerHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::MiniGame;
using sample::number;
using sample::numbersOf;
using sample::Row;

namespace {

constexpr int HeroPoker = 7, Blinds = 3, MostLibrary = 100, PointsOfBlind = 20;
enum E_Goods { Power = 77, Coins, Rethrows, HeroCard };
// These are the TypeIDs by which the HeroCard table is divided; each group numbers its own rows.
enum E_Group { HeroCards, CommonCards, Hands, Levels = 4, Bosses };
// From here to E_Result the numbers are stored in games or sent to the client, so existing values
// must keep their places.
enum E_State { NoGame, Choosing, Rewards, Playing };
enum E_Blind { Locked, Current, Beaten };
enum E_Move { Play, Discard, Sell, Swap };
enum E_End { GoesOn, BlindWon, GameWon, GameOver };
enum E_Offer { OfferedHero, OfferedCard, OfferedCash, OfferedCoins };
enum E_Result : u8 { Done, Refused, RowIsFull };

Row table() { return sample::table("HeroCard"); }
Row rowsIn(E_Group group) { return sample::findRow(table(), group, "TypeID"); }
// An unknown id gives a row that tests as false, which is how win() finds out that no blind is
// left.
Row row(E_Group group, int id) { return sample::findRow(rowsIn(group), id, "ID"); }
// Gives 0 to sides - 1. There has to be at least one side, as the number is divided by.
int dice(size_t sides) { return int(sample::dice()() % sides); }
std::string keyOf(int number) { return std::to_string(number); }
// One attribute holds several limits: the first is the length of the hero row, the third the size
// of a hand.
int slots() { return numbersOf(table(), "CardNumLmt")[0]; }
size_t handSize() { return size_t(numbersOf(table(), "CardNumLmt")[2]); }

const PokerCardCondition& conditions() {
    // Built from the table at the first use and then shared by all bouts.
    static const PokerCardCondition all = [] {
        PokerCardCondition all;
        for (Row group : sample::table("HeroCardCondition"))
            for (Row row : group) all.Add(number(group, "ConditionID"), numbersOf(row, "Paramater"));
        return all;
    }();
    return all;
}

// A hero card is kept as [id, its number, the variant of each condition].
Poker_HeroCard heroCard(const Json::Value& kept) {
    Row info = row(HeroCards, kept[0].asInt());
    Poker_HeroCard card{.id = u8(kept[0].asUInt()), .baseValue = i16(kept[1].asInt())};
    // The conditions are first pushed as the table has them, in its order. That order is what the
    // kept variants rely on below.
    for (Row skill : info) {
        const int condition = number(skill, "Condition1"), value = number(skill, "CondValue1");
        card.PushCardCondition(
            {u8(number(skill, "Timing")), u8(condition), u16(value), conditions().GetCardCondition(condition, value)},
            {u16(number(skill, "CondValue2")), u8(number(skill, "Condition2")), u8(number(skill, "Effect")),
             i16(number(skill, "EffectValue"))});
    }
    // [12, 5, 3, 7] is card 12 with the number 5, variant 3 for its first condition and 7 for its
    // second. A card kept as two numbers leaves the table's values in place.
    for (Json::ArrayIndex i = 2; i < kept.size(); ++i) card.SetCondition(i - 2, u16(kept[i].asUInt()), conditions());
    return card;
}

Json::Value kept(const Poker_HeroCard& card) {
    Json::Value all = Json::arrayValue;
    all.append(card.id);
    all.append(card.baseValue);
    // The reverse of heroCard(): the order has to match what that reads. A card that take() has
    // just created has no conditions yet and is kept as its id and number alone.
    for (const T_Poker_CardCondition& condition : card.conditions) all.append(condition.value);
    return all;
}

i64 healthOf(int blind, int boss) {
    Row level = row(Levels, blind), who = row(Bosses, boss);
    const int unit = number(level, "PointUnit");
    const i64 health =
        unit ? i64(number(level, "LevelBasePoint") * std::pow(1000., unit + 1)) : number(level, "LevelBasePoint");
    return health * (number(who, "Effect") == 1 ? number(who, "EffectValue") : 1);
}

// ---- one fight, from its start to where it is

struct Bout {
    Bout(const Json::Value& game, int blind, int boss) : rules(conditions()) {
        const Json::Value& bout = game["bout"];
        // The seed comes before everything that may draw a random number. With the same seed,
        // cards and moves the bout ends up in the same state each time.
        rules.SetRandomSeed(game["seed"].asUInt());
        rules.GameStart();
        for (Json::ArrayIndex i = 0; i < game["library"].size(); ++i) {
            Row card = row(CommonCards, game["library"][i].asInt());
            // In a bout a card is named by its place in the library, counted from 1, because the
            // same kind may be there more than once.
            rules.SetPokerLibrary({u8(i + 1), u8(number(card, "CardPoint")), u8(number(card, "CardSuit"))});
        }
        // These are the cards from the bout's start. The game's own row has already been changed
        // by the moves, so using it would apply them twice.
        for (const Json::Value& card : bout["heroes"]) rules.SetHeroCard(heroCard(card));
        if (Row who = row(Bosses, boss))
            rules.SetBossEffect(u8(number(who, "Effect")), i16(number(who, "EffectValue")));
        rules.SetBaseNum(u8(slots()), u8(number(table(), "PlayLmt")), u8(number(table(), "DropLmt")));
        rules.BoutStart(i16(blind), healthOf(blind, boss));
        // Read before the moves are played again, since those use them up.
        plays = rules.PlaysLeft();
        discards = rules.DiscardsLeft();
        for (const Json::Value& id : bout["order"]) order.push_back(u8(id.asUInt()));
        deal();
        // The results can be ignored, as only moves that succeeded were recorded.
        for (const Json::Value& move : bout["moves"]) make(move);
    }

    // A move is [kind, the player's money, the hand's level, ...]: played anew it ends the same, although both change
    // later.
    bool make(const Json::Value& move) {
        rules.SetCash(move[1].asInt());
        // Moves that are shorter than this yield 0 for what is missing.
        const int one = move[3].asInt(), other = move[4].asInt();
        if (move[0] == Sell) return rules.SellHeroCard(size_t(one));
        if (move[0] == Swap) return rules.AdjustHeroCard(size_t(one), size_t(other));
        PokerIds ids{};
        // The cards follow the three leading values. Places that aren't used stay 0.
        for (Json::ArrayIndex i = 3; i < move.size(); ++i) ids[i - 3] = u8(move[i].asUInt());
        if (move[0] == Discard) {
            if (rules.DiscardsLeft() < 1) return false;
            rules.ForgoPokerCard(ids);
        } else if (
            !rules.PlayPokerCard(ids, [&](ePokerCardFormation made) {
                // The rules ask for the worth of the hand they have found. Its levels are the
                // children of its row in order, so level 3 is two steps after the first. The hand
                // is remembered on the way for the answer.
                Row level = row(Hands, hand = made)->FirstChildElement();
                for (int i = 1; i < move[2].asInt(); ++i) level = level->NextSiblingElement();
                return Poker_CardFormation{move[2].asInt(), number(level, "TypeChips"), number(level, "TypeMults")};
            })) {
            return false;
        }
        rules.PopDestroyedHeroCards();
        // Only plays and discards get here; selling and swapping have returned without dealing.
        // After a victory the hand stays as it was.
        if (!isWon()) deal();
        return true;
    }

    bool isWon() const { return rules.Score() >= rules.Target(); }
    void deal() {
        // Fills the hand from the shuffled order, going on where the last deal stopped. With a
        // hand size of 8 and 5 cards left it deals 3, or fewer once the order is used up.
        for (; rules.GetHand().size() < handSize() && dealt < order.size(); ++dealt)
            rules.DealPokerCard({order[dealt]});
    }

    PokerBalatro rules;
    std::vector<u8> order;
    size_t dealt = 0;
    int plays = 0, discards = 0;  // at the bout's start
    int hand = 0;                 // the hand that was played last
};

// The state of a season: {power, powerSince, coins, rethrows, levels: {hand: level}, played: {hand: count}, heroes:
// {id: true}, news: [id, ...], last: the settlement that he may not have heard of, game}. A game: {state, seed, blinds:
// [[id, state, boss], ...], library: [card, ...], heroes, cash, coins, beaten, hands: {hand: count}, offers: [[value,
// kind], ...], damage, bout: {order, heroes, moves}}
struct Table {
    // Creating a table already has effects: it begins the state of a new season and settles a game
    // whose season has closed. Handlers that create one thus work on current data.
    explicit Table(Client& client) : client(client), mini(client, HeroPoker), state(mini.state()["poker"]) {
        if (state.isNull()) begin();
        if (!mini.isOpen() && hasGame()) settle();  // the season is over
    }

    void begin() {
        state["power"] = most();
        state["rethrows"] = 2;
        state["coins"] = 20;
        for (int id : numbersOf(table(), "FirstCards")) {
            state["heroes"][keyOf(id)] = true;
            // The first cards are also news, which tell() shows once.
            state["news"].append(id);
        }
    }

    Json::Value& game() { return state["game"]; }
    // game() creates an empty entry when it is asked for, so only an object counts as a game.
    bool hasGame() { return game().isObject(); }
    bool isIn(E_State wanted) { return hasGame() && game()["state"] == wanted; }

    // ---- power comes back

    int most() const { return number(table(), mini.isVip() ? "PowerBP" : "Power"); }
    sample::Regrowth power() {
        // Power that the pass adds comes back from now on.
        if (const int before = state["most"].asInt(); before != most()) {
            // At the old maximum nothing was growing, so the time has to start now; otherwise the
            // added room could be filled at once for hours long past. If power was below it, the
            // running interval goes on.
            if (state["power"].asInt() >= before) state["powerSince"] = Json::Int64(client.server.now());
            state["most"] = most();
        }
        return {state["power"], state["powerSince"], most(), number(table(), "PowerRecoverTime"), client.server.now()};
    }
    // Stops at 0: 3 changed by -5 gives 0.
    void change(const char* what, int by) { state[what] = std::max(state[what].asInt() + by, 0); }
    // A hand that was never raised has no entry and is at level 1.
    int levelOf(int hand) const { return std::max(state["levels"][keyOf(hand)].asInt(), 1); }

    // ---- a game

    int randomBoss(int besides = 0) const {
        std::vector<int> all;
        // The bosses 1 and 2 belong to the first two blinds, so only ids from 3 are drawn. At
        // least one besides the excluded boss has to exist, or there is nothing to roll for.
        for (Row boss : rowsIn(Bosses))
            if (const int id = number(boss, "ID"); id >= Blinds && id != besides) all.push_back(id);
        return all[size_t(dice(all.size()))];
    }

    void layBlinds(int from) {
        game()["blinds"] = Json::arrayValue;
        for (int i = 0; i < Blinds; ++i) {
            Json::Value blind;
            // From 10 this lays [10, Current, 1], [11, Locked, 2] and [12, Locked, a random boss].
            for (int value : {from + i, int(i ? Locked : Current), i == Blinds - 1 ? randomBoss() : i + 1})
                blind.append(value);
            game()["blinds"].append(blind);
        }
    }
    Json::Value* current() {
        for (Json::Value& blind : game()["blinds"])
            if (blind[1] == Current) return &blind;
        // Between a victory and the choice of an offer no blind is current, so callers have to
        // expect null.
        return nullptr;
    }

    E_Result start() {
        // All refusals come before the power is spent.
        if (!mini.isOpen() || hasGame() || power().count() < 1) return Refused;
        power().change(-1);
        // A new game makes the old result obsolete; left in place, it would be told again for a
        // later request to resume.
        state.removeMember("last");
        game()["state"] = Choosing;
        // From 1 to 1,000,000, so the seed is never 0.
        game()["seed"] = 1 + dice(1'000'000);
        game()["heroes"] = game()["offers"] = Json::arrayValue;
        game()["cash"] = game()["coins"] = game()["beaten"] = 0;
        for (Row card : rowsIn(CommonCards)) game()["library"].append(number(card, "ID"));
        layBlinds(number(rowsIn(Levels)->FirstChildElement(), "ID"));
        did(client, "poker.begun");
        return Done;
    }

    E_Result choose(int id) {
        Json::Value* blind = current();
        // Only the current blind can be chosen, not a locked or beaten one.
        if (!mini.isOpen() || !isIn(Choosing) || !blind || (*blind)[0] != id) return Refused;
        std::vector<int> order(game()["library"].size());
        // The order holds places in the library from 1, the ids that a bout uses for its cards,
        // and not the kinds of the cards.
        for (size_t i = 0; i < order.size(); ++i) order[i] = int(i + 1);
        std::ranges::shuffle(order, sample::dice());
        Json::Value& bout = game()["bout"];
        bout = Json::objectValue;
        for (int card : order) bout["order"].append(card);
        // A copy, because the game's row changes during the fight while the bout has to be
        // replayed from this one.
        bout["heroes"] = game()["heroes"];
        bout["moves"] = Json::arrayValue;
        game()["state"] = Playing;
        game()["damage"] = 0;
        return Done;
    }

    // The bout as it stands; only while one is fought.
    Bout& bout() {
        // Replayed once per request; further moves go on with the same bout. It needs a current
        // blind only when it is built, so it can still be read after win() has marked the blind as
        // beaten.
        if (!m_bout) m_bout.emplace(game(), (*current())[0].asInt(), (*current())[2].asInt());
        return *m_bout;
    }

    bool make(E_Move kind, int level, std::vector<int> values) {
        Json::Value move = Json::arrayValue;
        // Money and level are recorded as they are now, since a replay must not see later values.
        for (int value : {int(kind), game()["cash"].asInt(), level}) move.append(value);
        for (int value : values) move.append(value);
        Bout& now = bout();
        if (!now.make(move)) {
            // A refused move may have changed the rules halfway. Dropping the bout makes the next
            // use replay only what was recorded.
            m_bout.reset();
            return false;
        }
        game()["bout"]["moves"].append(move);
        // The row is copied back after each move, so cards that were sold, moved or destroyed are
        // right in the game too.
        keepHeroes();
        game()["damage"] = Json::Int64(now.rules.Score());
        return true;
    }
    void keepHeroes() {
        game()["heroes"] = Json::arrayValue;
        for (const Poker_HeroCard& card : bout().rules.GetHeroCard()) game()["heroes"].append(kept(card));
    }

    E_Result move(const MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD& request) {
        const auto kind = E_Move(request.move);
        std::vector<int> ids;
        for (size_t i = 0; i < std::min<size_t>(request.count, std::size(request.cards)); ++i)
            ids.push_back(request.cards[i]);
        // Selling and swapping have a message of their own and are refused here, as are an empty
        // choice and a fight that isn't going on.
        if (!mini.isOpen() || !isIn(Playing) || kind > Discard || ids.empty()) return Refused;
        // Each card has to be known to the rules and may be named once only.
        for (int id : ids)
            if (!bout().rules.GetPokerCard(u8(id)) || std::ranges::count(ids, id) > 1) return Refused;
        u8 scoring = 0;
        // The hand is found before the move is made, because its level has to be part of the
        // recorded move.
        const int hand = bout().rules.TestCardFormation({ids.begin(), ids.end()}, scoring);
        if (!make(kind, levelOf(hand), ids)) return Refused;
        if (kind == Discard) return Done;
        // One count lasts for the season, the other for this game; settle() picks the favourite
        // hand from the second.
        sample::addTo(state["played"][keyOf(hand)]);
        sample::addTo(game()["hands"][keyOf(hand)]);
        did(client, "poker.played");
        // Victory is tested first: a last play that reaches the target wins, although no plays are
        // left.
        if (bout().isWon()) return win();
        if (bout().rules.PlaysLeft() < 1 || bout().rules.GetHand().empty()) end = GameOver;
        return Done;
    }

    // A beaten blind pays for its boss, for plays that are left, and by hero cards.
    E_Result win() {
        Json::Value& blind = *current();
        const int id = blind[0].asInt();
        // The bout has to end before the row and the bonus are read, so that what its end does to
        // the cards is kept and paid.
        bout().rules.BoutEnd();
        bout().rules.PopDestroyedHeroCards();
        keepHeroes();
        const std::array<int, 3> pay{number(row(Levels, id), "BossMilt"), bout().rules.PlaysLeft(),
                                     bout().rules.Bonus()};
        // Each part is told separately, and a negative one counts as 0, so a win never costs
        // money.
        for (size_t i = 0; i < pay.size(); ++i) rewards[i] = std::max(pay[i], 0);
        for (int amount : rewards) sample::addTo(game()["cash"], amount);
        // The next bout goes on from the random state that this one has reached instead of
        // repeating its numbers.
        game()["seed"] = bout().rules.GetRandomSeed();
        sample::addTo(game()["beaten"]);
        blind[1] = Beaten;
        did(client, "poker.won");
        // After the last blind the state isn't changed; the answer to this move settles the game.
        if (!row(Levels, id + 1)) {
            end = GameWon;
            return Done;
        }
        end = BlindWon;
        game()["state"] = Rewards;
        offer();
        return Done;
    }

    // Offers after a won fight: a hero card that isn't in the player's row, a card for the deck, and money or coins.
    void offer() {
        std::vector<int> heroes;
        // Candidates are the cards that he owns in this season without those already in his row.
        for (const std::string& id : state["heroes"].getMemberNames())
            if (std::ranges::none_of(game()["heroes"],
                                     [&](const Json::Value& card) { return card[0] == std::stoi(id); }))
                heroes.push_back(std::stoi(id));
        const int beaten = game()["beaten"].asInt();
        // After 2 beaten blinds this is 5 in cash or 4 coins, with even chances.
        const std::pair<int, E_Offer> last =
            dice(2) ? std::pair(3 + beaten, OfferedCash) : std::pair(2 + beaten, OfferedCoins);
        const std::pair<int, E_Offer> offers[] = {
            heroes.empty() ? std::pair(4 + beaten, OfferedCash)
                           : std::pair(heroes[size_t(dice(heroes.size()))], OfferedHero),
            {game()["library"][Json::ArrayIndex(dice(game()["library"].size()))].asInt(), OfferedCard},
            last};
        game()["offers"] = Json::arrayValue;
        for (const auto& [value, kind] : offers) {
            Json::Value one;
            one.append(value);
            one.append(kind);
            game()["offers"].append(one);
        }
    }

    E_Result take(bool skips, Json::ArrayIndex place) {
        if (!mini.isOpen() || !isIn(Rewards) || place >= game()["offers"].size()) return Refused;
        const int value = game()["offers"][place][0].asInt(), kind = game()["offers"][place][1].asInt();
        if (!skips && kind == OfferedHero) {
            // Returns before anything has changed, so he can still take another offer, skip, or
            // sell a card first.
            if (int(game()["heroes"].size()) >= slots()) return RowIsFull;
            Poker_HeroCard card{.id = u8(value), .baseValue = i16(number(row(HeroCards, value), "BaseValue"))};
            game()["heroes"].append(kept(card));
        }
        // A full library stays as it is, and the game goes on without the card.
        if (!skips && kind == OfferedCard && game()["library"].size() < MostLibrary) game()["library"].append(value);
        if (!skips && kind == OfferedCash) sample::addTo(game()["cash"], value);
        if (!skips && kind == OfferedCoins) sample::addTo(game()["coins"], value);
        // This is what keeps the offers from being taken twice; they stay in the game but need the
        // state Rewards. Skipping gets here as well.
        game()["state"] = Choosing;
        Json::Value& blinds = game()["blinds"];
        for (Json::Value& blind : blinds) {
            if (blind[1] != Locked) continue;
            blind[1] = Current;
            return Done;
        }
        // All three are beaten, so the next three follow: after 10, 11 and 12 comes 13.
        layBlinds(blinds[Blinds - 1][0].asInt() + 1);
        return Done;
    }

    // Ends a game and pays it. The result is kept until the next game begins, as the answer may be lost.
    void settle() {
        // Each beaten blind adds 5 coins to those collected: 4 blinds and 6 coins make 26, and 80
        // points below.
        const int beaten = game()["beaten"].asInt(), coins = game()["coins"].asInt() + 5 * beaten;
        int hand = 0;
        // The hand played most often. On a tie the first one stays, and 0 means that none was
        // played.
        for (const std::string& each : game()["hands"].getMemberNames())
            if (!hand || game()["hands"][each].asInt() > game()["hands"][keyOf(hand)].asInt()) hand = std::stoi(each);
        change("coins", coins);
        mini.gain(PointsOfBlind * beaten);
        state["last"] = Json::arrayValue;
        for (int value : {beaten, coins, hand}) state["last"].append(value);
        // Last, since all the values above are read from the game. Without it a second settlement
        // isn't possible.
        state.removeMember("game");
    }

    // ---- hero cards

    E_Result adjust(const MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS& request) {
        enum { Moves, Sells };
        if (!mini.isOpen() || !hasGame()) return Refused;
        Json::Value& heroes = game()["heroes"];
        if (request.isSale == Sells) {
            const Json::ArrayIndex place = request.sold;
            if (place >= heroes.size()) return Refused;
            // The price has to be read while the card is still in the row.
            const int price = number(row(HeroCards, heroes[place][0].asInt()), "Cost");
            Json::Value sold;
            // During a fight the sale is a move, so that a replay repeats it at the same point.
            // Otherwise the card is simply removed.
            if (isIn(Playing) ? !make(Sell, 0, {int(place)}) : !heroes.removeIndex(place, &sold)) return Refused;
            sample::addTo(game()["cash"], price);
            return Done;
        }
        std::vector<int> moved;
        if (request.count != heroes.size() || request.count > std::size(request.heroes)) return Refused;
        for (Json::ArrayIndex i = 0; i < heroes.size(); ++i)
            if (heroes[i][0] != request.heroes[i]) moved.push_back(int(i));
        // The request sends the whole row, and it has to differ in exactly two places that have
        // changed with each other: [5, 8, 9] to [9, 8, 5] gives the places 0 and 2. Other orders
        // are refused.
        if (moved.size() != 2 || heroes[Json::ArrayIndex(moved[0])][0] != request.heroes[moved[1]] ||
            heroes[Json::ArrayIndex(moved[1])][0] != request.heroes[moved[0]])
            return Refused;
        if (isIn(Playing)) return make(Swap, 0, moved) ? Done : Refused;
        std::swap(heroes[Json::ArrayIndex(moved[0])], heroes[Json::ArrayIndex(moved[1])]);
        return Done;
    }

    // ---- messages

    HeroPokerStock stockEntry() {
        return {.coins = state["coins"].asInt(),
                .power = power().count(),
                .rethrows = state["rethrows"].asInt(),
                .nextPower = u32(power().untilNext())};
    }
    MsgHeroPokerPatternLevel handEntry(int hand) {
        // An unknown hand gives an empty entry, so a request may pass its number on unchecked.
        if (!hand || hand >= Hand_None) return {};
        return {.pattern = u8(hand), .level = u8(levelOf(hand)), .played = u16(state["played"][keyOf(hand)].asUInt())};
    }

    u8 layHeroes(HeroPokerHeroCard (&row)[8]) {  // returns the number of cards
        constexpr Json::ArrayIndex Values = 4;
        u8 count = 0;
        for (const Json::Value& kept : game()["heroes"]) {
            // The message has room for eight cards, and for four values of each; more are left
            // out.
            if (count == std::size(row)) break;
            HeroPokerHeroCard& card = row[count++];
            card = {.number = i16(kept[1].asInt()),
                    .id = u8(kept[0].asUInt()),
                    .valueCount = u8(std::min(kept.size() - 2, Values))};
            for (u8 i = 0; i < card.valueCount; ++i) card.values[i] = i16(kept[i + 2u].asUInt());
        }
        return count;
    }

    MsgHeroPokerGame gameEntry() {
        MsgHeroPokerGame told{.stock = stockEntry(), .points = mini.points()};
        if (!hasGame()) return told;
        const bool isFought = isIn(Playing);
        const Json::Value& library = game()["library"];
        told.state = E_HeroPokerState(game()["state"].asUInt());
        // A fight that this very request has won is still described, although the state is already
        // Rewards. Later requests have no bout then and leave this part empty.
        if (m_bout || isFought) {
            const PokerBalatro& rules = bout().rules;
            told.basePlays = u8(bout().plays);
            told.plays = u8(rules.PlaysLeft());
            told.baseDiscards = u8(bout().discards);
            told.discards = u8(rules.DiscardsLeft());
            for (u8 id : rules.GetHand())
                if (told.handCount < std::size(told.hand))
                    told.hand[told.handCount++] = {.id = id, .kind = u8(library[id - 1u].asUInt())};
        }
        for (const Json::Value& kind : library) {
            constexpr auto InHand = E_HeroPokerPile(1);
            if (told.libraryCount == std::size(told.library)) break;
            const u8 id = u8(told.libraryCount + 1);
            // Outside a fight all cards lie in the draw pile. In one, a card that has left it is
            // discarded, played or, if it is neither, in the hand.
            const bool isOut = isFought && !bout().rules.GetDrawPile().contains(id);
            const bool isGone = isOut && std::ranges::count(bout().rules.GetForgone(), id);
            const bool isPlayed = isOut && std::ranges::count(bout().rules.GetPlayed(), id);
            told.library[told.libraryCount++] = {.id = id,
                                                 .kind = u8(kind.asUInt()),
                                                 .pile = isGone     ? Pile_Discarded
                                                         : isPlayed ? Pile_Played
                                                         : isOut    ? InHand
                                                                    : Pile_Draw};
        }
        told.heroCount = layHeroes(told.heroes);
        for (Json::ArrayIndex i = 0; i < std::min<Json::ArrayIndex>(game()["offers"].size(), 3); ++i)
            told.offers[i] = {.value = u16(game()["offers"][i][0].asUInt()),
                              .kind = u8(game()["offers"][i][1].asUInt())};
        for (Json::ArrayIndex i = 0; i < Blinds; ++i) {
            const Json::Value& blind = game()["blinds"][i];
            told.blinds[i] = {.id = u8(blind[0].asUInt()),
                              .state = E_HeroPokerBlind(blind[1].asUInt()),
                              .boss = u8(blind[2].asUInt())};
        }
        told.damage = game()["damage"].asInt64();
        told.cash = game()["cash"].asInt();
        return told;
    }

    // The answer that ends a game still tells what was on the table.
    MsgHeroPokerGame settledGame() {
        // Described first, because settle() removes the game. Stock and points are then read
        // again, as the settlement has raised them.
        MsgHeroPokerGame told = gameEntry();
        settle();
        told.stock = stockEntry();
        told.state = Poker_None;
        told.points = mini.points();
        return told;
    }

    MsgHeroPokerSettlement settlementEntry() const {
        const Json::Value& last = state["last"];
        // The rewards are those of a fight won in this request, otherwise zeros. The rest comes
        // from the last settlement, if one is kept.
        MsgHeroPokerSettlement told{.rewards = {u16(rewards[0]), u16(rewards[1]), u16(rewards[2])}};
        if (!last.isArray()) return told;
        told.beaten = last[0].asInt();
        told.coins = last[1].asInt();
        told.pattern = u8(last[2].asUInt());
        return told;
    }

    void tell() {
        Filled<MSG_RESP_HEROPOKER_ENTER> told;
        told->stock = stockEntry();
        for (int hand = 1; hand < Hand_None; ++hand) told->patterns[told->patternCount++] = handEntry(hand);
        for (const ActivityGift& gift : mini.gifts()) told->gifts[told->giftCount++] = gift;
        told->pass = mini.pass();
        Json::Value& news = state["news"];
        // News go out in groups of three: seven cards make 3, 3 and 1, with the unused places left
        // at 0.
        for (Json::ArrayIndex first = 0; first < news.size(); first += 3) {
            HeroPokerNews three{};
            for (Json::ArrayIndex i = first; i < std::min(news.size(), first + 3); ++i)
                three.rewards[i - first].value = u16(news[i].asUInt());
            told->news(three);
        }
        told->flags = mini.flags();
        told->state = hasGame() ? E_HeroPokerState(game()["state"].asUInt()) : Poker_None;
        // Cleared once it is in the message, so each card is shown as new only once.
        news = Json::arrayValue;
        client.send(told);
    }

    Client& client;
    // The order of the members matters: the state is a reference that is taken from mini, so mini
    // has to be built first.
    MiniGame mini;
    Json::Value& state;
    E_End end = GoesOn;
    std::array<int, 3> rewards{};

  private:
    std::optional<Bout> m_bout;
};

bool hasBegun(Client& client) {  // in this season
    // Looks at the stored data directly, since creating a table would begin a season's state for
    // someone who has never played.
    const Json::Value& kept = client.player()["miniGames"]["7"];
    return kept["poker"].isObject() && kept["season"].asInt64() == MiniGame::season.number(client.server);
}

}  // namespace

ANSWER(6700) { Table(client).tell(); }

ANSWER(MSG_REQUEST_MINIGAMEHEROCARDGAMESTART) {
    enum { New, Resume, End };
    Table table(client);
    int way = request.way;
    E_Result result = Refused;
    if (way == New) result = table.start();
    if (way == Resume && table.hasGame()) result = Done;
    // Asked before the game is settled, which happens only when the answer is filled in.
    const bool ends = way == End && table.hasGame();
    if (ends) result = Done;
    // The answer that ended the game was lost.
    if (way == Resume && !table.hasGame() && table.state["last"].isArray()) {
        way = End;
        result = Done;
    }
    Filled<MSG_RESP_HEROPOKER_GAME_START> answer({.result = result, .way = u8(way), .isSettled = way == End});
    for (int hand = 1; hand < Hand_None; ++hand) answer->patterns(table.handEntry(hand));
    // The game has to come before the settlement and the seed: settling writes the result that
    // settlementEntry() reads, and leaves no game and so a seed of 0.
    answer->game = ends ? table.settledGame() : table.gameEntry();
    answer->settlement = table.settlementEntry();
    answer->seed = table.hasGame() ? table.game()["seed"].asUInt() : 0;
    client.send(answer);
}

ANSWER(MSG_REQUEST_MINIGAMEHEROCARDGAMESELECTBLINDID) {
    Table table(client);
    const u8 blind = request.blind;
    Filled<MSG_RESP_HEROPOKER_SELECT_BLINDID> answer({.result = table.choose(blind), .blind = blind});
    // Filled in after choose(), so it already shows the first hand.
    answer->game = table.gameEntry();
    client.send(answer);
}

ANSWER(MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD) {
    Table table(client);
    const E_Result result = table.move(request);
    Filled<MSG_RESP_HEROPOKER_CARD_PLAYDISCARD> answer(
        {.result = result, .move = request.move, .end = E_HeroPokerEnd(table.end)});
    // A refused move is answered without the game.
    if (result) return client.send(answer);
    // The limit keeps large scores within 32 bits, whose highest value is about 2.147 billion. The
    // multiplier is sent in hundredths: 3.5 becomes 350.
    const auto inHundredths = [](double value) { return i32(std::min(value, 2e9)); };
    // After a victory the state is no longer Playing, but the bout of this request still exists
    // and has the values to show.
    if (table.isIn(Playing) || table.end) {
        const Bout& bout = table.bout();
        answer->chips = inHundredths(double(bout.rules.Chips()));
        answer->mults = inHundredths(bout.rules.Mult() * 100);
        if (request.move == Move_Play) answer->pattern = table.handEntry(bout.hand);
    }
    // A won or lost game is settled here; after a single blind it goes on.
    answer->game = table.end == GameWon || table.end == GameOver ? table.settledGame() : table.gameEntry();
    answer->settlement = table.settlementEntry();
    client.send(answer);
}

ANSWER(MSG_REQUEST_MINIGAMEHEROCARDSELECTSHOP) {
    Table table(client);
    const bool skips = request.skips;
    const u8 offer = request.offer;
    Filled<MSG_RESP_HEROPOKER_SELECT_SHOP> answer(
        {.result = table.take(skips, offer), .isSkipped = skips, .offer = offer});
    answer->game = table.gameEntry();
    client.send(answer);
}

ANSWER(6710) {
    Filled<MSG_RESP_HEROPOKER_JOKER_INFO> answer;
    // The names are a list of their own, so the temporary table may be gone while the loop runs.
    for (const std::string& id : Table(client).state["heroes"].getMemberNames()) answer->heroes(u8(std::stoi(id)));
    client.send(answer);
}

ANSWER(MSG_REQUEST_MINIGAMEHEROCARDUPGRADE) {
    Table table(client);
    const int hand = int(request.pattern);
    Row levels = hand ? row(Hands, hand) : nullptr, level = levels ? levels->FirstChildElement() : nullptr;
    // Walks to the row of the present level, which holds the price of the next one. At level 2
    // that is the second row; its cost is paid and the level becomes 3. Without a following row
    // the hand is at its highest.
    for (int i = 1; level && i < table.levelOf(hand); ++i) level = level->NextSiblingElement();
    const bool canRise =
        level && level->NextSiblingElement() && table.state["coins"].asInt() >= number(level, "UpgradeCost");
    if (canRise) {
        table.change("coins", -number(level, "UpgradeCost"));
        table.state["levels"][keyOf(hand)] = table.levelOf(hand) + 1;
        did(client, "poker.raised");
    }
    client.send(Filled<MSG_RESP_HEROPOKER_CARDCOMBINATION_UPGRADE>(
        {.result = !canRise, .stock = table.stockEntry(), .pattern = table.handEntry(hand)}));
}

ANSWER(6714) {
    // Without a game the count is 0.
    const MsgHeroPokerGame game = Table(client).gameEntry();
    Filled<MSG_RESP_HEROPOKER_DECK_INFO> answer({.count = game.libraryCount});
    std::ranges::copy(game.library, answer->library);
    client.send(answer);
}

ANSWER(6716) {
    enum { Done, NoneLeft, NotNow };
    Table table(client);
    Json::Value* blind = table.isIn(Choosing) ? table.current() : nullptr;
    // Only the third blind has a random boss, so it has to be the current one.
    const bool isThird = blind && blind == &table.game()["blinds"][Blinds - 1];
    const int result = !table.mini.isOpen() || !isThird      ? NotNow
                       : table.state["rethrows"].asInt() < 1 ? NoneLeft
                                                             : Done;
    Filled<MSG_RESP_HEROPOKER_BOSSRETHROW> answer({.result = result});
    if (result == Done) {
        // The present boss is excluded from the new draw, so a rethrow always brings another.
        table.change("rethrows", -1);
        (*blind)[2] = table.randomBoss((*blind)[2].asInt());
        answer->boss = u8((*blind)[2].asUInt());
    }
    answer->stock = table.stockEntry();
    client.send(answer);
}

ANSWER(MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS) {
    Table table(client);
    Filled<MSG_RESP_HEROPOKER_ADJUST_JOKERPOS> answer({.result = table.adjust(request)});
    answer->isSale = request.isSale;
    answer->sold = request.sold;
    // The row is sent after a refusal too, so the client can return to the order that the server
    // has.
    if (table.hasGame()) {
        answer->cash = table.game()["cash"].asInt();
        answer->count = table.layHeroes(answer->heroes);
    }
    client.send(answer);
}

// ---- effects of gifts

static bool add(Client& client, const char* what, int amount) {
    // Going through a table puts the gift into the present season, even if he hasn't opened the
    // game in it yet.
    Table(client).change(what, amount);
    return true;
}
GOODS(77) {
    Table(client).power().change(goods.amount);
    return true;
}
GOODS(78) { return add(client, "coins", goods.amount); }
GOODS(79) { return add(client, "rethrows", goods.amount); }
GOODS(80) {
    // Setting the entry again changes nothing, so a card that he already owns has no further
    // effect.
    Table(client).state["heroes"][keyOf(goods.id)] = true;
    return true;
}

// ---- the game's season

FUNCTION(Function_HeroPoker) { return {.state = 1, .seconds = MiniGame::season.leftWithRest(client.server)}; }

// The blinds that he had beaten in an open game count for his rank, which TICK(miniGames) pays next: on the day of
// rest, and for whoever was away for all of it.
static void countOpenGame(Client& client) {
    // The table is created only for the effects of its constructor.
    if (hasBegun(client)) Table{client};  // ends the game if the season is over
    Json::Value& last = client.player()["miniGames"][keyOf(HeroPoker)];
    Json::Value game;
    // For an older season no table can be used, as that would work on the present one. The game is
    // removed while it is counted, so it counts once: 3 beaten blinds add 60 points.
    if (last["season"].asInt64() < MiniGame::season.number(client.server) && last["poker"].removeMember("game", &game))
        sample::addTo(last["points"], PointsOfBlind * game["beaten"].asInt());
}

// A new season is told at once, since the battle hall doesn't ask again by itself. Its first cards are shown when the
// player opens the game.
TICK(heroPoker) {
    countOpenGame(client);
    static std::map<std::string, int> s_told;
    const int phase = MiniGame::season.phase(client.server);
    // A player seen for the first time is entered with the present phase, so the comparison below
    // finds no change and nothing is sent. The map lives in memory only and starts empty with the
    // server.
    const auto [told, isFirst] = s_told.emplace(client.user, phase);
    if (std::exchange(told->second, phase) == phase) return;
    // Runs the handler of that request as if the client had sent it.
    sample::answers().at(6166)(client, Message(6166, 8));
    if (phase && hasBegun(client)) Table(client).tell();
}

GAME_LEFTOVERS(7) { left += MiniGame(client, HeroPoker).due(); }
PLAYS(7) { return u16(Table(client).power().count()); }

RANKING(49) { return sample::rankedInMiniGame(client.server, HeroPoker); }
