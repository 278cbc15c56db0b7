/*
 * Runs the player's side of the best-of-three arena: the season's data, three teams, the list of
 * opponents and the battles. All of it lives in one static record, which the requests prepare and
 * the server's answers fill. GoToBest3Racing starts the flow, and on a first visit the hub opens
 * only when Server_RespBest3Info arrives. Teams pass through MakeTeamsValid on every way in and
 * are saved on the device once they are known. Results other than 0 are turned into BEST3_ERROR
 * and dealt with in handleError.
 */
#include "Classes/Logic/Arena/Player_Best3.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/Logic/Arena/HeroTeams.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "battle/BattleMode.h"

template Player_Best3* my();

// Used within the client only. The same result means different things in different messages, such
// as 2 for a bad lineup or for no refreshes, so each handler translates its own.
enum BEST3_ERROR : int {
    Best3_Closed = 1,
    Best3_BadLineup,
    Best3_OpponentGone,
    Best3_NoRefreshes,
    Best3_NoSuchPage,
    Best3_NoBattles,
    Best3_LineupBusy
};

constexpr int MostHeroes = 5;

static struct {
    MSG_RESP_BEST3_INFO info{};
    Best3Teams teams{};
    bool hasTeams = false;  // true: the teams are known
    bool isSent = false;    // true: this device's teams were sent to a server that had none
    bool hasMoved = false;  // true: the rank may have changed since the server last told it
    bool isAsked = false;   // true: the open hub has asked for the rank
    float timeLeft = 0;
} s_best3;

// At login everything goes, the teams included. A new day clears only part of the info, and the
// teams stay.
static const AtLogin s_clear([] { s_best3 = {}; });
static const EachDay s_newDay([] { my<Player_Best3>()->ClearBest3Info(); });

const MSG_RESP_BEST3_INFO& Player_Best3::GetBest3Info() const { return s_best3.info; }
const Best3Teams& Player_Best3::GetBest3Lineup() const { return s_best3.teams; }

// A user of 0 marks the info as not loaded, so the next GoToBest3Racing asks for time, teams and
// info again.
void Player_Best3::ClearBest3Info() { s_best3.info.user = s_best3.info.battles = s_best3.info.refreshes = 0; }

// ---- the season's time

float Player_Best3::GetBest3RemainTime() const { return s_best3.timeLeft; }
void Player_Best3::RefreshTiem(float seconds) { s_best3.timeLeft = seconds; }
void Player_Best3::Server_RespBest3RemainTime(const MSG_RESP_BEST3_REMAIN_TIME* message) {
    s_best3.timeLeft = float(message->seconds);
}

// When a season ends, its data are dropped; the next season's are asked for again.
static const EachSecond s_update([](float seconds) {
    // True only in the step that reaches the end: with 0.5 left and a step of 1, the data go once.
    // From then on the time is 0 and the first test fails, so they aren't cleared every second.
    if (s_best3.timeLeft > 0 && s_best3.timeLeft <= seconds) my<Player_Best3>()->ClearBest3Info();
    s_best3.timeLeft = std::max(s_best3.timeLeft - seconds, 0.f);
    if (auto* hub = Best3RacingFrame::m_pThis.Shown()) hub->Update(seconds);
});

// ---- teams

static bool makeValid(Best3Teams& teams) { return MakeTeamsValid(teams, MostHeroes); }

static void readTeams() {
    s_best3.teams = ReadTeams(ULD_BEST3, MostHeroes);
    s_best3.hasTeams = true;
}

static void saveTeams() {
    // Before the teams are known the record holds empty ones, which must not replace those on the
    // device.
    if (s_best3.hasTeams) SaveTeams(ULD_BEST3, s_best3.teams);
}

bool Player_Best3::SetBest3Lineup(const Best3Teams* teams, bool saves) {
    s_best3.teams = *teams;
    s_best3.hasTeams = true;
    // A hero was taken out. The corrected teams stay in the record but aren't saved, and false
    // tells the caller that its teams weren't accepted as they were.
    if (makeValid(s_best3.teams)) return false;
    if (saves) saveTeams();
    return true;
}

