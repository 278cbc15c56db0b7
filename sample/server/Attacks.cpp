// Other players' cities: the player looks at them, and can rob a part of what they hold.
#include "sample/server/Attacks.h"

#include "Classes/Net/NetCenter/BattleNotice.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/AllianceSkills.h"
#include "sample/server/Beginners.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Equipment.h"
#include "sample/server/Fights.h"
#include "sample/server/Friends.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Nearest.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/Relics.h"
#include "sample/server/Revivals.h"
#include "sample/server/Stores.h"
#include "sample/server/Table.h"
#include "sample/server/Videos.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Outcome;
using sample::Server;
using enum sample::E_Kind;

namespace {

constexpr int Open = 20;  // percent of what a city holds
constexpr int Battleground = 7;
constexpr int HonourAStar = 5, MostStars = 3;
constexpr i64 LongestAttack = 240;  // seconds

int count(const Json::Value& player, int base) {
    int count = 0;
    for (const Json::Value& building : player["buildings"]) count += building["base"].asInt() == base;
    return count;
}

// Storages show strangers their share of the purse.
int shown(const Json::Value& player, const Json::Value& building, int produced) {
    const int base = building["base"].asInt();
    if (base == Base_MoneyStore) return player["money"].asInt() / count(player, base);
    if (base == Base_CrystalStore) return player["crystal"].asInt() / count(player, base);
    return produced;
}

// Messages 1303, with the part in each building that may be robbed.
std::vector<Message> buildingsOf(Server& server, const std::string& user) {
    const Json::Value& player = server.player(user);
    std::vector<Message> messages = server.greeting(user, {"background", "city"});
    std::erase_if(messages, [](const Message& message) { return message.id() != 1303; });
    for (Message& message : messages) {
        Filled<MSG_RESP_BUILDINFO> told(message.as<MSG_RESP_BUILDINFO>());
        for (size_t i = 0; BuildInfoEntry entry : told->buildings()) {
            for (const Json::Value& building : player["buildings"])
                if (building["id"].asInt() == entry.id) entry.stored = shown(player, building, entry.stored);
            told->buildings(i++, entry);
        }
        message = told;
    }
    return messages;
}

// Whoever attacks the player can't work out himself what the contract gives them.
void tellPets(Client& client, const Json::Value& player, const Message& message) {
    Filled<MSG_RESP_PETINFO> told(message.as<MSG_RESP_PETINFO>());
    for (size_t i = 0; MSG_RESP_PETINFO_TEMP entry : told->pets()) {
        if (const Json::Value* master = sample::heroOf(player, entry.hero))
            entry.add = sample::heroEntry(sample::battleHero(player, *master, 0)).petAdd;
        told->pets(i++, entry);
    }
    client.send(told);
}

// Another player's heroes with all that strengthens them. It must be known before the buildings, with which they join
// a battle.
void tellHeroes(Client& client, const std::string& user) {
    constexpr std::array Shared{1559, 3751, 4211, 4220, 6301};  // heroes, arms, helpers, artifacts, equipment
    const Json::Value& player = client.server.player(user);
    sample::sendCamps(client, player);
    std::vector<Message> all =
        client.server.greeting(user, {"heroes", "heroes_arms", "heroes_relics", "pets", "posts"});
    if (player.isMember("equipment")) std::ranges::move(client.server.greeting(user, {"wardrobe"}), back_inserter(all));
    for (const Message& message : all) {
        if (std::ranges::count(Shared, message.id())) client.send(message);
        if (message.id() == 3405) tellPets(client, player, message);
        if (message.id() != 1560) continue;
        Filled<MSG_RESP_EXTENDHEROINFOEX, 1535> runes(message.as<MSG_RESP_EXTENDHEROINFOEX>());
        for (size_t i = 0; ExtendHeroInfo entry : runes->heroes()) {
            entry.isSpent = false;  // which only keeps him from attacking
            runes->heroes(i++, entry);
        }
        client.send(runes);
    }
    Filled<MSG_RESP_CHOOSEPLAYER_HEROINFO> fates;
    for (const Json::Value& hero : player["heroes"]) {
        const std::string mark = std::to_string(sample::number(sample::infoOfHero(hero), "Mark"));
        if (const u32 level = player["fates"][mark].asUInt())
            fates->fates({.level = u8(level), .baseId = u16(hero["base"].asUInt())});
    }
    client.send(fates);
    sample::sendLooks(client, user);
}

void tellOnly(Client& client, u16 id, const std::vector<Message>& messages) {
    for (const Message& message : messages)
        if (message.id() == id) client.send(message);
}

// What can be robbed from a city: a share of what lies there.
Json::Value prize(Server& server, const std::string& user) {
    std::map<int, int> stocks;
    for (const Message& message : buildingsOf(server, user))
        for (i16 i = 0; i < message.get<i16>(6); ++i)
            stocks[message.get<u16>(28 + 16 * i)] = int(i64{message.get<i32>(20 + 16 * i)} * Open / 100);
    Json::Value city = server.player(user);
    for (Json::Value& building : city["buildings"])
        building["stored"] = building["base"].asInt() == Base_HeroSite ? 0 : stocks[building["id"].asInt()];
    return city;
}

i64 protectedUntil(const Json::Value& player) { return player["protected"].asInt64(); }

// Whoever robs others can be robbed, however small his city is.
bool isBeginner(Server& server, const std::string& user) {
    const Json::Value &player = server.player(user), &diary = player["diary"];
    return isPlayed(server, user) && sample::isLeftInPeace(player) && !diary["city.robbed"].asInt64() &&
           !diary["city.looted"].asInt64();
}

bool mayRob(Client& client, const std::string& user) {
    return !isBeginner(client.server, user) && protectedUntil(client.server.player(user)) <= client.server.now() &&
           !areClose(client.server, client.user, user);
}

// One attack at a time, or a city would lose a share to each. Who only looks around keeps others out for a moment, and
// whose line is lost for a moment fights on.
bool isAttacked(Client& client, const std::string& user) {
    constexpr i64 LookingAround = 45;
    const Json::Value& players = std::as_const(client.server.state)["players"];
    return std::ranges::any_of(players, [&](const Json::Value& other) {
        const Json::Value& fight = other["fight"];
        return &other != &client.player() && fight["mode"] == "city" && fight["id"] == std::stoi(user) &&
               client.server.now() - fight["since"].asInt64() <
                   (fight["begun"].asBool() ? LongestAttack : LookingAround);
    });
}

// The opponent whose strength is nearest, but not the last one again.
std::string find(Client& client) {
    const std::string last = client.player()["searched"].asString();
    return sample::nearestNeighbour(client.server, client.user, [&](const std::string& user) {
        return user != last && mayRob(client, user) && !isAttacked(client, user);
    });
}

int priceOfSearch(Client& client) {
    const int level = sample::highestLevel(client.player(), Base_City);
    sample::Row row = sample::findRow(sample::table("Plunder")->FirstChildElement(), level, "CenterLevel");
    return row ? row->IntAttribute("GoldCoin") : 0;
}

// With this item, all heroes and soldiers who fall come home.
void spareTroops(Client& client) {
    const int item = sample::table("Plunder")->IntAttribute("PlunderId");
    if (!sample::takeItem(client, item, 1)) return;
    client.player()["fight"]["spared"] = true;
    client.player()["fight"]["spent"] = item;
}

// An opponent who plays sees the loss at once. Some of the loot lay in mines: nobody loses more than there is.
Outcome rob(Server& server, const std::string& user, Outcome outcome) {
    server.with(user, [&](Client& robbed) {
        outcome.money = std::min(outcome.money, amount(robbed, Money));
        outcome.crystal = std::min(outcome.crystal, amount(robbed, Crystal));
        change(robbed, Money, -outcome.money);
        change(robbed, Crystal, -outcome.crystal);
    });
    return outcome;
}

}  // namespace

