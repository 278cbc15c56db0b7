// How players present themselves, and how they compare.
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Chat/ChatAcusationFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Profile/CelebritySubFrame.h"
#include "Classes/UI/Profile/PlayerBackAlertFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// SetUp repeats the tag's number as the text key "44", because the player's stored record lists
// items under their number in decimal. The two have to change together.
constexpr u16 NameTag = 44, Thanks = 3062;

// The player is already in the city when a test body starts, so whatever a body writes into
// game.player() reaches the record after the login. Checks look at two sides: game.player() is the
// stored JSON record, while my<...>() and GetMainPlayer() are what the game itself knows. Time has
// to pass through run() or tap() before the one can follow the other.
struct Profile : testing::Test {
    void SetUp() override {
        // The record is filled before enterCity(), so that the player comes in with one name tag
        // and enough credit to buy a frame.
        game.player()["items"]["44"] = 1;
        game.player()["credit"] = 5000;
        game.enterCity();
        game.run(0.5f);
    }
    // The tests read labels and records right after a tap, so the time for an answer is part of
    // it. Calls are wrapped in ASSERT_NO_FATAL_FAILURE, since a fatal failure inside a helper
    // leaves the helper alone and the test would go on with a missing control.
    void tap(const std::string& screen, const std::string& path) { game.tap(screen, path, 0.6f); }
    // Sends the request itself and so goes past the checks of the rename screen. A name that is
    // refused here was refused further on. The short run lets the answer arrive before the caller
    // compares names.
    void rename(std::string_view name) {
        MSG_REQUEST_RENAME request{};
        request.name(name);
        send(request);  // more than the screen lets through
        game.run(0.3f);
    }
    // Asks the game's own bag and not the stored record, so a check on it also shows that the game
    // has heard of the change.
    static int held(u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item); }
    static HeadInfo head() { return my<Player_Profile>()->GetHeadInfo(); }
    Game game;
};

}  // namespace

TEST_F(Profile, NameIsTakenOnceAndCostsATag) {
    // A copy as std::string keeps the old name while the player's name may change, and makes the
    // comparison below one of text instead of pointers.
    const std::string before = GetMainPlayer()->GetName();
    // An empty name, a taken name in other case, a line break, a zero-width space (E2 80 8B), a
    // space at the end, a no-break space (C2 A0) and a doubled space. Several of them look just
    // like "Wick of Hollow", whom SearchFindsPlayersByName finds. They are tried while the tag is
    // still held, so that a lack of tags can't be the cause of a refusal.
    for (const char* refused : {"", "wick OF hollow", "two\nlines", "Wick\xE2\x80\x8B of Hollow", "Wick of Hollow ",
                                "Wick\xC2\xA0of Hollow", "Wick  of Hollow"}) {
        rename(refused);
        EXPECT_EQ(GetMainPlayer()->GetName(), before) << refused;
        EXPECT_EQ(held(NameTag), 1);
    }
    // Percent signs and angle brackets are allowed in a name. It has to come back letter for
    // letter, neither formatted nor read as markup.
    rename("Lamp %s <b>");
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Lamp %s <b>");
    EXPECT_EQ(held(NameTag), 0);
    game.receive(sample::Message(2501, 10).set<u16>(4, NameTag));  // tells the game that the tag is used up
    rename("Another");
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Lamp %s <b>") << "there is no tag left";
}

