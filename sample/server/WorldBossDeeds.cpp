// Tricks and donations, which wear down the world's bosses without a fight.
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Purse.h"
#include "sample/server/WorldBosses.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;

// ---- the trickster: three events a challenge

namespace {

// Events count from 1, so that a missing event, read as 0, is none of them. roll(Card, Question)
// relies on their being consecutive.
enum Event { Card = 1, Wheel, Skill, Question };
constexpr int Events = 3, Entrance = 100;

Json::Value& trick(Client& client) { return sample::worldBosses(client)["trick"]; }
// Both ends are included: roll(1, 8) gives 1 to 8. The upper end must not be less than the lower.
int roll(int from, int to) { return from + int(sample::dice()() % u32(to - from + 1)); }

bool isRightSkill(u32 hero, u32 skill) {
    Row info = sample::findRow(sample::table("Hero"), int(hero));
    return info && u32(number(info, "Skill1")) == skill;
}

// The table has each question's text, and whether it is true.
bool isRightAnswer(u32 text, u32 answer) {
    for (Row row : sample::worldEvent(2))
        if (number(row, "EventId") == Question)
            for (const auto& [question, isTrue] : sample::pairsOf(row, "TextId"))
                if (u32(question) == text) return u32(isTrue) == answer;
    return false;
}

}  // namespace

ANSWER(3304) {
    if (const int refusal = sample::canChallenge(client, sample::Boss_Trickster))
        return client.send(Filled<MSG_RESP_WORLDBOSS_CHALLENGETRICK>({.result = u8(refusal)}));
    sample::useAttempt(client, sample::Boss_Trickster);
    // An unfinished challenge is dropped with its events. The entrance alone scores, and opens the
    // sum in last, to which each event adds.
    trick(client) = Json::objectValue;
    trick(client)["left"] = Events;
    sample::worldBosses(client)["last"][std::to_string(sample::Boss_Trickster)] = Entrance;
    client.send(Filled<MSG_RESP_WORLDBOSS_CHALLENGETRICK>({.eventCount = Events, .gainScore = Entrance}));
    sample::wearDown(client, sample::Boss_Trickster, Entrance);
}

ANSWER(3306) {
    constexpr u8 Refused = 2;
    Json::Value& state = trick(client);
    if (state["left"].asInt() < 1) return client.send(Filled<MSG_RESP_WORLDBOSS_GETTRICKEVENT>({.result = Refused}));
    // Events are numbered from 1 as left falls: 3 left is event 1, 1 left is event 3.
    const int no = Events - state["left"].asInt() + 1;
    if (state["event"].isNull()) {  // a player who asks again gets the same event
        state["event"] = roll(Card, Question);
        // For the wheel the first two values bound its rate. Otherwise each is a multiple of 50
        // plus its place, such as 50 * 3 + 2 = 152, so no two are alike.
        for (int i = 0; i < 6; ++i) state["values"][i] = state["event"] == Wheel ? (i ? 250 : 50) : 50 * roll(1, 8) + i;
    }
    Filled<MSG_RESP_WORLDBOSS_GETTRICKEVENT> answer({.eventNo = u8(no)});
    for (Json::ArrayIndex i = 0; i < 6; ++i) answer->values[i] = state["values"][i].asUInt();
    answer->eventKind = u8(state["event"].asUInt());
    client.send(answer);
}

