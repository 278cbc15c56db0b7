/*
 * Keeps the player's record of the territorial dispute and leads him in, through its battles and
 * out again. GoToPT asks the server and notes the screen it was called from;
 * Server_RespPTerritoryInfo stores the answer and opens the map if that screen is still on top. A
 * battle takes two requests, PTerritoryAttackPre to look at a cell and PTerritoryAttack to fight,
 * each with its own answer. All state lies in s_dispute, where _store has turned the server's
 * remaining seconds into points in time.
 */
#include "Classes/Logic/Dispute/Player_PT.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Dispute/PTDayCalFrame.h"
#include "Classes/UI/Dispute/PTDayCalTipFrame.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "Classes/UI/Dispute/PTSettingFrame.h"
#include "Classes/UI/Dispute/PTTaskFrame.h"

constexpr int Battle_Dispute = 34, Pending_Dispute = 34, Settling = 194704;

// The info is the server's message with its times made absolute. The map of heroes is built from
// it for quick lookup and may get more heroes through AddPTHero.
static struct {
    MSG_RESP_PTERRITORY_SEASON_INFO info{};
    i64 settlementEnd = 0;
    std::map<int, bool> heroes;      // true: the hero is alive
    BaseFrame* askedFrom = nullptr;  // only compared, because the screen may be gone
    int cell = 0;                    // the cell that the player looks at
} s_dispute;
static const AtLogin s_clear([] {
    constexpr u32 Match = 45;  // the ranking that is shown before the match ends
    s_dispute = {};
    // The old listener goes first, or a second login would have each ranking page handled twice.
    NC::RemoveListener(RankingArrived, &s_dispute);
    NC::AddListener(RankingArrived, &s_dispute, [](const MSG_RESP_RANKINFO& page) {
        if (page.type == Match) PTDayCalTipFrame::m_pThis->RespRankInfo(page);
    });
});

static GameLogic* game() { return GameLogic::m_pThis; }
static Player_Attack* attack() { return my<Player_Attack>(); }
static bool isInside() {
    // Relies on the order of E_Game_State: all states between these two count as being inside.
    return game()->GetState() >= State_TerritorialDispute && game()->GetState() <= State_TerritorialPreparation;
}

const MSG_RESP_PTERRITORY_SEASON_INFO& Player_PT::GetInfo() const { return s_dispute.info; }
i64 Player_PT::GetSettlementEnd() const { return s_dispute.settlementEnd; }

const PTErritoryPlayer* Player_PT::GetPTErritoryPlayer(i64 user) const {
    // The entry is copied here, so the pointer stays valid, but the next successful search
    // overwrites what it shows.
    static PTErritoryPlayer found;
    for (const PTErritoryPlayer player : s_dispute.info.players())
        if (player.user == user) return found = player, &found;
    return nullptr;
}

int Player_PT::GetProgress(int group) {
    const auto& info = s_dispute.info;
    // Groups other than 1 to 3 have no progress.
    return group == 1 ? info.taskProgress1 : group == 2 ? info.taskProgress2 : group == 3 ? i32(info.taskProgress3) : 0;
}

bool Player_PT::IsClaimed(int task) {
    for (const PTerritoryTask entry : s_dispute.info.tasks())
        if (entry.order == task) return entry.isClaimed == 1;
    return false;
}

bool Player_PT::IsPTHero(int hero) const { return s_dispute.heroes.contains(hero); }
bool Player_PT::IsPTHeroFallen(int hero) const {
    const auto found = s_dispute.heroes.find(hero);
    // A hero who isn't in the dispute hasn't fallen either.
    return found != s_dispute.heroes.end() && !found->second;
}
int Player_PT::CountStanding() const {
    int count = 0;
    // Counts by the server's last record, so heroes added since by AddPTHero aren't included.
    for (const PTHero hero : s_dispute.info.heroes()) count += hero.hasFallen != 1;
    return count;
}
// A hero who is known already keeps his state; a fallen one doesn't come back to life.
void Player_PT::AddPTHero(int hero) { s_dispute.heroes.try_emplace(hero, true); }
void Player_PT::SetPTDanScore(int score) { s_dispute.info.score = score; }
// 0 stays 0 and means no end; with the current time added, s_ask would take it for one that has
// passed.
void Player_PT::SetPTHeroGripEndTime(int seconds) { s_dispute.info.gripEnd = seconds ? u32(ServerNow() + seconds) : 0; }

