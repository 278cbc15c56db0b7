/*
 * Turns a task's place number into a screen. Ten numbers stand in a table and go to GoToPlace with
 * the hub as caller; four others close the hub here and then open their own screen. A number in
 * neither group just closes the hub.
 */
#include "Classes/UI/Event/OpTag/EventTaskPlaces.h"

#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Task/TaskPlace.h"

void GoToEventTask(int place) {
    enum { Heroes = 6, Teams = 8, MainScreen = 9, Relics = 13 };
    // Places that are known from other tables.
    static const std::map<int, std::pair<E_TaskTable, int>> Known{
        {1, {Table_Pass, 26}},   {2, {Table_Tasks, 2}},  {3, {Table_Tasks, 47}}, {4, {Table_Tasks, 1}},
        {5, {Table_Tasks, 20}},  {7, {Table_Events, 7}}, {10, {Table_Pass, 23}}, {11, {Table_Tasks, 8}},
        {12, {Table_Tasks, 16}}, {14, {Table_Pass, 36}},
    };
    ActivityExNewFrame* hub = ActivityExNewFrame::m_pThis;
    // Place 7, for instance, becomes Table_Events with 7. This returns before the Close below, so
    // the hub isn't closed here for such places.
    if (const auto known = Known.find(place); known != Known.end())
        return GoToPlace(known->second.second, {.caller = hub, .table = known->second.first});
    hub->Close(false);
    if (place == Heroes) HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
    if (place == Teams) SceneManager::GetInstance()->GetSelfScene()->PickUpTeam();
    if (place == MainScreen) FrameManager::m_pThis->PopToMain();
    if (place == Relics) HolyLotteryFrame::m_pThis->Show();
}
