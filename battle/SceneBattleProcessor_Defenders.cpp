// The decisions of the defenders' traps, barracks and heroes. Towers are in Fortification.
#include "battle/BattleShow.h"
#include "battle/SceneBattleProcessor.h"

// ---- traps

void SceneBattleProcessor::TrapBomb() {
    for (CBaseObject* trap : policy.GetTrapObject()) {
        if (!trap->buildLevel || !IsReady(trap)) continue;
        const T_BuildLvlInfo& level = *trap->buildLevel;
        // The layer must share a bit with the trap's Attack_Target, the trigger count must allow
        // another go, and the object's cell must lie where the trap detonates. The first match in
        // list order is taken, not the nearest, and soldiers are searched only if no hero is
        // caught.
        const auto isCaught = [&](const CBaseObject* object) {
            return object->GetLockon(trap->GetIgnoreInvisibility()) && object->layer & level.Attack_Target &&
                   trap->spell.GetTrigger(level.Trigger_count) &&
                   policy.GetTrapDetonate(trap, region.stage.GetNodeCellPostion(object));
        };
        const auto findIn = [&](u8 kind, const ObjectList& objects) -> CBaseObject* {
            if (!SceneBattlePolicy::CheckObjectTypeLimit(level.GameObjectType, kind)) return nullptr;
            const auto found = std::ranges::find_if(objects, isCaught);
            return found == objects.end() ? nullptr : *found;
        };
        CBaseObject* victim = findIn(T_PolicyParameter::Heroes, policy.GetHeroList(Camp_Attacker));
        if (!victim) victim = findIn(T_PolicyParameter::Soldiers, policy.GetHumanList(Camp_Attacker));
        // Returning here also ends the walk over the traps right after detonate, which may have
        // taken this one off the list.
        if (victim) return detonate(trap, victim);  // one victim at a time
    }
}

// Needs a trap with a buildLevel, which TrapBomb has checked. A totem casts and stays; any other
// trap casts its skill, or fires once like a tower if it has none, and is then taken off the list
// and counted as a loss. The target is set just for the time of the effect, so no pointer to the
// victim is kept.
void SceneBattleProcessor::detonate(CBaseObject* trap, CBaseObject* victim) {
    trap->target = victim;
    trap->lastAttackTime = m_time;
    if (trap->targetClass == BuildingType_Trap && trap->subType == Trap_Totem) {
        castTotem(static_cast<CBaseBuilding*>(trap), victim);
    } else {
        const u16 skill = trap->targetClass == BuildingType_Trap ? trap->buildLevel->SkillId : 0;
        if (skill)
            magic.CastMagicFromSystem(skill, false, trap, On_Any, 0, false);
        else
            m_towers.FortificationRun(trap, nullptr, SceneStage::NoCell, trap->reach(), true);
        policy.DelTrapObject(trap);
        FightLossTotal(trap);
    }
    trap->target = nullptr;
}

// The totem's hero casts his skill at the victim. Unlike other traps, a totem stays afterwards.
void SceneBattleProcessor::castTotem(CBaseBuilding* totem, CBaseObject* victim) {
    // A totem's stock holds the id of its hero, not goods. Without a hero the skill is still cast,
    // only nobody turns to the victim.
    CBaseSoldier* hero = region.GetBaseHero(u16(totem->stock), totem->camp);
    if (hero) {
        const Kq_Point_ at = victim->getPosition();
        hero->SetSelfDir(at.x, at.y);
        hero->target = victim;
        totem->facing = hero->facing;
        totem->SetINodeDir(hero->facing);
    }
    // The follow-up skill and the trigger count depend on this first cast: a failed one doesn't
    // use up a trigger.
    if (magic.CastMagicFromSystem(totem->skill, true, totem, On_Attack, 0, false)) {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(totem->skill);
        if (skill && skill->Trigger) magic.CastMagicFromSystem(skill->Trigger, true, totem, On_Attack, 0, false);
        totem->spell.TriggerCountInc();
    }
    if (hero) hero->target = nullptr;
}

// ---- soldiers

void SceneBattleProcessor::BarrackAlert() {
    for (const auto& [key, barrack] : policy.GetBarrack()) {
        const ObjectList& soldiers = policy.GetBarrackSoldiers(Camp_Defender, key);
        if (soldiers.empty()) continue;
        policy.BarrackAlert(key, Camp_Attacker);
        const ObjectList& foes = policy.GetBarrackFoeman(key);
        // The index and a fresh size() keep this loop valid if the list changes while the soldiers
        // fight, where an iterator could be left dangling.
        if (!foes.empty())
            for (size_t i = 0; i < soldiers.size(); ++i) DefenderRun(soldiers[i], foes);
        SoldierBack(barrack, soldiers, foes.empty());
    }
}

