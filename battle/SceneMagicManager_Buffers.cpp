// Which buffs objects have, and how long.
#include "Classes/DBC/Find.h"
#include "battle/BattleMode.h"
#include "battle/EachInOrder.h"
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Keeps two stores of buffs per object: exclusive ones, one per key, and stacking ones, which pile
// up and are counted by mark. Spells and buildings come in through AffectBuffer; addBuffer filters
// each buff, picks the store and applies the effect at once through affect. UpdateLastBuffer then
// drives heartbeats and expiry. Most ways of ending a buff only move its end to the present time,
// so that the next update undoes the effect and erases the entry. Skills set off by a full pile
// wait in a queue for updateIgnitions.
static constexpr i32 Forever = 3000000;  // ms: longer than any battle

// Zero means no time limit. A very long buff with a heartbeat still counts as timed, because each
// copy has to be listed to beat on its own.
static bool isUnlimited(const T_Buffer& buffer) {
    return !buffer.lastTime || (buffer.lastTime >= Forever && !buffer.heartbeat);
}

// The types fill the array from the front and the first zero ends them, so nothing behind a zero
// is looked at.
static bool hasType(const T_Buffer& buffer, u8 type) {
    for (u8 one : buffer.types) {
        if (!one) return false;
        if (one == type) return true;
    }
    return false;
}

// While one of these exists, no buff is erased: buffs that take effect may set off others.
struct SceneMagicManager::BuffersInUse {
    // Takes the counter by reference and raises it while binding, so nested scopes share one
    // depth: the first sees 1, one opened inside it makes it 2 until it closes.
    explicit BuffersInUse(int& count) : m_count(++count) {}
    ~BuffersInUse() { --m_count; }
    bool isOutermost() const { return m_count == 1; }

  private:
    int& m_count;
};

// Visits exclusive buffs first, then stacking ones, and skips those that have ended but aren't
// erased yet. The visitor gets the stored buff itself, so it can change it, but it must not add to
// or erase from the list being walked.
template <class F>
void SceneMagicManager::eachBuffer(u16 holder, F visit) {
    if (const auto exclusive = m_exclusive.find(holder); exclusive != m_exclusive.end())
        for (auto& [key, buffer] : exclusive->second)
            if (!buffer.isGone) visit(buffer);
    if (const auto stacking = m_stacking.find(holder); stacking != m_stacking.end())
        for (T_LastBuffer& buffer : stacking->second.buffers)
            if (!buffer.isGone) visit(buffer);
}

// ---- what a spell leaves behind

static i32 ownMark(const T_SkillInfo* skill) { return skill->Mark + 65535; }

// Adds the skill's own buff first, then the table buffs it lists up to the first zero id. Without
// BufferRepeat a target already in the spell's buffed set gets nothing more. The set is only
// tested here, before the first buff is added, so the later buffs of the same call still arrive.
void SceneMagicManager::AffectBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell* spell) {
    const T_SkillInfo* skill = spell->skill;
    if (!skill->BufferRepeat && spell->buffed.contains(target->primaryID)) return;
    // Only timed skills are held to the mode's limit. Reaching it also drops the table buffs
    // below.
    if (skill->LastTime > 0 && !CheckSkillMark(target, ownMark(skill))) return;
    addBuffer(caster, target, *spell,
              {.types = skill->BufferType,
               .values = skill->BufferValue,
               .mark = ownMark(skill),
               .lastTime = skill->LastTime,
               .heartbeat = skill->HeartbeatTime,
               .effect = skill->BufferEffect,
               .append = skill->BufferAppend});
    for (u16 id : skill->Buffer) {
        if (!id) break;
        if (const T_BufferInfo* info = StaticDB::GetBufferInfo(id)) addBuffer(caster, target, *spell, *info);
    }
}

