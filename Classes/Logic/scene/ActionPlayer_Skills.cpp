// Skills: the caster's gesture and what it sends out. The effects on others come later, under the skill's play id.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/ActionTables.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

namespace act = engine::act;

enum E_SkillAction { Launch_Plain = 0, Launch_Pending = 2, Launch_Buffer = 3 };

static ActionListController* lists() { return ActionListController::GetInstance(); }

static ActionPlayer::Event makeEvent(INode* launcher, int mark) {
    const auto event = ActionData::make();
    event->source = launcher;
    event->amount = mark;
    event->kind = ActionData::SkillEvent;
    return event;
}

static void aimAt(ActionData& event, INode* target) {
    event.target = target;
    event.position = target->getPosition();
}

// If a hero hides in the trap, that hero casts the skill.
INode* ActionPlayer::_launcherOf(INode* node) {
    const bool goesOn = node == m_lastLauncher;
    if (!goesOn) m_lastLauncher = nullptr;
    INode* hero = IsHeroTrap(node, !goesOn);
    if (!hero) return node;
    m_lastLauncher = node;
    _unit(node).trapHero = hero;
    _unit(hero).trap = node;
    return hero;
}

// Starts the caster's part of a skill and returns the latest play id, or -1 without a node or a
// known skill. For a trap the launcher is its hero, while node stays the trap. The branch depends
// on skill->Action, except that a frozen launcher takes the plain way whatever its action, and a
// trap never takes that way.
int ActionPlayer::LaunchSkill(INode* node, int skillId, INode* target, int direction) {
    constexpr int UsualGesture = 2004, NoGesture = 1;
    if (!node) return -1;
    // This has to be read before _launcherOf, which changes m_lastLauncher: at a trap's first shot
    // the comparison would already be true afterwards.
    const bool goesOn = node == m_lastLauncher;
    INode* launcher = _launcherOf(node);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(skillId));
    if (!skill) return -1;
    if (skill->Skill_Atk[0] || skill->Skill_Hit[0])
        ActionSoundPlayer::m_pThis->PlayActionSoundBySkill(launcher, Sound_AfterAction, *skill);
    const engine::Point from = launcher->getPosition();
    const bool isTrap = launcher != node;
    if (isTrap) ShowHeroTrap(launcher, *skill);
    // Effecttype 0 plays the usual gesture 2004, 1 plays none, and another value is itself the
    // number of the free action.
    if (skill->Effecttype != NoGesture)
        lists()->PlayFreeAction(skill->Effecttype ? skill->Effecttype : UsualGesture, from.x, from.y, launcher->depth,
                                -1, nullptr);

    const Event event = makeEvent(launcher, skill->Mark);
    if (!isTrap && (skill->Action == Launch_Plain || launcher->mapFrozen)) {
        event->value = ++m_lastPlayId;
        aimAt(*event, target ? target : launcher);
        launcher->savedDirection = Dir_None;
        event->direction = u8(direction < 0 ? launcher->direction : direction);
        lists()->PlaySkillAction(launcher, skill->Mark, event);
    } else if (skill->Action == Launch_Pending) {
        const auto isSame = [&](const PendingSkill& p) {
            return p.launcher.get() == launcher && p.mark == skill->Mark;
        };
        // A launcher keeps one pending entry for each mark; a repeated launch replaces the older
        // entry together with its play id.
        std::erase_if(m_pendingSkills, isSame);
        m_pendingSkills.push_back({++m_lastPlayId, skill->Mark, launcher});
    } else if (skill->Action == Launch_Buffer) {
        if (target) _AddBuffer(target, skill->Mark, 0);
    } else {
        constexpr int Turret = 2;  // a move type: the node turns its picture
        m_lastLauncher = node;
        // A node that targets itself counts as having no target, and the event then aims at the
        // launcher.
        const bool hasTarget = target && target != node;
        aimAt(*event, hasTarget ? target : launcher);
        const engine::Point to = *event->position;
        if (hasTarget && launcher->moveType == Turret) {
            launcher->MoveTo(0, to.x, to.y);
        } else {
            const int own = node->direction == Dir_None ? int(Dir_Down) : node->direction;
            // A given direction comes first, then the one towards the target, then the node's own;
            // a node without a direction faces down.
            const int faces = direction >= 0 ? direction : hasTarget ? GetDir(from.x, from.y, to.x, to.y) : own;
            event->direction = u8(faces);
            // While the same node goes on and the launcher's statusId is 0, the attack gesture and
            // its sound aren't started again for each shot.
            if (!goesOn || launcher->statusId != 0) {
                PlayAction(launcher, Action_Attack, faces, 0, false);
                ActionSoundPlayer::m_pThis->PlayActionSound(launcher, Sound_BeforeAction);
            }
        }
        launcher->savedDirection = u8(direction < 0 ? launcher->direction : direction);
        event->value = ++m_lastPlayId;
        _launch(launcher, event, goesOn);
        m_sequence[m_lastPlayId] = event;
    }
    CheckSkillHurtAction(skill->Mark, launcher, m_lastPlayId);
    CheckAbsorbSkill(skill->Mark, m_lastPlayId);
    return m_lastPlayId;
}

