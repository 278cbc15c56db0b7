// Inscriptions of heroes and the runes in them: what raises, forges and melts them stands in the tables that the game
// shows it from. hero["inscription"]: its level, hero["runes"]: one for each place
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Hero/RuneStep.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/RuneHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

// The table groups runes by family, with a family's levels below it, so a rune's id has to be
// looked for in one family after the other. An unknown id, such as the 0 of an empty place, gives
// null.
Row runeRow(int rune) {
    for (Row family : sample::table("Runes"))
        if (Row level = sample::findRow(family, rune)) return level;
    return nullptr;
}

const T_EquipmentLvlInfo& infoOf(Row rune) { return as<T_EquipmentLvlInfo>(rune); }
// Works for rows of runeRow, whose parent is the family.
Row familyOf(Row rune) { return rune->Parent()->ToElement(); }
Row inscriptionRow(int level) { return sample::findRow(sample::table("Inscription"), level, "Lvl"); }

// If several rows are marked, the last one counts. Without a mark it is 0.
int breachLevel() {
    int level = 0;
    for (Row row : sample::table("Inscription"))
        if (row->Attribute("Breach")) level = as<T_InscriptionLvlInfo>(row).Lvl;
    return level;
}

}  // namespace

void sample::addRunes(HeroBonus& bonus, const Json::Value&, const Json::Value& hero) {
    for (Row row : {runeRow(hero["runes"][0].asInt()), runeRow(hero["runes"][1].asInt()),
                    inscriptionRow(hero["inscription"].asInt())}) {
        bonus[0] += u32(number(row, "Hp"));
        bonus[1] += u32(number(row, "Attack"));
    }
}

// ---- inscriptions. A request raises all levels up to the breakthrough, the hero's stars or the end of the purse,
// which items may fill.

namespace {
// Ties a currency to its column of costs and to the type of items that can be turned into it, so
// that raise and open can share one list.
struct Currency {
    sample::E_Kind kind;
    i32 T_InscriptionLvlInfo::*cost;
    int itemType;
};
}  // namespace
constexpr Currency Currencies[] = {{Crystal, &T_InscriptionLvlInfo::Crystal, 5},
                                   {BlueEssence, &T_InscriptionLvlInfo::Essence, 60},
                                   {RuneMoney, &T_InscriptionLvlInfo::RunesCurrency, 116}};

static void open(Client& client, const RecordList<ItemInfo>& supplies) {
    for (const auto& [item, count] : supplies)
        for (const Currency& currency : Currencies)
            if (Row info = sample::infoOfItem(item);
                as<T_ItemInfo>(info).ItemType == currency.itemType && takeItem(client, item, count))
                change(client, currency.kind, sample::worthOf(info, count));
}

// Raises by one level or changes nothing: all conditions are tested before the first payment.
static bool raise(Client& client, Json::Value& hero, bool withCredit) {
    Row row = inscriptionRow(hero["inscription"].asInt() + 1);
    const auto& next = as<T_InscriptionLvlInfo>(row);
    // There is no row beyond the highest level, which ends the raising too.
    if (!row || as<T_HeroInfo>(sample::infoOfHero(hero)).Star < next.StarNeed) return false;
    const Goods item = sample::goods(next.Item);
    // Kind 0 means that this level needs no item.
    if (item.kind && !has(client, item)) return false;
    int credit = 0;
    for (const Currency& currency : Currencies) {
        // Negative when the player has more than enough, hence the 0 as the least amount to price.
        // With a cost of 500 and 300 in the purse, 200 are missing, and that passes for crystal
        // alone and only if the player agreed to pay.
        const int missing = next.*currency.cost - amount(client, currency.kind);
        if (missing > 0 && !(withCredit && currency.kind == Crystal)) return false;  // only crystal is sold
        credit += Prices::OfResources(std::max(missing, 0));
    }
    if (credit > amount(client, Credit)) return false;
    for (const Currency& currency : Currencies) pay(client, currency.kind, next.*currency.cost, withCredit);
    if (item.kind) take(client, {item});
    hero["inscription"] = next.Lvl;
    return true;
}

