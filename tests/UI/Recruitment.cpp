// The Hall of Names, by touches alone: what a draw brings, and that nothing is paid for what doesn't come.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "sample/server/Draws.h"
#include "sample/server/Purse.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

using sample::Message;

namespace {

// Item numbers. The record lists items under the number as text, so they go through std::to_string
// wherever kept("items") is used.
constexpr int Ticket = 3326, HeroCoin = 2234;
constexpr const char *Hall = "HeroRecruitNewFrame", *Exhibit = "HeroRecruitExhibitFrame",
                     *Extraction = "HeroRecruitNew2Frame", *OlderHall = "HeroRecruitNew2";
constexpr const char *FirstPool = "#CenterNodes.InfiniteCanvs.BtnList.BtnCanvas1",
                     *SecondPool = "#CenterNodes.InfiniteCanvs.BtnList.BtnCanvas2";
// The ordinary pools share one pair of buttons, while the extraction has its own pair on its own
// screen. Code that goes through the pools has to pick the pair that fits the screen.
constexpr const char *One = "#CenterNodes.RecruitCanvas.BtnList.BtnCanvas1",
                     *Ten = "#CenterNodes.RecruitCanvas.BtnList.BtnCanvas2",
                     *ExtractOne = "#CenterNodes.CanvasDrawAdvancedHero.BtnList.BtnCanvas1",
                     *ExtractTen = "#CenterNodes.CanvasDrawAdvancedHero.BtnList.BtnCanvas2";

// There is no SetUp that enters the city, because many tests must fill the record first. The usual
// order is kept() for what the player already owns, enter(), earn() for what he gets while
// connected, open() for a pool, and then taps. Heroes, prices and items are then compared between
// the game and the record.
struct Recruitment : testing::Test {
    void enter() {
        kept("recruits")["welcomed"] = true;
        game.enterCity();
        // These marks are global and outlast a test, so each test starts by setting them anew.
        // With heroSkip the slow reveal is left out. A heroMethod of 0 brings heroes and 1 brings
        // cards. Tests that want other values must set them after enter().
        g_ScreenMarks.heroSkip = true;
        g_ScreenMarks.heroMethod = 0;
    }
    // Changes the purse of the player who is connected, so it belongs after enter(). The amount
    // may be negative, to make somebody poor.
    void earn(sample::E_Kind kind, int amount) {
        sample::change(*game.server->player(), kind, amount);
        game.run(0.1f);
    }
    void open(E_HeroFrameRecruitNewTab pool) {
        HeroRecruitNewFrame::m_pThis->Show(pool);
        game.run(1);
        ASSERT_TRUE(isShown(Hall));
    }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 2); }
    // For draws that ask before they take payment. If no alert is up, the test fails here and
    // nothing is touched.
    void confirm() {
        ASSERT_TRUE(isShown("PayAlertFrame"));
        tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    }
    // Reads the price off the button, so that the tests compare payments with what the player saw
    // and need no prices of their own.
    int shownPrice(const std::string& screen, const std::string& button) {
        return std::stoi(game.text(screen, button + ".CanvasRes.LabelCount"));
    }
    // Counts the heroes the game knows. The record has its own list under kept("heroes"), and the
    // two can differ while an answer is on its way.
    int heroes() { return int(player->GetHeroList().size()); }
    Json::Value& kept(const char* name) { return game.player()[name]; }
    // An item the player never had is a null value in the record, which counts as 0.
    int items(int item) { return kept("items")[std::to_string(item)].asInt(); }
    // How many requests for draws the game has sent.
    int draws() {
        constexpr u16 Draws[] = {1502, 1538, 6096, 6211, 6170, 6172};
        return int(std::ranges::count_if(game.sent(), [&](u16 id) { return std::ranges::count(Draws, id); }));
    }
    // Tries both buttons of all four pools and counts the draws that were really sent. Requests
    // from before are dropped by the first call. The caller sets up the reason why nothing may be
    // sent.
    int drawsOfAllPools() {
        game.sent();
        for (int tab : {1, 2, 3, 4}) {
            tap(Hall, FormatText("#TabListBox[%d].ItemCanvas", {tab}));
            const bool extracts = tab == 4;
            const char* hall = extracts ? Extraction : Hall;
            // Buttons that aren't visible are passed over. Whatever a tap opens is closed from the
            // top until the hall is in front again, so that the next tap lands on the hall.
            for (const char* button : {extracts ? ExtractOne : One, extracts ? ExtractTen : Ten}) {
                if (game.control(hall, button)->IsVisibleEx()) tap(hall, button);
                while (game.screens().back() != hall) FrameManager::m_pThis->GetShowFrames().back()->Close(false);
            }
        }
        return draws();
    }
    // Fills the hall with heroes, and leaves `more` places free.
    void leavePlaces(int more) {
        Json::Value& heroes = kept("heroes");
        // Twenty places are reckoned with. For leavePlaces(5) heroes are added until there are 15,
        // and for leavePlaces(0) until there are 20. It has to run before enter(), so that the
        // player comes in with them.
        while (int(heroes.size()) + more < 20) {
            Json::Value& hero = heroes.append(Json::objectValue);
            // The size is taken after the new entry was added, so the first hero in an empty list
            // gets the number 1, not 0.
            hero["id"] = heroes.size();
            hero["base"] = 11;
        }
    }
    // Pays for ten draws. The answer is lost on its way.
    void loseAnswer(u16 request) {
        // The real answer is run first, so the draw is paid for and written into the record.
        // Silence begins right after it, and the game hears nothing of what it has paid. The
        // request's number is captured by copy, because the server calls this after the function's
        // own values may be gone.
        game.server->answer(request, [=, this](sample::Client& client, const Message& asked) {
            sample::answers().at(request)(client, asked);
            game.server->isSilent = true;
        });
        game.tap(Hall, Ten);
        // The silence may be waited out only after the draw was booked. Otherwise the request
        // itself could be lost, and the test would show something else.
        EXPECT_TRUE(game.runUntil([&] { return game.server->isSilent; }));
        outlastSilence(game);
    }
    int comeAfterSilence(u16 request) {
        const int before = heroes();
        loseAnswer(request);
        EXPECT_TRUE(game.runUntil([&] { return heroes() > before; }));
        // The extra time gives a draw that was wrongly made twice the chance to show up in the
        // count.
        game.run(3);
        EXPECT_EQ(kept("heroes").size(), Json::ArrayIndex(heroes()));
        return heroes() - before;
    }

    Game game;
    // Game must be declared before this line: members are set up in the order of their
    // declaration, and the player is asked for once the game exists.
    PlayerBase* player = GetMainPlayer();
};

}  // namespace

