/*
 * Tracks the training queue of each barracks and the one soldier upgrade, while the counts, levels
 * and walking figures of finished soldiers live in the main player. Requests change nothing here;
 * the server's answers do, and then refresh the frames, steps and reminders that depend on them.
 * Between answers _soldierUpdate only runs the clocks down: it finishes no soldier and no upgrade
 * itself. During loading the answers store plain counts, and _load_Soldier creates the figures
 * from them afterwards.
 */
#include "Classes/Logic/City/Player_Soldier.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/City/Player_LostSoldiers.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "Classes/UI/Task/DraughtFrame.h"
#include "localdata/PushConfig.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

template Player_Soldier* my();

static struct {
    // No queue in the map is empty: a barracks that trains nothing has no key. _soldierUpdate
    // relies on this when it takes front().
    std::map<i32, std::vector<BuildSoldier>> queues;  // by barracks
    int upgrading = -1;                               // the kind whose level is being raised
    float upgradeTime = 0;                            // seconds
} s_training;

// Clears only the queues and the upgrade; the soldiers held by the main player stay.
void Player_Soldier::_resetSoldiers() { s_training = {}; }

// Null while there is no map or the player lacks this building, so a caller that gets a node also
// knows that the map exists.
static INode* nodeOf(int barracks) {
    NormalMap* map = GetSelfScene()->GetMapLayer();
    Building* building = GetMainPlayer()->GetBuilding(barracks);
    return map && building ? map->GetNodeByData(building) : nullptr;
}

static void playTraining(int barracks, bool trains) {
    if (INode* node = nodeOf(barracks)) node->Play(trains ? 1 : 0);
}

static void refreshBarracks() {
    if (auto* frame = BarracksFrame::m_pThis.Shown()) frame->Refresh(false);
}

// Call after a change of the soldiers at the barracks.
static void refreshStationed(int barracks) {
    if (auto* frame = BuildUpgradeFrame::m_pThis.existing()) frame->Reflash(barracks);
    if (Building* building = GetMainPlayer()->GetBuilding(barracks)) GetSelfScene()->UpdateBarrackSpace(building);
}

// ---- requests

void Player_Soldier::CreatSoldier(int barracks, int soldier, int count, int flag) {
    RequestCreateSoldier(barracks, soldier, count, flag);
}
void Player_Soldier::CancelSoldier(int barracks, int soldier) { RequestCancelSoldier(barracks, soldier); }
void Player_Soldier::UpgradeSoldier(int soldier) { RequestUpgradeSoldier(soldier); }
void Player_Soldier::SpeedUpgradeSoldier() { RequestSpeedUpgradeSoldier(); }

// The request is sent only if everything queued would fit beside the finished soldiers; the result
// tells the caller whether it went out.
bool Player_Soldier::SpeedSoldier(int barracks) {
    const bool fits = CheckSpeedSoldier(barracks);
    if (fits) RequestSpeedSoldier(barracks);
    return fits;
}

// ---- room in the barracks

int GetSoldierSpace(int soldier) {
    // An unknown kind takes no room. The checks for one more soldier therefore look the kind up
    // first, or it would pass as free.
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(soldier);
    return info ? info->Space : 0;
}

static int queuedSpace(int barracks) {
    int space = 0;
    if (const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(barracks))
        for (const BuildSoldier& entry : *queue) space += entry.count * GetSoldierSpace(entry.soldier);
    return space;
}

static int completedSpace(int barracks) {
    int space = 0;
    if (const auto* soldiers = my<Player_Soldier>()->GetCompleteSoldier(barracks))
        for (auto [soldier, count] : *soldiers) space += count * GetSoldierSpace(soldier);
    return space;
}

static bool fits(int barracks, int space) {
    const Building* building = GetMainPlayer()->GetBuilding(barracks);
    // Filling the barracks exactly is allowed. Without the building or its level data nothing
    // fits.
    return building && building->levelInfo && space <= building->levelInfo->Soldiers_Total_Number;
}

// Counts the finished soldiers and the whole queue: with room for 40 and 30 taken, two queued
// soldiers of 5 fit, while three make 45 and don't.
bool Player_Soldier::CheckSpeedSoldier(int barracks) {
    return fits(barracks, completedSpace(barracks) + queuedSpace(barracks));
}