// Takes the whole way by touch: avatar, personal page, name box, and the alert that asks again.
// The last check reads the page below, which has to show the new name without being opened anew.
TEST_F(Profile, RenamesOnHisOwnPage) {
    game.tap("MainUIStyle1", "#ForceCanvs.CanvasAvatarArea");
    game.run(0.6f);
    ASSERT_NO_FATAL_FAILURE(tap("PersonalCenterFrame", "#ButtonChange"));
    // The cast gives null both when the control is missing and when it is of another type. The
    // assertion stops the test before the box is used.
    auto* box = dynamic_cast<D_EditBox*>(game.control("CreateRoleFrame", "CanvasMain.NameEditBox"));
    ASSERT_TRUE(box);
    box->SetText("Ember");
    ASSERT_NO_FATAL_FAILURE(tap("CreateRoleFrame", "CanvasMain.CanvsOK"));
    ASSERT_NO_FATAL_FAILURE(tap("AlertFrame", "CanvasMain.SubMitCanvas"));
    EXPECT_STREQ(GetMainPlayer()->GetName(), "Ember");
    EXPECT_EQ(game.text("PersonalCenterFrame", "CanvasMain.CanvasInfo.LabelName"), "Ember");
}

TEST_F(Profile, FramesCostWhatIsShown) {
    constexpr u16 Twilight = 3;
    OpenScreen("PlayerAvatarFrame");
    ASSERT_NO_FATAL_FAILURE(tap("PlayerAvatarFrame", "#TabAvatarFrame"));
    // The third cell of the first row is taken to be Twilight. If the order of the list changes,
    // the check of ownership after the payment fails.
    ASSERT_NO_FATAL_FAILURE(tap("PlayerAvatarFrame", "#ListBoxAvatarFrame[0].CanvasCell3"));
    // The price comes from the button, so the test holds for whatever price the tables give: what
    // is charged has to be what was shown.
    const int price = std::stoi(game.text("PlayerAvatarFrame", "#ButtonPay.Label"));
    const u32 credit = GetMainPlayer()->GetCredit();
    ASSERT_NO_FATAL_FAILURE(tap("PlayerAvatarFrame", "#ButtonPay"));
    EXPECT_EQ(GetMainPlayer()->GetCredit(), credit - u32(price));
    ASSERT_TRUE(my<Player_Profile>()->IsAvalidAvatarFrame(Twilight));
    ASSERT_NO_FATAL_FAILURE(tap("PlayerAvatarFrame", "#ButtonChange"));
    EXPECT_EQ(head().frame, Twilight);

    // The end is put one second into the past, straight in the record. The game has to notice by
    // itself within the next run, take the frame off the head and put the default one there.
    game.player()["frames"]["3"] = u32(game.server->now() - 1);  // the frame's month is over
    game.run(0.5f);
    EXPECT_EQ(head().frame, StaticDB::GetDefaultAvatarFrameID());
    EXPECT_FALSE(my<Player_Profile>()->IsAvalidAvatarFrame(Twilight));
}

// A plain TEST, because the lost head has to be in the record before the player enters, and the
// fixture's SetUp has entered by then. It needs a suite name of its own, since GoogleTest doesn't
// let TEST and TEST_F share one.
TEST(ProfileHead, EndsWithTheLookThatBroughtIt) {
    constexpr u16 Lost = 12;  // no head for everybody, and the look has ended while the player was away
    Game game;
    game.player()["avatar"] = Lost;
    game.enterCity();
    game.run(0.5f);
    EXPECT_FALSE(my<Player_Profile>()->IsAvalidAvatar(Lost));
    EXPECT_EQ(my<Player_Profile>()->GetHeadInfo().avatar, StaticDB::GetDefaultAvatarHeroID());
}

TEST_F(Profile, ChosenHeroesStandOnTheCard) {
    // A request with nothing but zeros chooses no heroes. The empty places must not turn up as
    // heroes in the list.
    MSG_REQUEST_PLAYER_PROFILE_HERO nobody{};
    RequestShowHeroList(nobody);
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Profile>()->GetShowHeroes().empty());
    OpenScreen("PlayerChooseHeroFrame");
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerChooseHeroFrame", "#ListBoxHeroes[0].CanvasCell1"));
    // The order is shown as soon as a hero is touched, before the choice is confirmed. Only after
    // the confirmation are the game's list and the record compared.
    EXPECT_EQ(game.text("PlayerChooseHeroFrame", "#ListBoxHeroes[0].CanvasCell1.HeroNode.CanvasOrder.LabelOrder"), "1");
    ASSERT_NO_FATAL_FAILURE(tap("PlayerChooseHeroFrame", "#BtnConfirm"));
    EXPECT_EQ(my<Player_Profile>()->GetShowHeroes().size(), 1u);
    EXPECT_EQ(game.player()["shownHeroes"].size(), 1u);
}

