#include "sample/server/Activities.h"

#include "sample/server/Role.h"

using sample::Client;
using sample::Message;
using sample::Row;

constexpr i64 Week = 7 * 86400;
constexpr i32 ZoneOffset = -5 * 3600;  // events count in the zone's time

ROLE(activities) {
    std::ignore = client;  // it is the same for all
    role.set<i32>(736, ZoneOffset);
}

std::map<int, sample::ActivityTeller>& sample::activities() {
    static std::map<int, ActivityTeller> all;
    return all;
}

Row sample::activity(int id) { return findRow(table("Activities"), id); }
u32 sample::secondsOfActivity(Client& client) { return u32(Week - client.server.now() % Week); }

static Json::Value& ofThisWeek(const sample::Server& server, Json::Value& state) {
    const i64 week = server.now() / Week;
    if (state["week"].asInt64() != week) {
        state = Json::objectValue;
        state["week"] = Json::Int64(week);
    }
    return state;
}

Json::Value& sample::stateOfActivity(Client& client, int id) {
    return ofThisWeek(client.server, client.player()["activities"][std::to_string(id)]);
}

Json::Value& sample::stateOfActivity(Server& server, int id) {
    return ofThisWeek(server, server.state["activities"][std::to_string(id)]);
}

ANSWER(6050) {
    client.send(Message(6051, 184));
    Message message(6052, 980);
    const u32 start = u32(client.server.now() / Week * Week + ZoneOffset - 1);
    u8 count = 0;
    for (Row row = sample::table("Activities")->FirstChildElement(); row; row = row->NextSiblingElement()) {
        const size_t at = 20 + 80 * size_t(count++);
        message.text(at, 63, row->Attribute("Name"))
            .set<u8>(at + 64, u8(row->IntAttribute("Type")))
            .set<u8>(at + 65, u8(row->IntAttribute("Id")));
        message.set<u8>(at + 66, 1).set<u32>(at + 68, start).set<u32>(at + 72, u32(start + Week));
    }
    client.send(message.set<u8>(16, count).set<u8>(17, 1));
}

ANSWER(6053) {
    constexpr u8 WholeText = 3;
    const int id = request.get<u8>(21);
    const auto teller = sample::activities().find(id);
    if (teller == sample::activities().end() || !sample::activity(id)) return;
    client.send(Message(6529, 784)
                    .set<u8>(4, u8(id))
                    .set<u8>(5, WholeText)
                    .text(16, 767, sample::activity(id)->Attribute("Text")));
    teller->second(client, request);
}
