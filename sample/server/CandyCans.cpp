// Two cans that fill with what is spent. When the event ends and one of them is full, a part of both comes back.
#include "Classes/Net/NetCenter/CandyHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

constexpr int Candy = 173;
constexpr const char* Spent[] = {"diamonds.spent", "credit.spent"};

// player["candy"]: {run, what was spent before this run, told: the sum that the player sees}
Json::Value& state(Client& client) { return client.player()["candy"]; }
// What was noted when the run began is taken off the diary's count: 500 now and 420 then make 80.
// If the count is below the note, the result is 0.
u32 spent(Client& client, size_t can) {
    return u32(std::max<i64>(sample::done(client, Spent[can]) - state(client)[Spent[can]].asInt64(), 0));
}

Row canOf(size_t can) { return sample::findRow(sample::activity(Candy), int(can) + 1); }

void payBack(Client& client) {
    bool isAnyFull = false;
    std::string rewards;
    for (size_t can : {0, 1}) {
        // A can gives back its percentage of what was spent, rounded down: 250 at 15 percent give
        // 37. One full can is enough for both to pay.
        const i64 amount = i64{spent(client, can)} * canOf(can)->IntAttribute("Percent") / 100;
        isAnyFull |= spent(client, can) >= u32(canOf(can)->IntAttribute("Goal"));
        // The number follows the text of Kind directly, so Kind has to bring its own separator.
        if (amount) rewards += (rewards.empty() ? "" : ";") + (canOf(can)->Attribute("Kind") + std::to_string(amount));
    }
    if (isAnyFull && !rewards.empty()) sample::mailReward(client, Candy, rewards);
}

void beginIfNew(Client& client) {
    const Json::Int64 run = sample::runOfActivity(client.server, Candy);
    if (state(client)["run"] == run) return;
    if (state(client).isMember("run")) payBack(client);
    // payBack() reads the old run's counts from this record, so it is emptied only afterwards.
    // That drops "told" as well, which keeps the tick silent until the player opens the event in
    // the new run.
    state(client) = Json::objectValue;
    state(client)["run"] = run;
    // spent() counts from these marks. Without them, the new run would begin with what was spent
    // in earlier ones.
    for (const char* what : Spent) state(client)[what] = Json::Int64(sample::done(client, what));
}

void tell(Client& client) {
    state(client)["told"] = spent(client, 0) + spent(client, 1);
    const auto goal = [](size_t can) { return u32(canOf(can)->IntAttribute("Goal")); };
    const auto percent = [](size_t can) { return u8(canOf(can)->IntAttribute("Percent")); };
    Filled<MSG_RESP_AC_TAG_CANDYCANS_INFO> told(
        {.seconds = sample::secondsOfActivity(client, Candy), .owner = std::stoull(client.user)});
    told->progress = told->amount = spent(client, 0);
    told->goal = goal(0);
    told->percent = percent(0);
    told->progress2 = spent(client, 1);
    told->goal2 = goal(1);
    told->percent2 = percent(1);
    told->activity = Candy;
    told->isSeen = true;
    client.send(told);
}

}  // namespace

ACTIVITY(173) {
    beginIfNew(client);
    tell(client);
}

TICK(candy) {
    if (!sample::activity(Candy)) return;
    beginIfNew(client);
    const Json::Value& told = state(client)["told"];
    // A changed sum is sent once, as tell() notes the new one.
    if (!told.isNull() && told != spent(client, 0) + spent(client, 1)) tell(client);
}