// Turns a table entry into a buff. An entry without a time of its own takes both duration and
// heartbeat from the skill, never just one of them.
void SceneMagicManager::addBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell& spell,
                                  const T_BufferInfo& info) {
    // Counted before adding, since a stacking buff raises the count. With AddMax 3 and two held,
    // the new one is the third and ignites; with three held, nothing is added.
    const int count = countMark(target->primaryID, info.Mark);
    if (info.AddMax && count >= info.AddMax) return;
    const bool hasOwnTime = info.LastTime >= 1;
    addBuffer(caster, target, spell,
              {.types = info.BufferType,
               .values = info.BufferValue,
               .mark = info.Mark,
               .lastTime = hasOwnTime ? info.LastTime : spell.skill->LastTime,
               .heartbeat = hasOwnTime ? info.HeartbeatTime : spell.skill->HeartbeatTime,
               .effect = info.BufferEffect,
               .append = info.BufferAppend ? info.BufferAppend : u8(Append_ByMark),
               .probability = info.Probability,
               .race = info.Race,
               .level = info.Level,
               .param = info.Param});
    if (info.AddMax && count + 1 == info.AddMax) ignite(caster, target, info);
}

// In some modes timed buffs of one mark pile up only to a limit.
bool SceneMagicManager::CheckSkillMark(CBaseObject* holder, i32 mark) const {
    // Zero means the mode has no limit. With a limit of 5, a holder with four of the mark may take
    // one more.
    const int most = BattleMode::Of(E_Game_State(m_processor->gameState)).mostBuffs;
    return !most || countMark(holder->primaryID, mark) < most;
}

// Knows stacking buffs only; exclusive ones never enter the counts. An unknown holder or mark
// gives 0, and looking creates no entry.
int SceneMagicManager::countMark(u16 holder, i32 mark) const {
    const auto stacking = m_stacking.find(holder);
    if (stacking == m_stacking.end()) return 0;
    const auto count = stacking->second.counts.find(mark);
    return count == stacking->second.counts.end() ? 0 : count->second;
}

// Finds an exclusive buff by its key, so one that is keyed by type isn't found under its mark.
bool SceneMagicManager::hasMark(u16 holder, i32 mark) const {
    const auto exclusive = m_exclusive.find(holder);
    return countMark(holder, mark) > 0 || (exclusive != m_exclusive.end() && exclusive->second.contains(mark));
}

// An object's guard against hostile buffs: some hold forever, others break with their last charge.
bool SceneMagicManager::isGuarded(CBaseObject* target, const T_LastSpell& spell) {
    enum BufferKind : u8 { Kind_ByCamp = 0, Kind_Hostile = 2 };
    constexpr u8 Endless = 251;
    const u8 kind = spell.skill->BufferKind;
    const bool isHostile = kind == Kind_Hostile || (kind == Kind_ByCamp && spell.camp != target->camp);
    if (!isHostile || !target->spell.Is(Buff_Guarded | Buff_Immune)) return false;
    // Immunity is tested first, so it spends no charges of a guard held at the same time.
    if (target->spell.Is(Buff_Immune)) return true;
    u8& charges = target->spell.guardCharges;
    // Charges from 251 up are never spent. With one charge left, this buff brings it to 0 and
    // breaks the guard, yet is still kept off.
    if (charges && charges < Endless) --charges;
    if (!charges) {
        target->spell.UnSetObjectState(Buff_Guarded);
        // At least 1, because renewGuard reads 0 as a guard that isn't broken.
        target->spell.guardBroken = std::max<i32>(m_now, 1);
        RemoveBufferEffect(target, Buffer_Guard);
    }
    return true;
}

// The gate for every new buff: it is refused as a whole or goes to just one of the two stores.
void SceneMagicManager::addBuffer(CBaseObject* caster, CBaseObject* target, T_LastSpell& spell,
                                  const T_Buffer& wanted) {
    const u8 first = wanted.types.front();
    const bool reachesDead = first == Buffer_HitPoints;
    // The guard is asked last because asking can cost a charge: an empty buff, or one that can't
    // reach a dead target, costs none. Each buff of a spell asks separately, so one spell can use
    // up several charges.
    if (!first || (target->GetCurrHP() < 1 && !reachesDead) || isGuarded(target, spell)) return;
    // All types must pass before anything is applied, so a buff never takes hold in part.
    for (size_t i = 0; i < wanted.types.size() && wanted.types[i]; ++i)
        if (!_CheckAffectBuffer(caster, spell.skill, target, wanted, i)) return;

    // Keying by type needs both the buff and the table for its first type to say so. If only the
    // buff does, it goes to the stacking store.
    const bool isByType = wanted.append == Append_ByType && StaticDB::GetBufferAppend(first) == Append_ByType;
    if (isByType || wanted.append == Append_ByMark)
        addExclusive(caster, target, spell, wanted, isByType ? first : wanted.mark);
    else
        addStacking(caster, target, spell, wanted);
    // Reached only by buffs that got past the checks, so a refused buff doesn't mark the target as
    // served.
    if (!spell.skill->BufferRepeat) spell.buffed.insert(target->primaryID);
}

