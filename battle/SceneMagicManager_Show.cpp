// How spells are shown, and what is recorded for the battle's video. Nothing here changes the battle.
#include "battle/BattleShow.h"
#include "battle/SceneMagicManager.h"

using Entry = MSG_BATTLE_SPELL_SINGLE;

// Opens an entry in the record of the battle, which the caller fills in at once. Most functions
// below do this and then give the same event to the screen, so a change to one half usually needs
// the other.
static Entry* addEntry(CBaseObject* object) { return GameBattlePlayer::Instance()->AddGameObjectSpell(object); }

// ---- casting

i32 SceneMagicManager::showCast(const T_LastSpell& spell, bool show) {
    const T_SkillInfo* skill = spell.skill;
    // Without a display only the skill's level is recorded, and -1 stands for the missing play
    // number.
    if (!show) {
        GameBattlePlayer::Instance()->AddGameObjectData(spell.caster, 0, skill->Lvl, 0);
        return -1;
    }
    Entry* entry = addEntry(spell.caster);
    entry->second = spell.target->primaryID;
    entry->skill = skill->Id;
    entry->parameter = Entry::Launched;
    // Spells cast on an attack or at full rage also tell the record to clear the rage bar.
    if (skill->Condition == On_Attack || skill->Condition == On_FullRage) entry->flags = Entry::Flag_ClearRage;
    return show::screen()->LaunchSkill(spell.caster->GetINode(), skill->Id, spell.target->GetINode(),
                                       spell.caster->facing);
}

void SceneMagicManager::showLasting(const T_LastSpell& spell) {
    // A lasting spell without a target is attached to its caster. No entry is made here.
    const CBaseObject* target = spell.target ? spell.target : spell.caster;
    show::screen()->AddAttackBuffer(target->GetINode(), spell.skill->Id, 0, spell.caster->GetINode());
}

void SceneMagicManager::showHeartbeat(const T_LastSpell& spell) {
    CBaseObject* caster = spell.caster;
    show::screen()->PlayMassDestruction(caster->GetINode(), spell.skill->Id, caster->facing, spell.playId);
    Entry* entry = addEntry(caster);
    entry->skill = spell.skill->Id;
    // The entry has only 16 bits for the play number, so 65537 would be recorded as 1, while the
    // screen gets the full number.
    entry->parameter = i16(spell.playId);
    entry->direction = caster->facing;
    entry->mode = Entry::Mode_MassDestruction;
}

void SceneMagicManager::showSpellEnd(CBaseObject* caster, CBaseObject* target, int skill) {
    Entry* entry = addEntry(caster);
    entry->skill = skill;
    // In the record 0 stands for no target; the screen needs a node, so it gets the caster's.
    entry->second = target ? target->primaryID : 0;
    entry->parameter = Entry::BufferRemoved;
    show::screen()->RemoveAttackBuffer((target ? target : caster)->GetINode(), skill, 0, caster->GetINode());
}

// ---- hit points and rage

void SceneMagicManager::showHit(CBaseObject* target, i64 amount, i32 playId, int result, u8 godDemonType) {
    Entry* entry = addEntry(target);
    // A loss is positive in the record. showHeal() writes to the same field with the sign turned.
    entry->value = i32(amount);
    entry->parameter = i16(playId);
    entry->result = i8(result);
    entry->style = godDemonType;
    show::screen()->HurtNode(target->GetINode(), int(amount), playId, result, AttackType(godDemonType));
}

void SceneMagicManager::showHeal(CBaseObject* target, i64 amount, i32 playId, const CBaseObject* source) {
    Entry* entry = addEntry(target);
    // The amount comes in positive and is recorded negative: 250 becomes -250, which sets it apart
    // from a hit. The screen gets it positive.
    entry->value = -i32(amount);
    entry->parameter = i16(playId);
    // The source is only noted together with a real play number, though the screen gets its node
    // in either case.
    if (source && playId > 0) entry->second = source->primaryID;
    show::screen()->ModifyHp(target->GetINode(), int(amount), playId, source ? source->GetINode() : nullptr, 0);
}

void SceneMagicManager::showRage(CBaseObject* object, i16 gain) {
    // A gain of 0 makes no entry, but the screen is still updated.
    if (gain) addEntry(object)->rage = gain;
    show::screen()->UpdateDander(object->GetINode(), gain);
}

