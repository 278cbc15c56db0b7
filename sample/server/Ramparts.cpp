// Ramparts, the older tower defence. In each period, a player who holds a stage gets its box once; when the period is
// over, his time is rewarded, too.
// player["rampart"] is {season, best: [ms], boxes: [0: none, 1: won, -1: opened], decided, prizes: likewise, ranks:
//   []}.
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/LineUps.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Server;

namespace {

enum E_Phase { Open, Closed };
const sample::Season s_season({{Open, 10}, {Closed, 2}}, 0, 1200);
constexpr int Stages = 3, Battle = 57;
// Not 0, or another win in the same period would fill the box again.
constexpr int Opened = -1;

// Difficulties count from 0, the table's rows from 1.
Row stageRow(int difficulty) { return sample::findRow(sample::table("TowerDefence"), difficulty + 1); }
bool isOpen(const Server& server) { return s_season.phase(server) == Open; }

// The ranking of a stage: the fastest first. Stronger neighbours are faster.
std::vector<sample::Ranked> ranks(Server& server, int difficulty, i64 season) {
    // The higher score comes first, so a time is subtracted from Longest; 0 stands for no time.
    // Neighbour 5 at difficulty 1 needs 148000 + 20000 - 4500 = 163500 ms.
    constexpr int Longest = 1 << 24, Slowest = 148000, Faster = 900;
    std::vector<sample::Ranked> all = ranked(server, [=](const sample::Contender& one) {
        const Json::Value& state = sample::recordOf(std::as_const(one.player)["rampart"], season);
        int ms = state["best"][difficulty].asInt();
        if (one.neighbour) ms = Slowest + 20000 * difficulty - Faster * one.neighbour;
        return sample::Score{ms ? Longest - ms : 0};
    });
    // Turns the score back into milliseconds and moves it to secondValue, leaving 0 in value.
    for (sample::Ranked& place : all) place.secondValue = Longest - std::exchange(place.value, 0);
    return all;
}

struct Box {
    Goods item, soul;
};
Box boxOf(int difficulty, int times) {
    // Both goods start with id and amount 0, which stay if sscanf finds no numbers in the table.
    Box box{{GoodsKind::Item, 0, 0}, {GoodsKind::HeroSoul, 0, 0}};
    sscanf(stageRow(difficulty)->Attribute("GiftId"), "%d,%d", &box.item.id, &box.item.amount);
    sscanf(stageRow(difficulty)->Attribute("herostone"), "%d,%d", &box.soul.id, &box.soul.amount);
    box.item.amount *= times;
    box.soul.amount *= times;
    return box;
}
int timesFor(int rank) { return rank == 1 ? 3 : rank <= 3 ? 2 : 1; }

// Settles ranks and prizes once in a period; decided keeps later calls from changing them. A prize
// is stored as true, which asInt reads as 1, the same as a box that was won.
void decide(Client& client, Json::Value& state) {
    if (state["decided"].asBool()) return;
    state["decided"] = true;
    for (int i = 0; i < Stages; ++i) {
        state["ranks"][i] = rankOf(ranks(client.server, i, state["season"].asInt64()), client.user);
        state["prizes"][i] = state["ranks"][i].asInt() > 0;
    }
}

// Boxes that the player hasn't opened come by letter.
void sendUnopened(Client& client, const Json::Value& state) {
    std::vector<Goods> goods;
    for (int i = 0; i < Stages; ++i) {
        // Opened boxes are -1 and don't count. A stage that was held and ranked second, with
        // neither box opened, gives 1 + 2 = 3 times its goods.
        const int times = (state["boxes"][i].asInt() > 0) +
                          (state["prizes"][i].asInt() > 0 ? timesFor(state["ranks"][i].asInt()) : 0);
        if (!times) continue;
        const Box box = boxOf(i, times);
        for (const Goods& one : {box.item, box.soul}) goods.push_back(one);
    }
    if (!goods.empty())
        send(client.server, client.user,
             {.title = "Left at the ramparts",
              .body = "You held out, and forgot your boxes.",
              .goods = sample::written(goods)});
}

// The player's state is fetched through this method, which brings it up to date first. When a new
// period has come, the old one is decided and its boxes are sent before beginRecord, because both
// steps still need the old season, ranks and boxes.
Json::Value& mine(Client& client) {
    Json::Value& state = client.player()["rampart"];
    const Json::Int64 season = s_season.number(client.server);
    if (state["season"] != season) {
        decide(client, state);
        sendUnopened(client, state);
        sample::beginRecord(state, season, {"best"});
    }
    // Once the ramparts are closed, the first look at the state fixes the ranks.
    if (!isOpen(client.server)) decide(client, state);
    return state;
}

TowerDefenceStage stageEntry(Client& client, int difficulty) {
    const Json::Value& state = mine(client);
    return {.stage = u32(difficulty + 1),
            .reward = state["boxes"][difficulty].asInt(),
            .secondReward = state["prizes"][difficulty].asInt(),
            .rank = u32(rankOf(ranks(client.server, difficulty, state["season"].asInt64()), client.user))};
}

void tell(Client& client) {
    Filled<MSG_RESP_TD_INFO> info({.time = u32(s_season.phaseLeft(client.server))});
    for (int i = 0; i < Stages; ++i) info->stages[size_t(i)] = stageEntry(client, i);
    info->state = !isOpen(client.server);
    client.send(info);
}

bool isFighting(Client& client) { return sample::isFighting(client, "rampart"); }

}  // namespace

