// Fates, camps, artifacts and divinity, by touches alone: what the screens promise is what happens.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroBonusSources.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HeroCamp/HeroCampTipFrame.h"
#include "Classes/UI/HeroDivinity/HeroDivinityFrame.h"
#include "Classes/UI/HeroFate/HeroFateForceFrame.h"
#include "Classes/UI/HeroFate/HeroFateOverviewFrame.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

enum Item : u16 { Token = 23, Thread = 2601, Ember = 2602, Spark = 2603 };
// Plenty is what enter() leaves of each kind in the purse, so what was spent is the difference to
// it.
constexpr int Plenty = 1'000'000, HallOfBanners = 80;
constexpr const char *Ok = "CanvasBaseMain.CanvasButtons.ButtonOK", *Submit = "CanvasMain.CanvasButtons.SubMitCanvas";

// A test writes the fates, camps, artifacts or buildings it needs into the server's player and
// then calls enter(), which sets heroes and items and lets the client in. After that it touches
// the screens and compares what they show with the client's objects and with what is left in the
// purse.
struct HeroPowers : testing::Test {
    struct Own {
        int base, level;
    };
    // Replaces all heroes and items, so ids run from 1 in the given order, and whatever a test
    // wrote there before is lost. The purse comes after enterCity, because it is changed through
    // the connected client. It is changed by the difference: with 300 coins there, 999700 are
    // added, so each kind ends at exactly Plenty.
    void enter(std::vector<Own> heroes, std::map<int, int> items = {}) {
        Json::Value& player = game.player();
        player["heroes"] = Json::Value(Json::arrayValue);
        for (const Own& own : heroes) {
            Json::Value& hero = player["heroes"].append(Json::objectValue);
            hero["id"] = player["heroes"].size();
            hero["base"] = own.base;
            // The server is given experience, not a level. What is looked up is the row below the
            // wanted level: level 60 takes the experience listed for 59.
            hero["exp"] = int(StaticDB::GetHeroUpgradeExp(u16(own.base), u8(own.level - 1)));
        }
        player["items"] = Json::Value(Json::objectValue);
        for (const auto& [item, count] : items) player["items"][std::to_string(item)] = count;
        game.enterCity();
        sample::Client& client = *game.server->player();
        for (sample::E_Kind kind : {sample::Money, sample::Crystal, sample::Honour, sample::Merit, sample::Credit})
            sample::change(client, kind, Plenty - sample::amount(client, kind));
        game.run(1);
    }
    // Sets the purse to this sum whatever was in it, then gives the client a second to hear of it.
    // Afterwards spentMoney() counts this change as well.
    void setMoney(int money) {
        sample::Client& client = *game.server->player();
        sample::change(client, sample::Money, money - sample::amount(client, sample::Money));
        game.run(1);
    }
    static Json::Value hall() {
        Json::Value building;
        building["id"] = 77;
        building["base"] = HallOfBanners;
        building["level"] = 1;
        return building;
    }
    void open(E_MianRefreshType page, E_MianTabType tab) {
        HeroMainFrame::m_pThis->Show(hero(), page, tab);
        game.run(0.5f);
    }
    // Lets a whole second pass, for the answer and the windows that follow; where that is too
    // much, the tests call game.tap themselves.
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 1); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    bool isEnabled(const std::string& screen, std::string_view path) {
        return game.control(screen, path)->IsTouchEnable();
    }
    Hero* hero(int id = 1) { return GetMainPlayer()->GetHeroById(id); }
    int count(int item) { return CItemMgr::m_pThis->GetItemNumByID(u16(item)); }
    int spentMoney() { return Plenty - GetMainPlayer()->GetMoney(); }

    Game game;
};

}  // namespace

// ---- fates

