// The hall of heroes, the hero's screen and the line-ups, by touches alone.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewListFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "localdata/UserLocalData.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// The item a look is made from. The tests expect 24 less the look's ItemNum on the server, so the
// sample player has to start with 24.
constexpr u16 Silk = 171;

// Each test gets a new fixture, and so a game of its own that has entered the city already.
// Results are read on two sides: from the game's objects, and from game.player(), the server's
// record as Json. A request needs game.run before its effect can be checked.
struct HeroScreens : testing::Test {
    HeroScreens() { game.enterCity(); }

    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    void openHall() {
        HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
        game.run(0.5f);
    }
    void openHero(int id, E_MianRefreshType page = Refresh_Property, E_MianTabType tab = MainTab_Basics) {
        HeroMainFrame::m_pThis->Show(hero(id), page, tab);
        game.run(0.5f);
    }
    Hero* hero(int id) { return GetMainPlayer()->GetHeroById(id); }
    // A control that can't be found counts as not visible, so false doesn't tell a hidden control
    // from a wrong path.
    bool isVisible(const std::string& screen, std::string_view path) {
        const D_Control* control = game.control(screen, path);
        return control && control->isVisible();
    }

    Game game;
};

}  // namespace

TEST_F(HeroScreens, TheListShowsAFilteredPart) {
    openHall();
    EXPECT_EQ(game.text("HeroNewListFrame", "#LabelAmount").substr(0, 2), "6/");
    tap("HeroNewListFrame", "CanvasMain.ButtonFilter");
    tap("HeroNewListFilterFrame", "CanvasMain.CanvasFilter.CanvasQuality.Entry2.CheckBox");  // shows purple heroes only
    tap("HeroNewListFilterFrame", "#ButtonOK");
    game.run(1);
    int purple = 0;
    // The expected number comes from the player's own heroes, where purple is Quality 2. With two
    // of them the label has to begin with "2/"; two characters suffice while the number has one
    // digit.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) purple += hero->info->Quality == 2;
    EXPECT_EQ(game.text("HeroNewListFrame", "#LabelAmount").substr(0, 2), std::to_string(purple) + "/");
    tap("HeroNewListFrame", "CanvasMain.ButtonFilterClear");
    EXPECT_EQ(game.text("HeroNewListFrame", "#LabelAmount").substr(0, 2), "6/");
}

TEST_F(HeroScreens, TheArrowsGoRoundAndALockedHeroComesFirst) {
    openHero(1);
    std::vector<Hero*> sorted;
    GetMainPlayer()->GetSortedHeroes(sorted);
    // One tap for each hero makes a full round: with six heroes, the sixth tap has to lead back to
    // hero 1.
    for (size_t i = 0; i < sorted.size(); ++i) tap("HeroMainFrame", "#BtnNext");
    EXPECT_EQ(HeroMainFrame::m_pThis->GetHero(), hero(1));
    Hero* last = sorted.back();
    openHero(last->id);
    HeroMainFrame::m_pThis->Refreshselect(last, Refresh_Property, MainTab_Basics);
    tap("HeroMainFrame", "#BtnLock");
    EXPECT_TRUE(last->locked);
    GetMainPlayer()->GetSortedHeroes(sorted);
    EXPECT_EQ(sorted.front(), last);
    tap("HeroMainFrame", "#BtnLock");
    EXPECT_FALSE(last->locked);
}

// The buttons beside the picture are about the hero in view, whichever tab is open.
TEST_F(HeroScreens, TheLockIsThatOfTheHeroInView) {
    const auto looksLocked = [&] {
        return HeroMainFrame::m_pThis->Get<D_Image>("#BtnLock.ImgLock")->GetImageName() == "ui/res/collection_2.png";
    };
    openHero(1, Refresh_Property, MainTab_Skin);
    tap("HeroMainFrame", "#BtnLock");
    EXPECT_TRUE(looksLocked());
    // Moves on at least once, and past heroes who are locked themselves. It ends because some hero
    // of the player is unlocked.
    do tap("HeroMainFrame", "#BtnNext");
    while (HeroMainFrame::m_pThis->GetHero()->locked);
    EXPECT_FALSE(looksLocked());
}

TEST_F(HeroScreens, AHeroWhoIsGoneGivesWayToAnother) {
    openHero(1);
    GetMainPlayer()->RemoveHeroByID(1);
    // The hero was taken straight out of the player's data, so the event is sent by hand. No
    // game.run follows: the screen must have turned to another hero by the time Notify returns.
    NC::Notify(HeroChanged, true);
    EXPECT_NE(HeroMainFrame::m_pThis->GetHero(), nullptr);
    EXPECT_NE(HeroMainFrame::m_pThis->GetHero()->id, 1);
}

