// A game that is played by steps, which a chance chooses or a file holds. Each is printed before it is taken, so that
// what broke the game can be taken again:
//   > touch 0.5 HeroFrame/List/BtnUpgrade#2
// is what is done, the seconds that pass afterwards, and whatever the step needs. tools/chance plays many games.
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
    // The steps that CHANCE_STEPS_FROM holds, or as many as CHANCE_STEPS says, or `usual`.
    void run(int usual, const std::function<Step()>& choose);
    void take(const Step& step);
    void wait(float seconds);
    void expectAWayOn();  // with a server that answers, time, the back key or some touch must change something
    bool isHome() const { return game.server->player() && Game::state() == State_HomeCity; }

    Game game;
    Dice dice;

  private:
    std::string _situation();
};

// The seeds that tests play by: those given, or the one that CHANCE_SEED names.
std::vector<u32> seeds(std::initializer_list<u32> usual);

// The beginnings of the only screens that a game shall be about, parted by ",", as CHANCE_ONLY says. Empty: any.
std::string only();

// Features add what else can be done:  static const Deed s_deed("drop", [](Play& play, const std::string&) { ... });
struct Deed {
    using Act = void (*)(Play& play, std::istream& rest);
    Deed(const char* what, Act act);
};

}  // namespace chance
