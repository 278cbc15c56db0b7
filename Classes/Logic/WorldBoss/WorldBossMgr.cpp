/*
 * Keeps the client's copy of the event and of the player's own record in it, replaces both when
 * the server answers and lets them age in between. Answers overwrite m_info and m_self and then
 * send notifications, so listeners read the new values. Update counts several times down; when one
 * runs out, the data count as old and are asked for again if a fitting screen is open. Refused
 * tricks, battles and donations to a beaten boss go through _handleError, which corrects the copy
 * before it asks the server. Pending flags hold back double requests, and Resume lifts them when
 * an answer may be lost.
 */
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/WorldBoss/WorldBossActivityDonateFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "Classes/UI/WorldBoss/WorldBossRankNewFrame.h"
#include "Classes/UI/WorldBoss/WorldBossTrickFrame.h"
#include "localdata/PushConfig.h"

// Each lambda looks m_pThis up when it is called, not while the statics are set up.
static const AtLogin s_clear([] { WorldBossMgr::m_pThis->Clear(); });
static const AtResume s_resume([] { WorldBossMgr::m_pThis->Resume(); });
static const EachSecond s_update([](float seconds) { WorldBossMgr::m_pThis->Update(seconds); });

constexpr int Beaten = 110082, LegionBeaten = 110061;

// Serves the check before a request as well as the server's refusal, so both use the same text for
// an activity.
static int beatenText(WB_ActivityType activity) { return activity == WB_Legion ? LegionBeaten : Beaten; }

// Assigning a fresh object resets the members without naming them, so a new member needs no line
// here. With userId back at 0, IsInit and IsSelfInit are false until the server answers again.
void WorldBossMgr::Clear() { *this = {}; }

// Answers may be lost. That of a trick is repeated, or the player begins another trick.
void WorldBossMgr::Resume() {
    // A claim that is still queued will yet be answered, so the order in m_claimed has to stay.
    // Without one the list is dropped, or a later answer would be matched with a claim that is
    // long over.
    constexpr u16 Claim = 3320;
    if (!NetMessage::Instance()->IsQueued(Claim)) m_claimed.clear();
    m_trickPending = false;
    // The flag has to be cleared before _askAgain, which would otherwise take the lost request for
    // one under way and send nothing.
    if (std::exchange(m_infoPending, false)) _askAgain();
}

// ---- the state of the event

bool WorldBossMgr::IsNeedRefreshInfo() const { return !IsInit() || !IsSelfInit() || m_refreshCoolTime <= 0; }

// One request at a time: further calls are dropped together with their arguments until
// Server_RespWorldBossInfo or Resume clears m_infoPending. The 60 seconds start with the request,
// not with the answer.
void WorldBossMgr::MyRequestWorldBossInfo(u8 first, u8 second) {
    constexpr float Fresh = 60;
    if (std::exchange(m_infoPending, true)) return;
    m_refreshCoolTime = Fresh;
    RequestWorldBossInfo(first, second);
}

void WorldBossMgr::_askAgain() { MyRequestWorldBossInfo(1, 0); }

// The order of the terms picks the one reason the player hears: a closed event comes before a
// beaten boss, and that before used-up challenges.
bool WorldBossMgr::CheckChallenge(WB_ActivityType activity) const {
    return !Refuse(!m_info.isOpen, Phrase::NothingGoesOn) && !Refuse(IsBeaten(activity), beatenText(activity)) &&
           !Refuse(!GetChallengeNum(activity), Phrase::ThatWasAll);
}

bool WorldBossMgr::CheckLegion() const {
    constexpr int ComesLater = 110094;
    if (IsLegionOpen()) return true;
    // A closed event is named first. If the event is open and legionState is neither 0 nor 1, the
    // result is false without a message from here.
    if (!Refuse(!m_info.isOpen, Phrase::NothingGoesOn)) Refuse(!m_info.legionState, ComesLater);
    return false;
}

std::string WorldBossMgr::GetActivityCompleteRateDes(WB_ActivityType activity) const {
    constexpr int WornDown = 110072;
    // Printing two decimals rounds, so half a hundredth is taken off first: 99.996 becomes 99.991
    // and shows as 99.99, not as 100.00 while the boss still stands. The lower limit keeps a rate
    // such as 0.003 from turning negative.
    const double rate = std::max(m_info.completeRate[activity] - 0.005, 0.0);
    const char* text = GetTextInfo(WornDown);
    // A rate printed as 12.34 reads %12.34 after a space in the first form, and 12.34% directly
    // after the text in the second.
    return IsArial() ? FormatText("%s %%%0.2f", {text, rate}) : FormatText("%s%0.2f%%", {text, rate});
}

