#pragma once
#include "battle/SceneBattleProcessor.h"

// Battles on an open field, with enemies who come by a schedule: their clock starts at once, whoever is there.
class OpenFieldProcessor : public SceneBattleProcessor {
  protected:
    using SceneBattleProcessor::SceneBattleProcessor;
    bool isOpenField() const override { return true; }

    enum E_Step { Step_None, Step_Closing, Step_Moves, Step_Decides };  // what is left to do in a frame
    E_Step beginFrame();
};
