// The divinity of great heroes. In player["heroes"], hero["divinity"]: {level: the id of its row, tiers: {tier: [the
// cast, then five places, each [effect, value] or null]}}
#include <random>

#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Operations.h"

using sample::Client;
using sample::Message;
using sample::number;
using sample::Row;

namespace {

enum Operation : u8 { Level = 1, Cast, Take };
constexpr int Places = 5;

Row section(int type) { return sample::findRow(sample::table("Divinity"), type, "TypeID"); }

Row levelOf(int id) {
    for (Row tier : section(2))
        if (Row level = sample::findRow(tier, id, "ID")) return level;
    return nullptr;
}

Row effectOf(int id) {
    for (Row tier : section(1))
        if (Row effect = sample::findRow(tier, id, "ID")) return effect;
    return nullptr;
}

// The one that follows; the first when there is none yet.
Row levelAfter(int id) { return levelOf(id + 1); }
Row tierOf(Row level) { return level->Parent()->ToElement(); }

Json::Value& placeOf(Json::Value& hero, int tier, int place) {
    return hero["divinity"]["tiers"][std::to_string(tier)][place];
}

void write(Message& message, size_t at, const Json::Value& hero) {
    message.set<u16>(at, u16(hero["id"].asUInt())).set<u16>(at + 2, u16(hero["divinity"]["level"].asUInt()));
    const Json::Value& tiers = hero["divinity"]["tiers"];
    for (const std::string& tier : tiers.getMemberNames())
        for (Json::ArrayIndex place = 0; place < tiers[tier].size(); ++place) {
            const Json::Value& effect = tiers[tier][place];
            if (effect.isNull()) continue;
            const size_t entry = at + 4 + 48 * (std::stoul(tier) - 1) + 8 * place;
            message.set<u16>(entry + 2, u16(effect[0].asUInt())).set<i32>(entry + 4, effect[1].asInt());
        }
}

// What casts bring grows with the heaven and with its rarity.
Json::Value cast(int tier) {
    std::mt19937& dice = sample::dice();
    constexpr int Chances[] = {50, 80, 95, 100}, Percent = 7, DemonPercent = 8;
    Row effects = nullptr;
    for (Row row : section(1))
        if (number(row, "DivinityLevel") == tier) effects = row;
    const int rare = 1 + int(std::ranges::upper_bound(Chances, int(dice() % 100)) - Chances);
    std::vector<Row> fitting;
    for (Row row : effects)
        if (number(row, "Rare") == rare) fitting.push_back(row);
    Row effect = fitting[dice() % fitting.size()];
    const int kind = number(effect, "EffectID");
    Json::Value result(Json::arrayValue);
    result.append(number(effect, "ID"));
    result.append(kind == Percent || kind == DemonPercent ? tier * rare / 2 + 1 : tier * rare * 12 + int(dice() % 10));
    return result;
}

// A first blessing for each place that opens.
void open(Json::Value& hero, Row level) {
    const int tier = number(tierOf(level), "DivinityLevel");
    for (int place = 1; place <= std::min(number(level, "TagNum"), Places); ++place)
        if (Json::Value& effect = placeOf(hero, tier, place); effect.isNull()) effect = cast(tier);
}

bool rise(Client& client, Json::Value& hero, int id) {
    Row info = sample::infoOfHero(hero), next = levelAfter(hero["divinity"]["level"].asInt());
    constexpr int Purple = 2;
    const bool canRise = next && number(next, "ID") == id && number(info, "Quality") >= Purple &&
                         !number(info, "UnFight") && hero["topLevel"].asInt() >= number(tierOf(next), "TopLevel");
    if (!canRise || !take(client, sample::goods(next->Attribute("Cost")))) return false;
    hero["divinity"]["level"] = id;
    open(hero, next);
    return true;
}

int reachedTier(const Json::Value& hero) {
    Row level = levelOf(hero["divinity"]["level"].asInt());
    return level ? number(tierOf(level), "DivinityLevel") : 0;
}

bool castAnew(Client& client, Json::Value& hero, int tier) {
    if (tier < 1 || tier > reachedTier(hero)) return false;
    Row prices = section(1)->FirstChildElement();
    for (int i = 1; i < tier; ++i) prices = prices->NextSiblingElement();
    if (!take(client, sample::goods(prices->Attribute("Reinforce")))) return false;
    placeOf(hero, tier, 0) = cast(tier);
    return true;
}

bool keep(Json::Value& hero, int tier, int place) {
    if (tier < 1 || tier > reachedTier(hero) || place < 1 || place > Places) return false;
    if (placeOf(hero, tier, place).isNull() || placeOf(hero, tier, 0).isNull()) return false;
    placeOf(hero, tier, place) = std::exchange(placeOf(hero, tier, 0), Json::Value());
    return true;
}

}  // namespace

