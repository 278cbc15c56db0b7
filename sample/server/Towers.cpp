// The newer tower defence: levels and challenges, the heroes who fight there, and their patrol. The referee fights each
// battle once more. player["passTowers"] is {level, heroExp, strength: {left, since}, idleSince, privilege: until,
// heroes: {id: {exp, spent, talents: [8]}}, grades: {challenge: grade}, first, best: {challenge: when}}; what is
// counted by the day stands in today(client, "towersToday"): {bought, fast, free, videos, gift, daily}.
#include "sample/server/Towers.h"

#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/referee/Hex.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Journey.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Referee.h"
#include "sample/server/Regrowth.h"
#include "sample/server/Role.h"
#include "sample/server/TowerPass.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::number;
using sample::Row;
using sample::towers::videosLeft;
using sample::towers::watch;

namespace {

// Runs a tower defence from the line-up to the report, and keeps what players own there: heroes
// with talents, a shared pool of experience, strength and patrol time. A request to fight is
// checked and paid; fight() then sends the battle and, unless players are trusted, gives a referee
// the same data. Batches sent during the battle are passed on to him, and SHOWN asks judge() for
// the verdict before it pays. stateOf() creates a player's record on first use. Strength and
// patrol aren't ticked but worked out from saved times.
enum E_Kind : int { Level = 1, Challenge, Journey };
// Instance ids up to AllChallenges are levels and those above it challenges; giveBack() and SHOWN
// rely on that split. The row with that very id holds the condition that opens the challenges.
constexpr int AllChallenges = T_TDInstace::AllChallenges, FirstHeroes[] = {21, 31, 41, 51, 61, 81};
constexpr int PrivilegePrice = 300, PrivilegeDays = 30;

Row settings() { return sample::table("TD_Instance"); }
Row instanceOf(int id) { return sample::findRow(settings(), id, "ID"); }
Json::Value& mine(Client& client) { return sample::towers::stateOf(client); }
Json::Value& todays(Client& client) { return sample::today(client, "towersToday"); }

i64 privilegeLeft(Client& client) {
    // A missing entry reads as 0, long past, so the result is 0 and also serves as a plain no
    // where it is used as a condition.
    return std::max<i64>(mine(client)["privilege"].asInt64() - client.server.now(), 0);
}

// ---- heroes

void join(Client& client, int hero) {
    Json::Value& heroes = mine(client)["heroes"];
    // A hero who is already there keeps his experience.
    if (!heroes.isMember(std::to_string(hero))) heroes[std::to_string(hero)]["exp"] = 0;
}

int levelOf(Row hero, int exp) {
    int level = 1;
    const Row group = sample::findRow(sample::table("TD_HeroLevel"), number(hero, "LevelGroup"), "LevelGroup");
    // Rows must stand in rising order, as the last one reached wins. With Exp 0, 100 and 250 for
    // levels 1 to 3, an experience of 180 gives level 2.
    for (Row row : group)
        if (number(row, "Exp") <= exp) level = number(row, "Level");
    return level;
}

MSG_GCS_HERO_DATA towerHero(const std::string& id, const Json::Value& hero) {
    MSG_GCS_HERO_DATA entry{
        .id = u16(std::stoi(id)), .talentPoints = u16(hero["spent"].asUInt()), .exp = hero["exp"].asInt()};
    for (Json::ArrayIndex i = 0; i < entry.talents.size(); ++i) entry.talents[i] = u16(hero["talents"][i].asUInt());
    return entry;
}

// ---- strength and the patrol, both by the clock

int mostStrength(Client& client) {
    // The cap depends on the privilege at this moment, so it falls back by itself when the
    // privilege ends.
    return number(settings(), "Strength") + (privilegeLeft(client) ? number(settings(), "Privilege3") : 0);
}

sample::Regrowth strength(Client& client) {
    Json::Value& state = mine(client)["strength"];
    return {state["left"], state["since"], mostStrength(client), number(settings(), "ReplyCd"), client.server.now()};
}

int secondsOfPatrol(Client& client) {
    const i64 since = mine(client)["idleSince"].asInt64();
    // The patrol stops gathering at HungUpTimeMax. If the clock were set back, the lower bound
    // gives 0 instead of a negative time.
    return int(std::clamp<i64>(client.server.now() - since, 0, number(settings(), "HungUpTimeMax")));
}

struct Haul {
    int exp = 0;
    std::vector<Goods> items{};
};
Haul haulOf(Client& client, i64 seconds) {
    constexpr int Primer = 30001, Chalk = 30002, Hour = 3600;
    const int level = mine(client)["level"].asInt();
    // The present level counts for the whole time. Two hours at level 3 give 7200 * (60 + 60) /
    // 3600 = 240.
    Haul haul{int(seconds * (60 + 20 * level) / Hour)};
    // Only whole pauses count: five hours bring 5 of Chalk and 2 of Primer, while 50 minutes bring
    // neither and add no empty entry.
    for (const auto& [item, pause] : {std::pair(Chalk, Hour), std::pair(Primer, 2 * Hour)})
        if (const int found = int(seconds / pause)) haul.items.push_back({GoodsKind::Item, item, found});
    return haul;
}
constexpr i64 FastSeconds = 2 * 3600;

void give(Client& client, const Haul& haul) {
    sample::addTo(mine(client)["heroExp"], haul.exp);
    sample::give(client, haul.items);
}

// ---- messages to the player

int newestChallenge(Client& client) {  // 0: challenges are closed
    const int needed = sample::pairsOf(instanceOf(AllChallenges), "Pre_Instance")[1];
    // The needed level must have been held, not just reached. As level is the one now open, a
    // needed 10 asks for 11.
    if (mine(client)["level"].asInt() <= needed) return 0;
    // Walks past the challenges already held. If the first two are held, the third is the newest;
    // if no further one exists, the last stays the newest.
    int newest = AllChallenges + 1;
    while (mine(client)["grades"].isMember(std::to_string(newest)) && instanceOf(newest + 1)) ++newest;
    return newest;
}
int lastWon(Client& client) {
    int last = 0;
    // The keys are text and would sort 10 before 9, so they are compared as numbers. The result is
    // 0 if none has been won.
    for (const std::string& challenge : mine(client)["grades"].getMemberNames())
        last = std::max(last, std::stoi(challenge));
    return last;
}

// The day's gifts, which several messages tell.
void fillDay(Client& client, auto& told) {
    const Json::Value& today = todays(client);
    // freeBoxes and gifts say what can still be taken, while daily says the opposite, that the
    // challenge's box is already gone.
    told.freeBoxes = !today["free"].asBool();
    told.gifts = privilegeLeft(client) && !today["gift"].asBool();
    told.daily = today["daily"].asBool();
}

}  // namespace

