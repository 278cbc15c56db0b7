// Three of a purse: groups of three climb two ladders by what they spend, with four days to form groups and three to
// claim. Players and some neighbours lead groups; neighbours join open groups, and spend a little all the time.
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Friends.h"
#include "sample/server/Invitations.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// The activity's number. The ACTIVITY macros below repeat it as a literal, so both must change
// together.
constexpr int Groups = 182;
// Integer division makes this 1542 seconds.
constexpr u32 ClaimingTime = 3 * 3600 / 7;  // three of the hour's seven days
constexpr size_t Places = 3;
// A ladder is an index, 0 for credit and 1 for diamonds. These two arrays, each member's "from"
// and the claims' "gifts" and "levels" keep the same order.
constexpr const char* Spent[] = {"credit.spent", "diamonds.spent"};
constexpr const char* Ladders[] = {"Credit", "Diamonds"};

// The player's claims: {gifts: by ladder, levels: by ladder}
Json::Value& claims(Client& client) { return sample::stateOfActivity(client, Groups); }

// Decided by the time left, not the time passed: with 1543 seconds to go groups still form, with
// 1542 claiming has begun.
E_TeamBuyPhase phase(Client& client) {
    return sample::secondsOfActivity(client, Groups) > ClaimingTime ? TeamBuy_Forming : TeamBuy_Claiming;
}

i64 everSpent(Server& server, const std::string& user, size_t ladder) {
    constexpr i64 Pause = 20;
    // A neighbour's spending is computed from the clock and stored nowhere. Every 20 seconds he
    // adds 1 diamond, or 3 to 7 credit depending on his number: user 1007 adds 3 + 2 = 5. The
    // total itself is huge and means nothing; it is the difference to the member's "from" that
    // counts.
    if (!sample::isPlayed(server, user)) return server.now() / Pause * (ladder ? 1 : 3 + std::stoll(user) % 5);
    i64 spent = 0;
    server.with(user, [&](Client& client) { spent = done(client, Spent[ladder]); });
    return spent;
}

// What a member has spent since he joined. Earlier spending is in "from" and doesn't count, and
// whoever leaves and joins again starts from zero.
u32 spentBy(Server& server, const Json::Value& member, size_t ladder) {
    return u32(everSpent(server, member["user"].asString(), ladder) -
               member["from"][Json::ArrayIndex(ladder)].asInt64());
}

// Sums the present members alone, so one who leaves takes his share of the group's progress with
// him.
u32 spentByAll(Server& server, const Json::Value& group, size_t ladder) {
    u32 sum = 0;
    for (const Json::Value& member : group["members"]) sum += spentBy(server, member, ladder);
    return sum;
}

// The spending that makes one level of a ladder. reached() divides by it, so the activity's table
// must give both steps a value above zero.
int step(size_t ladder) { return sample::activity(Groups)->IntAttribute(ladder ? "DiamondStep" : "CreditStep"); }

// ---- groups: {id, open, changed, members: [{user, from: what he had spent then}]}, by id; the first member leads

void add(Server& server, Json::Value& group, const std::string& user) {
    Json::Value member;
    member["user"] = user;
    // Appended in ladder order, as spentBy() reads "from" by ladder index.
    for (size_t ladder : {0, 1}) member["from"].append(Json::Int64(everSpent(server, user, ladder)));
    group["members"].append(member);
    // Starts the wait in fill() anew. Joining sets this time, leaving doesn't.
    group["changed"] = Json::Int64(server.now());
}

// Takes the place of a group that all have left, or groups would become ever more, and the server ever slower.
Json::Value& found(Server& server, Json::Value& groups, const std::string& leader, bool isOpen) {
    constexpr u32 First = 501;
    // leave() empties groups but never removes them from the map. That is why the size gives an
    // unused number: with 501 to 503 present, the next is 504. An emptied group is reused under
    // its old number.
    const auto left = std::ranges::find_if(groups, [](const Json::Value& group) { return group["members"].empty(); });
    const u32 id = left == groups.end() ? First + groups.size() : (*left)["id"].asUInt();
    Json::Value& group = groups[std::to_string(id)];
    group["id"] = id;
    group["open"] = isOpen;
    add(server, group, leader);
    return group;
}