// Bonds between heroes have no skill of their own, so the target's skill gives them their looks.
int ActionPlayer::NotActionLaunchSkill(INode* node, INode* target, int direction) {
    if (!node || !target || !target->GetNodeInfo()) return -1;
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(GetReversalRoleId(target->GetNodeInfo()->nodeId));
    if (!hero) return -1;
    // The target's first skill is used under its negative number: a Skill1 of 1200 gives mark
    // -1200, which is also the key for the follow-up tables.
    const int mark = -hero->Skill1;
    INode* launcher = _launcherOf(node);
    launcher->savedDirection = launcher->direction;
    if (launcher == node) {
        const Event event = makeEvent(launcher, mark);
        event->value = ++m_lastPlayId;
        aimAt(*event, target);
        launcher->savedDirection = Dir_None;
        event->direction = u8(direction < 0 ? launcher->direction : direction);
        lists()->PlaySkillAction(launcher, mark, event);
    }
    CheckSkillHurtAction(mark, launcher, m_lastPlayId);
    CheckAbsorbSkill(mark, m_lastPlayId);
    return m_lastPlayId;
}

// Only marks listed in MassDestruction.xml are accepted. The event aims at the node itself. It is
// entered in m_sequence, and its play id under massId, before _PlaySkillAction runs, so both can
// be looked up from then on.
int ActionPlayer::PlayMassDestruction(INode* node, int skillId, int direction, int massId) {
    const T_SkillInfo* skill = node ? StaticDB::GetSkillInfo(u16(skillId)) : nullptr;
    if (!skill || !ActionTables::get().massDestructions.contains(skill->Mark)) return -1;
    const Event event = makeEvent(node, skill->Mark);
    aimAt(*event, node);
    event->direction = u8(direction);
    node->savedDirection = u8(direction < 0 ? node->direction : direction);
    event->value = ++m_lastPlayId;
    m_sequence[m_lastPlayId] = event;
    m_massDestructions[massId] = m_lastPlayId;
    _PlaySkillAction(node, skill->Mark, event);
    return m_lastPlayId;
}

// ---- effects that follow under a play id

static constexpr size_t MostFollowUps = 50;

// If the table has a list for the mark, it is kept under the play id for PlaySkillHurtAction. One
// call adds at most one entry, so a single erase holds the map at 50.
void ActionPlayer::CheckSkillHurtAction(int mark, INode* launcher, int playId) {
    const auto& hurts = ActionTables::get().skillHurts;
    if (const auto found = hurts.find(mark); found != hurts.end())
        m_skillHurts.insert_or_assign(playId, SkillHurt{launcher, found->second});
    if (m_skillHurts.size() > MostFollowUps) m_skillHurts.erase(m_skillHurts.begin());
}

void ActionPlayer::CheckAbsorbSkill(int mark, int playId) {
    const auto& absorbs = ActionTables::get().absorbs;
    if (const auto found = absorbs.find(mark); found != absorbs.end()) m_absorbs[playId] = found->second;
    if (m_absorbs.size() > MostFollowUps) m_absorbs.erase(m_absorbs.begin());
}

// False means that nothing was shown: no list is kept for the play id, or its launcher pointer is
// null. node must not be null, since aimAt reads its position.
bool ActionPlayer::PlaySkillHurtAction(INode* node, int playId, int amount, int result, AttackType type) {
    constexpr int Hurt = 3;
    const auto found = m_skillHurts.find(playId);
    INode* launcher = found == m_skillHurts.end() ? nullptr : found->second.launcher.get();
    if (!launcher) return false;
    const Event event = makeEvent(launcher, amount);
    aimAt(*event, node);
    event->attack = type;
    event->others.push_back({node, amount, Hurt, result});
    lists()->PlayNodeAction(launcher, event, ActionListController::PlayList + found->second.list);
    return true;
}