// Room for one more finished soldier, whatever else is queued. _soldierUpdate uses this to decide
// whether training goes on.
bool Player_Soldier::CheckSoldierSpace(int barracks, int soldier) {
    return StaticDB::GetSoldierInfo(soldier) && fits(barracks, completedSpace(barracks) + GetSoldierSpace(soldier));
}

bool Player_Soldier::CheckCompletedSoldierNum(int barracks) { return fits(barracks, completedSpace(barracks)); }

// The queue is measured by itself against the same limit, without the finished soldiers. So a full
// barracks still accepts orders, but their training waits until there is room.
bool Player_Soldier::CheckCreateSoldierNum(int barracks, int soldier) {
    return StaticDB::GetSoldierInfo(soldier) && fits(barracks, queuedSpace(barracks) + GetSoldierSpace(soldier));
}

// The result points into the soldier's own table row, and the soldier must not be null.
const SoldierDepend* Player_Soldier::CheckSoldierDepend(const T_SoldierInfo* soldier) {
    for (const SoldierDepend& need : soldier->NeedLvl)
        if (!GetMainPlayer()->HasSoldierLevel(need.id, need.level)) return &need;
    return nullptr;
}

// Null if nothing is queued. The pointer leads to the live queue and ends with it, when the last
// entry is taken or the server sends an empty queue.
std::vector<BuildSoldier>* Player_Soldier::GetBuildSoldierList(int barracks) {
    return Find(s_training.queues, barracks);
}

const SoldierCounts* Player_Soldier::GetCompleteSoldier(int barracks) {
    const auto& all = GetMainPlayer()->GetCompleteSoldiers();
    return Find(all, barracks);
}

int Player_Soldier::GetUpgradeSoldierId() { return s_training.upgrading; }
float Player_Soldier::GetUpgradeSoldierTime() { return s_training.upgradeTime; }

// ---- the training queues

static int unitTime(int barracks, int soldier) {
    const Building* building = GetMainPlayer()->GetBuilding(barracks);
    const auto* level = StaticDB::GetSoldierLvlInfo(soldier, GetMainPlayer()->GetSoldierLevel(soldier));
    if (!building || !building->levelInfo || !level) return 0;
    return Rules::TrainingSeconds(level->BuildTime, building->levelInfo->Shorten_Time);
}

void Player_Soldier::_soldierUpdate(float seconds) {
    for (auto& [barracks, queue] : s_training.queues) {
        BuildSoldier& first = queue.front();
        // the server says when a soldier is finished
        const float others = static_cast<float>(first.unitTime * (first.count - 1));
        // Only the first entry runs, and it stands still while its next soldier has no room in the
        // barracks.
        if (CheckSoldierSpace(barracks, first.soldier)) first.time = std::max({first.time - seconds, others, 0.0f});
    }
    if (auto* frame = BarracksFrame::m_pThis.Shown()) frame->Update(seconds);
    // The kind stays set when the time is up; Server_RespUpgradeSoldierComplete clears it.
    if (s_training.upgrading >= 0 && s_training.upgradeTime > 0) s_training.upgradeTime -= seconds;
}

enum class Progress { Kept, Dropped };  // whether the first entry keeps its progress

static void takeFromQueue(int barracks, int soldier, Progress progress, int count) {
    const auto queue = s_training.queues.find(barracks);
    if (queue == s_training.queues.end()) return;
    const auto entry = std::ranges::find(queue->second, soldier, &BuildSoldier::soldier);
    if (entry == queue->second.end()) return;

    if (count < entry->count) {
        // Time already spent on the current soldier. For 3 soldiers of 60 seconds with 150 left,
        // it is 180 - 150 = 30; cancelling one with Kept leaves 120 - 30 = 90, with Dropped 120.
        const float elapsed = entry->unitTime * entry->count - entry->time;
        // Spent time outside one soldier's span can't be his progress, as may happen after
        // unitTime has changed, and then counts as none.
        const bool inOne = progress == Progress::Kept && elapsed >= 0 && elapsed < entry->unitTime;
        entry->count -= count;
        entry->time = entry->unitTime * entry->count - (inOne ? elapsed : 0);
        return;
    }
    // Reached when count covers the whole entry. If it was the first, the next entry begins to run
    // with the following update.
    queue->second.erase(entry);
    if (!queue->second.empty()) return;
    // The last entry takes the queue with it, which keeps empty queues out of the map, and the
    // barracks stops its training animation.
    s_training.queues.erase(queue);
    playTraining(barracks, false);
}

