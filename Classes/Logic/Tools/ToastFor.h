#pragma once
#include "Classes/Logic/Tools/Tool_Edition.h"

// Tells the user what a result means; results that aren't listed say nothing.
inline void ToastFor(int result, std::initializer_list<std::pair<int, int>> textIds) {
    for (auto [listed, textId] : textIds)
        if (listed == result) return ShowMsg(textId);
}

// Says why something can't be done; true when it can't:
//   if (Refuse(isFull, 36164) || Refuse(hasJoined, 36032)) return;
inline bool Refuse(bool refused, int textId) {
    if (refused) ShowMsg(textId);
    return refused;
}