// Copies what the buff needs from the spell, so the spell object may be gone while the buff lasts.
// Attack power is worked out here, once, for this caster and target.
T_LastBuffer SceneMagicManager::makeBuffer(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell,
                                           const T_Buffer& wanted) {
    T_LastBuffer buffer{wanted};
    buffer.skill = spell.skill;
    buffer.source = spell.skill->Condition == On_Death ? nullptr : caster;
    buffer.attackPower = i32(m_operation->BearAttackerPower(caster, target, 0, true));
    buffer.playId = spell.playId;
    buffer.nextHeartbeat = m_now + wanted.heartbeat;
    // A duration of 0 becomes Forever, so the end is always a real time that can be compared and
    // moved.
    buffer.end = m_now + (wanted.lastTime ? wanted.lastTime : Forever);
    buffer.index = GetBufferIndex();
    buffer.camp = spell.camp;
    return buffer;
}

// An equal buff makes the old one last longer. A higher level also takes its place. A buff that was dispelled, or that
// ends in the present update, is still in the way: the new one goes with it.
void SceneMagicManager::addExclusive(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell,
                                     const T_Buffer& wanted, i32 key) {
    std::map<i32, T_LastBuffer>* all = Find(m_exclusive, target->primaryID);
    T_LastBuffer* held = all ? Find(*all, key) : nullptr;
    // A replaceable entry ended in an earlier update but couldn't be erased then, so it no longer
    // blocks its key.
    if (!held || held->isReplaceable) {
        T_LastBuffer buffer = makeBuffer(caster, target, spell, wanted);
        affect(target, buffer, true);  // what this sets off doesn't meet the buff yet
        // Looks the holder up again instead of using the earlier pointer, which may be null, and
        // which is older than anything the effect set off.
        m_exclusive[target->primaryID].insert_or_assign(key, buffer);
        return;
    }
    T_LastBuffer& buffer = *held;
    // Never shortens: at 5000 with an end of 9000, a new 3000 ms buff leaves 9000, while 6000 ms
    // moves it to 11000.
    buffer.end = std::max(buffer.end, m_now + wanted.lastTime);
    if (buffer.level >= wanted.level) return;
    // The old effect has to be undone while the old types and values are still in place; after the
    // fields change, the new one is applied. Source, heartbeat and attack power stay those of the
    // first buff.
    affect(target, buffer, false);
    buffer.types = wanted.types;
    buffer.values = wanted.values;
    buffer.effect = wanted.effect;
    buffer.probability = wanted.probability;
    buffer.race = wanted.race;
    buffer.level = wanted.level;
    buffer.param = wanted.param;
    buffer.skill = spell.skill;
    buffer.playId = spell.playId;
    buffer.camp = spell.camp;
    affect(target, buffer, true);
}

// Applies the effect each time but lists only what needs its own clock. Three unlimited buffs of
// one mark give a count of 3 and one listed entry. The limit of 300 is on listed entries, not on
// the count.
void SceneMagicManager::addStacking(CBaseObject* caster, CBaseObject* target, const T_LastSpell& spell,
                                    const T_Buffer& wanted) {
    constexpr size_t Most = 300;
    const auto holder = m_stacking.find(target->primaryID);
    if (holder != m_stacking.end() && holder->second.buffers.size() >= Most) return;
    T_LastBuffer buffer = makeBuffer(caster, target, spell, wanted);
    affect(target, buffer, true);

    // Fetched only after affect, which may itself have added buffs to this holder.
    StackingBuffers& stacking = m_stacking[target->primaryID];
    const int count = ++stacking.counts[wanted.mark];
    // Only the first unlimited buff of a mark is listed; it stands for all others.
    if (count == 1 || !isUnlimited(wanted)) stacking.buffers.push_back(buffer);
    if (count >= 100 && count % 20 == 0)
        engine::log("BuffTableID:%d SkillID:%d  Count:%d\n", wanted.mark, spell.skill->Id, count);
}

