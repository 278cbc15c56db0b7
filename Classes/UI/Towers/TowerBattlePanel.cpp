/*
 * Drives the controls over a running battle: its clocks, counters, announcements, speed and the
 * button that calls a wave early. Bind has to come first, because it creates m_flights, which
 * Begin and Stop clear. Begin sets m_instance, resets m_state and starts the battle; afterwards
 * the battle reports changes through UpdateWave and its siblings, while Update reads the battle's
 * time for the clocks. EndBattle requests the result but keeps m_instance, so IsFighting stays
 * true until Stop clears it.
 */
#include "Classes/UI/Towers/TowerBattlePanel.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessTalent.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Journey/EndlessJourneyHeroInfoFrema.h"
#include "Classes/UI/Journey/JourneyTexts.h"
#include "Classes/UI/Towers/TowerDefenseHeroInfoFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

static EndlessTowerInterface* tower() { return EndlessTowerInterface::Instance(); }
static const EndlessTowerProcessor* battle() { return EndlessTowerProcessor::Instance(); }

void TowerBattlePanel::Bind() {
    _hideNews();  // which may lie beside the battle's canvas, over the list of levels
    m_screen.Click("#CanvasFight.TopCanvas.BtnClose", [this] { _askToLeave(); });
    m_screen.Click("#BtnBox", [] { tower()->GetAwardBox(); });
    m_screen.Click("#BtnHero", [this] {
        if (IsJourney()) return EndlessJourneyHeroInfoFrema::m_pThis->Show(true);
        TowerDefenseHeroInfoFrame::m_pThis->Show(true);
    });
    // The speed goes 1, 2, 4 and then back to 1.
    m_screen.Click("#BtnSpeed", [this] { _setSpeed(m_speed < 4 ? m_speed * 2 : 1); });
    m_screen.Click("#CanvasFight.BtnBattle", [this] { _callWave(); });
    // Flying rewards hang on this one node, above the fight's canvas, so that Begin and Stop can
    // clear them all at once.
    m_flights = Node::create();
    m_screen.Get("#CanvasFight")->addChild(m_flights, 10);
    journey.Bind([this] { return _mayCall(); },
                 [this](int boss, int text) {
                     constexpr float Shortly = 2;
                     _announceCall(boss, text, Shortly);
                 });
}

void TowerBattlePanel::_hideNews() {
    m_screen.Visible({{"#CanvasFight.CanvasSuperBossTip", false},
                      {"#ImgWarning", false},
                      {"#Rounds", false},
                      {"#ItemNode", false},
                      {"#BagCanvas", false},
                      {"#BossTip0", false},
                      {"#BossTip1", false},
                      {"#BossTip2", false}});
}

// Also false when no battle is on, because m_instance is null then.
bool TowerBattlePanel::IsJourney() const { return m_instance && m_instance->Type == T_TDInstace::Journey; }

// ---- beginning and end

void TowerBattlePanel::Begin(const T_TDInstace& instance, const MSG_RESP_GCS_BATTLE_DATA& data) {
    constexpr int Level = 165017;
    constexpr size_t MoreCalls = 15;  // index among the talents
    // Set first, because IsJourney and the Update methods called below depend on it. The state is
    // reset before the battle starts, so that nothing the battle reports while starting is wiped.
    m_instance = &instance;
    m_state = {};
    m_cards.clear();
    m_fighters.clear();
    for (const Fighter fighter : data.heroes())
        if (fighter.hero) m_fighters.push_back(fighter);
    // Being stable, the sort keeps the message's order for fighters with equal values.
    std::ranges::stable_sort(m_fighters, {}, [](const Fighter& fighter) { return fighter.values[0]; });  // by site
    m_flights->removeAllChildren();
    const bool isChallenge = instance.Type == T_TDInstace::Challenge;
    m_screen.TextId("#CanvasFight.TopCanvas.NameLabel", isChallenge ? Phrase::ChallengeNumber : Level,
                    isChallenge ? instance.Name : instance.ID);
    if (IsJourney()) m_screen.TextId("#CanvasFight.TopCanvas.NameLabel", GetJourneyTitle(instance.ID));
    // Index 15 of the legacies belongs to talent 16, hence the + 1. Without a row, or with a level
    // of 0, there are no further calls.
    const T_EndlessTalent* calls = StaticDB::GetEndlessTalent(int(MoreCalls) + 1, data.legacies[MoreCalls]);
    m_moreCalls = calls && data.legacies[MoreCalls] ? calls->Parameter : 0;
    _hideNews();
    // A kept speed serves for one battle: the exchange puts 1 back, so the battle after it starts
    // slowly unless Stop(true) keeps the speed again.
    _setSpeed(std::exchange(m_nextSpeed, 1));
    UpdateBattleBox(0);
    // Level 1 rather than 0, so that the label and the bar's maximum are set anew as well.
    UpdateLordExp(0, 1);
    tower()->Tower(data, instance.MonGroup, IsJourney() ? &my<Player_Journey>()->GetEndlessBattleEx() : nullptr);
    journey.Begin(IsJourney());
    // These read from the battle, so they must follow its start above. As m_state.wave is 0 by
    // now, a first wave of 1 counts as new and is announced.
    UpdateWave(battle()->monsters.GetWave());
    UpdateMonNum(battle()->monsters.GetNumber());
    Update();  // the next one may come a second later
}

