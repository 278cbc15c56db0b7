// The night alarm: bosses that turn up unannounced. The player who finds one may make the boss stronger and call
// others. A boss keeps all wounds, and leaves a box with something for the finder and everybody who has fought.
#include "sample/server/Emergency.h"

#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Fights.h"
#include "sample/server/LineUps.h"
#include "sample/server/Mail.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// Keeps a list of timed bosses that players fight together, from the moment one is raised until
// his box is emptied. Each player's tick drives the list: live bosses may be hit by neighbours,
// ended ones pay out what is left and are removed. Requests look the boss up, change his record
// and then tell the player, and often all members, the new state. Damage takes a longer path: the
// start of a battle notes the hit points, the client's reports turn into damage, and the end of
// the battle books it through hurt. Rewards depend on the member's record in the boss and on the
// player's counters of the day.
enum E_Result : u8 { Done, Gone, Over, NoMore = 5, FullMailbox = 8, Full, Published, Beaten = 14, Refused = 99 };
enum E_Operation : u8 { Viewed, Joined, Raised, Claimed = 4 };
constexpr int Highest = 3, TooSoon = 4, Battle = 77;
constexpr size_t Places = 10;
constexpr i64 Stays = 600, ForBox = 120;  // seconds

Row root() { return sample::table("Emergency"); }
Row event() { return root()->FirstChildElement(); }
// The row is looked up by the grade with each call. Full hit points and prizes therefore follow
// the table and aren't kept in the boss's record.
Row gradeRow(const Json::Value& boss) { return sample::findRow(event(), boss["grade"].asInt(), "Type"); }

// server.state["alarms"]: {count, all: {id: {owner, grade, end, hp, open, published: when, ticked: when,
// members: [{user, damage, fought, taken, rewards}]}}}; player["alarm"]: {next, told, today: {own, joined}}
Json::Value& all(Server& server) { return server.state["alarms"]["all"]; }
// Membership is tested first, because the subscript of a changeable Json object would create an
// empty boss for an unknown id. The pointer must not be used after leave has removed the boss.
Json::Value* find(Server& server, u32 id) {
    const std::string key = std::to_string(id);
    return all(server).isMember(key) ? &all(server)[key] : nullptr;
}
Json::Value& todays(Client& client) { return sample::today(client.server, client.player()["alarm"]["today"]); }

// Null means that the user isn't a member, and callers use it as that test. The owner is found
// here too, since raise joins him like the others.
Json::Value* memberOf(Json::Value& boss, const std::string& user) {
    for (Json::Value& member : boss["members"])
        if (member["user"] == user) return &member;
    return nullptr;
}
bool isOwn(const Json::Value& boss, const std::string& user) { return boss["owner"] == user; }
// The owner has a share even if he never fought. Others need damage or the fought mark: one whose
// blow came after the boss was down has damage 0 and still gets his box.
bool hasShare(const Json::Value& boss, const Json::Value& member) {
    return isOwn(boss, member["user"].asString()) || member["damage"].asInt() || member["fought"].asBool();
}
// The end itself no longer counts as live, so a live boss has at least one second left and the
// subtraction in tellAll can't wrap around.
bool isLive(const Server& server, const Json::Value& boss) { return boss["end"].asInt64() > server.now(); }
int most(Client& client, const Json::Value& boss) {
    return event()->IntAttribute(isOwn(boss, client.user) ? "HomeownerRW" : "TenantRW");
}
// A reference to the counter of the day, so that claim and sendBoxes can raise what they have just
// compared with most.
Json::Value& taken(Client& client, const Json::Value& boss) {
    return todays(client)[isOwn(boss, client.user) ? "own" : "joined"];
}

// ---- messages to players

