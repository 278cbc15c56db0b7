// The hero altar: who the heroes are, where they stand in the line-up, and how they come back to life.
#include "sample/server/Heroes.h"

#include "Classes/Logic/Tools/Prices.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Equipment.h"
#include "sample/server/Pets.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

Json::Value* sample::findHero(Client& client, int id) {
    for (Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() == id) return &hero;
    return nullptr;
}

const Json::Value* sample::heroOf(const Json::Value& player, int id) {
    for (const Json::Value& hero : player["heroes"])
        if (hero["id"].asInt() == id) return &hero;
    return nullptr;
}

Row sample::infoOfHero(const Json::Value& hero) { return findRow(table("Hero"), hero["base"].asInt()); }

void sample::removeHero(Client& client, int id) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() != id) left.append(hero);
    client.player()["heroes"] = left;
    releasePet(client, id);
}

bool sample::serves(Client& client, int hero) {
    const Json::Value& player = client.player();
    const auto isHe = [hero](const Json::Value& other) { return other.asInt() == hero; };
    const auto isOneOf = [&](const Json::Value& heroes) { return std::ranges::any_of(heroes, isHe); };
    return std::ranges::any_of(player["buildings"],
                               [&](const auto& post) { return isHe(post["hero"]) || isOneOf(post["bound"]); }) ||
           std::ranges::any_of(player["heroes"], [&](const auto& other) { return isOneOf(other["helpers"]); });
}

// Not while he serves, wears something, has a pet or stands in the line-up, nor when the player has locked him.
bool sample::canGiveUp(Client& client, const Json::Value& hero) {
    const Json::Value& player = client.player();
    const std::string locked = ";" + player["texts"].get("38.1", "").asString();
    const int id = hero["id"].asInt();
    return !hero["place"].asInt() && locked.find(";" + std::to_string(id) + ";") == std::string::npos &&
           !serves(client, id) && !wearsEquipment(client, id) && !hasPet(player, id);
}

namespace {

u16 secondsDead(Client& client, const Json::Value& hero) {
    return u16(std::clamp<i64>(hero["revives"].asInt64() - client.server.now(), 0, UINT16_MAX));
}

// Where the heroes of the line-up stand, what is inscribed on whom, and who has had enough of the league for today.
void sendPlaces(Client& client) {
    constexpr u8 Most = 80;
    Message message(1560, 984);
    u8 count = 0;
    for (const Json::Value& hero : client.player()["heroes"]) {
        const bool isSpent = sample::isSpent(client, hero);
        if ((!hero["place"].asInt() && !hero["inscription"].asInt() && !isSpent) || count == Most) continue;
        const size_t at = 16 + 12 * count++;
        message.set<u8>(at, u8(hero["id"].asUInt()))
            .set<u8>(at + 1, isSpent)
            .set<u8>(at + 2, u8(hero["place"].asUInt()));
        message.set<u8>(at + 3, u8(hero["inscription"].asUInt()));
        for (Json::ArrayIndex i = 0; i < hero["runes"].size(); ++i)
            message.set<u16>(at + 4 + 2 * i, u16(hero["runes"][i].asUInt()));
    }
    client.send(message.set<u8>(4, 1).set<u8>(15, count).set<i64>(976, std::stoll(client.user)));
}

}  // namespace

const Json::Value& sample::addHero(Client& client, int base) {
    int id = 1;  // messages have one byte for it, so those of heroes who have gone are given again
    while (findHero(client, id)) ++id;
    Json::Value& hero = client.player()["heroes"].append(Json::objectValue);
    hero["id"] = id;
    hero["base"] = lookOf(client, base);
    hero["exp"] = hero["skillExp"] = 0;
    return hero;
}

bool sample::isSpent(Client& client, const Json::Value& hero) {
    return hero.isMember("spent") && hero["spent"].asInt64() == dayOf(client.server);
}

