// The client fights and tells what the player did: the referee fights along, and decides what that has brought. Of the
// first battle the client tells who falls; nothing counts that the battle didn't have, and nothing twice.
#include "sample/server/Fights.h"

#include <random>
#include "Classes/Net/NetCenter/PlayerHandler.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Alliance.h"
#include "sample/server/BattlePass.h"
#include "sample/server/Beginners.h"
#include "sample/server/City.h"
#include "sample/server/Deeds.h"
#include "sample/server/Diary.h"
#include "sample/server/Equipment.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Notice.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pets.h"
#include "sample/server/Plunder.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/Relics.h"
#include "sample/server/Revivals.h"
#include "sample/server/Spells.h"
#include "sample/server/Stores.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Outcome;
using sample::Row;
using enum sample::E_Kind;

namespace {

enum E_Loss {
    Loss_Soldier,
    Loss_Hero,
    Loss_Building,
    Loss_Spell = Loss_Building,  // where no building can be lost
    Loss_AllianceBuff,
    Loss_AllianceSpell,
    Loss_LegionSpell,
    Loss_CampBuff
};

// player["fight"]: {mode, id, begun, buildings: {id: {base, hp, stock, fallen, robbed}}, army: {soldier: count},
//                   foes: [heroes], lostHeroes, beatenHeroes,
//                   sent: [heroes], soldiers: {soldier: count}, spells: {spell: count},  what he has sent
//                   levels: {spell: level}, as the attack began,
//                   skills: {skill: count}, of spells that the referee hasn't seen yet,
//                   landed: {hero: when}, where the referee follows the battle,
//                   lost: {soldier: count}, beaten: {soldier: count}, spared: fallen troops come home,
//                   isHome: he defends his own city, seen: how the referee saw the last attack on it,
//                   cards: {id: level}, where these are all that he may play,
//                   spent: an item that was used for it, since: when an attack on a city began,
//                   team: [heroes], where only some may fight, refunds: a defeat costs no troops, and the mode has its
//                   own message for the result, seed}
Json::Value& fight(Client& client) { return client.player()["fight"]; }
bool isFighting(Client& client) { return !fight(client).isNull(); }

std::string listed(const Json::Value& counts, const Json::Value& heroes = {}) {
    std::string text;
    const auto add = [&](const std::string& id, int number) {
        text += (text.empty() ? "" : "#") + id + "," + std::to_string(number);
    };
    for (const std::string& id : counts.getMemberNames()) add(id, counts[id].asInt());
    for (const Json::Value& hero : heroes) add(hero["base"].asString(), sample::levelOfHero(hero));
    return text;
}

// Notes a fallen hero. The battle knows him by number, its report by kind and level.
void bury(const Json::Value& heroes, int id, Json::Value& fallen) {
    for (const Json::Value& hero : heroes)
        if (hero["id"].asInt() == id) fallen.append(hero);
}

// A battle to which nobody was sent doesn't count. In the first battle all troops are lent, and unknown here.
bool wasFought(const Json::Value& state) {
    if (state["mode"] == "lesson") return state["begun"].asBool();
    return state["begun"].asBool() && !(state["sent"].empty() && state["soldiers"].empty() && state["spells"].empty());
}

Outcome outcomeOf(Client& client) {
    const Json::Value& state = fight(client);
    Outcome outcome{.id = state["id"].asInt(), .bossDamage = state["bossDamage"].asInt64()};
    if (!wasFought(state)) return outcome;
    i64 all = 0, fallen = 0;
    for (const Json::Value& building : state["buildings"]) {
        const int base = building["base"].asInt(), hp = building["hp"].asInt();
        all += hp;
        if (building["fallen"].asBool()) fallen += hp;
        if (building["fallen"].asBool() && base == Base_City) outcome.won = true;
        const bool isMoney = base == Base_MoneyMine || base == Base_MoneyStore;
        (isMoney ? outcome.money : outcome.crystal) += building["robbed"].asInt();
    }
    outcome.percent = all ? int(fallen * 100 / all) : 0;
    outcome.stars = Rules::StarsOf(outcome.percent, outcome.won);
    for (const Json::Value& hero : state["sent"]) outcome.heroes.push_back(hero.asInt());
    outcome.beatenHeroes = int(state["beatenHeroes"].size());
    for (const Json::Value& hero : state["lostHeroes"]) outcome.fallen.push_back(hero["id"].asInt());
    return outcome;
}

// How long a fallen hero is away, as the client counts it: the higher the level, the longer.
int secondsOfDeath(int level) {
    int factor = 0;
    Row revives = sample::table("HeroLevels")->NextSiblingElement("Revives");
    for (Row row : revives)
        if (int upTo, seconds; sscanf(row->Attribute("Revive"), "%d,%d", &upTo, &seconds) == 2) {
            factor = seconds;
            if (upTo >= level) break;
        }
    return factor * level;
}

void land(Client& client, int hero) {
    constexpr int Late = 2;  // the client tells what was done every sixty frames: the hero may have fallen already
    fight(client)["sent"].append(hero);
    fight(client)["landed"][std::to_string(hero)] = Json::Int64(client.server.now() - Late);
}

// Whoever falls in a battle that the referee follows is ready as if he had fallen on landing.
void killHero(Client& client, int id) {
    if (fight(client)["mode"] == "city" && sample::hasDiamondPass(client)) return;
    const int altar = sample::highestLevel(client.player(), Base_Altar);
    const Row level = sample::findRow(sample::findRow(sample::table("Building"), Base_Altar), altar, "Lvl");
    const i64 now = client.server.now();
    const i64 landed = fight(client)["landed"].get(std::to_string(id), Json::Int64(now)).asInt64();
    for (Json::Value& hero : client.player()["heroes"]) {
        if (hero["id"].asInt() != id) continue;
        const int seconds =
            int(Rules::RevivalSeconds(secondsOfDeath(sample::levelOfHero(hero)), sample::number(level, "Resurrection"),
                                      petBonus(client.player(), sample::RevivalTime)));
        hero["revives"] = Json::Int64(now + seconds);
        hero["ready"] = Json::Int64(landed + seconds);
    }
}

void killSoldier(Client& client, int soldier, int barracks) {
    Json::Value& ready = client.player()["troops"][std::to_string(barracks)]["ready"][std::to_string(soldier)];
    ready = std::max(ready.asInt() - 1, 0);
}

void count(Json::Value& counts, int id, int by = 1) {
    Json::Value& entry = counts[std::to_string(id)];
    sample::addTo(entry, by);
}

bool isAlive(Client& client, int id) {
    return std::ranges::any_of(client.player()["heroes"], [&](const Json::Value& hero) {
        return hero["id"].asInt() == id && sample::readyAt(hero) <= client.server.now();
    });
}

bool mayFight(Client& client, int hero) {
    const Json::Value& state = fight(client);
    return state.isMember("team") ? std::ranges::count(state["team"], Json::Value(hero)) > 0 : isAlive(client, hero);
}

// Spells that nobody has to make: the mode lends them.
std::vector<int> lentSpells(Client& client, int kind) {
    constexpr int OfAlliances = 5;
    const std::string mode = fight(client)["mode"].asString();
    std::vector<int> spells;
    if (kind == Loss_AllianceSpell && mode == "boss")
        for (Row row : sample::findRow(sample::table("Corps"), OfAlliances, "KindID"))
            spells.push_back(sample::number(row, "MagicID"));
    if (kind == Loss_LegionSpell && mode == "worldBoss")
        spells = sample::numbersOf(sample::table("WorldEvent")->LastChildElement("Leaders"), "MagicId");
    if (kind == Loss_CampBuff && mode == "campBoss") spells = {client.player()["campBoss"]["buff"].asInt()};
    return spells;
}

// The player's own spells are used up, but for modes that spare them. What doesn't get used up can be cast once.
void cast(Client& client, int kind, int spell) {
    Json::Value& state = fight(client);
    const bool isOwn = kind == Loss_Spell, isUsedUp = isOwn && !state["spared"].asBool();
    if (!isUsedUp && state["spells"].isMember(std::to_string(spell))) return;
    const bool isThere = isUsedUp ? sample::useSpell(client, spell)
                         : isOwn  ? sample::hasSpell(client, spell)
                                  : std::ranges::count(lentSpells(client, kind), spell) > 0;
    if (!isThere) return;
    count(state["spells"], spell);
    const int level = isOwn ? state["levels"].get(std::to_string(spell), 1).asInt() : 1;
    count(state["skills"], sample::skillOfSpell(spell, level));
}

std::map<std::string, Message> s_cards;                          // to be turned, by user
std::map<std::string, std::shared_ptr<sample::Siege>> s_sieges;  // battles that the referee follows

}  // namespace

