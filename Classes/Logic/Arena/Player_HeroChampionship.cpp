/*
 * Keeps the player's side of the championship: server answers overwrite the stored state, and the
 * screens are then told to show it. The saved team lies as packed places inside the bytes of
 * m_info, so the team readers and the save answer share one copy. Update runs two countdowns and
 * asks the server again when one of them reaches zero. A battle comes as two answers, the
 * defending side first and the attacking side second; m_match gathers both before playback starts.
 */
#include "Classes/Logic/Arena/Player_HeroChampionship.h"

#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/HeroChampionshipRankFrame.h"
#include "Classes/UI/Battle/InterludeBattleFrame.h"

static const EachDay s_refresh([] { Player_HeroChampionship::m_pThis->RefreshDailyData(); });

// While this is true, Update asks for the new status even with no championship screen open, so
// that the guide can start as soon as the season opens.
static bool isGuideDue() {
    return Player_Power::m_pThis->IsFeatureOpen(Feature_Championship) &&
           !StepManager::m_pThis->IsGuideFinish(Guide_HeroChampionship);
}

void Player_HeroChampionship::Server_RespHeroChampionshipInfo(const MSG_RESP_HERO_CHAMPIONSHIP_INFO* message) {
    constexpr int LineUpsLocked = 117053;
    m_info = *message;
    // A status above Championship_Closed leaves the old status and both countdowns running, though
    // m_info has already been replaced.
    if (message->status <= Championship_Closed) {
        m_status = message->status;
        // m_status has to be set before this, because IsHeroChampionshipOpen reads it.
        m_seasonTime = IsHeroChampionshipOpen() ? float(message->time) : 0;
        // A closed championship has no next status to wait for. At 0 the countdown stands still
        // and triggers no request.
        m_statusTime = m_status == Championship_Closed ? 0 : float(message->nextTime);
    }
    HeroChampionshipFrame::m_pThis->RespHeroChampionshipInfo();
    // Once the line-ups are locked, an open editor is left and the player is told why.
    if (m_status == Championship_Locked && HeroChampionshipEditFrame::m_pThis.Shown()) {
        ReturnHome();
        ShowMsg(LineUpsLocked);
    }
    if (m_status == Championship_Open && isGuideDue())
        StepManager::m_pThis->PushGuideDelayCheck(Guide_HeroChampionship);
}

void Player_HeroChampionship::Update(float seconds) {
    for (float* left : {&m_seasonTime, &m_statusTime}) {
        // True just in the frame that crosses zero: with 0.5 left and 1 second passed it holds,
        // the countdown becomes 0, and in the next frame the first test fails. This keeps the
        // request from going out every frame.
        const bool ends = *left > 0 && *left <= seconds;
        *left = std::max(*left - seconds, 0.f);
        if (ends &&
            (HeroChampionshipFrame::m_pThis.Shown() || HeroChampionshipEditFrame::m_pThis.Shown() || isGuideDue()))
            RequestHeroChampionshipInfo();
    }
    if (HeroChampionshipFrame* hub = HeroChampionshipFrame::m_pThis.Shown()) hub->Update(seconds);
}

void Player_HeroChampionship::RefreshDailyData() {
    // The new day's allowances come from the tables, without waiting for the server. The next info
    // answer overwrites them.
    m_info.battles = StaticDB::GetChampionshipBattles();
    m_info.purchases = u8(StaticDB::GetChampionshipPurchases());
    if (HeroChampionshipFrame* hub = HeroChampionshipFrame::m_pThis.Shown()) hub->RefreshDailyData();
}

// ---- the line-up

std::vector<ChampionshipPlace> Player_HeroChampionship::GetTeam() const {
    // The places are copied out, so the result stays intact when a later answer replaces m_info.
    std::vector<ChampionshipPlace> team;
    for (const ChampionshipPlace place : m_info.team()) team.push_back(place);
    return team;
}

bool Player_HeroChampionship::IsHeroInTeam(int hero) const {
    return std::ranges::any_of(GetTeam(), [hero](ChampionshipPlace place) { return place.hero == hero; });
}

bool Player_HeroChampionship::MayFight(const Hero& hero) const {
    // The camps of the season come with the info answer, so the result can change when a new one
    // arrives.
    return hero.IsFreeToFight() && StaticDB::HeroCampIsInChampCampType(m_info.camps, hero.info->Race);
}

