/*
 * Shows the chapter's title and leaves the tasks and the chapter's reward to its MainTaskList.
 */
#include "Classes/UI/Task/MainTaskFrame.h"

#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Task/Player_MainTask.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "platform/Track.h"
#include "uitoolkit/D_Control.h"

void MainTaskFrame::_initUI() {
    TextId("MainCanvs.ChapterRewardCanvas.TaskLabel", 141002);
    // _closeClickEvt plays the click itself, hence no sound here.
    if (D_Control* home = GetControl("HomeBtn")) home->OnClick([this](D_Control* b) { _closeClickEvt(b); }, Audio_None);
}

void MainTaskFrame::_initData() {
    // If the screen closed while a row was leaving, m_tasks still counts as moving, and Refresh
    // would return at once.
    m_tasks.Reset();
    Refresh(0);
}

void MainTaskFrame::_closeClickEvt(D_Control*) {
    // The button does nothing until the claimed row has left.
    if (m_tasks.IsMoving()) return;
    PlayClickSound();
    NC::Notify(Track::TasksClosed);
    Close(false);
}

void MainTaskFrame::Close(bool animated) {
    FormBase::Close(animated);
    NC::Notify(MainTaskChanged, true);
}

void MainTaskFrame::Refresh(int claimed) {
    // Opening fills the list through _initData, so changes while hidden can be skipped.
    if (!IsShow()) return;
    if (const auto* chapter = StaticDB::GetMainTaskChapterInfo(my<Player_MainTask>()->GetMainTaskChapter()))
        TextId("MainCanvs.TitleCanvas.TitleLabel", chapter->ChapterName);
    m_tasks.Refresh(claimed);
}