std::map<std::string, sample::Follower>& sample::followers() {
    static std::map<std::string, Follower> all;
    return all;
}

std::map<std::string, sample::Settler>& sample::settlers() {
    static std::map<std::string, Settler> all;
    return all;
}

std::map<std::string, sample::Leaver>& sample::leavers() {
    static std::map<std::string, Leaver> all;
    return all;
}

std::set<std::string>& sample::followedBosses() {
    static std::set<std::string> all;
    return all;
}

std::map<std::string, sample::Shown>& sample::duels() {
    static std::map<std::string, Shown> all;
    return all;
}

void sample::keepCard(Client& client, const Message& card) { s_cards.insert_or_assign(client.user, card); }

void sample::turnCard(Client& client) {
    if (const auto card = s_cards.find(client.user); card != s_cards.end()) client.send(card->second);
}

// The player's own heroes, and those lent by others
static void tellWhoMayFight(Client& client, std::vector<int> heroes) {
    for (const Json::Value& hero : client.player()["heroes"]) heroes.push_back(hero["id"].asInt());
    Filled<MSG_RESP_BATTLEBASEHERO> told;
    for (int hero : heroes) told->heroes(u16(hero));
    client.send(told);
}

Json::Value sample::takeFight(Client& client) {
    Json::Value state;
    client.player().removeMember("fight", &state);
    return state;
}

