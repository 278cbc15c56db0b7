// The Season of Cities, from the teams to a building that falls.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/SeasonCities/NGBCityDefenseFrame.h"
#include "Classes/UI/SeasonCities/NGBCityMapFrame.h"
#include "Classes/UI/SeasonCities/NGBMainFrame.h"
#include "Classes/UI/SeasonCities/NGBRankMainFrame.h"
#include "Classes/UI/SeasonCities/NGBReportFrame.h"
#include "Folders.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Files.h"
#include "sample/server/Alliance.h"
#include "sample/server/SlowLine.h"
#include "tests/support/ContentOf.h"
#include "tests/support/Game.h"
#include "tests/support/Heroes.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollView.h"

namespace {

// Plays the season against a server whose clock the tests set. SetUp() brings the player into
// alliance 2; then tests set teams, move the clock with wait() and act through the screens or by
// requests. What came of it is read from the client through season() and from the server through
// side().
struct SeasonCities : testing::Test {
    // Moments within a season, in seconds from its start. An Hour later the next season begins, so
    // Hour + LineUp lies in its first phase.
    static constexpr i64 Hour = 3600, LineUp = 5, Arrangement = 80, Fight = 160, Decided = 760;
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        // The server reads later at each call, so a new value moves its clock at once. The base is
        // a whole number of hours, which lets later count from the start of a season.
        game.server->now = [this] { return Hour * 480'012 + later; };
        // Gives the bases 17, 47, 67 and 77. setTeams() divides them by 10 and gets four different
        // kinds, so none of these is passed over for another.
        for (int mark : {1, 4, 6, 7}) addHero(game.player(), 10 * mark + 7, 2'000'000);
        game.enterCity();
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return season()->GetNGBInfo().alliance > 0; })) << "joining is enough";
    }
    // Moves the clock, then runs the game until the client has heard of the phase. The moment and
    // the phase have to match, or the wait fails.
    void wait(i64 seconds, E_NGBPhase phase) {
        later = seconds;
        ASSERT_TRUE(game.runUntil([=] { return season()->GetNGBInfo().phase == phase; })) << "he is told of each phase";
    }
    // Puts the player's heroes into the teams by turns, one of each kind.
    void setTeams() {
        Best3Teams teams{};
        std::set<int> marks;
        size_t next = 0;
        for (const Json::Value& hero : game.player()["heroes"]) {
            // A second hero of a kind that is already placed is left out.
            if (!marks.insert(hero["base"].asInt() / 10).second) continue;
            // With three teams, four heroes go to teams 0, 1, 2 and 0 again.
            Best3Lineup& team = teams[next++ % teams.size()];
            team.heroes[team.count].id = u8(hero["id"].asUInt());
            // Cells are given out from 4 on: a team's first hero stands in 4, its second in 5.
            team.heroes[team.count].cell = u8(team.count + 4);
            ++team.count;
        }
        ASSERT_TRUE(season()->SetNGBLineup(teams, true));
    }
    // Goes to a city of the opponent. The battlefield is opened first and stays beneath the map.
    void openCity(int city) {
        NGBBattlefieldFrame::m_pThis->Show();
        game.run(0.3f);
        season()->EnterNGBCity(NGB_Other, city);
        ASSERT_TRUE(game.runUntil([] { return NGBCityMapFrame::m_pThis->IsShow(); }));
        game.run(0.3f);
    }
    // Gives a reference into the server's state, so tests can also write damage, deeds or
    // engagements through it. It needs a day on which the alliance has been paired, and throws
    // otherwise.
    Json::Value& side(E_NGBSide which) {  // the record that the server keeps of a side
        // Looks for the fight in which alliance 2 takes part. Of its two sides, the own one is the
        // one with id 2, and the other is the one whose id differs.
        for (Json::Value& fight : game.server->state["seasonCities"]["days"][0])
            if (Json::Value& sides = fight["sides"]; sides.isMember("2"))
                for (const std::string& id : sides.getMemberNames())
                    if ((id == "2") == (which == NGB_Own)) return sides[id];
        throw std::runtime_error("nobody faces his alliance");
    }
    // Sends the three teams in their usual order. The building isn't named here: tests first wait
    // until GetNGBBuilding() holds the one they want.
    void attack() {
        constexpr int Order[] = {0, 1, 2};
        season()->AttackNGBPlayer(Order);
    }
    static Player_NGB* season() { return my<Player_NGB>(); }
    // Starts in the phase for setting teams. It stands before game and so is destroyed after it,
    // because the server's clock reads it.
    i64 later = LineUp;
    Game game;
};

}  // namespace

