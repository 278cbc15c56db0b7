/*
 * Checks whether a skill may be cast, casts it and carries the spell to its end.
 * CastMagicFromPlayer lends a slot as the caster and then goes the way of the system's casts:
 * CheckCastMagic, the hit-point limits, luck, and CastMagicFromHero, which finds a target. From
 * there a spell either waits in m_delayed or goes through launch into m_spells, and CastSpell
 * makes its passes. UpdateMagic drives the running spells, Update the waiting ones, buffs, summons
 * and revivals. Cooldowns and spells go by m_now, so the clock must be set before either.
 * SetOperationHandle has to come first, since casts work through its pointers.
 */
#include "battle/SceneMagicManager.h"

#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "battle/EachInOrder.h"
#include "battle/IBaseProcessor.h"

// ---- a battle's begin and end

void SceneMagicManager::SetOperationHandle(IBaseProcessor* processor) {
    // The other three pointers lead into the processor, so it must outlive their use. With null
    // all four become null.
    m_processor = processor;
    m_operation = processor ? &processor->operation : nullptr;
    m_region = processor ? &processor->region : nullptr;
    m_policy = processor ? &processor->policy : nullptr;
    InitMagicPlayer();
}

// The lists of spells are emptied before InitMagicPlayer replaces the slots, because a spell may
// have a slot as its caster.
void SceneMagicManager::reset() {
    m_delayed.clear();
    m_spells.clear();
    m_uses.clear();
    m_exclusive.clear();
    m_stacking.clear();
    m_ignitions.clear();
    m_summons.clear();
    m_summoned.clear();
    m_revivals.clear();
    m_deadTalents.clear();
    buffers.ClearBuffer();
    InitMagicPlayer();
    m_now = 0;
    m_bufferIndex = 0;
    ResetMagicState();
    // The totals must be handed over before BattleCompleted is called on them. Empty totals aren't
    // reported.
    if (m_processor && !total.empty()) m_processor->BattleTotalStatic(total);
    total.BattleCompleted();
}

// ---- each frame

void SceneMagicManager::UpdateMagic() {
    // MostCastsInFrame is counted from here; spells launched by Update count towards the same
    // number until the next call.
    m_castsInFrame = 0;
    m_operation->godDemon.RefreshGodDemonHP();
    updateSpells();
}

void SceneMagicManager::Update() {
    updateDelayed();
    updateIgnitions();
    UpdateLastBuffer(true);
    updateSummons();
    updateRevivals();
    DealCastTalent();
    // Emptied last, so that the steps above can still ask whose death was dealt with in this
    // frame.
    m_deadTalents.clear();
}

// ---- the player's spells

void SceneMagicManager::InitMagicPlayer() {
    constexpr i8 MagicClass = -Object_Magic;
    m_slots = std::make_unique<std::array<CBaseSoldier, SlotCount>>();
    u16 index = 0;
    for (CBaseSoldier& slot : *m_slots) {
        slot.type = Object_Magic;
        slot.targetClass = MagicClass;
        slot.primaryID = slot.key = index++;
        slot.camp = 1;
        slot.attack = 1;
        // One hit point makes a slot count as alive: CheckCastMagic and isHere both turn away
        // casters with less than 1.
        slot.SetMaxHP(1);
        slot.SetCurrHP(1);
        slot.magic = this;
    }
}

CBaseSoldier* SceneMagicManager::GetMagic(u8 index) {
    if (index >= SlotCount) return nullptr;
    CBaseSoldier& slot = (*m_slots)[index];
    // A slot is taken exactly while its currSpell isn't 0, which is why stopCasting sets it to 0.
    return slot.spell.currSpell ? &slot : nullptr;
}

bool SceneMagicManager::CastMagicFromPlayer(INode* node, u16 skill, const Kq_Point_* cell, u8 camp, int first) {
    m_processor->CastMagicFromPlayer(skill, *cell, camp, first);
    u8 index = 0;
    while (GetMagic(index)) ++index;
    // GetMagic gives null for index 10 too, so the search ends there when all ten slots are taken.
    // The processor has been told of the cast even then.
    if (index == SlotCount) return false;

    CBaseSoldier& slot = (*m_slots)[index];
    slot.clear();
    slot.camp = camp;
    if (first == 1) m_processor->SetBattleBegin();
    slot.SetINode(node);
    moveSlot(slot, *cell);
    const bool isCast = CastMagicFromSystem(skill, false, &slot, On_Any, 0, false);
    // A spell that didn't start must not keep the node, since StopMagicFromPlayer finds slots by
    // it.
    if (!isCast) slot.SetINode(nullptr);
    return isCast;
}

