// Where the tasks of events lead. Most of these places are known from other tables.
#pragma once
#include "Classes/UI/Task/TaskPlace.h"

struct EventPlace {
    E_TaskTable table;
    int number;
    void Go(BaseFrame* caller) const { GoToPlace(number, {.caller = caller, .table = table}); }
};

inline constexpr EventPlace Place_Campaign{Table_Guide, 9}, Place_Raids{Table_Tasks, 2}, Place_Defence{Table_Tasks, 4},
    Place_Trial{Table_Tasks, 5}, Place_Heroes{Table_Tasks, 14}, Place_Talents{Table_Tasks, 17},
    Place_Attack{Table_Bounties, 103}, Place_Chests{Table_Events, 8}, Place_Equipment{Table_Events, 9},
    Place_Recruiting{Table_Events, 1}, Place_AllianceShop{Table_Events, 2}, Place_IdleRace{Table_Events, 3},
    Place_Ladder{Table_Events, 4}, Place_FirstSkill{Table_Events, 5}, Place_OpenTrial{Table_Events, 6};
