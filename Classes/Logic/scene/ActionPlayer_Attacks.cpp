// Blows: the attacker strikes at once, and the effect is shown when the attacker's animation strikes.
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/ActionTables.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "battle/Kq_Point_.h"

// Keeps the hit points and the display of a blow apart: Attack books the damage at once and leaves
// an event waiting on the attacker's unit. _strikeWhatIsDue takes the units whose node has left
// status 0, and DoNodeAction hands their chain of events to the ActionListController.
// ShowActinResult shows the outcome for the main target and for the others that joined the event
// in the meantime. HurtNode follows the same order for damage without a blow: it books first, then
// lets a skill show the loss or shows it itself. Results that come back from a skill carry the
// play id Booked, so nothing is subtracted twice.
enum E_SkillResult { Result_Heal = 1, Result_Revive = 2, Result_Hurt = 3 };
static constexpr int Booked = -99;  // as a play id: the hit points are already up to date

static ActionListController* lists() { return ActionListController::GetInstance(); }
static ActionSoundPlayer* sounds() { return ActionSoundPlayer::m_pThis; }

// ---- attacking

void ActionPlayer::Attack(INode* attacker, INode* target, const Kq_Point_* cell, int damage, bool append, int value,
                          u8 flags, bool withBuildingId, int hitKind, AttackType type) {
    constexpr int Turret = 2;  // a move type: the node turns its picture
    if (!attacker || !target) return;
    // Reading m_lastLauncher also clears it, so one cast can be continued by one blow at most. Bit
    // 0 of flags says that the attacker dies and the higher bits are the variant: flags 5 means it
    // dies, with variant 2.
    const bool goesOn = std::exchange(m_lastLauncher, nullptr) == attacker, dies = flags & 1;
    const auto event = ActionData::make();
    event->target = target;
    event->source = attacker;
    event->hit = E_HitKind(hitKind);
    event->attack = type;
    event->sourceDies = dies;
    // A target without hit points still gets its event, but the damage is not written into it.
    if (_hp(target)) {
        event->amount = damage;
        _ModifyHp(target, -damage);
    }
    if (dies) _ModifyHp(attacker, 0, true);
    // For a frozen attacker no event is queued; the result is shown within this call, after the
    // hit points are booked.
    if (attacker->mapFrozen) return ShowActinResult(*event);

    // Another target of the same blow
    const Event last = m_lastAttack.lock();
    if (append && !last) return ShowActinResult(*event);
    // A further target needs no event of its own. It joins the last one, either because the caller
    // asks for it or because the attacker is known to hit an area, and it is shown when that event
    // is.
    if (last && (append || m_areaAttacker == attacker)) {
        last->others.push_back({target, event->amount, value, hitKind});
        return;
    }

    const engine::Point from = attacker->getPosition(), to = target->getPosition();
    if (attacker->moveType == Turret) {
        attacker->MoveTo(0, to.x, to.y);
    } else {
        event->direction = u8(GetDir(from.x, from.y, to.x, to.y));
        PlayAction(attacker, Action_Attack, event->direction, 0, false);
    }
    if (!value) sounds()->PlayActionSound(attacker, Sound_BeforeAction);
    event->value = value;
    event->variant = flags >> 1;
    const auto* object = static_cast<const GameObject*>(attacker->GetData());
    if (withBuildingId && object && object->type == Object_Building) event->building = object->id;
    if (cell)
        event->cell = engine::Point(cell->x, cell->y);
    else
        event->position = to;

    m_lastAttack = event;
    _launch(attacker, event, goesOn);
    const NodeInfo* info = attacker->GetNodeInfo();
    // Set after the first blow, so that the attacker's next calls join it for as long as
    // m_lastAttack still points to an event that isn't shown.
    m_areaAttacker = info && ActionTables::get().areaAttackers.contains(info->nodeId) ? attacker : nullptr;
}

// Events wait together only if the blow belongs to the skill that the attacker has just cast.
void ActionPlayer::_launch(INode* launcher, const Event& event, bool goesOn) {
    // Whatever still waits from an earlier blow is played first, which empties the chain; the new
    // event then becomes its head. If the blow goes on from a cast, the event is hung on the end
    // instead.
    if (!goesOn) DoNodeAction(launcher);
    Event* last = &_unit(launcher).waiting;
    while (*last) last = &(*last)->next;
    *last = event;
}

// ---- landing

void ActionPlayer::_strikeWhatIsDue() {
    m_struck.clear();
    // The nodes are collected before any event is played, so m_units isn't being walked while the
    // events run. A node in status 0 keeps its events for a later call.
    for (const auto& [key, unit] : m_units)
        if (unit->waiting && unit->node->statusId != 0) m_struck.push_back(unit->node);
    for (INode* node : m_struck) DoNodeAction(node);
    for (INode* node : m_struck) sounds()->PlayActionSound(node, Sound_AfterAction);
}

void ActionPlayer::DoNodeAction(INode* node) {
    BattleUnit* unit = _find(node);
    // The chain is taken off the unit before it is played, so an event launched meanwhile starts a
    // new chain and none is played twice.
    if (unit && unit->waiting) DoActionData(node, std::exchange(unit->waiting, nullptr));
}

// The event is held by value, which keeps the current link alive while it is played. For a skill
// event, amount is not a number of hit points but the skill to play.
void ActionPlayer::DoActionData(INode* node, Event event) {
    for (; event; event = event->next) {
        if (event->sourceDies) NodeDead(node, false);
        if (event->kind == ActionData::SkillEvent)
            _PlaySkillAction(node, event->amount, event);
        else
            lists()->PlayNodeAction(node, event, ActionListController::Event_Attack);
    }
    // Checked after the whole chain, so that a node that is off the map still gets its last blows
    // out before its dead action hides it.
    if (node->getTag() != OffTheMap) return;
    lists()->PlayDeadAction(node);
    _hide(node);
}

