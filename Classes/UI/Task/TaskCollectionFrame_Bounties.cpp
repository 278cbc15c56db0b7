// The server's messages about the board of bounties.
#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Task/DraughtFrame.h"
#include "Classes/UI/Task/RewardAlertFrame.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/Track.h"

// Takes in the server's messages about bounties, keeps m_board in step with them, and has the page
// and the bulletin board in the city redrawn. SetExtBattletaskInfo replaces the whole board, while
// UpdateBattleTaskInfo changes one entry, or several after a claim of everything. The remaining
// seconds lie in Player_Timers and not in m_board; this function returns a reference, so a message
// can set them and Update can read them. GetNeedNum works out amounts from the power and the time
// base that the messages left behind.
static float& countDown() { return my<Player_Timers>()->GetTimers().taskCollection; }

static const AtLogin s_forget([] {
    // There may be no screen at login, and then there is no board to forget.
    if (auto* tasks = TaskCollectionFrame::m_pThis.existing()) tasks->ForgetBoard();
});

void TaskCollectionFrame::SetExtBattletaskInfo(const MSG_RESP_EXTBATTLETASKINFO* message) {
    // A new stamp makes the former state unknown, so the steps below for leaving Bounty_Closed
    // don't run for it.
    if (std::exchange(m_board.stamp, message->stamp) != message->stamp) m_board.state = Bounty_Unknown;
    m_board.tasks.clear();
    m_board.chests = {};
    // Chests come in the same list as bounties and are told apart by id. Only the chosen side is
    // evaluated, so a chest adds no entry to the tasks.
    for (const ExtBattleTask& task : message->tasks())
        (StaticDB::IsExtPowerCompleteTask(task.id) ? m_board.chests : m_board.tasks[task.id]) = task;
    // The player's choice survives a new board that still has the bounty; otherwise 0 lets
    // RefreshRewardTask choose again.
    if (!m_board.tasks.contains(m_board.selected)) m_board.selected = 0;
    countDown() = float(message->seconds);
    // Only an open board brings a power; in other states the last one stays in use for the
    // formulas.
    if (message->state == Bounty_Open) m_board.power = message->power;
    m_board.finishedNow = Player_BattlePass::m_pThis->HasBattlePass() ? 0 : message->finishedNow;

    const u16 before = std::exchange(m_board.state, message->state);
    // A wait with no seconds left still shows the board, while one with 30 seconds shows the
    // countdown.
    m_board.isBoardShown = m_board.state == Bounty_Open || (m_board.state == Bounty_Waits && message->seconds < 1);
    if (before == Bounty_Unknown && m_board.state != Bounty_Closed) StepManager::m_pThis->FinishGuide(Guide_RewardTask);
    if (before == Bounty_Closed && m_board.state != Bounty_Closed) {
        if (message->count < 1) RequestGoSendGetTask(StaticDB::GetRewardTaskVersion());
        RefreshCollection(TaskPage_Bounties);
        StepManager::m_pThis->CheckGuideByFormShow(Guide_RewardTask);
    }
    // Must come after isBoardShown is set, because _rest decides by it which questions are
    // outdated.
    if (m_board.state == Bounty_Waits) _rest();
    // The state is tested first, so the mark stays set until an open board arrives.
    if (m_board.state == Bounty_Open && std::exchange(m_board.finishesNow, false)) RefreshCollection(TaskPage_Bounties);
    RefreshRewardTask();
    NoticeBrandEffect();
}

// Closes questions about the former board.
void TaskCollectionFrame::_rest() {
    CItemMgr* items = CItemMgr::m_pThis;
    m_board.selected = 0;
    items->SetItemUseLimit(ItemId_TaskCard, false);
    // With the board in view again, the question about refreshing it is outdated; during the
    // countdown, the one about donating is.
    const E_AlertType outdated = m_board.isBoardShown ? Alert_RefreshTasks : Alert_DonateForTask;
    if (AlertFrame::m_pThis->IsShown(outdated)) AlertFrame::m_pThis->Close(true);
    if (auto* donation = DraughtFrame::m_pThis.Shown(); donation && !m_board.isBoardShown) donation->Close(true);
    if (m_board.isBoardShown)
        for (u16 item : {ItemId_TaskCard, ItemId_TaskPotion}) items->CloseUseItemAlertFrame(item);
}

static void track(u16 claimed) { NC::Notify(Track::FbBounty, FormatText("fb_content_id:%d", {claimed})); }

void TaskCollectionFrame::UpdateBattleTaskInfo(const MSG_RESP_UPDATEBATTLETASK* message) {
    // Runs first because it stores the claimed entries. The first of them then no longer looks
    // newly claimed below, and RewardAlertFrame doesn't open on top of the joint window.
    if (m_board.claimsAll) _claimedAll(*message);
    const ExtBattleTask task = message->bounties()[0];
    if (!task.id) return;
    const bool isChest = StaticDB::IsExtPowerCompleteTask(task.id);
    // Stores the news and keeps the former entry for comparison.
    const ExtBattleTask before = std::exchange(isChest ? m_board.chests : m_board.tasks[task.id], task);
    // For a bounty, taken goes from 0 to 1; for chests it is a count, so going from 1 to 2 is a
    // claim as well. An entry that wasn't there before has id 0 and doesn't count.
    const bool isClaimed = before.id && before.taken < task.taken;
    if (isClaimed && !isChest) track(task.id);
    RefreshRewardTask();
    if (auto* donation = DraughtFrame::m_pThis.Shown()) donation->BountyChanged(task.id);
    if (isClaimed) RewardAlertFrame::m_pThis->goShow(task.id);
    NoticeBrandEffect();
}

