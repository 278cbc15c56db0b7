// A game that is played in steps, chosen by chance or read from a file. Each step is printed before it is taken, so
// that the steps that broke the game can be taken again:
//   > touch 0.5 HeroFrame/List/BtnUpgrade#2
// A step names a deed, the seconds to wait after it, and what else the deed needs. tools/chance plays many games.
#pragma once
#include "tests/chance/Dice.h"
#include "tests/support/Game.h"

namespace chance {

struct Step {
    std::string what;
    float after = 0;
    std::string rest;
};

class Play {
  public:
    explicit Play(u32 seed);
    // Takes the steps in the file that CHANCE_STEPS_FROM names, or as many steps as CHANCE_STEPS says, or `usual` many.
    void run(int usual, const std::function<Step()>& choose);
    void take(const Step& step);
    void wait(float seconds);
    // By hand, because the messages that were sent may have ended the session in any way.
    void logIn(const std::function<bool()>& isOver);
    // Fails if neither time nor any touch changes the game, though the server answers.
    void expectAWayOn();
    bool isHome() const { return game.server->player() && Game::state() == State_HomeCity; }

    Game game;
    Dice dice;

  private:
    std::string _situation();
};

// The seeds by which a test plays: `usual`, or the one in CHANCE_SEED.
std::vector<u32> seeds(std::initializer_list<u32> usual);

// The only screens to play with, as CHANCE_ONLY names them: the beginnings of their names, parted by ",". Empty: all.
std::string only();

// Something that a step can do. Features add deeds:
//   static const Deed s_deed("drop", [](Play& play, std::istream&) { ... });
struct Deed {
    using Act = void (*)(Play& play, std::istream& rest);
    Deed(const char* what, Act act);
};

}  // namespace chance
