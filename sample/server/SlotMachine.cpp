// The slot machine, an event with three reels. The hub shows it without an entry in its list.
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// The first season times the machine itself, its end and its look; the second holds the mark of
// the free pull.
const sample::Season s_week({{0, 7}}, sample::Season::RealDay), s_hour({{0, 1}});

Row machine() { return sample::table("SlotMachine"); }
int setting(const char* name) { return sample::number(machine(), name); }

// player["slots"]: {coins, points, bags, free: {season, used}}
Json::Value& state(Client& client) {
    Json::Value& kept = client.player()["slots"];
    // Given when the coins are missing, not when they are 0, so spending the last one does not
    // bring the first coins back.
    if (kept["coins"].isNull()) kept["coins"] = setting("FirstCoins");
    return kept;
}
u16 of(Client& client, const char* what) { return u16(state(client)[what].asUInt()); }
// Returns a reference into the player's record, so payPull() can set the mark through it.
Json::Value& hasPulled(Client& client) { return s_hour.kept(client.server, state(client)["free"])["used"]; }

// Winning lines and the other prizes go into one list, so a single draw decides between them all.
std::vector<Row> linesAndOthers() {
    std::vector<Row> all = sample::rowsOf(machine(), "Line");
    for (Row other : sample::rowsOf(machine(), "Other")) all.push_back(other);
    return all;
}

std::array<u8, 3> gemsOf(Row line) {
    const std::vector<int> gems = sample::numbersOf(line, "Gems");
    return {u8(gems.at(0)), u8(gems.at(1)), u8(gems.at(2))};
}

// Three gems that form no row; they bring one of the other prizes.
std::array<u8, 3> anyOtherGems() {
    const double gems = double(sample::rowsOf(machine(), "Gem").size());
    // Gems are numbered from 1, so with 6 gems the tickets are meant to give 1 to 6; the table's
    // ids must run on without gaps.
    const auto any = [=] { return u8(1 + sample::ticket(gems)); };
    const std::vector<Row> lines = sample::rowsOf(machine(), "Line");
    // Draws again until the three match no winning line, in order: 1,2,3 and 3,2,1 are different.
    // The table has to leave at least one combination that is no line, or this would not end.
    while (true)
        if (const std::array<u8, 3> reels{any(), any(), any()};
            std::ranges::none_of(lines, [&](Row line) { return gemsOf(line) == reels; }))
            return reels;
}

SlotMachineGoods prizeOf(Row row) {
    const sample::Goods goods = sample::goods(row->Attribute("Reward"))[0];
    return {.item = u16(goods.id), .count = u16(goods.amount)};
}

void tellMachine(Client& client) {
    // The end is worked out from the time left, and the beginning from the end, so both follow the
    // season.
    const i64 left = s_week.left(client.server), end = client.server.now() + left;
    Filled<MSG_RESP_SLOTMACHINE_INFO> info(
        {.seconds = u32(left), .owner = std::stoll(client.user), .state = SlotMachine_Open});
    for (Row gem : sample::rowsOf(machine(), "Gem"))
        info->gems({.id = u8(sample::number(gem, "Id")), .picture = u8(sample::number(gem, "Picture"))});
    for (Row line : sample::rowsOf(machine(), "Line")) info->lines({.prize = prizeOf(line), .gems = gemsOf(line)});
    for (Row other : sample::rowsOf(machine(), "Other")) info->others(prizeOf(other));
    for (Row bag : sample::rowsOf(machine(), "Bag")) info->bag(prizeOf(bag));
    info->pointsOfBag = u16(setting("PointsOfBag"));
    info->price = u16(setting("Price"));
    info->coins = of(client, "coins");
    info->score = state(client)["points"].asInt();
    info->rewards = of(client, "bags");
    info->pulls = !hasPulled(client).asBool();
    info->theme = s_week.number(client.server) % 2;  // the machine's look changes each week
    info->begin = u32(end - 7 * 86400 - 1);
    info->end = u32(end);
    client.send(info);
}

