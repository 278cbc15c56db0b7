#pragma once
#include "battle/SceneBattleProcessor.h"

// Battles on an open field, whose enemies come by a schedule. Their clock starts at once, even with nobody on the
// field.
class OpenFieldProcessor : public SceneBattleProcessor {
  protected:
    using SceneBattleProcessor::SceneBattleProcessor;
    bool hasStreets() const override { return false; }
    bool isOpenField() const override { return true; }
    void DefenderRun(CBaseObject* hero, const ObjectList& foes) override;
    bool dropLostTarget(CBaseObject* object);               // true if the target can't be aimed at any more
    bool attackInReach(CBaseObject* object, Kq_Point_ to);  // false if the object has to go nearer
    bool mayFollow(CBaseObject* object, u32 pause);         // forgets the target if the object can't move
    void attackOrFollow(CBaseObject* hero, Kq_Point_ to, u32 pause);

    enum E_Step { Step_None, Step_Closing, Step_Moves, Step_Decides };  // what is left to do in this frame
    E_Step beginFrame();
};
