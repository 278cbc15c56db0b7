// Heroes, while the server is slow: what the player taps before an answer, and what the answer finds then.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroEquipWearFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/HeroRune/HeroRuneChooseFrame.h"
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

constexpr const char* Teams = "HeroTeamFrame";

// Unlike a fixture that enters the city at once, this one leaves the login to the test: heroes,
// buildings and fates are written into the server's record first, so that the game finds them when
// it enters. What happens between a request and its answer is played inside beforeTheAnswer.
struct HeroSlowAnswers : testing::Test {
    void addHeroes(std::initializer_list<int> bases) {
        for (int base : bases) addHero(game.player(), base, 0);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.3f); }
    // Keeps the server silent while act runs, then lets it speak and gives the game a second in
    // which the answers arrive. Whatever act does is done without knowing the result.
    void beforeTheAnswer(const std::function<void()>& act) {
        game.server->isSilent = true;
        act();
        game.server->isSilent = false;
        game.run(1);
    }
    void logInAnew() {
        logInAgain(game);
        game.run(1);
    }
    Hero* hero(int id) { return GetMainPlayer()->GetHeroById(id); }
    static CHeroTeamMgr::Team lineUp(int number = 1) { return *CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(number); }
    static int count(const CHeroTeamMgr::Team& team) { return int(team.size() - std::ranges::count(team, 0)); }

    Game game;
};

}  // namespace

// A hero who was given up as food may still be shown in a window.
TEST_F(HeroSlowAnswers, AHeroIsGoneUnderHisWindow) {
    const std::function<void(Hero*)> windows[] = {
        [](Hero* food) { HeroEquipWearFrame::m_pThis->Show(2, food); },
        [](Hero* food) { HeroTalentFrame::m_pThis->Show(food, true); },
        [](Hero* food) { HeroRuneUpgradeFrame::m_pThis->Show(food, true); },
        [](Hero* food) { HeroRuneChooseFrame::m_pThis->Show(food, 0, true); },
        [](Hero* food) { HeroUpgradeFrame::m_pThis->Show(food, Upgrade_Skill, true); },
    };
    // Each of the five rounds uses up a hero, so there have to be enough who can serve as food.
    addHeroes({31, 41, 51, 61, 71, 21, 11});
    game.enterCity();
    for (const auto& open : windows) {
        Hero *pupil = nullptr, *food = nullptr;
        // Heroes with UnFight set are passed over. The conditional picks the variable to assign:
        // the first hero who can be devoured becomes food, and the others overwrite pupil, so the
        // last of them stays.
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (!hero->info->UnFight) (my<Player_HeroGrowth>()->IsCanDevour(hero) && !food ? food : pupil) = hero;
        ASSERT_TRUE(pupil && food);
        const u32 id = u32(food->id);
        HeroMainFrame::m_pThis->Show(food, Refresh_Skill, MainTab_Basics);
        game.run(0.3f);
        // The request leaves first, and the window opens while the hero still exists. The answer
        // then removes him beneath it. The two events sent afterwards must not lead an open screen
        // back to the old pointer.
        beforeTheAnswer([&] {
            RequestUpgradeHero(u32(pupil->id), &id, 1);
            open(food);
            game.run(0.5f);
        });
        EXPECT_FALSE(hero(int(id)));
        NC::Notify(HeroChanged, true);
        NC::Notify(HeroAnswered);
        game.run(2);
    }
}

TEST_F(HeroSlowAnswers, AHeroWhoIsToldAgainStaysTheSame) {
    game.enterCity();
    Hero* before = hero(1);
    const int level = before->level;
    MSG_RESP_HEROINFOEX told{};
    told.count = 1;
    MSG_RESP_HEROINFO_TEMPEX record{};
    record.id = 1;
    record.baseId = before->baseId;
    record.exp = u32(before->exp);
    // The record repeats the id, base and experience that the game already has for hero 1, and
    // goes straight to the handler.
    std::memcpy(told.bytes + 24, &record, sizeof record);
    my<Player_Hero>()->Server_RespHeroInfo(&told);
    // The object itself must remain, not just an equal one, because a pointer taken before the
    // message has to stay valid.
    EXPECT_EQ(hero(1), before);
    EXPECT_EQ(before->level, level);
}

