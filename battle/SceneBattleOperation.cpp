#include "battle/SceneBattleOperation.h"

void SceneBattleOperation::BattleCompleted() { Unbuilt("SceneBattleOperation::BattleCompleted"); }
E_GameAttack_State SceneBattleOperation::JudgeAttackState(CBaseObject*, CBaseObject*, const T_SkillInfo*, u8) {
    return Unbuilt("SceneBattleOperation::JudgeAttackState");
}
i64 SceneBattleOperation::BearAttackerPower(CBaseObject*, CBaseObject*, u8, bool) {
    return Unbuilt("SceneBattleOperation::BearAttackerPower");
}
i64 SceneBattleOperation::BearDefenderPlus(CBaseObject*, u8, i64) {
    return Unbuilt("SceneBattleOperation::BearDefenderPlus");
}
i64 SceneBattleOperation::BearAttackDamage(CBaseObject*, CBaseObject*, E_GameAttack_State, u8, u8) {
    return Unbuilt("SceneBattleOperation::BearAttackDamage");
}
i64 SceneBattleOperation::JudgeCritDamage(CBaseObject*, CBaseObject*, E_GameAttack_State, i64) {
    return Unbuilt("SceneBattleOperation::JudgeCritDamage");
}
i64 SceneBattleOperation::BearLessenDamage(CBaseObject*, CBaseObject*, i64, u16) {
    return Unbuilt("SceneBattleOperation::BearLessenDamage");
}
bool SceneBattleOperation::Unbeatable(CBaseObject*, CBaseObject*, const T_SkillInfo*) {
    return Unbuilt("SceneBattleOperation::Unbeatable");
}
bool SceneBattleOperation::IsRaceRepress(u8, u8) { return Unbuilt("SceneBattleOperation::IsRaceRepress"); }
bool SceneBattleOperation::IsRaceRepress(CBaseObject*, CBaseObject*) {
    return Unbuilt("SceneBattleOperation::IsRaceRepress");
}
u16 SceneBattleOperation::GetAttackerDander(CBaseObject*) { return Unbuilt("SceneBattleOperation::GetAttackerDander"); }
u16 SceneBattleOperation::GetDefenderDander(CBaseObject*, CBaseObject*) {
    return Unbuilt("SceneBattleOperation::GetDefenderDander");
}
u16 SceneBattleOperation::GetAttackerProtectorDander(CBaseObject*) {
    return Unbuilt("SceneBattleOperation::GetAttackerProtectorDander");
}
u16 SceneBattleOperation::GetDefenderProtectorDander(CBaseObject*, CBaseObject*) {
    return Unbuilt("SceneBattleOperation::GetDefenderProtectorDander");
}
void SceneBattleOperation::BattlePlus(const srt_BattleFunction&) { Unbuilt("SceneBattleOperation::BattlePlus"); }
u16 SceneBattleOperation::BasePlusUp(u8, const srt_BattleFunction&) {
    return Unbuilt("SceneBattleOperation::BasePlusUp");
}
u16 SceneBattleOperation::BasePlusDown(u8, const srt_BattleFunction&) {
    return Unbuilt("SceneBattleOperation::BasePlusDown");
}
int SceneBattleOperation::GetHurtPlus(u8) { return Unbuilt("SceneBattleOperation::GetHurtPlus"); }
void SceneBattleOperation::SetNobilityPower(i16, i16) { Unbuilt("SceneBattleOperation::SetNobilityPower"); }
int SceneBattleOperation::GetTimetable(E_Game_State) { return Unbuilt("SceneBattleOperation::GetTimetable"); }
i32 SceneBattleOperation::GetHeroValue(i32, i32, u8, i32) { return Unbuilt("SceneBattleOperation::GetHeroValue"); }
i32 SceneBattleOperation::GetHeroAttack(const T_HeroInfo*, u8, i32) {
    return Unbuilt("SceneBattleOperation::GetHeroAttack");
}
i32 SceneBattleOperation::GetHeroHP(const T_HeroInfo*, u8, i32) { return Unbuilt("SceneBattleOperation::GetHeroHP"); }
i32 SceneBattleOperation::GetHeroDamageReduce(const T_HeroInfo*, u8) {
    return Unbuilt("SceneBattleOperation::GetHeroDamageReduce");
}
void SceneBattleOperation::HeroDataPlus(CBaseObject*, const Kq_Hero_Data*) {
    Unbuilt("SceneBattleOperation::HeroDataPlus");
}
void SceneBattleOperation::SetPetAttack(CBaseSoldier*) { Unbuilt("SceneBattleOperation::SetPetAttack"); }
bool SceneBattleOperation::isUntouchable(CBaseObject*, CBaseObject*) const {
    return Unbuilt("SceneBattleOperation::isUntouchable");
}