void sample::towers::tell(Client& client) {
    // A preview of the fast patrol at the present level; nothing is taken.
    const Haul fast = haulOf(client, FastSeconds);
    Filled<MSG_RESP_GCS_DATA> told(
        {.heroExp = mine(client)["heroExp"].asInt(),
         .level = mine(client)["level"].asInt(),
         .idleSeconds = secondsOfPatrol(client),
         .strength = strength(client).count(),
         .purchasesLeft = u16(number(settings(), "BuyMax") - todays(client)["bought"].asInt()),
         .fastRewardsLeft = u16(number(settings(), "HungUpMax") - todays(client)["fast"].asInt()),
         .fastRewardExp = fast.exp});
    told->strengthSeconds = strength(client).untilNext();
    told->privilegeSeconds = i32(privilegeLeft(client));
    told->branches[0] = u32(newestChallenge(client));
    told->lastBranches[0] = u32(lastWon(client));
    told->privilegePrice = PrivilegePrice;
    for (size_t i = 0; i < fast.items.size(); ++i) told->fastRewards(i, fast.items[i]);
    fillDay(client, *told);
    journey::fillPurse(client, *told);
    client.send(told);
}

void sample::towers::tellHeroes(Client& client, const std::vector<int>& changed, int challenge) {
    Filled<MSG_RESP_SYS_GCS_DATA> news({.privilegeSeconds = i32(privilegeLeft(client)), .challenge = u16(challenge)});
    if (challenge) news->stars = u8(mine(client)["grades"].get(std::to_string(challenge), 0).asUInt());
    news->branches[0] = u32(newestChallenge(client));
    for (int hero : changed) {
        const std::string id = std::to_string(hero);
        news->heroes(towerHero(id, mine(client)["heroes"][id]));
    }
    fillDay(client, *news);
    journey::fillStand(client, *news);
    client.send(news);
}

