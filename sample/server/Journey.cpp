// The endless journey: stage after stage with the same heroes, who keep what they have won. Scores are ranked in groups
// for some minutes, and for the season. player["journey"] is {runes: [levels], talents: [levels], spells: [held],
// strength: besides the day's, daily: {day, spent, bought}, lineUp: [[hero, site]], run: {kind, stage, score, seed,
// carried: what the referee tells of the last stage}, group, season: {season, best}}.
#include "sample/server/Journey.h"

#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/EndlessJourneyHandler.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "sample/server/DailyBattles.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Goals.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Seasons.h"
#include "sample/server/Towers.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;
using sample::Server;
using sample::journey::Dust;
using sample::journey::Silver;
using sample::towers::LineUp;

namespace {

enum E_Phase { Open, Closed };
// Starts at 1 because a missing run reads as kind 0. setOut gets the kind from the instance: 30000
// is Easy, 30002 Nightmare.
enum E_Road : int { Easy = 1, Hard, Nightmare };
const sample::Season s_season({{Open, 10}, {Closed, 2}}, 0, 3000);
const sample::Season s_groups({{Open, 1}}, 1200);
constexpr int FirstEntrance = 30000, DailyStrength = 5, CheapPurchases = 3;
// Lengths of the lists that mine creates. Runes and talents are saved by position, so a changed
// order would give players other levels.
constexpr Json::ArrayIndex Runes = 30, Talents = 21, Spells = 4;

bool isOpen(const Server& server) { return s_season.phase(server) == Open; }

// ---- ranks. Neighbours travel as far as they are strong; some of them are in each group.

std::vector<sample::Ranked> seasonRanks(Server& server, i64 season) {
    constexpr int Each = 60;
    return ranked(server, [=](const sample::Contender& one) {
        if (one.neighbour) return sample::Score{Each * one.neighbour};
        // as_const matters: operator[] of a non-const Json::Value would insert the missing members
        // into the player's saved state just by ranking him.
        return sample::Score{sample::recordOf(std::as_const(one.player)["journey"]["season"], season)["best"].asInt()};
    });
}

std::vector<sample::Ranked> groupRanks(Server& server, i64 group) {
    constexpr int Each = 30, Groups = 8;
    return ranked(server, [=](const sample::Contender& one) {
        if (!one.neighbour)
            return sample::Score{
                sample::recordOf(std::as_const(one.player)["journey"]["group"], group)["best"].asInt()};
        // One neighbour in eight scores in a given group, and the next group has others. In group
        // 10 it is 6, 14, 22 and so on, with 180, 420 and 660 points; the rest get 0.
        return sample::Score{(one.neighbour + group) % Groups ? 0 : Each * one.neighbour};
    });
}

// The prize for a place. Rows name their first and last place; the last row has no end.
const char* prizeOf(int type, const char* range, int place, const char* prize) {
    const Row list = sample::findRow(sample::table("EndlessSeason"), type, "Type");
    for (Row row : list) {
        // A row needs at least its first place, or at(0) throws. Rows are tried in order and the
        // first that fits decides.
        const std::vector<int> places = sample::numbersOf(row, range);
        if (places.at(0) <= place && (places.size() < 2 || place <= places[1])) return row->Attribute(prize);
    }
    return nullptr;
}

void sendPrize(Client& client, const char* goods, const char* text, int place) {
    // A place beyond the prizes has no such attribute in the table and yields null; then no letter
    // is sent.
    if (!goods) return;
    send(client.server, client.user,
         {.title = "The Endless Journey", .body = text, .goods = goods, .words = {std::to_string(place)}});
}

// ---- the player's state. With each period the scores begin anew; what the last one was worth comes by letter.

bool begins(Json::Value& scores, i64 period) {
    // True once per period, and also for a player without a record, whose null differs from any
    // number. Callers use the result to do the work of a new period just once.
    if (scores["season"] == Json::Int64(period)) return false;
    sample::beginRecord(scores, period, {"best"});
    return true;
}

void turn(Client& client, Json::Value& state) {
    enum { Groups = 1, Season };
    Json::Value &group = state["group"], &season = state["season"];
    // Copies, because begins overwrites the records while the letters still need the old scores.
    const Json::Value lastGroup = group, lastSeason = season;
    // begins has to stand first: it renews the record even if the last group brought no points,
    // and the second condition merely decides on a letter.
    if (begins(group, s_groups.number(client.server)) && lastGroup["best"].asInt()) {
        const int place = rankOf(groupRanks(client.server, lastGroup["season"].asInt64()), client.user);
        const std::string prize = "Reward" + std::to_string(place);
        // Two ranks meet here: worth, the season's rank noted during the group, chooses the row,
        // and the place in the group chooses the column. Worth 40 and place 2 give Reward2 of the
        // row that covers 40.
        sendPrize(client, prizeOf(Groups, "GrpupRank", lastGroup["worth"].asInt(), prize.c_str()),
                  "You were number %s of your group.", place);
    }
    if (!begins(season, s_season.number(client.server))) return;
    if (lastSeason["best"].asInt()) {
        const int place = rankOf(seasonRanks(client.server, lastSeason["season"].asInt64()), client.user);
        sendPrize(client, prizeOf(Season, "Rank", place, "Reward1"), "You were number %s of the season.", place);
    }
    // A run doesn't outlive its season. Code that has read the run before calling mine may
    // therefore find it gone afterwards.
    state.removeMember("run");
    // Unclaimed rewards must be sent before begin starts the tasks anew. A player in his first
    // season has none to send.
    if (!lastSeason.isNull()) sendLeft(client, "journeyTasks");
    sample::begin(client, "journeyTasks");
}

// The way to the player's state for nearly all code here. It creates the state on first use and
// brings day, group and season up to date, so a mere look can send letters and remove the run.
// Keep a copy of the run rather than a reference across calls.
Json::Value& mine(Client& client) {
    Json::Value& state = client.player()["journey"];
    if (state.isNull()) {
        for (Json::ArrayIndex i = 0; i < Runes; ++i) state["runes"].append(1);
        for (Json::ArrayIndex i = 0; i < Talents; ++i) state["talents"].append(0);
        for (Json::ArrayIndex i = 0; i < Spells; ++i) state["spells"].append(2);
    }
    today(client.server, state["daily"]);
    turn(client, state);
    return state;
}

sample::DailyBattles strength(Client& client) {
    Json::Value& state = mine(client);
    return {state["daily"]["spent"], state["strength"], DailyStrength};
}

// The first three purchases of a day cost Credit, later ones Diamonds. Strength won by video isn't
// counted.
bool isCheap(Client& client) { return mine(client)["daily"]["bought"].asInt() < CheapPurchases; }

// The player's rank of the season, on which the rewards for a rank in the group depend.
int worthOfGroup(Client& client) {
    constexpr int Last = 999;
    const int place = rankOf(seasonRanks(client.server, s_season.number(client.server)), client.user);
    // rankOf gives 0 to a player without a rank. As a 0 he would stand before the first, so he
    // counts as 999.
    return place ? place : Last;
}

// ---- tasks of the season

std::vector<std::pair<Row, sample::Task>> readTasks() {
    std::vector<std::pair<Row, sample::Task>> all;
    for (Row row : sample::table("EndlessChallenge"))
        all.push_back(
            {row, {"journeyTasks", row->Attribute("Id"), row->Attribute("Count"), number(row, "Condition_Num")}});
    return all;
}
// Read at the first call and kept. The rows point into the table, which therefore has to stay
// loaded.
const std::vector<std::pair<Row, sample::Task>>& tasks() {
    static const std::vector<std::pair<Row, sample::Task>> all = readTasks();
    return all;
}

// Collects what was done but never claimed. It reads the progress of the ended season, which is
// why turn calls sendLeft before begin.
LEFTOVERS(journeyTasks, "The Endless Journey") {
    for (const auto& [row, task] : tasks())
        if (reached(client, task).isClaimable()) left += row->Attribute("Reward");
}

// ---- messages to the player

// A kept list, as an array of a message.
struct Numbers {
    // Only a reference, so the list has to live until the conversion is done; use it within one
    // expression, as below.
    const Json::Value& all;
    template <class T, size_t Size>
    operator std::array<T, Size>() const {
        // The target decides type and length. A longer list is cut and a shorter one filled up
        // with zeros, so a null list, such as those of a run's first stage, becomes all zeros.
        std::array<T, Size> numbers{};
        for (Json::ArrayIndex i = 0; i < std::min<size_t>(all.size(), Size); ++i) numbers[i] = T(all[i].asUInt());
        return numbers;
    }
};

void tell(Client& client) {
    Json::Value& state = mine(client);
    // Without a run this is null, and all that is read from it below becomes 0: stage 0 and kind 0
    // tell the client that no run is open.
    const Json::Value run = state["run"];
    Filled<MSG_RESP_GCS_EL_INFO> told({.rankGroup = worthOfGroup(client),
                                       .spells = Numbers{state["spells"]},
                                       .stage = u16(run["stage"].asUInt()),
                                       .runType = u8(run["kind"].asUInt()),
                                       .closed = !isOpen(client.server),
                                       .strength = strength(client).left(),
                                       .strengthPriceKind = isCheap(client)});
    told->seasonSeconds = u32(s_season.left(client.server));
    told->phaseSeconds = u32(s_season.phaseLeft(client.server));
    told->groupSeconds = u32(s_groups.left(client.server));
    told->bestIntegral = state["season"]["best"].asInt();
    told->runIntegral = run["score"].asInt();
    // Noted now because turn needs it after the group has ended, when the season may already be
    // another one.
    state["group"]["worth"] = worthOfGroup(client);
    for (Json::ArrayIndex i = 0; i < state["lineUp"].size(); ++i)
        told->places.at(i) = {.hero = u16(state["lineUp"][i][0].asUInt()), .site = u16(state["lineUp"][i][1].asUInt())};
    // The message counts runes from 1, so saved rune 0 goes to place 1 and place 0 stays as it is.
    for (Json::ArrayIndex i = 0; i < std::min(state["runes"].size(), Runes); ++i)
        told->runeLevels[i + 1] = u8(state["runes"][i].asUInt());
    for (const auto& [row, task] : tasks()) told->tasks(reached(client, task).as<ExtBattleTask>(number(row, "Id")));
    client.send(told);
}

void tellStand(Client& client) { sample::towers::tellHeroes(client, {}); }

// What a stage begins with. Each fifth stage has waves of its own.
Message stageOf(Client& client) {
    constexpr int Great = 5;
    // carried is null on the first stage, so charges aside, the fight begins with zeros. From the
    // second stage on it holds what the referee reported for the one before.
    const Json::Value run = mine(client)["run"], carried = run["carried"];
    const int number = run["stage"].asInt();
    // refreshLevel is the stage itself on each fifth one and 0 otherwise: stage 10 sends 10, stage
    // 12 sends 0.
    Filled<MSG_RESP_GCS_BATTLE_DATA_EX> told({.wavesStarted = u16(carried["wavesStarted"].asUInt()),
                                              .spellCharges = Numbers{mine(client)["spells"]},
                                              .spellCDs = Numbers{carried["spellCDs"]},
                                              .challengeUses = Numbers{carried["challengeUses"]},
                                              .challengeCDs = Numbers{carried["challengeCDs"]},
                                              .runKind = u8(run["kind"].asUInt()),
                                              .lordRefreshes = u8(carried["lordRefreshes"].asUInt()),
                                              .refreshLevel = u16(number % Great ? 0 : number),
                                              .awardBoxes = u8(carried["awardBoxes"].asUInt())});
    // Drawn once in setOut and kept for the whole run, so a stage that is entered again begins
    // with the same seed.
    told->seed = run["seed"].asUInt();
    told->cards = Numbers{carried["cards"]};
    told->runes = Numbers{carried["runes"]};
    told->heroRunes = Numbers{carried["heroRunes"]};
    told->lordExp = carried["lordExp"].asInt();
    told->lordLevel = u8(carried["lordLevel"].asUInt());
    return told;
}

}  // namespace