void tellAll(Client& client, u32 news = 0) {
    // A news of 0 means a plain list. Otherwise it is the id of a boss just raised, which is named
    // in the message.
    Filled<MSG_RESP_EMERGENCY_TRIGGER> told({.owner = std::stoll(client.user), .isTold = !news, .toldBoss = news});
    for (const std::string& id : all(client.server).getMemberNames()) {
        Json::Value& boss = all(client.server)[id];
        // An ended boss may still be stored, for instance because somebody is fighting him, but he
        // is no longer listed.
        if (!isLive(client.server, boss) || !memberOf(boss, client.user)) continue;
        told->bosses({.boss = u32(std::stoul(id)),
                      .end = u32(boss["end"].asInt64() - client.server.now()),
                      .grade = u8(boss["grade"].asUInt()),
                      .isOwn = isOwn(boss, client.user),
                      .lowestGrade = 1});
    }
    told->joinedRewards = u8(todays(client)["joined"].asUInt());
    told->ownRewards = u8(todays(client)["own"].asUInt());
    client.send(told);
}

EmergencyBossMember memberEntry(Server& server, const Json::Value& member) {
    const std::string user = member["user"].asString();
    EmergencyBossMember entry{.user = std::stoll(user),
                              .head = sample::headOf(server, user),
                              .damage = member["damage"].asUInt(),
                              .name = Text{sample::nameOf(server, user)}};
    // Rewards are kept as text in the member's record and read back here. Those beyond the places
    // of the entry are dropped.
    for (const Goods& reward : sample::goods(member["rewards"].asCString()))
        if (entry.rewardCount < entry.rewards.size()) entry.rewards[entry.rewardCount++] = reward;
    return entry;
}

void tell(Client& client, u32 id, E_Operation operation, u8 result = Done, u8 detail = 0) {
    Filled<MSG_RESP_EMERGENCY_BOSS_INFO> told({.boss = id, .result = result});
    told->operation = operation;
    told->detail = detail;
    told->joinedRewards = u8(todays(client)["joined"].asUInt());
    told->ownRewards = u8(todays(client)["own"].asUInt());
    Json::Value* boss = find(client.server, id);
    // For a boss that has gone, the player still gets the operation, the result and his counters,
    // with the boss's fields left as they were filled.
    if (!boss) return client.send(told);
    told->grade = u8((*boss)["grade"].asUInt());
    told->isOpen = (*boss)["open"].asBool();
    told->hp = (*boss)["hp"].asUInt();
    told->maxHP = u32(gradeRow(*boss)->IntAttribute("HP"));
    for (const Json::Value& member : (*boss)["members"]) told->members(memberEntry(client.server, member));
    const Json::Value* own = memberOf(*boss, client.user);
    // A member without a share is shown as if he had taken his rewards, which matches claim: it
    // would turn him away. Somebody who is no member gets false.
    told->isTaken = own && (own->isMember("taken") || !hasShare(*boss, *own));
    client.send(told);
}

// The boss must still exist, as the result of find is used without a test. Each member gets a
// message of his own, because the counters and isTaken differ from player to player.
void tellMembers(Server& server, u32 id) {
    for (const Json::Value& member : (*find(server, id))["members"])
        if (Client* online = server.online(member["user"].asString())) tell(*online, id, Viewed);
}

// ---- how bosses come and go

void join(Json::Value& boss, const std::string& user) {
    Json::Value member;
    member["user"] = user;
    member["damage"] = 0;
    // An empty text, not null: memberEntry reads this with asCString, which JsonCpp allows for
    // strings only.
    member["rewards"] = "";
    boss["members"].append(member);
}

u32 raise(Server& server, const std::string& owner) {
    Json::Value& alarms = server.state["alarms"];
    // The count only grows here, so the id of a boss that has left isn't given to another one.
    const u32 id = alarms["count"].asUInt() + 1;
    alarms["count"] = id;
    Json::Value& boss = alarms["all"][std::to_string(id)];
    boss["owner"] = owner;
    // The grade must be set before the hit points, because gradeRow reads it from the record.
    boss["grade"] = 1;
    boss["end"] = Json::Int64(server.now() + Stays);
    boss["hp"] = gradeRow(boss)->IntAttribute("HP");
    boss["members"] = Json::arrayValue;
    join(boss, owner);
    return id;
}

