#pragma once
#include "engine/Std.h"

class SceneBattleProcessor;

// Compares each battle that a test's game shows with what the stand-in server's referee has fought from the same seed.
class Spectator {
  public:
    Spectator();
    ~Spectator();
    void look();  // once a frame

    // Battles in the words of sample/referee/Summary.h, with their seeds, which rounds may share.
    using Battles = std::vector<std::pair<u32, std::string>>;
    Battles decided, shown;                                         // each as soon as it has ended
    std::string likest(u32 seed, const std::string& battle) const;  // the decided one; "": nobody has decided it

  private:
    void _compare(u32 seed, const std::string& battle) const;
    std::vector<SceneBattleProcessor*> m_running;
};
