// The targets of one pass of a spell, and their order.
#include "battle/FixedMath.h"
#include "battle/IBaseProcessor.h"

// Race 1 gives 1 and race 3 gives 4; only races 1 to 8 fit in the u8. A result of 0 matches no
// mask, so a skill that asks for a race passes over objects without one and those with both
// repress values at 0.
u8 SceneMagicManager::raceBit(const CBaseObject* object) {
    const bool isRepressible = object->repress[0] || object->repress[1];
    return object->race && isRepressible ? 1 << (object->race - 1) : 0;
}

// The bit of an object's kind, as skills and policies use it.
static u8 kindBit(const CBaseObject* object) {
    constexpr u8 Soldier = 1, Building = 2, Hero = 4;
    if (object->type == Object_Soldier) return Soldier;
    // Whatever is neither a soldier nor a building counts as a hero here, pets included.
    return object->IsBuilding() ? Building : Hero;
}

// ---- the shapes of spells that go out from the caster

struct SceneMagicManager::Shape {
    const T_SkillInfo* skill;
    int facing;
    // The two points use different units: from is compared with map positions, centre with cells.
    Kq_Point_ from, centre;  // the caster's place on the map, and the cell in the middle
};

// Pi is 3.14159 times 65536. Half of it is 102943.5, so RightAngle is rounded up.
static constexpr i64 Pi = 205887, RightAngle = 102944;  // in radians with 16 binary places

// The sine of an angle between -pi and 3/2 pi. Every step is part of the rules, down to the last binary place.
static i64 sine(i64 angle) {
    // An angle past a right angle is mirrored to one with the same sine, since the polynomial
    // below only fits angles between -RightAngle and RightAngle. An angle of 3/2 pi becomes -1/2
    // pi.
    if (angle > RightAngle) angle = Pi - angle;
    if (angle < -RightAngle) angle = -Pi - angle;
    // Adding 32768, half of the last place kept, rounds the product to the nearest value instead
    // of down.
    const auto times = [](i64 a, i64 b) { return (a * b + 32768) >> 16; };
    const i64 square = times(angle, angle);
    // A short polynomial for the sine: x times (1 - 0.166 x² + 0.0076 x⁴). At RightAngle it gives
    // 65539 where 65536 would be exactly one, so results can lie slightly above one.
    return times(angle, fixedmath::One + times(square, times(square, 499) - 10882));
}

bool SceneMagicManager::isInBeam(const Shape& shape, Kq_Point_ place, Kq_Point_ cell) {
    constexpr i64 Degree = fixedmath::One, HalfTurn = 180 * Degree;
    const i64 seen =
        fixedmath::atan2(fixedmath::fromInt(place.y - shape.from.y), fixedmath::fromInt(place.x - shape.from.x));
    // Turns the angle so that straight ahead is always 90 degrees. Facing 6 adds 90, so an object
    // towards positive x is ahead; facing 4 adds 0, so ahead is positive y. The sum lies between
    // -405 and 270 degrees, which is why one correction by a full turn is enough.
    i64 turned = seen * HalfTurn / Pi + (90 - 45 * ((6 - shape.facing) & 7)) * Degree;
    if (turned > HalfTurn) turned -= 2 * HalfTurn;
    if (turned <= -HalfTurn) turned += 2 * HalfTurn;
    const i64 angle = turned * Pi / HalfTurn;
    const i64 dx = cell.x - shape.centre.x, dy = cell.y - shape.centre.y;
    // The angle comes from map positions seen from the caster, but the distance is counted in
    // cells from the centre.
    const i64 distance = fixedmath::root((dx * dx + dy * dy) * fixedmath::One);
    constexpr i64 Whole = fixedmath::One * fixedmath::One;
    // Both lengths are in thousandths of a cell. An object 5 cells straight ahead has about 5000
    // along and about 0 across.
    const i64 along = distance * 1000 * sine(angle) / Whole,
              across = distance * 1000 * sine(RightAngle - angle) / Whole;
    const bool isBehind = shape.skill->Azimuth == 1 && along < 0;
    // The side limit includes its edge, while the limit ahead excludes it. Azimuth 1 keeps only
    // the half in front, and 2 keeps both ends of the beam.
    return !isBehind && std::abs(across) <= shape.skill->halfWidth * 1000 &&
           std::abs(along) < shape.skill->Cast_Range * 1000;
}