void hurt(Server& server, Json::Value& boss, const std::string& user, int damage) {
    // The user must be a member already, so callers join or check him first.
    Json::Value& member = *memberOf(boss, user);
    // Uses the damage before it is cut to what the boss has left. It also replaces the mark set by
    // noteFighter, so a battle that ended without damage leaves no claim by itself; damage from
    // earlier battles still counts.
    member["fought"] = damage > 0;  // also if others have brought him down meanwhile
    // Cuts the damage to what is left, so the hit points don't fall below 0. With 300 left, a blow
    // of 500 books 300.
    damage = std::clamp(damage, 0, boss["hp"].asInt());
    boss["hp"] = boss["hp"].asInt() - damage;
    sample::addTo(member["damage"], damage);
    // True only for the blow that takes the last hit points, so later blows don't prolong the
    // stay. Killed with 30 seconds left, the boss stays for another 120; with 400 left, nothing
    // changes.
    if (damage && !boss["hp"].asInt())
        boss["end"] = Json::Int64(std::max(boss["end"].asInt64(), server.now() + ForBox));
}

// Neighbours join the fight against a published boss, the weaker ones first. They leave a fifth of him to players.
void letNeighboursFight(Server& server, const std::string& id) {
    constexpr i64 Each = 8;
    constexpr size_t Comers = 4;
    Json::Value& boss = all(server)[id];
    const i64 now = server.now();
    // Every online player's tick may come here, so the time of the last round is kept in the boss
    // and holds the pace at one round in 8 seconds. A boss without a round yet reads as 0 and
    // passes.
    if (boss["published"].isNull() || now - boss["ticked"].asInt64() < Each || !boss["hp"].asInt()) return;
    boss["ticked"] = Json::Int64(now);
    const std::vector<std::string> neighbours = sample::neighbours(server);
    size_t there = 0;
    for (const Json::Value& member : boss["members"]) there += sample::isNeighbour(server, member["user"].asString());
    if (there < Comers && boss["members"].size() < Places) {
        // The choice is fixed by the id and the number of neighbours already there. With id 5, one
        // neighbour there and 20 to choose from, it is (35 + 3) % 20 = 18. The list must not be
        // empty, as its size is the divisor.
        const std::string& comer = neighbours[(std::stoul(id) * 7 + there * 3) % neighbours.size()];
        if (!memberOf(boss, comer)) join(boss, comer);
    }
    // From now on strengthen refuses, since it would set the hit points anew and undo the damage.
    boss["open"] = true;
    const int whole = gradeRow(boss)->IntAttribute("HP");
    // The part reserved for players shrinks by what they have done. Of 1000 hit points 200 are
    // reserved; after 150 damage by players 50 remain, and after 200 none, so that neighbours may
    // then finish him. The inner minimum keeps the value from falling below 0.
    int left = whole / 5;
    for (const Json::Value& member : boss["members"])
        if (!sample::isNeighbour(server, member["user"].asString())) left -= std::min(member["damage"].asInt(), left);
    for (const Json::Value& member : boss["members"]) {
        const std::string user = member["user"].asString();
        // The hit points are read again for each neighbour, so the later ones see the blows before
        // them. With 1000 in full each deals 6; with 53 left and 50 reserved the first deals 3 and
        // the next 0. A negative difference becomes 0 in hurt.
        if (sample::isNeighbour(server, user))
            hurt(server, boss, user, std::min(whole / 150, boss["hp"].asInt() - left));
    }
    tellMembers(server, u32(std::stoul(id)));
}

// Bosses interrupt, and new players have enough to look at: they are left alone for longer.
bool isNew(const Json::Value& player) {
    constexpr int Grown = 5;
    return sample::highestLevel(player, Base_City) < Grown;
}

