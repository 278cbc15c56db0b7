/*
 * Holds the state of the season pass in one static record, which the server's replies change and
 * the getters read. The info message replaces the season's data and rebuilds the tasks; the other
 * replies patch single fields, and a bought track asks for the info again. Level and progress are
 * never sent but derived from the experience, so SetBPNowLv has to run after the experience or the
 * season changes. Update counts the season down and asks for the next one. Replies that belong to
 * the tower pass are handed on to Player_TowerPass.
 */
#include "Classes/Logic/BattlePass/Player_BattlePass.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/BattlePass/PassTasks.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/UI/BattlePass/BPBuyLvFrame.h"
#include "Classes/UI/BattlePass/BPGetRewardFrame.h"
#include "Classes/UI/BattlePass/BPInfoFrame2.h"
#include "Classes/UI/BattlePass/BPRewardFrame.h"
#include "Classes/UI/BattlePass/BPSubFrame.h"
#include "Classes/UI/BattlePass/BPTaskFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"

static const PlayerResources s_resources({{.type = 54,
                                           .reward = 16,
                                           .held = [] { return i64(Player_BattlePass::m_pThis->GetBPIntegral()); },
                                           .full = PlayerResource::Free,
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other},
                                          {.type = 187, .reward = 45, .held = [] {
                                               return i64(my<Player_Wealth>()->GetBPShopIntegral());
                                           }}});

using Tasks = std::vector<BattlePassTask>;

static struct {
    MSG_RESP_NEW_BATTLE_PASS_INFO info{};
    double seconds = 0;  // seconds left of the season; a float of weeks loses the time of a frame
    Player_BattlePass::Progress progress;
    // 0 means that no level is known yet, as after Clear, so the first info of a session raises no
    // banner.
    int celebrated = 0;  // the last level that the banner knows
    std::map<int, Tasks> tasks;
    std::vector<TypeResInfoBig> newRewards;  // rewards that haven't been shown yet
    bool isShopOpen = false;
    std::vector<BPShopItemInfo> goods;
} s_pass;

const MSG_RESP_NEW_BATTLE_PASS_INFO& Player_BattlePass::GetBPInfo() { return s_pass.info; }
int Player_BattlePass::GetBPState() { return s_pass.info.state; }
u32 Player_BattlePass::GetBPSeconds() { return u32(s_pass.seconds); }
bool Player_BattlePass::HasBattlePass() { return s_pass.info.hasGold == 1; }
bool Player_BattlePass::HasSuperBattlePass() { return s_pass.info.hasDiamond == 1; }
int Player_BattlePass::GetBPIntegral() { return s_pass.info.exp; }
const Player_BattlePass::Progress& Player_BattlePass::GetBPProgress() { return s_pass.progress; }
bool Player_BattlePass::IsBPShopOpen() { return s_pass.isShopOpen; }
std::vector<BPShopItemInfo>& Player_BattlePass::GetBPShopGoods() { return s_pass.goods; }
void Player_BattlePass::Clear() { s_pass = {}; }

void Player_BattlePass::SetBPIntegral(int exp) {
    // SetBPNowLv moves this mark up to the new level. Putting the old one back lets a later call
    // see the rise again: with 4 celebrated and 6 reached while the screen is closed, it returns
    // to 4.
    const int celebrated = s_pass.celebrated;
    s_pass.info.exp = exp;
    SetBPNowLv();
    if (!BPSubFrame::m_pThis.Shown()) s_pass.celebrated = celebrated;  // the banner waits until the pass opens
}

// ---- levels

const std::vector<T_BPLvInfo>& Player_BattlePass::GetVecDBLvInfo() {
    // Static, so the reference that is returned when there is no table stays valid after the call.
    static const std::vector<T_BPLvInfo> none;
    // Two tables take turns: season 7 reads table 1, season 8 reads table 2.
    const auto* levels = StaticDB::GetBPLvInfo(s_pass.info.season % 2 ? 1 : 2);
    return levels ? *levels : none;
}

const T_BPLvInfo* Player_BattlePass::GetBPLvInfo(int level) {
    return First(GetVecDBLvInfo(), &T_BPLvInfo::Level, level);
}

