// The mailbox: letters and reports of battles.
#include "sample/server/Mail.h"
#include "Classes/DBC/StaticDB_Mail.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox_Binder.h"

namespace {

// The list of battles within EmailFrame. cell() adds the row and the part to it, so cell(1,
// "CanvasSelf.Label") ends in "BattleListBox[1].CanvasCell1.CanvasSelf.Label".
constexpr const char* Battles = "CanvasMain.EMailCanvss.CanvasMain.BattleListBox";
// Whoever fought both battles that SetUp puts into the mailbox. The records hold this number as a
// string.
constexpr i64 Neighbour = 9001;

// Each test starts in the city with no letters and two battle reports. What a test changes through
// game.player() is the server's record; what it reads through Player_Email, CItemMgr or the
// screens is the client's view. The two can differ until a message has passed between them, and
// several tests below depend on that.
struct Mail : testing::Test {
    void SetUp() override {
        game.player()["letters"] = Json::Value(Json::arrayValue);  // removes the letter that welcomes new players
        // The newest report goes first, so mails[0] on the server and row 0 on the screen are the
        // same battle. Tests that write their own reports keep this order too.
        for (int id : {2, 1}) {
            Json::Value mail;
            mail["id"] = id;
            mail["user"] = std::to_string(Neighbour);
            // Battle 2 gets 0x80 | 60 = 188 and must still show "60%", so the high bit may not
            // leak into the percentage. Battle 1 has the plain value 20.
            mail["result"] = id == 2 ? 0x80 | 60 : 20;
            // The newer battle is worth 200 and the older 100, so the amount on the screen tells
            // which row is which.
            mail["money"] = 100 * id;
            mail["info"] = "1,3;1,2;";
            game.player()["mails"].append(mail);
        }
        game.enterCity();
        game.run(0.5f);
    }
    // A fatal failure inside a helper ends just that helper. That is why the tests wrap their taps
    // in ASSERT_NO_FATAL_FAILURE: otherwise they would go on with a screen that isn't there.
    void tap(const std::string& screen, const std::string& path) { game.tap(screen, path, 0.6f); }
    std::string cell(int row, const char* path) {
        return std::string(Battles) + "[" + std::to_string(row) + "].CanvasCell1." + path;
    }
    // Hands a letter to the server for the player who is logged in, then lets the game run for a
    // moment, because the tests look at the client right after it.
    void send(const sample::Letter& letter) {
        sample::send(*game.server, game.server->player()->user, letter);
        game.run(0.2f);
    }
    // This is the client's count. The server keeps its own in the player's record.
    static int held(u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen) > 0; }
    Game game;
};

}  // namespace

TEST_F(Mail, TellsOfBattlesAndOpensTheirReports) {
    // The reports carry nothing but the number 9001, so the name has to be looked up in the other
    // player's record.
    game.server->player(std::to_string(Neighbour))["name"] = "Mira";
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    EXPECT_EQ(game.text("EmailFrame", cell(0, "CanvasEnemy.LabelName")), "Mira") << "as she is called now";
    EXPECT_EQ(game.text("EmailFrame", cell(0, "CanvasRes.LabelRes1")), "-200") << "the newest comes first";
    EXPECT_EQ(game.text("EmailFrame", cell(0, "CanvasSelf.Label")), "60%");
    EXPECT_EQ(game.text("EmailFrame", cell(1, "CanvasSelf.Label")), "20%");
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", cell(0, "CanvasButtons.ButtonReport")));
    ASSERT_TRUE(isShown("BattleReportFrame"));
    EXPECT_EQ(game.text("BattleReportFrame", "CanvasCenter.CanvasRes.CanvasMoney.LabelNum"), "-200");
    // This flag belongs to the report that was opened. The count of new mail below follows another
    // rule: the second report was listed but not opened, and it isn't counted either.
    EXPECT_TRUE(game.player()["mails"][0]["read"].asBool());
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    EXPECT_TRUE(isShown("EmailFrame"));
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "FormBaseMain.ButtonClose"));
    send({.title = "From afar", .goods = "1,0,500"});
    EXPECT_EQ(Player_Email::m_pThis->GetNewEmailCount(), 1) << "he has seen both battles";
}