void sample::tellCity(Client& client, const std::string& user, Spoils spoils) {
    const i64 owner = std::stoll(user);
    const Json::Value& player = client.server.player(user);
    client.send(Filled<MSG_RESP_SCENE_SKIN_INFO>({.active = Battleground, .owner = owner}));
    tellLearned(client, user);
    tellHeroes(client, user);
    for (const Message& message : client.server.greeting(user, {"buildingSkins"})) client.send(message);
    for (const Message& message : buildingsOf(client.server, user)) client.send(message);
    tellOnly(client, 1336, client.server.greeting(user, {"posts"}));  // heroes in towers
    const std::vector<Message> troops = client.server.greeting(user, {"troops"});
    for (u16 id : {1410, 1401}) tellOnly(client, id, troops);  // the soldiers' levels come first
    Filled<MSG_DBSERVER_ROLEINFO> role({.user = owner});
    role->name(player.get("name", "Traveller").asString());
    role->money = player["money"].asUInt();
    role->crystal = player["crystal"].asUInt();
    role->honorPoint = u32(spoils.honour);
    role->plunderScale = spoils.stores * 100;
    role->battlePower = u32(sample::battlePower(player));
    role->nobilityLevel = u8(player["nobility"][0].asUInt());
    role->isModel = player.get("isModel", true).asBool();
    role->headInfo = sample::headOf(client.server, user);
    client.send(role);
}