TEST_F(HeroPowers, AFateIsActivatedAndThenRisesForWhatItShows) {
    constexpr const char *Page = "HeroMainFateSubFrame", *Upgrade = "HeroFateUpgradeFrame";
    game.player()["fates"]["2"] = 0;
    enter({{23, 60}, {21, 1}, {13, 60}}, {{Thread, 10}});
    open(Refresh_Property, MainTab_Fate);
    const u32 health = hero()->GetHpAdd(false);
    tap(Page, "#BtnUp");
    EXPECT_EQ(Player_HeroFate::m_pThis->GetHeroFateLv(2), 1);
    EXPECT_EQ(hero()->GetHpAdd(false), health + 60);
    tap(Page, "#BtnUp");
    EXPECT_EQ(Player_HeroFate::m_pThis->GetHeroFateLv(2), 2);
    EXPECT_EQ(spentMoney(), 0) << "the first two are free";

    // From the third level on this button no longer raises the fate but opens the window with its
    // price. The touch in that window then takes 2400 coins and four of the ten threads.
    tap(Page, "#BtnUp");
    EXPECT_EQ(game.text(Upgrade, "#LabelPropertyAddNum"), "+180");
    tap(Upgrade, "#BtnUp");
    EXPECT_EQ(Player_HeroFate::m_pThis->GetHeroFateLv(2), 3);
    EXPECT_EQ(spentMoney(), 2400);
    EXPECT_EQ(count(Thread), 6);
}

TEST_F(HeroPowers, StarlightMakesUpForTheCoinsOfAFate) {
    constexpr const char* Upgrade = "HeroFateUpgradeFrame";
    game.player()["fates"]["2"] = 2;
    enter({{23, 60}, {21, 1}, {13, 60}}, {{Thread, 10}});
    // The purse is emptied completely, so starlight has to stand for all 2400 coins of this level.
    // The four threads are taken as usual.
    sample::change(*game.server->player(), sample::Money, -Plenty);
    game.run(1);
    open(Refresh_Property, MainTab_Fate);
    tap("HeroMainFateSubFrame", "#BtnUp");
    tap(Upgrade, "#BtnUp");
    ASSERT_TRUE(isShown("SupplyResFrame"));
    tap("SupplyResFrame", "CanvasMain.CanvasList.ListBox[0].ItemCanvas.BuyBtn");
    // Read before it is paid, so that three numbers can be compared: the price on the button, the
    // one the exchange gives for 2400 coins, and the starlight that is gone.
    const int price = std::stoi(game.text("PayAlertFrame", std::string(Submit) + ".Canvas.NumLabel"));
    tap("PayAlertFrame", Submit);
    EXPECT_EQ(Player_HeroFate::m_pThis->GetHeroFateLv(2), 3);
    EXPECT_EQ(price, my<Player_Wealth>()->ProduceExchange(2400, Pay_Money));
    EXPECT_EQ(Plenty - GetMainPlayer()->GetCredit(), price);
    EXPECT_EQ(count(Thread), 6);
}

TEST_F(HeroPowers, HigherFatesTakeAnotherFormOfTheHero) {
    constexpr const char* Upgrade = "HeroFateUpgradeFrame";
    game.player()["fates"]["2"] = 5;
    enter({{23, 60}, {13, 60}, {33, 60}, {43, 60}, {53, 60}}, {{Thread, 10}, {Token, 5}});
    open(Refresh_Property, MainTab_Fate);
    tap("HeroMainFateSubFrame", "#BtnUp");
    EXPECT_FALSE(isEnabled(Upgrade, "#BtnUp"));
    constexpr const char *Close = "CanvasBaseMain.ButtonClose", *BackKey = nullptr;
    // Only Ok keeps a choice. The close button and the back key drop it, even the one confirmed in
    // the round before, so Ok comes between them and once more at the end. The null pointer stands
    // for the back key, which has no path to touch.
    for (const auto& [button, isChosen] :
         {std::pair(Ok, true), {Close, false}, {Ok, true}, {BackKey, false}, {Ok, true}}) {
        SCOPED_TRACE(button ? button : "the back key");
        tap(Upgrade, "#CanvasItems.CanvasItem2.ItemNewCanvas");
        tap("HeroChooseFrame", "#ListBox[0].CanvasCell2");
        button ? tap("HeroChooseFrame", button) : Stage::m_pThis->onBackKey();
        game.run(0.5f);
        EXPECT_EQ(isEnabled(Upgrade, "#BtnUp"), isChosen);
    }
    // Tells the open window that heroes have changed. The choice has to outlive this, or the touch
    // below would raise nothing.
    NC::Notify(HeroChanged, true);
    tap(Upgrade, "#BtnUp");
    EXPECT_EQ(Player_HeroFate::m_pThis->GetHeroFateLv(2), 6);
    EXPECT_EQ(count(Token), 0);
}

