// Seven lamps: days to sign in on, a gift for everybody, packs for diamonds and offers for credit. Their goods come by
// letter.
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/Net/NetCenter/OpTagHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::goods;
using sample::layGoods;
using sample::Message;
using sample::Row;

namespace {

// The macros below repeat these numbers as literals, such as ACTIVITY(118) for SignIn, so a change
// has to be made in both places.
constexpr int SignIn = 118, Offers = 122, Gift = 160, Packs = 170;
enum E_Result : u8 { Done, Over, NoRoom = 4, Refused = 9 };

Json::Value& state(Client& client, int event) { return sample::stateOfActivity(client, event); }

// Gives what the player claims or buys in one of these events. `act` takes the price and notes the purchase.
E_Result grant(Client& client, int event, const std::string& rewards, const std::function<bool()>& act) {
    // act comes after the tests for time and room because it takes the price and notes the
    // purchase: a player whose letters are full loses neither diamonds nor his claim. The letter
    // goes out only when act has agreed.
    if (sample::isOver(client, event)) return Over;
    if (!sample::hasLetterRoom(client)) return NoRoom;
    if (!act()) {
        sample::activities().at(event)(client, false);  // the player's screen was out of date
        return Refused;
    }
    sample::mailReward(client, event, rewards);
    return Done;
}

// ---- signing in: {signed: on so many days, last: the day of the event on which he did, told: the day that he sees}

constexpr int Days = 7;

bool hasSigned(Client& client) {
    // Before the first signing, last is null and reads as 0, so a day numbered 0 would count as
    // signed.
    return state(client, SignIn)["last"].asInt() == sample::dayOfActivity(client, SignIn);
}
// The day that can be signed now, or the one just signed. With 3 signed days it is 4 before
// signing; afterwards signed is 4 and the result is still 4. Missed days do not set it back, and
// it stops at 7.
int dayOfSigning(Client& client) {
    return std::min(state(client, SignIn)["signed"].asInt() + !hasSigned(client), Days);
}

void tellDays(Client& client) {
    // Remembers which day the page shows, so that the tick sends the page again only when the day
    // has changed.
    state(client, SignIn)["told"] = sample::dayOfActivity(client, SignIn);
    Filled<MSG_RESP_OP_TAG_SIGNDATA> told({.isSigned = hasSigned(client), .day = u8(dayOfSigning(client))});
    size_t day = 0, bonus = 0;
    for (Row row : sample::activity(SignIn)) {
        OP_SignDay& entry = told->days.at(day++);
        entry.rewardCount = layGoods(entry.rewards, goods(row->Attribute("Rewards")));
        if (!row->Attribute("Bonus")) continue;
        // Bonuses are packed without gaps: if only days 3 and 7 have one, they stand at 0 and 1.
        // at throws if the table has more rows than the message has places.
        told->bonusCounts.at(bonus) = layGoods(told->bonuses.at(bonus), goods(row->Attribute("Bonus")));
        ++bonus;
    }
    client.send(told);
    sample::tellOpTag(client, SignIn);
}

}  // namespace

// There is news only while today is unsigned and fewer than seven days are signed; after the
// seventh the lamp has nothing more to tell.
ACTIVITY_NEWS(118) { return !hasSigned(client) && state(client, SignIn)["signed"].asInt() < Days; }
ACTIVITY(118) { tellDays(client); }

// The event's next day may begin while the player looks at its page.
TICK(signIn) {
    const Json::Value& told = state(client, SignIn)["told"];
    // told is null until the page was shown for the first time, so nobody gets it unasked.
    // tellDays notes the new day, which makes this one message for each change.
    if (!told.isNull() && told != sample::dayOfActivity(client, SignIn)) tellDays(client);
}

ANSWER(MSG_REQUEST_OPTAGSIGNIN) {
    if (!sample::activity(SignIn)) return;
    const int day = dayOfSigning(client);
    Row row = sample::activity(SignIn)->FirstChildElement();
    // Goes to the row of the day, counted from 1, and stays on the last row if the table is
    // shorter.
    for (int n = 1; n < day && row->NextSiblingElement(); ++n) row = row->NextSiblingElement();
    std::string rewards = row->Attribute("Rewards");
    // The bonus joins the day's goods as one list, so both come in a single letter.
    if (const char* bonus = row->Attribute("Bonus")) rewards += std::string(";") + bonus;
    const E_Result result = grant(client, SignIn, rewards, [&] {
        if (hasSigned(client) || state(client, SignIn)["signed"].asInt() >= Days) return false;
        // Nothing was signed today at this point, so day is one more than the old count. last is
        // what bars a second signing on the same day.
        state(client, SignIn)["signed"] = day;
        state(client, SignIn)["last"] = sample::dayOfActivity(client, SignIn);
        return true;
    });
    Filled<MSG_RESP_OP_SIGN> answer({.result = result, .activity = SignIn, .isSeen = true});
    answer->day = u8(day);
    client.send(answer);
}

