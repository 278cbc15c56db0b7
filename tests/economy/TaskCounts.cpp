// Everything that tasks ask for can be done, and is counted when it is done.
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Fights.h"
#include "sample/server/Goals.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Stores.h"
#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;
using sample::Row;

namespace {

// Does for the sample server what the tasks in its tables ask for, and checks that its counters
// notice. The "Count" texts are collected from the tables, act() turns each into requests, and
// sample::count() is compared before and after. Requests go out with a full purse, and wait()
// moves the clock a day on, so that what takes time gets finished. Other tests check that goals
// stay within what a city can hold, that rewards can be shown and stored, and that the chapters'
// building tasks can be done in their order.
enum E_Building {
    CityCentre = 1,
    Barracks = 3,
    MoneyMine,
    CrystalMine,
    LastStore = 7,
    SpellRoom = 12,
    Wall = 34,
    FirstWild = 101
};
constexpr int Plenty = 1'000'000, Day = 86400, New = -1;

struct TaskCounts : testing::Test {
    void SetUp() override {
        game.enterCity();
        now = game.server->now();
        // The server reads the member at each call, so adding to it moves the server's time.
        game.server->now = [this] { return now; };
    }
    sample::Client& client() { return *game.server->player(); }
    Json::Value& kept(const char* name) { return client().player()[name]; }
    void ask(const Message& request) {
        // Refills the purse before each request, so that no deed fails for its price. A test that
        // needs an empty store has to call asks() itself.
        for (const char* resource : {"money", "crystal", "credit"}) kept(resource) = Plenty;
        asks(client(), request);
    }
    void wait() {
        now += Day;
        // The ticks are called by hand, because nothing here runs the game, and a later time alone
        // wouldn't settle what has become due.
        for (const auto& [name, tick] : sample::ticks()) tick(client());
    }

    // Both ends of the range belong to it.
    std::vector<int> idsOf(int from, int to) {
        std::vector<int> ids;
        for (const Json::Value& building : kept("buildings"))
            if (building["base"] >= from && building["base"] <= to) ids.push_back(building["id"].asInt());
        return ids;
    }
    // Orders a higher level for each building of this kind and then one new building, whose id is
    // -1. So it serves tasks that count levels as well as those that count buildings. For walls it
    // orders only a new piece. The ids are gathered beforehand, as the orders change the list.
    void raise(int base) {
        std::vector<int> ids = base == Wall ? std::vector<int>() : idsOf(base, base);
        ids.push_back(New);
        for (int id : ids)
            ask(Message(1300, 24).set<i32>(8, base).set<i32>(12, id).set<u16>(16, 10).set<u16>(18, 10).set<u32>(20, 1));
        wait();
    }
    // The numbers from the money mine to the last store run from 4 to 7, so this takes in both
    // mines and all that lies between, and the city centre after them.
    void grow() {
        for (int base = MoneyMine; base <= LastStore; ++base) raise(base);
        raise(CityCentre);
    }
    void win(const Message& attack) {
        constexpr int Building = 2, FirstHero = 1;
        // The switch is global, so it is on for the attack alone. Left on, it would hold for the
        // rest of the fight and for later tests too.
        sample::g_trustsPlayers = true;
        ask(attack);
        sample::g_trustsPlayers = false;
        ask(Message(2009, 8));
        ask(Filled<MSG_REQUEST_BATTLELAYHERO>({.hero = FirstHero}));
        // The list of names is complete before the first loss is reported, since the reports may
        // change the fight's record. The closing message comes after the last of them.
        for (const std::string& id : std::vector(kept("fight")["buildings"].getMemberNames()))
            ask(Filled<MSG_REQUEST_DEFENDERBATTLELOSING>({.place = std::stoi(id), .kind = Building}));
        ask(Message(1019, 16));
    }
    void winStage() { win(Filled<MSG_REQUEST_ECTYPEINFO>({.dungen = 1})); }
    void gather(int base) {
        // An empty store has room for a day's yield. That is also why the requests below go past
        // ask(), which would fill it again before each one.
        kept(base == MoneyMine ? "money" : "crystal") = 0;
        wait();
        for (int mine : idsOf(base, base)) asks(client(), Filled<MSG_REQUEST_GAINRESBUILDING>({.building = mine}));
    }
    void train() {
        for (int barracks : idsOf(Barracks, Barracks))
            ask(Filled<MSG_REQUEST_CREATESOLDIER>({.barracks = barracks, .soldier = 1, .count = 1}));
        wait();
    }
    void donate() {
        constexpr int Bounty = 13;
        // Training comes first, for there must be a soldier to give away, and because it moves the
        // clock by a day. A term for the board that was set before it would have run out already.
        train();
        Json::Value& board = kept("board");
        board["state"] = 1;
        board["until"] = Json::Int64(now + Day);
        board["tasks"][0] = Bounty;
        Filled<MSG_REQUEST_DONATESOLDIERTASK> request({.task = Bounty});
        request->donated({.soldier = 1, .count = 1});
        ask(request);
    }
    void claimDaily() {
        for (u16 request : {1911, 1908}) ask(Message(request, 12).set<i32>(8, 1));
    }
    void claimPassTask() {
        // The task of the pass is claimed only after three battles have been won.
        for (int battle = 0; battle < 3; ++battle) winStage();
        ask(Filled<MSG_REQUEST_BPTASK>({.task = 1}));
    }
    void teach() {
        constexpr int Notes = 113;
        sample::giveItem(client(), Notes, 99);
        // Goes through a copy of the heroes, because each request changes the real ones during the
        // loop.
        for (const Json::Value& hero : Json::Value(kept("heroes"))) {
            Filled<MSG_REQUEST_USEITEM> request({.target = hero["id"].asInt(), .use = sample::HeroExp});
            request->used({.id = Notes, .count = 20});
            ask(request);
        }
    }

