// The hatching, the dragons' event: what its screens ask.
#pragma once
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"

// On the last day the board rests, and nothing is sold.
inline bool IsDragonsLastDay() {
    constexpr u32 Day = 86400;
    return my<Player_Evolution>()->GetEvolutionInfo().seconds <= Day;
}

// Items that help on the board, as resources. Liquid gives strength; the others are used on dragons.
enum E_DragonItem : int {
    Dragons_FirstItem = 190,
    Dragons_Trap = Dragons_FirstItem,
    Dragons_Portal,
    Dragons_Grass,
    Dragons_Liquid,
};
inline int DragonItemsHeld(int item) { return int(GetResNumByResType(u16(item), false)); }

// How many of the item the player has used today.
inline int DragonItemUses(int item) {
    const MSG_RESP_AC_EVOLUTION_INFO& info = my<Player_Evolution>()->GetEvolutionInfo();
    return item == Dragons_Trap     ? info.trapsUsed
           : item == Dragons_Portal ? info.portalsUsed
           : item == Dragons_Grass  ? info.grassUsed
                                    : info.liquidUsed;
}
