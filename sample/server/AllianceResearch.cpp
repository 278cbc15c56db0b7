// The blessings of an alliance: members buy them with their own wealth, two at a time, and its leader raises them for
// all. They bring more loot.
// alliance["blessings"] is {kind: the id of its level}, player()["blessings"] {id: when it ends}.
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

namespace {

constexpr int House = 2;
constexpr i64 Lasts = 24 * 3600;
constexpr Json::ArrayIndex Places = 2;

// The children of this row are the levels of all blessings, one row for each level.
Row blessings() { return sample::findRow(sample::table("Corps"), 1, "KindID"); }
Row rowOf(int id) { return sample::findRow(blessings(), id, "ID"); }

// Null at the highest level, which is how the upgrade below learns that there is nothing left to
// raise.
Row nextOf(Row row) {
    for (Row next : blessings())
        if (number(next, "GroupID") == number(row, "GroupID") && number(next, "Level") == number(row, "Level") + 1)
            return next;
    return nullptr;
}

// The client must be in an alliance: the pointer is used unchecked, and both callers test it
// first.
bool isOpen(Client& client, Row row) {
    Json::Value& city = allianceCity(client.server, *sample::allianceOf(client));
    return sample::highestCityLevel(city, House) >= number(row, "FrontID");
}

// The level of a blessing that the alliance has reached, or the first.
int current(const Json::Value& alliance, Row row) {
    const std::string kind = row->Attribute("GroupID");
    // A blessing never raised has no entry, so the walk goes down to level 1. It relies on the
    // levels of a group having consecutive ids: from id 13 at level 3 to 12, then 11.
    if (alliance["blessings"].isMember(kind)) return alliance["blessings"][kind].asInt();
    while (number(row, "Level") > 1) row = rowOf(number(row, "ID") - 1);
    return number(row, "ID");
}

// Drops what has ended whenever it is read, so callers see only running blessings and need no
// check of the time. One that ends exactly now is gone.
Json::Value& own(Client& client) {
    Json::Value& all = client.player()["blessings"];
    if (all.isNull()) all = Json::Value(Json::objectValue);
    // The names are a copy, so removing members doesn't disturb the loop.
    for (const std::string& id : all.getMemberNames())
        if (all[id].asInt64() <= client.server.now()) all.removeMember(id);
    return all;
}

// Sends the whole list each time, even an empty one, so the client also learns that its last
// blessing has ended.
void tell(Client& client) {
    Filled<MSG_RESP_DOMAIN_BUFFERINFO> told;
    Filled<MSG_RESP_DOMAIN_BATTLE_BUFFER> battle;
    for (const std::string& id : own(client).getMemberNames()) {
        told->buffs({.id = std::stoi(id), .seconds = i32(own(client)[id].asInt64() - client.server.now())});
        battle->buffs(std::stoi(id));
    }
    client.send(told);
    client.send(battle);
}

}  // namespace

int sample::lootBonus(Client& client) { return lootBonus(own(client)); }

// Adds up whatever it is given without looking at end times; the overload for a client drops the
// ended ones first. Percentages are summed, so 5 and 10 give 15.
int sample::lootBonus(const Json::Value& blessings) {
    int percent = 0;
    for (const std::string& id : blessings.getMemberNames())
        percent += number(rowOf(std::stoi(id)), "ResourcesAddition");
    return percent;
}

ALLIANCE(blessings) {
    // Walks the values, which are the level ids, and not the kinds that serve as keys. The ids
    // have to fit into a byte.
    for (const Json::Value& id : alliance["blessings"]) record.buffs.at(record.buffCount++) = u8(id.asUInt());
}

ENTER(blessings) { tell(client); }

TICK(blessings) {
    // Must be read before own() removes anything, since the difference in size is the only sign
    // that a blessing has ended.
    const Json::ArrayIndex before = client.player()["blessings"].size();
    if (before && own(client).size() != before) tell(client);
}

ANSWER(MSG_REQUEST_DOMAINBUYBUFFER) {
    enum { Done, Refused };
    enum { Buy, Cancel };
    const std::string id = std::to_string(request.buff);
    const u8 operation = request.operation;
    // Null for an unknown id as well as for a client without an alliance, so one test covers both
    // and the alliance can be used below.
    Row row = sample::allianceOf(client) ? rowOf(request.buff) : nullptr;
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_DOMAIN_BUY_BUFFER>({.result = result, .operation = operation}));
    };
    if (!row) return answer(Refused);
    if (operation == Cancel) {
        // Nothing is paid back, and cancelling a blessing that isn't held still counts as done.
        own(client).removeMember(id);
    } else {
        // Only the level the alliance stands at can be bought, neither a lower nor a higher one.
        const bool isOffered = current(*sample::allianceOf(client), row) == number(row, "ID") && isOpen(client, row);
        if (!isOffered || own(client).isMember(id) || own(client).size() >= Places) return answer(Refused);
        // Paying comes after every other test, so a refusal takes no wealth.
        if (!pay(client, sample::AllianceWealth, number(row, "CostMoney"), false)) return answer(Refused);
        own(client)[id] = Json::Int64(client.server.now() + Lasts);
    }
    tell(client);
    answer(Done);
}

// What members have bought of the last level lasts on as the next one.
ANSWER(MSG_REQUEST_DOMAINBUFFUPGRADE) {
    enum : u8 { Done, Refused };
    Json::Value* alliance = sample::allianceOf(client);
    Row row = rowOf(request.buff), next = row ? nextOf(row) : nullptr;
    // The order matters: the null tests guard what follows, and spend() stands last so that a
    // failed test costs nothing. The price is in the row of the present level: going from 2 to 3
    // costs the UpgradeMoney of level 2.
    const bool isAllowed = alliance && next && sample::leads(client) && isOpen(client, next) &&
                           current(*alliance, row) == number(row, "ID") &&
                           sample::spend(*alliance, number(row, "UpgradeMoney"));
    client.send(Filled<MSG_RESP_DOMAIN_BUFFER_UPGRADE>({.result = isAllowed ? Done : Refused}));
    if (!isAllowed) return;
    (*alliance)["blessings"][row->Attribute("GroupID")] = number(next, "ID");
    // Goes through all members, not just those online, so that nobody keeps an id of the old
    // level.
    for (const std::string& user : (*alliance)["members"].getMemberNames()) {
        if (!isPlayed(client.server, user)) continue;
        Json::Value& bought = client.server.player(user)["blessings"];
        const std::string before = row->Attribute("ID");
        if (!bought.isMember(before)) continue;
        // The end time moves along unchanged: five hours left stay five hours. The old id has to
        // go, or it would fill a second place and add its loot too.
        bought[next->Attribute("ID")] = bought[before];
        bought.removeMember(before);
    }
    // Only after the loop, so that each member online is sent the new ids.
    for (Client* member : sample::membersOnline(client.server, *alliance)) tell(*member);
    announce(client, sample::News_Research, [&](sample::AllianceNews& news) { news.buff = u16(number(next, "ID")); });
}
