// Packs for whoever lacks something. Each comes for some hours, and not again for some days.
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Presents.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;
using sample::Task;
using enum sample::E_Kind;

namespace {

enum E_Update : u8 { IsNew = 1, RowsChanged };

// player["packs"]: {id: {until, bought: {part}}}
Json::Value& kept(Client& client, Row pack) { return client.player()["packs"][pack->Attribute("Id")]; }

int secondsLeft(Client& client, Row pack) {
    return int(std::max<i64>(kept(client, pack)["until"].asInt64() - client.server.now(), 0));
}

// Deeds count from the moment when the pack came.
Task taskOf(Row pack, int part, Row row) {
    return {"pack" + std::string(pack->Attribute("Id")), std::to_string(part), row->Attribute("Count"),
            row->IntAttribute("Goal")};
}

void writePart(Client& client, Message& message, size_t at, Row pack, int part, Row row) {
    enum : u8 { ForDiamonds = 1, ForCredit, ForDeeds };
    const int diamonds = row->IntAttribute("Diamonds"), credit = row->IntAttribute("Credit");
    const std::vector<Goods> rewards = sample::goods(row->Attribute("Reward"));
    const bool isBought = kept(client, pack)["bought"].isMember(std::to_string(part));
    message.set<u32>(at + 4, u32(diamonds + credit)).set<u16>(at + 8, u16(credit)).set<u8>(at + 10, u8(part));
    message.set<u8>(at + 12, isBought).set<u8>(at + 13, diamonds ? ForDiamonds : credit ? ForCredit : ForDeeds);
    message.set<u8>(at + 14, u8(rewards.size())).set<u8>(at + 15, isBought);
    if (row->Attribute("Count"))
        message.set<u32>(at, u32(row->IntAttribute("Goal")))
            .set<u32>(at + 16, u32(reached(client, taskOf(pack, part, row)).progress));
    for (size_t i = 0; i < rewards.size(); ++i)
        message.set<u16>(at + 20 + 6 * i, u16(rewards[i].amount))
            .set<u16>(at + 22 + 6 * i, u16(rewards[i].id))
            .set<u8>(at + 24 + 6 * i, u8(rewards[i].kind));
}

void writePack(Client& client, Message& message, Row pack, E_Update update) {
    constexpr size_t At = 8;
    message.set<u32>(At, u32(secondsLeft(client, pack)))
        .set<u16>(At + 4, u16(pack->IntAttribute("Id")))
        .set<u8>(At + 6, update);
    message.text(At + 8, 127, pack->Attribute("Name")).text(At + 136, 255, pack->Attribute("Text"));
    int part = 0;
    for (Row row = pack->FirstChildElement(); row; row = row->NextSiblingElement(), ++part)
        writePart(client, message, At + 392 + 56 * size_t(part), pack, part + 1, row);
    message.set<u8>(At + 7, u8(part));
}

void tell(Client& client, Row pack, E_Update update) {
    Message message(1955, 736);
    writePack(client, message, pack, update);
    client.send(message);
}

template <class F>
void eachOnOffer(Client& client, F visit) {
    for (Row pack : sample::table("LimitedPacks"))
        if (client.player()["packs"].isMember(pack->Attribute("Id")) && secondsLeft(client, pack)) visit(pack);
}

void buy(Client& client, int id, int part, bool withDiamonds) {
    enum : u8 { Bought, Gone, Claimed, TooPoor, NoRoom };
    Row pack = sample::findRow(sample::table("LimitedPacks"), id), row = pack ? pack->FirstChildElement() : nullptr;
    for (int i = 1; row && i < part; ++i) row = row->NextSiblingElement();
    const auto refusal = [&]() -> u8 {
        if (!row || part < 1 || !secondsLeft(client, pack)) return Gone;
        if (kept(client, pack)["bought"].isMember(std::to_string(part))) return Claimed;
        const int diamonds = row->IntAttribute("Diamonds"), credit = row->IntAttribute("Credit");
        const std::vector<Goods> rewards = sample::goods(row->Attribute("Reward"));
        if (withDiamonds != (diamonds > 0)) return Gone;
        if (!hasRoom(client, rewards)) return NoRoom;
        if (row->Attribute("Count") && !reached(client, taskOf(pack, part, row)).done) return Gone;
        if (!pay(client, diamonds ? Diamonds : Credit, diamonds + credit, false)) return TooPoor;
        kept(client, pack)["bought"][std::to_string(part)] = true;
        give(client, rewards);
        return Bought;
    };
    const u8 result = refusal();
    client.send(Message(1953, 9).set<u16>(4, u16(id)).set<u8>(6, u8(part)).set<u8>(7, result).set<u8>(8, withDiamonds));
}

void tellAll(Client& client) {
    std::vector<Row> packs;
    eachOnOffer(client, [&](Row pack) { packs.push_back(pack); });
    for (Row pack : packs) {
        Message message(1951, 736);
        writePack(client, message, pack, RowsChanged);
        client.send(message.set<u8>(4, 1).set<u8>(6, pack == packs.back()).set<u8>(7, 1));
    }
}

}  // namespace

ENTER(limitedPacks) { tellAll(client); }

// Something is lacking. The pack against it comes, unless it was there lately.
ANSWER(1956) {
    Row packs = sample::table("LimitedPacks");
    const int lack = request.get<u8>(12), pause = packs->IntAttribute("Pause") * 86400;
    Row pack = sample::findRow(packs, lack, "Lack");
    if (!pack) return;
    Json::Value& offer = kept(client, pack);
    if (offer["until"].asInt64() && client.server.now() < offer["until"].asInt64() + pause) return;
    offer = Json::objectValue;
    offer["until"] = Json::Int64(client.server.now() + pack->IntAttribute("Hours") * 3600);
    sample::begin(client, "pack" + std::string(pack->Attribute("Id")));
    tell(client, pack, IsNew);
}

ANSWER(1952) { buy(client, request.get<u16>(8), request.get<u8>(10), false); }
PURCHASE(26) { buy(client, request.get<i32>(20), request.get<i32>(24), true); }

HEARS(limitedPacks) {
    eachOnOffer(client, [&](Row pack) {
        for (Row row : pack)
            if (row->Attribute("Count") && deed == row->Attribute("Count")) return tell(client, pack, RowsChanged);
    });
}
