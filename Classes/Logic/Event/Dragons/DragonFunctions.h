#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"

// The dragons' event sells and rewards as the mini-games do, but from tables and by messages of its own. So it borrows
// the mini-games' screens, which know it by this number.
constexpr auto Activity_Dragons = E_ACTIVITY_TYPEID(177);
T_MiniGame_CommonFunctions DragonFunctions();  // the present pass, the gifts and the ranks
