/*
 * Runs the battle screen as a chain of phases: ChangeStatus enters a phase, and _timeOver chooses
 * the next one when the clock has run out. Heroes enter, a short preparation follows, then the
 * fight, then a pause in which a cup flies to the winner. A replay holds its report from the
 * start, a city battle gets the results of its three rounds in one message, and other battles wait
 * for the server after each round. A filled m_report means that the result is known, and
 * _showReport runs it at the end.
 */
#include "Classes/UI/Arena/Best3BattleFrame.h"

#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Arena/Best3BattleReportFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/SeasonCities/NGBBattleReportFrame.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "uitoolkit/D_Control.h"

constexpr const char* Flyer = "ImageCupIconPlay";
constexpr size_t Cups = 3;

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
static bool isReplay() { return state() == State_PvpReport; }
static bool isCity() { return state() == State_NgbBuildingBattle; }

void Best3BattleFrame::_initUI() {
    Get(Flyer)->setIgnoreAnchor(false);  // its places are meant for its middle
    Click("#BottomCenter.BtnEndOne", [this] { _skip(false); });
    Click("#BottomCenter.BtnEndAll", [this] { _skip(true); });
}

void Best3BattleFrame::_initData() {
    m_round = 0;
    m_won = {};
    m_report = nullptr;
    // The closure holds a copy of the report, so the messages of a replay must have come before
    // the screen opens. As m_report is then set for the whole replay, _decide turns down results
    // during it.
    if (isReplay())
        m_report = [report = GetReport(Camp_Defender)] { Best3BattleReportFrame::m_pThis->ShowPvpReport(report); };
    // ChangeStatus ignores a phase that is already set. Without this reset, a battle closed while
    // its heroes were entering would leave the next one without heroes.
    m_status = Best3_None;
    m_untilSkip = float(StaticDB::GetNGBInfo().FightTime);
    _showSides();
    Visible({{Flyer, false}, {BattleScreen::EndButton, !isCity()}, {"#BottomCenter", false}});
    ChangeStatus(Best3_WaitHero);
}

void Best3BattleFrame::Close(bool animated) {
    if (IsShow()) {
        // The next step of _sendHeroes waits here as an action; stopping it keeps heroes from
        // being sent after the screen has closed.
        Get("CanvasCenter")->stopAllActions();
        Get(Flyer)->stopAllActions();  // it would light its cup in the next battle
        Player_Holy::m_pThis->BattleHolyClear();
    }
    BattleCourseFrame::Close(animated);
}

// A replayed round has a single cup, and its winner is known.
void Best3BattleFrame::_showSides() {
    const MSG_RESP_PVP_BATTLE_REPORT& report = GetReport(Camp_Defender);
    Text("LeftCanvs.NameLabel", "%s", isReplay() ? report.Name() : GetDungePlayer()->GetName());
    Text("RightCanvs.NameLabel", "%s", isReplay() ? GetReport(Camp_Attacker).Name() : GetMainPlayer()->GetName());
    // Two cups win a battle, so two places per side are enough. A city battle plays its third
    // round even after 2:0, so one side may take three. A replay has a single round.
    const size_t shown = isReplay() ? 1 : isCity() ? Cups : Cups - 1;
    for (const auto& [side, hasWon] :
         {std::pair("LeftCanvs", !report.attackersWon), {"RightCanvs", report.attackersWon}})
        for (size_t cup = 1; cup <= Cups; ++cup) {
            const std::string path = FormatText("%s.CupImg%d", {side, int(cup)});
            Visible(path, cup <= shown);
            Grey(path, !isReplay() || !hasWon);
        }
}

// ---- the phases

