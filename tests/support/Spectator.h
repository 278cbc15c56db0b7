#pragma once
#include "engine/Std.h"

class SceneBattleProcessor;

// Compares each battle that a test's game shows with what the stand-in server's referee has fought from the same seed.
class Spectator {
  public:
    Spectator();
    ~Spectator();
    void look();  // once a frame

    std::map<u32, std::string> decided;                // by seed, as sample/referee/Summary.h tells it
    std::vector<std::pair<u32, std::string>> shown{};  // each as soon as it has ended

  private:
    void _compare(u32 seed, const std::string& battle) const;
    std::vector<SceneBattleProcessor*> m_running;
};