// Some skills are shown once for each of their targets.
void ActionPlayer::_PlaySkillAction(INode* node, int skill, const Event& event) {
    if (event->others.empty() || !ActionTables::get().multiSkills.contains(skill))
        return lists()->PlaySkillAction(node, skill, event);
    for (const ActionData::Target& other : event->others) {
        INode* target = other.node;
        if (!target) continue;
        const auto own = ActionData::make();
        own->source = event->source.get();
        own->target = target;
        own->position = target->getPosition();
        own->direction = event->direction;
        own->sourceDies = event->sourceDies;
        own->kind = event->kind;
        // The copy carries its single target in others as well, because _showOthers reads the
        // results of a skill from there.
        own->others.push_back({target, other.amount, other.value, other.kind});
        lists()->PlaySkillAction(node, skill, own);
    }
    // Closes the play id: results that arrive from now on can't join this skill.
    m_sequence.erase(event->value);
}

void ActionPlayer::ShowActinResult(ActionData& data) {
    INode* target = data.target;
    sounds()->PlayActionSound(target, Sound_Result);
    if (data.kind == ActionData::SkillEvent) {
        // For a skill event, value is the play id. Erasing it before anything is shown stops
        // _joinSkill from adding to a list that is about to be read.
        m_sequence.erase(std::exchange(data.value, 0));
    } else if (target) {
        ShowActinResult2(target, data.amount, data.value, data.hit, data.attack);
        // Amounts count damage as positive, numbers show it as negative. A heal of 30 arrives as
        // -30 and is shown as 30 in any state; damage of 30 is shown as -30 only in
        // State_NewTowerDefence.
        const bool showsAll = GameLogic::m_pThis->GetState() == State_NewTowerDefence;
        if (data.hit == Hit_Missed)
            PlayNumber(target, 0, Hit_Missed, Attack_Plain);
        else if (data.hit == Hit_Normal && data.amount < 0)
            PlayNumber(target, -data.amount, Hit_Normal, Attack_Plain);
        else if (data.hit == Hit_Normal && data.amount > 0 && showsAll)
            PlayNumber(target, -data.amount, Hit_Normal, data.attack);
    }
    _showOthers(data);
    // Once shown, the event takes no more targets. The comparison keeps an older event from
    // closing a newer blow.
    if (m_lastAttack.lock().get() == &data) m_lastAttack.reset();
}

void ActionPlayer::_showOthers(const ActionData& data) {
    for (const ActionData::Target& other : data.others) {
        INode* node = other.node;
        if (!node) continue;
        if (data.kind == ActionData::SkillEvent) {
            // The hit points were changed when the result was handed in, so these calls pass
            // Booked and only the display is left to do.
            if (other.value == Result_Hurt) HurtNode(node, other.amount, Booked, other.kind, data.attack);
            if (other.value == Result_Revive) ReviveNode(node, Booked, other.amount);
            if (other.value == Result_Heal) ModifyHp(node, other.amount, Booked, nullptr, 0);
            continue;
        }
        ShowActinResult2(node, other.amount, other.value, data.hit, Attack_Plain);
        if (data.hit == Hit_Normal && other.amount < 0) PlayNumber(node, -other.amount, Hit_Normal, Attack_Plain);
        if (data.hit == Hit_Missed) PlayNumber(node, 0, Hit_Missed, Attack_Plain);
    }
}

// ---- damage without a blow: by spells, buffs and bonds

// Adds a result to a skill that isn't shown yet, so that both are shown together.
bool ActionPlayer::_joinSkill(int playId, INode* node, ActionData::Target result) {
    const auto skill = m_sequence.find(playId);
    if (skill == m_sequence.end()) return false;
    ActionData& data = *skill->second;
    data.others.push_back(std::move(result));
    // A skill still aimed at its own source is turned to the first node that gets a result.
    if (data.target.get() == data.source.get()) data.target = node;
    return true;
}

void ActionPlayer::HurtNode(INode* node, int amount, int playId, int result, AttackType type) {
    if (!node || !_hp(node)) return;
    // Booked skips the subtraction. With play id 7 in m_sequence and an amount of 40, the first
    // call takes 40 off and may leave the result with the skill; the later call with Booked shows
    // -40.
    if (playId != Booked) {
        _ModifyHp(node, -amount);
        // A mass destruction's id is exchanged for the one stored with it, and the searches below
        // use that id.
        if (const auto mass = m_massDestructions.find(playId); mass != m_massDestructions.end()) playId = mass->second;
    }
    const auto pending = std::ranges::find(m_pendingSkills, playId, &PendingSkill::playId);
    // A pending skill whose launcher still exists is played right here, in an event made for this
    // one result.
    if (pending != m_pendingSkills.end() && pending->launcher) {
        const auto event = ActionData::make();
        event->source = pending->launcher.get();
        event->target = node;
        event->position = node->getPosition();
        event->kind = ActionData::SkillEvent;
        event->amount = pending->mark;
        event->value = playId;
        event->attack = type;
        event->others.push_back({node, amount, Result_Hurt, result});
        return lists()->PlaySkillAction(pending->launcher, pending->mark, event);
    }
    // The order matters: a result that PlaySkillHurtAction accepts must not join the skill too, or
    // it would be shown twice. If neither takes it, it is shown at once below.
    if (playId > 0 && (PlaySkillHurtAction(node, playId, amount, result, type) ||
                       _joinSkill(playId, node, {node, amount, Result_Hurt, result})))
        return;
    ShowActinResult2(node, amount, 0, Hit_Normal, Attack_Plain);
    PlayNumber(node, -amount, result, type);
}
