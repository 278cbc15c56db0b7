// Hero card poker. The server plays by the client's own rules: a bout is kept as how it began and what was done in it,
// and played anew for each answer.
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"
#include "sample/server/Diary.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::MiniGame;
using sample::number;
using sample::numbersOf;
using sample::Row;

namespace {

constexpr int HeroPoker = 7, Blinds = 3, MostLibrary = 100, PointsOfBlind = 20;
enum E_Goods { Power = 77, Coins, Rethrows, HeroCard };
enum E_Group { HeroCards, CommonCards, Hands, Levels = 4, Bosses };
enum E_State { NoGame, Choosing, Rewards, Playing };
enum E_Blind { Locked, Current, Beaten };
enum E_Move { Play, Discard, Sell, Swap };
enum E_End { GoesOn, BlindWon, GameWon, GameOver };
enum E_Offer { OfferedHero, OfferedCard, OfferedCash, OfferedCoins };
enum E_Result : u8 { Done, Refused, RowIsFull };

Row table() { return sample::table("HeroCard"); }
Row rowsIn(E_Group group) { return sample::findRow(table(), group, "TypeID"); }
Row row(E_Group group, int id) { return sample::findRow(rowsIn(group), id, "ID"); }
int dice(size_t sides) { return int(sample::dice()() % sides); }
std::string keyOf(int number) { return std::to_string(number); }
int slots() { return numbersOf(table(), "CardNumLmt")[0]; }
size_t handSize() { return size_t(numbersOf(table(), "CardNumLmt")[2]); }

const PokerCardCondition& conditions() {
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
    for (Row skill : info) {
        const int condition = number(skill, "Condition1"), value = number(skill, "CondValue1");
        card.PushCardCondition(
            {u8(number(skill, "Timing")), u8(condition), u16(value), conditions().GetCardCondition(condition, value)},
            {i16(number(skill, "CondValue2")), u8(number(skill, "Condition2")), u8(number(skill, "Effect")),
             i16(number(skill, "EffectValue"))});
    }
    for (Json::ArrayIndex i = 2; i < kept.size(); ++i) card.SetCondition(i - 2, u16(kept[i].asUInt()), conditions());
    return card;
}

Json::Value kept(const Poker_HeroCard& card) {
    Json::Value all = Json::arrayValue;
    all.append(card.id);
    all.append(card.baseValue);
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
        rules.SetRandomSeed(game["seed"].asUInt());
        rules.GameStart();
        for (Json::ArrayIndex i = 0; i < game["library"].size(); ++i) {
            Row card = row(CommonCards, game["library"][i].asInt());
            rules.SetPokerLibrary({u8(i + 1), u8(number(card, "CardPoint")), u8(number(card, "CardSuit"))});
        }
        for (const Json::Value& card : bout["heroes"]) rules.SetHeroCard(heroCard(card));
        if (Row who = row(Bosses, boss))
            rules.SetBossEffect(u8(number(who, "Effect")), i16(number(who, "EffectValue")));
        rules.SetBaseNum(u8(slots()), u8(number(table(), "PlayLmt")), u8(number(table(), "DropLmt")));
        rules.BoutStart(i16(blind), healthOf(blind, boss));
        plays = rules.PlaysLeft();
        discards = rules.DiscardsLeft();
        for (const Json::Value& id : bout["order"]) order.push_back(u8(id.asUInt()));
        deal();
        for (const Json::Value& move : bout["moves"]) make(move);
    }

