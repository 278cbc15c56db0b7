#pragma once
#include "engine/Director.h"

// The game, as the engine starts, pauses and resumes it.
class AppDelegate : public engine::Application {
  public:
    static inline bool isAtBrowser = false;  // a page of the game is open there, and nobody tells when it is closed
    ~AppDelegate() override;
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};
