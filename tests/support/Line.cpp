/*
 * Stages losses of the connection by replacing the server's answers, silencing it or closing the
 * line, and then runs the game until its connection state or its screen shows the expected result.
 * The usual answers stay available in sample::answers(), from which replaced ones are called or
 * put back. An ASSERT that fails in a helper ends only that helper, and the test that called it
 * goes on.
 */
#include "tests/support/Line.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "sample/server/SlowLine.h"

using sample::Client;
using sample::Message;

void loseFirstAnswer(Game& game, u16 request) {
    // The usual answer still runs, so the server does what was asked. The exchange gives true for
    // the first request, which starts the silence, and false for later ones, which end it.
    game.server->answer(request, [&game, request, isFirst = true](Client& client, const Message& asked) mutable {
        sample::answers().at(request)(client, asked);
        game.server->isSilent = std::exchange(isFirst, false);
    });
}

void outlastSilence(Game& game) {
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    sample::SlowLine::seconds = 0;
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connected; }));
}

void missHeartbeat(Game& game) {
    constexpr u16 KeepAlive = 1003, TakeUp = 551;
    game.server->answer(KeepAlive, nullptr);
    bool isTakenUp = false;
    game.server->answer(TakeUp, [&](Client& client, const Message& request) {
        isTakenUp = true;
        // The heartbeat is answered again from the moment the game takes up the line, so that the
        // new line isn't lost in the same way.
        client.server.answer(KeepAlive, sample::answers().at(KeepAlive));
        sample::answers().at(TakeUp)(client, request);
    });
    game.runUntil([&] { return isTakenUp; });
    // The handler above refers to the local isTakenUp, so it must be replaced before this function
    // returns, also after a wait in vain. Therefore the assertion comes last.
    game.server->answer(TakeUp, sample::answers().at(TakeUp));
    ASSERT_TRUE(isTakenUp);
}

void loseAnswers(Game& game, const std::function<void()>& act) {
    for (const auto& [id, answer] : sample::answers()) game.server->answer(id, nullptr);
    act();
    // Put back before the line is taken up, since that needs answers itself.
    for (const auto& [id, answer] : sample::answers()) game.server->answer(id, answer);
    takeUpLine(game);
}

void loseForGood(Game& game, u16 request, const std::function<void()>& tap) {
    sample::SlowLine::repeats = false;
    loseFirstAnswer(game, request);
    tap();
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    game.server->isSilent = false;
    for (int i = 0; i < 3; ++i) game.step(0.2f);  // a slow frame handles several messages
    tapReconnect(game);
}

void takeUpLine(Game& game) {
    // Calls the game's own handler for a closed connection, without the server doing anything.
    RespConnectClose(nullptr);
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connected; }));
}

void reconnect(Game& game) {
    game.server->disconnect();
    sample::SlowLine::seconds = 0;
    tapReconnect(game);
}

void tapReconnect(Game& game) {
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    game.run(1);
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    // Waits for the loading screen first: if the game were still in the city, enterCity alone
    // could succeed before the new login has begun.
    ASSERT_TRUE(game.enter(State_Loading));
    game.enterCity();
}

void loadAnew(Game& game) {
    AlertFrame::m_pThis->Close(false);  // after a long wait it says that he is logged out, and holds the login up
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    ASSERT_TRUE(game.enter(State_Loading));
}

void logInAgain(Game& game) {
    loadAnew(game);
    game.enterCity();
}
