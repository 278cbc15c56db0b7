// The Red Challenge: ten bosses one after the other, and one hero a try. A boss who has been hit keeps all wounds.
// player["redChallenge"] is {season, level: from 0, boss: hero, fought, hp, refreshes, today: {used, bought}}, and
// player["redChallengeBattles"] counts bought tries, which outlast the season.
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "sample/server/DailyBattles.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/LineUps.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using sample::Server;

namespace {

enum E_Phase { Closed, Open };
// The open phase comes first in each round and is five times as long as the closed one.
const sample::Season s_season({{Open, 10}, {Closed, 2}}, 0, 2400);

Row root() { return sample::table("RedChallenge"); }
Row group(int type) { return sample::findRow(root(), type, "TypeID"); }
// Levels are saved from 0 but the table counts from 1, so level 0 finds the row with BossLevel 1.
Row levelRow(int level) { return sample::findRow(group(4), level + 1, "BossLevel"); }

// Three themes take turns: seasons 6, 7 and 8 have themes 1, 2 and 3.
int themeOf(const Server& server) { return int(s_season.number(server) % 3) + 1; }
std::vector<int> bosses(const Server& server) {
    return sample::numbersOf(sample::findRow(group(1), themeOf(server), "HeroType"), "BOSS");
}

// Puts a boss with full hit points before the player. They come from the saved level, so a change
// of level must be stored before this call.
void face(Json::Value& state, int boss) {
    state["boss"] = boss;
    state["fought"] = false;
    state["hp"] = number(levelRow(state["level"].asInt()), "HP");
}

Json::Value& mine(Client& client) {
    Json::Value& state = s_season.kept(client.server, client.player()["redChallenge"]);
    // A state without a boss is a fresh one. Its missing level reads as 0, so the first boss of
    // the theme gets the hit points of the first level.
    if (state["boss"].isNull()) face(state, bosses(client.server)[0]);
    return state;
}
// The day's counts lie inside the season's state, so a new season starts them afresh too.
Json::Value& todays(Client& client) { return sample::today(client.server, mine(client)["today"]); }
sample::DailyBattles battles(Client& client) {
    // Put together anew for each call from the day's used tries, the bought ones and the daily
    // number. A change made through it lands in the player's own data.
    return {todays(client)["used"], client.player()["redChallengeBattles"], number(root(), "BattleNum")};
}
int attempts(Client& client) { return battles(client).left(); }
bool isOpen(const Server& server) { return s_season.phase(server) == Open; }
// This lasts only for the final boss: after an earlier win, face clears the mark and fills the hit
// points again.
bool isComplete(Client& client) { return mine(client)["fought"].asBool() && !mine(client)["hp"].asInt(); }

RedChallengeState stateEntry(Client& client) {
    constexpr u16 Talent = 11, Posy = 4103, Rune = 4203, Arms = 1;
    const Json::Value& state = mine(client);
    Row row = levelRow(state["level"].asInt());
    // Bought tries can leave more than the daily number, hence the floor. With a BattleNum of 5,
    // three left means 2 used, and seven left means 0 rather than -2.
    return {.used = u16(std::max(number(root(), "BattleNum") - attempts(client), 0)),
            .bought = u16(todays(client)["bought"].asUInt()),
            .refreshes = u8(state["refreshes"].asUInt()),
            .level = u8(state["level"].asUInt()),
            .isOn = isOpen(client.server),
            .boss = {.hero = u16(state["boss"].asUInt()),
                     .isFought = state["fought"].asBool(),
                     .level = u8(number(row, "Lv")),
                     .talent = Talent,
                     .posy = Posy,
                     .rune = Rune,
                     .soulArmsSkill = Arms},
            .hp = state["hp"].asUInt(),
            .maxHP = u32(number(row, "HP"))};
}

void tell(Client& client) {
    Filled<MSG_RESP_RED_CHALLENGE_INFO> info({.seconds = u32(s_season.phaseLeft(client.server))});
    info->theme = themeOf(client.server);
    info->state = stateEntry(client);
    client.send(info);
}
void tellChange(Client& client) { client.send(Filled<MSG_RESP_RED_CHALLENGE_UPDATE>({.state = stateEntry(client)})); }

bool isFighting(Client& client) { return sample::isFighting(client, "redChallenge"); }
void spend(Client& client) { battles(client).fight(); }

// A level's rewards: its own goods, the boss's soul stones, and what the boss's artifact takes.
std::vector<Goods> rewardsOf(int level, int boss) {
    Row row = levelRow(level);
    std::vector<Goods> rewards = sample::goods(row->Attribute("Reward"));
    // The hero's mark links him to the manual and to the artifacts, whose rows don't go by his id.
    const int mark = number(sample::findRow(sample::table("Hero"), boss), "Mark");
    // Soul stones need both a manual entry and a SoulNum above zero at this level; otherwise the
    // reward is simply left out.
    if (Row hero = sample::findRow(sample::table("HeroManual"), mark, "Mark"); hero && number(row, "SoulNum"))
        rewards.push_back({GoodsKind::HeroSoul, number(hero, "Id"), number(row, "SoulNum")});
    // The mark may stand under any kind of artifact, so all kinds are searched, and each match
    // with an item adds a reward.
    for (Row kind : sample::table("Artifact"))
        if (Row cost = sample::findRow(kind, mark, "Mark"); cost && cost->Attribute("Item") && number(row, "ItemNum"))
            rewards.push_back({GoodsKind::Item, number(cost, "Item"), number(row, "ItemNum")});
    return rewards;
}

}  // namespace

