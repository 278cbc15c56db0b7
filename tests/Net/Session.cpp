// A session over a real socket: it falls silent, it ends, it is refused.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "tests/support/Game.h"

using sample::Client;
using sample::Message;

namespace {

void ignore(Client&, const Message&) {}

std::vector<u32> sequences(const std::vector<Message>& requests, u16 id) {
    std::vector<u32> found;
    for (const Message& request : requests)
        if (request.id() == id) found.push_back(request.get<u32>(4));
    return found;
}

}  // namespace

TEST(Session, ASilentConnectionIsTakenUpAndWhatWasMissedIsSentAgain) {
    constexpr u16 KeepAlive = 1003, TakeUp = 551, Sell = 2505;
    Game game;
    game.enterCity();
    const std::string user = game.server->player()->user;
    game.server->answer(KeepAlive, ignore);
    for (u16 item : {1, 3, 11}) RequestSellItem(item, 1);
    game.run(0.2f);
    const std::vector<u32> sold = sequences(game.requests(), Sell);
    ASSERT_EQ(sold.size(), 3);

    game.server->answer(Sell, ignore);
    int takeUps = 0;
    game.server->answer(TakeUp, [&](Client& client, const Message& request) {
        if (++takeUps == 2) client.server.answer(KeepAlive, sample::answers().at(KeepAlive));
        client.server.sequences[user] = sold[0];  // the other two never arrived, not even the second time
        sample::answers().at(TakeUp)(client, request);
    });
    std::vector<Message> after;
    const auto collect = [&] {
        for (Message& request : game.requests()) after.push_back(std::move(request));
        return takeUps == 2 && sequences(after, Sell).size() >= 4;
    };
    ASSERT_TRUE(game.runUntil(collect));
    game.run(2);
    collect();
    EXPECT_EQ(sequences(after, Sell), (std::vector{sold[1], sold[2], sold[1], sold[2]}));
    EXPECT_EQ(g_GameSrvConnetState, GameSrv_Connected);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

TEST(Session, AClosedConnectionIsNotTakenUp) {
    Game game;
    game.enterCity();
    game.server->disconnect();
    game.requests();
    game.run(20);
    EXPECT_EQ(game.sent(), std::vector<u16>{});
}

TEST(Session, TheAlertsButtonLeadsBackIntoTheCity) {
    Game game;
    game.enterCity();
    const auto leadsBack = [&](E_AlertType alert) {
        ASSERT_TRUE(game.runUntil([=] { return AlertFrame::m_pThis->IsShown(alert); }));
        game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
        ASSERT_NE(Game::state(), State_HomeCity);
        game.enterCity();
    };
    game.server->disconnect();
    leadsBack(Alert_Disconnected);
    // Nobody touches the screen, not even to answer a question. The login covers that one, but not the next.
    AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    for (int minutes = 0; minutes < 30; ++minutes) game.step(60);
    leadsBack(Alert_Idle);
}

TEST(Session, AGameThatWasAwayForLongLogsInAgain) {
    Game game;
    game.enterCity();
    game.step(179);
    EXPECT_EQ(Game::state(), State_HomeCity);
    game.step(180);
    EXPECT_EQ(Game::state(), State_Login);
    game.enterCity();
}

TEST(Session, TheStoredServerListHelpsOut) {
    Game game;
    game.enterCity();
    game.server->pages["/server_config"] = "";
    game.server->disconnect();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
    EXPECT_TRUE(game.server->player());
}

// The account's key is no longer good: the guest gets another one, without a word.
TEST(Session, ARefusedAccountIsAskedForAnew) {
    Game game;
    int refusals = 0;
    game.server->answer(562, [&](Client& client, const Message& request) {
        if (refusals++) return sample::answers().at(562)(client, request);
        client.send(Message(533, 8).set<u32>(4, 1));
        client.close();
    });
    game.enterCity();
    EXPECT_EQ(refusals, 2);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

TEST(Session, ALoginIsTriedThreeTimesMore) {
    Game game;
    int logins = 0;
    game.server->answer(503, [&](Client& client, const Message&) {
        ++logins;
        client.close();
    });
    ASSERT_TRUE(game.runUntil([&] { return logins == 4; }));
    game.run(5);
    EXPECT_EQ(logins, 4);
}

// Only the account itself is asked for anew, and only when it is the reason.
TEST(Session, ALoginServerThatRefusesForAnotherReasonIsTriedThreeTimesMore) {
    Game game;
    int logins = 0;
    game.server->answer(562, [&](Client& client, const Message&) {
        ++logins;
        client.send(Message(533, 8).set<u32>(4, 2));
        client.close();
    });
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    game.run(20);
    EXPECT_EQ(logins, 4);
}

TEST(Session, ARefusedPlayerLogsInOnceWhenHeTriesAgain) {
    Game game;
    int starts = 0, logins = 0;
    game.server->answer(562, [&](Client& client, const Message& request) {
        ++starts;
        sample::answers().at(562)(client, request);
    });
    game.server->answer(503, [&](Client& client, const Message& request) {
        if (logins++) return sample::answers().at(503)(client, request);
        client.send(Message(505, 28).set<u8>(4, 7));
        client.close();
    });
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_LoginRefused); }));
    game.run(6);  // he reads it first
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.enterCity();
    EXPECT_EQ(starts, 2);
    EXPECT_EQ(logins, 2);
}