// Applies or undoes each type of the buff in order. A disabled buff is skipped because
// DisperseBuffer has already undone it, and a second undoing would take away too much.
void SceneMagicManager::affect(CBaseObject* holder, T_LastBuffer& buffer, bool apply) {
    if (buffer.isDisabled) return;
    const BuffersInUse use(m_buffersInUse);
    for (size_t i = 0; i < buffer.types.size() && buffer.types[i]; ++i) _affectBuffer(holder, buffer, i, apply, false);
    if (apply) AffectObjectLoss(holder);
}

// ---- buffs that set off a skill when enough of them have piled up

void SceneMagicManager::ignite(CBaseObject* caster, CBaseObject* target, const T_BufferInfo& info) {
    // Only queues, so the buff being added is finished first. The pile's removal comes before the
    // casts; skill 0 marks an entry as a removal.
    if (info.Remove) m_ignitions.push_back({target, 0, info.Mark});
    if (info.SkillID[1]) m_ignitions.push_back({caster, info.SkillID[1], 0});
    if (info.SkillID[0]) m_ignitions.push_back({target, info.SkillID[0], 0});
}

// Casts that these casts set off follow in the same frame.
void SceneMagicManager::updateIgnitions() {
    // Goes by index and checks the size each round, because a cast can append to the queue. The
    // entry is copied for the same reason: growth may move the elements.
    for (size_t i = 0; i < m_ignitions.size(); ++i) {
        const auto [object, skill, mark] = m_ignitions[i];
        if (!skill)
            RemoveSpellBuffer(object->primaryID, mark, false);
        else if (object->GetCurrHP() > 0)
            CastMagicFromSystem(skill, true, object, On_Any, 0, false);
    }
    m_ignitions.clear();
}

// ---- each frame

void SceneMagicManager::UpdateLastBuffer(bool heartbeats) {
    // Held for the whole update. An update started from inside a buff's effect sees a depth above
    // 1 and erases nothing, so the walks further out keep valid entries.
    const BuffersInUse use(m_buffersInUse);
    EachInOrder(m_exclusive, [&](u16 id, std::map<i32, T_LastBuffer>& held) {
        CBaseObject* holder = m_policy->GetObjectFromRegion(id);
        const bool isDead = holder && holder->GetIsDead();  // who dies by a buff keeps the others until the next update
        if (holder)
            EachInOrder(held,
                        [&](i32, T_LastBuffer& buffer) { updateBuffer(holder, isDead, buffer, heartbeats, nullptr); });
        // A holder with stacking buffs too is left to the second loop, so its state is cleared
        // after the buffs of both stores have been ended.
        if (isDead && !m_stacking.contains(id)) forgetBuffs(holder);
        // Set only after the holder's buffs were all updated, which is why a buff ending in this
        // pass still blocks its key until the pass is through.
        for (auto& [key, buffer] : held) buffer.isReplaceable = buffer.isGone;
        if (!use.isOutermost()) return;
        std::erase_if(held, [](const auto& entry) { return entry.second.isGone; });
        if (!holder || held.empty()) m_exclusive.erase(id);
    });
    EachInOrder(m_stacking, [&](u16 id, StackingBuffers& held) {
        CBaseObject* holder = m_policy->GetObjectFromRegion(id);
        const bool isDead = holder && holder->GetIsDead();
        if (holder)
            for (T_LastBuffer& buffer : held.buffers) updateBuffer(holder, isDead, buffer, heartbeats, &held);
        if (isDead) forgetBuffs(holder);
        if (!use.isOutermost()) return;
        std::erase_if(held.buffers, [](const T_LastBuffer& buffer) { return buffer.isGone; });
        // Dropping the holder drops its mark counts too. If the object no longer exists, its buffs
        // go without their effects being undone.
        if (!holder || held.buffers.empty()) m_stacking.erase(id);
    });
}

