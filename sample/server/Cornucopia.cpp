// Boxes that are bought once, and hold the more the more is done before they are opened.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Boxes = 176, Full = 100;
enum E_State : u8 { Offered, Filling, Opened };
constexpr std::pair<int, const char*> Tasks[] = {{2, "day.signed"}, {4, "bounties.claimed"}};

// player["boxes"]: {box: {state, level, until: once it was opened, when it is offered again}}. What is paid for stays
// until it is opened, also when the event begins anew.
Json::Value& state(Client& client, Row box) {
    Json::Value& kept = client.player()["boxes"][box->Attribute("Id")];
    if (kept["state"].asUInt() == Opened && kept["until"].asInt64() <= client.server.now()) kept = Json::objectValue;
    return kept;
}

int stageOf(int level) { return level >= Full ? 2 : level >= 50; }

std::array<int, 3> amountsOf(Row box) {
    std::array<int, 3> amounts{};
    sscanf(box->Attribute("Amounts"), "%d,%d,%d", &amounts[0], &amounts[1], &amounts[2]);
    return amounts;
}

void tell(Client& client) {
    Message message(6573, 624);
    size_t count = 0;
    for (Row box = sample::activity(Boxes)->FirstChildElement(); box; box = box->NextSiblingElement(), ++count) {
        const size_t at = 400 + 72 * count;
        const Json::Value& kept = state(client, box);
        message.set<u32>(at, u32(box->IntAttribute("Price"))).set<u16>(at + 4, u16(box->IntAttribute("Bonus")));
        message.set<u8>(at + 6, u8(box->IntAttribute("Id"))).set<u8>(at + 7, u8(box->IntAttribute("Kind")));
        message.set<u8>(at + 8, u8(kept["level"].asUInt())).set<u8>(at + 9, u8(kept["state"].asUInt()));
        message.set<u8>(at + 10, u8(std::size(Tasks)));
        for (size_t i = 0; i < std::size(Tasks); ++i) message.set<u8>(at + 14 + 4 * i, u8(Tasks[i].first));
        const std::array<int, 3> amounts = amountsOf(box);
        for (size_t i = 0; i < amounts.size(); ++i) message.set<i32>(at + 48 + 8 * i, amounts[i]);
    }
    message.set<u32>(4, sample::secondsOfActivity(client)).text(16, 63, sample::activity(Boxes)->Attribute("Name"));
    client.send(message.set<u8>(616, u8(count)).set<u8>(617, Boxes).set<u8>(618, 1));
}

bool buy(Client& client, Row box) {
    if (state(client, box)["state"].asUInt() != Offered) return false;
    if (!pay(client, sample::Goods{box->IntAttribute("Kind"), 0, box->IntAttribute("Price")}, false)) return false;
    state(client, box)["state"] = Filling;
    return true;
}

bool open(Client& client, Row box) {
    if (state(client, box)["state"].asUInt() != Filling) return false;
    const int amount = amountsOf(box)[size_t(stageOf(state(client, box)["level"].asInt()))];
    state(client, box)["until"] = Json::Int64(client.server.now() + sample::secondsOfActivity(client));
    state(client, box)["state"] = Opened;
    give(client, sample::Goods{box->IntAttribute("Kind"), 0, amount});
    return true;
}

}  // namespace

ACTIVITY(176) { tell(client); }

ANSWER(6574) {
    enum : u8 { Done, Refused = 9 };
    const u8 opens = request.get<u8>(17), id = request.get<u8>(18);
    Row box = sample::findRow(sample::activity(Boxes), id);
    const bool isDone = box && (opens ? open(client, box) : buy(client, box));
    Message answer(6575, 33);
    answer.set<u8>(29, opens).set<u8>(30, id).set<u8>(31, isDone ? Done : Refused);
    client.send(answer.set<u8>(32, u8(box ? state(client, box)["level"].asUInt() : 0)));
    if (!isDone) tell(client);  // he saw an old state: an answer was lost
}

// What was done fills all boxes that are bought.
HEARS(cornucopia) {
    const auto* task = std::ranges::find(Tasks, deed, [](const auto& task) { return std::string(task.second); });
    if (task == std::end(Tasks)) return;
    const int share =
        sample::findRow(sample::table("CornucopiaTask"), task->first, "Type")->IntAttribute("Exp") * count;
    for (Row box : sample::activity(Boxes))
        if (Json::Value& kept = state(client, box); kept["state"].asUInt() == Filling)
            kept["level"] = std::min(kept["level"].asInt() + share, Full);
    tell(client);
}
