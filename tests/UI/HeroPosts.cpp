// Heroes serve at houses and towers and beside other heroes, and soldiers and heroes are trained: by touches alone.
#include "Classes/DBC/StaticDB_HeroTrain.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewTotemFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "sample/server/InfinityRealm.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Cover.h"
#include "tests/support/Game.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr const char* Ok = "CanvasBaseMain.CanvasButtons.ButtonOK";
enum Base : u16 { House = 15, Camp = 16, Tower = 8, Totem = 76 };

// Hero ids are places in the player's hero list counted from 1, so id 3 is heroes[2] at the
// server. House and Tower stand in the city without build(); Camp and Totem are built by the tests
// that need them, before enter() lets the client in.
struct HeroPosts : testing::Test {
    void enter(std::initializer_list<int> heroes) {
        Json::Value& player = game.player();
        for (int base : heroes) addHero(player, base, 0);
        game.enterCity();
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    Hero* hero(int id) { return GetMainPlayer()->GetHeroById(id); }
    // Gives null if no building has this base, so a test may only ask for one that stands already
    // or that it has built.
    Building* building(u16 base) {
        for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
            if (building->baseId == base) return building;
        return nullptr;
    }
    void build(u16 base) {
        Json::Value& building = game.player()["buildings"].append(Json::objectValue);
        building["id"] = building["base"] = base;
        building["level"] = 1;
    }
    Game game;
};

}  // namespace

TEST_F(HeroPosts, AHouseChangesItsHero) {
    constexpr const char* Page = "HeroNewSiteFrame";
    enter({11, 21, 31, 441});  // the first two heroes serve already
    Building* house = building(House);
    HeroNewSiteFrame::m_pThis->Show(house, false);
    game.run(0.5f);
    const int before = int(house->stored);
    ASSERT_GT(before, 0);
    ASSERT_TRUE(hero(before)->GetHeroSiteID());
    // stored holds the id of the hero who serves. A touch on someone who is not free changes
    // nothing, so the cells are tried until the house has changed.
    for (int cell = 1; cell <= 4; ++cell) {  // takes the first hero of the list who is free
        tap(Page, FormatText("#ListBoxHeroes[0].CanvasCell%d", {cell}));
        if (int(house->stored) != before) break;
    }
    // The house may also end up empty, with stored at zero or below. Then there is no hero to ask
    // for his house, and the server is expected to keep 0.
    const int after = int(house->stored);
    EXPECT_NE(after, before);
    EXPECT_FALSE(hero(before)->GetHeroSiteID());
    EXPECT_EQ(after > 0 ? hero(after)->GetHeroSiteID() : house->id, house->id);
    for (const Json::Value& kept : game.player()["buildings"])
        if (kept["id"].asInt() == house->id) {
            EXPECT_EQ(kept["hero"].asInt(), std::max(after, 0));
        }
}

TEST_F(HeroPosts, ATotemBringsOutItsHerosSkill) {
    constexpr const char* Page = "HeroNewTotemFrame";
    build(Totem);
    enter({11, 21, 31, 441});
    Building* totem = building(Totem);
    HeroNewTotemFrame::m_pThis->Show(totem, false);
    game.run(0.5f);
    // A hero who serves elsewhere leaves the totem empty, and the loop goes on to the next cell
    // until stored names somebody.
    for (int cell = 1; cell <= 4 && totem->stored <= 0; ++cell)
        tap(Page, FormatText("#CanvasListBox.ListBox[0].CanvasCell%d", {cell}));
    ASSERT_GT(totem->stored, 0);
    EXPECT_EQ(hero(int(totem->stored))->GetHeroTotemID(), totem->id);
    EXPECT_EQ(game.text(Page, "#LabelSkillLv"), "Lv 1/1");
}

TEST_F(HeroPosts, ATowerTakesThreeAndLetsThemGo) {
    constexpr const char* Page = "HeroNewTowerFrame";
    enter({11, 21, 51, 81, 141, 201, 221});  // the heroes from the third on are green, and free
    Building* tower = building(Tower);
    HeroNewTowerFrame::m_pThis->Show(tower, false);
    game.run(0.5f);
    // Four touches for three places. The same cell is used for each, so a hero who was taken has
    // to make room for the next one in the list, and the fourth touch finds the tower full.
    for (int i = 0; i < 4; ++i) tap(Page, "#CanvasListBox.ListBox[0].CanvasCell1");
    const auto bound = [&] { return my<Player_HeroPosts>()->GetBuildingBindHero(tower->id); };
    ASSERT_EQ(bound().size(), 3u);
    EXPECT_EQ(hero(bound()[0])->GetHeroTowerID(), tower->id);
    EXPECT_NE(game.text(Page, "#CanvasProperties.Property1.Label").substr(0, 2), "0/");
    // Kept before the touch, because bound() asks anew each time and doesn't name him any more
    // afterwards.
    const int first = bound()[0];
    tap(Page, "#CanvasHeroes.CanvasHero1");
    EXPECT_EQ(bound().size(), 2u);
    EXPECT_FALSE(hero(first)->GetHeroTowerID());
}