// A begun battle counts, unless the server has ended with it: then no referee follows it any more. The name puts this
// before "fights", which forgets the battle.
ENTER(begunInRedChallenge) {
    // Just the try is used up: the boss keeps the hit points and the mark he had before the
    // battle.
    if (isFighting(client) && isFollowed(client) && client.player()["fight"]["begun"].asBool()) spend(client);
}
ENTER(redChallenge) { tell(client); }

TICK(redChallenge) {
    if (sample::begins(client.player()["redChallenge"], [&] { todays(client); })) tell(client);
}

FUNCTION(Function_RedChallenge) {
    // While the challenge is closed, tries that are left don't count.
    return sample::openIn(s_season, Open, client.server, isOpen(client.server) ? attempts(client) : 0);
}

ANSWER(3630) { tell(client); }

// Each of the three operations has its own conditions, and at most one can match. Whatever
// happens, the player gets the state first and then the result.
ANSWER(MSG_REQUEST_REDCHALLENGEREFRESH) {
    enum { OtherBoss, Attempt, BossAnew };
    const u8 operation = request.operation;
    Json::Value& state = mine(client);
    // The number of purchases so far is the place of the next price, and the length of the list is
    // the limit: with two prices, a third purchase is refused.
    const std::vector<int> attemptPrices = sample::numbersOf(root(), "NumPrice"),
                           bossPrices = sample::numbersOf(root(), "RefreshPrice");
    const size_t bought = todays(client)["bought"].asUInt(), refreshes = state["refreshes"].asUInt();
    const bool isFought = state["fought"].asBool(), canRefresh = refreshes < bossPrices.size() && !isComplete(client);
    bool isDone = false;
    // A try is sold when none is left. The payment stands last in the condition, so that no credit
    // is taken when another part fails.
    if (isOpen(client.server) && operation == Attempt && attempts(client) < 1 && bought < attemptPrices.size() &&
        !isComplete(client) && pay(client, sample::Credit, attemptPrices[bought], false)) {
        // Two counts go up: the day's, which picks the next price, and the lasting one, which
        // holds the bought tries.
        todays(client)["bought"] = int(bought) + 1;
        sample::addTo(battles(client).bought);
        isDone = true;
    }
    if (isOpen(client.server) && operation == OtherBoss && canRefresh && !isFought && attempts(client) > 0 &&
        pay(client, sample::Credit, bossPrices[refreshes], false)) {
        std::vector<int> others = bosses(client.server);
        // The present boss is taken out so that the player surely gets another. The theme needs at
        // least two different bosses, for the next line divides by the number of those left.
        std::erase(others, state["boss"].asInt());
        face(state, others[sample::dice()() % others.size()]);
        isDone = true;
    }
    if (isOpen(client.server) && operation == BossAnew && canRefresh && isFought) {
        // The same boss comes back unhurt, and his wounds are lost. This takes no credit.
        face(state, state["boss"].asInt());
        isDone = true;
    }
    // Only a change of boss moves on to the next price; starting the same one anew doesn't.
    if (isDone && operation == OtherBoss) state["refreshes"] = int(refreshes) + 1;
    tellChange(client);
    client.send(Filled<MSG_RESP_RED_CHALLENGE_REFRESH>({.result = !isDone, .operation = operation}));
}