// Somebody else's card and the user's own are the same window with different parts: the first
// hides the user's own buttons, the second hides what can be done to others. Both are opened by
// the same request, and just the id differs.
TEST_F(Profile, CardsShowWhoSomebodyIsToTheUser) {
    constexpr i64 Moth = 9004;
    const std::string card = "PlayerSummaryFrame";
    RequestPlayerInformation(Moth);
    game.run(0.5f);
    EXPECT_EQ(game.text(card, "#Name"), game.server->player("9004")["name"].asString());
    EXPECT_FALSE(game.control(card, "#SelfBtnCanvas")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap(card, "#HeroList[0].CanvasCell1"));
    EXPECT_TRUE(ChatHeroInfoFrame::m_pThis->IsShow());
    ChatHeroInfoFrame::m_pThis->Close(false);
    ASSERT_NO_FATAL_FAILURE(tap(card, "#BlackListCanvas"));
    // Opening the chat closes the card, so the card has to be asked for again before its block
    // button can be looked at.
    ASSERT_NO_FATAL_FAILURE(tap(card, "#ChatCanvas"));
    EXPECT_TRUE(ChatFrame::m_pThis->IsShow());
    EXPECT_FALSE(PlayerSummaryFrame::m_pThis->IsShow());
    RequestPlayerInformation(Moth);
    game.run(0.5f);
    EXPECT_FALSE(game.control(card, "#BlackListCanvas")->IsTouchEnable()) << "he is kept away already";

    RequestPlayerInformation(GetUserId());
    game.run(0.5f);
    EXPECT_EQ(game.text(card, "#Name"), GetMainPlayer()->GetName());
    EXPECT_FALSE(game.control(card, "#operateCanvas")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap(card, "#BtnHero"));
    ASSERT_NO_FATAL_FAILURE(tap("PlayerChooseHeroFrame", "#ListBoxHeroes[0].CanvasCell1"));
    ASSERT_NO_FATAL_FAILURE(tap("PlayerChooseHeroFrame", "#BtnConfirm"));
    // Choosing heroes from the card leads back to the card, which has to be still there after the
    // confirmation.
    EXPECT_TRUE(PlayerSummaryFrame::m_pThis->IsShow());
}

TEST_F(Profile, WhoIsOneTooManyIsntShownAsBlocked) {
    sample::Filled<MSG_RESP_ADDBLACKLIST> blocked;
    for (size_t n = 0; n < Player_Friends::MostBlocked; ++n) {
        // The ids run from 1 to MostBlocked, all different, so that each answer fills one more
        // place. One message object serves for all of them, with just the user changed.
        blocked->user = i64(n) + 1;
        game.receive(blocked);
    }
    RequestPlayerInformation(9004);
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#BlackListCanvas"));
    // The list is full, so the request can't succeed. The button has to stay usable, because a
    // dead button would say that the player is blocked.
    EXPECT_TRUE(game.control("PlayerSummaryFrame", "#BlackListCanvas")->IsTouchEnable());
}

TEST_F(Profile, AReportQuotesNobodyElse) {
    for (i64 author : {9003, 9004}) {
        // The words are set together with their author before the card is opened. The card is that
        // of 9004 both times.
        PlayerSummaryFrame::m_pThis->setReportContent(author, "Rude words");
        RequestPlayerInformation(9004);
        game.run(0.5f);
        ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#ReportCanvas"));
        const std::string quoted = game.text("ChatAcusationFrame", "AccusationEvidence.Evidencebk.EvidenceLab");
        // Both sides are true or both are false: for 9003 the words must not be quoted (false ==
        // false), for 9004 they must be (true == true).
        EXPECT_EQ(quoted == "Rude words", author == 9004);
        ChatAcusationFrame::m_pThis->Close(false);
    }
}

