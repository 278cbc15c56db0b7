// The smithy's tasks: three heroes leave for each, and come back with its reward.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescTipFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Smithy/EquipTaskDispatchFrame.h"
#include "Classes/UI/Smithy/SmithyHeroes.h"
#include "uitoolkit/Lacking.h"

constexpr int MoreWithLevel = 160393, NoNewTasks = 160396;

// The level of the smithy that gives more tasks; 0: no level does.
static int nextRuleLevel() {
    // Rules must be in ascending order of level, as the first one above the smithy's level is
    // returned. With rules at 1, 5 and 10, level 5 gives 10 and level 10 gives 0; without a smithy
    // the level counts as 0.
    const Building* smithy = GetMainPlayer()->GetSmithyBuilding();
    for (const T_SmithyTaskRule& rule : StaticDB::GetSmithySettings().TaskNum)
        if (rule.level > (smithy ? smithy->level : 0)) return rule.level;
    return 0;
}

void EquipStorageFrame::_initTasks() {
    // _updateTask sets what changes with time, the countdown and the button, so that the tick of a
    // second needn't fill icons and rewards again as _fillTask does.
    m_taskList.OnUpdate(this, &EquipStorageFrame::_updateTask);
    m_taskList.Bind(this, "#ListBoxTasks", &EquipStorageFrame::_fillTask);
    Click("#ButtonRefresh", &EquipStorageFrame::_renew);
    Click("#ButtonSend", &EquipStorageFrame::_sendAll);
    Click("#CanvasTasks.Canvas.ButtonGet", [this] { _claim(_slotsIn(SmithyTask_Done)); });
    Click("#ButtonInfo", [] {
        constexpr int Rules = 160403;
        const int level = nextRuleLevel();
        if (!level) return AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rules);
        AlertSimpleDescTipFrame::m_pThis->Show(Phrase::Notice, Rules);
        AlertSimpleDescTipFrame::m_pThis->SetTipText(FormatText(GetTextInfo(MoreWithLevel), {level}));
    });
}

// ---- from the server

void EquipStorageFrame::_keep(const BlacksmithShopTaskInfo& info) {
    // A claimed task or one without data leaves the map, so Task::data is never null and the other
    // methods use it without a check. The server sends the seconds left; they become an end time,
    // so 300 seconds at time 1000 are kept as 1300 and need no further messages to count down.
    const T_SmithyTaskData* data = StaticDB::GetSmithyTaskData(info.task);
    if (info.state == SmithyTask_Claimed || !data)
        m_tasks.erase(info.slot);
    else
        m_tasks[info.slot] = {info, data, ServerNow() + info.seconds};
}

void EquipStorageFrame::Server_RespSmithyTaskInfo(MSG_RESP_BLACKSMITHSHOP_TASK_INFO* message) {
    // This message holds the full list, so slots it doesn't name must go; the update below changes
    // the named slots and leaves the others.
    m_tasks.clear();
    for (const BlacksmithShopTaskInfo& info : message->tasks()) _keep(info);
    my<Player_Timers>()->GetTimers().smithyTask = float(message->renewal);
    GetSelfScene()->UpDateSmithyTask();
    _listTasks(false);
}

void EquipStorageFrame::Server_RespUpdateSmithyTaskInfo(MSG_UPDATE_BLACKSMITHSHOP_TASK_INFO* message) {
    constexpr int Renewed = 1923, Sent = 36267;
    // A refused renewal frees the button too, because m_renews is cleared before the result is
    // looked at.
    if (message->kind == message->Renewed) m_renews = false;  // news of heroes who came home may arrive before that
    ToastFor(message->result, {{1, Phrase::TooLittleCredit}, {2, 160454}});
    if (message->result) return;
    std::vector<const T_SmithyTaskData*> claimed;
    for (const BlacksmithShopTaskInfo& info : message->tasks()) {
        // The old entry is read before _keep replaces or erases it: the slot may already carry
        // another task, and the reward belongs to the one that was done.
        const Task* before = Find(m_tasks, info.slot);
        if (before && before->info.state == SmithyTask_Done && info.state != SmithyTask_Done)
            claimed.push_back(before->data);
        _keep(info);
    }
    if (message->kind == message->Renewed) ShowMsg(Renewed);
    if (message->kind == message->Sent) {
        if (EquipTaskDispatchFrame* dispatch = EquipTaskDispatchFrame::m_pThis.Shown())
            FrameManager::m_pThis->PopFrame(dispatch, true, true);
        ShowMsg(Sent);
    }
    if (message->kind == message->Claimed) _showClaimed(claimed);
    GetSelfScene()->UpDateSmithyTask();
    _listTasks(true);
}

