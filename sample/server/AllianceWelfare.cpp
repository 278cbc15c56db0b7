// What an alliance gives its members for being active: a chest for all whenever they have done enough together, three
// boxes a day for each, and a salary by post that yesterday's work raises.
// alliance["welfare"] is {activity, level, last, chests: [{id, level, made}]}, a member's {day, activity, yesterday,
// deeds: {deed: times}, taken: [boxes], chest: when the last opened one was made, paid: the day}.
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pages.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// In seconds: a chest can be opened for 43200, half a day.
constexpr i64 Day = 86400, ChestKeeps = Day / 2;
// The limit holds for each of the two bonuses of a salary, so together they can at most double it.
constexpr int Boxes = 3, MostBonus = 50;  // percent
enum E_Group { Chests = 2, Sources = 4, OwnChests = 5, Salaries = 6 };
enum E_Box : u8 { Locked, Taken, Ready };

Row group(int type) { return sample::findRow(sample::table("ConsortiaWelfare"), type, "TypeID"); }
Row chestRow(int level) { return sample::findRow(group(Chests), level, "ChestsID"); }

// Sets the level to 1 if it is missing or no longer in the table. Others look up the row of this
// level and use it without a check, so they should get the welfare from here first.
Json::Value& ofAll(Json::Value& alliance) {
    Json::Value& welfare = alliance["welfare"];
    if (!chestRow(welfare["level"].asInt())) welfare["level"] = 1;
    return welfare;
}

Json::Value& ofMember(Server& server, Json::Value& member) {
    Json::Value& welfare = member["welfare"];
    // Has to be asked before hasNewDay(), which moves the day on.
    const bool isYesterdays = welfare["day"] == dayOf(server) - 1;
    if (!hasNewDay(server, welfare)) return welfare;
    // Work counts for a salary only on the very next day: whoever stays away for a whole day in
    // between gets 0 for yesterday. The value must be copied before the next line clears it. Marks
    // such as `paid`, `chest` and `told` are kept, because they hold times or days themselves.
    welfare["yesterday"] = isYesterdays ? welfare["activity"].asInt() : 0;
    welfare["activity"] = 0;
    welfare["deeds"] = Json::Value(Json::objectValue);
    welfare["taken"] = Json::Value(Json::arrayValue);
    return welfare;
}
// Only looks and begins no new day. ofMember() would do so for a member who hasn't come yet, and
// own() would then no longer find what his last day had left.
int activityToday(const Server& server, const Json::Value& member) {
    const Json::Value& welfare = member["welfare"];
    return welfare["day"] == dayOf(server) ? welfare["activity"].asInt() : 0;
}

void takeLeft(Client& client, Json::Value& welfare, sample::Heaps& left);

// What the player has left of his last day comes by letter.
Json::Value& own(Client& client) {
    Json::Value &member = sample::memberOf(client), &welfare = member["welfare"];
    // A member without any welfare yet has nothing to be sent. For the others this must happen
    // before ofMember() clears the boxes and the activity. takeLeft() gets the old welfare as it
    // stands, since asking own() for it would lead back here.
    if (welfare.isObject() && welfare["day"] != dayOf(client.server)) {
        sample::Heaps left;
        takeLeft(client, welfare, left);
        sendLeft(client, (*sample::allianceOf(client))["name"].asString(), left);
    }
    return ofMember(client.server, member);
}

// Progress towards the next chest: 30 of 120 gives 25. The level must have a row, which ofAll()
// sees to.
int percentOf(const Json::Value& welfare) {
    return std::min(
        welfare["activity"].asInt() * 100 / chestRow(welfare["level"].asInt())->IntAttribute("RequiredActivity"), 100);
}

// ---- the chests for all

GuildChest chestEntry(Server& server, const Json::Value& chest) {
    // Meant for fresh chests: for an expired one the difference would be negative and become a
    // huge unsigned number.
    return {.seconds = u32(chest["made"].asInt64() + ChestKeeps - server.now()),
            .id = u16(chest["id"].asUInt()),
            .level = u16(chest["level"].asUInt())};
}

