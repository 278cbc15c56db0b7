// The camps' boss: each season another camp sends one. Every player fights a boss of their own, who keeps all wounds;
// the next one is stronger. The damage decides who stands on the podium.
// player["campBoss"] is {season, level, lost: hit points, beaten, damage, buff, today: {used, bought}}, and
// player["campPrize"] {season, rank} until the prize is taken.
#include <cmath>

#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "sample/server/DailyBattles.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/LineUps.h"
#include "sample/server/Mail.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;
using sample::Server;
using sample::Text;

namespace {

// Runs a season in which players wear down a personal boss and are ranked by the damage done. The
// handlers get the state from mine, which first settles a finished season and then lets the record
// begin anew. A battle runs from 1870, which checks phase and tries and starts the fight, over the
// damage report, which is only noted on the fight, to SHOWN, which spends the try and lets
// resultOf book the damage. Leaving a battle spends the try as well but books nothing.
enum E_Phase { Fight, Counting, Podium, Over, Rest };
const sample::Season s_season({{Fight, 4}, {Rest, 1}, {Fight, 4}, {Counting, 1}, {Podium, 1}, {Over, 1}});
// Fighting is counted as nine days because the rest day between the two stretches is included: 4 +
// 1 + 4.
constexpr int FightingDays = 9, Bosses = 5, Levels = 7;  // from 1, then in tens

Row root() { return sample::table("CampBoss"); }
// Camps run from 1 to 5: season 7 gives 7 % 5 + 1 = 3.
int campOf(i64 season) { return int(season % Bosses) + 1; }
Row bossOf(i64 season) {
    return sample::findRow(root()->FirstChildElement("BOSS")->FirstChildElement(), campOf(season), "BOSS");
}

// settle reads the player's record directly; going through mine would call settle again without
// end.
void settle(Client& client);
Json::Value& mine(Client& client) {
    settle(client);  // a new season begins anew, but for a blessing that was paid for and not used yet
    // Copied by value, since the record may be cleared on the next line and a reference would lose
    // the buff with it.
    const Json::Value buff = client.player()["campBoss"]["buff"];
    Json::Value& state = s_season.kept(client.server, client.player()["campBoss"], {"damage", "beaten"});
    state["buff"] = buff;
    return state;
}

// Each day of the season brings new tries.
Json::Value& todays(Client& client) { return s_season.keptToday(client.server, mine(client)["today"]); }
sample::DailyBattles battles(Client& client) {
    return {todays(client)["used"], client.player()["campBossBattles"], number(root(), "Number")};
}
int left(Client& client) { return battles(client).left(); }
std::vector<int> prices() { return sample::numbersOf(root(), "NumPrice"); }

// The camp that is strong against the boss's own; the season favours some of its heroes.
int counterCamp(i64 season) {
    for (Row camp : sample::table("Camp"))
        if (number(camp, "CaRe") == campOf(season)) return number(camp, "TypeId");
    return 0;
}
std::vector<int> favoured(i64 season) {
    constexpr size_t Most = 3;
    std::vector<int> marks;
    for (Row match : sample::table("HeroMatchProps")) {
        Row hero = sample::findRow(sample::table("Hero"), match->IntAttribute("Id"));
        if (number(hero, "Race") == counterCamp(season) && marks.size() < Most) marks.push_back(number(hero, "Mark"));
    }
    return marks;
}

int maxHP(const Json::Value& state) {
    // Each level multiplies the hit points by Growth percent: with Growth at 120, level 2 has 1.44
    // times the HP of level 0.
    return int(number(root(), "HP") * std::pow(number(root(), "Growth") / 100.0, state["level"].asInt()));
}

// ---- ranks

// Neighbours fight as well, each day a little.
sample::Score scoreOf(const sample::Contender& one, i64 season, int days) {
    constexpr int Daily = 14;
    // A neighbour's score follows from its number and the day alone: neighbour 10 on day 3 has 10
    // * 10 * 14 * 3 = 4200 damage and 2 bosses beaten, negated like a player's. Days beyond the
    // ninth add nothing.
    if (one.neighbour)
        return {one.neighbour * one.neighbour * Daily * std::min(days, FightingDays), -one.neighbour / 5};
    // as_const looks up without inserting, so ranking leaves players who never fought without an
    // empty record.
    const Json::Value& state = sample::recordOf(std::as_const(one.player)["campBoss"], season);
    return {state["damage"].asInt(), -state["beaten"].asInt64()};
}

std::vector<sample::Ranked> ranksOf(Server& server, i64 season, int days) {
    std::vector<sample::Ranked> all =
        ranked(server, [=](const sample::Contender& one) { return scoreOf(one, season, days); });
    // The ranking is done by now, so the damage moves to thirdValue, where the podium reads it,
    // and the negated count of beaten bosses becomes positive again.
    for (sample::Ranked& one : all) {
        one.thirdValue = std::exchange(one.value, 0);
        one.secondValue = -one.secondValue;
    }
    return all;
}

std::vector<sample::Ranked> ranksNow(Server& server) {
    return ranksOf(server, s_season.number(server), s_season.day(server) + 1);
}

void tellPodium(Client& client) {
    constexpr size_t Best = 3;
    constexpr u8 CampBoss = 1;
    const std::vector<sample::Ranked> all = ranksNow(client.server);
    Filled<MSG_RESP_FRONT_RANK> front({.kind = CampBoss});
    for (size_t i = 0; i < std::min(all.size(), Best); ++i)
        front->entries({.name = Text{all[i].name},
                        .score = all[i].thirdValue,
                        .second = i32(all[i].secondValue),
                        .user = all[i].user,
                        .head = all[i].head});
    client.send(front);
}

// ---- the reward of a season, once it is decided

const char* prizeOf(int rank) {  // null: none
    const char* prize = nullptr;
    // The last row at or below the rank wins, so rows must rise by rank: with rows for 1, 4 and
    // 11, rank 6 gets the prize of row 4.
    for (Row row : root()->FirstChildElement("RewardB"))
        if (row->IntAttribute("Rank") <= rank) prize = row->Attribute("Reward2");
    return prize;
}

// A prize that isn't fetched by the end of the next season comes by letter.
void sendPrize(Client& client, int rank) {
    if (const char* prize = prizeOf(rank))
        send(client.server, client.user,
             {.title = "From the podium", .body = "Your share of what the camps' boss had on him.", .goods = prize});
}

void settle(Client& client) {
    const int phase = s_season.phase(client.server);
    // Until the podium stands, only the season before is decided: season 8 yields 7 in Counting
    // and 8 from Podium on.
    const i64 now = s_season.number(client.server), decided = phase == Podium || phase == Over ? now : now - 1;
    const Json::Value& state = client.player()["campBoss"];
    Json::Value& prize = client.player()["campPrize"];
    const i64 season = state["season"].asInt64();
    // There is nothing to settle without damage, before the decision, or when this season's rank
    // is already stored; the last check also keeps a prize already taken from coming back.
    if (!state["damage"].asInt() || season > decided || prize["season"] == Json::Int64(season)) return;
    // The older prize goes out before its rank is overwritten; a rank of 0 means that none is
    // waiting.
    sendPrize(client, prize["rank"].asInt());
    // Neighbours are counted at the full nine days, however late the player returns.
    prize["rank"] = rankOf(ranksOf(client.server, season, FightingDays), client.user);
    prize["season"] = Json::Int64(season);
}

// ---- messages to the player

void tell(Client& client) {
    Server& server = client.server;
    const i64 season = s_season.number(server);
    // Must come before the prize is read, because mine may settle a season and store a new rank.
    const Json::Value& state = mine(client);
    const int rewardRank = client.player()["campPrize"]["rank"].asInt();
    Filled<MSG_RESP_CAMP_BOSS_SEASON_INFO> info({.seconds = u32(openIn(s_season, Fight, server).seconds)});
    info->state = i8(s_season.phase(server));
    info->rewardRank = rewardRank;
    info->rank = rankOf(ranksNow(server), client.user);
    info->boss = campOf(season);
    info->camp = u8(campOf(season) - 1);
    info->heroBonus = number(root(), "HeroBonus");
    info->campBonus = u16(number(root(), "CampBonus"));
    info->levels = Levels;
    info->buff = state["buff"].asUInt();
    info->level = u8(state["level"].asUInt());
    info->left = u8(left(client));
    info->bought = u8(todays(client)["bought"].asUInt());
    for (int mark : favoured(season)) info->marks(u16(mark));
    for (const Goods& reward : sample::goods(prizeOf(rewardRank))) info->rewards(reward);
    if (s_season.phase(server) == Counting || s_season.phase(server) == Podium) tellPodium(client);
    client.send(info);
}

void tellChange(Client& client) {
    const Json::Value& state = mine(client);
    client.send(Filled<MSG_RESP_CAMP_BOSS_SYN_INFO>({.buff = state["buff"].asUInt(),
                                                     .left = u8(left(client)),
                                                     .bought = u8(todays(client)["bought"].asUInt()),
                                                     .level = u8(state["level"].asUInt())}));
}

// A battle that was begun counts, however it ends.
void spend(Client& client) {
    battles(client).fight();
    // The buff serves one battle, whether it was won, lost or left.
    mine(client)["buff"] = 0;
}

bool isFighting(Client& client) { return sample::isFighting(client, "campBoss"); }

}  // namespace