TEST_F(HeroScreens, ALineUpIsPlacedSwappedAndKeptByTheServer) {
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    HeroTeamFrame::m_pThis->ResetHeroTeam();
    tap("HeroTeamFrame", "ListBoxHero[0].CanvasCell1");
    tap("HeroTeamFrame", "#CellCanvas.Cell4");
    const CHeroTeamMgr::Team before(CHeroTeamMgr::Positions);
    tap("HeroTeamFrame", "#CellCanvas.Cell0");  // the placed hero is chosen, and moves
    tap("HeroTeamFrame", "BtnSave");
    game.run(1);
    const CHeroTeamMgr::Team& saved = *CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(1);
    ASSERT_TRUE(saved[0]);
    // A line-up has nine places, and 0 marks an empty one: one hero leaves eight zeros.
    EXPECT_EQ(std::ranges::count(saved, 0), 8);
    // The server counts places from 1 and keeps 0 for a hero who isn't placed, while the game
    // counts from 0. The hero in Cell0 therefore has place 1 there and position 0 here.
    for (const Json::Value& kept : game.player()["heroes"])
        EXPECT_EQ(kept["place"].asInt(), kept["id"].asInt() == saved[0] ? 1 : 0) << kept["id"];
    EXPECT_EQ(hero(saved[0])->GetHeroTeamPosId(), 0);
    EXPECT_EQ(hero(saved[0])->GetHeroTeamId(), 1);
}

// A player who leaves with changes is asked about them. The back key doesn't close the screen.
TEST_F(HeroScreens, ALineUpIsLeftByItsButton) {
    openHall();
    tap("HeroNewListFrame", "CanvasMain.ButtonTeams");
    ASSERT_TRUE(isShown("HeroTeamFrame"));
    tap("HeroTeamFrame", "ListBoxHero[0].CanvasCell1");
    tap("HeroTeamFrame", "#CellCanvas.Cell4");
    Stage::m_pThis->onBackKey();
    ASSERT_TRUE(isShown("ExitFrame"));
    tap("ExitFrame", "CancelCanvs");
    tap("HeroTeamFrame", "BtnClose");
    ASSERT_TRUE(isShown("FormationAlertFrame"));
    tap("FormationAlertFrame", "CanvasInfo.CloseImg");
    EXPECT_FALSE(isShown("HeroTeamFrame"));
    // Leaving by CloseImg drops the change: all nine places are still empty.
    EXPECT_EQ(std::ranges::count(*CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(1), 0), 9);
}

TEST_F(HeroScreens, TheQuestionAboutChangesLeadsOnToThePosts) {
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    tap("HeroTeamFrame", "ListBoxHero[0].CanvasCell1");
    tap("HeroTeamFrame", "#CellCanvas.Cell4");
    // The unsaved change puts the question in between. Agreeing has to do both: save the line-up,
    // then open the screen that was asked for.
    tap("HeroTeamFrame", "WhoFights");
    tap("FormationAlertFrame", "CanvasMain.SubMitCanvas");
    game.run(0.5f);
    EXPECT_TRUE(isShown("HeroNewSiteFrame"));
    EXPECT_EQ(std::ranges::count(*CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(1), 0), 8) << "the change is saved";
}

TEST_F(HeroScreens, HeroesPickedForAModeAreKeptWhenTheBackKeyCloses) {
    HeroTeamSettingForm::m_pThis->Show(ULD_CLEAN_HERO, 10, true);
    game.run(0.5f);
    tap("HeroTeamSettingForm", "CanvasMain.#CanvasLeft.ButtonAuto");
    // Here the back key does close the form. No button for saving was tapped, so the choice has to
    // be stored without one, under the key that Show was given.
    Stage::m_pThis->onBackKey();
    game.run(0.5f);
    EXPECT_FALSE(isShown("HeroTeamSettingForm"));
    EXPECT_FALSE(UserLocalData::s_pInstance->GetHeroIds(ULD_CLEAN_HERO).empty());
}

TEST_F(HeroScreens, AFateMapLeadsBackToItsHeroUnlessEverythingCloses) {
    const auto open = [this] {
        HeroNewFateHeroesFrame::m_pThis->Show(1, hero(1));
        game.run(0.5f);
        ASSERT_TRUE(isShown("HeroNewFateHeroesFrame"));
    };
    open();
    // Closing everything mustn't bring up the hero's screen on the way. The back key below closes
    // just the fate map, and then the screen has to appear, although the test never opened it
    // itself.
    FrameManager::m_pThis->PopToMain();
    game.run(0.5f);
    EXPECT_FALSE(isShown("HeroMainFrame"));
    open();
    Stage::m_pThis->onBackKey();
    game.run(0.5f);
    EXPECT_TRUE(isShown("HeroMainFrame"));
}

