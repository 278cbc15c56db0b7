// Where tasks are done. A row stands beside the others of its feature and says what has to be, and what opens then:
//   static const TaskPlaces s_places({
//       {{.task = 4, .pass = 4}, {.feature = 2, .open = [](auto&) { DefensiveBattleNewFrame::m_pThis->Show(); }}},
//   });
#pragma once
#include "engine/Std.h"

class BaseFrame;
struct T_MainTask;
struct T_SevenDayTask;

enum E_TaskTable { Table_Tasks, Table_Pass, Table_Bounties, Table_Guide, Table_Events, TaskTables };

// What a task wants done: for buildings the level, then how many of them.
struct TaskWish {
    int first = 0, second = 0;
    int building = 0;  // that the shop offers; 0: any
    BaseFrame* caller = nullptr;
    E_TaskTable table = Table_Tasks;
    bool comesBack = false;  // the caller, once the player is back on the main screen, or when nothing opens
    void leave() const;      // closes the screen that led here
};

struct TaskPlace {
    bool needsName = false;
    u16 building = 0;
    int unbuilt = 0;               // what is said without the building
    bool rests = false;            // nobody works on it, either
    int feature = 0;               // that has to be open; the check says what it needs
    int activity = 0;              // likewise, of those that run for a time
    bool (*isOpen)() = nullptr;    // says why it isn't
    const char* screen = nullptr;  // that has to be there; it opens, unless `open` does more
    bool stays = false;            // the caller does, or it is closed by `open` itself
    void (*open)(const TaskWish& wish) = nullptr;
};

// Its numbers in the tables of tasks, of the battle pass, of bounties, of the growth guide and of events; 0: none.
struct TaskPlaceId {
    int task = 0, pass = 0, bounty = 0, guide = 0, event = 0;
};

class TaskPlaces {
  public:
    TaskPlaces(std::initializer_list<std::pair<TaskPlaceId, TaskPlace>> places);
    static const std::map<int, TaskPlace>& All(E_TaskTable table);  // by number
};

void GoToPlace(int place, const TaskWish& wish);
// How many a task wants, and of which level, is where its numbers say.
void GoToTask(const T_MainTask& task, BaseFrame* caller);
void GoToTask(const T_SevenDayTask& task, BaseFrame* caller);