// True while the guide still leads the player through the first steps.
bool isBeginner(const Json::Value& player) {
    constexpr int Hall = 1;
    // Both signs must agree: a negative first number in the guide's record or a Hall of level 2
    // ends this state, and a player without the record isn't a beginner.
    const Json::Value& guide = player["guide"];
    return !guide.isNull() && guide[0].asInt64() >= 0 && sample::highestLevel(player, Hall) < 2;
}

// An ended boss doesn't count, even while a battle keeps him stored.
bool hasOwn(Client& client) {
    return std::ranges::any_of(all(client.server), [&](const Json::Value& boss) {
        return isOwn(boss, client.user) && isLive(client.server, boss);
    });
}

// ---- the player's requests

E_Result tryJoin(Client& client, Json::Value& boss) {
    // Comes before all limits, so a member who asks again gets Done even if the boss is full or
    // his rewards of the day are used up.
    if (memberOf(boss, client.user)) return Done;
    if (sample::battlePower(client.player()) < root()->IntAttribute("Might")) return Refused;
    // The counter rises when rewards are handed out, not on joining. A player can thus be a member
    // of more bosses than he may still take rewards from.
    if (taken(client, boss).asInt() >= most(client, boss)) return NoMore;
    if (boss["members"].size() >= Places) return Full;
    constexpr int Guests = 4;  // the list has places for five, and one is for his own
    // Counts live bosses of others only, so an ended one frees its place at once, even before it
    // is removed.
    const auto joined = std::ranges::count_if(all(client.server), [&](Json::Value& other) {
        return isLive(client.server, other) && !isOwn(other, client.user) && memberOf(other, client.user);
    });
    if (joined >= Guests) return Gone;
    join(boss, client.user);
    return Done;
}

bool strengthen(Client& client, Json::Value& boss, int grade) {
    // A grade may be skipped, as from 1 to 3, but never lowered. Once the fight is open the grade
    // stays.
    if (!isOwn(boss, client.user) || boss["open"].asBool() || grade <= boss["grade"].asInt() || grade > Highest)
        return false;
    Row row = sample::findRow(event(), grade, "Type");
    // Cost holds the kind of goods and the amount, in this order; the id between them is 0.
    // Payment comes after all other tests, so a refused wish costs nothing.
    const std::vector<int> cost = sample::numbersOf(row, "Cost");
    if (!pay(client, Goods{cost[0], 0, cost[1]}, false)) return false;
    boss["grade"] = grade;
    // Full hit points of the new grade are right here because nobody can have hurt a boss that
    // isn't open.
    boss["hp"] = row->IntAttribute("HP");
    return true;
}

// A member's rewards: a certain one, and a drawn one.
std::vector<Goods> rewardsOf(const Json::Value& boss, const std::string& user) {
    Row row = gradeRow(boss);
    const bool own = isOwn(boss, user);
    std::vector<Goods> rewards = sample::goods(row->Attribute(own ? "Reward3" : "Reward4"));
    // Draws anew with each call. Whoever hands rewards out must call this once and use the same
    // list for delivery and record, as claim does.
    rewards.push_back(draw(sample::prizesIn(row->Attribute(own ? "Reward1" : "Reward2"))).goods);
    return rewards;
}

E_Result claim(Client& client, Json::Value& boss) {
    Json::Value* own = memberOf(boss, client.user);
    // The box opens when the hit points are 0. For taken, the mere presence of the field counts,
    // not its value.
    if (!own || boss["hp"].asInt() || own->isMember("taken") || !hasShare(boss, *own)) return Gone;
    if (taken(client, boss).asInt() >= most(client, boss)) return NoMore;
    const std::vector<Goods> rewards = rewardsOf(boss, client.user);
    // Nothing is marked before the delivery has succeeded, so a player with a full mailbox can
    // claim again later.
    if (!deliver(client, rewards)) return FullMailbox;
    (*own)["taken"] = true;
    (*own)["rewards"] = sample::written(rewards);
    sample::addTo(taken(client, boss));
    return Done;
}

// ---- a boss leaves when his time is up, but not in the middle of a battle