    // Does what a task counts. `what` is the task's "Count": its first word, and in some tasks a building's number.
    void act(const std::string& what) {
        int building = 0, least = 0;
        // Skips the word and reads up to two numbers, and what is missing stays 0: "buildings:8"
        // gives 8 and 0, "heroes:0:5" gives 0 and 5. A second number makes "heroes" a matter of
        // teaching those who are there rather than of calling more.
        sscanf(what.c_str(), "%*[^:]:%d:%d", &building, &least);
        const std::map<std::string, std::function<void()>> acts{
            {"level", [=, this] { raise(building); }},
            {"buildings", [=, this] { raise(building); }},
            {"building.upgraded", [this] { raise(MoneyMine); }},
            {"power", [this] { teach(); }},
            {"land.cleared",
             [this] {
                 ask(Filled<MSG_REQUEST_DELBUILDING>({.building = idsOf(FirstWild, INT_MAX).front()}));
                 wait();
             }},
            {"money.gathered", [this] { gather(MoneyMine); }},
            {"crystal.gathered", [this] { gather(CrystalMine); }},
            {"soldiers", [this] { train(); }},
            {"soldier.trained", [this] { train(); }},
            {"soldierLevel", [this] { _improve(); }},
            {"soldier.improved", [this] { _improve(); }},
            {"soldier.donated", [this] { donate(); }},
            {"spell.made",
             [this] {
                 // The room for spells has to stand before one can be ordered. The spell is the
                 // first in the table.
                 raise(SpellRoom);
                 ask(Filled<MSG_REQUEST_BUYMAGICPROPS>(
                     {.magic = sample::table("Magic")->FirstChildElement()->IntAttribute("SkillID")}));
             }},
            {"heroes", [=, this] { least ? teach() : _call(); }},
            {"hero.drawn", [this] { _call(); }},
            {"hero.taught", [this] { teach(); }},
            {"fight.won", [this] { winStage(); }},
            {"stages", [this] { winStage(); }},
            {"stars", [this] { winStage(); }},
            {"stage.swept",
             [this] {
                 // The stage is won before it is swept, so that the deed works for a newcomer too.
                 winStage();
                 ask(Filled<MSG_REQUEST_ECTYPECLEAN>({.dungen = 1, .sweeps = 1}));
             }},
            {"city.robbed", [this] { win(Filled<MSG_REQUEST_BATTLEPLAYER>({.user = -1})); }},
            {"daily.claimed", [this] { claimDaily(); }},
            {"passDaily.claimed", [this] { claimPassTask(); }},
        };
        const auto known = acts.find(what.substr(0, what.find(':')));
        // This leaves only act() itself, so a caller that should stop as well has to check for the
        // failure.
        ASSERT_TRUE(known != acts.end()) << "nobody knows how to do it";
        known->second();
    }
    void _improve() {
        ask(Filled<MSG_REQUEST_UPGRADESOLDIER>({.soldier = 1}));
        wait();
    }
    void _call() { ask(Filled<MSG_REQUEST_CREATEHERO>({.kind = 0, .draws = 1})); }

    Game game;
    i64 now = 0;
};

void collect(Row row, std::set<std::string>& wanted) {
    // The set keeps a text once however many tasks share it, so each deed is tried once.
    if (const char* count = row->Attribute("Count")) wanted.insert(count);
    for (Row child : row) collect(child, wanted);
}

// Most of each building that a city may have
std::map<int, int> mostBuildings() {
    std::map<int, int> most;
    for (Row level : sample::findRow(sample::table("Building"), CityCentre))
        for (const auto& [base, count] : sample::pairsOf(level, "Number_Of_Buildings")) most[base] = count;
    return most;
}

void expectRoomFor(Row row, const char* count) {
    static const std::map<int, int> most = mostBuildings();
    // A row without a "Count" of its own takes that of the nearest row above it, as goals may lie
    // deeper than the text that they belong to.
    if (row->Attribute("Count")) count = row->Attribute("Count");
    int base = 0;
    const bool countsBuildings = count && sscanf(count, "buildings:%d", &base) == 1;
    // A missing attribute reads as 0 and passes, and goals that don't count buildings have no
    // limit. If "buildings:8" has the goal 5, the table must allow at least 5 of building 8.
    for (const char* goal : {"Num", "TaskNum1", "Condition_Num"})
        EXPECT_LE(row->IntAttribute(goal), countsBuildings ? most.at(base) : INT_MAX) << base;
    for (Row child : row) expectRoomFor(child, count);
}

}  // namespace