ENTER(heroes_saints) {
    constexpr int AtOnce = 4, Size = 244;
    Message message(3380, 1008);
    int count = 0;
    const auto flush = [&] {
        if (count) client.send(message.set<u8>(10, u8(count)));
        message = Message(3380, 1008);
        count = 0;
    };
    for (const Json::Value& hero : client.player()["heroes"]) {
        if (!hero.isMember("divinity")) continue;
        write(message, 32 + Size * count++, hero);
        if (count == AtOnce) flush();
    }
    flush();
}

// The places of a battle are the effects, from 0; a shield is as strong as the protection.
void sample::sendDivinity(Client& client) {
    constexpr size_t Attributes = 13, First = 24, Size = 4 + 4 * Attributes, Room = 17;
    constexpr int ShieldPercent = 11, RefillDelay = 12;
    constexpr std::pair<const char*, int> OfLevels[] = {{"GodDamage", 0},
                                                        {"DemonDamage", 1},
                                                        {"GodDamagePercentage", 6},
                                                        {"DemonDamagePercentage", 7},
                                                        {"DivinityProtection", 10}};
    Message message(2021, 977);
    u8 count = 0;
    for (const Json::Value& hero : client.player()["heroes"]) {
        Row level = hero.isMember("divinity") ? levelOf(hero["divinity"]["level"].asInt()) : nullptr;
        if (!level || count == Room) continue;
        std::array<i32, Attributes> values{};
        for (const auto& [attribute, place] : OfLevels) values[place] = number(level, attribute);
        for (const Json::Value& places : hero["divinity"]["tiers"])
            for (Json::ArrayIndex place = 1; place < places.size(); ++place)
                if (Row effect = places[place].isNull() ? nullptr : effectOf(places[place][0].asInt()))
                    values[number(effect, "EffectID") - 1] += places[place][1].asInt();
        values[ShieldPercent] = 30;
        values[RefillDelay] = 20'000;
        const size_t at = First + Size * count++;
        message.set<u16>(at, u16(hero["id"].asUInt()));
        for (size_t i = 0; i < Attributes; ++i) message.set<i32>(at + 4 + 4 * i, values[i]);
    }
    client.send(message.set<u8>(6, 1).set<i64>(16, std::stoll(client.user)).set<u8>(976, count));
}

OPERATION(55) {
    const int operation = request.get<i32>(sample::Number1), tier = request.get<i32>(28);
    Json::Value* hero = sample::findHero(client, request.get<i32>(sample::Number2));
    if (!hero) return;
    const bool isDone = operation == Level  ? rise(client, *hero, tier)
                        : operation == Cast ? castAnew(client, *hero, tier)
                                            : operation == Take && keep(*hero, tier, request.get<i32>(32));
    Message answer(3382, 252);
    answer.set<u8>(4, !isDone).set<u8>(5, u8(operation)).set<u8>(6, u8(tier));
    write(answer, 8, *hero);
    client.send(answer);
}
