/*
 * Keeps the player's soul arms in player()["soulArms"] by id and answers the requests that
 * activate, raise, advance and refine them or change their skill. A request typically finds the
 * arm with armsById, checks its conditions with the payment last, changes the stored record, and
 * calls tell before it sends its answer. Code that changes the refined or top list must store
 * tierOf anew, because bonuses and the working skill read the stored tier. Points lie in a purse
 * of their own, whose daily counters are renewed when it is opened. The functions in namespace
 * sample give battles and hero values their view of the same records.
 */
#include "sample/server/SoulArms.h"

#include "Classes/DBC/SoulArmsTables.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Privileges.h"
#include "sample/server/Purse.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using enum sample::E_Kind;

namespace {

const SoulArmsTables& tables() {
    // Read at the first use and kept from then on, so pointers to its rows can be handed out.
    static const SoulArmsTables all = [] {
        SoulArmsTables tables;
        tables.readArms(sample::table("Soularms"));
        tables.readRefining(sample::table("SoularmsRefine"));
        tables.readSkills(sample::table("SoularmsSkill"));
        tables.readSouls(sample::table("Soul"));
        return tables;
    }();
    return all;
}

// Of the hero who can carry the soul arm. 0: there is no such arm.
int markOf(int id) {
    const SoulArmsBaseInfo* info = tables().arms[u16(id)];
    // An arm whose OpenNeed is empty also counts as missing, and ActivateSoulArms then refuses it.
    return info && !info->OpenNeed.empty() ? info->OpenNeed.front() : 0;
}

Json::Value* armsById(Client& client, int id) {
    Json::Value& all = client.player()["soulArms"];
    // isMember is asked first, because operator[] would create an entry and thereby give the
    // player an arm he doesn't own.
    return all.isMember(std::to_string(id)) ? &all[std::to_string(id)] : nullptr;
}

// No record says who carries an arm. The bond is worked out from the mark each time, so it holds
// as soon as a hero is purple and awake, and ends when he is gone.
bool canCarry(const Json::Value& hero, int mark) {
    const auto& info = as<T_HeroInfo>(sample::infoOfHero(hero));
    return info.Quality >= Quality_Purple && info.Awake && info.Mark == mark;
}

// ---- points: from battles up to a limit each day, and from the armoury

Json::Value& purse(Client& client) {
    Json::Value& purse = client.player()["soulPurse"];
    // A player without a purse starts with the default points. On a new day the points stay, but
    // gains, what battles have brought today, and given, the armoury's daily gift, begin again.
    if (purse.isNull()) purse["points"] = tables().rules.Default;
    if (!hasNewDay(client.server, purse)) return purse;
    purse["gains"] = 0;
    purse["given"] = false;
    return purse;
}

void gain(Client& client, i64 points) {
    Json::Value& held = purse(client)["points"];
    // The limit is MAX, or what is held already if that is more, so a gain takes nothing away.
    // With a MAX of 1000, 980 and 50 make 1000, while 1200 and 50 stay 1200.
    held = int(std::clamp<i64>(held.asInt() + points, 0, std::max(held.asInt(), tables().rules.MAX)));
}

// ---- telling

// The attributes that a soul arm's refining or top list names, in both of its records.
template <class Record>
void fillAttributes(Record& record, const Json::Value& arms) {
    // The counts are also the next free places, so they have to be 0 at the start. at throws if a
    // list is longer than the record allows.
    for (const Json::Value& one : arms["refined"]) record.refine.at(record.refineCount++) = u8(one.asUInt());
    for (const Json::Value& one : arms["top"]) record.refine2.at(record.refineCount2++) = u8(one.asUInt());
    record.attributeLevel = u8(arms["tier"].asUInt());
}

// Members that aren't stored yet read as 0 or false, so a fresh arm, which has just its level and
// stage, needs no special case.
SoulArmsInfoNode armsEntry(int id, const Json::Value& arms) {
    SoulArmsInfoNode entry{.id = u16(id),
                           .level = u8(arms["level"].asUInt()),
                           .plus = arms["stage"].asInt() > 1,
                           .markCount = 1,
                           .skill = u16(arms["skill"].asUInt()),
                           .marks = {u16(markOf(id))},
                           .breach = arms["open"].asBool(),
                           .soulLevel = u8(arms["soul"].asUInt())};
    fillAttributes(entry, arms);
    return entry;
}

enum E_Change : u8 { Points, ArmsThemselves, Counters };
// The points and the drawn skill go along with each kind of change. An id other than 0 must belong
// to an arm that the player owns, for the pointer is used unchecked.
void tell(Client& client, E_Change change, int id = 0) {
    const Json::Value& held = purse(client);
    Filled<MSG_UPDATE_SOULARMS_INFO> told({.points = held["points"].asUInt(),
                                           .drawnSkill = u16(client.player()["drawnArmsSkill"].asUInt()),
                                           .drawnFor = u16(id),
                                           .gains = held["gains"].asUInt(),
                                           .kind = change});
    if (id) told->arms = armsEntry(id, *armsById(client, id));
    client.send(told);
}

// An answer about a soul arm, as it is now.
template <class Record>
Filled<Record> answerOf(Client& client, int id, bool isDone) {
    Filled<Record> answer;
    if (const Json::Value* arms = armsById(client, id)) answer->arms = armsEntry(id, *arms);
    // 0 means success, hence the negation. If the player doesn't own the arm, the answer carries
    // an empty one.
    answer->result = !isDone;
    return answer;
}

// ---- drawing

// Rows with the weights that only the server knows.
std::vector<sample::Prize> poolOf(Row rows, const char* id, bool isRare = false) {
    // Rows without a weight are never drawn, and isRare leaves just those above Lvl 2. The goods
    // carry nothing but the id, which the two functions below take out again.
    std::vector<sample::Prize> pool;
    for (Row row : rows)
        if (number(row, "Weight") && (!isRare || number(row, "Lvl") > 2))
            pool.push_back({{0, number(row, id), 1}, row->DoubleAttribute("Weight")});
    return pool;
}

int drawAttribute() {
    // Each draw stands alone, so a list can hold the same attribute more than once.
    return sample::draw(poolOf(sample::table("SoularmsRefine")->FirstChildElement("Refine"), "ID")).goods.id;
}
int drawSkill(bool isRare) { return sample::draw(poolOf(sample::table("SoularmsSkill"), "Id", isRare)).goods.id; }

int qualityOf(const Json::Value& attribute) {
    const SoulArmsRefineAttrbute* info = tables().attributes[u16(attribute.asUInt())];
    return info ? info->Quality : 0;
}

// The highest stage whose demands, and those of all before it, are met.
int tierOf(const Json::Value& arms) {
    int tier = 0;
    // Refined and top attributes count together, and the first stage that isn't met ends the
    // search. If the first wants 2 of quality 3 and the second wants 4 of quality 4, then
    // qualities 3, 4, 4 and 5 give 1: just three of them reach 4.
    for (const SoulArmsAttributeAddInfo& next : tables().tiers) {
        const auto isFine = [&](const Json::Value& attribute) { return qualityOf(attribute) >= next.NeedQuality; };
        const auto fine = std::ranges::count_if(arms["refined"], isFine) + std::ranges::count_if(arms["top"], isFine);
        if (fine < next.NeedNum) break;
        ++tier;
    }
    return tier;
}

bool payMerit(Client& client, int price) {
    // Merit is tried first, then the whole price in reputation. The two are never mixed.
    return pay(client, Merit, price, false) || pay(client, Reputation, Rules::InReputation(price), false);
}

}  // namespace