TEST_F(Recruitment, OneIsFreeAndTheNextOnesCostWhatTheButtonsSay) {
    enter();
    // The player starts with 300, so this makes 5000. The same 300 is taken away in
    // NobodyComesToAPoorAltar to leave nothing.
    earn(sample::Credit, 4700);
    open(Recruit_Credit);
    const int before = heroes();
    tap(Hall, One);
    ASSERT_TRUE(isShown(Exhibit));
    EXPECT_EQ(heroes(), before + 1);
    // The first draw was free, so the credit is untouched. The two draws that follow are made from
    // the exhibit's own buttons and are paid for.
    EXPECT_EQ(kept("credit"), 5000);

    const int price = shownPrice(Exhibit, "CanvasBase.TwoCanvas.Btn0");
    tap(Exhibit, "CanvasBase.TwoCanvas.Btn0");
    confirm();
    EXPECT_EQ(heroes(), before + 2);
    EXPECT_EQ(kept("credit"), 5000 - price);

    const int priceOfTen = shownPrice(Exhibit, "CanvasBase.TwoCanvas.Btn1");
    // Ten at once have to be cheaper than ten single draws.
    EXPECT_LT(priceOfTen, 10 * price);
    tap(Exhibit, "CanvasBase.TwoCanvas.Btn1");
    confirm();
    // One free hero, one paid and ten more make twelve, the number that the diary below has to
    // show as well.
    EXPECT_EQ(heroes(), before + 12);
    EXPECT_EQ(kept("credit"), 5000 - price - priceOfTen);
    EXPECT_EQ(player->GetCredit(), 5000 - price - priceOfTen);
    EXPECT_EQ(kept("diary")["hero.drawn"], 12) << "tasks ask for it";
}