static Player_BattlePass::Progress progressAt(int exp, const std::vector<T_BPLvInfo>& levels) {
    const auto& settings = StaticDB::GetBPSettings();
    // Exp is a running total, hence TotalsOf and not TotalsOfSteps. With totals 0, 100, 250 and a
    // LoopExp of 100, 120 points are level 2 with 20 of 150, 350 are still level 3 with 100 of
    // 100, and 351 are level 4 with 1 of 100.
    const auto [level, points, span] = ProgressOfPass(TotalsOf(levels, &T_BPLvInfo::Exp), exp, settings.LoopExp, true);
    // Just the level is capped; points and span are passed on as computed.
    return {std::min(level, settings.LastLevel), points, span};
}

void Player_BattlePass::SetBPNowLv() {
    const auto& levels = GetVecDBLvInfo();
    // Without a table the former progress stays, and nobody is notified.
    if (levels.empty()) return;
    // The exchange stores the new progress and yields the old level in one step, so listeners to
    // the notice already read the new values.
    const int before = std::exchange(s_pass.progress, progressAt(s_pass.info.exp, levels)).level;
    if (before != s_pass.progress.level) NC::Notify(BattlePassChanged);
    const int celebrated = std::exchange(s_pass.celebrated, s_pass.progress.level);
    if (celebrated && celebrated < s_pass.progress.level) BPSubFrame::m_pThis->BPLvUpEffect();
    if (auto* offer = BPBuyLvFrame::m_pThis.Shown()) offer->Refresh();  // the offer's price depends on the level
}

int Player_BattlePass::GetUpLvExp(int level) {
    const int now = s_pass.progress.level, listed = int(GetVecDBLvInfo().size());
    if (now >= level) return 0;
    const auto expAt = [this](int level) {
        const T_BPLvInfo* info = GetBPLvInfo(level);
        return info ? info->Exp : 0;
    };
    // Within the table the need is the difference of two running totals, less what has been
    // gathered since the current level. With totals 0, 100, 250 for levels 1 to 3, a player at
    // level 2 with 20 points needs 250 - 100 - 20 = 130 for level 3. A level without a row counts
    // as 0.
    int exp = now < listed ? expAt(std::min(listed, level)) - expAt(now) - s_pass.progress.exp : 0;
    // Levels past the table cost LoopExp each: in the same example, with a LoopExp of 100, level 5
    // adds (5 - 3) * 100, which makes 330.
    if (listed < level) exp += (level - std::max(listed, now)) * StaticDB::GetBPSettings().LoopExp;
    return exp;
}

// ---- tasks

const Tasks* Player_BattlePass::GetBPExtTaskByIndex(int group) { return Find(s_pass.tasks, group); }

const T_BPTask* Player_BattlePass::GetBPTaskById(int group, int id) {
    // Each row is an order of search. Group 0 starts with category 0, group 5 with category 2 and
    // the stages with category 1; the other categories follow as a fallback, so the order decides
    // when an id occurs in more than one.
    constexpr std::array orders{std::array{0, 1, 2}, std::array{1, 0, 2}, std::array{2, 0, 1}};
    for (int category : orders[group == 0 ? 0 : group == 5 ? 2 : 1])
        if (const T_BPTask* task = StaticDB::GetBPTask(category, id)) return task;
    return nullptr;
}

bool Player_BattlePass::IsBPTasRedByType(int group) {
    const Tasks* tasks = GetBPExtTaskByIndex(group);
    return tasks && std::ranges::any_of(*tasks, &BattlePassTask::IsClaimable);
}

int Player_BattlePass::GetBPTaskCompleteNotGet() {
    int count = 0;
    for (const auto& [group, tasks] : s_pass.tasks)
        count += int(std::ranges::count_if(tasks, &BattlePassTask::IsClaimable));
    return count;
}

// Tasks with a reward to claim come first, then open ones, then claimed ones. Tasks that were claimed without being
// done aren't shown.
void Player_BattlePass::SortBPTask() {
    for (auto& [group, tasks] : s_pass.tasks) {
        std::erase_if(tasks, [](const BattlePassTask& task) { return !task.done && task.taken; });
        // The sort is stable, so tasks of equal rank keep the order in which the server sent them.
        std::ranges::stable_sort(tasks, {}, [](const BattlePassTask& task) {
            return task.taken ? 2 : task.done ? 0 : 1;
        });
    }
}

void Player_BattlePass::UpdateBPTask(int group, const ExtBattleTask& task) {
    // The list isn't sorted again here: a task that has just become claimable moves to the front
    // with the next SortBPTask.
    if (Tasks* kept = Find(s_pass.tasks, group)) UpdateTask(*kept, task);
}