bool SceneMagicManager::isInShape(const Shape& shape, Kq_Point_ place, Kq_Point_ cell) {
    // Counts eighths of a turn away from the facing. The mask wraps negative differences:
    // direction 1 with facing 6 gives -5, which becomes 3.
    const int turn = (CBaseObject::GetDir(shape.from.x, shape.from.y, place.x, place.y) - shape.facing) & 7;
    switch (shape.skill->Azimuth) {
        case 0:
            return turn == 0;
        case 1:
        case 2:
            return isInBeam(shape, place, cell);
        case 3:
            // The facing and its neighbour on each side, three of the eight directions.
            return turn <= 1 || turn == 7;
        case 4:
            // A cross: ahead, behind and straight to both sides.
            return turn % 2 == 0;
        case AnyDirection:
            return true;
        default:
            return false;
    }
}

// ---- the candidates of a spell that reaches an area

struct SceneMagicManager::Candidate {
    CBaseObject* object;
    i64 rank;  // the lowest rank comes first
};

bool SceneMagicManager::AoeCastRange(const T_LastSpell& spell, const CBaseObject* caster, const CBaseObject* object,
                                     Kq_Point_ centre) const {
    const T_SkillInfo* skill = spell.skill;
    // The dead are refused here; addCandidates takes them through addDead, which doesn't call this
    // method.
    if (object->GetCurrHP() < 1) return false;
    const bool seesInvisible = (skill->Ignore | caster->spell.ignore) & Ignore_Invisibility;
    // Invisibility hides an object from the other camp only. Either the skill or the caster can
    // see through it.
    if (object->camp != spell.camp && object->spell.Is(Buff_Invisible) && !seesInvisible) return false;
    if (skill->Cast_Type == Cast_AtTargets && object == caster) return false;
    return object->layer & skill->Attack_Target && isInRange(skill, object, centre);
}

bool SceneMagicManager::isInRange(const T_SkillInfo* skill, const CBaseObject* object, Kq_Point_ centre) const {
    return Distance(centre, cellOf(object, centre)) <= skill->Cast_Range;
}

i64 SceneMagicManager::rankOf(const CBaseObject* object, u8 favorite, Kq_Point_ centre) const {
    constexpr u8 MostHarmful = 19;
    const auto square = [&] {
        const Kq_Point_ cell = cellOf(object, centre);
        const i64 dx = cell.x - centre.x, dy = cell.y - centre.y;
        // The cap makes all distances of 256 cells or more rank the same, since 256 squared is
        // already 65536.
        return std::min<i64>(dx * dx + dy * dy, 65535);
    };
    switch (favorite) {
        case Policy_WeakestShare:
            // The share in ten-thousandths: 250 of 1000 hit points rank as 2500. The 64-bit
            // product avoids an overflow, and the floor of 1 a division by zero.
            return i64(object->GetCurrHP()) * 10000 / std::max(object->GetMaxHP(), 1);
        case Policy_WeakestHP:
            return object->GetCurrHP();
        case Policy_StrongestHP:
            // Negated so that the greatest comes first, and taken from the maximum, not from the
            // current hit points.
            return -i64(object->GetMaxHP());
        case Policy_FarthestHero:
            return -square();
        case Policy_NearestHero:
            return square();
        case MostHarmful:
            return -total.GetTotal(object->primaryID, Total_DamageDealt);
        default:
            return 0;
    }
}

// Unless targets are chosen by their hit points, chance changes the order.
void SceneMagicManager::addCandidate(std::vector<Candidate>& list, u8 favorite, CBaseObject* object, Kq_Point_ centre) {
    SceneStage& stage = m_region->stage;
    const bool isByHP =
        favorite == Policy_WeakestShare || favorite == Policy_WeakestHP || favorite == Policy_StrongestHP;
    int place = int(list.size());
    // The place matters only between equal ranks, because choose sorts by rank afterwards with a
    // stable sort. With four candidates listed, a draw of 3 gives place 2, while 0 and 1 both give
    // the front.
    if (!isByHP && stage.randGet(3) == 0) place = std::max(stage.randGet(place + 1) - 1, 0);
    list.insert(list.begin() + place, {object, rankOf(object, favorite, centre)});
}