using sample::towers::tell;
using sample::towers::tellHeroes;

// ---- for other files, too

Json::Value& sample::towers::stateOf(Client& client) {
    Json::Value& state = client.player()["passTowers"];
    // Callers get the live record and write through it. An existing one is returned untouched, and
    // the lines below fill a new one.
    if (!state.isNull()) return state;
    state["level"] = 1;
    state["idleSince"] = Json::Int64(client.server.now());
    for (int hero : FirstHeroes) state["heroes"][std::to_string(hero)]["exp"] = 0;
    return state;
}

bool sample::towers::hasPrivilege(Client& client) { return privilegeLeft(client); }

int sample::towers::videosLeft(Client& client, int placement) {
    const Row ad = findRow(table("AdReward"), placement, "ID");
    return std::max(number(ad, "AdsNum") - todays(client)["videos"][std::to_string(placement)].asInt(), 0);
}

// Works as a payment: it either counts one view of the day and returns true, or returns false and
// changes nothing. Conditions that may refuse belong before it, or a view is used up for nothing.
bool sample::towers::watch(Client& client, int placement) {
    if (!videosLeft(client, placement)) return false;
    sample::addTo(todays(client)["videos"][std::to_string(placement)]);
    client.send(Filled<MSG_RESP_SYNC_VIDEO>({.kind = placement, .count = videosLeft(client, placement)}));
    return true;
}

ENTER(passTowers) {
    constexpr u16 OfTowers = 1;
    const Json::Value& state = mine(client);
    Filled<MSG_RESP_GCS_HERO_DATA> heroes;
    for (const std::string& id : state["heroes"].getMemberNames()) heroes->heroes(towerHero(id, state["heroes"][id]));
    client.send(heroes);
    Filled<MSG_RESP_GCS_ITEM_DATA> items;
    for (const std::string& id : client.player()["items"].getMemberNames()) {
        const int held = client.player()["items"][id].asInt();
        // Items may stand in the record with a count of 0 and are then left out.
        if (held && sample::isTowerItem(std::stoi(id))) items->items({.id = u16(std::stoi(id)), .count = u16(held)});
    }
    client.send(items);
    Filled<MSG_RESP_PASSECTYPE> grades({.kind = OfTowers});
    for (const std::string& id : state["grades"].getMemberNames())
        grades->dungens({.dungen = u16(std::stoi(id)), .stars = u8(state["grades"][id].asUInt())});
    client.send(grades);
    tell(client);
}

ROLE(passTowers) {
    role.ads13 = u8(videosLeft(client, 13));
    role.ads14 = u8(videosLeft(client, 14));
    role.ads15 = u8(videosLeft(client, 15));
    role.ads17 = u8(videosLeft(client, 17));
}

// Counts the battles that the strength pays for: 23 at a cost of 5 make 4. The lower bound of 1
// avoids a division by zero if the table gives no cost.
FUNCTION(Function_Towers) { return {.count = strength(client).count() / std::max(number(settings(), "Cost"), 1)}; }

OPERATION(14) { tell(client); }

// ---- heroes grow

OPERATION(17) {
    const int id = numbers[0];
    const Row hero = sample::findRow(sample::table("TD_Hero"), id, "HeroID");
    Json::Value& own = mine(client)["heroes"];
    const auto refuse = [&] { client.send(Filled<MSG_RESP_GCS_HERO_UPGRADE>({.result = 1})); };
    if (!hero || !own.isMember(std::to_string(id))) return refuse();
    Json::Value& exp = own[std::to_string(id)]["exp"];
    const Row group = sample::findRow(sample::table("TD_HeroLevel"), number(hero, "LevelGroup"), "LevelGroup");
    const Row next = sample::findRow(group, levelOf(hero, exp.asInt()) + 1, "Level");
    // What is missing to the next level, not its whole price: at 180 of 250 it is 70. That amount
    // moves from the pool to the hero, who lands exactly on the threshold. At the top there is no
    // next row, and the request is refused.
    const int needed = next ? number(next, "Exp") - exp.asInt() : 0;
    if (!next || mine(client)["heroExp"].asInt() < needed) return refuse();
    sample::addTo(mine(client)["heroExp"], -needed);
    sample::addTo(exp, needed);
    did(client, "towers.raised");
    tell(client);
    tellHeroes(client, {id});
    client.send(Filled<MSG_RESP_GCS_HERO_UPGRADE>());
}

