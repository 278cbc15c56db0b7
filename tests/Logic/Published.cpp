// The documents that the operators publish: they decide who may log in, and fill the activities and the shop.
#include <fstream>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/System/AnnounceFrame.h"
#include "engine/Director.h"
#include "engine/Http.h"
#include "sample/server/Published.h"
#include "tests/support/Game.h"

TEST(Published, DuringMaintenanceOnlyListedUsersGetIn) {
    Game game;
    std::string user;
    game.server->account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &user);
    const auto maintainFor = [&](const std::string& listed) {
        game.server->pages["/server_config"] = "<C><Update><isMaintain>1</isMaintain><KVOIDWhiteList>salt," +
                                               CMD5::MDString("salt" + listed) +
                                               "</KVOIDWhiteList></Update><LoginServer><S><H>127.0.0.1</H><P>" +
                                               std::to_string(game.server->port()) + "</P></S></LoginServer></C>";
    };
    maintainFor(user + "1");
    ASSERT_TRUE(game.enter(State_Login));
    ASSERT_TRUE(game.runUntil([&] { return game.text("LoginFrame", "LoadCanvs.TipLabel") == GetTextInfo(512); }));
    EXPECT_EQ(game.sent(), std::vector<u16>{});

    maintainFor(user);
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
}

TEST(Published, AMistakeOfTheOperatorsOpensNoClosedGame) {
    Game game;
    const std::string closed = "<Config><Update><isMaintain>1</isMaintain><Message>Soon</Message></Update></Config>";
    const std::string mistaken = "<Config><Update><isMaintain>1</isMaintain><Message>Soon</Update></Config>";
    const std::string open = "<Config><Update><url>http://x.y</url></Update></Config>";
    const std::string cases[][2] = {{mistaken, "1"}, {open, ""}, {mistaken, ""}, {closed, "1"}, {mistaken, "1"}};
    for (const auto& [written, isClosed] : cases) {
        std::ofstream(game.folder() + "/server/published.xml") << written;
        tinyxml2::XMLDocument configuration;
        sample::configure(*game.server, configuration);
        EXPECT_EQ(sample::textOf(configuration, "Update", "isMaintain"), isClosed) << written;
    }
}

TEST(Published, WhatTheGameWouldPassOverIsNamed) {
    Game game;
    std::ofstream(game.folder() + "/server/published.xml")
        << "<Config><Update><isMaintian>1</isMaintian><isMaintain>yes</isMaintain><url>http://x.y</url>"
           "<kqdata_version>6.5</kqdata_version><lan_version>7</lan_version></Update><isUpdate>1</isUpdate></Config>";
    testing::internal::CaptureStderr();
    sample::published(*game.server);
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_EQ(std::ranges::count(told, '\n'), 4) << told;
    for (const char* fault :
         {"<isMaintian> isn't known in <Update>", "is \"yes\"", "is \"6.5\"", "<isUpdate> is no section"})
        EXPECT_NE(told.find(fault), told.npos) << told;
}

static void publish(Game& game, const std::string& update) {
    game.server->pages["/server_config"] = "<C><Update>" + update + "</Update><LoginServer><S><H>127.0.0.1</H><P>" +
                                           std::to_string(game.server->port()) + "</P></S></LoginServer></C>";
}