// One step of a defender who has foes near his post: keep or choose a target, strike it if it is
// in reach, otherwise move towards it. A taunt is looked at before his own choice, which is made
// only while he has no target. guard uses this for heroes too and reads the target afterwards to
// see whether he is still busy.
void SceneBattleProcessor::DefenderRun(CBaseObject* soldier, const ObjectList& foes) {
    constexpr u32 Pause = 600;
    if (soldier->GetIsDead()) return;
    if (checkTargets(soldier) == Lost_Both) show::stop(soldier);
    if (!soldier->getAction() || !IsReady(soldier) || soldier->IsJump()) return;
    checkTaunt(soldier);
    if (!soldier->target) {
        int best = SceneBattlePolicy::Far;
        soldier->target = policy.getBaseSoldier(foes, SceneBattlePolicy::request(soldier, soldier->attackCode), best);
    }
    if (!soldier->target) return;

    const Kq_Point_ at = region.stage.GetNodeCellPostion(soldier);
    const Kq_Point_ point = region.stage.GetNodeCellPostion(soldier->target);
    if (Distance(at, point) <= soldier->reach()) {
        soldier->lastAttackTime = m_time;
        DealAttackDamage(soldier, soldier->target, point, false, false);
        // The blow may have cleared soldier->target through letGo; DealAttackerHatred then finds
        // no one struck and returns.
        return DealAttackerHatred(soldier);
    }
    if (!soldier->GetCanMove()) return soldier->ForgetTargets();
    if (!mayMoveAgain(soldier, Pause)) return;
    if (soldier->IsFlying()) return fly(soldier, at, point, 0);
    // He stands still but his earlier way still fits the target's cell, so he walks on without a
    // new search.
    if (!soldier->IsMoving() && isOnItsWay(soldier, point)) return show::resume(soldier);
    // No way leads to this target, so it is dropped and another can be chosen at the next step.
    if (!march(soldier, {u8(at.x), u8(at.y), u8(point.x), u8(point.y), 0, soldier->reach(), false}))
        soldier->target = nullptr;
}

// Walks to the end of a way, over a random place in each cell. False if there is no way.
bool SceneBattleProcessor::march(CBaseObject* object, const walkParam& param) {
    MSG_BATTLE_COMMAND_SINGLE* entry = setOut(object, param, false);
    if (!entry) return false;
    // The path belongs to walk and is the one setOut has just found, so it must be used before
    // anyone searches again.
    const std::vector<Kq_Point_>& path = walk.getPathList();
    entry->c = i8(path.back().x);
    entry->d = i8(path.back().y);
    for (const Kq_Point_ cell : path) show::step(object, region.stage.GetRandomPositionByCell(cell.x, cell.y));
    return true;
}

// Without enemies soldiers go back to their barrack, and stroll around it.
void SceneBattleProcessor::SoldierBack(const T_BarrackParameter& barrack, const ObjectList& soldiers, bool clear) {
    // The more soldiers there are, the more seldom each one strolls. With four the divisor is 50,
    // and a soldier near the barrack sets out only when randGet(50) gives 0; one who is too far
    // away goes at once.
    const int divisor = int(soldiers.size()) * 5 + 30;
    const Kq_Point_ centre = barrack.centre();
    for (CBaseObject* soldier : soldiers) {
        if (clear && soldier->target) {
            show::stop(soldier);
            soldier->target = nullptr;
        }
        if (soldier->GetIsDead() || !soldier->GetCanMove() || !soldier->getAction() || !IsReady(soldier) ||
            soldier->IsMoving())
            continue;
        const Kq_Point_ at = region.stage.GetNodeCellPostion(soldier);
        const int away = std::max(std::abs(at.x - centre.x), std::abs(at.y - centre.y));
        if (away <= barrack.halfBaseWidth && region.stage.randGet(divisor)) continue;
        const Kq_Point_ cell = region.stage.GetRandomCellByNode(barrack.x, barrack.y, barrack.info);
        if (cell.x < 0 || cell.y < 0 || cell == at) continue;
        show::halt(soldier);
        const walkParam way{u8(at.x), u8(at.y), u8(cell.x), u8(cell.y), 0, 0, false};
        if (!soldier->IsFlying() && march(soldier, way)) continue;
        // Flying soldiers, and those for whom march finds no way, go straight to a random place in
        // the cell.
        const Kq_Point_ place = region.stage.GetRandomPositionByCell(cell.x, cell.y);
        show::step(soldier, place);
        show::sent(soldier, place);
    }
}

