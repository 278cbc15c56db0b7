/*
 * Runs a week of tasks and a row of boxes that open as tasks are done. m_week holds the server's
 * state; _draw keeps m_day among the open days, binds or refreshes the list of days, then draws
 * the day's tasks and the boxes. Claims go out through RequestOpTagTask, and
 * Server_RespOpTagTaskUpdate enters the answer in m_week, tells whether news remains and
 * refreshes. The state is asked for again when the countdown ends or the page rises to the top.
 */
#include "Classes/UI/Event/OpTag/ActivityExOpTagTaskSubFrame.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ShakeChest.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/OpTag/EventTaskPlaces.h"
#include "engine/Files.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

static const ActivityExBaseSubFrame::For s_page(119, ActivityExOpTagTaskSubFrame::m_pThis);

constexpr int Days = 7;

// A layout may have more places than there are boxes.
static void forEachBox(D_Paths& page, const std::function<void(D_Canvas& cell, int n)>& fill) {
    for (int n = 1;; ++n) {
        auto* cell = dynamic_cast<D_Canvas*>(page.GetControl(FormatText("CanvasMain.CanvasProgress.CanvasBox%d", {n})));
        if (!cell) return;
        fill(*cell, n);
    }
}

void ActivityExOpTagTaskSubFrame::_initUI() {
    m_days.OnClick(this, &ActivityExOpTagTaskSubFrame::_selectDay);
    m_days.Bind(this, "CanvasMain.ListBox", &ActivityExOpTagTaskSubFrame::_fillDay);
    forEachBox(*this, [this](D_Canvas& cell, int n) { cell.Click("Image", [this, n] { _clickBox(n - 1); }); });
}

// ---- the player's progress

int ActivityExOpTagTaskSubFrame::_done() const {
    // Only open days count, and an entry with id 0 is skipped even if it is marked as done.
    int done = 0;
    for (int day = 0; day < _days(); ++day)
        for (const OP_Task& task : m_week.tasks[size_t(day)]) done += task.id && task.isDone == 1;
    return done;
}

// True if the next box can be opened.
bool ActivityExOpTagTaskSubFrame::_canOpenBox() const {
    // The first goal above m_week.opened decides, so the boxes must be in rising order of goals.
    // With goals 3, 6 and 9, opened 3 and 5 tasks done, 6 is tested and the answer is false; once
    // the last goal is opened, none is left and it is false too.
    for (int box = 0; box < _boxes(); ++box)
        if (const int goal = m_week.boxes[size_t(box)].goal; goal > m_week.opened) return _done() >= goal;
    return false;
}

bool ActivityExOpTagTaskSubFrame::_hasNews() const {
    for (int day = 0; day < _days(); ++day)
        if (std::ranges::any_of(m_week.tasks[size_t(day)], &OP_Task::IsClaimable)) return true;
    return _canOpenBox();
}

// ---- the page

void ActivityExOpTagTaskSubFrame::_draw() {
    ActivityExOpTagBaseSubFrame::_draw();
    _tint(*this, {"CanvasMain.CanvasTasks.Image", "CanvasMain.CanvasTasks.ImageBg"}, _theme().Pic1);
    _tint(*this, {"CanvasMain.CanvasProgress.Image"}, _theme().Pic3);
    // std::clamp needs an upper bound not below the lower one, and with no open day _days() - 1
    // would be -1. Day 5 with 3 days open becomes 2.
    m_day = std::clamp(m_day, 0, std::max(_days() - 1, 0));
    if (m_days.GetItems().empty() || m_days.GetHighlighted() >= _days()) {  // the week may have begun anew
        std::vector<int> days(Days);
        std::iota(days.begin(), days.end(), 0);
        if (_days()) PlayClickSound();  // as if the day had been tapped
        m_days.BindAndSelect(std::move(days), _days() ? m_day : -1);
    } else {
        m_days.RefreshByBindedDatas(true, 1, true);
    }
    _drawTasks();
    _drawBoxes();
}