void Player_Best3::MakeBest3LineupValid() {
    // Saves only if something was removed, so a call with valid teams writes nothing.
    if (s_best3.hasTeams && makeValid(s_best3.teams)) saveTeams();
}

int Player_Best3::GetBest3EmptyLineup() const {
    // Counts the teams without heroes. Unknown teams give -1, so a test for more than 0 doesn't
    // send the player to the team screen before they have arrived.
    return s_best3.hasTeams ? int(std::ranges::count(s_best3.teams, 0, &Best3Lineup::count)) : -1;
}

// ---- the way in

static void closeScreens() {
    if (auto* teams = Best3TeamFrame::m_pThis.Shown()) teams->Close(false);
    if (auto* hub = Best3RacingFrame::m_pThis.Shown()) hub->Close(false);
}

static void handleError(BEST3_ERROR error) {
    constexpr int OpponentGone = 34142, LineupBusy = 34784;
    MSG_RESP_BEST3_INFO& info = s_best3.info;
    const auto closeTeams = [] {
        if (auto* teams = Best3TeamFrame::m_pThis.Shown()) teams->Close(false);
    };
    switch (error) {
        case Best3_Closed:
            ShowMsg(Phrase::HasEnded);
            return closeScreens();
        case Best3_BadLineup:
            closeTeams();
            ShowMsg(Phrase::CantFight);
            // The teams are corrected in the record only, and the copy on the device stays.
            makeValid(s_best3.teams);
            return;
        case Best3_OpponentGone:
            ShowMsg(OpponentGone);
            closeTeams();
            return RequestBest3Info();
        case Best3_NoRefreshes:
            // Sets the used refreshes to the limit, so that ReqBest3Refresh turns the next try
            // away without asking the server. The battles below are handled the same way.
            info.refreshes = StaticDB::GetBest3Limits().refreshes;
            return ShowMsg(Phrase::ThatWasAll);
        case Best3_NoSuchPage:
            // The page asked for doesn't exist, so the ranking starts again from its first page.
            return RequestBest3Ranking(0);
        case Best3_NoBattles:
            info.battles = StaticDB::GetBest3Limits().battles;
            return ShowMsg(Phrase::ThatWasAll);
        case Best3_LineupBusy:
            ShowMsg(LineupBusy);
            return Best3TeamFrame::m_pThis->Refresh();
    }
}

// Opens the screen that sets up teams. The hub opens again afterwards if it was open before.
static void showTeams() { Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, Best3RacingFrame::m_pThis.Shown(), 0); }

bool Player_Best3::GoToBest3Racing() {
    // The answer to this call must open the hub. A flag left by AskForPlace would make
    // Server_RespBest3Info stop early if the hub is closed.
    s_best3.isAsked = false;
    if (!Player_Power::m_pThis->CheckFeatureOpen(Feature_BestOfThree)) {
        closeScreens();
        return false;
    }
    if (!GameFrame::m_pThis->GetFunctionByIndex(Function_BestOfThree)) RequestFunctionState();  // the hub needs to know
    // On a first visit nothing opens yet. The teams come from the device if it has any and from
    // the server otherwise, and the answer to the info request decides which screen is shown.
    if (!s_best3.info.user) {
        RequestBest3RemainTime();
        UserLocalData::s_pInstance->LoadUserLocalData(ULD_BEST3) ? readTeams() : RequestBest3GetLineup();
        RequestBest3Info();
    } else if (GetBest3EmptyLineup() > 0) {
        showTeams();
    } else if (s_best3.info.opponentCount < s_best3.info.opponents.size()) {
        // A list that doesn't fill the array is asked for again, and the answer opens the hub.
        RequestBest3Info();
    } else {
        Best3RacingFrame::m_pThis->Show();
    }
    return true;
}

static void sortOpponents() {
    MSG_RESP_BEST3_INFO& info = s_best3.info;
    // Cut to the array's size before it is used as the end of the range to sort. The highest score
    // comes first.
    info.opponentCount = std::min<u8>(info.opponentCount, u8(info.opponents.size()));
    std::sort(info.opponents.begin(), info.opponents.begin() + info.opponentCount,
              [](const Best3Opponent& a, const Best3Opponent& b) { return a.score > b.score; });
}

