// Neighbours rob a player who stays away.
#include <unistd.h>

#include <csignal>
#include <thread>

#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "battle/BattleMode.h"
#include "sample/server/Neighbours.h"
#include "tests/support/Game.h"
#include "tests/support/Line.h"

namespace {

constexpr i64 Hour = 3600;
constexpr const char* Row = "CanvasMain.EMailCanvss.CanvasMain.BattleListBox[0].CanvasCell1.";

struct RaidsAtHome : testing::Test {
    void SetUp() override {
        game.enterCity();
        grow(3);
    }
    void grow(int centre) {
        for (Json::Value& building : own["buildings"])
            if (building["base"] == 1) building["level"] = centre;
    }
    void stayAway(i64 hours) {
        own["letters"] = Json::Value(Json::arrayValue);  // letters would be shown before the raid's report
        game.server->disconnect();
        own["home"] = Json::Int64(game.server->now() - hours * Hour);
        ASSERT_NO_FATAL_FAILURE(logInAgain(game));
    }
    void readMail() {
        ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "BattleNoticeFrame") > 0; }));
        BattleNoticeFrame::m_pThis->Close(false);
        game.tap("MainUIStyle1", "#EmailCanvas", 0.6f);
    }
    size_t raids() { return own["mails"].size(); }
    Game game;
    Json::Value& own = game.player();
};

}  // namespace

TEST_F(RaidsAtHome, CostWhatTheReportSaysAndAreAvenged) {
    const int money = own["money"].asInt(), crystal = own["crystal"].asInt();
    ASSERT_NO_FATAL_FAILURE(stayAway(24));
    ASSERT_EQ(raids(), 1u);
    const Json::Value mail = own["mails"][0];
    EXPECT_GT(mail["money"].asInt() + mail["crystal"].asInt(), 0);
    EXPECT_LE(mail["money"].asInt(), money / 4);
    EXPECT_EQ(own["money"].asInt(), money - mail["money"].asInt());
    EXPECT_EQ(own["crystal"].asInt(), crystal - mail["crystal"].asInt());
    EXPECT_GT(game.server->now() - mail["time"].asInt64(), Hour) << "it was while he was away";
    ASSERT_TRUE(sample::isNeighbour(*game.server, mail["user"].asString()));

    ASSERT_NO_FATAL_FAILURE(readMail());
    EXPECT_EQ(game.text("EmailFrame", std::string(Row) + "CanvasRes.LabelRes1"), "-" + mail["money"].asString());
    game.tap("EmailFrame", std::string(Row) + "CanvasButtons.ButtonAttack", 0);
    ASSERT_TRUE(game.enter(State_AttackCity));
    const i64 robbed = GetChoosePlayer()->GetUserId();
    EXPECT_EQ(std::to_string(robbed), mail["user"].asString());

    std::string other;
    game.server->account("Mira", &other);
    game.server->with(other, [&](sample::Client& mira) {
        sample::answers().at(1017)(mira, sample::Filled<MSG_REQUEST_BATTLEPLAYER>({.user = robbed}));
        EXPECT_FALSE(mira.player().isMember("fight")) << "somebody is there already";
    });
}

TEST_F(RaidsAtHome, AreWatchedAfterwards) {
    ASSERT_NO_FATAL_FAILURE(stayAway(24));
    ASSERT_NO_FATAL_FAILURE(readMail());
    game.tap("EmailFrame", std::string(Row) + "CanvasButtons.ButtonPlay", 0);
    ASSERT_TRUE(game.enter(State_BattleVideo));
    game.run(1);
    size_t figures = 0;
    for (int id = 0; id < 200; ++id) figures += GameBattlePlayer::Instance()->GetGameObjectINode(id) != nullptr;
    EXPECT_GT(figures, own["buildings"].size()) << "his city, and those who fight over it";
}