    // [kind, the money that he has, the hand's level, ...]: so it comes out the same although both change later.
    bool make(const Json::Value& move) {
        rules.SetCash(move[1].asInt());
        const int one = move[3].asInt(), other = move[4].asInt();
        if (move[0] == Sell) return rules.SellHeroCard(size_t(one));
        if (move[0] == Swap) return rules.AdjustHeroCard(size_t(one), size_t(other));
        PokerIds ids{};
        for (Json::ArrayIndex i = 3; i < move.size(); ++i) ids[i - 3] = u8(move[i].asUInt());
        if (move[0] == Discard) {
            if (rules.DiscardsLeft() < 1) return false;
            rules.ForgoPokerCard(ids);
        } else if (
            !rules.PlayPokerCard(ids, [&](ePokerCardFormation made) {
                Row level = row(Hands, hand = made)->FirstChildElement();
                for (int i = 1; i < move[2].asInt(); ++i) level = level->NextSiblingElement();
                return Poker_CardFormation{move[2].asInt(), number(level, "TypeChips"), number(level, "TypeMults")};
            })) {
            return false;
        }
        rules.PopDestroyedHeroCards();
        if (!isWon()) deal();
        return true;
    }

    bool isWon() const { return rules.Score() >= rules.Target(); }
    void deal() {
        for (; rules.GetHand().size() < handSize() && dealt < order.size(); ++dealt)
            rules.DealPokerCard({order[dealt]});
    }

    PokerBalatro rules;
    std::vector<u8> order;
    size_t dealt = 0;
    int plays = 0, discards = 0;  // at its start
    int hand = 0;                 // the last one
};

// The state of a season: {power, powerSince, coins, rethrows, levels: {hand: level}, played: {hand: count}, heroes:
// {id: true}, news: [id, ...], last: the settlement that he may not have heard of, game}. A game: {state, seed, blinds:
// [[id, state, boss], ...], library: [card, ...], heroes, cash, coins, beaten, hands: {hand: count}, offers: [[value,
// kind], ...], damage, bout: {order, heroes, moves}}
struct Table {
    explicit Table(Client& client) : client(client), mini(client, HeroPoker), state(mini.state()["poker"]) {
        if (state.isNull()) begin();
        if (!mini.isOpen() && hasGame()) settle();  // nobody can go on with it
    }

    void begin() {
        state["power"] = most();
        state["rethrows"] = 2;
        state["coins"] = 20;
        for (int id : numbersOf(table(), "FirstCards")) {
            state["heroes"][keyOf(id)] = true;
            state["news"].append(id);
        }
    }

    Json::Value& game() { return state["game"]; }
    bool hasGame() { return game().isObject(); }
    bool isIn(E_State wanted) { return hasGame() && game()["state"] == wanted; }

    // ---- power comes back

    int most() const { return number(table(), mini.isVip() ? "PowerBP" : "Power"); }
    sample::Regrowth power() {
        if (const int before = state["most"].asInt(); before != most()) {  // what the pass adds comes back from now on
            if (state["power"].asInt() >= before) state["powerSince"] = Json::Int64(client.server.now());
            state["most"] = most();
        }
        return {state["power"], state["powerSince"], most(), number(table(), "PowerRecoverTime"), client.server.now()};
    }
    void change(const char* what, int by) { state[what] = std::max(state[what].asInt() + by, 0); }
    int levelOf(int hand) const { return std::max(state["levels"][keyOf(hand)].asInt(), 1); }

    // ---- a game

    int randomBoss(int besides = 0) const {
        std::vector<int> all;
        for (Row boss : rowsIn(Bosses))
            if (const int id = number(boss, "ID"); id >= Blinds && id != besides) all.push_back(id);
        return all[size_t(dice(all.size()))];
    }

    void layBlinds(int from) {
        game()["blinds"] = Json::arrayValue;
        for (int i = 0; i < Blinds; ++i) {
            Json::Value blind;
            for (int value : {from + i, int(i ? Locked : Current), i == Blinds - 1 ? randomBoss() : i + 1})
                blind.append(value);
            game()["blinds"].append(blind);
        }
    }
    Json::Value* current() {
        for (Json::Value& blind : game()["blinds"])
            if (blind[1] == Current) return &blind;
        return nullptr;
    }

