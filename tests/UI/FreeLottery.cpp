// The free lottery: three cards, and a small task that doubles their reward.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"
#include "Classes/UI/Event/Lottery/FreeLotteryFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Mail.h"
#include "tests/UI/TimedEvent.h"

namespace {

constexpr const char* Screen = "FreeLotteryFrame";

// Opens the lottery through its event page, as a player does. On a card A_1 chooses it and A_2
// collects its reward, which comes by letter.
struct FreeLottery : TimedEvent {
    void SetUp() override {
        game.enterCity();
        ActivityExNewFrame::m_pThis->Show(2, 80, false);
        // The page must have its data before ButtonGo is pressed.
        ASSERT_TRUE(game.runUntil([] { return ActivityExFreeLotterySubFrame::m_pThis->GetInfo().owner; }));
        game.run(0.5f);
        tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(FreeLotteryFrame::m_pThis->IsShow());
    }
    // Replaces the tap of the base class and gives the game more time after each touch.
    void tap(const char* screen, const std::string& path) { game.tap(screen, path, 1); }
    Json::Value& state() { return game.player()["activities"]["80"]; }
    // The first goods of the newest letter. At least one letter must be there, since the index is
    // the size less one.
    sample::Goods letter() {
        const Json::Value& letters = game.player()["letters"];
        return sample::goods(letters[letters.size() - 1]["goods"].asString().c_str())[0];
    }
};

}  // namespace

TEST_F(FreeLottery, ATaskDoublesWhatTheCardShows) {
    tap(Screen, "Main.Item_2.A_1");
    const sample::Goods shown = sample::goods(state()["goods"].asString().c_str())[0];
    EXPECT_TRUE(game.control(Screen, "Main.Item_2.A_2")->isVisible());
    // One card is already chosen, so another is refused with a message, and the count of used
    // cards stays at 1.
    tap(Screen, "Main.Item_1.A_1");
    EXPECT_EQ(toast(), GetTextInfo(1929));
    EXPECT_EQ(state()["used"].asInt(), 1);

    // Four kinds of deeds are reported, so the test needn't know which of them the task asks for.
    for (const char* deed : {"fight.won", "trial.won", "hero.drawn", "city.robbed"})
        sample::did(*game.server->player(), deed);
    FreeLotteryFrame::m_pThis->Close(false);
    // The page is asked for again, so that the reopened screen knows the task is done. A card that
    // showed 50 must then bring 100.
    RequestAcTag(2, 80, 0);
    game.run(1);
    tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    tap(Screen, "Main.Item_2.A_2");
    EXPECT_EQ(letter().amount, 2 * shown.amount);
    EXPECT_TRUE(game.control(Screen, "CD")->isVisible());
    // Sixty seconds end the pause between two cards.
    now += 60;
    ASSERT_TRUE(game.runUntil([&] { return !game.control(Screen, "CD")->isVisible(); }));
    tap(Screen, "Main.Item_3.A_1");
    EXPECT_EQ(state()["used"].asInt(), 2);
}

TEST_F(FreeLottery, ARefusalAndALostAnswerLeaveTheCardsUsable) {
    const size_t letters = game.player()["letters"].size();
    // So slow that the answer is lost with the line. The server has counted the choice
    // nevertheless, and the card must offer its reward after the new connection.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, "Main.Item_1.A_1");
    loseLine();
    EXPECT_EQ(state()["used"].asInt(), 1);
    ASSERT_TRUE(game.control(Screen, "Main.Item_1.A_2")->isVisible());

    Json::Value& mail = game.player()["letters"];
    // A copy, while mail refers to the live letters. The loop fills the mailbox until nothing
    // fits, and the copy later makes room again.
    const Json::Value before = mail;
    while (sample::hasLetterRoom(*game.server->player())) mail.append(mail[0]);
    tap(Screen, "Main.Item_1.A_2");
    tap("AlertPopFrame", "Main.BtnCanvas.A_1");
    EXPECT_TRUE(game.control(Screen, "Main.Item_1.A_2")->isVisible()) << "his mailbox is full";
    game.player()["letters"] = before;
    tap(Screen, "Main.Item_1.A_2");
    tap("AlertPopFrame", "Main.BtnCanvas.A_1");
    EXPECT_EQ(game.player()["letters"].size(), letters + 1);
    EXPECT_FALSE(game.control(Screen, "Main.Item_1.A_2")->isVisible());
}

TEST_F(FreeLottery, ARewardDoesNotFlyOnWhenTheScreenOpensAgain) {
    // A flying reward is an extra child of Main, so the number of children tells whether one is
    // under way.
    const auto parts = [&] { return game.control(Screen, "Main")->getChildren().size(); };
    tap(Screen, "Main.Item_1.A_1");
    game.run(1);
    const size_t before = parts();
    tap(Screen, "Main.Item_1.A_2");
    // No time passes after this touch, so the wait below catches the reward while it flies.
    game.tap("AlertPopFrame", "Main.BtnCanvas.A_1", 0);
    ASSERT_TRUE(game.runUntil([&] { return parts() > before; }));
    FreeLotteryFrame::m_pThis->Close(false);
    FreeLotteryFrame::m_pThis->Show();
    EXPECT_EQ(parts(), before);
}