// Creates the neighbours' groups at first use, led by those whose number is divisible by 3; the
// others stay available for joining. Once there is a group the map doesn't get empty again, so
// this happens once for each state of the activity.
Json::Value& groups(Server& server) {
    Json::Value& groups = sample::stateOfActivity(server, Groups)["groups"];
    if (groups.empty())
        for (const std::string& leader : sample::neighbours(server))
            if (std::stoll(leader) % 3 == 0) found(server, groups, leader, true);
    return groups;
}

bool isIn(const Json::Value& group, const std::string& user) {
    return std::ranges::any_of(group["members"], [&](const Json::Value& member) { return member["user"] == user; });
}
bool isFull(const Json::Value& group) { return group["members"].size() >= Places; }
// Emptied groups stay in the map with their old "open" flag, so the members must be checked as
// well.
bool isInviting(const Json::Value& group) {
    return group["open"].asBool() && !group["members"].empty() && !isFull(group);
}
// The group must have a member. As leave() keeps the order, the longest-standing member leads
// after the leader has gone.
std::string leaderOf(const Json::Value& group) { return group["members"][0]["user"].asString(); }

bool isPlayed(Server& server, const Json::Value& group) {
    return std::ranges::any_of(group["members"], [&](const Json::Value& member) {
        return sample::isPlayed(server, member["user"].asString());
    });
}

// Finds the one group of a user, or null. The callers keep it to one: operate() refuses to create
// or join from within a group, invite() makes a neighbour leave first, and fill() takes only
// neighbours without a group. The pointer leads into the server's state, so changes through it
// last.
Json::Value* groupOf(Server& server, const std::string& user) {
    for (Json::Value& group : groups(server))
        if (isIn(group, user)) return &group;
    return nullptr;
}

// ---- telling

TeamBuyGroup groupEntry(Server& server, const Json::Value& group) {
    TeamBuyGroup entry{.id = group["id"].asUInt(), .isOpen = group["open"].asBool()};
    size_t place = 0;
    for (const Json::Value& member : group["members"]) {
        const std::string user = member["user"].asString();
        entry.members.at(place++) = {.user = std::stoll(user),
                                     .name = Text{sample::nameOf(server, user)},
                                     .credit = spentBy(server, member, 0),
                                     .diamonds = spentBy(server, member, 1),
                                     .head = sample::headOf(server, user)};
    }
    return entry;
}

// A template because the activity's info and the answer to a claim are different records with the
// same two fields.
template <class Record>
void fillClaims(Client& client, Record& record) {
    for (Json::ArrayIndex ladder : {0, 1}) {
        const Json::Value& claimed = claims(client)["levels"][ladder];
        TeamBuyLevels levels{};
        // The record has a fixed number of places: unused ones stay 0, and claimed levels beyond
        // them aren't told.
        for (Json::ArrayIndex i = 0; i < std::min<size_t>(claimed.size(), levels.size()); ++i)
            levels[i] = u16(claimed[i].asUInt());
        record.claimed[ladder] = levels;
        record.gifts[ladder] = u16(claims(client)["gifts"][ladder].asUInt());
    }
}

// Sends the whole group with fresh sums to the players in it. Call it after a change to the
// members: the recipients are chosen by the new list, so one who has just left gets nothing here.
void tellMembers(Server& server, const Json::Value& group, const std::string& except = "") {
    Filled<MSG_RESP_AC_TEAM_BUY_GROUP_SYNC> sync;
    sync->spent = {spentByAll(server, group, 0), spentByAll(server, group, 1)};
    sync->group = groupEntry(server, group);
    for (Client* client : server.players())
        if (client->user != except && isIn(group, client->user)) client->send(sync);
}

// ---- coming and going