// Called when the chest's cost has been taken off and the level has moved on, so percent and level
// already describe the next chest, while the entry describes the one just earned.
void tellChest(Server& server, const Json::Value& alliance, const Json::Value& chest) {
    constexpr u8 NewChest = 1;
    const Json::Value& welfare = alliance["welfare"];
    Filled<MSG_RESP_DOMAIN_BROADCAST> news({.activity = u16(welfare["activity"].asUInt()), .kind = NewChest});
    news->percent = u8(percentOf(welfare));
    news->level = u8(welfare["level"].asUInt());
    news->chest = chestEntry(server, chest);
    for (Client* member : sample::membersOnline(server, alliance)) member->send(news);
}

bool isFresh(Server& server, const Json::Value& chest) { return chest["made"].asInt64() + ChestKeeps > server.now(); }

void contribute(Server& server, Json::Value& alliance, int points) {
    Json::Value& welfare = ofAll(alliance);
    sample::addTo(welfare["activity"], points);
    // A loop, because one contribution can fill several chests. If level 1 needs 100 and level 2
    // needs 150, an activity of 290 earns both and leaves 40.
    for (;;) {
        const int level = welfare["level"].asInt(), needed = chestRow(level)->IntAttribute("RequiredActivity");
        if (welfare["activity"].asInt() < needed) return;
        welfare["activity"] = welfare["activity"].asInt() - needed;
        // After the highest level of the table it starts again at 1.
        welfare["level"] = chestRow(level + 1) ? level + 1 : 1;
        // Ids run from 1 to 65535 and then return to 1, so they fit the u16 of the record and 0
        // isn't used.
        welfare["last"] = welfare["last"].asInt() % UINT16_MAX + 1;
        Json::Value chest;
        chest["id"] = welfare["last"];
        chest["level"] = level;
        chest["made"] = Json::Int64(server.now());
        // Chests are appended as they are earned, so the oldest stand in front and it is enough to
        // look there. Expired ones are cleared only when a new one comes; until then readers must
        // ask isFresh() themselves.
        Json::Value &chests = welfare["chests"], old;
        while (!chests.empty() && !isFresh(server, chests[0])) chests.removeIndex(0, &old);
        tellChest(server, alliance, chests.append(chest));
    }
}

// Chests that the player may open: those that were earned since the player joined.
std::vector<Json::Value> chestsFor(Client& client, Json::Value& alliance) {
    std::vector<Json::Value> his;
    for (const Json::Value& chest : ofAll(alliance)["chests"]) {
        const i64 made = chest["made"].asInt64();
        // One time marks everything up to it as opened, so there is no list of opened chests to
        // keep.
        const bool isOpened = made <= own(client)["chest"].asInt64();
        const bool wasThere = made >= sample::memberOf(client)["joined"].asInt64();
        if (isFresh(client.server, chest) && !isOpened && wasThere) his.push_back(chest);
    }
    return his;
}

std::vector<Goods> contents(const std::vector<Json::Value>& chests) {
    std::vector<Goods> all;
    for (const Json::Value& chest : chests)
        for (const auto& [item, count] : sample::pairsOf(chestRow(chest["level"].asInt()), "ItemID"))
            all.push_back({GoodsKind::Item, item, count});
    return all;
}

void tellWelfare(Client& client) {
    Json::Value& alliance = *sample::allianceOf(client);
    const Json::Value& all = ofAll(alliance);
    Filled<MSG_RESP_DOMAIN_GUILDCHEST> answer(
        {.ownActivity = u16(own(client)["activity"].asUInt()), .activity = u16(all["activity"].asUInt())});
    answer->level = u8(all["level"].asUInt());
    answer->percent = u8(percentOf(all));
    for (const Json::Value& chest : chestsFor(client, alliance)) answer->chests(chestEntry(client.server, chest));
    client.send(answer);
}

// ---- the player's own boxes

std::array<u8, Boxes> boxesIn(const Json::Value& welfare) {
    // Works on a given welfare and not on the client, so that takeLeft() can judge a day that is
    // already over.
    std::array<u8, Boxes> states;
    for (int n = 1; n <= Boxes; ++n) {
        const int needed = sample::findRow(group(OwnChests), n, "ChestsID")->IntAttribute("RequiredActivity");
        const bool isTaken = std::ranges::count(welfare["taken"], Json::Value(n));
        // Boxes are numbered from 1, their states from 0. Taken is asked first, because the
        // activity stays high enough after a box was opened.
        states[n - 1] = isTaken ? Taken : welfare["activity"].asInt() >= needed ? Ready : Locked;
    }
    return states;
}
std::array<u8, Boxes> boxes(Client& client) { return boxesIn(own(client)); }

