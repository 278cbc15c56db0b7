// What all mini-games share: the pass, gifts, tasks and rankings, tested with The bats' perch.
#include "sample/server/MiniGames.h"

#include <regex>

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Files.h"
#include "sample/server/Activities.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Seasons.h"
#include "tests/UI/TimedEvent.h"
#include "tests/support/Line.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

namespace {

// Compares three views of the mini-games: the sample server's record, the client's Player_MiniGame
// and the screens. Most tests change the server's side first, by points, by deeds or straight in
// the JSON under "miniGames" and "5", and then let the client ask for activity 183 again. For the
// bats' perch, winningOrder() plays the dealt board in advance, and its keys are then sent as
// requests or tapped as cards. Several tests silence the server or slow the line to see that a
// repeated tap counts once.
struct MiniGames : TimedEvent {
    void SetUp() override {
        game.enterCity();
        hear();
    }
    // After a login this waits for the first data of the pass. On later calls that data is there
    // already and the wait ends at once, so it is the second that follows which lets the new
    // answer in.
    void hear() {
        RequestAcTag(2, 183, 1);
        ASSERT_TRUE(game.runUntil([&] { return player().GetBPData(Activity_Bat); }));
        game.run(1);
    }
    sample::MiniGame bats() { return {*game.server->player(), Activity_Bat}; }
    int held(int item) { return sample::countOfItem(*game.server->player(), item); }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
};

}  // namespace

TEST_F(MiniGames, EachLevelOfThePassIsPaidOnce) {
    bats().gain(320);  // enough for two levels, which take 150 and 330 points
    hear();
    EXPECT_EQ(player().CalcBPLvAndExp(Activity_Bat).level, bats().level());
    // The pass's table is the same for client and server, so the test takes the expected item and
    // amount from it.
    const auto& levels = StaticDB::GetMiniGameCommonFunctions(Activity_Bat)->levels;
    const int reached = bats().level(), item = levels[0].rewards[0].id, before = held(item);
    ASSERT_GE(reached, 1);
    EXPECT_TRUE(player().IsCommonRedTip(Activity_Bat, Reward_Pass));
    MiniGameCommonBPFrame::m_pThis->Show(Activity_Bat);
    game.run(1);
    // Without an answer the button's state can't change, so the three taps act like those of an
    // impatient player. The amount below shows that the reward came once.
    game.server->isSilent = true;
    for (int i = 0; i < 3; ++i) game.tap("MiniGameCommonBPFrame", "#BtnGetAll");
    game.server->isSilent = false;
    game.run(2);
    EXPECT_EQ(held(item), before + levels[0].rewards[0].amount);
    // Claiming must not use up the level, just the mark that something is waiting.
    EXPECT_EQ(player().GetBPData(Activity_Bat)->level, reached);
    EXPECT_FALSE(player().IsCommonRedTip(Activity_Bat, Reward_Pass));
}

TEST_F(MiniGames, BeyondTheTableLevelsGoOn) {
    const auto& functions = *StaticDB::GetMiniGameCommonFunctions(Activity_Bat);
    const auto& last = functions.levels.back();
    // After the last row, each further level costs nextLevel.Accumulate. Twice that and 7 points
    // more give level last.ID + 2 with 7 points towards the next.
    bats().gain(last.Accumulate + 2 * functions.nextLevel.Accumulate + 7);
    hear();
    // Client and server work out the level separately, so both are checked.
    EXPECT_EQ(player().CalcBPLvAndExp(Activity_Bat).level, last.ID + 2);
    EXPECT_EQ(player().CalcBPLvAndExp(Activity_Bat).exp, 7);
    EXPECT_EQ(bats().level(), last.ID + 2);
}