void ActivityExOpTagTaskSubFrame::_fillDay(D_Canvas& cell, int day) {
    constexpr int Day = 1993;
    const auto& tasks = m_week.tasks[size_t(day)];
    const bool isOpen = day < _days();
    const bool isOver =
        isOpen && std::ranges::all_of(tasks, [](const OP_Task& task) { return task.isDone && task.isTaken; });
    for (const char* label : {"Label", "CanvasSelected.Label"})
        if (cell.GetControl(label)) {
            cell.TextId(label, Day, day + 1);
            cell.Visible(label, !isOver);  // the tick takes its place
        }
    const std::string ground = FormatText("ui/res/ActivityNew/tipbk2_%d.png", {int(_theme().Tab2)});
    if (cell.GetControl("Image") && engine::Files::instance()->exists(ground)) cell.Image("Image", ground);
    cell.Visible({{"ImageOK", isOver}, {"ImageLock", !isOpen}});
    _refreshRedTip(&cell, isOpen && std::ranges::any_of(tasks, &OP_Task::IsClaimable));
}

bool ActivityExOpTagTaskSubFrame::_selectDay(int day) {
    if (Refuse(day >= _days(), Phrase::NotOpenNow)) return false;
    m_day = day;
    _drawTasks();
    return true;
}

void ActivityExOpTagTaskSubFrame::_drawTasks() {
    ForEach("CanvasMain.CanvasTasks.CanvasTask%d", 1, 2, [this](D_Canvas& cell, int n) {
        const OP_Task task = m_week.tasks[size_t(m_day)][size_t(n - 1)];
        const T_ActivetyExOpTagTask* info = StaticDB::GetActivityExOpTagTaskById(task.id);
        // With no open day m_day is still 0, so the day is tested again here. A task without a
        // table row hides its cell, and info may be read only after the return below.
        cell.setVisible(m_day < _days() && info);
        if (!cell.isVisible()) return;
        const bool isOver = task.isDone && task.isTaken;
        _tint(cell, {"Label", "LabelRes"}, _theme().T1);
        cell.TextId("Label", info->TextID, info->Condition_Num);
        if (cell.GetControl("Rewards")) cell.Rewards("Rewards", {info->reward});
        if (cell.GetControl("LabelRes")) cell.Text("LabelRes", "%d", info->reward.amount);
        cell.Visible({{"ImageOK", isOver}, {"CanvasButtons", !isOver}});
        auto& buttons = *cell.Get<D_Canvas>("CanvasButtons");
        buttons.Text("LabelNum", "(%d/%d)", int(task.progress), info->Condition_Num);
        buttons.Visible({{"ButtonGo", !task.isDone && !task.isTaken}, {"ButtonGet", task.IsClaimable()}});
        buttons.TextId("ButtonGo.Label", Phrase::Go);
        buttons.TextId("ButtonGet.Label", Phrase::ClaimNow);
        buttons.Enable("ButtonGo", info->GO);
        buttons.Click("ButtonGo", [place = info->GO] { GoToEventTask(place); });
        buttons.Click("ButtonGet", [this, id = int(task.id)] {
            // The answer is matched by task id, and another day may be selected by then, so the
            // day is remembered here. The request counts days from 1: m_day 2 is sent as 3.
            m_claimed[id] = m_day;
            RequestOpTagTask(m_activity, id, m_day + 1);
        });
    });
}