TEST_F(HeroPowers, WhoeverGivesUpHeroesForAFateMustHaveAllTheRest) {
    constexpr const char* Upgrade = "HeroFateUpgradeFrame";
    game.player()["fates"]["2"] = 5;
    enter({{23, 60}, {13, 60}, {33, 60}, {43, 60}, {53, 60}}, {{Thread, 10}, {Token, 5}});
    setMoney(0);
    open(Refresh_Property, MainTab_Fate);
    tap("HeroMainFateSubFrame", "#BtnUp");
    tap(Upgrade, "#CanvasItems.CanvasItem2.ItemNewCanvas");
    tap("HeroChooseFrame", "#ListBox[0].CanvasCell2");
    tap("HeroChooseFrame", Ok);
    // The hero is chosen, but there are no coins, so the button is locked. When the money comes it
    // has to open without a second choice.
    EXPECT_FALSE(isEnabled(Upgrade, "#BtnUp"));
    setMoney(Plenty);
    EXPECT_TRUE(isEnabled(Upgrade, "#BtnUp")) << "the choice stays";
}

TEST_F(HeroPowers, ALevelOfFateLeadsToTheNextInTheDirectionOfReading) {
    constexpr u8 Arabic = 15;
    constexpr const char* Page = "HeroMainFateSubFrame";
    const auto isLeftOf = [&](const char* one, const char* other) {
        return game.control(Page, one)->getPositionX() < game.control(Page, other)->getPositionX();
    };
    game.player()["fates"]["2"] = 1;
    enter({{23, 60}, {21, 1}, {13, 60}});
    const u8 before = g_Lang;
    // The language from before comes last, so that later tests find it again. Current level, arrow
    // and next level have to stand from left to right, and in Arabic the other way round.
    for (u8 language : {Arabic, before}) {
        GameLogic::m_pThis->LangChange(language);
        game.enterCity();
        open(Refresh_Property, MainTab_Fate);
        EXPECT_EQ(isLeftOf("#CanvasCur", "#ImgArr"), language != Arabic);
        EXPECT_EQ(isLeftOf("#ImgArr", "#CanvasNext"), language != Arabic);
    }
}

TEST_F(HeroPowers, PointsAreCountedAnewWheneverTheirWindowIsTheTopAgain) {
    constexpr const char* Points = "HeroFateForceFrame";
    constexpr int Map = 1, Mark = 2;
    enter({{23, 60}});
    // The hero falls from level 60 to 2 in the first round and to 1 in the second, so the points
    // differ from those shown both times. He changes under the overview and without a notice; the
    // new text has to come when the points are the top window again.
    for (int level : {2, 1}) {
        HeroFateForceFrame::m_pThis->Show(Map, Mark);
        HeroFateOverviewFrame::m_pThis->Show(Mark);
        game.run(0.5f);
        const std::string before = game.text(Points, "#LabelTip");
        hero()->level = level;
        HeroFateOverviewFrame::m_pThis->Close(false);
        EXPECT_NE(game.text(Points, "#LabelTip"), before) << level;
        tap(Points, "FormBaseMain.ButtonClose");
    }
}

TEST_F(HeroPowers, EachChapterOfAMapRewardsOnce) {
    enter({{11, 1}, {21, 1}, {31, 1}, {41, 1}});
    HeroEntranceFrame::m_pThis->Show(Entrance_Fate, Train_Heroes);
    game.run(0.5f);
    tap("HeroNewFateListFrame", "CanvasMain.ListBox[0].CanvasCell1.ButtonStory");
    for (int chapter = 1; chapter <= 2; ++chapter) {
        tap("HeroNewFateStoryFrame", "#CanvasBox");
        ASSERT_TRUE(isShown("GetRewardFrame"));
        game.run(3);
        tap("GetRewardFrame", "CanvasFrame.ExitBtn");
        EXPECT_EQ(game.text("HeroNewFateStoryFrame", "#LabelGet"), "Claimed " + std::to_string(chapter) + "/3");
    }
    // These are the rewards of the first two chapters together.
    EXPECT_EQ(count(111), 5);
    EXPECT_EQ(count(461), 1);
    tap("HeroNewFateStoryFrame", "#CanvasBox");
    EXPECT_FALSE(isShown("GetRewardFrame")) << "seven heroes are needed for the third";
}

// ---- camps

