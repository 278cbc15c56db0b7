/*
 * Runs the display over an attack for points: the damage, the stars and the stake. _initData
 * resets it for each battle, SetDamageStar takes in the progress, and each new star lets the shown
 * stake sink to a lower goal through a scheduled _melt. Finish ends the fight and closes the
 * screen once the result is known.
 */
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"

#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ResImage.h"

static bool isPowerWar() { return GameLogic::m_pThis->GetState() == State_PowerWar; }

void ConsortiaBattleWatchFrame::_initUI() {
    constexpr int Pale = 200;
    for (const char* name : {"ImageStar1", "ImageStar2", "ImageStar3"}) {
        D_Control* star = Get(std::string("CanvasDamage.CanvasStar.") + name);
        // The stars wait grey and pale until they are won.
        star->SetGray(true);
        star->setOpacity(Pale);
    }
}

void ConsortiaBattleWatchFrame::_initData() {
    constexpr int Points = 53, PowerPoints = 168, Stake = 34604;
    // The same frame serves one battle after another. If m_stars stayed at 2, the first two stars
    // of the next battle would be ignored by SetDamageStar.
    m_percent = m_stars = m_step = 0;
    BattleScreen::StampStars(*this, 0, 0);
    Visible("CanvasDamage", false);
    Text("CanvasDamage.LabelDamage", "0%");
    BattleScreen::ShowProtector(*this, my<Player_Battle>()->GetBattleHeroes());
    Text("CanvasRightTop.LabelName", std::string_view(GetChoosePlayer()->GetName()));
    TextId("CanvasRightTop.LabelLoot", Stake);
    Get<D_ResImage>("CanvasRightTop.ScoreCanvas.Res")->SetResID(isPowerWar() ? PowerPoints : Points);
    // The goal begins at the full stake, so nothing melts before the first star.
    m_stake = m_goal = isPowerWar() ? Player_PowerWar::m_pThis->GetBattle().points
                                    : Player_ConsortiaBattle::m_pThis->GetBattle().stake;
    _showStake(m_stake);
}

void ConsortiaBattleWatchFrame::Close(bool animated) {
    // The scheduler must let go of _melt before the frame closes, or it would go on calling it.
    if (IsShow()) GetRoot()->GetRoot()->unschedule({this, &ConsortiaBattleWatchFrame::_melt});
    SendingBattleFrame::Close(animated);
}

void ConsortiaBattleWatchFrame::Finish() {
    GameAIManager::Instance()->endBattle();
    SetStatus(Sending_Ended);
    Close(false);
}

void ConsortiaBattleWatchFrame::_leave() { BattleScreen::Leave(); }

bool ConsortiaBattleWatchFrame::_canSend() const {
    constexpr int All = 100;
    // At 100 percent there's nothing left to destroy, so no more troops can be sent.
    return m_percent < All && SendingBattleFrame::_canSend();
}

// ---- the stake melts with each star

void ConsortiaBattleWatchFrame::SetDamageStar(int percent, int stars) {
    constexpr float Tick = 0.02f;
    constexpr int Ticks = 50;
    if (!IsShow()) return;
    stars = std::clamp(stars, 0, 3);
    Text("CanvasDamage.LabelDamage", "%d%%", percent);
    // The percentage is stored before the return below, because _canSend needs it even when no
    // star is new.
    m_percent = percent;
    // Stars only go up within a battle; a repeated or lower number changes nothing here.
    if (stars <= m_stars) return;
    BattleScreen::StampStars(*this, m_stars, stars);
    m_stars = stars;
    m_goal = m_stake - m_stake * Rules::ShareOfStake(stars) / 100;
    // If the stake sinks from 200 to 100, the step is 100 / 50 = 2, and 50 ticks of 0.02 s make
    // one second. A drop of 30 gives 30 / 50 = 0, which would never arrive, so the step is at
    // least 1.
    m_step = std::max((m_shownStake - m_goal) / Ticks, 1);
    // A star may come while the stake still melts. The old timer is removed, so that only one
    // runs, and melting goes on from the number shown.
    GetRoot()->GetRoot()->unschedule({this, &ConsortiaBattleWatchFrame::_melt});
    GetRoot()->GetRoot()->schedule({this, &ConsortiaBattleWatchFrame::_melt}, Tick);
}

void ConsortiaBattleWatchFrame::_melt(float) {
    // Stopping at the goal makes sure that the comparison below comes true: from 101 with step 2
    // and goal 100 it shows 100, not 99.
    _showStake(std::max(m_shownStake - m_step, m_goal));
    if (m_shownStake == m_goal) GetRoot()->GetRoot()->unschedule({this, &ConsortiaBattleWatchFrame::_melt});
}

void ConsortiaBattleWatchFrame::_showStake(int stake) {
    m_shownStake = stake;
    Text("CanvasRightTop.ScoreCanvas.LabelNum", "%d", stake);
}
