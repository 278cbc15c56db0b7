// Each hour has its holidays, and each of them a gift for everybody.
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

static const sample::Season s_season({{0, 7}});

static Json::Value& taken(Client& client, Row holiday) {
    return s_season.kept(client.server, client.player()["holidays"])[holiday->Attribute("Id")];
}

static void tell(Client& client) {
    std::vector<Row> waiting;
    for (Row row : sample::table("Holidays"))
        if (!taken(client, row).asBool()) waiting.push_back(row);
    if (waiting.empty()) client.send(Message(6106, 702).set<u8>(701, 1));  // he may not know that he has the last one
    for (Row row : waiting) {
        Message message(6106, 702);
        message.set<u32>(4, u32(s_season.left(client.server))).set<u8>(8, u8(row->IntAttribute("Id")));
        message.set<u8>(9, u8(row->IntAttribute("Icon"))).set<u8>(10, u8(row->IntAttribute("Picture")));
        message.text(12, 127, row->Attribute("Title")).text(140, 511, row->Attribute("Text"));
        const u8 count = writePackedGoods(message, 652, sample::goods(row->Attribute("Rewards")));
        client.send(message.set<u8>(11, count).set<u8>(701, row == waiting.back()));
    }
}

// They open by themselves, so only who is guided like a real player hears of them.
ENTER(holidayGifts) {
    if (client.server.guides) tell(client);
}
// Whoever is still there sees the next ones, too.
TICK(holidayGifts) {
    Json::Value& kept = client.player()["holidays"];
    if (client.server.guides && sample::begins(kept, [&] { s_season.kept(client.server, kept); })) tell(client);
}

ANSWER(6107) {
    enum : u8 { Done, Over, MailboxFull };
    const int id = request.get<u8>(8);
    Row row = sample::findRow(sample::table("Holidays"), id);
    u8 result = !row || taken(client, row).asBool() ? Over : sample::hasLetterRoom(client) ? Done : MailboxFull;
    if (result == Done) {
        taken(client, row) = true;
        send(client.server, client.user,
             {.title = row->Attribute("Title"), .body = row->Attribute("Text"), .goods = row->Attribute("Rewards")});
    }
    client.send(Message(6108, 10).set<u8>(8, result).set<u8>(9, u8(id)));
}