void tellBoxes(Client& client) {
    client.send(Filled<MSG_RESP_WORLDSERVER_DOMAININFO>(
        {.hasChests = !chestsFor(client, *sample::allianceOf(client)).empty(), .boxes = boxes(client)}));
}

// ---- salaries

Row salaryOf(const Json::Value& member) {
    constexpr int Jobs = 2;
    const int post = member["post"].asInt(), donation = member["donation"].asInt();
    int title = 1;
    Row jobs = sample::findRow(sample::table("Corps"), Jobs, "KindID");
    // The last title whose donation is reached wins, so the titles must stand in rising order.
    for (Row job : jobs)
        if (donation >= job->IntAttribute("DonateMoney")) title = job->IntAttribute("ID");
    // A post decides alone; donations matter just for members without one.
    return post ? sample::findRow(group(Salaries), post, "Post") : sample::findRow(group(Salaries), title, "Job");
}

// `amount` already includes both bonuses, which are kept in percent to be shown. `kind` is an
// index into the list in dueSalary().
struct Salary {
    int kind, amount, activityBonus, ownBonus;
};
Salary salary(const Json::Value& alliance, const Json::Value& member, int activity) {
    // Level 4 gives 20 percent and an activity of 70 gives 35, so a base of 1000 becomes 1000 *
    // 155 / 100 = 1550.
    const int shared = std::min(alliance["level"].asInt() * 5, MostBonus), his = std::min(activity / 2, MostBonus);
    Row row = salaryOf(member);
    return {row->IntAttribute("Kind"), row->IntAttribute("Amount") * (100 + shared + his) / 100, shared, his};
}

// A day before he came was another alliance's, which has paid for it.
bool isNewOn(Client& client, const Json::Value& day) {
    // Days are numbered by whole days of the clock. Whoever joined on day 100 is new for that day
    // and is owed a salary from 101 on.
    return sample::memberOf(client)["joined"].asInt64() / Day >= day.asInt64();
}
bool isNew(Client& client) { return isNewOn(client, dayOf(client.server)); }
bool arePaid(Server& server) { return server.now() % Day >= 3600; }  // salaries are reckoned in the first hour of a day
// `paid` holds the number of the day last paid, so it needs no clearing: a new day makes the two
// differ.
bool isOwed(Client& client, const Json::Value& welfare) {
    return !isNewOn(client, welfare["day"]) && welfare["paid"] != welfare["day"];
}
bool isDue(Client& client) { return arePaid(client.server) && isOwed(client, own(client)); }

// Needs the welfare of the day to be paid, whose `yesterday` is the work that counts. The table's
// kind must lie between 0 and 5, the length of the list.
Goods dueSalary(Client& client, const Json::Value& welfare) {
    constexpr std::array<int, 6> Kinds{0, 6, 9, 3, 10, 17};  // kinds of rewards, in the order of the kinds of salaries
    const Salary due = salary(*sample::allianceOf(client), sample::memberOf(client), welfare["yesterday"].asInt());
    return {Kinds[due.kind], 0, due.amount};
}

void takeLeft(Client& client, Json::Value& welfare, sample::Heaps& left) {
    // Asks isOwed() and not isDue(): whether today's first hour has passed doesn't matter for a
    // day that is being closed.
    if (isOwed(client, welfare)) left += dueSalary(client, welfare);
    // Also set if nothing was owed. Together with the boxes marked below, it lets a second call
    // find nothing.
    welfare["paid"] = welfare["day"];
    const std::array<u8, Boxes> states = boxesIn(welfare);
    for (int n = 1; n <= Boxes; ++n) {
        if (states[size_t(n - 1)] != Ready) continue;
        welfare["taken"].append(n);
        left += sample::findRow(group(OwnChests), n, "ChestsID")->Attribute("ItemID");
    }
}