// ---- for other files

static std::string armsIdOf(const Json::Value& player, const Json::Value& hero) {
    // The first arm whose mark suits the hero is taken. An empty id means none, which callers have
    // to test before they look it up.
    for (const std::string& id : player["soulArms"].getMemberNames())
        if (canCarry(hero, markOf(std::stoi(id)))) return id;
    return {};
}

const Json::Value& sample::armsOf(const Json::Value& player, const Json::Value& hero) {
    const std::string id = armsIdOf(player, hero);
    // Without an arm this is the shared null value, so callers can hold the reference and ask
    // isNull. Otherwise it leads into player and lasts no longer than that.
    return id.empty() ? Json::Value::nullSingleton() : player["soulArms"][id];
}

// id is entered as the hero of the record; the arm's own id comes from armsIdOf. Without an arm
// there is no record at all.
std::optional<EctypeSoulArms> sample::armsInBattle(const Json::Value& player, const Json::Value& hero, u16 id) {
    const std::string armsId = armsIdOf(player, hero);
    if (armsId.empty()) return {};
    const Json::Value& arms = player["soulArms"][armsId];
    EctypeSoulArms record{.id = u16(std::stoi(armsId)),
                          .skill = u16(arms["skill"].asUInt()),
                          .hero = id,
                          .level = u8(arms["level"].asUInt()),
                          .soulLevel = u8(arms["soul"].asUInt())};
    fillAttributes(record, arms);
    return record;
}