OPERATION(16) {
    const int id = numbers[0], wanted = numbers[1];
    const Row hero = sample::findRow(sample::table("TD_Hero"), id, "HeroID");
    Json::Value& own = mine(client)["heroes"];
    const Row group = sample::findRow(sample::table("TD_HeroTalent"), number(hero, "TalentGroup"), "TalentGroup");
    const Row talent = group ? sample::findRow(group, wanted, "TalentID") : nullptr;
    if (!hero || !talent || !own.isMember(std::to_string(id))) return tellHeroes(client, {});
    Json::Value& state = own[std::to_string(id)];
    // The last digit of a talent's id is its level. Order, counted from 1, names its place in the
    // hero's list, which holds the id learned last or 0.
    const int order = number(talent, "Order"), level = wanted % 10, before = state["talents"][order - 1].asInt();
    const int needed = number(talent, "PreTalent"), cost = number(talent, "CostTalentPoint");
    // One point per TalentPoint levels, rounded down: level 17 with 5 gives 3. Points already
    // spent are subtracted in the check below.
    const int points = levelOf(hero, state["exp"].asInt()) / number(sample::table("TD_Hero"), "TalentPoint");
    // Talents rise one step at a time: id 23 needs 22 in its place, and a first level needs the
    // place to be empty.
    const bool isNext = level == 1 ? !before : before == wanted - 1;
    // The talent needed before is checked for a first level alone. A needed id of 23 looks at
    // index 23 / 10 - 1 = 1, the second place, and asks for at least 23 there.
    const bool isReachable = level > 1 || !needed || state["talents"][needed / 10 - 1].asInt() >= needed;
    const std::vector<Goods> price = sample::goods(talent->Attribute("CostItem"));
    // take() stands last because it removes the items; a refusal before it costs nothing.
    if (isNext && isReachable && points - state["spent"].asInt() >= cost && sample::take(client, price)) {
        state["talents"][order - 1] = wanted;
        sample::addTo(state["spent"], cost);
        did(client, "towers.talent");
    }
    tellHeroes(client, {id});
}

USE(901) {
    sample::addTo(mine(client)["heroExp"], sample::worthOf(item, count));
    tell(client);
    return true;
}
USE(902) {
    strength(client).change(sample::worthOf(item, count));
    tell(client);
    return true;
}
GOODS(42) {
    sample::addTo(mine(client)["heroExp"], goods.amount);
    return true;
}
// A hero whom the player already has becomes experience for the others.
GOODS(40) {
    const Row hero = sample::findRow(sample::table("TD_Hero"), goods.id, "HeroID");
    if (!hero) return false;
    if (mine(client)["heroes"].isMember(std::to_string(goods.id)))
        give(client, sample::goods(hero->Attribute("Convert")));
    else
        join(client, goods.id);
    tellHeroes(client, {goods.id});
    tell(client);
    return true;
}

// ---- strength, the patrol and the daily boxes

OPERATION(15) {
    constexpr int Placement = 14;
    // Strength for the journey is handed over before anything of the towers is touched.
    if (numbers[1]) return sample::journey::buyStrength(client, numbers[0]);
    const bool byVideo = numbers[0] == 1;
    const bool isLeft = todays(client)["bought"].asInt() < number(settings(), "BuyMax");
    // The two ways to pay have limits of their own: watch() bounds the videos and BuyMax the
    // purchases for credit, which alone are counted in bought.
    const bool isPaid = byVideo ? watch(client, Placement)
                                : isLeft && pay(client, sample::Credit, number(settings(), "CostDiamond"), false);
    if (isPaid) strength(client).change(number(settings(), "BuyStrength"));
    if (isPaid && !byVideo) sample::addTo(todays(client)["bought"]);
    tell(client);
    client.send(Filled<MSG_RESP_GCS_BUY_STRENGTH>({.result = !isPaid}));
}