TEST_F(HeroSlowAnswers, TheAltarRemembersTheFirstOfManyHeroes) {
    constexpr int AtOnce = 40, Much = 2'000'000;
    addHero(game.player(), 11, Much);
    for (int i = 0; i < AtOnce; ++i) addHeroes({21});
    game.enterCity();
    // Hero 1 can be promoted, and the answer for all heroes together has to say so too, even with
    // 41 more added.
    EXPECT_TRUE(hero(1)->IsCanPromotion());
    EXPECT_TRUE(my<Player_HeroGrowth>()->GetCanPromotion());
}

// The buttons "choose" and "feed" take turns at one place. Four quick taps there feed the hero once.
TEST_F(HeroSlowAnswers, HeIsFedOnce) {
    constexpr const char* Page = "HeroExpUpgradeSubFrame";
    constexpr u16 Book = 112;
    game.enterCity();
    sample::giveItem(*game.server->player(), Book, 200);
    game.run(0.5f);
    HeroUpgradeFrame::m_pThis->Show(hero(1), Upgrade_Level, true);
    game.run(0.5f);
    // The spot is taken once, because tapping by path would follow one of the two buttons and not
    // the place they share.
    const engine::Point spot = Finger::middle(game.control(Page, "#ButtonAuto"));
    game.requests();
    beforeTheAnswer([&] {
        // Eight taps, 0.6 seconds apart, fall into nearly five seconds without an answer. Choosing
        // and feeding in turn, they would send four requests if the page didn't wait after the
        // first.
        for (int i = 0; i < 8; ++i) {
            game.tap(spot);
            game.run(0.6f);
        }
    });
    game.run(3);
    EXPECT_EQ(std::ranges::count(game.sent(), 2504), 1);
    EXPECT_TRUE(game.control(Page, "#ButtonAuto")->isVisible() || game.control(Page, "#ButtonSubmit")->isVisible());
}

// The player can open the page again before the hero has risen.
TEST_F(HeroSlowAnswers, ARiseIsPaidOnce) {
    constexpr const char *Page = "HeroQuickUpSubFrame", *Question = "HeroQuickUpTipFrame";
    constexpr u16 Codex = 113, Rise = 1570;
    constexpr int Purse = 1, Holds = 5'000;  // the page offers purses first
    game.enterCity();
    sample::giveItem(*game.server->player(), Codex, 300);
    sample::change(*game.server->player(), sample::Money, 50'000);
    game.run(0.5f);
    // Purses count as the money they hold, so opening one leaves the sum as it is: 5'000 more
    // money, one purse less. What is missing at the end is the price alone.
    const auto wealth = [this] {
        return game.player()["money"].asInt() + Holds * sample::countOfItem(*game.server->player(), Purse);
    };
    const int before = wealth();
    const auto open = [this] {
        HeroUpgradeFrame::m_pThis->Show(hero(1), Upgrade_Quick, false);
        game.run(0.3f);
    };
    open();
    game.requests();
    beforeTheAnswer([&] {
        // The second round opens the page anew and tries to pay while the first request is
        // unanswered. The question is confirmed only if it is shown.
        for (int i = 0; i < 2; ++i) {
            tap(Page, "#ButtonSubmit");
            if (std::ranges::count(game.screens(), Question)) tap(Question, "CanvasBaseMain.CanvasButtons.ButtonOK");
            open();
        }
    });
    game.run(1);
    EXPECT_EQ(std::ranges::count(game.sent(), Rise), 1);
    EXPECT_EQ(hero(1)->info->Id, 13);
    // The hero goes from 11 over 12 to 13 with a single request, and both steps are paid once.
    EXPECT_EQ(before - wealth(), StaticDB::GetHeroInfo(11)->NeedGold + StaticDB::GetHeroInfo(12)->NeedGold);
}

// ---- line-ups

TEST_F(HeroSlowAnswers, ALineUpIsSavedAgain) {
    game.enterCity();
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(0.5f);
    tap(Teams, "BtnCanvas.BtnRest");
    tap(Teams, "ListBoxHero[0].CanvasCell1");
    tap(Teams, "#CellCanvas.Cell4");
    // The first save carries one hero, and the second is placed while it is under way. Its answer
    // mustn't pass for a save of both: the tap after it has to bring the server to two.
    beforeTheAnswer([&] {
        tap(Teams, "BtnSave");
        tap(Teams, "ListBoxHero[0].CanvasCell3");
        tap(Teams, "#CellCanvas.Cell0");
        tap(Teams, "BtnSave");  // the button still waits for the answer
    });
    tap(Teams, "BtnSave");
    game.run(0.5f);
    int placed = 0;
    for (const Json::Value& kept : game.player()["heroes"]) placed += kept["place"].asInt() != 0;
    EXPECT_EQ(placed, 2);
    EXPECT_EQ(count(lineUp()), 2);
}

TEST_F(HeroSlowAnswers, ALineUpKeepsWhoIsPlacedMeanwhile) {
    game.enterCity();
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(0.5f);
    tap(Teams, "BtnCanvas.BtnRest");
    tap(Teams, "ListBoxHero[0].CanvasCell1");
    tap(Teams, "#CellCanvas.Cell0");
    // The answer is about a line-up of one hero. It mustn't wipe out the second, who was placed
    // after the save.
    beforeTheAnswer([&] {
        tap(Teams, "BtnSave");
        tap(Teams, "ListBoxHero[0].CanvasCell3");
        tap(Teams, "#CellCanvas.Cell1");
    });
    EXPECT_TRUE(game.control(Teams, "#CellCanvas.Cell1.ImgHero")->isVisible());
}

TEST_F(HeroSlowAnswers, ALineUpIsInUseAsSoonAsItIsChosen) {
    game.enterCity();
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(0.5f);
    tap(Teams, "TopCanvas.NextImg");
    tap(Teams, "ListBoxHero[0].CanvasCell3");
    tap(Teams, "#CellCanvas.Cell8");
    beforeTheAnswer([&] {
        // The choice counts at once: reopened before the answer, the frame must begin with line-up
        // 2. The hero in Cell8 was placed without a tap on BtnSave, yet has to be there beside the
        // one added in Cell0.
        tap(Teams, "IsDefaultCanvas");
        HeroTeamFrame::m_pThis->Close(false);
        HeroTeamFrame::m_pThis->Show(0, nullptr);
        game.run(0.5f);
        EXPECT_EQ(game.text(Teams, "TopCanvas.LabelName"), "2/3");
        tap(Teams, "ListBoxHero[0].CanvasCell1");
        tap(Teams, "#CellCanvas.Cell0");
        tap(Teams, "BtnSave");
    });
    game.run(0.5f);
    EXPECT_EQ(CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_SandTableHome), 2);
    EXPECT_EQ(count(lineUp(2)), 2);
    int placed = 0;
    for (const Json::Value& kept : game.player()["heroes"]) placed += kept["place"].asInt() != 0;
    EXPECT_EQ(placed, 2) << "the server fights with another one";
}