void SceneMagicManager::addCandidates(std::vector<Candidate>& list, const T_LastSpell& spell, CBaseObject* caster,
                                      u8 camp, Kq_Point_ centre) {
    const T_SkillInfo* skill = spell.skill;
    const auto add = [&](const ObjectList& objects, u8 kind) {
        if (!SceneBattlePolicy::CheckObjectTypeLimit(skill->GameObjectType, kind)) return;
        for (CBaseObject* object : objects)
            if ((!object->IsHero() || isWantedHero(skill, object)) && AoeCastRange(spell, caster, object, centre))
                addCandidate(list, skill->Attack_Favorite, object, centre);
    };
    const auto addDead = [&](const ObjectList& objects, u8 kind) {
        // The dead are taken only from the spell's own camp, and only when the skill names their
        // kind.
        if (camp != spell.camp || !(skill->GameObjectType & kind)) return;
        for (CBaseObject* object : objects) {
            const bool canReturn = !object->spell.Is(Buff_Lost) && object->layer != CBaseObject::LeavingLayer;
            if (object->GetCurrHP() > 0 || !canReturn || !(object->layer & skill->Attack_Target)) continue;
            if ((!object->IsHero() || isWantedHero(skill, object)) && isInRange(skill, object, centre))
                addCandidate(list, skill->Attack_Favorite, object, centre);
        }
    };
    constexpr u8 Soldiers = 1, Buildings = 2, Heroes = 4, Walls = 8, DeadHeroes = 64, DeadSoldiers = 128;
    // The order of these calls is the starting order among equal ranks: soldiers, heroes,
    // buildings, walls, then the dead.
    add(m_policy->GetHumanList(camp), Soldiers);
    add(m_policy->GetHeroList(camp), Heroes);
    add(m_policy->GetFortification(camp), Buildings);
    add(m_policy->GetWallList(camp), Walls);
    addDead(m_policy->GetHeroList(camp), DeadHeroes);
    addDead(m_policy->GetHumanList(camp), DeadSoldiers);
}

bool SceneMagicManager::isWantedHero(const T_SkillInfo* skill, const CBaseObject* hero) {
    return (!skill->HeroMark || hero->heroMark == i16(skill->HeroMark)) &&
           (!skill->Race || skill->Race & raceBit(hero));
}

// A spell remembers the objects that it has hit. Only chance makes it hit them again, and after its greatest number of
// targets it hits no others.
std::vector<CBaseObject*> SceneMagicManager::choose(T_LastSpell& spell, CBaseObject* caster, CBaseObject* first,
                                                    Kq_Point_ centre) {
    const T_SkillInfo* skill = spell.skill;
    std::vector<Candidate> candidates;
    const u8 side = skill->Target_Type;  // any other number reaches the first target only
    if (side == Target_Enemies || side == Target_Both)
        addCandidates(candidates, spell, caster, getEnemyCamp(spell.camp), centre);
    if (side == Target_Own || side == Target_Both) addCandidates(candidates, spell, caster, spell.camp, centre);
    std::stable_sort(candidates.begin(), candidates.end(),
                     [](const Candidate& a, const Candidate& b) { return a.rank < b.rank; });

    std::vector<CBaseObject*> chosen;
    // The first target skips the tests for side, range, shape and chance. It enters the hit list
    // but doesn't use up Cast_MaxEffectNum.
    if (first && (!skill->HeroMark || first->heroMark == i16(skill->HeroMark))) {
        chosen.push_back(first);
        spell.hit.insert(first->primaryID);
    }
    const SceneStage& stage = m_region->stage;
    const Shape shape{skill, caster->facing, stage.GetNodePosition(caster), centre};
    // Counts the further targets of this pass; 0 allows none beside the first.
    int left = skill->Cast_MaxEffectNum;
    for (const Candidate& candidate : candidates) {
        if (!left) break;
        CBaseObject* object = candidate.object;
        const bool wasHit = spell.hit.contains(object->primaryID);
        // This limit spans all passes of the spell, and 0 means no limit. With a limit of 3 and
        // three objects hit, only those three can be chosen again.
        const bool isFull = skill->Cast_MaxNumber && spell.hit.size() >= skill->Cast_MaxNumber;
        if (object == first || (isFull && !wasHit)) continue;
        if (skill->Cast_Type == Cast_Shaped) {
            const Kq_Point_ cell = cellOf(object, centre);
            const Kq_Point_ place =
                object->IsBuilding() ? stage.GetMapPositionByCell(cell.x, cell.y, true) : object->getPosition();
            if (!isInShape(shape, place, cell)) continue;
        }
        // Rolled last, so objects outside the shape draw no random number. With a MagicChance of
        // 40, a roll of 39 hits again and 40 doesn't.
        if (wasHit && m_region->stage.randGet(100) >= skill->MagicChance) continue;
        spell.hit.insert(object->primaryID);
        chosen.push_back(object);
        --left;
    }
    return chosen;
}

// ---- one pass

