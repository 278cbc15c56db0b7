// Heroes' skills, and the talents that are cast for what happens to them.
#include <memory_resource>

#include "battle/BattleShow.h"
#include "battle/IBaseProcessor.h"

// ---- the skill that waits for full rage

bool SceneMagicManager::HeroCastSkill(CBaseObject* object, int state) {
    if (!object->IsHero() || !object->getMPFull()) return false;
    auto* hero = static_cast<CBaseSoldier*>(object);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->skill);
    // CheckCastMagic comes first, so a skill that it refuses neither rolls for an interruption nor
    // costs rage. isInterrupted also reads skill->Id without a null test of its own.
    if ((state == On_Attack || state == On_FullRage) && hero->spell.GetCastInitiative() > 0) {
        if (!CheckCastMagic(skill, hero, state, false)) return false;
        // An interruption returns true although nothing was cast: the rage is spent and the
        // attempt is over.
        if (isInterrupted(hero, skill)) return true;
    }
    if (!castWithTrigger(skill, hero, state, false)) return false;
    hero->SetTalentState(On_SkillCast);
    emptyRage(hero);
    return true;
}

// The first cast alone decides the result. The Trigger follows with the same caster and state, and
// its own outcome is dropped. A null skill counts as a failed cast.
bool SceneMagicManager::castWithTrigger(const T_SkillInfo* skill, CBaseObject* caster, int state, bool ignoreControl) {
    if (!skill || !CastMagicFromSystem(skill->Id, true, caster, state, 0, ignoreControl)) return false;
    if (skill->Trigger) CastMagicFromSystem(skill->Trigger, true, caster, state, 0, ignoreControl);
    return true;
}

// Some buffs make the hero's next skill fail. Each buff does so once.
bool SceneMagicManager::isInterrupted(CBaseSoldier* hero, const T_SkillInfo* skill) {
    const u16 id = hero->primaryID;
    const int chance = hero->spell.GetCastInitiative();
    // A roll below the chance interrupts: with a chance of 30, a roll of 29 does and a roll of 30
    // doesn't.
    if (m_region->stage.randGet(100) >= chance) return false;
    SetSpellTouchTimes(hero, GetHeroSpellID(hero, skill->Id), skill);
    emptyRage(hero);
    // The used entry is found by its value and must go before GetStackMax is asked, or it would
    // count again. With entries of 50 and 30, the 50 is popped and 30 becomes the next chance.
    buffers.PopStack(id, Buffer_Interruption, chance, buffers.GetStackFirst(id, Buffer_Interruption, chance));
    hero->spell.SetCastInitiative(i16(buffers.GetStackMax(id, Buffer_Interruption, 0)));
    return true;
}

// The protector's skill is cast by the hero whom he protects.
bool SceneMagicManager::ProtectorCastSkill(CBaseObject* protector, CBaseObject* target) {
    if (protector->type != Object_Protector || !protector->getMPFull() || protector->attack) return false;
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(static_cast<CBaseSoldier*>(protector)->talentSkill);
    const u32 last = protector->lastAttackTime;
    // A last time of 0 skips the cooldown. With last at 5000 and a cooldown of 3000, the skill is
    // refused until m_now reaches 8000.
    if (!skill || (last && m_now < last + skill->cooldown)) return false;
    protector->attack = 1;  // marks the protector as busy: his own skill may fill his rage again
    const bool isCast = castWithTrigger(skill, target, On_Protector, true);
    // Cleared before the result is tested, or a failed cast would leave him marked as busy and
    // each later call would be refused.
    protector->attack = 0;
    if (!isCast) return false;
    protector->mana = 0;
    protector->lastAttackTime = m_now;
    show::screen()->PlayProtectorSkill(protector->owner);
    show::screen()->UpdateProtectorDander(protector->owner, 0);
    return true;
}

// ---- talents

bool SceneMagicManager::HeroCastTalent(CBaseObject* object, int state) {
    if (object->type != Object_Hero && object->type != Object_Pet) return false;
    auto* hero = static_cast<CBaseSoldier*>(object);
    if (state == On_Death) SetDeadTalentIndex(hero->primaryID);
    if (state == On_Placed) {
        HolySpiritBuffer(hero);
        HolyFoundryBuffer(hero);
    }
    bool isCast = castTalents(hero, state);
    CBaseObject* pet = hero->IsHero() && !hero->IsSummon() ? hero->link : nullptr;
    if (pet && pet->type == Object_Pet) {
        pet->target = hero->target;
        isCast |= HeroCastTalent(pet, state);
    }
    // For a hero with a pet, the call for the pet has already run this block once. An event that
    // both report changes nothing, since SetMagicState only sets bits.
    if (state == On_Death) {
        ReclaimSummonHero(hero);
        m_processor->AddRevivalBossNum(hero);
        // The camp is that of the dead hero. castForEvents passes the event to his enemies as
        // On_EnemyEvent and to his own side as On_OwnEvent.
        SetMagicState(hero->camp, On_EnemyEvent + Event_Death);
        if (hero->bossClass >= 1 && hero->bossClass <= 4) SetMagicState(hero->camp, On_EnemyEvent + Event_RankedDeath);
    }
    return isCast;
}