void ActivityExOpTagTaskSubFrame::_drawBoxes() {
    const int last = _boxes() ? m_week.boxes[size_t(_boxes() - 1)].goal : 0, done = _done();
    auto* bar = Get<D_ProgressEx>("CanvasMain.CanvasProgress.Progress");
    bar->SetMaximum(std::max(last, 1));
    bar->SetContentValue(std::min(done, last));
    forEachBox(*this, [&](D_Canvas& cell, int n) {
        constexpr int Ready = 310;
        cell.setVisible(n <= _boxes() && last);
        // Stopped before the cell may be left hidden, and so that a redraw does not start a second
        // effect over the first.
        _stopUIEffect(&cell);
        if (!cell.isVisible()) return;
        const int goal = m_week.boxes[size_t(n - 1)].goal;
        const bool isOpened = m_week.opened >= goal;
        // Centres the cell on its goal's share of the bar: with a bar 400 wide, a cell 60 wide and
        // goal 5 of 20, it is 100 - 30 = 70 from the bar's x. The test of last above keeps this
        // from dividing by 0.
        cell.setPositionX(bar->getPositionX() + float(bar->_width() * goal / last - cell._width() / 2));
        if (n < 5) _tint(cell, {"Label"}, _theme().T1);  // the great box has its layout's colour
        cell.Text("Label", "%d", goal);
        cell.Image("Image", isOpened ? "ui/res/Truntable/item5000_1.png" : "icon/bag/item5000.png");
        const bool isReady = !isOpened && done >= goal;
        ShakeChest(*cell.Get("Image"), isReady);
        if (isReady) _playUIEffect(Ready, &cell);
    });
}

void ActivityExOpTagTaskSubFrame::_clickBox(int box) {
    if (box >= _boxes()) return;
    // A tap on any box asks for the next one that can be opened, not for the box tapped, so no box
    // number is sent. Otherwise the tapped box's contents are shown.
    if (_canOpenBox() && HasMailRoom()) return RequestOpTagTask(m_activity, 0, 0);
    const OP_TaskBox& shown = m_week.boxes[size_t(box)];
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(FirstRewards(shown.rewards, shown.rewardCount), ItemInfoPop_Contents, 0);
}

// ---- asks the server again when the next day begins, and when the player comes back from a task

void ActivityExOpTagTaskSubFrame::Update(float) {
    // The countdown is looked up under the negated activity number. Clearing m_isCounting before
    // the request makes it one request per countdown, not one per update; new data with seconds
    // left sets it again.
    if (!m_isCounting || ActivityExNewFrame::m_pThis->GetAcTime(-m_activity)) return;
    m_isCounting = false;
    RequestAcTag(m_type, m_activity, 0);
}

bool ActivityExOpTagTaskSubFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool goesOn = ActivityExOpTagBaseSubFrame::RiseToTop(above, popped);
    if (IsShow()) RequestAcTag(m_type, m_activity, 0);
    return goesOn;
}

// ---- answers

void ActivityExOpTagTaskSubFrame::Server_RespOpTagTaskData(const MSG_RESP_OP_TAG_TASK_DATA* message) {
    m_week = *message;
    m_isCounting = m_week.seconds;
    NC::Notify(EventNextTold, message->activity, message->seconds);
    // m_week must be stored first, since _hasNews reads it. The value told is inverted: 0 means
    // there is news.
    NC::Notify(EventNewsTold, message->activity, u8(!_hasNews()));
}

void ActivityExOpTagTaskSubFrame::Server_RespOpTagTaskUpdate(const MSG_RESP_OP_TAG_TASK_UPDATE* message) {
    if (message->kind == TaskClaim_Box) {
        m_week.opened = message->opened;
        ShowMsg(Phrase::YoursNow);
    }
    // Only the day remembered at the claim is searched; without a remembered claim no task is
    // changed.
    const auto claimed = m_claimed.find(message->task);
    if (message->kind == TaskClaim_Task && claimed != m_claimed.end())
        for (OP_Task& task : m_week.tasks[size_t(claimed->second)]) {
            if (task.id != message->task) continue;
            task.isTaken = 1;
            ShowMsg(Phrase::AlreadyCollected);
            break;
        }
    // Worked out after the changes above, so a task just marked as taken is judged by its new
    // state.
    NC::Notify(EventNewsTold, message->activity, u8(!_hasNews()));
    Refresh(true);
}
