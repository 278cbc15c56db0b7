/*
 * Keeps the first-week event in s_event, which three server answers fill and the getters read. The
 * info answer replaces everything, an update merges tasks into it, and a granted award changes the
 * day, the time and either the boxes or one task. Update runs the clock down between answers and
 * asks for the whole state again at its end.
 */
#include "Classes/Logic/Task/Player_SevenDay.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_SevenDay.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "Classes/UI/Main/SevenDayFrame.h"

static struct {
    int day = 0, finished = 0;
    double time = 0;
    bool isOpen = false;
    std::map<int, AchievementTask> tasks;
    std::vector<int> boxes;  // boxes that were opened
} s_event;

bool Player_SevenDay::HasSevenDayEvent() { return s_event.isOpen; }
int Player_SevenDay::GetSevenDay() { return s_event.day; }
float Player_SevenDay::GetSevenDayTime() { return s_event.time; }
int Player_SevenDay::GetSevenDayFinished() { return s_event.finished; }
bool Player_SevenDay::IsSevenDayBoxTaken(int box) { return std::ranges::count(s_event.boxes, box); }
void Player_SevenDay::Clear() { s_event = {}; }

const AchievementTask* Player_SevenDay::GetSevenDayTask(int id) { return Find(s_event.tasks, id); }

void Player_SevenDay::MyRequestGainTargetTaskAward(int kind, int id) { RequestGainTargetTaskAward(kind, id); }

bool Player_SevenDay::HasBox() {
    return std::ranges::any_of(StaticDB::GetSevenDayTaskByTypeID(SevenDay_Boxes), [](const T_SevenDayTask& box) {
        // A box is ready once its TaskNum1 is reached: with 12 finished tasks, a box that needs 12
        // counts and one that needs 15 doesn't. Opened boxes are skipped.
        return box.TaskNum1 <= s_event.finished && !std::ranges::count(s_event.boxes, box.TaskId);
    });
}

static void refresh() {
    NC::Notify(SevenDaysRewardTold, SevenDayFrame::m_pThis->HasReward());
    SevenDayFrame::m_pThis->Refresh();
}

template <class Message>
static void takeBoxes(const Message& message) {
    s_event.boxes.clear();
    // Bounded by the array as well as by the count, so a count of 9 over 8 places reads 8.
    for (size_t i = 0; i < std::min<size_t>(message.boxCount, message.boxes.size()); ++i)
        s_event.boxes.push_back(message.boxes[i]);
}

void Player_SevenDay::Server_RespTargetTaskInfo(MSG_RESP_TARGETTASKINFO* message) {
    // The values follow the order of the fields. The empty braces drop old tasks and boxes, so
    // nothing is left of an earlier event.
    s_event = {message->day, message->finished, float(message->seconds), message->isOpen == 1, {}, {}};
    for (const AchievementTask& task : message->tasks()) s_event.tasks[task.id] = task;
    takeBoxes(*message);
    NC::Notify(SevenDaysChanged);
    refresh();
}

void Player_SevenDay::Server_RespUpdateTargetTask(MSG_RESP_UPDATETARGETTASK* message) {
    s_event.day = message->day;
    s_event.time = float(message->seconds);
    // Tasks that the message doesn't list keep their entries; the finished count and the boxes
    // stay too.
    for (const AchievementTask& task : message->tasks()) s_event.tasks[task.id] = task;
    NC::Notify(SevenDaysChanged);
    refresh();
}

void Player_SevenDay::Server_RespGainTargetTaskAward(MSG_RESP_GAINTARGETTASKAWARD* message) {
    enum { Done = 0, Refused = 2 };
    // Must be chosen before isOpen is overwritten below, as it explains the refusal by the state
    // known until now.
    const int why = s_event.isOpen ? Phrase::BagFull : Phrase::HasEnded;
    // Any result but Done ends here with the state unchanged; only Refused shows a reason.
    if (Refuse(message->result == Refused, why) || message->result != Done) return;
    ShowMsg(34822);
    s_event.day = message->day;
    s_event.time = float(message->seconds);
    s_event.isOpen = message->isOpen == 1;
    if (message->kind == TargetAward_Box) takeBoxes(*message);
    if (message->kind == TargetAward_Task) {
        s_event.tasks[message->task] = message->entry;
        // A higher count can make further boxes ready in HasBox.
        s_event.finished = message->finished;
    }
    refresh();
}

void Player_SevenDay::Update(float seconds) {
    // The answer brings a new day and new seconds, from which the countdown goes on.
    if (CountDown(s_event.time, seconds)) RequestTargetTaskInfo();
    SevenDayFrame::m_pThis->Update(seconds);
}
