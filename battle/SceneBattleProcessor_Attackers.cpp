// The decisions of the attackers, of defending heroes without a site, and of the pets that follow them.
#include "battle/BattleShow.h"
#include "battle/SceneBattleProcessor.h"

void SceneBattleProcessor::AttackerRun(const ObjectList& objects) {
    // Summoned heroes join at the end of the frame, so the list doesn't grow.
    for (size_t i = 0; i < objects.size(); ++i) GameObjectRun(objects[i], Camp_Defender);
}

// ---- whom to attack

// Forgets targets that can't be aimed at any more. The second target is the one before something got in the way.
SceneBattleProcessor::E_Lost SceneBattleProcessor::checkTargets(CBaseObject* object) {
    const auto isLost = [&](const CBaseObject* target) {
        return target && !target->GetLockon(object->GetIgnoreInvisibility());
    };
    // The second target is looked at first, as it is the real aim and whatever stands in front
    // matters only on its account. The taunt must end with it, or checkTaunt would set the lost
    // target again as long as the region still finds it.
    if (isLost(object->secondTarget)) {
        if (object->spell.GetTauntID() == object->secondTarget->primaryID) object->spell.SetTauntID(0);
        object->ForgetTargets();
        return Lost_Both;
    }
    if (!isLost(object->target)) return Lost_None;
    // What was in the way is gone, and the aim behind it takes its place. Without a second target
    // this leaves null, and GameObjectRun searches anew.
    object->target = object->secondTarget;
    return Lost_First;
}

void SceneBattleProcessor::checkTaunt(CBaseObject* object) {
    const u16 taunting = object->spell.GetTauntID();
    // A taunter in secondTarget is left alone, because target may then be a wall that attackWall
    // put in front of it.
    if (!taunting || (object->secondTarget && object->secondTarget->primaryID == taunting)) return;
    if (CBaseObject* other = region.GetBaseObject(taunting))
        object->target = object->secondTarget = other;
    else
        object->spell.SetTauntID(0);
}

bool SceneBattleProcessor::findTarget(CBaseObject* object, u8 enemyCamp) {
    // An old second target must go, or checkTargets would fall back to it when the new target is
    // lost.
    object->secondTarget = nullptr;
    object->target = policy.GetObjectNode(object, enemyCamp);
    policy.GetAttackCell(region.stage.GetNodeCellPostion(object), object);
    return object->target;
}

void SceneBattleProcessor::AttackerTargetTo(CBaseSoldier* soldier) {
    soldier->facing = 0;
    if (findTarget(soldier, Camp_Defender)) {
        const Kq_Point_ place = region.stage.GetNodePosition(soldier->target);
        soldier->SetSelfDir(place.x, place.y);
        show::aim(soldier, soldier->target);
    }
    if (INode* node = soldier->GetINode()) show::screen()->PlayAction(node, Action_Stand, soldier->facing, 0, true);
}

void SceneBattleProcessor::GameObjectRun(CBaseObject* object, u8 enemyCamp) {
    if (checkTargets(object) != Lost_None) show::stop(object);
    if (!object->getAction() || !IsReady(object)) return;
    magic.HeroCastSkill(object, On_FullRage);
    if (object->getAction()) checkTaunt(object);
    if (!object->target && !findTarget(object, enemyCamp)) return;

    const Kq_Point_ at = region.stage.GetNodeCellPostion(object);
    const Kq_Point_ point =
        object->target->GetNodeWidth() > 1 ? object->attackCell : region.stage.GetNodeCellPostion(object->target);
    if (Distance(at, point) > object->reach()) return approach(object, enemyCamp, at, point);
    if (!IsReady(object)) return;
    object->lastAttackTime = m_time;
    DealAttackDamage(object, object->target, point, false, false);
}

// ---- how to get there

bool SceneBattleProcessor::mayMoveAgain(CBaseObject* object, u32 pause) {
    // A standing object may go at once, a moving one only after the pause. With 800 ms and a
    // decision every 200 ms, a move at 10000 allows the next at 10800. A true result restarts the
    // pause, so ask only when about to move.
    if (object->IsMoving() && m_time - object->lastMoveTime < pause) return false;
    object->lastMoveTime = m_time;
    return true;
}

// Looks for a way and stops the object at its beginning; the caller then sends it along. Null if there is no way.
MSG_BATTLE_COMMAND_SINGLE* SceneBattleProcessor::setOut(CBaseObject* object, const walkParam& param, bool avoidWalls) {
    walk.startSearch(param, avoidWalls);
    if (walk.getPathList().empty()) return nullptr;
    // Halting waits until a way is found, so an object without one keeps its earlier walk, which
    // approach then checks by IsMoving.
    show::halt(object);
    MSG_BATTLE_COMMAND_SINGLE* entry = show::command(object, show::Command_None, show::Command_Halt);
    entry->a = param.startX;
    entry->b = param.startY;
    return entry;
}

