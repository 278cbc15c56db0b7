// Tasks as passes and the endless journey keep them: in BattlePassTask or in ExtBattleTask.
#pragma once
#include "Classes/Net/NetCenter/BountyHandler.h"

void UpdateTask(auto& tasks, const ExtBattleTask& changed) {  // does nothing if `changed` isn't among the tasks
    for (auto& task : tasks) {
        if (!task.id || task.id != changed.id) continue;
        task.progress = changed.progress;
        task.done = changed.done;
        task.taken = changed.taken;
    }
}

int CountClaimable(const auto& tasks) {
    return int(std::ranges::count_if(tasks, [](const auto& task) { return task.id && task.IsClaimable(); }));
}
