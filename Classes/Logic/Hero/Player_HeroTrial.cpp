/*
 * Takes over the server's state of the trial and lets its two waiting times run down between
 * messages. The times stop at 0 and stay there until the next message sets them anew; reaching 0
 * sends no request.
 */
#include "Classes/Logic/Hero/Player_HeroTrial.h"

#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"

static const EachSecond s_update([](float seconds) { Player_HeroTrial::m_pThis->Update(seconds); });

void Player_HeroTrial::Server_RespHeroBattleInfo(const MSG_RESP_HERO_INVADE_INFO* message) {
    m_attempts = message->attempts;
    m_attemptTime = float(message->seconds);
    m_passed = std::min<int>(message->passed, Levels);
    m_freeRefreshes = message->freeRefreshes;
    m_refreshTime = float(message->refreshSeconds);
    const std::array<HeroInvadeData, 2> invaders = message->invaders;
    m_invaders.assign(invaders.begin(), invaders.end());
    NC::Notify(HeroTrialChanged);
    // The tutorial is moved on only while the feature is open and its guide unfinished.
    if (Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTrial) &&
        !StepManager::m_pThis->IsGuideFinish(Guide_HeroBattle))
        StepManager::m_pThis->checkStep(true);
}

void Player_HeroTrial::RespHeroInvadeRefresh(MSG_RESP_HERO_INVADE_REFRESH* message) {
    constexpr int Others = 1923;
    ToastFor(message->result, {{0, Others}});
}

// Beating an old level again costs no progress: with 8 passed, winning level 5 keeps 8 and winning
// level 9 gives 9.
void Player_HeroTrial::PassLevel() { m_passed = std::min(std::max(m_passed, m_level), Levels); }

void Player_HeroTrial::Update(float seconds) {
    m_attemptTime = std::max(m_attemptTime - seconds, 0.f);
    m_refreshTime = std::max(m_refreshTime - seconds, 0.f);
}