// Honour and hero clips of several tasks are added up; equipment is listed last, and later kinds of goods aren't.
void EquipStorageFrame::_showClaimed(const std::vector<const T_SmithyTaskData*>& tasks) {
    // Two tasks with 100 honour and one piece of equipment each give one entry of 200 honour and
    // two of equipment. The filter by kind relies on the order of GoodsKind.
    std::vector<TypeResInfoBig> sum;
    for (const T_SmithyTaskData* task : tasks)
        for (const TypeResInfoBig& reward : task->TaskReward) {
            const bool isSummed = reward.kind == GoodsKind::Honour || reward.kind == GoodsKind::HeroClips;
            isSummed ? AddReward(sum, reward) : sum.push_back(reward);
        }
    std::erase_if(sum, [](const TypeResInfoBig& reward) { return reward.kind > GoodsKind::Equipment; });
    std::ranges::stable_partition(sum,
                                  [](const TypeResInfoBig& reward) { return reward.kind != GoodsKind::Equipment; });
    if (sum.empty()) return;
    GainRewardPopFrame::m_pThis->Show(sum);
    ShowMsg(Phrase::AlreadyCollected);
}

// ---- the list

bool EquipStorageFrame::IsSmithyTaskDone() const { return !_slotsIn(SmithyTask_Done).empty(); }

std::vector<int> EquipStorageFrame::_slotsIn(E_SmithyTask state) const {
    std::vector<int> slots;
    for (const auto& [slot, task] : m_tasks)
        if (task.info.state == state) slots.push_back(slot);
    return slots;
}

std::set<u32> EquipStorageFrame::_busyHeroes() const {
    // Heroes of finished tasks don't count as busy. At most 7 entries are read, whatever heroCount
    // says.
    std::set<u32> busy;
    for (const auto& [slot, task] : m_tasks)
        if (task.info.state == SmithyTask_Running)
            busy.insert(task.info.heroes.begin(), task.info.heroes.begin() + std::min<int>(task.info.heroCount, 7));
    return busy;
}

void EquipStorageFrame::_listTasks(bool keepOffset) {
    constexpr int NoMoreToday = 160412;
    // This runs before the check of IsShow, as the dispatch window has to close for a changed task
    // even if the smithy itself isn't shown.
    if (EquipTaskDispatchFrame* dispatch = EquipTaskDispatchFrame::m_pThis.Shown()) {
        const Task* task = Find(m_tasks, dispatch->GetSlot());
        if (!task || task->data != dispatch->GetTask()) dispatch->Close(false);  // the place has another task now
    }
    if (!IsShow()) return;
    std::vector<u8> slots;
    for (const auto& [slot, task] : m_tasks) slots.push_back(slot);
    std::ranges::stable_sort(slots, {}, [this](u8 slot) {  // tasks to begin, running tasks, tasks to claim
        const Task& task = m_tasks.at(slot);
        // Negated values turn the order round: for two new tasks with 3 and 5 stars the keys are
        // -3 and -5, so 5 stars come first; with equal stars the higher task number leads.
        return std::tuple(task.info.state, -task.data->TaskStar, -int(task.info.task));
    });
    const int level = nextRuleLevel();
    Visible({{"#CanvasTasks.CanvasNone", slots.empty()}, {"#CanvasTasks.Canvas", !slots.empty()}});
    TextId("#CanvasTasks.CanvasNone.Label", level ? MoreWithLevel : NoMoreToday, level);
    if (D_Control* more = GetControl("#LabelMore")) {
        more->setVisible(level);
        TextId("#LabelMore", MoreWithLevel, level);
    }
    m_taskList.BindItemDatas(slots, keepOffset);
}

void EquipStorageFrame::_fillTask(D_Canvas& cell, u8 slot) {
    const Task* listed = Find(m_tasks, slot);
    if (!listed) return;  // while another screen covers the tasks, their list stays as it is
    const T_SmithyTaskData& task = *listed->data;
    cell.Image("ImageIcon", "ui/res/SmithyTask/%s.png", task.TaskIcon.data());
    cell.TextId("Label", task.TaskName);
    for (int n = 1; n <= 5; ++n)
        if (D_Control* star = cell.GetControl(FormatText("Star%d", {n}))) star->setVisible(n <= task.TaskStar);
    cell.Rewards("ItemNewCanvas%d", task.TaskReward);
    cell.Click("Button", [this, slot] { _clickTask(slot); });
}

void EquipStorageFrame::_updateTask(D_Canvas& cell, u8 slot) {
    constexpr int Send = 160392, OnTheirWay = 34391;
    const Task* task = Find(m_tasks, slot);
    if (!task) return;
    const u8 state = task->info.state;
    // A new task shows its full duration, a running one what is left. A finished one hides the
    // time, so its value doesn't matter.
    const i64 left = state == SmithyTask_New ? task->data->TaskTime : TimeLeft(task->end);
    cell.Visible("CanvasCD", state != SmithyTask_Done);
    cell.Text("CanvasCD.Label", FormatTimeWith2Unit(u32(left), false));
    cell.TextId("Button.Label", state == SmithyTask_New    ? Send
                                : state == SmithyTask_Done ? Phrase::ClaimNow
                                                           : OnTheirWay);
    cell.Enable("Button", state != SmithyTask_Running);
}

void EquipStorageFrame::_clickTask(u8 slot) {
    // The state is read at the tap, as the cell's handler knows just the slot and the task may
    // have finished since the cell was filled.
    const Task* task = Find(m_tasks, slot);
    if (!task) return;
    if (task->info.state == SmithyTask_Done) return _claim({slot});
    if (task->info.state == SmithyTask_New) EquipTaskDispatchFrame::m_pThis->Show(slot, *task->data, _busyHeroes());
}

