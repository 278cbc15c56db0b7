/*
 * Chooses whom a battle object attacks. GetObjectNode fills a parameter from the seeker and tries
 * its first policy, then its second, then the nearest target; each try goes through GetAttackNode,
 * which picks the searches that fit the policy. The searches measure with a Ruler and filter by
 * lock, layer and kind. Those for the nearest target share one running best distance, so a later
 * list wins only with something closer. GetAttackCell then gives the cell at which to strike the
 * chosen target.
 */
#include "battle/SceneBattlePolicy.h"

#include "battle/SceneMagicManager.h"

namespace {

constexpr u8 BuildingLayer = 1;

int square(Kq_Point_ a, Kq_Point_ b) {
    const int dx = a.x - b.x, dy = a.y - b.y;
    return dx * dx + dy * dy;
}

// Measures distances from the object that looks for a target.
struct Ruler {
    // The seeker's cell is taken once, so a ruler is valid only as long as the seeker stays where
    // it is.
    Ruler(const SceneStage& stage, const CBaseObject* seeker)
        : stage(stage), seeker(seeker), cell(stage.GetNodeCellPostion(seeker)) {}
    // A seeker that is a building covers several cells, so its own cell is determined anew for
    // each target. Other seekers use the cell taken at the start.
    int squareTo(const CBaseObject* unit) const {
        const Kq_Point_ at = stage.GetNodeCellPostion(unit);
        return square(seeker->IsBuilding() ? SceneStage::GetNodeCell(at, seeker) : cell, at);
    }
    // Truncates, so a unit 3 and 2 cells away, at 3.6, counts as 3 and is within a range of 3.
    // Where such differences matter, squareTo is compared instead.
    int to(const CBaseObject* unit) const { return int(std::sqrt(double(squareTo(unit)))); }
    int toBuilding(const CBaseObject* building) const {
        return Distance(cell, SceneStage::GetNodeCell(cell, building));
    }

    const SceneStage& stage;
    const CBaseObject* seeker;
    const Kq_Point_ cell;
};

bool canLock(const CBaseObject* target, const T_PolicyParameter& param) {
    // What the seeker can see through by itself and what the request adds are joined.
    return target->GetLockon(param.seeker->GetIgnoreInvisibility() | param.lockFlags);
}

bool canAim(const CBaseObject* target, const T_PolicyParameter& param) {
    return canLock(target, param) && target->BanishLock(param.seeker) && target->layer & param.layers &&
           SceneBattlePolicy::getInVisualField(target->getPosition().x, param);
}

bool isWantedHero(const CBaseObject* hero, const T_PolicyParameter& param) {
    // A mark of 0 in the request accepts any hero.
    if (param.heroMark && u16(hero->heroMark) != param.heroMark) return false;
    if (!param.races) return true;
    // Bit 0 stands for race 1, so a mask of 4 accepts race 3 only. The test for race 0 must
    // precede the shift, which would otherwise be by -1. A hero without repress values fails any
    // race filter.
    return (hero->repress[0] || hero->repress[1]) && hero->race && param.races >> (hero->race - 1) & 1;
}

// The nearest building for which the test holds. The first one that is near enough ends the search.
template <class Test>
CBaseObject* nearestBuilding(const Ruler& ruler, const ObjectList& buildings, u8 nearEnough, int& best, Test test) {
    // The caller's best is both limit and result: a building must be closer than what earlier
    // searches found, or the result is null and best stays.
    CBaseObject* found = nullptr;
    for (CBaseObject* building : buildings) {
        if (!test(building)) continue;
        const int distance = ruler.toBuilding(building);
        if (distance < best) {
            found = building;
            best = distance;
        }
        // Ends the search even if this building did not beat best. The order of the list therefore
        // decides among several in reach.
        if (distance <= nearEnough) break;
    }
    return found;
}

// The object with the smallest value.
template <class Test, class Value>
CBaseObject* least(const ObjectList& objects, Test test, Value value) {
    CBaseObject* found = nullptr;
    i64 smallest = 0;
    for (CBaseObject* object : objects) {
        if (!test(object)) continue;
        const i64 its = value(object);
        // Equal values keep the earlier object, so the result follows the order of the list. The
        // first object is taken whatever its value.
        if (found && its >= smallest) continue;
        found = object;
        smallest = its;
    }
    return found;
}

// The value by which a policy compares targets; the smallest wins.
i64 rankOf(const CBaseObject* object, u8 policy) {
    switch (policy) {
        case Policy_WeakestShare:
            // Hit points as a share of 10000: 250 of 1000 gives 2500. An object without a maximum
            // ranks as 0, which also avoids the division.
            return object->GetMaxHP() ? i64(object->GetCurrHP()) * 10000 / object->GetMaxHP() : 0;
        case Policy_WeakestHP:
            return object->GetCurrHP();
        case Policy_StrongestHP:
            // Negated, because the smallest rank wins and this policy wants the largest value.
            return -i64(object->GetMaxHP());
        case Policy_LeastAttack:
            return object->attack;
        case Policy_MostAttack:
            return -i64(object->attack);
        case Policy_LeastHarmful:
            // A hero who has dealt no damage yet, or has no magic, ranks as 0 and comes first.
            return object->magic ? object->magic->total.GetTotal(object->primaryID, Total_DamageDealt) : 0;
        default:
            return 0;
    }
}

}  // namespace