TEST_F(Mail, LeadsToWhoeverAttacked) {
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", cell(0, "CanvasButtons.ButtonVisit")));
    // The visit leaves the city and its screens behind. Nothing taps the mailbox after the return,
    // so it has to come back by itself.
    ASSERT_TRUE(game.enter(State_Visit));
    game.run(1);
    ASSERT_NO_FATAL_FAILURE(tap("VisitFrame", "VisitCanvs.CanvasExit"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(isShown("EmailFrame")) << "he goes on reading";
}

TEST_F(Mail, BringsGiftsOnce) {
    constexpr u16 Item = 112;
    // Goods are written as kind, number and amount, with semicolons between them: here three of
    // item 112, and 500 in money, which needs no number.
    send({.title = "From afar", .goods = "5,112,3;1,0,500"});
    // Both are read after the letter has arrived, so a gain further down can come from the button
    // alone.
    const int items = held(Item), money = GetMainPlayer()->GetMoney();
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    const std::string letter = "CanvasMain.NewEmailCanvas.RightCanvs.";
    EXPECT_EQ(game.text("EmailFrame", letter + "TitleLabel"), "From afar") << "what is new comes first";
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", letter + "GetBtn"));
    EXPECT_EQ(held(Item), items + 3);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + 500);
    EXPECT_FALSE(game.control("EmailFrame", letter + "GetBtn")->IsTouchEnable());
    // The button no longer reacts, so this asks the server directly, as a repeated request would.
    // The letter has number 1 because SetUp emptied the letters. The second request must add
    // nothing.
    RequestEmailGoods(1, Email_Goods);
    game.run(0.3f);
    EXPECT_EQ(held(Item), items + 3);
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", letter + "DelBtn"));
    EXPECT_TRUE(Player_Email::m_pThis->GetLetters(Email_Goods).empty());
}

// 2000 of an item with 999 to a stack need at least three portions, such as 999, 999 and 2. The
// test goes through every letter and all its goods, so it doesn't matter whether the portions
// share a letter.
TEST_F(Mail, BringsNoMoreAtOnceThanAStackHolds) {
    constexpr int Stack = 999;
    send({.title = "From afar", .goods = "5,112,2000;1,0,500"});
    int items = 0;
    for (const auto& [id, letter] : Player_Email::m_pThis->GetLetters(Email_Goods))
        for (const TypeResInfoBig& goods : letter.goods) {
            EXPECT_LE(goods.amount, Stack);
            // The 500 in money has to obey the limit above as well, but it would spoil the sum of
            // the items.
            items += goods.kind == GoodsKind::Item ? goods.amount : 0;
        }
    EXPECT_EQ(items, 2000);
}

TEST_F(Mail, BeginsWithTheFirstLetterThatCameAndStaysAtIt) {
    const std::string letter = "CanvasMain.NewEmailCanvas.RightCanvs.";
    send({.title = "Taken", .goods = "1,0,10"});
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", letter + "GetBtn"));
    // The mailbox is shut while the second letter arrives, so the next opening has to choose a
    // letter afresh.
    EmailFrame::m_pThis->Close(false);
    send({.title = "Waiting", .goods = "1,0,10"});
    Player_Email::m_pThis->ClearEmail();  // as after a login: the letters come one by one, and the taken one first
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    EXPECT_EQ(game.text("EmailFrame", letter + "TitleLabel"), "Taken");
    // This one arrives while the mailbox is open. The list grows, but the letter on display must
    // not change.
    send({.title = "Newest", .goods = "1,0,10"});
    EXPECT_EQ(game.text("EmailFrame", letter + "TitleLabel"), "Taken") << "he is reading it";
}

TEST_F(Mail, ShowsAllOfManyGifts) {
    std::string goods = "5,112,1";
    // Nine more after the first make ten gifts, at the indexes 0 to 9. They are all alike and
    // still need a row each, or there would be no row 9 to scroll to.
    for (int more = 0; more < 9; ++more) goods += ";5,112,1";
    send({.title = "From afar", .goods = goods});
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    auto* gifts = dynamic_cast<D_ListBox*>(game.control("EmailFrame", "CanvasMain.NewEmailCanvas.RightCanvs.ItemList"));
    ASSERT_TRUE(gifts);
    gifts->AdjustViewAtIndex(9);
    game.run(0.2f);
    EXPECT_TRUE(gifts->GetTableView()->IsInSight(9));
}

TEST_F(Mail, ShowsWhatCameWhileAnotherScreenCoveredIt) {
    send({.title = "Older", .goods = "1,0,10"});
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    // The shop lies over the mailbox while the next letter comes. Once it closes, the mailbox must
    // show the new count without being opened again.
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    send({.title = "Newer", .goods = "1,0,10"});
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_EQ(game.text("EmailFrame", "CanvasMain.CanvasTab_2.Label"), "2/80");

    // Now the mailbox itself is closed when the letter comes, and ShowFrame brings it back without
    // a tap on the main screen. That way must bring the count up to date too.
    EmailFrame::m_pThis->Close(false);
    send({.title = "Newest", .goods = "1,0,10"});
    EmailFrame::m_pThis->ShowFrame();
    game.run(0.5f);
    EXPECT_EQ(game.text("EmailFrame", "CanvasMain.CanvasTab_2.Label"), "3/80") << "as after a battle's video";
}

TEST_F(Mail, ANewLetterOpensItsTab) {
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    // With no letters there is nothing to show among the gifts, so the mailbox opens at the
    // battles.
    ASSERT_TRUE(game.control("EmailFrame", "CanvasMain.EMailCanvss")->isVisible());
    send({.title = "From afar", .goods = "1,0,10"});
    // Going back to the battles by hand gives the next letter a tab to switch away from. Without
    // this step the last check could pass thanks to the first letter.
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "CanvasMain.CanvasTab_1"));
    ASSERT_TRUE(game.control("EmailFrame", "CanvasMain.EMailCanvss")->isVisible());
    send({.title = "Again", .goods = "1,0,10"});
    EXPECT_TRUE(game.control("EmailFrame", "CanvasMain.NewEmailCanvas")->isVisible());
}

