// Goals of all lists of tasks, counted in one place: main tasks, achievements, bounties, the first seven days, the
// pass. A row names it in "Count": a deed of the diary ("fight.won"), or how things stand with the player
// ("buildings:4:2": his mines of level 2 and above).
//   const Task task{"daily", "3", row->Attribute("Count"), row->IntAttribute("Goal")};
//   if (claim(client, task, goods(row->Attribute("Reward")))) ...
#pragma once
#include "sample/server/Goods.h"

namespace sample {

// A list is kept in player()[list]: {from: the diary as it began, done: {task}, taken: {task}, told: {task: what}}.
struct Task {
    std::string list, id;
    const char* count;  // null: the task can't be reached
    int goal;
};

struct Reached {
    int progress;
    bool done, taken;  // done stays: soldiers may fall
    bool isClaimable() const { return done && !taken; }
    template <class Entry>  // AchievementTask, ExtBattleTask, BattlePassTask
    Entry as(int id) const {
        Entry entry{};
        entry.progress = progress;
        entry.id = decltype(entry.id)(id);
        entry.done = done;
        entry.taken = taken;
        return entry;
    }
};

Reached reached(Client& client, const Task& task);
bool hasChanged(Client& client, const Task& task);  // true if the task has changed since the last call
bool claim(Client& client, const Task& task, const std::vector<Goods>& rewards);  // once; a deed: "daily.claimed"
void finish(Client& client, const Task& task);
void begin(Client& client, const std::string& list);  // begins a list anew: only deeds from now on count
i64 count(Client& client, const std::string& what);

}  // namespace sample
