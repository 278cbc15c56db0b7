#pragma once
#include "battle/IBaseProcessor.h"
#include "engine/Log.h"

// Arena battles.
class SceneArenaProcessor : public IBaseProcessor {
  public:
    SceneArenaProcessor() : IBaseProcessor(Processor_Arena) {}
    static SceneArenaProcessor* Instance() {
        static SceneArenaProcessor processor;
        return &processor;
    }
    void Run() override { Unbuilt("SceneArenaProcessor::Run"); }
};
