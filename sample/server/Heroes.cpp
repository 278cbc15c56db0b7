// The Hall of Names: the player's heroes, their places in the line-up, and how they come back to life.
#include "sample/server/Heroes.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Equipment.h"
#include "sample/server/Pets.h"
#include "sample/server/Purse.h"
#include "sample/server/Revivals.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

// The pointer leads into the player's own list. removeHero() replaces that list, so don't keep the
// pointer across it.
Json::Value* sample::findHero(Client& client, int id) {
    for (Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() == id) return &hero;
    return nullptr;
}

// The same search for a player who may not be changed. If he has no list of heroes, the loop finds
// nothing and the result is null.
const Json::Value* sample::heroOf(const Json::Value& player, int id) {
    for (const Json::Value& hero : player["heroes"])
        if (hero["id"].asInt() == id) return &hero;
    return nullptr;
}

Row sample::infoOfHero(const Json::Value& hero) { return findRow(table("Hero"), hero["base"].asInt()); }

// Takes a hero out of line-ups: lists of heroes, or of places, {hero} or [hero, ...]. Some hold several teams.
static void leave(Json::Value& lineUps, int id) {
    // A place may itself be an array, [hero, ...], so an array counts as a team only if its first
    // element is an array, too, or if it is empty.
    const auto isTeam = [](const Json::Value& one) { return one.isArray() && (one.empty() || one[0].isArray()); };
    const auto heroIn = [](const Json::Value& place) {
        return (place.isArray() ? place[0] : place.isObject() ? place["hero"] : place).asInt();
    };
    // An object holds teams under names; the names stay, and each team is cleaned by itself.
    if (lineUps.isObject())
        for (Json::Value& team : lineUps) leave(team, id);
    if (!lineUps.isArray()) return;
    Json::Value left(Json::arrayValue);
    for (Json::Value& one : lineUps) {
        if (isTeam(one)) leave(one, id);
        // Teams are kept even when they have become empty, so that the others keep their numbers.
        // Places are dropped, and later ones move up: without hero 5, [[5,1],[7,2]] becomes
        // [[7,2]].
        if (isTeam(one) || heroIn(one) != id) left.append(one);
    }
    lineUps = left;
}

// Removes the hero and his traces in the line-ups listed here. A new mode that stores heroes needs
// its key in this list, or it would keep the number, which addHero() may later give to somebody
// else.
void sample::removeHero(Client& client, int id) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& hero : client.player()["heroes"])
        if (hero["id"].asInt() != id) left.append(hero);
    client.player()["heroes"] = left;
    releasePet(client, id);
    for (const char* lineUps : {"shownHeroes", "lineUps", "championshipTeam", "best3Teams", "tournamentTeams",
                                "realmLineUp", "boardTeams", "seasonDefence"})
        if (client.player().isMember(lineUps)) leave(client.player()[lineUps], id);
    if (client.player()["racing"].isMember("team")) leave(client.player()["racing"]["team"], id);
}

static bool isOneOf(const Json::Value& heroes, int hero) {
    return std::ranges::any_of(heroes, [hero](const Json::Value& other) { return other.asInt() == hero; });
}

bool sample::helps(const Json::Value& player, int hero) {
    return std::ranges::any_of(player["heroes"], [hero](const auto& other) { return isOneOf(other["helpers"], hero); });
}

// A hero serves if he helps another hero, is the hero of a building, or is among those bound to
// one.
bool sample::serves(Client& client, int hero) {
    const Json::Value& player = client.player();
    const auto isHis = [hero](const Json::Value& post) {
        return post["hero"].asInt() == hero || isOneOf(post["bound"], hero);
    };
    return helps(player, hero) || std::ranges::any_of(player["buildings"], isHis);
}

// False for a hero who serves at a post, wears something, has a pet, stands in the line-up or is locked.
bool sample::canGiveUp(Client& client, const Json::Value& hero) {
    const Json::Value& player = client.player();
    // The text lists ids with a semicolon after each. The one put in front lets the first id match
    // like the others: in ";12;5;" the search for ";5;" succeeds, while ";2;" isn't mistaken for
    // part of 12.
    const std::string locked = ";" + player["texts"].get("38.1", "").asString();
    const int id = hero["id"].asInt();
    return !hero["place"].asInt() && locked.find(";" + std::to_string(id) + ";") == std::string::npos &&
           !serves(client, id) && !wearsEquipment(client, id) && !hasPet(player, id);
}

