#pragma once
#include "Classes/Logic/GameState.h"
#include "sample/server/Server.h"
#include "tests/support/ApplicationLayerDouble.h"

// The whole game in the test's process, without a display, on the sample content, with a server and a clock of its own:
//   Game game;
//   game.enterCity();
//   game.receive(Message(1507, 20).set<u8>(4, 0));
//   EXPECT_EQ(game.sent(), (std::vector<u16>{1506}));
class Game {
  public:
    Game();
    ~Game();

    void step(float seconds = 1 / 30.0f);  // the server's answers, then one frame
    void run(float seconds);
    bool runUntil(const std::function<bool()>& condition);  // false when it takes too long
    bool enter(E_Game_State state) {
        return runUntil([=] { return Game::state() == state; });
    }
    void enterCity() { ASSERT_TRUE(enter(State_HomeCity)); }
    static E_Game_State state();

    void receive(const sample::Message& message);  // from the server
    std::vector<u16> sent();                       // the requests since the last call
    std::vector<std::string> screens();            // shown, by class, the bottom one first

    ApplicationLayerDouble platform;
    std::unique_ptr<sample::Server> server;

  private:
    std::string m_folder;
};