void sample::journey::fillPurse(Client& client, MSG_RESP_GCS_DATA& towers) {
    towers.runeMaterial = amount(client, Dust);
    towers.talentMaterial = amount(client, Silver);
    towers.talents = Numbers{mine(client)["talents"]};
}

// Repeats figures that tell sends in a message of its own. A change to how one of them is worked
// out belongs in both.
void sample::journey::fillStand(Client& client, MSG_RESP_SYS_GCS_DATA& news) {
    const Json::Value &state = mine(client), run = state["run"];
    news.bestIntegral = state["season"]["best"].asInt();
    news.runIntegral = run["score"].asInt();
    news.spells = Numbers{state["spells"]};
    news.stage = u16(run["stage"].asUInt());
    news.runType = u8(run["kind"].asUInt());
    news.strengthPriceKind = isCheap(client);
    news.strength = strength(client).left();
}

void sample::journey::fillStrength(Client& client, MSG_RESP_GCS_BATTLE_DATA& battle) {
    battle.legacies = Numbers{mine(client)["talents"]};
    // Here the runes begin at place 0, unlike runeLevels in tell.
    battle.runes = Numbers{mine(client)["runes"]};
}

ANSWER(MSG_REQUEST_GCSELINFO) { tell(client); }

// The rewards of the player's ranks come by themselves, whatever screen is open.
TICK(journey) {
    // mine does the turning. The check keeps it from creating a journey for players who have never
    // opened one.
    if (client.player().isMember("journey")) mine(client);
}

