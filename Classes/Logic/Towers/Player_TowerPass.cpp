/*
 * Keeps the pass of the present season and derives the player's level from its points. The points
 * in the info are the source and the progress is computed from them, so each change of points has
 * to run through SetGCSBPLv. The season chooses the table of levels, which is why a new info must
 * be stored before the progress is computed. Answers to claims and purchases update the same
 * state, then refresh the open window or notify those who count claimable rewards.
 */
#include "Classes/Logic/Towers/Player_TowerPass.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_TDHero.h"
#include "Classes/Logic/BattlePass/PassLevels.h"
#include "Classes/Logic/BattlePass/PassRewards.h"
#include "Classes/Logic/BattlePass/PassTasks.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPBuyFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPFrame.h"
#include "Classes/UI/Towers/TowerDefenseBPGetFrame.h"

// Both times are points in server time, not durations. The progress is derived from the points in
// the info and must be recomputed when these change.
static struct {
    MSG_RESP_GCS_BP_INFO info{};
    i64 end = 0, nextQuestion = 0;
    Player_BattlePass::Progress progress{-1};  // -1: the server hasn't told the progress yet
} s_pass;

static const AtLogin s_clear([] { s_pass = {}; });

const MSG_RESP_GCS_BP_INFO& Player_TowerPass::GetInfo() { return s_pass.info; }
i64 Player_TowerPass::GetEnd() { return s_pass.end; }
const Player_BattlePass::Progress& Player_TowerPass::GetProgress() { return s_pass.progress; }
int Player_TowerPass::GetPrice() {
    // Decided anew at each call, so the price changes as soon as the privilege runs out.
    return my<Player_TowerDefence>()->IsTDPrivilegeBuyed() ? s_pass.info.reducedPrice : s_pass.info.price;
}
const std::vector<T_EndlessBp>& Player_TowerPass::GetLevels() {
    // Two tables alternate: season 5 is odd and takes table 1, season 6 takes table 2.
    return StaticDB::GetEndlessBpReward(2 - (s_pass.info.season & 1));
}

int Player_TowerPass::GetCreditTo(int level) {
    // An unknown level of -1 counts as 0, because the level is used as an index below.
    const int now = std::max(s_pass.progress.level, 0);
    // Points already collected towards the next level are deducted. At level 2 with 30 points and
    // steps of 100, level 4 needs -30 + 100 + 100 = 170. Levels beyond the table add nothing.
    int points = -s_pass.progress.exp;
    for (int i = now; i < std::min<int>(level, int(GetLevels().size())); ++i) points += GetLevels()[size_t(i)].Stamp;
    return Prices::OfTowerPass(points, StaticDB::GetEndlessPass().Price);
}

// Not too often: of a silent connection only a limited number of requests is kept, and between two seasons there is no
// news.
void Player_TowerPass::AskForNextSeason() {
    constexpr int Patience = 10;
    if (TimeLeft(s_pass.end) || TimeLeft(s_pass.nextQuestion)) return;
    // Set before the request, so further calls return early for the next 10 seconds even if no
    // answer comes.
    s_pass.nextQuestion = ServerNow() + Patience;
    RequestGCSBPInfo();
}

// ---- levels

static Player_BattlePass::Progress progressAt(int points, const std::vector<T_EndlessBp>& levels) {
    constexpr int MostBeyond = 10'000;  // a limit, because these levels are counted one by one
    const auto [level, beyond, span] =
        ProgressOfPass(TotalsOfSteps(levels, &T_EndlessBp::Stamp), points, StaticDB::GetEndlessPass().LoopReward[1]);
    // With 50 levels in the table, the result is at most 10,050. GetGCSLoopReward walks through
    // these levels in a loop.
    return {std::min(level, int(levels.size()) + MostBeyond), beyond, span};
}

// Recomputes the progress from the stored points. Without a table of levels it leaves the old
// progress alone.
void Player_TowerPass::SetGCSBPLv() {
    constexpr int Raised = 182083;
    if (GetLevels().empty()) return;
    const int before = std::exchange(s_pass.progress, progressAt(s_pass.info.points, GetLevels())).level;
    const int level = s_pass.progress.level;
    // The old level must be known: after login or at a new season it is -1, and the first level
    // computed isn't announced as a rise.
    if (before >= 0 && level > before) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Raised), {level}));
    if (auto* screen = TowerDefenseBPFrame::m_pThis.Shown()) screen->Refresh();
}

// Takes the new total, not an addition.
void Player_TowerPass::SetGCSBPIntegral(int points) {
    s_pass.info.points = points;
    SetGCSBPLv();
    NC::Notify(JourneyTasksChanged);
}