void Best3BattleFrame::ChangeStatus(E_Best3BattleStatus status) {
    constexpr float PrepareTime = 1.5f, Margin = 0.5f;
    // A repeated call must not restart the clock or send the heroes again. _decide relies on this
    // when it asks for Best3_RoundEnd during a pause that is already running.
    if (status == m_status) return;
    m_status = status;
    _offerSpeed(status == Best3_Battle);
    Visible("CanvasProtector", false);
    for (const char* skip : {"#BottomCenter.BtnEndOne", "#BottomCenter.BtnEndAll"})
        Enable(skip, status < Best3_RoundEnd);
    switch (status) {
        case Best3_WaitHero:
            m_isTold = false;
            Visible("CanvasCenter.CanvasTime.LabelTime", false);
            return _sendHeroes(Camp_Defender);
        case Best3_Prepare:
            return _startClock(PrepareTime, BattleScreen::Preparing);
        case Best3_Battle:
            _beginBattle();
            return _startClock(StaticDB::GetBest3Limits().seconds + Margin, BattleScreen::Fighting);
        default:
            // Both end phases stop the clock, so a pause has to be started after the change of
            // status; started before it, the pause would be cut off here.
            _stopClock();
            Visible("CanvasCenter.CanvasTime.LabelTime", false);
            return ActionPlayer::GetInstance()->ClearEnterEffect(false);
    }
}

// The defenders come first, the attackers a moment later.
void Best3BattleFrame::_sendHeroes(int side) {
    constexpr float Between = 0.12f;
    // A skip may change the phase between two steps, and the chain then ends here. Undisturbed,
    // the defenders enter at 0 s, the attackers at 0.12 s, and Best3_Prepare begins at 0.24 s.
    if (m_status != Best3_WaitHero) return;
    if (side > Camp_Attacker) return ChangeStatus(Best3_Prepare);
    GetDungePlayer()->DoBest3HeroEnter(side);
    using namespace engine::act;
    Get("CanvasCenter")->runAction(sequence({delay(Between), call([=, this] { _sendHeroes(side + 1); })}));
}

void Best3BattleFrame::Update(float seconds) {
    BattleCourseFrame::Update(seconds);
    if (!isCity() || m_status == Best3_BattleEnd) return;
    // Counts at the speed of the battle: with m_speed at 2, 30 seconds pass in 15. The time is set
    // once per battle, so the skip buttons stay in the later rounds too.
    m_untilSkip -= seconds * float(m_speed);
    Visible("#BottomCenter", m_untilSkip <= 0);
}

void Best3BattleFrame::_beginBattle() {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->SetDefenderBattlePower(0, 0);
    battles->Start(state());
    _castOpening();
    BattleScreen::ShowProtector(*this, GetDungePlayer()->GetAttackHeroes());
}

// The battleground adds a spell of its own.
void Best3BattleFrame::_castOpening() {
    constexpr u16 OfTheRing = 53;
    std::vector<u16> spells{OfTheRing};
    // The fixed spell is the default. A replay takes the spell in the defenders' report, a season
    // battle the one from GetPvpSeasonInfo(0), and a city battle the list in its message, cast for
    // the defenders instead of the attackers.
    if (isReplay()) spells = {GetReport(Camp_Defender).spell};
    if (state() == State_SeasonBattle) spells = {GetDungePlayer()->GetPvpSeasonInfo(0).spell};
    if (isCity()) spells.clear();
    if (isCity())
        for (u16 spell : m_attack.spells()) spells.push_back(spell);
    for (u16 spell : spells)
        if (const T_MagicInfo* magic = StaticDB::GetMagicInfo(spell); magic && !magic->levels.empty()) {
            engine::Ptr<INode> caster;
            BattleScreen::CastFromNowhere(caster, *magic, u16(magic->levels[0].SkillID),
                                          isCity() ? Camp_Defender : Camp_Attacker, 0);
        }
}

void Best3BattleFrame::_timeOver() {
    if (m_status == Best3_Prepare) return ChangeStatus(Best3_Battle);
    if (m_status == Best3_Battle) {
        SceneBattleInterface::Instance()->FinishAttack();  // ends the battle in the way of its mode
        return SceneBattleInterface::Instance()->EndBattle();
    }
    if (m_status != Best3_RoundEnd) return;
    // In a city battle m_report is filled before the rounds are played, so it doesn't mark the end
    // there; _nextRound counts the rounds instead.
    if (m_report && !isCity()) return _showReport();
    _isDecided() ? ChangeStatus(Best3_BattleEnd) : _nextRound();  // the result opens its report when it comes
}