void tellSalary(Client& client) {
    const Json::Value& alliance = *sample::allianceOf(client);
    const Json::Value& member = sample::memberOf(client);
    // What can be collected today rests on yesterday's activity, what tomorrow will bring on
    // today's so far.
    const Salary now = salary(alliance, member, own(client)["yesterday"].asInt());
    const Salary next = salary(alliance, member, own(client)["activity"].asInt());
    Filled<MSG_RESP_GUILD_SALARY_INFO> answer({.wait = u32(Day - client.server.now() % Day)});
    // The amount is 0 once it has been collected or while it isn't due, but kind and bonuses are
    // told all the same.
    answer->amount = isDue(client) ? u32(now.amount) : 0;
    answer->nextAmount = u32(next.amount);
    answer->nextActivityBonus = u16(next.activityBonus);
    answer->nextOwnBonus = u16(next.ownBonus);
    answer->isActive = arePaid(client.server);
    answer->isNew = isNew(client);
    answer->kind = u8(now.kind);
    answer->nextKind = u8(next.kind);
    answer->activityBonus = u16(now.activityBonus);
    answer->ownBonus = u16(now.ownBonus);
    client.send(answer);
}

// Most functions above use the alliance without checking the pointer, so handlers ask this first.
bool isIn(Client& client) { return sample::allianceOf(client); }

}  // namespace

// The day's work goes along to the next alliance. There may be none today, so the boxes that it has earned come now.
LEFTOVERS(welfare, (*sample::allianceOf(client))["name"].asString()) {
    left += contents(chestsFor(client, *sample::allianceOf(client)));
    // own() has already sent what an earlier day had left, so this takes today's salary and boxes,
    // and marks both.
    takeLeft(client, own(client), left);
}

ROLE(welfare) {
    if (isIn(client)) role.dailyActivityReward = boxes(client);
}

ENTER(welfare) {
    if (!isIn(client)) return;
    tellBoxes(client);
    tellSalary(client);
}

// Whoever is there when salaries become due hears of his. What a day has left comes at midnight, so own() is first.
TICK(welfare) {
    if (!isIn(client) || own(client)["told"] == own(client)["day"] || !isDue(client)) return;
    // Keeps the day's number instead of a flag, so the player is told once a day without anything
    // to reset.
    own(client)["told"] = own(client)["day"];
    tellSalary(client);
}

// Every deed of the list counts a few times a day.
HEARS(welfare) {
    for (Row row : group(Sources)) {
        if (deed != row->Attribute("Count") || !isIn(client)) continue;
        Json::Value& times = own(client)["deeds"][deed];
        // Counts just what the day still allows: with 5 times allowed, 4 done and 3 new ones, 1 is
        // added. Once the limit is reached it is 0.
        const int more = std::clamp(row->IntAttribute("Times") - times.asInt(), 0, count);
        if (!more) return;
        sample::addTo(times, more);
        const int points = more * row->IntAttribute("Points");
        sample::addTo(own(client)["activity"], points);
        // The same points count twice, for the member's boxes and for the chest of all. The boxes
        // are told afterwards, since a new chest may have come of it.
        contribute(client.server, *sample::allianceOf(client), points);
        tellBoxes(client);
    }
}

HOURLY(welfare) {
    constexpr int Most = 12;
    std::mt19937 dice = sample::diceOf(alliance, 5);
    for (auto& [user, member] : folk(server, alliance)) {
        // Between 0 and 11 points in an hour.
        const int points = int(dice() % Most);
        // ofMember() and not own(), because there is no client here and nothing to send by letter.
        Json::Value& welfare = ofMember(server, *member);
        sample::addTo(welfare["activity"], points);
        contribute(server, alliance, points);
    }
}

ANSWER(MSG_REQUEST_DOMAINWELFAREINFO) {
    if (isIn(client)) tellWelfare(client);
}