// A player who comes back from a tab finds the button of the open page still marked.
TEST_F(HeroScreens, APageStaysOpenBelowATab) {
    openHero(1);
    NC::Notify(HeroPageWanted, Refresh_SkinTab);
    game.run(0.5f);
    EXPECT_TRUE(isVisible("HeroMainSkinSubFrame", "#ListBoxSkins"));
    tap("HeroMainFrame", "#BtnInfo");
    EXPECT_TRUE(isVisible("HeroMainFrame", "#BtnBasics0.ImgSel"));
}

TEST_F(HeroScreens, FormsOfOneHeroDontStandTogether) {
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    HeroTeamFrame::m_pThis->ResetHeroTeam();
    std::set<u16> marks;
    // List cells count from 1 and places from 0: the first hero goes to Cell0, the sixth to Cell5.
    for (int i = 0; i < 6; ++i) {
        tap("HeroTeamFrame", FormatText("ListBoxHero[0].CanvasCell%d", {i + 1}));
        tap("HeroTeamFrame", FormatText("#CellCanvas.Cell%d", {i}));
    }
    tap("HeroTeamFrame", "BtnSave");
    // An empty place is skipped before a hero is looked up. For the others, insert reports false
    // when a Mark comes a second time, and forms of one hero share their Mark.
    for (int id : *CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(1))
        EXPECT_TRUE(!id || marks.insert(hero(id)->info->Mark).second) << id;
    EXPECT_EQ(marks.size(), 4);  // two of the six heroes are other forms of chosen heroes
}

TEST_F(HeroScreens, AGroupIsMadeAndFiltersTheList) {
    HeroNewPreferenceFrame::m_pThis->Show(0, false);
    game.run(1);
    tap("HeroNewPreferenceFrame", "#CanvasHeroes.ListBox[0].CanvasCell2");
    tap("HeroNewPreferenceFrame", "#CanvasHeroes.ListBox[0].CanvasCell3");
    ASSERT_EQ(GetMainPlayer()->GetPreferHeroSize(), 2);
    tap("HeroNewPreferenceFrame", "CanvasMain.CanvasChoose.ListBox[0].CanvasCell1");
    EXPECT_EQ(GetMainPlayer()->GetPreferHeroSize(), 1);
    HeroNewPreferenceFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_TRUE(game.player()["texts"].isMember("13.1"));
}

TEST_F(HeroScreens, ALookIsMadeWornAndImprovedForWhatTheScreenSays) {
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(2);  // a look for the hero Maren
    openHero(1, Refresh_Property, MainTab_Skin);
    RequestHeroSkinExchange(skin->SkinId, 1);
    game.run(1);
    const Json::Value& items = game.player()["items"];
    EXPECT_EQ(items[std::to_string(Silk)].asInt(), 24 - skin->ItemNum);
    // Read while the look is owned but not yet worn: the bonus of its first level counts already.
    // The upgrade is measured against this value.
    const u32 plain = hero(1)->GetAttr(Attr_HPAdd, true);
    EXPECT_EQ(plain, u32(StaticDB::GetHeroSkinUp(2, 1)->attributes[1].value));
    RequestUseHeroSkin(skin->SkinId, UseSkin_Wear, 1);
    game.run(1);
    ASSERT_TRUE(Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId));
    EXPECT_TRUE(Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId)->worn);
    RequestHeroSkinUpgrade(skin->SkinId);
    game.run(1);
    EXPECT_EQ(Player_HeroSkin::m_pThis->GetHeroSkinUpLv(1, skin->SkinId), 2);
    EXPECT_GT(hero(1)->GetAttr(Attr_HPAdd, true), plain);
}

TEST_F(HeroScreens, ALookThatIsOwnedCanNeitherBeMadeAgainNorLostByTryingItOn) {
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(2);
    const Json::Value &items = game.player()["items"], &looks = game.player()["skins"];
    game.player()["items"][std::to_string(skin->TryItem)] = 1;
    // Both requests leave before the game runs on. Only one may be paid: 24 less ItemNum remains,
    // not 24 less twice that.
    for (int i = 0; i < 2; ++i) RequestHeroSkinExchange(skin->SkinId, 1);
    // For a trial the first argument is the item that grants it, not the look's own number. As the
    // look is owned, the item must stay, and "until" must stay 0, which means no end.
    RequestUseHeroSkin(skin->TryItem, UseSkin_Try, skin->Mark);
    game.run(1);
    EXPECT_EQ(items[std::to_string(Silk)].asInt(), 24 - skin->ItemNum);
    EXPECT_EQ(items[std::to_string(skin->TryItem)].asInt(), 1);
    EXPECT_EQ(looks[std::to_string(skin->SkinId)]["until"].asInt(), 0);
}

