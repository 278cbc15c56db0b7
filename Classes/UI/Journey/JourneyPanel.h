#pragma once
#include "engine/Std.h"

class BaseFrame;

// What only battles of The endless journey have on their screen: casting spells, calling bosses, and the bag of runes.
class JourneyPanel {
  public:
    explicit JourneyPanel(BaseFrame& screen) : m_screen(screen) {}
    void Bind(std::function<bool()> mayCall, std::function<void(int boss, int text)> announce);
    void Begin(bool isJourney);   // false: the panel stays hidden
    void Update();                // once a frame
    void UpdateScore(int score);  // score of this stage
    void UpdateRuneNum();

  private:
    void _call(int challenge, int boss, int text);
    void _cast(int place);

    BaseFrame& m_screen;
    std::function<bool()> m_mayCall;  // false: the player was told why not
    std::function<void(int boss, int text)> m_announce;
    int m_before = 0, m_score = 0;  // scores of the earlier stages, and of this one
};
