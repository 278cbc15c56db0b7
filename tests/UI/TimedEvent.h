// An event, played by touches at a server whose clock stands still until a test moves it.
#pragma once
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

struct TimedEvent : testing::Test {
    explicit TimedEvent(i64 begins = 3600 * 450'000) : now(begins) {
        game.server->now = [this] { return now; };
    }
    void SetUp() override { game.enterCity(); }
    void tap(const char* screen, const std::string& path) { game.tap(screen, path, 0.7f); }
    void loseLine() {  // loses all answers that are on their way
        outlastSilence(game);
        game.run(2);
    }
    std::string toast() { return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"); }

    i64 now;
    Game game;
};
