// How a hero grows, by touches alone: what the pages show is what happens.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_Control.h"

namespace {

// The numbers are item ids. As text they are also the keys of "items" in the player's record.
enum Item : u16 { Notes = 111, Folio = 112, Codex = 113, Wick = 121, Copybook = 131, Starwax = 134 };
constexpr const char* Ok = "CanvasBaseMain.CanvasButtons.ButtonOK";

// enter() writes heroes and items into the player's record before the login, and the game builds
// its own Hero objects and bag from it. The tests then open a page, touch it and compare those
// objects with what the page promised. Heroes get their ids in the order of the list, starting
// with 1.
struct HeroGrowth : testing::Test {
    // The first hero is the one who grows. No hero is busy.
    void enter(std::initializer_list<std::pair<int, int>> heroes, std::map<Item, int> items) {
        Json::Value& player = game.player();
        for (const auto& [base, exp] : heroes) addHero(player, base, exp);
        // Replaces all items, so the player owns just the listed ones, and an empty list means an
        // empty bag.
        player["items"] = Json::Value(Json::objectValue);
        for (const auto& [item, count] : items) player["items"][std::to_string(item)] = count;
        player["redEssence"] = 500;
        game.enterCity();
        // The record and the game's heroes each hold their own note of where a hero works, so both
        // are cleared. This has to follow enterCity(), because the Hero objects come with the
        // login.
        for (Json::Value& building : game.player()["buildings"]) building.removeMember("hero");
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) hero->SetSiteData(Site_None, 0);
    }
    void open(E_HeroUpgrade kind) {
        HeroUpgradeFrame::m_pThis->Show(hero(), kind, false);
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    Hero* hero(int id = 1) { return GetMainPlayer()->GetHeroById(id); }
    int count(Item item) { return CItemMgr::m_pThis->GetItemNumByID(item); }
    // The table is asked with the level less one: level 20 reads entry 19. It is the table of hero
    // 11, for later forms such as 13 and 17 too.
    static int expFor(int level) { return int(StaticDB::GetHeroUpgradeExp(11, u8(level - 1))); }

    Game game;
};

}  // namespace

TEST_F(HeroGrowth, HeReadsWhatIsChosenAndGoesOnToHisPromotion) {
    constexpr const char* Page = "HeroExpUpgradeSubFrame";
    enter({{11, 0}}, {{Notes, 9}, {Folio, 2}, {Codex, 20}});
    open(Upgrade_Level);
    tap(Page, "#ListBoxItems[0].CanvasCell1");
    tap(Page, "#ListBoxItems[0].CanvasCell1");
    tap(Page, "#ListBoxItems[0].CanvasCell2");
    tap(Page, "#CanvasSelectedItems.CanvasItem1");  // takes a chosen item back
    // Two Notes of 100 and one Folio of 500 make 700, and the Notes taken back leave 600. So only
    // one of the nine Notes is used up.
    EXPECT_EQ(game.text(Page, "#CanvasExp.LabelExpPlus"), "+600");
    tap(Page, "#ButtonSubmit");
    game.run(2);
    EXPECT_EQ(hero()->exp, 600);
    EXPECT_EQ(count(Notes), 8);

    tap(Page, "#ButtonAuto");
    // The label starts with a plus sign, which is cut off before the number is read.
    const int chosen = std::stoi(game.text(Page, "#CanvasExp.LabelExpPlus").substr(1));
    EXPECT_LE(chosen, expFor(20) - 600) << "more than he can take";
    // The choice may fall short of level 20, but by less than the 100 that one more Notes would
    // give.
    EXPECT_GT(chosen, expFor(20) - 600 - 100);
    tap(Page, "#ButtonSubmit");
    tap("AlertSimpleFrame", Ok);  // asks because some of the items are precious
    game.run(2);
    EXPECT_EQ(hero()->exp, 600 + chosen);

    // Experience is set in the game and in the record, so that both agree he is at level 20. The
    // same kind of page then opens as the promotion.
    hero()->SetExp(expFor(20));
    game.player()["heroes"][0]["exp"] = expFor(20);
    const int money = GetMainPlayer()->GetMoney();
    open(Upgrade_Level);
    tap("HeroNewPromotionSubFrame", "#ButtonSubmit");
    game.run(2);
    EXPECT_EQ(hero()->info->Id, 12);
    // The price is that of form 11, which he leaves, not of form 12, which he becomes.
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money - StaticDB::GetHeroInfo(11)->NeedGold);
}