void sample::tellOpponent(Client& client, const std::string& user, Spoils spoils) {
    sendDivinity(client, user, HisOpponents);
    sendRelics(client, user, HisOpponents);
    sendCasts(client, user, HisOpponents);
    tellCity(client, user, spoils);
}

ANSWER(MSG_REQUEST_CHOOSEPLAYER) {
    const std::string user = std::to_string(request.user);
    if (sample::settle(client.server, user)) sample::tellCity(client, user);
}

ANSWER(MSG_REQUEST_BATTLEPLAYER) {
    enum { Started, Attacked, Protected, NobodyFound };
    const i64 target = request.user;
    const bool isSearch = target == -1;
    const std::string user = isSearch ? find(client) : std::to_string(target);
    const auto refuse = [&](int reason) { client.send(Filled<MSG_RESP_BATTLEPLAYER>({.result = reason})); };
    if (user.empty() || user == client.user || !sample::settle(client.server, user)) return refuse(NobodyFound);
    if (isAttacked(client, user)) return refuse(Attacked);
    if (!mayRob(client, user)) return refuse(Protected);
    const int price = isSearch ? priceOfSearch(client) : 0;
    const bool revives = request.revives;
    if (amount(client, Money) < price || (revives && !reviveAll(client))) return refuse(NobodyFound);
    pay(client, Money, price, false);
    client.player()["searched"] = user;
    client.player()["protected"] = Json::Int64(0);

    client.send(Filled<MSG_RESP_BATTLEPLAYER>({.report = newVideo(client)}));
    startFight(client, "city", int(std::stoll(user)), prize(client.server, user));
    client.player()["fight"]["since"] = Json::Int64(client.server.now());
    if (request.usesItem) spareTroops(client);
    const int honour = isSearch ? HonourAStar : 0;  // for those who are chosen the client promises none
    client.player()["honourAStar"] = honour;
    sample::tellOpponent(client, user, {.stores = Open, .honour = MostStars * honour});
}

// Whoever draws an attack out takes nothing from a city that has been protected meanwhile.
static void spareProtected(Client& client) {
    const Json::Value& attack = std::as_const(client.player())["fight"];
    const i64 now = client.server.now();
    if (attack["mode"] != "city" || now - attack["since"].asInt64() < LongestAttack) return;
    if (protectedUntil(client.server.player(attack["id"].asString())) <= now) return;
    for (Json::Value& building : client.player()["fight"]["buildings"]) building["stock"] = 0;
}
TICK(attacks) { spareProtected(client); }
// On a line that is taken up again, the attack's end may follow at once.
RESUME(attacks) { spareProtected(client); }