OPERATION(18) {
    enum { Idle, Fast, ByVideo };
    constexpr int Placement = 15;
    constexpr u8 Granted = 3;
    const int kind = numbers[0];
    const bool takes = numbers[1];
    // Worked out before idleSince is reset below, or an idle claim would find nothing to give.
    Haul haul = haulOf(client, kind == Idle ? secondsOfPatrol(client) : FastSeconds);
    // Idle with a second number of 0 is a mere look: the haul is told, but nothing is given or
    // reset. The other kinds take in any case.
    if (kind != Idle || takes) {
        const int cost = number(settings(), "HungUpCost");
        const bool isLeft = todays(client)["fast"].asInt() < number(settings(), "HungUpMax");
        // The patrol is closed until level 1 is held. watch() is evaluated last, so a refusal uses
        // up no view.
        const bool mayTake =
            mine(client)["level"].asInt() > 1 &&
            (kind == Idle || (kind == Fast ? isLeft && strength(client).count() >= cost : watch(client, Placement)));
        if (!mayTake) return client.send(Filled<MSG_RESP_GCS_AFK_REWARD>({.result = 1}));
        if (kind == Idle) mine(client)["idleSince"] = Json::Int64(client.server.now());
        if (kind == Fast) strength(client).change(-cost);
        if (kind == Fast) sample::addTo(todays(client)["fast"]);
        did(client, "towers.patrol");
        give(client, haul);
        tell(client);
    }
    Filled<MSG_RESP_GCS_AFK_REWARD> told({.exp = haul.exp, .seconds = secondsOfPatrol(client)});
    told->kind = u8(takes ? Granted + kind : 0);
    for (const Goods& one : haul.items) told->rewards(one);
    client.send(told);
}

OPERATION(20) {
    enum { Free, Gift, OfChallenge, ByVideo };
    enum E_Result : u8 { Given = 0, Refused = 1, BagIsFull = 3 };
    constexpr int Placement = 13;
    const int type = numbers[0];
    std::vector<Goods> goods = sample::goods(settings()->Attribute(type == Gift ? "PayDailyGift" : "FreeDailyGift"));
    if (type == OfChallenge) {
        goods.clear();
        // The first number is the amount, and the items start at the third: a row of 3, 7, 501,
        // 502 gives three each of 501 and 502.
        const std::vector<int> row = sample::numbersOf(instanceOf(lastWon(client)), "DailyReward");
        for (size_t i = 2; i < row.size(); ++i) goods.push_back({GoodsKind::Item, row[i], row[0]});
    }
    // Checks and marks in one step, so it must be called only when nothing else can refuse. A gift
    // that isn't allowed stays unmarked and can be taken later in the day.
    const auto once = [&](const char* name, bool isAllowed) {
        Json::Value& wasTaken = todays(client)[name];
        const bool isFirst = isAllowed && !wasTaken.asBool();
        if (isFirst) wasTaken = true;
        return isFirst;
    };
    const auto mayTake = [&] {
        if (type == Free) return once("free", true);
        if (type == Gift) return once("gift", privilegeLeft(client));
        if (type == OfChallenge) return once("daily", lastWon(client));
        return type == ByVideo && watch(client, Placement);
    };
    // Room is checked first, because mayTake() uses up the day's chance. A full bag therefore
    // leaves the gift for later.
    const E_Result result = !hasRoom(client, goods) ? BagIsFull : mayTake() ? Given : Refused;
    // give() and the answer below run in any case, so the list is emptied unless the goods are
    // granted.
    if (result != Given) goods.clear();
    if (result == Given) did(client, "towers.box");
    sample::give(client, goods);
    Filled<MSG_RESP_GCS_SIGN> told(
        {.privilegeSeconds = i32(privilegeLeft(client)), .type = u8(type), .result = result});
    fillDay(client, *told);
    for (const Goods& one : goods) told->rewards(one);
    client.send(told);
    tell(client);
}