namespace {

// The field has 16 bits: a moment in the past gives 0, and 70000 seconds are told as 65535 instead
// of wrapping round.
u16 secondsUntil(Client& client, i64 when) { return u16(std::clamp<i64>(when - client.server.now(), 0, UINT16_MAX)); }

// Where the heroes of the line-up stand, the levels of inscriptions, and who has fallen in the league today.
void sendPlaces(Client& client) {
    Filled<MSG_RESP_EXTENDHEROINFOEX, 1560> told({.last = 1});
    told->owner = std::stoll(client.user);
    for (const Json::Value& hero : client.player()["heroes"]) {
        const bool isSpent = sample::isSpent(client, hero);
        // Heroes without a place, an inscription or a defeat today have nothing to tell and are
        // left out.
        if (!hero["place"].asInt() && !hero["inscription"].asInt() && !isSpent) continue;
        ExtendHeroInfo entry{.id = u8(hero["id"].asUInt()),
                             .isSpent = isSpent,
                             .teamSlot = u8(hero["place"].asUInt()),
                             .inscriptionLevel = u8(hero["inscription"].asUInt())};
        // Bounded by both lists, since the player may have fewer runes than the message has room
        // for, or more.
        for (Json::ArrayIndex i = 0; i < std::min<size_t>(hero["runes"].size(), entry.runes.size()); ++i)
            entry.runes[i] = u16(hero["runes"][i].asUInt());
        told->heroes(entry);
    }
    client.send(told);
}

}  // namespace

// Messages have one byte for a hero's number.
static constexpr int MostHeroes = 255;

const Json::Value& sample::addHero(Client& client, int base) {
    // The number of a former hero comes again, but as late as possible: errands and wars may still know him.
    Json::Value& last = client.player()["lastHero"];
    int id = last.asInt();
    // Numbers run from 1 to 255 and then start again: after 255 comes 255 % 255 + 1 = 1. A number
    // must be free, or the loop wouldn't end; heroPlaces() counts at most 255 places for this
    // reason.
    do id = id % MostHeroes + 1;
    while (findHero(client, id));
    last = id;
    Json::Value& hero = client.player()["heroes"].append(Json::objectValue);
    hero["id"] = id;
    hero["base"] = lookOf(client, base);
    hero["exp"] = hero["skillExp"] = 0;
    return hero;
}

// The day itself is stored, so the mark lapses on the next day without being cleared.
bool sample::isSpent(Client& client, const Json::Value& hero) {
    return hero.isMember("spent") && hero["spent"].asInt64() == dayOf(client.server);
}

// Skills are harder to learn for great heroes.
int sample::skillLevelOf(const Json::Value& hero) {
    // Indexed by Quality, with values outside 0 to 3 clamped. Quality 0, or a hero without a row,
    // has no factor and learns at the plain rate.
    constexpr const char* Factors[] = {nullptr, "Quality_Blue", "Quality_Purple", "Quality_Orange"};
    Row levels = table("HeroSkillLevels"), info = infoOfHero(hero);
    const char* factor = Factors[std::clamp(info ? info->IntAttribute("Quality") : 0, 0, 3)];
    int level = 1, highest = 0;
    // Each threshold reached adds a level, up to the number of rows. With Exp 100 and 300 and a
    // factor of 1.5 the thresholds are 150 and 450: 200 points make level 2, and 500 would make 3
    // but are held at 2.
    for (Row row = levels->FirstChildElement(); row; row = row->NextSiblingElement(), ++highest)
        level +=
            int(row->IntAttribute("Exp") * (factor ? levels->DoubleAttribute(factor) : 1)) <= hero["skillExp"].asInt();
    return std::min(level, highest);
}