TEST_F(HeroScreens, ALookThatIsTriedOnGoesBackWhenItsTimeIsOver) {
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(2);
    // Wearing a look gives the hero other info with another Id, so comparing Ids tells whether he
    // has changed.
    const u16 plain = hero(1)->info->Id;
    game.player()["items"][std::to_string(skin->TryItem)] = 1;
    RequestUseHeroSkin(skin->TryItem, UseSkin_Try, skin->Mark);
    game.run(1);
    EXPECT_NE(hero(1)->info->Id, plain);
    EXPECT_TRUE(Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId));
    // Moves the end of the trial into the past on the server, so that the test needn't wait for
    // it. The two seconds after it let the game hear of the change.
    game.player()["skins"][std::to_string(skin->SkinId)]["until"] = 1;
    game.run(2);
    EXPECT_EQ(hero(1)->info->Id, plain);
    EXPECT_FALSE(Player_HeroSkin::m_pThis->GetHeroSkinData(skin->SkinId));
}

TEST_F(HeroScreens, TheLookOfBeforeIsWornAgainWhenAnotherWasTriedOn) {
    const T_HeroSkinInfo *own = StaticDB::GetHeroSkinInfo(1), *tried = StaticDB::GetHeroSkinInfo(2);
    RequestHeroSkinExchange(own->SkinId, 1);
    RequestUseHeroSkin(own->SkinId, UseSkin_Wear, own->Mark);
    game.run(1);
    const u16 worn = hero(1)->info->Id;
    game.player()["items"][std::to_string(tried->TryItem)] = 1;
    RequestUseHeroSkin(tried->TryItem, UseSkin_Try, tried->Mark);
    game.run(1);
    // If the trial had no effect, the check after its end would prove nothing, so the test stops
    // here.
    ASSERT_NE(hero(1)->info->Id, worn);
    game.player()["skins"][std::to_string(tried->SkinId)]["until"] = 1;
    game.run(2);
    EXPECT_EQ(hero(1)->info->Id, worn);
    EXPECT_TRUE(Player_HeroSkin::m_pThis->GetHeroSkinData(own->SkinId)->worn);
}

TEST_F(HeroScreens, WhoWearsALookIsSeenInItEverywhereAndKeepsItWhenHeRises) {
    const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(2);
    const T_HeroInfo before = *hero(1)->info;
    RequestHeroSkinExchange(skin->SkinId, 1);
    RequestUseHeroSkin(skin->SkinId, UseSkin_Wear, before.Mark);
    game.run(1);
    const T_HeroInfo* worn = hero(1)->info;
    EXPECT_EQ(worn->Icon_a.data(), skin->SmallIcon);
    // The info of a worn look has its own Id, and GetHeroSkinChangeId leads back to the plain one.
    // HP, stars and highest level must stay as they were.
    EXPECT_EQ(StaticDB::GetHeroSkinChangeId(worn->Id), before.Id);
    EXPECT_EQ(std::tuple(worn->HP, worn->Star, worn->MaxLvl), std::tuple(before.HP, before.Star, before.MaxLvl));
    EXPECT_TRUE(ActionPlayer::GetInstance()->GetHeroNode(hero(1), true));
    // Follows NextID, and where that is 0 the awakening. When neither leads on, GetHeroInfo is
    // asked for 0, and its null ends the loop.
    for (const T_HeroInfo* info = worn; info;) {  // all forms into which the hero can still grow
        EXPECT_EQ(info->Icon_a.data(), skin->SmallIcon) << info->Id;
        const T_HeroAwakeInfo* awake = StaticDB::GetHeroAwarkInfo(info->Id);
        info = StaticDB::GetHeroInfo(info->NextID ? info->NextID : awake ? awake->NextId : u16(0));
    }
    // A hero of the same kind who joins later wears the look, too: in the game as on the server.
    game.player()["heroClips"] = 1000;
    const auto& heroes = GetMainPlayer()->GetHeroList();
    const size_t count = heroes.size();
    RequestExchangeHeroChip(before.Id);
    game.run(1);
    ASSERT_EQ(heroes.size(), count + 1);
    // The game's Id and the server's base must agree for the newcomer as well; one who is dressed
    // on one side only would show here.
    for (const Json::Value& kept : game.player()["heroes"])
        EXPECT_EQ(hero(kept["id"].asInt())->info->Id, kept["base"].asInt());
    // A look number of 0 takes the look off, and Mark says from which kind of hero.
    RequestUseHeroSkin(0, UseSkin_Wear, before.Mark);
    game.run(1);
    EXPECT_EQ(hero(1)->info->Id, before.Id);
}