TEST_F(Mail, ShowsOlderLettersBesideOneThatHasJustCome) {
    Player_Email* mail = Player_Email::m_pThis;
    send({.title = "Older", .goods = "1,0,10"});
    // This empties the client's list, while the server still has the older letter.
    mail->ClearEmail();  // as a login does
    send({.title = "Newer", .goods = "1,0,10"});
    // The client knows just the letter that was announced. A list that isn't empty is therefore no
    // proof that it is complete, and opening the mailbox must still fetch the rest.
    ASSERT_EQ(mail->GetLetters(Email_Goods).size(), 1u);
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    EXPECT_EQ(mail->GetLetters(Email_Goods).size(), 2u);
}

TEST_F(Mail, AsksBeforeGiftsAreLostAndTakesAllAtOnce) {
    constexpr u16 Item = 112;
    constexpr int Stack = 999;
    // Server and client each keep a count of the item, so both are set to 998: the record for the
    // one, a message for the other. If they differed, the question and the gift would rest on
    // different numbers.
    game.server->player()->player()["items"]["112"] = Stack - 1;
    game.receive(sample::Message(2501, 10).set<u16>(4, Item).set<u16>(6, Stack - 1));
    send({.title = "Too much", .goods = "5,112,3"});
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "CanvasMain.NewEmailCanvas.RightCanvs.GetBtn"));
    // 998 and 3 make 1001, two more than a stack holds. The player is asked first, and until he
    // agrees his count stays at 998.
    ASSERT_TRUE(isShown("StackOverrunTipsFrame"));
    EXPECT_EQ(held(Item), Stack - 1);
    ASSERT_NO_FATAL_FAILURE(tap("StackOverrunTipsFrame", "DetermineCanvas"));
    // What is over the limit is lost: he ends with 999, not 1001.
    EXPECT_EQ(held(Item), Stack);

    const int money = GetMainPlayer()->GetMoney();
    for (int i = 0; i < 3; ++i) send({.title = "More", .goods = "1,0,10"});
    send({.title = "Too much again", .goods = "5,112,3"});
    // Taking everything asks no question. The three letters with money give 10 each, and the one
    // whose items no longer fit the full stack is left unopened.
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "CanvasMain.NewEmailCanvas.RightCanvs.GetAllBtn"));
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money + 30);
    EXPECT_EQ(Player_Email::m_pThis->CountUnopened(Email_Goods), 1) << "what doesn't fit waits";
    EXPECT_TRUE(isShown("GainRewardPopFrame")) << "what has come is told";
}

