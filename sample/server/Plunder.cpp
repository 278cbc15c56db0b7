// Rewards for robbing several cities in a day. player["plunders"]: {day, times, taken: a bit for each gift}
#include "sample/server/Plunder.h"

#include "Classes/Net/NetCenter/PlunderHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Presents.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;

static Json::Value& plunders(Client& client) { return today(client, "plunders"); }

int sample::plundersToday(Client& client) { return plunders(client)["times"].asInt(); }

ROLE(plunders) {
    role.plunders = u32(sample::plundersToday(client));
    role.plunderGifts = u8(plunders(client)["taken"].asUInt());
}

HEARS(plunders) {
    if (deed == "city.robbed") plunders(client)["times"] = sample::plundersToday(client) + count;
}

ANSWER(MSG_REQUEST_PLUNDERREWARD) {
    enum : u8 { Given = 1, Refused = 2 };
    const int gift = request.gift - 1;
    sample::Row row = sample::findRow(sample::table("Plunder"), 2, "TypeID")->FirstChildElement();
    for (int i = 0; i < gift && row; ++i) row = row->NextSiblingElement();
    const u32 taken = plunders(client)["taken"].asUInt(), bit = gift < 0 || !row ? 0 : 1u << gift;
    std::vector<sample::Goods> goods;
    if (bit)
        for (const auto& [item, amount] : sample::pairsOf(row, "ActivityReward"))
            goods.push_back({GoodsKind::Item, item, amount});
    const bool isGiven = bit && !(taken & bit) && sample::plundersToday(client) >= row->IntAttribute("ActivityNum");
    if (isGiven) {
        plunders(client)["taken"] = taken | bit;
        present(client, goods);
    }
    Filled<MSG_RESP_PLUNDER_REWARD> answer({.state = isGiven ? Given : Refused});
    answer->taken = u8(plunders(client)["taken"].asUInt());
    answer->times = sample::plundersToday(client);
    client.send(answer);
}