POWER(soulArms) {
    int power = 0;
    // All arms count, including those that no hero can carry at present.
    for (const Json::Value& arms : player["soulArms"])
        if (const SoulArmsLVInfo* level = tables().levels[u8(arms["level"].asUInt())]) power += level->GS;
    return power;
}

void sample::addSoulArms(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero) {
    const Json::Value& arms = armsOf(player, hero);
    if (arms.isNull()) return;
    const auto add = [&](const SoulArmsValues& values) {
        // Values are added place by place, so SoulArmsValues and HeroBonus must keep the same
        // order. A level fills the first two places, Hp and Attack.
        for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += u32(values[i]);
    };
    if (const SoulArmsLVInfo* level = tables().levels[u8(arms["level"].asUInt())]) add({level->Hp, level->Attack});
    for (const char* list : {"refined", "top"})
        for (const Json::Value& attribute : arms[list])
            if (const auto* info = tables().attributes[u16(attribute.asUInt())]) add(info->Values());
    add(tables().bonusOf(arms["tier"].asInt()).Values());
    if (const SoulArmsSoulInfo* soul = Nth(tables().souls, arms["soul"].asUInt())) add(soul->Values());
}

const SoulArmsSkillInfo* sample::workingSkill(const Json::Value& arms) {
    return tables().workingSkill(u16(arms["skill"].asUInt()), arms["tier"].asInt(), u8(arms["soul"].asUInt()));
}

int sample::qualityOfAttributes(const Json::Value& arms) {
    int sum = 0;
    for (const char* list : {"refined", "top"})
        for (const Json::Value& attribute : arms[list]) sum += qualityOf(attribute);
    return sum;
}

size_t sample::digestOfArms(Client& client) {
    // Each value is added after a multiplication by 31, so the order matters: 1 and 2 give 33, but
    // 2 and 1 give 63. Different digests prove a change, equal ones don't rule it out. stage and
    // open aren't part of it.
    size_t sum = 0;
    const Json::Value& all = client.player()["soulArms"];
    for (const std::string& id : all.getMemberNames()) {
        for (const char* what : {"level", "skill", "soul"}) sum = sum * 31 + all[id][what].asUInt();
        for (const char* list : {"refined", "top"})
            for (const Json::Value& attribute : all[id][list]) sum = sum * 31 + attribute.asUInt();
    }
    return sum;
}

// ---- at login

ENTER(heroes_arms) {
    Filled<MSG_RESP_SOULARMS_INFO> info({.points = purse(client)["points"].asUInt(), .owner = std::stoll(client.user)});
    const Json::Value& all = client.player()["soulArms"];
    for (const std::string& id : all.getMemberNames()) info->arms(armsEntry(std::stoi(id), all[id]));
    info->drawnSkill = u16(client.player()["drawnArmsSkill"].asUInt());
    info->gains = purse(client)["gains"].asUInt();
    client.send(info);
}

TICK(arms) {
    Json::Value& held = purse(client);
    // given stays false as long as there is no armoury, so one that is built later in the day
    // still brings that day's points.
    if (held["given"].asBool() || !sample::highestLevel(client.player(), Base_Armoury)) return;
    held["given"] = true;
    gain(client, tables().rules.Daygive);
    tell(client, Counters);
}