void join(Server& server, Json::Value& group, const std::string& user) {
    // Added first, so that the others are told of a group that includes him. A player who joins is
    // left out, as the answer to his request carries the group already.
    add(server, group, user);
    tellMembers(server, group, user);
}

void leave(Server& server, Json::Value& group, const std::string& user) {
    // Copies the others in their order, which decides who leads next. The group itself remains,
    // even when empty, for found() to reuse.
    Json::Value left(Json::arrayValue);
    for (const Json::Value& member : group["members"])
        if (member["user"] != user) left.append(member);
    group["members"] = left;
    tellMembers(server, group);
}

// Members of a group with players stay there.
bool isFree(Server& server, const std::string& user) {
    // A player in a group is never free, since he himself makes it a played one. A neighbour is
    // free unless he shares a group with a player.
    const Json::Value* group = groupOf(server, user);
    return !group || !isPlayed(server, *group);
}

// Groups of players don't wait for long: neighbours join them.
void fill(Client& client, Json::Value& group) {
    constexpr i64 Wait = 60;
    Server& server = client.server;
    if (!group["open"].asBool() || isFull(group) || phase(client) != TeamBuy_Forming) return;
    // One neighbour joins per wait, because joining resets "changed": an open group founded by a
    // player at second 0 gets its second member at 60 and its third at 120 at the earliest.
    if (server.now() - group["changed"].asInt64() < Wait) return;
    for (const std::string& neighbour : sample::neighbours(server))
        if (!groupOf(server, neighbour)) return join(server, group, neighbour);
}

// ---- claims

int reached(Client& client, size_t ladder) {
    // The highest level the group has reached, or 0 while groups still form, which keeps
    // everything unclaimable until then. Part steps don't count: 2500 spent with a step of 1000 is
    // level 2.
    const Json::Value* group = groupOf(client.server, client.user);
    return group && phase(client) == TeamBuy_Claiming ? int(spentByAll(client.server, *group, ladder)) / step(ladder)
                                                      : 0;
}

bool isClaimed(Client& client, Json::ArrayIndex ladder, int level) {
    return std::ranges::any_of(claims(client)["levels"][ladder],
                               [=](const Json::Value& one) { return one.asInt() == level; });
}

bool hasNews(Client& client) {
    for (Json::ArrayIndex ladder : {0, 1}) {
        const int top = reached(client, ladder);
        // Each level reached is worth one random gift, and "gifts" counts those drawn. The level
        // isn't capped by the table's rows, so gifts go on with every further step.
        if (top > claims(client)["gifts"][ladder].asInt()) return true;
        // Level rewards can be claimed in any order, so each reached row is looked up in the list
        // of claims.
        for (Row row : sample::rowsOf(sample::activity(Groups), "Level"))
            if (const int level = row->IntAttribute("Level"); level <= top && !isClaimed(client, ladder, level))
                return true;
    }
    return false;
}

void tell(Client& client) {
    constexpr u8 Type = 2;
    const u32 seconds = sample::secondsOfActivity(client, Groups);
    Filled<MSG_RESP_AC_TAG_TEAM_BUY_INFO> told({.seconds = seconds});
    if (const Json::Value* group = groupOf(client.server, client.user)) {
        told->group = groupEntry(client.server, *group);
        told->spent = {spentByAll(client.server, *group, 0), spentByAll(client.server, *group, 1)};
    }
    fillClaims(client, *told);
    told->steps = {u32(step(0)), u32(step(1))};
    // With 2000 seconds left, 458 remain for forming. The check of the phase also keeps this
    // unsigned difference from wrapping below zero while claiming.
    told->formingSeconds = phase(client) == TeamBuy_Forming ? seconds - ClaimingTime : 0;
    told->type = Type;
    told->phase = phase(client);
    told->activity = Groups;
    told->isSeen = !hasNews(client);
    client.send(told);
}

template <class F>
void eachRow(const char* name, F visit) {
    for (Row row : sample::rowsOf(sample::activity(Groups), name)) visit(row);
}

