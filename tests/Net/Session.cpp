// A session over a real socket: the line falls silent, ends, or is refused.
#include <chrono>
#include <thread>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Net/CNetClient.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Fault.h"
#include "sample/server/Notice.h"
#include "tests/support/Friend.h"
#include "tests/support/Line.h"
#include "tests/support/SilentServer.h"
#include "uitoolkit/D_Control.h"

using sample::Client;
using sample::Message;

namespace {

void ignore(Client&, const Message&) {}

// The number stands at byte 4 of each request. Order and repetitions are kept, so a request that
// arrived twice appears twice.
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
    // A copy, because the client object belongs to one connection and the handler below still
    // needs the name on the next.
    const std::string user = game.server->player()->user;
    // The socket stays open and only the sign of life goes unanswered, which is how the game comes
    // to notice the silence.
    game.server->answer(KeepAlive, ignore);
    for (u16 item : {1, 3, 11}) RequestSellItem(item, 1);
    game.run(0.2f);
    const std::vector<u32> sold = sequences(game.requests(), Sell);
    ASSERT_EQ(sold.size(), 3);

    game.server->answer(Sell, ignore);
    int takeUps = 0;
    game.server->answer(TakeUp, [&](Client& client, const Message& request) {
        // The first connection taken up stays without signs of life and falls silent as well. Only
        // the second is answered, so everything has to be sent again twice.
        if (++takeUps == 2) client.server.answer(KeepAlive, sample::answers().at(KeepAlive));
        // Must be set before the usual handler runs, so that it finds the lowered count. With
        // sales 5, 6 and 7 the server claims to have 5, and the game has to send 6 and 7.
        client.server.sequences[user] = sold[0];  // the other two sales never arrived, not even the second time
        sample::answers().at(TakeUp)(client, request);
    });
    std::vector<Message> after;
    // Reading the requests empties the record, so they are gathered across frames. The wait ends
    // at the fourth sale, two for each connection.
    const auto collect = [&] {
        for (Message& request : game.requests()) after.push_back(std::move(request));
        return takeUps == 2 && sequences(after, Sell).size() >= 4;
    };
    ASSERT_TRUE(game.runUntil(collect));
    // Leaves time for a fifth sale, which would mean that something was sent once too often.
    game.run(2);
    collect();
    EXPECT_EQ(sequences(after, Sell), (std::vector{sold[1], sold[2], sold[1], sold[2]}));
    EXPECT_EQ(g_GameSrvConnetState, GameSrv_Connected);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

// A key is no text: its last byte counts also if it looks like half a letter.
TEST(Session, AnyKeyOpensASessionAndTakesItUp) {
    constexpr u16 Login = 503;
    // The last byte would begin a two-byte letter in UTF-8. Code that trims broken text would cut
    // it off, and the key would no longer match.
    const std::string key = "1234567\xC8";
    Game game;
    game.server->answer(Login, [&](Client& client, const Message& request) {
        client.send(Message(505, 28).text(16, 12, key));
        // The server has to keep the very key it sent, or the session couldn't be taken up after
        // the silence below.
        client.server.enter(client, std::to_string(request.get<u64>(8)), key);
    });
    game.enterCity();
    game.server->isSilent = true;
    outlastSilence(game);
    EXPECT_EQ(g_GameSrvConnetState, GameSrv_Connected);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

// As many as a fast battle sends until its silent line is noticed
TEST(Session, AllThatWasSaidIntoALongSilenceIsSentAgain) {
    constexpr u16 Sell = 2505;
    constexpr size_t Sales = 200;
    Game game;
    game.enterCity();
    game.server->answer(Sell, ignore);
    game.server->isSilent = true;
    // No frame runs between the sales, so all 200 wait for confirmation at the same time.
    for (size_t i = 0; i < Sales; ++i) RequestSellItem(1, 1);
    outlastSilence(game);
    game.run(2);
    // The number is exact: fewer would be a loss, more a repetition.
    EXPECT_EQ(sequences(game.requests(), Sell).size(), Sales);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

// What the server says into a line that was cut is lost, as on a silent line. The next line has to bring it.
TEST(Session, WhatACutLineTookIsHeardOnTheNextOne) {
    constexpr u16 First = 9001, Last = 9020, TakenUp = 552;
    Game game;
    game.enterCity();
    // A second player beside the game's own. The same name further down makes the new connection
    // continue this one's session.
    Friend before(game, "far");
    before.choke();
    for (u16 id = First; id <= Last; ++id) {
        before.client().send(Message(id, 1000));
        game.run(0.1f);
    }
    Friend after(game, "far");
    game.run(0.5f);
    const std::vector<u16> arrived = before.heard(), missed = after.heard();
    // Both ends count, so 9001 to 9020 are 20 messages. Anything else that the friend heard is
    // filtered out below.
    std::vector<u16> heard, said(Last - First + 1);
    std::iota(said.begin(), said.end(), First);
    for (const std::vector<u16>& part : {arrived, missed})
        std::ranges::copy_if(part, std::back_inserter(heard), [](u16 id) { return id >= First && id <= Last; });
    // What arrived before the cut and what came after it must join without a gap, a repetition or
    // a change of order.
    EXPECT_EQ(heard, said);
    // If the last message had come through on the first line, that line wouldn't have been cut and
    // the test would prove nothing.
    EXPECT_EQ(std::ranges::count(missed, Last), 1);
    EXPECT_EQ(std::ranges::count(missed, TakenUp), 1);
}

// All players see each other's user numbers, so a number alone mustn't open a city.
TEST(Session, ANumberAloneOpensNoCity) {
    Game game;
    game.enterCity();
    const sample::Client* playing = game.server->player();
    const u64 user = std::stoull(playing->user), stranger = user + 1;
    constexpr u16 Sell = 2505;
    // Logins and attempts to take up a session, each with a number but without the right key, even
    // with a ticket that can be derived from the number. The last one sells an item without any
    // login.
    const Message tries[] = {
        Message(503, 1024).set<u64>(8, user),
        Message(503, 1024).set<u64>(8, user).text(16, 25, "ticket-" + playing->user),
        Message(503, 1024).set<u64>(8, stranger),
        Message(551, 92).set<u64>(8, user),
        Message(551, 92).set<u64>(8, stranger),  // known to the server from the third try at most
        Message(Sell, 16).set<u16>(8, 1).set<u16>(10, 1),
    };
    for (const Message& one : tries) {
        // A bare connection without the game's logic, new for each try so that none profits from
        // the one before.
        CNetClient other;
        other.SetHost("127.0.0.1", game.server->port());
        ASSERT_TRUE(other.Connect(1));
        other.SendMsg(one.bytes().data(), one.bytes().size());
        game.run(0.5f);
        // Both checks are needed: no further player may have come in, and the one who plays must
        // still be on the same connection.
        EXPECT_EQ(game.server->players(), std::vector{game.server->player()}) << one.id();
        EXPECT_EQ(game.server->player(), playing) << one.id();
    }
    EXPECT_TRUE(std::ranges::none_of(game.requests(), [](const Message& one) { return one.id() == Sell; }));
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
}

TEST(Session, WhatTheServerCannotAnswerCostsTheSenderAloneHisLine) {
    Game game;
    game.enterCity();
    const sample::Client* playing = game.server->player();
    std::vector<u16> faults;
    sample::Fault::found = [&](u16 request, const char*) { faults.push_back(request); };
    // Writes 8 bytes at offset 8 into a copy, which takes a message of 16 bytes. The one sent
    // below has 12, so the handler fails.
    game.server->answer(562, [](Client&, const Message& request) { Message(request).set<i64>(8, 1); });
    CNetClient other;
    other.SetHost("127.0.0.1", game.server->port());
    ASSERT_TRUE(other.Connect(1));
    const Message tooShort(562, 12);
    other.SendMsg(tooShort.bytes().data(), tooShort.bytes().size());
    game.run(0.5f);
    EXPECT_EQ(faults, std::vector<u16>{562});
    // The same object as before, so the fault on the other line hasn't made the player reconnect.
    EXPECT_EQ(game.server->player(), playing);
}

// The server was started anew, or the player has logged in from elsewhere. If the old session went on, the game would
// send it all unconfirmed requests once more.
TEST(Session, AServerThatDoesNotKnowTheSessionRefusesIt) {
    constexpr u16 Sell = 2505;
    Game game;
    std::set<std::string> keys;
    const std::function<void(sample::Session&)> changes[] = {
        [](sample::Session& session) { session = {}; }, [](sample::Session& session) { session.key = "another-one"; },
        [&](sample::Session&) { game.server->sequences.clear(); },  // it still has the session, but has lost count
    };
    for (const auto& change : changes) {
        SCOPED_TRACE(&change - changes);
        game.enterCity();
        // A reference into the server's table, taken anew after each login, so that the change
        // below reaches the session that the game wants to take up.
        sample::Session& session = sample::sessions()[game.server->player()->user];
        EXPECT_TRUE(keys.insert(session.key).second) << "each login has its own";
        RequestSellItem(1, 1);
        game.run(0.2f);
        game.server->isSilent = true;
        // The session may only change once the game is trying to reconnect, and the server may
        // only speak again after the change. Otherwise the game would take up the old session
        // unhindered.
        ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
        // Forgets the first sale, which arrived properly. Any sale read later would be one sent
        // again.
        game.requests();
        change(session);
        game.server->isSilent = false;
        ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
        EXPECT_TRUE(sequences(game.requests(), Sell).empty());
        game.run(1);
        game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
        // The next round logs in again, which would be no real login if the game were still in the
        // city.
        ASSERT_NE(Game::state(), State_HomeCity);
    }
}

// In a tunnel nobody answers. The game goes on meanwhile, and takes the line up again behind it.
TEST(Session, ATunnelHoldsNoFrameUp) {
    Game game;
    game.enterCity();
    const SilentServer tunnel;
    // Points the game at a server that never answers and keeps the real port for the way out of
    // the tunnel.
    const int port = std::exchange(g_gameServer.port, tunnel.port());
    RespConnectClose(nullptr);
    // Tries take real time, so the game's clock mustn't run ahead of it.
    const auto runUntil = [&](const std::function<bool()>& condition) {
        return game.runUntil([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(33));
            return condition();
        });
    };
    // The client may be missing between two tries, so the pointer is checked first.
    const auto isTrying = [] { return g_pNetClient && g_pNetClient->IsConnecting(); };
    // The condition is asked between frames. If the try held the frame up, it would be over by
    // then and never be seen here.
    ASSERT_TRUE(runUntil(isTrying)) << "no frame ends before the try does";
    ASSERT_TRUE(runUntil(std::not_fn(isTrying)));
    // One failed try must not end the session: the game is still reconnecting and needs no new
    // login.
    EXPECT_EQ(g_GameSrvConnetState, GameSrv_Reconnecting);
    g_gameServer.port = port;
    EXPECT_TRUE(runUntil([] { return g_GameSrvConnetState == GameSrv_Connected; }));
}

TEST(Session, ALoginServerThatIsSilentIsGivenUp) {
    constexpr int OutOfReach = 531;
    Game game;
    const SilentServer silent;
    // Set before the game has run its first frame, so it reads this list and no other.
    game.server->pages["/server_config"] =
        "<C><LoginServer><S><H>127.0.0.1</H><P>" + std::to_string(silent.port()) + "</P></S></LoginServer></C>";
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    EXPECT_EQ(game.text("LoginFrame", "LoadCanvs.TipLabel"), GetTextInfo(OutOfReach));
}

TEST(Session, AClosedConnectionIsNotTakenUp) {
    Game game;
    game.enterCity();
    game.server->disconnect();
    game.requests();
    // Time enough for a new connection. Not a single request may follow, neither a login nor an
    // attempt to take the session up.
    game.run(20);
    EXPECT_EQ(game.sent(), std::vector<u16>{});
}

TEST(Session, TheAlertsButtonLeadsBackIntoTheCity) {
    Game game;
    game.enterCity();
    // Waits for the alert, taps its button and checks that the city was left. Without that check
    // the login after it could succeed by doing nothing.
    const auto leadsBack = [&](E_AlertType alert) {
        ASSERT_TRUE(game.runUntil([=] { return AlertFrame::m_pThis->IsShown(alert); }));
        game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
        ASSERT_NE(Game::state(), State_HomeCity);
        game.enterCity();
    };
    game.server->disconnect();
    leadsBack(Alert_Disconnected);
    // Nobody touches the screen, not even to answer a question. The login closes that question.
    AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    // Half an hour in steps of one minute. A single leap of 180 seconds or more would count as an
    // absence and lead to a login without this alert.
    for (int minutes = 0; minutes < 30; ++minutes) game.step(60);
    leadsBack(Alert_Idle);
    // The account service was out of reach when the player wanted to change his account.
    AlertFrame::m_pThis->Show(Alert_NoServerConfig, true);
    leadsBack(Alert_NoServerConfig);
}

TEST(Session, AGameThatWasAwayForLongLogsInAgain) {
    Game game;
    game.enterCity();
    // One second below the limit: 179 seconds away change nothing, 180 lead to the login.
    game.step(179);
    EXPECT_EQ(Game::state(), State_HomeCity);

    constexpr int ForEquipment = 6;
    constexpr u16 Reward = 6332;
    game.run(1);
    game.sent();
    // The reward is reported before the long leap, so the game has to send it although the same
    // absence throws it out of the city.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(ForEquipment);
    game.step(180);
    EXPECT_EQ(Game::state(), State_Login);
    EXPECT_EQ(std::ranges::count(game.sent(), Reward), 1) << "he has watched a video meanwhile";
    game.enterCity();
}

TEST(Session, AClockThatTheNetworkSetsIsNoAbsence) {
    Game game;
    game.enterCity();
    // The clock leaps 600 seconds ahead, well over the 180 that count as an absence, but the
    // device's uptime shows that no such time has passed.
    engine::Director::instance()->setClock([] {
        engine::TimeStamp time = Uptime();
        time.seconds += 600;
        return time;
    });
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

TEST(Session, WhoPlaysElsewhereReadsItInHisLanguage) {
    constexpr u8 Arabic = 15;
    Game game;
    game.enterCity();
    GameLogic::m_pThis->LangChange(Arabic);
    // The notice is compared with a text in the new language, so the game has to be back in the
    // city before the other device logs in.
    game.enterCity();
    const std::string user = game.server->player()->user;
    // Writes a known ticket into the player's session, so that the login below is accepted as his
    // and drives the first connection out.
    const std::string& ticket = sample::sessions()[user].ticket = "of-the-other-device";
    const Message login = Message(503, 1024).set<u64>(8, std::stoull(user)).text(16, 25, ticket);
    CNetClient other;
    other.SetHost("127.0.0.1", game.server->port());
    ASSERT_TRUE(other.Connect(1));
    other.SendMsg(login.bytes().data(), login.bytes().size());
    other.Process();
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    game.run(1);
    EXPECT_TRUE(MsgInfoFrame::m_pThis->IsBulletinShown());
    EXPECT_TRUE(game.control("MsgInfoFrame", "BulletinCanvas")->IsVisibleEx());
    EXPECT_EQ(game.text("MsgInfoFrame", "BulletinCanvas.InfoListBox[0].LabelBulletin"),
              GetTextInfo(sample::Notice_OpenedElsewhere));
    // Only the beginning is compared, so the alert may say more after the reason.
    EXPECT_TRUE(
        game.text("AlertFrame", "CanvasMain.TipLabel").starts_with(GetTextInfo(sample::Notice_OpenedElsewhere)));

    constexpr int ConnectionLost = 551;
    // This time the server closes without a notice. The alert must not repeat the reason of the
    // last time.
    game.server->answer(503, [](Client& client, const Message&) { client.close(); });
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_Disconnected); }));
    EXPECT_EQ(game.text("AlertFrame", "CanvasMain.TipLabel"), GetTextInfo(ConnectionLost)) << "this has another reason";
}

