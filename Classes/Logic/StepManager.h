/*
 * Numbers the guides that features can start and offers one shared StepManager to ask about them
 * and steer them. Each method hands its own qualified name to Unbuilt; the queries return that
 * call's result as a bool or a BigNumber. The class has no data members, so no call here depends
 * on an earlier one.
 */
#pragma once
#include "Classes/Logic/BigNumber.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Building;

// Guides that features start.
enum E_Guide : int {
    // Values count up from 0 in the order written, so an entry put in the middle shifts all that
    // follow: Guide_HeroTopLevel is 0 and Guide_HeroArtifact is 15.
    Guide_HeroTopLevel,
    Guide_UseHeroCard,
    Guide_NameYourself,
    Guide_BattlePass,
    Guide_Nobility,
    Guide_HeroDevour,
    Guide_HeroPromotion,
    Guide_HeroAwake,
    Guide_HeroRunes,
    Guide_HeroAid,
    Guide_HeroTower,
    Guide_HeroTraining,
    Guide_MainTaskTalk,
    Guide_HeroClips,
    Guide_CampStar,
    Guide_HeroArtifact
};

// The steps of the guide for new players.
class StepManager {
  public:
    static inline Single<StepManager> m_pThis;
    bool IsGuide() { return Unbuilt("StepManager::IsGuide"); }
    void CloseGuide() { Unbuilt("StepManager::CloseGuide"); }
    void ResetAll() { Unbuilt("StepManager::ResetAll"); }
    void checkStep(bool) { Unbuilt("StepManager::checkStep"); }
    bool HasDelayStep(E_Guide) { return Unbuilt("StepManager::HasDelayStep"); }
    void checkDelayStep() { Unbuilt("StepManager::checkDelayStep"); }
    void SetGuide(const BigNumber&, int, int) { Unbuilt("StepManager::SetGuide"); }
    void CheckGuideByFormShow(E_Guide) { Unbuilt("StepManager::CheckGuideByFormShow"); }  // begins now, if it may
    // An E_Guide matches this overload exactly and a BigNumber takes the next one; a plain int
    // doesn't convert to E_Guide.
    bool IsGuideFinish(E_Guide) { return Unbuilt("StepManager::IsGuideFinish"); }
    bool IsGuideFinish(const BigNumber&) { return Unbuilt("StepManager::IsGuideFinish"); }
    BigNumber GetCurGuideSub() { return Unbuilt("StepManager::GetCurGuideSub"); }  // the running guide's bit
    void PushGuideDelayCheck(E_Guide) { Unbuilt("StepManager::PushGuideDelayCheck"); }
    void BuildCompleted(Building*, bool) { Unbuilt("StepManager::BuildCompleted"); }
    void Pause() { Unbuilt("StepManager::Pause"); }
};
