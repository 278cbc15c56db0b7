// A saving bank that the player's deeds fill. When it is full he can buy its contents, and the next level begins.
#include "Classes/Net/NetCenter/SavingBankHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Deeds heard by savingBank add to saved up to the Room of the level, which turns Locked into
// ForSale. PURCHASE(51) then takes the diamonds and sets isPaid, which means Ready, and the gain
// request mails the rewards and opens the next level. The status is not stored: statusOf works it
// out from level, saved and isPaid on each call, so a handler has to change these before it fills
// its answer.
constexpr int Bank = 50;
constexpr std::pair<const char*, int> Savings[] = {{"fight.won", 20}, {"building.upgraded", 10}, {"day.signed", 10}};
// The numbers go to the client as told.status, so their order is part of the message.
enum E_Status : u8 { Locked, ForSale, Ready, Finished };

// {level: from 0, saved, isPaid}
Json::Value& state(Client& client) { return sample::stateOfActivity(client, Bank); }

Row levelOf(Client& client) {  // null: the player has had all levels
    return sample::findRow(sample::activity(Bank), state(client)["level"].asInt() + 1);
}

// Payment is looked at before the savings, so a paid level stays Ready until its rewards are
// taken. With a Room of 200, 180 saved is Locked and 200 is ForSale.
E_Status statusOf(Client& client) {
    Row level = levelOf(client);
    if (!level) return Finished;
    const bool isFull = state(client)["saved"].asInt() >= level->IntAttribute("Room");
    return state(client)["isPaid"].asBool() ? Ready : isFull ? ForSale : Locked;
}

// Whoever has had all levels still sees the last one, full.
template <class Told>
void fillLevel(Client& client, Told& told) {
    Row level = levelOf(client);
    const bool isFinished = !level;
    if (isFinished) level = sample::rowsOf(sample::activity(Bank)).back();
    told.picture = u8(level->IntAttribute("Picture"));
    told.status = statusOf(client);
    told.room = u32(level->IntAttribute("Room"));
    told.saved = isFinished ? u32(told.room) : state(client)["saved"].asUInt();
    told.diamonds = u32(level->IntAttribute("Diamonds"));
    told.rewardCount = layGoods(told.rewards, sample::goods(level->Attribute("Rewards")));
}

void tell(Client& client) {
    Filled<MSG_RESP_AC_TAG_SAVINGBANK_INFO> told(
        {.seconds = sample::secondsOfActivity(client, Bank), .owner = std::stoull(client.user)});
    told->text(sample::translated(client, sample::activity(Bank)->Attribute("Text")));
    told->hint(sample::translated(client, sample::activity(Bank)->Attribute("Hint")));
    told->activity = Bank;
    // Unseen means that paid rewards wait to be fetched. A full bank that is not paid yet does not
    // count.
    told->isSeen = statusOf(client) != Ready;
    fillLevel(client, *told);
    client.send(told);
}

}  // namespace

ACTIVITY_LEFTOVERS(50) {
    if (statusOf(client) == Ready) left += levelOf(client)->Attribute("Rewards");
}
ACTIVITY_NEWS(50) { return statusOf(client) == Ready; }
ACTIVITY(50) {
    // The state counts levels from 0, the table and the client from 1.
    Filled<MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO> levels({.reached = u8(state(client)["level"].asUInt() + 1)});
    for (Row row : sample::activity(Bank)) {
        SavingRewardInfo level{.level = u8(row->IntAttribute("Id")), .picture = u8(row->IntAttribute("Picture"))};
        level.rewardCount = layGoods(level.rewards, sample::goods(row->Attribute("Rewards")));
        levels->levels(level);
    }
    client.send(levels);
    tell(client);
}

HEARS(savingBank) {
    const auto* saving = std::ranges::find(Savings, deed, [](const auto& saving) { return std::string(saving.first); });
    Row level = levelOf(client);
    if (saving == std::end(Savings) || !level) return;
    Json::Value& saved = state(client)["saved"];
    // What exceeds the Room is lost and not carried into the next level: at 190 of 200, two won
    // fights are worth 40 but add 10.
    saved = std::min(saved.asInt() + saving->second * count, level->IntAttribute("Room"));
    tell(client);
}

PURCHASE(51) {
    constexpr u8 Refused = 5;
    // The status is tested first, so a second request for a paid level takes no more diamonds, and
    // levelOf cannot be null when the price is read.
    if (statusOf(client) == ForSale && pay(client, sample::Diamonds, levelOf(client)->IntAttribute("Diamonds"), false))
        state(client)["isPaid"] = true;
    client.send(Filled<MSG_RESP_AC_SAVINGBANK_UPDATESTATUS>(
        {.activity = Bank,
         .isSeen = statusOf(client) != Ready,
         .status = statusOf(client),
         .result = statusOf(client) == Ready ? u8(0) : Refused}));  // also after a payment before this one
}

ANSWER(MSG_REQUEST_ACSAVINGBANKGAIN) {
    if (!sample::activity(Bank)) return;
    enum : u8 { Done, NoRoom = 4, Refused = 9 };
    u8 result = statusOf(client) != Ready ? Refused : sample::hasLetterRoom(client) ? Done : NoRoom;
    if (result == Done) {
        // The letter comes before the level moves on, because levelOf reads the level from the
        // state. Clearing saved and isPaid then lets the next level start empty and unpaid.
        sample::mailReward(client, Bank, levelOf(client)->Attribute("Rewards"));
        sample::addTo(state(client)["level"]);
        state(client)["saved"] = 0;
        state(client)["isPaid"] = false;
    }
    Filled<MSG_RESP_AC_SAVINGBANK_GAIN> answer({.result = result, .activity = Bank, .isSeen = true});
    // After a gain this shows the next level, or the last one again when none is left. A refused
    // request gets the unchanged level.
    fillLevel(client, *answer);
    answer->level = u8(state(client)["level"].asUInt() + 1);
    client.send(answer);
}