TEST_F(TaskCounts, AskForNoMoreBuildingsThanACityHolds) {
    constexpr int Nest = 8, Evolved = 9;
    for (const char* list : {"LeadTask", "Achievement", "NoodGuide", "BPtask"})
        expectRoomFor(sample::table(list), nullptr);
    const std::string what = "buildings:" + std::to_string(Nest);
    const i64 before = sample::count(client(), what);
    // Both kinds count as the first one, so a nest that has evolved isn't lost to its task: one of
    // each adds 2.
    for (int base : {Nest, Evolved}) {
        Json::Value& tower = kept("buildings").append(Json::objectValue);
        tower["base"] = base;
        tower["level"] = 1;
    }
    EXPECT_EQ(sample::count(client(), what), before + 2);
}

TEST_F(TaskCounts, GrowWithEveryDeedThatIsAskedFor) {
    constexpr int MostTries = 8;
    std::set<std::string> wanted;
    for (const char* list : {"LeadTask", "Achievement", "ActiveTask", "ExtPowerDetailTask", "NoodGuide", "BPtask"})
        collect(sample::table(list), wanted);
    // If the attribute were renamed, nothing would be collected and the loop below would pass
    // without a single deed.
    EXPECT_GT(wanted.size(), 25);
    const Json::Value newcomer = client().player();
    for (const std::string& what : wanted) {
        SCOPED_TRACE(what);
        // Each deed starts from the same young city, so it can't profit from what was built for
        // the one before. Only the clock runs on.
        client().player() = newcomer;
        const i64 before = sample::count(client(), what);
        // Stops as soon as the counter has grown. The first try is made in the city as it is, and
        // each later one in a larger city.
        for (int tries = 0; tries < MostTries && sample::count(client(), what) <= before; ++tries) {
            if (tries) grow();  // some deeds need a larger city
            ASSERT_NO_FATAL_FAILURE(act(what));
        }
        EXPECT_GT(sample::count(client(), what), before);
    }
}

// The message that describes the tasks of the day has a place for each of these kinds, and for no other.
TEST_F(TaskCounts, TasksOfTheDayGiveOnlyWhatTheirPageCanShow) {
    for (Row task : sample::table("ActiveTask"))
        for (const sample::Goods& reward : sample::goods(task->Attribute("Reward")))
            EXPECT_TRUE(std::ranges::count(
                std::initializer_list<int>{GoodsKind::Honour, GoodsKind::HeroClips, GoodsKind::RedEssence,
                                           GoodsKind::BlueEssence, GoodsKind::Credit},
                reward.kind))
                << "task " << task->Attribute("Id") << " gives kind " << reward.kind;
}

// A player who does a chapter's tasks in their order always finds the next task possible, and has room for the
// chapter's reward.
TEST_F(TaskCounts, ChaptersAskForBuildingsInTheOrderInWhichTheyCanBeBuilt) {
    constexpr int MostTries = 60;
    for (Row chapter : sample::table("LeadTask")) {
        EXPECT_LE(sample::goods(chapter->Attribute("ChapterReward")).size(), 5) << "that many cells there are";
        std::map<int, Row> tasks;
        // The map puts the tasks in the order of their "Sort", whatever their order in the table.
        for (Row task : chapter) tasks[task->IntAttribute("Sort")] = task;
        for (const auto& [place, task] : tasks) {
            const std::string what = task->Attribute("Count");
            // Only tasks about levels and buildings are carried out, as those are what a wrong
            // order could block.
            if (!what.starts_with("level") && !what.starts_with("buildings")) continue;
            const int goal = task->IntAttribute("TaskNum1");
            // The city isn't enlarged in between as in the test above, and it is kept from chapter
            // to chapter. So a task passes only if its own orders and those of the tasks before it
            // are enough.
            for (int tries = 0; tries < MostTries && sample::count(client(), what) < goal; ++tries) act(what);
            EXPECT_GE(sample::count(client(), what), goal)
                << "chapter " << chapter->Attribute("TypeID") << ", " << what;
        }
        // Empties the stores, so that the room measured below is all that they can hold.
        kept("money") = kept("crystal") = 0;
        for (const sample::Goods& reward : sample::goods(chapter->Attribute("ChapterReward"))) {
            if (reward.kind != GoodsKind::Money && reward.kind != GoodsKind::Crystal) continue;
            // Half as much again must fit: a reward of 1000 needs room for 1500, so it can still
            // be claimed in full with 500 in the store.
            EXPECT_GE(sample::room(client(), reward.kind == GoodsKind::Money), reward.amount * 3 / 2)
                << "nobody empties his stores to claim chapter " << chapter->Attribute("TypeID");
        }
    }
}