TEST(Session, AnEarlierTryThatArrivesLateRefusesNoLogin) {
    constexpr u16 Login = 562;
    Game game;
    game.server->answer(Login, [](Client& client, const Message& request) {
        // The answer takes the connection as its argument, so one request can be answered on two
        // lines, the second time on the given-up one.
        const auto answer = [&](Client& asking) { sample::answers().at(request.id())(asking, request); };
        answer(client);
        client.server.with("", answer);  // from a connection that the game has given up
    });
    // Reaching the city is the whole check: a late refusal would end the login before that.
    game.enterCity();
}

TEST(Session, ALoginWithoutAnAnswerSaysSoAndGoesOn) {
    constexpr u16 Login = 562;
    Game game;
    game.server->answer(Login, nullptr);
    const auto isTold = [&] {
        // The control may not exist yet, so a missing one counts as not told.
        const D_Control* toast = game.control("MsgInfoFrame", "MsgInfoCanvas2");
        return toast && toast->IsVisibleEx();
    };
    for (int times = 0; times < 2; ++times) {
        ASSERT_TRUE(game.runUntil(isTold));
        EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(531));
        // Waits until the toast has gone. Otherwise the second round would find the first one
        // still showing and not notice that no new one came.
        ASSERT_TRUE(game.runUntil([&] { return !isTold(); }));
    }
    game.server->answer(Login, sample::answers().at(Login));
    game.enterCity();
}

