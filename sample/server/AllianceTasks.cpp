// Alliance technology: tasks, and the skills that their points buy. Players keep their own skills wherever they go:
// player()["learning"] is {points, skills: {id: level}}. Points for the alliance's skills stand in the member's entry.
#include <random>

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/ConsortiaServices.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceSkills.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Equipment.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Server;

namespace {

constexpr i64 Day = 86400, Week = 7 * Day;
constexpr const char* LetterTitle = "Alliance Learning";
enum E_TaskGroup { Tasks = 2, Boxes, Personal, Weekly };
enum E_TechGroup { OwnSkills = 1, SharedSkills };
enum E_Points { SharedPoints = 163, OwnPoints = 164, TaskPoints = 165 };

Row group(const char* table, int type) { return sample::findRow(sample::table(table), type, "TypeID"); }

// Tasks are grouped by level, but a request names only the order, so the levels are searched in
// turn. An order has to be unique across them, because the first match wins.
Row taskOf(int order) {
    for (Row level : group("GuildTask", Tasks))
        if (Row task = sample::findRow(level, order, "TaskOrder")) return task;
    return nullptr;
}

// Gathers the orders that `offered` lacks and picks one of them. The table must hold more tasks
// than are on offer, since an empty list would make the modulo divide by zero.
int draw(const Json::Value& offered) {  // a task that isn't on offer yet
    std::mt19937& dice = sample::dice();
    std::vector<int> orders;
    for (Row level : group("GuildTask", Tasks))
        for (Row task : level)
            if (const int order = task->IntAttribute("TaskOrder");
                std::find(offered.begin(), offered.end(), order) == offered.end())
                orders.push_back(order);
    return orders[dice() % orders.size()];
}

// ---- deeds count for a task only in its time

Json::Value& counts(Json::Value& kept, i64 period, i64 now) {
    // Time is cut into numbered periods: with Day as the period, now = 200000 gives 2, which lasts
    // until 259199. Counts with another number, or with none, are wiped at the first look, so no
    // job has to reset them at midnight.
    if (kept["period"].asInt64() != now / period) {
        kept = Json::Value(Json::objectValue);
        kept["period"] = Json::Int64(now / period);
    }
    return kept;
}
// `keeper` is either an alliance or a member: both keep their week under the same key, the
// alliance with the total and the member with his share and the tiers he was paid.
Json::Value& weekOf(Server& server, Json::Value& keeper) { return counts(keeper["week"], Week, server.now()); }

void sendUnopened(Server& server, Json::Value& alliance);

Json::Value& todayOf(Server& server, Json::Value& alliance) {
    // The letters have to go out before counts() runs, because it wipes the points that tell which
    // boxes the alliance had reached.
    if (alliance["tasks"]["period"].asInt64() != server.now() / Day) sendUnopened(server, alliance);
    return counts(alliance["tasks"], Day, server.now());
}
// The alliance's day begins first, because it asks what its members have left of the last one.
Json::Value& todayOf(Client& client) {
    // The caller must have made sure that the client is in an alliance; the pointer isn't checked
    // here.
    todayOf(client.server, *sample::allianceOf(client));
    return counts(sample::memberOf(client)["tasks"], Day, client.server.now());
}

// The offers are drawn at the first look of a day, when counts() has left the list empty, and stay
// until one is done or all are refreshed. Each draw sees those before it, so the four differ.
Json::Value& offersOf(Client& client) {
    constexpr Json::ArrayIndex Offers = 4;
    Json::Value& offered = todayOf(client)["offered"];
    while (offered.size() < Offers) offered.append(draw(offered));
    return offered;
}

// Slots without an offer stay 0. A list of more than four would make at() throw.
std::array<u32, 4> tasksEntry(const Json::Value& offered) {
    std::array<u32, 4> tasks{};
    for (Json::ArrayIndex i = 0; i < offered.size(); ++i) tasks.at(i) = offered[i].asUInt();
    return tasks;
}

int limit() { return sample::table("GuildTask")->IntAttribute("PersonTaskLimit"); }

// ---- skills

std::vector<int> numbers(const char* attribute) {
    return sample::numbersOf(sample::table("GuildTechnology"), attribute);
}
int ownPrice(int level) { return Prices::OfSkillGrowth(numbers("Consume1"), level, false); }
int neededExp(int level) { return Prices::OfSkillGrowth(numbers("Consume2"), level, true); }

int highestLevel() { return sample::table("GuildTechnology")->IntAttribute("SkillLevelLimit"); }
int pointsAtOnce() { return sample::table("GuildTechnology")->IntAttribute("GuildSkillPerConsume"); }

// Adds one portion of experience and raises the level at most once; the rest is carried over. With
// 90 there, 30 added and 100 needed, the level rises and 20 remain. Callers check the highest
// level first, as nothing here does.
void practise(Json::Value& shared) {
    sample::addTo(shared["exp"], pointsAtOnce());
    const int needed = neededExp(shared["level"].asInt());
    if (shared["exp"].asInt() < needed) return;
    sample::addTo(shared["exp"], -needed);
    sample::addTo(shared["level"]);
}

// ---- rewards for the alliance's work of today and of this week

// What is in the boxes that the alliance has reached and the player hasn't opened; `last`: the highest of them.
std::vector<Goods> unopened(const Json::Value& alliancesDay, const Json::Value& ownDay, int& last) {
    const int points = alliancesDay["points"].asInt(), opened = ownDay["boxes"].asInt();
    std::vector<Goods> all;
    int box = 0;
    for (Row row : group("GuildTask", Boxes)) {
        // The rows must stand in rising order of points: the first one out of reach ends the
        // search.
        if (points < row->IntAttribute("Numbers1")) break;
        // Boxes are numbered from 1 by their row, and `opened` is the highest number opened so
        // far. With 2 opened and points for four, boxes 3 and 4 are collected and `last` becomes
        // 4. If nothing is collected, `last` stays as it was, so callers start it at 0.
        if (++box <= opened) continue;
        std::ranges::copy(sample::goods(row->Attribute("Reward1")), std::back_inserter(all));
        last = box;
    }
    return all;
}

// For those who have worked on the day that is over.
void sendUnopened(Server& server, Json::Value& alliance) {
    // Read directly and not through todayOf(), which would see the old period and call this
    // function again without end.
    const Json::Value& day = alliance["tasks"];
    for (const std::string& user : alliance["members"].getMemberNames()) {
        const Json::Value& own = alliance["members"][user]["tasks"];
        // Both periods must match, or the member's counts belong to some other day than the
        // alliance's points. Whoever looked at the tasks but finished none gets no letter.
        if (!sample::isPlayed(server, user) || own["period"] != day["period"] || !own["done"].asInt()) continue;
        int last = 0;
        sample::Heaps left;
        left += unopened(day, own, last);
        server.with(user, [&](Client& client) { sendLeft(client, LetterTitle, left); });
    }
}

void payWeek(Client& client, Json::Value& alliance) {
    const int total = weekOf(client.server, alliance)["done"].asInt();
    // The mark lies in the member's week and is wiped along with it, so a new week starts again
    // from the first tier.
    Json::Value& paid = weekOf(client.server, alliance["members"][client.user])["paid"];
    int tier = 0;
    for (Row row : group("GuildTask", Weekly)) {
        // `tier` grows only for rows that are reached, because || stops at its first true side.
        // With three tiers reached and 1 paid, the first row is skipped, the other two are awarded
        // and `paid` ends at 3. That makes it possible to call this at any time without paying
        // twice.
        if (total < row->IntAttribute("Numbers3") || ++tier <= paid.asInt()) continue;
        paid = tier;
        award(client, sample::goods(row->Attribute("Reward3")));
    }
}

// Also those who are away: the week may end before they come.
void payMembers(Server& server, Json::Value& alliance) {
    for (const std::string& user : alliance["members"].getMemberNames())
        if (sample::isPlayed(server, user)) server.with(user, [&](Client& client) { payWeek(client, alliance); });
}

// Books a task whose goods hand() has already taken. Nothing is refused here, so all checks belong
// before the call.
void finish(Client& client, Json::Value& alliance, Row task) {
    Json::Value &member = sample::memberOf(client), &today = todayOf(client);
    for (const Goods& reward : sample::goods(task->Attribute("Reward"))) {
        // The three kinds of points go to different places: TaskPoints to the alliance's day,
        // where they open boxes, SharedPoints to the member's entry, to be donated to shared
        // skills, and OwnPoints to the player, for his own. Rewards of another kind are passed
        // over.
        if (reward.kind == TaskPoints) sample::addTo(todayOf(client.server, alliance)["points"], reward.amount);
        if (reward.kind == SharedPoints) sample::addTo(member["points"], reward.amount);
        if (reward.kind == OwnPoints) sample::addTo(client.player()["learning"]["points"], reward.amount);
    }
    did(client, "alliance.helped");
    sample::addTo(today["done"]);
    sample::addTo(weekOf(client.server, member)["done"]);
    sample::addTo(weekOf(client.server, alliance)["done"]);
    // The lookup wants the exact number of tasks done, so it must follow the increase above. If a
    // tier stands at 5, the fifth task pays it and the sixth doesn't find it again.
    if (Row tier = sample::findRow(group("GuildTask", Personal), today["done"].asInt(), "Numbers2"))
        award(client, sample::goods(tier->Attribute("BoxReward2")));
    // Shared skill 1 pays the player who did the task, skill 2 the alliance's own store. Below the
    // first step of a skill the bonus is 0, and then the player's wealth isn't touched.
    if (const int wealth = sample::skillBonus(alliance, 1, "WealthBonus"))
        change(client, sample::AllianceWealth, wealth);
    sample::addTo(alliance["wealth"], sample::skillBonus(alliance, 2, "WealthBonus"));
}

// Takes what a task asks for. `value` names an item, a rune that is good enough, or a single piece of equipment.
bool hand(Client& client, Row task, int value) {
    enum { Item = 1, Posy, Rune, Equipment };
    int what = 0, count = 0;
    // The text is a pair such as "3,10". What the first number means depends on the type of the
    // task: an item, the lowest level of a rune, or a demand on the equipment. Numbers that can't
    // be read stay 0.
    sscanf(task->Attribute("TaskConsume"), "%d,%d", &what, &count);
    switch (task->IntAttribute("TaskType")) {
        case Item:
            // The item comes from the table, so `value` plays no part here.
            return sample::takeItem(client, what, count);
        case Posy:
        case Rune: {
            // Posy is 2 and Rune is 3, which gives 0 and 1, the values to compare with RunesType.
            const int type = task->IntAttribute("TaskType") - Posy;
            for (Row kind : sample::table("Runes")) {
                // `value` is the id of one level of a rune, so the kind it belongs to has to be
                // found first. A rune of the wrong type is treated as if it weren't there.
                Row level = sample::findRow(kind, value);
                if (!level || kind->IntAttribute("RunesType") != type) continue;
                // The level is compared before anything is taken, so a rune that is too low stays
                // with the player.
                return level->IntAttribute("Lvl") >= what && sample::takeItem(client, value, count);
            }
            return false;
        }
        case Equipment:
            return sample::takePlainEquipment(client, value, what, count);
    }
    return false;
}

}  // namespace

