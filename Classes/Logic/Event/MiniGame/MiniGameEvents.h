// What happens in the mini-games. Each event names the one that it is about.
#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Logic/Game/CmdMgr.h"

constexpr u32 MiniGameChanged = 4393, MiniGameGiftBought = 4394, MiniGamePassChanged = 4395;
constexpr u32 MiniGameTasksChanged = 4396;
constexpr u32 MiniGameTaskBegun = 4397;  // the user wants to go to where it is done
constexpr u32 MiniGameTimesChanged = 4398;
constexpr u32 BatCardsArrived = 4399;
constexpr u32 BatOperated = 4400;  // and result, operation, value