RANKING(35) { return groupRanks(client.server, s_groups.number(client.server)); }
RANKING(36) { return seasonRanks(client.server, s_season.number(client.server)); }

HEARS(journey) {
    constexpr u8 OfJourney = 6;
    // The tasks exist only after turn has begun them, which happens with the player's first look
    // at the journey.
    if (!client.player().isMember("journeyTasks")) return;
    for (const auto& [row, task] : tasks()) {
        if (!hasChanged(client, task)) continue;
        Filled<MSG_RESP_UPDATEBATTLETASK> news({.kind = OfJourney});
        news->tasks(reached(client, task).as<ExtBattleTask>(number(row, "Id")));
        client.send(news);
    }
}

// A task's reward is claimed once it is done; a video only finishes it.
void sample::journey::claimTask(Client& client, int id, int way) {
    enum : u8 { Given, Refused = 3 };
    constexpr int ByVideo = 2;
    // Refused is the default, so an unknown id, an unfinished task or a second claim needs no
    // branch of its own.
    Filled<MSG_RESP_GVG_GUILDTASK_REWARD> answer({.result = Refused, .task = u16(id)});
    answer->source = u8(way);
    // Turns the season first if it has ended. Old rewards then go by letter, and the claim below
    // meets the new season's tasks.
    mine(client);
    for (const auto& [row, task] : tasks()) {
        if (number(row, "Id") != id) continue;
        if (way != ByVideo) {
            const bool isGiven = claim(client, task, goods(row->Attribute("Reward")));
            if (isGiven) answer->result = Given;
            answer->isGiven = isGiven;
        } else if (number(row, "AdComplete") && isOpen(client.server) && !reached(client, task).done) {
            // Marks the task as done without giving its reward; result says Given while isGiven
            // isn't set. The player claims it with a second request.
            finish(client, task);
            did(client, "journey.video");
            answer->result = Given;
        }
    }
    client.send(answer);
}

