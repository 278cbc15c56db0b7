// The hero altar: heroes learn from others, are promoted, awakened and brought back to life.
#include "sample/server/Heroes.h"

#include "Classes/Logic/Prices.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

// {id, base: the row of the hero table, exp, skillExp, revives: when, place: in the line-up, from 1; 0: none}
Json::Value* find(Client& client, int id) {
    for (Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() == id) return &hero;
    return nullptr;
}

Row infoOf(const Json::Value& hero) { return sample::findRow(sample::table("Hero"), hero["base"].asInt()); }

void remove(Client& client, int id) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() != id) left.append(hero);
    client.player()["heroes"] = left;
}

int level(const Json::Value& hero) {
    int level = 1;
    for (Row row = sample::table("HeroLevels")->FirstChildElement(); row; row = row->NextSiblingElement())
        level += row->IntAttribute("Exp") <= hero["exp"].asInt();
    return level;
}

u16 secondsDead(Client& client, const Json::Value& hero) {
    return u16(std::clamp<i64>(hero["revives"].asInt64() - client.server.now(), 0, UINT16_MAX));
}

// Where the heroes of the line-up stand.
void sendPlaces(Client& client) {
    Message message(1560, 984);
    u8 count = 0;
    for (const Json::Value& hero : client.player()["heroes"]) {
        if (!hero["place"].asInt()) continue;
        const size_t at = 16 + 12 * count++;
        message.set<u8>(at, u8(hero["id"].asUInt())).set<u8>(at + 2, u8(hero["place"].asUInt()));
    }
    client.send(message.set<u8>(4, 1).set<u8>(15, count).set<i64>(976, std::stoll(client.user)));
}

}  // namespace

const Json::Value& sample::addHero(Client& client, int base) {
    int id = 1;
    for (const Json::Value& other : client.player()["heroes"]) id = std::max(id, other["id"].asInt() + 1);
    Json::Value& hero = client.player()["heroes"].append(Json::objectValue);
    hero["id"] = id;
    hero["base"] = base;
    hero["exp"] = hero["skillExp"] = 0;
    return hero;
}

int sample::heroPlaces(Client& client) {
    constexpr int HeroAltar = 2;
    int places = client.player()["heroPlaces"].asInt();
    const Row altar = findRow(table("Building"), HeroAltar);
    for (const Json::Value& building : client.player()["buildings"]) {
        const Row level = building["base"].asInt() == HeroAltar ? findRow(altar, building["level"].asInt(), "Lvl") : nullptr;
        if (level) places += level->IntAttribute("Hero_Max_Number");
    }
    return places - int(client.player()["heroes"].size());
}

void sample::writeHero(Client& client, Message& message, size_t at, const Json::Value& hero) {
    message.set<u32>(at, hero["exp"].asUInt()).set<u32>(at + 4, hero["skillExp"].asUInt());
    message.set<u16>(at + 8, secondsDead(client, hero)).set<u16>(at + 14, u16(hero["base"].asUInt()));
    message.set<u8>(at + 22, u8(hero["id"].asUInt()));
}

bool sample::teachHero(Client& client, int id, int exp) {
    Json::Value* hero = find(client, id);
    if (!hero) return false;
    (*hero)["exp"] = (*hero)["exp"].asInt() + exp;
    client.send(Message(2503, 20).set<u32>(4, id).set<u32>(8, (*hero)["exp"].asUInt()).set<u32>(16, 1));
    return true;
}

ENTER(heroes) {
    Json::Value& heroes = client.player()["heroes"];
    if (heroes.isNull())
        for (int base : {11, 21, 31, 41, 11, 21}) sample::addHero(client, base);
    constexpr Json::ArrayIndex AtOnce = 40;
    for (Json::ArrayIndex first = 0; first < heroes.size(); first += AtOnce) {
        const auto count = std::min(AtOnce, heroes.size() - first);
        Message message(1559, 984);
        message.set<i16>(4, i16(count)).set<i64>(8, std::stoll(client.user));
        for (Json::ArrayIndex i = 0; i < count; ++i) writeHero(client, message, 24 + 24 * i, heroes[first + i]);
        client.send(message);
    }
    sendPlaces(client);
}

