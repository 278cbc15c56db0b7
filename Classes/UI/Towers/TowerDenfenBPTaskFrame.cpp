/*
 * Lists the daily or the seasonal tasks of the towers' pass with their progress, and lets the
 * player go to a task or claim its reward. m_tab picks the group; _refresh rebuilds all rows at
 * the opening, on a change of tab and when the tasks change. A claim only sends its request, so
 * its row changes with a later refresh. A tick each second updates the countdown and asks for the
 * next season.
 */
#include "Classes/UI/Towers/TowerDenfenBPTaskFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"
#include "Classes/UI/Towers/TowerDefenseSignInFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

static Player_TowerPass* pass() { return my<Player_TowerPass>(); }

void TowerDenfenBPTaskFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        // The tag serves as an E_Tab value, so the tags in the layout must match that enum.
        m_tab = tab->getTag();
        _refresh();
    });
}

void TowerDenfenBPTaskFrame::_initData() {
    Listen(SecondPassed, [this] {
        _showTime();
        pass()->AskForNextSeason();
    });
    Listen(JourneyTasksChanged, &TowerDenfenBPTaskFrame::_refresh);
    auto* tabs = Get<D_Canvas>("#CanvasTabs");
    _doActionAsTabUI(tabs, TabAt(tabs, 0), true, {});
    // The window object outlives a visit, so m_tab may still hold the last tab and is set back
    // along with the tab's look.
    m_tab = Tab_Daily;
    _refresh();
}

void TowerDenfenBPTaskFrame::_refresh() {
    constexpr int Most = 9;
    const MSG_RESP_GCS_BP_INFO& info = pass()->GetInfo();
    const MSG_RESP_GCS_BP_INFO::Tasks tasks = m_tab == Tab_Season ? info.seasonal : info.daily;
    Get<D_ListBox>("#ListBox")->Build(MSG_RESP_GCS_BP_INFO::InGroup);
    for (int i = 0; i < MSG_RESP_GCS_BP_INFO::InGroup; ++i)
        _showTask(*Get<D_ListBox>("#ListBox")->Data(i)->Get<D_Canvas>("CanvasCell1"), tasks[size_t(i)]);
    // Both tabs get their red tips, whichever group is listed.
    _refreshRedTip("#CanvasTabs.Tab0", pass()->GetGCSDailyTaskRedNum(), Most);
    _refreshRedTip("#CanvasTabs.Tab1", pass()->GetGCSDailySeasoRedNum(), Most);
    _showTime();
}

void TowerDenfenBPTaskFrame::_showTask(D_Canvas& row, const BattlePassTask& state) {
    constexpr int Go = 37217;
    constexpr u16 PassPoints = 182;
    const T_EndlessTask* task = state.id ? StaticDB::GetEndlessTask(state.id) : nullptr;
    row.setVisible(task);
    if (!task) return;
    // At least 1, since the bar divides by it: a condition of 0 reads "0/1", and a progress of 3
    // towards 4 fills 0.75 of the bar.
    const int goal = std::max(task->Condition_Num, 1);
    row.Get<D_ItemNewCanvas>("Item")->SetRes(PassPoints, {.count = task->Reward});
    row.TextId("LabelTip", task->TextID, task->Condition_Num);
    row.Text("Pross.Label", "%d/%d", state.progress, goal);
    row.Get<D_ProgressEx>("Pross.LoadingBar")->SetPlanValue(float(state.progress) / float(goal));
    row.Visible({{"BtnGo", !state.done && task->GO > 0}, {"BtnGet", state.IsClaimable()}, {"ImgGet", state.taken}});
    for (const char* button : {"BtnGo", "BtnGet"}) row.Get(button)->SetTouchEnable(true);
    row.TextId("BtnGo.Label", Go);
    row.TextId("BtnGet.Label", Phrase::Claim);
    row.Click("BtnGo", [this, place = task->GO] { _go(place); });
    // The id and the group are copied when the row is drawn, so the request fits the task that the
    // player sees. The server's number for the season is 2 while Tab_Season is 1, so m_tab can't
    // be sent as it is.
    row.Click("BtnGet", [id = task->Id, isSeasonal = m_tab == Tab_Season] {
        constexpr int Daily = 0, Season = 2, OfTowers = 1;
        RequestBPTask(id, isSeasonal ? Season : Daily, OfTowers);
    });
}

void TowerDenfenBPTaskFrame::_showTime() {
    constexpr int NewTasksIn = 182061;
    // Daily tasks count down to the end of the server's day, seasonal ones to the end of the pass.
    const i64 left = m_tab == Tab_Season ? TimeLeft(pass()->GetEnd()) : ServerDayLeft();
    TextId("#CanvasTime.LabelTip", NewTasksIn);
    Text("#CanvasTime.LabelTime", FormatTimeWith2Unit(u32(left), false));
    PlaceRow(Get<D_Canvas>("#CanvasTime"), 0);
}

// All other tasks are done from the main page of the Towers of the pass, which lies below.
void TowerDenfenBPTaskFrame::_go(int place) {
    // This window and the pass window close first for every task; only a place of 2 then opens
    // another window, the daily boxes.
    constexpr int DailyBox = 2;
    Close(false);
    TowerDefenseBPFrame::m_pThis->Close(false);
    if (place == DailyBox) TowerDefenseSignInFrame::m_pThis->Show(true);
}
