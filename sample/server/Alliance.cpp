/*
 * Keeps the alliances in the server's state, finds them by id or by member, and tells players what
 * they may know of them. Lookups by id pass through one function that founds the alliances at
 * first and lets unplayed members act for the hours that have passed. Features register hourly
 * deeds and tellers by name in two maps; the first run while catching up, the second each fill a
 * part of the record that a member receives. Changes to treasury and donations are made first and
 * announced afterwards, because each announcement builds its figures from a fresh record.
 */
#include "sample/server/Alliance.h"

#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Opponents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Server;
using sample::Text;

namespace {

constexpr i64 Hour = 3600;

// An empty id, which leaderOf() gives when nobody leads, becomes 0.
i64 numberOf(const std::string& user) { return strtoll(user.c_str(), nullptr, 10); }

// Members whom nobody plays act hour by hour; after a long absence, only the last day is caught up with.
void catchUp(Server& server, Json::Value& alliance) {
    constexpr i64 Most = 24;
    const i64 now = server.now() / Hour;
    // The hour is moved on before the deeds run, since diceOf() reads it and each hour needs dice
    // of its own. An alliance at hour 100 acts for 101, 102 and 103 when it is 103; one left for a
    // week acts for the last 24 hours.
    for (i64 hour = std::max(alliance["hour"].asInt64(), now - Most); hour < now;) {
        alliance["hour"] = Json::Int64(++hour);
        for (const auto& [name, deed] : sample::hourlyDeeds()) deed(server, alliance);
    }
}

Filled<MSG_RESP_CONSORTIAMYSELF> recordOf(Client& client) {
    Filled<MSG_RESP_CONSORTIAMYSELF> record;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) {
        // Without an alliance, the leader's field carries the seconds until the player may join
        // one: a wait until 5000 gives 600 at 4400, and 0 once it is past.
        const i64 wait = client.player()["allianceWait"].asInt64() - client.server.now();
        record->consortiaId = MSG_RESP_CONSORTIAMYSELF::None;
        record->leaderUserId = std::max<i64>(wait, 0);
        record->needAudit = true;
        return record;
    }
    for (const auto& [name, tell] : sample::allianceTellers()) tell(client, *alliance, *record);
    return record;
}

}  // namespace

std::map<std::string, sample::AllianceTeller>& sample::allianceTellers() {
    // The map lives inside the function because ALLIANCE fills it while static variables of
    // several files are set up, in no fixed order. It is thus made at its first use.
    static std::map<std::string, AllianceTeller> all;
    return all;
}

std::map<std::string, sample::HourlyDeed>& sample::hourlyDeeds() {
    // Made at first use for the same reason, as HOURLY registers in the same way.
    static std::map<std::string, HourlyDeed> all;
    return all;
}

std::mt19937 sample::diceOf(const Json::Value& alliance, u32 salt) {
    // The same alliance, hour and salt give the same dice, so a deed can be worked out again with
    // the same outcome. Different salts keep deeds of one hour from sharing their luck.
    return std::mt19937(u32(alliance["hour"].asInt64() * 7919 + alliance["id"].asInt64() * 31 + salt));
}

// The members' deeds look alliances up as well, which mustn't begin the next hour before one is over.
struct CatchingUp {
    static inline bool isOn = false;
    // Only the outermost turn finds the flag down, and only that one lowers it again, also when a
    // deed throws. Inner calls of alliances() skip the catching up and get the alliances as they
    // are.
    const bool isFirst = !std::exchange(isOn, true);
    ~CatchingUp() {
        if (isFirst) isOn = false;
    }
};

Json::Value& sample::alliances(Server& server) {
    Json::Value& all = server.state["alliances"];
    if (all.isNull()) foundAlliances(server, all);
    // The turn lives until the end of this if statement, so the flag stays up during the whole
    // loop.
    if (const CatchingUp turn; turn.isFirst)
        for (Json::Value& alliance : all)
            if (alliance["hour"].asInt64() < server.now() / Hour) catchUp(server, alliance);
    return all;
}

Json::Value* sample::findAlliance(Server& server, int id) {
    Json::Value& all = alliances(server);
    const std::string key = std::to_string(id);
    // Asking first matters, because the index operator would add an empty alliance for an unknown
    // id.
    return all.isMember(key) ? &all[key] : nullptr;
}

