// The places where tasks are done. Each feature adds its rows, with the conditions and the screen to open:
//   static const TaskPlaces s_places({
//       {{.task = 4, .pass = 4},
//        {.feature = Feature_CityDefence, .open = [](auto&) { DefensiveBattleNewFrame::m_pThis->Show(); }}},
//   });
#pragma once
#include "Classes/Logic/Game/Features.h"

class BaseFrame;
struct T_MainTask;
struct T_SevenDayTask;

enum E_TaskTable { Table_Tasks, Table_Pass, Table_Bounties, Table_Guide, Table_Events, TaskTables };

// The numbers in a task's conditions. For buildings: the level, then how many of them.
struct TaskWish {
    int first = 0, second = 0;
    int building = 0;  // the building that the shop shows; 0: any
    BaseFrame* caller = nullptr;
    E_TaskTable table = Table_Tasks;
    // the caller opens again when the player is back on the main screen, or when no screen opened
    bool comesBack = false;
    void leave() const;  // closes the caller
};

struct TaskPlace {
    bool needsName = false;
    u16 building = 0;
    int unbuilt = 0;               // id of the text when the building is missing
    bool rests = false;            // the building must not be under construction, either
    GameFeatureType feature{};     // this feature must be open; if not, the player is told what is missing
    E_FUNCTION_TYPE activity{};    // this timed event must be running; if not, the player is told
    bool (*isOpen)() = nullptr;    // a further condition, which tells the player why it isn't met
    const char* screen = nullptr;  // this screen opens, unless `open` is set
    bool stays = false;            // the caller stays open, or `open` closes it
    void (*open)(const TaskWish& wish) = nullptr;
};

// The place's number in the tables of tasks, of the season pass, of bounties, of the growth guide and of events; 0:
// none.
struct TaskPlaceId {
    int task = 0, pass = 0, bounty = 0, guide = 0, event = 0;
};

class TaskPlaces {
  public:
    TaskPlaces(std::initializer_list<std::pair<TaskPlaceId, TaskPlace>> places);
    static const std::map<int, TaskPlace>& All(E_TaskTable table);  // by number
};

bool IsModeClosed(int function);  // a mode that the server's list leaves out is closed, too

void GoToPlace(int place, const TaskWish& wish);
// Different kinds of tasks keep the wanted number and level in different fields.
void GoToTask(const T_MainTask& task, BaseFrame* caller);
void GoToTask(const T_SevenDayTask& task, BaseFrame* caller);