void SceneMagicManager::StopMagicFromPlayer(INode* node, u16) {
    for (u8 index = 0; index < SlotCount; ++index) {
        CBaseSoldier* slot = GetMagic(index);
        if (!slot || slot->GetINode() != node) continue;
        slot->SetINode(nullptr);
        return slot->clear();
    }
}

void SceneMagicManager::moveSlot(CBaseSoldier& slot, Kq_Point_ place) {
    // Both places must change together: GetMagicPosition answers from attackCell, while the stage
    // works with the object's own position.
    slot.attackCell = place;
    slot.setPosition(place);
}

void SceneMagicManager::SetMagicPostion(u8 index, u16 x, u16 y) {
    if (CBaseSoldier* slot = GetMagic(index)) moveSlot(*slot, {i16(x), i16(y)});
}

Kq_Point_ SceneMagicManager::GetMagicPosition(u8 index) {
    const CBaseSoldier* slot = GetMagic(index);
    return slot ? slot->attackCell : Kq_Point_{};
}

// Takes no slot and casts nothing: it only hands GameBattlePlayer an object to show. The id starts
// as 0 and is read back from the entry after the call.
u16 SceneMagicManager::PlayerCastMagic(u16 baseId, u8 level, u16 x, u16 y) {
    constexpr u8 ShownOnly = 2;  // in place of the camp
    MSG_BATTLE_INIT_SINGLE entry{};
    entry.type = Object_Magic * 10 + ShownOnly;
    entry.baseId = baseId;
    entry.level = level;
    entry.x = x;
    entry.y = y;
    GameBattlePlayer::Instance()->AddGameObjectData(&entry);
    return entry.id;
}

// ---- conditions of a cast

u32 SceneMagicManager::GetHeroSpellID(const CBaseObject* caster, u16 skill) {
    // Caster 2 with skill 7 gives 2 * 65535 + 7 = 131077. Skill 0 must not be used here: caster 1
    // with skill 0 would get the same key as caster 0 with skill 65535.
    return u32(caster->primaryID) * 65535 + skill;
}

bool SceneMagicManager::CanCastMagic(CBaseObject* caster, const T_SkillInfo* skill) {
    // Attacks and full-rage skills count as actions of the caster, so Buff_CannotAct holds them
    // back as well. For the other conditions only Buff_CannotCast matters.
    const bool isOrdered = skill->Condition == On_Attack || skill->Condition == On_FullRage;
    return !caster->spell.Is(isOrdered ? Buff_CannotCast | Buff_CannotAct : Buff_CannotCast);
}

bool SceneMagicManager::CheckCastMagic(const T_SkillInfo* skill, CBaseObject* caster, int state, bool ignoreControl) {
    if (!skill || !caster) return false;
    // Skills for the caster's death are cast when it has no hit points left, so only they skip
    // this test.
    if (state != On_Death) {
        if (caster->GetCurrHP() < 1) return false;
        // With On_Any a skill that has a Condition passes here, whatever the caster's control
        // buffs, number of uses or cooldown. A skill with Condition 0 still has to pass the tests
        // below.
        if (state == On_Any && skill->Condition) return true;
    }
    if (state != On_Any && skill->Condition != state) return false;
    if (!ignoreControl && !CanCastMagic(caster, skill)) return false;
    const u32 key = GetHeroSpellID(caster, skill->Id);
    // Cast_Times 0 sets no limit, and SetSpellTouchTimes doesn't count such skills.
    if (skill->Cast_Times && GetSpellTouchTimes(key) >= skill->Cast_Times) return false;
    return !GetSpellCooldown(key, skill);
}

u8 SceneMagicManager::GetSpellTouchTimes(u32 key) const {
    const auto use = m_uses.find(key);
    return use == m_uses.end() ? 0 : use->second.count;
}