TEST_F(SeasonCities, WhoeverLacksTeamsSetsThemAndGoesOn) {
    wait(Fight, NGB_Fight);
    // No teams were set, so the entrance leads to the screen for them first, and closing that one
    // has to lead on to the season.
    Entrance::Enter(*Entrance::Get(Function_SeasonCities));
    ASSERT_TRUE(game.runUntil([] { return Best3TeamFrame::m_pThis->IsShow(); }));
    game.run(0.5f);
    game.tap("Best3TeamFrame", "BtnClose");
    EXPECT_TRUE(game.runUntil([] { return NGBMainFrame::m_pThis->IsShow(); }));
}

TEST_F(SeasonCities, AnAttackTakesFromABuildingWhatItsRoundsHaveWon) {
    setTeams();
    wait(Fight, NGB_Fight);
    ASSERT_GT(season()->GetNGBInfo().opponent, 0);
    NGBMainFrame::m_pThis->Show();
    game.run(1);
    game.tap("NGBMainFrame", "#CanvasBottom.BtnBattle");
    game.run(0.5f);
    game.tap("NGBBattlefieldFrame", "#EnemyCity.City2");
    ASSERT_TRUE(game.runUntil([] { return NGBCityMapFrame::m_pThis->IsShow(); }));
    game.run(0.3f);
    // Kept to see below that the battle costs exactly one attack.
    const int attacks = season()->GetNGBInfo().attacks;
    game.tap("NGBCityMapFrame", "#MapFort.5_Fort.BuildTouch");
    ASSERT_TRUE(game.runUntil([] { return Best3TeamFrame::m_pThis->IsShow(); })) << "who stands there";
    EXPECT_EQ(season()->GetNGBBuilding().building, 5);
    // The answer is about the city as a whole and may arrive while the player decides; the
    // building he has chosen must still be 5 when he attacks.
    RequestNGBEnterCity(season()->GetNGBInfo().opponent, 2);  // the map asks again and again
    attack();
    ASSERT_TRUE(game.enter(State_NgbBuildingBattle));
    EXPECT_EQ(SceneBattleProcessor::Instance()->record.identity.map, 48);
    game.run(7);
    game.tap("Best3BattleFrame", "#BottomCenter.BtnEndAll");
    ASSERT_TRUE(game.runUntil([&] { return std::ranges::count(game.screens(), "NGBBattleReportFrame") > 0; }));
    // A copy of his first deed, as the server wrote it down; the report and the damage are
    // compared with it.
    const Json::Value deed = side(NGB_Own)["deeds"][game.server->player()->user][0];
    EXPECT_EQ(deed["building"].asInt(), 5);
    // Built from the same text and the server's numbers, so the check holds whatever the wording
    // is.
    EXPECT_EQ(game.text("NGBBattleReportFrame", "#labelTip"),
              FormatText(GetTextInfo(190132), {deed["won"].asInt(), deed["damage"].asInt()}));
    // At least his own damage, since the building's total may include what others of his alliance
    // did.
    EXPECT_GE(side(NGB_Other)["damage"]["5"].asInt(), deed["damage"].asInt());
    EXPECT_EQ(season()->GetNGBInfo().attacks, attacks - 1);
    game.tap("NGBBattleReportFrame", "#BtnCloss");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(NGBCityMapFrame::m_pThis->IsShow()) << "where he came from";
    // With the map and the battlefield closed, the main screen beneath must be fully visible
    // again.
    NGBCityMapFrame::m_pThis->Close(false);
    NGBBattlefieldFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_EQ(game.control("NGBMainFrame", "#CanvasMatch.CanvasLeft.LabelName")->getOpacity(), 255);
}

