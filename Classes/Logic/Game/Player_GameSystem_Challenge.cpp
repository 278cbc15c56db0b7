// Red Challenge: messages of the server, and countdowns.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_RedChallenge.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "localdata/PushConfig.h"

static void refreshScreen() {
    if (auto* frame = RedChallengeFrame::m_pThis.Shown()) frame->Refresh();
}

// Replaces all that is known of the challenge and restarts the countdown with the seconds from the
// server.
void Player_GameSystem::Server_RespRedChallengeInfo(const MSG_RESP_RED_CHALLENGE_INFO* message) {
    constexpr int Begins = 38937;
    m_rc = *message;
    m_rcTime = float(message->seconds);
    // IsRCActive reads both the state and the time, so both must be stored before this.
    if (IsRCActive())
        PushMessage(Push_RedChallenge, Begins, true);
    else
        PushConfig::UpdatePushConfigPush(Push_RedChallenge, false);
    refreshScreen();
}

void Player_GameSystem::Server_RespRedChallengeUpdate(const MSG_RESP_RED_CHALLENGE_UPDATE* message) {
    // Only the state changes; the countdown goes on from where it was.
    m_rc.state = message->state;
}

void Player_GameSystem::Server_RespRedChallengeRefresh(const MSG_RESP_RED_CHALLENGE_REFRESH* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    if (auto* frame = RedChallengeFrame::m_pThis.Shown()) frame->RespRedChallengeRefresh(message);
}

void Player_GameSystem::Server_RespRedChallengeBattleResult(const MSG_RESP_RED_CHALLENGE_BATTLE_RESULT* message) {
    // The battle screen gets the report as a callback, so it decides when the report opens.
    // Without a battle on show, the result is dropped.
    if (auto* battle = CampBattleFrame::m_pThis.Shown())
        battle->ShowResult([=] { CampBattleReportFrame::m_pThis->ShowRedChallengeBattleResult(message); });
}

// Joins the fixed rewards of the level with those that depend on the present boss. An unknown
// level gives an empty list, an unknown boss only the fixed part.
std::vector<TypeResInfoBig> Player_GameSystem::GetRCReward(int level) const {
    const T_RedChallengeRewardConfig* config = StaticDB::GetRCReward(level);
    if (!config) return {};
    std::vector<TypeResInfoBig> rewards = config->Reward;
    const T_HeroInfo* boss = StaticDB::GetHeroInfo(m_rc.state.boss.hero);
    if (!boss) return rewards;
    // A number of 0 skips the search, and a boss without a soul adds nothing. Two fixed rewards
    // with SoulNum 10 and ItemNum 0 give three entries.
    if (const u16 soul = config->SoulNum ? StaticDB::GetHeroSoulByHeroMark(boss->Mark) : 0)
        rewards.push_back({GoodsKind::HeroSoul, soul, config->SoulNum});
    if (const auto* cost = config->ItemNum ? StaticDB::GetArtifactHeroCostByHeroMark(boss->Mark) : nullptr)
        rewards.push_back({GoodsKind::Item, u16(cost->Item), config->ItemNum});
    return rewards;
}

// ---- time

void Player_GameSystem::_clearRC() {
    // With the time at 0 as well, the challenge is inactive and the countdown sends no request.
    m_rc = {};
    m_rcTime = 0;
}

void Player_GameSystem::_updateRCTimer(float seconds) {
    auto* frame = RedChallengeFrame::m_pThis.Shown();
    // 0.4 seconds left minus 1 gives -0.6, which is set to 0. Later calls then skip this block
    // until the next info message brings a new time.
    if (m_rcTime > 0 && (m_rcTime -= seconds) <= 0) {
        m_rcTime = 0;
        RequestRedChallengeInfo();
        if (frame) frame->Close(false);
    }
    if (frame) frame->Update();
}

void Player_GameSystem::RefreshDailyRC() {
    if (!IsRCActive()) return;
    // The day's counters start again without a question to the server; the boss and its hp carry
    // over.
    m_rc.state.used = m_rc.state.bought = 0;
    refreshScreen();
}
// The instance is fetched when the function runs, so this doesn't depend on the order in which
// static objects are built.
static const EachDay s_newDay([] { Player_GameSystem::m_pThis->RefreshDailyRC(); });
