// The Holy Fire, from the first flame to the last robbery.
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceResults.h"
#include "sample/server/Rankings.h"
#include "sample/server/SlowLine.h"
#include "tests/Logic/Fight.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// Plays the Holy Fire through the client's own screens against the sample server, from joining an
// alliance to the letters that pay when a season is over. The fixture's helpers build on each
// other: openMap leads to the levels, attack sends a team into battle, and fight plays that battle
// to its report. Two views are compared, the client's through fire() and the server's record
// through mine(). Some tests write to that record first, to start from a wanted state. In the
// fixture, time is a server clock that tests push forward through later.
constexpr i64 Noon = i64(3600) * 480'012;

struct HolyFire : Fight {
    static constexpr i64 Hour = 3600;
    // Noon is 480'012 hours after the epoch, which is 20'000 days and 12 hours, so the season is
    // thirty seconds old when a test begins. The clock is replaced first, before the base class
    // sets up its game. If an assertion fails in here, GoogleTest does not run the test's body at
    // all.
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        // A season has just begun, always the same one: dice fall by its number, and midnight is far.
        game.server->now = [this, shift = Noon + 30 - time(nullptr)] { return time(nullptr) + shift + later; };
        // Passes 17, 47, 67 and 77 to addHero, before Fight::SetUp runs.
        for (int mark : {1, 4, 6, 7}) addHero(game.player(), 10 * mark + 7, 200'000);
        Fight::SetUp();
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return fire()->TakesPart(); })) << "joining is enough to take part";
    }
    // Works for the first visit and for later ones. As long as no difficulty is known, the button
    // may ask for a confirmation, and the server's answer has to be awaited; afterwards the same
    // button leads straight on.
    void openMap() {
        HolyFireFrame::m_pThis->Show(false);
        game.run(0.5f);
        if (!fire()->GetInfo().HasDifficulty()) {
            game.tap("HolyFireFrame", "Tab_1.BottomCanvas.GoBtn");
            if (AlertFrame::m_pThis->IsShow()) game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
            ASSERT_TRUE(game.runUntil([] { return fire()->GetInfo().HasDifficulty(); }));
        } else {
            game.tap("HolyFireFrame", "Tab_1.BottomCanvas.GoBtn");
        }
        game.run(0.5f);
    }
    // Expects the formation form to be open already. The state tells the two kinds of battle
    // apart: State_FlamePlunder for a level of the map, State_FlameRaid for a robbery. The auto
    // button fills the team, and nobody is on the field yet when this returns.
    void attack(E_Game_State state) {
        game.tap("HolyFireNewFormationForm", "#CanvasLeft.ButtonAuto");
        game.run(0.2f);
        game.tap("HolyFireNewFormationForm", "#ButtonBattle");
        ASSERT_TRUE(game.enter(state));
        ASSERT_TRUE(game.runUntil([] { return HolyFireBattleFrame::m_pThis->IsShow(); }));
        game.run(1);
    }
    // Sends the heroes to one and the same cell, 0.2 seconds apart, and then plays in steps of one
    // second until the report shows. After 200 steps without a report the test fails instead of
    // running forever.
    void fight(int heroes) {
        for (int i = 0; i < heroes; ++i) {
            const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(10, 40, true);
            // SendSoldier takes pointers, so each hero gets fresh copies of the position.
            int x = at.x, y = at.y;
            EXPECT_TRUE(HolyFireBattleFrame::m_pThis->SendSoldier(&x, &y));
            game.run(0.2f);
        }
        for (int seconds = 0; seconds < 200 && !HolyFireBattleReportFrame::m_pThis->IsShow(); ++seconds) game.run(1);
        ASSERT_TRUE(HolyFireBattleReportFrame::m_pThis->IsShow());
    }
    // The seconds count from the start of the test and replace the earlier value. Waiting for 1530
    // and then for 2430 ends at 2430, not at 3960. Returning only once the client knows the stage
    // keeps the next step from acting on the old one.
    void wait(E_HolyFireStage stage, i64 seconds) {
        later = seconds;
        ASSERT_TRUE(game.runUntil([=] { return fire()->GetStage() == stage; })) << "he is told of each stage";
        game.run(1);
    }
    // The server's own record of this user, by reference, so that tests can also write to it.
    // JsonCpp creates a missing member as null on access, and null reads as 0, so a count that was
    // never written compares as zero.
    Json::Value& mine() { return game.server->state["holyFire"]["users"][game.server->player()->user]; }
    // What the client believes, which changes only once the server's message has arrived. That is
    // why many checks run the game for a moment first.
    static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }
    // Seconds by which the server's clock is ahead of its normal run. With 1830 it shows 1860
    // seconds past noon, plus the real time since SetUp.
    i64 later = 0;
};

}  // namespace