// A battle that the server has ended by beginning anew costs nothing: no referee follows it any more.
ENTER(campBoss) {
    if (isFighting(client) && isFollowed(client) && client.player()["fight"]["begun"].asBool()) spend(client);
    tell(client);
}

TICK(campBoss) {
    if (sample::begins(client.player()["campBoss"], [&] { todays(client); })) tell(client);
}

FUNCTION(Function_CampBoss) {
    const bool isOpen = s_season.phase(client.server) == Fight;
    return sample::openIn(s_season, Fight, client.server, isOpen ? left(client) : 0);
}
RANKING(8) { return ranksNow(client.server); }

ANSWER(1863) {
    sample::lendHeroOf(client, counterCamp(s_season.number(client.server)));
    tell(client);
}

ANSWER(1865) {
    enum { Taken, Gone, NoRoom };
    Json::Value& prize = client.player()["campPrize"];
    const std::vector<Goods> rewards = sample::goods(prizeOf(prize["rank"].asInt()));
    // A prize taken before has rank 0 and so counts as Gone. With NoRoom the rank stays, and the
    // player can ask again.
    const u8 result = rewards.empty() ? Gone : hasRoom(client, rewards) ? Taken : NoRoom;
    if (result == Taken) {
        // Only the rank is cleared: settle recognises the season by the number beside it and would
        // otherwise rank it again.
        prize["rank"] = 0;
        give(client, rewards);
    }
    client.send(Filled<MSG_RESP_CAMP_BOSS_RANK_REWARD>({.result = result}));
}

