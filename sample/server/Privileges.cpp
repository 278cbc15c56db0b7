// Privileges: advantages that are bought for a time.
#include "sample/server/Privileges.h"

#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/PrivilegeHandler.h"
#include "sample/server/Notice.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Row;
using enum sample::E_Kind;

namespace {

// Looks through the lists of the table in turn and gives null for an unknown id, which callers
// with an id from a request must check.
Row rowOf(int id) {
    for (Row list : sample::table("Privilege"))
        if (Row row = sample::findRow(list, id, "ID")) return row;
    return nullptr;
}

// player["privileges"]: {id: {until, used}}
Json::Value& kept(Client& client, int id) { return client.player()["privileges"][std::to_string(id)]; }
const Json::Value& known(Client& client, int id) {
    return std::as_const(client.player())["privileges"][std::to_string(id)];  // asking leaves nothing behind
}
u32 secondsLeft(Client& client, int id) {
    // Without the lower bound a privilege that has ended would give a negative number, and as u32
    // a huge time. One that was never bought has an end of 0 and gives 0 as well.
    return u32(std::max<i64>(known(client, id)["until"].asInt64() - client.server.now(), 0));
}

void tell(Client& client, int id) {
    client.send(Filled<MSG_RESP_UPDATE_PRIVILEGE>(
        {.seconds = u32(secondsLeft(client, id)), .used = u8(known(client, id)["used"].asInt()), .id = u8(id)}));
}

}  // namespace

int sample::usesOfPrivilege(Client& client, E_PrivilegeCorrelation id) {
    return secondsLeft(client, id) ? rowOf(id)->IntAttribute("Effective") - known(client, id)["used"].asInt() : 0;
}

int sample::privilege(Client& client, E_PrivilegeCorrelation id) {
    // An "Effective" of 0 means that uses aren't limited. With 3 allowed and 3 used the privilege
    // gives 0, even if time is left.
    const bool isUsedUp = rowOf(id)->IntAttribute("Effective") && usesOfPrivilege(client, id) <= 0;
    return secondsLeft(client, id) && !isUsedUp ? rowOf(id)->IntAttribute("Parameter") : 0;
}

int sample::cheaper(Client& client, E_PrivilegeCorrelation id, int price) {
    return int(Prices::Privileged(unsigned(price), privilege(client, id)));
}

void sample::usePrivilege(Client& client, E_PrivilegeCorrelation id, int count) {
    if (!privilege(client, id)) return;
    // Counts no more uses than are left: with 3 allowed, 2 used and a count of 5, it adds 1. Where
    // uses aren't limited, it adds 0.
    sample::addTo(kept(client, id)["used"], std::min(count, usesOfPrivilege(client, id)));
    tell(client, id);
}

ENTER(privileges) {
    client.send(Message(2530, 5).set<u8>(4, 1));
    Filled<MSG_RESP_PRIVILEGE_INFO> told;
    // The names are a copy, so entries can be removed during the loop. A lapsed privilege is
    // reported once, since its entry goes with the notice.
    for (const std::string& id : client.player()["privileges"].getMemberNames()) {
        const int number = atoi(id.c_str());
        if (!secondsLeft(client, number)) {
            client.player()["privileges"].removeMember(id);
            sample::notify(client.server, client.user, sample::Notice_Lapsed);
            continue;
        }
        told->privileges({.seconds = u32(secondsLeft(client, number)),
                          .id = u8(number),
                          .used = u8(known(client, number)["used"].asInt())});
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_BUYPRIVILEGEITEM) {
    const int id = request.privilege;
    Row row = rowOf(id);
    constexpr u32 Early = 5;  // seconds by which the game ends privileges before they end here
    const u32 left = secondsLeft(client, id);
    // The row is tested before its price is read. A privilege without a price can't be bought, nor
    // one that still has more than 5 seconds.
    if (!row || !row->IntAttribute("Gem") || request.withItem || left > Early) return;
    if (!pay(client, Credit, row->IntAttribute("Gem"), false)) return;
    kept(client, id) = Json::objectValue;
    // The rest of the old time isn't lost: with 3 seconds left and a "Time" of 3600, it ends in
    // 3603 seconds. That rest had to be read before the entry was emptied, which also sets the
    // uses back to 0.
    kept(client, id)["until"] = Json::Int64(client.server.now() + left + row->IntAttribute("Time"));
    tell(client, id);
}
