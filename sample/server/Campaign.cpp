// The campaign: the defenders of its stages, and the rewards of stars, sweeps and chests.
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Beginners.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pets.h"
#include "sample/server/Purse.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Relics.h"
#include "sample/server/Revivals.h"
#include "sample/server/Stages.h"

using sample::cityOf;
using sample::Client;
using sample::Filled;
using sample::Row;
using sample::stageOf;
using enum sample::E_Kind;

namespace {

// player["campaign"]: {stars: {stage: count}, chests: {chapter: the last}, left: attempts, since: when that was}
Json::Value& campaign(Client& client) { return client.player()["campaign"]; }
int setting(const char* name) { return sample::table("Dungen")->IntAttribute(name); }

// Returns -1 for a stage without a record, so it fails even a limit of 0 stars.
int stars(Client& client, int stage) { return campaign(client)["stars"].get(std::to_string(stage), -1).asInt(); }

// "3,1;4,2": stars by stage
std::vector<std::pair<int, int>> limits(Row stage, const char* attribute) {
    std::vector<std::pair<int, int>> all;
    std::istringstream entries(stage->Attribute(attribute) ? stage->Attribute(attribute) : "");
    // Entries that don't parse or name stage 0 are skipped, and a missing attribute gives an empty
    // list.
    for (std::string entry; std::getline(entries, entry, ';');)
        if (int id, least; sscanf(entry.c_str(), "%d,%d", &id, &least) == 2 && id) all.emplace_back(id, least);
    return all;
}

// ---- attempts come back one by one

int mostAttempts(Client& client) { return setting("DungenNum") + petBonus(client.player(), sample::MoreBattles); }

sample::Regrowth regrowth(Client& client) {
    Json::Value& state = campaign(client);
    return {state["left"], state["since"], mostAttempts(client), setting("CD"), client.server.now()};
}
int attempts(Client& client) { return regrowth(client).count(); }

void tellAttempts(Client& client) {
    const int left = attempts(client);
    Filled<MSG_RESP_ADDECTYPENUM> told({.attempts = u8(left)});
    told->seconds = u32(regrowth(client).untilNext());
    client.send(told);
    // TICK compares with this to send the number only when it has changed.
    campaign(client)["told"] = left;
}

// A negative count gives attempts back, which buying and lunch rely on.
void useAttempts(Client& client, int count) {
    regrowth(client).change(-count);
    tellAttempts(client);
}

// ---- defenders of a stage

// The loot of a stage lies in its storages and mines, as evenly as possible.
void store(Json::Value& city, int storage, int mine, int amount) {
    std::vector<Json::Value*> places;
    for (Json::Value& building : city["buildings"])
        if (building["base"].asInt() == storage || building["base"].asInt() == mine) places.push_back(&building);
    // Dividing what is left by the places left spreads the remainder too: 10 over three places
    // gives 3, 3 and 4. Without a place nothing is stored.
    for (int left = int(places.size()); left; --left) {
        const int part = amount / left;
        (*places[left - 1])["stored"] = part;
        amount -= part;
    }
}

void tellDefence(Client& client, const Json::Value& city) {
    Filled<MSG_RESP_ECTYPEBUILDING> buildings({.hasStock = true});
    for (const EctypeBuilding& building : sample::buildingEntries(city)) buildings->buildings(building);
    Filled<MSG_RESP_ECTYPEHERO> heroes;
    for (const Json::Value& building : city["buildings"]) {
        if (building["hero"].isNull()) continue;
        // A building names its hero by the place in the list, counted from 1; a null means that it
        // has none.
        const Json::Value& hero = city["heroes"][building["hero"].asUInt() - 1];
        heroes->heroes({.site = u16(building["id"].asUInt()),
                        .baseId = u16(hero["base"].asUInt()),
                        .level = u8(sample::levelOfHero(hero)),
                        .id = u8(hero["id"].asUInt())});
    }
    Filled<MSG_RESP_ECTYPESOLDIER, 1805> soldiers;
    for (const auto& garrison : sample::garrisonEntries(city)) soldiers->garrisons(garrison);
    client.send(buildings);
    client.send(heroes);
    client.send(soldiers);
}

// ---- rewards of a stage

void give(Client& client, sample::E_Kind kind, int amount) {
    if (amount > 0) change(client, kind, amount);
}

int priceOfSweep(Row stage) { return Prices::OfSweep(stage->IntAttribute("Type"), stage->IntAttribute("Gold")); }

}  // namespace