// ---- buying challenges, and spells for the next one

static int priceOfBuff(int buff) { return sample::pairsOf(root(), "MagicId")[buff]; }

static bool trade(Client& client, int buff, E_CampBossTrade kind) {
    Json::Value& state = mine(client);
    const int bought = todays(client)["bought"].asInt(), price = priceOfBuff(buff);
    // Selling a buff stays possible outside the fighting days.
    if (kind != Trade_SellBuff && s_season.phase(client.server) != Fight) return false;
    if (kind == Trade_Challenge) {
        // Each challenge bought today costs the next price in the list: after two, prices()[2] is
        // due, and when the list is used up nothing more is sold. Paying stands last, so it is
        // tried only when the limit allows it.
        if (bought >= int(prices().size()) || !pay(client, sample::Credit, prices()[size_t(bought)], false))
            return false;
        todays(client)["bought"] = bought + 1;
        sample::addTo(battles(client).bought);
    } else if (kind == Trade_BuyBuff) {
        if (state["buff"].asInt() || !price || left(client) < 1 || !pay(client, sample::Credit, price, false))
            return false;
        state["buff"] = buff;
    } else {
        if (!buff || state["buff"] != buff || isFighting(client)) return false;
        state["buff"] = 0;
        change(client, sample::Credit, price / 2);
    }
    return true;
}

ANSWER(MSG_REQUEST_CAMPBOSSBUYINFO) {
    const bool isDone = trade(client, request.buff, request.trade);
    client.send(Filled<MSG_RESP_CAMP_BOSS_BUY_INFO>({.result = !isDone, .kind = request.trade}));
    tellChange(client);
}

// ---- the battle