bool SceneMagicManager::GetSpellCooldown(u32 key, const T_SkillInfo* skill) const {
    const auto use = m_uses.find(key);
    return skill->cooldown && use != m_uses.end() && m_now < use->second.cooldownEnd * 100u;
}

void SceneMagicManager::SetSpellTouchTimes(CBaseObject* caster, u32 key, const T_SkillInfo* skill) {
    if (skill->Cast_Times) {
        u8& count = m_uses[key].count;
        // The count stops at 255; if it wrapped to 0, a used-up skill could be cast again.
        count += count < 255;
    }
    if (skill->cooldown) {
        // Rounded down to tenths of a second: a cooldown of 1550 ms begun at 2030 ms gives 35, so
        // it's over at 3500 ms and not at 3580.
        m_uses[key].cooldownEnd = (skill->cooldown + m_now) / 100;
        if (skill->Condition == On_Attack || skill->Condition == On_FullRage) ModifyCDTime(caster);
    } else if (skill->Condition == On_Frame) {
        // Tells comesWithinLimits that this stay within the limits has had its cast.
        m_uses[key].isInside = true;
    }
}

// Applies a change of the cooldown, but only once the hero's own skill is cooling down.
void SceneMagicManager::ModifyCDTime(CBaseObject* hero) {
    // The change is 0 for objects that aren't heroes, so the return below also protects the cast
    // to CBaseSoldier.
    const int change = hero->IsHero() ? hero->spell.GetCDTime() : 0;
    if (!change) return;
    const auto use = m_uses.find(GetHeroSpellID(hero, static_cast<CBaseSoldier*>(hero)->skill));
    // Returning before ResetCDTime keeps the change waiting for a later cooldown.
    if (use == m_uses.end() || m_now >= use->second.cooldownEnd * 100u) return;
    hero->spell.ResetCDTime();
    // An end of 80 and a change of -2500 ms give (8000 - 2500) / 100 = 55. The end can't fall
    // below 0.
    use->second.cooldownEnd = std::max(use->second.cooldownEnd * 100 + change, 0) / 100;
}

static bool isWithinLimits(const CBaseObject* object, const T_SkillInfo* skill) {
    // In 64 bits, since hit points times 100 may not fit into 32. The percentage is rounded down,
    // so 309 of 1000 is 30 and still within a Limit2 of 30. Callers must make sure that the
    // maximum isn't 0.
    const i64 percent = i64(object->GetCurrHP()) * 100 / object->GetMaxHP();
    return skill->Limit1 <= percent && percent <= skill->Limit2;
}

bool SceneMagicManager::isEnemyHeroWithinLimits(const CBaseObject* caster, const T_SkillInfo* skill) {
    const ObjectList& heroes = m_policy->GetHeroList(getEnemyCamp(caster->camp));
    return std::any_of(heroes.begin(), heroes.end(), [=](const CBaseObject* hero) {
        return hero->GetMaxHP() > 0 && hero->GetCurrHP() > 0 && isWithinLimits(hero, skill);
    });
}

// A skill without cooldown is cast once each time the hit points come within its limits.
bool SceneMagicManager::comesWithinLimits(const CBaseObject* caster, const T_SkillInfo* skill) {
    if (caster->GetMaxHP() < 1) return false;
    const bool isInside = isWithinLimits(caster, skill);
    if (skill->cooldown) return isInside;
    const auto use = m_uses.find(GetHeroSpellID(caster, skill->Id));
    const bool wasInside = use != m_uses.end() && use->second.isInside;
    // With limits of 0 to 30, a hero who falls to 28 percent casts; at 25 nothing more happens; at
    // 40 the mark is taken away here, and at 29 the hero may cast again. As the mark is set only
    // after a successful cast, a failed one is tried again.
    if (!isInside && wasInside) use->second.isInside = false;
    return isInside && !wasInside;
}

bool SceneMagicManager::isLucky(const T_SkillInfo* skill, i16 chance) {
    // These conditions draw no random number. A draw added or left out here would shift all later
    // ones of the battle.
    if (skill->Condition == On_Attack || skill->Condition == On_FullRage || skill->Condition == On_Protector)
        return true;
    // A chance from the caller replaces the skill's own and is counted in ten-thousandths: 2500 is
    // as likely as a Chance of 25.
    if (chance < 1) return m_region->stage.randGet(100) < skill->Chance;
    return m_region->stage.randGet(10000) < chance;
}

