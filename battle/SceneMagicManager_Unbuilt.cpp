/*
 * Gives the members of SceneMagicManager bodies that only pass their own qualified name to
 * Unbuilt. Members with a result return what Unbuilt gives them, and the void ones drop it.
 * Parameters are unnamed, so no argument is read, and no body here calls another or touches a
 * field. The names are plain strings, which a renamed member must change by hand. Some members
 * also have full bodies in the Talents and Targets files; a program may hold one definition of
 * each, so these files can't be linked together.
 */
#include "battle/SceneMagicManager.h"

// The pointer isn't stored by this body, so m_operation and m_processor keep what they held.
void SceneMagicManager::SetOperationHandle(IBaseProcessor*) { Unbuilt("SceneMagicManager::SetOperationHandle"); }
void SceneMagicManager::UpdateMagic() { Unbuilt("SceneMagicManager::UpdateMagic"); }
void SceneMagicManager::Update() { Unbuilt("SceneMagicManager::Update"); }
void SceneMagicManager::InitMagicPlayer() { Unbuilt("SceneMagicManager::InitMagicPlayer"); }
bool SceneMagicManager::CastMagicFromPlayer(INode*, u16, const Kq_Point_*, u8, int) {
    return Unbuilt("SceneMagicManager::CastMagicFromPlayer");
}
void SceneMagicManager::StopMagicFromPlayer(INode*, u16) { Unbuilt("SceneMagicManager::StopMagicFromPlayer"); }
void SceneMagicManager::SetMagicPostion(u8, u16, u16) { Unbuilt("SceneMagicManager::SetMagicPostion"); }
// A class type is returned here, so Unbuilt's result must convert to Kq_Point_ as well as to
// numbers, bool and pointers.
Kq_Point_ SceneMagicManager::GetMagicPosition(u8) { return Unbuilt("SceneMagicManager::GetMagicPosition"); }
CBaseSoldier* SceneMagicManager::GetMagic(u8) { return Unbuilt("SceneMagicManager::GetMagic"); }
u16 SceneMagicManager::PlayerCastMagic(u16, u8, u16, u16) { return Unbuilt("SceneMagicManager::PlayerCastMagic"); }
// castWithTrigger and castTalents build their results on this bool. When it is false,
// HeroCastSkill leaves the rage as it is and returns false.
bool SceneMagicManager::CastMagicFromSystem(u16, bool, CBaseObject*, int, i16, bool) {
    return Unbuilt("SceneMagicManager::CastMagicFromSystem");
}
bool SceneMagicManager::CastMagicFromHero(CBaseObject*, u16, bool, bool) {
    return Unbuilt("SceneMagicManager::CastMagicFromHero");
}
// HeroCastSkill asks this only for On_Attack and On_FullRage, while the hero has a chance of being
// interrupted.
bool SceneMagicManager::CheckCastMagic(const T_SkillInfo*, CBaseObject*, int, bool) {
    return Unbuilt("SceneMagicManager::CheckCastMagic");
}
bool SceneMagicManager::CanCastMagic(CBaseObject*, const T_SkillInfo*) {
    return Unbuilt("SceneMagicManager::CanCastMagic");
}
// isInterrupted hands this id straight on to SetSpellTouchTimes.
u32 SceneMagicManager::GetHeroSpellID(const CBaseObject*, u16) { return Unbuilt("SceneMagicManager::GetHeroSpellID"); }
// The const belongs to the signature: without it, this definition would match no declaration in
// the class.
u8 SceneMagicManager::GetSpellTouchTimes(u32) const { return Unbuilt("SceneMagicManager::GetSpellTouchTimes"); }
bool SceneMagicManager::GetSpellCooldown(u32, const T_SkillInfo*) const {
    return Unbuilt("SceneMagicManager::GetSpellCooldown");
}
void SceneMagicManager::SetSpellTouchTimes(CBaseObject*, u32, const T_SkillInfo*) {
    Unbuilt("SceneMagicManager::SetSpellTouchTimes");
}
void SceneMagicManager::ModifyCDTime(CBaseObject*) { Unbuilt("SceneMagicManager::ModifyCDTime"); }
void SceneMagicManager::CastSpell(T_LastSpell*) { Unbuilt("SceneMagicManager::CastSpell"); }
void SceneMagicManager::EndSpell(CBaseObject*, CBaseObject*, int) { Unbuilt("SceneMagicManager::EndSpell"); }
void SceneMagicManager::RemoveSpell(u32) { Unbuilt("SceneMagicManager::RemoveSpell"); }
// This has the same signature as the body in the Targets file, which Lightning calls once for each
// living object struck.
void SceneMagicManager::AffectSpell(CBaseObject*, CBaseObject*, Kq_Point_, T_LastSpell*) {
    Unbuilt("SceneMagicManager::AffectSpell");
}
// AffectSpell calls this at the end of a pass when the caster has less than 1 hit point.
void SceneMagicManager::AffectObjectLoss(CBaseObject*) { Unbuilt("SceneMagicManager::AffectObjectLoss"); }
i64 SceneMagicManager::TargetBufferDamagePlus(CBaseObject*, const T_SkillInfo*, i64) {
    return Unbuilt("SceneMagicManager::TargetBufferDamagePlus");
}
u8 SceneMagicManager::GetIgnoreMaxDamage(CBaseObject*, CBaseObject*, bool) {
    return Unbuilt("SceneMagicManager::GetIgnoreMaxDamage");
}
void SceneMagicManager::PreDamage(CBaseObject*, CBaseObject*, u8) { Unbuilt("SceneMagicManager::PreDamage"); }
i64 SceneMagicManager::Lifeline(CBaseObject*, CBaseObject*, i64, u8) { return Unbuilt("SceneMagicManager::Lifeline"); }
void SceneMagicManager::CheckDamageHP(CBaseObject*, CBaseObject*, const T_SkillInfo*, i64) {
    Unbuilt("SceneMagicManager::CheckDamageHP");
}
bool SceneMagicManager::GetInvalidDamage(CBaseObject*) { return Unbuilt("SceneMagicManager::GetInvalidDamage"); }
bool SceneMagicManager::Deadliness(CBaseObject*, CBaseObject*, i64, bool, u8) {
    return Unbuilt("SceneMagicManager::Deadliness");
}
void SceneMagicManager::RetortEffect(CBaseObject*, CBaseObject*, i64) { Unbuilt("SceneMagicManager::RetortEffect"); }
void SceneMagicManager::DamageShield(CBaseObject*, i64) { Unbuilt("SceneMagicManager::DamageShield"); }
// touch calls this only after _affectSpell has returned true, with the protector as target if
// there is one.
void SceneMagicManager::AffectBuffer(CBaseObject*, CBaseObject*, T_LastSpell*) {
    Unbuilt("SceneMagicManager::AffectBuffer");
}
void SceneMagicManager::CastBufferFromBuilding(CBaseObject*, CBaseObject*, u16) {
    Unbuilt("SceneMagicManager::CastBufferFromBuilding");
}
void SceneMagicManager::EndowBuffer(CBaseObject*, CBaseObject*, int) { Unbuilt("SceneMagicManager::EndowBuffer"); }
void SceneMagicManager::UpdateLastBuffer(bool) { Unbuilt("SceneMagicManager::UpdateLastBuffer"); }
void SceneMagicManager::RemoveBuffer(CBaseObject*, u8) { Unbuilt("SceneMagicManager::RemoveBuffer"); }
void SceneMagicManager::RemoveSpellBuffer(CBaseObject*, u16) { Unbuilt("SceneMagicManager::RemoveSpellBuffer"); }
// Both overloads pass the same string, so the name alone doesn't tell which of them was called.
void SceneMagicManager::RemoveSpellBuffer(u16, i32, bool) { Unbuilt("SceneMagicManager::RemoveSpellBuffer"); }
void SceneMagicManager::RemoveBufferEffect(CBaseObject*, u8) { Unbuilt("SceneMagicManager::RemoveBufferEffect"); }
void SceneMagicManager::ClearObjectBuffer(CBaseObject*) { Unbuilt("SceneMagicManager::ClearObjectBuffer"); }
bool SceneMagicManager::CheckSkillMark(CBaseObject*, i32) const { return Unbuilt("SceneMagicManager::CheckSkillMark"); }
// This and the next talent members share their signatures with the bodies in the Talents file.
bool SceneMagicManager::HeroCastSkill(CBaseObject*, int) { return Unbuilt("SceneMagicManager::HeroCastSkill"); }
bool SceneMagicManager::HeroCastTalent(CBaseObject*, int) { return Unbuilt("SceneMagicManager::HeroCastTalent"); }
void SceneMagicManager::DealCastTalent() { Unbuilt("SceneMagicManager::DealCastTalent"); }
bool SceneMagicManager::ProtectorCastSkill(CBaseObject*, CBaseObject*) {
    return Unbuilt("SceneMagicManager::ProtectorCastSkill");
}
bool SceneMagicManager::GetDeadTalentIndex(u16) const { return Unbuilt("SceneMagicManager::GetDeadTalentIndex"); }
void SceneMagicManager::SetDeadTalentIndex(u16) { Unbuilt("SceneMagicManager::SetDeadTalentIndex"); }
// HeroCastTalent reports deaths through this member, so with this body no bit is set in
// m_campEvents.
void SceneMagicManager::SetMagicState(u8, int) { Unbuilt("SceneMagicManager::SetMagicState"); }
void SceneMagicManager::HolySpiritBuffer(CBaseObject*) { Unbuilt("SceneMagicManager::HolySpiritBuffer"); }
void SceneMagicManager::HolyFoundryBuffer(CBaseObject*) { Unbuilt("SceneMagicManager::HolyFoundryBuffer"); }
// Takes a CBaseSoldier, unlike the two relic members above it, which accept any CBaseObject.
void SceneMagicManager::HolyFoundrySkill(CBaseSoldier*) { Unbuilt("SceneMagicManager::HolyFoundrySkill"); }
void SceneMagicManager::SummonCaptive(CBaseSoldier*, CBaseSoldier*) { Unbuilt("SceneMagicManager::SummonCaptive"); }
void SceneMagicManager::PushRevivalNode(CBaseObject*) { Unbuilt("SceneMagicManager::PushRevivalNode"); }
void SceneMagicManager::DelRevivalNode(CBaseObject*) { Unbuilt("SceneMagicManager::DelRevivalNode"); }
bool SceneMagicManager::Transformer(CBaseObject*, int) { return Unbuilt("SceneMagicManager::Transformer"); }
bool SceneMagicManager::UnTransformer(CBaseObject*) { return Unbuilt("SceneMagicManager::UnTransformer"); }
// This body clears nothing itself: m_campEvents and m_deadTalents aren't touched.
void SceneMagicManager::reset() { Unbuilt("SceneMagicManager::reset"); }
