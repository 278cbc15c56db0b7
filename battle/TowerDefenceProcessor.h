#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Tower defence.
class TowerDefenceProcessor : public IBaseProcessor {
  public:
    TowerDefenceProcessor() : IBaseProcessor(Processor_TowerDefence) {}
    static TowerDefenceProcessor* Instance() {
        static TowerDefenceProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("TowerDefenceProcessor::Run"); }
    int GetWinner() const { return Unbuilt("TowerDefenceProcessor::GetWinner"); }  // 0: the user
    u8 GetMaxWave() const { return Unbuilt("TowerDefenceProcessor::GetMaxWave"); }
    u32 GetBattleTimeMS() const { return Unbuilt("TowerDefenceProcessor::GetBattleTimeMS"); }
};