ANSWER(MSG_REQUEST_DEALTRICKEVENT) {
    constexpr int Prize = 200, Consolation = 20;
    constexpr u8 Refused = 2;
    // A copy, since trick is replaced below while left is still needed.
    const Json::Value state = trick(client);
    const int event = state["event"].asInt();
    // The event must have been drawn and not yet dealt with, so a repeated request scores nothing.
    if (!event || event != request.kind)
        return client.send(Filled<MSG_RESP_WORLDBOSS_DEALTRICKEVENT>({.result = Refused}));
    const u32 first = request.first, second = request.second;
    const int rate = event == Wheel ? roll(state["values"][0].asInt(), state["values"][1].asInt()) : 0;
    const bool isRight =
        event == Skill ? isRightSkill(first, second) : event == Question && isRightAnswer(first, second);
    // A card gives one of its six values, whatever the player sent. The wheel's rate of 50 to 250
    // percent gives 100 to 500 points: 125 gives 250. A skill or question gives Prize or
    // Consolation.
    const int points = event == Card    ? state["values"][roll(0, 5)].asInt()
                       : event == Wheel ? Prize * rate / 100
                       : isRight        ? Prize
                                        : Consolation;
    // A fresh object forgets the event and its values, so the next request draws anew.
    trick(client) = Json::objectValue;
    trick(client)["left"] = state["left"].asInt() - 1;
    Json::Value& last = sample::worldBosses(client)["last"][std::to_string(sample::Boss_Trickster)];
    sample::addTo(last, points);
    // Read before wearDown is called, so the new points are added by hand.
    const i64 score = sample::worldBosses(client)["scores"][std::to_string(sample::Boss_Trickster)].asInt64() + points;
    client.send(Filled<MSG_RESP_WORLDBOSS_DEALTRICKEVENT>({.points = u32(points),
                                                           .trickScore = u32(score),
                                                           .eventKind = u8(event),
                                                           .outcome = u8(event == Wheel ? rate : isRight)}));
    sample::wearDown(client, sample::Boss_Trickster, points);
}

// ---- donations, in whole steps, up to each resource's limit: of the last step he takes what he still wants

ANSWER(MSG_REQUEST_DONATERES) {
    // The resource number less one is the place here; Section and ExchangePercent follow the same
    // order and must not have more entries than this.
    constexpr sample::E_Kind Kinds[] = {sample::Money, sample::Crystal, sample::HeroClips, sample::Honour};
    enum : u8 { Refused = 1, Closed = 2, Beaten = 3 };
    const int kind = request.resource;
    const i64 offered = request.amount;
    const auto refuse = [&](u8 why) { client.send(Filled<MSG_RESP_WORLDBOSS_DONATERES>({.result = why})); };
    if (!sample::isEventOpen(client.server)) return refuse(Closed);
    if (sample::isBeaten(client.server, sample::Boss_Beggar)) return refuse(Beaten);
    std::vector<std::pair<int, int>> ranges, rates;
    // Reads text such as 100,5000;10,500 into pairs. An entry that does not begin with two numbers
    // is skipped, which moves the later kinds down by one.
    const auto read = [](const char* text, auto& pairs) {
        std::istringstream entries(text);
        for (std::string entry; std::getline(entries, entry, ';');)
            if (int a, b; sscanf(entry.c_str(), "%d,%d", &a, &b) == 2) pairs.emplace_back(a, b);
    };
    read(sample::worldEvent(3)->FirstChildElement()->Attribute("Section"), ranges);
    read(sample::worldEvent(3)->FirstChildElement()->Attribute("ExchangePercent"), rates);
    if (kind < 1 || kind > int(std::min(ranges.size(), rates.size()))) return refuse(Refused);
    const auto [step, limit] = ranges[size_t(kind - 1)];
    const auto [part, whole] = rates[size_t(kind - 1)];
    Json::Value& state = sample::worldBosses(client);
    Json::Value& donated = state["donated"][std::to_string(kind)];
    const i64 room = limit - donated.asInt64(), amount = std::min(offered, room);
    // With step 100, limit 1000 and 950 donated, room is 50: an offer of 100 is a whole step and
    // gives 50, an offer of 50 fills the room, and 30 is refused.
    const bool isWanted = amount > 0 && (offered % step == 0 || offered == room);
    if (!isWanted || !pay(client, Kinds[kind - 1], int(amount), false)) return refuse(Refused);
    donated = Json::Int64(donated.asInt64() + amount);
    // Rounded down: 250 at 1 to 100 gives 2 points.
    const i64 points = amount * part / whole;
    const i64 score = state["scores"][std::to_string(sample::Boss_Beggar)].asInt64() + points;
    Filled<MSG_RESP_WORLDBOSS_DONATERES> answer({.donateScore = u32(score), .donateRate = 100});
    for (size_t i = 0; i < 4; ++i) answer->donatedRes[i] = state["donated"][std::to_string(i + 1)].asUInt();
    client.send(answer);
    sample::wearDown(client, sample::Boss_Beggar, points);
}