// Places bought and those of the altars are added, capped at 255, and the present heroes
// subtracted: 10 bought and 40 from an altar leave 5 for a player with 45 heroes. An altar whose
// level has no row adds nothing.
int sample::heroPlaces(Client& client) {
    int places = client.player()["heroPlaces"].asInt();
    const Row altar = findRow(table("Building"), Base_Altar);
    for (const Json::Value& building : client.player()["buildings"]) {
        const Row level =
            building["base"].asInt() == Base_Altar ? findRow(altar, building["level"].asInt(), "Lvl") : nullptr;
        if (level) places += level->IntAttribute("Hero_Max_Number");
    }
    return std::min(places, MostHeroes) - int(client.player()["heroes"].size());
}

MSG_RESP_HEROINFO_TEMPEX sample::heroEntry(Client& client, const Json::Value& hero) {
    return {.exp = hero["exp"].asUInt(),
            .skillExp = hero["skillExp"].asUInt(),
            .reviveTime = secondsUntil(client, sample::readyAt(hero)),
            .talent = u16(talentOf(hero)),
            .talent2 = u16(hero["talent2"].asUInt()),
            .baseId = u16(hero["base"].asUInt()),
            .topExp = hero["topExp"].asInt(),
            .topLevel = u16(hero["topLevel"].asUInt()),
            .id = u8(hero["id"].asUInt())};
}

// The last two heroes of a guided player are for a lesson: how one hero's skill feeds another's.
static const std::vector Usual{11, 21, 31, 41, 11, 21}, Guided{11, 21, 31, 201, 503};

static void tellHeroes(Client& client) {
    constexpr Json::ArrayIndex AtOnce = 40;
    const Json::Value& heroes = client.player()["heroes"];
    // Long lists are split: 95 heroes go out as 40, 40 and 15. A player without heroes gets no
    // message here.
    for (Json::ArrayIndex first = 0; first < heroes.size(); first += AtOnce) {
        Filled<MSG_RESP_HEROINFOEX> told;
        told->owner = std::stoll(client.user);
        for (Json::ArrayIndex i = first; i < std::min(heroes.size(), first + AtOnce); ++i)
            told->heroes(heroEntry(client, heroes[i]));
        client.send(told);
    }
}

ENTER(heroes) {
    // Only a player who has had no list yet gets the first heroes. A list emptied by removeHero()
    // is an array and not null, so it isn't filled again. This must come before the two messages,
    // which read the list.
    if (client.player()["heroes"].isNull())
        for (int base : client.server.guides ? Guided : Usual) sample::addHero(client, base);
    tellHeroes(client);
    sendPlaces(client);
}

ANSWER(MSG_REQUEST_SETHEROLINEUP) {
    const u8 count = std::min<u8>(request.count, 5);
    Filled<MSG_RESP_SETHEROLINEUP> told({.number = 1});
    // The request describes the whole line-up, so heroes it doesn't name lose their places.
    for (Json::Value& hero : client.player()["heroes"]) hero["place"] = 0;
    for (u8 i = 0; i < count; ++i) {
        const auto [id, position, _] = request.heroes()[i];
        // Stored from 1, because 0 means outside the line-up: position 0 becomes place 1.
        if (Json::Value* hero = sample::findHero(client, id)) (*hero)["place"] = position + 1;
        told->heroes({.hero = id, .position = position});
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_ADDHEROGRID) {
    Row heroes = sample::table("Hero");
    const int wanted = request.count, price = heroes->IntAttribute("TakeHeroCash");
    Json::Value& places = client.player()["heroPlaces"];
    // The limit applies to all bought places together and is checked before paying, so a refused
    // request costs nothing. Three places at a price of 50 cost 150.
    if (places.asInt() + wanted > heroes->IntAttribute("MaxChargeHeroNum")) return;
    if (!pay(client, Credit, price * wanted, false)) return;
    sample::addTo(places, wanted);
    client.send(Filled<MSG_RESP_ADDHEROGRID>({.unlocked = u8(places.asUInt()), .added = u8(wanted)}));
}

ANSWER(MSG_REQUEST_REVIVEHERO) {
    Json::Value* hero = sample::findHero(client, request.hero);
    // A hero who is already back isn't revived, so nobody pays for nothing.
    if (!hero || !secondsUntil(client, (*hero)["revives"].asInt64())) return;
    if (!pay(client, Credit, Prices::OfRevivals(1), false)) return;
    (*hero)["revives"] = 0;
    client.send(Filled<MSG_RESP_RELIVEHERO>({.hero = (*hero)["id"].asUInt()}));
}