// When the heroes' time in a land is over, the server is asked for a new record.
static const EachSecond s_ask([](float) {
    const auto& info = s_dispute.info;
    // This repeats each second until a new record moves the end or clears it.
    if (info.state && info.gripEnd && info.heroCount && info.gripEnd <= ServerNow()) RequestPTerritoryInfo();
});

// ---- coming and going

bool Player_PT::GoToPT() {
    if (attack()->GetAttackMode() || !my<Player_Wealth>()->CheckName() ||
        !Player_Power::m_pThis->CheckFeatureOpen(Feature_Dispute))
        return false;
    // Noted before the request, because the answer opens the map only for the screen found here.
    s_dispute.askedFrom = FrameManager::m_pThis->GetTopFrame();
    RequestPTerritoryInfo();
    return true;
}

void Player_PT::ExitPT() {
    // An answer that is still on its way then can't open the map again.
    s_dispute.askedFrom = nullptr;
    s_dispute.cell = 0;
    FrameManager::m_pThis->PopFrame(PTMainFrame::m_pThis, true, true);  // also ends its windows and battles
    game()->SetGameState(State_HomeCity);
}

// ---- battles

void Player_PT::PTerritoryAttackPre(int cell) {
    if (attack()->GetAttackMode() || s_dispute.info.state != PT_Running) return;
    // Remembered so that a late answer about a cell looked at earlier can be told apart and
    // dropped.
    s_dispute.cell = cell;
    RequestPTerritoryAttackPre(cell);
}

void Player_PT::PTerritoryAttack(MSG_REQUEST_PTERRITORY_ATTACK& request) {
    if (attack()->GetAttackMode() || Refuse(s_dispute.info.state != PT_Running, Phrase::HasEnded)) return;
    attack()->_prepareAttack(GetDungePlayer());
    RequestPTerritoryAttack(request);
    g_BattleType = Battle_Dispute;
    // Stays set until the server answers; meanwhile GoToPT, PTerritoryAttackPre and a second
    // attack return at once.
    attack()->SetAttackMode(Pending_Dispute);
}

void Player_PT::Server_RespPTerritoryAttackPre(const MSG_RESP_PTERRITORY_ATTACK_PRE* message) {
    constexpr int CantLook = 194730;
    // The match may have ended, or the player may have left the map, while the answer was on its
    // way.
    if (Refuse(PTDayCalTipFrame::m_pThis.Shown(), Phrase::HasEnded) || game()->GetState() != State_TerritorialDispute)
        return;
    if (!Refuse(message->result, CantLook) && message->cell == s_dispute.cell)
        GetDungePlayer()->Server_RespPTerritoryAttackPre(message);
}

void Player_PT::Server_RespPTerritoryAttack(const MSG_RESP_PTERRITORY_ATTACK* message) {
    enum { Protected = 19, Gone = 25 };
    // Comes before every return, since a mode left pending would block all later attacks.
    attack()->SetAttackMode(Pending_None);
    if (Refuse(PTDayCalTipFrame::m_pThis.Shown(), Phrase::HasEnded)) return;
    const E_Game_State state = game()->GetState();
    // Result 0 is success; it is passed on only if the player is still on the map or preparing.
    if (!message->result) {
        if (state == State_TerritorialDispute || state == State_TerritorialPreparation)
            GetDungePlayer()->Server_RespPTerritoryAttack(message);
        return;
    }
    // A refused attack leads back from the preparation to the map before the reason is shown.
    if (state == State_TerritorialPreparation) game()->SetGameState(State_TerritorialDispute);
    ToastFor(message->result, {{Gone, 194730}, {Protected, 194728}});
}

// ---- the season

void Player_PT::_store(const MSG_RESP_PTERRITORY_SEASON_INFO& message) {
    const i64 now = ServerNow();
    MSG_RESP_PTERRITORY_SEASON_INFO& info = s_dispute.info;
    info = message;
    // The message counts from now: 600 seconds at time 1000 are stored as 1600.
    info.end = i32(now + message.end);
    // 0 means that no time is running and has to stay 0.
    if (message.gripEnd) info.gripEnd = u32(now + message.gripEnd);
    s_dispute.settlementEnd = message.settles ? now + message.settles : 0;
    // The server's list replaces everything, heroes from AddPTHero included.
    s_dispute.heroes.clear();
    for (const PTHero hero : info.heroes()) s_dispute.heroes[hero.id] = hero.hasFallen != 1;
    for (size_t i = 0; i < info.players().size(); ++i) {
        u8* entry = info.bytes + 80 + i * sizeof(PTErritoryPlayer);
        // This is a copy, so the changed entry has to be written back to its bytes below.
        PTErritoryPlayer player = info.players()[i];
        // An end of 0 is kept, because it marks a match that is over.
        if (player.end > 0) player.end = i32(now + player.end);
        // Limits the count to the cells that an entry can hold, so that loops over it stay inside
        // the array.
        player.cellCount = u8(std::min<size_t>(player.cellCount, player.cells.size()));
        std::memcpy(entry, &player, sizeof player);
    }
}