TEST_F(HeroGrowth, AFingerThatRestsOnAPlaceEmptiesThatOneAlone) {
    constexpr const char* Page = "HeroExpUpgradeSubFrame";
    enter({{11, 0}}, {{Notes, 9}, {Folio, 2}});
    open(Upgrade_Level);
    for (const char* cell : {"#ListBoxItems[0].CanvasCell1", "#ListBoxItems[0].CanvasCell2"}) tap(Page, cell);
    // The finger stays down for a whole second. That must empty the first place, worth 100, and
    // not go on to the Folio's 500 in the second.
    game.press(Finger::middle(game.control(Page, "#CanvasSelectedItems.CanvasItem1")));
    game.run(1);
    game.lift();
    game.run(0.5f);
    EXPECT_EQ(game.text(Page, "#CanvasExp.LabelExpPlus"), "+500");
    const auto isFilled = [&](int place) {
        return game.control(Page, FormatText("#CanvasSelectedItems.CanvasItem%d.ItemNewCanvas", {place}))->isVisible();
    };
    EXPECT_TRUE(!isFilled(1) && isFilled(2)) << "the other one stays in its place";
    tap(Page, "#ListBoxItems[0].CanvasCell1");
    EXPECT_EQ(game.text(Page, "#CanvasExp.LabelExpPlus"), "+600") << "the next tap counts";
    // The new Notes fill the gap in place 1 instead of going behind the Folio into place 3.
    EXPECT_TRUE(isFilled(1) && !isFilled(3));
}

TEST_F(HeroGrowth, APromotionIsAskedForOnceHoweverLateItComes) {
    constexpr const char* Page = "HeroNewPromotionSubFrame";
    constexpr u16 Promote = 1508;
    enter({{11, expFor(20)}}, {});
    open(Upgrade_Level);
    // Empties the list of sent messages, so that the count at the end starts here.
    game.sent();
    sample::SlowLine::seconds = 2;
    tap(Page, "#ButtonSubmit");
    game.run(1.5f);  // the effect has ended
    tap(Page, "#ButtonSubmit");
    game.run(3);
    // The delay is a static value outside the fixture, so the test sets it back itself.
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(std::ranges::count(game.sent(), Promote), 1);
    EXPECT_EQ(hero()->info->Id, 12);
}

TEST_F(HeroGrowth, StarlightMakesUpForTheCoinsOfAPromotion) {
    constexpr const char* Page = "HeroNewPromotionSubFrame";
    enter({{11, expFor(20)}}, {});
    const int credit = GetMainPlayer()->GetCredit();
    // Takes away all the coins, so the whole price of the promotion has to be made up for.
    sample::change(*game.server->player(), sample::Money, -GetMainPlayer()->GetMoney());
    game.run(1);
    open(Upgrade_Level);
    tap(Page, "#ButtonSubmit");
    tap("SupplyResFrame", "CanvasMain.CanvasList.ListBox[0].ItemCanvas.BuyBtn");
    // Read before the tap that agrees to it, to be compared afterwards with what was really taken.
    const int price = std::stoi(game.text("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas.Canvas.NumLabel"));
    tap("PayAlertFrame", "CanvasMain.CanvasButtons.SubMitCanvas");
    game.run(2);
    // The promotion follows from the payment, with no second tap on its own button.
    EXPECT_EQ(hero()->info->Id, 12);
    EXPECT_EQ(price, my<Player_Wealth>()->ProduceExchange(StaticDB::GetHeroInfo(11)->NeedGold, Pay_Money));
    EXPECT_EQ(credit - GetMainPlayer()->GetCredit(), price);
}