// Works on a copy: a talent may add or end another talent, which counts from the next occasion on.
bool SceneMagicManager::castTalents(CBaseSoldier* hero, int state) {
    std::array<std::byte, 512> room;  // memory on the stack, since this runs in every frame
    // Past 512 bytes the resource goes on with heap memory. The single reserve below avoids
    // regrowth, whose old blocks a monotonic resource keeps until it is destroyed.
    std::pmr::monotonic_buffer_resource memory(room.data(), room.size());
    std::pmr::vector<CBaseSoldier::SecondarySkill> due(&memory);
    due.reserve(hero->secondarySkills.size());
    std::ranges::copy_if(hero->secondarySkills, std::back_inserter(due),
                         [=](const auto& talent) { return talent.id && talent.type == state; });
    bool isCast = false;
    // With |= every due talent is cast even after one has succeeded; || would stop at the first
    // success.
    for (const auto& talent : due) isCast |= CastMagicFromSystem(talent.id, true, hero, state, talent.level, false);
    return isCast;
}

bool SceneMagicManager::GetDeadTalentIndex(u16 id) const {
    return std::ranges::find(m_deadTalents, id) != m_deadTalents.end();
}

void SceneMagicManager::SetDeadTalentIndex(u16 id) {
    if (!GetDeadTalentIndex(id)) m_deadTalents.push_back(id);
}

// ---- what has happened during the frame

void SceneMagicManager::SetMagicState(u8 camp, int state) {
    const int event = state - On_EnemyEvent;
    // Other camps and states are dropped silently. On_EnemyEvent + 2 sets bit 2, which is 4 in the
    // camp's mask.
    if (camp < 2 && event >= 0 && event < 4) m_campEvents[camp] |= 1 << event;
}

void SceneMagicManager::DealCastTalent() {
    for (u8 camp : {0, 1}) {
        const ObjectList& heroes = m_policy->GetHeroList(camp);
        for (size_t i = 0; i < heroes.size(); ++i)
            if (!heroes[i]->GetIsDead()) castForEvents(heroes[i]);
    }
    // This waits for both camps, since each camp's mask is read by its own heroes and by their
    // enemies.
    ResetMagicState();
}

void SceneMagicManager::castForEvents(CBaseObject* hero) {
    HeroCastTalent(hero, On_Frame);
    HeroCastTalent(hero, On_EnemyHP);
    if (hero->GetTalentState()) {
        for (u8 state = On_CriticalDealt; state <= On_SpellBlow; ++state)
            if (hero->GetTalentState(state)) HeroCastTalent(hero, state);
        hero->SetTalentState(0);
    }
    // A copy, so events that the talents below add to this mask don't reach this hero in the same
    // loop. A mask of 5 casts for events 0 and 2.
    const u16 theirs = m_campEvents[getEnemyCamp(hero->camp)];
    for (int event = 0; event < 4; ++event)
        if (theirs >> event & 1) HeroCastTalent(hero, On_EnemyEvent + event);
    const u16 ours = m_campEvents[hero->camp];  // read only now, since the talents above may have added events
    for (int event = 0; event < 4; ++event)
        if (ours >> event & 1) HeroCastTalent(hero, On_OwnEvent + event);
}

// ---- relics: their buffs last for the rest of the battle, so they aren't listed

static constexpr u8 WholeBuffer = 255;  // this type's value is the id of a buffer

void SceneMagicManager::applyForGood(CBaseObject* hero, T_LastBuffer buffer) {
    buffer.index = GetBufferIndex();
    // The first 0 ends the list, and WholeBuffer slots are left to applyRelic. Types of 3, 255, 0,
    // 7 apply slot 0, skip slot 1 and never reach the 7.
    for (size_t i = 0; i < buffer.types.size() && buffer.types[i]; ++i)
        if (buffer.types[i] != WholeBuffer) _affectBuffer(hero, buffer, i, true, true);
}

void SceneMagicManager::applyRelic(CBaseObject* hero, const SrtHolySpiritBuffer* relic, bool mayNameBuffers) {
    if (!relic || !hero->IsHero() || hero->IsSummon()) return;
    T_LastBuffer buffer{{.types = relic->types, .values = relic->values, .append = Append_Stack}};
    buffer.source = hero;
    buffer.attackPower = 1;
    buffer.camp = hero->camp;
    applyForGood(hero, buffer);
    for (size_t i = 0; mayNameBuffers && i < relic->types.size(); ++i) {
        // The slots are read from the relic and not from buffer, whose types and values are
        // overwritten below. An unknown id is skipped. Source, camp, attackPower and append carry
        // over from the relic to the named buffer.
        const T_BufferInfo* info = relic->types[i] == WholeBuffer ? StaticDB::GetBufferInfo(relic->values[i]) : nullptr;
        if (!info) continue;
        buffer.types = info->BufferType;
        buffer.values = info->BufferValue;
        buffer.race = info->Race;
        buffer.probability = info->Probability;
        buffer.param = info->Param;
        applyForGood(hero, buffer);
    }
}

void SceneMagicManager::HolySpiritBuffer(CBaseObject* hero) {
    applyRelic(hero, m_operation->GetHolySpiritBuffer(hero->owner), true);
}

void SceneMagicManager::HolyFoundryBuffer(CBaseObject* hero) {
    applyRelic(hero, m_operation->GetHolyFoundry(hero->owner, hero->key), false);
}

void SceneMagicManager::HolyFoundrySkill(CBaseSoldier* hero) {
    const auto* skills = hero->IsSummon() ? nullptr : m_operation->GetHolyFoundrySkill(hero->owner, hero->key);
    if (!skills) return;
    for (const auto& [skill, level] : *skills) hero->SetSecondarySkillID(skill, level);
}