bool SceneMagicManager::CastMagicFromSystem(u16 skillId, bool show, CBaseObject* caster, int state, i16 chance,
                                            bool ignoreControl) {
    const T_SkillInfo* skill = skillId ? StaticDB::GetSkillInfo(skillId) : nullptr;
    if (!CheckCastMagic(skill, caster, state, ignoreControl)) return false;
    if (skill->Condition == On_EnemyHP && !isEnemyHeroWithinLimits(caster, skill)) return false;
    if (skill->Condition == On_Frame && !comesWithinLimits(caster, skill)) return false;
    // Luck is drawn before CastMagicFromHero, which may draw for the camp; the order must stay. A
    // cast that fails for want of a target costs neither a use nor the cooldown.
    if (!isLucky(skill, chance) || !CastMagicFromHero(caster, skillId, show)) return false;
    SetSpellTouchTimes(caster, GetHeroSpellID(caster, skillId), skill);
    return true;
}

// ---- the cast

bool SceneMagicManager::hasTarget(const T_SkillInfo* skill) {
    return skill->Cast_Type == Cast_AtTarget || skill->Cast_Type == Cast_AtPlace || skill->Cast_Type == Cast_AtTargets;
}

CBaseObject* SceneMagicManager::findTarget(CBaseObject* caster, const T_SkillInfo* skill, u8 camp) {
    T_PolicyParameter wanted;
    wanted.seeker = caster;
    wanted.policy = skill->Attack_Favorite;
    wanted.layers = skill->Attack_Target;
    wanted.maxDistance = skill->cast_distance;
    wanted.heroMark = skill->HeroMark;
    wanted.kinds = skill->GameObjectType;
    wanted.races = skill->Race;
    wanted.self = skill->Cast_Type;
    wanted.lockFlags = skill->Ignore & Ignore_Invisibility;
    CBaseObject* target = m_policy->GetAttackNode(camp, wanted, nullptr);
    // A spell that seeks new targets drops its preference before it gives up. Target_Both then
    // allows the other camp, with the preference already dropped in that case.
    if (!target && skill->Cast_Type == Cast_AtTargets) {
        wanted.policy = 0;
        target = m_policy->GetAttackNode(camp, wanted, nullptr);
    }
    if (!target && skill->Target_Type == Target_Both) target = m_policy->GetAttackNode(camp != 1, wanted, nullptr);
    return target;
}

CBaseObject* SceneMagicManager::chooseTarget(CBaseObject* caster, const T_SkillInfo* skill) {
    constexpr u8 AttackTarget = 10;
    // The attack target is taken as it is, without a draw. If there is none, CastMagicFromHero
    // gives up.
    if (skill->Attack_Favorite == AttackTarget) return caster->target;
    const u8 anyCamp = skill->Target_Type >= Target_Both ? m_region->stage.randGet(2) : 0;
    return findTarget(caster, skill, targetCamp(skill, caster->GetMagicCamp(skill->Condition), anyCamp));
}

u8 SceneMagicManager::targetCamp(const T_SkillInfo* skill, u8 ownCamp, u8 anyCamp) {
    if (skill->Target_Type >= Target_Both) return anyCamp;
    return skill->Target_Type == Target_Own ? ownCamp : getEnemyCamp(ownCamp);
}

Kq_Point_ SceneMagicManager::cellOf(const CBaseObject* object, Kq_Point_ from) const {
    return object->IsBuilding() ? SceneStage::GetNodeCell(from, object) : m_region->stage.GetNodeCellPostion(object);
}