void Player_Soldier::RestNotifiBarracks(int barracks) {
    int seconds = 0;
    // Sums all entries, since the reminder is for the end of the whole queue. The fraction is
    // dropped after each one: 60.7 and 30.6 give 60, then 90.
    if (const auto* queue = GetBuildSoldierList(barracks))
        for (const BuildSoldier& entry : *queue) seconds = static_cast<int>(seconds + entry.time);
    RemindWhenOver(Notify_TroopsTrained, barracks, seconds, GetTextInfo(31647));
}

void Player_Soldier::_reflashSingleBuildTime(Building* barracks) {
    auto* queue = GetBuildSoldierList(barracks->id);
    if (!queue) return;
    for (BuildSoldier& entry : *queue) {
        entry.unitTime = unitTime(barracks->id, entry.soldier);
        // Caps the time at the new total: if 3 soldiers drop from 60 to 50 seconds each, 170 left
        // becomes 150, while 100 stays 100.
        entry.time = std::min(entry.time, static_cast<float>(entry.count * entry.unitTime));
    }
}

// Updates everything that depends on a queue.
static void queueChanged(int barracks) {
    // Call this after the queue has its new content, because the reminder is summed from it again.
    refreshBarracks();
    StepManager::m_pThis->checkStep(true);
    my<Player_Soldier>()->RestNotifiBarracks(barracks);
    my<Player_LostSoldiers>()->initCanBuildSoldierSize();
}

void Player_Soldier::_addToQueue(int barracks, int soldier, int count, int seconds) {
    // Leaves before try_emplace, so that a refused order can't create an empty queue.
    if (!StaticDB::GetSoldierInfo(soldier) || !count) return;
    auto [queue, isNew] = s_training.queues.try_emplace(barracks);
    if (isNew) playTraining(barracks, true);
    // Soldiers of a queued kind join its entry instead of going to the back. Here seconds covers
    // all the added soldiers, so it is simply added to the time left.
    const auto entry = std::ranges::find(queue->second, soldier, &BuildSoldier::soldier);
    if (entry != queue->second.end()) {
        entry->count += count;
        entry->time += seconds;
    } else {
        queue->second.push_back({u16(soldier), u16(count), static_cast<float>(seconds), unitTime(barracks, soldier)});
    }
}

void Player_Soldier::Server_RespCreateSoldier(MSG_RESP_CREATESOLDIER* message) {
    _addToQueue(message->barracks, message->soldier, message->count, message->seconds);
    queueChanged(message->barracks);
}

void Player_Soldier::Server_RespBuildSoldier(MSG_RESP_BUILDSOLDIERINFO* message) {
    std::vector<BuildSoldier> queue;
    for (const QueuedSoldier& entry : message->soldiers()) {
        // Entries without soldiers are left out; if none remain, the key goes too, as the map must
        // hold no empty queue.
        if (entry.count)
            queue.push_back({entry.soldier, entry.count, static_cast<float>(entry.seconds),
                             unitTime(message->barracks, entry.soldier)});
    }
    if (queue.empty())
        s_training.queues.erase(message->barracks);
    else
        s_training.queues[message->barracks] = std::move(queue);
    refreshBarracks();
    RestNotifiBarracks(message->barracks);
}

void Player_Soldier::Server_RespCancelSoldier(MSG_RESP_SOLDIER_OF_BARRACKS* message) {
    // The soldier in training keeps the time already spent; one fewer waits behind him.
    takeFromQueue(message->barracks, message->soldier, Progress::Kept, 1);
    queueChanged(message->barracks);
}

// ---- soldiers that are finished

static void playBirth(int soldier) {
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(soldier);
    // Births are heard only in the home city, and a sound of 0 means the kind has none.
    if (info && info->Birth_Sound && GameLogic::m_pThis->GetState() == State_HomeCity)
        AudioManager::m_pThis->PlayEffect(info->Birth_Sound, false);
}

constexpr size_t MostSoldiersShown = 300;  // at a barracks, however many the server tells

