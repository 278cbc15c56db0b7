// What the main screen shows besides the city: tasks, limited offers and modes, and pop-ups.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Mail/Player_NoticeEmail.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/Net/NetCenter/SevenDayHandler.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Main/SevenDayFrame.h"
#include "sample/server/Notice.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

// Unlike the mailbox tests, this fixture doesn't enter the city. The tests do it themselves,
// because many must first change the player's record or the server's clock.
struct MainScreen : testing::Test {
    // A path that leads to no control counts as invisible. A test that expects something to be
    // hidden should therefore have seen it visible before, as the one about the offer does with
    // its dot.
    bool isVisible(const char* path) {
        const D_Control* control = game.control("MainUIStyle1", path);
        return control && control->IsVisibleEx();
    }
    void touch(const char* path) {
        game.tap("MainUIStyle1", path);
        game.run(0.5f);
    }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen); }
    Game game;
};

// The message that opens modes for several players, each for so many seconds.
Message openFunctions(std::initializer_list<std::pair<u8, u32>> functions) {
    Message message(6167, 1024);
    // The entries start at byte 16 and take 8 bytes each: the mode, a 1, and from the fifth byte
    // the seconds. For two modes they lie at 16 and 24, and byte 4 holds the count. A message of
    // 1024 bytes has room for 126.
    size_t at = 16;
    for (auto [function, seconds] : functions) {
        message.set<u8>(at, function).set<u8>(at + 1, 1).set<u32>(at + 4, seconds);
        at += 8;
    }
    return message.set<u32>(4, u32(functions.size()));
}

}  // namespace

TEST_F(MainScreen, AFinishedTaskIsClaimedByATouchAndThePlayerGetsWhatItSays) {
    constexpr int Finished = 1, Reward = 400;  // the reward is in coins
    game.player()["mainTasks"]["done"][std::to_string(Finished)] = true;
    game.enterCity();
    const int before = GetMainPlayer()->GetMoney();
    // The button toggles, so it is touched only if the list is folded. Otherwise the touch would
    // hide what the test needs.
    if (!isVisible("#TaskCanvas")) touch("#ButtonMainTaskToggle");
    ASSERT_TRUE(isVisible("#TaskCanvas"));
    touch("#TaskListBox[0].0");
    game.run(1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), before + Reward);
    // The coins above are the client's view; this makes sure the server has noted the claim as
    // well.
    EXPECT_TRUE(game.player()["mainTasks"]["taken"].isMember(std::to_string(Finished)));

    touch("#TaskListBox[0].0");  // the next task isn't done, so a tap opens its page
    EXPECT_TRUE(isShown("TaskCollectionFrame"));
}

