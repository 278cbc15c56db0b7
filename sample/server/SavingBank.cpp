// A bank that fills with what is done. Once it is full, its contents are sold, and the next one begins.
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Mail.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int Bank = 50;
constexpr std::pair<const char*, int> Savings[] = {{"fight.won", 20}, {"building.upgraded", 10}, {"day.signed", 10}};
enum E_Status : u8 { Locked, ForSale, Ready, Finished };

// {level: from 0, saved, isPaid}. What he has paid for, but not fetched in time, comes when the next event begins.
Json::Value& state(Client& client) {
    const Json::Value before = client.player()["activities"][std::to_string(Bank)];
    Json::Value& now = sample::stateOfActivity(client, Bank);
    if (before["isPaid"].asBool() && before["run"] != now["run"]) {
        Row level = sample::findRow(sample::activity(Bank), before["level"].asInt() + 1);
        sample::mailReward(client, Bank, level->Attribute("Rewards"));
    }
    return now;
}

Row levelOf(Client& client) {  // null: he has had all of them
    return sample::findRow(sample::activity(Bank), state(client)["level"].asInt() + 1);
}

E_Status statusOf(Client& client) {
    Row level = levelOf(client);
    if (!level) return Finished;
    const bool isFull = state(client)["saved"].asInt() >= level->IntAttribute("Room");
    return state(client)["isPaid"].asBool() ? Ready : isFull ? ForSale : Locked;
}

// Amounts at `numbers`, rewards at `rewards`; how many of them there are.
u8 putLevel(Client& client, Message& message, size_t numbers, size_t rewards) {
    Row level = levelOf(client);
    if (!level) return 0;
    message.set<u32>(numbers, state(client)["saved"].asUInt()).set<u32>(numbers + 4, u32(level->IntAttribute("Room")));
    message.set<u32>(numbers + 12, u32(level->IntAttribute("Diamonds")));
    return sample::putRewards(message, rewards, level->Attribute("Rewards"));
}

void tell(Client& client) {
    Message message = sample::eventMessage(client, 6083, 760, Bank);
    message.text(144, 255, sample::activity(Bank)->Attribute("Text"));
    message.text(400, 255, sample::activity(Bank)->Attribute("Hint"));
    message.set<u8>(656, Bank).set<u8>(658, statusOf(client) != Ready);
    message.set<u8>(660, u8(sample::number(levelOf(client), "Picture")));
    message.set<u8>(662, putLevel(client, message, 664, 680));
    client.send(message.set<u8>(663, statusOf(client)));
}

}  // namespace

ACTIVITY_NEWS(50) { return statusOf(client) == Ready; }
ACTIVITY(50) {
    Message levels(6105, 856);
    u8 count = 0;
    for (Row row : sample::activity(Bank)) {
        const size_t at = 16 + 56 * size_t(count++);
        levels.set<u8>(at + 4, u8(row->IntAttribute("Id"))).set<u8>(at + 6, u8(row->IntAttribute("Picture")));
        levels.set<u8>(at + 5, sample::putRewards(levels, at + 8, row->Attribute("Rewards")));
    }
    client.send(levels.set<u8>(5, count).set<u8>(6, u8(state(client)["level"].asUInt() + 1)));
    tell(client);
}

HEARS(savingBank) {
    const auto* saving = std::ranges::find(Savings, deed, [](const auto& saving) { return std::string(saving.first); });
    Row level = levelOf(client);
    if (saving == std::end(Savings) || !level) return;
    Json::Value& saved = state(client)["saved"];
    saved = std::min(saved.asInt() + saving->second * count, level->IntAttribute("Room"));
    tell(client);
}

PURCHASE(51) {
    constexpr u8 Refused = 5;
    if (statusOf(client) == ForSale && pay(client, sample::Diamonds, levelOf(client)->IntAttribute("Diamonds"), false))
        state(client)["isPaid"] = true;
    Message answer(6087, 20);
    answer.set<u8>(16, Bank).set<u8>(17, statusOf(client) != Ready).set<u8>(18, statusOf(client));
    client.send(answer.set<u8>(19, statusOf(client) == Ready ? 0 : Refused));  // also if he has paid before
}

ANSWER(6084) {
    enum : u8 { Done, NoRoom = 4, Refused = 9 };
    u8 result = statusOf(client) != Ready ? Refused : sample::hasLetterRoom(client) ? Done : NoRoom;
    if (result == Done) {
        sample::mailReward(client, Bank, levelOf(client)->Attribute("Rewards"));
        sample::addTo(state(client)["level"]);
        state(client)["saved"] = 0;
        state(client)["isPaid"] = false;
    }
    Message answer(6085, 325);
    answer.set<u8>(4, result).set<u8>(5, Bank).set<u8>(7, 1);
    answer.set<u8>(16, u8(sample::number(levelOf(client), "Picture"))).set<u8>(17, statusOf(client));
    answer.set<u8>(18, putLevel(client, answer, 20, 244));
    client.send(answer.set<u8>(324, u8(state(client)["level"].asUInt() + 1)));
}