// Pays for a pull. The free one is used first, even if the client offers a coin.
bool payPull(Client& client, bool isFree) {
    // Marks the free pull as used and looks at the old mark in one step. If it was unset, this
    // pull is the free one and no coin is touched.
    if (!std::exchange(hasPulled(client), true).asBool()) return true;
    // A client that asks for a free pull when it is gone is refused, even with coins in hand, so
    // it does not spend one without having offered it.
    if (isFree || !of(client, "coins")) return false;
    state(client)["coins"] = of(client, "coins") - 1;
    return true;
}

}  // namespace

ANSWER(3850) {
    constexpr u8 WholeText = 3;
    Filled<MSG_RESP_AC_CONTENT, 3863> content({.part = WholeText});
    content->text(sample::translated(client, machine()->Attribute("Text")));
    client.send(content);
    tellMachine(client);
}

ANSWER(MSG_REQUEST_SLOTMACHINEBUYCOINS) {
    constexpr int MostCoins = 999;
    enum : u8 { Done, Refused = 9 };
    const int count = request.count;
    // Payment stands last, so a request above the limit costs nothing: 990 coins and 10 more would
    // make 1000, which is refused, while 9 more pass.
    const bool isDone = count > 0 && of(client, "coins") + count <= MostCoins &&
                        pay(client, sample::Credit, count * setting("Price"), false);
    if (isDone) state(client)["coins"] = of(client, "coins") + count;
    client.send(
        Filled<MSG_RESP_SLOTMACHINE_BUYCOINS>({.coins = of(client, "coins"), .result = isDone ? Done : Refused}));
}

ANSWER(MSG_REQUEST_SLOTMACHINEPULL) {
    enum : u8 { Done, NoRoom = 4, Refused = 9 };
    const bool isFree = !request.paid;
    // The prize goes out by mail, so room for a letter is checked before payPull(); the other way
    // round, a full mailbox would cost the player his pull.
    const u8 result = !hasLetterRoom(client) ? NoRoom : payPull(client, isFree) ? Done : Refused;
    Filled<MSG_RESP_SLOTMACHINE_PULL> answer;
    if (result == Done) {
        Row won = sample::drawRow(linesAndOthers());
        const std::vector<sample::Goods> prize = sample::goods(won->Attribute("Reward"));
        answer->prize = u16(prize[0].id);
        // A row with Gems is a winning line and shows its own. The other prizes have none, so the
        // reels show some combination that wins no line.
        answer->gems = won->Attribute("Gems") ? gemsOf(won) : anyOtherGems();
        sample::mailPrizes(client, machine()->Attribute("Name"), prize);
        const int points = state(client)["points"].asInt(), full = setting("PointsOfBag");
        const int sum = points + setting("PointsOfPull");
        state(client)["points"] = sum;
        // Adds a bag for each multiple of full that this pull crossed. With full at 100, going
        // from 190 to 210 points gives 2 - 1 = 1 bag. Points are not taken away for bags, so they
        // go on growing as the score.
        state(client)["bags"] = of(client, "bags") + sum / full - points / full;
    }
    // Read after the pull has been booked, and filled in for refusals too, so the client gets the
    // true numbers either way.
    answer->score = state(client)["points"].asInt();
    answer->rewards = of(client, "bags");
    answer->result = result;
    answer->coins = of(client, "coins");
    answer->pulls = !hasPulled(client).asBool();
    client.send(answer);
}

// One bag at a time: the answer has room for a single thing.
ANSWER(MSG_REQUEST_SLOTMACHINEREWARD) {
    enum : u8 { Done, Refused = 9 };
    // The draw comes first because the room needed depends on the prize. If there is none, the bag
    // stays, and the next request draws anew.
    Row won = sample::drawRow(sample::rowsOf(machine(), "Bag"));
    const sample::Goods prize = sample::goods(won->Attribute("Reward"))[0];
    const bool isDone = of(client, "bags") && sample::roomForItem(client, prize.id) >= prize.amount;
    if (isDone) {
        state(client)["bags"] = of(client, "bags") - 1;
        give(client, prize);
    }
    Filled<MSG_RESP_SLOTMACHINE_REWARD> answer({.rewards = of(client, "bags"), .result = isDone ? Done : Refused});
    // The drawn prize is named even when it was refused; the result tells whether it was given.
    answer->prize = prizeOf(won);
    client.send(answer);
}