int sample::skillBonus(const Json::Value& alliance, int skill, const char* attribute) {
    const int level = alliance["skills"][std::to_string(skill)]["level"].asInt();
    int value = 0;
    // The pairs are steps in rising order of level, and the last one reached wins. With (1, 5),
    // (10, 8) and (20, 12), level 12 gives 8. A skill that nobody has raised has level 0 and gives
    // 0 here.
    for (const auto& [from, amount] :
         pairsOf(findRow(group("GuildTechnology", SharedSkills), skill, "GuildSkillID"), attribute))
        if (level >= from) value = amount;
    return value;
}

// The player's own skills: in the record of his alliance, and in what his opponents hear.
template <class Record>
static void fillLearned(Record& record, const Json::Value& player) {
    for (Row row : group("GuildTechnology", OwnSkills)) {
        const int id = row->IntAttribute("PersonSkillID");
        const u16 level = u16(player["learning"]["skills"][std::to_string(id)].asUInt());
        // Skills that the player hasn't learned are listed too, with level 0. The count serves as
        // the index of the next slot, so the record must come with a count of 0.
        record.personSkills.at(record.personSkillCount++) = {.id = u16(id), .level = level};
    }
}

void sample::tellLearned(Client& client, const std::string& user) {
    Filled<MSG_RESP_TECHNOLOGY_INFO> told({.owner = std::stoll(user), .asker = std::stoll(client.user)});
    if (allianceOf(client.server, user)) fillLearned(*told, client.server.player(user));
    client.send(told);  // even if it is empty, because the game keeps what it heard last
}

