// Three reels. The hub knows of them without an entry in its list.
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

const sample::Season s_week({{0, 7}}, sample::Season::RealDay), s_hour({{0, 1}});

Row machine() { return sample::table("SlotMachine"); }
int setting(const char* name) { return sample::number(machine(), name); }

// player["slots"]: {coins, points, bags, free: {season, used}}
Json::Value& state(Client& client) {
    Json::Value& kept = client.player()["slots"];
    if (kept["coins"].isNull()) kept["coins"] = setting("FirstCoins");
    return kept;
}
u16 of(Client& client, const char* what) { return u16(state(client)[what].asUInt()); }
Json::Value& hasPulled(Client& client) { return s_hour.kept(client.server, state(client)["free"])["used"]; }

std::vector<Row> linesAndOthers() {
    std::vector<Row> all = sample::rowsOf(machine(), "Line");
    for (Row other : sample::rowsOf(machine(), "Other")) all.push_back(other);
    return all;
}

std::array<u8, 3> gemsOf(Row line) {
    const std::vector<int> gems = sample::numbersOf(line, "Gems");
    return {u8(gems.at(0)), u8(gems.at(1)), u8(gems.at(2))};
}

// What stands in no row brings one of the others.
std::array<u8, 3> anyOtherGems() {
    const double gems = double(sample::rowsOf(machine(), "Gem").size());
    const auto any = [=] { return u8(1 + sample::ticket(gems)); };
    const std::vector<Row> lines = sample::rowsOf(machine(), "Line");
    while (true)
        if (const std::array<u8, 3> reels{any(), any(), any()};
            std::ranges::none_of(lines, [&](Row line) { return gemsOf(line) == reels; }))
            return reels;
}

u8 putGoods(Message& message, size_t at, const char* name) {
    u8 count = 0;
    for (Row row : sample::rowsOf(machine(), name)) {
        const sample::Goods goods = sample::goods(row->Attribute("Reward"))[0];
        message.set<u16>(at, u16(goods.id)).set<u16>(at + 2, u16(goods.amount));
        at += 4;
        ++count;
    }
    return count;
}

void tellMachine(Client& client) {
    const i64 left = s_week.left(client.server), end = client.server.now() + left;
    Message info(3851, 328);
    info.set<u32>(4, u32(left)).set<i64>(8, std::stoll(client.user)).set<u8>(16, 1);
    u8 gems = 0, lines = 0;
    for (Row gem : sample::rowsOf(machine(), "Gem")) {
        info.set<u8>(19 + 2 * size_t(gems), u8(sample::number(gem, "Id")));
        info.set<u8>(20 + 2 * size_t(gems++), u8(sample::number(gem, "Picture")));
    }
    for (Row line : sample::rowsOf(machine(), "Line")) {
        const size_t at = 32 + 8 * size_t(lines++);
        const sample::Goods prize = sample::goods(line->Attribute("Reward"))[0];
        info.set<u16>(at, u16(prize.id)).set<u16>(at + 2, u16(prize.amount)).set(at + 4, gemsOf(line));
    }
    info.set<u8>(18, gems).set<u8>(31, lines);
    info.set<u8>(315, putGoods(info, 112, "Other")).set<u8>(301, putGoods(info, 192, "Bag"));
    info.set<u16>(296, u16(setting("PointsOfBag"))).set<u16>(298, u16(setting("Price")));
    info.set<u16>(302, of(client, "coins")).set<u32>(308, state(client)["points"].asUInt());
    info.set<u16>(312, of(client, "bags")).set<u8>(314, !hasPulled(client).asBool());
    info.set<u8>(316, s_week.number(client.server) % 2);  // it is painted anew each week
    client.send(info.set<u32>(320, sample::eventTime(end - 7 * 86400 - 1)).set<u32>(324, sample::eventTime(end)));
}

// The free one comes first, also for who hasn't heard of it yet.
bool payPull(Client& client, bool isFree) {
    if (!std::exchange(hasPulled(client), true).asBool()) return true;
    if (isFree || !of(client, "coins")) return false;
    state(client)["coins"] = of(client, "coins") - 1;
    return true;
}

}  // namespace

ANSWER(3850) {
    constexpr u8 WholeText = 3;
    client.send(Message(3863, 784).set<u8>(5, WholeText).text(16, 767, machine()->Attribute("Text")));
    tellMachine(client);
}

ANSWER(3852) {
    constexpr int MostCoins = 999;
    enum : u8 { Done, Refused = 9 };
    const int count = request.get<u16>(16);
    const bool isDone = count > 0 && of(client, "coins") + count <= MostCoins &&
                        pay(client, sample::Credit, count * setting("Price"), false);
    if (isDone) state(client)["coins"] = of(client, "coins") + count;
    client.send(Message(3853, 20).set<u16>(16, of(client, "coins")).set<u8>(19, isDone ? Done : Refused));
}

ANSWER(3854) {
    enum : u8 { Done, NoRoom = 4, Refused = 9 };
    const bool isFree = !request.get<u8>(16);
    const u8 result = !hasLetterRoom(client) ? NoRoom : payPull(client, isFree) ? Done : Refused;
    Message answer(3855, 158);
    if (result == Done) {
        Row won = sample::drawRow(linesAndOthers());
        const std::vector<sample::Goods> prize = sample::goods(won->Attribute("Reward"));
        answer.set<u16>(16, u16(prize[0].id)).set(26, won->Attribute("Gems") ? gemsOf(won) : anyOtherGems());
        sample::mailPrizes(client, machine()->Attribute("Name"), prize);
        const int points = state(client)["points"].asInt(), full = setting("PointsOfBag");
        const int sum = points + setting("PointsOfPull");
        state(client)["points"] = sum;
        state(client)["bags"] = of(client, "bags") + sum / full - points / full;
    }
    answer.set<u32>(4, state(client)["points"].asUInt()).set<u16>(20, of(client, "bags")).set<u8>(22, result);
    client.send(answer.set<u16>(24, of(client, "coins")).set<u8>(157, !hasPulled(client).asBool()));
}

// One bag at a time: the answer has room for a single thing.
ANSWER(3856) {
    enum : u8 { Done, Refused = 9 };
    Row won = sample::drawRow(sample::rowsOf(machine(), "Bag"));
    const sample::Goods prize = sample::goods(won->Attribute("Reward"))[0];
    const bool isDone = of(client, "bags") && sample::roomForItem(client, prize.id) >= prize.amount;
    if (isDone) {
        state(client)["bags"] = of(client, "bags") - 1;
        give(client, prize);
    }
    Message answer(3857, 20);
    answer.set<u16>(4, of(client, "bags")).set<u8>(6, isDone ? Done : Refused);
    client.send(answer.set<u16>(16, u16(prize.id)).set<u16>(18, u16(prize.amount)));
}
