#pragma once
#include "engine/Director.h"

// The game, as the engine starts, pauses and resumes it.
class AppDelegate : public engine::Application {
  public:
    // a page of the game is open in the browser, and nobody tells when it is closed
    static inline bool isAtBrowser = false;
    ~AppDelegate() override;
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};