bool isFought(Server& server, const std::string& id) {
    // JsonCpp holds a signed and an unsigned number to be unequal, so the id is compared as an
    // int, the type that the battle was started with.
    return std::ranges::any_of(server.players(), [&](Client* client) {
        return sample::isFighting(*client, "emergency") && client->player()["fight"]["id"] == std::stoi(id);
    });
}

// Until a battle's damage is known, whoever has sent heroes counts as a fighter: the line may break.
void noteFighter(Client& client) {
    // Read through a const reference, so that looking for missing fields doesn't create them in
    // the player's record.
    const Json::Value& fight = std::as_const(client.player())["fight"];
    if (!sample::isFighting(client, "emergency") || fight["sent"].empty()) return;
    // The boss may have gone and the player may not be a member; in both cases there is nothing to
    // mark.
    Json::Value* boss = find(client.server, fight["id"].asUInt());
    if (Json::Value* own = boss ? memberOf(*boss, client.user) : nullptr) (*own)["fought"] = true;
}

// Rewards that members have left in the box come by letter.
void sendBoxes(Server& server, const Json::Value& boss) {
    constexpr int Letter = 74;
    for (const Json::Value& member : boss["members"]) {
        const std::string user = member["user"].asString();
        // Nobody gets a letter for a boss that is still standing when his time is up.
        if (boss["hp"].asInt() || member.isMember("taken") || !hasShare(boss, member) ||
            sample::isNeighbour(server, user))
            continue;
        server.with(user, [&](Client& client) {
            // The limit of the day holds for letters as well: a member who has reached it gets
            // none.
            if (taken(client, boss).asInt() >= most(client, boss)) return;
            // Only the player's counter changes, not the boss's record. The letters must therefore
            // be sent once, right before the boss is removed.
            sample::addTo(taken(client, boss));
            sample::send(server, user, {.type = Letter, .body = "1", .goods = sample::written(rewardsOf(boss, user))});
        });
    }
}

void leave(Server& server, const std::string& id) {
    // The boss stays stored and a later tick tries again, so a running battle can still book its
    // damage. The boxes are read from the record and must go out before it is removed.
    if (isFought(server, id)) return;
    sendBoxes(server, all(server)[id]);
    all(server).removeMember(id);
}

// The boss that a request names. Null if the boss has gone, which the player is told.
Json::Value* named(Client& client, u32 id, E_Operation operation) {
    Json::Value* boss = find(client.server, id);
    // A boss past his end counts as gone even if a battle still keeps him stored.
    if (boss && isLive(client.server, *boss)) return boss;
    tellAll(client);
    tell(client, id, operation, Over);
    return nullptr;
}

}  // namespace

// Nothing comes right after the login, because the player's screens aren't there yet to show it. Other things greet
// whom the guide leads.
ENTER(alarms) {
    const Json::Value& player = client.player();
    const i64 quiet = isNew(player) && !player["guide"].isNull() ? 600 : 30;
    Json::Value& next = client.player()["alarm"]["next"];
    // The maximum keeps a longer wait over a new login: 700 seconds still to go stay 700, while a
    // time already past becomes 30 or 600 seconds from now.
    next = Json::Int64(std::max(next.asInt64(), client.server.now() + quiet));
    tellAll(client);
}

// Battles wake the bosses: a player who has won none yet is left alone.
TICK(alarms) {
    constexpr i64 AfterFirstSteps = 600;
    Server& server = client.server;
    noteFighter(client);
    // The names are a copy, so leave may remove bosses during the loop.
    for (const std::string& id : all(server).getMemberNames())
        isLive(server, all(server)[id]) ? letNeighboursFight(server, id) : leave(server, id);
    Json::Value& next = client.player()["alarm"]["next"];
    const i64 quiet = server.now() + AfterFirstSteps;  // not set anew each second: every change is written to the disk
    // The time is moved to 660 seconds ahead only when it has come nearer than 600, which makes
    // about one write a minute instead of one a second.
    if (isBeginner(client.player()) && next.asInt64() < quiet) next = Json::Int64(quiet + 60);
    const bool isInCity = client.toldPower >= 0;  // the line stands some seconds before
    if (!sample::g_raisesAlarms || !isInCity || sample::done(client, "fight.won") < 1 ||
        next.asInt64() > server.now() || hasOwn(client))
        return;
    // Counted from the raising. As a boss stays 600 seconds, the shorter pause of 720 outlasts
    // that by 120.
    next = Json::Int64(server.now() + (isNew(client.player()) ? 3600 : 720));
    tellAll(client, raise(server, client.user));
}

