// The season pass: tasks raise its level, and each level pays on three tracks.
#include "sample/server/BattlePass.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/TowerPass.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;
using enum sample::E_Kind;

namespace {

const sample::Season s_season({{1, 7}, {2, 7}, {3, 7}, {4, 7}}, sample::Season::RealDay);  // a stage a week
constexpr int InGroup = 5, Groups = 6, GoldPrice = 100, DiamondPrice = 300;
enum E_Track { Free, Gold, Diamond, Tracks };
constexpr const char* Names[] = {"free", "gold", "diamond"};

// {season, exp, day, bought: levels, claimed: {track: level}, owns: {track}}
Json::Value& pass(Client& client) { return client.player()["pass"]; }

int seasonOf(Client& client) { return pass(client)["season"].asInt(); }
// The phases are numbered from 1 in their order, so the number of the present one is also how many
// stages are open.
int stagesOpen(Client& client) { return s_season.phase(client.server); }

// ---- tasks: of the day, of four stages, and the last ones. Each kind has a list of its own.

struct PassTask {
    // Refers into the table, which has to outlive the list kept in tasks().
    const T_BPTask& info;
    int group;  // 0 the day's, 1 to 4 the stages', 5
    Task task;
};

std::vector<PassTask> readTasks() {
    std::vector<PassTask> all;
    for (Row list : sample::table("BPtask")) {
        const int kind = list->IntAttribute("Classify");
        int place = 0;
        for (Row row : list) {
            const T_BPTask& info = as<T_BPTask>(row);
            // Tasks of kind 1 fall into stages by their place in the list: the fifth has place 4
            // and gets 1 + 4 / 5 = 1, the sixth 1 + 5 / 5 = 2. Whoever reorders the rows moves
            // tasks between stages.
            const int group = kind == 0 ? 0 : kind == 1 ? 1 + place++ / InGroup : Groups - 1;
            all.push_back({info,
                           group,
                           {kind ? "passTasks" : "passDaily", std::to_string(kind) + "." + std::to_string(info.TaskID),
                            row->Attribute("Count"), info.Condition_Num}});
        }
    }
    return all;
}
const std::vector<PassTask>& tasks() {
    static const std::vector<PassTask> all = readTasks();
    return all;
}

bool isOpen(Client& client, const PassTask& task) {
    // The day's and the last tasks are open from the beginning; a stage opens with its week and
    // stays open until the season ends.
    return task.group == 0 || task.group == Groups - 1 || task.group <= stagesOpen(client);
}

template <class Entry>
Entry taskEntry(Client& client, const PassTask& task) {
    return reached(client, task.task).as<Entry>(task.info.TaskID);
}

// ---- levels

Row levelsOf(Client& client) { return sample::findRow(sample::table("BPitem"), seasonOf(client) % 2 ? 1 : 2, "Class"); }
const T_BPSettings& settings() { return as<T_BPSettings>(sample::table("BPitem")); }
int expOf(Client& client) { return pass(client)["exp"].asInt(); }

// Null beyond the table, which rewardsOf() and claimLevels() take as the sign of a level with
// boxes.
Row rowOfLevel(Client& client, int level) { return sample::findRow(levelsOf(client), level, "Level"); }

int levelOf(Client& client) {
    // Each Exp in the table is a total since the season began, as the sale of levels also reckons.
    // Past the table LoopExp leads on, up to LastLevel or the table's length, whichever is larger.
    std::vector<int> totals;
    for (Row level : levelsOf(client)) totals.push_back(as<T_BPLvInfo>(level).Exp);
    return std::min(std::max(settings().LastLevel, int(totals.size())),
                    ProgressOfPass(totals, expOf(client), settings().LoopExp, true).level);
}

void gain(Client& client, int exp) {
    // The message carries the new total and not what was gained, so the total must be stored
    // first.
    pass(client)["exp"] = expOf(client) + exp;
    constexpr u8 PassExp = 19;
    client.send(sample::amountMessage(PassExp, expOf(client)));
}

bool owns(Client& client, E_Track track) { return track == Free || pass(client)["owns"].isMember(Names[track]); }
int claimed(Client& client, E_Track track) { return pass(client)["claimed"].get(Names[track], 0).asInt(); }

std::vector<Goods> rewardsOf(Client& client, int level, E_Track track) {
    constexpr const char* Rewards[] = {"RewardSliver", "RewardGold", "RewardDiamond"};
    if (Row row = rowOfLevel(client, level)) return sample::goods(row->Attribute(Rewards[track]));
    // Both paid tracks have the same box here, which is why claimLevels() takes care not to open
    // it twice.
    return sample::goods(sample::table("BPitem")->Attribute(track == Free ? "LoopRewardSliver" : "LoopRewardGold"));
}

// Beyond the table a level has two boxes, one for all and one for a paid track. A player with a track may open both.
std::vector<Goods> claimLevels(Client& client) {
    std::vector<Goods> rewards;
    // The last level whose paid box is open already. With a table of 50 levels, a player at 52 and
    // 51 claimed on gold, gold opens box 52 and diamond, claimed up to 50, gets neither 51 nor 52.
    int lastPaidBox = std::max(claimed(client, Gold), claimed(client, Diamond));
    for (const E_Track track : {Free, Gold, Diamond}) {
        if (!owns(client, track)) continue;
        for (int level = claimed(client, track) + 1; level <= levelOf(client); ++level) {
            const bool isPaidBox = track != Free && !rowOfLevel(client, level);
            if (isPaidBox && level <= lastPaidBox) continue;
            if (isPaidBox) lastPaidBox = level;
            for (const Goods& goods : rewardsOf(client, level, track)) rewards.push_back(goods);
        }
        // Keeps the larger number, so that a level which comes out lower cannot let rewards be
        // claimed twice. The goods are returned, and handing them over is up to the caller.
        pass(client)["claimed"][Names[track]] = std::max(levelOf(client), claimed(client, track));
    }
    return rewards;
}

// ---- messages

// A player who is guided through the game finds the first task done, once.
bool isGuided(Client& client) { return !client.player()["guide"].isNull() && !client.player()["knowsPass"].asBool(); }

int levelsLeft(Client& client) { return std::max(settings().BuyLevelMax - pass(client)["bought"].asInt(), 0); }
// True once the gift was taken today, not while it waits.
bool hasGift(Client& client) { return today(client)["passGift"].asBool(); }

void tell(Client& client) {
    Filled<MSG_RESP_NEW_BATTLE_PASS_INFO> told({.season = seasonOf(client),
                                                .exp = expOf(client),
                                                .freeLevel = u8(claimed(client, Free)),
                                                .goldLevel = u8(claimed(client, Gold)),
                                                .diamondLevel = u8(claimed(client, Diamond)),
                                                .isDailyTaken = hasGift(client)});
    told->seconds = u32(s_season.left(client.server));
    told->user = std::stoll(client.user);
    told->hasGold = owns(client, Gold);
    told->hasDiamond = owns(client, Diamond);
    told->isGuideDone = !isGuided(client);
    told->stages = u8(stagesOpen(client));
    told->goldPrice = GoldPrice;
    told->levelsLeft = u16(levelsLeft(client));
    told->diamondPrice = DiamondPrice;
    // Each group has five slots from 5 * group on, and tasks past the fifth are left out: the
    // third shown of stage 2 goes to slot 12. Slots of closed stages stay empty.
    std::array<size_t, Groups> counts{};
    for (const PassTask& task : tasks())
        if (isOpen(client, task) && counts[task.group] < InGroup)
            told->tasks(InGroup * task.group + counts[task.group]++, taskEntry<BattlePassTask>(client, task));
    client.send(told);
}

// What was finished in time counts, whether the player has fetched it or not.
void countFinished(Client& client, bool isSeasonOver) {
    // Adds the experience straight to the pass, without a message. It does not mark the tasks as
    // claimed, so they have to be begun anew afterwards or they would count again.
    for (const PassTask& task : tasks()) {
        if ((task.group && !isSeasonOver) || !reached(client, task.task).isClaimable()) continue;
        sample::addTo(pass(client)["exp"], task.info.BpExp);
        if (!task.group) sample::note(client, "passDaily.claimed", 1);
    }
}

// A new season begins with nothing, a new day with new tasks.
bool hasTurned(Client& client) {
    Json::Value& state = pass(client);
    // as_const keeps the comparison from creating a null member in a pass that has not begun.
    if (std::as_const(state)["season"] != Json::Int64(s_season.number(client.server))) {
        s_season.kept(client, state, "seasonPass");
        sample::begin(client, "passTasks");
    } else if (std::as_const(state)["day"] != dayOf(client.server)) {
        // Yesterday's finished tasks have to be counted before passDaily begins anew below, which
        // would lose them.
        countFinished(client, false);
    }
    if (!hasNewDay(client.server, state)) return false;
    sample::begin(client, "passDaily");
    return true;
}

}  // namespace