TEST(Session, ALoginGoesOnAfterAShortPause) {
    Game game;
    ASSERT_TRUE(game.enter(State_Loading));
    // A leap of 6 seconds in the middle of loading is neither an absence nor a failure.
    game.step(6);
    EXPECT_EQ(Game::state(), State_Loading);
    game.enterCity();
}

TEST(Session, TheStoredServerListHelpsOut) {
    Game game;
    game.enterCity();
    // The first login has read the list while the page still had it. Emptied before that, it would
    // leave the game with nothing stored to fall back on.
    game.server->pages["/server_config"] = "";
    game.server->disconnect();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
    EXPECT_TRUE(game.server->player());
}

// The account's key has become invalid. The guest gets a new key without being asked.
TEST(Session, ARefusedAccountIsAskedForAnew) {
    Game game;
    int refusals = 0;
    game.server->answer(562, [&](Client& client, const Message& request) {
        // The counter is 0 at the first login, which is refused, and 1 at the second, which gets
        // the usual answer. It ends at 2 because it counts the accepted one too.
        if (refusals++) return sample::answers().at(562)(client, request);
        // The 1 at byte 4 is the reason that makes the game ask for a new account. Another reason
        // is treated differently, as a test further down shows with 2.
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
    // The first login and three repetitions make four. The seconds after it would show a fifth.
    ASSERT_TRUE(game.runUntil([&] { return logins == 4; }));
    game.run(5);
    EXPECT_EQ(logins, 4);
}

// The game asks for a new account only if the login server refuses the account itself.
TEST(Session, ALoginServerThatRefusesForAnotherReasonIsTriedThreeTimesMore) {
    Game game;
    int logins = 0;
    game.server->answer(562, [&](Client& client, const Message&) {
        ++logins;
        // Differs from the refused account only in this number, yet the game repeats the login
        // four times in all and then shows the alert.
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
    // Counts both halves of a login: 562 goes first and 503 after it. Each must happen once per
    // attempt of the player.
    game.server->answer(562, [&](Client& client, const Message& request) {
        ++starts;
        sample::answers().at(562)(client, request);
    });
    game.server->answer(503, [&](Client& client, const Message& request) {
        if (logins++) return sample::answers().at(503)(client, request);
        // A refusal with a reason, unlike a line that just closes, so the game must not repeat the
        // login by itself.
        client.send(Message(505, 28).set<u8>(4, 7));
        client.close();
    });
    ASSERT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_LoginRefused); }));
    // If the game tried again behind the alert, the login would be counted here and the totals
    // would exceed 2.
    game.run(6);  // the player reads the alert first
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.enterCity();
    EXPECT_EQ(starts, 2);
    EXPECT_EQ(logins, 2);
}