// After two records the battle stands 2:0 or 1:1, and equal winners mean that no third round is
// needed. A city battle knows m_won beforehand and plays on, so there the answer is false.
bool Best3BattleFrame::_isDecided() const { return !isCity() && m_round == 2 && m_won[0] == m_won[1]; }

void Best3BattleFrame::FinishRound() {
    // The phase is tested first, so a call outside the fight doesn't use up m_isTold. Afterwards
    // the clock stands still until the server's message starts the pause.
    if (m_status != Best3_Battle || std::exchange(m_isTold, true)) return;
    my<Player_Attack>()->FinishAttack(0);
    ChangeStatus(Best3_RoundEnd);
}

void Best3BattleFrame::_nextRound() {
    if (isCity()) {
        if (m_round == Cups) return _showReport();
        GetDungePlayer()->Server_RespNGBBattleRound(&m_attack, m_round);
    } else {
        MSG_RESP_BEST3_BATTLE_ROUND next{};
        next.next = u8(m_round + 1);
        next.isSeason = state() == State_SeasonBattle;
        GetDungePlayer()->Server_RespBest3BattleRound(&next);
    }
    ChangeStatus(Best3_WaitHero);
}

// If the player ends the battle, the server is asked for the result. If no answer comes, the next tap leads home.
void Best3BattleFrame::_end() {
    if (m_report && (m_status == Best3_RoundEnd || isReplay())) {
        SceneBattleInterface::Instance()->EndBattle();
        return _showReport();
    }
    if (m_status == Best3_BattleEnd) return BattleScreen::Leave();
    constexpr u8 GivesUp = 1;
    // At 2:0 the battle is already won or lost, so leaving it then isn't sent as giving up.
    if (!_isDecided()) my<Player_Attack>()->FinishAttack(GivesUp);
    SceneBattleInterface::Instance()->EndBattle();
    ChangeStatus(Best3_BattleEnd);
}

// ---- the server's word

void Best3BattleFrame::ShowBattleRoundReport(const MSG_RESP_BEST3_BATTLE_ROUND* message) {
    constexpr float Pause = 4.5f, ShortPause = 2.5f;
    // The message names the coming round, counted from 1: with m_round 0 it must be 2, with
    // m_round 1 it must be 3. A repeat fails because m_round has moved on. The result of a third
    // round comes through _decide.
    if (!IsShow() || m_report || m_status == Best3_BattleEnd || message->next != m_round + 2 || message->next > Cups)
        return;
    const bool isShort = m_round == 1 && !m_won[0];
    ChangeStatus(Best3_RoundEnd);
    // The winner is stored before the effect starts, since _cup counts m_won up to this round. The
    // effect gets the old value of m_round.
    m_won[m_round] = message->won == 1;
    _playNobilityEffect(m_round++);
    _startPause(isShort ? ShortPause : Pause);
}

bool Best3BattleFrame::_decide(const std::array<u8, 3>& won, std::function<void()> report) {
    constexpr float Pause = 2.5f;
    if (!IsShow() || m_report || m_round >= Cups) return false;
    const bool hasCup = _isDecided();  // the last round's record has brought it
    m_won = won;
    m_report = std::move(report);
    // The player has ended the battle or the pause has passed, so the report opens at once.
    if (m_status == Best3_BattleEnd) {
        _showReport();
    } else {
        ChangeStatus(Best3_RoundEnd);
        if (!hasCup) _playNobilityEffect(m_round);
        if (!m_isRunning) _startPause(Pause);
    }
    return true;
}

bool Best3BattleFrame::ShowBattleReport(const MSG_RESP_BEST3_BATTLE_RESULT* message) {
    // Both numbers are copied now, so the report shows the values from when the result came, even
    // if the player's data changes during the pause.
    const u32 reputation = my<Player_Wealth>()->GetReputation(), score = u32(my<Player_Best3>()->GetBest3Info().score);
    return _decide(message->won,
                   [=, result = *message] { Best3BattleReportFrame::m_pThis->Show(reputation, score, result); });
}