ANSWER(1526) {
    const u8 count = std::min<u8>(request.get<u8>(9), 5);
    Message answer(1527, 88);
    answer.set<u8>(5, 1).set<u8>(6, count);
    for (Json::Value& hero : client.player()["heroes"]) hero["place"] = 0;
    for (u8 i = 0; i < count; ++i) {
        const u8 id = request.get<u8>(10 + 4 * i), position = request.get<u8>(11 + 4 * i);
        if (Json::Value* hero = find(client, id)) (*hero)["place"] = position + 1;
        answer.set<u8>(8 + 4 * i, id).set<u8>(9 + 4 * i, position);
    }
    client.send(answer);
}

// One hero learns from up to five others, who are gone then.
ANSWER(1506) {
    const int id = request.get<i32>(8);
    Json::Value* hero = find(client, id);
    if (!hero) return;
    Json::Value taught = *hero;
    Message answer(1507, 52);
    u32 consumed = 0;
    for (u32 i = 0; i < std::min(request.get<u32>(12), 5u); ++i) {
        const int other = request.get<i32>(16 + 4 * i);
        const Json::Value* teacher = other == id ? nullptr : find(client, other);
        Row info = teacher ? infoOf(*teacher) : nullptr;
        if (!info) continue;
        taught["exp"] = taught["exp"].asInt() + info->IntAttribute("Exp") + (*teacher)["exp"].asInt() / 2;
        const bool sameHero = info->IntAttribute("Mark") == infoOf(taught)->IntAttribute("Mark");
        if (sameHero) taught["skillExp"] = taught["skillExp"].asInt() + 100;
        answer.set<u32>(8 + 4 * consumed++, other);
        remove(client, other);
    }
    *find(client, id) = taught;
    client.send(answer.set<u32>(4, consumed)
                    .set<u32>(28, taught["exp"].asUInt())
                    .set<u32>(32, taught["skillExp"].asUInt())
                    .set<u16>(42, u16(taught["base"].asUInt()))
                    .set<u8>(50, u8(id)));
}

// The next star, at the highest level of the present one.
ANSWER(1508) {
    Json::Value* hero = find(client, request.get<i32>(8));
    Row info = hero ? infoOf(*hero) : nullptr;
    if (!info || !info->IntAttribute("NextID") || level(*hero) < info->IntAttribute("MaxLvl")) return;
    if (!pay(client, Money, info->IntAttribute("NeedGold"), false)) return;
    (*hero)["base"] = info->IntAttribute("NextID");
    client.send(Message(1509, 36).set<u32>(4, (*hero)["id"].asUInt()).set<u32>(8, (*hero)["base"].asUInt()));
}

ANSWER(1544) {
    const int id = request.get<u8>(8), offered = request.get<u8>(10);
    Json::Value* hero = find(client, id);
    Row need = hero ? sample::findRow(sample::table("HeroAwake"), (*hero)["base"].asInt()) : nullptr;
    int kind = 0, heroes = 0, item = 0, items = 0;
    if (need) sscanf(need->Attribute("HeroNeed"), "%d,%d", &kind, &heroes);
    if (need) sscanf(need->Attribute("ItemNeed"), "%d,%d", &item, &items);
    Message answer(1545, 24);
    answer.set<u8>(5, u8(id));
    if (!need || offered < heroes || level(*hero) < need->IntAttribute("LevelNeed") || !takeItem(client, item, items))
        return client.send(answer.set<u8>(4, 1));
    (*hero)["base"] = need->IntAttribute("NextId");
    (*hero)["exp"] = 0;
    answer.set<u8>(7, u8(heroes));
    for (int i = 0; i < heroes; ++i) {
        const u8 consumed = request.get<u8>(11 + i);
        answer.set<u8>(8 + i, consumed);
        if (consumed != id) remove(client, consumed);
    }
    client.send(answer);
}

ANSWER(1512) {
    const int wanted = request.get<u8>(8), price = sample::table("Hero")->IntAttribute("TakeHeroCash");
    if (!pay(client, Credit, price * wanted, false)) return;
    Json::Value& places = client.player()["heroPlaces"];
    places = places.asInt() + wanted;
    client.send(Message(1513, 8).set<u8>(4, u8(places.asUInt())).set<u8>(5, u8(wanted)));
}

ANSWER(1518) {
    Json::Value* hero = find(client, request.get<i32>(8));
    if (!hero || !secondsDead(client, *hero) || !pay(client, Credit, Prices::OfRevivals(1), false)) return;
    (*hero)["revives"] = 0;
    client.send(Message(1519, 8).set<u32>(4, (*hero)["id"].asUInt()));
}
