// Announces the waves of the Ramparts.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Ramparts/TDBattleFrame.h"
#include "battle/TowerDefenceProcessor.h"
#include "engine/Action.h"
#include "uitoolkit/D_TimerImage.h"

using Wave = T_TowerDefenceNodeInfo;
namespace act = engine::act;

static TowerDefenceScene* scene() { return SceneManager::GetInstance()->GetTowerDefenceScene(); }

// Pictures a wave by its first monster. If the wave names none or the hero is unknown, the head is
// left as it was and only the sign is set.
static void showMonster(D_Canvas& canvas, const Wave& wave) {
    auto* head = canvas.Get<D_HeroNewCanvas>("HeroNewCanvas");
    if (const T_HeroInfo* hero = wave.Monster.empty() ? nullptr : StaticDB::GetHeroInfo(u16(wave.Monster[0])))
        head->SetHeroInfo(hero);
    head->setCascadeOpacity(true);
    canvas.Image("SignImg", "ui/res/Tower/sign%d.png", wave.TipIcon);
}

// The announcement of a wave stays until the wave comes; that of a boss appears earlier.
void TDBattleFrame::_announce() {
    constexpr int Ahead = 4500, BossAhead = 5000, BossTime = 2000;
    // Stops the announcements of an earlier battle before new ones are listed.
    _clearTips();
    const T_TowerDefence::Nodes* waves =
        StaticDB::GetTowerDefenceInfos(Player_GameSystem::m_pThis->GetTDLevel(), Wave::Waves);
    if (!waves) return;
    for (const auto& [id, wave] : *waves) {
        // A wave at 10000 is announced from 5500 to 10000, and its boss from 5000 to 7000. The
        // start is never below 0. The tip points into the stage's table and does not copy the
        // wave.
        m_tips.push_back({&wave, std::max(wave.StartTime - Ahead, 0), Ahead, false});
        if (wave.BossTip == 1) m_tips.push_back({&wave, std::max(wave.StartTime - BossAhead, 0), BossTime, true});
    }
}

void TDBattleFrame::_updateTips(float) {
    // Counts by the battle's own clock, so the announcements follow the battle and not the rate of
    // this timer.
    const int now = int(TowerDefenceProcessor::Instance()->GetBattleTimeMS());
    std::erase_if(m_tips, [&](Tip& tip) {
        const int left = tip.start + tip.duration - now;
        // An announcement is stopped before it is erased. One whose whole time passed between two
        // looks was never started, and _stop then does nothing.
        if (left <= 0) {
            _stop(tip);
            return true;
        }
        // For a wave announced from 5500 to 10000, 2250 are left at 7750, so the ring stands at 50
        // percent. Boss tips have no node of their own and skip this.
        if (tip.shown) tip.shown->Get<D_TimerImage>("RingImg")->setPercentage(float(left * 100 / tip.duration));
        if (!tip.isStarted && tip.start <= now) _start(tip);
        return false;
    });
}

void TDBattleFrame::_start(Tip& tip) {
    // Set before anything can fail, so an announcement without a scene or road is not tried again
    // with every tick.
    tip.isStarted = true;
    if (tip.isBoss) return _showBoss(*tip.wave);
    const std::vector<i32>* road =
        StaticDB::GetTowerDefencePath(Player_GameSystem::m_pThis->GetTDLevel(), tip.wave->RoadId);
    if (!scene() || !road || road->empty()) return;
    // Each wave gets its own copy of the hidden template, so several can be announced at once.
    tip.shown = static_cast<D_Canvas*>(Get<D_Canvas>("MonsterTipCanvas")->Clone());
    tip.shown->setPosition({});
    tip.shown->setVisible(true);
    showMonster(*tip.shown, *tip.wave);
    tip.shown->Get<D_TimerImage>("RingImg")->setPercentage(100);
    // The copy is placed at the first entry of the road, which is why an empty road was ruled out
    // above.
    scene()->AddTimeNode(tip.shown, road->front());
    scene()->DrawPath(tip.wave->RoadId);
}

void TDBattleFrame::_stop(Tip& tip) {
    if (!tip.isStarted) return;
    if (tip.isBoss) return _hideBoss();
    // The node is missing if _start found no road, and then no path was drawn either.
    if (!tip.shown || !scene()) return;
    scene()->RemoveTimeNode(tip.shown);
    scene()->ClearPath(tip.wave->RoadId);
}

void TDBattleFrame::_clearTips() {
    // The nodes and paths in the scene are reached through the tips, so they must be removed
    // before the list is emptied.
    for (Tip& tip : m_tips) _stop(tip);
    m_tips.clear();
}

// ---- a boss

static void fade(D_Control* control, u8 from, std::initializer_list<engine::IntervalAction*> course) {
    // Ends a fade still running, so that two do not change the opacity together. An empty course
    // just leaves the control at the given opacity.
    control->stopAllActions();
    control->setOpacity(from);
    if (course.size()) control->runAction(act::sequence(course));
}

void TDBattleFrame::_showBoss(const Wave& wave) {
    constexpr int Comes = 131008;
    D_Control* banner = Get("BossTipCanvas");
    // A banner that is still up, even while fading out, is not replaced by another boss.
    if (banner->isVisible()) return;
    banner->setVisible(true);
    fade(Get("BossTipCanvas.bg"), 0, {act::fadeIn(1.2f)});
    const T_HeroInfo* hero = wave.Monster.empty() ? nullptr : StaticDB::GetHeroInfo(u16(wave.Monster[0]));
    for (const char* part : {"BossTipCanvas.MsgInfoCanvas", "BossTipCanvas.MonsterCanvas"}) {
        Visible(part);
        // _hideBoss leaves these parts faded out, so they are made opaque again.
        fade(Get(part), 255, {});
    }
    TextId("BossTipCanvas.MsgInfoCanvas.Label", Comes, hero ? GetTextInfo(hero->NameID) : "");
    showMonster(*Get<D_Canvas>("BossTipCanvas.MonsterCanvas"), wave);
}

void TDBattleFrame::_hideBoss() {
    if (!Get("BossTipCanvas")->isVisible()) return;
    // The parts vanish within the first 0.4 seconds and the background in the 0.8 after that. Only
    // then is the whole banner hidden, since hiding it earlier would cut the fades short.
    fade(Get("BossTipCanvas.bg"), 255,
         {act::delay(0.4f), act::fadeOut(0.8f), act::call([this] { Visible("BossTipCanvas", false); })});
    for (const char* part : {"BossTipCanvas.MsgInfoCanvas", "BossTipCanvas.MonsterCanvas"})
        fade(Get(part), 255, {act::fadeOut(0.4f)});
}
