// Everybody by battle power, the three best on their pedestals, and who salutes them.
#include "sample/server/Days.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Message;
using sample::Ranked;

namespace {

constexpr int Halls = 3, Reward = 3062;
constexpr u32 Rankings[Halls] = {0, 4, 10};  // by power, the ladder, the race for the top

Json::Value& hasSaluted(Client& client, int hall) { return today(client, "saluted")[std::to_string(hall)]; }

std::vector<Ranked> byPower(Client& client) {
    return sample::ranked(client.server, [](const sample::Contender& one) {
        int stars = 0;
        for (const Json::Value& stage : one.player["campaign"]["stars"]) stars += stage.asInt();
        return sample::Score{sample::battlePower(one.player), stars};
    });
}

std::vector<Ranked> bestOf(Client& client, int hall) {
    const auto ranking = sample::rankings().find(Rankings[hall]);
    return ranking == sample::rankings().end() ? std::vector<Ranked>() : ranking->second(client, Message(1010, 32));
}

void write(Message& message, size_t at, const Ranked& one, int place) {
    message.set<i64>(at, one.user).text(at + 8, 67, one.name).set<i32>(at + 76, one.value);
    message.set<u8>(at + 80, u8(place)).set(at + 228, one.head);
}

}  // namespace

RANKING(0) { return byPower(client); }
static const sample::DailyPrizes s_prizes(0, 2);

ROLE(salutes) {
    role.powerWorships = !hasSaluted(client, 0).asBool();
    role.racingWorships = !hasSaluted(client, 1).asBool();
    role.topRaceWorships = !hasSaluted(client, 2).asBool();
}

ANSWER(1772) {
    constexpr size_t First = 16, Size = 232;
    for (int hall = 0; hall < Halls; ++hall) {
        const std::vector<Ranked> all = bestOf(client, hall);
        Message answer(1773, 712);
        u8 count = 0;
        for (; count < std::min<size_t>(all.size(), 3); ++count)
            write(answer, First + Size * count, all[count], count + 1);
        client.send(answer.set<u8>(4, count).set<u8>(5, u8(hall)));
    }
}

ANSWER(1774) {
    const i64 user = request.get<i64>(16);
    const int hall = request.get<u8>(24);
    const std::vector<Ranked> all = hall < Halls ? bestOf(client, hall) : std::vector<Ranked>();
    const auto one = std::ranges::find(all, user, &Ranked::user);
    const i64 place = one - all.begin() + 1;
    Message answer(1775, 264);
    answer.set<u8>(5, u8(hall)).set<i64>(16, user);
    const bool isFine = one != all.end() && place <= 3 && user != std::stoll(client.user) &&
                        !hasSaluted(client, hall).asBool() && sample::roomForItem(client, Reward) > 0;
    if (!isFine) return client.send(answer.set<u8>(4, 1));
    hasSaluted(client, hall) = true;
    write(answer, 32, *one, int(place));
    sample::giveItem(client, Reward, 1);
    client.send(answer);
}