// Battles bring points, and the materials of soul arms.
HEARS(arms) {
    constexpr int Iron = 2221, Ember = 2223;
    if (deed != "fight.won" && deed != "stage.swept") return;
    Json::Value& held = purse(client);
    const int room = std::max(tables().rules.Explimit - held["gains"].asInt(), 0);
    // What is left of the daily limit cuts the points: with a limit of 500, 480 gained, 10 for a
    // battle and 3 battles, it is 20 instead of 30.
    const int points = std::min(tables().rules.Exp * count, room);
    // The materials have no daily limit, which is why they are given before the return for zero
    // points.
    sample::giveItem(client, Iron, count);
    sample::giveItem(client, Ember, 2 * count);
    if (!points) return;
    // Counts what battles have brought even if the purse is full and gain cuts it off.
    sample::addTo(held["gains"], points);
    gain(client, points);
    tell(client, Counters);
}

// The points of books. Heroes learn from books, which also feed soul arms.
static i64 pointsOf(const sample::Used& items) {
    constexpr int Learning = 0;
    i64 points = 0;
    for (const auto& [item, count] : items)
        if (const auto& info = as<T_ItemInfo>(sample::infoOfItem(item)); info.ItemType == Learning)
            points += i64(info.Data / tables().rules.Book) * count;
    return points;
}

bool sample::feedSoulArms(Client& client, u32 feeding, const Used& items) {
    constexpr u32 SoulArms = 9;
    if (feeding != SoulArms) return false;
    i64 points = 0;
    for (const auto& used : items)
        if (const i64 worth = pointsOf({used}); worth && takeItem(client, used.first, used.second)) points += worth;
    gain(client, points);
    tell(client, Points);
    return true;
}

// ---- activating

ANSWER(MSG_REQUEST_ACTIVATESOULARMS) {
    const int id = request.arms, mark = markOf(id);
    // Activation costs nothing, but an arm can be activated just once, and a hero who can carry it
    // must be there already.
    const bool isDone = mark && !armsById(client, id) && sample::highestLevel(client.player(), Base_Armoury) &&
                        std::ranges::any_of(client.player()["heroes"],
                                            [mark](const Json::Value& hero) { return canCarry(hero, mark); });
    if (isDone) {
        Json::Value& arms = client.player()["soulArms"][std::to_string(id)];
        arms["level"] = arms["stage"] = 1;
        tell(client, ArmsThemselves, id);
        did(client, "soularms.activated");
    }
    client.send(answerOf<MSG_RESP_ACTIVATE_SOULARMS>(client, id, isDone));
}

ANSWER(MSG_REQUEST_EQUIPSOULARMS) {  // each soul arm has its own hero, and waits for him
    const int id = request.arms;
    // Nothing is stored here: the answer confirms that the arm belongs to the mark in the request.
    const bool isDone = armsById(client, id) && markOf(id) == request.mark;
    client.send(answerOf<MSG_RESP_EQUIP_SOULARMS>(client, id, isDone));
}

// ---- levels, stages and souls

static int highestOpenLevel(const Json::Value& arms) {
    const int level = arms["level"].asInt();
    // With 10 levels to a stage, level 7 can rise to 10. Level 10 gives 10 again until a breach
    // opens the next stage, and then 20.
    return (level / Rules::LevelsOfASoulStage + (level % Rules::LevelsOfASoulStage || arms["open"].asBool())) *
           Rules::LevelsOfASoulStage;
}

static bool raiseLevel(Client& client, Json::Value& arms, int goal, const sample::Used& items) {
    const int level = arms["level"].asInt();
    if (goal <= level || goal > highestOpenLevel(arms) || !tables().levels[u8(goal)]) return false;
    i64 cost = 0;
    // A row's cost is paid for leaving that level: from 3 to 5, the rows of 3 and 4 are added, not
    // that of 5.
    for (const auto& [each, info] : tables().levels)
        if (each >= level && each < goal) cost += info.Cost;
    std::vector<Goods> given;
    for (const auto& [item, count] : items)
        if (count) given.push_back({GoodsKind::Item, item, count});
    Json::Value& held = purse(client)["points"];
    // The points are checked before take, because take already uses up the books.
    if (held.asInt() + pointsOf(items) < cost || !take(client, given)) return false;
    // Books pay first and the purse covers the rest: at a cost of 100 and books worth 70, it loses
    // 30. pointsOf reads the list, not the stock, so it gives the same after the books are gone.
    held = int(held.asInt() - std::max<i64>(cost - pointsOf(items), 0));  // points beyond the cost are lost
    arms["level"] = goal;
    // Past the boundary the stage stays open by its level alone. Clearing this makes the next
    // boundary ask for a breach of its own.
    arms["open"] = false;
    return true;
}