PURCHASE(28) {
    constexpr i64 Day = 24 * 3600;
    constexpr int Pass = 2;
    if (request.id == Pass) return sample::buyTowerPass(client);
    // The new days are added to what is left: 10 days left and a purchase make 40. After the end
    // they count from now, as privilegeLeft() is then 0.
    if (pay(client, sample::Diamonds, PrivilegePrice, false))
        mine(client)["privilege"] = Json::Int64(client.server.now() + privilegeLeft(client) + PrivilegeDays * Day);
    tell(client);
}

// ---- battles

static std::map<std::string, std::shared_ptr<sample::Referee>> s_referees;  // by user

// A line-up has six different heroes, each at a site of its own.
sample::towers::LineUp sample::towers::lineUpOf(Client& client, const MSG_REQUEST_GCS_LINE_UP& request) {
    // Sets drop repeats, so six places with one hero twice leave five heroes and fail. An empty
    // line-up means refusal, also for a site of 0 or a hero whom the player doesn't have.
    constexpr size_t Full = 6;
    LineUp lineUp;
    std::set<int> heroes, sites;
    for (const auto [hero, site] : request.places) {
        lineUp.push_back({hero, site});
        if (!site || !mine(client)["heroes"].isMember(std::to_string(hero))) return {};
        heroes.insert(hero);
        sites.insert(site);
    }
    return heroes.size() == Full && sites.size() == Full ? lineUp : LineUp();
}

static Message battleOf(Client& client, const sample::towers::LineUp& lineUp) {
    Filled<MSG_RESP_GCS_BATTLE_DATA> told(
        {.lordRefreshes = u8(privilegeLeft(client) ? number(settings(), "Privilege2") : 0)});
    sample::journey::fillStrength(client, *told);
    for (size_t place = 0; const auto& [id, site] : lineUp) {
        const Json::Value& hero = mine(client)["heroes"][std::to_string(id)];
        const Row row = sample::findRow(sample::table("TD_Hero"), id, "HeroID");
        MSG_RESP_GCS_BATTLE_DATA::Fighter fighter{
            .objectId = u16(id), .hero = u16(id), .values = {u16(site), u16(levelOf(row, hero["exp"].asInt()))}};
        // Talents go out as their level, the last digit: 23 becomes 3, and an empty place stays 0.
        // They fill values 2 to 9, behind the site and the hero's level.
        for (Json::ArrayIndex i = 0; i < 8; ++i) fighter.values[2 + i] = u16(hero["talents"][i].asUInt() % 10);
        told->heroes(place++, fighter);
    }
    return told;
}

void sample::towers::fight(Client& client, const std::string& mode, int instance, const LineUp& lineUp,
                           const Message* journey) {
    startFight(client, mode, instance, Json::Value(), EndlessTower);
    Json::Value& fight = client.player()["fight"];
    for (const auto& [hero, site] : lineUp) fight["heroes"].append(hero);
    const Message data = battleOf(client, lineUp);
    if (journey) client.send(*journey);
    client.send(data);
    // With trusted players no referee is made, and judge() then goes by whether the player gave
    // up.
    if (g_trustsPlayers) return;
    Json::Value begin;
    // The referee gets the very bytes that the client got, and the fight's seed with them, so that
    // both start from the same battle.
    begin["tower"] = referee::hexOf(data.bytes());
    if (journey) begin["journey"] = referee::hexOf(journey->bytes());
    begin["group"] = number(instanceOf(instance), "MonGroup");
    begin["seed"] = fight["seed"];
    (s_referees[client.user] = std::make_shared<Referee>())->tell(begin);
}

ANSWER(MSG_REQUEST_GCS_LINE_UP) {
    const int id = int(request.instance), cost = number(settings(), "Cost");
    const int type = number(instanceOf(id), "Type");
    if (type == Journey) return sample::journey::setOut(client, request);
    // Levels already held may be fought again. While challenges are closed newestChallenge() is 0,
    // which no challenge's id can meet.
    const bool isOpen = type == Level       ? id <= mine(client)["level"].asInt()
                        : type == Challenge ? id <= newestChallenge(client)
                                            : false;
    const auto lineUp = sample::towers::lineUpOf(client, request);
    if (!isOpen || lineUp.empty() || (type == Level && strength(client).count() < cost)) return tell(client);
    // Strength is taken once the line-up and the level are accepted; challenges cost none.
    if (type == Level) strength(client).change(-cost);
    sample::towers::fight(client, "passTowers", id, lineUp);
}