void WorldBossMgr::Update(float seconds) {
    if (!IsInit()) return;
    // The count is unsigned, so no more than what is left may be taken off, or it would wrap round
    // to a huge time. The cast cuts decimals off, hence the 0.05: a tick of 0.98 seconds counts as
    // 1, one of 0.9 as 0.
    m_info.legionLeftTime -= std::min(u32(seconds + 0.05f), m_info.legionLeftTime);
    _updateActivityCoolTime(seconds);
    _updateRewardRemainTime(seconds);
    _updateRefreshCoolTime(seconds);
}

// Runs in two stages: when the time of a closed event is over, the state becomes Event_Waits for
// 10 more seconds, and after those the data count as old. An open event has no countdown.
void WorldBossMgr::_updateActivityCoolTime(float seconds) {
    constexpr float UntilAsked = 10;
    if (m_activityState == Event_Open) m_activityCoolTime = 0;
    if (m_activityState == Event_Open || m_activityCoolTime <= 0) return;
    m_activityCoolTime -= seconds;
    if (m_activityCoolTime > 0) return;
    if (m_activityState == Event_Closed) {
        m_activityState = Event_Waits;
        m_activityCoolTime = UntilAsked;
    } else {
        // Has to come before _askAgain, which sets the refresh time to 60 again. At 0 both timers
        // rest, so a closed screen causes no requests, and IsNeedRefreshInfo reports the old data.
        m_activityCoolTime = m_refreshCoolTime = 0;
        if (WorldBossFrame::m_pThis.Shown()) _askAgain();
    }
}

static bool isOneShown() {
    return WorldBossActivityOneFrame::m_pThis.Shown() || WorldBossActivityTrickFrame::m_pThis.Shown() ||
           WorldBossActivityDonateFrame::m_pThis.Shown() || WorldBossActivityLeaderFrame::m_pThis.Shown() ||
           WorldBossActivityUnDeadFrame::m_pThis.Shown();
}

void WorldBossMgr::_updateRewardRemainTime(float seconds) {
    for (float& left : m_rewardRemainTime) {
        // Skipping times that are already 0 makes the end of a wait show up in just one tick. The
        // limit in the next line yields exactly 0, so the plain test after it is enough.
        if (left <= 0) continue;
        left = std::max(left - seconds, 0.0f);
        if (left) continue;
        // GetRewardStatus leaves WBReward_Settling at this moment, so the data count as old even
        // if no screen is open. If several times end in one tick, m_infoPending lets one request
        // out.
        m_refreshCoolTime = 0;
        if (isOneShown()) _askAgain();
    }
}

// While the screen with the bosses is open, old data are asked for again.
void WorldBossMgr::_updateRefreshCoolTime(float seconds) {
    if (m_refreshCoolTime <= 0) return;
    m_refreshCoolTime = std::max(m_refreshCoolTime - seconds, 0.0f);
    if (!m_refreshCoolTime && WorldBossFrame::m_pThis.Shown()) _askAgain();
}

void WorldBossMgr::Server_RespWorldBossInfo(const MSG_RESP_WORLDBOSS_INFO* message) {
    constexpr int LegionCalls = 38933;
    constexpr u32 UntilAsked = 10;
    m_infoPending = false;
    m_info = *message;
    // Marks the record as filled. IsInit tests just this id, and Update does nothing while it is
    // 0.
    m_info.userId = GetUserId();
    if (IsOpen()) {
        m_activityState = Event_Open;
        if (IsLegionOpen()) PushMessage(Push_WorldBoss, LegionCalls, true);
    } else {
        // The state is chosen before the next line fills in a time. An openLeftTime of 0 means
        // that none is known; the 10 seconds put in its place make the countdown ask again instead
        // of resting at 0.
        m_activityState = m_info.openLeftTime ? Event_Closed : Event_Waits;
        if (!m_info.openLeftTime) m_info.openLeftTime = UntilAsked;
        PushConfig::UpdatePushConfigPush(Push_WorldBoss, false);
    }
    m_activityCoolTime = float(m_info.openLeftTime);
    for (size_t i = 0; i < m_rewardRemainTime.size(); ++i) m_rewardRemainTime[i] = float(m_info.rewardLeftTime[i]);
    NC::Notify(HiddenButtonsChanged, IsOpen());
    NC::Notify(WorldBossTold);
}

