// From the login server to the game server and into the city.
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Sessions.h"

using sample::Filled;
using sample::Message;

namespace {

constexpr size_t SessionKey = 12;  // its length

u64 numberOf(const std::string& user) { return strtoull(user.c_str(), nullptr, 10); }

}  // namespace

ANSWER(MSG_REQUEST_CLIENTLOGIN) {
    const std::string user = std::to_string(request.me);
    const Json::Value& player = std::as_const(client.server.state)["players"][user];  // perhaps unknown here
    if (player["key"] != request.key()) {
        client.send(Filled<MSG_CLIENT_LOGINTOLRESP>({.result = 1}));
        return client.close();
    }
    std::string& ticket = sample::sessions()[user].ticket;
    if (ticket.empty()) ticket = sample::newKey(24);  // an earlier try may arrive late, on a line that stalled
    Filled<MSG_RESP_LOGINSERVERVALIDATE> answer({.port = u32(client.server.port())});
    answer->address("127.0.0.1");
    answer->ticket(ticket);
    client.send(answer);
}

ANSWER(MSG_REQUEST_GAMESERVERLOGIN) {
    const std::string user = std::to_string(request.me);
    const std::string ticket = request.ticket();
    const bool accepted = !ticket.empty() && ticket == sample::sessions()[user].ticket;
    const std::string key = accepted ? sample::newKey(SessionKey) : "";
    client.send(Message(505, 28).set<u8>(4, accepted ? 0 : 7).text(16, SessionKey, key));  // no zero follows the key
    if (!accepted) return client.close();
    client.server.enter(client, user, key);
}

// A connection that fell silent is taken up again.
ANSWER(MSG_REQUEST_WEAKNETLOGIN) {
    const std::string user = std::to_string(request.me);
    const std::string key(request.key.data(), strnlen(request.key.data(), request.key.size()));
    if (key.empty() || key != sample::sessions()[user].key)
        return client.send(Filled<MSG_RESP_WEAKNETLOGIN>({.result = 1}));
    client.server.enter(client, user, key);
    Filled<MSG_RESP_WEAKNETLOGIN> answer;
    answer->sequence = client.server.sequences[user];
    client.send(answer);
    for (const auto& [name, resume] : sample::resumptions()) resume(client);
}

static void tellTime(sample::Client& client) {
    Filled<ActiveAnswer> told({.value = u32(client.server.now() % 86400)});
    told->serverTime = u32(client.server.now());
    client.send(told);
}
ANSWER(1003) { tellTime(client); }
RESUME(clock) { tellTime(client); }

std::map<std::string, sample::RoleTeller>& sample::roleTellers() {
    static std::map<std::string, RoleTeller> all;
    return all;
}

ANSWER(MSG_REQUEST_ENTERGAME) {
    client.server.sequences[client.user] = 1;  // the session's first request
    client.player()["language"] = request.language;
    tellTime(client);  // the greetings' ends count from it
    for (const auto& [name, greet] : sample::greetings()) greet(client);
    const Json::Value& player = client.player();
    Filled<MSG_DBSERVER_ROLEINFO> role({.user = i64(numberOf(client.user))});
    const char* stranger = player["guide"].isNull() ? "Traveller" : "";  // guided players choose a name themselves
    role->name(player.get("name", stranger).asString());
    for (const sample::Resource& resource : sample::resources())
        if (resource.inRole) (*role).*resource.inRole = player[resource.name].asUInt();
    role->battlePower = u32(client.toldPower = sample::battlePower(player));
    role->battleReports = 15;  // battles and duels may be watched again
    role->serverTime = u32(client.server.now());
    role->serverClock = i32(client.server.now() % 86400);
    role->weakNetSwitch = true;  // silent connections may be taken up
    role->chatOpen = true;
    role->guideLow = role->guideHigh = -1;  // the guide is over, unless the guide's own teller says otherwise
    role->unlockedHeroGrids = u8(player["heroPlaces"].asUInt());
    role->items460 = u16(player["bagPlaces"].asUInt());
    for (const auto& [name, tell] : sample::roleTellers()) tell(client, *role);
    // The game leads only him through the opening who knows no story. Told once more, it passes over those he knows.
    if (sample::isInOpening(player)) {
        Filled<MSG_DBSERVER_ROLEINFO> beginner = role;
        beginner->guideLow = beginner->guideHigh = 0;
        client.send(beginner);
    }
    client.send(role);
}