// ---- the hero of a trap, who appears for as long as the skill lasts

enum E_TrapNode { Trap_Picture = 20401, Trap_Vanishing = 20402, Trap_Effect = 1700 };
static constexpr int StaysTag = 99;

static INode* placeEffect(int id, engine::Point at, bool loops) {
    NormalMap* map = SceneManager::GetInstance()->GetCurMap();
    INode* node = map ? NodeManager::GetInstance()->GetNode(id, 1) : nullptr;
    if (!node) return nullptr;
    loops ? node->Play(0) : node->Play(0, 0, false);
    node->setPosition(at);
    map->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
    return node;
}

namespace {

// Waits for a time that can be extended while it runs.
class HeroTrapSequence : public engine::IntervalAction {
  public:
    HeroTrapSequence(float seconds, std::function<void()> ended) : IntervalAction(seconds), m_ended(std::move(ended)) {
        setTag(StaysTag);
    }
    void update(float progress) override {
        // The callback is moved out before it is called, so it runs once even if update gets a
        // progress of 1 again.
        if (progress >= 1 && m_ended) std::exchange(m_ended, nullptr)();
    }
    // This can only lengthen the wait: with a duration of 3 s, asking for 1.8 s after 2 s gives
    // 3.8 s, but after 1 s the 3 s remain.
    void ResetDelayTimeDureation(float seconds) { m_duration = std::max(m_duration, m_elapsed + seconds); }

  private:
    std::function<void()> m_ended;
};

}  // namespace

void ActionPlayer::ShowHeroTrap(INode* hero, const T_SkillInfo& skill) {
    constexpr float Shortest = 1.8f;
    // MagicLastTime is in milliseconds: 2500 gives 2.5 s, while 1200 is raised to 1.8 s.
    const float seconds = std::max(skill.MagicLastTime / 1000.f, Shortest);
    // A hero with a parent is already shown, so another shot only prolongs the stay. The cast
    // relies on StaysTag being used for no other kind of action on a hero.
    if (hero->getParent()) {
        if (auto* stays = static_cast<HeroTrapSequence*>(hero->getActionByTag(StaysTag)))
            stays->ResetDelayTimeDureation(seconds);
        return;
    }
    NormalMap* map = SceneManager::GetInstance()->GetCurMap();
    if (!map) return;
    INode* picture = placeEffect(Trap_Picture, hero->getPosition(), true);
    PlayAction(hero, Action_Stand, Dir_Down, 0, true);
    map->AddNode(hero, nullptr, NormalMap::Layer_Ground, 0, 0);
    map->RemoveNodeShadow(hero);
    INode* effect = placeEffect(Trap_Effect, hero->getPosition(), true);
    // The hero is held as a plain pointer, as the action runs on the hero itself; picture and
    // effect are other nodes and are held by engine::Ptr until the wait ends.
    const auto leave = [this, hero, picture = engine::Ptr(picture), effect = engine::Ptr(effect)] {
        OnHideHeroTrap(hero, picture, effect);
    };
    hero->runAction(engine::autorelease(new HeroTrapSequence(seconds, leave)));
}

void ActionPlayer::OnHideHeroTrap(INode* hero, INode* picture, INode* effect) {
    RemoveNodeBuffer(hero);
    BattleUnit& unit = _unit(hero);
    // The trap's link is cut at once, although the hero stays on the map while the vanishing is
    // played.
    if (INode* trap = unit.trap) _unit(trap).trapHero = {};
    const engine::Ptr<INode> vanishing = placeEffect(Trap_Vanishing, hero->getPosition(), false);
    if (vanishing) vanishing->PlayWithoutMap();
    RemoveNode(picture);
    RemoveNode(effect);
    const auto gone = [this, keep = engine::Ptr(hero), vanishing] {
        RemoveNode(keep);
        RemoveNode(vanishing);
    };
    engine::Node* shown = hero->GetTextureBase();
    if (!shown) shown = hero;
    // After 0.1 s the picture shrinks for 0.2 s; 0.5 s later, 0.8 s in all, the hero and the
    // vanishing effect are removed. The callback holds both until then.
    shown->runAction(act::sequence({act::delay(0.1f), act::scaleTo(0.2f, 0), act::delay(0.5f), act::call(gone)}));
}
