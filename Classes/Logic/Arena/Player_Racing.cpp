/*
 * Holds what the server has told of the ladder in one shared state, which is emptied at login, and
 * serves the screens and battles from it. An info answer replaces the ladder and empties the list
 * of extra opponent data, which later messages fill again one by one. A battle is first requested;
 * the answer then stores the opponent and the head and switches the game state. The defence is
 * filled in locally when it is saved and overwritten when the server sends its own.
 */
#include "Classes/Logic/Arena/Player_Racing.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Arena/RacingAlertRewardFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Common/FrameManager.h"

namespace {

struct State {
    MSG_RESP_NEW_RACING_INFO info{};
    std::vector<MSG_RESP_NEW_RACING_INFO_XDATA> more;
    // Kept apart from info, because a rank answer can change it without a new ladder.
    int rank = 0;
    MSG_RESP_NEW_RACING_DEFEND_LINEUP defence{};
    std::map<u8, MSG_RESP_FRONT_RANK> front;
    // The rank whose reward is still to be shown; 0 means none.
    int reward = 0;
    // A copy, so that a new info answer during the battle doesn't change the opponent.
    NewRacingEnemyInfo opponent{};
    HeadInfo head{};
};
State s_state;

const AtLogin s_clear([] { s_state = {}; });

// The info can be still empty or tell of another user; the countdown and the free refreshes count
// just for the player's own.
bool isOwn() { return s_state.info.user == GetUserId(); }

const EachSecond s_update([](float seconds) {
    // The added 0.05 makes up for a tick that comes slightly early: 0.96 becomes 1.01 and counts
    // as 1 second, where plain truncation would give 0. The countdown stops at 0.
    if (isOwn()) s_state.info.secondsLeft = std::max(Saturate(i64{s_state.info.secondsLeft} - int(seconds + 0.05f)), 0);
    GetSelfScene()->UpdateRacingFight();  // the ladder rests at times
});

}  // namespace

// ---- the state of the ladder

const MSG_RESP_NEW_RACING_INFO& Player_Racing::GetRacingInfo() const { return s_state.info; }
int Player_Racing::GetRacingRank() const { return s_state.rank; }
int Player_Racing::GetRacingNum() const { return s_state.info.attempts; }
// The count is stored in 8 bits, so callers must pass at most 255.
void Player_Racing::SetRacingNum(u32 attempts) { s_state.info.attempts = u8(attempts); }
int Player_Racing::GetFreeRefreshRacing() const { return isOwn() ? s_state.info.freeRefreshes : 0; }
// The comparison yields 1 or 0, so 3 becomes 2 and 0 stays 0.
void Player_Racing::UseFreeRefresh() { s_state.info.freeRefreshes -= s_state.info.freeRefreshes > 0; }

const MSG_RESP_FRONT_RANK& Player_Racing::GetFrontRank(E_FrontRankType kind) const {
    // Static, because the method returns a reference that must outlive the call even when nothing
    // is known of this kind.
    static const MSG_RESP_FRONT_RANK nobody{};
    const MSG_RESP_FRONT_RANK* told = Find(s_state.front, kind);
    return told ? *told : nobody;
}

int Player_Racing::GetRewardRank() const { return s_state.reward; }
void Player_Racing::SetRewardShown() { s_state.reward = 0; }

bool Player_Racing::IsRacingOpen(int second) {
    const RacingConfig& config = StaticDB::GetRacingConfig();
    // The table holds minutes and the caller passes seconds since the day began: 600 in the table
    // becomes 36000, ten o'clock.
    return Rules::IsLadderOpen(second, config.StartingTime * 60, config.EndTime * 60);
}

bool Player_Racing::CheckRacingTime(bool tells) const {
    constexpr int Day = 86400;
    // The remainder is the time within the day: a clock of 90000 gives 3600, one hour after it
    // began. The answer is the same whether or not the player is told.
    const bool isOpen = IsRacingOpen(int(my<Player>()->GetServerClock()) % Day);
    if (tells) Refuse(!isOpen, Phrase::OpensTomorrow);
    return isOpen;
}

// Another player has taken the player's rank. If the ladder is open, it has to show the new rank and the duel.
// Some servers tell the rank with each answer, too.
void Player_Racing::Server_RespRacinRank(const MSG_RESP_RACINRANK* m) {
    // Stores the new rank and compares it with the old one in one step. An unchanged rank asks for
    // nothing; otherwise a server that sends the rank with each answer would cause one request
    // after another.
    const bool isNew = std::exchange(s_state.rank, m->rank) != m->rank;
    if (isNew && RacingNewFrame::m_pThis.Shown()) RequestRacingInfo(Racing_Show);
}

