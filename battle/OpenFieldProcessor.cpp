/*
 * Starts the frames of an open-field battle and steers its defending heroes. beginFrame moves the
 * random numbers, the clock and the objects on and returns the step that is left to its caller.
 * DefenderRun first drops a target that no longer counts, then picks a new one if needed, then
 * hands over to attackOrFollow, which strikes if it can and otherwise sets the hero moving.
 */
#include "battle/OpenFieldProcessor.h"

OpenFieldProcessor::E_Step OpenFieldProcessor::beginFrame() {
    constexpr u16 LastFrame = 65535;
    if (!gameState || m_frame == LastFrame) return Step_None;
    NextRandomize();
    NextFPS();
    // Objects decide in one frame out of three. Once the battle is stopping, frames still count
    // but nothing moves or decides here.
    const bool isOver = m_stopCount, decides = !isOver && m_frame % 3 == 0;
    if (decides) listener->CheckMagicTouch();
    listener->AddFPS();
    if (isOver) return Step_Closing;
    moveObjects();
    return decides ? Step_Decides : Step_Moves;
}

// ---- what objects decide. Taunts don't count here, and nobody remembers a second target.

bool OpenFieldProcessor::dropLostTarget(CBaseObject* object) {
    if (!object->target || object->target->GetLockon(object->GetIgnoreInvisibility())) return false;
    object->target = nullptr;
    return true;
}

bool OpenFieldProcessor::attackInReach(CBaseObject* object, Kq_Point_ to) {
    if (Distance(region.stage.GetNodeCellPostion(object), to) > object->reach()) return false;
    // An object in reach that still has to wait gets true as well, so that it stays where it is.
    if (HasWaited(object)) {
        object->lastAttackTime = m_time;
        DealAttackDamage(object, object->target, to, false, false);
    }
    return true;
}

bool OpenFieldProcessor::mayFollow(CBaseObject* object, u32 pause) {
    if (!object->GetCanMove()) object->target = nullptr;
    // A standing object may set out at once, a moving one changes course only after the pause.
    return object->target && (!object->IsMoving() || m_time >= object->lastMoveTime + pause);
}

void OpenFieldProcessor::attackOrFollow(CBaseObject* hero, Kq_Point_ to, u32 pause) {
    if (attackInReach(hero, to) || !mayFollow(hero, pause)) return;
    hero->lastMoveTime = m_time;
    fly(hero, region.stage.GetNodeCellPostion(hero), to, 0);
}

void OpenFieldProcessor::DefenderRun(CBaseObject* hero, const ObjectList& foes) {
    constexpr u32 Pause = 600;
    if (hero->GetCurrHP() < 1) return;
    dropLostTarget(hero);
    const i16 site = i16(static_cast<CBaseSoldier*>(hero)->GetHeroSiteID());
    if (hero->target && !policy.OnBarrackFightArea(site, hero->target)) hero->target = nullptr;
    // Comes after the target checks, so that a busy hero loses an invalid target too.
    if (!hero->getAction() || !HasWaited(hero) || hero->IsJump()) return;
    if (!hero->target) {
        int best = SceneBattlePolicy::Far;
        hero->target = policy.getBaseSoldier(foes, SceneBattlePolicy::request(hero, hero->attackCode), best);
    }
    if (hero->target) attackOrFollow(hero, region.stage.GetNodeCellPostion(hero->target), Pause);
}