LEFTOVERS(seasonPass, "Season pass") {
    // The finished tasks come first, since their experience may raise the level up to which
    // claimLevels() pays.
    countFinished(client, true);
    left += claimLevels(client);
}

bool sample::hasPaidPass(Client& client) { return owns(client, Gold) || owns(client, Diamond); }
bool sample::hasDiamondPass(Client& client) { return owns(client, Diamond); }

int sample::passPrivilege(Client& client, const char* name) {
    // The gold track alone gives these; with diamond and no gold it is 0.
    return owns(client, Gold) ? findRow(table("BPitem"), 3, "Class")->IntAttribute(name) : 0;
}

ENTER(battlePass) {
    hasTurned(client);
    tell(client);
}
ANSWER(3919) { tell(client); }

TICK(battlePass) {
    // A player who has not entered yet has no season, and ENTER is left to start his pass.
    if (pass(client).isMember("season") && hasTurned(client)) tell(client);
}

HEARS(battlePass) {
    enum : u8 { OfDay = 1, OfStage = 2, Last = 3 };
    if (!pass(client).isMember("season")) return;
    for (const PassTask& task : tasks()) {
        // Tasks of closed stages are passed over even when they advance.
        if (!isOpen(client, task) || !hasChanged(client, task.task)) continue;
        const bool isStage = task.group && task.group < Groups - 1;
        Filled<MSG_RESP_UPDATEBATTLETASK> told({.kind = !task.group ? OfDay : isStage ? OfStage : Last});
        told->passKind = u8(task.group);
        told->tasks(taskEntry<ExtBattleTask>(client, task));
        client.send(told);
    }
}