// Skills are harder to learn for great heroes.
int sample::skillLevelOf(const Json::Value& hero) {
    constexpr const char* Factors[] = {nullptr, "Quality_Blue", "Quality_Purple", "Quality_Orange"};
    Row levels = table("HeroSkillLevels"), info = infoOfHero(hero);
    const char* factor = Factors[std::clamp(info ? info->IntAttribute("Quality") : 0, 0, 3)];
    int level = 1, highest = 0;
    for (Row row = levels->FirstChildElement(); row; row = row->NextSiblingElement(), ++highest)
        level +=
            int(row->IntAttribute("Exp") * (factor ? levels->DoubleAttribute(factor) : 1)) <= hero["skillExp"].asInt();
    return std::min(level, highest);
}

int sample::heroPlaces(Client& client) {
    int places = client.player()["heroPlaces"].asInt();
    const Row altar = findRow(table("Building"), HeroAltar);
    for (const Json::Value& building : client.player()["buildings"]) {
        const Row level =
            building["base"].asInt() == HeroAltar ? findRow(altar, building["level"].asInt(), "Lvl") : nullptr;
        if (level) places += level->IntAttribute("Hero_Max_Number");
    }
    return places - int(client.player()["heroes"].size());
}

MSG_RESP_HEROINFO_TEMPEX sample::heroEntry(Client& client, const Json::Value& hero) {
    return {.exp = hero["exp"].asUInt(),
            .skillExp = hero["skillExp"].asUInt(),
            .reviveTime = secondsDead(client, hero),
            .talent = u16(talentOf(hero)),
            .talent2 = u16(hero["talent2"].asUInt()),
            .baseId = u16(hero["base"].asUInt()),
            .topExp = hero["topExp"].asInt(),
            .topLevel = u16(hero["topLevel"].asUInt()),
            .id = u8(hero["id"].asUInt())};
}

void sample::writeHero(Client& client, Message& message, size_t at, const Json::Value& hero) {
    message.set(at, heroEntry(client, hero));
}

// Who is guided learns with the last two how one hero's skill feeds another's.
static const std::vector Usual{11, 21, 31, 41, 11, 21}, Guided{11, 21, 31, 201, 503};

static void tellHeroes(Client& client) {
    constexpr Json::ArrayIndex AtOnce = 40;
    const Json::Value& heroes = client.player()["heroes"];
    for (Json::ArrayIndex first = 0; first < heroes.size(); first += AtOnce) {
        const auto count = std::min(AtOnce, heroes.size() - first);
        Message message(1559, 984);
        message.set<i16>(4, i16(count)).set<i64>(8, std::stoll(client.user));
        for (Json::ArrayIndex i = 0; i < count; ++i) writeHero(client, message, 24 + 24 * i, heroes[first + i]);
        client.send(message);
    }
}

ENTER(heroes) {
    if (client.player()["heroes"].isNull())
        for (int base : client.server.guides ? Guided : Usual) sample::addHero(client, base);
    tellHeroes(client);
    sendPlaces(client);
}

ANSWER(1526) {
    const u8 count = std::min<u8>(request.get<u8>(9), 5);
    Message answer(1527, 88);
    answer.set<u8>(5, 1).set<u8>(6, count);
    for (Json::Value& hero : client.player()["heroes"]) hero["place"] = 0;
    for (u8 i = 0; i < count; ++i) {
        const u8 id = request.get<u8>(10 + 4 * i), position = request.get<u8>(11 + 4 * i);
        if (Json::Value* hero = sample::findHero(client, id)) (*hero)["place"] = position + 1;
        answer.set<u8>(8 + 4 * i, id).set<u8>(9 + 4 * i, position);
    }
    client.send(answer);
}

ANSWER(1512) {
    const int wanted = request.get<u8>(8), price = sample::table("Hero")->IntAttribute("TakeHeroCash");
    if (!pay(client, Credit, price * wanted, false)) return;
    Json::Value& places = client.player()["heroPlaces"];
    sample::addTo(places, wanted);
    client.send(Message(1513, 8).set<u8>(4, u8(places.asUInt())).set<u8>(5, u8(wanted)));
}

ANSWER(1518) {
    Json::Value* hero = sample::findHero(client, request.get<i32>(8));
    if (!hero || !secondsDead(client, *hero) || !pay(client, Credit, Prices::OfRevivals(1), false)) return;
    (*hero)["revives"] = 0;
    client.send(Message(1519, 8).set<u32>(4, (*hero)["id"].asUInt()));
}