// Counts both tracks, so a level open on both counts twice. With level 5, free level 3 and nothing
// on the free track at index 3, the first track gives 1; with the pass and paid level 2, the
// second adds 3, in all 4. Levels beyond the table always count on the free track.
int Player_TowerPass::GetGCSLoopReward() {
    const auto& levels = GetLevels();
    const int level = s_pass.progress.level;
    int count = 0;
    for (int i = s_pass.info.freeLevel; i < level; ++i)
        count += i >= int(levels.size()) || !levels[size_t(i)].RewardElementary.empty();
    return count + (s_pass.info.hasPass == 1 ? std::max(level - s_pass.info.paidLevel, 0) : 0);
}

// A hero whom the player already has becomes experience for the others.
static void convertHeroes(std::vector<TypeResInfoBig>& rewards) {
    // The list is emptied and refilled, while the loop runs over the old content. An owned hero
    // with a conversion value of 20 and amount 2 becomes 40 experience; one without a table entry
    // stays a hero.
    for (const TypeResInfoBig reward : std::exchange(rewards, {})) {
        const bool isKnown = reward.kind == GoodsKind::TowerHero && TowerDefenseBPFrame::m_pThis->CheckHero(reward.id);
        const T_TDHero* hero = isKnown ? StaticDB::GetTDHeroDatas(reward.id) : nullptr;
        PassRewards::Add(rewards,
                         hero ? TypeResInfoBig{GoodsKind::TowerExp, 0, hero->Convert * reward.amount} : reward);
    }
}

void Player_TowerPass::TakeLevels(const MSG_RESP_BATTLE_PASS_STAR_REWARD& m) {
    MSG_RESP_GCS_BP_INFO& info = s_pass.info;
    // The rewards lie between the old and the new claimed levels, so they must be collected before
    // the info is overwritten below. Without the pass, the second range ends at the new free level
    // instead of the paid one.
    PassRewards rewards = PassRewards::Of(StaticDB::GetEndlessPass(), GetLevels(), {info.freeLevel, m.freeLevel},
                                          {info.paidLevel, info.hasPass == 1 ? m.goldLevel : m.freeLevel});
    for (auto* list : {&rewards.normal, &rewards.senior}) convertHeroes(*list);
    info.freeLevel = m.freeLevel;
    info.paidLevel = m.goldLevel;
    TowerDefenseBPGetFrame::m_pThis->SetItems(rewards.normal, rewards.senior);
    if (auto* screen = TowerDefenseBPFrame::m_pThis.Shown()) screen->Refresh();
    NC::Notify(JourneyTasksChanged);
}

void Player_TowerPass::BuyLevels(const MSG_RESP_BATTLE_PASS_LEVEL_BUY& m) {
    s_pass.info.levelsLeft = m.levelsLeft;
    // The sum is made in 64 bits and then limited, so that a large purchase can't overflow the
    // points.
    SetGCSBPIntegral(Saturate(i64{s_pass.info.points} + m.exp));
}

void Player_TowerPass::SetHasPass() {
    s_pass.info.hasPass = 1;
    if (auto* offer = TowerDefenseBPBuyFrame::m_pThis.Shown()) offer->Close(false);
    if (auto* screen = TowerDefenseBPFrame::m_pThis.Shown()) screen->Refresh();
}

// ---- tasks

int Player_TowerPass::GetGCSDailyTaskRedNum() { return CountClaimable(s_pass.info.daily); }
int Player_TowerPass::GetGCSDailySeasoRedNum() { return CountClaimable(s_pass.info.seasonal); }

void Player_TowerPass::UpdatGCSBPTaskInfo(const MSG_RESP_UPDATEBATTLETASK* m) {
    constexpr u8 Daily = 4;
    // Once the season is over, late updates no longer change the tasks.
    if (s_pass.info.isOver == 1) return;
    for (const ExtBattleTask& task : m->tasks())
        UpdateTask(m->kind == Daily ? s_pass.info.daily : s_pass.info.seasonal, task);
    NC::Notify(JourneyTasksChanged);
}

void Player_TowerPass::TakeTask(int id) {
    // The id doesn't tell which list holds the task, so both are searched. Empty entries have id 0
    // and are never marked.
    for (auto* tasks : {&s_pass.info.daily, &s_pass.info.seasonal})
        for (BattlePassTask& task : *tasks)
            if (task.id && task.id == id) task.taken = 1;
    NC::Notify(JourneyTasksChanged);
}

void Player_TowerPass::Server_RespGCSBPInfo(const MSG_RESP_GCS_BP_INFO* m) {
    // Compared before the info is overwritten, since the old season is lost afterwards.
    const bool isNewSeason = m->season != s_pass.info.season;
    s_pass.info = *m;
    s_pass.end = ServerNow() + m->seconds;
    // Makes the level unknown, so that SetGCSBPLv doesn't compare levels of two different seasons.
    if (isNewSeason) s_pass.progress.level = -1;
    SetGCSBPLv();
    NC::Notify(JourneyTasksChanged);
}