void Player_Racing::Server_RespRacingInfo(const MSG_RESP_NEW_RACING_INFO* m) {
    s_state.info = *m;
    s_state.rank = m->rank;
    // The extra data belongs to the opponents of the previous ladder. Its messages have to come
    // after this answer, or they are lost here.
    s_state.more.clear();
    // Outside the home city the data is kept, but the screen doesn't open.
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    StepManager* guide = StepManager::m_pThis;
    // Another guide is paused before the ladder opens; the ladder's own guide goes on.
    if (guide->IsGuide() && guide->GetCurrent() != Guide_Racing) guide->Pause();
    RacingNewFrame::m_pThis->Show(m);
}

void Player_Racing::Server_RespRacingInfoX(const MSG_RESP_NEW_RACING_INFO_XDATA* m) { s_state.more.push_back(*m); }

void Player_Racing::Server_RespFrontRank(const MSG_RESP_FRONT_RANK* m) { s_state.front[m->kind] = *m; }

void Player_Racing::Server_RespRacinReward(const MSG_RESP_NEW_RACING_REWARD_INFO* m) {
    // Stored even if the ladder is closed, so that the reward can still be shown later.
    s_state.reward = m->rank;
    if (RacingNewFrame::m_pThis.Shown()) RacingAlertRewardFrame::m_pThis->Show(true);
}

void Player_Racing::Server_RespAddRacingNum(const MSG_RESP_NEW_RACING_ADD_NUM* m) {
    s_state.info.itemAdditions -= s_state.info.itemAdditions > 0;
    SetRacingNum(u32(m->attempts));
    if (RacingNewFrame* ladder = RacingNewFrame::m_pThis.Shown()) {
        ladder->UpdateRacingNum();
        RequestRacingInfo(Racing_Show);  // corrects the count above: a golden pass uses up no simple pass
    }
    GetSelfScene()->UpdateRacingFight();
}

// ---- the player's defence

bool Player_Racing::HasDefence() const { return s_state.defence.user == GetUserId() && s_state.defence.count > 0; }

const Player_Racing::Defender* Player_Racing::GetRacingHeroPetInfo(int mark) const {
    const MSG_RESP_NEW_RACING_DEFEND_LINEUP& defence = s_state.defence;
    // A defence that is empty or belongs to someone else gives no result.
    if (defence.user != GetUserId()) return nullptr;
    // The count comes from a message, so it is held within the array: a negative one reads
    // nothing, a too large one stops at Room.
    for (int i = 0; i < std::clamp(defence.count, 0, defence.Room); ++i) {
        const T_HeroInfo* info = StaticDB::GetHeroInfo(defence.defenders[i].baseId);
        // Compared by Mark, not by baseId, so the caller must pass a mark. The pointer leads into
        // the shared state, and its contents change with the next defence.
        if (info && info->Mark == mark) return &defence.defenders[i];
    }
    return nullptr;
}

void Player_Racing::UpdateRacingHero(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP& request) {
    RequestUpdateRacingHero(request);
    // The assignment empties the shared defence and yields a reference to it, so all writes below
    // go straight into the state. The screens thus have the new defence before the server answers.
    MSG_RESP_NEW_RACING_DEFEND_LINEUP& defence = s_state.defence = {};
    defence.user = GetUserId();
    for (int i = 0; i < std::min<int>(request.count, request.Room); ++i) {
        const auto entry = request[i];
        const Hero* hero = GetMainPlayer()->GetHeroById(entry.hero);
        if (!hero) continue;
        // The count grows just for heroes that were found, so no gaps arise: if the second of
        // three is unknown, the others take places 0 and 1.
        Defender& defender = defence.defenders[defence.count++];
        defender.baseId = hero->baseId;
        defender.levelMinusOne = entry.levelMinusOne;
        defender.site = entry.site;
        defender.isSet = 1;
        defender.talent = entry.talent;
        // The pet fields come last, so a hero without a pet leaves them at the zeros set above.
        if (!hero->pet) continue;
        defender.pet = defender.petId = hero->pet->baseId;
        defender.petSkillExp = i32(hero->pet->skillExp);
        defender.petGrade = hero->pet->superPetGrade;
        defender.petAttributes = hero->pet->superPetAttributes;
    }
}

