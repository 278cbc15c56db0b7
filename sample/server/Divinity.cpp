// The divinity of great heroes. In player["heroes"], hero["divinity"]: {level: the id of its row, tiers: {tier: [the
// cast, then five places, each [effect, value] or null]}}
#include <random>

#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Operations.h"
#include "sample/server/Relics.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

namespace {

// The numbers are those that the client sends as the first value of operation 55: 1, 2 and 3.
enum Operation : u8 { Level = 1, Cast, Take };
constexpr int Places = 5;

Row section(int type) { return sample::findRow(sample::table("Divinity"), type, "TypeID"); }

// Searches the levels of every tier, so an id is enough without its tier. Null means that there is
// no such level; callers take it as "none reached" or "no further level".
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

// The level after this one. After 0 comes the first.
Row levelAfter(int id) { return levelOf(id + 1); }
// A level's row lies inside the row of its tier, which holds DivinityLevel and TopLevel. The level
// must not be null.
Row tierOf(Row level) { return level->Parent()->ToElement(); }

// Reading through this creates what is missing, as a null entry. Place 0 holds a cast not yet
// taken, 1 to 5 the effects in force.
Json::Value& placeOf(Json::Value& hero, int tier, int place) {
    return hero["divinity"]["tiers"][std::to_string(tier)][place];
}

// The hero is const here, so missing members read as null and nothing is added: without divinity
// the entry has level 0 and no tiers.
MsgHeroDivinityInfo divinityEntry(const Json::Value& hero) {
    MsgHeroDivinityInfo entry{.hero = u16(hero["id"].asUInt()), .level = u16(hero["divinity"]["level"].asUInt())};
    const Json::Value& tiers = hero["divinity"]["tiers"];
    for (const std::string& number : tiers.getMemberNames()) {
        // Tiers are keyed from "1" but stored from index 0. The at() throws for a tier that the
        // message has no room for.
        MsgHeroDivinityInfo::Tier& tier = entry.tiers.at(std::stoul(number) - 1);
        for (Json::ArrayIndex place = 0; place < tiers[number].size(); ++place) {
            const Json::Value& effect = tiers[number][place];
            if (effect.isNull()) continue;
            auto& slot = place ? tier.slots.at(place - 1) : tier.cast;
            slot = {.id = u16(effect[0].asUInt()), .value = effect[1].asInt()};
        }
    }
    return entry;
}

// A cast draws an effect. Its value grows with the tier and with the effect's rarity.
Json::Value cast(int tier) {
    std::mt19937& dice = sample::dice();
    // The chances are running totals. A roll of 0 to 49 gives rarity 1, 50 to 79 gives 2, 80 to 94
    // gives 3 and 95 to 99 gives 4. upper_bound finds the first total above the roll, so exactly
    // 50 already counts as rarity 2.
    constexpr int Chances[] = {50, 80, 95, 100}, Percent = 7, DemonPercent = 8;
    Row effects = nullptr;
    for (Row row : section(1))
        if (number(row, "DivinityLevel") == tier) effects = row;
    const int rare = 1 + int(std::ranges::upper_bound(Chances, int(dice() % 100)) - Chances);
    std::vector<Row> fitting;
    for (Row row : effects)
        if (number(row, "Rare") == rare) fitting.push_back(row);
    // The table must have an effect of each rarity in each tier, as the remainder needs a count
    // above zero.
    Row effect = fitting[dice() % fitting.size()];
    const int kind = number(effect, "EffectID");
    Json::Value result(Json::arrayValue);
    result.append(number(effect, "ID"));
    // Percentages stay small: tier 3 with rarity 4 gives 3 * 4 / 2 + 1 = 7. Other effects get 3 *
    // 4 * 12 = 144 plus 0 to 9.
    result.append(kind == Percent || kind == DemonPercent ? tier * rare / 2 + 1 : tier * rare * 12 + int(dice() % 10));
    return result;
}

// Each place that a level opens gets its first effect.
void open(Json::Value& hero, Row level) {
    const int tier = number(tierOf(level), "DivinityLevel");
    // Starts at 1 because place 0 belongs to the cast. Places filled at earlier levels keep their
    // effect.
    for (int place = 1; place <= std::min(number(level, "TagNum"), Places); ++place)
        if (Json::Value& effect = placeOf(hero, tier, place); effect.isNull()) effect = cast(tier);
}

// The id must be that of the very next level, so a repeated request finds the hero already there
// and doesn't pay twice.
bool rise(Client& client, Json::Value& hero, int id) {
    Row info = sample::infoOfHero(hero), next = levelAfter(hero["divinity"]["level"].asInt());
    constexpr int Purple = 2;
    // The test of next comes first, since the later conditions read its attributes and its parent.
    const bool canRise = next && number(next, "ID") == id && number(info, "Quality") >= Purple &&
                         !number(info, "UnFight") && hero["topLevel"].asInt() >= number(tierOf(next), "TopLevel");
    if (!canRise || !take(client, sample::goods(next->Attribute("Cost")))) return false;
    hero["divinity"]["level"] = id;
    open(hero, next);
    return true;
}

// Gives 0 without a level, which makes castAnew and keep refuse every tier.
int reachedTier(const Json::Value& hero) {
    Row level = levelOf(hero["divinity"]["level"].asInt());
    return level ? number(tierOf(level), "DivinityLevel") : 0;
}

bool castAnew(Client& client, Json::Value& hero, int tier) {
    if (tier < 1 || tier > reachedTier(hero)) return false;
    // The price is found by position, not by DivinityLevel: tier 3 is two steps after the first
    // row. The rows must therefore stay in the order of the tiers.
    Row prices = section(1)->FirstChildElement();
    for (int i = 1; i < tier; ++i) prices = prices->NextSiblingElement();
    if (!take(client, sample::goods(prices->Attribute("Reinforce")))) return false;
    // A cast that was not taken is overwritten.
    placeOf(hero, tier, 0) = cast(tier);
    return true;
}

bool keep(Json::Value& hero, int tier, int place) {
    if (tier < 1 || tier > reachedTier(hero) || place < 1 || place > Places) return false;
    // The place must have been opened by a level, and a cast must be waiting.
    if (placeOf(hero, tier, place).isNull() || placeOf(hero, tier, 0).isNull()) return false;
    // The exchange empties place 0, so one cast can't fill two places.
    placeOf(hero, tier, place) = std::exchange(placeOf(hero, tier, 0), Json::Value());
    return true;
}

}  // namespace