// A story that was skipped hasn't claimed its task yet, and would come back at the next login.
void Player_BattlePass::EndGuide() {
    if (!s_pass.info.isGuideDone) RequestBPTask(0, StaticDB::GetBPTaskSettings().AppointTask, 0);
    // Set without waiting for the reply, so a second call sends no further request.
    s_pass.info.isGuideDone = 1;
    BPSubFrame::m_pThis->Refresh();
}

void Player_BattlePass::Server_RespBPTask(MSG_RESP_BATTLE_PASS_TASK_REWARD* message) {
    enum { Stages = 1, Last = 2 };
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    if (message->pass == 1) return my<Player_TowerPass>()->TakeTask(message->task);
    // Turns the message's group into the key of the task lists: stages use their own number, the
    // last group is 5, and anything else is 0.
    const int group = message->group == Stages ? message->stage : message->group == Last ? 5 : 0;
    const bool isFirst = !message->task || message->task == StaticDB::GetBPTaskSettings().AppointTask;
    if (!group && isFirst) s_pass.info.isGuideDone = 1;  // the guide asks for it without an id
    for (BattlePassTask& task : s_pass.tasks[group])
        if (task.id == message->task) task.taken = 1;
    // Has to follow the marking: it moves the claimed task to the end, or drops it if it was never
    // done.
    SortBPTask();
    BPTaskFrame::m_pThis->PlayGetReward();
    NC::Notify(BattlePassChanged);
}

// ---- the pass itself

void Player_BattlePass::Server_RespBatttlePassDB(MSG_RESP_NEW_BATTLE_PASS_INFO* message) {
    constexpr int TasksInGroup = 5;
    s_pass.info = *message;
    s_pass.seconds = message->seconds;
    if (!message->isGuideDone && Player_Power::m_pThis->IsFeatureOpen(Feature_TopRace)) {
        StepManager::m_pThis->ResetGuideSubStep(Guide_BattlePass);  // a former guide may have been broken off
        StepManager::m_pThis->PushGuideDelayCheck(Guide_BattlePass);
    }
    s_pass.tasks.clear();
    // A task's place in the message tells its group, so empty places have to be counted too:
    // places 0 to 4 are group 0, and place 7 is group 1.
    int place = 0;
    for (const BattlePassTask& task : message->tasks()) {
        if (task.id) s_pass.tasks[place / TasksInGroup].push_back(task);
        ++place;
    }
    // Needs the new info in place, since the season picks the table and the experience picks the
    // level.
    SetBPNowLv();
    SortBPTask();
    GetMainPlayer()->UpdatePlayerData(Update_Buildings);
    BPSubFrame::m_pThis->Refresh();
    BPInfoFrame2::m_pThis->Close(false);
    NC::Notify(BattlePassChanged);
}

void Player_BattlePass::Server_RespBPLevelBuy(MSG_RESP_BATTLE_PASS_LEVEL_BUY* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    if (message->pass == 1) return my<Player_TowerPass>()->BuyLevels(*message);
    s_pass.info.levelsLeft = message->levelsLeft;
    // The reply carries no experience that is used here; the level is worked out again from the
    // one already held.
    SetBPNowLv();
    BPSubFrame::m_pThis->Refresh();
}

// What the levels so far would have brought on the tracks that the player hasn't bought.
static std::vector<std::vector<TypeResInfoBig>> missedRewards(const std::vector<T_BPLvInfo>& levels) {
    std::vector<TypeResInfoBig> gold, diamond;
    // Row 0 belongs to level 1, so the reached level is also the number of rows to read. Levels
    // beyond the table add nothing.
    for (size_t i = 0; i < std::min<size_t>(levels.size(), s_pass.progress.level); ++i) {
        const auto& rewards = levels[i].rewards;
        // Place 0 is skipped, being the track that needs no purchase. Place 1 is gold, and all
        // later places are diamond.
        for (size_t place = 1; place < rewards.size(); ++place) (place == 1 ? gold : diamond).push_back(rewards[place]);
    }
    std::vector<std::vector<TypeResInfoBig>> missed;
    if (s_pass.info.hasGold != 1) missed.push_back(std::move(gold));
    if (s_pass.info.hasDiamond != 1) missed.push_back(std::move(diamond));
    return missed;
}