// Opens all chests that wait for the player. Nobody sends packets of gifts here.
ANSWER(MSG_REQUEST_DOMAINGAINWELFARE) {
    enum { Given, NoPacket, NoRoom = 3, NoChest };
    if (!isIn(client)) return;
    const u8 isPacket = request.kind;
    const std::vector<Json::Value> chests = chestsFor(client, *sample::allianceOf(client));
    const std::vector<Goods> rewards = contents(chests);
    // The order of the questions decides the answer: without chests there is nothing to make room
    // for. Room must be there for all chests together.
    const u8 result = isPacket ? NoPacket : chests.empty() ? NoChest : !hasRoom(client, rewards) ? NoRoom : Given;
    if (result == Given) {
        // The chests are in the order in which they were made, so the time of the last one marks
        // all of them as opened.
        own(client)["chest"] = chests.back()["made"];
        sample::give(client, rewards);
    }
    Filled<MSG_RESP_DOMAIN_GAINWELFARE> answer;
    answer->isPacket = isPacket;
    answer->result = result;
    client.send(answer);
}

ANSWER(MSG_REQUEST_DOMAINREDPACKETINFO) {
    constexpr u8 Last = 1;
    client.send(Message(3519, 1024).set<u8>(5, Last));
}
ANSWER(MSG_REQUEST_DOMAINREDPACKETRECORD) { client.send(Filled<MSG_RESP_DOMAIN_REDPACKET_RECORD>()); }

OPERATION(19) {
    enum : u8 { Given, NotYet, NoRoom = 3 };
    const int number = numbers[0];
    if (!isIn(client)) return;
    Row row = sample::findRow(group(OwnChests), number, "ChestsID");
    // Filled in before the checks, so a refusal tells the player the state of his boxes too.
    Filled<MSG_RESP_DOMAIN_CHEST_REWARD> answer(
        {.ownActivity = own(client)["activity"].asUInt(), .boxes = boxes(client)});
    const auto refuse = [&](u8 why) {
        answer->result = why;
        client.send(answer);
    };
    // The number comes from the client. It must have a row in the table before it may serve as an
    // index.
    if (!row || boxes(client)[size_t(number - 1)] != Ready) return refuse(NotYet);
    const std::vector<Goods> rewards = sample::goods(row->Attribute("ItemID"));
    if (!hasRoom(client, rewards)) return refuse(NoRoom);
    own(client)["taken"].append(number);
    sample::give(client, rewards);
    // Read again, because the box has just changed from Ready to Taken.
    answer->boxes = boxes(client);
    // The player receives all rewards, but the answer has room for one, so the table must name at
    // least one.
    answer->reward = rewards.front();
    client.send(answer);
}

ANSWER(MSG_REQUEST_DOMAINGUILDSALARYINFO) {
    if (isIn(client)) tellSalary(client);
}

ANSWER(MSG_REQUEST_DOMAINGUILDSALARYREWARD) {
    if (!isIn(client)) return;
    const bool isPaid = isDue(client);
    if (isPaid) {
        // Marked as paid for this day, so a second request finds nothing due and gets a result of
        // 1.
        own(client)["paid"] = own(client)["day"];
        sample::give(client, dueSalary(client, own(client)));
    }
    client.send(Filled<MSG_RESP_GUILD_SALARY_REWARD>({.result = !isPaid}));
}

ANSWER(MSG_REQUEST_DOMAINCHESTRANK) {
    if (!isIn(client)) return;
    Json::Value& members = (*sample::allianceOf(client))["members"];
    std::vector<std::pair<int, std::string>> ranking;
    // Activity is stored as a negative number, so plain ascending order puts the most active first
    // and equals by their ids. Members who did nothing today are left out.
    for (const std::string& user : members.getMemberNames())
        if (const int activity = activityToday(client.server, members[user])) ranking.emplace_back(-activity, user);
    std::ranges::sort(ranking);
    const int page = std::max(request.page, 0);
    Filled<MSG_RESP_DOMAIN_CHEST_RANK> answer({.page = page});
    answer->total = u8(ranking.size());
    answer->ownValue = u16(own(client)["activity"].asUInt());
    answer->ownRank = u16(sample::rankOf(ranking, client.user, &std::pair<int, std::string>::second));
    for (const auto& [activity, user] : sample::pageOf(ranking, page)) {
        const Json::Value& member = members[user];
        // The sign is turned back for the answer.
        answer->rows(
            {.value = u16(-activity), .name = Text{member["name"].asString()}, .head = headOf(client.server, user)});
    }
    client.send(answer);
}