// Each request names all heroes of the tower. A second request before the answer would send the first hero away.
TEST_F(HeroPosts, ATowerTakesItsHeroesOneByOneFromASlowServer) {
    constexpr const char* Page = "HeroNewTowerFrame";
    constexpr u16 Bind = 1335;
    enter({11, 21, 51, 81, 141, 201, 221});
    const Building* tower = building(Tower);
    HeroNewTowerFrame::m_pThis->Show(building(Tower), false);
    game.run(0.5f);
    // Empties the list of what was sent, so that the count below holds only requests from here on.
    game.sent();
    sample::SlowLine::seconds = 2;
    tap(Page, "#CanvasListBox.ListBox[0].CanvasCell1");
    // Comes half a second after the first touch, while the answer needs two, and must send
    // nothing. The same touch after the answer takes the second hero.
    tap(Page, "#CanvasListBox.ListBox[0].CanvasCell2");
    game.run(3);
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(std::ranges::count(game.sent(), Bind), 1);
    tap(Page, "#CanvasListBox.ListBox[0].CanvasCell2");
    EXPECT_EQ(my<Player_HeroPosts>()->GetBuildingBindHero(tower->id).size(), 2u);
}

TEST_F(HeroPosts, AGreatHeroHasOneHelperOfEachCamp) {
    constexpr const char* Page = "HeroAidFrame";
    enter({11, 21, 61, 81, 91, 141});
    hero(3)->protectorLevel = 1;  // helpers strengthen a hero only if he has a protector
    // Measured with the protector already set, so that a higher value later comes from the helpers
    // alone.
    const u32 alone = hero(3)->GetAttr(Attr_AttackAdd, true);
    HeroAidFrame::m_pThis->Show(hero(3), false);
    game.run(0.5f);
    tap(Page, "#CanvasAids.CanvasAid1");
    tap(Page, "#ListBoxHeroes[0].CanvasCell1");
    tap(Page, "#ListBoxHeroes[0].CanvasCell2");  // replaces the first helper
    tap(Page, "#CanvasAids.CanvasAid2");
    tap(Page, "#ListBoxHeroes[0].CanvasCell1");
    // Two after three choices, because the second one took the place of the first.
    EXPECT_EQ(hero(3)->stationed.size(), 2u);
    EXPECT_GT(hero(3)->GetAttr(Attr_AttackAdd, true), alone);
    EXPECT_FALSE(my<Player_HeroGrowth>()->IsCanDevour(hero(6)));
}

// Who helps another hero can't fight himself. The server hears of it when the player looks at his line-up.
TEST_F(HeroPosts, AHelperLeavesTheLineUpAtTheServerToo) {
    enter({11, 21, 61, 81, 91, 141});
    const auto place = [this](int id) { return game.player()["heroes"][id - 1]["place"].asInt(); };
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    std::vector<CHeroTeamMgr::Team> three(3, CHeroTeamMgr::Team(CHeroTeamMgr::Positions));
    // Hero 5 stands on the first of nine positions and hero 6 on the fifth. The server counts
    // places from 1 and keeps 0 for whoever has none: place(5) is 1 below, and place(6) falls to
    // 0.
    three[0] = {5, 0, 0, 0, 6, 0, 0, 0, 0};
    teams->UpdateTeam(Team_SandTableHome, three.data(), true);
    teams->SendHomeTeam(1, UpdateTeam_Silent);
    game.run(0.5f);
    ASSERT_TRUE(place(5) && place(6));
    for (int id : {5, 6}) {
        Json::Value& kept = game.player()["realmLineUp"].append(Json::arrayValue);
        for (int value : {id, id}) kept.append(value);
    }
    // Hero 6 goes to help hero 3. The realm's line-up drops him at once, while his place at home
    // is given up only when the line-up is shown. Showing it a second time has nothing new to
    // tell, so no 1526 is sent.
    RequestStationedHero(3, {6});
    game.run(0.5f);
    EXPECT_EQ(sample::realm::lineUpOf(*game.server, std::to_string(GetUserId())).heroes.size(), 1u);
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    EXPECT_EQ(place(5), 1);
    EXPECT_EQ(place(6), 0);
    game.sent();
    HeroTeamFrame::m_pThis->Close(false);
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    EXPECT_EQ(std::ranges::count(game.sent(), 1526), 0) << "it knows";
}

