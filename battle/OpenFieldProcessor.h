#pragma once
#include "battle/SceneBattleProcessor.h"

// Battles on an open field, whose enemies come by a schedule. Their clock starts at once, even with nobody on the
// field.
class OpenFieldProcessor : public SceneBattleProcessor {
  protected:
    using SceneBattleProcessor::SceneBattleProcessor;
    bool isOpenField() const override { return true; }

    enum E_Step { Step_None, Step_Closing, Step_Moves, Step_Decides };  // what is left to do in this frame
    E_Step beginFrame();
};