// ---- purchases

void sample::journey::buyStrength(Client& client, int way) {
    enum { ByVideo = 1, ForCredit, ForDiamonds };
    constexpr int Placement = 17;
    constexpr u8 OfJourney = 1;
    const std::vector<int> prices = numbersOf(table("TD_Instance"), "Price");
    // Checks and charges in one go, so it must run once per request; isSold keeps the outcome.
    const auto isPaid = [&] {
        if (!isOpen(client.server)) return false;
        if (way == ByVideo) return towers::watch(client, Placement);
        // The way has to match the currency due now. After the third purchase of the day a request
        // for Credit is refused instead of being charged in Diamonds.
        if (way != (isCheap(client) ? ForCredit : ForDiamonds)) return false;
        return pay(client, isCheap(client) ? Credit : Diamonds, prices.at(isCheap(client) ? 0 : 1), false);
    };
    const bool isSold = isPaid();
    // Bought strength is kept apart from the day's five and doesn't lapse with the day.
    if (isSold) sample::addTo(mine(client)["strength"]);
    if (isSold && way != ByVideo) sample::addTo(mine(client)["daily"]["bought"]);
    tellStand(client);
    // The client reads 0 as success, hence the negation.
    Filled<MSG_RESP_GCS_BUY_STRENGTH> told({.result = !isSold});
    told->kind = OfJourney;
    client.send(told);
}