void Player_BattlePass::Server_RespBPStarReward(MSG_RESP_BATTLE_PASS_STAR_REWARD* message) {
    constexpr int Levels = 128037;
    if (Refuse(message->result == 1, Phrase::NothingToClaim) || message->result) return;
    if (message->isTowerDefence == 1) return my<Player_TowerPass>()->TakeLevels(*message);
    // Rewards pile up over several messages until one with hasLevels set to 1 ends the claim and
    // shows them together.
    for (const TypeResInfoBig& reward : message->rewards()) s_pass.newRewards.push_back(reward);
    if (message->isDaily == 1) {
        s_pass.info.isDailyTaken = message->isDailyTaken;
        ShowMsg(Phrase::RewardIsYours);
        BPRewardFrame::m_pThis->RefreshDayReward();
        // The day's reward has had its toast; left in the list, it would turn up in the window of
        // the next claim of levels.
        return s_pass.newRewards.clear();
    }
    ShowMsg(Levels);
    if (message->hasLevels != 1) return;
    s_pass.info.freeLevel = message->freeLevel;
    s_pass.info.goldLevel = message->goldLevel;
    s_pass.info.diamondLevel = message->diamondLevel;
    if (message->isDaily) return;
    // The exchange empties the list while handing it over, so the next claim starts afresh.
    BPGetRewardFrame::m_pThis->Show(std::exchange(s_pass.newRewards, {}), missedRewards(GetVecDBLvInfo()));
    BPSubFrame::m_pThis->Refresh();
    NC::Notify(BattlePassChanged);
}

// ---- tracks

constexpr int GoldBought = 127032, DiamondBought = 128048;

static void announceTrack() {
    // The caller has changed just the track's flag; the info that comes back renews the rest of
    // the state.
    RequsetNewBPInfo();
    NC::Notify(BuildingButtonsChanged, false);
}

void Player_BattlePass::Server_RespBPBuyVip(MSG_RESP_BATTLE_PASS_BUY_VIP* message) {
    s_pass.info.hasGold = message->has;
    // The answer of Refuse is ignored, because the text reports a purchase that went through and
    // nothing has to be broken off.
    Refuse(message->has == 1, GoldBought);
    announceTrack();
}

void Player_BattlePass::Server_RespBPBuySVip(MSG_RESP_BATTLE_PASS_BUY_SVIP* message) {
    s_pass.info.hasDiamond = message->has;
    Refuse(message->has == 1, DiamondBought);
    announceTrack();
}

void Player_BattlePass::Server_RespBPCrystalDiamondBuy(MSG_RESP_BATTLE_PASS_CRYSTALDIAMOND_BUY* message) {
    enum { Gold = 1, Diamond = 2 };
    constexpr int TooLittle = 26;
    if (message->result) {
        ShowMsg(message->result == 1 ? TooLittle : 0);
        return NC::Notify(BuildingButtonsChanged, false);
    }
    // The reply speaks of one track, so the other flag must keep its value.
    if (message->track == Gold) s_pass.info.hasGold = message->has;
    if (message->track == Diamond) s_pass.info.hasDiamond = message->has;
    ShowMsg(message->track == Gold ? GoldBought : message->track == Diamond ? DiamondBought : 0);
    announceTrack();
}

void Player_BattlePass::Server_RespBPShop(MSG_RESP_BP_SHOP_INFO* message) {
    s_pass.isShopOpen = message->isOpen;
    // The goods may come in several messages: the first one empties the list, and later ones
    // append. This stands before the check for a closed shop, so a closing message can empty the
    // list as well.
    if (message->isFirst == 1) s_pass.goods.clear();
    if (!message->isOpen) return;
    for (const BPShopItemInfo& goods : message->goods()) s_pass.goods.push_back(goods);
}

void Player_BattlePass::AddShopPurchase(u16 goods, int units) {
    // Goods that aren't listed change nothing here, but the notice is sent all the same.
    for (BPShopItemInfo& item : s_pass.goods)
        if (item.key == goods) item.bought = u16(item.bought + units);
    NC::Notify(PassGoodsBought, goods);
}

// After the season's end the server is asked until it tells the next season. Not too often: of a silent connection only
// a limited number of requests is kept, and without them it can't be resumed.
void Player_BattlePass::Update(float seconds) {
    constexpr float Patience = 10;
    // 0 means idle: nothing is asked before the first info, after Clear, or when the server
    // answers with no time left.
    if (s_pass.seconds <= 0) return;
    if (s_pass.seconds > seconds) return void(s_pass.seconds -= seconds);
    FrameManager::m_pThis->EndScreen(BPSubFrame::m_pThis.Shown());
    RequsetNewBPInfo();
    // The wait shares the season's countdown, so the request repeats every 10 seconds until an
    // info message overwrites it. GetBPSeconds counts these seconds too.
    s_pass.seconds = Patience;
}
