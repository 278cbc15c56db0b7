#pragma once
#include "engine/Std.h"

class BaseFrame;

// What a battle of the endless journey shows besides, and what the user can do there alone: cast spells, call bosses,
// and look into the bag of runes.
class JourneyPanel {
  public:
    explicit JourneyPanel(BaseFrame& screen) : m_screen(screen) {}
    void Bind(std::function<bool()> mayCall, std::function<void(int boss, int text)> announce);
    void Begin(bool isJourney);   // of other battles nothing is shown
    void Update();                // each frame
    void UpdateScore(int score);  // of this stage
    void UpdateRuneNum();

  private:
    void _call(int challenge, int boss, int text);
    void _cast(int place);

    BaseFrame& m_screen;
    std::function<bool()> m_mayCall;  // else he was told why not
    std::function<void(int boss, int text)> m_announce;
    int m_before = 0, m_score = 0;  // of the run's earlier stages, and of this one
};
