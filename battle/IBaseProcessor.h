#pragma once

// Runs a battle, one logical frame at a time.
class IBaseProcessor {
  public:
    virtual ~IBaseProcessor() = default;
    virtual void Run() = 0;
    virtual int GetCurrFPS() = 0;  // frames since the battle began
};