TEST_F(HeroPosts, FourGoIntoTheCampAndABetterOneComesOut) {
    constexpr const char* Page = "HeroNewTrainFrame";
    game.player()["items"]["122"] = 5;
    build(Camp);
    enter({11, 21, 51, 81, 141, 201, 221});
    // Counts all items with an id above 400 as hero cards. Member names are texts, so stoi needs
    // each of them to begin with a number.
    const auto cards = [&] {
        const Json::Value& items = game.player()["items"];
        int cards = 0;
        for (const std::string& item : items.getMemberNames()) cards += std::stoi(item) > 400 ? items[item].asInt() : 0;
        return cards;
    };
    const int before = cards();
    // The server's clock reads this variable from here on, so the whole training can pass in one
    // step below.
    i64 now = game.server->now();
    game.server->now = [&] { return now; };
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
    game.run(0.5f);
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.CanvasSelected");
    tap("HeroNewTrainChooseFrame", "#ButtonOneClickFill");
    tap("HeroNewTrainChooseFrame", "#ButtonOk");
    game.run(0.5f);
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.ButtonTrain");
    tap("HeroNewTrainAlertFrame", Ok);
    game.run(0.5f);
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), 3u);
    auto& trainings = my<Player_HeroTrain>()->GetHeroTrains();
    ASSERT_TRUE(trainings.contains(1));
    // Compares tens of seconds, so it doesn't matter how long the taps took: with a TimeCondition
    // of 3600, for example, 3590 to 3599 seconds left give 359, which is 360 - 1. The full 3600
    // would fail, so the time must have begun to run.
    EXPECT_EQ(trainings[1] / 10, StaticDB::GetHeroTrain(1)->TimeCondition / 10 - 1);

    now += StaticDB::GetHeroTrain(1)->TimeCondition;
    // The jump of the server's clock doesn't reach the client's own countdown, so that is set to
    // its end by hand; trainings has to be a reference for this.
    trainings[1] = 0;
    game.run(1.5f);
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasCompleted.ButtonGet");
    game.run(3);
    EXPECT_FALSE(trainings.contains(1));
    RequestAuto_EmailGoods(Email_Goods);  // the hero came in a letter
    game.run(0.5f);
    EXPECT_EQ(cards(), before + 1);
}

TEST_F(HeroPosts, WhoSetOutMeanwhileLeavesTheChoice) {
    constexpr const char *Page = "HeroNewTrainFrame", *Choice = "HeroNewTrainChooseFrame";
    constexpr const char* First = "#CanvasSelected.Row1.CanvasItem1";
    game.player()["items"]["122"] = 5;
    build(Camp);
    enter({11, 21, 51, 81, 141, 201, 221});
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
    game.run(0.5f);
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.CanvasSelected");
    tap(Choice, "#ButtonOneClickFill");
    tap(Choice, "#ButtonOk");
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.ButtonTrain");
    // The answer is held back until the choice is open again with the heroes who are just setting
    // out. Once the training is known they have to leave it: the first place stays empty when
    // touched, and nothing can be confirmed.
    game.server->isSilent = true;
    tap("HeroNewTrainAlertFrame", Ok);
    tap(Page, "CanvasMain.CanvasBody.Canvas1.CanvasAddHero.CanvasSelected");
    game.server->isSilent = false;
    ASSERT_TRUE(game.runUntil([] { return my<Player_HeroTrain>()->GetHeroTrains().contains(1); }));
    game.run(0.5f);
    tap(Choice, First);
    EXPECT_FALSE(game.control(Choice, FormatText("%s.HeroNewCanvas", {First}))->isVisible());
    EXPECT_FALSE(game.control(Choice, "#ButtonOk")->IsTouchEnable());
}

TEST_F(HeroPosts, TheTrainingOpensOnItsFirstPageAgainAfterAFullScreen) {
    build(Camp);
    enter({11, 21, 51, 81, 141, 201, 221});
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
    game.run(0.5f);
    tap("HeroNewTrainFrame", "#Btn2");
    coverForAMoment(game);
    // #Btn2 could be touched when the training had just opened, so seeing it again shows that the
    // first page is back.
    EXPECT_TRUE(game.control("HeroNewTrainFrame", "#Btn2")->IsVisibleEx());
}

TEST_F(HeroPosts, SoldiersRiseAtThePriceShown) {
    constexpr const char* Detail = "HeroNewTrainSoldierDetailFrame";
    enter({11, 21});
    HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers);
    game.run(0.5f);
    tap("HeroNewTrainSoldierFrame", "#CanvasBody.CanvasCell1.CanvasSoldier.Canvas");
    // The finger is put down and lifted in two steps, because the tip is there only as long as it
    // rests on the value.
    game.press(Finger::middle(game.control(Detail, "#CanvasSoldier.CanvasAttack")));
    EXPECT_TRUE(game.control(Detail, "#LabelTip")->IsVisibleEx());
    game.lift();
    EXPECT_FALSE(game.control(Detail, "#LabelTip")->IsVisibleEx());
    // The price is read from the button before the touch and compared with what leaves the purse,
    // so the test holds for whatever price the data names.
    const int money = GetMainPlayer()->GetMoney(), price = std::stoi(game.text(Detail, "#ButtonUpgrade.Canvas.Label"));
    tap(Detail, "#ButtonUpgrade");
    game.run(1);
    EXPECT_EQ(my<Player_Soldier>()->GetUpgradeSoldierId(), 1);
    EXPECT_EQ(GetMainPlayer()->GetMoney(), money - price);
}