void TowerBattlePanel::Update() {
    if (!m_instance || m_state.isOver) return;
    const i64 now = tower()->GetBattleMSecTime();
    _showTime(now);
    _showCall(now);
    _warn(now);
    if (IsJourney()) journey.Update();
}

void TowerBattlePanel::KeepCards() {
    // An empty list doesn't replace the cards kept earlier, so GetCards still has them once the
    // battle has none to give.
    if (!battle()->GetCardInfo().empty()) m_cards = battle()->GetCardInfo();
}

void TowerBattlePanel::EndBattle(bool isLeft) {
    if (!m_instance) return;
    // The first call marks the battle as over and requests the result. A later call requests
    // nothing more; it can only leave the battle.
    if (std::exchange(m_state.isOver, true)) {
        // leaves without the report, which may never come
        if (isLeft) TowerDefenseMainFrame::m_pThis->LeaveBattle(false);
        return;
    }
    // The time and the cards are read while the battle still runs, before EndBattle below stops
    // it.
    const u32 time = tower()->GetBattleMSecTime();
    KeepCards();
    tower()->EndBattle();
    RequestFinishBattle(isLeft, time);
}

void TowerBattlePanel::Stop(bool goesOn) {
    // Done even if no battle is on, so that a speed kept for a next stage that never began isn't
    // used by a later battle.
    if (!goesOn) m_nextSpeed = 1;
    // Clearing m_instance here makes a second Stop return at once, and turns the Update methods
    // that test it into no-ops.
    if (!std::exchange(m_instance, nullptr)) return;
    // Must precede _setSpeed(1), which overwrites m_speed. A stage left at speed 4 stores 4 here,
    // and the next Begin takes it up.
    if (goesOn) m_nextSpeed = m_speed;
    tower()->EndBattle();
    _setSpeed(1);
    m_flights->removeAllChildren();
}

void TowerBattlePanel::_askToLeave() {
    constexpr int Leave = 182013, LeaveJourney = 182111, EndIt = 182112, Red = 3;
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, IsJourney() ? LeaveJourney : Leave, [this](bool leaves, int) {
        if (leaves) EndBattle(true);
    });
    AlertSimpleFrame::m_pThis->SetButtonOKTextId(IsJourney() ? EndIt : Phrase::Leave);
    AlertSimpleFrame::m_pThis->SetButtonOKImage(Red);
}

void TowerBattlePanel::_setSpeed(int speed) {
    m_speed = speed;
    Stage::m_pThis->SetSpeedUp(speed, false);
    m_screen.Text("#BtnSpeed.Label", "%d", speed);
}

// ---- clocks

// Shows the time until the next wave comes, or the boss leaves, or else the battle ends.
void TowerBattlePanel::_showTime(i64 now) {
    const i64 next = _nextWave(), end = i64{battle()->GetMaxBattleTime()} * 1000;
    // The first of the three times that isn't 0 wins: the next wave, then the boss's departure,
    // then the end of the battle.
    const i64 until = next ? next : m_state.bossLeaves ? m_state.bossLeaves : end;
    // Seconds are rounded down and never negative: with the target at 12500 and now at 10000, 2500
    // ms are left and "02s" is shown. While the battle's time is still 0, the label shows 0.
    m_screen.Text("#CanvasFight.TopInfo.LabelTime", "%02ds", now ? std::max<i64>(until - now, 0) / 1000 : 0);
}