TEST_F(HeroGrowth, ASkillLearnsAsMuchAsThePageSays) {
    constexpr const char* Books = "HeroSkillExpUpgradeSubFrame";
    constexpr const char* Heroes = "HeroSkillHeroUpgradeSubFrame";
    enter({{11, 0}, {11, 0}, {21, 0}, {31, 0}}, {{Copybook, 5}});
    // Of the four heroes, the first is the one who learns and the fourth is locked. That leaves
    // two to choose from, so the third cell must be empty.
    hero(4)->locked = true;
    open(Upgrade_Skill);
    tap(Books, "#ListBoxItems[0].CanvasCell1");
    EXPECT_EQ(game.text(Books, "#CanvasExp.LabelExpPlus"), "+50");
    tap(Books, "#ButtonSubmit");
    game.run(2);
    EXPECT_EQ(hero()->skillExp, 50);

    tap(Books, "#ButtonHero");
    EXPECT_FALSE(game.control(Heroes, "#ListBoxItems[0].CanvasCell3")->isVisible())
        << "one is locked, and one is himself";
    tap(Heroes, "#ButtonAuto");
    EXPECT_EQ(game.text(Heroes, "#CanvasExp.LabelExpPlus"), "+150");
    tap(Heroes, "#ButtonSubmit");
    if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", Ok);
    game.run(2);
    // The book gave 50 and the two heroes 150. Both are used up, which leaves himself and the
    // locked one.
    EXPECT_EQ(hero()->skillExp, 200);
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), 2u);
}

TEST_F(HeroGrowth, HeAwakensWithTheHelpOfAnotherForm) {
    constexpr const char* Page = "HeroNewAwakeSubFrame";
    // He has 2001 more experience than level 60 needs, and 12 Wicks where the awakening takes 10.
    enter({{13, expFor(60) + 2001}, {11, 0}, {21, 0}}, {{Wick, 12}});
    open(Upgrade_Awake);
    // The Wicks suffice, but the button stays off until a hero is chosen for the third place.
    EXPECT_FALSE(game.control(Page, "#ButtonSubmit")->IsTouchEnable());
    tap(Page, "#CanvasSelectedItems.CanvasItem3.ItemNewCanvas");
    tap("HeroChooseFrame", "#ListBox[0].CanvasCell3");  // after the chips and the cards
    tap("HeroChooseFrame", Ok);
    game.run(0.5f);
    tap(Page, "#ButtonSubmit");
    tap("AlertSimpleItemFrame", Ok);
    game.run(2);
    EXPECT_EQ(hero()->info->Id, 14);
    EXPECT_EQ(hero()->exp, 0);
    // The chosen helper, hero 2, is used up, while hero 3 stays. The 2001 spare points come back
    // as 2 Codex, and his experience starts again from 0.
    EXPECT_EQ(hero(2), nullptr);
    EXPECT_TRUE(hero(3));
    EXPECT_EQ(count(Wick), 2);
    EXPECT_EQ(count(Codex), 2) << "what he had learned beyond the needed level";
}

TEST_F(HeroGrowth, TheShopSellsWhatHisAwakeningLacks) {
    constexpr const char* Page = "HeroNewAwakeSubFrame";
    // Set before enter(), so that the login brings it to the game.
    game.player()["loyalty"] = 1000;
    enter({{13, expFor(60)}, {11, 0}}, {{Wick, 8}});
    open(Upgrade_Awake);
    tap(Page, "#CanvasSelectedItems.CanvasItem2.ItemNewCanvas");
    ASSERT_TRUE(isShown("ItemBatchBuyPopFrame"));
    tap("ItemBatchBuyPopFrame", "CanvasInfo.ComfirmBtn");
    tap("ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs");
    // The shop offers just what is missing: 8 Wicks and 2 bought make the 10 he needs.
    EXPECT_EQ(count(Wick), 10);
}

TEST_F(HeroGrowth, WhatIsWonWhileAnotherScreenCoversHisCounts) {
    enter({{13, expFor(60)}, {11, 0}}, {{Wick, 8}});
    open(Upgrade_Awake);
    const auto isShort = [&] {
        auto* cell = dynamic_cast<D_ItemNewCanvas*>(
            game.control("HeroNewAwakeSubFrame", "#CanvasSelectedItems.CanvasItem2.ItemNewCanvas"));
        // If the cell isn't found, it counts as short, so the last check of the test can't pass
        // for want of a cell.
        return !cell || cell->IsPlusEnabled();
    };
    EXPECT_TRUE(isShort());
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Skill, MainTab_Basics);
    game.run(0.5f);
    // The Wicks must come while the page is hidden, or the test would not show that it catches up
    // on its return.
    ASSERT_FALSE(HeroUpgradeFrame::m_pThis->IsShow());
    sample::giveItem(*game.server->player(), Wick, 2);
    game.run(0.5f);
    HeroMainFrame::m_pThis->Close(false);
    game.run(0.5f);
    // Closing the other screen brings the page back by itself. The test doesn't open it again,
    // since that would fill it afresh.
    ASSERT_TRUE(HeroUpgradeFrame::m_pThis->IsShow());
    EXPECT_FALSE(isShort());
}