Json::Value* sample::allianceOf(Server& server, const std::string& user) {
    // A player's own entry names his alliance, with 0 for none. Others are searched for in the
    // member lists, directly in the state, which catches up with nothing.
    if (server.state["players"].isMember(user)) {
        const int id = server.player(user)["alliance"].asInt();
        return id ? findAlliance(server, id) : nullptr;
    }
    for (Json::Value& alliance : server.state["alliances"])  // of a member who has no city yet
        if (alliance["members"].isMember(user)) return &alliance;
    return nullptr;
}

Json::Value* sample::allianceOf(Client& client) { return allianceOf(client.server, client.user); }

Json::Value& sample::memberOf(Client& client) { return (*allianceOf(client))["members"][client.user]; }

static int postOf(Client& client) {
    Json::Value* alliance = sample::allianceOf(client);
    // Who is in no alliance counts as a plain member, so leads() and manages() need no check of
    // their own.
    return alliance ? (*alliance)["members"][client.user]["post"].asInt() : sample::Post_Member;
}

bool sample::leads(Client& client) { return postOf(client) == Post_Leader; }
bool sample::manages(Client& client) { return leads(client) || postOf(client) == Post_Deputy; }

bool sample::isPlayed(Server& server, const std::string& user) {
    // The constant view yields null for a missing user, where the plain one would create an entry
    // for him.
    return !std::as_const(server.state)["players"][user]["key"].isNull();
}

std::vector<std::pair<std::string, Json::Value*>> sample::folk(Server& server, Json::Value& alliance) {
    std::vector<std::pair<std::string, Json::Value*>> all;
    Json::Value& members = alliance["members"];
    all.reserve(members.size());
    // The pointers lead into the alliance's own members, so changes through them last, but they
    // must not be used after that member is removed.
    for (auto member = members.begin(); member != members.end(); ++member)
        if (std::string user = member.name(); !isPlayed(server, user)) all.emplace_back(std::move(user), &*member);
    return all;
}

std::vector<Client*> sample::membersOnline(Server& server, const Json::Value& alliance) {
    std::vector<Client*> online = server.players();
    std::erase_if(online, [&](const Client* client) { return !alliance["members"].isMember(client->user); });
    return online;
}

std::string sample::leaderOf(const Json::Value& alliance) {
    const Json::Value& members = alliance["members"];
    for (auto member = members.begin(); member != members.end(); ++member)
        if ((*member)["post"] == Post_Leader) return member.name();
    return "";
}

bool sample::isFull(const Json::Value& alliance) { return int(alliance["members"].size()) >= memberLimit(alliance); }

int sample::memberLimit(const Json::Value& alliance) {
    Row level = table("Corps")->FirstChildElement()->FirstChildElement();
    // Level 0 is the first row and each level goes one row on, so level 2 reads the third. A level
    // beyond the table keeps the last row's limit.
    for (int i = 0; i < alliance["level"].asInt() && level->NextSiblingElement(); ++i)
        level = level->NextSiblingElement();
    return level->IntAttribute("LeaguerNum");
}

i64 sample::powerOf(const Json::Value& alliance) {
    i64 power = 0;
    for (const Json::Value& member : alliance["members"]) power += member["power"].asInt64();
    return power;
}

int sample::placeOf(Server& server, const Json::Value& alliance) {
    const i64 power = powerOf(alliance);
    // Only stronger alliances count, so equals share a place: powers of 90, 90 and 50 give 1, 1
    // and 3.
    return 1 + int(std::ranges::count_if(server.state["alliances"],
                                         [=](const Json::Value& other) { return powerOf(other) > power; }));
}

MSG_RESP_RANKCONSORTIA_TEMP sample::allianceEntry(Server& server, const Json::Value& alliance) {
    const std::string leader = leaderOf(alliance);
    return {.name = Text{alliance["name"].asString()},
            .leaderName = Text{alliance["members"][leader]["name"].asString()},
            .consortiaId = alliance["id"].asInt(),
            .rank = placeOf(server, alliance),
            .wealth = alliance["wealth"].asInt(),
            .power = i32(powerOf(alliance)),
            .joinPower = alliance["joinPower"].asUInt(),
            .leaderHead = headOf(server, leader),
            .memberCount = u8(alliance["members"].size()),
            .memberMax = u8(memberLimit(alliance)),
            .bannerId = u8(alliance["banner"].asUInt()),
            .needAudit = alliance["approves"].asBool()};
}