void Player_Soldier::_addSoldierNode(int barracks, int soldier, int count) {
    INode* home = nodeOf(barracks);
    NormalMap* map = GetSelfScene()->GetMapLayer();
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(soldier);
    // A node for the barracks also proves that map isn't null, as nodeOf needs it.
    if (!home || !info) return;
    // The limit is for all kinds at the barracks together. It bounds only the figures; the counts
    // in GetCompleteSoldiers go on beyond it.
    while (count-- > 0 && GetMainPlayer()->GetSoldiersList()[barracks].size() < MostSoldiersShown) {
        INode* node =
            NodeManager::GetInstance()->GetNode(NodeOfSoldier(soldier), GetMainPlayer()->GetSoldierLevel(soldier));
        if (!node) return;
        auto* walker = GameObjectManager::m_pThis->Create<Soldier>(soldier);
        // The figure's id is that of its barracks, so all figures of one barracks share it.
        walker->id = barracks;
        ActionPlayer::GetInstance()->Enter(map, node, walker, map->GetRandomPositionByNode(home), rand() % 8,
                                           info->Move_Type, info->Move_Speed);
        GetMainPlayer()->GetSoldiersList()[barracks].push_back(walker);
    }
}

void Player_Soldier::_completeSoldiers(int barracks, int soldier, int count) {
    GetMainPlayer()->GetCompleteSoldiers()[barracks][soldier] += count;
    _addSoldierNode(barracks, soldier, count);
    playBirth(soldier);
    // Progress is dropped because the server's word ends the current soldier even if the local
    // clock lags. With 3 of 60 seconds and 125 left, the other two start at 120; keeping the 55
    // spent would wrongly leave 65.
    takeFromQueue(barracks, soldier, Progress::Dropped, count);
}

void Player_Soldier::_removeSoldierNode(int barracks, int soldier, int count) {
    std::vector<Soldier*>& walkers = GetMainPlayer()->GetSoldiersList()[barracks];
    std::erase_if(walkers, [&](Soldier* walker) {
        // The count falls only for figures of this kind, as the first test cuts the second short.
        // It is captured by reference so that copies of the predicate share it. Having fewer
        // figures than count is fine.
        if (walker->baseId != soldier || count-- <= 0) return false;
        // The map finds the node by the figure, so the node must go before the figure is
        // destroyed.
        if (NormalMap* map = GetSelfScene()->GetMapLayer()) map->RemoveNodeByData(walker);
        GameObjectManager::m_pThis->DestoryObject(walker);
        return true;
    });
}

void Player_Soldier::Server_RespSoldierCompleted(MSG_RESP_SOLDIER_OF_BARRACKS* message) {
    _completeSoldiers(message->barracks, message->soldier, 1);
    refreshStationed(message->barracks);
    queueChanged(message->barracks);
}

void Player_Soldier::Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO* message) {
    const int barracks = message->barracks;
    for (const SoldierCount& entry : message->soldiers()) {
        // Newly finished soldiers are added to the count and leave the queue. Otherwise the
        // message states the full number, which replaces the old one, and no figures are created
        // here.
        if (message->justFinished == 1)
            _completeSoldiers(barracks, entry.soldier, entry.count);
        else
            GetMainPlayer()->GetCompleteSoldiers()[barracks][entry.soldier] = entry.count;
    }
    if (message->justFinished == 1) {
        refreshBarracks();
        StepManager::m_pThis->checkStep(true);
    } else if (message->last == 1 && GameLogic::m_pThis->GetState() <= State_Loading) {
        // The total over all barracks is the number of steps for _load_Soldier, so it is taken
        // only after the last message.
        int total = 0;
        for (const auto& [id, soldiers] : GetMainPlayer()->GetCompleteSoldiers())
            for (auto [soldier, count] : soldiers) total += count;
        GameLogic::m_pThis->RegisterLoad(Load_Soldiers, {this, &Player_Soldier::_load_Soldier}, total);
    }
    if (Building* building = GetMainPlayer()->GetBuilding(barracks)) GetSelfScene()->UpdateBarrackSpace(building);
    RestNotifiBarracks(barracks);
    my<Player_LostSoldiers>()->initCanBuildSoldierSize();
}