std::vector<sample::Prize> giftsOf(size_t ladder) {
    std::vector<sample::Prize> gifts;
    eachRow(ladder ? "DiamondGift" : "CreditGift", [&](Row row) {
        // Only the first entry of "Reward" is used, so each gift row needs one.
        gifts.push_back({sample::goods(row->Attribute("Reward"))[0], row->DoubleAttribute("Weight")});
    });
    return gifts;
}

TeamBuyChance chanceEntry(const sample::Prize& gift) {
    // Goods converts itself into the entry by its template operator. The weight shown loses its
    // fraction, while the draw uses the full one.
    TeamBuyChance entry = gift.goods;
    entry.weight = i32(gift.weight);
    return entry;
}

void tellRewards(Client& client) {
    Filled<MSG_RESP_AC_TAG_TEAM_BUY_LEFT_REWARD> gifts({.isFirst = true});
    for (const sample::Prize& gift : giftsOf(0)) gifts->creditGifts(chanceEntry(gift));
    for (const sample::Prize& gift : giftsOf(1)) gifts->diamondGifts(chanceEntry(gift));
    client.send(gifts);
    constexpr size_t Room = 12;
    Filled<MSG_RESP_AC_TAG_TEAM_BUY_RIGHT_REWARD> rows({.isFirst = true});
    eachRow("Level", [&](Row row) {
        // A full message goes out only when a further row needs a place. So 30 rows go as 12, 12
        // and 6, and the message sent after the loop is the last one in any case, even with
        // exactly 12 rows or none.
        if (rows->rewards().size() == Room) {
            client.send(rows);
            rows = {};
        }
        MsgACTeamBuyReward entry{.level = u32(row->IntAttribute("Level"))};
        for (size_t ladder : {0, 1})
            sample::layGoods(entry.rewards[ladder], sample::goods(row->Attribute(Ladders[ladder])));
        rows->rewards(entry);
    });
    rows->isLast = true;
    client.send(rows);
}

// ---- finding members

void listGroups(Client& client, const std::string& wanted) {
    Server& server = client.server;
    Filled<MSG_RESP_AC_TEAM_BUY_OPERATE> answer({.operation = TeamBuy_List});
    const auto all = sample::shuffled(groups(server));
    // Two passes over the same shuffled list put groups with players ahead of those made up of
    // neighbours.
    for (bool ofPlayers : {true, false})
        for (const Json::Value* one : all) {
            const Json::Value& group = *one;
            const bool isWanted = group["id"].asString() == wanted && !group["members"].empty();
            // Without a search, only groups that can be joined are listed. A search by number also
            // finds full and closed ones. Both ways leave out empty groups, which leaderOf() below
            // relies on.
            if (wanted.empty() ? !isInviting(group) : !isWanted) continue;
            if (isPlayed(server, group) != ofPlayers) continue;
            const std::string leader = leaderOf(group);
            answer->groups({.id = group["id"].asUInt(),
                            .power = u32(sample::battlePower(server.player(leader))),
                            .leader = std::stoll(leader),
                            .name = Text{sample::nameOf(server, leader)},
                            .head = sample::headOf(server, leader),
                            .members = u8(group["members"].size())});
        }
    client.send(answer);
}

// An invited neighbour comes at once, if he has time.
void invite(Client& client, const std::string& user) {
    Server& server = client.server;
    Json::Value* group = groupOf(server, client.user);
    // Everything that rules out an invitation ends here without a message to the client.
    if (!group || isFull(*group) || phase(client) != TeamBuy_Forming || !isFree(server, user)) return;
    if (!sample::isPlayed(server, user)) {
        // He leaves his group of neighbours first, or he would be in two. It can't be the client's
        // own group, as isFree() has refused members of a group with players.
        if (Json::Value* own = groupOf(server, user)) leave(server, *own, user);
        return join(server, *group, user);
    }
    // A player isn't added but asked: he gets the group's number and joins by a request of his
    // own.
    Client* guest = server.online(user);
    if (!guest || sample::blocks(server, user, client.user)) return;
    Filled<MSG_RESP_ROOM_INVITATION> invitation({.user = std::stoll(client.user)});
    invitation->name(sample::nameOf(server, client.user));
    invitation->room = (*group)["id"].asInt();
    invitation->kind = Room_GroupConsumption;
    invitation->power = sample::battlePower(client.player());
    invitation->avatar = sample::headOf(server, client.user);
    invitation->consumption = spentByAll(server, *group, 0);
    invitation->consumption2 = spentByAll(server, *group, 1);
    guest->send(invitation);
}