// If the connection was silent when the undead boss came, its record alone tells that it is there.
void WorldBossMgr::Server_RespWorldBossSelf(const MSG_RESP_WORLDBOSS_SELF* message) {
    // Has to be worked out before m_self is overwritten, as it compares the old boss with the new
    // one. After Clear the old heroId is 0, so the first record that holds a boss also counts as
    // its coming.
    const bool hasCome = message->undeadSummoned == 1 || (message->boss.heroId && !m_self.boss.heroId);
    m_self = *message;
    m_self.userId = GetUserId();
    NC::Notify(WorldBossSelfTold);
    NC::Notify(WorldBossTold);
    if (hasCome) NC::Notify(UndeadBossCalled);
}

void WorldBossMgr::Server_RespWorldBossChallengenum(const MSG_RESP_WORLDBOSS_CHALLENGENUM* message) {
    m_self.challengeNum[WB_One] = message->one;
    m_self.challengeNum[WB_Trick] = message->trick;
    m_self.challengeNum[WB_Legion] = message->legion;
    NC::Notify(WorldBossTold);
}

void WorldBossMgr::_decreaseChallengeNum(WB_ActivityType activity) {
    u8& left = m_self.challengeNum[activity];
    // The comparison gives 1 or 0, so a count of 0 stays 0. The unsigned value would otherwise
    // wrap to 255 and open new challenges.
    left -= left > 0;
}

// Handles the refusals of all requests. The event may have changed meanwhile, so the server is asked for it again.
void WorldBossMgr::_handleError(int error, WB_ActivityType activity) {
    // Other codes, 0 for success among them, pass through without effect, so callers may hand in
    // their result untested. The enumerator IsBeaten hides the method of that name in here.
    enum { NoneLeft = 1, IsClosed, IsBeaten };
    if (error == NoneLeft) {
        m_self.challengeNum[activity] = 0;
        ShowMsg(Phrase::ThatWasAll);
    }
    // The copy is corrected at once, so CheckChallenge already refuses while the new answer is on
    // its way.
    if (error == IsClosed) m_info.isOpen = 0;
    if (error == IsBeaten) {
        m_info.isComplete[activity] = 1;
        m_info.completeRate[activity] = 100;
    }
    if (error == IsClosed || error == IsBeaten) {
        ShowMsg(beatenText(activity));
        _askAgain();
    }
}

// ---- tricks

void WorldBossMgr::MyRequestChallengeTrick() {
    // Two flags, because Resume lifts m_trickPending to allow another trick but leaves
    // m_awaitsTrick set: a late answer still counts, once.
    if (std::exchange(m_trickPending, true)) return;
    m_awaitsTrick = true;
    RequestChallengeTrick();
}

void WorldBossMgr::Server_RespChallengeTrick(const MSG_RESP_WORLDBOSS_CHALLENGETRICK* message) {
    constexpr int Begins = 0, IsRefused = 4;
    m_trickPending = false;
    if (!std::exchange(m_awaitsTrick, false)) return;  // the answer was repeated after a silent connection
    if (message->result == Begins) {
        _decreaseChallengeNum(WB_Trick);
        // Starts anew with each trick, and Server_RespDealTrickEvent adds to it; trickScore is the
        // running total.
        m_self.trickLastScore = message->gainScore;
        m_self.trickScore += message->gainScore;
    }
    _handleError(message->result, WB_Trick);
    Refuse(message->result == IsRefused, Phrase::CantBeDone);
    NC::Notify(WorldBossTold);
    WorldBossTrickFrame::m_pThis->RespMsgChallengeTrick(message);
}

void WorldBossMgr::Server_RespGetTrickEvent(const MSG_RESP_WORLDBOSS_GETTRICKEVENT* message) {
    Refuse(message->result == 2, Phrase::CantBeDone);
    WorldBossTrickFrame::m_pThis->RespMsgGetTrickEvent(message);
}

