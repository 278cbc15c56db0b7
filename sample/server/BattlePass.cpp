// The battle pass: a season of tasks whose experience raises it, and the rewards of its levels on three tracks.
#include "sample/server/BattlePass.h"

#include "Classes/Logic/Tools/Prices.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Items.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"
#include "sample/server/TowerPass.h"

using sample::Client;
using sample::Goods;
using sample::Message;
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

int seasonOf(Client& client) { return int(s_season.number(client.server)); }
int stagesOpen(Client& client) { return s_season.phase(client.server); }

// ---- tasks: those of the day, those of four stages, the last ones. Each kind has a list of its own.

struct PassTask {
    Row row;
    int group;  // 0 the day's, 1 to 4 the stages', 5
    Task task;
};

std::vector<PassTask> readTasks() {
    std::vector<PassTask> all;
    for (Row list : sample::table("BPtask")) {
        const int kind = list->IntAttribute("Classify");
        int place = 0;
        for (Row row = list->FirstChildElement(); row; row = row->NextSiblingElement(), ++place) {
            const int group = kind == 0 ? 0 : kind == 1 ? 1 + place / InGroup : Groups - 1;
            const std::string name = kind ? "passTasks" : "passDaily";
            all.push_back({row,
                           group,
                           {name, std::to_string(kind) + "." + row->Attribute("TaskID"), row->Attribute("Count"),
                            row->IntAttribute("Condition_Num", 1)}});
        }
    }
    return all;
}
const std::vector<PassTask>& tasks() {
    static const std::vector<PassTask> all = readTasks();
    return all;
}

bool isOpen(Client& client, const PassTask& task) {
    return task.group == 0 || task.group == Groups - 1 || task.group <= stagesOpen(client);
}

void put(Client& client, Message& message, size_t at, const PassTask& task) {
    put(message, at, reached(client, task.task), task.row->IntAttribute("TaskID"));
}

// ---- levels

Row levelsOf(Client& client) { return sample::findRow(sample::table("BPitem"), seasonOf(client) % 2 ? 1 : 2, "Class"); }
int setting(const char* name) { return sample::table("BPitem")->IntAttribute(name); }
int expOf(Client& client) { return pass(client)["exp"].asInt(); }

std::pair<int, int> loop() {  // the last level there is, the experience of those beyond the table
    int last = 0, exp = 1;
    sscanf(sample::table("BPitem")->Attribute("LoopReward"), "%d,%d", &last, &exp);
    return {last, exp};
}

Row rowOfLevel(Client& client, int level) { return sample::findRow(levelsOf(client), level, "Level"); }

int levelOf(Client& client) {
    int level = 0, last = 0;
    for (Row row : levelsOf(client)) {
        if (row->IntAttribute("Exp") > expOf(client)) return level;
        last = row->IntAttribute("Exp");
        ++level;
    }
    const auto [most, each] = loop();
    return std::min(most, level + std::max(expOf(client) - last - 1, 0) / each);
}

void gain(Client& client, int exp) {
    pass(client)["exp"] = expOf(client) + exp;
    client.send(Message(1006, 12).set<u8>(4, 19).set<i32>(8, expOf(client)));
}

bool owns(Client& client, E_Track track) { return track == Free || pass(client)["owns"].isMember(Names[track]); }
int claimed(Client& client, E_Track track) { return pass(client)["claimed"].get(Names[track], 0).asInt(); }

std::vector<Goods> rewardsOf(Client& client, int level, E_Track track) {
    constexpr const char* Rewards[] = {"RewardSliver", "RewardGold", "RewardDiamond"};
    if (Row row = rowOfLevel(client, level)) return sample::goods(row->Attribute(Rewards[track]));
    return sample::goods(sample::table("BPitem")->Attribute(track == Free ? "LoopRewardSliver" : "LoopRewardGold"));
}

