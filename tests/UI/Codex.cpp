// The codex: its lists open where a link leads, and exchange what they show.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroSkinHandler.h"
#include "Classes/UI/Codex/ManualBuildIntensifyFrame.h"
#include "Classes/UI/Codex/ManualBuildSkillChangeFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "tests/support/Cover.h"
#include "tests/support/Game.h"

namespace {

// Opens the codex at a chosen tab, taps through its lists and windows, and compares what they show
// with the static tables, the client's player and the server's record. Every test has a new
// fixture and so its own game. What the player owns is mostly written into the server's record
// before enterCity, so that the client learns it on entering; later gains come as messages.
// Opening and tapping both let time run, so the screens have settled before their texts are read.
struct Codex : testing::Test {
    // A link or subTab of -1 stands for none given, and the tab then opens without a particular
    // entry.
    void open(ManualTab tab, int link = -1, int subTab = -1) {
        ManualFrane::m_pThis->Show(tab, link, false, subTab);
        game.run(0.7f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    Game game;
};

}  // namespace

TEST_F(Codex, LinksLeadToTheirEntriesAgainAndAgain) {
    game.enterCity();
    const auto nameOf = [](int relic) {
        return std::string(GetTextInfo(StaticDB::GetHeroHolyInfo(u16(relic))->NameID));
    };
    // The codex is not closed between the rounds, so a new link must replace the entry already
    // shown, whether it lies further down the list or further up.
    for (int relic : {5, 8, 1}) {
        open(Manual_Relics, relic);
        EXPECT_EQ(game.text("ManualHolyListFrame", "#CanvasInfo.LabelName"), nameOf(relic));
    }
    open(Manual_PetTalents);
    const std::string first = game.text("ManualPetTalentListFrame", "#LabelDesc");
    tap("ManualPetTalentListFrame", "#ButtonNext");
    EXPECT_EQ(game.text("ManualPetTalentListFrame", "#CanvasInfo.LabelLevel"), "Lv.2");
    // Here the sub-tab is given along with the link to the entry.
    open(Manual_TalentRunes, 4301, 2);
    EXPECT_EQ(game.text("ManualTalentRunesListFrame", "#CanvasProperties.LabelAttack"), "+6");
}

TEST_F(Codex, TheChosenEntryStaysWhileAnotherScreenLiesOverIt) {
    game.enterCity();
    // Two relics are tried, since a list that fell back to one fixed entry after being covered
    // could pass with one of them by chance.
    for (int relic : {5, 8}) {
        open(Manual_Relics, relic);
        const std::string name = game.text("ManualHolyListFrame", "#CanvasInfo.LabelName");
        coverForAMoment(game);
        EXPECT_EQ(game.text("ManualHolyListFrame", "#CanvasInfo.LabelName"), name);
    }
}

TEST_F(Codex, SoulStonesOfGreatHeroesBuySomething) {
    constexpr int Saffi = 101, Wicket = 21;
    const T_HeroManualInfo& page = *StaticDB::GetHeroManualInfo(Saffi);
    // Given before entry, and plenty of them, so that the missing news is due to the kind of hero
    // and not to the number of stones.
    game.player()["souls"][std::to_string(Wicket)] = 900;
    game.enterCity();
    EXPECT_FALSE(my<Player_HeroChips>()->CanExchangeHero()) << "a blue one's buy nothing, so nothing is news";
    // The stones arrive while the game runs: the hero's id at offset 4 and the count at 6. The
    // count is exactly the price, the least that must raise the news.
    game.receive(sample::Message(1553, 8).set<u16>(4, Saffi).set<u16>(6, page.ExchangeNum));
    game.run(0.2f);
    EXPECT_TRUE(my<Player_HeroChips>()->CanExchangeHero());
    open(Manual_Heroes);
    // The label shows what is held against what is needed, which are equal here. The hero who can
    // be exchanged must also stand in the first cell.
    EXPECT_EQ(game.text("ManualHeroListFrame", "CanvasMain.ListBoxHeroes[0].CanvasCell1.ButtonExchange.Canvas.Label"),
              FormatText("%d/%d", {page.ExchangeNum, page.ExchangeNum}));
    tap("ManualHeroListFrame", "CanvasMain.ListBoxHeroes[0].CanvasCell1.ButtonExchange");
    EXPECT_TRUE(std::ranges::count(game.screens(), "AlertSimpleChipExchangeFrame"));
}

TEST_F(Codex, ASeriesOfBuildingSkinsGivesASkillOfHisChoice) {
    game.player()["buildingSkins"]["levels"]["201"] = 2;
    game.player()["items"]["59"] = 5;
    game.enterCity();
    open(Manual_BuildSkins);
    // No skill is chosen yet, so the one found at the end must come from the taps below.
    EXPECT_FALSE(GetMainPlayer()->GetBuildSkinSkillInfo(nullptr));
    ManualBuildSkillChangeFrame::m_pThis->Show(true);
    game.run(0.5f);
    tap("ManualBuildSkillChangeFrame", "#ListBoxSkills[0].CanvasCell2");
    tap("ManualBuildSkillChangeFrame", "#CanvasButtons.ButtonUse");
    ASSERT_TRUE(GetMainPlayer()->GetBuildSkinSkillInfo(nullptr));
    // The choice must have reached the server's record too, not just the client.
    EXPECT_EQ(game.player()["buildingSkins"]["talent"][1].asInt(), 1);
}

TEST_F(Codex, AMissingSkillLeadsBackToItsSeries) {
    game.enterCity();
    open(Manual_BuildSkins);
    tap("ManualBuildSubFrame", "#ListBox[0].CanvasCell1.CanvasBuildImg");
    // This window has to be open first, or the check after the unlock tap would prove nothing
    // about closing it.
    ASSERT_EQ(game.screens().back(), "ManualBuildIntensifyFrame");
    ManualBuildSkillChangeFrame::m_pThis->Show(true);
    game.run(0.5f);
    tap("ManualBuildSkillChangeFrame", "#CanvasButtons.ButtonUnlock");
    // The last name in screens() is the topmost one, so a window left open above the codex would
    // be found here.
    ASSERT_EQ(game.screens().back(), "ManualFrane") << "and no building's window over it";
    game.run(0.5f);
    tap("ManualBuildSubFrame", "#ListBox[0].CanvasCell1.CanvasBuildImg");
    EXPECT_EQ(game.screens().back(), "ManualBuildIntensifyFrame") << "which now lies over the codex";
}

TEST_F(Codex, ALookOfABuildingIsHadGrownAndWorn) {
    constexpr const char* Window = "ManualBuildIntensifyFrame";
    // Emptied first, so that the player holds just what the two steps below cost.
    game.player()["items"] = {};
    const T_BuildSkinInfo& look = *StaticDB::GetBuildSkinInfo(201);
    Json::Value& held = game.player()["items"];
    held[std::to_string(look.ChangeRes.id)] = look.ChangeRes.amount;
    const TypeResInfoBig growth = look.GetLvlInfo(1)->Resources;
    // The cost of growing is added to what is there, as both steps may take the same item: with
    // costs of 3 and 5 he needs 8, and a plain assignment would leave 5.
    held[std::to_string(growth.id)] = held.get(std::to_string(growth.id), 0).asInt() + growth.amount;
    game.enterCity();
    open(Manual_BuildSkins);
    ManualBuildIntensifyFrame::m_pThis->Show(look);
    game.run(0.5f);
    // Looked up anew at each call, and null until the look is owned.
    const auto level = [] { return GetMainPlayer()->GetBuildSkinInfoBySkinID(201); };
    // A look that is not owned yet cannot be grown, so the button stays hidden.
    EXPECT_FALSE(game.control(Window, "#BtnIntensify")->isVisible());
    tap(Window, "#BtnUse");
    ASSERT_TRUE(level()) << "without a question";
    tap(Window, "#BtnIntensify");
    EXPECT_EQ(level()->Lv, 2);
    // The wording is taken from the button while the look is worn. It must change for a look that
    // is not in use and come back once that one is put on.
    const std::string inUse = game.text(Window, "#BtnUse.Label");
    tap(Window, "#ListView[0].CanvasBuild");  // the plain look
    EXPECT_NE(game.text(Window, "#BtnUse.Label"), inUse);
    tap(Window, "#BtnUse");
    EXPECT_EQ(game.text(Window, "#BtnUse.Label"), inUse);

    const std::string name = game.text(Window, "#CanvasName");
    tap(Window, "#BtnNext");
    EXPECT_NE(game.text(Window, "#CanvasName"), name) << "the next building's look in this series";
}

TEST_F(Codex, ALookShowsWhatItsNextLevelTakes) {
    constexpr int Look = 2, Silk = 171, Price = 4;
    Json::Value& look = game.player()["skins"][std::to_string(Look)];
    look["level"] = 1;
    look["until"] = 0;
    // Exactly the price of the next level, so the label must read 4/4 and nothing may be left
    // afterwards.
    game.player()["items"][std::to_string(Silk)] = Price;
    game.enterCity();
    open(Manual_HeroSkins);
    EXPECT_EQ(game.text("ManualSkinListFrame", "CanvasMain.ListBoxHeroes[0].CanvasCell1.ButtonExchange.Canvas.Label"),
              FormatText("%d/%d", {Price, Price}));
    RequestHeroSkinUpgrade(Look);
    // Waits for the server's record rather than the screen, so the silk can be checked right after
    // it.
    EXPECT_TRUE(game.runUntil([&] { return game.player()["skins"][std::to_string(Look)]["level"].asInt() == 2; }));
    EXPECT_EQ(game.player()["items"][std::to_string(Silk)].asInt(), 0);
}