// A player who was away is told of attacks at the next login.
static void report(Client& client, const std::string& user) {
    const Client* there = client.server.online(user);
    const bool hasSeenIt = there && there->toldPower >= 0;
    if (!sample::isPlayed(client.server, user) || hasSeenIt) return;
    Json::Value& attack = client.server.player(user)["attacks"].append(Json::objectValue);
    attack["user"] = client.user;
    attack["power"] = sample::battlePower(client.player());
    attack["time"] = Json::Int64(client.server.now());
}

ENTER(attacks) {
    constexpr Json::ArrayIndex Room = 10;
    const Json::Value attacks = std::exchange(client.player()["attacks"], Json::Value(Json::arrayValue));
    Filled<MSG_RESP_BATTLEEMAILNOTICE> told;
    for (Json::ArrayIndex i = attacks.size() - std::min(attacks.size(), Room); i < attacks.size(); ++i) {
        const std::string user = attacks[i]["user"].asString();
        told->notices({.name = sample::Text{client.server.player(user).get("name", "Traveller").asString()},
                       .power = attacks[i]["power"].asInt(),
                       .secondsAgo = i32(client.server.now() - attacks[i]["time"].asInt64()),
                       .user = std::stoll(user),
                       .head = sample::headOf(client.server, user)});
    }
    if (told->count) client.send(told);
}

FIGHT(city) {
    constexpr int Protection = 8 * 3600, OfNeighbours = 1800, Experience = 40;
    const std::string user = std::to_string(outcome.id);
    mailBattle(client, user, rob(client.server, user, outcome), result);
    report(client, user);
    if (outcome.money || outcome.crystal) note(client, "city.looted", 1);  // tasks count only attacks that won a star
    const int bonus = sample::beginnersBonus(client.player(), "PlunderUp");
    change(client, Money, std::min(outcome.money * bonus / 100, room(client, true)));
    change(client, Crystal, std::min(outcome.crystal * bonus / 100, room(client, false)));
    if (!outcome.stars) return;
    // Neighbours are few: whoever robs all evening comes back to them.
    const int seconds = isPlayed(client.server, user) ? Protection : OfNeighbours;
    Json::Value& until = client.server.player(user)["protected"];  // he may have bought more during the attack
    until = Json::Int64(std::max(until.asInt64(), client.server.now() + seconds));
    if (Client* robbed = client.server.online(user))  // his own attacks would end it, so he has to know
        robbed->send(Filled<MSG_RESP_BUILDINGSHOPING>({.seconds = i32(until.asInt64() - client.server.now())}));
    const int honour = client.player()["honourAStar"].asInt() * outcome.stars;
    change(client, Honour, honour);
    teach(client, outcome.heroes, Experience * outcome.stars, result);
    sample::recordIn(result).honor = honour;
    did(client, "city.robbed");
}

Json::Value sample::withoutStores(Json::Value city) {
    for (Json::Value& building : city["buildings"]) building["stored"] = 0;
    return city;
}

void sample::attackForGlory(Client& client, const std::string& mode, const std::string& user) {
    startFight(client, mode, int(std::stoll(user)), withoutStores(client.server.player(user)));
    tellOpponent(client, user);
}

// ---- friends fight for fun: nobody loses anything

ANSWER(MSG_REQUEST_PLAYERFRIEND) {
    const std::string user = std::to_string(request.user);
    if (user == client.user || !sample::settle(client.server, user)) return;
    if (request.revives && !reviveAll(client)) return;
    client.send(Filled<MSG_RESP_PLAYERFRIEND>({.report = newVideo(client)}));
    attackForGlory(client, "friendly", user);
    client.player()["fight"]["spared"] = true;
}

FIGHT(friendly) {}