// Journeys find their waves by difficulty and combination, other battles by the monster group.
// UpdateCombination must therefore have been called before a journey's time is right.
i64 TowerBattlePanel::_nextWave() const {
    const int wave = m_state.wave + 1;
    if (!IsJourney()) return StaticDB::GetNextWaveTime(m_instance->MonGroup, wave);
    return StaticDB::GetNextEndelseeWaveTime(battle()->GetEndlessDiff(), m_state.combination, wave);
}

// On a journey, the calls are counted for all stages together.
constexpr u8 JourneyCalls = 2;
int TowerBattlePanel::_callsLeft() const {
    // Calls are limited by the instance plus the talent, and on a journey also by its rule, where
    // 0 means no further limit. With DareNum 3, a talent of 2 and a rule of 4, min(5, 4) = 4 calls
    // are allowed; after one use 3 are left.
    const int most = m_instance->DareNum + m_moreCalls, rule = battle()->GetChallengeLimit(JourneyCalls);
    if (!IsJourney()) return most - m_state.calls;
    return (rule ? std::min(most, rule) : most) - battle()->journey.challengeUses[JourneyCalls];
}

void TowerBattlePanel::_showCall(i64 now) {
    // Outside journeys the wait is rounded to the nearest second: 1600 ms give 2100 / 1000 = 2,
    // and 1400 ms give 1. Less than half a second gives 0, which ends the wait. Before the first
    // call callReady is 0, so there is no wait. A journey's wait is taken as the battle gives it.
    const i64 wait =
        IsJourney() ? battle()->journey.challengeCDs[JourneyCalls] : (m_state.callReady - now + 500) / 1000;
    const bool isLeft = _callsLeft() > 0, waits = isLeft && wait > 0, isReady = isLeft && !waits;
    const D_Control* button = m_screen.Get("#CanvasFight.BtnBattle");
    // Update runs each frame, so the button is touched only when its state differs from the wanted
    // one.
    if (button->IsTouchEnable() != isReady || button->IsGray() == isReady)
        m_screen.Enable("#CanvasFight.BtnBattle", isReady);
    // The rest of the wait in minutes and seconds, so 75 becomes "01:15". With no calls left the
    // text is empty, even if a wait is still running.
    m_screen.Text("#CanvasFight.BtnBattle.LabelTime", waits ? FormatText("%02d:%02d", {wait / 60, wait % 60}) : "");
}

// The warning blinks while the time runs out, or when too many monsters are on the road.
void TowerBattlePanel::_warn(i64 now) {
    constexpr i64 LastMs = 11000;
    const int most = battle()->monsters.GetFailNum();
    // A limit of 0 monsters means that there is none. The time counts as short in the last 11
    // seconds: in a battle of 300 s, from just after 289000 ms on.
    const bool isInDanger =
        (most && m_state.monsters >= most) || i64{battle()->GetMaxBattleTime()} * 1000 - now < LastMs;
    D_Control* sign = m_screen.Get("#ImgWarning");
    // A visible sign is still in its one-second animation, which mustn't be restarted each frame.
    // It hides itself at the end, so the next Update starts it again; this makes the blinking.
    if (!isInDanger || !sign || sign->isVisible()) return;
    sign->stopAllActions();
    sign->setVisible(true);
    // The last fade left the opacity at 0, so without this the sign would stay unseen.
    sign->setOpacity(255);
    sign->runAction(act::sequence({act::delay(0.2f), act::fadeOut(0.8f), act::hide()}));
}

// ---- waves

bool TowerBattlePanel::_mayCall() {
    constexpr int AllCame = 182027;
    // A TotalWave of 0 switches the check for the last wave off. Journeys use this rule too,
    // through the callback given in Bind.
    return m_instance && !Refuse(m_instance->TotalWave && m_state.wave >= m_instance->TotalWave, AllCame);
}

void TowerBattlePanel::_callWave() {
    // If the battle turns the call down, neither the count nor the waiting time changes.
    if (!_mayCall() || !tower()->Challenge(IsJourney() ? JourneyCalls : u8(0))) return;
    ++m_state.calls;
    // DareCd is in seconds, callReady in milliseconds of the battle. Both this and the count above
    // matter outside journeys; there _callsLeft and _showCall read the battle's own numbers
    // instead.
    m_state.callReady = tower()->GetBattleMSecTime() + i64(StaticDB::GetTDSettings().DareCd) * 1000;
    Update();  // disables the button at once, because a second tap would call another wave
}

