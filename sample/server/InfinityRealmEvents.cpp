// What players meet in the infinity realm: opponents, shops and finds, and their rewards.
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Heroes.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/Mail.h"
#include "sample/server/MiniGames.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"

using namespace sample;
using namespace sample::realm;

// Leads a player from one encounter to the next and pays what he wins. explore() draws an event
// and stores it in his state; attack() settles a fight, survey() takes up a find, turnCard() plays
// towards a box and run() gives the event up. While an event is stored, explore() and unlock()
// refuse, so whatever ends it must remove it. Rewards are first gathered in a Prize and then paid
// by award(), which also fills the answer. Battles are decided from two LineUps made for the
// moment, and only the monsters' wounds are kept for the next try.
enum E_EventType { Fights = 1, Finds };
enum E_EventKind { Monster = 1, Elite, Boss, Find, Shop, Statue, Rival, CardGame };
enum E_Library { Library_Buffs = 1, Library_Goods, Library_Rewards, Library_Points };
// IDs of blessings as stored in state["buff"][0]: the first makes exploring cost no stamina, the
// second adds 2000 to the bonus in battle, the third doubles the player's points but not the
// team's.
enum E_Buff { FreeSearch = 1, StrongHeroes, DoublePoints };
constexpr int Battle = 82;  // the game's state

static Row library(E_Library kind, int id) {
    return findRow(findRow(table("InfinityRealm_Event"), kind, "EventType"), id, "LibraryID");
}

// ---- rewards

struct Prize {
    int points = 0, teamPoints = 0;
    std::array<int, 6> crystals{};
    std::vector<Goods> goods{};
};

static void add(Prize& prize, const char* goods) {
    for (const Goods& one : sample::goods(goods)) prize.goods.push_back(one);
}

// Draws one of a library's rewards, or its points.
static void draw(Prize& prize, int id) {
    const std::vector<Row> rewards = rowsOf(library(Library_Rewards, id)), points = rowsOf(library(Library_Points, id));
    if (!rewards.empty()) add(prize, rewards[dice()() % rewards.size()]->Attribute("ItemID"));
    if (!points.empty()) prize.points += number(points[0], "ItemID");
}

static Prize prizeOf(Row event) {
    Prize prize{.points = number(event, "PersonalPoints"), .teamPoints = number(event, "TeamPoints")};
    add(prize, event->Attribute("Reward1"));
    // A card game's Reward2 belongs to its first box, so survey() draws it once the cards have
    // decided.
    if (kindOf(event) != CardGame && number(event, "Reward2")) draw(prize, number(event, "Reward2"));
    // With Crystal at 30 the rolls 0 to 29 give one crystal, of a kind drawn from the six.
    if (int(dice()() % 100) < number(event, "Crystal")) ++prize.crystals[dice()() % prize.crystals.size()];
    return prize;
}

static void award(Client& client, Prize prize, MSG_RESP_IR_OPERATE& answer) {
    Json::Value& state = own(client);
    MiniGame(client, Game).gain(prize.points);
    sample::addTo(state["points"], prize.teamPoints);
    // Unlock items are told in a field of their own. They must stay in the list until it has been
    // paid and only then leave it, or the player would be told of them without getting them.
    int unlocks = 0;
    for (const Goods& one : prize.goods) unlocks += one.kind == UnlockItem ? one.amount : 0;
    sample::award(client, prize.goods);
    std::erase_if(prize.goods, [](const Goods& one) { return one.kind == UnlockItem; });
    answer.unlockItems = i8(unlocks);
    answer.points = u16(prize.points);
    answer.teamPoints = u16(prize.teamPoints);
    for (Json::ArrayIndex i = 0; i < prize.crystals.size(); ++i) {
        sample::addTo(state["crystals"][i], prize.crystals[i]);
        answer.crystals[i] = u16(prize.crystals[i]);
    }
    constexpr int InFirstList = 5;
    for (const Goods& one : prize.goods) answer.count < InFirstList ? answer.rewards(one) : answer.moreRewards(one);
}

