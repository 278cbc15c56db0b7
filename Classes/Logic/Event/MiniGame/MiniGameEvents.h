// What happens in the mini-games. Each event names the game.
#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGameChanged{4393};
inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGameGiftBought{4394};
inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGamePassChanged{4395};
inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGameTasksChanged{4396};
// The player wants to go to where the task is done.
inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGameTaskBegun{4397};
inline constexpr NC::Event<E_ACTIVITY_TYPEID> MiniGameTimesChanged{4398};
inline constexpr NC::Event<E_ACTIVITY_TYPEID> BatCardsArrived{4399};
inline constexpr NC::Event<E_ACTIVITY_TYPEID, u8, u8, u32> BatOperated{4400};  // result, operation, value
inline constexpr NC::Event<int> DreamLandChanged{4402};    // the operation that has changed the garden
inline constexpr NC::Event<int, int> HeroCardMoved{4403};  // the card's place, and by how many places it moves