void TowerBattlePanel::UpdateWave(int wave) {
    if (!m_instance) return;
    // Compared before m_state.wave is overwritten. A repeated or lower number refreshes the texts,
    // but isn't announced again.
    const bool isNew = wave > m_state.wave;
    m_state.wave = wave;
    // In a challenge the wave count stays hidden once a super boss has come, as ShowSuperBoss
    // hides it.
    m_screen.Visible("#CanvasFight.TopInfo.LabelBout",
                     m_instance->Type != T_TDInstace::Challenge || !m_state.bossLeaves);
    m_screen.Text("#CanvasFight.TopInfo.LabelBout", "%d/%d", wave, m_instance->TotalWave);
    if (auto* bar = m_screen.Get<D_ProgressEx>("#CanvasFight.TopInfo.ProgreWave")) {
        // The maximum is kept at 1 or more, also when TotalWave is 0.
        bar->SetMaximum(std::max(m_instance->TotalWave, 1));
        bar->SetContentValue(wave);
    }
    if (!isNew) return;
    _announce(wave);
    _announceBosses(wave);
}

void TowerBattlePanel::_announce(int wave) {
    constexpr int Wave = 182017, LastWave = 182024, Flash = 535;
    constexpr float Gap = 2;
    const bool isLast = wave >= m_instance->TotalWave && m_instance->Type != T_TDInstace::Challenge;
    m_screen.TextId("#LabRounds", isLast ? LastWave : Wave);
    m_screen.Text("#LabRoundsNum", isLast ? "" : std::to_string(wave));
    auto* banner = m_screen.Get("#Rounds");
    auto *words = m_screen.Get<D_Label>("#LabRounds"), *number = m_screen.Get<D_Label>("#LabRoundsNum");
    if (!banner || !words || !number) return;
    const float width = words->getFontContentSize().width;
    const float numberAndGap = isLast ? 0 : number->getFontContentSize().width + Gap;
    // Centres the words and the number as one group. With a banner of 400, words of 100 and a
    // number of 30, the words start at (400 - 100 - 32) / 2 = 134 and the number at 134 + 100 + 2
    // = 236.
    words->setPositionX((banner->getContentSize().width - width - numberAndGap) / 2);
    number->setPositionX(words->getPositionX() + width + Gap);
    // Mirrors the places just computed. In the same example the words move to 400 - 134 - 100 =
    // 166 and the number to 400 - 236 - 30 = 134, so the number now stands left of the words.
    if (IsArial())  // at the same distances from the right
        for (D_Label* label : {words, number})
            label->setPositionX(banner->getContentSize().width - label->getPositionX() - float(label->_width()));
    banner->setVisible(true);
    banner->PlayUIEffect(Flash);
    // A wave may come while the last banner still shows. Its old sequence has to stop first, or
    // its hide would cut the new one short.
    banner->stopAllActions();
    banner->setScale(0);
    banner->runAction(act::sequence({act::scaleTo(0.3f, 1), act::delay(1.7f), act::scaleTo(0.3f, 0), act::hide()}));
}

void TowerBattlePanel::_announceBosses(int wave) {
    const std::vector<i32> bosses = StaticDB::GetTDBossTip(m_instance->MonGroup, wave);
    // There are three tips, so bosses after the third aren't shown, and tips without a boss are
    // hidden.
    m_screen.ForEach("#BossTip%d", 0, 2, [&](D_Canvas& tip, int i) {
        const T_TDMon* boss = i < int(bosses.size()) ? StaticDB::GetTDMonsterDatas(bosses[size_t(i)]) : nullptr;
        // Stops the slide of an earlier wave, whose final hide would otherwise remove the new tip.
        tip.stopAllActions();
        tip.setVisible(boss);
        if (!boss) return;
        tip.Get<D_ItemNewCanvas>("BossHead")->SetHero(u16(boss->ModelID));
        // The tip waits beyond the left edge and slides in to x = 0 at its own height. A tip 200
        // wide starts at -220.
        const Point outside{-tip.getContentSize().width - 20, tip.getPositionY()}, inside{0, outside.y};
        tip.setPosition(outside);
        tip.runAction(
            act::sequence({act::moveTo(0.5f, inside), act::delay(3), act::moveTo(0.5f, outside), act::hide()}));
    });
}

