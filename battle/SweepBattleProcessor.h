#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Card battles.
class SweepBattleProcessor : public IBaseProcessor {
  public:
    SweepBattleProcessor() : IBaseProcessor(Processor_Sweep) {}
    static SweepBattleProcessor* Instance() {
        static SweepBattleProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("SweepBattleProcessor::Run"); }
};