// As in the game, which adds this by itself to heroes whose owner it knows. The skills rest without an alliance.
void sample::addLearned(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero) {
    constexpr struct {
        const char *share, *value, *growth;
    } Skills[] = {{"HP", "HP", "HP_Grow"}, {"AK", "Attack", "Attack_Grow"}};  // in the order of a hero's bonus
    if (!player["alliance"].asInt()) return;
    const Row info = infoOfHero(hero);
    // `id` starts at 1 like the skills of the table and moves on in the last line of the loop,
    // where id - 1 is the place in the bonus: skill 1 goes to 0, skill 2 to 1.
    for (int id = 1; const auto& [share, value, growth] : Skills) {
        const Row skill = findRow(group("GuildTechnology", OwnSkills), id, "PersonSkillID");
        const int level = player["learning"]["skills"][std::to_string(id)].asInt();
        // The hero's value without any bonus: 200 at level 1 with a growth of 20 makes 200 + 20 *
        // 10 = 400 at level 11.
        const int own = number(info, value) + number(info, growth) * (levelOfHero(hero) - 1);
        // The share is in thousandths of a percent for each level of the skill. Level 10 with a
        // share of 500 makes 5 percent, which adds 20 to a value of 400; fractions are dropped.
        bonus[size_t(id++) - 1] += u32(own * (level * number(skill, share) / 1000 / 100.0));
    }
}

