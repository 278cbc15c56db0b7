// The world's tree, from the hub: each watering, purchase and claim counts once.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeMainFrame.h"
#include "sample/server/Alliance.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/UI/TimedEvent.h"
#include "tests/support/Cover.h"
#include "tests/support/Friend.h"

namespace {

constexpr i64 Hour = 3600;  // an event's length, in place of seven days
constexpr const char *Screen = "WorldTreeMainFrame", *Free = "#CanvasButtons1.ButtonSubmit0",
                     *Once = "#CanvasButtons2.ButtonSubmit1", *TenTimes = "#CanvasButtons2.ButtonSubmit10";
constexpr int Can = 5201;

struct WorldTree : TimedEvent {
    WorldTree() : TimedEvent(Hour * 450'000) {}  // the tree's turn begins
    // Opens the event page by its tag 149 and goes on to the tree by the page's button. The page
    // takes time to open, hence the wait for IsOpen before the tap. A failed ASSERT in here ends
    // only this helper, not the test that called it.
    void enter(const char* screen = Screen) {
        ActivityExNewFrame::m_pThis->Show(3, 149, false);
        ASSERT_TRUE(game.runUntil([] { return ActivityExWorldTreeSubFrame::m_pThis->IsOpen(); }));
        game.run(0.5f);
        tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(std::ranges::count(game.screens(), screen));
    }
    sample::Client& client() { return *game.server->player(); }
    // The half second lets the news of the gift reach the client before a test reads a label or
    // taps a button.
    void giveCans(int count) {
        sample::giveItem(client(), Can, count);
        game.run(0.5f);
    }
    // A reference into the player's Json record, so tests can write through it too. A missing
    // member is added as null, and asInt of null is 0, so waterings() is 0 where nothing was
    // counted.
    Json::Value& state() { return game.player()["worldTree"]; }
    int waterings() { return state()["waterings"].asInt(); }
};

}  // namespace

TEST_F(WorldTree, FreeWateringsComeFirstThenCansThatBattlesBring) {
    enter();
    for (int i = 0; i < 3; ++i) tap(Screen, Free);
    EXPECT_EQ(waterings(), 3);
    EXPECT_EQ(game.text(Screen, "#LabelRes138Count"), "30");
    tap(Screen, Once);
    EXPECT_EQ(waterings(), 3) << "there is no can yet";
    sample::did(client(), "fight.won", 4);
    game.run(0.5f);
    EXPECT_EQ(game.text(Screen, "#LabelItemCount"), "12");
    // Ten waterings take ten cans: the count goes from 3 to 13, the cans from 12 to 2.
    tap(Screen, TenTimes);
    EXPECT_EQ(waterings(), 13);
    EXPECT_FALSE(game.player().isMember("name")) << "who has none yet goes by as a traveller, and stays one";
    EXPECT_EQ(sample::countOfItem(client(), Can), 2);
    ASSERT_TRUE(game.runUntil([&] { return game.control(Screen, "#CanvasReward")->isVisible(); }));
}

TEST_F(WorldTree, GoldenCansHaveAPlaceOnceThereAreSome) {
    constexpr int GoldenCan = 5312;
    enter();
    const auto height = [this](const char* panel) { return game.control(Screen, panel)->getPositionY(); };
    EXPECT_EQ(height("CanvasResInfo"), height("CanvasItemInfoEx"));
    sample::giveItem(client(), GoldenCan, 1);
    game.run(0.5f);
    EXPECT_EQ(height("CanvasResInfo"), height("CanvasItemInfoEx")) << "not while the player looks";
    tap(Screen, "#ButtonClose");
    ASSERT_FALSE(std::ranges::count(game.screens(), Screen));
    // The panels are arranged when the screen opens, so the golden can gets its place only after
    // closing and entering again.
    enter();
    EXPECT_LT(height("CanvasResInfo"), height("CanvasItemInfoEx"));
}

TEST_F(WorldTree, WhatAFullStackCantTakeComesByLetter) {
    constexpr int Full = 999;
    for (const char* fruit : {"21", "111", "112", "122"}) game.player()["items"][fruit] = Full;
    const size_t letters = game.player()["letters"].size();
    enter();
    tap(Screen, Free);
    EXPECT_EQ(waterings(), 1);
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
}

TEST_F(WorldTree, TheLimitHoldsAndALostAnswerCountsOnce) {
    enter();
    state()["free"] = 0;
    giveCans(40);
    // The record was changed behind the client's back, so it asks for the event's data again
    // instead of going by the old number of free waterings.
    RequestAcTag(2, 149, 0);
    game.run(1);
    // With 1000 seconds of delay the answer can't arrive before loseLine(). The two taps have no
    // game.run between them, yet one watering counts and one can goes: 40 - 1 = 39.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, Once);
    game.tap(Screen, Once);
    loseLine();
    EXPECT_EQ(waterings(), 1);
    EXPECT_EQ(sample::countOfItem(client(), Can), 39);

    // Ten more on top of 55 would make 65, over the limit. The request is refused as a whole, not
    // filled up to the limit, so waterings stay at 1.
    state()["counted"] = 55;
    tap(Screen, TenTimes);
    EXPECT_EQ(waterings(), 1);
    EXPECT_EQ(toast(), GetTextInfo(175009));
}

TEST_F(WorldTree, AGoalIsClaimedOnceAndLeavesBuyGoods) {
    enter();
    for (int i = 0; i < 3; ++i) tap(Screen, Free);
    tap(Screen, "#ButtonAchievement");
    const int before = sample::countOfItem(client(), Can);
    game.tap("WorldTreeAchievementFrame", "#ListBoxPerson[0].CanvasCell1.Button");
    game.tap("WorldTreeAchievementFrame", "#ListBoxPerson[0].CanvasCell1.Button");
    game.run(1);
    EXPECT_EQ(sample::countOfItem(client(), Can), before + 3);
    EXPECT_TRUE(state()["claimed"][0].isMember("1"));

    // Measured from what is already there, as the waterings may have brought some. They earned 30
    // of the currency; one purchase takes 20 and gives 5 of the item, and the 10 left don't pay
    // for a second.
    const int notes = sample::countOfItem(client(), 111);
    RequestWorldTreeBuy(WorldTreeGoods_Shop, 1, 1, Theme_WorldTree);
    game.run(0.5f);
    EXPECT_EQ(sample::countOfItem(client(), 111), notes + 5);
    RequestWorldTreeBuy(WorldTreeGoods_Shop, 1, 1, Theme_WorldTree);
    game.run(0.5f);
    EXPECT_EQ(state()["currency"].asInt(), 10) << "too little for another";
}

TEST_F(WorldTree, ItsEndPaysByLetterAndTheLastDayOnlySells) {
    enter();
    tap(Screen, Free);
    // Six sevenths of Hour stand for six days: 21600 / 7 gives 3085 in whole seconds, and the 5
    // more make sure that the sixth day is over.
    now += Hour * 6 / 7 + 5;
    ASSERT_TRUE(game.runUntil(
        [] { return ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo().state == WorldTree_Ended; }));
    tap(Screen, Free);
    EXPECT_EQ(waterings(), 1);
    EXPECT_EQ(toast(), GetTextInfo(175023));
    const int letters = int(game.player()["letters"].size());
    // 3090 + 514 seconds is 3604, just past the event's 3600. The letters are counted between the
    // two steps, so the new one belongs to the end.
    now += Hour / 7;
    ASSERT_TRUE(game.runUntil([&] { return int(game.player()["letters"].size()) > letters; }));
    EXPECT_EQ(waterings(), 0);
    game.run(2);
    EXPECT_FALSE(std::ranges::count(game.screens(), Screen)) << "another event has its turn";
    EXPECT_TRUE(ActivityExNewFrame::m_pThis->IsShow());
}

// A member of the player's alliance waters for the whole alliance, and shows beside the tree.
TEST_F(WorldTree, AnAllianceWatersTogether) {
    constexpr int Join = 2228, HearthAndHome = 2, Pour = 6501;
    const auto joins = sample::Message(Join, 32).set<u32>(16, HearthAndHome);
    Friend other(game, "Wren");
    for (sample::Client* one : {&client(), &other.client()}) sample::answers().at(Join)(*one, joins);
    game.run(0.5f);
    FrameManager::m_pThis->PopToMain();
    enter();
    tap(Screen, Free);
    other.asks(sample::Message(Pour, 66).set<u8>(17, Theme_WorldTree));
    // A copy, so later waterings don't change it. The waterings of both players add up in a single
    // entry: 1 + 1 = 2.
    const Json::Value counted = (*sample::allianceOf(client()))["worldTree"];
    ASSERT_EQ(counted.size(), 1u);
    EXPECT_EQ(counted.begin()->asInt(), 2);

    // The first watering came before Wren's, so the client waters once more to hear of it. Only
    // the first watererCount entries of the array count as filled.
    tap(Screen, Free);
    const MSG_RESP_AC_WORLDTREE_INFO& info = ActivityExWorldTreeSubFrame::m_pThis->GetWorldTreeInfo();
    const auto known = std::span(info.waterers).first(info.watererCount);
    EXPECT_TRUE(std::ranges::any_of(known, [](const WORLDTREE_USERINFO& one) { return one.Name() == "Wren"; }));
}

// While another screen covers the tree, the tree's screen hears no news.
TEST_F(WorldTree, WhatHeWonElsewhereShowsWhenHeComesBack) {
    constexpr i64 Neighbour = 9001;
    enter();
    my<Player_Attack>()->VisitPlayer(Neighbour, Entrance_None);
    ASSERT_TRUE(game.enter(State_Visit));
    game.run(1);
    // The cans arrive while the neighbour is visited. The tree's screen must then return without
    // enter() and show the new number by itself.
    giveCans(7);
    game.tap("VisitFrame", "VisitCanvs.CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    ASSERT_TRUE(std::ranges::count(game.screens(), Screen));
    EXPECT_EQ(game.text(Screen, "#LabelItemCount"), "7");
}

// The server's messages claim more entries than they hold.
TEST_F(WorldTree, CountsThatDontFitHarmNothing) {
    enter();
    sample::Message pour(6502, 752);
    // 255 is the most a byte can hold. Byte 747 gets its 1 after this loop, which would otherwise
    // overwrite it.
    for (size_t at = 742; at < 749; ++at) pour.set<u8>(at, 255);
    game.receive(pour.set<u8>(747, 1));
    sample::Message info(6500, 1000);
    info.set<i64>(8, 1).set<u32>(4, 900).set<u8>(984, 149).set<u8>(992, 1);
    for (size_t at = 988; at < 991; ++at) info.set<u8>(at, 255);
    game.receive(info);
    game.run(2);
    tap(Screen, "#ButtonGiftBag");
    EXPECT_TRUE(std::ranges::count(game.screens(), "WorldTreeGiftFrame"));
}

TEST_F(WorldTree, ItsShopComesBackFromBelowAFullScreen) {
    enter();
    tap(Screen, "#ButtonStore");
    coverForAMoment(game);
    EXPECT_TRUE(EventShopFrame::m_pThis->IsShow());
}
