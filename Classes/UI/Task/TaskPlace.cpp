/*
 * Leads the player from a numbered task to the screen where it is done. Static TaskPlaces objects
 * file their rows by number into one map per table; GoToPlace later finds the row, checks its
 * conditions, closes the caller and opens the screen. The GoToTask overloads first turn a task's
 * fields into a TaskWish. A number without a row, or a player outside the home city, leads nowhere
 * and gives no message.
 */
#include "Classes/UI/Task/TaskPlace.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/DBC/StaticDB_SevenDay.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/OpenScreen.h"

using Places = std::map<int, TaskPlace>;

// The maps are created at the first call, because static TaskPlaces objects in different source
// files register their rows in an order that C++ leaves open.
static Places& all(E_TaskTable table) {
    static std::array<Places, TaskTables> tables;
    return tables[table];
}

TaskPlaces::TaskPlaces(std::initializer_list<std::pair<TaskPlaceId, TaskPlace>> places) {
    // One row can serve several tables: {.task = 100, .pass = 100} puts a copy into two of them.
    // With emplace, the first row for a number stays and a later one is ignored.
    for (const auto& [id, place] : places) {
        if (id.task) all(Table_Tasks).emplace(id.task, place);
        if (id.pass) all(Table_Pass).emplace(id.pass, place);
        if (id.bounty) all(Table_Bounties).emplace(id.bounty, place);
        if (id.guide) all(Table_Guide).emplace(id.guide, place);
        if (id.event) all(Table_Events).emplace(id.event, place);
    }
}

const Places& TaskPlaces::All(E_TaskTable table) { return all(table); }

void TaskWish::leave() const {
    if (!caller) return;
    caller->Close(false);
    if (comesBack) FrameManager::m_pThis->SetCallBackFrame(caller);
}

bool IsModeClosed(int function) {
    const BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis.existing();
    // Once the hall knows the functions, whatever isn't open counts as closed. Until then,
    // IsFunctionClosed decides.
    return hall && hall->KnowsFunctions() ? !IsFunctionOpen(function) : IsFunctionClosed(function);
}

// Tasks lead there even while the building is still being built.
static bool opensEarly(int building) {
    return building == Base_Arena || building == Base_SpellRoom || building == Base_Smithy;
}

// The checks stop at the first unmet condition, so the player gets one reason. The row's own
// isOpen comes last and may rely on the building found here.
static bool isOpen(const TaskPlace& place, E_TaskTable table) {
    constexpr int NothingToDo = 141004;
    const int closed = table == Table_Pass ? Phrase::NotOpenNow : Phrase::NotOpen;
    Player* player = my<Player>();
    const Building* building = place.building ? player->GetBuildingByBaseId(place.building) : nullptr;
    if (place.needsName && !player->CheckName()) return false;
    const bool isBuilt = building && building->level;
    // Level 0 means that the building stands but isn't finished. With `rests` it passes here, so
    // that the next check answers NothingToDo instead of the text for a missing building.
    const bool isEnough = isBuilt || (building && (place.rests || opensEarly(place.building)));
    if (Refuse(place.building && !isEnough, place.unbuilt)) return false;
    if (Refuse(place.rests && (!isBuilt || !building->idle), NothingToDo)) return false;
    if (place.feature && !Player_Power::m_pThis->CheckFeatureOpen(place.feature)) return false;
    return !Refuse(place.activity && IsModeClosed(place.activity), closed) && (!place.isOpen || place.isOpen());
}

void GoToPlace(int number, const TaskWish& wish) {
    const auto found = all(wish.table).find(number);
    if (found == all(wish.table).end() || GameLogic::m_pThis->GetState() != State_HomeCity) return;
    const TaskPlace& place = found->second;
    if (!isOpen(place, wish.table)) return;
    const bool wasShowing = std::exchange(g_bDoShowFrame, true);  // keeps notices from opening between the two screens
    if (!place.stays) wish.leave();
    if (place.open)
        place.open(wish);
    else if (place.screen)
        OpenScreen(place.screen);
    // If no screen has opened, the player returns to the screen that he came from.
    if (wish.comesBack && !place.stays && !FrameManager::m_pThis->IsFrameShow()) wish.caller->ShowFrame();
    // The code since the exchange must not return early, or the flag would stay true. The former
    // value comes back, in case it was already true.
    g_bDoShowFrame = wasShowing;
}

template <class Task>
static TaskWish wishOf(const Task& task, BaseFrame* caller) {
    // A TaskNum2 of -1 marks a task with a single number. TaskNum1 = 3 and TaskNum2 = 10 give
    // first = 10 and second = 3, three buildings of level 10; TaskNum1 = 5 and TaskNum2 = -1 give
    // first = 5 and second = -1.
    const bool hasTwo = task.TaskNum2 != -1;
    return {.first = hasTwo ? task.TaskNum2 : task.TaskNum1, .second = hasTwo ? task.TaskNum1 : -1, .caller = caller};
}

void GoToTask(const T_MainTask& task, BaseFrame* caller) {
    TaskWish wish = wishOf(task, caller);
    // Just main tasks name a building for the shop; for the other kind it stays 0.
    wish.building = task.Point[1];
    GoToPlace(task.Go, wish);
}

void GoToTask(const T_SevenDayTask& task, BaseFrame* caller) { GoToPlace(task.Go, wishOf(task, caller)); }