void WorldBossMgr::Server_RespDealTrickEvent(const MSG_RESP_WORLDBOSS_DEALTRICKEVENT* message) {
    Refuse(message->result == 2, Phrase::CantBeDone);
    // False: the answer was repeated after a silent connection.
    const bool isNew = m_self.trickScore != message->trickScore;
    // trickScore is a new total and could be set twice without harm, but points are a gain and
    // would be added twice. An event worth 0 points looks like a repetition, too, and leaves the
    // same values either way.
    if (!message->result && isNew) {
        m_self.trickLastScore += message->points;
        m_self.trickScore = message->trickScore;
    }
    WorldBossTrickFrame::m_pThis->RespMsgDealTrickEvent(message);
}

// ---- donations

void WorldBossMgr::Server_RespDonateRes(const MSG_RESP_WORLDBOSS_DONATERES* message) {
    constexpr int Thanks = 110077, MoreThanThat = 110079, IsBeaten = 3;
    if (!message->result) {
        m_self.donateScore = message->donateScore;
        m_self.donatedRes = message->donatedRes;
        // Both conditions are needed: a rate of 150 with a boostValue of 0 gets the plain thanks.
        if (message->donateRate > 100 && message->boostValue)
            MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(MoreThanThat), {int(message->boostValue)}));
        else
            ShowMsg(Thanks);
    } else if (message->result == IsBeaten) {
        // No other code is handed on, because _handleError would read 1 as used-up challenges and
        // 2 as a closed event.
        _handleError(IsBeaten, WB_Donate);
    } else {
        ShowMsg(Phrase::CantBeDone);
    }
    NC::Notify(WorldBossTold);
}

// ---- battles

void WorldBossMgr::AttackWorldBossMonster() { my<Player_BossBattles>()->AttackWorldBossMonster(); }

void WorldBossMgr::Server_RespWorldBossLegionStart(const MSG_RESP_WORLDBOSS_LEGIONSTART* message) {
    // Indexed by message->kind like Battles in isFighting, so the two lists need the same order. A
    // kind beyond the end is ignored before anything changes.
    constexpr WB_ActivityType Activities[] = {WB_One, WB_Legion, WB_Undead};
    if (message->kind >= std::size(Activities)) return;
    // Comes before BeginBattle, so the mode is also reset when that returns false and the rest is
    // left out.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (!my<Player_BossBattles>()->BeginBattle(message)) return;
    const WB_ActivityType activity = Activities[message->kind];
    if (!message->result) _decreaseChallengeNum(activity);
    _handleError(message->result, activity);
    // Codes 1 to 3 were dealt with by _handleError, so no result gets two messages.
    ToastFor(message->result, {{4, Phrase::CantBeDone}, {5, Phrase::CantBeDone}, {6, 44019}});
}

// After a reconnection the last result comes again, but only counts in the battle itself.
static bool isFighting(u8 kind) {
    constexpr E_Game_State Battles[] = {State_WorldBossBattle, State_WorldBossLegion, State_WorldBossUndead};
    return kind < std::size(Battles) && GameLogic::m_pThis->GetState() == Battles[kind];
}

void WorldBossMgr::Server_RespWorldBossLegionAttackResult(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message) {
    if (!isFighting(message->kind)) return;
    // Revivals count before damage. With level 3 and score 500, a battle with 4 revivals and 200
    // damage gives level 4 and score 200; one with 3 revivals and 400 damage leaves 500, and fewer
    // revivals change nothing.
    if (message->kind == WBBattle_Legion && message->revivals >= m_self.legionLevel) {
        // Must be read before legionLevel is overwritten in the next line.
        const bool isFarther = message->revivals > m_self.legionLevel;
        m_self.legionLevel = message->revivals;
        m_self.legionScore = isFarther ? i64(message->damage) : std::max(i64(m_self.legionScore), i64(message->damage));
    } else if (message->kind == WBBattle_One) {
        m_self.oneLastScore = message->damage;
        m_self.oneScore = std::max(i64(m_self.oneScore), i64(message->damage));
    }
    my<Player_BossBattles>()->EndBattle(message);
}

void WorldBossMgr::Server_RespWorldBossUnDeadBattle(const MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS* message) {
    // Once a boss is entered here, Server_RespWorldBossSelf no longer takes a later record with a
    // boss for its coming, unless undeadSummoned is 1.
    m_self.boss = message->boss;
    m_undeadBossPos = {float(message->x), float(message->y)};
}

void WorldBossMgr::Server_RespWorldBossRank(const MSG_RESP_WORLDBOSS_RANKINFO* message) {
    WorldBossRankNewFrame::m_pThis->AppendItem(message);
}