void Player_PT::Server_RespPTerritoryInfo(const MSG_RESP_PTERRITORY_SEASON_INFO* message) {
    enum { Plain = 0, Applied = 1, Founded = 2, Reset = 3 };
    constexpr int Done = 101019, TooFewCells = 194727, Refused = 12;
    if (StepManager::m_pThis->IsGuide()) return;
    // Only the answer to the player's request opens the map; other answers come by themselves.
    const BaseFrame* askedFrom = message->kind == Plain ? std::exchange(s_dispute.askedFrom, nullptr) : nullptr;
    // If the player has opened another screen or left home since he asked, the answer no longer
    // moves him to the map.
    const bool fromHome =
        askedFrom && game()->GetState() == State_HomeCity && FrameManager::m_pThis->GetTopFrame() == askedFrom;
    int place = 0;
    bool isOver = false;
    // An answer without data leaves the stored record as it was.
    if (message->hasData == 1) {
        _store(*message);
        const auto players = s_dispute.info.players();
        for (size_t i = 0; i < players.size(); ++i) {
            // Places count from 1 in the server's order; 0 means that the user isn't among the
            // players.
            if (players[i].user == GetUserId()) place = int(i) + 1;
            isOver = isOver || !players[i].end;
        }
        if (message->settles && !PTDayCalTipFrame::m_pThis.Shown()) {
            // During the settlement a player inside gets an alert. One outside is told only if he
            // has just asked to enter.
            if (isInside()) return AlertFrame::m_pThis->Show(Alert_TerritorySeason, true);
            Refuse(fromHome, Settling);
            return;
        }
        if (message->showsSettlement == 1)
            PTDayCalFrame::m_pThis->SetDayCal(message->score, message->oldScore, message->figure);
    }
    // Done before the checks below, so the settings are also renewed when the request was refused.
    if (message->kind == Reset || message->kind == Applied) PTSettingFrame::m_pThis->Reflash();
    if (message->kind == Founded && Refuse(message->result == Refused, TooFewCells)) return;
    // For Applied, result 0 is the good outcome; the player is told, and nothing further opens.
    if (message->kind == Applied && Refuse(!message->result, Done)) return;
    if (message->result && message->result != message->WithNotice) {
        // Answers that came by themselves don't bother the player at home: a plain one speaks up
        // only if he asked from there.
        Refuse(message->state != PT_Running && (message->kind != Plain || fromHome), Phrase::HasEnded);
        return;
    }
    if (isOver && message->state == PT_Running && (fromHome || game()->GetState() == State_TerritorialDispute)) {
        // The map is left first, since ExitPT also closes the windows above it and would take the
        // result along.
        if (isInside()) ExitPT();
        return PTDayCalTipFrame::m_pThis->Show(place);
    }
    if (fromHome)
        game()->SetGameState(State_TerritorialDispute);
    else
        PTMainFrame::m_pThis->Refresh();
}

void Player_PT::Server_RespPTerritoryTaskReward(const MSG_RESP_PTERRITORY_TASK_REWARD* message) {
    constexpr int Taken = 34841, NoRoom = 24;
    // Result 0 is listed as well, so success is announced in the same way as a full bag.
    ToastFor(message->result, {{0, Taken}, {NoRoom, Phrase::LargestBag}});
    if (message->result) return;
    MSG_RESP_PTERRITORY_SEASON_INFO& info = s_dispute.info;
    const PTerritoryTask claimed = message->task;
    const size_t count = std::min<size_t>(info.taskCount, info.taskList.size());
    size_t place = 0;
    while (place < count && info.taskList[place].order != claimed.order) ++place;
    // A known task is replaced, a new one appended: with 3 tasks, a match at index 1 keeps the
    // count at 3, and no match writes index 3 and makes it 4. If the list is full, a new one is
    // dropped.
    if (place < info.taskList.size()) {
        info.taskList[place] = claimed;
        info.taskCount = u8(std::max(place + 1, count));
    }
    PTTaskFrame::m_pThis->Refresh();
}