// Beyond the table a level has two boxes: one for everybody, one for whoever has a paid track, or both of them.
std::vector<Goods> claimLevels(Client& client) {
    std::vector<Goods> rewards;
    int lastPaidBox = std::max(claimed(client, Gold), claimed(client, Diamond));
    for (const E_Track track : {Free, Gold, Diamond}) {
        if (!owns(client, track)) continue;
        for (int level = claimed(client, track) + 1; level <= levelOf(client); ++level) {
            const bool isPaidBox = track != Free && !rowOfLevel(client, level);
            if (isPaidBox && level <= lastPaidBox) continue;
            if (isPaidBox) lastPaidBox = level;
            for (const Goods& goods : rewardsOf(client, level, track)) rewards.push_back(goods);
        }
        pass(client)["claimed"][Names[track]] = std::max(levelOf(client), claimed(client, track));
    }
    return rewards;
}

// ---- messages

// Who is guided through the game finds the first task done, once.
bool isGuided(Client& client) { return !client.player()["guide"].isNull() && !client.player()["knowsPass"].asBool(); }

int levelsLeft(Client& client) { return std::max(setting("BuyLevelMax") - pass(client)["bought"].asInt(), 0); }
bool hasGift(Client& client) { return today(client)["passGift"].asBool(); }

void tell(Client& client) {
    Message message(3920, 436);
    message.set<u32>(4, u32(s_season.left(client.server))).set<i64>(8, std::stoll(client.user));
    message.set<i32>(16, seasonOf(client)).set<i32>(20, expOf(client)).set<u8>(28, hasGift(client));
    for (int track = Free; track < Tracks; ++track) message.set<u8>(25 + track, u8(claimed(client, E_Track(track))));
    message.set<u8>(30, owns(client, Gold)).set<u8>(31, owns(client, Diamond)).set<u8>(32, !isGuided(client));
    message.set<u8>(33, u8(stagesOpen(client))).set<i32>(36, GoldPrice).set<i32>(52, DiamondPrice);
    message.set<u16>(48, u16(levelsLeft(client)));
    std::array<int, Groups> counts{};
    for (const PassTask& task : tasks())
        if (counts[task.group] < InGroup)
            put(client, message, 64 + 12 * (InGroup * task.group + counts[task.group]++), task);
    client.send(message);
}

// A new season begins with nothing, a new day with new tasks.
bool hasTurned(Client& client) {
    Json::Value& state = pass(client);
    const Json::Value before = state["season"];
    if (s_season.kept(client.server, state)["season"] != before) sample::begin(client, "passTasks");
    if (!hasNewDay(client.server, state)) return false;
    sample::begin(client, "passDaily");
    return true;
}

}  // namespace

bool sample::hasPaidPass(Client& client) { return owns(client, Gold) || owns(client, Diamond); }
bool sample::hasDiamondPass(Client& client) { return owns(client, Diamond); }

int sample::passPrivilege(Client& client, const char* name) {
    return owns(client, Gold) ? findRow(table("BPitem"), 3, "Class")->IntAttribute(name) : 0;
}

ENTER(battlePass) {
    hasTurned(client);
    tell(client);
}
ANSWER(3919) { tell(client); }

TICK(battlePass) {
    if (pass(client).isMember("season") && hasTurned(client)) tell(client);
}

HEARS(battlePass) {
    enum : u8 { OfDay = 1, OfStage = 2, Last = 3 };
    if (!pass(client).isMember("season")) return;
    for (const PassTask& task : tasks()) {
        if (!isOpen(client, task) || !hasChanged(client, task.task)) continue;
        Message message(1916, 168);
        put(client, message, 8, task);
        const bool isStage = task.group && task.group < Groups - 1;
        client.send(message.set<u8>(4, !task.group ? OfDay
                                       : isStage   ? OfStage
                                                   : Last)
                        .set<u8>(5, 1)
                        .set<u8>(6, u8(task.group)));
    }
}

