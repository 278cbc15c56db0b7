#include "sample/server/Mail.h"

#include "sample/server/Opponents.h"

using sample::Client;
using sample::Message;

// player["mails"]: the last battles against him, the newest first: [{id, user, name, power, ownPower, time, money,
//                                                                    crystal, video, result, info, read}]
static const Json::Value& mails(Client& client) { return client.player()["mails"]; }

static void tellNew(Client& client) {
    const auto isNew = [](const Json::Value& mail) { return !mail["read"].asBool(); };
    client.send(Message(1112, 8).set<i32>(4, i32(std::ranges::count_if(mails(client), isNew))));
}

ENTER(mail) { tellNew(client); }

void sample::mailBattle(Client& attacker, const std::string& user, const Outcome& outcome, const Message& result) {
    constexpr Json::ArrayIndex Room = 30;
    Json::Value &own = attacker.player(), &victim = attacker.server.player(user);
    Json::Value mail, kept(Json::arrayValue);
    mail["id"] = victim["mails"].empty() ? 1 : victim["mails"][0]["id"].asInt() + 1;
    mail["user"] = attacker.user;
    mail["name"] = own.get("name", "Traveller");
    mail["power"] = battlePower(own);
    mail["ownPower"] = battlePower(victim);
    mail["time"] = Json::Int64(attacker.server.now());
    mail["money"] = outcome.money;
    mail["crystal"] = outcome.crystal;
    mail["video"] = own["report"];
    mail["result"] = result.get<u8>(4);
    mail["info"] = result.text(32, 511);
    kept.append(mail);
    for (const Json::Value& older : victim["mails"])
        if (kept.size() < Room) kept.append(older);
    victim["mails"] = kept;
    if (Client* online = attacker.server.online(user)) tellNew(*online);
}

ANSWER(1102) {
    constexpr Json::ArrayIndex PerPage = 8;
    const Json::Value& all = mails(client);
    const Json::ArrayIndex page = request.get<i32>(8) & 0xff;
    Message answer(1103, 968);
    u8 count = 0;
    for (Json::ArrayIndex i = page * PerPage; i < all.size() && count < PerPage; ++i) {
        const Json::Value& mail = all[i];
        const size_t at = 8 + 120 * count++;
        answer.text(at + 32, 31, mail["name"].asString());
        answer.set<i64>(at + 64, client.server.now() - mail["time"].asInt64());
        answer.set<i64>(at + 72, std::stoll(mail["user"].asString())).set<i32>(at + 80, mail["id"].asInt());
        answer.set<i32>(at + 84, mail["money"].asInt()).set<i32>(at + 88, mail["power"].asInt());
        answer.set<i32>(at + 100, mail["crystal"].asInt()).set<u32>(at + 104, mail["video"].asUInt());
        answer.set<u8>(at + 108, 1)
            .set<u8>(at + 109, mail["read"].asBool())
            .set<u8>(at + 110, u8(mail["result"].asUInt()));
        answer.set<u32>(at + 112, mail["ownPower"].asUInt());
    }
    client.send(answer.set<u8>(4, u8(page)).set<u8>(5, count).set<u16>(6, u16(all.size())));
}

ANSWER(1105) {
    const int id = request.get<i32>(8);
    for (Json::Value& mail : client.player()["mails"]) {
        if (mail["id"].asInt() != id) continue;
        mail["read"] = true;
        client.send(Message(1106, 520).set<i32>(4, id).text(8, 511, mail["info"].asString()));
    }
}