TEST_F(HeroSlowAnswers, ARefusedLineUpIsntEmptied) {
    game.enterCity();
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(0.5f);
    tap(Teams, "TopCanvas.NextImg");
    tap(Teams, "ListBoxHero[0].CanvasCell3");
    tap(Teams, "#CellCanvas.Cell8");
    tap(Teams, "BtnSave");
    // The server refuses with a 1 at byte 4 and sets nothing else. The game has to look at this
    // result before it takes over the contents, or line-up 2 would lose its hero.
    game.server->answer(1526,
                        [](sample::Client& client, const Message&) { client.send(Message(1527, 88).set<u8>(4, 1)); });
    tap(Teams, "IsDefaultCanvas");
    game.run(1);
    EXPECT_EQ(count(lineUp(2)), 1);
    EXPECT_EQ(CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_SandTableHome), 1);
}

TEST_F(HeroSlowAnswers, LineUpsAreLookedAtAfterANewLogin) {
    game.enterCity();
    // The second round follows a new login. Nothing is compared: the frame has to open and take
    // the tap with the heroes of the new session.
    for (int i = 0; i < 2; ++i) {
        HeroTeamFrame::m_pThis->Show(0, nullptr);
        game.run(0.5f);
        tap(Teams, "ListBoxHero[0].CanvasCell1");
        HeroTeamFrame::m_pThis->Close(false);
        game.run(0.5f);
        if (!i) logInAnew();
    }
}

TEST_F(HeroSlowAnswers, AGroupThatIsBeingMadeSurvivesALogin) {
    game.enterCity();
    HeroNewPreferenceFrame::m_pThis->Show(0, true);
    game.run(0.5f);
    tap("HeroNewPreferenceFrame", "#CanvasHeroes.ListBox[0].CanvasCell1");
    tap("HeroNewPreferenceFrame", "#CanvasHeroes.ListBox[0].CanvasCell2");
    // The form is still open when the login comes, and both choices have to outlive it.
    logInAnew();
    EXPECT_EQ(GetMainPlayer()->GetPreferHeroSizeByIndex(0), 2);
}