TEST_F(MainScreen, ListsModesWhileTheyAreOpen) {
    game.server->now = [] { return i64(3600) * 480'000 + 3400; };  // the contests' seasons are over
    game.enterCity();
    // Mode 16 closes after 5 seconds and mode 21 stays. The checks up to the unfolded list come
    // about 2 seconds in, while both are open; the 5 seconds after them carry the first past its
    // end.
    game.receive(openFunctions({{16, 5}, {21, 5000}}));
    game.run(1.5f);
    ASSERT_TRUE(isVisible("#CanvasLimitActivities"));
    const auto* list = dynamic_cast<D_ListBox*>(game.control("MainUIStyle1", "#ListBoxLimitActivities"));
    ASSERT_TRUE(list);
    EXPECT_EQ(list->Count(), 1) << "folded";
    touch("#BtnArrows");
    // The two modes from the message and four that need none. Folded, the list had a single row.
    EXPECT_EQ(list->Count(), 6) << "some are always open";
    // 5000 seconds are 1 hour, 23 minutes and 20 seconds, so the few that have passed don't change
    // the hour.
    EXPECT_EQ(game.text("MainUIStyle1", "#ListBoxLimitActivities[2].CanvasCell1.LabelTime").substr(0, 2), "1h");
    game.run(5);
    EXPECT_EQ(list->Count(), 5) << "one has closed";
}

// The server tells of the reward while the game is still loading.
TEST_F(MainScreen, ARewardOfTheFirstDaysIsMarkedAfterEachLogin) {
    game.player()["sevenDays"]["done"]["14"] = true;
    game.enterCity();
    // The reward was there at the first login already. The mark has to return after the second one
    // too, and it may take a while, hence the wait.
    logInAgain(game);
    EXPECT_TRUE(game.runUntil([this] { return isVisible("#SevenDayCanvas.CanvasRedTip"); }));
}

TEST_F(MainScreen, AnOfferOfTheFirstDaysIsMarkedUntilItWasSeen) {
    constexpr const char *Dot = "#SevenDayCanvas.CanvasRedTip", *Offer = "17";
    game.player()["sevenDays"]["done"][Offer] = true;
    game.enterCity();
    ASSERT_TRUE(game.runUntil([&] { return isVisible(Dot); }));
    SevenDayFrame::m_pThis->Show();
    game.run(0.5f);
    // The offer is on this tab. Looking at it is enough to clear the dot; nothing is claimed.
    game.tap("SevenDayFrame", "MainCanvas.EveryDayTaskCanvas.TabCanvas_3");
    SevenDayFrame::m_pThis->Close(false);
    EXPECT_FALSE(isVisible(Dot));
    // For the server the task is still done, so its answer would light the dot again if the client
    // didn't remember that the offer was seen.
    RequestTargetTaskInfo();
    game.run(1);
    EXPECT_FALSE(isVisible(Dot)) << "the server has told the tasks anew";
}

TEST_F(MainScreen, OtherLayoutsHaveADotAndAGroundInTheEntries) {
    game.enterCity();
    if (!isVisible("#TaskCanvas")) touch("#ButtonMainTaskToggle");
    // Adds an empty canvas under the name that another layout would use. The returned pointer lets
    // the test change the part and look at it later.
    const auto add = [this](const char* entry, const char* name) {
        const auto part = engine::Ptr<D_Canvas>::take(new D_Canvas(10, 10));
        dynamic_cast<D_Canvas*>(game.control("MainUIStyle1", entry))->Append(part.get(), name);
        return part;
    };
    const auto dot = add("#HeroManualCanvas", "ImgTip"), ground = add("#MainTaskCanvas", "ImgBk");
    const D_Control* usual = game.control("MainUIStyle1", "#HeroManualCanvas.CanvasRedTip");
    // Starts as the opposite of the usual dot, so the two can agree later only if the screen has
    // updated this one.
    dot->setVisible(!usual->isVisible());
    // A scale far too large, which shows below whether the ground was really fitted to the list.
    ground->setScaleY(7);
    game.run(1.5f);
    EXPECT_EQ(dot->isVisible(), usual->isVisible());
    // Folding and unfolding makes the screen measure the list again and leaves it open as before.
    touch("#ButtonMainTaskToggle");
    touch("#ButtonMainTaskToggle");
    EXPECT_LE(ground->getScaleY(), 1) << "as high as the list of tasks";
}

TEST_F(MainScreen, MoreButtonsFoldAway) {
    game.enterCity();
    // The test compares with the state it finds, so it holds whether the buttons start folded or
    // not.
    const bool before = isVisible("#SettingsCanvas");
    touch("#ButtonMoreButtons");
    EXPECT_NE(isVisible("#SettingsCanvas"), before);
    touch("#ButtonMoreButtons");
    EXPECT_EQ(isVisible("#SettingsCanvas"), before);
}

TEST_F(MainScreen, LettersComeUpOneAfterTheOther) {
    game.enterCity();
    Message letters(1116, 1024);
    // Byte 4 holds the number of letters. The letters follow from byte 8, each sizeof(NoticeEmail)
    // long, with 256 bytes of text and then the number by which it is deleted.
    letters.set<i32>(4, 2);
    letters.text(8, 256, "The bridge is open again.").text(8 + sizeof(NoticeEmail), 256, "So is the mill.");
    letters.set<i32>(8 + 256, 71).set<i32>(8 + sizeof(NoticeEmail) + 256, 72);
    game.receive(letters);
    game.run(0.5f);
    constexpr const char *Frame = "NoticeEmailFrame", *Content = "CanvasMain.CanvsTop.InfoCanvs.ContentLabel";
    ASSERT_TRUE(isShown(Frame));
    EXPECT_EQ(game.text(Frame, Content), "The bridge is open again.");
    game.tap(Frame, "CanvasMain.OkBtn");
    game.run(0.5f);
    EXPECT_EQ(game.text(Frame, Content), "So is the mill.");
    game.tap(Frame, "CanvasMain.OkBtn");
    game.run(0.5f);
    EXPECT_FALSE(isShown(Frame));
    // Each letter that is confirmed must be deleted on the server. Comparing the whole list also
    // catches a wrong order or a request sent twice.
    std::vector<i32> deleted;
    for (const Message& request : game.requests())
        if (request.id() == 1104) deleted.push_back(request.as<MSG_REQUEST_DELETEEMAILINFO>().notice);
    EXPECT_EQ(deleted, (std::vector<i32>{71, 72}));
}

TEST_F(MainScreen, TheServersNoticeComesUpOnceAndIsForgottenWhenRead) {
    game.enterCity();
    // The "%s" belongs to the text that is filled in and must appear as it stands.
    sample::notify(*game.server, game.server->player()->user, sample::Notice_Elected, "100 %s");
    // Runs the server's task for notices at once instead of waiting for its turn.
    sample::ticks().at("notices")(*game.server->player());
    game.run(0.5f);
    ASSERT_TRUE(isShown("NoticeEmailFrame"));
    EXPECT_EQ(game.text("NoticeEmailFrame", "CanvasMain.CanvsTop.InfoCanvs.ContentLabel"),
              FormatText(GetTextInfo(sample::Notice_Elected), {"100 %s"}));
    game.tap("NoticeEmailFrame", "CanvasMain.OkBtn");
    // Long enough for the notice to come up again if it had not been forgotten.
    game.run(1.5f);
    EXPECT_FALSE(isShown("NoticeEmailFrame"));
    EXPECT_TRUE(game.player()["notices"].empty());
}

TEST_F(MainScreen, ANoticeFromBeforeTheLoginIsToldOnce) {
    Json::Value& notice = game.player()["notices"][0];
    notice["id"] = 1;
    notice["text"] = sample::Notice_Elected;
    game.enterCity();
    game.run(1);
    // The notice may be on the screen already or still waiting, depending on the moment, so both
    // are added up. One that was told twice would give 2.
    EXPECT_EQ(Player_NoticeEmail::m_pThis->GetNoticeEmails().size() + isShown("NoticeEmailFrame"), 1u);
}

TEST_F(MainScreen, TellsOfAResourceHowMuchFits) {
    game.enterCity();
    // Each amount lives in a different place, and all three differ, so a resource that reads the
    // wrong one is noticed.
    my<Player_Wealth>()->SetConsortiaWealth(321);
    GetMainPlayer()->GetConsortiaMySelf()->wealth = 654;
    my<Player_TowerDefence>()->GetTDInfo().heroExp = 987;
    // The first pair is written out because the compiler takes the type of the others from it.
    for (const auto& [resource, amount] : {std::pair(19, "321"), {18, "654"}, {99, "987"}}) {
        SCOPED_TRACE(resource);
        MainUIResTipInfoPopFrame::m_pThis->Show(resource);
        EXPECT_EQ(game.text("MainUIResTipInfoPopFrame", "#LabelAmount"), amount);
    }
    // Money has a limit, so it is shown as what the player has, a slash and what he can hold.
    MainUIResTipInfoPopFrame::m_pThis->Show(1);
    game.run(0.2f);
    EXPECT_EQ(game.text("MainUIResTipInfoPopFrame", "#LabelAmount"),
              std::to_string(GetMainPlayer()->GetMoney()) + "/" + std::to_string(GetMainPlayer()->GetMaxMoney()));
    // The same window is used again straight away, so the amount from the money must be hidden and
    // not just left unchanged.
    MainUIResTipInfoPopFrame::m_pThis->ShowAsResurrection();
    EXPECT_FALSE(game.control("MainUIResTipInfoPopFrame", "#LabelAmount")->IsVisibleEx());
}
