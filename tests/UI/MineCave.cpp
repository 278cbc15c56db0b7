// The mine cave, from the hub: each dig, chest and reward counts once, and brings what the lists show.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MineCaveHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveFrame.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Purse.h"
#include "tests/UI/TimedEvent.h"

namespace {

// Plays the mine cave against the sample server, from the hub to digs, chests and goals. The
// server's record of activity 172 is what counts: tests change it through state(), call ask() so
// that the client hears of it, then tap and compare the record, the letters and the screen. Finds
// and rewards arrive as letters, so the number of letters shows whether something was paid twice.
// The cave has to be entered before its buttons can be tapped.
constexpr const char *Screen = "MineCaveFrame", *Free = "#CanvasButtons1.ButtonSubmit0",
                     *Once = "#CanvasButtons2.ButtonSubmit1", *TenTimes = "#CanvasButtons2.ButtonSubmit10";

struct MineCave : TimedEvent {
    MineCave() : TimedEvent(3600 * 450'000) {}  // the clock stands at the beginning of the event
    // Goes the player's way through the hub and waits for each screen to open. A failed ASSERT
    // ends this method alone, and the calling test goes on.
    void enter() {
        ActivityExNewFrame::m_pThis->Show(3, 172, false);
        ASSERT_TRUE(game.runUntil([] { return ActivityExMineCaveSubFrame::m_pThis->IsOpen(); }));
        game.run(0.5f);
        game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
        ASSERT_TRUE(game.runUntil([] { return MineCaveFrame::m_pThis->IsShow(); }));
    }
    // The record is changed after the cave has opened, so ask() is needed; without it the screen
    // would still show the old number of picks.
    void begin(int picks) {
        enter();
        state()["freeDay"] = 1;
        state()["picks"] = picks;
        ask();
    }
    void ask() {
        RequestAcTag(2, 172, 0);
        game.run(0.5f);
    }
    // Waits until the effect of the find is over, so that the next dig can follow at once.
    void dig(const char* button) {
        game.tap(Screen, button);
        game.run(0.5f);
        EXPECT_TRUE(game.runUntil([] { return !MineCaveFrame::m_pThis->IsEffectPlaying(); }));
    }
    // A reference into the server's own record: writing to it changes what the server knows, but
    // the client learns of it with the next answer.
    Json::Value& state() { return game.player()["activities"]["172"]; }
    int picks() { return state()["picks"].asInt(); }
    int digs() { return state()["digs"].asInt(); }
    size_t letters() { return game.player()["letters"].size(); }
};

}  // namespace

TEST_F(MineCave, ANewcomerDigsForNothingThenWithPicksThatBattlesBring) {
    enter();
    const size_t before = letters();
    dig(Free);
    EXPECT_EQ(picks(), 12);
    EXPECT_EQ(letters(), before + 1);
    dig(TenTimes);
    // The free dig and ten more make 11, and 12 - 10 = 2 picks are left.
    EXPECT_EQ(digs(), 11);
    EXPECT_EQ(game.text(Screen, "#ResNum"), "2");
    // Two picks aren't enough for ten digs. The refusal must not use them up, which the count
    // after the battles proves.
    dig(TenTimes);
    EXPECT_EQ(toast(), GetTextInfo(160290));
    sample::did(*game.server->player(), "fight.won", 3);
    game.run(0.5f);
    // Three victories bring three picks each: 2 + 9 = 11.
    EXPECT_EQ(game.text(Screen, "#ResNum"), "11");
    dig(TenTimes);
    EXPECT_EQ(digs(), 21);
}

// Finds are a matter of chance, so the test needs many digs.
TEST_F(MineCave, TenDigsAtOnceFindAsManyChestsAsTenOneByOne) {
    constexpr int Digs = 5000, Luck = 350;
    begin(0);
    // Calls the server's handler directly, without screen or line, because thousands of digs would
    // take too long by taps. Both ways make 5000 digs, either 500 times ten or 5000 times one, and
    // start from the same seed.
    const auto found = [this](int atOnce) {
        int all = 0;
        sample::dice().seed(1);
        for (int i = 0; i < Digs; i += atOnce) {
            // Just enough picks for this request, so that it isn't refused.
            state()["picks"] = atOnce;
            // The letters are emptied before each request, so letter 0 below is the one that this
            // request brought.
            game.player()["letters"] = Json::Value(Json::arrayValue);
            sample::answers().at(6521)(*game.server->player(),
                                       sample::Filled<MSG_REQUEST_MINECAVEDIG>({.digs = u16(atOnce)}));
            for (const sample::Goods& one : sample::goods(game.player()["letters"][0]["goods"].asCString()))
                all += one.amount;
        }
        return all;
    };
    EXPECT_NEAR(found(10), found(1), Luck);
}

TEST_F(MineCave, ADigWhoseAnswerIsLostCountsOnce) {
    begin(5);
    const size_t before = letters();
    // With such a delay the answer doesn't come by itself during the test. The screen has to learn
    // the result after the line was lost.
    sample::SlowLine::seconds = 1000;
    game.tap(Screen, Once);
    // The second tap comes while the first is still unanswered, and must not cost another pick: 5
    // - 1 = 4.
    game.tap(Screen, Once);
    loseLine();
    ASSERT_TRUE(game.runUntil([&] { return game.text(Screen, "#ResNum") == "4"; }));
    EXPECT_EQ(digs(), 1);
    EXPECT_EQ(letters(), before + 1);
    game.run(3);  // the player looks at the find
    dig(Once);
    EXPECT_EQ(digs(), 2) << "the button is free again";
}

TEST_F(MineCave, WhoeverWasRefusedMayTryAgain) {
    begin(5);
    // After these two results the cave stays open, and the button has to work again.
    for (u8 result : {3, 4}) {
        game.receive(sample::Message(6522, 322).set<u8>(16, result));
        game.run(0.3f);
    }
    dig(Once);
    EXPECT_EQ(digs(), 1);
    // Result 2 means that the cave is closed for good: its screen goes away, and Show() doesn't
    // bring it back.
    game.receive(sample::Message(6522, 322).set<u8>(16, 2));
    EXPECT_TRUE(game.runUntil([] { return !MineCaveFrame::m_pThis->IsShow(); })) << "it has closed";
    MineCaveFrame::m_pThis->Show();
    EXPECT_FALSE(MineCaveFrame::m_pThis->IsShow());
}

TEST_F(MineCave, ManyDigsPayOnceEachGoal) {
    begin(0);
    // Enough for two goals; the third lies at 70.
    state()["digs"] = 35;
    ask();
    const size_t before = letters();
    // Two quick taps in each round may claim one goal only. After two rounds there are two
    // letters, and a further tap shows the coming reward instead of paying.
    for (int goal = 1; goal <= 2; ++goal) {
        game.tap(Screen, "#SpecView");
        game.tap(Screen, "#SpecView");
        game.run(0.5f);
        EXPECT_EQ(state()["claimed"].asInt(), goal);
    }
    EXPECT_EQ(letters(), before + 2);
    EXPECT_EQ(game.text(Screen, "#SpecLab"), "35/70");
    game.tap(Screen, "#SpecView");
    game.run(0.5f);
    EXPECT_TRUE(std::ranges::count(game.screens(), "MineCaveRewardFrame")) << "it shows what is still to come";
}

TEST_F(MineCave, AChestCostsWhatIsShownAndBringsWhatIsListed) {
    sample::change(*game.server->player(), sample::Diamonds, 60);
    begin(0);
    game.tap(Screen, "Gold");
    game.run(0.7f);
    // Read before paying, so the diamonds are checked against the price that the player saw.
    const int price = std::stoi(game.text("MineCavePayFrame", "#Num"));
    game.tap("MineCavePayFrame", "#Btn");
    game.run(0.7f);
    game.tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(0.7f);
    EXPECT_EQ(game.player()["diamonds"].asInt(), 60 - price);
    const auto& best = ActivityExMineCaveSubFrame::m_pThis->GetMineCaveInfo().boxes[0];
    const Json::Value letter = game.player()["letters"][game.player()["letters"].size() - 1];
    const std::vector<sample::Goods> got = sample::goods(letter["goods"].asCString());
    ASSERT_EQ(got.size(), 1u);
    // Id and amount have to match the same entry of the list; a listed thing in another amount
    // would not do.
    EXPECT_TRUE(std::ranges::any_of(RewardsOf(best.items, best.count), [&](const TypeResInfoBig& one) {
        return one.id == got[0].id && one.amount == got[0].amount;
    }));
}

TEST_F(MineCave, ItsEndClosesItAndCountsThatDontFitHarmNothing) {
    begin(5);
    for (u16 id : {6519, 6522, 6523, 6525}) {
        sample::Message message(id, 1000);
        // Fills every field after the first four bytes with the largest value, so the counts
        // inside are far greater than the lists they belong to.
        for (size_t at = 4; at < 1000; ++at) message.set<u8>(at, 255);
        // One byte for each message goes back to 0. For 6522 it is byte 16, the result, so that
        // the message isn't put aside as a refusal before its counts are read.
        for (size_t at : {id == 6519 ? 409u : id == 6522 ? 16u : id == 6523 ? 225u : 345u}) message.set<u8>(at, 0);
        game.receive(message.set<u8>(407, 172));
        game.run(0.5f);
    }
    game.control(Screen, "RewardInfo")->TriggerClick();
    game.run(3);
    ASSERT_TRUE(std::ranges::count(game.screens(), "MineCaveRewardFrame"));
    // Brings back the true state, so that the cave closes because the time is up and not because
    // of the numbers above.
    ask();
    now += 3600;
    EXPECT_TRUE(game.runUntil([] { return !MineCaveFrame::m_pThis->IsShow(); }));
}
