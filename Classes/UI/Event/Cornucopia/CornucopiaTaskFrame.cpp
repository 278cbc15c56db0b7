/*
 * Lists the tasks that can fill one box and leads the player to where each is done. Show keeps the
 * box, by which _initData then filters the whole task table. A row's button hands the task's type
 * to _go, which makes its checks before it closes any screen, so a refused player stays at the
 * list.
 */
#include "Classes/UI/Event/Cornucopia/CornucopiaTaskFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Cornucopia/CornucopiaFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"

void CornucopiaTaskFrame::Show(const CornucopiaBox* box) {
    // The pointer is kept, not copied, so the box must live as long as this frame may read it.
    m_box = box;
    Show(true);
}

void CornucopiaTaskFrame::_initUI() { m_tasks.Bind(this, "#List", &CornucopiaTaskFrame::_fillTask); }

void CornucopiaTaskFrame::_initData() {
    std::vector<const T_CornucopiaTask*> tasks;
    for (const T_CornucopiaTask& task : StaticDB::GetCornucopiaTasks())
        if (m_box->HasTask(task.Type)) tasks.push_back(&task);
    m_tasks.BindItemDatas(tasks);
}

void CornucopiaTaskFrame::_fillTask(D_Canvas& row, const T_CornucopiaTask* task) {
    // P1 fills the place in the task's text, and %%%% is not needed here: %% prints one percent
    // sign, so an Exp of 5 ends in "(+5%)".
    row.Text("L", "%s (+%d%%)", FormatText(GetTextInfo(task->TextID), {task->P1}), int(task->Exp));
    row.HideLeftovers({"ImageOK"});
    if (row.GetControl("CanvasBtn")) row.Visible("CanvasBtn");
    // The button is either inside CanvasBtn or directly in the row. The lambda copies the type, so
    // a later click doesn't depend on the row.
    row.Click(row.GetControl("CanvasBtn") ? "CanvasBtn.Btn" : "Btn", [this, type = task->Type] { _go(type); });
}

void CornucopiaTaskFrame::_go(int task) {
    enum { Ladder = 1, SignIn, SandTable, Bounties };
    enum { NoArena = 31391, Rests = 40092 };
    const auto leave = [this] {  // closes the hub, or only the boxes if the main screen has led to them
        Close(false);
        ActivityExNewFrame::EndEvent(CornucopiaFrame::m_pThis);
    };
    Player* player = my<Player>();
    switch (task) {
        case Ladder:
            if (Refuse(!player->GetBuildingByBaseId(Base_Arena), NoArena)) return;
            if (!Player_Power::m_pThis->CheckFeatureOpen(Feature_Ladder) || !my<Player_Racing>()->CheckRacingTime(true))
                return;
            leave();
            return RacingNewFrame::m_pThis->Show();
        case SignIn:
            leave();
            return CashRewardFrame::m_pThis->Show(CashReward_SignIn);
        case SandTable:
            // The frames close only if GoToPuzzle reports success.
            if (player->GoToPuzzle()) leave();
            return;
        case Bounties:
            if (Refuse(TaskCollectionFrame::m_pThis->CanUseRefreshCDCard(), Rests)) return;
            leave();
            return TaskCollectionFrame::m_pThis->RefreshCollection(0);
    }
}