// Creates the figures of one kind at one barracks per call; step is the number of soldiers already
// handled. With counts 5, 0 and 3 it goes from 0 to 5 to 8, and the next call returns true. The
// counts must not change between calls, or kinds would be skipped or repeated.
bool Player_Soldier::_load_Soldier(int& step) {
    int sum = 0;
    for (const auto& [barracks, soldiers] : GetMainPlayer()->GetCompleteSoldiers()) {
        for (auto [soldier, count] : soldiers) {
            sum += count;
            if (sum <= step) continue;
            _addSoldierNode(barracks, soldier, count);
            // Adds the full count even if the limit on figures showed fewer, because sum is built
            // from full counts.
            step += count;
            return false;
        }
    }
    // Server_RespBuildSoldier stores queues without animating their barracks, so that is made up
    // for here.
    for (const auto& [barracks, queue] : s_training.queues) playTraining(barracks, true);
    return true;
}

// Returns how many soldiers were dismissed.
static int dismiss(int barracks, int soldier, int count) {
    auto& soldiers = GetMainPlayer()->GetCompleteSoldiers();
    const auto home = soldiers.find(barracks);
    // Without a barracks entry this iterator belongs to no map; the next line tests home first and
    // so never compares it.
    const auto held = home == soldiers.end() ? SoldierCounts::iterator{} : home->second.find(soldier);
    if (home == soldiers.end() || held == home->second.end() || held->second < 1) return 0;
    const int gone = std::min(count, held->second);
    // A count that reaches 0 stays in the map; the sums and _load_Soldier pass over it.
    held->second -= gone;
    my<Player_Soldier>()->_removeSoldierNode(barracks, soldier, gone);
    refreshStationed(barracks);
    return gone;
}

void Player_Soldier::Server_RespDeleteSoldier(MSG_RESP_SOLDIER_OF_BARRACKS* message) {
    // If no such soldier was held, nothing changed and the player gets no message.
    if (!dismiss(message->barracks, message->soldier, 1)) return;
    ShowMsg(34626);
    StepManager::m_pThis->checkStep(true);
    my<Player_LostSoldiers>()->initCanBuildSoldierSize();
}

void Player_Soldier::DonateSoldierTask(MSG_RESP_DONATESOLDIERTASK* message) {
    for (const DonatedSoldier& entry : message->soldiers()) dismiss(entry.barracks, entry.soldier, entry.count);
    if (DraughtFrame* window = DraughtFrame::m_pThis.Shown()) window->RespDonated(message->count);
    StepManager::m_pThis->checkStep(true);
    NC::Notify(SoldiersChanged);
}

// ---- levels

static void startUpgrade(int soldier, int seconds) {
    s_training.upgrading = soldier;
    s_training.upgradeTime = static_cast<float>(seconds);
    // A kind of -1 clears the upgrade and sets no reminder, but doesn't remove an earlier one
    // either.
    if (soldier >= 0) RemindWhenOver(Notify_SoldierUpgraded, soldier, seconds, GetTextInfo(31650));
}

void Player_Soldier::Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL* message) {
    startUpgrade(message->upgrading, message->seconds);
    for (const SoldierLevel& entry : message->levels())
        GetMainPlayer()->SetSoldierLevel(entry.soldier, entry.level + 1);
    NC::Notify(SoldiersChanged);
}

static void upgradeChanged() {
    NC::Notify(SoldiersChanged);
    StepManager::m_pThis->checkStep(true);
    GetSelfScene()->UpdateTraining();
}

void Player_Soldier::Server_RespUpgradeSoldier(MSG_RESP_UPGRADESOLDIER* message) {
    startUpgrade(message->soldier, message->seconds);
    upgradeChanged();
}

void Player_Soldier::Server_RespUpgradeSoldierComplete(MSG_RESP_UPGRADESOLDIERCOMPLETE* message) {
    const int soldier = message->soldier;
    // The message names only the kind, so the new level is the stored one plus 1.
    const u8 level = GetMainPlayer()->GetSoldierLevel(soldier) + 1;
    GetMainPlayer()->SetSoldierLevel(soldier, level);
    // Level and upgrade are both settled before upgradeChanged, so those it notifies see the final
    // state.
    startUpgrade(-1, 0);
    GetSelfScene()->UpdateSoldierLevel(soldier, level);
    upgradeChanged();
    // Needed because startUpgrade(-1, 0) leaves the reminder in place, and it could still go off
    // after an upgrade that ended early.
    PlatformImpl::DeleteNotification(Notify_SoldierUpgraded, soldier);
    PushMessage(Push_SoldierUpgraded, 39033, false);
}