TEST_F(HeroGrowth, HeRisesAtOnceForWhatThePageLists) {
    constexpr const char* Page = "HeroQuickUpSubFrame";
    enter({{11, 0}}, {{Codex, 80}, {Notes, 3}});
    open(Upgrade_Quick);
    const int money = GetMainPlayer()->GetMoney();
    // The refusal is tried only if the player starts with less than the 6000 this costs. Either
    // way there is enough money afterwards.
    if (money < 6000) {
        tap(Page, "#ButtonSubmit");
        EXPECT_TRUE(isShown("HeroQuickUpInfoFrame")) << "he can't pay";
        tap("HeroQuickUpInfoFrame", "CanvasBaseMain.ButtonClose");
        // The money is changed in the record and in the game, without a message from the server.
        // So the test itself must announce the change.
        game.player()["money"] = 10'000;
        GetMainPlayer()->SetMoney(10'000);
        NC::Notify(ResourceChanged, E_PlayerResType(1));
        open(Upgrade_Quick);
    }
    // Read only after the money may have been raised, so the difference is the price alone.
    const int before = GetMainPlayer()->GetMoney();
    tap(Page, "#ButtonSubmit");
    if (isShown("HeroQuickUpTipFrame")) tap("HeroQuickUpTipFrame", Ok);
    game.run(2);
    EXPECT_EQ(hero()->info->Id, 13);
    EXPECT_EQ(hero()->level, 60);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), before - 6000);
}

// The game may hear of the used items a second before the answer comes.
TEST_F(HeroGrowth, ARunGivesHimWhatALevelNeedsOnce) {
    constexpr int Books = 20, NeededForTwo = 1 + 2;
    enter({{17, expFor(200)}}, {{Codex, Books}});
    open(Upgrade_Level);
    tap("HeroTopLevelExpSubFrame", "#ButtonAutoUpgrade");
    // Tapped without the half second that the fixture's tap() adds, so that the loop below steers
    // the frames that follow.
    game.tap("AlertSimpleFrame", Ok);
    for (int frame = 0; frame < 100; ++frame) {
        game.step();
        // Every frame also counts as a second passed, 100 in all. Whatever the run does each
        // second thus gets its chance between the news of the used items and the answer.
        NC::Notify(SecondPassed, 1.f);
    }
    EXPECT_EQ(hero()->topLevel, 1) << "the next one takes wax";
    // One book goes into the first level and two towards the next, so 17 of the 20 are left. A
    // step paid for twice would leave fewer.
    EXPECT_EQ(count(Codex), Books - NeededForTwo);
}

// The player leaves to look for what a star needs. The window is up to date when the player comes back.
TEST_F(HeroGrowth, AStarTellsWhatIsMissing) {
    constexpr const char* Page = "HeroTopLevelSubFrame";
    constexpr u16 AskForPack = 1956;
    enter({{17, expFor(200)}}, {});
    // Only the game's own hero is changed, not the record. That is enough here, because the test
    // never submits the star.
    hero()->topLevel = 3;
    hero()->topExp = 8000;
    open(Upgrade_Level);
    EXPECT_FALSE(game.control(Page, "#ButtonSubmit")->IsTouchEnable());
    HeroMainFrame::m_pThis->Show(hero(), Refresh_Skill, MainTab_Basics);
    game.run(0.5f);
    sample::giveItem(*game.server->player(), Starwax, 1);
    game.run(0.5f);
    HeroMainFrame::m_pThis->Close(false);
    game.run(0.5f);
    // The wax came while the page was covered, and the button must know of it without a new
    // open().
    EXPECT_TRUE(game.control(Page, "#ButtonSubmit")->IsTouchEnable());

    // Takes the wax away again, so that its place on the page is once more one that lacks
    // something.
    sample::takeItem(*game.server->player(), Starwax, 1);
    game.run(0.5f);
    game.sent();
    tap(Page, "#CanvasSelectedItems.CanvasItem2.ItemNewCanvas");
    EXPECT_TRUE(isShown("ItemInfoPopFrame"));
    // The touch on the missing wax opens its description and asks the server once, not once for
    // each part of the window.
    EXPECT_EQ(std::ranges::count(game.sent(), AskForPack), 1);
}