// ---- the training camp: its answers don't name their place

TEST_F(HeroSlowAnswers, TwoHeroesComeOutOfTraining) {
    constexpr const char* Page = "HeroNewTrainFrame";
    Json::Value& camp = game.player()["buildings"].append(Json::objectValue);
    camp["id"] = camp["base"] = 12;
    camp["level"] = 3;
    for (const char* place : {"1", "2"}) {
        game.player()["trainings"][place]["quality"] = 0;
        game.player()["trainings"][place]["done"] = 1;
    }
    game.enterCity();
    // The server swallows these requests, because the test sends the answers itself.
    game.server->answer(1425, [](sample::Client&, const Message&) {});
    const auto take = [&](std::initializer_list<int> places) {
        HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes);
        game.run(1);
        for (int place : places)
            tap(Page, FormatText("CanvasMain.CanvasBody.Canvas%d.CanvasCompleted.ButtonGet", {place}));
    };
    take({1});
    HeroEntranceFrame::m_pThis->Close(false);
    game.run(0.5f);
    take({1, 2});  // the first one is on his way already
    // Answers go to the requests in order: result 2 refuses place 1, result 0 lets place 2 go. Had
    // the second tap on place 1 sent another request, it would take the answer meant for place 2.
    for (u16 result : {2, 0}) game.receive(Message(1426, 8).set<u8>(4, u8(result)).set<u16>(6, 451));
    game.run(3);
    const auto& left = my<Player_HeroTrain>()->GetHeroTrains();
    EXPECT_FALSE(left.contains(2));
    EXPECT_TRUE(left.contains(1)) << "he was refused, and waits";
    EXPECT_TRUE(game.control(Page, "CanvasMain.CanvasBody.Canvas1.CanvasCompleted.ButtonGet")->IsTouchEnable());
}

// ---- the hero's page, whose fate tab may show a hero that the player no longer has

TEST_F(HeroSlowAnswers, NobodyCantBeDressed) {
    Json::Value& player = game.player();
    // The list is emptied first, so that the new heroes get the ids 1 to 3, and the one with mark
    // 2 is hero 3.
    player["heroes"] = Json::Value(Json::arrayValue);
    for (int mark : {5, 3, 2}) {
        addHeroes({StaticDB::GetHeroInfoByMark(u16(mark))->Id});
        player["fates"][std::to_string(mark)] = 1;
    }
    game.enterCity();
    // He is removed in the game only. His fate stays, and with it his entry in the list.
    GetMainPlayer()->RemoveHeroByID(3);
    HeroMainFrame::m_pThis->Show(hero(1), Refresh_Property, MainTab_Fate);
    game.run(1);
    auto* list = dynamic_cast<D_ListBox*>(game.control("HeroMainFateSubFrame", "#ListHero"));
    ASSERT_TRUE(list);
    for (int i = 0; i < list->Count(); ++i) {
        // The tag holds the mark, which finds the removed hero's entry wherever it stands. It is
        // scrolled into view before the tap.
        if (list->Data(i)->GetControl("CanvasHero")->getTag() != 2) continue;
        list->AdjustViewAtIndex(i);
        game.run(0.5f);
        tap("HeroMainFateSubFrame", FormatText("#ListHero[%d].CanvasHero", {i}));
        break;
    }
    ASSERT_FALSE(HeroMainFrame::m_pThis->GetHero());
    // These buttons act on a hero, and there is none. Opening the frame with hero 1 again has to
    // undo this state.
    for (const char* button : {"#BtnUnfix", "#BtnPutOn", "#BtnLock"})
        EXPECT_FALSE(game.control("HeroMainFrame", button)->isVisible()) << button;
    HeroMainFrame::m_pThis->Close(false);
    HeroMainFrame::m_pThis->Show(hero(1), Refresh_Property, MainTab_Basics);
    game.run(0.5f);
    EXPECT_TRUE(game.control("HeroMainFrame", "#BtnNext")->IsTouchEnable());
    EXPECT_TRUE(game.control("HeroMainFrame", "#BtnUnfix")->isVisible());
}