void Player_HeroChampionship::ReturnHome() {
    HeroChampionshipEditFrame* editor = HeroChampionshipEditFrame::m_pThis.Shown();
    // With no editor open nothing happens, so a caller needn't check first.
    if (!editor) return;
    editor->Close(true);
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    HeroChampionshipFrame::m_pThis->Show(true);
}

void Player_HeroChampionship::_saved(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE& message) {
    constexpr size_t Team = 112;
    // teamSize is both the counter and the write index below, so it must start at 0. An answer
    // without heroes leaves an empty team.
    m_info.teamSize = 0;
    for (const ChampionshipHero hero : message.heroes()) {
        // Place n goes to byte 112 + n * sizeof place. Copying bytes makes no demand on the
        // alignment of that spot.
        const ChampionshipPlace place{hero.id, hero.position};
        std::memcpy(m_info.bytes + Team + sizeof place * m_info.teamSize++, &place, sizeof place);
    }
    if (HeroChampionshipEditFrame* editor = HeroChampionshipEditFrame::m_pThis.Shown()) editor->Refresh();
}

// ---- battles

void Player_HeroChampionship::AttackChampionshipBattle() {
    if (Refuse(!m_info.teamSize, CHeroTeamMgr::NobodyFights)) return;
    HeroChampionshipFrame::m_pThis->Close(false);
    // The interlude also marks that the player is still waiting: the battle answer starts playback
    // only if it is shown.
    InterludeBattleFrame::m_pThis->PlayStart(InterludeBattle_Championship);
    GetBattleWatchPlayer()->ForgetReport();
    RequestHeroChampionshipBattle(true, GetTeam());
}

void Player_HeroChampionship::Server_RespHeroChampionshipBattle(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE* message) {
    // One message type serves three cases, told apart in this order: a refusal, a saved line-up,
    // and one half of a battle.
    if (message->isRefused) return InterludeBattleFrame::m_pThis->TurnBack();
    if (!message->isBattle) return _saved(*message);
    // Just 0 (the defending side) and 1 (the attacking side, which begins the battle) are known.
    if (message->begins > 1) return;
    (message->begins ? m_match.left : m_match.right) = message->side;
    m_match.seed = message->seed;
    m_match.map = message->map;
    if (!message->begins) return;
    // Counted at the second half, so a battle of two answers costs one attempt. At 0 it stays 0.
    if (m_info.battles) --m_info.battles;
    // The player has turned back, but the server has already decided the battle.
    if (!InterludeBattleFrame::m_pThis.Shown()) return;
    GetBattleWatchPlayer()->StartChampionshipBattle(m_match);
    n_SpellAoeLineCalc = message->spellAoeLine;
}

// ---- more battles, rewards and ranks

void Player_HeroChampionship::Server_RespHeroChampionshipBuyNum(const MSG_RESP_HERO_CHAMPIONSHIP_BUY_NUM* message) {
    // A failed purchase keeps the old numbers, but the screen is told in both cases.
    if (!message->result) {
        m_info.battles = message->battles;
        m_info.purchases = message->purchases;
    }
    HeroChampionshipFrame::m_pThis->RespHeroChampionshipInfo();
}

void Player_HeroChampionship::Server_RespHeroChampionshipReward() {
    m_info.reward = 0;
    HeroChampionshipFrame::m_pThis->RewardTaken();
}

void Player_HeroChampionship::OpenRanking() {
    m_opensRanking = true;
    RequestHeroChampionshipUserRankInfo(0, 0);
}

void Player_HeroChampionship::Server_RespChampionshipUserRank(const MSG_RESP_CHAMPIONSHIP_RANKINFO* message) {
    constexpr int Nobody = 101003;
    // A page doesn't tell its tab, so only the answer to the last question counts.
    if (Awaited::IsAsked<MSG_RESP_CHAMPIONSHIP_RANKINFO>()) return;
    // The wish to open is used up before the empty answer is refused. Otherwise a later page could
    // open the ranking unexpectedly.
    const bool opens = std::exchange(m_opensRanking, false);
    if (Refuse(message->count < 1, Nobody)) return;
    HeroChampionshipRankFrame* ranking = HeroChampionshipRankFrame::m_pThis;
    if (opens && !ranking->IsShow()) ranking->Show(HeroChampionshipFrame::m_pThis.Shown());
    ranking->RespChampionshipUserRank(*message);
}