TEST_F(HeroPowers, ProtectorsWakeTogetherAndRiseAlone) {
    constexpr const char* Screen = "HeroCampFrame";
    game.player()["buildings"].append(hall());
    enter({{13, 60}});
    const u32 health = hero()->GetHpAdd(false), race = hero()->info->Race;
    HeroCampFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Screen, "MainCanvs.Bottom.ActBtn");
    EXPECT_EQ(my<Player_HeroCamps>()->GetProtectorLvl(5), 1);
    // A row holds the whole bonus of its level, not the step from the one before: at level 2 the
    // hero has health + hp(2), without hp(1) on top.
    const auto hp = [&](int level) { return StaticDB::GetHeroCampLvlInfo(u16(race), u16(level))->attributes[0]; };
    EXPECT_EQ(hero()->GetHpAdd(false), health + hp(1));

    tap(Screen, "MainCanvs.Canvas.ItemCanvs_" + std::to_string(race));
    tap(Screen, "InfoCanvs.CanvasHero.LeftCanvs.GoUpgradeBtn");
    tap(Screen, "UpGradeCanvas.BottomCanvs.UpGradeBtn");
    EXPECT_EQ(my<Player_HeroCamps>()->GetProtectorLvl(u8(race)), 2);
    EXPECT_EQ(hero()->GetHpAdd(false), health + hp(2));
    // The price of a step stands in the row of the level it starts from, so rising from 1 to 2 is
    // paid by row 1.
    EXPECT_EQ(spentMoney(), StaticDB::GetHeroCampLvlInfo(u16(race), 1)->Resources[0].amount);
}

TEST_F(HeroPowers, OnlyProtectorsMeetTheCampsBoss) {
    constexpr int NoProtector = 125668;
    game.player()["buildings"].append(hall());
    enter({{13, 60}});
    // Called once before and once after the protectors wake, so that they alone make the
    // difference between the message and the boss's window.
    Player_Camp::m_pThis->ShowCampBoss();
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(NoProtector));
    HeroCampFrame::m_pThis->Show();
    game.run(0.5f);
    tap("HeroCampFrame", "MainCanvs.Bottom.ActBtn");
    Player_Camp::m_pThis->ShowCampBoss();
    EXPECT_TRUE(CampBossFrame::m_pThis->IsShow());
}

TEST_F(HeroPowers, TheLevelsOfAProtectorEndAtTheFirstAndTheLastPage) {
    constexpr int Most = 200;
    enter({{13, 60}});
    HeroCampTipFrame::m_pThis->Show(StaticDB::GetHeroCampInfo(1), CampTip_Attributes);
    game.run(0.5f);
    // Forward first, so that there are pages to go back through. The loop ends when the button is
    // locked; if that doesn't happen it stops at 200, and the last check fails instead of the test
    // running on without end.
    for (const char* button : {"CanvasMain.NextBtnCanvs", "CanvasMain.PreBtnCanvs"}) {
        int pages = 0;
        while (game.control("HeroCampTipFrame", button)->IsTouchEnable() && ++pages < Most)
            game.tap("HeroCampTipFrame", button);
        EXPECT_GT(pages, 0);
        EXPECT_LT(pages, Most);
    }
}

TEST_F(HeroPowers, ACampsStarsAreLitOneByOne) {
    constexpr const char* Sky = "InfoCanvs.CampStarCanvs.InfoCanvas.Canvas.Item_";
    for (int camp = 1; camp <= 5; ++camp) game.player()["camps"][std::to_string(camp)]["protector"] = 5;
    enter({{13, 60}});
    const int race = hero()->info->Race, health = hero()->GetHpAdd(false);
    HeroCampFrame::m_pThis->ShowCampStar();
    game.run(0.5f);
    HeroCampFrame::m_pThis->SetCurHeroCampId(race);
    for (int star = 1; star <= 7; ++star) {
        tap("HeroCampFrame", Sky + std::to_string(star));
        tap("HeroCampFrame", "InfoCanvs.CampStarCanvs.InfoCanvas.Btn");
        game.run(3);
        const CampStars& stars = *my<Player_HeroCamps>()->GetCampStarInfo(u8(race));
        // The seventh star completes the level, which becomes 1, and all stars go out again: after
        // the third star 3 % 7 asks for three lit ones, after the seventh 7 % 7 asks for none.
        EXPECT_EQ(stars.level, star == 7);
        EXPECT_EQ(std::ranges::count(stars.lit, 1), star % 7);
    }
    EXPECT_EQ(hero()->GetHpAdd(false), health + StaticDB::GetCampStarLvlInfo(u16(race), 1)->attributes[0].value);
}

