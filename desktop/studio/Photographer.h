#pragma once
#include <chrono>

#include "engine/Std.h"

struct Options;

// What developers ask of a running game: to open a screen, to take pictures, or to end in a certain state. For that it
// reaches into the game, which the host around it doesn't.
class Photographer {
  public:
    explicit Photographer(const Options& options);
    // Called after each frame, with the game's state. Returns the program's exit code once all is done.
    std::optional<int> look(int state);

    // Pictures of all screens take minutes, so they are shared among as many games as there are cores. Returns the exit
    // code, or nothing if this game takes its pictures itself.
    static std::optional<int> share(const Options& options, int count, char** arguments);

  private:
    using Clock = std::chrono::steady_clock;
    bool hasArrived(int state);
    int takeShots();

    const Options& m_options;
    const Clock::time_point m_start = Clock::now();
    std::optional<Clock::time_point> m_arrival;
    bool m_isAllOpen = false;
    bool m_isOpened = false;
};