ANSWER(MSG_REQUEST_BPTASK) {
    const int id = request.task, kind = request.group, stage = request.stage;
    if (request.pass) return sample::claimTowerPassTask(client, id);
    const T_BPTaskSettings& rules = as<T_BPTaskSettings>(sample::table("BPtask"));
    const int first = rules.AppointTask;  // the guide claims it as kind
    // The guide's request carries the first task's number in the field for the kind and no id; the
    // usual one has it as id with kind 0.
    const bool isOfGuide = request.isGuided && !id && kind == first;
    if ((isOfGuide || (id == first && !kind)) && isGuided(client)) {
        // Set before the payment, as it ends isGuided() and thus keeps the experience from being
        // paid again. The task itself need not be finished.
        client.player()["knowsPass"] = true;
        gain(client, rules.AppointExp);
        return tell(client);
    }
    const int group = kind == 0 ? 0 : kind == 1 ? stage : Groups - 1;
    Filled<MSG_RESP_BATTLE_PASS_TASK_REWARD> told({.task = id, .group = u8(kind), .stage = u8(stage)});
    // Stands for a refusal until a matching open task has been claimed; a claim that fails leaves
    // it at 1.
    told->result = 1;
    for (const PassTask& task : tasks()) {
        if (task.group != group || task.info.TaskID != id || !isOpen(client, task)) continue;
        if (!claim(client, task.task, {})) break;
        gain(client, task.info.BpExp);
        told->result = 0;
    }
    client.send(told);
}