TEST_F(MiniGames, AGiftIsHadAsOftenAsItSaysAndNotOnTheLastDay) {
    // Opens the screen anew, taps the first gift and returns how often the client thinks it was
    // bought. A refused purchase leaves that number as it was.
    const auto buy = [&] {
        MiniGameCommonGiftFrame::m_pThis->Show(Activity_Bat);
        game.run(2);
        game.tap("VazeriVizuruvirGiftFrame", "#List[0].CanvasCell1.Btn");
        game.run(2);
        return player().GetGiftNum(Activity_Bat, 1);
    };
    const auto isMarked = [this] { return sample::activityNews().at(183)(*game.server->player()); };
    const int before = held(112);
    EXPECT_TRUE(isMarked()) << "in the hub";
    EXPECT_EQ(buy(), 1);
    EXPECT_EQ(buy(), 1) << "once a season";
    // Two attempts, but one gift of two pieces.
    EXPECT_EQ(held(112), before + 2);
    // The event lasts 3600 seconds, so one minute is left, and the season is already being
    // settled.
    now += 3600 - 60;  // the event's last day
    hear();
    // Forgets the earlier purchase. Otherwise the next attempt would be refused because of the
    // limit, and the last day would prove nothing.
    game.player()["miniGames"]["5"]["gifts"] = Json::objectValue;
    hear();
    EXPECT_TRUE(player().IsInSettlement(Activity_Bat));
    EXPECT_FALSE(isMarked());
    EXPECT_EQ(buy(), 0);
}

// In other layouts a picture lies beside what each row shows.
TEST_F(MiniGames, AGiftMayLieOnAPictureOfItsRow) {
    constexpr const char* File = "ui/ui_1024_768/VazeriVizuruvirGiftFrame.xml";
    const TestFolder other;
    // Puts a picture in front of the row's canvas and gives the canvas another name. The screen
    // must find its labels and the button without relying on the name CanvasCell1 or on the canvas
    // coming first.
    other.write(File, std::regex_replace(engine::Files::instance()->read(File).value(),
                                         std::regex(R"(<Canvas Name="CanvasCell1")"),
                                         R"(<Image Name="Ground" W="932" H="130"/><Canvas Name="Item")"));
    // The changed layout is needed while Show() loads the screen. The path is taken away right
    // afterwards, so that later screens get the usual files.
    engine::Files::instance()->addSearchPath(other.path());
    MiniGameCommonGiftFrame::m_pThis->Show(Activity_Bat);
    engine::Files::instance()->removeSearchPath(other.path());
    game.run(2);
    // The number that may still be bought stands before the limit, so it falls to 0 with the
    // purchase.
    EXPECT_EQ(game.text("VazeriVizuruvirGiftFrame", "#List[0].Item.Num"), "1/1");
    game.tap("VazeriVizuruvirGiftFrame", "#List[0].Item.Btn");
    game.run(2);
    EXPECT_EQ(game.text("VazeriVizuruvirGiftFrame", "#List[0].Item.Num"), "0/1");
}

TEST_F(MiniGames, ATaskIsClaimedOnceAndWhatCanBeClaimedComesFirst) {
    sample::did(*game.server->player(), "bat.cleared");
    MiniGameCommonTasksForm::m_pThis->Show(Activity_Bat, 0, true);
    game.run(2);
    const int before = held(17);
    // One cleared board fulfils this task, which therefore stands in the first row.
    EXPECT_EQ(game.text("MiniGameCommonTasksForm", "CanvasMain.ListBox[0].CanvasCell1.LabelNum"), "(1/1)");
    game.tap("MiniGameCommonTasksForm", "CanvasMain.ListBox[0].CanvasCell1.ButtonGet");
    game.run(2);
    EXPECT_EQ(held(17), before + 2);
    EXPECT_EQ(player().GetActivityAchievement(Activity_Bat, 2)->state, Task_Claimed);
    // Once claimed, the task makes room, and another one moves into the first row.
    EXPECT_NE(game.text("MiniGameCommonTasksForm", "CanvasMain.ListBox[0].CanvasCell1.LabelNum"), "(1/1)");
}