TEST_F(HeroPowers, StarlightMakesUpForTheCoinsOfACamp) {
    constexpr const char* Screen = "HeroCampFrame";
    for (int camp = 1; camp <= 5; ++camp) game.player()["camps"][std::to_string(camp)]["protector"] = 5;
    enter({{13, 60}});
    const u8 race = u8(hero()->info->Race);
    // Used for two different prices, a protector's level and a star. It takes all the coins the
    // client knows of, so the alert has to come. A failed ASSERT leaves only this lambda, and the
    // test goes on behind the call.
    const auto payFor = [&](const char* button) {
        sample::change(*game.server->player(), sample::Money, -GetMainPlayer()->GetMoney());
        game.run(1);
        tap(Screen, button);
        ASSERT_TRUE(isShown("PayAlertFrame"));
        const int price = std::stoi(game.text("PayAlertFrame", std::string(Submit) + ".Canvas.NumLabel"));
        const int credit = GetMainPlayer()->GetCredit();
        tap("PayAlertFrame", Submit);
        EXPECT_EQ(credit - GetMainPlayer()->GetCredit(), price);
        EXPECT_TRUE(isShown(Screen));
    };
    HeroCampFrame::m_pThis->Show();
    game.run(0.5f);
    tap(Screen, "MainCanvs.Canvas.ItemCanvs_" + std::to_string(race));
    tap(Screen, "InfoCanvs.CanvasHero.LeftCanvs.GoUpgradeBtn");
    payFor("UpGradeCanvas.BottomCanvs.UpGradeBtn");
    EXPECT_EQ(my<Player_HeroCamps>()->GetProtectorLvl(race), 6);

    HeroCampFrame::m_pThis->ShowCampStar();
    game.run(0.5f);
    HeroCampFrame::m_pThis->SetCurHeroCampId(race);
    tap(Screen, "InfoCanvs.CampStarCanvs.InfoCanvas.Canvas.Item_1");
    payFor("InfoCanvs.CampStarCanvs.InfoCanvas.Btn");
    EXPECT_EQ(my<Player_HeroCamps>()->GetCampStarInfo(race)->lit[0], 1);
}

// ---- artifacts

TEST_F(HeroPowers, AnArtifactRisesAndItsDrawnAttributesStayWhenTheyAreTaken) {
    constexpr const char *Page = "HeroArtifactSubFrame", *Upgrade = "HeroArtifactUpgradeFrame",
                         *Draw = "HeroArtifactRefreshFrame";
    enter({{17, 60}}, {{Ember, 500}});
    open(Refresh_Artifact, MainTab_Basics);
    ASSERT_TRUE(hero()->artifact) << "whoever is awake twice has one";
    const u32 health = hero()->GetHpAdd(false);
    const int first = hero()->artifact->level;
    tap(Page, "#BtnCanvas.BtnUpGrade");
    // The first level is taken as it comes: from level 1, for example, it takes three touches to
    // reach 4, from level 4 none.
    for (int level = first; level < 4; ++level) tap(Upgrade, "#BtnUp");
    EXPECT_EQ(hero()->artifact->level, 4);
    EXPECT_GT(hero()->GetHpAdd(false), health);
    EXPECT_LT(count(Ember), 500);
    tap(Upgrade, "FormBaseMain.ButtonClose");

    tap(Page, "#FreshCanvas.BtnFresh");
    tap(Draw, "#BtnRefresh");
    tap("HeroArtifactTipFrame", "#BtnOK");
    const int price = StaticDB::GetArtifactRules(Artifact_Purple).Gem;
    EXPECT_EQ(GetMainPlayer()->GetCredit(), Plenty - price);
    const ArtifactPrefreshData* drawn = GetMainPlayer()->GetArtifactPreRefreshData(Artifact_Purple);
    ASSERT_TRUE(drawn);
    // Turns attributes into plain pairs that can be compared and kept. The client drops the draw
    // once it is taken, as the check after #BtnReplace shows, so wanted has to be copied before
    // that touch.
    const auto told = [](auto attributes) {
        std::vector<std::pair<int, int>> all;
        for (ArtifactAttrInfo one : attributes) all.emplace_back(one.attribute, one.percent);
        return all;
    };
    const auto wanted = told(drawn->GetAttributes());
    EXPECT_EQ(int(wanted.size()), StaticDB::GetArtifactRules(Artifact_Purple).ClearNum);
    tap(Draw, "#BtnReplace");
    EXPECT_EQ(told(hero()->artifact->GetAttributes()), wanted);
    EXPECT_FALSE(GetMainPlayer()->GetArtifactPreRefreshData(Artifact_Purple));
    EXPECT_FALSE(isEnabled(Draw, "#BtnReplace"));
}

