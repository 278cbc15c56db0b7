#pragma once
#include "Classes/Logic/Tools/Tool_Edition.h"

// Shows the player a text for a result; results that aren't listed show nothing.
inline void ToastFor(int result, std::initializer_list<std::pair<int, int>> textIds) {
    for (auto [listed, textId] : textIds)
        if (listed == result) return ShowMsg(textId);
}

// Shows why something can't be done, and returns true in that case:
//   if (Refuse(isFull, 36164) || Refuse(hasJoined, 36032)) return;
inline bool Refuse(bool refused, int textId) {
    if (refused) ShowMsg(textId);
    return refused;
}