TEST_F(MiniGames, RanksPayByLetterOnceTheSeasonRests) {
    // So many points make him first in the ranking and also reach levels of the pass, which he
    // doesn't claim. The second letter below depends on that.
    bats().gain(100'000);
    const auto letters = [&] { return game.player()["letters"].size(); };
    const auto before = letters();
    game.run(1);
    EXPECT_EQ(letters(), before);
    // One minute before the season's end the ranks are final, and the first letter arrives.
    now += 3600 - 60;
    game.run(1);
    ASSERT_EQ(letters(), before + 1);
    EXPECT_EQ(game.player()["letters"][before]["body"].asString(), "The bats' perch: you came in as number 1.");
    // Another 3600 seconds lead into the next season. What he hadn't claimed is sent by letter,
    // and his points start again at 0.
    now += 3600;
    game.run(1);
    EXPECT_EQ(letters(), before + 2) << "what his pass still had";
    EXPECT_EQ(bats().points(), 0) << "a new season";
}

TEST_F(MiniGames, TheRankingSaysWhatEachPlaceBrings) {
    bats().gain(100'000);
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(1);
    game.tap("MiniGameBatMainFrame", "#ButtonRank");
    game.run(2);
    EXPECT_EQ(game.text("MiniGameCommonRewardRankForm", "#CanvasRank1.CanvasSelf.LabelRank"), "1");
    EXPECT_EQ(game.text("MiniGameCommonRewardRankForm", "#CanvasRank1.CanvasSelf.CanvasOwn.LabelNum"), "100000");
}

// ---- the bats' perch

// An order in which the player can take all cards from the board; empty if none was found.
static std::vector<int> winningOrder(const std::vector<MsgSheepCardInfo>& cards) {
    constexpr int Attempts = 2000;
    std::mt19937 dice(7);
    BatBoard dealt;
    dealt.Deal(cards);
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        // Each attempt starts from a copy, so a lost one leaves no trace in the dealt board.
        BatBoard board = dealt;
        std::vector<int> order;
        while (!board.GetCards().empty()) {
            // The number of equal cards on the perch counts four times, and chance adds 0 to 2.
            // Two equal cards give 8 to 10, one gives 4 to 6 and none 0 to 2, so chance decides
            // only between equally good cards. Without a free card the score stays -1.
            std::pair<i64, int> best{-1, 0};  // prefers cards of a kind that stands on the perch already
            for (const auto& [key, card] : board.GetCards())
                if (card.IsFree())
                    best = std::max(best, {std::ranges::count(board.GetPerch(), card.info.kind) * 4 + dice() % 3, key});
            // Counts on six places, since the seventh has to be opened with the pass. When no card
            // can be taken, this attempt is lost and the next one begins.
            if (!board.Take(best.second, 6)) break;
            order.push_back(best.second);
            // Has to follow each card, because three of a kind leave the perch and make room for
            // the next.
            board.RemoveThree();
        }
        if (board.IsEmpty()) return order;
    }
    return {};
}

TEST_F(MiniGames, ABatBoardIsWonAndTheNextOneCostsOnePlay) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    const std::vector<int> order = winningOrder(player().GetBatCards());
    // An order that was found holds each card once. An empty one would mean that the deal can't be
    // shown to be winnable, and the test stops here.
    ASSERT_EQ(order.size(), player().GetBatCards().size());
    for (int key : order) RequestMiniGameBatOperate(Bat_Pick, key);  // sent all at once, but shown one after the other
    game.run(10);
    const auto& rules = StaticDB::GetMiniGameBatInfo();
    EXPECT_EQ(game.text("MiniGameBatMainFrame", "#LabelScore"), std::to_string(rules.points.at(1)));
    const int plays = player().GetGameTimes(Activity_Bat);
    // Three taps without an answer must not pay for three boards: the plays go down by one, and
    // the level goes from 1 to 2.
    game.server->isSilent = true;
    for (int i = 0; i < 3; ++i) game.tap("MiniGameBatMainFrame", "CanvasMain.CanvasResult.ButtonNext");
    game.server->isSilent = false;
    game.run(2);
    EXPECT_EQ(player().GetGameTimes(Activity_Bat), plays - 1);
    EXPECT_EQ(player().GetBatCurLevel(), 2);
    EXPECT_FALSE(winningOrder(player().GetBatCards()).empty());
}

