#include "sample/server/Alliance.h"

#include "sample/server/AllianceFolk.h"
#include "sample/server/Opponents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Server;

namespace {

constexpr i64 Hour = 3600;

i64 numberOf(const std::string& user) { return strtoll(user.c_str(), nullptr, 10); }

// What others do in an alliance while nobody looks; of a long absence only the last day.
void catchUp(Server& server, Json::Value& alliance) {
    constexpr i64 Most = 24;
    const i64 now = server.now() / Hour;
    Json::Value& hour = alliance["hour"];
    hour = Json::Int64(std::max(hour.asInt64(), now - Most));
    while (hour.asInt64() < now) {  // a deed that is announced may go on with the next hours itself
        hour = hour.asInt64() + 1;
        for (const auto& [name, deed] : sample::hourlyDeeds()) deed(server, alliance);
    }
}

Message recordOf(Client& client) {
    constexpr i32 None = -1;
    Message record(2207, 812);
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) {
        const i64 wait = client.player()["allianceWait"].asInt64() - client.server.now();
        return record.set<i32>(4, None).set<i64>(16, std::max<i64>(wait, 0)).set<u8>(528, 1);
    }
    for (const auto& [name, tell] : sample::allianceTellers()) tell(client, *alliance, record);
    return record;
}

void copy(const Message& from, size_t begin, size_t end, Message& to, size_t at) {
    to.bytes().replace(at, end - begin, from.bytes(), begin, end - begin);
}

}  // namespace

std::map<std::string, sample::AllianceTeller>& sample::allianceTellers() {
    static std::map<std::string, AllianceTeller> all;
    return all;
}

std::map<std::string, sample::HourlyDeed>& sample::hourlyDeeds() {
    static std::map<std::string, HourlyDeed> all;
    return all;
}

std::mt19937 sample::diceOf(const Json::Value& alliance, u32 salt) {
    return std::mt19937(u32(alliance["hour"].asInt64() * 7919 + alliance["id"].asInt64() * 31 + salt));
}

Json::Value& sample::alliances(Server& server) {
    Json::Value& all = server.state["alliances"];
    if (all.isNull()) foundAlliances(server, all);
    for (Json::Value& alliance : all)
        if (alliance["hour"].asInt64() < server.now() / Hour) catchUp(server, alliance);
    return all;
}

Json::Value* sample::findAlliance(Server& server, int id) {
    Json::Value& all = alliances(server);
    const std::string key = std::to_string(id);
    return all.isMember(key) ? &all[key] : nullptr;
}

Json::Value* sample::allianceOf(Server& server, const std::string& user) {
    const int id = server.state["players"].isMember(user) ? server.player(user)["alliance"].asInt() : 0;
    return id ? findAlliance(server, id) : nullptr;
}

Json::Value* sample::allianceOf(Client& client) { return allianceOf(client.server, client.user); }

Json::Value& sample::memberOf(Client& client) { return (*allianceOf(client))["members"][client.user]; }

static int postOf(Client& client) {
    Json::Value* alliance = sample::allianceOf(client);
    return alliance ? (*alliance)["members"][client.user]["post"].asInt() : sample::Post_None;
}

bool sample::leads(Client& client) { return postOf(client) == Post_Leader; }
bool sample::manages(Client& client) { return leads(client) || postOf(client) == Post_Deputy; }

bool sample::isPlayed(Server& server, const std::string& user) {
    return server.state["players"].isMember(user) && server.player(user).isMember("key");
}

std::vector<std::pair<std::string, Json::Value*>> sample::folk(Server& server, Json::Value& alliance) {
    std::vector<std::pair<std::string, Json::Value*>> all;
    Json::Value& members = alliance["members"];
    all.reserve(members.size());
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
    return 1 + int(std::ranges::count_if(server.state["alliances"],
                                         [=](const Json::Value& other) { return powerOf(other) > power; }));
}