bool SceneBattlePolicy::getInVisualField(int x, const T_PolicyParameter& param) {
    // The line is softened by this margin: for a lineX of 2000, side 1 accepts x from 1500 on and
    // side 2 accepts x up to 2500. Any other side sets no limit.
    constexpr int Margin = 500;
    if (param.lineSide == 1) return x >= param.lineX - Margin;
    if (param.lineSide == 2) return x <= param.lineX + Margin;
    return true;
}

bool SceneBattlePolicy::GetTrapDetonate(const CBaseObject* trap, Kq_Point_ at) {
    if (!trap->buildLevel) return false;
    const int range = trap->buildLevel->Detonate, size = trap->GetNodeWidth();
    // The position is the trap's corner, and its body extends towards larger coordinates, so the
    // range there starts behind its width. With range 2, size 2 and the corner at 10, it reaches
    // from 8 to 14. Both axes are tested separately, which makes the area a square.
    const auto reaches = [&](int way) { return std::abs(way) <= range + (way < 0 ? size : 0); };
    const Kq_Point_ corner = trap->getPosition();
    return reaches(corner.x - at.x) && reaches(corner.y - at.y);
}

T_PolicyParameter SceneBattlePolicy::request(CBaseObject* seeker, u8 policy) {
    // Fields not set here keep their defaults; callers add the line or other filters afterwards.
    T_PolicyParameter param;
    param.seeker = seeker;
    param.layers = seeker->attackLayers;
    param.policy = policy;
    param.minDistance = seeker->minRange;
    param.maxDistance = seeker->reach();
    return param;
}

// ---- searches

CBaseObject* SceneBattlePolicy::getBaseSoldier(const ObjectList& soldiers, const T_PolicyParameter& param,
                                               int& best) const {
    const Ruler ruler(*m_stage, param.seeker);
    CBaseObject* found = nullptr;
    for (CBaseObject* soldier : soldiers) {
        if (!canAim(soldier, param)) continue;
        const int distance = ruler.to(soldier);
        // Too close to be hit, as for a seeker with a minimum range.
        if (distance < param.minDistance) continue;
        if (distance < best) {
            found = soldier;
            best = distance;
        }
        // The first soldier in reach is good enough and ends the search, which saves measuring the
        // rest. Only when none is in reach does the whole list get compared, and the nearest one
        // is what the seeker can walk to.
        if (distance <= param.maxDistance) break;
    }
    return found;
}

// The seeker itself is chosen if there is no other hero.
CBaseObject* SceneBattlePolicy::getHeroNode(u8 camp, const T_PolicyParameter& param, int& best) {
    constexpr u8 NotItself = 5;
    const Ruler ruler(*m_stage, param.seeker);
    const bool farthest = param.policy == Policy_FarthestHero;
    // These two policies go through the whole list, without stopping at the first hero in reach.
    // They leave a square in best, not a distance, so no other search may go on with it.
    const bool exactly = farthest || param.policy == Policy_NearestHero;  // squares are compared
    CBaseObject *found = nullptr, *itself = nullptr;
    for (CBaseObject* hero : GetHeroList(camp)) {
        // With this setting the seeker is not even the last resort.
        if (hero == param.seeker && param.self == NotItself) continue;
        if (!canAim(hero, param) || !isWantedHero(hero, param)) continue;
        if (hero == param.seeker) {
            // Set aside before any distance is measured, or the seeker would always be the nearest
            // at 0.
            itself = hero;
            continue;
        }
        const int distance = ruler.to(hero);
        if (distance < param.minDistance) continue;
        if (exactly) {
            const int square = ruler.squareTo(hero);
            // The first hero is accepted without a look at best, which still holds the caller's
            // start value. A tie keeps the earlier hero.
            if (found && !(farthest ? square > best : square < best)) continue;
            found = hero;
            best = square;
            continue;
        }
        if (distance < best) {
            found = hero;
            best = distance;
        }
        if (distance <= param.maxDistance) break;
    }
    return found ? found : itself;
}