static void takeOpponents(u8 count, const Best3Opponents& opponents) {
    s_best3.info.opponentCount = count;
    s_best3.info.opponents = opponents;
    sortOpponents();
}

void Player_Best3::Server_RespBest3Info(const MSG_RESP_BEST3_INFO* message) {
    if (message->result == 1) return handleError(Best3_Closed);
    // The player has begun another battle since the request.
    if (BattleMode::IsBattle(GameLogic::m_pThis->GetState())) return;
    s_best3.info = *message;
    sortOpponents();
    // The record is updated even if the hub has closed. Only the opening of screens is left out,
    // and the flag is cleared in either case.
    if (std::exchange(s_best3.isAsked, false) && !Best3RacingFrame::m_pThis.Shown()) return;  // it has closed meanwhile
    const int empty = GetBest3EmptyLineup();
    // A rank means that the server already has teams for the player. Without one, the teams have
    // to be sent first.
    if (message->rank) {
        if (empty > 0) return showTeams();
        if (auto* teams = Best3TeamFrame::m_pThis.Shown()) teams->Close(true);
        return Best3RacingFrame::m_pThis->Show();
    }
    // The first answer without a rank sets isSent and goes on to send the teams. If the next one
    // still has no rank, the flag is already set, so the teams are emptied and the player sets
    // them up anew. Without the flag, sending and asking could go round forever.
    if (empty > 0 || std::exchange(s_best3.isSent, true)) {
        s_best3.teams = {};
        s_best3.hasTeams = true;
        s_best3.isSent = false;
        return showTeams();
    }
    // The teams go first, so that the info asked for right after them can already include the rank
    // they bring.
    RequestBest3SetLineup(&s_best3.teams);
    RequestBest3Info();
}

// ---- the player's teams at the server

static void takeTeams(const Best3Teams& teams) {
    s_best3.teams = teams;
    s_best3.hasTeams = true;
    // If a hero had to be taken out, the copy on the device isn't overwritten with the shortened
    // teams.
    if (!makeValid(s_best3.teams)) saveTeams();
    Best3TeamFrame::m_pThis->Refresh();
}

void Player_Best3::Server_RespBest3GetLineup(const MSG_RESP_BEST3_GET_LINEUP* message) { takeTeams(message->teams); }

void Player_Best3::Server_RespBest3SetLineup(const MSG_RESP_BEST3_SET_LINEUP* message) {
    if (!message->result) {
        // Cleared only when the teams were accepted. After a refusal it stays set, so an info
        // answer without a rank leads to the team screen and not to another try.
        s_best3.isSent = false;
        return takeTeams(message->teams);
    }
    handleError(message->result == 2 ? Best3_BadLineup : Best3_Closed);
}

// ---- opponents

bool Player_Best3::ReqBest3Refresh() {
    if (s_best3.info.refreshes >= StaticDB::GetBest3Limits().refreshes) {
        ShowMsg(Phrase::ThatWasAll);
        return false;
    }
    // Counted before the answer comes, so quick repeated taps can't pass the limit.
    // Server_RespBestSynNumber later sets the server's own count.
    ++s_best3.info.refreshes;
    RequestBest3Refresh();
    return true;
}

void Player_Best3::Server_RespBest3Refresh(const MSG_RESP_BEST3_REFRESH* message) {
    if (message->result) return handleError(message->result == 2 ? Best3_NoRefreshes : Best3_Closed);
    takeOpponents(message->opponentCount, message->opponents);
    Best3RacingFrame::m_pThis->RefreshOpponent();
}

void Player_Best3::Server_RespBest3OpponentLineup(const MSG_RESP_BEST3_OPPONENT_LINEUP* message) {
    if (message->result == 2) handleError(Best3_OpponentGone);
    if (message->result == 1) handleError(Best3_Closed);
    // Reached after an error as well, so the hub gets the message in every case.
    Best3RacingFrame::m_pThis->RefreshOpponentLineup(message);
}