void sample::dropFight(Client& client) {
    const Json::Value& state = fight(client);
    if (state.isMember("spent") && !wasFought(state)) giveItem(client, state["spent"].asInt(), 1);
    client.player().removeMember("fight");
    s_sieges.erase(client.user);
}

// Who defends sends nobody.
static bool wasCutOff(const Json::Value& state) {
    return wasFought(state) || (state.isMember("isHome") && state["begun"].asBool());
}

void sample::leaveFight(Client& client) {
    const Json::Value state = std::as_const(client.player())["fight"];
    const auto leaver = leavers().find(state["mode"].asString());
    if (leaver == leavers().end() || !wasCutOff(state)) return;
    const Outcome outcome = outcomeOf(client);
    client.player().removeMember("fight");
    s_sieges.erase(client.user);
    leaver->second(client, outcome);
}

void sample::startFight(Client& client, const std::string& mode, int id, const Json::Value& city, E_Bridge bridge) {
    s_cards.erase(client.user);
    lastDeeds(client).clear();
    leaveFight(client);
    dropFight(client);
    client.player().removeMember("watched");
    Json::Value& state = fight(client) = Json::objectValue;
    state["mode"] = mode;
    state["id"] = id;
    state["levels"] = client.player()["spells"]["levels"];
    for (const Json::Value& building : city["buildings"]) {
        Json::Value& entry = state["buildings"][building["id"].asString()];
        entry["base"] = building["base"];
        entry["hp"] = hitPoints(building);
        entry["stock"] = building["stored"].asInt();
    }
    state["foes"] = city["heroes"];
    for (const Json::Value& barracks : client.player()["troops"])
        for (const std::string& soldier : barracks["ready"].getMemberNames())
            count(state["army"], std::stoi(soldier), barracks["ready"][soldier].asInt());
    const bool isKnown = settlers().contains(mode) || followedBosses().contains(mode);
    const bool followed = !g_trustsPlayers && isKnown && mode != "lesson";  // in a lesson all troops are lent
    if (followed) s_sieges[client.user] = openSiege(client);
    const u32 seed = sample::dice()();
    state["seed"] = seed;
    const bool tells = followed || bridge == EndlessTower;  // the client reports the player's moves
    client.send(Filled<MSG_RESP_BATTLE_OPERATION>({.seed = seed, .mode = tells, .bridge = bridge}));
    sendDivinity(client, client.user, HisOwn);
    sendRelics(client, client.user, HisOwn);
    sendCasts(client, client.user, HisOwn);
    tellWhoMayFight(client, {});
}