// ---- the players' requests

enum E_Result : u8 { Done, Full = 4, Refused, Unknown };

// Zero asks for any group. No group has that number, so the search starts with none, takes the
// first inviting group and then prefers inviting ones with players; the last of those wins. With a
// number given, the loop changes nothing.
E_Result enter(Client& client, u32 wanted) {
    Server& server = client.server;
    Json::Value& all = groups(server);
    const std::string id = std::to_string(wanted);
    Json::Value* group = all.isMember(id) ? &all[id] : nullptr;
    for (Json::Value& other : all)
        if (!wanted && isInviting(other) && (!group || isPlayed(server, other))) group = &other;
    if (!group || (*group)["members"].empty()) return Unknown;
    if (isFull(*group)) return Full;
    join(server, *group, client.user);
    return Done;
}

E_Result operate(Client& client, const MSG_REQUEST_GROUPCONSUMPTIONOPERATE& request) {
    Server& server = client.server;
    Json::Value* group = groupOf(server, client.user);
    // Creating and joining need a user without a group, the later operations one with a group.
    // This relies on the order of the enum's values, and it is what allows the cases below to use
    // *group unchecked.
    if (phase(client) != TeamBuy_Forming || bool(group) != (request.operation > TeamBuy_Join)) return Refused;
    const bool leads = group && leaderOf(*group) == client.user;
    const std::string user = std::to_string(request.user);
    switch (request.operation) {
        case TeamBuy_Create:
            found(server, groups(server), client.user, request.isOpen);
            return Done;
        case TeamBuy_Join:
            return enter(client, request.group);
        case TeamBuy_Leave:
            leave(server, *group, client.user);
            return Done;
        case TeamBuy_Remove:
            if (!leads || !isIn(*group, user)) return Refused;
            leave(server, *group, user);
            // He is out of the group by now, so the sync in leave() has passed him by and he needs
            // a message of his own.
            if (Client* removed = server.online(user))
                removed->send(Filled<MSG_RESP_AC_TEAM_BUY_GROUP_SYNC>({.hasEnded = true}));
            return Done;
        case TeamBuy_Open:
            if (!leads) return Refused;
            (*group)["open"] = request.isOpen > 0;
            return Done;
        default:
            return Refused;
    }
}

}  // namespace

// Returns zeros for a user without a group.
std::array<u32, 2> sample::spentForGroup(Server& server, const std::string& user) {
    if (const Json::Value* group = groupOf(server, user))
        for (const Json::Value& member : (*group)["members"])
            if (member["user"] == user) return {spentBy(server, member, 0), spentBy(server, member, 1)};
    return {};
}

ACTIVITY_NEWS(182) { return hasNews(client); }
ACTIVITY(182) {
    tellRewards(client);
    tell(client);
}

ANSWER(MSG_REQUEST_GROUPCONSUMPTIONOPERATE) {
    if (!sample::activity(Groups)) return;
    const auto operation = E_TeamBuyOperation(request.operation);
    // Listing and asking are answered before operate(), whose check of the phase would refuse them
    // during claiming.
    if (operation == TeamBuy_List) return listGroups(client, request.text());
    if (operation == TeamBuy_Ask) return tell(client);
    Filled<MSG_RESP_AC_TEAM_BUY_OPERATE> answer({.result = operate(client, request), .operation = operation});
    // Looked up after the operation: the answer shows the group just created or joined, and none
    // after leaving.
    if (const Json::Value* group = groupOf(client.server, client.user))
        answer->group = groupEntry(client.server, *group);
    client.send(answer);
}