// ---- all at once

static int piecesOf(const T_SmithyTaskData& task) {
    int pieces = 0;
    for (const TypeResInfoBig& reward : task.TaskReward)
        if (reward.kind == GoodsKind::Equipment) pieces += int(reward.amount);
    return pieces;
}

void EquipStorageFrame::_claim(const std::vector<int>& slots) {
    constexpr int FullOfHonour = 42089;
    constexpr int MostHonour = 50'000'000, Room = 2;
    Player* player = my<Player>();
    // Two free places are required even for tasks without equipment, and full honour refuses the
    // claim whatever the rewards are. The slots must be keys of m_tasks, or at() throws.
    int room = player->GetEquipmentRoom();
    if (Refuse(player->GetHonorPoint() >= MostHonour, FullOfHonour) || Refuse(slots.empty(), Phrase::NothingToClaim) ||
        Refuse(room < Room, Phrase::NoEquipRoom))
        return;
    std::vector<int> fitting;  // tasks for which heroes were found; the others wait
    // Takes the tasks whose equipment still fits. With room for 3 and tasks of 2, 2 and 1 pieces,
    // the first leaves 1, the second is passed over and the third fills it. Tasks passed over stay
    // in the list and can be claimed later.
    for (int slot : slots) {
        const int pieces = piecesOf(*m_tasks.at(u8(slot)).data);
        if (pieces > room) continue;
        room -= pieces;
        fitting.push_back(slot);
    }
    if (!Refuse(fitting.empty(), Phrase::NoEquipRoom)) RequestSmithyAllTaskRewards(fitting);
}

std::vector<BlacksmithshopTaskImplementInfo> EquipStorageFrame::_chooseForAll() const {
    // Lower slots choose first, and their heroes are taken out of free, so no hero is sent on two
    // tasks. A task that finds nobody is left out, and later ones still try with the same heroes.
    std::vector<u32> free = SmithyHeroes::GetFree(_busyHeroes());
    std::vector<BlacksmithshopTaskImplementInfo> orders;
    for (int slot : _slotsIn(SmithyTask_New)) {
        const std::vector<u32> chosen = SmithyHeroes::Choose(*m_tasks.at(u8(slot)).data, free);
        if (chosen.empty()) continue;
        BlacksmithshopTaskImplementInfo& order =
            orders.emplace_back(BlacksmithshopTaskImplementInfo{u8(slot), u8(chosen.size()), {}});
        std::ranges::copy(chosen, order.heroes.begin());
        std::erase_if(free, [&](u32 hero) { return std::ranges::count(chosen, hero); });
    }
    return orders;
}

void EquipStorageFrame::_sendAll() {
    constexpr int NobodyFits = 160398, Ask = 160395;
    // The choice is tried once before the question, so that the player isn't asked in vain; its
    // result is thrown away.
    if (Refuse(_slotsIn(SmithyTask_New).empty(), NoNewTasks) || Refuse(_chooseForAll().empty(), NobodyFits)) return;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Ask, [this] {
        const std::vector<BlacksmithshopTaskImplementInfo> orders = _chooseForAll();  // other tasks may have come
        if (!Refuse(orders.empty(), NobodyFits)) RequestSmithyTaskImplement(orders);
    });
}

// ---- other tasks

std::vector<const T_SmithyTaskData*> EquipStorageFrame::_offered() const {
    // The pointers lead to the static task data, so _renew can compare two of these lists to see
    // whether a slot got another task.
    std::vector<const T_SmithyTaskData*> tasks;
    for (int slot : _slotsIn(SmithyTask_New)) tasks.push_back(m_tasks.at(u8(slot)).data);
    return tasks;
}

void EquipStorageFrame::_showPrice() {
    ShowPrice(*this, "#LabelRefreshNum", StaticDB::GetSmithySettings().TaskRefresh, GetMainPlayer()->GetCredit(),
              {{255, 38, 38}, {245, 249, 255}});
}

void EquipStorageFrame::_renew() {
    constexpr int Ask = 160413, NothingToRenew = 160454, Good = 4;
    const auto offered = _offered();
    if (m_renews) return;
    if (GetMainPlayer()->GetCredit() < StaticDB::GetSmithySettings().TaskRefresh)
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    if (Refuse(offered.empty(), NothingToRenew)) return;
    const auto renew = [this, offered] {
        if (m_renews || offered != _offered()) return;  // at midnight other tasks came, while the player was asked
        // Set before the request, and cleared by the answer, a resumed session or a new opening;
        // until then further clicks do nothing.
        m_renews = true;
        RequuSmithyTaskRefresh();
    };
    // One task of 4 stars or more is enough for a question before the offer is lost; otherwise the
    // renewal is sent at once.
    const bool hasGood = std::ranges::any_of(offered, [](auto* task) { return task->TaskStar >= Good; });
    hasGood ? AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Ask, renew) : renew();
}