static void award(Client& client, Row event, Prize prize, MSG_RESP_IR_OPERATE& answer) {
    // Only events pass here, so rewards for help are neither doubled nor reported. Doubling comes
    // before the payment and the report, which thus name the same points.
    if (own(client)["buff"][0].asInt() == DoublePoints) prize.points *= 2;
    award(client, prize, answer);
    report(client.server, client.user, number(event, "EventID"), prize.teamPoints, prize.points);
}

// ---- opponents

enum E_Foe : Json::ArrayIndex { Place, Hero, Level, Skill, Left, Most };

// Monsters as strong as the player's heroes, by the event's percent.
static Json::Value foesFor(Client& client, Row event) {
    const LineUp own = lineUpOf(client.server, client.user);
    const int percent = number(event, "Strength"), count = std::max(int(own.heroes.size()), 1);
    int levels = 0, skills = 0, stars = 0;
    for (const std::string& bytes : own.heroes) {
        const MSG_BATTLE_HERO_INFO hero = heroEntry(bytes);
        levels += hero.level;
        skills += hero.skillLevel;
        stars += hero.baseId % 10;
    }
    // The average of the heroes, scaled: levels of 60, 70 and 80 at 90 percent give 210 * 90 / 3 /
    // 100 = 63. No share is below 1, even for an empty line-up.
    const auto share = [=](int sum) { return std::max(sum * percent / count / 100, 1); };
    Json::Value foes(Json::arrayValue);
    for (const auto& [place, mark] : pairsOf(event, "Foes")) {
        // The last digit of the id follows the stars. A mark of 120 with a share of 4 asks for
        // 1204; if the table has no such hero, 1201 is taken.
        const int grown = 10 * mark + share(stars), young = 10 * mark + 1;
        Json::Value foe;
        for (int value : {place, findRow(table("Hero"), grown) ? grown : young, share(levels), share(skills), 0, 0})
            foe.append(value);
        foes.append(foe);
    }
    return foes;
}