bool SceneMagicManager::canTouch(const T_LastSpell& spell, const CBaseObject* caster, const CBaseObject* target) {
    const T_SkillInfo* skill = spell.skill;
    if (skill->Race && !(skill->Race & raceBit(target))) return false;
    if (!(target->layer & skill->Attack_Target)) return false;
    // Lock-on is asked only for a target of the other camp.
    if (!caster || target == caster || target->camp == spell.camp) return true;
    return target->GetLockon((skill->Ignore | caster->spell.ignore) & Ignore_Invisibility);
}

void SceneMagicManager::AffectSpell(CBaseObject* caster, CBaseObject* target, Kq_Point_ centre, T_LastSpell* spell) {
    const T_SkillInfo* skill = spell->skill;
    // An unfit target is dropped, but the pass goes on and may still reach others in the area.
    if (target && !canTouch(*spell, caster, target)) target = nullptr;
    bool isSingle = target && (!skill->Cast_MaxEffectNum || !skill->Cast_Range);
    if (skill->Cast_Type == Cast_OnSelf) {
        if (!target) return;
        isSingle = true;
    } else if (skill->Cast_Type == Cast_AroundSelf) {
        constexpr u8 LivingKinds = 63;
        // The kinds up to 63 leave out the bits 64 and 128 of the dead. A skill that reaches for
        // the dead, or for enemies only, therefore doesn't include the hero it is centred on.
        const bool isIncluded = skill->Target_Type != Target_Enemies && skill->GameObjectType <= LivingKinds;
        if (!target || !target->IsHero() || !isIncluded) {
            target = nullptr;
            isSingle = false;
        }
    }

    if (isSingle) {
        if (SceneBattlePolicy::CheckObjectTypeLimit(skill->GameObjectType, kindBit(target)))
            touch(*spell, caster, target, 1);
    } else {
        const std::vector<CBaseObject*> chosen = choose(*spell, caster, target, centre);
        // With an Apportionment of 1 and four chosen objects, each touch is told that the effect
        // has 4 parts.
        const int parts = skill->Apportionment == 1 ? int(chosen.size()) : 1;
        for (CBaseObject* object : chosen) touch(*spell, caster, object, parts);
    }
    // Asked once after all touches, since these may have cost the caster his last hit points.
    if (caster->GetCurrHP() < 1) AffectObjectLoss(caster);
}

void SceneMagicManager::touch(T_LastSpell& spell, CBaseObject* caster, CBaseObject* target, int parts) {
    // The protector takes the target's place for the buffers as well as for the spell.
    if (CBaseObject* protector = protectorOf(caster, target, spell.skill)) target = protector;
    if (_affectSpell(spell, caster, target, parts)) AffectBuffer(caster, target, &spell);
}

CBaseObject* SceneMagicManager::protectorOf(const CBaseObject* caster, const CBaseObject* target,
                                            const T_SkillInfo* skill) {
    const bool isHealing = i16(skill->Enhance) < 0;
    if (!caster || isHealing || caster->camp == target->camp) return nullptr;
    if (caster->GetIsDead() || target->GetIsDead()) return nullptr;
    while (const u16 id = buffers.GetRedirection(target->primaryID)) {
        CBaseObject* protector = m_policy->GetObjectFromRegion(id);
        if (protector && !protector->GetIsDead()) return protector;
        // Ends a redirection whose protector is dead or gone, then asks for the next. Without the
        // erasure the loop would find the same id forever.
        buffers.EraseRedirection(target->primaryID, id);
    }
    return nullptr;
}

// The spell leaps on from the objects that it struck last; false if none of them is left.
bool SceneMagicManager::Lightning(T_LastSpell* spell) {
    if (spell->skill->Azimuth != AnyDirection) return false;
    const u16 caster = spell->caster->primaryID, skill = spell->skill->Id;
    const std::set<u16> struck = buffers.GetLightning(caster, skill);
    // The struck ids are copied and cleared before the leaps, so what is recorded during them
    // belongs to the next round.
    buffers.ClearLightning(caster, skill);
    bool hasLeapt = false;
    for (u16 id : struck) {
        CBaseObject* object = m_policy->GetObjectFromRegion(id);
        if (!object || object->GetCurrHP() < 1) continue;
        // The struck object acts as the caster and the centre, but spell->camp and spell->hit stay
        // those of the spell. Sides are therefore still judged from the first caster's camp, and
        // earlier hits still count.
        AffectSpell(object, nullptr, m_region->stage.GetNodeCenterCell(object), spell);
        hasLeapt = true;
    }
    return hasLeapt;
}