static void tellInscription(Client& client, const Json::Value& hero) {
    client.send(
        Filled<MSG_RESP_UPGRADEPOSYLEVEL>({.hero = hero["id"].asUInt(), .level = hero["inscription"].asUInt()}));
}

ANSWER(MSG_REQUEST_UPGRADEPOSY) {
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero) return;
    const bool all = request.withItems;
    const int breach = breachLevel();
    if (all) open(client, request.items());
    // The level is compared after a raise, so a run stops on the breakthrough but the next request
    // can go past it. With the breakthrough at 20, a hero of level 18 stops at 20, and a further
    // request starts with 21. Without items it is one level, and only then may credit be used.
    while (raise(client, *hero, !all && request.paid) && all && (*hero)["inscription"].asInt() != breach) {
    }
    // Tells the level even if nothing was raised.
    tellInscription(client, *hero);
}

// ---- runes in their places

enum E_Action { Put, Take, Replace };

static void tellPlace(Client& client, const Json::Value& hero, E_Action action, int rune, int slot, bool isDone) {
    client.send(Filled<MSG_RESP_INLAYHEROPOSY>(
        {.action = action, .hero = hero["id"].asUInt(), .rune = u32(rune), .slot = slot, .refused = !isDone}));
}

ANSWER(MSG_REQUEST_INLAYHEROPOSY) {
    const auto action = E_Action(request.action);
    const int rune = request.rune, slot = request.slot;
    Json::Value* hero = sample::findHero(client, request.hero);
    if (!hero || slot < 1 || slot > 2 || action > Replace) return;
    const auto& inscription = as<T_InscriptionLvlInfo>(inscriptionRow((*hero)["inscription"].asInt()));
    // Each of the two places has its own limit, which the inscription's level sets.
    const int highest = slot == 1 ? inscription.LvlMax : inscription.LvlMax1;
    Json::Value& runes = (*hero)["runes"];
    Json::Value& place = runes[slot - 1];
    // Filling the second place first would leave a null before it in the array. An empty place is
    // stored as 0.
    if (runes[0].isNull()) runes[0] = 0;
    const int held = place.asInt();
    Row row = action == Take ? nullptr : runeRow(rune);
    // A rune must be of the type that belongs to this place, and not above the inscription's
    // limit.
    const bool fits = row && as<T_EquipmentInfo>(familyOf(row)).RunesType == slot - 1 && infoOf(row).level <= highest;
    // Tested before the new rune leaves the bag, so the room that it frees isn't counted.
    const bool hasRoom = !held || sample::roomForItem(client, held) > 0;
    // takeItem stands last because it changes the bag: it must not run unless all else holds. Put
    // and Replace go the same way, and a rune already in the place returns to the bag in both.
    const bool isDone = hasRoom && (action == Take ? held > 0 : fits && takeItem(client, rune, 1));
    if (isDone && held) sample::giveItem(client, held, 1);
    if (isDone) place = action == Take ? 0 : rune;
    tellPlace(client, *hero, action, action == Take ? held : rune, slot, isDone);
}

// ---- forging

enum E_Forged : u8 { Forged, TooLittleEssence, TooFewThings = 4 };

// Adds up in one map, so that an item needed on several levels is checked and taken as one sum.
static void addThings(std::map<int, int>& things, const T_EquipmentLvlInfo& rune, int steps) {
    for (const auto& [item, count] : rune.items) things[item] += count * steps;
}

// Checks things and room first, then pays, then swaps, so a refusal takes neither essence nor
// things.
static E_Forged forge(Client& client, int essence, const std::map<int, int>& things, int rune, int count) {
    const auto isMissing = [&](const auto& thing) { return sample::countOfItem(client, thing.first) < thing.second; };
    if (std::ranges::any_of(things, isMissing) || sample::roomForItem(client, rune) < count) return TooFewThings;
    if (!pay(client, RedEssence, essence, false)) return TooLittleEssence;
    for (const auto& [item, each] : things) takeItem(client, item, each);
    sample::giveItem(client, rune, count);
    return Forged;
}