// ---- battles

Row sample::stageOf(int id) {
    for (Row chapter : table("Dungen"))
        if (Row stage = findRow(chapter, id, "ID")) return stage;
    return nullptr;
}

// The limits in LimitID must all be met, or any one in LimitID1. "3,1;4,2" in LimitID asks for a
// star in stage 3 and two in stage 4. An empty LimitID opens the stage, as all_of holds for an
// empty list; an empty LimitID1 opens nothing.
bool sample::isOpen(Client& client, Row stage) {
    const auto has = [&](const auto& limit) { return stars(client, limit.first) >= limit.second; };
    return std::ranges::all_of(limits(stage, "LimitID"), has) || std::ranges::any_of(limits(stage, "LimitID1"), has);
}

std::vector<EctypeBuilding> sample::buildingEntries(const Json::Value& city) {
    // Buildings beyond the 84th are left out, and the level goes out one lower than the city keeps
    // it.
    constexpr size_t Room = 84;
    std::vector<EctypeBuilding> all;
    for (const Json::Value& building : city["buildings"])
        if (all.size() < Room)
            all.push_back({.stock = building["stored"].asInt(),
                           .id = u16(building["id"].asUInt()),
                           .x = u16(building["x"].asUInt()),
                           .y = u16(building["y"].asUInt()),
                           .level = u8(building["level"].asUInt() - 1),
                           .baseId = u8(building["base"].asUInt())});
    return all;
}

// A soldier whose level the city doesn't name counts as level 1.
std::vector<MSG_RESP_ECTYPESOLDIER::Garrison> sample::garrisonEntries(const Json::Value& city) {
    std::vector<MSG_RESP_ECTYPESOLDIER::Garrison> all;
    for (const std::string& barracks : city["troops"].getMemberNames()) {
        const Json::Value& ready = city["troops"][barracks]["ready"];
        for (const std::string& soldier : ready.getMemberNames())
            all.push_back({.building = u16(std::stoi(barracks)),
                           .soldier = u16(std::stoi(soldier)),
                           .count = u16(ready[soldier].asUInt()),
                           .level = u8(city["soldierLevels"].get(soldier, 1).asUInt())});
    }
    return all;
}

Json::Value sample::cityOf(Row stage) {
    Json::Value city;
    sample::found(city, {stage->IntAttribute("Centre"), stage->IntAttribute("Level"), stage->IntAttribute("Fill")},
                  u32(stage->IntAttribute("ID")));
    return city;
}

// The fight is set up before the defence is sent, and ECTYPEINFO with the stage's id comes last; a
// refusal sends the same message with -1.
void sample::fightStage(Client& client, const std::string& mode, int id, const Json::Value& city) {
    startFight(client, mode, id, city);
    tellDefence(client, city);
    client.send(Filled<MSG_RESP_ECTYPEINFO>({.dungen = id}));
}

ENTER(campaign) {
    const Json::Value& state = campaign(client);
    Filled<MSG_RESP_PASSECTYPE> passed;
    for (const std::string& stage : state["stars"].getMemberNames())
        passed->dungens({.dungen = u16(std::stoi(stage)), .stars = u8(state["stars"][stage].asUInt())});
    Filled<MSG_RESP_ECTYPE_SECTION_REWARD> chests;
    for (const std::string& chapter : state["chests"].getMemberNames())
        chests->chests({.group = u16(std::stoi(chapter)), .stage = u16(state["chests"][chapter].asUInt())});
    client.send(passed);
    client.send(chests);
    campaign(client)["told"] = -1;  // the role comes next, which knows nothing of attempts
}