// The player takes the day's gift, or all rewards of his levels.
ANSWER(MSG_REQUEST_BPSTARREWARD) {
    const bool isGift = request.daily;
    if (request.pass) return sample::claimTowerPassLevels(client);
    std::vector<Goods> rewards;
    if (isGift) {
        if (!hasGift(client) && sample::hasPaidPass(client)) rewards = sample::goods(settings().dailyGift);
        if (!rewards.empty()) today(client)["passGift"] = true;
    } else {
        rewards = claimLevels(client);
    }
    give(client, rewards);
    // The client is told one sum for each kind and id: 100 of the same goods from each of three
    // levels appear as 300. give() gets the list as it was.
    std::map<std::pair<int, int>, int> sums;
    for (const Goods& goods : rewards) sums[{goods.kind, goods.id}] += goods.amount;
    Filled<MSG_RESP_BATTLE_PASS_STAR_REWARD> told({.isDaily = isGift,
                                                   .isDailyTaken = hasGift(client),
                                                   .diamondLevel = u8(claimed(client, Diamond)),
                                                   .hasLevels = !isGift});
    told->result = rewards.empty();
    told->freeLevel = u8(claimed(client, Free));
    told->goldLevel = u8(claimed(client, Gold));
    for (const auto& [what, amount] : sums) told->rewards(Goods{what.first, what.second, amount});
    client.send(told);
}

USE(88) {
    if (levelOf(client) >= settings().LastLevel) return false;
    gain(client, sample::worthOf(item, count));
    return true;
}

ANSWER(MSG_REQUEST_BPLEVELBUY) {
    const int levels = request.levels;
    if (request.pass) return sample::buyTowerPassLevels(client, levels);
    // A target beyond the table has no row, so such levels are not sold. The price covers the
    // experience still missing: with a total of 1200 for the target and 950 in hand, 250 are
    // bought.
    Row target = levels > 0 && levels <= levelsLeft(client) ? rowOfLevel(client, levelOf(client) + levels) : nullptr;
    const int exp = target ? as<T_BPLvInfo>(target).Exp - expOf(client) : 0;
    const bool isSold = target && pay(client, Credit, Prices::OfPassExp(exp, settings().Price), false);
    if (isSold) {
        sample::addTo(pass(client)["bought"], levels);
        gain(client, exp);
    }
    Filled<MSG_RESP_BATTLE_PASS_LEVEL_BUY> told({.exp = u16(exp), .levelsLeft = u16(levelsLeft(client))});
    told->result = !isSold;
    client.send(told);
}

// The paid tracks are bought here. Each brings some experience at once.
PURCHASE(27) {
    const int wanted = request.id;
    const E_Track track = wanted == Gold || wanted == Diamond ? E_Track(wanted) : Free;
    // Reads owns() when it is called, so after the purchase it reports the track as the player's.
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_BATTLE_PASS_CRYSTALDIAMOND_BUY>(
            {.result = result, .track = u8(track), .has = owns(client, track)}));
    };
    // Other ids became Free above and are refused here; pay() is the last test, so a refused track
    // costs nothing.
    if (track == Free || owns(client, track) || !pay(client, Diamonds, track == Gold ? GoldPrice : DiamondPrice, false))
        return answer(1);
    pass(client)["owns"][Names[track]] = true;
    gain(client, sample::findRow(sample::table("BPitem"), track == Gold ? 3 : 4, "Class")->IntAttribute("privilege1"));
    answer(0);
}
