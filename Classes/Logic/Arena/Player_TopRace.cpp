/*
 * Keeps the client's copy of the race for the top: the phase, the attempts, the tasks and the last
 * answer to a request for an opponent. Update counts two times down and asks the server for the
 * whole state again when one runs out; the answer then sets both countdowns anew. Smaller messages
 * change only the tasks or the attempts. A battle begins with DoRequestBattlePass, which leaves a
 * pending mark on the attack until Server_RespBattlePass takes it away.
 */
#include "Classes/Logic/Arena/Player_TopRace.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/TopRace/TopCompetFrame.h"
#include "Classes/UI/TopRace/TopTaskFrame.h"

constexpr int Ranking = 10;
constexpr float FadeOut = 0.3f;

// Assigning a fresh object resets every member at once, so a new member needs no line of its own
// here.
static const AtLogin s_clear([] { *Player_TopRace::m_pThis = {}; });
static const EachSecond s_update([](float seconds) { Player_TopRace::m_pThis->Update(seconds); });

void Player_TopRace::Server_RespBattlePassInfo(const MSG_RESP_BATTLE_PASS_INFO* message) {
    m_info = *message;
    m_phaseTime = float(message->phaseTime);
    // An open phase without time left gets a wait of 2, 3 or 4 seconds, while a closed one keeps
    // 0.
    if (!message->phaseTime && message->phase != TopRace_Closed)
        m_phaseTime = float(2 + rand() % 3);  // a random wait, so that not all players ask at once
    m_attemptTime = float(message->attemptTime);
    m_tasks.clear();
    for (const TopRaceTask task : message->tasks())
        if (task.id) m_tasks.push_back(task);
    // Sorting comes before the refreshes, so that the screens find the tasks already in order.
    SortTopTask();
    TopCompetFrame::m_pThis->Refresh();
    if (auto* tasks = TopTaskFrame::m_pThis.Shown()) tasks->Refresh();
}

void Player_TopRace::Update(float seconds) {
    if (CountDown(m_phaseTime, seconds)) {
        RequestBattlePassInfo();
        RequestPlayerRank(-1, Ranking, 0, 0);
    }
    if (CountDown(m_attemptTime, seconds)) RequestBattlePassInfo();
}

// ---- tasks

void Player_TopRace::SortTopTask() {
    // Tasks that are claimed but not done leave the list for good; a later update can't bring them
    // back, only a full answer can. The rest gets key 0 if claimable, 1 if unclaimed and 2 if
    // claimed, and the stable sort keeps the server's order within a key.
    std::erase_if(m_tasks, [](const TopRaceTask& task) { return task.claimed && !task.done; });
    std::ranges::stable_sort(m_tasks, {},
                             [](const TopRaceTask& task) { return task.IsClaimable() ? 0 : 1 + task.claimed; });
}

void Player_TopRace::Server_RespUpdateTopTask(const MSG_RESP_UPDATE_TOPRACETASK* message) {
    if (message->isReward == 1) {
        TopTaskFrame::m_pThis->PlayGetReward();
        ShowMsg(Phrase::EnjoyIt);
    }
    // An update replaces the whole task with the same id. Unknown ids are passed over, so the list
    // never grows here.
    for (const TopRaceTask update : message->tasks()) {
        const auto task = std::ranges::find_if(m_tasks, [&](const TopRaceTask& one) { return one.id == update.id; });
        if (task != m_tasks.end()) *task = update;
    }
    SortTopTask();
    TopCompetFrame::m_pThis->Refresh();
    NC::Notify(TopRaceTasksChanged, false);
}

// ---- attempts

int Player_TopRace::GetPriceOf(int count, int purchasesLeft) {
    // The price list holds one entry for each purchase, and the purchases left are counted from
    // its end. With prices 10, 20, 30, 40, 50 and 3 purchases left, two attempts start at index 2
    // and cost 30 + 40 = 70. A count beyond the end adds only the prices that remain, and a
    // negative count costs 0.
    const std::vector<i32>& prices = StaticDB::GetBattlePassSettings().BuyPrice;
    const size_t first = prices.size() - std::min(size_t(purchasesLeft), prices.size());
    int price = 0;
    for (size_t i = first; i < std::min(first + size_t(std::max(count, 0)), prices.size()); ++i) price += prices[i];
    return price;
}

void Player_TopRace::Server_RespTopRaceNumber(const MSG_RESP_TOP_RACE_NUMBER* message) {
    Refuse(message->notice == 2, Phrase::Exchanged);
    m_attemptTime = float(message->attemptTime);
    // Only these two numbers of the stored info change; the phase and the rest stay as the last
    // full answer gave them.
    m_info.attempts = message->attempts;
    m_info.purchases = message->purchases;
    TopCompetFrame::m_pThis->Refresh();
}

// ---- battles

void Player_TopRace::DoRequestBattlePass(bool revived, int next) {
    Player_Attack* attack = my<Player_Attack>();
    // Any attack mode already set makes the call do nothing, so a second tap sends no second
    // request.
    if (attack->GetAttackMode()) return;
    attack->_prepareAttack(GetChoosePlayer());
    g_BattleType = Battle_TopRace;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    RequestBattlePass(revived, next);
    attack->SetAttackMode(Pending_TopRace);
}

void Player_TopRace::Server_RespBattlePass(const MSG_RESP_BATTLEPASS_PLAYER* message) {
    constexpr int Fighting = 1511;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    // The answer is stored before its result is checked, so the getters also tell the wait that
    // comes with a refusal.
    m_battle = *message;
    if (message->result) {
        Refuse(message->result <= 3, Fighting);
        // A player who looks for another opponent has already left the last opponent's city.
        if (GameLogic::m_pThis->GetState() == State_TopRace) GameStateMgr::GoHome();
        // No battle follows, so the interlude that DoRequestBattlePass began must be ended here.
        return InterludeFrame::m_pThis->PlayEnd(FadeOut);
    }
    if (EmailFrame* mail = EmailFrame::m_pThis.Shown()) mail->Close(false);
    FaceOpponent();
    my<Player>()->_setCurReportId(message->report);
    my<Player>()->ClearLostSoldier();
}