ENTER(rampart) { tell(client); }

FUNCTION(Function_Ramparts) { return sample::openIn(s_season, Open, client.server); }

ANSWER(3930) { tell(client); }

// A box is opened. The game has asked the player whether what doesn't fit into his bag may be lost.
ANSWER(MSG_REQUEST_TDCARDREWARD) {
    const int stage = request.stage;
    const bool isSecond = request.isSecond;
    Filled<MSG_RESP_TD_CARD_REWARD> answer({.stage = u8(stage), .isSecond = isSecond});
    Json::Value& state = mine(client);
    const char* boxes = isSecond ? "prizes" : "boxes";
    // The stage counts from 0 here. It is compared with Stages first, so a number beyond the last
    // one never reaches the arrays. Boxes not won and boxes already opened are refused alike.
    const bool isFull = stage < Stages && state[boxes][stage].asInt() > 0;
    const Box box = isFull ? boxOf(stage, isSecond ? timesFor(state["ranks"][stage].asInt()) : 1) : Box();
    if (!isFull) {
        answer->result = 1;
        return client.send(answer);
    }
    state[boxes][stage] = Opened;
    give(client, {box.item, box.soul});
    answer->item = {u16(box.item.id), u16(box.item.amount)};
    answer->soul = {u16(box.soul.id), u16(box.soul.amount)};
    client.send(answer);
}

// ---- the battle

ANSWER(MSG_REQUEST_TDBATTLE) {
    constexpr size_t MostHeroes = 10;
    const int stage = request.level;
    const std::vector<int> heroes = sample::sentLineUp(client, Battle);
    // The stage counts from 1 in this request and is stored as stage - 1, the index that the
    // result reads back from the fight's id. Every hero sent must be the player's own.
    const bool canFight = isOpen(client.server) && stage >= 1 && stage <= Stages && !heroes.empty() &&
                          heroes.size() <= MostHeroes &&
                          std::ranges::all_of(heroes, [&](int hero) { return sample::findHero(client, hero); });
    client.send(Filled<MSG_RESP_TD_BATTLE>({.level = u32(stage), .result = !canFight}));
    if (!canFight) return tell(client);
    startFight(client, "rampart", stage - 1, Json::Value(), sample::TowerDefence);
    fightWith(client, heroes);
}

FOLLOWED(rampart);

// A battle that never began has no result, because the client would show it over the city.
ANSWER(MSG_REQUEST_TDBATTLERESULT) {
    if (!isFighting(client) || isFollowed(client) || !client.player()["fight"]["begun"].asBool()) return;
    const int stage = client.player()["fight"]["id"].asInt(), ms = request.milliseconds;
    // The fight is removed before anything is counted, so a second result for the same battle is
    // ignored.
    client.player().removeMember("fight");
    // A win needs a time above 0, because 0 in best means that there is none.
    const bool won = request.isWon == 1 && ms > 0;
    Json::Value& state = mine(client);
    // Only an untouched box, 0, is filled. The best time can still improve later: after 90000 ms,
    // a win in 85000 replaces it and one in 95000 doesn't.
    const bool isFirst = won && !state["boxes"][stage].asInt();
    if (isFirst) state["boxes"][stage] = 1;
    const int best = state["best"][stage].asInt();
    if (won && (!best || ms < best)) state["best"][stage] = ms;
    if (won) did(client, "rampart.held");
    client.send(Filled<MSG_RESP_TD_BATTLE_RESULT>({.result = won, .amount = isFirst}));
    client.send(Filled<MSG_RESP_TD_UPDATE>({.info = stageEntry(client, stage), .stage = u8(stage)}));
}

SHOWN(rampart) {
    if (!isFighting(client)) return false;
    client.player().removeMember("fight");
    return true;
}

// Rankings 15 to 17 are the three stages in order, each for the present period.
RANKING(15) { return ranks(client.server, 0, s_season.number(client.server)); }
RANKING(16) { return ranks(client.server, 1, s_season.number(client.server)); }
RANKING(17) { return ranks(client.server, 2, s_season.number(client.server)); }