TEST_F(Mail, MakesRoomByItselfBeforeItIsFull) {
    constexpr int NearlyAll = 75;
    send({.title = "Taken", .goods = "1,0,10"});
    // Taking its gift opens letter 1, which makes it the one letter that can go without a loss.
    RequestEmailGoods(1, Email_Goods);
    game.run(0.3f);
    // A reference into the server's record, so the size checked at the end is the one after the
    // server has tidied up.
    Json::Value& letters = game.player()["letters"];
    ASSERT_TRUE(letters[0]["opened"].asBool());
    // Copies of the first letter fill the record up to 75, numbered 2 to 75 and all unopened. One
    // opened letter among 74 waiting ones shows which the server picks.
    for (Json::Value waiting = letters[0]; letters.size() < NearlyAll; letters.append(waiting)) {
        waiting["id"] = letters.size() + 1;
        waiting["opened"] = false;
    }
    game.run(2);
    EXPECT_EQ(letters.size(), NearlyAll - 1u);
    EXPECT_FALSE(Player_Email::m_pThis->GetLetters(Email_Goods).contains(1));
}

TEST_F(Mail, LeadsToPagesAndCountsThemAsRead) {
    const std::string page = "http://127.0.0.1/news";
    // The body is full of signs that formatting, escaping or markup could trip over. The letter
    // has to arrive in spite of them. Its address puts it among the links instead of the gifts.
    send({.title = "News", .body = "%s%n \\ <b>", .address = page});
    EXPECT_EQ(Player_Email::m_pThis->CountUnopened(Email_Link), 1);
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    // A link counts as opened as soon as the mailbox shows it, whereas a gift waits until it is
    // taken.
    EXPECT_EQ(Player_Email::m_pThis->CountUnopened(Email_Link), 0) << "it was seen";
    // Forgets earlier calls to the platform, so the address can be found only if the tap below
    // passed it on.
    game.platform.calls.clear();
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "CanvasMain.NewEmailCanvas.RightCanvs.GetBtn"));
    EXPECT_TRUE(std::ranges::any_of(game.platform.calls, [&](auto& call) { return call.find(page) != call.npos; }));
}

TEST_F(Mail, SpeaksThePlayersLanguageButLeavesNamesAlone) {
    constexpr int Arabic = 15;
    // The language must be set before sending, because the server stores the letter already
    // worded, and the test reads it from there.
    game.player()["language"] = Arabic;
    // Title and body each start again at the first word. The "%s" inside "Tall %s" is part of a
    // name: if the result were filled in a second time, "Your share" would land in it.
    send({.title = "%s",
          .body = "Your alliance %s goes on without you. %s has removed you.",
          .words = {"Tall %s", "Your share"}});
    const Json::Value& letter = game.player()["letters"][0];
    EXPECT_EQ(letter["title"].asString(), "Tall %s");
    EXPECT_EQ(letter["body"].asString(), "يواصل تحالف Tall %s طريقه من دونك. أخرجك منه Your share.");
}

TEST_F(Mail, WordsLettersByTheirNumbers) {
    constexpr int TwoPlaces = 126009, OnePlace = 943506;  // "Place %d by ... %s today!", "%s sends you ..."
    // The type decides how the body is read. For "3,7" type 49 puts 7 in the place and 3 in the
    // name, and type 73 does the reverse. Whatever follows "#" is dropped. Type 13 inserts the
    // body as it is, even with signs for formatting in it. For type 65 a third field decides
    // whether 0 stays "0" or becomes "1000+". An empty result is an expected outcome too, not a
    // failure.
    const struct {
        int type, content;
        const char *body, *expected;
    } cases[] = {
        {49, TwoPlaces, "3,7", "Place 7 by battle power belongs to 3 today!"},
        {73, TwoPlaces, "3,7#ignored", "Place 3 by battle power belongs to 7 today!"},
        {9, OnePlace, "#ignored", "The alliance sends you the card of a hero who has learnt a lot."},
        {13, OnePlace, "%{0} %s", "%{0} %s sends you the card of a hero who has learnt a lot."},
        {65, TwoPlaces, "3,0,1", "Place  by battle power belongs to 0 today!"},
        {65, TwoPlaces, "3,0", "Place  by battle power belongs to 1000+ today!"},
        {37, TwoPlaces, "4,Wick", ""},
        {1000, OnePlace, "0,0,0,0", "Nothing was reached this time."},
        {1000, OnePlace, "1,0,0,0", ""},
    };
    for (const auto& [type, content, body, expected] : cases) {
        T_EmailInfo wording;
        wording.Type = type;
        wording.Content = content;
        wording.Param = 943501;
        // Some types occur twice, so a failure names the body as well.
        EXPECT_EQ(EmailFrame::_getContentText(wording, body), expected) << type << ": " << body;
    }
}