TEST_F(HolyFire, AClearedLevelLightsFiresAndLeadsOn) {
    openMap();
    const int attacks = fire()->GetInfo().attacks;
    EXPECT_EQ(StaticDB::CalcFlamePlunderAttr(999, StaticDB::Flame_Attack), 99) << "what heroes lend to buildings";
    // The row of level 1 is looked up before the fight, because the player's own level is already
    // 2 when the results are compared with it.
    const T_HolyFireLevelInfo* level = StaticDB::GetHolyFireLevel(fire()->GetInfo().difficulty, 1);
    ASSERT_TRUE(level);
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    attack(State_FlamePlunder);
    fight(4);
    EXPECT_EQ(game.text("HolyFireBattleReportFrame", "CanvasWin.Canvas2.Num"), std::to_string(level->FlameNum));
    game.tap("HolyFireBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(HolyFireFrame::m_pThis->IsShow());
    EXPECT_EQ(fire()->GetInfo().level, 2);
    EXPECT_EQ(fire()->GetInfo().fires, level->FlameNum);
    EXPECT_EQ(fire()->GetInfo().attacks, attacks - 1);
    // The auto button has chosen the team, so the test asks the server who fought instead of
    // naming a hero itself.
    EXPECT_FALSE(fire()->IsCanAtk(mine()["climbed"]["used"][0].asInt())) << "each hero fights once";
}

TEST_F(HolyFire, WhoeverSendsNobodyPaysNothing) {
    openMap();
    const int attacks = fire()->GetInfo().attacks;
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    // The auto button has not been touched yet, so the team is empty and the tap must not start a
    // battle.
    game.tap("HolyFireNewFormationForm", "#ButtonBattle");
    EXPECT_EQ(Game::state(), State_HomeCity) << "an empty team";
    attack(State_FlamePlunder);
    // The battle has begun, but no hero was sent onto the field. Leaving now must not use up an
    // attack, which the last check compares with the count from before.
    game.tap("HolyFireBattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(HolyFireFrame::m_pThis->IsShow());
    EXPECT_EQ(fire()->GetInfo().attacks, attacks);
}

// The alliance's city has a war hall, too, which leads to the Holy Fire.
TEST_F(HolyFire, WhoSetsOutFromTheAlliancesCityReturnsThere) {
    ConsortiaPlayer* city = GetConsortiaPlayer();
    // Sets out from the alliance's city instead of the player's own. The rest is the same road as
    // in the other tests, so only the place of return differs.
    city->GoToDomain(city->GetConsortiaMySelf());
    ASSERT_TRUE(game.runUntil([=] { return city->IsLoaded(); }));
    openMap();
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    attack(State_FlamePlunder);
    game.tap("HolyFireBattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(game.enter(State_AllianceDomain));
    game.run(1);
    EXPECT_TRUE(HolyFireFrame::m_pThis->IsShow());
    EXPECT_TRUE(city->IsLoaded());
}

// A hero who has fought stays out, even if the team stored on the device names the hero.
TEST_F(HolyFire, WhoHasFoughtIsNotSentAgain) {
    // Layout of the request that starts a battle: a count in byte 24, then entries of 92 bytes
    // from byte 32 on, each with its hero's id 4 bytes in. The first id is at 36, the second at 32
    // + 92 + 4 = 128.
    constexpr size_t First = 32, Size = 92;
    const char *Form = "HolyFireNewFormationForm", *Go = "Tab_1_1.BottomCanvas.GoBtn";
    openMap();
    game.tap("HolyFireFrame", Go);
    game.run(0.5f);
    game.tap(Form, "#CanvasLeft.ButtonAuto");
    game.run(0.2f);
    // Goes back without a battle. The team that the auto button chose must be stored on the device
    // by now, which the assertion below makes sure of; otherwise the rest would prove nothing.
    HolyFireNewFormationForm::m_pThis->KeyBackClick();
    game.run(0.5f);
    ASSERT_FALSE(UserLocalData::s_pInstance->GetHolyFrieInfo().heroIds.empty());
    const int spent = UserLocalData::s_pInstance->GetHolyFrieInfo().heroIds[0];
    // Tells the client directly that this hero has fought, so no real battle is needed. The stored
    // team still names the hero, and this contradiction is what the test is about.
    game.receive(sample::Message(2437, 1024).set<u8>(4, 5).set<u16>(24, 1).set<u8>(29, 1).set<u16>(30, u16(spent)));
    game.tap("HolyFireFrame", Go);
    game.run(0.5f);
    // The result is dropped on purpose: the loop below is to see only requests made from here on.
    game.requests();
    // No auto button this time, so the team can only come from what the device has stored.
    game.tap(Form, "#ButtonBattle");
    game.run(0.2f);
    std::vector<int> sent;
    for (const sample::Message& request : game.requests())
        for (size_t i = 0; request.id() == 2432 && i < request.get<u8>(24); ++i)
            sent.push_back(request.get<u16>(First + Size * i + 4));
    // Without this check the next one would also pass if no battle had been requested at all.
    EXPECT_FALSE(sent.empty());
    EXPECT_EQ(std::ranges::count(sent, spent), 0);
}

TEST_F(HolyFire, ALentHeroStaysWithTheAlliance) {
    HolyFireFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("HolyFireFrame", "Tab_1.BottomCanvas.HelpFightBtn");
    game.run(0.5f);
    game.tap("HolyFireNewHelpFightFrame", "#ListBoxHeroes[0].CanvasCell1");
    game.tap("HolyFireNewHelpFightFrame", "CanvasMain.CanvasInfo.ButtonOK");
    game.run(0.2f);
    // The answer now takes a second, so the loan is awaited rather than expected after a fixed
    // moment.
    sample::SlowLine::seconds = 1;
    game.tap("AlertPopFrame", "Main.Btn_1");
    ASSERT_TRUE(game.runUntil([] { return fire()->GetInfo().lentHero; }));
    sample::SlowLine::seconds = 0;
    const int lent = fire()->GetInfo().lentHero;
    EXPECT_TRUE(fire()->IsAllyHero(lent));
    // Asks past the screen, with a hero other than the lent one: 2 if hero 1 was lent, otherwise
    // 1. A server that allowed the exchange would be noticed by the changed id.
    RequsetFlameInfoNew(Flame_Lend, 1, lent == 1 ? 2 : 1);
    game.run(0.5f);
    EXPECT_EQ(fire()->GetInfo().lentHero, lent) << "once is for good";
    EXPECT_FALSE(fire()->GetAllies().empty()) << "others have lent theirs";
}

TEST_F(HolyFire, WhomAnotherHasLentFightsAlong) {
    openMap();
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    game.tap("HolyFireNewFormationForm", "#CanvasTabs.Tab2");
    game.run(0.2f);
    // The ally is chosen before attack() touches the auto button, which must fill up the team
    // without dropping the guest.
    game.tap("HolyFireNewFormationForm", "#ListBoxAlly[0].CanvasCell1");
    attack(State_FlamePlunder);
    const auto& army = my<Player_Battle>()->GetBattleHeroes();
    // The lent hero stands last in the army and has an id above 10'000, so this proves that the
    // guest has really come along.
    ASSERT_GT(army.back()->id, 10'000);
    const size_t heroes = army.size();
    // Sets one known skill level for the whole army before anybody is sent. The loop at the end
    // then finds out whether each soldier on the field, the guest included, has taken it over from
    // the hero.
    for (Hero* hero : army) hero->SetSkillLvl(4);
    for (size_t i = 0; i < heroes; ++i) {
        const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(10, 40, true);
        int x = at.x, y = at.y;
        EXPECT_TRUE(HolyFireBattleFrame::m_pThis->SendSoldier(&x, &y));
    }
    EXPECT_EQ(SceneBattleProcessor::Instance()->GetAttackHeroList().size(), heroes);
    for (const CBaseObject* hero : SceneBattleProcessor::Instance()->GetAttackHeroList())
        EXPECT_EQ(static_cast<const CBaseSoldier*>(hero)->GetSkillLevel(), 4) << hero->key;
}

// Follows the defence from the card in the list to the layout editor: a hero is bound to a post,
// an ally's layout is copied in two ways, and the post must still be manned afterwards.
TEST_F(HolyFire, TheDefenceStandsAsItIsArranged) {
    wait(HolyFire_Defence, 1830);
    HolyFireFrame::m_pThis->Show(false);
    game.run(0.5f);
    const std::string card = "Tab_3.List[0].CanvasItem";
    // Turns the card to its back, and to the front again.
    for (const std::string& touched : {card + ".item_canvas.ImgEx", card}) {
        game.tap("HolyFireFrame", touched);
        game.run(0.5f);
        EXPECT_EQ(game.control("HolyFireFrame", card + ".item_canvas")->isVisible(), touched == card);
    }
    // Turns the card to its back once more, so that seeing the front after the notification means
    // that the list was really filled anew.
    game.tap("HolyFireFrame", card + ".item_canvas.ImgEx");
    game.run(0.5f);
    NC::Notify(HolyFireChanged);
    EXPECT_TRUE(game.control("HolyFireFrame", card + ".item_canvas")->isVisible()) << "a list filled anew shows fronts";
    game.tap("HolyFireFrame", "Tab_3.BottomCanvas.GoBtn");
    ASSERT_TRUE(game.enter(State_Editing));
    game.run(0.5f);
    Building* post = GetEditPlayer()->GetBuilding(2);
    ASSERT_TRUE(post);
    HolyFireSecondVistFrame* layout = HolyFireSecondVistFrame::m_pThis;
    layout->SetSelBuilding(post);
    game.run(0.5f);
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.ButtomCanvas.HeroInBtn");
    EXPECT_TRUE(HeroNewSiteFrame::m_pThis->IsShow());
    HeroNewSiteFrame::m_pThis->Close(false);
    game.run(0.3f);
    // Binds hero 1 to post 2 without the selection screen. The client shows it in stored, the
    // server under the post's number.
    layout->RequBindHeroInBuild(post, 1);
    ASSERT_TRUE(game.runUntil([=] { return post->stored == 1; }));
    EXPECT_EQ(mine()["posts"]["2"].asInt(), 1);
    const T_HolyFire& rules = StaticDB::GetHolyFire();
    Hero* hero = GetEditPlayer()->GetHeroById(1);
    // The heroes' share is a percentage, rounded down, plus a fixed amount. Multiplying comes
    // before dividing, and in 64 bits: a sum of 999 with a Parameter3 of 10 would give 9990 / 100
    // = 99, and then Parameter4 is added.
    EXPECT_EQ(layout->GetBattleHerosAtk(),
              i64(hero->GetAttack() + hero->GetAttackAdd(true)) * rules.Parameter3 / 100 + rules.Parameter4);
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.VisitBtn");
    game.run(0.5f);
    // First way of copying: look at the ally's layout, which is a game state of its own, and copy
    // it from there. Confirming leads back to the own editor.
    game.tap("HolyFireSecondVistFrame", "AllianCanvas.AllianListBox[0].ItemCanvas.SeeBtn");
    ASSERT_TRUE(game.enter(State_HolyFireEditing));
    game.run(0.5f);
    game.tap("HolyFireSecondVistFrame", "CopyCanvas.CopyBtn");
    game.tap("HolyFireSecondVistFrame", "SureCopyCanvas.SureCopyBtn");
    ASSERT_TRUE(game.enter(State_Editing));
    game.run(0.5f);
    EXPECT_FALSE(mine()["places"].empty());
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.VisitBtn");
    game.run(0.5f);
    // Second way: copy straight from the list. The game state does not change here, so the check
    // looks at the map itself, which must still hang in the scene.
    game.tap("HolyFireSecondVistFrame", "AllianCanvas.AllianListBox[0].ItemCanvas.CopyBtn");
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.run(0.5f);
    EXPECT_TRUE(SceneManager::GetInstance()->GetEditScene()->GetMap()->getParent()) << "without a look around, too";
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_TRUE(HolyFireFrame::m_pThis->IsShow());
    EXPECT_EQ(mine()["posts"]["2"].asInt(), 1) << "heroes stay at their posts";
    EXPECT_FALSE(fire()->GetLayout(GetUserId()).empty());
}

TEST_F(HolyFire, TheDefenceIsFoundAsItWasLeft) {
    wait(HolyFire_Defence, 1830);
    HolyFireFrame::m_pThis->Show(false);
    // Goes into the editor from the Holy Fire's screen. It is used three times, because what was
    // saved shows only after leaving and coming back.
    const auto enter = [this] {
        game.run(0.5f);
        game.tap("HolyFireFrame", "Tab_3.BottomCanvas.GoBtn");
        ASSERT_TRUE(game.enter(State_Editing));
        game.run(0.5f);
    };
    // Looks the building up anew at each use, so no pointer is kept while the game changes its
    // state and the editor is set up again.
    const auto building = [](int id) { return GetEditPlayer()->GetBuilding(id); };
    enter();
    HolyFireSecondVistFrame::m_pThis->RequBindHeroInBuild(building(2), 1);
    ASSERT_TRUE(game.runUntil([=] { return building(2)->stored == 1; }));
    // The place of post 3 is noted before it is overwritten. With post 3 at (10, 12) and post 4 at
    // (20, 22), they end at (20, 22) and (10, 12), so later checks expect post 4 at x, y.
    const int x = building(3)->x, y = building(3)->y;  // two posts change places
    building(3)->SetPos(building(4)->x, building(4)->y);
    building(4)->SetPos(u16(x), u16(y));
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.VisitBtn");
    game.run(0.5f);
    game.tap("HolyFireSecondVistFrame", "AllianCanvas.AllianListBox[0].ItemCanvas.SeeBtn");
    ASSERT_TRUE(game.enter(State_HolyFireEditing));
    game.run(0.5f);
    // Leaves the other city without copying. The exchanged places have not been read back from the
    // server yet, so they must survive the visit in the client.
    game.tap("HolyFireSecondVistFrame", "CopyCanvas.CanvasExit");
    ASSERT_TRUE(game.enter(State_Editing));
    EXPECT_EQ(building(4)->x, x) << "also after a look at another city";
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    enter();
    EXPECT_EQ(building(4)->x, x);
    EXPECT_EQ(building(4)->y, y);
    EXPECT_EQ(building(2)->stored, 1) << "he is at his post";

    // Post 4 gives up its place and post 3 moves into it. On the next visit post 3 must be found
    // there, although post 4 is left without a place.
    GetEditPlayer()->RemoveBuilding(building(4));
    building(3)->SetPos(u16(x), u16(y));
    game.tap("HolyFireSecondVistFrame", "VisitCanvs.CanvasExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    enter();
    EXPECT_EQ(std::pair(int(building(3)->x), int(building(3)->y)), std::pair(x, y)) << "another one had no place yet";

    // Leaves the selection of heroes open while the stage of defence ends. The client has to close
    // it and leave the editor without a tap from the player.
    HeroNewSiteFrame::m_pThis->Show(building(2), true);
    wait(HolyFire_Plunder, 2430);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_FALSE(HeroNewSiteFrame::m_pThis->IsShow()) << "the post is gone";
}

TEST_F(HolyFire, WhoHasClimbedCanRobUnlessHeDefends) {
    // Written before the clock moves: hero 1 has fought on the map, and hero 2 stands at post 2.
    // The client learns both from the server by the time the checks are made.
    mine()["climbed"]["used"].append(1);
    mine()["posts"]["2"] = 2;
    wait(HolyFire_Rest, 1530);
    // While the fires rest, having climbed still counts against hero 1. Only the stage of robbery
    // frees the hero again, whereas a defender stays bound.
    EXPECT_FALSE(fire()->IsCanAtk(1));
    wait(HolyFire_Plunder, 2430);
    EXPECT_TRUE(fire()->IsCanAtk(1));
    EXPECT_FALSE(fire()->IsCanAtk(2));
}

TEST_F(HolyFire, FiresAreTakenFromOtherAlliances) {
    wait(HolyFire_Plunder, 2430);
    HolyFireFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("HolyFireFrame", "Tab_4.List[0].Item");
    ASSERT_TRUE(HolyFireThirdAtkOptFrame::m_pThis->IsShow());
    game.run(1);
    game.tap("HolyFireThirdAtkOptFrame", "List[0].Frame.b_3");
    game.tap("HolyFireThirdAtkOptFrame", "List[0].Frame.b_3.Btn");
    game.run(0.5f);
    attack(State_FlameRaid);
    // Read before the fight, as the battle's screen promises this amount and the server's record
    // is compared with it later.
    const std::string prize = game.text("HolyFireBattleFrame", "NameCanvas.Reward.Num");
    fight(4);
    const int fires = mine()["fires"].asInt();
    EXPECT_TRUE(fires == 0 || std::to_string(fires) == prize) << "what the battle has shown, or nothing";
    EXPECT_EQ(mine()["robbed"]["attacks"].asInt(), 1);
    // The robbery is also written into the record of the one who was robbed, whose name the
    // robber's own record keeps as the target.
    const Json::Value& reports = game.server->state["holyFire"]["users"][mine()["target"].asString()]["reports"];
    ASSERT_EQ(reports.size(), 1u);
    // The text holds both sides, separated by a semicolon, and each side's entries are separated
    // by '#'. Empty pieces are not counted, so "a#b#" stands for two entries, as many as the
    // matching list must show.
    const std::vector<std::string> told = SplitStdString(reports[0]["battle"].asString(), ";");
    for (const auto& [list, side] : {std::pair("CanvasLeft.ListBoxBattle", 0), {"CanvasRight.ListBoxBattle", 1}})
        EXPECT_EQ(HolyFireBattleReportFrame::m_pThis->Get<D_ListBox>(list)->Count(),
                  std::ranges::count_if(SplitStdString(told.at(size_t(side)), "#"), std::not_fn(&std::string::empty)))
            << "the victim reads it from the other side";
    game.tap("HolyFireBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(1);
    EXPECT_TRUE(HolyFireThirdAtkOptFrame::m_pThis->IsShow());
}

TEST_F(HolyFire, ABattleThatOutlastsItsStageCountsOnce) {
    openMap();
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    attack(State_FlamePlunder);
    // Moves the clock on without waiting for the client, into the time of rest, while the battle
    // is still open. The attack must be counted, and not a second time when the report closes.
    later = 1530;
    fight(4);
    EXPECT_EQ(mine()["climbed"]["attacks"].asInt(), 1);
    game.tap("HolyFireBattleReportFrame", "ExitBtn");
    ASSERT_TRUE(game.enter(State_HomeCity));
}

// The battle also counts once when the line is silent as the result is due.
TEST_F(HolyFire, ABattleWhoseLineFellSilentCountsOnce) {
    openMap();
    game.tap("HolyFireFrame", "Tab_1_1.BottomCanvas.GoBtn");
    game.run(0.5f);
    attack(State_FlamePlunder);
    const int level = fire()->GetInfo().level;
    game.server->isSilent = true;
    // Twelve seconds pass without an answer before the first hero is sent. The fight itself is
    // then played with the line working again.
    game.run(12);
    game.server->isSilent = false;
    fight(4);
    game.run(2);
    EXPECT_EQ(mine()["climbed"]["attacks"].asInt(), 1);
    // Exactly one level further: a result that was handled twice could lead on by two.
    EXPECT_EQ(fire()->GetInfo().level, level + 1);
}

TEST_F(HolyFire, RanksAllWhoFeedTheAlliancesFires) {
    constexpr u32 Members = 19, Alliances = 20;
    wait(HolyFire_Defence, 1900);
    // Adds up the second value of all entries in one ranking. Members and alliances are two views
    // of the same fires, so both sums must agree; the check for more than zero keeps two empty
    // rankings from passing.
    const auto fires = [this](u32 ranking) {
        i64 all = 0;
        for (const sample::Ranked& one : sample::rankings().at(ranking)(*game.server->player(), {}))
            all += one.secondValue;
        return all;
    };
    EXPECT_GT(fires(Members), 0);
    EXPECT_EQ(fires(Members), fires(Alliances));
}

TEST_F(HolyFire, NoPageIsAskedForPastTheEndsOfTheRanking) {
    HolyFireRankFrame::m_pThis->Show(true);
    game.run(0.5f);
    // For each end of the ranking: going there asks for one page, and the button that would lead
    // past it must ask for nothing. The label is checked at once, before a passing sign of loading
    // could vanish.
    for (const auto& [end, past] : {std::pair("LastCanvs", "NextCanvs"), {"FristCanvs", "PreCanvs"}}) {
        const std::string pages = "CanvasMain.PageCanvs.";
        game.sent();
        game.tap("HolyFireRankFrame", pages + end);
        game.run(0.5f);
        EXPECT_EQ(game.sent(), (std::vector<u16>{1010}));
        game.tap("HolyFireRankFrame", pages + past);
        EXPECT_FALSE(game.control("HolyFireRankFrame", "CanvasMain.LabelLoading")->isVisible());
        game.run(0.5f);
        EXPECT_TRUE(game.sent().empty());
    }
}

TEST_F(HolyFire, IsAskedAboutWhenItsScreenIsUncovered) {
    HolyFireFrame::m_pThis->Show(false);
    game.run(0.5f);
    HolyFireFrame::m_pThis->Close(false);
    game.sent();
    HolyFireFrame::m_pThis->ShowFrame();
    // Uncovered twice without a frame in between, which must still lead to a single request.
    HolyFireFrame::m_pThis->ShowFrame();
    game.run(0.5f);
    EXPECT_EQ(game.sent(), (std::vector<u16>{2423}));
}

TEST_F(HolyFire, TellsWhoCameByAndPaysWhenItIsOver) {
    // An attack and some fires are put into the record, so that there is something to pay for at
    // the end.
    mine()["climbed"]["attacks"] = 1;
    mine()["fires"] = 100;
    wait(HolyFire_Plunder, 3200);
    HolyFireReportFrame::m_pThis->Show(true);
    game.run(1);
    EXPECT_EQ(fire()->GetReports().size(), 3u);
    EXPECT_EQ(game.text("HolyFireReportFrame", "List[0].Item.btn.Label"), "Strike back");
    // Counted before the season ends, since other letters may already lie there. Exactly one more
    // must come, although the game runs on for two seconds.
    const auto before = game.player()["letters"].size();
    later = 3330;
    game.run(2);
    EXPECT_EQ(game.player()["letters"].size(), before + 1) << "once";
    // Once the season is over, the screen must refuse to open.
    HolyFireFrame::m_pThis->Show(false);
    EXPECT_FALSE(HolyFireFrame::m_pThis->IsShow());
}

TEST_F(HolyFire, PaysAlsoWhoHasLeftHisAllianceMeanwhile) {
    // The player must have taken part before being dismissed. The record is kept under the user,
    // not the alliance, so it is still found afterwards.
    mine()["climbed"]["attacks"] = 1;
    sample::Client& client = *game.server->player();
    sample::dismiss(*game.server, *sample::allianceOf(client), client.user);
    later = 3330;
    game.run(2);
    EXPECT_TRUE(std::ranges::any_of(game.player()["letters"], [](const Json::Value& letter) {
        return letter["title"] == "The holy fire has burnt down";
    }));
}

// The next season has begun before anybody sees the end of this one.
TEST_F(HolyFire, ASeasonCountsThatEndsWhileNobodyPlays) {
    mine()["climbed"]["attacks"] = 1;
    mine()["fires"] = 1'000'000;
    // One hour and a minute later, the clock passes over the end of this season in a single jump.
    // The result must be settled nonetheless, and the million fires put the alliance first.
    later = Hour + 60;
    game.run(2);
    const Json::Value& alliance = *sample::allianceOf(*game.server->player());
    EXPECT_EQ(alliance["results"][std::to_string(sample::Contest_Flame)]["place"], 1);
}

TEST_F(HolyFire, AVideoThatIsLeftLeadsBackToItsReports) {
    _VIDEO_HEAD_ head{};
    head.mode = 3;
    GameBattlePlayer* video = GameBattlePlayer::Instance();
    // The head goes in before the map's id is asked for. Only its mode is set, and with this one
    // the way out has to lead to the reports.
    video->PushVideoHead(head);
    SceneManager::GetInstance()->InitBattleScene(video->GetMapID());
    GameLogic::m_pThis->SetGameState(State_BattleVideo);
    game.run(0.5f);
    game.tap("BattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_TRUE(HolyFireReportFrame::m_pThis->IsShow());
}

TEST_F(HolyFire, ItsScreensLeadBackOneStep) {
    // Taps a button and names the screen that lies on top afterwards, so each step back can be
    // compared with the screen expected below.
    const auto leave = [&](const char* screen, const char* button) {
        game.tap(screen, button);
        game.run(1);
        return game.screens().back();
    };
    wait(HolyFire_Plunder, 3200);
    HolyFireFrame::m_pThis->Show(false);
    game.run(1);
    game.tap("HolyFireFrame", "Tab_4.BottomCanvas.CapBtn");
    game.run(1);
    EXPECT_TRUE(HolyFireFrame::m_pThis->IsShow()) << "below the reports";
    EXPECT_EQ(leave("HolyFireReportFrame", "FormBaseMain.ButtonClose"), "HolyFireFrame");
    game.tap("HolyFireFrame", "Tab_4.List[0].Item");
    game.run(1);
    EXPECT_EQ(game.screens().back(), "HolyFireThirdAtkOptFrame");
    EXPECT_EQ(leave("HolyFireThirdAtkOptFrame", "ExitBtn"), "HolyFireFrame");
    EXPECT_EQ(leave("HolyFireFrame", "BackImg"), "BattleEntraceFrame");
}

TEST_F(HolyFire, ALostConnectionLeavesItsScreensWorking) {
    openMap();
    reconnect(game);
    game.run(1);
    // The difficulty is already chosen, so this second visit can take the short way through
    // openMap, with what the client knows after the reconnection.
    openMap();
    EXPECT_TRUE(game.control("HolyFireFrame", "Tab_1_1")->isVisible());
}

// ---- two games

static void joinTheFire(Game& game) {
    constexpr int HearthAndHome = 2;
    game.enterCity();
    RequestJoinConsortia(HearthAndHome, 0);
    // Waits for the list of allies, not just for membership. Otherwise a count taken right
    // afterwards could miss heroes that were lent before.
    ASSERT_TRUE(game.runUntil([] { return !Player_HolyFire::m_pThis->GetAllies().empty(); }));
}

// The visitor's part in the test below: joins the same alliance and lends hero 2.
static void lend(Game& game) {
    joinTheFire(game);
    RequsetFlameInfoNew(Flame_Lend, 1, 2);
    EXPECT_TRUE(game.runUntil([] { return Player_HolyFire::m_pThis->GetInfo().lentHero == 2; }));
}

TEST(TwoGames, LendEachOtherHeroes) {
    Visitor visitor(lend);
    Game game;
    // Both the stage and the season stay fixed here, as this clock does not move at all.
    game.server->now = [] { return Noon + 30; };
    joinTheFire(game);
    const auto allies = [] { return Player_HolyFire::m_pThis->GetAllies().size(); };
    const size_t before = allies();
    visitor.come(game);
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
    // The first player sends no request for the list. The one additional hero must therefore
    // arrive by a message from the server.
    EXPECT_TRUE(game.runUntil([&] { return allies() == before + 1; })) << "he hears of it without asking";
}