// Names of other players can't turn a window's direction of writing or break its lines.
TEST_F(Profile, NamesOfOthersAreOneReadableLine) {
    // The bytes E2 80 AE are U+202E, which turns the direction of writing. That mark has to
    // vanish, and the line break becomes two spaces, as the expected text shows.
    game.server->player("9004")["name"] = "Mo\xE2\x80\xAEth\nof Fen";
    RequestPlayerInformation(9004);
    game.run(0.5f);
    EXPECT_EQ(game.text("PlayerSummaryFrame", "#Name"), "Moth  of Fen");
    MSG_RANKUSERINFO ranked{};
    // The seven bytes are copied without a closing zero. The name ends properly because the braces
    // above have set the rest of the field to zero.
    std::string("Mo\xE2\x80\xAEth").copy(ranked.name.data(), ranked.name.size());
    EXPECT_EQ(ranked.Name(), "Moth");
}

TEST_F(Profile, FriendsAreChallengedFromTheirCards) {
    constexpr i64 Moth = 9004;
    game.player()["friends"]["9004"] = 1;
    RequestPlayerInformation(Moth);
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#BattleCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("BattleChooseFrame", "#BtnPlunder"));
    EXPECT_TRUE(game.player()["report"].asInt()) << "the battle has begun";
}

TEST_F(Profile, AChallengeThatIsPutOffLeavesTheMainScreen) {
    game.player()["friends"]["9004"] = 1;
    // With a time to wait on each hero nobody is fit to fight, so the window for reviving comes
    // between the challenge and the battle. Closing that window is what puts the challenge off.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) hero->reviveTime = 600;
    RequestPlayerInformation(9004);
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSummaryFrame", "#BattleCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("BattleChooseFrame", "#BtnPlunder"));
    ASSERT_NO_FATAL_FAILURE(tap("ReviveHeroFrame", "PopFrame.CloseImg"));
    const std::vector<std::string> shown = game.screens();
    EXPECT_TRUE(std::ranges::count(shown, "MainUIStyle1") || std::ranges::count(shown, "GameFrame"));
    EXPECT_FALSE(std::ranges::count(shown, "PlayerSummaryFrame"));
    EXPECT_FALSE(game.player()["report"].asInt());
}

TEST_F(Profile, SearchFindsPlayersByName) {
    OpenScreen("PlayerSearchFrame");
    game.run(0.5f);
    auto* box = dynamic_cast<D_EditBox*>(game.control("PlayerSearchFrame", "SearchView.TxtEdit"));
    ASSERT_TRUE(box);
    // The search takes the name in any case but wants the whole of it. "wick" alone finds nobody,
    // and the summary of the first search has to disappear again.
    box->SetText("wick of hollow");
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSearchFrame", "SearchView.BtnSearch"));
    EXPECT_EQ(game.text("PlayerSearchFrame", "SearchView.CanvasRet.PlayerSummary.Name"), "Wick of Hollow");
    box->SetText("wick");
    ASSERT_NO_FATAL_FAILURE(tap("PlayerSearchFrame", "SearchView.BtnSearch"));
    EXPECT_FALSE(game.control("PlayerSearchFrame", "SearchView.CanvasRet.PlayerSummary")->isVisible());
}