static bool breakThrough(Client& client, Json::Value& arms) {
    // Breaches belong to certain levels; at others there is no row and the request fails. One that
    // is open already can't be paid for twice.
    const SoulArmsBreach* breach = First(tables().breaches, &SoulArmsBreach::level, arms["level"].asInt());
    if (arms["open"].asBool() || !breach || !take(client, {sample::goods(breach->cost)})) return false;
    arms["open"] = true;
    return true;
}

static bool raiseSoul(Client& client, Json::Value& arms, int goal) {
    const std::vector<SoulArmsSoulInfo>& souls = tables().souls;
    // A soul can't pass the arm's level or the end of the table, whatever goal the client names.
    const int before = arms["soul"].asInt(), highest = std::min({goal, arms["level"].asInt(), int(souls.size())});
    // Soul 0 can't rise, since advancing the arm is what brings the first. Each step is paid from
    // the row of the present soul, and if goods run out halfway, the steps already paid for remain
    // and count as success.
    int soul = before;
    while (soul && soul < highest && take(client, sample::goods(souls[size_t(soul) - 1].Upgrade))) ++soul;
    arms["soul"] = soul;
    return soul != before;
}

ANSWER(MSG_REQUEST_UPGRADE_SOULARMS) {
    enum E_Upgrade : u8 { Level, Breach, Soul };
    const int id = request.arms, goal = request.level;
    const auto kind = E_Upgrade(request.kind);
    const bool isQuick = request.automatic;
    const sample::Used items = sample::usedIn(request.items());
    Json::Value* arms = armsById(client, id);
    // Uses arms unchecked, so it may be called just behind the test for arms below. Without
    // automatic the client's level is ignored and the arm goes up by one.
    const auto next = [&](const char* what) { return isQuick ? goal : (*arms)[what].asInt() + 1; };
    const bool isDone = arms && (kind == Level    ? raiseLevel(client, *arms, next("level"), items)
                                 : kind == Breach ? breakThrough(client, *arms)
                                 : kind == Soul   ? raiseSoul(client, *arms, next("soul"))
                                                  : false);
    if (isDone) tell(client, ArmsThemselves, id);
    Filled answer = answerOf<MSG_RESP_UPGRADE_SOULARMS>(client, id, isDone);
    answer->kind = kind;
    client.send(answer);
}

// The second stage takes heroes of the same name who are asleep, their cards, or items in their place.
ANSWER(MSG_REQUEST_ADVANCE_SOULARMS) {
    const int id = request.arms, forItems = request.heroesForItems, cards = request.cards;
    const int card = request.card, mark = markOf(id);
    Json::Value* arms = armsById(client, id);
    std::set<int> heroes;
    for (size_t i = 0; i < std::min<size_t>(request.heroCount, request.heroes.size()); ++i) {
        const Json::Value* hero = sample::findHero(client, request.heroes[i]);
        const auto& info = as<T_HeroInfo>(hero ? sample::infoOfHero(*hero) : nullptr);
        // The set counts a hero once even if the request names him twice, so he can't stand for
        // two.
        if (hero && info.Mark == mark && !info.Awake && sample::canGiveUp(client, *hero))
            heroes.insert((*hero)["id"].asInt());
    }
    const SoulArmsBaseInfo* info = tables().arms[u16(id)];
    const bool areHis =
        !cards || as<T_HeroInfo>(sample::findRow(sample::table("Hero"), sample::heroOfCard(card))).Mark == mark;
    // Heroes, cards and substitutes together must come to exactly Num: for 5, say, 2 heroes, 1
    // card and 2 substitutes.
    bool isDone = arms && info && (*arms)["stage"].asInt() == 1 && (*arms)["level"].asInt() == info->AdvanceLV &&
                  areHis && int(heroes.size()) + cards + forItems == info->Num;
    if (isDone) {
        std::vector<Goods> costs = sample::goods(info->BaseItem);
        if (forItems) costs.push_back({GoodsKind::Item, info->ItemNeed.id, info->ItemNeed.count * forItems});
        if (cards) costs.push_back({GoodsKind::Item, card, cards});
        // All goods are taken in one call before any hero is removed, so a failed payment costs no
        // hero.
        isDone = take(client, costs);
    }
    Filled<MSG_RESP_ADVANCE_SOULARMS> answer;
    if (isDone) {
        for (int hero : heroes) {
            sample::removeHero(client, hero);
            answer->consumed(u32(hero));
        }
        (*arms)["stage"] = 2;
        (*arms)["open"] = true;
        (*arms)["soul"] = 1;
        (*arms)["skill"] = drawSkill(false);
        // The attributes must be in the list before tierOf below counts them. open was set along
        // with the stage, so an arm at a boundary can rise further without a breach.
        for (int i = 0; i < info->AttributeNum; ++i) (*arms)["refined"].append(drawAttribute());
        (*arms)["tier"] = tierOf(*arms);
        tell(client, ArmsThemselves, id);
    }
    if (arms) answer->arms = armsEntry(id, *arms);
    answer->result = !isDone;
    client.send(answer);
}

