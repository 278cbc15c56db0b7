// What the levels of a pass take, as ProgressOfPass wants it: one attribute of all rows.
#pragma once
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "sample/server/Table.h"

namespace sample {

inline std::vector<int> totalsOf(Row levels, const char* attribute) {
    std::vector<int> totals;
    for (Row level : levels) totals.push_back(number(level, attribute));
    return totals;
}

}  // namespace sample