// Every member who plays is asked; if there is none, a neighbour comes.
static void inviteAlliance(Client& client) {
    Server& server = client.server;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    bool isAnyoneHere = false;
    for (const Client* member : sample::membersOnline(server, *alliance)) {
        if (member->user == client.user) continue;
        // Counts as someone here even if invite() turns him down, so neighbours are a substitute
        // only when no other member is online.
        invite(client, member->user);
        isAnyoneHere = true;
    }
    for (const auto& [user, member] : sample::folk(server, *alliance)) {
        if (isAnyoneHere) return;
        // Stops at the first neighbour who is here and in no group. One in another group is passed
        // over, though invite() could fetch him.
        isAnyoneHere = sample::isHere(server, user) && !groupOf(server, user);
        if (isAnyoneHere) invite(client, user);
    }
}

INVITE(2) { user.empty() ? inviteAlliance(client) : invite(client, user); }

// A group's members see at once what the player spends, and he sees who joins.
TICK(groups) {
    Json::Value* group = groupOf(client.server, client.user);
    if (!group) return;
    fill(client, *group);
    // The sum serves only to notice a change. It is kept as "told" in the member's entry, so the
    // others get a sync when it differs and not at every tick.
    const i64 spent = done(client, Spent[0]) + done(client, Spent[1]);
    for (Json::Value& member : (*group)["members"]) {
        if (member["user"] != client.user || member["told"] == Json::Int64(spent)) continue;
        member["told"] = Json::Int64(spent);
        tellMembers(client.server, *group, client.user);
    }
}

OPERATION(56) {
    if (!sample::activity(Groups)) return;
    enum : u8 { Given, NotYet, ClaimedBefore, NoRoom };
    const int kind = numbers[0], level = numbers[1];
    if (kind < 1 || kind > 4) return;
    const bool isGift = kind <= 2;
    // Kinds 1 and 2 are the gifts of the two ladders, 3 and 4 their level rewards: kind 3 gives 2
    // % 2 = 0, credit, and kind 4 gives diamonds.
    const Json::ArrayIndex ladder = Json::ArrayIndex(kind - 1) % 2;
    Json::Value &gifts = claims(client)["gifts"][ladder], &claimed = claims(client)["levels"][ladder];
    std::vector<Goods> rewards;
    // After two gifts the third needs level 3, whatever level the request names; a level reward
    // needs just its own level.
    u8 result = reached(client, ladder) >= (isGift ? gifts.asInt() + 1 : level) ? Given : NotYet;
    if (!isGift && isClaimed(client, ladder, level)) result = ClaimedBefore;
    if (result == Given) {
        Row row = isGift ? nullptr : sample::findRow(sample::activity(Groups), level, "Level");
        // A level that the table doesn't have gets no answer.
        if (!isGift && !row) return;
        rewards =
            isGift ? std::vector{sample::draw(giftsOf(ladder)).goods} : sample::goods(row->Attribute(Ladders[ladder]));
        // Delivered before the claim is recorded, so a player without room keeps his claim and can
        // try again. A gift is then drawn anew.
        if (!deliver(client, rewards)) result = NoRoom;
    }
    Filled<MSG_RESP_AC_TEAM_BUY_REWARD> answer({.result = result, .activity = Groups, .kind = u8(kind)});
    if (result == Given) {
        if (isGift) sample::addTo(gifts);
        if (!isGift) claimed.append(level);
        for (const Goods& one : rewards) answer->rewards(one);
    }
    // Filled in after the claim is recorded, so the player sees his new state, and hasNews() no
    // longer counts what he just got.
    fillClaims(client, *answer);
    answer->isSeen = !hasNews(client);
    answer->phase = phase(client);
    answer->level = u16(level);
    client.send(answer);
}