ANSWER(MSG_REQUEST_RESPEMERGENCYTRIGGER) { tellAll(client); }

ANSWER(MSG_REQUEST_EMERGENCYBOSSINFO) {
    const u32 id = request.boss;
    const bool joins = request.joins;
    // Joining needs a live boss, while looking also works for an ended one as long as he is
    // stored.
    Json::Value* boss = joins ? named(client, id, Joined) : find(client.server, id);
    if (!boss) return;  // a player who only looks sees by the clock that the boss has left
    // Outsiders can't join a beaten boss. Members get through, and tryJoin answers them with Done.
    if (joins && !(*boss)["hp"].asInt() && !memberOf(*boss, client.user)) return tell(client, id, Viewed, Beaten);
    const E_Result result = joins ? tryJoin(client, *boss) : Done;
    if (joins) tellAll(client);
    tell(client, id, joins ? Joined : Viewed, result);
    // The others must see the new member in their lists. The newcomer is a member by now and gets
    // this message too.
    if (joins && result == Done) tellMembers(client.server, id);
}

ANSWER(MSG_REQUEST_EMERGENCYBOSSSELECT) {
    const u32 id = request.boss;
    Json::Value* boss = named(client, id, Raised);
    if (!boss) return;
    const bool isDone = strengthen(client, *boss, request.kind);
    tellAll(client);
    tell(client, id, Raised, isDone ? Done : Refused);
    tell(client, id, Viewed);
}

ANSWER(MSG_REQUEST_EMERGENCYBOSSPUBLISH) {
    constexpr auto Emergency = sample::E_Line(7);
    constexpr i64 Pause = 30;
    const u32 id = request.boss;
    const u8 channels = request.channels;
    Json::Value* boss = named(client, id, Viewed);
    // Any member may call for help, not only the owner. With no channel chosen nothing happens,
    // and the pause doesn't start.
    if (!boss || !memberOf(*boss, client.user) || !channels) return;
    const i64 now = client.server.now();
    // The pause belongs to the boss, so all members share it.
    if (!(*boss)["published"].isNull() && now - (*boss)["published"].asInt64() < Pause)
        return tell(client, id, Viewed, Published, TooSoon);
    (*boss)["published"] = Json::Int64(now);
    // For a boss of grade 2 with id 17 the text is 1_2_17.
    const std::string text = "1_" + (*boss)["grade"].asString() + "_" + std::to_string(id);
    // The channels are bits: 1 is the world, 2 the alliance, 3 both. Without an alliance the
    // second bit has no effect, though the boss still counts as published.
    if (channels & 1) say(client.server, sample::Chat_World, client.user, text, Emergency);
    const Json::Value* alliance = sample::allianceOf(client);
    if (channels & 2 && alliance) sayToAlliance(client.server, *alliance, client.user, text, Emergency);
    tell(client, id, Viewed, Published);
}

ANSWER(MSG_REQUEST_EMERGENCYBOSSREWARD) {
    const u32 id = request.boss;
    Json::Value* boss = named(client, id, Claimed);
    if (!boss) return;
    const E_Result result = claim(client, *boss);
    tell(client, id, Claimed, result);
    // Members see each other's rewards in the list, so a claim changes what all of them are shown.
    if (result == Done) tellMembers(client.server, id);
}

// ---- the battle

