#pragma once
#include <gtest/gtest.h>

#include "Classes/Logic/Game/GameState.h"
#include "sample/server/Server.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/Finger.h"
#include "tests/support/Spectator.h"

// The whole game in the test's process, without a display, on the sample content, with a server and a clock of its own:
//   Game game;
//   game.player()["money"] = 7;  // what the server knows of the player
//   game.enterCity();
//   game.receive(Message(1507, 20).set<u8>(4, 0));
//   game.tap("HeroFrame", "#List[0].BtnUpgrade");
//   EXPECT_EQ(game.sent(), (std::vector<u16>{1506}));
class Game : public Finger {
  public:
    // `port`: joins the server of another game, which that game steps; then `server` is null. Modes and screens that
    // open with the hall's level or battle power are open, unless the test is about that.
    enum class Features { All, Reached };
    explicit Game(int port = 0, Features features = Features::All);
    ~Game() override;

    void step(float seconds = 1 / 30.0f);  // the server's answers, then one frame
    void frame() override { step(); }
    void run(float seconds);
    bool runUntil(const std::function<bool()>& condition);  // false if it takes too long
    bool enter(E_Game_State state) {
        return runUntil([=] { return Game::state() == state; });
    }
    void enterCity() { ASSERT_TRUE(enter(State_HomeCity)); }
    static E_Game_State state();

    Json::Value& player();
    void receive(const sample::Message& message);  // as if the server had sent the message
    std::vector<sample::Message> requests();       // since the last call
    std::vector<u16> sent();                       // ids of the requests since the last call

    const std::string& folder() const { return m_folder; }  // "server" and "data" lie in it

    // Screens are named after their layouts; "#List[2].BtnGet" is in a list's third row.
    std::vector<std::string> screens();  // class names of the shown screens, the bottom one first
    D_Control* control(const std::string& screen, std::string_view path);
    std::string text(const std::string& screen, std::string_view path);  // the text of a label
    using Finger::tap;
    void tap(const std::string& screen, std::string_view path);
    void tap(const std::string& screen, std::string_view path, float then);  // then: seconds to run after the tap
    void click(const std::string& screen, std::string_view path);  // also works beyond the visible part of a list

    ApplicationLayerDouble platform;
    std::unique_ptr<sample::Server> server;
    std::optional<Spectator> battles;  // what has been watched

  private:
    std::string m_folder;
};