TEST_F(MiniGames, AWonBoardStillLeadsOnAfterHeWasAway) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    MiniGameBatMainFrame::m_pThis->Close(false);
    // The record is changed while the screen is closed, as if the board had been won just before
    // he left. The screen has to learn from the server that the way to the next board is open.
    Json::Value& board = game.player()["miniGames"]["5"]["bats"];
    board["cards"] = Json::arrayValue;
    board["isCleared"] = true;
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return player().GetBatCards().empty(); }));
    game.run(1);
    game.tap("MiniGameBatMainFrame", "CanvasMain.CanvasResult.ButtonNext");
    EXPECT_TRUE(game.runUntil([] { return player().GetBatCurLevel() == 2; }));
}

TEST_F(MiniGames, AFullPerchEndsTheGameUnlessHeRevives) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    Json::Value& perch = game.player()["miniGames"]["5"]["bats"]["perch"];
    // Six different kinds fill the open places, and no three of them match, so nothing can be
    // cleared.
    for (int kind : {21, 22, 23, 24, 25, 26}) perch.append(kind);
    // The perch was filled behind the client's back; this request tells it that the game is over.
    RequestAcTag(2, 183, 0);
    game.run(1);
    game.tap("MiniGameOverFrame", "CanvasMain.ButtonRevival");
    game.run(2);
    // Reviving takes the first three cards away: 21, 22 and 23 go, and 24 moves to the front. The
    // reference still points into the server's record, so this is the server's count.
    EXPECT_EQ(perch.size(), 3u);
    EXPECT_EQ(player().GetBatInfo().revivalNum, 0u);
    EXPECT_EQ(player().GetBatInfo().slotCards[0], 24);
}

TEST_F(MiniGames, ABatThatWasTakenBelowAnotherScreenStandsOnThePerch) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    game.run(1);
    // The pick is answered while the shop covers the board. Its card has to be on the perch when
    // the shop closes, though the board couldn't show it being taken.
    ShopFrame::m_pThis->Show();
    RequestMiniGameBatOperate(Bat_Pick, winningOrder(player().GetBatCards()).at(0));
    game.run(1);
    ShopFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_TRUE(game.control("MiniGameBatMainFrame", "CanvasMain.CanvasSlot.Image0")->IsVisibleEx());
}