// One hero comes for a city that he can't take, and that can't drive him off.
TEST_F(RaidsAtHome, LastNoLongerThanHisOwn) {
    constexpr int Mine = 2, Tower = 8, Strong = 8, LastFrames = 6;
    own["heroes"] = Json::Value(Json::arrayValue);
    for (Json::Value& building : own["buildings"]) {
        if (building["base"] == Tower) building["base"] = Mine;
        building["level"] = Strong;
    }
    for (const std::string& user : sample::neighbours(*game.server)) {
        Json::Value& robber = game.server->player(user);
        robber["troops"] = Json::objectValue;
        robber["heroes"].resize(1);
        robber["heroes"][0]["exp"] = 0;
    }
    ASSERT_NO_FATAL_FAILURE(stayAway(24));
    ASSERT_NO_FATAL_FAILURE(readMail());
    game.tap("EmailFrame", std::string(Row) + "CanvasButtons.ButtonPlay", 0);
    ASSERT_TRUE(game.enter(State_BattleVideo));
    EXPECT_NEAR(GameBattlePlayer::Instance()->GetLastFps(), FightFrames, LastFrames);
}

// hours: how long the player stays away; shield: how many of these hours the city is protected
TEST_F(RaidsAtHome, ComeOnlyToThoseWhoLieOpenLongEnough) {
    constexpr struct {
        int centre, hours, shield;
        bool comes;
    } Cases[] = {{3, 1, 0, false}, {2, 24, 0, false}, {3, 24, 23, false}, {3, 24, 30, false}, {3, 48, 8, true}};
    for (const auto& [centre, hours, shield, comes] : Cases) {
        grow(centre);
        own["mails"].clear();
        own["protected"] = Json::Int64(game.server->now() + (shield - hours) * Hour);
        ASSERT_NO_FATAL_FAILURE(stayAway(hours));
        EXPECT_EQ(raids(), comes) << centre << ", " << hours << ", " << shield;
    }
}

TEST_F(RaidsAtHome, LeaveAlonePlayersInTheirSeasons) {
    Json::Value& fire = game.server->state["holyFire"];
    fire["users"]["1002"]["fires"] = 7;  // the fire of another player, who is online
    ASSERT_NO_FATAL_FAILURE(stayAway(24));
    ASSERT_EQ(raids(), 1u);
    EXPECT_EQ(fire["users"]["1002"]["fires"], 7);
}

TEST_F(RaidsAtHome, NeverComeFromHisOwnAlliance) {
    own["alliance"] = 1;
    const Json::Value& members = game.server->state["alliances"]["1"]["members"];
    for (int day = 0; day < 3; ++day) {
        ASSERT_NO_FATAL_FAILURE(stayAway(24));
        own["protected"] = 0;
    }
    ASSERT_EQ(raids(), 3u);
    for (const Json::Value& mail : own["mails"]) EXPECT_FALSE(members.isMember(mail["user"].asString()));
}

TEST_F(RaidsAtHome, NeverComeFromFriends) {
    const std::string stranger = "9030";
    for (const std::string& user : sample::neighbours(*game.server))
        if (user != stranger) own["friends"][user] = 1;
    ASSERT_NO_FATAL_FAILURE(stayAway(24));
    ASSERT_EQ(raids(), 1u);
    EXPECT_EQ(own["mails"][0]["user"].asString(), stranger);
}

TEST_F(RaidsAtHome, DontHappenWhenTheRefereeDies) {
    const Json::Value money = own["money"];
    own["home"] = Json::Int64(game.server->now() - 24 * Hour);
    setpgid(0, 0);
    signal(SIGTERM, SIG_IGN);  // of the test's processes only the referee reacts to the signal
    {
        const std::jthread killer([](const std::stop_token& isOver) {
            for (; !isOver.stop_requested(); usleep(1000)) kill(0, SIGTERM);
        });
        game.server->with(game.server->player()->user, sample::greetings().at("_raids"));
    }
    EXPECT_EQ(raids(), 0u);
    EXPECT_EQ(own["money"], money);
}