// ---- the battle

ANSWER(3635) {
    constexpr u16 TheBoss = 1;
    constexpr u32 Middle = 33;
    constexpr int Battle = 59;
    // The earlier fight is closed before the tries are counted, so the check below sees what is
    // left after it.
    leaveFight(client);
    const Json::Value& state = mine(client);
    const std::vector<int> heroes = sample::sentLineUp(client, Battle);
    // The number of heroes is checked before the first one is read, as the line-up may be empty.
    const bool canFight = isOpen(client.server) && attempts(client) > 0 && !isComplete(client) && heroes.size() == 1 &&
                          sample::findHero(client, heroes[0]);
    if (!canFight) {
        tell(client);
        return client.send(Filled<MSG_RESP_RED_CHALLENGE_BATTLE>({.result = 1}));
    }
    // No try is taken yet. That happens when the battle is shown, left, or found begun on entry.
    startFight(client, "redChallenge", state["level"].asInt(), Json::Value());
    fightWith(client, heroes);
    // The boss is made from the same entry as the page shows, so earlier wounds carry over: hp is
    // what is left, maxHP the full amount.
    const RedChallengeState told = stateEntry(client);
    Filled<MSG_RESP_RED_CHALLENGE_BATTLE> answer;
    answer->boss = {.id = TheBoss,
                    .baseId = told.boss.hero,
                    .talent = told.boss.talent,
                    .level = told.boss.level,
                    .skillLevel = 1,
                    .soulArms = told.boss.soulArmsSkill,
                    .runes = {told.boss.posy, told.boss.rune},
                    .hp = i32(told.hp),
                    .maxHP = i32(told.maxHP),
                    .x = Middle,
                    .y = Middle};
    client.send(answer);
}

// The client tells the boss's hit points, which never grow again.
ANSWER(MSG_REQUEST_REDCHALLENGEBATTLERESULT) {
    // When a referee follows the battle, the client's own count is ignored.
    if (!isFighting(client) || isFollowed(client) || !client.player()["fight"]["begun"].asBool()) return;
    // A boss who isn't reported dead keeps at least 1, so a bare 0 doesn't win.
    const u32 left = request.isDead ? 0 : std::max(request.left, 1u);
    // The boss can't gain: with 500 kept, a report of 800 is stored as 500. It waits in the fight
    // and reaches the state when the battle is shown.
    client.player()["fight"]["left"] = std::min(left, mine(client)["hp"].asUInt());
}

FOLLOWED(redChallenge);
LEFT(redChallenge) { spend(client); }
SHOWN(redChallenge) {
    if (!isFighting(client)) return false;
    const Json::Value fight = sample::takeFight(client);
    if (!fight["begun"].asBool()) return true;  // the player has turned back
    spend(client);
    did(client, "redChallenge.fought");
    Json::Value& state = mine(client);
    const int level = state["level"].asInt();
    state["fought"] = true;
    // A battle that left no count changes nothing in the boss's hit points.
    state["hp"] = fight.get("left", state["hp"]);
    const bool won = !state["hp"].asInt();
    // The reward is worked out while the state still names the beaten boss; face replaces him
    // further down.
    if (won) award(client, rewardsOf(level, state["boss"].asInt()));
    client.send(Filled<MSG_RESP_RED_CHALLENGE_BATTLE_RESULT>({.isWon = won, .level = u16(level + 1)}));
    const std::vector<int> all = bosses(client.server);
    // With ten bosses, a win at level 9 goes no further: the mark and the zero hit points stay,
    // and isComplete holds.
    if (won && level + 1 < int(all.size())) {
        // The level goes in first, because face reads the new boss's hit points by it.
        state["level"] = level + 1;
        face(state, all[size_t(level) + 1]);
    }
    tellChange(client);
    return true;
}