TEST_F(Recruitment, ThoseWhoCameStandThereStillAfterAFullScreen) {
    enter();
    open(Recruit_Credit);
    tap(Hall, One);
    ASSERT_TRUE(isShown(Exhibit));
    // The shop covers the whole screen and the exhibit goes away with it. When the shop closes,
    // the exhibit has to come back with its buttons, or the player would have no way on from
    // there.
    ShopFrame::m_pThis->Show();
    game.run(1);
    EXPECT_FALSE(isShown(Exhibit));
    ShopFrame::m_pThis->Close(false);
    game.run(1);
    for (const char* part : {"CloseBtn", "CanvasBase.TwoCanvas.Btn0"})
        EXPECT_TRUE(game.control(Exhibit, part)->IsVisibleEx()) << part;
    tap(Exhibit, "CloseBtn");
    EXPECT_FALSE(isShown(Exhibit));
}

// The answer has one byte for a hero's number. The game has to know heroes with higher numbers, too.
TEST_F(Recruitment, HeroesAreKnownHoweverManyCameBefore) {
    leavePlaces(5);
    // 255 is the highest number that fits in one byte. It is given to a hero who is already there,
    // so that the numbers of later heroes can't be told from that byte alone.
    kept("heroes")[0]["id"] = 255;
    enter();
    open(Recruit_Credit);
    tap(Hall, One);
    // New heroes are added at the end of the record, so the last entry is the one just drawn. The
    // game has to find him under his full number and know him as the same hero.
    const Json::Value& last = kept("heroes")[kept("heroes").size() - 1];
    ASSERT_TRUE(player->GetHeroById(last["id"].asInt()));
    EXPECT_EQ(player->GetHeroById(last["id"].asInt())->info->Id, last["base"].asInt());
}

// First a lantern shows for each hero, then the heroes of high rank one by one, then all together.
TEST_F(Recruitment, TheRevealTakesItsTimeAndCanBeSkipped) {
    kept("items")[std::to_string(Ticket)] = 20;
    enter();
    // Set after enter(), which turns skipping on. Otherwise the heroes would stand there at once
    // and there would be nothing to skip.
    g_ScreenMarks.heroSkip = false;
    open(Recruit_Credit);
    tap(Hall, Ten);
    ASSERT_TRUE(isShown(Exhibit));
    // During the reveal neither the heroes nor the way out may be seen. The skip button then
    // brings both at once.
    EXPECT_FALSE(game.control(Exhibit, "#HeroList[0].CanvasCell1")->isVisible());
    EXPECT_FALSE(game.control(Exhibit, "CloseBtn")->isVisible());
    tap(Exhibit, "CanvasBase.BtnSkip");
    // Cells are laid out in two rows of five, with rows counted from 0 and cells from 1. Cell 6
    // gives row 5 / 5 = 1 and place 5 % 5 + 1 = 1, and cell 10 gives row 1 and place 5.
    for (int cell = 1; cell <= 10; ++cell)
        EXPECT_TRUE(
            game.control(Exhibit, FormatText("#HeroList[%d].CanvasCell%d", {(cell - 1) / 5, (cell - 1) % 5 + 1}))
                ->isVisible())
            << cell;
    EXPECT_EQ(items(Ticket), 11) << "ten cost nine";
    tap(Exhibit, "CloseBtn");
    EXPECT_FALSE(isShown(Exhibit));

    tap(Hall, One);  // the free draw
    // Lets the reveal run by itself, touching away the window for a single hero whenever it
    // appears. The limit of 12 turns makes a reveal that never ends fail in the checks below
    // instead of hanging the test.
    for (int second = 0; second < 12 && !game.control(Exhibit, "CloseBtn")->isVisible(); ++second) {
        if (isShown("HeroRecruitHeroShowFrame")) game.tap("HeroRecruitHeroShowFrame", "#Image");
        game.run(1);
    }
    EXPECT_TRUE(game.control(Exhibit, "#RecruitRoot.CanvasCell1")->IsVisibleEx());
    EXPECT_TRUE(game.control(Exhibit, "CloseBtn")->isVisible());
}

