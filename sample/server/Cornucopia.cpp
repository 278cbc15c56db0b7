// The horn of plenty: boxes that are bought once, and hold the more, the more the player does before opening them.
#include "Classes/DBC/StaticDB_Cornucopia.h"
#include "Classes/Net/NetCenter/CornucopiaHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Notice.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Boxes is the id under which the activity and its rows are looked up. Full caps a box's level, so
// deeds beyond it add nothing.
constexpr int Boxes = 176, Full = 100;
// Each pair joins a task's type to the deed that furthers it. The type is sent to the client and
// also finds the row in CornucopiaTask, so a new pair needs a row with that type.
constexpr std::pair<int, const char*> Tasks[] = {{2, "day.signed"}, {4, "bounties.claimed"}};

// player["boxes"]: {box: {state, level, until: when an opened box is offered again}}. A box that is paid for stays
// until it is opened, also when the event begins anew.
Json::Value& state(Client& client, Row box) {
    Json::Value& kept = client.player()["boxes"][box->Attribute("Id")];
    // No timer offers a box again: the record is emptied by the first look at it after its time
    // has passed. Every reader therefore has to come through here.
    if (kept["state"].asUInt() == Box_Opened && kept["until"].asInt64() <= client.server.now())
        kept = Json::objectValue;
    return kept;
}

std::array<int, 3> amountsOf(Row box) {
    // The array starts at zero, so an amount that is absent from the text counts as 0.
    // "100,200,300" fills all three stages.
    std::array<int, 3> amounts{};
    sscanf(box->Attribute("Amounts"), "%d,%d,%d", &amounts[0], &amounts[1], &amounts[2]);
    return amounts;
}

CornucopiaBox boxEntry(Client& client, Row box) {
    const Json::Value& kept = state(client, box);
    CornucopiaBox entry{.price = u32(box->IntAttribute("Price")),
                        .bonus = u16(box->IntAttribute("Bonus")),
                        .id = u8(box->IntAttribute("Id")),
                        .currency = u8(box->IntAttribute("Kind")),
                        .level = u8(kept["level"].asUInt()),
                        .state = E_BoxState(kept["state"].asUInt())};
    for (const auto& [type, deed] : Tasks) entry.tasks[entry.taskCount++].type = u8(type);
    for (size_t stage = 0; int amount : amountsOf(box)) entry.stages[stage++].amount = amount;
    return entry;
}

void tell(Client& client) {
    Filled<MSG_RESP_AC_TAG_CORNUCOPIA_INFO> told({.seconds = sample::secondsOfActivity(client)});
    told->name(sample::translated(client, sample::activity(Boxes)->Attribute("Name")));
    for (Row box : sample::activity(Boxes)) told->boxes.at(told->count++) = boxEntry(client, box);
    told->activity = Boxes;
    told->isSeen = true;
    client.send(told);
}

bool buy(Client& client, Row box) {
    if (state(client, box)["state"].asUInt() != Box_Offered) return false;
    // The price is taken before the state changes, so a player who can't pay keeps the box on
    // offer.
    if (!pay(client, sample::Goods{box->IntAttribute("Kind"), 0, box->IntAttribute("Price")}, false)) return false;
    state(client, box)["state"] = Box_Filling;
    return true;
}

bool open(Client& client, Row box) {
    if (state(client, box)["state"].asUInt() != Box_Filling) return false;
    // The entry is a copy from before the state changes, and its level decides which of the three
    // amounts is paid out.
    const CornucopiaBox filled = boxEntry(client, box);
    const int amount = filled.stages[size_t(filled.GetStage())].amount;
    // The time has to be written before the state. With the state first, the next call of state()
    // would find an opened box without a time, take it for expired and empty the record.
    state(client, box)["until"] = Json::Int64(client.server.now() + sample::secondsOfActivity(client));
    state(client, box)["state"] = Box_Opened;
    give(client, sample::Goods{box->IntAttribute("Kind"), 0, amount});
    return true;
}

}  // namespace

ACTIVITY(176) { tell(client); }

ANSWER(MSG_REQUEST_CORNUCOPIABUY) {
    if (!sample::activity(Boxes)) return;
    enum : u8 { Done, Refused = 9 };
    const u8 opens = request.action, id = request.box;
    Row box = sample::findRow(sample::activity(Boxes), id);
    // Any action but zero opens a box, and zero buys one. An id without a row is refused, with
    // level 0 in the answer.
    const bool isDone = box && (opens ? open(client, box) : buy(client, box));
    client.send(Filled<MSG_RESP_CORNUCOPIA_BUY>({.action = opens,
                                                 .box = id,
                                                 .result = isDone ? Done : Refused,
                                                 .level = u8(box ? state(client, box)["level"].asUInt() : 0)}));
    if (!isDone) tell(client);  // the player saw an old state: an answer was lost
}

// Deeds fill all boxes that are bought.
HEARS(cornucopia) {
    const auto* task = std::ranges::find(Tasks, deed, [](const auto& task) { return std::string(task.second); });
    if (task == std::end(Tasks) || !sample::activity(Boxes)) return;
    Row row = sample::findRow(sample::table("CornucopiaTask"), task->first, "Type");
    // With Exp 5 and a count of 3 the share is 15. A box at level 90 then stops at 100, not 105;
    // boxes that aren't being filled gain nothing.
    const int share = sample::as<T_CornucopiaTask>(row).Exp * count;
    for (Row box : sample::activity(Boxes))
        if (Json::Value& kept = state(client, box); kept["state"].asUInt() == Box_Filling)
            kept["level"] = std::min(kept["level"].asInt() + share, Full);
    tell(client);
}