void Player_Racing::Server_RespRacingHero(const MSG_RESP_NEW_RACING_DEFEND_LINEUP* m) { s_state.defence = *m; }

// ---- battles

static void fight(i64 opponent) {
    // The id is set first, so an opponent missing from the last ladder is still known by it. The
    // loop then replaces the whole entry if the ladder has one.
    s_state.opponent = {};
    s_state.opponent.user = opponent;
    for (const NewRacingEnemyInfo& enemy : s_state.info.enemies())
        if (enemy.user == opponent) s_state.opponent = enemy;
    const PlayerHeadInfo* known = my<Player>()->GetPlayerHeadInfo(opponent);
    s_state.head = known ? known->head : HeadInfo{};
    if (RacingNewFrame* ladder = RacingNewFrame::m_pThis.Shown()) ladder->Close(false);
    // Comes last, so that the opponent and the head are in place when the new state begins.
    GameLogic::m_pThis->SetGameState(State_Racing);
}

// This just asks; the battle starts when the server's answer arrives without a refusal.
void Player_Racing::RacingBattle(i64 opponent) { RequestRacingBattle(opponent); }
const NewRacingEnemyInfo& Player_Racing::GetOpponent() const { return s_state.opponent; }
HeadInfo Player_Racing::GetOpponentHead() const { return s_state.head; }

const MSG_RESP_NEW_RACING_INFO_XDATA* Player_Racing::GetRacingEnemyPetInfo(i64 opponent) const {
    // Entries with a count of 0 are passed over as if absent. The pointer leads into a vector, so
    // it must not be kept beyond the next extra message or info answer.
    const auto found = std::ranges::find_if(
        s_state.more, [=](const MSG_RESP_NEW_RACING_INFO_XDATA& one) { return one.count && one.user == opponent; });
    return found == s_state.more.end() ? nullptr : &*found;
}

void Player_Racing::Server_RespRacingBattle(const MSG_RESP_NEW_RACING_BATTLE* m) {
    constexpr int Fighting = 60318, NoAttempts = 60319, RankHasChanged = 34142;
    enum { Stale = 3 };
    ToastFor(m->refusal, {{1, Fighting}, {2, NoAttempts}, {Stale, RankHasChanged}, {4, Phrase::OpensTomorrow}});
    // The ladder on screen is out of date, so a fresh one is requested along with the message.
    if (m->refusal == Stale) RequestRacingInfo(Racing_Show);
    if (m->refusal) return;
    // Set before the fight, which switches the game state.
    my<Player>()->_setCurReportId(m->report);
    fight(m->opponent);
}

void Player_Racing::Server_RespFightInit(const MSG_RESP_FIGHTINIT* m) { fight(m->opponent); }

void Player_Racing::Server_RespFriendRacingInfo(const MSG_RESP_FRIEND_NEW_RACING_INFO* m) {
    constexpr int NoDefence = 37250, Away = 37251, Closed = 165035;
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    // Cleared before the refusal is checked, so a refused duel leaves no earlier report id behind.
    my<Player>()->_setCurReportId(0);
    ToastFor(m->refusal, {{1, NoDefence}, {2, Away}, {3, Closed}});
    if (m->refusal) return;
    // Taken from the answer itself, since a friend needn't be among the opponents of the ladder.
    s_state.opponent = m->opponent;
    s_state.head = m->avatar;
    FrameManager::m_pThis->CloseAllFrame();
    GameLogic::m_pThis->SetGameState(State_FriendRacing);
}

void Player_Racing::RacingBattleBegin(const std::vector<Hero*>& heroes) {
    std::vector<int> ids;
    for (const Hero* hero : heroes) ids.push_back(hero->id);
    // The line-up goes out before the battle is announced, so the server gets the team first.
    RequestProtectorLineup(State_Racing, ids);
    RequestRacingBattleBegin();
}

// On the ladder the server decides who wins; it only needs to know when the battle is over.
void Player_Racing::RacingBattleEnd(u8 result) {
    // Call this while the battle's state is still set, because the state decides what is sent: a
    // duel with a friend reports its result, and the ladder sends 0.
    RequestRacingBattleEnd(GameLogic::m_pThis->GetState() == State_FriendRacing ? result : 0);
}