    E_Result start() {
        if (!mini.isOpen() || hasGame() || power().count() < 1) return Refused;
        power().change(-1);
        state.removeMember("last");
        game()["state"] = Choosing;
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
        if (!mini.isOpen() || !isIn(Choosing) || !blind || (*blind)[0] != id) return Refused;
        std::vector<int> order(game()["library"].size());
        for (size_t i = 0; i < order.size(); ++i) order[i] = int(i + 1);
        std::ranges::shuffle(order, sample::dice());
        Json::Value& bout = game()["bout"];
        bout = Json::objectValue;
        for (int card : order) bout["order"].append(card);
        bout["heroes"] = game()["heroes"];
        bout["moves"] = Json::arrayValue;
        game()["state"] = Playing;
        game()["damage"] = 0;
        return Done;
    }

    // The bout as it stands; only while one is fought.
    Bout& bout() {
        if (!m_bout) m_bout.emplace(game(), (*current())[0].asInt(), (*current())[2].asInt());
        return *m_bout;
    }

    bool make(E_Move kind, int level, std::vector<int> values) {
        Json::Value move = Json::arrayValue;
        for (int value : {int(kind), game()["cash"].asInt(), level}) move.append(value);
        for (int value : values) move.append(value);
        Bout& now = bout();
        if (!now.make(move)) {
            m_bout.reset();
            return false;
        }
        game()["bout"]["moves"].append(move);
        keepHeroes();
        game()["damage"] = Json::Int64(now.rules.Score());
        return true;
    }
    void keepHeroes() {
        game()["heroes"] = Json::arrayValue;
        for (const Poker_HeroCard& card : bout().rules.GetHeroCard()) game()["heroes"].append(kept(card));
    }

    E_Result move(const Message& request) {
        const auto kind = E_Move(request.get<u8>(8));
        std::vector<int> ids;
        for (size_t i = 0; i < std::min<size_t>(request.get<u8>(14), MostPlayed); ++i)
            ids.push_back(request.get<u8>(9 + i));
        if (!mini.isOpen() || !isIn(Playing) || kind > Discard || ids.empty()) return Refused;
        for (int id : ids)
            if (!bout().rules.GetPokerCard(u8(id)) || std::ranges::count(ids, id) > 1) return Refused;
        u8 scoring = 0;
        const int hand = bout().rules.TestCardFormation({ids.begin(), ids.end()}, scoring);
        if (!make(kind, levelOf(hand), ids)) return Refused;
        if (kind == Discard) return Done;
        sample::addTo(state["played"][keyOf(hand)]);
        sample::addTo(game()["hands"][keyOf(hand)]);
        did(client, "poker.played");
        if (bout().isWon()) return win();
        if (bout().rules.PlaysLeft() < 1 || bout().rules.GetHand().empty()) end = GameOver;
        return Done;
    }

    // Money for the boss, for plays that are left, and from hero cards.
    E_Result win() {
        Json::Value& blind = *current();
        const int id = blind[0].asInt();
        bout().rules.BoutEnd();
        bout().rules.PopDestroyedHeroCards();
        keepHeroes();
        const std::array<int, 3> pay{number(row(Levels, id), "BossMilt"), bout().rules.PlaysLeft(),
                                     bout().rules.Bonus()};
        for (size_t i = 0; i < pay.size(); ++i) rewards[i] = std::max(pay[i], 0);
        for (int amount : rewards) sample::addTo(game()["cash"], amount);
        game()["seed"] = bout().rules.GetRandomSeed();
        sample::addTo(game()["beaten"]);
        blind[1] = Beaten;
        did(client, "poker.won");
        if (!row(Levels, id + 1)) {
            end = GameWon;
            return Done;
        }
        end = BlindWon;
        game()["state"] = Rewards;
        offer();
        return Done;
    }