bool SceneBattleProcessor::isOnItsWay(const CBaseObject* object, Kq_Point_ point) const {
    // What counts is the distance from the end of the present walk, not from the object. With a
    // reach of 2, a target that has drifted to 2 cells from that end needs no new search, one at 3
    // does.
    const Kq_Point_ end = object->GetMoveTargetCellId();
    return end != CBaseObject::NoPoint &&
           Distance(region.stage.GetCellPosition(end.x, end.y), point) <= object->reach();
}

void SceneBattleProcessor::fly(CBaseObject* object, Kq_Point_ at, Kq_Point_ point, int range) {
    const Kq_Point_ place = Flyer_To(object, at, point, range);
    if (place != SceneStage::NoCell) show::sent(object, place);
}

static walkParam way(Kq_Point_ from, Kq_Point_ to, u8 ring, bool acceptClosest) {
    return {u8(from.x), u8(from.y), u8(to.x), u8(to.y), 0, ring, acceptClosest};
}

void SceneBattleProcessor::approach(CBaseObject* object, u8 enemyCamp, Kq_Point_ at, Kq_Point_ point) {
    constexpr u32 Pause = 800;
    // An object that can't move gives up its targets, so that it can choose again in its next
    // turn.
    if (!object->GetCanMove()) return object->ForgetTargets();
    if (!mayMoveAgain(object, Pause)) return;
    if (object->IsFlying()) return fly(object, at, point, 0);
    if (isOnItsWay(object, point)) {
        if (!object->IsMoving()) show::resume(object);
        return;
    }
    std::optional<Kq_Point_> wall;
    const bool walks = AttackerWalk(object, way(at, point, object->reach(), true), true, wall);
    if (wall) return attackWall(object, enemyCamp, *wall);
    if (walks || object->IsMoving()) return;

    // No way leads to the target: any wall will do.
    object->secondTarget = object->target;
    // The aim waits in secondTarget while the wall is attacked. If no wall is found, target stays
    // null and the next turn searches anew.
    object->target = policy.GetAttackNode(enemyCamp, SceneBattlePolicy::request(object, Policy_AnyWall));
    if (!object->target) return;
    const Kq_Point_ cell = policy.GetAttackCell(at, object);
    if (Distance(at, cell) > object->reach()) AttackerWalk(object, way(at, cell, object->reach(), true), true, wall);
}

void SceneBattleProcessor::attackWall(CBaseObject* object, u8 enemyCamp, Kq_Point_ wall) {
    object->secondTarget = object->target;
    object->target = policy.GetAttackNode(enemyCamp, SceneBattlePolicy::request(object, Policy_AnyWall), &wall);
    // The walk has only just begun, so the strike is planned from the cell where it will end.
    const Kq_Point_ end = object->GetMoveTargetCellId();
    policy.GetAttackCell(end == CBaseObject::NoPoint ? region.stage.GetNodeCellPostion(object)
                                                     : region.stage.GetCellPosition(end.x, end.y),
                         object);
}

// Walks up to the first wall in the way. False if there is no way at all.
bool SceneBattleProcessor::AttackerWalk(CBaseObject* object, const walkParam& param, bool avoidWalls,
                                        std::optional<Kq_Point_>& wall) {
    MSG_BATTLE_COMMAND_SINGLE* entry = setOut(object, param, avoidWalls);
    if (!entry) return false;
    for (const Kq_Point_ cell : walk.getPathList()) {
        // A negative cell in the path marks a wall; the steps behind it aren't taken. getFirstWall
        // packs the column into the low 16 bits and the row into the high ones: 327692 is 5 *
        // 65536 + 12, so column 12, row 5.
        if (cell.x < 0 || cell.y < 0) {
            const u32 first = walk.getFirstWall();
            if (i16(first) >= 1) wall = Kq_Point_{i16(first), i16(first >> 16)};  // column 0 stands for no wall
            break;
        }
        entry->c = i8(cell.x);
        entry->d = i8(cell.y);
        show::step(object, region.stage.GetMapPositionByCell(cell.x, cell.y, true));
    }
    return true;
}

