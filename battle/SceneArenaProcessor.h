#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Arena battles.
class SceneArenaProcessor : public IBaseProcessor {
  public:
    static SceneArenaProcessor* Instance() {
        static SceneArenaProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("SceneArenaProcessor::Run"); }
    int GetCurrFPS() override { return Unbuilt("SceneArenaProcessor::GetCurrFPS"); }
};