    // A hero card that he hasn't in his row, a card for the deck, and money or coins.
    void offer() {
        std::vector<int> heroes;
        for (const std::string& id : state["heroes"].getMemberNames())
            if (std::ranges::none_of(game()["heroes"],
                                     [&](const Json::Value& card) { return card[0] == std::stoi(id); }))
                heroes.push_back(std::stoi(id));
        const int beaten = game()["beaten"].asInt();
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
            if (int(game()["heroes"].size()) >= slots()) return RowIsFull;
            Poker_HeroCard card{.id = u8(value), .baseValue = i16(number(row(HeroCards, value), "BaseValue"))};
            game()["heroes"].append(kept(card));
        }
        if (!skips && kind == OfferedCard && game()["library"].size() < MostLibrary) game()["library"].append(value);
        if (!skips && kind == OfferedCash) sample::addTo(game()["cash"], value);
        if (!skips && kind == OfferedCoins) sample::addTo(game()["coins"], value);
        game()["state"] = Choosing;
        Json::Value& blinds = game()["blinds"];
        for (Json::Value& blind : blinds) {
            if (blind[1] != Locked) continue;
            blind[1] = Current;
            return Done;
        }
        layBlinds(blinds[Blinds - 1][0].asInt() + 1);
        return Done;
    }

    // What a game was worth. It is kept until the next one begins: he may not have heard of it.
    void settle() {
        const int beaten = game()["beaten"].asInt(), coins = game()["coins"].asInt() + 5 * beaten;
        int hand = 0;
        for (const std::string& each : game()["hands"].getMemberNames())
            if (!hand || game()["hands"][each].asInt() > game()["hands"][keyOf(hand)].asInt()) hand = std::stoi(each);
        change("coins", coins);
        mini.gain(PointsOfBlind * beaten);
        state["last"] = Json::arrayValue;
        for (int value : {beaten, coins, hand}) state["last"].append(value);
        state.removeMember("game");
    }

    // ---- hero cards

    E_Result adjust(const Message& request) {
        enum { Moves, Sells };
        if (!mini.isOpen() || !hasGame()) return Refused;
        Json::Value& heroes = game()["heroes"];
        if (request.get<u8>(8) == Sells) {
            const Json::ArrayIndex place = request.get<u8>(18);
            if (place >= heroes.size()) return Refused;
            const int price = number(row(HeroCards, heroes[place][0].asInt()), "Cost");
            Json::Value sold;
            if (isIn(Playing) ? !make(Sell, 0, {int(place)}) : !heroes.removeIndex(place, &sold)) return Refused;
            sample::addTo(game()["cash"], price);
            return Done;
        }
        std::vector<int> moved;
        if (request.get<u8>(17) != heroes.size()) return Refused;
        for (Json::ArrayIndex i = 0; i < heroes.size(); ++i)
            if (heroes[i][0] != request.get<u8>(9 + i)) moved.push_back(int(i));
        if (moved.size() != 2 || heroes[Json::ArrayIndex(moved[0])][0] != request.get<u8>(9 + size_t(moved[1])) ||
            heroes[Json::ArrayIndex(moved[1])][0] != request.get<u8>(9 + size_t(moved[0])))
            return Refused;
        if (isIn(Playing)) return make(Swap, 0, moved) ? Done : Refused;
        std::swap(heroes[Json::ArrayIndex(moved[0])], heroes[Json::ArrayIndex(moved[1])]);
        return Done;
    }

    // ---- messages

    void putStock(Message& message, size_t at) {
        message.set<i32>(at, state["coins"].asInt()).set<i32>(at + 4, power().count());
        message.set<i32>(at + 8, state["rethrows"].asInt()).set<i32>(at + 12, power().untilNext());
    }
    void putHand(Message& message, size_t at, int hand) {
        if (!hand || hand >= Hand_None) return;
        message.set<u8>(at, u8(hand)).set<u8>(at + 1, u8(levelOf(hand)));
        message.set<u16>(at + 2, u16(state["played"][keyOf(hand)].asUInt()));
    }
    u8 putHands(Message& message, size_t at) {
        for (int hand = 1; hand < Hand_None; ++hand) putHand(message, at + 4 * size_t(hand - 1), hand);
        return Hand_None - 1;
    }

    u8 putHeroes(Message& message, size_t at) {
        constexpr Json::ArrayIndex Values = 4;
        for (const Json::Value& kept : game()["heroes"]) {
            const Json::ArrayIndex count = std::min(kept.size() - 2, Values);
            for (Json::ArrayIndex i = 0; i < count; ++i) message.set<u16>(at + 2 * i, u16(kept[i + 2].asUInt()));
            message.set<i16>(at + 8, i16(kept[1].asInt())).set<u8>(at + 10, u8(kept[0].asUInt()));
            message.set<u8>(at + 11, u8(count));
            at += 12;
        }
        return u8(game()["heroes"].size());
    }

    void putGame(Message& message, size_t at) {
        putStock(message, at);
        message.set<i32>(at + 632, mini.points());
        if (!hasGame()) return;
        const bool isFought = isIn(Playing);
        const Json::Value& library = game()["library"];
        size_t place = at + 24;
        const auto put = [&](u8 id) {
            message.set<u8>(place, id).set<u8>(place + 1, u8(library[id - 1u].asUInt()));
            place += 4;
        };
        message.set<u8>(at + 16, u8(game()["state"].asUInt())).set<u8>(at + 23, u8(library.size()));
        if (m_bout || isFought) {
            const PokerBalatro& rules = bout().rules;
            message.set<u8>(at + 17, u8(bout().plays)).set<u8>(at + 18, u8(rules.PlaysLeft()));
            message.set<u8>(at + 19, u8(bout().discards)).set<u8>(at + 20, u8(rules.DiscardsLeft()));
            message.set<u8>(at + 22, u8(rules.GetHand().size()));
            for (u8 id : rules.GetHand()) put(id);
        }
        for (Json::ArrayIndex i = 0; i < library.size(); ++i) {
            enum : u8 { Draw, InHand, Played, Discarded };
            const u8 id = u8(i + 1);
            const bool isOut = isFought && !bout().rules.GetDrawPile().contains(id);
            const bool isGone = isOut && std::ranges::count(bout().rules.GetForgone(), id);
            const bool isPlayed = isOut && std::ranges::count(bout().rules.GetPlayed(), id);
            message.set<u8>(at + 104 + 4 * i, id).set<u8>(at + 105 + 4 * i, u8(library[i].asUInt()));
            message.set<u8>(at + 106 + 4 * i, isGone ? Discarded : isPlayed ? Played : isOut ? InHand : Draw);
        }
        message.set<u8>(at + 21, putHeroes(message, at + 504));
        for (Json::ArrayIndex i = 0; i < game()["offers"].size(); ++i)
            message.set<u16>(at + 600 + 4 * i, u16(game()["offers"][i][0].asUInt()))
                .set<u8>(at + 602 + 4 * i, u8(game()["offers"][i][1].asUInt()));
        for (Json::ArrayIndex i = 0; i < Blinds; ++i)
            for (Json::ArrayIndex part = 0; part < 3; ++part)
                message.set<u8>(at + 612 + 4 * i + part, u8(game()["blinds"][i][part].asUInt()));
        message.set<i64>(at + 624, game()["damage"].asInt64()).set<i32>(at + 640, game()["cash"].asInt());
    }

    // The answer that ends a game still tells what was on the table.
    void settle(Message& answer) {
        putGame(answer, 8);
        settle();
        putStock(answer, 8);
        answer.set<u8>(24, NoGame).set<i32>(640, mini.points());
    }

    void putSettlement(Message& message, size_t at) const {
        const Json::Value& last = state["last"];
        if (last.isArray())
            message.set<i32>(at, last[0].asInt())
                .set<i32>(at + 8, last[1].asInt())
                .set<u8>(at + 18, u8(last[2].asUInt()));
        for (size_t i = 0; i < rewards.size(); ++i) message.set<u16>(at + 12 + 2 * i, u16(rewards[i]));
    }

    void tell(u8 result = Done) {
        Message message(6701, 284);
        putStock(message, 4);
        message.set<u8>(280, putHands(message, 20)).set<u8>(276, mini.putGifts(message, 220));
        mini.putPass(message, 260);
        Json::Value& news = state["news"];
        for (Json::ArrayIndex i = 0; i < news.size(); ++i) message.set<u16>(100 + 4 * i, u16(news[i].asUInt()));
        message.set<u8>(277, u8((news.size() + 2) / 3)).set<u8>(279, result).set<u8>(281, mini.flags());
        message.set<u8>(278, u8(hasGame() ? game()["state"].asInt() : +NoGame));
        news = Json::arrayValue;
        client.send(message);
    }

    Client& client;
    MiniGame mini;
    Json::Value& state;
    E_End end = GoesOn;
    std::array<int, 3> rewards{};

  private:
    std::optional<Bout> m_bout;
};

