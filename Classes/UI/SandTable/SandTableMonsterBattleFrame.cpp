/*
 * Leads a battle from the entrance of the heroes to its end. Each status starts what brings on the
 * next: _sendHeroes calls itself again through an action on Entry until all groups are in, and
 * when the clock runs out, _timeOver turns the preparation into the fight and the fight into the
 * end. The game state decides how many groups enter, how long the fight lasts, which magic is cast
 * and how the battle is left. Delayed steps hang on Entry too, so stopping its actions cancels
 * whatever is pending.
 */
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"

#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TorchScene.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/SandTable/LDBattleReportFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Control.h"

constexpr const char *Entry = "CanvasCenter.CanvasTime", *Clock = "CanvasCenter.CanvasTime.LabelTime";

static E_Game_State state() { return GameLogic::m_pThis->GetState(); }
// Battles that don't belong to the Sand Table's own course: they have the short clock, don't use
// the PuzzlePlayer's magic and aren't finished through Player_Attack.
static bool isAway() { return state() == State_GuildWarReport || state() == State_InfinityRealmBattle; }

void SandTableMonsterBattleFrame::_initData() {
    // ChangeStatus ignores a status that is already set, so the frame has to start from None for
    // WaitHero to take effect.
    m_status = SandBattle_None;
    m_struck.clear();
    BattleScreen::ShowProtector(*this, GetDungePlayer()->GetAttackHeroes());
    ChangeStatus(SandBattle_WaitHero);
}

void SandTableMonsterBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    // A delayed group, _end or report would otherwise still come after the frame has closed.
    Get(Entry)->stopAllActions();
    m_status = SandBattle_None;
    m_caster = nullptr;  // deleted with the battle's map
    m_struck.clear();
    Player_Holy::m_pThis->BattleHolyClear();  // he may leave before the battle takes it
    BattleCourseFrame::Close(animated);
}

// ---- the course of the battle

void SandTableMonsterBattleFrame::ChangeStatus(E_SandTableMonsterBattleStatus status) {
    constexpr float PrepareTime = 1.5f, Short = 45.5f, Long = 180.5f;
    if (!IsShow() || status == m_status) return;
    m_status = status;
    _offerSpeed(status == SandBattle_Fight);
    Stage::m_pThis->SetSpeedUp(m_speed, false);  // also before the fight and after it
    switch (status) {
        case SandBattle_WaitHero:
            m_sent = 0;
            Visible(Clock, false);
            return _sendHeroes();
        case SandBattle_Prepare:
            return _startClock(PrepareTime, BattleScreen::Preparing);
        case SandBattle_Fight:
            _begin();
            return _startClock(isAway() ? Short : Long, BattleScreen::Fighting);
        default:
            // Also drops a group still to come or a delayed _end, so that a battle whose time runs
            // out in that moment isn't ended a second time.
            Get(Entry)->stopAllActions();
            _stopClock();
            Visible(Clock, false);
            Enable(BattleScreen::EndButton, false);
    }
}

void SandTableMonsterBattleFrame::_enter(int group) {
    DungePlayer* sides = GetDungePlayer();
    if (state() == State_SandTableBoss) return sides->DoSandTableBossEnter(group);
    if (state() == State_GuildWarReport) return sides->DoGVGBattleHeroEnter(group);
    // in the infinity realm the heroes are on the map from the beginning
    if (state() != State_InfinityRealmBattle) sides->DoSandTableHeroEnter(group);
}

static int groups() { return state() == State_SandTableBoss ? 4 : 2; }

void SandTableMonsterBattleFrame::_sendHeroes() {
    constexpr float Between = 0.12f;
    if (m_status != SandBattle_WaitHero) return;
    if (m_sent == groups()) return ChangeStatus(SandBattle_Prepare);
    _enter(m_sent++);
    using namespace engine::act;
    Get(Entry)->runAction(sequence({delay(Between), call([this] { _sendHeroes(); })}));
}

void SandTableMonsterBattleFrame::BeginAtOnce() {
    // Only the groups that haven't entered yet are sent: with m_sent at 1 of 4, groups 1 to 3 come
    // now. After the introduction the loop does nothing.
    Get(Entry)->stopAllActions();
    while (m_status == SandBattle_WaitHero && m_sent < groups()) _enter(m_sent++);
    ChangeStatus(SandBattle_Fight);
}

void SandTableMonsterBattleFrame::_begin() {
    SceneBattleInterface::Instance()->SetDefenderBattlePower(0, 0);
    SceneBattleInterface::Instance()->Start(state());
    _cast();
}

// On the Sand Table the PuzzlePlayer picks the magic. In the infinity realm battleValue holds its
// id and the first level's skill is cast; 0, an unknown id or a magic without levels casts
// nothing. Videos of the guild war cast nothing either.
void SandTableMonsterBattleFrame::_cast() {
    if (!isAway()) return GetPuzzlePlayer()->AutoUseSTMagic(m_caster);
    if (state() != State_InfinityRealmBattle) return;
    const int spell = Player_InfinityRealm::m_pThis->battleValue;
    const T_MagicInfo* magic = spell > 0 ? StaticDB::GetMagicInfo(u16(spell)) : nullptr;
    if (magic && !magic->levels.empty())
        BattleScreen::CastFromNowhere(m_caster, *magic, u16(magic->levels[0].SkillID), Camp_Attacker, 0);
}