TEST_F(SeasonCities, WhatIsRefusedCostsNoAttack) {
    setTeams();
    wait(Fight, NGB_Fight);
    const int attacks = season()->GetNGBInfo().attacks;
    openCity(2);
    // Picks the building by a request, without the screen that a touch on the map would open.
    RequestNGBLinrUp(5, 0);
    ASSERT_TRUE(game.runUntil([] { return season()->GetNGBBuilding().building == 5; }));
    Json::Value& engaged = side(NGB_Other)["engaged"]["5"];
    engaged["user"] = "9001";
    for (bool hasFallen : {false, true}) {
        // First somebody else is fighting there for another 1000 seconds. Then that has run out,
        // but a damage of 4 means that the building has fallen. Both happen after the player has
        // chosen it, so the refusal has to come from the server.
        engaged["until"] = hasFallen ? 0 : Json::Int64(game.server->now() + 1000);
        if (hasFallen) side(NGB_Other)["damage"]["5"] = 4;
        attack();
        // Sent right after the first, before any answer: two refusals mustn't cost anything
        // either.
        attack();
        game.run(0.5f);
        EXPECT_EQ(Game::state(), State_HomeCity)
            << (hasFallen ? "it has fallen meanwhile" : "another one fights there");
        EXPECT_EQ(season()->GetNGBInfo().attacks, attacks);
        // Had the attack mode stayed on, the refused attack would still count as running.
        EXPECT_FALSE(my<Player_Attack>()->GetAttackMode()) << "he can try another one";
    }
}

TEST_F(SeasonCities, AttacksAreBoughtForWhatTheTableSaysUntilItSaysNoMore) {
    wait(Fight, NGB_Fight);
    game.player()["credit"] = 1000;
    const T_NGB& rules = StaticDB::GetNGBInfo();
    const int attacks = season()->GetNGBInfo().attacks;
    // Asks once more than the table allows: with 3 purchases there are 4 requests, and the last
    // one must neither add an attack nor take credit.
    for (int i = 0; i <= rules.NumPurchases; ++i) RequestNGBBuyCount(1);
    game.run(0.5f);
    EXPECT_EQ(season()->GetNGBInfo().attacks, attacks + rules.NumPurchases);
    EXPECT_EQ(game.player()["credit"].asInt(), 1000 - rules.NumPurchases * rules.PurchasesCost);
}

// While a gate stands, the defenders behind it are stronger by the share that the map shows.
TEST_F(SeasonCities, GatesHelpTheirDefenders) {
    setTeams();
    wait(Fight, NGB_Fight);
    // One gate has fallen, and the share below is what the rest still give. It's written before
    // the map opens, so that the map is told of it.
    side(NGB_Other)["damage"]["1"] = 4;
    openCity(1);
    EXPECT_EQ(game.text("NGBCityMapFrame", "#CanvasTip.CanvasBuff.Tip1.Label2"), "20%");
    RequestNGBLinrUp(4, 0);
    ASSERT_TRUE(game.runUntil([] { return season()->GetNGBBuilding().building == 4; }));
    attack();
    ASSERT_TRUE(game.enter(State_NgbBuildingBattle));
    EXPECT_TRUE(game.runUntil([] {
        const auto& heroes = SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Defender);
        // The battle counts in ten-thousandths: 10000 plus the 20% on the map make 12000, give or
        // take rounding.
        return !heroes.empty() && std::abs(heroes.front()->spell.GetEnhanceAttack() - 12000) < 10;
    }));
}