// When another wall has fallen, attackers leave walls that hardly suffered.
void SceneBattleProcessor::AttackerNone() {
    const auto reconsider = [](const ObjectList& objects) {
        for (CBaseObject* object : objects) {
            const CBaseObject* wall = object->target;
            if (object->GetCurrHP() < 1 || object->policies[1] == Policy_Wall || !wall || !wall->IsWall()) continue;
            // The attacker stays if 3 percent or less is left: of 10000 hit points, a wall with
            // 300 keeps it and one with 301 loses it. The i64 keeps the product from overflowing.
            if (i64(wall->GetMaxHP()) * 3 / 100 < wall->GetCurrHP()) object->target = nullptr;
        }
    };
    reconsider(policy.GetHumanList(Camp_Attacker));
    reconsider(policy.GetHeroList(Camp_Attacker));
}

// ---- pets

void SceneBattleProcessor::PetRun() {
    for (CBaseObject* object : region.GetPetList()) {
        const auto pet = static_cast<CBaseSoldier*>(object);
        CBaseSoldier* master = region.GetBaseObject(pet->GetHeroSiteID());
        if (!master) continue;
        // Comes before the checks for death, since a dead pet must get the chance to revive.
        shareFate(pet, master);
        if (pet->GetIsDead() || !pet->GetCanMove() || !pet->getAction()) continue;
        if (!IsReady(pet)) return;  // the pets after this one wait, too
        if (master->GetIsDead()) continue;
        // A faster pet first finishes its present walk. Moving the time along also makes follow
        // wait 800 ms before it sends the pet after a distant master.
        if (pet->IsMoving() && pet->GetMoveSpeed() > master->GetMoveSpeed())
            pet->lastMoveTime = m_time;  // otherwise the pet would overtake its master
        else
            follow(pet, master);
    }
}

// A pet dies and revives with its master. In a city it outlives him while he waits for his revival.
void SceneBattleProcessor::shareFate(CBaseSoldier* pet, const CBaseSoldier* master) {
    if (hasStreets() ? master->GetIsDead() : master->GetCurrHP() < 1) {
        if (pet->IsMoving()) show::stop(pet);
        // Returning here lets the listener and the video hear of each death once, though this runs
        // at every decision.
        if (pet->GetIsDead()) return;
        pet->SetCurrHP(0);
        listener->RemoveHero(pet);
        show::command(pet, show::Command_None, show::Command_Dead);
    } else if (pet->GetIsDead()) {
        pet->SetCurrHP(pet->GetMaxHP());
        const Kq_Point_ at = pet->getPosition();
        if (INode* node = pet->GetINode()) show::screen()->SetNodePosiont(node, at.x, at.y, pet->facing);
        magic.HeroCastTalent(pet, On_Placed);
        show::command(pet, show::Command_None, show::Command_Revive);
    }
}

void SceneBattleProcessor::follow(CBaseSoldier* pet, CBaseSoldier* master) {
    constexpr u32 MasterPause = 500, Pause = 800;
    std::optional<Kq_Point_> wall;
    const Kq_Point_ at = region.stage.GetNodeCellPostion(pet);
    Kq_Point_ to = region.stage.GetNodeCellPostion(master);
    if (Distance(at, to) <= pet->reach()) {
        // Near its master the pet strolls in about one of twenty decisions, that is every four
        // seconds on average.
        if (isOpenField() || region.stage.randGet(20)) return;
        // In x the pet keeps to its side, in y it crosses over: with the master at 12, 12 and the
        // pet at 10, 10, it heads for 9, 14. Below 3 the subtraction would give a negative cell,
        // which a u8 can't hold.
        if (to.x >= 3) to.x += at.x < to.x ? -3 : 2;
        if (to.y >= 3) to.y += at.y < to.y ? 2 : -3;
        // The master's camp serves as avoidWalls. The wall isn't looked at afterwards, so a pet
        // stops in front of it and doesn't attack it.
        AttackerWalk(pet, way(at, to, 1, true), master->camp, wall);
        return;
    }
    if (m_time - master->lastMoveTime <= MasterPause || m_time - pet->lastMoveTime < Pause) return;
    pet->lastMoveTime = m_time;
    if (master->IsMoving()) {
        const Kq_Point_ from = master->getPosition(), next = master->GetNextCellID();
        to = region.stage.GetCellPosition((from.x + next.x) / 2, (from.y + next.y) / 2);
        if (to.x < 1 || to.y < 1) return;  // outside, or in the field's first row or column
    }
    // With a reach of 5 the pet stays 1, 2 or 3 cells away, with a reach of 1 just one.
    const int near = region.stage.randGet(std::min<int>(pet->reach(), 3)) + 1;
    constexpr u8 FlyingLayer = 2;
    // Outside the open field both must be on the flying layer or above it, so a flying pet walks
    // behind a walking master.
    if (isOpenField() || std::min(pet->layer, master->layer) == FlyingLayer)
        fly(pet, at, to, near);
    else
        AttackerWalk(pet, way(at, to, u8(near), true), master->camp, wall);
}