// News about other bounties may come before the answer, so only the requested bounties count.
void TaskCollectionFrame::_claimedAll(const MSG_RESP_UPDATEBATTLETASK& message) {
    std::vector<u16> given;
    for (const ExtBattleTask& task : message.bounties()) {
        if (!task.taken || !m_board.tasks.contains(task.id) || !std::ranges::count(m_board.claimed, task.id)) continue;
        m_board.tasks[task.id] = task;
        given.push_back(task.id);
        track(task.id);
    }
    // The message held none of the requested bounties, so claimsAll stays set and the next message
    // is tested again.
    if (given.empty()) return;
    m_board.claimsAll = false;
    Close(false);
    RewardAllFrame::m_pThis->RefreshGetAllReward(given);
}

void TaskCollectionFrame::RemainTimeTaskAward(const MSG_RESP_REMAINTIMETASKAWARD* message) {
    // Used by GetNeedNum for amounts that depend on time.
    m_board.timeBase = message->seconds;
}

void TaskCollectionFrame::NoticeBrandEffect() {
    enum { Empty = 0, Board = 1, Ready = 2, Waits = 3 };
    // Until the server has told the state, the bulletin board in the city keeps its look.
    if (m_board.state == Bounty_Unknown) return;
    GetSelfScene()->SetBulletinBoardStatus(m_board.state == Bounty_Closed ? Empty
                                           : m_board.state == Bounty_Open ? (_hasBounty() ? Ready : Board)
                                           : countDown() > 0              ? Waits
                                                                          : Board);
}

void TaskCollectionFrame::Update() {
    const int seconds = int(countDown());
    // Updated even while the screen is hidden; only the labels and the closing need it shown.
    m_wait = m_board.state == Bounty_Waits ? seconds : 0;
    if (!IsShow()) return;
    const std::string time = FormateDateTime(seconds, false);
    if (m_board.state == Bounty_Open) Text("MainCanvas.BottomCanvas_0.TimeCanvas.TimeLabel", time);
    if (m_board.state == Bounty_Waits) Text("MainCanvas.RefreshTaskCanvas.TimeLabel", time);
    // An open board lasts until the countdown really reaches zero, but the wait ends at the last
    // whole second: with 0.5 left the board stays and the waiting page closes.
    if (m_board.state == Bounty_Open ? countDown() > 0 : seconds > 0) return;
    Close(false);
    if (m_board.state == Bounty_Open) AlertFrame::m_pThis->Show(Alert_UpdateTasks, {0});
}

// ---- amounts that grow with the player: "gs%0.5,1000,10" is half a thousandth of his battle power, plus 10

int TaskCollectionFrame::GetNeedNum(const std::string& formula, int cap, bool perTask, bool perTime) const {
    constexpr int None = -1, Minute = 60, FullTime = 960;
    const size_t rate = formula.find('%'), comma = formula.find(',');
    // The rate stands after the percent sign and the divisor after the first comma; without both
    // in this order the formula is refused.
    if (rate == formula.npos || comma == formula.npos || rate > comma) return None;
    const size_t second = formula.find(',', comma + 1);
    const int divisor = atoi(&formula[comma + 1]);
    // Also catches text that isn't a number, which atoi reads as 0, before it is divided by.
    if (divisor < 1) return None;
    // With "gs%0.5,1000,10", a power of 41000 and a higher cap, this gives 20.5; the addend makes
    // it 30.5, rounded up to 31. A cap of 21000 gives 10.5 and in the end 21. A negative cap
    // becomes a huge unsigned number and limits nothing.
    float amount = float(atof(&formula[rate + 1]) / divisor) * float(std::min(m_board.power, u32(cap)));
    if (perTask) amount *= float(m_board.tasks.size());
    // A time base of 57600 leaves the amount as it is, and 28800 halves it. The addend comes
    // later, so neither time nor the number of tasks scales it.
    if (perTime) amount = amount * float(m_board.timeBase) / Minute / FullTime;
    if (second != formula.npos) amount += float(atoi(&formula[second + 1]));
    return std::max(int(std::ceil(amount)), 1);
}

// Text without a percent sign is a plain number, so "500" is 500 for everybody.
int TaskCollectionFrame::GetAmount(const std::string& text, int cap) const {
    return text.find('%') == text.npos ? atoi(text.c_str()) : GetNeedNum(text, cap, false, false);
}

// When the bounty isn't on the board, task is left untouched.
bool TaskCollectionFrame::GetNormalRewardTask(u16 id, ExtBattleTask& task) const {
    const auto found = m_board.tasks.find(id);
    if (found == m_board.tasks.end()) return false;
    task = found->second;
    return true;
}

bool TaskCollectionFrame::CanUseRefreshCDCard() const { return m_board.state == Bounty_Waits && countDown() > 0; }