TICK(campaign) {
    // told is missing until ENTER, so nothing goes out before it; the -1 set there equals no real
    // count, so the first tick after it sends.
    if (!campaign(client)["told"].isNull() && attempts(client) != campaign(client)["told"].asInt())
        tellAttempts(client);
}

ANSWER(MSG_REQUEST_ECTYPEINFO) {
    constexpr int Lesson = 0, LastStage = 10000;
    const int id = request.dungen;
    const bool revives = request.revives;
    // Leaving a stage that is still being fought costs an attempt, so it must happen before
    // attempts are counted below.
    leaveFight(client);
    if (id == Lesson) {
        fightStage(client, "lesson", id, cityOf(stageOf(id)));
        client.player()["fight"]["spared"] = true;
        return;
    }
    if (id > LastStage) return fightChallenge(client, id, revives);
    Row stage = stageOf(id);
    // reviveAll acts on the player, so it stands last and runs only when nothing else forbids the
    // battle.
    if (!stage || !isOpen(client, stage) || attempts(client) < 1 || (revives && !reviveAll(client)))
        return client.send(Filled<MSG_RESP_ECTYPEINFO>({.dungen = -1}));
    Json::Value city = cityOf(stage);
    // Gold is laid into buildings of base 6 and 4, crystal into 7 and 5. This comes before
    // fightStage, which sends the stocks to the client.
    store(city, 6, 4, stage->IntAttribute("Gold"));
    store(city, 7, 5, stage->IntAttribute("Crystal"));
    fightStage(client, "stage", id, city);
}

// The first battle is fought with lent troops, and brings nothing.
FIGHT(lesson) {}

LEFT(stage) { useAttempts(client, 1); }

FIGHT(stage) {
    useAttempts(client, 1);
    if (!outcome.stars) return;
    Row stage = stageOf(outcome.id);
    sample::findChips(client, 1);
    const int before = stars(client, outcome.id);
    // Only a better result is written, so a weaker repeat doesn't lose stars.
    if (outcome.stars > before) campaign(client)["stars"][std::to_string(outcome.id)] = outcome.stars;
    // Multiplied before dividing: a HeroChip of 10 with 2 stars gives 20 / 3 = 6 shards, and 3
    // stars give all 10.
    const int shards = stage->IntAttribute("HeroChip") * outcome.stars / 3, honour = stage->IntAttribute("Honor");
    give(client, HeroClips, shards);
    give(client, Honour, honour);
    teach(client, outcome.heroes, stage->IntAttribute("CleanExp"), result);
    recordIn(result).heroChips = shards;
    recordIn(result).honor = honour;
}

// A sweep brings a stage's highest rewards at once.
ANSWER(MSG_REQUEST_ECTYPECLEAN) {
    const int id = request.dungen, count = request.sweeps;
    Row stage = stageOf(id);
    // Only a stage with three stars can be swept, at most as often as the attempts and the setting
    // Sweep allow. The lower bound matters too, since a negative count would make useAttempts give
    // attempts back.
    const bool isAllowed =
        stage && stars(client, id) == 3 && count > 0 && count <= std::min(attempts(client), setting("Sweep"));
    if (!isAllowed || !pay(client, Money, count * priceOfSweep(stage), false))
        return client.send(Filled<MSG_RESP_ECTYPE_CLEAN>({.result = 1}));
    useAttempts(client, count);
    const int shards = stage->IntAttribute("HeroChip") * count, bonus = sample::lootBonus(client);
    for (const auto& [kind, name] : {std::pair(Money, "Gold"), {Crystal, "Crystal"}}) {
        const int amount = stage->IntAttribute(name);
        // The bonus is rounded down for one sweep and then multiplied: 155 with 10 percent makes
        // 155 + 15 = 170, and three sweeps 510.
        give(client, kind, (amount + amount * bonus / 100) * count);
    }
    give(client, Honour, stage->IntAttribute("Honor") * count);
    give(client, HeroClips, shards);
    const std::vector<u8> heroes = AllOf(request.heroes());
    const int exp = sample::withBonus(stage->IntAttribute("CleanExp") * count,
                                      sample::beginnersBonus(client.player(), "HeroExpUp"));
    Filled<MSG_RESP_ECTYPE_CLEAN> answer;
    answer->dungen = u32(id);
    answer->heroChips = u32(shards);
    answer->sweeps = u8(count);
    const auto isNamed = [&](const Json::Value& hero) { return std::ranges::count(heroes, hero["id"].asInt()) > 0; };
    Json::Value& own = client.player()["heroes"];
    // Split among the named heroes that the player owns; the divisor is at least 1, so naming none
    // can't divide by zero. 100 for three heroes gives 33 each, and the rest is lost.
    const int share = exp / std::max(int(std::ranges::count_if(own, isNamed)), 1);
    // Going through the player's own heroes, not the request, ignores ids that aren't theirs and
    // pays a hero named twice only once.
    for (Json::Value& hero : own) {
        if (!isNamed(hero)) continue;
        sample::addTo(hero["exp"], share);
        answer->heroes({.hero = u8(hero["id"].asUInt()), .exp = hero["exp"].asInt()});
    }
    client.send(answer);
    sample::findChips(client, count);
    did(client, "stage.swept", count);
}

