// Days to sign in on, a gift for everybody, packs for diamonds and offers for credit. What they bring comes by letter.
#include "sample/server/Activities.h"
#include "sample/server/Mail.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int SignIn = 118, Offers = 122, Gift = 160, Packs = 170;
enum E_Result : u8 { Done, Over, NoRoom = 4, Refused = 9 };

Json::Value& state(Client& client, int event) { return sample::stateOfActivity(client, event); }

// Whatever is claimed or bought here: act takes the price and notes it.
E_Result grant(Client& client, int event, const std::string& rewards, const std::function<bool()>& act) {
    if (sample::isOver(client, event)) return Over;
    if (!sample::hasLetterRoom(client)) return NoRoom;
    if (!act()) {
        sample::activities().at(event)(client, Message(6053, 32));  // he saw an old state: an answer was lost
        return Refused;
    }
    sample::mailReward(client, event, rewards);
    return Done;
}

// ---- signing in: {signed: on so many days, last: the day of the event on which he did, told: the day that he sees}

constexpr int Days = 7;

bool hasSigned(Client& client) {
    return state(client, SignIn)["last"].asInt() == sample::dayOfActivity(client, SignIn);
}
int dayOfSigning(Client& client) {
    return std::min(state(client, SignIn)["signed"].asInt() + !hasSigned(client), Days);
}

void tellDays(Client& client) {
    state(client, SignIn)["told"] = sample::dayOfActivity(client, SignIn);
    Message message(6141, 833);
    size_t day = 0, bonus = 0;
    for (Row row : sample::activity(SignIn)) {
        message.set<u8>(257 + 82 * day, sample::putRewards(message, 258 + 82 * day, row->Attribute("Rewards")));
        ++day;
        if (!row->Attribute("Bonus")) continue;
        message.set<u8>(830 + bonus, sample::putRewards(message, 16 + 80 * bonus, row->Attribute("Bonus")));
        ++bonus;
    }
    client.send(message.set<u8>(6, hasSigned(client)).set<u8>(7, u8(dayOfSigning(client))));
    sample::tellOpTag(client, SignIn);
}

}  // namespace

ACTIVITY_NEWS(118) { return !hasSigned(client) && state(client, SignIn)["signed"].asInt() < Days; }
ACTIVITY(118) { tellDays(client); }

// The next day begins while he looks at it.
TICK(signIn) {
    const Json::Value& told = state(client, SignIn)["told"];
    if (!told.isNull() && told != sample::dayOfActivity(client, SignIn)) tellDays(client);
}

ANSWER(6146) {
    const int day = dayOfSigning(client);
    Row row = sample::activity(SignIn)->FirstChildElement();
    for (int n = 1; n < day && row->NextSiblingElement(); ++n) row = row->NextSiblingElement();
    std::string rewards = row->Attribute("Rewards");
    if (const char* bonus = row->Attribute("Bonus")) rewards += std::string(";") + bonus;
    const E_Result result = grant(client, SignIn, rewards, [&] {
        if (hasSigned(client) || state(client, SignIn)["signed"].asInt() >= Days) return false;
        state(client, SignIn)["signed"] = day;
        state(client, SignIn)["last"] = sample::dayOfActivity(client, SignIn);
        return true;
    });
    client.send(Message(6147, 193).set<u8>(4, result).set<u8>(5, SignIn).set<u8>(6, 1).set<u8>(192, u8(day)));
}

// ---- the gift

ACTIVITY_NEWS(160) { return !state(client, Gift)["claimed"].asBool(); }
ACTIVITY(160) {
    Message message(6139, 64);
    message.set<u8>(5, sample::putRewards(message, 16, sample::activity(Gift)->Attribute("Rewards")));
    client.send(message.set<u8>(6, state(client, Gift)["claimed"].asBool()));
    sample::tellOpTag(client, Gift);
}

ANSWER(6143) {
    constexpr E_Result ClaimedBefore{3};
    const E_Result result = grant(client, Gift, sample::activity(Gift)->Attribute("Rewards"),
                                  [&] { return !std::exchange(state(client, Gift)["claimed"], true).asBool(); });
    client.send(Message(6144, 7).set<u8>(4, result == Refused ? ClaimedBefore : result).set<u8>(5, Gift).set<u8>(6, 1));
}

// ---- packs for diamonds, once each

ACTIVITY(170) {
    Message message(6140, 384);
    u8 count = 0;
    for (Row row : sample::activity(Packs)) {
        const size_t at = 16 + 92 * size_t(count++);
        message.set<u32>(at + 4, u32(row->IntAttribute("Diamonds"))).set<u8>(at + 8, u8(row->IntAttribute("Id")));
        message.set<u8>(at + 10, state(client, Packs)[row->Attribute("Id")].asBool());
        message.set<u8>(at + 11, sample::putRewards(message, at + 12, row->Attribute("Rewards")));
    }
    client.send(message.set<u8>(5, count));
    sample::tellOpTag(client, Packs);
}

// Only what was bought is told.
PURCHASE(54) {
    Row row = sample::findRow(sample::activity(Packs), request.get<i32>(24));
    if (!row || request.get<i32>(20) != Packs) return;
    const E_Result result = grant(client, Packs, row->Attribute("Rewards"), [&] {
        Json::Value& isBought = state(client, Packs)[row->Attribute("Id")];
        if (isBought.asBool() || !pay(client, sample::Diamonds, row->IntAttribute("Diamonds"), false)) return false;
        isBought = true;
        return true;
    });
    if (result == Done) client.send(Message(6145, 8).set<u8>(5, u8(row->IntAttribute("Id"))));
}

// ---- offers for credit

ACTIVITY(122) {
    Message message(6142, 976);
    u8 count = 0;
    for (Row row : sample::activity(Offers)) {
        const size_t at = 16 + 120 * size_t(count++);
        message.text(at, 63, row->Attribute("Name")).set<u32>(at + 64, u32(row->IntAttribute("Credit")));
        message.set<u8>(at + 68, u8(row->IntAttribute("Id")))
            .set<u8>(at + 69, u8(state(client, Offers)[row->Attribute("Id")].asUInt()));
        message.set<u8>(at + 70, u8(row->IntAttribute("Limit")));
        message.set<u8>(at + 71, sample::putRewards(message, at + 72, row->Attribute("Rewards")));
    }
    client.send(message.set<u8>(5, count));
    sample::tellOpTag(client, Offers);
}

ANSWER(6148) {
    Row row = sample::findRow(sample::activity(Offers), request.get<u8>(27));
    if (!row) return;
    Json::Value& bought = state(client, Offers)[row->Attribute("Id")];
    const E_Result result = grant(client, Offers, row->Attribute("Rewards"), [&] {
        if (bought.asInt() >= row->IntAttribute("Limit")) return false;
        if (!pay(client, sample::Credit, row->IntAttribute("Credit"), false)) return false;
        sample::addTo(bought);
        return true;
    });
    Message answer(6149, 194);
    answer.set<u8>(4, result).set<u8>(5, Offers).set<u8>(6, 1);
    client.send(answer.set<u8>(192, u8(bought.asUInt())).set<u8>(193, u8(row->IntAttribute("Id"))));
}