void SceneMagicManager::updateBuffer(CBaseObject* holder, bool isDead, T_LastBuffer& buffer, bool heartbeats,
                                     StackingBuffers* stacking) {
    if (buffer.isGone) return;
    // Drops the pointer once the source is dead or leaving, so the buff doesn't hold on to an
    // object that may soon be gone. The buff itself runs on.
    if (!isDead && buffer.source && (buffer.source->GetIsDead() || buffer.source->layer == CBaseObject::LeavingLayer))
        buffer.source = nullptr;
    const bool isDue = heartbeats && buffer.heartbeat && m_now >= buffer.nextHeartbeat;
    // Beats before the end is tested, so a beat due at the very moment the buff ends still counts.
    if (!isDead && isDue && holder->GetCurrHP() > 0) DealHeartbeat(holder, buffer);
    if (!isDead && m_now < buffer.end) return;

    // Set before the effect is undone: whatever that sets off may walk these buffs again and must
    // not end this one twice.
    buffer.isGone = true;
    // A listed unlimited buff stands for all of its mark.
    int* count = stacking ? &stacking->counts[buffer.mark] : nullptr;
    // For example, a listed unlimited buff with a count of 3 is undone three times, bringing the
    // count to 0. For a dead holder one pass is enough, as forgetBuffs follows.
    int times = count && !isDead && isUnlimited(buffer) ? *count : 1;
    for (; times > 0; --times) {
        affect(holder, buffer, false);
        // Goes down even when affect skips a disabled buff, so the mark doesn't stay counted after
        // its buff has ended.
        if (count && *count > 0) --*count;
    }
}

void SceneMagicManager::forgetBuffs(CBaseObject* holder) {
    UnTransformer(holder);
    ClearObjectBuffer(holder);
}

void SceneMagicManager::ClearObjectBuffer(CBaseObject* object) {
    object->clear();
    buffers.ClearObjectBuffer(object->primaryID);
}

void SceneMagicManager::DealHeartbeat(CBaseObject* holder, T_LastBuffer& buffer) {
    if (buffer.isDisabled) return;
    const BuffersInUse use(m_buffersInUse);
    // Moved on before the effects run, so an update they set off doesn't beat again, and
    // renewGuard can still put its own time in.
    buffer.nextHeartbeat = m_now + buffer.heartbeat;
    for (size_t i = 0; i < buffer.types.size() && buffer.types[i]; ++i) {
        const u8 type = buffer.types[i];
        if (type == Buffer_HitPoints || type == Buffer_Rage) _affectBuffer(holder, buffer, i, true, true);
        if (type == Buffer_Guard) renewGuard(holder, buffer, i);
        if (type == Buffer_FormulaDamage) _affectHeartbeat(holder, buffer, buffer.values[i]);
    }
}

// A broken guard comes back one interval after it broke, with a single buff.
void SceneMagicManager::renewGuard(CBaseObject* holder, T_LastBuffer& buffer, size_t entry) {
    constexpr i32 ComesBack = -1;
    i32& broken = holder->spell.guardBroken;
    if (!broken || holder->spell.Is(Buff_Petrified)) return;
    if (broken == ComesBack) {
        _affectBuffer(holder, buffer, entry, true, true);
        // With no charges left, isGuarded breaks the guard on the next hostile buff, though it
        // still stops that one.
        holder->spell.guardCharges = 0;
    } else {
        buffer.nextHeartbeat = broken + buffer.heartbeat;
        broken = ComesBack;
    }
}

// ---- ending buffs: they are removed with the next update

void SceneMagicManager::RemoveBuffer(CBaseObject* holder, u8 type) {
    eachBuffer(holder->primaryID, [=, this](T_LastBuffer& buffer) {
        if (hasType(buffer, type)) buffer.end = m_now;
    });
}

