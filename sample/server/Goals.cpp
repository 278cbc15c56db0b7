/*
 * Measures how far a player has come with a task and keeps what he has reached and taken. A count
 * comes from one of the standings or, for any other name, from the diary less its copy from when
 * the list began. The result passes through reached, which makes done lasting; hasChanged and
 * claim both start from it. All state lies in the player's record of the list, and begin wipes it
 * for a new start.
 */
#include "sample/server/Goals.h"

#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"

using sample::Client;
using sample::Task;

namespace {

template <class Wanted>
int countOf(const Json::Value& all, Wanted wanted) {
    return int(std::ranges::count_if(all, wanted));
}

// A level below 1 is never enough, so a building still at level 0 doesn't count even when no level
// is asked for.
int buildings(const Json::Value& player, int base, int least) {
    return countOf(player["buildings"], [=](const Json::Value& building) {
        return sample::countedAs(building) == base && building["level"].asInt() >= std::max(least, 1);
    });
}

int level(const Json::Value& player, int base, int) { return sample::highestLevel(player, base); }

int soldiers(const Json::Value& player, int, int) {
    int count = 0;
    for (const Json::Value& barracks : player["troops"])
        for (const Json::Value& ready : barracks["ready"]) count += ready.asInt();
    return count;
}

// A kind without an entry is at level 1.
int soldierLevel(const Json::Value& player, int kind, int) {
    return player["soldierLevels"].get(std::to_string(kind), 1).asInt();
}

// Counts the entries, whatever their stars; the function below adds up the stars themselves.
int stages(const Json::Value& player, int, int) { return int(player["campaign"]["stars"].size()); }

int stars(const Json::Value& player, int, int) {
    int stars = 0;
    for (const Json::Value& stage : player["campaign"]["stars"]) stars += stage.asInt();
    return stars;
}

int heroes(const Json::Value& player, int, int level) {
    return countOf(player["heroes"], [=](const Json::Value& hero) { return sample::levelOfHero(hero) >= level; });
}

int heroesOfKind(const Json::Value& player, int mark, int) {
    return countOf(player["heroes"],
                   [=](const Json::Value& hero) { return sample::number(sample::infoOfHero(hero), "Mark") == mark; });
}

int daysSigned(const Json::Value& player, int, int) {
    return countOf(player["signIn"]["signed"], [](const Json::Value& day) { return day.asBool(); });
}

int power(const Json::Value& player, int, int) { return sample::battlePower(player); }

// Each function has the same form, so some ignore their numbers. Names are compared in full, which
// keeps "hero" apart from "heroes".
constexpr std::pair<std::string_view, int (*)(const Json::Value& player, int of, int least)> Standings[] = {
    {"buildings", buildings}, {"level", level},           {"soldiers", soldiers}, {"soldierLevel", soldierLevel},
    {"stages", stages},       {"stars", stars},           {"heroes", heroes},     {"power", power},
    {"hero", heroesOfKind},   {"daysSigned", daysSigned},
};

// Splits the name at its first colon: "buildings:4:2" gives of 4 and least 2, and absent numbers
// stay 0. Standings ignore the earlier diary, as they tell how things are now. A deed done 12
// times, 5 of them before the list began, counts as 7.
i64 countFrom(Client& client, const std::string& what, const Json::Value& before) {
    const size_t end = std::min(what.find(':'), what.size());
    int of = 0, least = 0;
    sscanf(what.c_str() + end, ":%d:%d", &of, &least);
    for (const auto& [name, counts] : Standings)
        if (what.compare(0, end, name) == 0) return counts(client.player(), of, least);
    return sample::done(client, what) - before.get(what, 0).asInt64();
}

Json::Value& kept(Client& client, const Task& task) { return client.player()[task.list]; }

}  // namespace

// With an empty diary to subtract, a deed counts from the very beginning.
i64 sample::count(Client& client, const std::string& what) { return countFrom(client, what, {}); }

sample::Reached sample::reached(Client& client, const Task& task) {
    Json::Value& state = kept(client, task);
    // The const access reads a missing start as null without adding it to the record. A task
    // without a count can be done just through finish.
    const i64 count = task.count ? countFrom(client, task.count, std::as_const(state)["from"]) : 0;
    if (task.count && count >= task.goal) state["done"][task.id] = true;
    const bool done = state["done"].isMember(task.id);
    // A done task shows its full goal: with 100 soldiers asked for and reached, a fall to 60 still
    // gives 100. Otherwise progress is kept between 0 and the goal, so the goal must not be
    // negative.
    return {int(done ? task.goal : std::clamp<i64>(count, 0, task.goal)), done, state["taken"].isMember(task.id)};
}

bool sample::hasChanged(Client& client, const Task& task) {
    const Reached now = reached(client, task);
    // Packs the three into one number to compare: progress 5 and done make 22, and 23 once taken.
    const Json::Value shown = now.progress * 4 + now.done * 2 + now.taken;
    Json::Value& told = kept(client, task)["told"][task.id];
    // An untouched task that was never told counts as unchanged, so fresh lists cause no messages.
    if (told.isNull() ? shown == 0 : told == shown) return false;
    told = shown;
    return true;
}

bool sample::claim(Client& client, const Task& task, const std::vector<Goods>& rewards) {
    if (!reached(client, task).isClaimable()) return false;
    kept(client, task)["taken"][task.id] = true;  // first: a reward may be a deed, too
    hasChanged(client, task);                     // the answer tells the task's state
    give(client, rewards);                        // the player has agreed to lose what a full stack can't take
    did(client, task.list + ".claimed");
    return true;
}

void sample::finish(Client& client, const Task& task) { kept(client, task)["done"][task.id] = true; }

void sample::begin(Client& client, const std::string& list) {
    const Json::Value diary = client.player()["diary"];
    // The new object drops done, taken and told along with the old start. The diary is stored as a
    // copy, so later deeds don't move the start.
    client.player()[list] = Json::objectValue;
    client.player()[list]["from"] = diary;
}