// The chests of a chapter, up to the last one that its stars open.
ANSWER(MSG_REQUEST_ECTYPEREWARD) {
    constexpr sample::E_Kind Rewards[] = {HeroClips, Honour, Credit};  // in the order of the table's numbers
    const int id = request.chest;
    Row chapter = sample::findRow(sample::table("Dungen"), id, "KindID");
    if (!chapter) return;
    int earned = 0, last = -1, index = -1;
    // A stage without a record counts as 0 here, not as the -1 that stars returns.
    for (Row stage : chapter) earned += std::max(stars(client, stage->IntAttribute("ID")), 0);
    // Chests count from 0, so -1 means that none is opened.
    const int opened = campaign(client)["chests"].get(std::to_string(id), -1).asInt();
    std::istringstream chests(chapter->Attribute("StageItems") ? chapter->Attribute("StageItems") : "");
    for (std::string chest; std::getline(chests, chest, ';');) {
        std::istringstream numbers(chest);
        int stars, kind, amount;
        char comma;
        // index moves on for each readable chest, given or not. With chest 0 opened and 7 stars
        // earned, chests at 3, 6 and 9 stars yield only chest 1.
        if (!(numbers >> stars) || ++index <= opened || stars > earned) continue;
        last = index;
        // After the stars come pairs of kind and amount: "6,0,10,2,5" gives 10 HeroClips and 5
        // Credit. An unknown kind is passed over.
        while (numbers >> comma >> kind >> comma >> amount)
            if (kind >= 0 && kind < int(std::size(Rewards))) give(client, Rewards[kind], amount);
    }
    if (last < 0) return client.send(Filled<MSG_RESP_ECTYPE_REWARD>({.result = 1}));
    // Only the last chest is stored and those before it count as opened, so the table has to list
    // chests by rising stars.
    campaign(client)["chests"][std::to_string(id)] = last;
    Filled<MSG_RESP_ECTYPE_REWARD> answer({.stage = u8(last)});
    answer->group = u16(id);
    client.send(answer);
}

ANSWER(1807) {
    const int missing = mostAttempts(client) - attempts(client);
    // One price refills everything, whether one attempt is missing or all.
    if (missing <= 0 || !pay(client, Credit, setting("Cash"), false)) return;
    useAttempts(client, -missing);
}

// Lunch brings all attempts back.
USE(52) {
    const int missing = mostAttempts(client) - attempts(client);
    // One piece fills the attempts, so several at once are refused, as is lunch when nothing is
    // missing.
    if (missing <= 0 || count != 1) return false;
    useAttempts(client, -missing);
    return true;
}

FUNCTION(Function_Campaign) { return {.count = attempts(client)}; }
