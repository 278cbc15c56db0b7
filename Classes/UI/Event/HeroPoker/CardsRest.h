#pragma once
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/ToastFor.h"

// True on the event's last day, on which no cards are played: the player is told so.
inline bool DoCardsRest() {
    constexpr int LastDay = 175075;
    return Refuse(Player_MiniGame::m_pThis->IsInSettlement(Activity_HeroCards), LastDay);
}