ALLIANCE(tasks) {
    constexpr u8 Open = 1;
    // todayOf() may begin a new day, so it comes before the fields below are read, or they would
    // show yesterday's counts.
    Json::Value &member = sample::memberOf(client), &today = todayOf(client);
    const Json::Value& learning = client.player()["learning"];
    ConsortiaTechInfo& tech = record.tech;
    tech.boxReady = Open;
    tech.boxTaken = u8(today["boxes"].asUInt());
    tech.tasksToday = u8(today["done"].asUInt());
    tech.published = i16(alliance["published"].asInt());
    tech.personPoints = learning["points"].asUInt();
    tech.points = member["points"].asUInt();
    tech.taskPoints = todayOf(client.server, alliance)["points"].asUInt();
    // Seconds until the counts are wiped: now = 200000 is 27200 into its day, which leaves 59200.
    // At midnight itself it is a whole day, not 0.
    tech.refreshTime = u32(Day - client.server.now() % Day);
    tech.tasks = tasksEntry(offersOf(client));
    fillLearned(tech, client.player());
    for (Row row : group("GuildTechnology", SharedSkills)) {
        const int id = row->IntAttribute("GuildSkillID");
        const Json::Value& skill = alliance["skills"][std::to_string(id)];
        tech.skills.at(tech.skillCount++) = {
            .id = u16(id), .level = u16(skill["level"].asUInt()), .value = skill["exp"].asUInt()};
    }
}

ENTER(alliance_tasks) {
    if (Json::Value* alliance = sample::allianceOf(client)) payWeek(client, *alliance);
}

HOURLY(tasks) {
    std::mt19937 dice = sample::diceOf(alliance, 2);
    for (const auto& [user, member] : sample::folk(server, alliance)) {
        // One in six of them does a task in this hour, worth 10, 20 or 30 points for the
        // alliance's day.
        if (dice() % 6) continue;
        sample::addTo(todayOf(server, alliance)["points"], 10 * int(1 + dice() % 3));
        sample::addTo(weekOf(server, alliance)["done"]);
        // The member's own count is needed as well, because the ranking of the week reads it.
        sample::addTo(weekOf(server, *member)["done"]);
        Json::Value& skill = alliance["skills"][std::to_string(1 + dice() % 3)];
        // practise() doesn't know the limit, so a skill at its highest level is left alone and the
        // effort is lost.
        if (skill["level"].asInt() < highestLevel()) practise(skill);
    }
    // Comes after the loop, when the total of the week is complete, so tiers that were reached
    // just now are paid in the same hour.
    payMembers(server, alliance);
}

// ---- handing in