bool SceneMagicManager::CastMagicFromHero(CBaseObject* caster, u16 skillId, bool show, bool) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(skillId);
    if (!caster || !skill) return false;
    const u32 key = GetHeroSpellID(caster, skillId);
    // A caster can have one spell of a skill at a time, waiting or running. This also stops a
    // spell from setting off itself.
    if (m_delayed.contains(key) || m_spells.contains(key)) return false;
    if (m_castDepth == DeepestCast || m_castsInFrame == MostCastsInFrame) return false;

    const i16 speed = i16(skill->Speed);
    const Kq_Point_ from = m_region->stage.GetNodeCellPostion(caster);
    T_LastSpell spell;
    spell.caster = spell.target = caster;
    spell.skill = skill;
    Kq_Point_ cell = from;
    // Speed is read as signed. A negative one is a fixed delay in tenths of a second, so -5 waits
    // 500 ms; a positive one is a distance per second, so 600 units at speed 300 take 2000 ms.
    u32 delay = speed < 0 ? -speed * 100 : 0;
    if (hasTarget(skill)) {
        spell.target = chooseTarget(caster, skill);
        if (!spell.target) return false;
        cell = cellOf(spell.target, from);
        if (caster->rangeBonus + skill->cast_distance < Distance(from, cell)) return false;
        const SceneStage& stage = m_region->stage;
        if (speed > 0)
            delay = Distance(stage.GetNodePosition(caster), stage.GetNodePosition(spell.target)) * 1000 / speed;
    }
    // The cell is kept from the moment of the cast, so a Cast_AtPlace spell strikes there even if
    // the target walks away during the flight.
    spell.x = u8(cell.x);
    spell.y = u8(cell.y);
    spell.camp = caster->GetMagicCamp(skill->Condition);
    spell.playId = showCast(spell, show);
    // A positive speed delays only spells with a target; without one there is no distance to
    // cover.
    if (speed < 0 || (speed && hasTarget(skill))) {
        // Set at once and not only in launch, so that a player's slot counts as taken while its
        // spell is still on the way.
        caster->spell.SetCurrSpell(skillId);
        m_delayed[key] = {std::move(spell), m_now + delay};
    } else {
        launch(key, std::move(spell));
    }
    return true;
}

void SceneMagicManager::launch(u32 key, T_LastSpell started) {
    // A copy of the pointer, since what the spell sets off may end the spell.
    const auto spell = m_spells[key] = std::make_shared<T_LastSpell>(std::move(started));
    const T_SkillInfo* skill = spell->skill;
    spell->nextHeartbeat = m_now + skill->MagicHeartbeatTime;
    spell->end = m_now + skill->MagicLastTime;
    spell->caster->spell.SetCurrSpell(skill->Id);
    if (skill->MagicLastTime > 0) showLasting(*spell);
    // Counted before CastSpell, so that the spells set off inside it already meet both limits.
    ++m_castsInFrame;
    ++m_castDepth;
    CastSpell(spell.get());
    --m_castDepth;
    // A lasting spell stays in m_spells for updateSpells. Others end here without EndSpell, so no
    // end is shown and the buffers aren't told of it.
    if (skill->MagicLastTime) return;
    stopCasting(spell->caster);
    m_spells.erase(key);
}

void SceneMagicManager::stopCasting(CBaseObject* caster) {
    caster->spell.SetCurrSpell(0);
    if (caster->type == Object_Magic) caster->SetINode(nullptr);
}

// One pass of the spell. Some spells have one pass, others one at each heartbeat.
void SceneMagicManager::CastSpell(T_LastSpell* spell) {
    const T_SkillInfo* skill = spell->skill;
    const SceneStage& stage = m_region->stage;
    CBaseObject* caster = spell->caster;
    // Without a heartbeat the first pass is the only one, however long the spell lasts.
    if (!skill->MagicHeartbeatTime && spell->castCount) return;
    spell->castCount += spell->castCount < 255;
    // Summons come before the choice of targets, so a pass that finds nobody still summons.
    CastSummon(*spell);

    switch (skill->Cast_Type) {
        case Cast_OnSelf:
            return AffectSpell(caster, caster, stage.GetNodeCellPostion(caster), spell);
        case Cast_AroundSelf:
            return AffectSpell(caster, caster, stage.GetNodeCenterCell(caster), spell);
        case Cast_Shaped:
            if (!Lightning(spell)) AffectSpell(caster, nullptr, stage.GetNodeCellPostion(caster), spell);
            return;
        case Cast_AtPlace:
            return AffectSpell(caster, nullptr, {spell->x, spell->y}, spell);
        case Cast_AtTargets:
            // The target chosen at the cast served only for range and flight time. For both camps
            // the search begins with camp 1 without a draw, and findTarget goes on to the other.
            spell->target = findTarget(caster, skill, targetCamp(skill, spell->camp, 1));
            break;
        case Cast_AtTarget:
            break;
        default:
            return;
    }
    // The target may have died since the cast or the last heartbeat; this pass then touches
    // nobody.
    if (spell->target && spell->target->GetCurrHP() < 1) spell->target = nullptr;
    if (spell->target) AffectSpell(caster, spell->target, stage.GetNodeCenterCell(spell->target), spell);
}

