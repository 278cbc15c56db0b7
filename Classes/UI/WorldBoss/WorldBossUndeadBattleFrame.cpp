/*
 * Runs the screen of the battle: its two side panels, the energy display, the clock and the change
 * between fighting and an open vortex. m_vortex.left decides which mode Update is in: above 0 it
 * counts the vortex down, otherwise it passes the time to the base class and shortens the cooling.
 * _beginData and Close both clear the vortex and the balls, so that nothing is carried from one
 * battle into the next.
 */
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Balls = "CanvasBalls";

void WorldBossUndeadBattleFrame::_initUI() {
    // Only the pattern that CreateEnergyBall clones, so it stays hidden itself.
    Visible("Model", false);
    auto* balls = Get<D_Canvas>(Balls);
    balls->SetZoomEnable(false);
    // Touches are let in by _beginVortex and shut out again by _endVortex.
    balls->SetTouchEnable(false);
    balls->SetTouchDownEventEx({this, &WorldBossUndeadBattleFrame::_touchBegins});
    balls->SetTouchMoveEventEx({this, &WorldBossUndeadBattleFrame::_touchMoves});
}

void WorldBossUndeadBattleFrame::_beginData() {
    // Has to come before m_vortex is reset, which would drop the node while it is still on the
    // map.
    _removeVortex();
    _clearBalls();
    m_vortex = {};
    SendingBattleFrame::_beginData();
    Visible({{"CanvasSoldier", true}, {"CanvasVortexCDTime", false}, {BattleScreen::EndButton, true}});
    Get<D_Label>(BattleScreen::Phase)->SetColor({255, 241, 204});
    _initSides();
}

void WorldBossUndeadBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    if (m_vortex.left > 0) {
        // Reads the saved zoom from m_vortex, so it has to run before the reset below.
        _changeView(false);
        _endVortex();  // otherwise the vortex's canvas would take the touches of the next battle
    }
    _removeVortex();
    _clearBalls();
    m_vortex = {};
    SendingBattleFrame::Close(animated);
}

// The number of frames isn't limited here, because each vortex makes the battle longer. The battle itself knows its
// end.
void WorldBossUndeadBattleFrame::_onFight() {
    constexpr int EnoughFrames = 29970;
    Stage::m_pThis->SetBattleFrameCount(EnoughFrames);
}

void WorldBossUndeadBattleFrame::_leave() { BattleScreen::Leave(); }

void WorldBossUndeadBattleFrame::_initSides() {
    const auto show = [this](const char* side, Hero& hero) {
        auto& panel = *Get<D_Canvas>(side);
        auto* head = panel.Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->SetHero(&hero);
        head->ShowTalent(true);
        panel.Text("LabelNum", "0%");
    };
    // An id that the player has no hero for leaves the panel as it is.
    for (i32 id : WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes())
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) show("CanvasAttack", *hero);
    UndeadBoss::Visit([&](Hero& boss) { show("CanvasDef", boss); });
}

void WorldBossUndeadBattleFrame::UpdateEnergy(int energy, int camp) {
    if (IsShow()) Text(camp ? "CanvasAttack.LabelNum" : "CanvasDef.LabelNum", "%d%%", energy);
}

bool WorldBossUndeadBattleFrame::SendSoldier(int* x, int* y) {
    // If the base class refuses, the soldier's panel stays visible.
    if (!SendingBattleFrame::SendSoldier(x, y)) return false;
    Visible("CanvasSoldier", false);
    _showCooling(false);
    return true;
}

// While a vortex is open, the battle's clock stands still.
void WorldBossUndeadBattleFrame::Update(float seconds) {
    constexpr const char *Cooling = "CanvasVortexCDTime.LabelVortexCDTime",
                         *Clock = "CanvasCenter.CanvasTime.LabelTime";
    if (!IsShow() || m_status >= Sending_Finishing) return;
    if (m_vortex.left > 0) {
        // Real seconds, unlike the cooling below, which runs with the battle's speed: at speed 2,
        // half a second takes a whole one off it.
        m_vortex.left -= seconds;
        if (m_vortex.left < 0.5f) {  // the clock would show 0
            m_vortex.left = 0;
            // Only the controls change back here. The node and the map's view wait for
            // DestroyVortex, which finds 0 seconds left and so doesn't call _endVortex again.
            return _endVortex();
        }
        BattleScreen::HideBigClock(*this);
        Visible(Clock);
        return Text(Clock, BattleScreen::ClockText(m_vortex.left, m_habits.style));
    }
    SendingBattleFrame::Update(seconds);
    m_vortex.cooling = std::max(m_vortex.cooling - seconds * float(m_speed), 0.f);
    Visible(Cooling, m_vortex.cooling > 0);
    // Rounded to the nearest second: 2.6 shows 3, 2.4 shows 2.
    Text(Cooling, "%d", int(m_vortex.cooling + 0.5f));
}