TEST_F(HeroPowers, AnArtifactAtItsHighestLevelCantBeRaised) {
    // Artifact 101 is the one of the hero with base 17. At its highest level the button has to be
    // hidden, not just locked.
    game.player()["artifacts"]["101"]["level"] = StaticDB::GetArtifactMaxLevel(Artifact_Purple);
    enter({{17, 60}});
    open(Refresh_Artifact, MainTab_Basics);
    tap("HeroArtifactSubFrame", "#BtnCanvas.BtnUpGrade");
    EXPECT_FALSE(game.control("HeroArtifactUpgradeFrame", "#BtnUp")->isVisible());
}

TEST_F(HeroPowers, WhoeverComesLaterSharesTheArtifactOfHisName) {
    constexpr u8 Newcomer = 90;
    enter({{17, 60}});
    // The newcomer may only arrive when the first hero has his artifact, since the test is about
    // whoever comes later.
    ASSERT_TRUE(game.runUntil([this] { return hero()->artifact != nullptr; }));
    // One hero, written byte by byte: the player's id at 8 and the hero's record from 24 on, with
    // the base 14 bytes into it and the hero's id 22 bytes into it. He has the base of the first
    // hero but another id. The check then compares pointers, so both must have the very same
    // artifact.
    game.receive(sample::Message(1559, 984)
                     .set<i16>(4, 1)
                     .set<i64>(8, GetUserId())
                     .set<u16>(24 + 14, hero()->baseId)
                     .set<u8>(24 + 22, Newcomer));
    ASSERT_TRUE(game.runUntil([this] { return hero(Newcomer) != nullptr; }));
    EXPECT_EQ(hero(Newcomer)->artifact, hero()->artifact);
}

// ---- divinity

TEST_F(HeroPowers, AGreatHeroBecomesDivineAndKeepsWhatHeChoosesOfTheCasts) {
    constexpr const char *Heavens = "HeroDivinityFrame", *Cast = "HeroDivinitySelFrame";
    enter({{17, 200}}, {{Spark, 500}});
    // Written on both sides, because the client is in the city already. It can't be done before
    // enter(), which replaces the heroes.
    game.player()["heroes"][0]["topLevel"] = 60;
    hero()->topLevel = 60;
    open(Refresh_Property, MainTab_Divinity);
    EXPECT_TRUE(game.control("HeroMainFrame", "#BtnDivinity.CanvasRedTip")->isVisible()) << "he can rise";
    tap("HeroMainDivinitySubFrame", "#BtnJump");
    tap(Heavens, "#Btn");
    const MsgHeroDivinityInfo* info = Player_Divinity::m_pThis->GetHeroDivinityInfo(1);
    ASSERT_TRUE(info);
    EXPECT_EQ(info->level, 1);
    EXPECT_NE(info->tiers[0].slots[0].id, 0) << "the first blessing comes with the place";

    game.run(1);
    game.tap(game.control(Heavens, "#A_1.A"));  // the whole place leads there
    game.run(1);
    tap(Cast, "#Btn_2");
    // A copy, because keeping the cast empties its place: afterwards the first slot has these
    // numbers and cast.id is 0. The info is asked for anew after each step.
    const MsgHeroDivinityInfo::Effect cast = Player_Divinity::m_pThis->GetHeroDivinityInfo(1)->tiers[0].cast;
    ASSERT_NE(cast.id, 0);
    tap(Cast, "#Btn_1");
    const MsgHeroDivinityInfo::Tier& tier = Player_Divinity::m_pThis->GetHeroDivinityInfo(1)->tiers[0];
    EXPECT_EQ(tier.slots[0].id, cast.id);
    EXPECT_EQ(tier.slots[0].value, cast.value);
    EXPECT_EQ(tier.cast.id, 0);

    game.run(1);
    // Replaces the server's handler by a reply without a new blessing, so the button has to come
    // free although nothing was cast.
    game.server->answer(1072, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(3382, 252).set<u8>(4, 1));
    });
    tap(Cast, "#Btn_2");
    EXPECT_TRUE(isEnabled(Cast, "#Btn_2")) << "who was refused may try again";
}