bool hasBegun(Client& client) {  // this season
    const Json::Value& kept = client.player()["miniGames"]["7"];
    return kept["poker"].isObject() && kept["season"].asInt64() == MiniGame::season.number(client.server);
}

}  // namespace

ANSWER(6700) { Table(client).tell(); }

ANSWER(6702) {
    enum { New, Resume, End };
    Table table(client);
    int way = request.get<u8>(8);
    E_Result result = Refused;
    if (way == New) result = table.start();
    if (way == Resume && table.hasGame()) result = Done;
    const bool ends = way == End && table.hasGame();
    if (ends) result = Done;
    if (way == Resume && !table.hasGame() && table.state["last"].isArray()) {  // its end was lost on the way
        way = End;
        result = Done;
    }
    Message answer(6703, 764);
    answer.set<u8>(4, result).set<u8>(5, u8(way)).set<u8>(6, way == End).set<u8>(7, table.putHands(answer, 680));
    ends ? table.settle(answer) : table.putGame(answer, 8);
    table.putSettlement(answer, 656);
    client.send(answer.set<u32>(760, table.hasGame() ? table.game()["seed"].asUInt() : 0));
}

ANSWER(6704) {
    Table table(client);
    const u8 blind = request.get<u8>(8);
    Message answer(6705, 656);
    answer.set<u8>(4, table.choose(blind)).set<u8>(5, blind);
    table.putGame(answer, 8);
    client.send(answer);
}