// ---- refining

static void answerRefining(Client& client, int id, bool isDone) {
    Json::Value* arms = armsById(client, id);
    // The former tier is read before the new one is stored, because the client gets both. Callers
    // have to change the lists first, and may pass isDone just for an arm that exists.
    const int before = arms ? (*arms)["tier"].asInt() : 0;
    if (isDone) (*arms)["tier"] = tierOf(*arms);
    if (isDone) tell(client, ArmsThemselves, id);
    Filled answer = answerOf<MSG_RESP_SOULARMS_REFRESH_ATTRIBUTE>(client, id, isDone);
    answer->formerTier = u8(before);
    client.send(answer);
}

ANSWER(MSG_REQUEST_SOULARMSREFRESHATTRIBUTE) {
    enum E_Refresh : u8 { ByMerit, ByCredit, Top, TopByItem };
    constexpr int Lens = 2254;
    const int id = request.arms;
    const auto kind = E_Refresh(request.kind);
    Json::Value* arms = armsById(client, id);
    if (!arms || (*arms)["stage"].asInt() < 2) return answerRefining(client, id, false);
    // Both ways below Top refine the first list, the other two the top list. The reference leads
    // into the record, so the draws below are stored directly.
    Json::Value& drawn = (*arms)[kind < Top ? "refined" : "top"];
    // Locks exist just for the refined list. Places outside it are ignored, and one named twice is
    // paid for once.
    std::set<Json::ArrayIndex> locked;
    for (u8 place : request.locked())
        if (kind < Top && place < drawn.size()) locked.insert(place);
    const int locks = tables().priceOfLocks(locked.size()), credit = amount(client, Credit);
    const int forAll = kind == ByCredit ? tables().refining.CashRefresh : tables().refining.HighRankingRefresh;
    // The privilege applies to the sum of draw and locks. By merit the locks are paid apart, at
    // their full price.
    const int price = cheaper(client, Privilege_RefiningPrice, forAll + locks);
    // If everything is locked or the list is empty, there is nothing to draw and nothing is paid.
    // By merit there are two payments, so the credit for the locks is checked before the first:
    // merit isn't spent when the locks can't be afforded.
    const bool isPaid = locked.size() >= drawn.size() ? false
                        : kind == ByMerit ? credit >= locks && payMerit(client, tables().refining.FeatsRefresh) &&
                                                pay(client, Credit, locks, false)
                        : kind == TopByItem ? sample::takeItem(client, Lens, 1)
                                            : pay(client, Credit, price, false);
    if (isPaid)
        for (Json::ArrayIndex i = 0; i < drawn.size(); ++i)
            if (!locked.contains(i)) drawn[i] = drawAttribute();
    answerRefining(client, id, isPaid);
}

ANSWER(MSG_REQUEST_SOULARMSACTIVETOPATTRIBUTE) {
    const int id = request.arms;
    Json::Value* arms = armsById(client, id);
    // Adds one place at a time up to Max. The payment stands last, so a full list costs nothing.
    const bool isDone = arms && (*arms)["stage"].asInt() == 2 && int((*arms)["top"].size()) < tables().refining.Max &&
                        payMerit(client, tables().refining.OpenPrice);
    if (isDone) (*arms)["top"].append(drawAttribute());
    answerRefining(client, id, isDone);
}

