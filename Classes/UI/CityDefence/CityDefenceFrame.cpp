/*
 * Drives a defence as a chain of statuses, mostly moved on by the clock. Show starts
 * Defence_Prepare; when its time is over the mode calls the enemies, and BeginBattle marks them as
 * placed. The fight ends by time, by the last attacker's death or by the player, and each way
 * leads through RequestFinishBattle to Defence_AwaitResult. From there the mode sets the status,
 * and the clock leads through Defence_Pause and Defence_Reward to _goOn. The order of the enum
 * matters, because statuses above Defence_Fight mean that the result has been requested.
 */
#include "Classes/UI/CityDefence/CityDefenceFrame.h"

#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/SceneBattleProcessor.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Banner = "LabelBattleBegin";
constexpr float PauseTime = 1.5f, AttackTime = 180.5f;  // seconds

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }

CityDefenceFrame::CityDefenceFrame(const char* layout, E_Game_State state, const BattleScreen::ClockStyle& style)
    : BattleCourseFrame(layout, 0, {.style = style}), m_state(state) {}

void CityDefenceFrame::_beginUI() {
    BattleCourseFrame::_beginUI();
    Get(Banner)->setAnchor({0.5f, 0.5f});
}

void CityDefenceFrame::_beginData() {
    BattleCourseFrame::_beginData();
    ActionPlayer::GetInstance()->PlayEnterHeroEffect();
    // Without this, a screen that is opened again could still hold Defence_Prepare, and
    // ChangeStatus would ignore the new start.
    m_status = Defence_None;
    Visible(Banner, false);
    _showName();
    Listen(SessionResumed, &CityDefenceFrame::_callAgain);
}

void CityDefenceFrame::Show() {
    BaseFrame::Show();
    if (IsShow() && state() == m_state) ChangeStatus(Defence_Prepare);
}

void CityDefenceFrame::_showName() {
    if (const std::string name = _battleName(); !name.empty()) Text("LabelBattleId", name);
}

// ---- course of the battle

void CityDefenceFrame::ChangeStatus(E_DefensiveBattleStatus status) {
    // A repeated status does not restart the clock, which is why BeginBattle starts it itself.
    if (status == m_status) return;
    m_status = status;
    const bool isFight = status == Defence_Fight;
    _offerSpeed(isFight);
    Stage::m_pThis->SetSpeedUp(m_speed, false);  // also between the fights
    Visible("CanvasProtector", isFight && Player_Camp::m_pThis->IsCampProtectorActive());
    switch (status) {
        case Defence_Prepare:
            return _startClock(PauseTime, BattleScreen::Preparing);
        case Defence_Fight: {
            std::vector<Hero*> posted;
            // Heroes without a site are not posted in the city and are left out.
            for (const auto& [id, hero] : GetChoosePlayer()->GetHeroList())
                if (hero->GetHeroSiteID()) posted.push_back(hero);
            BattleScreen::ShowProtector(*this, posted);
            // The field is still empty. Without this flag CheckFinishAttack would take that for a
            // victory and end the fight at once.
            m_areThere = false;
            return _startClock(AttackTime, BattleScreen::Fighting);
        }
        case Defence_Pause:
        case Defence_Reward:
            return _startPause(PauseTime);
        default:
            // While a result or a reward is awaited, and after the run, no clock may move the
            // course on.
            _stopClock();
    }
}

// Defence_Reward falls under the default: once the card has been seen, the mode goes on.
void CityDefenceFrame::_timeOver() {
    switch (m_status) {
        case Defence_Prepare:
            return _callEnemies();
        case Defence_Fight:
            return RequestFinishBattle();
        case Defence_Pause:
            return _showReward();
        default:
            return _goOn();
    }
}

// Asks for the enemies again, because the answer may be lost.
void CityDefenceFrame::_callAgain() {
    constexpr u16 AsksMonsters = 1830, AsksHeroes = 1846;
    // The enemies have been called if the clock of Defence_Prepare has run out, or if the fight
    // has begun but nobody has been placed yet.
    const bool areCalled = m_status == Defence_Prepare ? !m_isRunning : m_status == Defence_Fight && !m_areThere;
    const NetMessage* net = NetMessage::Instance();
    // A request that still waits in the queue will go out by itself, so asking again would double
    // it.
    if (areCalled && !net->IsQueued(AsksMonsters) && !net->IsQueued(AsksHeroes)) _callEnemies();
}

void CityDefenceFrame::BeginBattle() {
    ChangeStatus(Defence_Fight);
    _startClock(AttackTime, BattleScreen::Fighting);  // begins anew, because the enemies may have come late
    // Must follow ChangeStatus, which clears the flag when it enters the fight.
    m_areThere = true;
    auto* banner = Get<D_Label>(Banner);
    banner->stopAllActions();
    banner->setVisible(true);
    banner->setScale(1);
    Text(Banner, _battleName());
    banner->FadeOut(2);
}

// ---- the end of a battle

void CityDefenceFrame::MonsterSoldierDead(int id) { _buryMonster(0, id); }
void CityDefenceFrame::MonsterHeroDead(int id) { _buryMonster(1, id); }

void CityDefenceFrame::_buryMonster(int kind, int id) {
    // The frame of State_DefensiveBattle also reports losses while the game is in
    // State_TeamDefendBattle.
    const bool isTeams = m_state == State_DefensiveBattle && state() == State_TeamDefendBattle;
    if (state() != m_state && !isTeams) return;
    // The loss is reported before the check, which may request the finish of the battle. Kind 0 is
    // a soldier, 1 a hero.
    RequesDefenderBattleLosing(kind, id, -1, -1);
    CheckFinishAttack();
}

void CityDefenceFrame::CheckFinishAttack() {
    const bool isFight = m_status == Defence_Fight && m_areThere;
    if (isFight && !SceneBattleProcessor::Instance()->GameObjectNum(Camp_Attacker)) RequestFinishBattle();
}

void CityDefenceFrame::RequestFinishBattle() {
    // The clock and the last death may both ask for the end; after the first request the status is
    // past Defence_Fight and the second does nothing.
    if (!IsShow() || m_status > Defence_Fight) return;
    my<Player_Attack>()->FinishAttack(0);
    ChangeStatus(Defence_AwaitResult);
}

void CityDefenceFrame::_end() {
    if (m_status > Defence_Fight) return;
    SceneBattleProcessor::Instance()->EndBattle();
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    RequestFinishBattle();
}

void CityDefenceFrame::_endRun() {
    ChangeStatus(Defence_Over);
    SceneBattleProcessor::Instance()->EndBattle();
}

void CityDefenceFrame::ReturnHome() {
    // Nothing happens if the game has already left this mode, so another state is not sent home by
    // mistake.
    if (state() != m_state) return;
    GameStateMgr::GoHome();
    GetChoosePlayer()->ResetAll();
    my<Player_HeroGrowth>()->ReflashHeroTower();
    _leave();
}