OPERATION(25) {
    enum : u8 { Done = 0, Closed = 1, EnoughForToday = 3, TooFew = 4 };
    const int order = numbers[0], value = numbers[1];
    Json::Value* alliance = sample::allianceOf(client);
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_TECHNOLOGY_TASK>({.result = result})); };
    if (!alliance) return answer(Closed);
    // This also begins a new day if one is due, so the limit below is compared with today's count.
    Json::Value& offered = offersOf(client);
    const auto place = std::find(offered.begin(), offered.end(), order);
    Row task = taskOf(order);
    if (todayOf(client)["done"].asInt() >= limit()) return answer(EnoughForToday);
    // hand() must stand last, since it takes the goods: a task that isn't on offer or doesn't
    // exist ends the check before that. The new task is drawn while the old one is still in the
    // list, so the same one can't come back at once.
    if (place == offered.end() || !task || !hand(client, task, value)) return answer(TooFew);
    *place = draw(offered);
    finish(client, *alliance, task);
    Filled<MSG_RESP_TECHNOLOGY_TASK> told(
        {.tasksToday = u8(todayOf(client)["done"].asInt()), .kind = u8(task->IntAttribute("TaskType"))});
    told->equipment = u32(value);
    told->tasks = tasksEntry(offered);
    told->taskPoints = todayOf(client.server, *alliance)["points"].asUInt();
    told->personPoints = client.player()["learning"]["points"].asUInt();
    told->points = sample::memberOf(client)["points"].asUInt();
    client.send(told);
    sample::announce(client, sample::News_Technology);
    // One task may bring the whole alliance to a weekly tier, so all members are paid and not just
    // the one who did it.
    payMembers(client.server, *alliance);
}

OPERATION(27) {
    enum : u32 { Done = 0, Closed = 1, TooDear = 2 };
    const auto refuse = [&](u32 why) { client.send(Filled<MSG_RESP_TECHNOLOGY_REFRESH_TASK>({.result = why})); };
    if (!sample::allianceOf(client)) return refuse(Closed);
    // Paying comes after the check for an alliance and before the draw, so nobody pays without
    // getting new tasks, or gets them without paying.
    if (!pay(client, sample::Credit, sample::table("GuildTask")->IntAttribute("RefreshPrice"), false))
        return refuse(TooDear);
    Json::Value &offered = offersOf(client), fresh(Json::arrayValue);
    // Each draw is compared with the fresh list alone: the new tasks differ from each other, but
    // one of the old offers may turn up again.
    for (Json::ArrayIndex i = 0; i < offered.size(); ++i) fresh.append(draw(fresh));
    offered = fresh;
    Filled<MSG_RESP_TECHNOLOGY_REFRESH_TASK> answer;
    answer->tasks = tasksEntry(offered);
    client.send(answer);
}

// Opens every box that the alliance has reached and the player hasn't opened.
OPERATION(26) {
    enum : u16 { Done = 0, Closed = 1, Nothing = 2, NoRoom = 3 };
    const auto refuse = [&](u16 why) { client.send(Filled<MSG_RESP_TECHNOLOGY_REWARD>({.result = why})); };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return refuse(Closed);
    int last = 0;
    const std::vector<Goods> rewards = unopened(todayOf(client.server, *alliance), todayOf(client), last);
    if (rewards.empty()) return refuse(Nothing);
    // The boxes are opened all together or not at all, because a single number marks them.
    if (!hasRoom(client, rewards)) return refuse(NoRoom);
    sample::give(client, rewards);
    // From now on unopened() skips everything up to this box, also when it looks for what to send
    // at the end of the day.
    todayOf(client)["boxes"] = last;
    Filled<MSG_RESP_TECHNOLOGY_REWARD> answer({.boxTaken = u8(last)});
    for (const Goods& reward : rewards) answer->rewards(reward);
    answer->taskPoints = todayOf(client.server, *alliance)["points"].asUInt();
    client.send(answer);
}

LEFTOVERS(allianceTasks, LetterTitle) {
    int last = 0;
    left += unopened(todayOf(client.server, *sample::allianceOf(client)), todayOf(client), last);
    // Without the condition, a player who had opened two boxes and had nothing left would fall
    // back to 0, and could open them again.
    if (last) todayOf(client)["boxes"] = last;
}

// ---- learning

enum E_Learning : u8 { Learning_Done = 0, Learning_TooFew = 2, Learning_NotNow = 3, Learning_Highest = 4 };

// An own skill is a plain number, its level, and a purchase raises it by a whole level. Nothing
// changes unless both checks pass.
static E_Learning growOwn(Json::Value& skill, Json::Value& points) {
    const int price = ownPrice(skill.asInt());
    if (skill.asInt() >= highestLevel()) return Learning_Highest;
    if (points.asInt() < price) return Learning_TooFew;
    sample::addTo(points, -price);
    sample::addTo(skill);
    return Learning_Done;
}