ANSWER(6706) {
    Table table(client);
    Message answer(6707, 700);
    const E_Result result = table.move(request);
    answer.set<u8>(4, result).set<u8>(5, request.get<u8>(8)).set<u8>(6, u8(table.end));
    if (result) return client.send(answer);
    const auto inHundredths = [](double value) { return i32(std::min(value, 2e9)); };
    if (table.isIn(Playing) || table.end) {
        const Bout& bout = table.bout();
        answer.set<i32>(688, inHundredths(double(bout.rules.Chips())));
        answer.set<i32>(692, inHundredths(bout.rules.Mult() * 100));
        if (request.get<u8>(8) == Play) table.putHand(answer, 696, bout.hand);
    }
    table.end == GameWon || table.end == GameOver ? table.settle(answer) : table.putGame(answer, 8);
    table.putSettlement(answer, 656);
    client.send(answer);
}

ANSWER(6708) {
    Table table(client);
    const bool skips = request.get<u8>(8);
    const u8 offer = request.get<u8>(9);
    Message answer(6709, 656);
    answer.set<u8>(4, table.take(skips, offer)).set<u8>(5, skips).set<u8>(6, offer);
    table.putGame(answer, 8);
    client.send(answer);
}

ANSWER(6710) {
    Message answer(6711, 256);
    u8 count = 0;
    for (const std::string& id : Table(client).state["heroes"].getMemberNames())
        answer.set<u8>(4u + count++, u8(std::stoi(id)));
    client.send(answer.set<u8>(254, count));
}

