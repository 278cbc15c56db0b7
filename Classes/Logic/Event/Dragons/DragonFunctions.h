#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"

// The dragons sell and reward as the mini-games do, from tables and by messages of their own. So they borrow those
// games' screens, which know them by this number.
constexpr auto Activity_Dragons = E_ACTIVITY_TYPEID(177);
T_MiniGame_CommonFunctions DragonFunctions();  // the present pass, the gifts and the ranks