CBaseObject* SceneBattlePolicy::getBuildingNode(u8 camp, const T_PolicyParameter& param, int& best) {
    // Buildings need only be lockable; layer and line are not asked here, so the caller checks the
    // building layer.
    return nearestBuilding(Ruler(*m_stage, param.seeker), GetFortification(camp), param.maxDistance, best,
                           [&](const CBaseObject* building) { return canLock(building, param); });
}

CBaseObject* SceneBattlePolicy::getRandObject(u8 camp, const T_PolicyParameter& param) {
    const Ruler ruler(*m_stage, param.seeker);
    const auto add = [&](CBaseObject* object, int distance) {
        if (distance >= param.minDistance && distance <= param.maxDistance) m_candidates.push_back(object);
    };
    // The list is a member that is reused by each call, so results of the last one must go first.
    m_candidates.clear();
    if (CheckObjectTypeLimit(param.kinds, param.Soldiers))
        for (CBaseObject* soldier : GetHumanList(camp))
            if (canLock(soldier, param) && soldier->BanishLock(param.seeker) && soldier->layer & param.layers)
                add(soldier, ruler.to(soldier));
    if (CheckObjectTypeLimit(param.kinds, param.Heroes))
        for (CBaseObject* hero : GetHeroList(camp))
            if (canLock(hero, param) && hero->layer & param.layers && isWantedHero(hero, param))
                add(hero, ruler.to(hero));
    // Buildings are measured to their own cell that GetNodeCell gives, not to their first cell,
    // and must still have hit points.
    if (param.layers & BuildingLayer && CheckObjectTypeLimit(param.kinds, param.Buildings))
        for (CBaseObject* building : GetFortification(camp))
            if (building->GetCurrHP() >= 1) add(building, ruler.toBuilding(building));
    // With no candidate there is no draw, so an empty search leaves the stage's random sequence
    // unchanged.
    return m_candidates.empty() ? nullptr : m_candidates[m_stage->randGet(int(m_candidates.size()))];
}

// ---- the choice

