/*
 * Ties a screen to the battle behind it: Show starts the battle from the city, and Close ends it
 * and leaves its state. In between, _water sends strikes to the server, and each answer refreshes
 * the screen, flies the rewards to the mail and plays the hit. The derived screens supply the
 * battle, its state and the guardian who is struck.
 */
#include "Classes/UI/Event/WorldTree/ThemeBattleFrame.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

constexpr u8 TenTimes = 2;

void ThemeBattleFrame::Show() {
    // The state is read again after the battle opens: the screen appears only if m_state has been
    // reached, now or before. From the city, a battle that did not open therefore shows no screen.
    if (GameLogic::m_pThis->GetState() == State_HomeCity) _openBattle();
    if (GameLogic::m_pThis->GetState() == m_state) WorldTreeBaseFrame::Show();
}

// The battle ends with its screen, whatever closes it.
void ThemeBattleFrame::Close(bool animated) {
    // Read before the base closes the screen, as it could not be told afterwards. A Close of a
    // screen that is not shown must not end a battle.
    const bool wasShown = IsShow();
    WorldTreeBaseFrame::Close(animated);
    // If the game has already left m_state, the battle is not this screen's to end.
    if (!wasShown || GameLogic::m_pThis->GetState() != m_state) return;
    SceneBattleInterface::Instance()->EndBattle();
    GameStateMgr::m_pThis->PopGameState(m_state);
}

// From a screen above, the player may have gone elsewhere and then home: then the battle is over.
bool ThemeBattleFrame::_isOpen() const {
    return WorldTreeBaseFrame::_isOpen() && GameLogic::m_pThis->GetState() != State_HomeCity;
}

void ThemeBattleFrame::_water(int times) {
    // Ten strikes go out as kind 2, any other number as itself. The request is held back when the
    // mail has no room, because the rewards would arrive there.
    if (_mayWater() && HasMailRoom()) RequestWorldTreePour(times == 10 ? TenTimes : u8(times), m_mode, _boss());
}

void ThemeBattleFrame::Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) {
    if (!CheckShow()) return;
    Refresh();
    _fly(*message);
    _strike(message->kind == TenTimes);
}

// Rewards start side by side; those of a full gauge start at the gauge.
void ThemeBattleFrame::_fly(const MSG_RESP_WORLDTREE_POUR& pour) {
    constexpr u8 FromGauge = 2;
    constexpr int Apart = 40;
    D_Control* start = Get("EffectModel");
    // One control serves as the start of all flights. It is moved for each reward and put back at
    // the end, or the next strike would begin off the middle.
    const float middle = start->getPositionX();
    bool isAny = false;
    const int count = int(std::min<size_t>(pour.rewardCount, pour.rewards.size()));
    for (int i = 0; i < count; ++i) {
        const EventReward reward = pour.rewards[size_t(i)];
        // Before scaling, 3 rewards stand at -40, 0 and 40 from the middle, and 2 at -40 and 0,
        // since count / 2 drops the remainder.
        start->setPositionX(middle + GetFixedSize(Apart * (i - count / 2)));
        D_Control* place = reward.mark == FromGauge ? Get("#SpecView") : start;
        // With |= the flight is started for each reward; a short-circuiting || could skip the rest
        // after the first success.
        isAny |= FlyToMail(GetRoot()->GetRoot(), place, reward.Reward()) >= 0;
    }
    if (isAny) LightMail(GetRoot()->GetRoot());
    start->setPositionX(middle);
}

void ThemeBattleFrame::_strike(bool isGreat) {
    constexpr int Plain = 56, Great = 57;
    constexpr u16 TheBoss = 1;
    const Hero* boss = GetDungePlayer()->GetHeroById(TheBoss);
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    // The hit needs a visible boss and a battle scene to be placed. Without them only the hit is
    // left out; the rewards are already on their way.
    if (!boss || !boss->node || !boss->node->isVisible() || !scene) return;
    scene->AddMagic(isGreat ? Great : Plain, 1, int(boss->node->getPositionX()), int(boss->node->getPositionY()));
}