// An attacker struck by a defender turns to the defender, unless he is busy with a more important target.
void SceneBattleProcessor::DealAttackerHatred(CBaseObject* defender) {
    CBaseObject* struck = defender->target;
    if (defender->GetIsDead() || defender->camp != Camp_Defender || !struck || struck->GetCurrHP() < 1) return;
    CBaseObject* other = struck->target;
    // He keeps his target if he is taunted, has none, already aims at this defender, or can't hit
    // the defender's layer.
    if (struck->spell.GetTauntID() || !other || other == defender || !(defender->layer & struck->attackLayers)) return;
    if ((other->targetClass == BuildingType_City && !other->IsStore()) || other->IsWall()) {
        struck->target = defender;
        // The attack cell belonged to the building he has just given up.
        struck->attackCell = SceneStage::NoCell;
        return;
    }
    const auto distanceOf = [&](const CBaseObject* object) {
        return Distance(region.stage.GetNodeCellPostion(struck), region.stage.GetNodeCellPostion(object));
    };
    // Any other target is kept, and the defender is only noted as the second one, unless the
    // second one already noted is as near or nearer.
    if (!struck->secondTarget || distanceOf(struck->secondTarget) > distanceOf(defender))
        struck->secondTarget = defender;
}

// ---- heroes

void SceneBattleProcessor::HeroAlert() {
    const ObjectList& heroes = policy.GetHeroList(Camp_Defender);
    const auto siteOf = [](const CBaseObject* hero) { return static_cast<const CBaseSoldier*>(hero)->GetHeroSiteID(); };
    // Heroes without a site fight freely and take their turn first; those with a site guard it in
    // the second loop. Both loops go by index because skills may change the list meanwhile.
    for (size_t i = 0; i < heroes.size(); ++i)
        if (heroes[i]->GetCurrHP() >= 1 && !siteOf(heroes[i])) GameObjectRun(heroes[i], Camp_Attacker);
    for (size_t i = 0; i < heroes.size(); ++i) {
        CBaseObject* hero = heroes[i];
        if (hero->getAction()) {
            if (const u16 site = siteOf(hero)) guard(hero, i16(site));
        } else if (!isOpenField()) {
            hero->target = nullptr;
        }
    }
}

void SceneBattleProcessor::guard(CBaseObject* hero, i16 site) {
    policy.BarrackAlert(site, Camp_Attacker);
    magic.HeroCastSkill(hero, On_FullRage);
    // Asked again because the skill cast just before may have changed whether he can act.
    if (hero->getAction()) {
        const ObjectList& foes = policy.GetBarrackFoeman(site);
        if (!foes.empty()) {
            DefenderRun(hero, foes);
            if (hero->target) return;
        } else if (hero->target) {
            show::stop(hero);
            hero->target = nullptr;
        }
    }
    // A hero without a target strolls only if his site is known and he stands idle. Open fields
    // use HasWaited for the pause instead of IsReady.
    const auto barrack = policy.GetBarrack().find(site);
    if (barrack != policy.GetBarrack().end() && hero->getAction() && hero->GetCanMove() && !hero->IsMoving() &&
        (isOpenField() ? HasWaited(hero) : IsReady(hero)))
        wander(hero, barrack->second);
}

void SceneBattleProcessor::wander(CBaseObject* hero, const T_BarrackParameter& site) {
    constexpr int Tries = 4, MostTries = 100;
    SceneStage& stage = region.stage;
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    if (!area) return;  // the server has named another map meanwhile
    const Kq_Point_ at = stage.GetNodeCellPostion(hero), centre{site.x, site.y};
    const int radius = site.halfNodeWidth + 4;
    // Within the radius he sets out only when randGet(20) gives 0; from farther away he always
    // tries to return.
    if (Distance(at, centre) <= radius && stage.randGet(20)) return;
    // Keeps cells off the outermost rows: with a size of 40, -3 becomes 1 and 39 becomes 38.
    const auto inside = [](int value, int size) { return i16(value < 1 ? 1 : value >= size - 1 ? size - 2 : value); };
    // Only the first three draws can lead to a walk, and those on obstacles are lost. From the
    // fourth on, a draw equal to his own cell is repeated and any other ends the search, so he may
    // well stay where he is.
    for (int i = 1; i < MostTries; ++i) {
        const int x = stage.randGet(radius), y = stage.randGet(radius);
        const int signX = stage.randGet(2) ? 1 : -1, signY = stage.randGet(2) ? 1 : -1;
        const Kq_Point_ to{inside(centre.x + signX * x, area->width), inside(centre.y + signY * y, area->height)};
        if (to == at) continue;
        if (i >= Tries) return;
        if (walk.isObstacle(to.x, to.y)) continue;
        if (isOpenField()) {
            show::halt(hero);
            return show::step(hero, stage.GetMapPositionByCell(to.x, to.y, true));
        }
        MSG_BATTLE_COMMAND_SINGLE* entry = setOut(hero, {u8(at.x), u8(at.y), u8(to.x), u8(to.y), 0, 0, false}, false);
        if (!entry) return;
        const std::vector<Kq_Point_>& path = walk.getPathList();
        entry->a = u8(path.front().x);
        entry->b = u8(path.front().y);
        entry->c = i8(path.back().x);
        entry->d = i8(path.back().y);
        for (const Kq_Point_ cell : path) show::step(hero, stage.GetMapPositionByCell(cell.x, cell.y, true));
        return;
    }
}
