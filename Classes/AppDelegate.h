#pragma once
#include "engine/Director.h"

// The game, as the engine starts, pauses and resumes it.
class AppDelegate : public engine::Application {
  public:
    ~AppDelegate() override;
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};
