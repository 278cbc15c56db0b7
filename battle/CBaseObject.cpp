/*
 * Combines an object's own values with the changes that its spells make into the numbers a battle
 * works with: camp, speed, direction and chances. The getters compute on every call and store
 * nothing, so a changed buff counts at once. Factors and chances are per ten thousand, and
 * positions have 16 binary places.
 */
#include "battle/CBaseObject.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "battle/FixedMath.h"
#include "map/INode.h"

u8 CBaseObject::GetMagicCamp(int spellKind) const {
    constexpr int Uncharmed = 7;
    return spell.Is(Buff_Charmed) && spellKind != Uncharmed ? !camp : camp;
}

void CBaseObject::SetRepress(u16 both) { repress = {u16(both >> 8), u16(both & 0xff)}; }

// ---- place

void CBaseObject::setPosition(int x, int y) {
    this->x = fixedmath::fromInt(x);
    this->y = fixedmath::fromInt(y);
}

u16 CBaseObject::GetMoveSpeed() const { return baseMoveSpeed * spell.GetMoveSpeed() / 10000; }

u8 CBaseObject::GetDir(int x0, int y0, int x1, int y1) {
    constexpr i64 Turn = 411774, Sixteenth = 25736;
    // The constants are a full turn and a sixteenth of it, in radians with 16 binary places.
    // Counting sixteenths, adding one and halving rounds to the nearest eighth. From (0,0) to
    // (0,5) is a quarter turn, so `eighths` is 2 and the result 4. Both 0 and 8 eighths give 6, as
    // they are the same direction.
    i64 angle = fixedmath::atan2(fixedmath::fromInt(y1 - y0), fixedmath::fromInt(x1 - x0));
    if (angle < 0) angle += Turn;
    const int eighths = (fixedmath::divide(angle, Sixteenth) / fixedmath::One + 1) / 2;
    return eighths <= 6 ? 6 - eighths : 14 - eighths;
}

void CBaseObject::SetSelfDir(int x, int y) {
    const Kq_Point_ place = getPosition();
    facing = GetDir(place.x, place.y, x, y);
}

u8 CBaseObject::GetNodeWidth() const { return buildInfo ? buildInfo->Lattice1 : 1; }

u8 CBaseObject::GetBaseWidth() const { return buildInfo ? buildInfo->Lattice1 + 2 * buildInfo->Lattice2 : 1; }

// ---- display

void CBaseObject::SetINode(INode* node) { gameObject = node ? static_cast<GameObject*>(node->GetData()) : nullptr; }

void CBaseObject::SetINodeDir(u8 direction) {
    if (INode* node = GetINode()) node->direction = direction;
}

// ---- attacking

bool CBaseObject::GetLockon(int seekerFlags) const {
    if (m_hp <= 0) return false;
    return !spell.Is(Buff_Invisible) || seekerFlags & Ignore_Invisibility;
}

bool CBaseObject::Banish(CBaseObject* other) const {
    if (BanishLock(other)) return true;
    // The second target goes too, even if it is another object. An `other` that aims elsewhere
    // keeps both.
    if (other->target == this) other->ForgetTargets();
    return false;
}

void CBaseObject::Attack(int x, int y) {
    if (IsHero()) SetSelfDir(x, y);
}

u32 CBaseObject::getAttackSpeed() const { return u64(attackInterval) * spell.GetAttackSpeed() / 10000; }

// Some buffs add a part of the other chance.
static i32 withPart(i32 chance, i32 other, int percent) {
    // The product is made unsigned so that it may wrap, then divided as signed so that a negative
    // chance stays negative. 2000 with 20 percent of 1500 gives 2300.
    return WrappingSum(chance, i32(u32(other) * u32(percent)) / 100);
}

i32 CBaseObject::GetRoquetChance() const {
    // Takes the plain sum for the other chance, not GetDodgeChance(), or the two getters would
    // call each other forever.
    return withPart(WrappingSum(roquet, spell.roquetChance), WrappingSum(dodge, spell.dodgeChance),
                    spell.GetChangeAttr(2));
}

i32 CBaseObject::GetDodgeChance() const {
    return withPart(WrappingSum(dodge, spell.dodgeChance), WrappingSum(roquet, spell.roquetChance),
                    spell.GetChangeAttr(0));
}

// Rises ever more slowly and stays below 10000: level 1000 gives 5000, level 3000 gives 7500. The
// callers pass no negative level, which keeps the divisor positive.
static i32 chanceOfLevel(i64 level) { return level * 10000 / (level + 1000); }

i32 CBaseObject::GetCritChance() const { return chanceOfLevel(GetCritLevel()); }

i32 CBaseObject::GetTenacityChange() const { return chanceOfLevel(GetTenacityLevel()); }

i32 CBaseObject::GetCritDamage() const {
    return WrappingSum(15000, std::max(WrappingSum(critDamageLevel, spell.critDamageLevel), 0));
}

void CBaseObject::clear() {
    spell.clear_();
    rangeBonus = 0;
}