ANSWER(3906) {
    const int id = request.get<i32>(8), kind = request.get<u8>(13), stage = request.get<u8>(14);
    if (request.get<u8>(15)) return sample::claimTowerPassTask(client, id);
    Row tasksOfPass = sample::table("BPtask");
    if (!id && kind == tasksOfPass->IntAttribute("AppointTask") && isGuided(client)) {
        client.player()["knowsPass"] = true;
        gain(client, tasksOfPass->IntAttribute("AppointExp"));
        return tell(client);
    }
    const int group = kind == 0 ? 0 : kind == 1 ? stage : Groups - 1;
    Message answer(3907, 15);
    answer.set<u8>(4, 1).set<i32>(8, id).set<u8>(12, u8(kind)).set<u8>(13, u8(stage));
    for (const PassTask& task : tasks()) {
        if (task.group != group || task.row->IntAttribute("TaskID") != id || !isOpen(client, task)) continue;
        if (!claim(client, task.task, {})) break;
        gain(client, task.row->IntAttribute("BpExp"));
        answer.set<u8>(4, 0);
    }
    client.send(answer);
}

// The gift of the day, or all that the levels have brought.
ANSWER(3904) {
    const bool isGift = request.get<u32>(8);
    if (request.get<u32>(12)) return sample::claimTowerPassLevels(client);
    std::vector<Goods> rewards;
    if (isGift) {
        if (!hasGift(client) && sample::hasPaidPass(client))
            rewards = sample::goods(sample::table("BPitem")->Attribute("DailyGift"));
        if (!rewards.empty()) today(client)["passGift"] = true;
    } else {
        rewards = claimLevels(client);
    }
    give(client, rewards);
    std::map<std::pair<int, int>, int> sums;
    for (const Goods& goods : rewards) sums[{goods.kind, goods.id}] += goods.amount;
    Message answer(3905, 813);
    int count = 0;
    for (const auto& [what, amount] : sums) {
        const size_t at = 8 + 8 * count++;
        answer.set<u16>(at, u16(what.first)).set<u16>(at + 2, u16(what.second)).set<i32>(at + 4, amount);
    }
    answer.set<u8>(4, rewards.empty()).set<u8>(5, u8(claimed(client, Free))).set<u8>(6, u8(claimed(client, Gold)));
    answer.set<u8>(7, u8(count)).set<u8>(808, isGift).set<u8>(809, hasGift(client));
    client.send(answer.set<u8>(810, u8(claimed(client, Diamond))).set<u8>(811, !isGift));
}

USE(88) {
    if (levelOf(client) >= loop().first) return false;
    gain(client, sample::worthOf(item, count));
    return true;
}

ANSWER(3917) {
    const int levels = request.get<u16>(16);
    if (request.get<u8>(18)) return sample::buyTowerPassLevels(client, levels);
    Row target = levels > 0 && levels <= levelsLeft(client) ? rowOfLevel(client, levelOf(client) + levels) : nullptr;
    const int exp = target ? target->IntAttribute("Exp") - expOf(client) : 0;
    const bool isSold = target && pay(client, Credit, Prices::OfPassExp(exp, setting("Price")), false);
    if (isSold) {
        sample::addTo(pass(client)["bought"], levels);
        gain(client, exp);
    }
    client.send(Message(3918, 18).set<u16>(4, u16(exp)).set<u16>(6, u16(levelsLeft(client))).set<u8>(16, !isSold));
}

// The paid tracks. Each brings some experience at once.
PURCHASE(27) {
    const auto track = E_Track(std::clamp(request.get<i32>(20), 0, int(Diamond)));
    Message answer(3926, 9);
    answer.set<u8>(7, u8(track));
    if (track == Free || owns(client, track) || !pay(client, Diamonds, track == Gold ? GoldPrice : DiamondPrice, false))
        return client.send(answer.set<u8>(6, 1).set<u8>(8, owns(client, track)));
    pass(client)["owns"][Names[track]] = true;
    gain(client, sample::findRow(sample::table("BPitem"), track == Gold ? 3 : 4, "Class")->IntAttribute("privilege1"));
    client.send(answer.set<u8>(8, 1));
}