TEST_F(HeroPowers, WhatWasMissingForAHeavenCountsAsSoonAsItIsSeenAgain) {
    constexpr const char* Heavens = "HeroDivinityFrame";
    enter({{17, 200}});
    HeroDivinityFrame::m_pThis->Show(hero(), HeroDivinityFrame::HighestTier);
    game.run(0.5f);
    EXPECT_FALSE(isEnabled(Heavens, "#Btn"));
    // Covers the heavens while the sparks arrive. Closing the cover has to be enough to count them
    // again, as no time passes between it and the check.
    HeroCampFrame::m_pThis->Show();
    sample::giveItem(*game.server->player(), Spark, 500);
    ASSERT_TRUE(game.runUntil([this] { return count(Spark) == 500; }));
    HeroCampFrame::m_pThis->Close(false);
    EXPECT_TRUE(isEnabled(Heavens, "#Btn"));
}

// ---- all four together

TEST_F(HeroPowers, TheDetailsOfAHeroAddUpToHisBonus) {
    Json::Value& player = game.player();
    // Gives the hero something from fates, camps and artifact at once, so that a source forgotten
    // in the list leaves the sum short of what GetAttr says.
    player["fates"]["1"] = 5;
    player["camps"]["1"]["protector"] = 9;
    player["camps"]["1"]["stars"] = 2;
    player["camps"]["1"]["lit"].append(0);
    player["artifacts"]["101"]["level"] = 8;
    player["artifacts"]["101"]["star"] = 1;
    Json::Value drawn;
    drawn.append(0);
    drawn.append(70);
    player["artifacts"]["101"]["drawn"].append(drawn);
    player["buildings"].append(hall());
    enter({{17, 150}});
    HeroBonus sum{};
    int count = 0;
    for (const HeroBonusSource& source : HeroBonusSources()) {
        const HeroBonusPart part = source.part(*hero());
        // An empty why means that the source gives its bonus; otherwise it holds the reason why it
        // doesn't.
        count += part.why.empty();
        for (size_t i = 0; i < sum.size(); ++i) sum[i] += part.bonus[i];
        // No part may exceed its own maximum. One whose maximum is all zeros names no limit, and
        // any bonus passes.
        for (size_t i = 0; i < sum.size(); ++i)
            EXPECT_TRUE(part.bonus[i] <= part.most[i] || part.most == HeroBonus{}) << source.title;
    }
    EXPECT_GE(count, 6) << "fate, protector, stars of the camp, and three of the artifact";
    // The sums are compared by index, so the kinds have to stand in the order of the values in
    // HeroBonus, and there must be one for each value.
    constexpr Hero_Attr Kinds[] = {Attr_HPAdd,    Attr_AttackAdd,   Attr_TenacityAdd, Attr_HitDamageAdd,
                                   Attr_DodgeAdd, Attr_AccuracyAdd, Attr_CriticalAdd};
    for (size_t i = 0; i < sum.size(); ++i) EXPECT_EQ(sum[i], hero()->GetAttr(Kinds[i], true)) << i;
}

TEST_F(HeroPowers, AHeroWithoutACampIsToldSo) {
    constexpr int Protector = 125617, CampStars = 125724, NoCamp = 2052;
    constexpr u16 OfAnAlliance = 601;
    // Camp 1 has its protector, so the reason given below can't be that none is awake. The
    // stranger is made at the client alone; the server's player doesn't have him.
    game.player()["camps"]["1"]["protector"] = 9;
    game.player()["buildings"].append(hall());
    enter({{17, 150}});
    ASSERT_TRUE(Player_Camp::m_pThis->IsCampProtectorActive());
    Hero* stranger = GameObjectManager::m_pThis->Create<Hero>(OfAnAlliance);
    ASSERT_TRUE(stranger);
    for (const HeroBonusSource& source : HeroBonusSources()) {
        // Only the two sources that depend on a camp are asked; the others are passed over.
        if (source.title != Protector && source.title != CampStars) continue;
        EXPECT_EQ(source.part(*stranger).why, GetTextInfo(NoCamp));
    }
}
