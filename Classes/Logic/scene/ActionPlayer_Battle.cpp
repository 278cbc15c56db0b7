// What battles show: units that strike, are hurt, healed, revived and changed.
#include "Classes/Logic/scene/ActionPlayer.h"

// Answers the battle calls on ActionPlayer by passing the method's own name to Unbuilt. The
// parameters have no names because the bodies don't read them, and no member is changed here
// directly. The names are plain strings, so renaming a method means changing its string by hand as
// well. C++ allows one body for a method in a program, so a method that gets its body elsewhere
// must leave this list.
void ActionPlayer::Attack(INode*, INode*, const Kq_Point_*, int, bool, int, u8, bool, int, AttackType) {
    Unbuilt("ActionPlayer::Attack");
}
void ActionPlayer::HurtNode(INode*, int, int, int, AttackType) { Unbuilt("ActionPlayer::HurtNode"); }
void ActionPlayer::ModifyHp(INode*, int, int, INode*, char) { Unbuilt("ActionPlayer::ModifyHp"); }
void ActionPlayer::ReviveNode(INode*, int, int) { Unbuilt("ActionPlayer::ReviveNode"); }
void ActionPlayer::InitHp_Dander(INode*, int, int, int, int, int) { Unbuilt("ActionPlayer::InitHp_Dander"); }
void ActionPlayer::SetCurHp(INode*, int) { Unbuilt("ActionPlayer::SetCurHp"); }
void ActionPlayer::SetDander(INode*, int) { Unbuilt("ActionPlayer::SetDander"); }
void ActionPlayer::UpdateDander(INode*, int) { Unbuilt("ActionPlayer::UpdateDander"); }
void ActionPlayer::UpdateProtectorDander(i64, int) { Unbuilt("ActionPlayer::UpdateProtectorDander"); }
void ActionPlayer::PlayProtectorSkill(i64) { Unbuilt("ActionPlayer::PlayProtectorSkill"); }
// The methods that return int pass on what Unbuilt returns, so its result must convert to int. It
// is the only answer a caller gets here, whether it asked for a level or for the id of a launched
// skill.
int ActionPlayer::GetProtectorLevel(INode*) { return Unbuilt("ActionPlayer::GetProtectorLevel"); }
int ActionPlayer::LaunchSkill(INode*, int, INode*, int) { return Unbuilt("ActionPlayer::LaunchSkill"); }
int ActionPlayer::NotActionLaunchSkill(INode*, INode*, int) { return Unbuilt("ActionPlayer::NotActionLaunchSkill"); }
int ActionPlayer::PlayMassDestruction(INode*, int, int, int) { return Unbuilt("ActionPlayer::PlayMassDestruction"); }
void ActionPlayer::AddAttackBuffer(INode*, int, int, INode*) { Unbuilt("ActionPlayer::AddAttackBuffer"); }
void ActionPlayer::RemoveAttackBuffer(INode*, int, int, INode*) { Unbuilt("ActionPlayer::RemoveAttackBuffer"); }
void ActionPlayer::AddBuffer(INode*, int, int) { Unbuilt("ActionPlayer::AddBuffer"); }
void ActionPlayer::RemoveBuffer(INode*, int, int) { Unbuilt("ActionPlayer::RemoveBuffer"); }
void ActionPlayer::ModifyMoveSpeed(INode*, float) { Unbuilt("ActionPlayer::ModifyMoveSpeed"); }
void ActionPlayer::ModifyAttackSpeed(INode*, float) { Unbuilt("ActionPlayer::ModifyAttackSpeed"); }
void ActionPlayer::HeroShapeshift(INode*, int) { Unbuilt("ActionPlayer::HeroShapeshift"); }
void ActionPlayer::TargetTo(INode*) { Unbuilt("ActionPlayer::TargetTo"); }
void ActionPlayer::UpdateHeroId(INode*, int) { Unbuilt("ActionPlayer::UpdateHeroId"); }
void ActionPlayer::SetNumberPlayEnabled(bool) { Unbuilt("ActionPlayer::SetNumberPlayEnabled"); }
