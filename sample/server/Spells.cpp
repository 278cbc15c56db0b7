// The spell room: spells are made, one of each, and improved one at a time.
#include "sample/server/Spells.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// Keeps a player's spells: which ones are made, what level each has reached, and the single
// research that raises one. Requests to make or improve a spell test the table's conditions first
// and take payment last. Research ends in the tick once its time is up, or early for Credit, both
// through completeResearch. Levels are stored apart from the made spells, so a spell that was used
// or sold keeps its level when it is made again.
constexpr int SpellRoom = 9;  // a building's "SubType"

// player["spells"]: {made: [id, ...], levels: {id: level}, research: {spell, done}}
Json::Value& spells(Client& client) { return client.player()["spells"]; }

Row infoOf(int spell) { return sample::findRow(sample::table("Magic"), spell, "SkillID"); }

// The children are taken in table order, the first as level 1, so level 3 is two steps on. An
// unknown spell or a level past the last row gives null.
Row rowOf(int spell, int level) {
    Row info = infoOf(spell), row = info ? info->FirstChildElement() : nullptr;
    for (; row && level > 1; --level) row = row->NextSiblingElement();
    return row;
}
Row rowOf(Client& client, int spell) { return rowOf(spell, sample::levelOfSpell(client, spell)); }

// The room's level, and how many spells it holds
std::pair<int, int> room(Client& client) {
    for (const Json::Value& building : client.player()["buildings"]) {
        Row info = sample::findRow(sample::table("Building"), building["base"].asInt());
        if (!info || info->IntAttribute("Type") || info->IntAttribute("SubType") != SpellRoom) continue;
        const int level = building["level"].asInt();
        Row row = sample::findRow(info, level, "Lvl");
        return {level, row ? row->IntAttribute("MaxBuyMagicKind") : 0};
    }
    // Without a spell room both are 0, and with 0 places even the first spell is refused.
    return {};
}

int secondsLeft(Client& client) {
    const Json::Value& research = spells(client)["research"];
    return research.isNull() ? 0 : int(std::max<i64>(research["done"].asInt64() - client.server.now(), 0));
}

void tellAll(Client& client) {
    // Must be const: on a mutable Json::Value, looking up "spell" in a null research would turn it
    // into an object, and later isNull tests would take that for running research.
    const Json::Value& all = spells(client);
    Filled<MSG_RESP_MAGICINFO> told({.seconds = secondsLeft(client), .upgrading = all["research"]["spell"].asInt()});
    for (const Json::Value& spell : all["made"]) told->props(spell.asInt());
    // Levels go out one lower than stored, 2 as 1. A spell that was never improved has no entry
    // and isn't sent.
    for (const std::string& spell : all["levels"].getMemberNames())
        told->levels({.level = u16(all["levels"][spell].asInt() - 1), .magic = u16(std::stoi(spell))});
    client.send(told);
}

void completeResearch(Client& client) {
    const int spell = spells(client)["research"]["spell"].asInt();
    // The right side is evaluated first. If the left came first, it would create a null entry,
    // levelOfSpell would read 0 instead of the default 1, and the first research would yield 1,
    // not 2.
    spells(client)["levels"][std::to_string(spell)] = sample::levelOfSpell(client, spell) + 1;
    spells(client).removeMember("research");
    client.send(Filled<MSG_RESP_MAGIC, 1602>({.magic = spell}));
}

}  // namespace

// Spells that the table doesn't know any more would fill the room unseen.
ENTER(spells) {
    Json::Value known(Json::arrayValue);
    for (const Json::Value& spell : std::as_const(spells(client)["made"]))
        if (infoOf(spell.asInt())) known.append(spell);
    spells(client)["made"] = known;
    tellAll(client);
}
ANSWER(1603) { tellAll(client); }

TICK(spells) {
    // The null test is needed because secondsLeft is 0 without research too; each tick would then
    // raise spell 0.
    if (!spells(client)["research"].isNull() && !secondsLeft(client)) completeResearch(client);
}

ANSWER(MSG_REQUEST_UPGRADEMAGIC) {
    const int spell = request.magic;
    Row row = rowOf(client, spell);
    // The row is the present level's; if it has no next sibling, the spell is at its highest
    // level.
    if (!row || !row->NextSiblingElement() || !spells(client)["research"].isNull()) return;
    if (room(client).first < row->IntAttribute("UpgradeBuildLevel")) return;
    if (!pay(client, Money, row->IntAttribute("UpgradeGold"), request.paid)) return;
    const int seconds = row->IntAttribute("UpgradeTime");
    spells(client)["research"]["spell"] = spell;
    spells(client)["research"]["done"] = Json::Int64(client.server.now() + seconds);
    client.send(Filled<MSG_RESP_UPGRADEMAGIC>({.magic = spell, .seconds = seconds}));
}

ANSWER(1607) {
    if (spells(client)["research"].isNull()) return;
    if (pay(client, Credit, Prices::OfBuildingTime(secondsLeft(client)), false)) completeResearch(client);
}

ANSWER(MSG_REQUEST_BUYMAGICPROPS) {
    const int spell = request.magic;
    Row row = rowOf(client, spell);
    Json::Value& made = spells(client)["made"];
    const auto [level, places] = room(client);
    // The row test has to come first: a row implies that infoOf finds the spell, which the last
    // condition dereferences.
    if (!row || int(made.size()) >= places || level < infoOf(spell)->IntAttribute("BuildLevel")) return;
    if (sample::hasSpell(client, spell)) return;
    if (!pay(client, Money, row->IntAttribute("Gold"), request.paid)) return;
    made.append(spell);
    client.send(Filled<MSG_RESP_MAGIC, 1606>({.magic = spell}));
    did(client, "spell.made");
}

int sample::levelOfSpell(Client& client, int spell) {
    return spells(client)["levels"].get(std::to_string(spell), 1).asInt();
}

int sample::skillOfSpell(int spell, int level) { return number(rowOf(spell, level), "SkillID"); }

bool sample::hasSpell(Client& client, int spell) {
    // Json::Value compares types as well as numbers, so this relies on ids being stored as signed
    // integers.
    return std::ranges::count(spells(client)["made"], Json::Value(spell)) > 0;
}

bool sample::useSpell(Client& client, int spell) {
    Json::Value& made = spells(client)["made"];
    for (Json::ArrayIndex i = 0; i < made.size(); ++i)
        if (Json::Value used; made[i].asInt() == spell) return made.removeIndex(i, &used);
    return false;
}

ANSWER(MSG_REQUEST_SOLDMAGICPROPS) {
    const int spell = request.magic;
    // Removing the spell doubles as the test that the player has it, so a repeated request earns
    // nothing.
    if (!sample::useSpell(client, spell)) return;
    change(client, Money, rowOf(client, spell)->IntAttribute("Gold"));
    client.send(Filled<MSG_RESP_MAGIC, 1609>({.magic = spell}));
}