ANSWER(1870) {
    constexpr u32 Middle = 33;
    constexpr int Battle = 51;
    constexpr size_t MostHeroes = 6;
    // An open battle is closed before the tries are counted, because leaving one can cost a try
    // and the buff.
    leaveFight(client);
    const Json::Value& state = mine(client);
    if (s_season.phase(client.server) != Fight || left(client) < 1) {
        client.send(Filled<MSG_RESP_CAMP_BOSS_BATTLE>({.result = 1}));
        return tellChange(client);
    }
    std::vector<int> heroes = sample::sentLineUp(client, Battle);
    // Heroes the player doesn't own, or who aren't of the counter camp, are dropped before the cut
    // to six, so they take up no place.
    std::erase_if(heroes, [camp = counterCamp(s_season.number(client.server)), &client](int id) {
        const Json::Value* hero = findHero(client, id);
        return !hero || number(sample::infoOfHero(*hero), "Race") != camp;
    });
    heroes.resize(std::min(heroes.size(), MostHeroes));
    startFight(client, "campBoss", state["level"].asInt(), Json::Value());
    fightWith(client, heroes);
    const int level = state["level"].asInt();
    // At level 5 the skills are at 1 + 5 / 2 = 3, and the boss is shown at 50. Skills stop at 10
    // and the shown level at 60, and level 0 is shown as 1.
    Filled<MSG_RESP_CAMP_BOSS_BATTLE> answer({.skillLevel = u8(std::min(1 + level / 2, 10)),
                                              .level = u16(level ? 10 * std::min(level, Levels - 1) : 1),
                                              .magic = state["buff"].asUInt(),
                                              .hero = number(bossOf(s_season.number(client.server)), "Hero"),
                                              .x = Middle,
                                              .y = Middle});
    answer->repress.fill(u32(number(root(), "CampBonus")));
    answer->hp = maxHP(state) - state["lost"].asInt();
    answer->maxHP = u32(maxHP(state));
    answer->attack = 100;
    answer->heroUp = u32(number(root(), "HeroBonus"));
    client.send(answer);
}

// The client tells the boss's damage: never more than the hit points that were left.
ANSWER(MSG_REQUEST_ATTACKCAMPBOSSHP) {
    if (!isFighting(client) || isFollowed(client) || !client.player()["fight"]["begun"].asBool()) return;
    const Json::Value& state = mine(client);
    // Clamped as i64 before narrowing to int, so a huge number can't overflow. The value is
    // assigned, not added: a later report replaces the earlier one.
    client.player()["fight"]["damage"] = int(std::clamp<i64>(request.damage, 0, maxHP(state) - state["lost"].asInt()));
}

static Filled<MSG_RESP_CAMP_BOSS_BATTLE_RESULT> resultOf(Client& client, int damage) {
    Json::Value& state = mine(client);
    Filled<MSG_RESP_CAMP_BOSS_BATTLE_RESULT> result;
    sample::addTo(state["damage"], damage);
    sample::addTo(state["lost"], damage);
    if (state["lost"].asInt() < maxHP(state)) return result;
    const int level = state["level"].asInt();
    Row last = nullptr;
    // Rows must rise by Level: level 3 takes the last row up to 30, level 0 the last one up to 1.
    for (Row row : root()->FirstChildElement("RewardA"))
        if (row->IntAttribute("Level") <= std::max(10 * level, 1)) last = row;
    const std::vector<Goods> rewards = sample::goods(last->Attribute("Reward1"));
    award(client, rewards);
    for (const Goods& reward : rewards) result->rewards(reward);
    // The next boss starts unhurt and one level up, while damage goes on growing for the ranking.
    state["lost"] = 0;
    state["level"] = level + 1;
    sample::addTo(state["beaten"]);
    result->isWon = true;
    return result;
}

FOLLOWED(campBoss);
LEFT(campBoss) { spend(client); }
SHOWN(campBoss) {
    if (!isFighting(client)) return false;
    const Json::Value fight = sample::takeFight(client);
    if (!fight["begun"].asBool()) return true;  // the player has turned back
    spend(client);
    did(client, "campBoss.fought");
    client.send(resultOf(client, fight["damage"].asInt()));
    // Comes after resultOf, so that a new level is included.
    tellChange(client);
    return true;
}
