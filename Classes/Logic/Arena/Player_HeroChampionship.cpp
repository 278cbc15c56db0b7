#include "Classes/Logic/Arena/Player_HeroChampionship.h"

#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"

static bool isGuideDue() {
    constexpr GameFeatureType Championship{10};
    return Player_Power::m_pThis->IsFeatureOpen(Championship) &&
           !StepManager::m_pThis->IsGuideFinish(Guide_HeroChampionship);
}

void Player_HeroChampionship::Server_RespHeroChampionshipInfo(const MSG_RESP_HERO_CHAMPIONSHIP_INFO* message) {
    constexpr ChampionshipPhase Phases[] = {Championship_Preparing, Championship_Running, Championship_Pausing,
                                            Championship_Over};
    constexpr int HasBegun = 117053;
    m_team.clear();
    for (const ChampionshipPlace place : message->team()) m_team.push_back(place);
    m_map = message->map;
    m_battles = message->battles;
    m_purchases = message->purchases;
    if (message->phase < std::size(Phases)) {
        m_phase = Phases[message->phase];
        m_timesLeft = {IsHeroChampionshipOpen() ? float(message->time) : 0,
                       m_phase == Championship_Over ? 0 : float(message->nextTime)};
    }
    HeroChampionshipFrame::m_pThis->RespHeroChampionshipInfo(message);
    if (m_phase == Championship_Running && HeroChampionshipEditFrame::m_pThis.Shown()) {
        ReturnHome();
        ShowMsg(HasBegun);
    }
    if (m_phase == Championship_Preparing && isGuideDue())
        StepManager::m_pThis->PushGuideDelayCheck(Guide_HeroChampionship);
}

void Player_HeroChampionship::Update(float seconds) {
    for (float& left : m_timesLeft) {
        const bool ends = left > 0 && left <= seconds;
        left = std::max(left - seconds, 0.f);
        if (ends &&
            (HeroChampionshipFrame::m_pThis.Shown() || HeroChampionshipEditFrame::m_pThis.Shown() || isGuideDue()))
            RequestHeroChampionshipInfo();
    }
}

bool Player_HeroChampionship::IsHeroInTeam(int hero) const {
    return std::ranges::count(m_team, hero, &ChampionshipPlace::hero);
}

void Player_HeroChampionship::Server_RespHeroChampionshipBattle(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE* message) {
    if (message->isRefused) return;
    if (message->isBattle) {
        GetBattleWatchPlayer()->StartChampionshipBattle(message);
        if (message->begins == 1 && m_battles) --m_battles;
        return;
    }
    m_team.clear();
    for (const auto& fighter : message->fighters()) m_team.push_back({fighter.hero, fighter.position});
    HeroChampionshipEditFrame::m_pThis->Refresh();
}

void Player_HeroChampionship::Server_RespHeroChampionshipBuyNum(const MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM* message) {
    if (!message->result) {
        m_battles = message->battles;
        m_purchases = message->purchases;
    }
    HeroChampionshipFrame::m_pThis->RespHeroChampionshipBuyNum();
}
