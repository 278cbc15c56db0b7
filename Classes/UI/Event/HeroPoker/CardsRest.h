#pragma once
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/ToastFor.h"

// Whether it is the last day, on which nothing is played: then he is told.
inline bool DoCardsRest() {
    constexpr int LastDay = 175075;
    return Refuse(Player_MiniGame::m_pThis->IsInSettlement(Activity_HeroCards), LastDay);
}