void sample::watchDuel(Client& client, const std::string& mode) {
    leaveFight(client);
    dropFight(client);
    client.player()["watched"] = mode;
}

bool sample::isWatching(Client& client, const std::string& mode) { return client.player()["watched"] == mode; }

// Some modes forget the battle as they show its end, and its siege is still there.
bool sample::isFollowed(Client& client) { return ::isFighting(client) && s_sieges.contains(client.user); }

void sample::defendCity(Client& client, const Json::Value& layout) {
    fight(client)["spared"] = fight(client)["begun"] = true;
    fight(client)["isHome"] = layout.isNull();
    if (isFollowed(client)) defend(*s_sieges[client.user], layout);
}

void sample::sendMonsters(Client& client) {
    s_cards.erase(client.user);
    if (isFollowed(client)) hearAnswer(client, s_sieges[client.user]);
}

void sample::sendAll(Client& client) {
    if (!isFollowed(client)) return;
    Json::Value& state = fight(client);
    state["begun"] = true;
    state["soldiers"] = state["army"];
    for (const Json::Value& hero : client.player()["heroes"]) land(client, hero["id"].asInt());
    storm(*s_sieges[client.user]);
}

void sample::fightWith(Client& client, const std::vector<int>& heroes) {
    Json::Value& team = fight(client)["team"] = Json::arrayValue;
    for (int hero : heroes) team.append(hero);
    fight(client)["spared"] = true;
    fight(client).removeMember("army");  // soldiers stay at home
    if (isFollowed(client)) takeAlong(*s_sieges[client.user], heroes);
    std::vector<int> lent;
    std::ranges::copy_if(heroes, std::back_inserter(lent), [&](int hero) { return !heroOf(client.player(), hero); });
    if (!lent.empty()) tellWhoMayFight(client, lent);
}

bool sample::isFighting(Client& client, const std::string& mode) {
    const Json::Value& state = fight(client);
    return !state.isNull() && state["mode"] == mode;
}

void sample::teach(Client& client, const std::vector<int>& heroes, int exp, Message& result) {
    MSG_RESP_FINISHBATTLE& told = recordIn(result);
    const int gain = withBonus(exp, beginnersBonus(client.player(), "HeroExpUp"));
    told.heroCount = 0;
    for (Json::Value& hero : client.player()["heroes"]) {
        if (told.heroCount == told.heroes.size() || !std::ranges::count(heroes, hero["id"].asInt())) continue;
        sample::addTo(hero["exp"], gain);
        told.heroes[told.heroCount] = u8(hero["id"].asUInt());
        told.heroExp[told.heroCount++] = hero["exp"].asInt();
    }
    told.exp = exp * told.heroCount;
}

// A battle that was left alone brings nothing. Mostly the line broke: the player hears of it in the city.
ENTER(fights) {
    constexpr i64 ToCity = 10;
    const Json::Value state = sample::takeFight(client);
    if (wasCutOff(state)) client.player()["cutOff"] = Json::Int64(client.server.now() + ToCity);
    if (state.isMember("spent")) giveItem(client, state["spent"].asInt(), 1);  // as nobody fell, it has spared nobody
    const bool usedUpSpells = !state["spared"].asBool();
    for (const std::string& spell : state["spells"].getMemberNames())
        if (usedUpSpells) client.player()["spells"]["made"].append(std::stoi(spell));
    s_cards.erase(client.user);
    s_sieges.erase(client.user);
}