TEST(Published, AnUpdateIsAskedForByTheDocumentAtHand) {
    Game game;
    publish(game, "<version_prompt>99.0.0</version_prompt>");
    ASSERT_TRUE(game.runUntil([] { return AnnounceFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(game.sent(), std::vector<u16>{});
    publish(game, "<isUpdate>1</isUpdate>");
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
}

TEST(Published, VersionsCountAsTheServersCountThem) {
    Game game;
    game.platform.answers["GetGameVersion"] = std::string("1.15");
    publish(game, "<version_prompt>1.2</version_prompt>");
    ASSERT_TRUE(game.runUntil([] { return AnnounceFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(game.sent(), std::vector<u16>{});
    game.platform.answers["GetGameVersion"] = std::string("1.2");
    publish(game, "<version_prompt>1.15</version_prompt>");
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
}

TEST(Published, ActivitiesAndOffersAreRead) {
    Game game;
    game.server->pages["/events"] =
        "<R><starttime>2020-01-01 00:00:00</starttime><ActivityReport><array><Name>A</Name>"
        "<starttime>2020-01-01 08:00:00</starttime></array><array><Name>B</Name></array></ActivityReport>"
        "<timezone>8</timezone></R>";
    game.server->pages["/events_ex"] =
        "<R><ActivityReport><array><ActivityDetail><array><Type>2</Type><DetailContent>1:100:5,,2:7</DetailContent>"
        "</array></ActivityDetail></array></ActivityReport></R>";
    game.server->pages["/shop"] = R"([
        {"pc_id": "7", "pc_name": "Gems", "pc_point": "60", "pc_free_point": 6, "pc_flag": "1",
         "pcc_price_usd": "0.99", "pcc_price_cfg": "USD:0.99|EUR:0.89|odd"},
        {"pc_id": "8", "pc_name": "No flag", "pc_point": "60", "pc_free_point": 6}])";
    game.enterCity();
    ASSERT_TRUE(game.runUntil([] { return !StaticDB::GetActivityInfosEx().empty() && StaticDB::GetCashShopInfo(8); }));

    constexpr int Midnight = 1'577'836'800;
    EXPECT_EQ(StaticDB::GetActivityInfos().at(0).start, Midnight);
    EXPECT_EQ(StaticDB::GetActivityInfos().at(1).name, "B");
    const auto rewards = StaticDB::GetActivityInfosEx().at(0).details.at(0).rewards;
    ASSERT_EQ(rewards.size(), 1);
    EXPECT_EQ(rewards[0].count, 5);
    EXPECT_EQ(StaticDB::GetCashShopInfo(7)->freePoints, 6);
    EXPECT_EQ(StaticDB::GetCashShopInfo(7)->prices.size(), 2);
    EXPECT_EQ(StaticDB::GetCashShopInfo(8)->points, 0);

    game.server->pages["/shop"] = R"({"error": 1})";
    game.step(61);
    GameLogic::m_pThis->CheckShopInfoInfo();
    game.run(1);
    EXPECT_TRUE(StaticDB::GetCashShopInfo(7)) << "an error closes no shop";

    game.server->pages["/shop"] = R"([{"pc_id": "10", "pc_name": "His own"}])";
    GetMainPlayer()->SetUserId(GetUserId() + 1);
    GameLogic::m_pThis->CheckShopInfoInfo();
    EXPECT_TRUE(game.runUntil([] { return StaticDB::GetCashShopInfo(10); })) << "another player has signed in";

    game.server->pages["/shop"] = R"([{"pc_id": "9", "pc_name": "New"}])";
    engine::Director::instance()->setClock([] { return engine::TimeStamp{1'500'000'000}; });
    GameLogic::m_pThis->CheckShopInfoInfo();
    EXPECT_TRUE(game.runUntil([] { return StaticDB::GetCashShopInfo(9); })) << "the device's clock was set back";
}

// On a weak line the answer may take longer than a change of account.
TEST(Published, AFormerAccountsOffersArentThePresentOnes) {
    Game game;
    game.enterCity();
    ASSERT_TRUE(game.runUntil([] { return !StaticDB::GetCashShopInfos().empty(); }));
    StaticDB::ClearCashShopInfo();
    static bool s_isAnswered = false;
    sample::sitePages()["/former"] = [](sample::Server&, const std::string&) -> std::string {
        s_isAnswered = true;
        return R"([{"pc_id": "11", "pc_name": "The other's"}])";
    };
    const std::string site = "http://127.0.0.1:" + std::to_string(game.server->port());
    const std::string shop = std::exchange(g_strCashShopUrl, site + "/former?");
    game.step(61);
    GameLogic::m_pThis->CheckShopInfoInfo();
    g_strCashShopUrl = site + "/nowhere?";
    GetMainPlayer()->SetUserId(GetUserId() + 1);
    GameLogic::m_pThis->CheckShopInfoInfo();
    EXPECT_TRUE(game.runUntil([] { return s_isAnswered; }));
    ASSERT_TRUE(game.runUntil([] { return !engine::HttpClient::instance()->isBusy(); }));
    EXPECT_TRUE(StaticDB::GetCashShopInfos().empty());
    g_strCashShopUrl = shop;
    sample::sitePages().erase("/former");
}

TEST(Published, NoFileHasANameOfAnyLength) {
    Game game;
    EXPECT_EQ(sample::sitePages().at("/published/")(*game.server, "/published/" + std::string(5000, 'w')), "");
}