// Searches all holders, since a source's buffs can sit on anyone. Buffs whose source has been
// dropped no longer match.
void SceneMagicManager::RemoveSpellBuffer(CBaseObject* source, u16 skill) {
    const auto end = [=, this](T_LastBuffer& buffer) {
        if (buffer.source == source && buffer.skill && buffer.skill->Id == skill) buffer.end = m_now;
    };
    for (auto& [id, held] : m_exclusive)
        for (auto& [key, buffer] : held) end(buffer);
    for (auto& [id, held] : m_stacking)
        for (T_LastBuffer& buffer : held.buffers) end(buffer);
    RemoveSpell(GetHeroSpellID(source, skill));
}

void SceneMagicManager::RemoveSpellBuffer(u16 holder, i32 mark, bool firstOnly) {
    if (const auto exclusive = m_exclusive.find(holder); exclusive != m_exclusive.end())
        for (auto& [key, buffer] : exclusive->second) {
            // Compares the mark inside the buff because the map key may be a type instead.
            if (buffer.mark != mark) continue;
            buffer.end = m_now;
            if (firstOnly) return;
        }
    if (const auto stacking = m_stacking.find(holder); stacking != m_stacking.end())
        for (T_LastBuffer& buffer : stacking->second.buffers)
            if (buffer.mark == mark) buffer.end = m_now;
}

// Changes only what is shown; the buffs stay. A broken guard depends on this, as its buff must
// live on to renew it.
void SceneMagicManager::RemoveBufferEffect(CBaseObject* holder, u8 type) {
    eachBuffer(holder->primaryID, [=, this](const T_LastBuffer& buffer) {
        if (hasType(buffer, type)) showBuffer(holder, buffer, type, false);
    });
}

// Dispels buffs whose category is in the mask. Buffs without a category go only if they are hostile and the mask's last
// bit is set.
void SceneMagicManager::DisperseBuffer(CBaseObject* target, u16 mask) {
    constexpr u16 Hostile = 1 << 15;
    const BuffersInUse use(m_buffersInUse);
    eachBuffer(target->primaryID, [=, this](T_LastBuffer& buffer) {
        // Category n is bit n - 1: a buff with effect 3 goes if the mask contains 4.
        const bool isMeant =
            buffer.effect ? mask >> (buffer.effect - 1) & 1 : mask & Hostile && buffer.camp != target->camp;
        if (!isMeant) return;
        // Must come before isDisabled is set, or affect would skip it. The entry stays until the
        // next update, which then has no effect left to undo.
        affect(target, buffer, false);
        buffer.isDisabled = true;
        buffer.end = m_now;
    });
}

// Undoes and erases at once, without waiting for an update, so it must not be called while this
// holder's buffs are being walked.
void SceneMagicManager::removeAllBuffs(CBaseObject* holder) {
    eachBuffer(holder->primaryID, [=, this](T_LastBuffer& buffer) { affect(holder, buffer, false); });
    m_exclusive.erase(holder->primaryID);
    m_stacking.erase(holder->primaryID);
}

// ---- buffs that don't come from spells

void SceneMagicManager::EndowBuffer(CBaseObject* holder, CBaseObject* attacker, int state) {
    if (!holder || !attacker || attacker->IsBuilding()) return;
    if (attacker->type == Object_Magic || attacker->type == Object_Pet) return;
    for (const auto& [skill, count] : buffers.GetEndowBufferList(holder->primaryID))
        CastMagicFromSystem(skill, true, attacker, state, 0, false);
}

void SceneMagicManager::CastBufferFromBuilding(CBaseObject* building, CBaseObject* target, u16 skillId) {
    const T_SkillInfo* skill = skillId ? StaticDB::GetSkillInfo(skillId) : nullptr;
    // The roll comes last, so no random number is drawn for a missing skill or a dead target. With
    // a Chance of 30, a roll of 29 passes and 30 fails.
    if (!skill || target->GetCurrHP() < 1 || m_region->stage.randGet(100) >= skill->Chance) return;
    // A new spell for each call, so its buffed set starts empty and earlier casts don't keep the
    // target from being served again.
    T_LastSpell spell;
    spell.caster = building;
    spell.target = target;
    spell.skill = skill;
    spell.camp = building->camp;
    AffectBuffer(building, target, &spell);
}