CBaseObject* SceneBattlePolicy::GetAttackNode(u8 camp, const T_PolicyParameter& param, const Kq_Point_* cell) {
    const bool soldiers = CheckObjectTypeLimit(param.kinds, param.Soldiers);
    const bool heroes = CheckObjectTypeLimit(param.kinds, param.Heroes);
    const bool buildings = param.layers & BuildingLayer;
    const Ruler ruler(*m_stage, param.seeker);
    // Passed by reference through the searches below. Under Policy_Nearest, a soldier at distance
    // 6 is replaced by a hero at 4, but a building at 5 is then refused.
    int best = Far;
    CBaseObject* found = nullptr;
    // A search that finds nothing must not erase what an earlier one found.
    const auto take = [&](CBaseObject* object) { found = object ? object : found; };
    const auto nearest = [&](const ObjectList& list, auto test) {
        if (buildings) take(nearestBuilding(ruler, list, param.maxDistance, best, test));
    };
    const auto isNear = [&](const CBaseObject* unit) { return ruler.to(unit) <= param.maxDistance; };
    const auto rank = [&](const CBaseObject* object) { return rankOf(object, param.policy); };

    switch (param.policy) {
        case Policy_Nearest:
            if (soldiers) take(getBaseSoldier(GetHumanList(camp), param, best));
            if (heroes) take(getHeroNode(camp, param, best));
            if (buildings && CheckObjectTypeLimit(param.kinds, param.Buildings))
                take(getBuildingNode(camp, param, best));
            break;
        case Policy_Soldier:
        case Policy_Soldier2:
            take(getBaseSoldier(GetHumanList(camp), param, best));
            break;
        case Policy_Hero:
        case Policy_FarthestHero:
        case Policy_NearestHero:
            take(getHeroNode(camp, param, best));
            break;
        case Policy_Resource:
            nearest(GetFortification(camp), [&](auto* b) { return b->IsStore() && canLock(b, param); });
            break;
        case Policy_Defence:
            nearest(GetFortification(camp),
                    [](auto* b) { return b->targetClass == BuildingType_Defence && b->GetCurrHP(); });
            break;
        case Policy_Wall:
        case Policy_AnyWall:
            // Without a cell the nearest standing wall is searched. With one, whatever object the
            // region has at that cell is taken, and the check at the end still demands hit points.
            if (!cell)
                nearest(GetWallList(camp), [](auto* wall) { return wall->GetCurrHP() != 0; });
            else if (buildings)
                take(m_region->GetNodeByCell(cell->x, cell->y));
            break;
        case Policy_Building:
            if (buildings) take(getBuildingNode(camp, param, best));
            break;
        case Policy_WeakestShare:
        case Policy_WeakestHP:
        case Policy_StrongestHP:
            if (soldiers)
                take(least(
                    GetHumanList(camp), [&](auto* s) { return canAim(s, param) && isNear(s); }, rank));
            // Goes on with the heroes. A hero found there replaces the soldier, whatever their
            // ranks.
            [[fallthrough]];
        case Policy_LeastAttack:
        case Policy_MostAttack:
        case Policy_LeastHarmful: {
            // The other policies measure from a building's first cell.
            const bool byHP = param.policy <= Policy_StrongestHP;
            // byHP compares enumerators by order, so a new policy must be placed in the enum with
            // that in mind.
            const auto isWanted = [&](auto* hero) {
                if (!canAim(hero, param) || !isWantedHero(hero, param)) return false;
                return byHP ? isNear(hero)
                            : Distance(ruler.cell, m_stage->GetNodeCellPostion(hero)) <= param.maxDistance;
            };
            // Policy_LeastHarmful looks at heroes even if the request's kinds leave them out.
            if (heroes || param.policy == Policy_LeastHarmful) take(least(GetHeroList(camp), isWanted, rank));
            break;
        }
        case Policy_Random:
            take(getRandObject(camp, param));
            break;
        default:
            break;
    }
    // A chosen target without hit points counts as none. No second best is sought here; that is
    // left to the caller's next policy.
    return found && found->GetCurrHP() >= 1 ? found : nullptr;
}

CBaseObject* SceneBattlePolicy::GetObjectNode(CBaseObject* seeker, u8 camp, u8 lineSide, u16 lineX) {
    const auto [first, second] = seeker->policies;
    T_PolicyParameter param = request(seeker, first);
    param.lineSide = lineSide;
    param.lineX = lineX;
    CBaseObject* found = GetAttackNode(camp, param);
    // With two equal policies the second try would only repeat the first, so it goes straight on
    // to the nearest target.
    if (first != second) {
        if (found) {
            const Kq_Point_ from = m_stage->GetNodeCellPostion(seeker);
            // GetAttackCell reads the target from the seeker, so it is lent for the measurement
            // and cleared right after. The seeker thus has no target when this returns, and the
            // caller has to set the result itself.
            seeker->target = found;
            const int away = Distance(from, GetAttackCell(from, seeker));
            seeker->target = nullptr;
            // The first policy's choice counts only if the cell to strike is within range;
            // otherwise the second policy gets its turn.
            if (away < param.minDistance || away > param.maxDistance) found = nullptr;
        }
        param.policy = second;
        if (!found) found = GetAttackNode(camp, param);
    }
    param.policy = Policy_Nearest;
    // The nearest target is the last resort, and only for seekers with a second policy. With 0
    // there, the result may be null.
    return found || !second ? found : GetAttackNode(camp, param);
}

Kq_Point_ SceneBattlePolicy::GetAttackCell(Kq_Point_ from, CBaseObject* seeker) {
    CBaseObject* target = seeker->target;
    if (!target) return SceneStage::NoCell;
    // A target one cell wide has just one cell to strike. This path leaves the seeker's attackCell
    // as it was; only wider targets update it.
    if (target->GetNodeWidth() <= 1) return m_stage->GetNodeCellPostion(target);
    seeker->attackCell = target->IsWall() ? SceneStage::GetNodeCell(from, target) : m_stage->GetNodePos(from, target);
    return seeker->attackCell;
}