void SandTableMonsterBattleFrame::_timeOver() {
    if (m_status == SandBattle_Prepare) return ChangeStatus(SandBattle_Fight);
    if (m_status != SandBattle_Fight) return;
    if (state() == State_InfinityRealmBattle) return _end();  // this mode has no report that would lead back
    ChangeStatus(SandBattle_End);
    SceneBattleInterface::Instance()->FinishAttack();  // runs the mode's own end
    SceneBattleInterface::Instance()->EndBattle();
}

void SandTableMonsterBattleFrame::_end() {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // Kept because the game state is changed further down, while the last steps still depend on
    // the mode that has ended.
    const E_Game_State ended = state();
    ChangeStatus(SandBattle_End);
    if (!isAway()) {
        my<Player_Attack>()->FinishAttack(0);
        return battles->EndBattle();
    }
    Close(false);
    if (ended == State_GuildWarReport) GameStateMgr::m_pThis->PopGameState(ended);
    battles->EndBattle();
    if (ended == State_InfinityRealmBattle) Player_InfinityRealm::m_pThis->ShowBattleAction();
}

// ---- reports

void SandTableMonsterBattleFrame::FinishGVGBattle() {
    if (!IsShow()) return;
    ChangeStatus(SandBattle_End);
    LDBattleReportFrame::m_pThis->ShowGVGReport();
}

// Waits, because leaving the battle deletes its map, which is still in use now.
void SandTableMonsterBattleFrame::FinishIRBattle() {
    using namespace engine::act;
    if (IsShow()) Get(Entry)->runAction(sequence({delay(0.1f), call([this] { _end(); })}));
}

// Lightning strikes the fighters who are still standing, then the report opens.
void SandTableMonsterBattleFrame::ShowBattleSnatchReport(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result) {
    constexpr float ToSeeIt = 2;
    // Holds a copy of the result, since it may run two seconds later, when the caller's is gone.
    // By then the player may also have left the battle, hence the test of the state.
    const auto report = [result] {
        if (state() == State_SandTableBattle) SandTableMonsterBattleReportFrame::m_pThis->Show(result);
    };
    // Has to come before the delay below is started, because this change stops all actions on
    // Entry.
    ChangeStatus(SandBattle_End);
    if (!IsShow() || !_lightHit()) return report();
    Stage::m_pThis->SetSpeedUp(m_speed, false);  // a look at the report's details has slowed it
    using namespace engine::act;
    // The pause shrinks with the chosen speed: 2 seconds at speed 1, 1 second at speed 2.
    Get(Entry)->runAction(sequence({delay(ToSeeIt / float(m_speed)), call(report)}));
}

static NormalMap* ground() { return SceneManager::GetInstance()->GetTorchScene(8)->GetMapLayer(); }

// Gives null if there is no such node. The event is set before the node plays, so that its end
// can't be missed.
static INode* playAt(int kind, engine::Point at, INode::Event end) {
    INode* node = NodeManager::GetInstance()->GetNode(kind, 1);
    if (!node) return nullptr;
    node->SetPlayStopEvent(end);
    node->setPosition(at);
    node->Play(0, 0, false);
    ground()->AddNode(node, nullptr, NormalMap::Layer_Upper, 0, 0);
    return node;
}

// Gives the number of strikes under way; 0 means there is nothing to wait for, and the report
// opens at once. The fighters are held weakly, because their nodes may be deleted before the
// lightning ends.
int SandTableMonsterBattleFrame::_lightHit() {
    constexpr int Lightning = 1239;
    for (Hero* hero : GetDungePlayer()->GetDefendHeroes())
        if (hero->node && hero->node->isVisible())
            if (INode* strike =
                    playAt(Lightning, hero->node->getPosition(), {this, &SandTableMonsterBattleFrame::_onLightHitEnd}))
                m_struck[strike] = engine::Weak<INode>(hero->node);
    return int(m_struck.size());
}

bool SandTableMonsterBattleFrame::_onLightHitEnd(INode* strike) {
    constexpr int Smoke = 20195;
    const auto found = m_struck.find(strike);
    // Close and _initData empty the map, so a late strike may find no entry.
    if (found == m_struck.end()) return true;
    INode* fallen = found->second.get();
    m_struck.erase(found);
    // Both nodes are only hidden and frozen here and stay on the map. If the fighter is gone
    // already, the lightning alone is hidden and no smoke rises.
    for (INode* node : {strike, fallen})
        if (node) {
            node->setVisible(false);
            node->mapFrozen = true;
        }
    if (fallen) playAt(Smoke, fallen->getPosition(), {ground(), &NormalMap::RemoveNode});
    return true;
}