ANSWER(2009) {
    if (isFighting(client)) fight(client)["begun"] = true;
}

ANSWER(MSG_REQUEST_BATTLELAYHERO) {
    const int hero = request.hero;
    if (!isFighting(client) || sample::isFollowed(client) || !mayFight(client, hero)) return;
    Json::Value& sent = fight(client)["sent"];
    if (!std::ranges::count(sent, Json::Value(hero))) sent.append(hero);
}

// Soldiers that the player has sent since the last time: never more than there were.
ANSWER(MSG_REQUEST_BATTLELAYSOLDIER) {
    if (!isFighting(client) || sample::isFollowed(client)) return;
    for (const auto [kind, count] : request.soldiers()) {
        const std::string soldier = std::to_string(kind);
        const int had = fight(client)["army"].get(soldier, 0).asInt();
        const int sent = fight(client)["soldiers"].get(soldier, 0).asInt() + count;
        if (had > 0) fight(client)["soldiers"][soldier] = std::min(sent, had);
    }
}

ANSWER(MSG_REQUEST_BATTLELOSING) {
    if (!isFighting(client)) return;
    const int kind = request.kind, id = request.id;
    const bool isSpared = fight(client)["spared"].asBool(), isHome = fight(client).get("isHome", false).asBool();
    if (sample::isFollowed(client) && (kind == Loss_Soldier || kind == Loss_Hero)) return;
    if (kind == Loss_Soldier && (!isSpared || isHome)) killSoldier(client, id, request.place);
    if (kind == Loss_Hero && !isSpared) killHero(client, id);
    // In defence, a building of the city or of its copy.
    if (kind == Loss_Building && fight(client).isMember("isHome")) return;
    if (kind == Loss_AllianceBuff && client.player()["blessings"].isMember(std::to_string(id)))
        count(fight(client)["buffs"], id);
    else if (kind == Loss_Hero)
        bury(client.player()["heroes"], id, fight(client)["lostHeroes"]);
    else if (kind == Loss_Soldier)
        count(fight(client)["lost"], id);
    else if (kind == Loss_Spell || kind > Loss_AllianceBuff)
        cast(client, kind, id);
}

ANSWER(MSG_REQUEST_DEFENDERBATTLELOSING) {
    if (!isFighting(client) || sample::isFollowed(client)) return;
    const int kind = request.kind, id = request.id;
    Json::Value& buildings = fight(client)["buildings"];
    const std::string building = std::to_string(request.place);
    if (kind == Loss_Building && buildings.isMember(building)) buildings[building]["fallen"] = true;
    if (kind == Loss_Hero) bury(fight(client)["foes"], id, fight(client)["beatenHeroes"]);
    if (kind == Loss_Soldier) count(fight(client)["beaten"], id);
}

std::string& sample::lastDeeds(Client& client) {
    static std::map<std::string, std::string> deeds;  // by user
    return deeds[client.user];
}

// Keeps the client's record of each hero's deeds, and returns it for the report's details.
static void tellDeeds(Client& client, const std::string& record) {
    constexpr size_t First = 24, End = 676;
    if (record.size() < End) return;
    sample::lastDeeds(client) = record;
    Message answer(1085, 683);
    answer.bytes().replace(First, End - First, record, First, End - First);
    client.send(answer);
}

ANSWER(1084) { tellDeeds(client, request.bytes()); }

ANSWER(MSG_REQUEST_GETBATTLERESOURCE) {
    if (!isFighting(client) || sample::isFollowed(client)) return;
    for (const auto [building, amount] : request.robbed()) {
        const std::string id = std::to_string(building);
        Json::Value& buildings = fight(client)["buildings"];
        if (!buildings.isMember(id)) continue;
        const i64 robbed = buildings[id]["robbed"].asInt64() + std::max(i32{amount}, 0);
        buildings[id]["robbed"] = int(std::min<i64>(robbed, buildings[id]["stock"].asInt()));
    }
}

// ---- battles that the referee follows