ANSWER(6712) {
    Table table(client);
    const int hand = int(request.get<u32>(8));
    Row levels = hand ? row(Hands, hand) : nullptr, level = levels ? levels->FirstChildElement() : nullptr;
    for (int i = 1; level && i < table.levelOf(hand); ++i) level = level->NextSiblingElement();
    const bool canRise = level && level->NextSiblingElement() && table.mini.isOpen() &&
                         table.state["coins"].asInt() >= number(level, "UpgradeCost");
    if (canRise) {
        table.change("coins", -number(level, "UpgradeCost"));
        table.state["levels"][keyOf(hand)] = table.levelOf(hand) + 1;
        did(client, "poker.raised");
    }
    Message answer(6713, 28);
    table.putStock(answer, 8);
    table.putHand(answer, 24, hand);
    client.send(answer.set<i32>(4, !canRise));
}

ANSWER(6714) {
    Message game(6705, 656), answer(6715, 408);
    Table(client).putGame(game, 8);
    for (size_t i = 0; i < 400; ++i) answer.set<u8>(4 + i, game.get<u8>(112 + i));
    client.send(answer.set<u8>(404, game.get<u8>(31)));
}

ANSWER(6716) {
    enum { Done, NoneLeft, NotNow };
    Table table(client);
    Json::Value* blind = table.isIn(Choosing) ? table.current() : nullptr;
    const bool isThird = blind && blind == &table.game()["blinds"][Blinds - 1];
    const int result = !table.mini.isOpen() || !isThird      ? NotNow
                       : table.state["rethrows"].asInt() < 1 ? NoneLeft
                                                             : Done;
    Message answer(6717, 28);
    if (result == Done) {
        table.change("rethrows", -1);
        (*blind)[2] = table.randomBoss((*blind)[2].asInt());
        answer.set<u8>(24, u8((*blind)[2].asUInt()));
    }
    table.putStock(answer, 8);
    client.send(answer.set<i32>(4, result));
}

ANSWER(6718) {
    Table table(client);
    Message answer(6719, 112);
    answer.set<i32>(4, table.adjust(request)).set<u8>(109, request.get<u8>(8)).set<u8>(110, request.get<u8>(18));
    if (table.hasGame()) answer.set<i32>(8, table.game()["cash"].asInt()).set<u8>(108, table.putHeroes(answer, 12));
    client.send(answer);
}

// ---- what gifts bring

static bool add(Client& client, const char* what, int amount) {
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
    Table(client).state["heroes"][keyOf(goods.id)] = true;
    return true;
}

// ---- its season

FUNCTION(53) { return {.state = 1, .seconds = MiniGame::season.leftWithRest(client.server)}; }

// Who was away for the whole day of rest: what he had beaten still counts for his rank, which is paid next.
ENTER(heroPoker) {
    Json::Value& last = client.player()["miniGames"][keyOf(HeroPoker)];
    Json::Value game;
    if (last["season"].asInt64() < MiniGame::season.number(client.server) && last["poker"].removeMember("game", &game))
        sample::addTo(last["points"], PointsOfBlind * game["beaten"].asInt());
}

// The battle hall doesn't ask again by itself. The cards that a new season begins with are shown when he comes for
// them.
TICK(heroPoker) {
    static std::map<std::string, int> s_told;
    const int phase = MiniGame::season.phase(client.server);
    const auto [told, isFirst] = s_told.emplace(client.user, phase);
    if (std::exchange(told->second, phase) == phase) return;
    sample::answers().at(6166)(client, Message(6166, 8));
    if (phase && hasBegun(client)) Table(client).tell();
}

PLAYS(7) { return u16(Table(client).power().count()); }

RANKING(49) { return sample::rankedInMiniGame(client.server, HeroPoker); }