// A shared skill is an object with level and experience. A donation costs a fixed number of points
// whatever the level, and may or may not complete one.
static E_Learning growShared(Json::Value& skill, Json::Value& points) {
    const int amount = pointsAtOnce();
    if (skill["level"].asInt() >= highestLevel()) return Learning_Highest;
    if (points.asInt() < amount) return Learning_TooFew;
    sample::addTo(points, -amount);
    practise(skill);
    return Learning_Done;
}

OPERATION(24) {
    enum E_Request : u32 { BuyLevel, Donate, Publish };
    const u32 kind = u32(numbers[0]);
    const std::string id = std::to_string(numbers[1]);
    const auto refuse = [&](E_Learning why) {
        client.send(Filled<MSG_RESP_UPGRADE_TECHNOLOGY_SKILL>({.result = why, .kind = u8(kind)}));
    };
    Json::Value* alliance = sample::allianceOf(client);
    const Row skill = kind == BuyLevel
                          ? sample::findRow(group("GuildTechnology", OwnSkills), std::stoi(id), "PersonSkillID")
                          : sample::findRow(group("GuildTechnology", SharedSkills), std::stoi(id), "GuildSkillID");
    // Skill 0 isn't looked for in the table's terms: with Publish it means that no skill is
    // recommended any longer, so the missing row is no reason to refuse.
    const bool withdraws = kind == Publish && id == "0";
    if (!alliance || (!skill && !withdraws)) return refuse(Learning_NotNow);
    Json::Value &member = sample::memberOf(client), &learning = client.player()["learning"];
    int level = 0, exp = 0;
    if (kind == BuyLevel) {
        Json::Value& own = learning["skills"][id];
        // Learning_Done is 0, so the condition holds for refusals alone.
        if (const E_Learning why = growOwn(own, learning["points"])) return refuse(why);
        level = own.asInt();
    } else if (kind == Donate) {
        Json::Value& shared = (*alliance)["skills"][id];
        if (const E_Learning why = growShared(shared, member["points"])) return refuse(why);
        level = shared["level"].asInt();
        exp = shared["exp"].asInt();
    } else if (sample::leads(client)) {
        (*alliance)["published"] = std::stoi(id);
    } else {
        return refuse(Learning_NotNow);
    }
    // `result` isn't set and stays at its default; level and value are 0 after a publication, and
    // value is 0 after buying a level too.
    Filled<MSG_RESP_UPGRADE_TECHNOLOGY_SKILL> answer(
        {.kind = u8(kind), .published = i16((*alliance)["published"].asInt())});
    answer->personPoints = learning["points"].asUInt();
    answer->points = member["points"].asUInt();
    answer->skill = u16(std::stoi(id));
    answer->level = u16(level);
    answer->value = u32(exp);
    client.send(answer);
    // A level of his own concerns the player alone; the other requests change what the whole
    // alliance sees.
    if (kind != BuyLevel) sample::announce(client, sample::News_Technology);
}

// Ranks of the members by this week's tasks, and how many the whole alliance did.
static u32 weekTotal(Client& client) {
    Json::Value* alliance = sample::allianceOf(client);
    return alliance ? weekOf(client.server, *alliance)["done"].asUInt() : 0;
}
// The variable exists for its initialiser, which enters weekTotal() in the list at the start of
// the program. The number must be the same as that of the ranking below.
static const bool s_tellsTotal = sample::enlist(sample::rankingTotals(), 30, weekTotal);

RANKING(30) {
    std::vector<sample::Ranked> all;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return all;
    for (const std::string& user : (*alliance)["members"].getMemberNames()) {
        // Not const, because weekOf() may have to wipe an old week first; such a member then ranks
        // with 0.
        Json::Value& member = (*alliance)["members"][user];
        all.push_back({.name = member["name"].asString(),
                       .secondName = "",
                       .user = std::stoll(user),
                       .secondValue = weekOf(client.server, member)["done"].asInt(),
                       .head = headOf(client.server, user)});
    }
    // Members with equal counts keep the order of their ids, so their places don't change from one
    // request to the next.
    std::ranges::stable_sort(all, std::greater(), &sample::Ranked::secondValue);
    return all;
}