bool sample::spend(Json::Value& alliance, int amount) {
    // A negative amount is refused too, as subtracting it would fill the treasury.
    if (amount < 0 || amount > alliance["wealth"].asInt()) return false;
    alliance["wealth"] = alliance["wealth"].asInt() - amount;
    return true;
}

void sample::donate(Server& server, Json::Value& alliance, const std::string& user, int worth) {
    constexpr i64 Most = 2'000'000'000;
    Json::Value& member = alliance["members"][user];
    // The sum is made in 64 bits and capped below the largest int, so it can't wrap: 1,999,999,990
    // and 50 make 2,000,000,000. Donation and treasury are capped each on its own.
    const auto raise = [&](Json::Value& sum) { sum = int(std::min(sum.asInt64() + worth, Most)); };
    raise(member["donation"]);
    raise(alliance["wealth"]);
    announce(server, alliance, News_Donated, user, [&](AllianceNews& news) { news.amount = worth; });
}

// The player must be in an alliance, as the pointer is used unchecked.
void sample::donate(Client& client, int worth) { donate(client.server, *allianceOf(client), client.user, worth); }

void sample::writeLog(Server& server, Json::Value& alliance, E_LogEntry kind, const std::string& name,
                      const std::string& other) {
    constexpr Json::ArrayIndex Most = 1000;
    Json::Value entry;
    entry["when"] = Json::Int64(server.now());
    entry["kind"] = kind;
    entry["name"] = name;
    if (!other.empty()) entry["other"] = other;
    Json::Value &log = alliance["log"], oldest;
    log.append(entry);
    // New entries go to the end, so index 0 is the oldest, and the log stays at a thousand.
    if (log.size() > Most) log.removeIndex(0, &oldest);
}

void sample::announce(Server& server, const Json::Value& alliance, E_News kind, const std::string& user,
                      const NewsWriter& write) {
    for (Client* member : membersOnline(server, alliance)) {
        // The record is built anew for each member online, since tellers may answer differently
        // for each.
        Filled<MSG_RESP_CONSORTIAMYSELF> record = recordOf(*member);
        Filled<AllianceNews> news({.user = numberOf(user)});
        news->name(alliance["members"][user]["name"].asString());
        news->kind = kind;
        news->wealth = record->wealth;
        news->joinPower = record->joinPower;
        news->bannerId = record->bannerId;
        news->level = record->level;
        news->tech = record->tech;
        news->bargain = record->bargain;
        // The writer comes last and can therefore replace what was filled in above.
        if (write) write(*news);
        member->send(news);
    }
}

void sample::announce(Client& client, E_News kind, const NewsWriter& write) {
    if (const Json::Value* alliance = allianceOf(client)) announce(client.server, *alliance, kind, client.user, write);
}

void sample::tellAlliance(Client& client) { client.send(recordOf(client)); }

ALLIANCE(membership) {
    const Json::Value& member = alliance["members"][client.user];
    const std::string leader = sample::leaderOf(alliance);
    const Json::Value& first = alliance["members"][leader];
    record.consortiaId = alliance["id"].asInt();
    record.leaderUserId = numberOf(leader);
    record.power = sample::powerOf(alliance);
    record.name(alliance["name"].asString());
    record.notice(alliance["notice"].asString());
    record.leaderName(first["name"].asString());
    record.wealth = alliance["wealth"].asUInt();
    record.joinPower = alliance["joinPower"].asUInt();
    record.memberCount = i16(alliance["members"].size());
    record.memberMax = i16(sample::memberLimit(alliance));
    record.bannerId = u8(alliance["banner"].asUInt());
    record.level = u8(alliance["level"].asUInt());
    record.post = u8(member["post"].asUInt());
    record.rank = u32(sample::placeOf(client.server, alliance));
    record.donation = member["donation"].asInt();
    record.eraseStock = alliance["erasers"].asUInt();
    record.leaderHead = sample::headOf(client.server, leader);
    record.needAudit = alliance["approves"].asBool();
}

// Members see each other as they were at their last login.
ENTER(alliance) {
    if (Json::Value* alliance = sample::allianceOf(client)) {
        Json::Value& member = (*alliance)["members"][client.user];
        // The entry is refreshed before the player is told, so that the record already counts his
        // present power.
        member["name"] = client.player().get("name", "Traveller");
        member["power"] = sample::battlePower(client.player());
        member["seen"] = Json::Int64(client.server.now());
    }
    sample::tellAlliance(client);
}

ANSWER(2206) { sample::tellAlliance(client); }