void TowerBattlePanel::ShowSuperBoss(int seconds) {
    constexpr int Picture = 1008, Comes = 182043;
    constexpr float Lasts = 5;
    // Stored as a moment of the battle's time. _showTime counts down to it as soon as no further
    // wave is due.
    m_state.bossLeaves = tower()->GetBattleMSecTime() + i64{seconds} * 1000;
    m_screen.Visible("#CanvasFight.TopInfo.LabelBout", false);
    _announceCall(Picture, Comes, Lasts);
}

void TowerBattlePanel::_announceCall(int boss, int text, float seconds) {
    D_Control* tip = m_screen.Get("#CanvasFight.CanvasSuperBossTip");
    if (!tip) return;
    m_screen.TextId("#CanvasFight.CanvasSuperBossTip.Canvas.Label", text);
    m_screen.Image("#CanvasFight.CanvasSuperBossTip.Canvas.Image", "icon/Boss/%d.png", boss);
    tip->setVisible(true);
    tip->stopAllActions();
    // The notice gets shorter as the battle gets faster: 5 seconds at speed 4 last 1.25.
    tip->runAction(act::sequence({act::delay(seconds / float(m_speed)), act::hide()}));
}

// ---- monsters, the lord and award boxes

void TowerBattlePanel::UpdateMonNum(int number) {
    if (!m_instance) return;
    m_state.monsters = number;
    // A limit of 0 means none: the count then stands alone, the bar stays empty and the sign
    // remains at the far end.
    const int most = battle()->monsters.GetFailNum();
    m_screen.Text("#CanvasFight.TopInfo.LabelCount",
                  most ? FormatText("%d/%d", {number, most}) : std::to_string(number));
    for (const char* label : {"#CanvasFight.TopInfo.LabelCount", "#CanvasFight.TopInfo.LabelTime"})
        ShowLacking(m_screen, label, most && number >= most);
    auto* bar = m_screen.Get<D_ProgressEx>("#CanvasFight.TopInfo.ProgreMon");
    D_Control* sign = m_screen.Get("#CanvasFight.TopInfo.ImgMon");
    if (!bar || !sign) return;
    bar->SetMaximum(std::max(most, 1));
    bar->SetContentValue(most ? std::min(number, most) : 0);
    // The free share of the road, held between 0 and 1 even if there are more monsters than the
    // limit. It places the sign, which moves left as the road fills: 30 of 40 leave 0.25, so on a
    // way at x = 10 and 200 wide, a sign 20 wide goes to 10 + 50 - 10 = 50.
    const float free = most ? std::clamp(1 - float(number) / float(most), 0.0f, 1.0f) : 1;
    const D_Control* own = m_screen.GetControl("#CanvasFight.TopInfo.b_1");
    // The sign moves along b_1 if the screen has it, and along the bar otherwise.
    const D_Control& way = own ? *own : *bar;
    sign->setPositionX(way.getPositionX() + free * way.getContentSize().width - sign->getContentSize().width / 2);
}

void TowerBattlePanel::UpdateLordExp(int exp, int level) {
    constexpr int Highest = 60;
    auto* bar = m_screen.Get<D_ProgressEx>("#ProgessExp");
    if (!bar) return;
    if (level) {
        // From level 60 on nothing more is needed: the label says "MAX", and a maximum and value
        // of 1 fill the bar.
        const int needed = level < Highest ? StaticDB::GetNextLordLvExp(level) : 0;
        m_screen.Text("#CanvasFight.CanvasExp.LabelLv", needed ? std::to_string(level) : "MAX");
        bar->SetMaximum(std::max(needed, 1));
        if (!needed) exp = 1;
    }
    // With level 0 the maximum of the last call still holds. At the highest level it is 1, so any
    // positive experience keeps the bar full.
    bar->SetContentValue(std::min(exp, bar->GetMaximum()));
}

void TowerBattlePanel::UpdateBattleBox(int boxes) {
    m_screen.Enable("#BtnBox", boxes > 0);
    m_screen.Visible("#BtnBox.CanvasTip", boxes > 0);
    m_screen.Text("#BtnBox.CanvasTip.LabelNum", "%d", boxes);
    D_Control* number = m_screen.Get("#BtnBox.CanvasTip.LabelNum");
    // Without boxes there is nothing to draw attention to, so the number doesn't pulse.
    if (!number || !boxes) return;
    number->stopAllActions();
    // A pulse stopped halfway would leave the number enlarged, so it starts from its normal size.
    number->setScale(1);
    number->runAction(act::sequence({act::scaleTo(0.2f, 2), act::scaleTo(0.2f, 1)}));
}