ENTER(heroes_saints) {
    constexpr u8 AtOnce = 4;
    Filled<MSG_RESP_DIVINITY_INFO> page;
    for (const Json::Value& hero : client.player()["heroes"]) {
        if (!hero.isMember("divinity")) continue;
        page->heroes(divinityEntry(hero));
        // Nine heroes go out as 4, 4 and 1. With eight, the last page stays empty and isn't sent.
        if (page->count < AtOnce) continue;
        client.send(page);
        page = {};
    }
    if (page->count) client.send(page);
}

// What the divinity of a player's heroes brings into a battle: 13 values each, in the order of the
// effects. A shield is as strong as the protection.
void sample::sendDivinity(Client& client, const std::string& user, E_RelicSide side) {
    constexpr size_t Attributes = 13, AtOnce = 17;
    constexpr int ShieldPercent = 11, RefillDelay = 12;
    // The number is the index among the 13 values, which is the EffectID less one:
    // GodDamagePercentage is 6, and its effect has the id 7.
    constexpr std::pair<const char*, int> OfLevels[] = {{"GodDamage", 0},
                                                        {"DemonDamage", 1},
                                                        {"GodDamagePercentage", 6},
                                                        {"DemonDamagePercentage", 7},
                                                        {"DivinityProtection", 10}};
    Filled<MSG_RESP_DIVINITY_BATTLEDATA_INFO> told({.isFirst = side});
    told->owner = std::stoll(user);
    for (const Json::Value& hero : std::as_const(client.server.player(user))["heroes"]) {
        Row level = hero.isMember("divinity") ? levelOf(hero["divinity"]["level"].asInt()) : nullptr;
        if (!level) continue;
        std::array<i32, Attributes> values{};
        for (const auto& [attribute, place] : OfLevels) values[place] = number(level, attribute);
        // Effects add to what the level has set. Counting from place 1 leaves out a cast that was
        // not taken.
        for (const Json::Value& places : hero["divinity"]["tiers"])
            for (Json::ArrayIndex place = 1; place < places.size(); ++place)
                if (Row effect = places[place].isNull() ? nullptr : effectOf(places[place][0].asInt()))
                    values[number(effect, "EffectID") - 1] += places[place][1].asInt();
        // Set after the sums, so these two hold whatever effects 12 and 13 might have added.
        values[ShieldPercent] = 30;
        values[RefillDelay] = 20'000;
        told->heroes({.hero = hero["id"].asInt(), .attributes = values});
        if (told->count < AtOnce) continue;
        client.send(told);
        // Later messages for the same owner continue the first. Resetting the count alone keeps
        // the owner.
        told->isFirst = false;
        told->count = 0;
    }
    // A side other than zero is still set if nothing has been sent, so a player without such
    // heroes is announced too.
    if (told->count || told->isFirst) client.send(told);
}

OPERATION(55) {
    // For Level the third number is the id of the wanted level, not a tier. The fourth, a place,
    // matters to Take alone.
    const int operation = numbers[0], tier = numbers[2];
    Json::Value* hero = sample::findHero(client, numbers[1]);
    if (!hero) return;
    const bool isDone = operation == Level  ? rise(client, *hero, tier)
                        : operation == Cast ? castAnew(client, *hero, tier)
                                            : operation == Take && keep(*hero, tier, numbers[3]);
    // The result is 0 on success and 1 on refusal. Either way the hero's present state goes along.
    Filled<MSG_RESP_DIVINITY_OPERATE> answer({.result = !isDone, .operation = u8(operation), .tier = u8(tier)});
    answer->info = divinityEntry(*hero);
    client.send(answer);
}
