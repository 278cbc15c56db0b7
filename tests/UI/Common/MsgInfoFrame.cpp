/*
 * Checks the two ways in which MsgInfoFrame tells something: a short message that is replaced or
 * fades out, and a bulletin that makes a number of passes. A bulletin is started directly or by a
 * notice from the server, which announce() builds around the server's present time. The moments of
 * the checks are sums of the runs before them, so a changed run shifts what follows.
 */
#include "Classes/UI/Common/MsgInfoFrame.h"

#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

static bool isShown(const char* path) { return MsgInfoFrame::m_pThis->Get(path)->IsVisibleEx(); }

TEST(MsgInfo, AMessageTakesThePlaceOfTheLastAndFades) {
    Game game;
    game.enterCity();
    MsgInfoFrame* messages = MsgInfoFrame::m_pThis;
    messages->ShowMsg("first");
    // The second message comes at 0.9 s and has to start its own time: it is still full 0.9 s
    // later, fading after 1.5 s and gone after 2.2 s.
    game.run(0.9f);
    messages->ShowMsg("second");
    game.run(0.9f);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), "second");
    EXPECT_EQ(messages->Get("MsgInfoCanvas2.Label")->getOpacity(), 255);
    game.run(0.6f);
    EXPECT_LT(messages->Get("MsgInfoCanvas2.Label")->getOpacity(), 200);
    EXPECT_LT(messages->Get("MsgInfoCanvas2.bgImg")->getChildren().at(0)->getDisplayedOpacity(), 200);
    game.run(0.7f);
    EXPECT_FALSE(isShown("MsgInfoCanvas2"));

    const float line = messages->Get("MsgInfoCanvas2.bgImg")->getScaleY();
    messages->ShowMsg("one\ntwo\nthree\nfour");
    EXPECT_GT(messages->Get("MsgInfoCanvas2.bgImg")->getScaleY(), line);
    messages->ShowMsg("");
    EXPECT_FALSE(isShown("MsgInfoCanvas2"));

    messages->ShowMsg("late");
    for (float seconds : {0.1f, 3.f}) engine::Director::instance()->frame(seconds);
    game.run(0.9f);
    EXPECT_EQ(messages->Get("MsgInfoCanvas2.Label")->getOpacity(), 255) << "its first picture took three seconds";
}

TEST(MsgInfo, TheBulletinPassesAsOftenAsItShould) {
    Game game;
    game.enterCity();
    MsgInfoFrame::m_pThis->ShowBulletin("news", 2, 5);
    // With passes of 20 seconds and a pause of 5, the news runs from 0 to 20 and from 25 to 45.
    // The checks fall at 19, 22, 27, 47 and 57 seconds, and the last two find no third pass.
    game.run(19);
    EXPECT_TRUE(isShown("BulletinCanvas"));
    game.run(3);
    EXPECT_FALSE(isShown("BulletinCanvas")) << "it pauses";
    game.run(5);
    EXPECT_TRUE(isShown("BulletinCanvas"));
    game.run(20);
    EXPECT_FALSE(isShown("BulletinCanvas"));
    game.run(10);
    EXPECT_FALSE(isShown("BulletinCanvas"));
}

static void announce(Game& game, i32 plays, u32 seconds) {
    const u32 now = u32(game.server->now());
    sample::Message notice(5014, 632);
    notice.set<u32>(20, now - 60).set<u32>(24, now + seconds).set<i32>(28, 1).set<i32>(48, plays);
    game.receive(notice.text(120, 511, "news"));
}

TEST(MsgInfo, ANoticeWithoutANumberOfPlaysRunsUntilItsTimeIsOver) {
    Game game;
    game.enterCity();
    announce(game, -1, 50);
    const auto runs = [] { return MsgInfoFrame::m_pThis->IsBulletinShown(); };
    ASSERT_TRUE(game.runUntil(runs));
    game.run(30);
    EXPECT_TRUE(runs()) << "a pass takes 20 seconds";
    // A pass that begins just before the notice ends at 50 seconds is over by about 70, which 30 +
    // 60 leaves behind.
    game.run(60);
    EXPECT_FALSE(runs());
}

TEST(MsgInfo, ANoticeGoesOnWhenItsStripIsBuiltAnew) {
    Game game;
    game.enterCity();
    announce(game, 5, 3600);
    const auto runs = [] { return MsgInfoFrame::m_pThis->IsBulletinShown(); };
    ASSERT_TRUE(game.runUntil(runs));
    MsgInfoFrame::m_pThis->Close(false);
    MsgInfoFrame::m_pThis->Show();
    // If the old strip were still running, runUntil() below would succeed at once and prove
    // nothing.
    ASSERT_FALSE(runs());
    EXPECT_TRUE(game.runUntil(runs));
}

TEST(MsgInfo, ANoticeThatIsToldAgainAfterAnotherLoginPlaysNoMoreOften) {
    Game game;
    game.enterCity();
    for (int login = 0; login < 2; ++login) announce(game, 1, 3600);
    const auto runs = [] { return MsgInfoFrame::m_pThis->IsBulletinShown(); };
    ASSERT_TRUE(game.runUntil(runs));
    // Longer than one pass and shorter than two, so a second play that followed closely would
    // still be seen.
    game.run(25);
    EXPECT_FALSE(runs()) << "a pass takes 20 seconds";
}