TEST_F(Profile, CelebritiesAreGreetedOnceADay) {
    const std::string greet = "CanvasMain.CanvasBody.Canvas1.BtnShowInfo";
    RankEntranceFrame::m_pThis->Show(Rank_Power);
    game.run(1.5f);
    ASSERT_NO_FATAL_FAILURE(tap("PowerRankSubFrame", greet));
    EXPECT_EQ(held(Thanks), 1);
    // The second greeting on the same day must bring no second gift, so the number stays at one.
    ASSERT_NO_FATAL_FAILURE(tap("PowerRankSubFrame", greet));
    EXPECT_EQ(held(Thanks), 1);
    EXPECT_TRUE(Player_Rank::m_pThis->IsWorshipped(Celebrity_Power));

    // Whole-number division cuts off the time of day, and adding 86400 seconds gives the next
    // midnight in UTC. For example, 100000 / 86400 is 1, which gives 86400, and then 172800.
    const i64 tomorrow = game.server->now() / 86400 * 86400 + 86400;
    // The server's clock is replaced by one that stands still at midnight. The value is captured
    // by copy, since the clock is asked long after this line.
    game.server->now = [=] { return tomorrow; };
    game.run(0.5f);
    EXPECT_GE(i64(my<Player>()->GetServerTime()), tomorrow);
    EXPECT_FALSE(Player_Rank::m_pThis->IsWorshipped(Celebrity_Power));
    EXPECT_GE(Player_Email::m_pThis->CountUnopened(Email_Goods), 1) << "yesterday's place is rewarded";
}

TEST_F(Profile, AnswersForAHallThatWasClearedAwayAreKeptForItsNextVisit) {
    RankEntranceFrame::m_pThis->Show(Rank_Power);
    game.run(1);
    FrameManager::m_pThis->PopToMain();
    game.run(1);
    DeleteUnusedScreens();
    // The rank's page has to be gone here, or the request below would find a window to fill. The
    // last two lines check nothing by themselves: the test passes if the answer is handled without
    // that window.
    EXPECT_FALSE(CelebritySubFrame::Of(Celebrity_Power));
    RequestCelebrityInfo();
    game.run(1);
}

TEST_F(Profile, RankingShowsThePageWithTheUser) {
    OpenScreen("PowerRankFrame");
    game.run(0.5f);
    const int rank = std::stoi(game.text("PowerRankFrame", "CanvasMain.PowerRankCellCanvas.CanvasMain.LabelRank"));
    // The rank is used to reckon a row. Nobody ranked would give (0 - 1) % 10 = -1, which is no
    // row.
    ASSERT_GT(rank, 0);
    // Ten rows make a page and ranks start at 1. Rank 23 stands in row 22 % 10 = 2, and rank 10 in
    // row 9.
    const std::string row = "CanvasMain.ListViewItems[" + std::to_string((rank - 1) % 10) + "].CanvasCell1.";
    EXPECT_EQ(game.text("PowerRankFrame", row + "PowerRankCellCanvas.CanvasMain.LabelName"),
              GetMainPlayer()->GetName());
    EXPECT_FALSE(game.control("PowerRankFrame", row + "PowerRankCellCanvas.CanvasMain.BtnAttack")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap("PowerRankFrame", "CanvasMain.NumPickerSerchCanvas.CanvasMin"));
    EXPECT_EQ(
        game.text("PowerRankFrame", "CanvasMain.ListViewItems[0].CanvasCell1.PowerRankCellCanvas.CanvasMain.LabelRank"),
        "1");
}

// Quick taps end on the page that was tapped last. The camps' ranking takes one after the other.
TEST_F(Profile, PagesAreAskedForAlsoWhileAnAnswerIsAwaited) {
    constexpr u16 Page = 1010;
    const auto askedBy = [&](const char* screen, u32 ranking, const char* next) {
        // Page requests get no answer from here on, so each tap falls into the time of waiting.
        // The first page is handed in below by the test itself.
        game.server->answer(Page, [](sample::Client&, const sample::Message&) {});
        OpenScreen(screen);
        game.receive(sample::Message(1011, 1008).set<u32>(4, ranking).set<i32>(20, 45).set<u8>(1002, 1));
        game.run(0.2f);
        // Called to empty the list, so that what was asked for while the screen opened isn't
        // counted with the taps.
        game.requests();
        for (int taps = 0; taps < 3; ++taps) game.tap(screen, next, 0.2f);
        std::vector<int> pages;
        for (const sample::Message& request : game.requests())
            if (request.id() == Page) pages.push_back(request.as<MSG_REQUEST_PLAYERRANK>().page);
        FrameManager::m_pThis->PopToMain();
        return pages;
    };
    // This ranking counts on from the page tapped last, so three taps ask for 1, 2 and 3. The
    // camps' ranking holds back further taps until an answer comes, and asks for page 1 once.
    EXPECT_EQ(askedBy("PowerRankFrame", 0, "CanvasMain.NumPickerSerchCanvas.CanvasAdd"), (std::vector{1, 2, 3}));
    EXPECT_EQ(askedBy("CampRankNewFrame", 7, "CanvasMain.PagePickerCanvas.ButtonNext"), std::vector{1});
}