// Layouts may also put the city into a view that zooms, and leave its ground to the game.
TEST_F(SeasonCities, TheMapOfACityMayZoom) {
    constexpr const char *Name = "ui/ui_1024_768/NGBCityMapFrame.xml", *End = "</ScrollViewEx>";
    std::string layout = contentOf(std::string(SOURCE_DIR "/sample/content/") + Name);
    const size_t begin = layout.find("<ScrollViewEx"), end = layout.find(End);
    ASSERT_NE(end, layout.npos);
    // Replaces the whole element, from its opening tag to the end of its closing one; hence the
    // length of End is added.
    layout.replace(begin, end + strlen(End) - begin,
                   R"(<ScrollView Name="#MapView" R_W="1" R_H="1" VC_W="1920" VC_H="800">)"
                   R"(<Canvas Name="MapCanvas" W="1920" H="800"><Image Name="map1" W="480" H="400"/></Canvas>)"
                   R"(<Canvas Name="MapFort" W="1920" H="800"/></ScrollView>)");
    const TestFolder folder;
    folder.write(Name, layout);
    // The changed layout is found under the same name in a folder of its own. The path has to stay
    // until the map was shown, and to go afterwards, so that other tests get the usual layout.
    engine::Files::instance()->addSearchPath(folder.path());
    setTeams();
    wait(Fight, NGB_Fight);
    openCity(2);
    engine::Files::instance()->removeSearchPath(folder.path());
    // The view must be of the kind that the changed layout asks for; otherwise the test would look
    // at the usual map.
    auto* map = dynamic_cast<D_ScrollView*>(game.control("NGBCityMapFrame", "#MapView"));
    ASSERT_TRUE(map);
    // The layout has one piece of ground, 480 by 400, for 1920 by 800. The game adds the others:
    // four columns and two rows, up to this one.
    const D_Control* last = map->GetControl("MapCanvas.2X4");
    ASSERT_TRUE(last);
    // The fourth column begins at 3 * 480 = 1440. The second row lies at 0, as heights count from
    // the bottom.
    EXPECT_EQ(last->getPosition(), engine::Point(3 * last->_width(), 0));
    game.tap(map->GetControl("MapFort.5_Fort.BuildTouch"));
    EXPECT_TRUE(game.runUntil([] { return Best3TeamFrame::m_pThis->IsShow(); })) << "who stands there";
}

// The player turns to another division before the first division's answer has come.
TEST_F(SeasonCities, ALateRankingDoesNotMixIntoAnotherOne) {
    NGBRankMainFrame::m_pThis->Show(true);
    game.run(0.5f);
    const char* Tab = "#AllianceRank.TablRank.Tab%d";
    // Tabs count from 0 and divisions from 1, so tab 0 is division 1.
    const auto isOwn = [](int tab) { return tab + 1 == season()->GetNGBInfo().division; };
    // The player's own division has a list of its own; the others share one, where a late answer
    // could end up among the wrong names.
    const auto listOf = [&](int tab) {
        return FormatText("#AllianceRank.%s.ListRank", {isOwn(tab) ? "CanvasOwn" : "CanvasOther"});
    };
    const auto nameIn = [&](int tab) {
        return game.text("NGBRankMainFrame", listOf(tab) + "[0].CanvasCell1.LabelName");
    };
    const auto first = [&](int tab) {
        game.tap("NGBRankMainFrame", FormatText(Tab, {tab}));
        game.run(0.5f);
        EXPECT_EQ(game.control("NGBRankMainFrame", "#AllianceRank.CanvasOwn.CanvasSelf")->IsVisibleEx(), isOwn(tab))
            << "his own one stands in its division";
        return nameIn(tab);
    };
    // Both are fetched while answers come at once, and they have to differ, or a mixture couldn't
    // be noticed.
    const std::string best[] = {first(0), first(1)};
    ASSERT_NE(best[0], best[1]);
    // From here on each answer takes a second. Tab 0 is touched at 0 and answered at about 1; tab
    // 1 is touched at 0.5 and answered at about 1.5.
    sample::SlowLine::seconds = 1;
    game.tap("NGBRankMainFrame", FormatText(Tab, {0}));
    game.run(0.5f);
    game.tap("NGBRankMainFrame", FormatText(Tab, {1}));
    game.run(0.8f);
    // At about 1.3 the first answer has come and the second hasn't. The list must be empty:
    // neither the late names nor older ones belong here.
    const D_ListBox* list = static_cast<D_ListBox*>(game.control("NGBRankMainFrame", listOf(1)));
    EXPECT_EQ(list->Count(), 0) << "these are the others";
    // By now the answer for tab 1 is there too, and its list has to begin as it did before.
    game.run(1);
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(nameIn(1), best[1]);
}

TEST_F(SeasonCities, EachRankingStaysAsItWasWhileTheOtherOneIsOpen) {
    const auto best = [&] {
        const char* list = season()->GetNGBInfo().division == 1 ? "CanvasOwn" : "CanvasOther";
        return game.text("NGBRankMainFrame", FormatText("#AllianceRank.%s.ListRank[0].CanvasCell1.LabelName", {list}));
    };
    NGBRankMainFrame::m_pThis->Show(true);
    game.run(0.5f);
    const std::string first = best();
    game.tap("NGBRankMainFrame", "#CanvasTabs.TabPerson");
    game.run(0.5f);
    // The answer will take a second, and no time passes between the tap and the check, so the name
    // has to come from what the screen kept.
    sample::SlowLine::seconds = 1;
    game.tap("NGBRankMainFrame", "#CanvasTabs.TabAlliance");
    EXPECT_EQ(best(), first);
    sample::SlowLine::seconds = 0;
}