// ---- spells in flight and lasting ones

// The region keeps objects that have left for some more frames, but a spell may last longer than that.
bool SceneMagicManager::isHere(const CBaseObject* object) {
    return object->GetCurrHP() >= 1 && object->layer != CBaseObject::LeavingLayer;
}

static void forgetLeaving(CBaseObject*& object) {
    if (object && object->layer == CBaseObject::LeavingLayer) object = nullptr;
}

void SceneMagicManager::updateDelayed() {
    std::vector<u32> done;
    EachInOrder(m_delayed, [&](u32 key, T_DelayedSpell& delayed) {
        const bool isCasterHere = isHere(delayed.spell.caster);
        forgetLeaving(delayed.spell.target);
        // If the caster is gone, the spell is dropped at once and never launched.
        if (isCasterHere && m_now < delayed.due) return;
        done.push_back(key);
        if (isCasterHere) launch(key, std::move(delayed.spell));
    });
    // Removed only after the walk. Until then the key keeps the caster from casting the same skill
    // again out of its own spell.
    for (u32 key : done) m_delayed.erase(key);
}

void SceneMagicManager::updateSpells() {
    std::vector<u32> done;
    EachInOrder(m_spells, [&](u32 key, const std::shared_ptr<T_LastSpell>& held) {
        // This copy keeps the spell alive if its own pass removes it from m_spells.
        const std::shared_ptr<T_LastSpell> spell = held;
        forgetLeaving(spell->target);
        const bool isCasterHere = isHere(spell->caster);
        if (isCasterHere && spell->caster->type == Object_Magic)
            GameBattlePlayer::Instance()->AddGameObjectMagicMoving(static_cast<CBaseSoldier*>(spell->caster));
        if (isCasterHere && spell->skill->MagicHeartbeatTime && m_now >= spell->nextHeartbeat) {
            showHeartbeat(*spell);
            CastSpell(spell.get());
            // Counted from this frame and not from the time it was due: a beat due at 1000 ms but
            // made at 1020, with a period of 500, is followed by one at 1520.
            spell->nextHeartbeat = m_now + spell->skill->MagicHeartbeatTime;
        }
        // Tested after the heartbeat, so a beat that falls due in the last frame still takes
        // place.
        if (isCasterHere && m_now < spell->end) return;
        EndSpell(spell->caster, spell->target, spell->skill->Id);
        done.push_back(key);
    });
    for (u32 key : done) m_spells.erase(key);
}

void SceneMagicManager::EndSpell(CBaseObject* caster, CBaseObject* target, int skill) {
    // With a skill of 0 or less the caster is merely freed.
    if (skill > 0) {
        buffers.SkillEnd(caster->primaryID, skill);
        showSpellEnd(caster, target, skill);
    }
    stopCasting(caster);
}

void SceneMagicManager::RemoveSpell(u32 key) {
    if (const auto active = m_spells.find(key); active != m_spells.end()) {
        const std::shared_ptr<T_LastSpell> spell = active->second;
        // Taken out before EndSpell, so that whatever the end sets off no longer finds the spell;
        // the copied pointer keeps its data.
        m_spells.erase(active);
        EndSpell(spell->caster, spell->target, spell->skill->Id);
    } else if (const auto delayed = m_delayed.find(key); delayed != m_delayed.end()) {
        const T_LastSpell& spell = delayed->second.spell;
        // Here the order is the other way round, because the reference points into the entry that
        // is erased next.
        EndSpell(spell.caster, spell.target, spell.skill->Id);
        m_delayed.erase(delayed);
    }
}