// A player who can't pay, or has no room, is told so. The game asks for nothing.
TEST_F(Recruitment, NobodyComesToAPoorAltar) {
    // The free draw is put off by 1000 seconds. Without this, one draw could be had for nothing
    // and the count would not be zero.
    kept("recruits")["free"] = Json::Int64(game.server->now() + 1000);
    enter();
    earn(sample::Credit, -300);
    kept("heroEvents")["Extraction"]["held"] = 0;
    open(Recruit_Credit);
    EXPECT_EQ(drawsOfAllPools(), 0);
}

TEST_F(Recruitment, NobodyComesToAFullAltar) {
    // Honour, tickets, coins and credit are plentiful, so the lack of room is the one thing left
    // that can stop a draw. The checks at the end make sure that the refusals took nothing.
    kept("honour") = 100'000;
    kept("items")[std::to_string(Ticket)] = kept("items")[std::to_string(HeroCoin)] = 100;
    leavePlaces(0);
    enter();
    earn(sample::Credit, 10'000);
    open(Recruit_Credit);
    EXPECT_EQ(drawsOfAllPools(), 0);
    EXPECT_EQ(items(Ticket), 100);
    EXPECT_EQ(items(HeroCoin), 100);
    EXPECT_EQ(kept("honour"), 100'000);
}

TEST_F(Recruitment, HowManyMayStillComeForHonourStandsBelowThem) {
    kept("honour") = 100'000;
    enter();
    open(Recruit_Honour);
    tap(Hall, One);
    EXPECT_TRUE(game.control(Exhibit, "CanvasBase.OneCanvas.LabelTip")->IsVisibleEx());
}

TEST_F(Recruitment, ForTenHeroesMorePlacesAreOffered) {
    constexpr const char* Place = "55";
    kept("items")[Place] = 5;
    // Seven places are free and ten are needed. Item 55 is in the bag, so the tap leads to a
    // window for using it instead of a draw.
    leavePlaces(7);
    enter();
    earn(sample::Credit, 10'000);
    open(Recruit_Credit);
    tap(Hall, Ten);
    ASSERT_TRUE(isShown("ItemBatchUsePopFrame"));
    const auto* count = dynamic_cast<D_EditBox*>(game.control("ItemBatchUsePopFrame", "Pop.CanvasMain.haveNum"));
    ASSERT_TRUE(count);
    EXPECT_EQ(count->GetText(), "1");
}

TEST_F(Recruitment, NoCardsComeIntoAFullBag) {
    kept("honour") = 100'000;
    kept("items")[std::to_string(Ticket)] = kept("items")[std::to_string(HeroCoin)] = 100;
    // Each hero card is filled up to the most that a stack may hold. Places for heroes are not the
    // matter here, as the draws are made for cards.
    for (const auto& [hero, card] : CItemMgr::m_pThis->GetHeroItems())
        kept("items")[std::to_string(card)] = StaticDB::GetItemDBInfo(card)->StackNum;
    enter();
    g_ScreenMarks.heroMethod = 1;
    earn(sample::Credit, 10'000);
    open(Recruit_Credit);
    EXPECT_EQ(drawsOfAllPools(), 0);

    // The server refuses such draws, too.
    const Json::Value before = game.player();
    // These requests go straight to the server's handlers, since the game has just been shown not
    // to send any. The record was copied beforehand, and the items, souls and events in it have to
    // be the same afterwards.
    for (const Message& draw : {Message(1538, 16).set<u32>(8, 5).set<u8>(12, 10), Message(6096, 12).set<u8>(8, 11),
                                Message(6096, 12).set<u8>(8, 3), Message(6211, 12).set<u8>(8, 11)}) {
        sample::Client asking = *game.server->player();
        sample::answers().at(draw.id())(asking, draw);
    }
    for (const char* kind : {"items", "souls", "heroEvents"}) EXPECT_EQ(kept(kind), before[kind]) << kind;
}

TEST_F(Recruitment, ADoubleTapPaysOnce) {
    kept("items")[std::to_string(Ticket)] = 40;
    kept("recruits")["free"] = Json::Int64(game.server->now() + 1000);
    enter();
    open(Recruit_Credit);
    game.sent();
    const int before = heroes();
    // The server keeps silent during the taps, so that the second and third come before the first
    // is answered. A single draw of ten may go out: 40 tickets less nine leave 31.
    game.server->isSilent = true;
    for (int i = 0; i < 3; ++i) game.tap(Hall, Ten);
    game.server->isSilent = false;
    game.run(2);
    EXPECT_EQ(draws(), 1);
    EXPECT_EQ(heroes(), before + 10);
    EXPECT_EQ(items(Ticket), 31);
}

TEST_F(Recruitment, HeroesOutliveTheirConnection) {
    kept("items")[std::to_string(Ticket)] = 40;
    kept("recruits")["free"] = Json::Int64(game.server->now() + 1000);
    enter();
    open(Recruit_Credit);
    // Ten heroes, not twenty: after the connection is back the game learns of the draw it paid for
    // and does not pay for another. The tickets below confirm it with 40 - 9 = 31.
    EXPECT_EQ(comeAfterSilence(1502), 10);
    EXPECT_EQ(items(Ticket), 31);
}

TEST_F(Recruitment, HeroesAreThereThoughTheAnswerNeverComes) {
    enter();
    earn(sample::Credit, 5000);
    open(Recruit_Credit);
    const int before = heroes(), credit = player->GetCredit();
    // Here the answer is lost and never made up for, unlike in comeAfterSilence. The game has to
    // learn of the heroes and the new credit in some other way, and both must agree with the
    // record.
    loseForGood(game, 1502, [this] {
        tap(Hall, Ten);
        confirm();
    });
    EXPECT_LT(player->GetCredit(), credit);
    EXPECT_EQ(player->GetCredit(), kept("credit").asInt());
    EXPECT_EQ(heroes(), before + 10);
}

TEST_F(Recruitment, SoDoThoseWhoCameForCoins) {
    kept("items")[std::to_string(HeroCoin)] = 100;
    enter();
    open(Recruit_Limited);
    // Read before the draw, while the button stands there with its price. The coins that are left
    // are checked against it.
    const int price = shownPrice(Hall, Ten);
    EXPECT_GT(comeAfterSilence(6096), 0);
    EXPECT_EQ(items(HeroCoin), 100 - price);
}

TEST_F(Recruitment, CardsComeIntoTheBag) {
    kept("items")[std::to_string(HeroCoin)] = 100;
    enter();
    open(Recruit_Limited);
    // Switches to cards by touch, where other tests set heroMethod. That is why the number of
    // heroes stays the same below.
    tap(Hall, "#OptCanvas.OptImg2");
    const int before = heroes(), price = shownPrice(Hall, Ten);
    // These are copies. kept() returns a reference into the living record, which would change
    // along with the draw.
    const Json::Value bag = kept("items"), souls = kept("souls");
    tap(Hall, Ten);
    ASSERT_TRUE(isShown(Exhibit));
    EXPECT_EQ(heroes(), before);
    EXPECT_EQ(items(HeroCoin), 100 - price);
    int came = 0;
    // Adds up what has come to the bag, leaving out the coins that were paid. An item that is
    // missing from the old bag counts as 0 there. A draw may change the souls instead, so one of
    // the two is enough.
    for (const std::string& item : kept("items").getMemberNames())
        if (std::stoi(item) != HeroCoin) came += items(std::stoi(item)) - bag.get(item, 0).asInt();
    EXPECT_TRUE(came > 0 || kept("souls") != souls);
}

TEST_F(Recruitment, CardsOutliveTheirConnectionAndAreShownOnce) {
    kept("items")[std::to_string(Ticket)] = 40;
    kept("recruits")["free"] = Json::Int64(game.server->now() + 1000);
    enter();
    g_ScreenMarks.heroMethod = 1;
    open(Recruit_Credit);
    loseAnswer(1538);
    // The cards are shown once the connection is back, though their answer was lost.
    ASSERT_TRUE(game.runUntil([this] { return isShown(Exhibit); }));
    game.run(2);
    tap(Exhibit, "CloseBtn");
    ASSERT_FALSE(isShown(Exhibit));
    // A second silence makes the game connect again. Cards that were shown and closed must not
    // come up once more.
    game.server->isSilent = true;
    outlastSilence(game);
    game.run(2);
    EXPECT_FALSE(isShown(Exhibit)) << "that had arrived";
}

// The hero's card is in the bag before the answer tells of it.
TEST_F(Recruitment, WhoComesAsACardForTheFirstTimeIsNew) {
    constexpr u16 Newcomer = 61;
    enter();
    g_ScreenMarks.heroMethod = 1;
    open(Recruit_Credit);
    game.server->answer(1538, [](sample::Client& client, const Message&) {
        // The card is given first and the message sent second. A game that looked into its bag to
        // judge who is new would find the card there and leave out the mark.
        sample::giveCard(client, Newcomer);
        client.send(Message(1539, 77).set<i32>(4, 1).set<u16>(10, Newcomer));
    });
    tap(Hall, One);
    ASSERT_TRUE(isShown(Exhibit));
    EXPECT_TRUE(game.control(Exhibit, "#RecruitRoot.CanvasCell1.ImageNew")->IsVisibleEx());
}

TEST_F(Recruitment, KitesFillBaskets) {
    enter();
    open(Recruit_Credit);
    HeroRecruitNewFrame::m_pThis->Show(Recruit_Extraction);
    tap(Hall, "#TabListBox[4].ItemCanvas");
    ASSERT_TRUE(isShown(Extraction));
    tap(Extraction, "#CanvasAllBoxs.CanvasBox0.Image");  // still closed: a look inside
    ASSERT_TRUE(isShown("GainRewardPopFrame"));
    game.tap("GainRewardPopFrame", "CanvasMain.CloseImg");
    game.run(1);
    tap(Extraction, ExtractTen);
    ASSERT_TRUE(isShown(Exhibit));
    tap(Exhibit, "CloseBtn");
    // Ten draws bring the progress to 100, which is enough to open the first basket. Before them,
    // the same touch merely showed what is inside.
    EXPECT_EQ(game.text(Extraction, "#ProgressCanvas.ProgressValue"), "100");
    const int before = items(111);
    tap(Extraction, "#CanvasAllBoxs.CanvasBox0.Image");
    // The basket gives its five items once, and the second touch adds nothing.
    EXPECT_EQ(items(111), before + 5);
    tap(Extraction, "#CanvasAllBoxs.CanvasBox0.Image");
    EXPECT_EQ(items(111), before + 5) << "it is empty now";
}

// Ten heroes are drawn and kept. Ten others are drawn, and the player takes the ten that were kept.
TEST_F(Recruitment, ATableIsKeptAndTaken) {
    enter();
    open(Recruit_Infinite);
    tap(Hall, FirstPool);
    ASSERT_TRUE(isShown("FormationAlertFrame"));
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(isShown(Exhibit));
    // Keeps the ten heroes now on the table. The copy taken next is what later steps are measured
    // against.
    tap(Exhibit, "CanvasBase.ThreeCanvas.Btn2");
    const Json::Value saved = kept("heroEvents")["Infinite"]["saved"];
    ASSERT_EQ(saved.size(), 10);
    // Draws another table. That makes two used, while the kept one has to stay as it was.
    tap(Exhibit, "CanvasBase.ThreeCanvas.Btn0");
    EXPECT_EQ(kept("heroEvents")["Infinite"]["used"], 2);
    EXPECT_EQ(kept("heroEvents")["Infinite"]["saved"], saved);

    tap(Exhibit, "CanvasBase.BtnRom");
    ASSERT_TRUE(isShown("HeroInfiniteSaveFrame"));
    tap("HeroInfiniteSaveNew", "FrameCanvas.GetBtn");
    const int before = heroes();
    tap("HeroInfiniteSelectNew", "Canvas.CanvasM.Canvs_1");
    tap("HeroInfiniteSelectNew", "Canvas.OkBtn");
    ASSERT_EQ(heroes(), before + 10);
    // The same hero may come more than once and the order doesn't matter, so the two tables are
    // compared as multisets.
    std::multiset<int> wanted, came;
    for (const Json::Value& hero : saved) wanted.insert(hero.asInt());
    // The ten who were taken stand at the end of the record, so the loop starts ten before its
    // size.
    for (Json::ArrayIndex i = kept("heroes").size() - 10; i < kept("heroes").size(); ++i)
        came.insert(kept("heroes")[i]["base"].asInt());
    EXPECT_EQ(came, wanted);
    game.run(2);
    EXPECT_FALSE(isShown(Exhibit));

    // The next ten draws clear the table, and bring the items of one basket.
    earn(sample::Credit, 1000);
    // Taken after the credit was earned and before the draw, so that the differences below come
    // from this draw alone.
    const int credit = kept("credit").asInt(), price = shownPrice(Hall, SecondPool);
    const int lanterns = items(Ticket), pennies = items(HeroCoin);
    tap(Hall, SecondPool);
    confirm();
    EXPECT_EQ(kept("credit"), credit - price);
    EXPECT_EQ(items(Ticket), lanterns + 4);
    EXPECT_EQ(items(HeroCoin), pennies + 6);
    EXPECT_NE(HeroRecruitNewFrame::GetTab(), Recruit_Infinite) << "there is nothing left";
}

TEST_F(Recruitment, ATableThatWasPaidForIsFullAtOnce) {
    kept("diamonds") = 100;
    enter();
    open(Recruit_Infinite);
    const int price = shownPrice(Hall, SecondPool);
    tap(Hall, SecondPool);
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    confirm();
    EXPECT_EQ(kept("diamonds"), 100 - price);
    ASSERT_TRUE(isShown(Exhibit));
    // Two rows of five make ten, so the fifth cell of the second row is the last one. If it is
    // visible, nothing is still being revealed.
    EXPECT_TRUE(game.control(Exhibit, "#HeroList[1].CanvasCell5")->IsVisibleEx());
}

TEST_F(Recruitment, TheLastTableWaitsForTheServersWord) {
    enter();
    open(Recruit_Infinite);
    tap(Hall, FirstPool);
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_TRUE(isShown(Exhibit));
    // The message comes with no field set. The table must stay open for it, while the display of
    // the remaining time goes away.
    game.receive(Message(6169, 588));
    game.run(2);
    EXPECT_TRUE(isShown(Exhibit)) << "the server may still let him take it";
    EXPECT_FALSE(game.control(Exhibit, "#CanvasTime")->isVisible());
}

TEST_F(Recruitment, ABasketIsBoughtForDiamonds) {
    // Spans of three days are counted from the start of the clock: a time of 1000000 gives 1000000
    // / 259200 = 3. The entry thus belongs to the present span, and as its heroes are marked as
    // taken, the first button sells a basket instead of a table.
    kept("heroEvents")["Infinite"]["number"] = Json::Int64(game.server->now() / (3 * 86400));
    kept("heroEvents")["Infinite"]["taken"] = true;
    kept("diamonds") = 100;
    enter();
    open(Recruit_Infinite);
    const int price = shownPrice(Hall, FirstPool), lanterns = items(Ticket);
    tap(Hall, FirstPool);
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    confirm();
    EXPECT_EQ(kept("diamonds"), 100 - price);
    EXPECT_EQ(items(Ticket), lanterns + 10);
}

TEST_F(Recruitment, TenComeAtOnceFromTheLottery) {
    kept("items")[std::to_string(HeroCoin)] = 20;
    enter();
    open(Recruit_Limited);
    const int before = heroes();
    for (int i = 0; i < 2; ++i) {
        // Called directly with the confirmation already given, so no alert stands between the two
        // calls. The second one finds too few coins and must change nothing.
        HeroRecruitNewFrame::m_pThis->CreateHeroByCredit(Confirmed_Lottery);
        game.run(2);
    }
    EXPECT_EQ(heroes(), before + 10) << "there were pennies for ten alone";
    EXPECT_EQ(items(HeroCoin), 20 - int(my<Player_HeroPools>()->GetHeroLotteryInfo().price));
    EXPECT_TRUE(isShown(Exhibit));
}

// ---- for a video

TEST_F(Recruitment, SomebodyComesForAVideo) {
    constexpr const char* Video = "#CenterNodes.CanvasAds.BtnAds";
    // A global switch that would stay on for later tests, so the last line turns it off. The
    // checks in this body are EXPECTs, which let a failed test still get there.
    g_bAdmobFlag = true;
    enter();
    open(Recruit_Credit);
    const int before = heroes();
    tap(Hall, Video);
    EXPECT_TRUE(game.screens().back() == Hall || isShown("VideoLoadingFrame"));
    game.run(2);
    // There was no video to show. The button must not stay locked, or the player could never try
    // again.
    EXPECT_TRUE(game.control(Hall, Video)->IsTouchEnable()) << "none came, and he may ask again";

    // From now on the platform says that a video is ready. The call to show it has to carry the
    // user's id and the same 5 with which the end is reported below.
    game.platform.answers["checkVideoAlready"] = true;
    tap(Hall, Video);
    EXPECT_TRUE(
        std::ranges::count(game.platform.calls, FormatText("onRewardedVideoAdShow(%d, 5)", {int(GetUserId())})));
    EXPECT_EQ(heroes(), before) << "he hasn't seen it yet";
    // The platform's word that the video was watched to its end is what brings the hero. Starting
    // it alone brought nobody.
    PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(5);
    game.run(2);
    EXPECT_EQ(heroes(), before + 1);
    EXPECT_EQ(kept("recruits")["videos"], 1);
    g_bAdmobFlag = false;
}

// ---- a new player's first steps

TEST_F(Recruitment, TheFirstHeroIsShownToANewPlayer) {
    constexpr int FirstHero = 201;
    // The hero is in the record before the player enters. The guide has to show this hero and must
    // not draw a new one.
    Json::Value& first = kept("heroes").append(Json::objectValue);
    first["id"] = 77;
    first["base"] = FirstHero;
    enter();
    HeroRecruitFrame* hall = HeroRecruitFrame::m_pThis;
    ASSERT_TRUE(hall->Show(Recruit_Credit));
    game.sent();
    hall->GuideRecruitHero();
    game.run(1);
    // The name is looked up through the hero's own table entry, so the check holds in whatever
    // language the texts are loaded.
    EXPECT_EQ(game.text(OlderHall, "DisplayInterface.RecruitRoot.RecruitInfo2.LabelName"),
              GetTextInfo(StaticDB::GetHeroInfo(FirstHero)->NameID));
    EXPECT_EQ(draws(), 0) << "he has joined already";
    // The guide closes in two steps: the first call puts the heroes away and leaves the hall open,
    // the second closes the hall.
    hall->GuideClose();
    EXPECT_FALSE(hall->ShowsHeroes());
    EXPECT_TRUE(hall->IsShow());
    hall->GuideClose();
    EXPECT_FALSE(hall->IsShow());
}

// Who is led to the older hall sees there who has come, and can draw again.
TEST_F(Recruitment, TheOlderHallShowsItsHeroesItself) {
    enter();
    HeroRecruitFrame* hall = HeroRecruitFrame::m_pThis;
    ASSERT_TRUE(hall->Show(Recruit_Credit));
    game.run(1);
    const int before = heroes();
    // The heroes are shown by the hall itself, and the exhibit of the newer hall must not open
    // over it.
    tap(OlderHall, "CenterNodes.RecruitListBox[0].ItemCanvas");
    EXPECT_EQ(heroes(), before + 1) << "the first one is free";
    EXPECT_TRUE(hall->ShowsHeroes());
    EXPECT_FALSE(isShown(Exhibit));

    earn(sample::Credit, 100'000);
    // The reveal is turned on so that the ten are still on their way when the guide tries to close
    // them. The guide's call must then do nothing. Skipping ends the reveal, and the close button
    // works after that.
    g_ScreenMarks.heroSkip = false;
    tap(OlderHall, "DisplayInterface.TwoCanvas.Btn2");
    confirm();
    EXPECT_EQ(heroes(), before + 11);
    hall->GuideClose();
    EXPECT_TRUE(hall->ShowsHeroes()) << "they are still coming";
    tap(OlderHall, "SkipBtn");
    tap(OlderHall, "CloseBtn");
    EXPECT_FALSE(hall->ShowsHeroes());
    EXPECT_TRUE(hall->IsShow());

    // The answer is handed to the hall directly and starts another reveal, as skipping is still
    // off. Going back to the city has to close the hall even then, unlike the guide's call above.
    Recruits recruits;
    for (u16 hero : {11, 21}) recruits.add(hero);
    hall->RespRecruitHero(recruits);
    FrameManager::m_pThis->PopToMain();
    EXPECT_FALSE(hall->IsShow()) << "nothing stays over the city, even if they are still coming";
}
