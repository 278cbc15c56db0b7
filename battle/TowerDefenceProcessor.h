#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Tower defence.
class TowerDefenceProcessor : public IBaseProcessor {
  public:
    static TowerDefenceProcessor* Instance() {
        static TowerDefenceProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("TowerDefenceProcessor::Run"); }
    int GetCurrFPS() override { return Unbuilt("TowerDefenceProcessor::GetCurrFPS"); }
};