// ---- the gift

ACTIVITY_NEWS(160) { return !state(client, Gift)["claimed"].asBool(); }
ACTIVITY(160) {
    Filled<MSG_RESP_OP_TAG_GIFTDATA> told({.isClaimed = state(client, Gift)["claimed"].asBool()});
    told->rewardCount = layGoods(told->rewards, goods(sample::activity(Gift)->Attribute("Rewards")));
    client.send(told);
    sample::tellOpTag(client, Gift);
}

ANSWER(MSG_REQUEST_OPTAGGIFTGAIN) {
    if (!sample::activity(Gift)) return;
    // Fits E_Result although no name stands for it, because the enumeration has a fixed type. The
    // gift uses it in place of Refused, which here can only mean a second claim.
    constexpr E_Result ClaimedBefore{3};
    const E_Result result = grant(client, Gift, sample::activity(Gift)->Attribute("Rewards"),
                                  [&] { return !std::exchange(state(client, Gift)["claimed"], true).asBool(); });
    client.send(Filled<MSG_RESP_OP_GIFT_GAIN>(
        {.result = result == Refused ? ClaimedBefore : result, .activity = Gift, .isSeen = true}));
}

// ---- packs for diamonds, once each

ACTIVITY(170) {
    Filled<MSG_RESP_OP_TAG_CHARGEDATA> told;
    for (Row row : sample::activity(Packs)) {
        // Each row takes the next place and raises the count in the message; at throws if the
        // table has more packs than the message holds.
        OP_ChargePack& pack = told->packs.at(told->count++);
        pack.diamonds = u32(row->IntAttribute("Diamonds"));
        pack.id = u8(row->IntAttribute("Id"));
        pack.isBought = state(client, Packs)[row->Attribute("Id")].asBool();
        pack.rewardCount = layGoods(pack.rewards, goods(row->Attribute("Rewards")));
    }
    client.send(told);
    sample::tellOpTag(client, Packs);
}

// A pack is bought. A refusal has no answer.
PURCHASE(54) {
    Row row = sample::findRow(sample::activity(Packs), request.part);
    // The purchase names the event in id and the pack in part, and both must fit.
    if (!row || request.id != Packs) return;
    const E_Result result = grant(client, Packs, row->Attribute("Rewards"), [&] {
        Json::Value& isBought = state(client, Packs)[row->Attribute("Id")];
        // Looks at the mark before paying, so a pack that was bought already takes no diamonds.
        // The mark is set only after the payment has succeeded.
        if (isBought.asBool() || !pay(client, sample::Diamonds, row->IntAttribute("Diamonds"), false)) return false;
        isBought = true;
        return true;
    });
    if (result == Done) client.send(Filled<MSG_RESP_OP_TAG_CHARGE_UPDATE>({.pack = u8(row->IntAttribute("Id"))}));
}

// ---- offers for credit

ACTIVITY(122) {
    Filled<MSG_RESP_OP_TAG_GEMDATA> told;
    for (Row row : sample::activity(Offers)) {
        OP_GemBox& offer = told->offers.at(told->count++);
        // copy writes no terminating zero. The limit cuts long names and leaves the last byte of
        // the field untouched.
        sample::translated(client, row->Attribute("Name")).copy(offer.name, sizeof offer.name - 1);
        offer.credit = u32(row->IntAttribute("Credit"));
        offer.id = u8(row->IntAttribute("Id"));
        offer.bought = u8(state(client, Offers)[row->Attribute("Id")].asUInt());
        offer.limit = u8(row->IntAttribute("Limit"));
        offer.rewardCount = layGoods(offer.rewards, goods(row->Attribute("Rewards")));
    }
    client.send(told);
    sample::tellOpTag(client, Offers);
}

ANSWER(MSG_REQUEST_OPTAGGEMBUY) {
    Row row = sample::findRow(sample::activity(Offers), request.offer);
    if (!row) return;
    // A reference, so that the answer below shows the new count after a purchase and the old one
    // after a refusal.
    Json::Value& bought = state(client, Offers)[row->Attribute("Id")];
    const E_Result result = grant(client, Offers, row->Attribute("Rewards"), [&] {
        // With a limit of 3, the fourth purchase ends here, before credit is taken. The count
        // rises only after payment.
        if (bought.asInt() >= row->IntAttribute("Limit")) return false;
        if (!pay(client, sample::Credit, row->IntAttribute("Credit"), false)) return false;
        sample::addTo(bought);
        return true;
    });
    Filled<MSG_RESP_OP_GEM_BUY> answer({.result = result, .activity = Offers, .isSeen = true});
    answer->bought = u8(bought.asUInt());
    answer->offer = u8(row->IntAttribute("Id"));
    client.send(answer);
}