TEST_F(Profile, AnnouncementsTakeNamesAsText) {
    sample::Message message(613, 256);
    message.set<i32>(4, 3);
    // Three entries of 64 bytes each, with the name 16 bytes into its entry: at 16, 80 and 144. A
    // name used as a format would read and write through arguments that nobody passed.
    for (int i : {0, 1, 2})
        message.text(64 * i + 16, 32, "%s%n%d")
            .set<u16>(64 * i + 48, 1)
            .set<u16>(64 * i + 50, u16(std::array{0, 3, 2}[i]));
    OpenScreen("PowerRankFrame");
    game.receive(message);
    game.run(1.5f);
    EXPECT_TRUE(game.control("MsgInfoFrame", "BulletinCanvas")->isVisible()) << "it runs over a window, too";
}

TEST_F(Profile, NewFramesAreMarkedOnTheDevice) {
    constexpr u16 Dawn = 5;
    constexpr const char* Marks = "RedTipPlayerAvatarFrame";
    const u32 now = u32(game.server->now());
    const auto tell = [&](u32 end) {
        game.receive(sample::Message(6348, 16).set<u32>(4, now).set<u32>(8, end).set<u16>(12, Dawn));
    };
    tell(0);
    EXPECT_TRUE(my<Player_Profile>()->IsRedPlayerAvatarFrame(Dawn));
    // Marks are kept on the device as numbers, each followed by a comma, under the name in Marks.
    EXPECT_EQ(LoadLocalData(Marks), "5,");
    // Frame 0 has no mark. Removing it reports false and must leave the mark of Dawn alone, which
    // the next line then removes.
    EXPECT_FALSE(my<Player_Profile>()->RemoveRedPlayerAvatarFrame(0));
    EXPECT_TRUE(my<Player_Profile>()->RemoveRedPlayerAvatarFrame(Dawn));
    EXPECT_EQ(LoadLocalData(Marks), "");
    tell(now);
    EXPECT_FALSE(my<Player_Profile>()->IsAvalidAvatarFrame(Dawn)) << "it ends at that very second";
}

TEST_F(Profile, WhoComesBackSeesEachGift) {
    constexpr size_t Gifts = 400, Size = 6;
    sample::Message message(6005, 448);
    u8 count = 0;
    // The amounts differ, so that the second place can be told from the first: a 7 there proves
    // that the second gift was read from its own bytes.
    for (u16 amount : {3, 7}) {
        // The first gift lies at 400 and the second at 406. The count is raised after its use, and
        // goes into the message once both are written.
        const size_t at = Gifts + Size * count++;
        message.set<u16>(at, amount).set<u16>(at + 2, 112).set<u8>(at + 4, 5);
    }
    game.receive(message.set<u8>(4, count));
    PlayerBackAlertFrame* alert = PlayerBackAlertFrame::m_pThis;
    // CheckToShow is tried again on each pass as long as the alert isn't up. Once it is shown, the
    // condition holds without another try.
    ASSERT_TRUE(game.runUntil([=] { return alert->IsShow() || alert->CheckToShow(); }));
    const std::string second = "CanvasMain.CanvasContent.FirstCanvas.ItemsCanvas.Item_2.ItemNewCanvas.LabelNum";
    EXPECT_NE(game.text("PlayerBackAlertFrame", second).find('7'), std::string::npos);
}