void SceneMagicManager::showShield(CBaseObject* holder, i64 change) {
    Entry* entry = addEntry(holder);
    entry->value = i32(change);
    entry->mode = Entry::Mode_ModifyHP;
    // The last argument tells the shield from the hit points, for which showHeal() passes 0.
    show::screen()->ModifyHp(holder->GetINode(), int(change), 0, nullptr, 1);
}

void SceneMagicManager::showRevival(CBaseObject* object) {
    Entry* entry = addEntry(object);
    // Reads the current hit points, so they must be set before the call, as renew() and revive()
    // do. They are negative because they are a gain.
    entry->value = -object->GetCurrHP();
    entry->flags = Entry::Flag_Revive;
    show::screen()->ReviveNode(object->GetINode(), 0, object->GetCurrHP());
}

void SceneMagicManager::showMaxHP(CBaseObject* object) {
    // An entry holds one value and one mode, so the maximum and the current hit points need one
    // each. The direction field carries the camp here.
    Entry* entry = addEntry(object);
    entry->value = object->GetMaxHP();
    entry->direction = object->camp;
    entry->mode = Entry::Mode_InitHP;
    entry = addEntry(object);
    entry->value = object->GetCurrHP();
    entry->mode = Entry::Mode_SetHP;
    show::screen()->InitHp(object->GetINode(), object->GetMaxHP(), object->camp);
    show::screen()->SetCurHp(object->GetINode(), object->GetCurrHP());
}

// Shows the link when one object suffers from a blow on another.
void SceneMagicManager::showLink(CBaseObject* holder, CBaseObject* partner, bool isOwner, i32 lost) {
    MSG_BATTLE_SECTION_SINGLE* entry = GameBattlePlayer::Instance()->AddGameObjectSection(holder);
    entry->attackType = 1;
    entry->mode = MSG_BATTLE_SECTION_SINGLE::Mode_Skill;
    // The record keeps the holder as its subject and notes the direction in this flag; for the
    // screen the two ends are swapped instead.
    entry->modeY = isOwner;
    entry->target = partner->primaryID;
    entry->targetDamage = lost;
    INode *from = holder->GetINode(), *to = partner->GetINode();
    if (isOwner) std::swap(from, to);  // the link leads to its owner, as in the video
    show::screen()->NotActionLaunchSkill(from, to, Dir_Down);
    show::screen()->HurtNode(partner->GetINode(), lost, 0, 1, Attack_Plain);
}

// Only for the video: the healing itself has been shown already.
void SceneMagicManager::recordSuckHP(CBaseObject* caster, i32 lost, int result) {
    if (!lost) return;
    MSG_BATTLE_SECTION_SINGLE* entry = GameBattlePlayer::Instance()->AddGameObjectSection(caster);
    (lost > 0 ? entry->damage : entry->heal) = std::abs(lost);
    entry->attackType = result;
}

void SceneMagicManager::emptyRage(CBaseObject* object) {
    // Changes the object too, not just its display: the rage is really gone after this call.
    object->mana = 0;
    show::screen()->SetDander(object->GetINode(), 0);
    addEntry(object)->flags = Entry::Flag_ClearRage;
}

// ---- buffs

void SceneMagicManager::showBuffer(CBaseObject* holder, const T_LastBuffer& buffer, u8 type, bool isAdded, i16 speed) {
    // A buff without a skill is recorded and shown under number 0.
    const u16 skill = buffer.skill ? buffer.skill->Id : 0;
    Entry* entry = addEntry(holder);
    entry->skill = skill;
    entry->parameter = i16(buffer.playId);
    if (!type) return;  // silent effects are only noted
    entry->buffer = type;
    entry->bufferParameter = speed;
    // An added buff leaves the entry's mode as it was made; only a removal sets one.
    if (isAdded) return show::screen()->AddBuffer(holder->GetINode(), skill, type);
    entry->mode = Entry::Mode_RemoveBuffer;
    show::screen()->RemoveBuffer(holder->GetINode(), skill, type);
}

void SceneMagicManager::showShape(CBaseObject* object, u16 heroId, bool isChanged) {
    Entry* entry = addEntry(object);
    entry->buffer = Buffer_Shape;
    entry->bufferParameter = i16(heroId);
    entry->parameter = Entry::BufferRemoved;
    // The parameter is the same both ways, so the mode alone tells a change of shape from the
    // return to the hero's own.
    entry->mode = isChanged ? Entry::Mode_NoBuffer : Entry::Mode_RemoveBuffer;
    show::screen()->HeroShapeshift(object->GetINode(), heroId);
}
