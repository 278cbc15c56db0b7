// Funds for heroes: two heroes pay for a week's deeds, and more to players who have bought their gifts.
#include "Classes/Net/NetCenter/FundHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

const sample::Season s_season({{0, 7}}, sample::Season::RealDay);  // its end is told at a login only
const char* const List = "heroFundTasks";
// These are bits, so one number per task can hold both: 1 is the reward, 2 the gift, 3 both.
enum E_Reward { First = 1, Second = 2 };

// {season, gifts: {fund: true}, taken: {task: E_Reward}, told: whether something waits}
Json::Value& state(Client& client) {
    Json::Value& kept = s_season.kept(client, client.player()["heroFund"], "heroFund");
    // "begun" is missing on the first call of a season, so the exchange yields null and the diary
    // begins to follow the tasks. Later calls find true and leave the count alone.
    if (std::exchange(kept["begun"], true) != true) sample::begin(client, List);
    return kept;
}

// Each fund as {number, hero, price}
std::vector<std::vector<int>> funds() {
    std::vector<std::vector<int>> all;
    // The attribute is read as a list of goods, but the three numbers mean something else here:
    // {2, 31, 500} is fund 2 with hero 31 at a price of 500.
    for (const Goods& one : sample::goods(sample::table("HeroTask")->Attribute("Funds")))
        all.push_back({one.kind, one.id, one.amount});
    return all;
}

template <class F>
void eachTask(int fund, F visit) {
    for (Row row : sample::table("HeroTask"))
        if (row->IntAttribute("Fund") == fund) visit(row);
}

sample::Reached reached(Client& client, Row row) {
    return sample::reached(client,
                           {List, row->Attribute("ID"), row->Attribute("Count"), row->IntAttribute("Parameter")});
}

bool hasGift(Client& client, int fund) { return state(client)["gifts"][std::to_string(fund)].asBool(); }
// A task that was never claimed gets an empty entry here, which reads as 0: nothing taken.
Json::Value& taken(Client& client, Row row) { return state(client)["taken"][row->Attribute("ID")]; }
int due(Client& client, Row row) {
    // With the gift bought and the reward taken, 3 & ~1 leaves 2, so only the gift is due. A gift
    // bought late thus still pays for tasks done earlier. hasGift() also goes through state(),
    // which starts the season's count before progress is read.
    const int all = hasGift(client, row->IntAttribute("Fund")) ? First | Second : First;
    return reached(client, row).done ? all & ~taken(client, row).asInt() : 0;
}

void tell(Client& client, const std::vector<int>& fund, bool opens) {
    Filled<MSG_RESP_HEROFUNDINFO> told(
        {.price = u32(fund[2]), .hero = u16(fund[1]), .fund = u8(fund[0]), .hasGift = hasGift(client, fund[0])});
    told->opens = opens;
    eachTask(fund[0], [&](Row row) {
        std::vector<Goods> rewards = sample::goods(row->Attribute("Reward"));  // always a single one
        const std::vector<Goods> gifts = sample::goods(row->Attribute("Gift"));
        // Rewards and gifts share one array with the gifts at its end; giftCount tells the client
        // where they begin.
        rewards.insert(rewards.end(), gifts.begin(), gifts.end());
        HeroFundTask task{.progress = u16(reached(client, row).progress),
                          .id = u8(row->IntAttribute("ID")),
                          .taken = u8(taken(client, row).asInt()),
                          .giftCount = u8(gifts.size())};
        layGoods(task.rewards, rewards);
        told->tasks(task);
    });
    client.send(told);
}

void tellAll(Client& client) {
    const auto all = funds();
    // The last fund is recognised by its address, so the loop has to use references into this one
    // vector. Only that fund's message has "opens" set.
    for (const auto& fund : all) tell(client, fund, &fund == &all.back());
}

bool hasNews(Client& client) {
    bool has = false;
    for (const auto& fund : funds()) eachTask(fund[0], [&](Row row) { has |= due(client, row) > 0; });
    return has;
}

void tellNews(Client& client) {
    const bool has = hasNews(client);
    // The flag is sent only when it changes, so this may be called after any deed.
    if (state(client)["told"].asBool() == has) return;
    state(client)["told"] = has;
    client.send(Filled<MSG_RESP_HEROFUND_TIPFLAG>({.hasNews = has}));
}

std::vector<Goods> rewardsOf(Client& client, int fund) {
    std::vector<Goods> goods;
    eachTask(fund, [&](Row row) {
        // This only reads: what is due stays due until gain() marks it.
        for (const auto& [kind, attribute] : {std::pair(First, "Reward"), {Second, "Gift"}})
            if (due(client, row) & kind)
                for (const Goods& one : sample::goods(row->Attribute(attribute))) goods.push_back(one);
    });
    return goods;
}

// Gives all rewards that wait. The game has asked the player whether what doesn't fit into his bag may be lost.
void gain(Client& client, int fund) {
    // The rewards have to be collected before the next step marks them as taken, because after
    // that due() is 0 for all of them. A second claim therefore finds an empty list.
    const std::vector<Goods> goods = rewardsOf(client, fund);
    eachTask(fund, [&](Row row) { taken(client, row) = taken(client, row).asInt() | due(client, row); });
    give(client, goods);
    Filled<MSG_RESP_HEROFUND_GAIN> answer({.fund = u8(fund), .hasGift = hasGift(client, fund)});
    eachTask(fund, [&](Row row) {
        answer->states({.progress = u16(reached(client, row).progress),
                        .id = u8(row->IntAttribute("ID")),
                        .taken = u8(taken(client, row).asInt())});
    });
    for (const Goods& one : goods) answer->rewards(one);
    client.send(answer);
    tellNews(client);
}

}  // namespace

LEFTOVERS(heroFund, "Hero fund") {
    for (const auto& fund : funds()) left += rewardsOf(client, fund[0]);
}

ENTER(heroFund) {
    // The client starts without a flag. Forgetting what was told makes a waiting reward show again
    // after each login, while nothing is sent if none waits.
    state(client)["told"] = false;
    tellNews(client);
}
TICK(heroFund) { state(client); }  // a new season's first deed counts, too
ROLE(heroFund) { role.heroFund = u32(s_season.left(client.server)); }

ANSWER(MSG_REQUEST_FUNDGAIN) { request.claims ? gain(client, request.fund) : tellAll(client); }

PURCHASE(29) {
    enum : u8 { Done, Refused };
    const int id = request.id;
    const auto all = funds();
    const auto fund = std::ranges::find(all, id, [](const std::vector<int>& one) { return one[0]; });
    // Payment comes last, so an unknown fund or a gift that he already has is refused before any
    // diamonds are taken.
    const bool isBought = fund != all.end() && !hasGift(client, id) && pay(client, sample::Diamonds, (*fund)[2], false);
    if (isBought) state(client)["gifts"][std::to_string(id)] = true;
    client.send(Filled<MSG_RESP_HEROFUND_GIFTBUY>({.result = isBought ? Done : Refused, .fund = u8(id)}));
    // The gift may have made rewards due for tasks that were finished before.
    tellNews(client);
}

HEARS(heroFund) {
    if (deed.find("claimed") == std::string::npos) tellNews(client);
}