// Each time the mailbox opens it asks for new reports. A gift that wasn't taken still counts as new.
TEST_F(Mail, ListsBattlesThatCameAfterTheFirstLook) {
    for (int look : {1, 2}) {
        ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
        EXPECT_EQ(Player_Email::m_pThis->GetBattles().size(), size_t(look == 1 ? 2 : 22));
        ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "FormBaseMain.ButtonClose"));
        if (look == 2) break;
        Json::Value mails(Json::arrayValue), one = game.player()["mails"][0];
        // The comma keeps both steps in the loop: each copy gets its number and is then appended,
        // from 22 down to 1.
        for (int id = 22; id >= 1; --id) one["id"] = id, mails.append(one);
        game.player()["mails"] = mails;
        send({.title = "From afar", .goods = "1,0,500"});
        // The number counts everything new: battles 3 to 22 are twenty, and the gift makes 21.
        game.receive(sample::Message(1112, 8).set<i32>(4, 21));
    }
    EXPECT_EQ(Player_Email::m_pThis->GetNewEmailCount(), 1) << "the gift waits";
}

// The letters come after the mail has opened, and lead to the tab of gifts.
TEST_F(Mail, AnAttackStaysNewThatTheOpeningMailOnlyPassedBy) {
    send({.title = "From afar", .goods = "1,0,500"});
    Player_Email::m_pThis->ClearEmail();  // as a login does
    // Here too the gift is included, so 3 means two attacks and one letter.
    game.receive(sample::Message(1112, 8).set<i32>(4, 3));
    // With slow answers the mailbox is already open at the battles when the letters arrive and
    // move it to the gifts. The player had no chance to read the list, so the attacks must stay
    // new.
    sample::SlowLine::seconds = 1;
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    game.run(3);
    // The delay is static and would outlast this test.
    sample::SlowLine::seconds = 0;
    EXPECT_TRUE(game.control("EmailFrame", "CanvasMain.NewEmailCanvas")->isVisible());
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "FormBaseMain.ButtonClose"));
    EXPECT_EQ(Player_Email::m_pThis->GetNewEmailCount(), 3) << "two attacks and the gift";
}

// The server keeps the thirty latest reports.
TEST_F(Mail, MissesNoneOfManyNewBattles) {
    Json::Value mail = game.player()["mails"][0];
    // The server first has reports 1 to 30, then 21 to 50. The client must end with 50 the second
    // time, so it keeps 1 to 20, which the server no longer has, and doesn't list 21 to 30 twice.
    for (int newest : {30, 50}) {
        Json::Value mails(Json::arrayValue);
        for (int id = newest; id > newest - 30; --id) {
            mail["id"] = id;
            mails.append(mail);
        }
        game.player()["mails"] = mails;
        // Called for its effect: what was sent before is dropped, so the count below covers this
        // opening alone.
        game.sent();
        ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
        EXPECT_TRUE(game.runUntil([=] { return Player_Email::m_pThis->GetBattles().size() == size_t(newest); }));
        // Gives a superfluous request the time to show up before the requests are counted.
        game.run(0.5f);
        EXPECT_EQ(std::ranges::count(game.sent(), 1102), 4) << "no page is asked for behind the last one";
        ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", "FormBaseMain.ButtonClose"));
    }
}

TEST_F(Mail, StaysAtTheBattlesWhileLettersArrive) {
    send({.title = "From afar", .goods = "1,0,500"});
    Player_Email::m_pThis->ClearEmail();  // as a login does
    // Whoever opens the mailbox for its battles stays there, unlike in the test above where a
    // letter switches the tab.
    EmailFrame::m_pThis->ShowBattles();
    // Waits until the letters are really there, since before that the battles would be visible in
    // any case.
    ASSERT_TRUE(game.runUntil([] { return !Player_Email::m_pThis->GetLetters(Email_Goods).empty(); }));
    EXPECT_TRUE(game.control("EmailFrame", "CanvasMain.EMailCanvss")->isVisible());
}