void sample::towers::tellReferee(Client& client, const Json::Value& line) {
    // Without a referee for this user the line is dropped in silence, as happens when players are
    // trusted.
    const auto found = s_referees.find(client.user);
    if (found != s_referees.end()) found->second->tell(line);
}

ANSWER(4610) {  // its length varies
    Json::Value batch;
    batch["towerBatch"] = referee::hexOf(request.bytes());
    sample::towers::tellReferee(client, batch);
    sample::journey::follow(client, request.as<MSG_REQUEST_TOWER_BATTLE>());
}

Json::Value sample::towers::judge(Client& client, bool gaveUp) {
    constexpr int Cleared = 1, Left = 15;
    Json::Value verdict;
    // The answer if there is no referee: it has a winner, but no awards and no mark that the
    // battle began. Otherwise his verdict replaces it as a whole.
    verdict["winner"] = gaveUp ? Left : Cleared;
    const auto found = s_referees.find(client.user);
    if (found == s_referees.end()) return verdict;
    Json::Value end;
    end["towerEnds"] = gaveUp;
    verdict = found->second->ask(end);
    // A referee judges one battle and is then removed.
    s_referees.erase(found);
    // A difference is only logged; the referee's verdict still stands.
    if (!verdict["agrees"].asBool())
        fprintf(stderr, "The referee has seen another tower battle than player %s.\n", client.user.c_str());
    return verdict;
}

// Winners 1 to 3 are grades already, and 10 counts as grade 1. Anything else, such as the 15 of a
// player who left, is 0 and means a lost battle.
static int gradeOf(int winner) { return winner == 10 ? 1 : winner >= 1 && winner <= 3 ? winner : 0; }

// A held level opens the next one, and brings the heroes who join there.
static void openNext(Client& client, int level) {
    // A level fought again opens nothing, since it no longer equals the open one.
    if (level != mine(client)["level"].asInt() || !instanceOf(level)) return;
    // Patrols can't be claimed before level 1 is held, so their time starts here and not when the
    // record was made.
    if (level == 1) mine(client)["idleSince"] = Json::Int64(client.server.now());
    mine(client)["level"] = level + 1;
    for (Row hero : sample::table("TD_Hero"))
        if (number(hero, "UnlockType") == 2 && number(hero, "Parma1") == level) join(client, number(hero, "HeroID"));
}

static void keepRecord(Client& client, const char* name, int challenge) {
    // The first time stays, as later victories find the entry filled. firstOf() ranks by it.
    Json::Value& when = mine(client)[name][std::to_string(challenge)];
    if (when.isNull()) when = Json::Int64(client.server.now());
}

// A battle that never began, because he had left before its data came, costs nothing.
static void giveBack(Client& client, int id, int result) {
    // Only levels cost strength, so a challenge has nothing to give back.
    if (id <= AllChallenges) strength(client).change(number(settings(), "Cost"));
    Filled<MSG_RESP_GCS_BATTLE_REPORT> report({.result = u8(result)});
    report->instance = u32(id);
    client.send(report);
    tell(client);
}

