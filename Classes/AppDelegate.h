#pragma once
#include "engine/Director.h"

// Start, background and foreground of the game.
class AppDelegate : public engine::Application {
  public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};
