#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Card battles.
class SweepBattleProcessor : public IBaseProcessor {
  public:
    static SweepBattleProcessor* Instance() {
        static SweepBattleProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("SweepBattleProcessor::Run"); }
    int GetCurrFPS() override { return Unbuilt("SweepBattleProcessor::GetCurrFPS"); }
};
