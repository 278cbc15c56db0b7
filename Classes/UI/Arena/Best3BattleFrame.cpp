#include "Classes/UI/Arena/Best3BattleFrame.h"

#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Arena/Best3BattleReportFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

constexpr const char* Flyer = "ImageCupIconPlay";
constexpr size_t Cups = 3;

static const EachFrame s_update([](float seconds) {
    if (auto* battle = Best3BattleFrame::m_pThis.Shown()) battle->Update(seconds);
});

void Best3BattleFrame::_initUI() {
    BattleCourseFrame::_initUI();
    GetControl(Flyer)->setAnchor({0.5f, 0.5f});
}

void Best3BattleFrame::_initData() {
    BattleCourseFrame::_initData();
    m_round = 0;
    m_won = {};
    m_isOver = false;
    m_status = Best3_None;
    Text("LeftCanvs.NameLabel", "%s", GetDungePlayer()->GetName());
    Text("RightCanvs.NameLabel", "%s", GetMainPlayer()->GetName());
    for (const char* side : {"LeftCanvs", "RightCanvs"})
        for (size_t cup = 1; cup <= Cups; ++cup) {
            const std::string path = FormatText("%s.CupImg%d", {side, int(cup)});
            Visible(path, cup < Cups);
            Grey(path);
        }
    Visible(Flyer, false);
    ChangeStatus(Best3_WaitHero);
}

// ---- the phases

void Best3BattleFrame::ChangeStatus(E_Best3BattleStatus status) {
    constexpr float PrepareTime = 1.5f, Margin = 0.5f;
    if (status == m_status) return;
    m_status = status;
    _offerSpeed(status == Best3_Battle);
    Visible("CanvasProtector", false);
    switch (status) {
        case Best3_WaitHero:
            m_isTold = false;
            return _sendHeroes();
        case Best3_Prepare:
            return _startClock(PrepareTime, BattleScreen::Preparing);
        case Best3_Battle:
            _beginBattle();
            return _startClock(StaticDB::GetBest3Limits().seconds + Margin, BattleScreen::Fighting);
        default:
            _stopClock();
            return ActionPlayer::GetInstance()->ClearEnterEffect(false);
    }
}

void Best3BattleFrame::_sendHeroes() {
    for (int side : {Camp_Defender, Camp_Attacker}) GetDungePlayer()->DoBest3HeroEnter(side);
    ChangeStatus(Best3_Prepare);
}

void Best3BattleFrame::_beginBattle() {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->SetDefenderBattlePower(0, 0);
    battles->Start(GameLogic::m_pThis->GetState());
    BattleScreen::ShowProtector(*this, GetDungePlayer()->GetAttackHeroes());
}

void Best3BattleFrame::_timeOver() {
    if (m_status == Best3_Prepare) return ChangeStatus(Best3_Battle);
    if (m_status == Best3_Battle) {
        FinishRound();
        return SceneBattleInterface::Instance()->EndBattle();
    }
    if (m_status == Best3_RoundEnd) m_isOver ? _showReport() : _nextRound();
}

void Best3BattleFrame::FinishRound() {
    if (m_status != Best3_Battle || std::exchange(m_isTold, true)) return;
    my<Player_Attack>()->FinishAttack(0);
    ChangeStatus(Best3_RoundEnd);
}

void Best3BattleFrame::_nextRound() {
    MSG_RESP_BEST3_BATTLE_ROUND next{};
    next.next = u8(m_round + 1);
    GetDungePlayer()->Server_RespBest3BattleRound(&next);
    ChangeStatus(Best3_WaitHero);
}

// Whoever has enough is told the result. If no answer comes, the next tap leads home.
void Best3BattleFrame::_end() {
    if (m_status == Best3_RoundEnd && m_isOver) return _showReport();
    if (m_status == Best3_BattleEnd) return BattleScreen::Leave();
    constexpr u8 GivesUp = 1;
    my<Player_Attack>()->FinishAttack(GivesUp);
    SceneBattleInterface::Instance()->EndBattle();
    ChangeStatus(Best3_BattleEnd);
}

// ---- the server's word

void Best3BattleFrame::ShowBattleRoundReport(const MSG_RESP_BEST3_BATTLE_ROUND* message) {
    constexpr float Pause = 4.5f;
    if (!IsShow() || m_isOver || m_status == Best3_BattleEnd || message->next != m_round + 2) return;
    ChangeStatus(Best3_RoundEnd);
    m_won[m_round] = message->won == 1;
    _playNobilityEffect(m_round++);
    _startClock(Pause);
}

bool Best3BattleFrame::ShowBattleReport(const MSG_RESP_BEST3_BATTLE_RESULT* message) {
    constexpr float Pause = 2.5f;
    if (!IsShow() || std::exchange(m_isOver, true)) return false;
    m_result = *message;
    m_won = message->won;
    m_reputationBefore = my<Player_Wealth>()->GetReputation();
    m_scoreBefore = u32(my<Player_Best3>()->GetBest3Info().score);
    if (m_status == Best3_BattleEnd) {
        _showReport();
    } else {
        ChangeStatus(Best3_RoundEnd);
        _playNobilityEffect(m_round);
        _startClock(Pause);
    }
    return true;
}

void Best3BattleFrame::_showReport() {
    ChangeStatus(Best3_BattleEnd);
    Best3BattleReportFrame::m_pThis->Show(m_reputationBefore, m_scoreBefore, m_result);
}

// ---- the cups

D_Control* Best3BattleFrame::_cup(size_t round) {
    const auto alike = std::count(m_won.begin(), m_won.begin() + i64(round) + 1, m_won[round]);
    return GetControl(FormatText("%s.CupImg%d", {m_won[round] ? "RightCanvs" : "LeftCanvs", int(alike)}));
}

// A cup appears in the middle and flies to the winner's side.
void Best3BattleFrame::_playNobilityEffect(size_t round) {
    constexpr int Sound_Cup = 801, Shine = 13, Lit = 36, LitToo = 37;
    using namespace engine::act;
    D_Control *flyer = GetControl(Flyer), *cup = _cup(round);
    if (!flyer || !cup) return;
    AudioManager::m_pThis->PlayEffect(Sound_Cup, false);
    const engine::Size size = cup->getContentSize(), window = flyer->getParent()->getContentSize();
    const engine::Point middle = cup->getPosition() + engine::Point(size.width / 2, size.height / 2);
    const engine::Point to = flyer->getParent()->toNode(cup->getParent()->toWorld(middle));
    flyer->stopAllActions();
    flyer->setVisible(true);
    flyer->setPosition({window.width / 2, window.height * 2 / 3});
    flyer->setScale(1.5f);
    _playUIEffect(Shine, flyer);
    flyer->runAction(
        sequence({delay(1), together({sineIn(moveTo(0.6f, to)), scaleTo(0.5f, 0.2f)}), call([this, flyer, cup] {
                      flyer->setVisible(false);
                      _stopUIEffect(flyer);
                      cup->SetGray(false);
                      cup->runAction(sequence({scaleBy(0.2f, 1.3f), scaleBy(0.2f, 1 / 1.3f)}));
                      _playUIEffect(cup, {Lit, LitToo});
                  })}));
}
