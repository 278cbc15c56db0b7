// Each day has its holidays, and each of them a gift for everybody.
#include "Classes/Net/NetCenter/HolidayGiftHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/SignIn.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

static Json::Value& taken(Client& client, Row holiday) {
    return sample::today(client, "holidays")[holiday->Attribute("Id")];
}

static void tell(Client& client) {
    constexpr i64 Day = 86400;
    std::vector<Row> waiting;
    for (Row row : sample::table("Holidays"))
        if (!taken(client, row).asBool()) waiting.push_back(row);
    if (waiting.empty()) {  // the player may not know that the last one is taken
        Filled<MSG_RESP_HOLIDAYGIFT_INFO> told;
        told->isLast = true;
        client.send(told);
    }
    for (Row row : waiting) {
        Filled<MSG_RESP_HOLIDAYGIFT_INFO> told({.seconds = u32(Day - client.server.now() % Day),
                                                .holiday = u8(row->IntAttribute("Id")),
                                                .icon = u8(row->IntAttribute("Icon")),
                                                .picture = u8(row->IntAttribute("Picture"))});
        told->title(sample::translated(client, row->Attribute("Title")));
        told->text(sample::translated(client, row->Attribute("Text")));
        for (const Goods& reward : sample::goods(row->Attribute("Rewards"))) told->rewards(reward);
        told->isLast = row == waiting.back();
        client.send(told);
    }
}

// Holidays' gifts open by themselves, so players hear of them only where they are guided, and not with the login that
// already greets them with the day to sign: who has signed then and stays hears of them a while later.
static bool mayHear(Client& client) { return client.server.guides && sample::hasSignedIn(client); }
static Json::Value& due(Client& client) { return sample::today(client, "holidays")["due"]; }  // 0: told today

ENTER(holidayGifts) {
    if (!mayHear(client)) return;
    due(client) = 0;
    tell(client);
}
TICK(holidayGifts) {
    constexpr i64 Later = 600;
    if (!mayHear(client)) return;
    Json::Value& time = due(client);
    const i64 now = client.server.now();
    if (time.isNull()) time = Json::Int64(now + Later);
    if (time == 0 || now < time.asInt64()) return;
    time = 0;
    tell(client);
}

ANSWER(MSG_REQUEST_HOLIDAYGIFTGET) {
    enum : u8 { Done, Over, MailboxFull };
    const int id = request.holiday;
    Row row = sample::findRow(sample::table("Holidays"), id);
    const bool isTaken = row && taken(client, row).asBool();  // the answer was lost: the gift is given only once
    const u8 result = !row ? Over : isTaken || sample::hasLetterRoom(client) ? Done : MailboxFull;
    if (result == Done && !isTaken) {
        taken(client, row) = true;
        send(client.server, client.user,
             {.title = row->Attribute("Title"), .body = row->Attribute("Text"), .goods = row->Attribute("Rewards")});
    }
    client.send(Filled<MSG_RESP_HOLIDAYGIFT_GET>({.result = result, .holiday = u8(id)}));
}