// Any rune that can still grow gains a level. The more levels all runes have, the more it costs.
OPERATION(38) {
    const Row steps = sample::table("Endless_RuneUp");
    Json::Value& runes = mine(client)["runes"];
    int total = 0, cost = number(steps->FirstChildElement(), "ItemNum");
    std::vector<Json::ArrayIndex> open;
    for (Json::ArrayIndex i = 0; i < runes.size(); ++i) {
        total += runes[i].asInt();
        if (runes[i].asInt() < number(steps, "LevelMax")) open.push_back(i);
    }
    // The last step reached sets the cost, so steps must rise by LvNum. With steps at 30 and 60, a
    // total of 45 pays the price of 30; below the first step the first price holds.
    for (Row step : steps)
        if (number(step, "LvNum") <= total) cost = number(step, "ItemNum");
    // The empty list is tested first: nothing is charged when all runes are full, and the
    // remainder below never divides by 0.
    if (open.empty() || !pay(client, Dust, cost, false))
        return client.send(Filled<MSG_RESP_GCS_RUNE_UP>({.result = 1}));
    const Json::ArrayIndex rune = open[sample::dice()() % open.size()];
    sample::addTo(runes[rune]);
    client.send(Filled<MSG_RESP_GCS_RUNE_UP>({.level = u8(runes[rune].asUInt()), .rune = u16(rune + 1)}));
    did(client, "journey.rune");
}

// Gives 0 for a number that is no spell, which also guards the index. Callers ask for at least 1,
// so they refuse unknown spells without a test of their own.
static int roomFor(Client& client, int spell) {
    return spell >= 1 && spell <= int(Spells) ? Rules::MostJourneySpells - mine(client)["spells"][spell - 1].asInt()
                                              : 0;
}

// A spell that is bought during a fight can be cast at once.
OPERATION(39) {
    const int spell = numbers[0], count = numbers[1];
    const Row row = sample::findRow(sample::table("Endless_Magic"), spell, "ID");
    // pay comes last, so a refusal for another reason costs nothing. The room is tested before the
    // product is made, which keeps count small.
    if (!row || count < 1 || count > roomFor(client, spell) || !isOpen(client.server) ||
        !pay(client, sample::Diamonds, count * number(row, "Price"), false))
        return client.send(Filled<MSG_RESP_GCS_EL_MAGIC_BUY>({.result = 1}));
    sample::addTo(mine(client)["spells"][spell - 1], count);
    Json::Value news;
    news["towerSpell"] = spell;
    news["count"] = count;
    // The referee of a running fight keeps its own charges and has to hear of the new ones, or it
    // would not know the casts they allow.
    sample::towers::tellReferee(client, news);
    tellStand(client);
    client.send(Filled<MSG_RESP_GCS_EL_MAGIC_BUY>({.spell = u8(spell), .count = u8(count)}));
}