ANSWER(MSG_REQUEST_EMERGENCYBOSSBATTLE) {
    constexpr u16 TheBoss = 1;
    constexpr u32 Middle = 33;
    constexpr size_t MostHeroes = 6;
    const u32 id = request.boss;
    Filled<MSG_RESP_EMERGENCY_BOSS_BATTLE> answer({.opponent = id});
    Json::Value* boss = find(client.server, id);
    const std::vector<int> heroes = sample::sentLineUp(client, Battle, MostHeroes);
    // A boss of grade 1 is opened by the first battle. One of a higher grade must be open already,
    // which happens when neighbours have come to a published boss.
    const bool canFight = boss && isLive(client.server, *boss) && memberOf(*boss, client.user) &&
                          (*boss)["hp"].asInt() && ((*boss)["open"].asBool() || (*boss)["grade"].asInt() == 1) &&
                          !heroes.empty();
    if (!canFight) {
        answer->result = 1;
        client.send(answer);
        tellAll(client);
        // The reason depends on what is left of the boss: beaten, present but not to be fought
        // now, or no longer stored.
        return tell(client, id, Viewed, boss && !(*boss)["hp"].asInt() ? Beaten : boss ? Gone : Over);
    }
    (*boss)["open"] = true;
    startFight(client, "emergency", int(id), Json::Value());
    fightWith(client, heroes);
    // Damage is later counted from this value, which is also the one sent to the client. What
    // others do to the boss during the battle is therefore not credited to this player.
    client.player()["fight"]["bossHP"] = (*boss)["hp"];
    Row row = gradeRow(*boss);
    answer->boss = {.id = TheBoss,
                    .baseId = u16(row->IntAttribute("MonsterID")),
                    .level = u16(row->IntAttribute("Level")),
                    .skillLevel = 1,
                    .hp = (*boss)["hp"].asInt(),
                    .maxHP = row->IntAttribute("HP"),
                    .x = Middle,
                    .y = Middle};
    client.send(answer);
}

// The client tells the boss's hit points, left and full. The difference is this player's damage.
ANSWER(MSG_REQUEST_EMERGENCYBOSSATTACKHP) {
    if (!isFighting(client, "emergency") || isFollowed(client) || !client.player()["fight"]["begun"].asBool()) return;
    const Json::Value* boss = find(client.server, u32(client.player()["fight"]["id"].asInt()));
    if (!boss) return;
    // The client may count on another scale than the table, so its numbers serve as a ratio only.
    // A full of 0 becomes 1 to avoid dividing by zero.
    const i64 full = std::max(request.full, 1u), most = gradeRow(*boss)->IntAttribute("HP");
    // Rounds up, so a boss with anything left doesn't come out as dead. With 1 of 5000 left and
    // 1000 in the table, this is (1000 + 4999) / 5000 = 1.
    const i64 left = (std::min<i64>(request.left, full) * most + full - 1) / full;
    const i64 began = client.player()["fight"].get("bossHP", (*boss)["hp"]).asInt64();
    // Each report replaces the last one, as it covers the whole battle so far. From 800 at the
    // start and 334 left come 466; a boss with more than at the start gives 0.
    client.player()["fight"]["bossDamage"] = Json::Int64(std::max<i64>(began - left, 0));
}

FOLLOWED(emergency);
FIGHT(emergency) {
    constexpr u8 All = 100;
    Json::Value* boss = find(client.server, u32(outcome.id));
    if (!boss || !memberOf(*boss, client.user)) return;
    hurt(client.server, *boss, client.user, int(std::min<i64>(outcome.bossDamage, INT32_MAX)));
    // What counts is whether the boss is down now, no matter who dealt the last blow.
    recordIn(result).result = (*boss)["hp"].asInt() ? 0 : All;
    sample::did(client, "emergency.fought");
    // The tick of the alarms asks for this count before it raises a boss for the player.
    if (!(*boss)["hp"].asInt() && !outcome.stars) sample::did(client, "fight.won");  // stars count by themselves
    tellAll(client);
    tellMembers(client.server, u32(outcome.id));
}