// The player may send only own heroes and soldiers, and cast only spells that were paid for.
static bool mayDo(Client& client, int kind, int id, int level) {
    enum { Card = 1, Soldier = 3, Hero = 4, Spell = 5, MoveSpell = 15 };
    Json::Value& state = fight(client);
    const std::string key = std::to_string(id);
    if (state.isMember("cards")) return kind == Card ? state["cards"].get(key, -1).asInt() == level : kind == MoveSpell;
    if (kind == Soldier) {
        if (state["soldiers"].get(key, 0).asInt() >= state["army"].get(key, 0).asInt()) return false;
        count(state["soldiers"], id);
    } else if (kind == Hero) {
        if (!mayFight(client, id) || std::ranges::count(state["sent"], Json::Value(id))) return false;
        land(client, id);
    } else if (kind == Spell) {
        if (state["skills"].get(key, 0).asInt() < 1) return false;
        count(state["skills"], id, -1);
    }
    if (kind == Soldier || kind == Hero || kind == Spell) state["begun"] = true;  // whether he has said so or not
    return true;
}

ANSWER(4603) {  // only as long as its operations
    alignas(8) const auto batch = request.as<REQUEST_BATTLE_OPERATION>();
    for (const auto& [name, follow] : sample::followers()) follow(client, batch);
}

OPERATIONS(city) {
    constexpr u8 Kind = 15;
    if (!isFighting(client) || !sample::isFollowed(client)) return;
    alignas(8) REQUEST_BATTLE_OPERATION allowed = batch;
    for (int i = 0; i < std::min<int>(batch.count, batch.Room); ++i) {
        auto& [id, x, y, flags, site] = allowed.operations.list[i];
        if (!mayDo(client, flags & Kind, id, site)) flags &= ~Kind;
    }
    follow(*s_sieges[client.user], allowed);
}

// Of equally full ones the client takes the one with the lowest number.
static std::string fullestBarracks(Client& client, const std::string& soldier) {
    const Json::Value& troops = client.player()["troops"];
    const auto ready = [&](const std::string& id) {
        return std::pair(troops[id]["ready"].get(soldier, 0).asInt(), -std::stoi(id));
    };
    const std::vector<std::string> all = troops.getMemberNames();
    const auto fullest = std::ranges::max_element(all, {}, ready);
    return fullest == all.end() ? "0" : *fullest;
}

// The city's battle goes on after this, because the city may be attacked again.
static void judgeAssault(Client& client) {
    const Json::Value seen = assaultOn(*s_sieges[client.user]);
    tellDeeds(client, referee::bytesOf(seen["deeds"].asString()));
    for (const Json::Value& guard : seen["garrison"]) {
        const std::string barracks = guard[0].asString();
        const bool isKnown = client.player()["troops"].isMember(barracks);
        killSoldier(client, guard[1].asInt(),
                    std::stoi(isKnown ? barracks : fullestBarracks(client, guard[1].asString())));
    }
    fight(client)["seen"] = seen;
}

