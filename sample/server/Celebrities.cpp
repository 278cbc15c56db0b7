// The hall of celebrities: all players by battle power, the three best on pedestals, and salutes to them.
#include "Classes/Net/NetCenter/CelebrityHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Friends.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Ranked;

namespace {

// Halls sizes the Rankings array and bounds the loops and the checks below. A hall is its index
// from 0, and the same index travels as the type in the messages.
constexpr int Halls = 3, Reward = 3062;
constexpr u32 Rankings[Halls] = {0, 4, 10};  // by power, the ladder, the race for the top

// Returns a reference, so one function serves for asking and for setting the mark. The mark is
// kept for each hall apart: a salute in hall 0 leaves halls 1 and 2 open.
Json::Value& hasSaluted(Client& client, int hall) { return today(client, "saluted")[std::to_string(hall)]; }

// The score has two parts: the battle power, and the sum of the stars over the player's campaign
// stages.
std::vector<Ranked> byPower(Client& client) {
    return sample::ranked(client.server, [](const sample::Contender& one) {
        int stars = 0;
        for (const Json::Value& stage : one.player["campaign"]["stars"]) stars += stage.asInt();
        return sample::Score{sample::battlePower(one.player), stars};
    });
}

// A ranking number that nobody has registered gives an empty list, so its hall is told empty.
std::vector<Ranked> bestOf(Client& client, int hall) {
    const auto ranking = sample::rankings().find(Rankings[hall]);
    return ranking == sample::rankings().end() ? std::vector<Ranked>() : ranking->second(client, {});
}

// copy() writes no terminator. It fills at most the size less one, and the braces have zeroed the
// rest, so a long name is cut but still ends properly.
Celebrity celebrityEntry(const Ranked& one, int place) {
    Celebrity entry{.user = one.user, .value = u32(one.value), .place = u8(place), .head = one.head};
    one.name.copy(entry.name, sizeof entry.name - 1);
    return entry;
}

}  // namespace

// Nobody robs a friend or an ally.
RANKING(0) {
    std::vector<Ranked> all = byPower(client);
    for (Ranked& one : all) one.flag = areClose(client.server, client.user, std::to_string(one.user));
    return all;
}
static const sample::DailyPrizes s_prizes(0, 2);

ROLE(salutes) {
    role.powerWorships = !hasSaluted(client, 0).asBool();
    role.racingWorships = !hasSaluted(client, 1).asBool();
    role.topRaceWorships = !hasSaluted(client, 2).asBool();
}

ANSWER(1772) {
    for (int hall = 0; hall < Halls; ++hall) {
        const std::vector<Ranked> all = bestOf(client, hall);
        Filled<MSG_RESP_CELEBRITY_INFO> answer({.type = u8(hall)});
        for (const Ranked& one : all) answer->celebrities(celebrityEntry(one, answer->count + 1));
        client.send(answer);
    }
}

ANSWER(MSG_REQUEST_WORSHIPCELEBRITY) {
    const i64 user = request.user;
    const int hall = request.type;
    // A hall number of 3 or more must not index Rankings. It gets an empty list, and the request
    // then fails like one for an unknown player.
    const std::vector<Ranked> all = hall < Halls ? bestOf(client, hall) : std::vector<Ranked>();
    const auto one = std::ranges::find(all, user, &Ranked::user);
    // Somebody at index 4 would be fifth; he is shown as third.
    const i64 place = std::min<i64>(one - all.begin() + 1, 3);  // he may have left his pedestal a moment ago
    Filled<MSG_RESP_WORSHIP_CELEBRITY> answer({.type = u8(hall)});
    answer->user = user;
    // Room for the reward is checked before the salute is marked, so a full bag doesn't cost the
    // player his salute.
    const bool isFine = one != all.end() && user != std::stoll(client.user) && !hasSaluted(client, hall).asBool() &&
                        sample::roomForItem(client, Reward) > 0;
    if (!isFine) {
        answer->result = 1;
        return client.send(answer);
    }
    hasSaluted(client, hall) = true;
    answer->celebrity = celebrityEntry(*one, int(place));
    sample::giveItem(client, Reward, 1);
    client.send(answer);
}