static int bonusOf(Server& server, const std::string& user) {  // per ten thousand
    constexpr int Percent = 100, OfStatue = 2000;
    const Json::Value& state = own(server, user);
    int bonus = state["buff"][0].asInt() == StrongHeroes ? OfStatue : 0;
    // Three crystals of a kind whose Add is 2 bring 100 * 3 * 2 = 600, or 6 percent. The table
    // counts kinds from 1, the stored array from 0.
    for (Json::ArrayIndex i = 0; i < state["crystals"].size(); ++i)
        bonus += Percent * state["crystals"][i].asInt() *
                 number(findRow(table("InfinityRealm_Crystal"), int(i) + 1, "ID"), "Add");
    // The cap also keeps the bonus within the 16 bits in which sideOf() sends it.
    return std::min(bonus, 60'000);
}

static LineUp fighters(Server& server, const std::string& user) {
    LineUp side = lineUpOf(server, user);
    side.bonus = bonusOf(server, user);
    return side;
}

static LineUp opponents(Server& server, const Json::Value& event) {
    // Of a rival only the user is stored, so he is shown and fought with the heroes and bonus he
    // has at this moment.
    if (const std::string rival = event["rival"].asString(); !rival.empty()) return fighters(server, rival);
    LineUp side;
    int id = 0;
    for (const Json::Value& foe : event["foes"]) {
        // Ids run from 1 in the order of the stored foes. wound() counts the same way, so that
        // each wound returns to its own monster.
        ++id;
        side.heroes.push_back(
            monster(foe[Hero].asInt(), id, foe[Level].asInt(), foe[Skill].asInt(), foe[Place].asInt()));
        if (foe[Most].asInt()) side.health[id] = {foe[Left].asInt(), foe[Most].asInt()};
    }
    return side;
}

MSG_IR_EVENT_STATE realm::encounterEntry(Server& server, const std::string& user) {
    MSG_IR_EVENT_STATE entry{};
    const Json::Value& event = std::as_const(own(server, user))["event"];
    if (event.isNull()) return entry;
    const LineUp side = opponents(server, event);
    for (const std::string& bytes : side.heroes) {
        const MSG_BATTLE_HERO_INFO hero = heroEntry(bytes);
        const auto found = side.health.find(hero.id);
        const Health health = found == side.health.end() ? Health{} : found->second;
        entry.units.at(entry.count++) = {.place = u8(hero.place),
                                         .baseId = hero.baseId,
                                         .talent = hero.talent,
                                         .pet = hero.pet,
                                         .topLevel = hero.topLevel,
                                         .level = hero.level,
                                         .protectorLevel = hero.protectorLevel,
                                         .hp = health.left,
                                         .maxHP = health.most};
    }
    const std::string rival = event["rival"].asString();
    if (rival.empty()) return entry;
    entry.name = {Text{nameOf(server, rival)}};
    entry.power = u32(battlePower(server.player(rival)));
    entry.head = headOf(server, rival);
    return entry;
}

// ---- searching

static Json::Value meet(Client& client, Row layer) {
    const std::vector<std::string> rivals = rivalsOf(client);
    std::vector<Row> events = rowsOf(layer);
    if (rivals.empty()) std::erase_if(events, [](Row event) { return kindOf(event) == Rival; });
    int all = 0;
    for (Row event : events) all += number(event, "Chance");
    // With chances of 50, 30 and 20 and a draw of 60, the first leaves 10 and the second falls
    // below zero, so the second is met. If all chances are 0, the last event is.
    int luck = int(dice()() % u32(std::max(all, 1)));
    Row met = events.back();
    for (Row event : events)
        if ((luck -= number(event, "Chance")) < 0) {
            met = event;
            break;
        }
    Json::Value event;
    event["id"] = number(met, "EventID");
    if (kindOf(met) == Rival) event["rival"] = rivals.front();
    // The foes are fixed at the meeting; heroes trained afterwards don't make them stronger.
    if (met->Attribute("Foes")) event["foes"] = foesFor(client, met);
    return event;
}

E_Result realm::explore(Client& client) {
    Json::Value& state = own(client);
    Json::Value* team = teamOf(client.server, client.user);
    Row layer = layerOf(client.player(), state["layer"].asInt());
    const int cost = state["buff"][0].asInt() == FreeSearch ? 0 : number(layer, "Stamina");
    if (!team || !layer || season.phase(client.server) != Exploring || !state["event"].isNull()) return NotNow;
    if (lineUpOf(client.server, client.user).heroes.empty()) return NotNow;
    if (stamina(client) < cost) return TooLittle;
    // All refusals lie above, so a refused search costs nothing and doesn't make the team set out.
    changeStamina(client, -cost);
    (*team)["hasSetOut"] = true;
    const int last = state["buff"][0].asInt() == FreeSearch;  // the other blessings also last for the find itself
    // Free search with one round left is removed now, as this search has used it. Another blessing
    // with one round left goes to 0, holds for the find drawn below and is removed at the next
    // search.
    if (const int rounds = state["buff"][1].asInt(); rounds > last)
        state["buff"][1] = rounds - 1;
    else
        state.removeMember("buff");
    state["event"] = meet(client, layer);
    for (Json::Value& card : state["cards"]) card = 0;
    did(client, "realm.explored");
    return Done;
}

E_Result realm::run(Client& client) {
    own(client).removeMember("event");
    return Done;
}

// ---- fighting

static Message sideOf(const LineUp& side, bool attacks, u32 seed) {
    // A battle goes out in two messages with the same seed, the defenders as the first and the
    // attackers as the last, so attack() must keep that order.
    Filled<MSG_RESP_IR_BATTLE_RESULT> told(
        {.attacks = attacks, .isFirst = !attacks, .isLast = attacks, .bonus = u16(side.bonus)});
    told->team = side.owner;
    told->seed = seed;
    for (const std::string& bytes : side.heroes) {
        const MSG_BATTLE_HERO_INFO hero = heroEntry(bytes);
        if (const auto health = side.health.find(hero.id); health != side.health.end())
            told->health.at(told->count) = {.hp = health->second.left, .maxHP = health->second.most};
        told->heroes(hero);
    }
    return told;
}

// Monsters keep their wounds. Returns what is left of all of them, in percent.
static int wound(Json::Value& foes, const Healths& healths) {
    i64 left = 0, most = 0;
    int id = 0;
    for (Json::Value& foe : foes) {
        if (const auto health = healths.find(++id); health != healths.end()) {
            foe[Left] = health->second.left;
            foe[Most] = health->second.most;
        }
        left += foe[Left].asInt();
        most += foe[Most].asInt();
    }
    // Rounded up, so that 1 of 1000 still gives 1 percent and 0 means that nothing is left, which
    // attack() takes for a win. Before any health is known it is 100.
    return most ? int((100 * left + most - 1) / most) : 100;
}

static E_Result win(Client& client, Row event, MSG_RESP_IR_OPERATE& answer) {
    Json::Value& state = own(client);
    state.removeMember("event");
    if (kindOf(event) == Boss) state["bosses"] = std::min(state["bosses"].asInt() + 1, 255);
    award(client, event, prizeOf(event), answer);
    did(client, "realm.won");
    if (kindOf(event) == Boss) did(client, "realm.boss");
    answer.isKilled = true;
    return Done;
}

// A beaten player is driven off: what he had found is gone, unless it was a boss. Then he is left alone for a while.
static void beBeaten(Server& server, const std::string& user) {
    constexpr int DrivenOff = 1;
    if (!isPlayed(server, user)) return;
    Json::Value& state = own(server, user);
    if (state["safe"].asInt64() > server.now()) return;  // others had met him before
    // Set before looking for a find, so a player with nothing to lose, or with a boss, is also
    // left alone.
    state["safe"] = Json::Int64(server.now() + number(settings(), "ProtectTime"));
    if (state["event"].isNull() || kindOf(eventOf(state["event"]["id"].asInt())) == Boss) return;
    state.removeMember("event");
    state["notice"] = DrivenOff;
    if (Client* client = server.online(user)) tell(*client);  // a sync doesn't name what the player has found
}

static E_Result mayHelp(Client& client, const std::string& helper) {
    Server& server = client.server;
    const Json::Value* team = teamOf(server, client.user);
    if (!team || helper == client.user || teamOf(server, helper) != team) return NotNow;
    if (layerOf(server, helper) == layerOf(server, client.user)) return NotNow;
    const Json::Value& helps = own(server, helper)["helps"];
    if (helps["used"].asInt() >= number(settings(), "HelpNum") || helps["until"].asInt64() > server.now())
        return NotNow;
    return Done;
}

// Called for a fight that took place, won or lost. The helper's count and pause stand in his own
// record, and his reward waits there until takeThanks().
static void thank(Server& server, const std::string& helper) {
    Json::Value& state = own(server, helper);
    sample::addTo(state["helps"]["used"]);
    state["helps"]["until"] = Json::Int64(server.now() + number(settings(), "HelpTime"));
    sample::addTo(state["thanks"]);
}

E_Result realm::attack(Client& client, const std::string& helper, bool kills, MSG_RESP_IR_OPERATE& answer) {
    Server& server = client.server;
    Json::Value& state = own(client);
    const bool isThere = !state["event"].isNull();
    Row row = isThere ? eventOf(state["event"]["id"].asInt()) : nullptr;
    if (!row || season.phase(server) != Exploring || number(row, "EventType") != Fights) return NotNow;
    // Read through const, since a plain lookup would add an empty rival to an event with monsters.
    const std::string rival = std::as_const(state)["event"]["rival"].asString();
    // Killing needs no battle: neither the pause nor the helper matters, and the price is taken
    // only when enough items are there. It works on monsters alone.
    if (kills) {
        const int price = number(row, "SkillNum");
        if (!rival.empty()) return NotNow;
        if (items(client, KillItem) < price) return TooLittle;
        changeItems(client, KillItem, -price);
        return win(client, row, answer);
    }
    // The pause binds the player himself; a team member may fight for him meanwhile.
    if (helper.empty() && state["pause"].asInt64() > server.now()) return NotNow;
    if (!helper.empty())
        if (const E_Result refusal = mayHelp(client, helper)) return refusal;
    const std::string fighter = helper.empty() ? client.user : helper;
    Duel duel{.state = Battle, .seed = u32(dice()())};
    duel.attackers = fighters(server, fighter);
    duel.defenders = opponents(server, state["event"]);
    const Verdict verdict = decide(duel);
    if (duel.attackers.heroes.empty() || !verdict.frames) return NotNow;
    client.send(sideOf(duel.defenders, false, duel.seed));
    client.send(sideOf(duel.attackers, true, duel.seed));
    if (!helper.empty()) thank(server, helper);
    if (!rival.empty()) {
        noteEnemy(server, rival, client.user, !verdict.won);
        if (verdict.won) beBeaten(server, rival);
        syncTeam(server, rival);
    }
    // The wounds are stored even when the fight is lost, so the next attack goes on from there.
    // Rivals keep no wounds and count as 100 percent.
    const int left = rival.empty() ? wound(state["event"]["foes"], verdict.defenders) : 100;
    if (verdict.won || !left) return win(client, row, answer);
    state["pause"] = Json::Int64(server.now() + number(settings(), "FailTime"));
    report(server, client.user, number(row, "EventID"), 0, left);
    return Done;
}

void realm::beAttacked(Client& client) {
    constexpr i64 Often = 300;
    Server& server = client.server;
    Json::Value& state = own(client);
    const Json::Value* team = teamOf(server, client.user);
    if (!team || !(*team)["hasSetOut"].asBool() || season.phase(server) != Exploring) return;
    // The first call only starts the clock, so the first attack comes no sooner than 300 seconds
    // later.
    if (state["attacked"].isNull()) state["attacked"] = Json::Int64(server.now());
    if (state["attacked"].asInt64() + Often > server.now() || state["safe"].asInt64() > server.now()) return;
    // Noted before a foe is sought: if none is found, the next try is also 300 seconds off.
    state["attacked"] = Json::Int64(server.now());
    const std::vector<std::string> rivals = rivalsOf(client);
    const auto foe = std::ranges::find_if(rivals, [&](const std::string& one) { return !isPlayed(server, one); });
    if (foe == rivals.end()) return;
    Duel duel{.state = Battle, .seed = u32(dice()())};
    duel.attackers = fighters(server, *foe);
    duel.defenders = fighters(server, client.user);
    if (duel.defenders.heroes.empty()) return;
    const bool isBeaten = decide(duel).won;
    noteEnemy(server, client.user, *foe, !isBeaten);
    if (isBeaten) beBeaten(server, client.user);
    syncTeam(server, client.user);
}

// ---- finds, which need no fight

static void openShop(Client& client, Row event) {
    constexpr size_t MostGoods = 6;
    std::vector<Row> goods = rowsOf(library(Library_Goods, number(event, "GoodsID")));
    std::ranges::shuffle(goods, dice());
    Json::Value& shop = own(client)["shop"];
    // buy() looks only at this time and not at the phase, so the shop must close with the phase:
    // with 1800 seconds in the table and 600 left, it stays 600.
    const i64 stays = std::min<i64>(number(settings(), "ShopTime"), season.phaseLeft(client.server));
    shop["until"] = Json::Int64(client.server.now() + stays);
    shop["goods"] = Json::Value(Json::arrayValue);
    for (size_t i = 0; i < std::min(goods.size(), MostGoods); ++i) {
        Json::Value offer;
        offer.append(number(goods[i], "ID"));
        offer.append(0);
        shop["goods"].append(offer);
    }
}

// The kind of box of which three lie open; 0: none yet.
static int boxOf(const Json::Value& cards) {
    // turnCard() stops at the first three alike, so no two boxes can both have three. With three
    // kinds that happens by the seventh card at the latest.
    for (int box = 1; box <= 3; ++box)
        if (std::ranges::count(cards, Json::Value(box)) >= 3) return box;
    return 0;
}

E_Result realm::survey(Client& client, bool takesNewGoods, MSG_RESP_IR_OPERATE& answer) {
    constexpr const char* Boxes[] = {"Reward2", "Reward3", "Reward4"};
    Json::Value& state = own(client);
    if (state["event"].isNull()) return Done;  // the end of a card game is told again when its screen opens
    Row event = eventOf(state["event"]["id"].asInt());
    const int kind = kindOf(event), box = boxOf(state["cards"]);
    if (season.phase(client.server) != Exploring || number(event, "EventType") != Finds) return NotNow;
    if (kind == CardGame && !box) return NotNow;
    Prize prize = prizeOf(event);
    // Box 1 draws from Reward2, box 2 from Reward3 and box 3 from Reward4, on top of the event's
    // fixed prize.
    if (kind == CardGame) draw(prize, number(event, Boxes[box - 1]));
    if (kind == Shop && takesNewGoods) {
        openShop(client, event);
        size_t place = 0;
        for (const Json::Value& offer : state["shop"]["goods"]) answer.goods.at(place++).id = u16(offer[0].asUInt());
        answer.hasGoods = true;
    }
    // Paid before a statue's blessing is stored, so a new doubling doesn't count for the statue
    // itself.
    award(client, event, prize, answer);
    if (kind == Statue) {
        const std::vector<Row> buffs = rowsOf(library(Library_Buffs, number(event, "BuffPool")));
        Row buff = buffs[dice()() % buffs.size()];
        state["buff"] = Json::Value(Json::arrayValue);
        for (const char* value : {"ID", "BuffRound"}) state["buff"].append(number(buff, value));
        answer.hasBuff = true;
        answer.buff = {.id = u16(number(buff, "ID")), .rounds = u16(number(buff, "BuffRound"))};
    }
    state.removeMember("event");
    for (Json::Value& card : state["cards"]) card = 0;
    return Done;
}

E_Result realm::turnCard(Client& client, size_t card, MSG_RESP_IR_OPERATE& answer) {
    constexpr int Boxes = 3;
    Json::Value& state = own(client);
    const bool isPlaying = !state["event"].isNull() && kindOf(eventOf(state["event"]["id"].asInt())) == CardGame;
    if (!isPlaying || card < 1 || card > Cards || boxOf(state["cards"])) return NotNow;
    Json::Value& turned = state["cards"][Json::ArrayIndex(card - 1)];
    // A card already open shows its box again without a new draw.
    if (!turned.asInt()) turned = 1 + int(dice()() % Boxes);
    answer.card = u8(card);
    answer.box = u8(turned.asUInt());
    return Done;
}

E_Result realm::unlock(Client& client, bool withItems) {
    Json::Value& state = own(client);
    const int next = state["layer"].asInt() + 1;
    Row layer = layerOf(client.player(), next);
    if (!layer || season.phase(client.server) != Exploring || !state["event"].isNull()) return NotNow;
    const int price = number(layer, "Transmit");
    // There are two ways up: paying items, or having beaten enough bosses on this layer.
    if (withItems ? items(client, UnlockItem) < price : state["bosses"].asInt() < number(layer, "Requirement"))
        return TooLittle;
    if (withItems) changeItems(client, UnlockItem, -price);
    state["layer"] = next;
    state["bosses"] = 0;
    did(client, "realm.layer");
    return Done;
}

E_Result realm::takeThanks(Client& client, MSG_RESP_IR_OPERATE& answer) {
    Json::Value& state = own(client);
    const int count = state["thanks"].asInt();
    if (count < 1 || season.phase(client.server) == Settling) return NotNow;
    Prize prize{.points = count * number(settings(), "HelpPoints")};
    add(prize, settings()->Attribute("HelpReward"));
    // Three helps waiting give three times the goods and, with HelpPoints at 20, 60 points.
    for (Goods& one : prize.goods) one.amount *= count;
    state["thanks"] = 0;
    award(client, prize, answer);
    return Done;
}

E_Result realm::buy(Client& client, Json::ArrayIndex place) {
    Json::Value& shop = own(client)["shop"];
    // Places count from 1. A shop that hasn't opened yet has a time of 0 and is refused here.
    if (shop["until"].asInt64() <= client.server.now() || place < 1 || place > shop["goods"].size()) return NotNow;
    Json::Value& offer = shop["goods"][place - 1];
    Row goods = nullptr;
    // The offer stores just the id of the goods, not the library it came from, so all goods
    // libraries are searched.
    for (Row library : rowsOf(findRow(table("InfinityRealm_Event"), Library_Goods, "EventType")))
        if (Row found = findRow(library, offer[0].asInt(), "ID")) goods = found;
    if (!goods || offer[1].asInt()) return NotNow;
    const std::vector<Goods> bought = sample::goods(goods->Attribute("ItemID"));
    const std::vector<int> price = numbersOf(goods, "Value");
    // Room is checked before the payment, so nobody pays for goods that don't fit.
    if (!hasRoom(client, bought)) return NoRoom;
    if (!take(client, {{price.at(0), 0, price.at(1)}})) return TooLittle;
    give(client, bought);
    offer[1] = 1;
    return Done;
}