static void judge(Client& client) {
    const Json::Value losses = lossesOf(*s_sieges[client.user]);
    s_sieges.erase(client.user);
    if (losses.isNull()) {  // without the referee's report, the troops count as not sent
        fprintf(stderr, "The referee has left the battle of player %s.\n", client.user.c_str());
        for (const char* sent : {"sent", "soldiers", "spells"}) fight(client).removeMember(sent);
        return;
    }
    if (!losses["agrees"].asBool())
        fprintf(stderr, "The referee has seen another battle than player %s.\n", client.user.c_str());
    tellDeeds(client, referee::bytesOf(losses["deeds"].asString()));
    if (losses.isMember("video"))
        client.server.keepVideo(client.player()["report"].asString() + ".gz",
                                referee::bytesOf(losses["video"].asString()));
    for (const Json::Value& report : losses["reports"]) {  // the client's reports about a boss
        const Message told(referee::bytesOf(report.asString()));
        if (const auto answer = sample::answers().find(told.id()); answer != sample::answers().end())
            answer->second(client, told);
    }
    Json::Value& state = fight(client);
    state["isWon"] = losses["won"].asBool() && losses["frames"].asInt() > 0;
    for (const Json::Value& id : losses["buildings"])
        if (state["buildings"].isMember(id.asString())) state["buildings"][id.asString()]["fallen"] = true;
    const bool isSpared = state["spared"].asBool() || (state["refunds"].asBool() && !outcomeOf(client).stars);
    for (const std::string& id : losses["robbed"].getMemberNames())
        if (Json::Value& building = state["buildings"][id]; !building.isNull())
            building["robbed"] = std::min(losses["robbed"][id].asInt(), building["stock"].asInt());
    for (const Json::Value& hero : losses["heroes"]) {
        if (!isSpared) killHero(client, hero.asInt());
        bury(client.player()["heroes"], hero.asInt(), state["lostHeroes"]);
    }
    for (const std::string& soldier : losses["soldiers"].getMemberNames())
        for (int i = 0; i < losses["soldiers"][soldier].asInt(); ++i) {
            if (!isSpared) killSoldier(client, std::stoi(soldier), std::stoi(fullestBarracks(client, soldier)));
            count(state["lost"], std::stoi(soldier));
        }
    for (const Json::Value& hero : losses["beatenHeroes"]) bury(state["foes"], hero.asInt(), state["beatenHeroes"]);
    if (!losses["beatenSoldiers"].isNull()) state["beaten"] = losses["beatenSoldiers"];
}

TICK(fights) {
    const i64 due = client.player()["cutOff"].asInt64();
    if (!due || client.server.now() < due) return;
    client.player().removeMember("cutOff");
    client.send(sample::notice(client, sample::Notice_BattleCutOff));
}

ANSWER(MSG_REQUEST_FINISHBATTLE) {
    const bool gaveUp = request.gaveUp == 1, wasFollowed = sample::isFollowed(client);
    if (wasFollowed) fight(client)["isHome"].asBool() ? judgeAssault(client) : judge(client);
    const auto hasShown = [&](const auto& mode) { return mode.second(client, gaveUp, request.ms); };
    if (std::ranges::any_of(sample::duels(), hasShown)) {
        if (!wasFollowed || sample::isFollowed(client)) return;
        // If a team's battle has ended here, the referee has left the player's own: his word alone would decide it.
        sample::leaveFight(client);
        return sample::dropFight(client);
    }
    if (!isFighting(client)) return;
    const Json::Value state = fight(client);
    Outcome outcome = outcomeOf(client);
    outcome.money = std::min(outcome.money, room(client, true));
    outcome.crystal = std::min(outcome.crystal, room(client, false));
    sample::dropFight(client);
    const bool hasOwnResult = state["refunds"].asBool();
    if (hasOwnResult && !state["begun"].asBool()) return;  // the client doesn't wait for a result
    Filled<MSG_RESP_FINISHBATTLE> told({.money = outcome.money, .crystal = outcome.crystal});
    told->result = u8(outcome.percent | (outcome.won ? 0x80 : 0));
    told->battleInfo(listed(state["beaten"], state["beatenHeroes"]) + ";" + listed(state["lost"], state["lostHeroes"]) +
                     ";" + listed(state["spells"]) + ";" + listed(state["buffs"]));
    Message result = told;
    for (const auto& [kind, robbed] : {std::pair(Money, outcome.money), {Crystal, outcome.crystal}}) {
        if (!robbed) continue;
        change(client, kind, robbed);
        // The client adds the share of the blessings to what it is told.
        const i64 share = i64{robbed} * sample::lootBonus(state["buffs"]) / 100;
        change(client, kind, int(std::min<i64>(share, room(client, kind == Money))));
    }
    const auto settler = sample::settlers().find(state["mode"].asString());
    if (settler != sample::settlers().end() && (hasOwnResult || wasFought(state)))
        settler->second(client, outcome, result);
    if (outcome.stars) did(client, "fight.won");
    if (!hasOwnResult) recordIn(result).plunders = sample::plundersToday(client);
    client.send(result);
}