ANSWER(MSG_REQUEST_UPGRADERUNES) {
    const int rune = request.rune, count = request.count;
    // The next level is the next row of the same family. The highest has none and is refused.
    Row row = runeRow(rune), next = row ? row->NextSiblingElement() : nullptr;
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_UPGRADE_RUNES>({.result = result})); };
    if (!next || count < 1 || count > 999) return answer(TooFewThings);
    const T_EquipmentLvlInfo& info = infoOf(row);
    // Uses up runes of the current level: 5 new ones at a RuneNum of 3 take 15.
    std::map<int, int> things{{rune, info.RuneNum * count}};
    addThings(things, info, count);
    answer(forge(client, info.Essence * count, things, infoOf(next).id, count));
}

// Forges one rune over several levels out of all that the player has in between.
ANSWER(MSG_REQUEST_UPGRADERUNESEX) {
    Row target = runeRow(request.rune);
    std::map<int, int> things;
    int missing = 1, essence = 0;
    // Walks down from the level below the target. "missing" is how many runes still have to come
    // from the level at hand, and what its stock can't cover is passed on to the next lower one.
    // Nothing is taken during the walk, only noted for forge.
    for (int level = infoOf(target).level - 1; level >= RuneStep::Lowest && missing; --level) {
        const T_EquipmentLvlInfo& rune = infoOf(sample::findRow(familyOf(target), level, "Lvl"));
        const RuneStep step(missing, rune.RuneNum, sample::countOfItem(client, rune.id));
        // Notes just the runes that come from the bag. Those forged on the way never get there and
        // must not be checked as stock.
        things[rune.id] += step.used;
        addThings(things, rune, step.times);
        essence += rune.Essence * step.times;
        missing = step.missing;
    }
    // Still missing something below the lowest level means that the stock can't suffice, and forge
    // isn't called.
    const u8 result = missing ? TooFewThings : forge(client, essence, things, infoOf(target).id, 1);
    client.send(Filled<MSG_RESP_UPGRADE_RUNES_EX>({.result = result}));
}

// ---- melting

static int worthOfRune(int rune) {
    // Gives 0 for what isn't a rune or has no row for its level. The caller then leaves it in the
    // bag.
    enum { OfInscriptions = 1, OfRunes };
    constexpr int Inscriptions = 3;
    Row row = runeRow(rune), item = sample::infoOfItem(rune);
    if (!row || !item) return 0;
    const int kind = as<T_ItemInfo>(item).kind == Inscriptions ? OfInscriptions : OfRunes;
    const std::vector<Row> levels = sample::rowsOf(sample::findRow(sample::table("RunesChange"), kind, "Type"));
    const Row* level = Nth(levels, infoOf(row).level);
    return level ? number(*level, "RunesCurrency") : 0;
}

ANSWER(MSG_REQUEST_CHANGERUNES) {
    i64 worth = 0;
    for (const auto& [rune, count] : request.runes()) {
        const int each = worthOfRune(rune);
        // Entries that can't be melted or taken are skipped while the rest goes on. The product is
        // formed in 64 bits, as it may exceed an int.
        if (each && takeItem(client, rune, count)) worth += i64(each) * count;
    }
    // The purse is changed by an int, so a larger sum is cut to the highest one.
    if (worth) change(client, RuneMoney, int(std::min<i64>(worth, INT32_MAX)));
    Filled<MSG_RESP_EXCHANGE_RUNES_MONEY> answer({.result = !worth});
    answer->money = u32(amount(client, RuneMoney));
    client.send(answer);
}

// Won battles leave a rune behind, and something to forge it with.
HEARS(runes) {
    if (deed != "fight.won") return;
    std::vector<int> runes, materials;
    for (Row family : sample::table("Runes")) {
        const T_EquipmentLvlInfo& first = infoOf(family->FirstChildElement());
        runes.push_back(first.id);
        // The first material of a family's lowest level. One that several families share stands in
        // the list several times and has that many chances.
        if (!first.items.empty()) materials.push_back(first.items.front().id);
    }
    const auto anyOf = [](const std::vector<int>& all) { return all[size_t(sample::ticket(double(all.size())))]; };
    sample::giveItem(client, anyOf(runes), 1);
    sample::giveItem(client, anyOf(materials), 2);
}