USE(161) {
    // Data names the spell here and isn't an amount, so worthOf would be wrong. Without room for
    // all of them false keeps the items.
    const int spell = number(item, "Data");
    if (roomFor(client, spell) < count) return false;
    sample::addTo(mine(client)["spells"][spell - 1], count);
    tellStand(client);
    return true;
}

// A row has the next level's cost, and the other levels that it needs.
OPERATION(40) {
    const int talent = numbers[0];
    const Row group = sample::findRow(sample::table("TD_GodLegacy")->FirstChildElement(), talent, "TalentGroup");
    Json::Value& levels = mine(client)["talents"];
    // talent comes from the client; only a group found in the table makes talent - 1 a valid
    // index.
    const int level = group ? levels[talent - 1].asInt() : 0;
    const Row row = group ? sample::findRow(group, level, "Level") : nullptr;
    // The row of the present level holds the price of the next, so at level 2 the row for 3 must
    // exist too. The top level has a row but no successor and is refused.
    const bool isLast = !group || !sample::findRow(group, level + 1, "Level");
    const auto isKnown = [&](const auto& need) { return levels[need.first - 1].asInt() >= need.second; };
    // take stands last, after the needed talents are checked, so that a refused step costs
    // nothing.
    if (!row || isLast || !std::ranges::all_of(sample::pairsOf(row, "PreTalent"), isKnown) ||
        !take(client, sample::goods(row->Attribute("CostItem"))))
        return client.send(Filled<MSG_RESP_GCS_LEGACY_UPGRADE>({.result = 1}));
    levels[talent - 1] = level + 1;
    client.send(Filled<MSG_RESP_GCS_LEGACY_UPGRADE>({.talent = u8(talent), .level = u8(level + 1)}));
    did(client, "journey.talent");
}

// ---- stages

static LineUp lineUpOf(const Json::Value& state) {
    LineUp lineUp;
    for (const Json::Value& place : state["lineUp"]) lineUp.emplace_back(place[0].asInt(), place[1].asInt());
    return lineUp;
}

// Only the first stage costs strength, and lets the player choose heroes.
void sample::journey::setOut(Client& client, const MSG_REQUEST_GCS_LINE_UP& request) {
    const int instance = int(request.instance), kind = instance - FirstEntrance + 1;
    Json::Value& state = mine(client);
    // The player gives up his run between stages. The strength it cost isn't returned.
    if (!request.begins) {
        state.removeMember("run");
        return tellStand(client);
    }
    const Json::Value run = state["run"];
    // A run goes on only by its own road. Without a run the kind is null, which equals no number.
    const bool goesOn = run["kind"] == kind;
    // A continued run takes its saved heroes and ignores those in the request.
    const LineUp lineUp = goesOn ? lineUpOf(state) : towers::lineUpOf(client, request);
    // Refused if the season is closed, no hero is placed, a run on another road is still open, or
    // no strength is left. The full state goes back, so the client can correct its screen.
    if (!isOpen(client.server) || lineUp.empty() || (!goesOn && (!run.isNull() || strength(client).left() < 1)))
        return ::tell(client);
    if (!goesOn) {
        strength(client).fight();
        state["run"] = Json::objectValue;
        state["run"]["kind"] = kind;
        state["run"]["stage"] = 1;
        // Below 2^30, so the number also fits a signed int.
        state["run"]["seed"] = dice()() % (1u << 30);
        state["lineUp"] = Json::arrayValue;
        for (const auto& [hero, site] : lineUp) {
            Json::Value& place = state["lineUp"].append(Json::arrayValue);
            place.append(hero);
            place.append(site);
        }
    }
    ::tell(client);
    // Built only now, because stageOf reads the kind, stage and seed that were just written.
    const Message stage = stageOf(client);
    towers::fight(client, "journey", instance, lineUp, &stage);
}