// ---- skills

static void offer(Client& client, int skill) {
    // A drawn skill is just an offer until the player keeps it, and each new draw replaces the one
    // before.
    client.player()["drawnArmsSkill"] = skill;
    tell(client, Counters);
}

enum E_SkillDeed : u8 { Draw, Keep };

static void answerSkill(Client& client, int id, bool isDone, u8 kind) {
    Filled answer = answerOf<MSG_RESP_SOULARMS_RESET_SKILL>(client, id, isDone);
    answer->kind = kind;
    client.send(answer);
}

ANSWER(MSG_REQUEST_SOULARMSRESETSKILL) {
    const int id = request.arms;
    const u8 kind = request.reset;
    Json::Value* arms = armsById(client, id);
    Json::Value& drawn = client.player()["drawnArmsSkill"];
    bool isDone = arms && (*arms)["stage"].asInt() == 2;
    // The assignment is intended: isDone becomes the outcome of the payment, so the answer reports
    // a draw that couldn't be paid for as failed.
    if (isDone && kind == Draw && (isDone = pay(client, Credit, tables().drawing.Cash, false))) {
        change(client, Reputation, tables().drawing.Num);
        offer(client, drawSkill(false));
    }
    // The offer isn't bound to an arm: any one in its second stage can take it. The exchange
    // clears it, so it can be kept once, and 0 means that there is none.
    if (isDone && kind == Keep && (isDone = drawn.asInt())) {
        (*arms)["skill"] = std::exchange(drawn, 0);
        tell(client, ArmsThemselves, id);
    }
    answerSkill(client, id, isDone, kind);
}

static bool drawFor(Client& client, int skill) {
    offer(client, skill);
    // The item isn't used on a certain arm, so the answer goes out with id 0 and carries an empty
    // one.
    answerSkill(client, 0, true, Draw);
    return true;
}
// One at a time, since a second draw would replace the first. Data other than 0 limits the draw to
// the rare skills.
USE(72) { return count == 1 && drawFor(client, drawSkill(as<T_ItemInfo>(item).Data)); }
USE(73) { return count == 1 && drawFor(client, as<T_ItemInfo>(item).Data); }

// Several draws in one go, until a skill comes that the player wishes for.
ANSWER(MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP) {
    constexpr u8 TooLittle = 3;
    const int id = request.arms, item = request.item, count = request.count;
    const bool byItem = request.byItem;
    std::set<int> wanted;
    for (int wished : request.skills()) wanted.insert(wished);
    const auto& info = as<T_ItemInfo>(byItem ? sample::infoOfItem(item) : nullptr);
    const i64 price = tables().drawing.Cash;
    // The player must be able to afford all the draws he asks for, although just those that take
    // place are paid for afterwards.
    const bool canPay = byItem ? info.ItemType == 72 && sample::countOfItem(client, item) >= count
                               : amount(client, Credit) >= price * count;
    Json::Value* arms = armsById(client, id);
    Filled<MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP> answer({.byItem = byItem});
    answer->asked = u16(count);
    if (arms) answer->arms = armsEntry(id, *arms);
    if (!arms || !canPay || count < 1) {
        answer->result = TooLittle;
        return client.send(answer);
    }
    // Draws until a wanted skill comes or the count is reached. If 10 are asked for and the fourth
    // brings one, done is 4. Without a wish all take place, and the last skill is the one offered.
    int done = 0, skill = 0;
    while (done < count && !wanted.contains(skill)) skill = drawSkill(info.Data), ++done;
    // The payment follows the draws because their number sets the price. canPay has covered the
    // full count, so fewer are covered too.
    byItem ? void(takeItem(client, item, done)) : void(pay(client, Credit, int(price) * done, false));
    // Reputation comes with draws for credit, as with a single one, but not with draws for items.
    if (!byItem) change(client, Reputation, tables().drawing.Num * done);
    offer(client, skill);
    answer->skill = u16(skill);
    answer->done = u16(done);
    client.send(answer);
}