void Player_Best3::AskForPlace() {
    // Asks once after a finished battle. Further calls do nothing until
    // Server_RespBest3BattleResult sets the flag again.
    if (!std::exchange(s_best3.hasMoved, false)) return;
    s_best3.isAsked = true;
    RequestBest3Info();
}

void Player_Best3::Server_RespBest3Ranking(const MSG_RESP_BEST3_RANKING* message) {
    if (message->result) return handleError(message->result == 2 ? Best3_NoSuchPage : Best3_Closed);
    Best3RacingFrame::m_pThis->AppendItem(message);
}

// ---- the battle

constexpr int Battle_BestOfThree = 11;
constexpr E_PendingBattle Pending_BestOfThree{8};
static const BattleAnswers s_best3Battle({Pending_BestOfThree}, {2816, 2827, 2836, 2840, 2846, 2850});

void Player_Best3::AttackBest3Player(i64 opponent, const int* places, int count) {
    auto* attack = my<Player_Attack>();
    // One attack is already waiting for its answer, and a second must not start.
    if (attack->GetAttackMode()) return;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = Battle_BestOfThree;
    // The player's heroes may have changed since the teams were set, so they are checked again
    // before they fight.
    makeValid(s_best3.teams);
    Best3Teams ordered{};
    for (int i = 0; i < std::min(count, int(ordered.size())); ++i)
        if (places[i] >= 0 && places[i] < int(ordered.size())) ordered[places[i]] = s_best3.teams[i];
    RequestBest3Battle(opponent, &ordered);
    attack->SetAttackMode(Pending_BestOfThree);
}

void Player_Best3::Server_RespBest3Battle(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP* message) {
    // Result 1 is the first entry, so 2 gives Best3_NoBattles. The order is that of the message
    // and differs from that of BEST3_ERROR.
    constexpr BEST3_ERROR Errors[] = {Best3_Closed, Best3_NoBattles, Best3_OpponentGone, Best3_BadLineup,
                                      Best3_LineupBusy};
    // Released before any result is looked at, or a refused battle would block every later attack.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (message->result > std::size(Errors)) return;
    if (message->result) return handleError(Errors[message->result - 1]);
    ++s_best3.info.battles;
    // The teams come back in the order in which they fight, and that becomes the player's own
    // order from now on.
    s_best3.teams = message->teams;
    makeValid(s_best3.teams);
    GetDungePlayer()->Server_RespBest3Battle(message);
}

void Player_Best3::Server_RespBest3BattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message) {
    Best3BattleFrame::m_pThis->ShowBattleRoundReport(message);
}

void Player_Best3::Server_RespBest3BattleResult(const MSG_RESP_BEST3_BATTLE_RESULT* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    s_best3.hasMoved = true;
    // The gain is added only if the battle screen reports true. The sum is made in 64 bits, so it
    // can't overflow before Saturate fits it to the field.
    if (Best3BattleFrame::m_pThis->ShowBattleReport(message))
        s_best3.info.score = Saturate(i64{s_best3.info.score} + message->score);
}

void Player_Best3::Server_RespBest3WinRefresh(const MSG_RESP_BEST3_WIN_REFRESH* message) {
    // This is the new total and not a gain, so it replaces the score.
    s_best3.info.score = message->score;
    takeOpponents(message->opponentCount, message->opponents);
}

void Player_Best3::Server_RespBestSynNumber(const MSG_RESP_BEST3_SYN_NUMBER* message) {
    s_best3.info.battles = message->battles;
    s_best3.info.refreshes = message->refreshes;
    Best3RacingFrame::m_pThis->UpdateAddTimeBtn();
}

// ---- the reward for the player's rank

void Player_Best3::Server_RespBest3Reward(const MSG_RESP_BEST3_REWARD* message) {
    constexpr int Got = 34503;
    s_best3.info.reward = 0;  // also if refused: it was paid before, and that answer was lost
    // A refusal shows no text, but the hub is told below in both cases so that it can drop the
    // reward.
    if (!message->result) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Got), {int(message->credit)}));
    Best3RacingFrame::m_pThis->NotifyGetReward();
}