void sample::journey::follow(Client& client, const MSG_REQUEST_TOWER_BATTLE& batch) {
    using Operation = MSG_REQUEST_TOWER_BATTLE::towerOperation;
    if (!isFighting(client, "journey")) return;
    // count is the client's own figure, so it is cut to the room that the batch really has.
    for (size_t i = 0; i < std::min<size_t>(batch.count, batch.Room); ++i) {
        const unsigned spell = batch.operations[i].first;
        if ((batch.operations[i].flags & Operation::Kind) != Operation::Spell || spell < 1 || spell > Spells) continue;
        Json::Value& held = mine(client)["spells"][spell - 1];
        // Spells cast beyond those held are skipped, so the saved count can't fall below 0 and
        // they don't count for tasks.
        if (held.asInt() < 1) continue;
        sample::addTo(held, -1);
        did(client, "journey.spell");
    }
}

// What a stage brings the player, and how it counts for tasks.
static void reward(Client& client, int kind, int stage) {
    constexpr int Fifth = 5, Tenth = 10;
    // Stage 10 on the Hard road, kind 2, brings 3 + 4 + 10 = 17 Dust and 2 + 5 + 1 = 8 Silver.
    change(client, Dust, 3 + 2 * kind + stage);
    change(client, Silver, kind + stage / 2 + 1);
    did(client, "fight.won");
    did(client, "journey.stage");
    // The counts overlap on purpose of the tasks: stage 10 is also a fifth one, and a Nightmare
    // stage also counts as hard.
    if (stage % Fifth == 0) did(client, "journey.fifth");
    if (stage % Tenth == 0) did(client, "journey.tenth");
    if (kind >= Hard) did(client, "journey.hard");
    if (kind == Nightmare) did(client, "journey.nightmare");
}

// After a held stage the player goes on to the next one, now or later. After a lost or abandoned stage he begins anew,
// unless he left before the stage began.
SHOWN(journey) {
    constexpr int Cleared = 1;
    if (!sample::isFighting(client, "journey")) return false;
    // Both the instance and the verdict need the fight, so they are taken before it is removed.
    const int instance = client.player()["fight"]["id"].asInt();
    const Json::Value verdict = sample::towers::judge(client, gaveUp);
    client.player().removeMember("fight");
    Json::Value& state = mine(client);
    const Json::Value run = state["run"];  // null: the run's season has ended meanwhile
    const bool isWon = verdict["winner"].asInt() == Cleared;
    // The points of a lost stage count as well, on top of those the run had before.
    const int score = run["score"].asInt() + verdict["journey"]["score"].asInt();
    // Without a run the score belongs to a season that is over, so it must not enter the new
    // records.
    for (const char* ranking : {"group", "season"})
        if (!run.isNull() && state[ranking]["best"].asInt() < score) state[ranking]["best"] = score;
    state["group"]["worth"] = worthOfGroup(client);
    Filled<MSG_RESP_GCS_BATTLE_REPORT> report(
        {.result = u8(verdict["winner"].asUInt()), .monsters = u16(verdict["monsters"].asUInt()), .score = score});
    report->instance = u32(instance);
    // Awards don't depend on the outcome: what the verdict lists is given after a lost stage too.
    for (const Json::Value& found : verdict["awards"])  // by cards
        sample::award(client, {{found[0].asInt(), found[1].asInt(), found[2].asInt()}});
    client.send(report);
    if (isWon && !run.isNull()) {
        const int stage = run["stage"].asInt();
        // run is a copy and still holds the finished stage; only next changes the saved one. After
        // stage 4, stage 5 is saved while reward counts 4.
        Json::Value& next = state["run"];
        next["score"] = score;
        next["stage"] = stage + 1;
        // The old carried state stays if the verdict brings none.
        if (verdict.isMember("journey")) next["carried"] = verdict["journey"];
        reward(client, run["kind"].asInt(), stage);
    } else if (!gaveUp || ms || verdict["begun"].asBool()) {
        // Without a run setOut starts at stage 1 and takes strength again.
        state.removeMember("run");
    }
    tellStand(client);
    return true;
}