void sample::describe(Server& server, const Json::Value& alliance, Message& message, size_t at) {
    const Json::Value& leader = alliance["members"][leaderOf(alliance)];
    message.text(at, 31, alliance["name"].asString()).text(at + 32, 31, leader["name"].asString());
    message.set<i32>(at + 64, alliance["id"].asInt()).set<i32>(at + 68, placeOf(server, alliance));
    message.set<i32>(at + 72, alliance["wealth"].asInt()).set<i32>(at + 76, i32(powerOf(alliance)));
    message.set<u32>(at + 80, alliance["joinPower"].asUInt()).set<u32>(at + 84, leader["avatar"].asUInt());
    message.set<u8>(at + 89, u8(alliance["members"].size())).set<u8>(at + 90, u8(memberLimit(alliance)));
    message.set<u8>(at + 91, u8(alliance["banner"].asUInt())).set<u8>(at + 92, alliance["approves"].asBool());
}

bool sample::spend(Json::Value& alliance, int amount) {
    if (amount < 0 || amount > alliance["wealth"].asInt()) return false;
    alliance["wealth"] = alliance["wealth"].asInt() - amount;
    return true;
}

void sample::donate(Server& server, Json::Value& alliance, const std::string& user, int worth) {
    constexpr i64 Most = 2'000'000'000;
    Json::Value& member = alliance["members"][user];
    const auto raise = [&](Json::Value& sum) { sum = int(std::min(sum.asInt64() + worth, Most)); };
    raise(member["donation"]);
    raise(alliance["wealth"]);
    announce(server, alliance, News_Donated, user, [&](Message& news) { news.set<i32>(344, worth); });
}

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
    if (log.size() > Most) log.removeIndex(0, &oldest);
}

void sample::announce(Server& server, const Json::Value& alliance, E_News kind, const std::string& user,
                      const NewsWriter& write) {
    for (Client* member : membersOnline(server, alliance)) {
        const Message record = recordOf(*member);
        Message news(2257, 760);
        news.set<i32>(4, alliance["id"].asInt())
            .set<i64>(8, numberOf(user))
            .text(24, 31, alliance["members"][user]["name"].asString());
        news.set<u8>(356, kind);
        copy(record, 356, 360, news, 348);  // the treasury
        copy(record, 360, 364, news, 352);  // the power that newcomers need
        copy(record, 368, 370, news, 357);  // banner and level
        copy(record, 532, 744, news, 448);  // technology
        copy(record, 752, 812, news, 664);  // the bargain
        if (write) write(news);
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
    record.set<i32>(4, alliance["id"].asInt()).set<i64>(16, numberOf(leader)).set<i64>(24, sample::powerOf(alliance));
    record.text(32, 31, alliance["name"].asString()).text(64, 255, alliance["notice"].asString());
    record.text(320, 31, first["name"].asString()).set<u32>(356, alliance["wealth"].asUInt());
    record.set<u32>(360, alliance["joinPower"].asUInt()).set<i16>(364, i16(alliance["members"].size()));
    record.set<i16>(366, i16(sample::memberLimit(alliance))).set<u8>(368, u8(alliance["banner"].asUInt()));
    record.set<u8>(369, u8(alliance["level"].asUInt())).set<u8>(370, u8(member["post"].asUInt()));
    record.set<u32>(420, u32(sample::placeOf(client.server, alliance))).set<i32>(424, member["donation"].asInt());
    record.set<u32>(444, alliance["erasers"].asUInt()).set<u32>(524, first["avatar"].asUInt());
    record.set<u8>(528, alliance["approves"].asBool());
}

// Members know each other as they were when they came in last.
ENTER(alliance) {
    if (Json::Value* alliance = sample::allianceOf(client)) {
        Json::Value& member = (*alliance)["members"][client.user];
        member["name"] = client.player().get("name", "Traveller");
        member["power"] = sample::battlePower(client.player());
        member["seen"] = Json::Int64(client.server.now());
    }
    sample::tellAlliance(client);
}

ANSWER(2206) { sample::tellAlliance(client); }