TEST_F(MiniGames, TheHubLeadsToTheBats) {
    // A fatal failure inside a helper would end just the helper. This macro ends the test as well.
    ASSERT_NO_FATAL_FAILURE(logInAgain(game));  // his letters are older now
    ActivityExNewFrame::m_pThis->Show(3, 183, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(1);
    ASSERT_TRUE(MiniGameBatMainFrame::m_pThis->IsShow());
    EXPECT_EQ(game.text("MiniGameBatMainFrame", "#ButtonMail.CanvasRedTip.Label"), "1") << "the gift of welcome";
    EXPECT_EQ(Player_Email::m_pThis->GetNewEmailCount(), 2) << "and a letter with news";
    // Opens and closes another screen on the way, since the board must still take cards
    // afterwards.
    game.tap("MiniGameBatMainFrame", "#ButtonGift");
    game.run(2);
    game.tap("VazeriVizuruvirGiftFrame", "FormBaseMain.ButtonClose");
    game.run(1);
    const int key = winningOrder(player().GetBatCards()).at(0);
    RequestMiniGameBatOperate(Bat_Pick, key);
    game.run(1);
    EXPECT_TRUE(game.control("MiniGameBatMainFrame", "CanvasMain.CanvasSlot.Image0")->IsVisibleEx());
}

// The kinds of the cards that stand on the perch.
static std::vector<int> shownPerch(Game& game) {
    std::vector<int> kinds;
    for (int place = 0; place < 7; ++place) {
        const std::string path = "CanvasMain.CanvasSlot.Image" + std::to_string(place);
        const auto* image = dynamic_cast<D_Image*>(game.control("MiniGameBatMainFrame", path));
        if (image->isVisible())
            kinds.push_back(std::atoi(image->GetImageName().substr(strlen("ui/res/Bat/card_")).c_str()));
    }
    return kinds;
}

// The same list as the server keeps it, in the same order, so that it can be compared directly
// with shownPerch().
static std::vector<int> keptPerch(const Json::Value& player) {
    std::vector<int> kinds;
    for (const Json::Value& kind : player["miniGames"]["5"]["bats"]["perch"]) kinds.push_back(kind.asInt());
    return kinds;
}

// A card's key is also its z-order, which is how it is found among the controls. If the card is no
// longer visible, nothing is tapped.
static void tapCard(Game& game, int key) {
    const auto& body = dynamic_cast<D_Canvas&>(*game.control("MiniGameBatMainFrame", "CanvasMain.CanvasBody"));
    for (D_Control* card : body.GetControls())
        if (card->isVisible() && card->getZ() == key) game.Finger::tap(card);
}

TEST_F(MiniGames, CardsThatWereTakenOnASlowLineComeOneByOne) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    game.run(1);
    const std::vector<int> order = winningOrder(player().GetBatCards());
    sample::SlowLine::seconds = 1.5;
    tapCard(game, order.at(0));
    // The answer takes 1.5 seconds, so this second tap on the same card falls into the wait. The
    // server must end up with one card.
    tapCard(game, order.at(0));
    game.run(4);
    EXPECT_EQ(keptPerch(game.player()).size(), 1u);
    tapCard(game, order.at(1));
    game.run(0.2f);
    // The line becomes fast while the second card is still on its way. In the end the screen has
    // to show the same cards in the same order as the server.
    sample::SlowLine::seconds = 0;
    game.run(3);
    EXPECT_EQ(shownPerch(game), keptPerch(game.player()));
}

TEST_F(MiniGames, ALostAnswerIsSeenOnceTheLineIsTakenUp) {
    MiniGameBatMainFrame::m_pThis->Show();
    ASSERT_TRUE(game.runUntil([] { return !player().GetBatCards().empty(); }));
    game.run(1);
    const std::vector<int> order = winningOrder(player().GetBatCards());
    sample::SlowLine::seconds = 1000;
    tapCard(game, order.at(0));
    // The server has already taken the card; just its answer is lost. Once the line is back, the
    // screen has to show the card without another tap.
    loseLine();
    EXPECT_EQ(keptPerch(game.player()).size(), 1u);
    EXPECT_EQ(shownPerch(game), keptPerch(game.player()));
    // The wait for the lost answer must not block the board, so the next card can be taken as
    // usual.
    tapCard(game, order.at(1));
    game.run(2);
    EXPECT_EQ(keptPerch(game.player()).size(), 2u);
    EXPECT_EQ(shownPerch(game), keptPerch(game.player()));
}

TEST_F(MiniGames, ThePassOpensTheSeventhPlaceAndANewLoginKeepsIt) {
    const auto isLocked = [&] {
        return game.control("MiniGameBatMainFrame", "CanvasMain.CanvasSlot.ImageLock")->isVisible();
    };
    // Set before anything is opened, so that he can pay for the pass below.
    game.player()["diamonds"] = 500;
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(1);
    EXPECT_TRUE(isLocked());
    game.tap("MiniGameBatMainFrame", "#ButtonBP");
    game.run(1);
    RequestMiniGameCommonBPVipBuy(Activity_Bat);
    game.run(1);
    game.tap("MiniGameCommonBPFrame", "FormBaseMain.ButtonClose");
    game.run(3);
    EXPECT_FALSE(isLocked());
    logInAgain(game);
    // A login empties what the client knew of the pass. That the seventh place is open afterwards
    // can therefore come only from the server's answer to hear().
    EXPECT_EQ(player().GetBPData(Activity_Bat), nullptr);
    hear();
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(1);
    EXPECT_FALSE(isLocked());
    EXPECT_FALSE(player().GetBatCards().empty());
}