TEST_F(SeasonCities, LeadersSayWhoStandsWhere) {
    Json::Value& alliance = *sample::findAlliance(*game.server, 2);
    // Done before the phase for arrangements begins, because the screen lets leaders place the
    // members.
    sample::lead(*game.server, alliance, game.server->player()->user);
    wait(Arrangement, NGB_Arrangement);
    NGBCityDefenseFrame* screen = NGBCityDefenseFrame::m_pThis;
    screen->Show(true);
    game.run(0.5f);
    // Removes whoever stands somewhere already, so that the posts at the end are those made here.
    game.tap("NGBCityDefenseFrame", "#CanvasBottom.BtnClear");
    const char *Member = "#CanvasBottom.ListPlayer[0].CanvasCell2", *Gate = "#City1.CityDefense[0].CanvasCell1";
    // The player leaves the place, and takes it again.
    for (const char* touched : {Member, Gate, Member, Member, Gate}) {
        game.tap("NGBCityDefenseFrame", touched);
        game.run(0.2f);
    }
    game.tap("NGBCityDefenseFrame", "#TopLeft.BtnClose");
    // Closing with changes brings up a question, and its OK sends them. The server's record below
    // shows whether they arrived.
    game.tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    game.run(0.5f);
    EXPECT_FALSE(screen->IsShow());
    // A single post, at building 1: taking the place twice must not leave him in two.
    EXPECT_EQ(side(NGB_Own)["posts"].getMemberNames(), std::vector<std::string>{"1"});
}

TEST_F(SeasonCities, WhoeverLeavesHisAllianceKeepsTheRewardForHisOwnDeeds) {
    const std::string user = game.server->player()->user;
    Json::Value deed;
    deed["damage"] = 1'000'000;
    // Written straight into the server's record, as if he had fought, and before he is removed
    // from the alliance.
    side(NGB_Own)["deeds"][user].append(deed);
    sample::dismiss(*game.server, sample::alliances(*game.server)["2"], user, sample::Log_Removed, "Somebody");
    // The rewards are sent when the next season begins, at which time he no longer belongs to the
    // alliance.
    later = Hour + LineUp;
    ASSERT_TRUE(game.runUntil([this] {
        return std::ranges::any_of(game.player()["letters"], [](const Json::Value& letter) {
            // The letter must name his rank and carry goods; the text alone would be no reward.
            return letter["body"] == "You came in as number 1." && !letter["goods"].asString().empty();
        });
    }));
}

TEST_F(SeasonCities, TheOthersFightWhetherSomebodyLooksOrNot) {
    // The clock leaps over the whole fight, with nobody asking for it in between, and the scores
    // must still be there.
    wait(Decided, NGB_Decided);
    // A copy, because the client's information changes as the season goes on.
    const MSG_RESP_NGB_SEASON_INFO info = season()->GetNGBInfo();
    EXPECT_GT(info.score[NGB_Own] + info.score[NGB_Other], 0);
    // More points win, and so does the cup, which can settle a fight whose points are equal.
    EXPECT_EQ(info.HasWon(1), info.score[NGB_Own] > info.score[NGB_Other] || info.cups[NGB_Own] == 1);
    NGBReportFrame::m_pThis->Show(1);
    game.run(0.5f);
    EXPECT_NE(game.text("NGBReportFrame", "#CanvasItem0.LabelName"), "");
    game.tap("NGBReportFrame", "#CanvasItem0.BtnInfo.ImageUp");
    game.run(0.5f);
    EXPECT_NE(game.text("NGBReportFrame", "#CanvasItem1.CanvasReport.Report0.Label"), "");
    // Once the next season has begun, the information must name the champion of the one before.
    later = Hour + LineUp;
    ASSERT_TRUE(game.runUntil([] { return season()->GetNGBInfo().season == 2; }));
    EXPECT_NE(season()->GetNGBInfo().championName(), "");
}