SHOWN(passTowers) {
    if (!sample::isFighting(client, "passTowers")) return false;
    // The fight is copied, because the next line removes it from the player while its heroes and
    // id are needed below.
    const Json::Value fight = client.player()["fight"], verdict = sample::towers::judge(client, gaveUp);
    client.player().removeMember("fight");
    const int id = fight["id"].asInt(), winner = verdict["winner"].asInt(), grade = gradeOf(winner);
    const bool isChallenge = id > AllChallenges;
    if (gaveUp && !verdict["begun"].asBool()) return giveBack(client, id, winner), true;
    std::vector<Goods> found, first;
    for (const Json::Value& award : verdict["awards"])
        if (found.size() < 10) found.push_back({award[0].asInt(), award[1].asInt(), award[2].asInt()});
    Json::Value& before = mine(client)["grades"];
    // Has to be asked before the grade is written further down, or the first award would never be
    // given.
    if (isChallenge && grade && !before.isMember(std::to_string(id)))
        first = sample::goods(instanceOf(id)->Attribute("FirstAward"));
    // The second challenge counts as 3 + 2 * 2 = 7, a level as its own number.
    const int strengthOf = isChallenge ? 3 + 2 * (id - AllChallenges) : id;
    // Holding that challenge gives each hero who fought 60 + 105 = 165 and the pool 80 + 175 =
    // 255. A lost level 4 still gives the heroes 20 + 60 = 80 but the pool nothing.
    const int exp = gaveUp ? 0 : (grade ? 60 : 20) + 15 * strengthOf, pool = grade ? 80 + 25 * strengthOf : 0;
    std::vector<int> heroes;
    for (const Json::Value& hero : fight["heroes"]) {
        heroes.push_back(hero.asInt());
        sample::addTo(mine(client)["heroes"][hero.asString()]["exp"], exp);
    }
    sample::addTo(mine(client)["heroExp"], pool);
    sample::award(client, found);
    sample::award(client, first);
    if (isChallenge && grade) {
        // A worse result later doesn't lower the grade.
        before[std::to_string(id)] = std::max(before[std::to_string(id)].asInt(), grade);
        keepRecord(client, "first", id);
        if (grade == 3) keepRecord(client, "best", id);
    } else if (winner == 1) {
        // Needs winner 1: a 10 also has grade 1 and fills the pool, but opens nothing.
        openNext(client, id);
        // openNext() may have added heroes, who have no experience yet. They join the list so that
        // tellHeroes() shows them, too.
        for (const std::string& hero : mine(client)["heroes"].getMemberNames())
            if (!std::ranges::count(heroes, std::stoi(hero)) && mine(client)["heroes"][hero]["exp"].asInt() == 0)
                heroes.push_back(std::stoi(hero));
    }
    if (grade) did(client, "towers.held");
    Filled<MSG_RESP_GCS_BATTLE_REPORT> report({.heroExp = exp, .exp = pool});
    report->instance = u32(id);
    report->result = u8(winner);
    report->monsters = u16(verdict["monsters"].asUInt());
    for (const Goods& one : found) report->rewards1(one);
    for (const Goods& one : first) report->rewards3(one);
    client.send(report);
    tellHeroes(client, heroes, isChallenge ? id : 0);
    tell(client);
    return true;
}

// ---- the first players to hold a challenge. Neighbours were faster than any player, each a day after the stronger
// one.

static std::vector<sample::Ranked> firstOf(Client& client, const char* record, int challenge) {
    constexpr i64 Begun = 1767225600, Day = 24 * 3600;
    constexpr int Latest = INT32_MAX;
    std::vector<sample::Ranked> all = ranked(client.server, [=](const sample::Contender& one) {
        const Json::Value& player = one.player;
        i64 when = player["passTowers"][record][std::to_string(challenge)].asInt64();
        // Neighbour 40 holds the challenges up to (40 - 1) / 7 = 5, dated one day after Begun;
        // neighbour 39 is dated two days after it. A challenge out of reach gives 0, which means
        // no record.
        const int reached = (one.neighbour - 1) / 7;
        if (one.neighbour) when = reached >= challenge - AllChallenges ? Begun + Day * (41 - one.neighbour) : 0;
        // The time is turned round so that an earlier victory scores higher; the loop below turns
        // it back.
        return sample::Score{when ? int(Latest - when) : 0};
    });
    for (sample::Ranked& place : all) place.value = Latest - place.value;
    return all;
}

// The ranking's reader hears of which challenge it is, and when the reader has won it.
static void sign(Client& client, const MSG_REQUEST_PLAYERRANK& request, MSG_RESP_RANKINFO& answer) {
    const char* record = request.type == 26 ? "first" : "best";
    const int challenge = int(request.selector);
    const Json::Value& state = mine(client);
    // ownRank carries a time here, not a place, and is 0 if the reader has no such record.
    answer.ownRank = state[record][std::to_string(challenge)].asInt();
    answer.ownSecondValue = challenge;
}
// Its value is of no use: the variable exists so that sign is registered for both rankings while
// the program starts.
static const bool s_signs = [] {
    for (u32 ranking : {25, 26}) sample::postscripts()[ranking] = sign;
    return true;
}();

RANKING(26) { return firstOf(client, "first", int(request.selector)); }
RANKING(25) { return firstOf(client, "best", int(request.selector)); }