void Best3BattleFrame::ShowSeasonBattleResult(const MSG_RESP_SEASON_BATTLE_RESULT* message) {
    _decide(message->won, [result = *message] { Best3BattleReportFrame::m_pThis->ShowPvp(result); });
}

void Best3BattleFrame::_showReport() {
    ChangeStatus(Best3_BattleEnd);
    Visible({{BattleScreen::EndButton, true}, {"#BottomCenter", false}});
    m_report ? m_report() : BattleScreen::Leave();  // another screen may have covered the report since the result came
}

// ---- a round that is seen again

void Best3BattleFrame::ShowBattleReportPvp(const MSG_RESP_PVP_BATTLE_REPORT* message) {
    m_reports[message->attacks != 0] = *message;
}

void Best3BattleFrame::FinishReportPlay() {
    if (m_status == Best3_Battle) _showReport();
}

// ---- the alliances' season

void Best3BattleFrame::ShowBattleReportNGB(const MSG_RESP_NGB_ATTACK_BUILDING* message) {
    constexpr int Nobody = 101013;
    if (!IsShow()) return;
    m_attack = *message;
    for (size_t round = 0; round < Cups; ++round) m_won[round] = message->HasWon(round);
    m_report = [attack = *message] { NGBBattleReportFrame::m_pThis->Show(attack); };
    if (message->defender < 1) TextId("LeftCanvs.NameLabel", Nobody);
}

void Best3BattleFrame::FinishNGBReportPlay() {
    if (IsShow() && m_status == Best3_Battle) _endCityRound();
}

void Best3BattleFrame::_endCityRound() {
    constexpr float Pause = 4.5f, LastPause = 2.5f;
    // Asked before m_round rises. With winners 1, 1, 0 the second round already gets the short
    // pause; with 1, 0, 1 only the third does.
    const bool isDecided = m_round == 2 || (m_round == 1 && m_won[0] == m_won[1]);
    ChangeStatus(Best3_RoundEnd);
    _playNobilityEffect(m_round++);
    _startPause(isDecided ? LastPause : Pause);
}

void Best3BattleFrame::_skip(bool all) {
    if (m_status == Best3_BattleEnd) return;
    if (all) {
        SceneBattleInterface::Instance()->EndBattle();
        _showReport();
    } else if (m_status < Best3_RoundEnd) {
        // The round is ended first, so the status is no longer Best3_Battle when EndBattle runs,
        // and a call of FinishNGBReportPlay from there would not count the round again.
        _endCityRound();
        SceneBattleInterface::Instance()->EndBattle();
    }
}

// ---- the cups

D_Control* Best3BattleFrame::_cup(size_t round) {
    // Counts how often this round's winner has won so far: with winners 1, 0, 1 the third round
    // gives 2, and so RightCanvs.CupImg2. Later rounds are left out, as a city battle knows them
    // beforehand.
    const auto alike = std::count(m_won.begin(), m_won.begin() + i64(round) + 1, m_won[round]);
    return Get(FormatText("%s.CupImg%d", {m_won[round] ? "RightCanvs" : "LeftCanvs", int(alike)}));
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
    flyer->setOpacity(0);
    _playUIEffect(Shine, flyer);
    // Fade, wait and flight take 0.5 + 0.5 + 0.6 = 1.6 s, and the cup's swelling 0.4 s more. These
    // 2 s fit into the shortest pause of 2.5 s, so the cup is lit before the next round or the
    // report.
    flyer->runAction(sequence(
        {fadeIn(0.5f), delay(0.5f), together({sineIn(moveTo(0.6f, to)), scaleTo(0.5f, 0.2f)}), call([this, flyer, cup] {
             flyer->setVisible(false);
             _stopUIEffect(flyer);
             cup->SetGray(false);
             cup->runAction(sequence({scaleBy(0.2f, 1.3f), scaleBy(0.2f, 1 / 1.3f)}));
             _playUIEffect(cup, {Lit, LitToo});
         })}));
}
