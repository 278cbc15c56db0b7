// The guide leads a new player through the first hour. The player touches where the hand points, and never gets stuck.
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/FirstSteps.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Guide/GuideFrameCartoon.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/SwitchFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Draws.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"
#include "tests/UI/Guided.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_UI.h"

// Without begin() the fixture's player is no beginner. The game runs on for a while after the
// login, so that a guide which starts late is noticed too.
TEST_F(Guide, NobodyIsGuidedWhoKnowsTheGame) {
    game.enterCity();
    game.run(2);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
}

TEST_F(Guide, ANewPlayerIsLedFromThePicturesToHisFirstTask) {
    begin();
    EXPECT_TRUE(GuideFrameCartoon::m_pThis->IsShow());
    // The order is that of the game. learn() has to succeed for one story before the next is asked
    // for, so a failure names the first story that got stuck.
    for (E_Guide story : {Guide_Cartoon, Guide_BuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_BuildRes,
                          Guide_Barracks, Guide_HeroAltar, Guide_DungenSub, Guide_CityCenter, Guide_LeadTask}) {
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
        // This only matters after the first battle's story. For the others the left side is false
        // and the check passes.
        EXPECT_FALSE(story == Guide_FirstBattle && SwitchFrame::m_pThis.Shown()) << "over his spells";
    }
    EXPECT_TRUE(GetMainPlayer()->GetBuildingByBaseId(8)) << "his first tower";
    EXPECT_GT(GetMainPlayer()->GetDungensStar(1), 0) << "his first battle";
    EXPECT_NE(game.player()["guide"][0].asInt64(), 0) << "the server keeps his progress";
}

TEST_F(Guide, WhoThinksAboutAPriceIsntInterruptedByTheFirstSoldier) {
    begin();
    for (E_Guide story : {Guide_Cartoon, Guide_BuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_BuildRes})
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
    // At most 480 steps of 0.25, which is 120 of game time. The loop ends as soon as the hand has
    // led him to a price.
    for (int i = 0; i < 480 && !PayAlertFrame::m_pThis.Shown(); ++i) {
        obey();
        game.run(0.25f);
    }
    ASSERT_TRUE(PayAlertFrame::m_pThis.Shown()) << where();
    game.run(15);
    // In this time the first soldier gets ready. The question must stay open, and the hand must
    // still point at something, or he would have nothing to touch.
    EXPECT_TRUE(PayAlertFrame::m_pThis.Shown() && GuideFrame::m_pThis->GetTarget()) << where();
    game.run(300);  // all soldiers are ready, so haste has no price any more
    EXPECT_FALSE(PayAlertFrame::m_pThis.Shown()) << where();
    // He never answered the question, and yet the story came to its end.
    EXPECT_TRUE(knows(Guide_Barracks));
}

TEST_F(Guide, WhoComesLaterIsLedAShorterWay) {
    // A guest from another device is in the server's list already, so this player isn't the first
    // one. That is what chooses the shorter stories. It has to be written before begin(), which
    // logs him in.
    game.server->state["guests"]["somebody else's device"] = "1001";
    begin();
    EXPECT_FALSE(GuideFrameCartoon::m_pThis.Shown());
    for (E_Guide story : {Guide_NewBuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_NewBuildRes,
                          Guide_NewBarracks, Guide_DungenSub, Guide_CityCenter}) {
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
        // A building that is still picked up after its story would keep its buttons on the screen.
        EXPECT_FALSE(story == Guide_NewBarracks && GetMainPlayer()->GetPickedUp()) << "its buttons would stay";
    }
    EXPECT_FALSE(knows(Guide_Cartoon));
}

TEST_F(Guide, WhoMissesTheFirstTowerIsLedThereWhenHeComesBack) {
    game.server->state["guests"]["somebody else's device"] = "1001";
    begin();
    StepManager* guide = StepManager::m_pThis;
    ASSERT_TRUE(game.runUntil([=] { return guide->GetCurrent() == Guide_NewBuildTower; }));
    // Giving up ends the story without marking it as known. That is why the battle can follow now,
    // and the tower is still owed after the next login.
    guide->GiveUp();
    ASSERT_TRUE(learn(Guide_FirstBattle)) << where();
    EXPECT_FALSE(knows(Guide_NewBuildTower));
    logInAgain(game);
    for (E_Guide story :
         {Guide_NewBuildTower, Guide_FirstBattle, Guide_NewBuildRes, Guide_NewBarracks, Guide_CityCenter})
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
}

TEST_F(Guide, WaitsWhileAStoreRewardsThePlayer) {
    begin();
    ASSERT_TRUE(learn(Guide_Cartoon));
    ASSERT_TRUE(game.runUntil([] { return StepManager::m_pThis->IsGuide(); }));
    // The text starts at byte 17 and has 100 bytes, which ends at 117 and so fits into the 120 of
    // the message.
    game.receive(sample::Message(6003, 120).text(17, 100, "https://store.example/reward"));
    game.run(0.5f);
    EXPECT_TRUE(AlertFrame::m_pThis->IsShown(Alert_StoreReward));
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
}

// The connection breaks at every step. The game can be played on afterwards, and the story can begin anew.
TEST_F(Guide, ABrokenConnectionStopsNoStory) {
    begin();
    ASSERT_TRUE(learn(Guide_Cartoon));
    StepManager* guide = StepManager::m_pThis;
    // Holds each story and row at which the line was cut. insert() reports true only for a new
    // pair, so every row is broken once and the story gets past it the next time.
    std::set<std::pair<E_Guide, int>> broken;
    for (E_Guide story : {Guide_BuildTower, Guide_BuildRes, Guide_Barracks, Guide_DungenSub, Guide_CityCenter}) {
        // 2000 steps of 0.25 are 500 of game time for each story, which leaves room for the many
        // logins in between.
        for (int i = 0; i < 2000 && !knows(story); ++i) {
            // A cut ends the running story. Once he is back in the city it has to be started again
            // by hand, or obey() would have nothing to follow.
            if (Game::state() == State_HomeCity && !guide->IsGuide()) guide->CheckGuideByFormShow(story);
            if (guide->IsGuide() && broken.insert({story, GuideFrame::m_pThis->GetRow()}).second) {
                game.server->disconnect();
                const auto canTap = [] {  // clouds may hide the alert on the way into the battle
                    return AlertFrame::m_pThis->IsShown(Alert_Disconnected) && !InterludeFrame::m_pThis.Shown();
                };
                ASSERT_TRUE(game.runUntil(canTap)) << where();
                game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
                game.enterCity();
            }
            obey();
            game.run(0.25f);
        }
        ASSERT_TRUE(knows(story)) << "story " << story << ", " << where();
    }
    // Without this the test would pass even if the stories hardly ran and the line was cut only a
    // few times.
    EXPECT_GT(broken.size(), 25u);
}

// Three stories: the first egg, the first companion and the first great pet.
TEST_F(Guide, WhoHasAHouseForPetsLearnsWhatItIsFor) {
    constexpr int PetHouse = 77, Id = 900;
    begin();
    ASSERT_TRUE(learn(Guide_Cartoon));
    StepManager* guide = StepManager::m_pThis;
    const std::array stories{Guide_PetEgg, Guide_NewPet, Guide_SuperPet};
    // All other stories count as known, so that none of them gets in before the three.
    for (const auto& [id, tale] : GuideStory::GetAll())
        if (!std::ranges::count(stories, id)) guide->FinishGuide(id);
    // The house goes into the server's record and is then announced to the client by message 1301.
    // Both need the same id and base, or later requests about the house would name one that the
    // server doesn't have.
    Json::Value& house = game.player()["buildings"].append(Json::objectValue);
    house["id"] = Id;
    house["base"] = PetHouse;
    house["level"] = 1;
    game.receive(sample::Message(1301, 24).set<u32>(4, PetHouse).set<u32>(12, Id).set<u16>(20, 37).set<u16>(22, 44));
    game.run(3);
    // The client finds the house only after it has handled the message, so the game has to run
    // before this. The call tells the guide what a finished building would tell it.
    guide->BuildCompleted(GetMainPlayer()->GetBuildingByBaseId(PetHouse), false);
    for (E_Guide story : stories) {
        // The story before may have left screens open. The next one is looked for from the city.
        FrameManager::m_pThis->PopToMain();
        game.run(0.5f);
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
        if (story == Guide_PetEgg) game.receive(sample::Message(3406, 44).set<u16>(8, 40001).set<u16>(12, 1));
    }
    game.run(1);
    EXPECT_EQ(GetMainPlayer()->GetPetList().size(), 2u) << "the story brings the great one";
    EXPECT_TRUE(std::ranges::count(game.screens(), "HeroPetTrainFrame")) << "and shows what it can do: " << where();
}

// For the tests of the pass: enter() leaves Guide_BattlePass as the only story that isn't known.
// The tests then differ in how the story ends and in what the server answers.
class GuideToThePass : public Guide {
  protected:
    // The player is strong, and knows all other stories.
    void enter() {
        // The heroes are written before the login, because the client gets them there. All three
        // share the table's first base, and their great experience makes the player strong.
        for (int id = 1; id <= 3; ++id) {
            Json::Value& hero = game.player()["heroes"].append(Json::objectValue);
            hero["id"] = id;
            hero["base"] = sample::table("Hero")->FirstChildElement()->IntAttribute("Id");
            hero["exp"] = 1'000'000;
        }
        endOpening();
        game.enterCity();
        for (const auto& [id, tale] : GuideStory::GetAll())
            if (id != Guide_BattlePass) StepManager::m_pThis->FinishGuide(id);
    }
};

TEST_F(GuideToThePass, ThanksThePlayerForTheFirstTask) {
    enter();
    ASSERT_TRUE(learn(Guide_BattlePass)) << where();
    // The row stands one behind the last: a story with four rows has rows 0 to 3 and ends at 4. So
    // it was told to its end and not broken off.
    EXPECT_EQ(GuideFrame::m_pThis->GetRow(), int(GuideStory::Get(Guide_BattlePass)->rows.size()));
    game.run(1);
    EXPECT_EQ(Player_BattlePass::m_pThis->GetBPIntegral(), 100);
    EXPECT_TRUE(Player_BattlePass::m_pThis->GetBPInfo().isGuideDone);
}

TEST_F(GuideToThePass, ClaimsTheFirstTaskOnceWhateverTheAnswer) {
    int claims = 0;
    // This takes the place of the server's own answer. It sets nothing but the group that was
    // asked for, so the client isn't told that its claim succeeded, and must still not claim
    // again.
    game.server->answer(3906, [&](sample::Client& client, const sample::Message& request) {
        ++claims;
        client.send(sample::Message(3907, 15).set<i32>(8, request.as<MSG_REQUEST_BPTASK>().group));
    });
    enter();
    ASSERT_TRUE(learn(Guide_BattlePass)) << where();
    game.run(1);
    EXPECT_EQ(claims, 1);
}

TEST_F(GuideToThePass, ThanksAlsoHimWhoBreaksItOff) {
    StepManager* guide = StepManager::m_pThis;
    enter();
    // Something else may be in the way at first. As long as the story can't begin, obey() clears
    // the path, for at most 40 steps of 0.5.
    for (int i = 0; i < 40 && guide->GetCurrent() != Guide_BattlePass; ++i) {
        if (!guide->CheckGuideByFormShow(Guide_BattlePass)) obey();
        game.run(0.5f);
    }
    ASSERT_EQ(guide->GetCurrent(), Guide_BattlePass) << where();
    ASSERT_TRUE(guide->Pause());
    game.run(1);
    // The same 100 points as for him who listens to the end: breaking off must not cost him the
    // first task.
    EXPECT_EQ(Player_BattlePass::m_pThis->GetBPIntegral(), 100);
}

TEST_F(Guide, WhoHasRaisedAProtectorIsLedToTheStarsOfHisCamp) {
    constexpr int HallOfBanners = 80, Highest = 20, Raised = 3;
    // Only the third camp has a protector of the highest level. The other four have 1, so the
    // story has just one camp to which it can lead.
    for (int camp = 1; camp <= 5; ++camp)
        game.player()["camps"][std::to_string(camp)]["protector"] = camp == Raised ? Highest : 1;
    Json::Value& hall = game.player()["buildings"].append(Json::objectValue);
    hall["id"] = 900;
    hall["base"] = HallOfBanners;
    hall["level"] = 1;
    hall["x"] = hall["y"] = 27;
    endOpening();
    game.enterCity();
    for (const auto& [id, tale] : GuideStory::GetAll())
        if (id != Guide_CampStar) StepManager::m_pThis->FinishGuide(id);
    ASSERT_TRUE(learn(Guide_CampStar)) << where();
    // Lighting a star has its price. The purse is filled on the server's side, and the game runs
    // afterwards so that the client hears of it before the tap.
    for (sample::E_Kind kind : {sample::Money, sample::Crystal, sample::Honour, sample::Merit})
        sample::change(*game.server->player(), kind, 1'000'000);
    game.run(1);
    game.tap("HeroCampFrame", "InfoCanvs.CampStarCanvs.InfoCanvas.Btn");
    game.run(3);
    // Exactly one star is lit: one tap lights one, and none was lit by the story itself.
    EXPECT_EQ(std::ranges::count(my<Player_HeroCamps>()->GetCampStarInfo(Raised)->lit, 1), 1);
}

TEST_F(Guide, EachNewFestivalLeadsToItsBooth) {
    i64 now = i64{3600} * 450'000;
    game.server->guides = true;
    // The server reads this variable at every question about the time. Adding 3600 at the end of a
    // round therefore brings the next festival without a new login.
    game.server->now = [&] { return now; };
    endOpening();
    game.enterCity();
    // Only the client's copy of the hall is raised. The server's record stays as it is.
    GetMainPlayer()->GetCityCenter()->level = 2;
    for (const auto& [id, tale] : GuideStory::GetAll())
        if (id != Guide_Festival) StepManager::m_pThis->FinishGuide(id);
    for (int festival = 0; festival < 2; ++festival, now += 3600) {
        ChatFrame::m_pThis->DoExpand(true);  // the guide waits while he may be writing
        RequestFestivalInfo();
        // The story was known, either from an earlier round or from before. News of a festival
        // with another version makes it unknown again.
        ASSERT_TRUE(game.runUntil([this] { return !knows(Guide_Festival); })) << where();
        EXPECT_NE(UserLocalData::s_pInstance->GetFestivalVersion(),
                  PlayerFestival::m_pThis->GetFestivalInfoOpen()->version)
            << "who leaves before he was told hears of it at his next login";
        ChatFrame::m_pThis->DoExpand(false);
        ASSERT_TRUE(learn(Guide_Festival)) << where();
        ASSERT_TRUE(game.runUntil([] { return FestivalFrame::m_pThis->IsShow(); })) << where();
        FestivalFrame::m_pThis->Close(false);
        game.run(3);
        // The story must be known again before the next round, because that round waits for it to
        // become unknown.
        EXPECT_TRUE(knows(Guide_Festival)) << "once for each";
    }
}

TEST_F(Guide, WhatTheHandPointsAtStandsInTheLayouts) {
    constexpr const char* Made = "DungenMapNewFrame:#CanvasTowers.1";  // made by the screen for each chapter
    game.enterCity();
    for (const auto& [id, tale] : GuideStory::GetAll())
        for (const GuideRow& row : tale.rows) {
            // A row without a path only speaks, or waits, and has nothing to look up.
            if (!row.at.GetPath() || !strcmp(row.at.GetPath(), Made)) continue;
            const std::string path = row.at.GetPath();
            // What stands before the colon names the screen, and the rest names the control:
            // "GameFrame:#EmailCanvas" gives GameFrame and #EmailCanvas.
            const size_t colon = path.find(':');
            BaseFrame* screen = Screens::Get(path.substr(0, colon));
            // The screen isn't built yet, and its story waits for it.
            if (!screen || screen->GetLayout().empty()) continue;
            // A screen that is open is asked itself. For all others a frame is built from the
            // layout just for this question, without showing the screen.
            if (screen->IsShow()) {
                EXPECT_TRUE(screen->GetControl(path.substr(colon + 1))) << path << " in story " << id;
                continue;
            }
            D_Frame* frame = FrameManager::m_pThis->CreateFrame(screen->GetLayout(), 1024, 768);
            if (!frame) continue;
            EXPECT_TRUE(frame->GetControl(path.substr(colon + 1))) << path << " in story " << id;
            // The frame belongs to nobody else, so it has to go before the next row builds its
            // own.
            D_UI::m_pThis->DestoryFrame(frame);
        }
}

// ---- off the road

class GuideOffTheRoad : public Guide {
  protected:
    // Plays up to the moment when the battle is there and the guide waits for a touch. Callers
    // wrap it in ASSERT_NO_FATAL_FAILURE, since a failed ASSERT in here only returns to them.
    void enterTheFirstBattle() {
        begin();
        ASSERT_TRUE(learn(Guide_Cartoon) && learn(Guide_BuildTower));
        // The state alone isn't enough: the battle may be entered before the hand has arrived. The
        // limit is 400 steps of 0.25, so 100 of game time.
        for (int i = 0; i < 400 && !(Game::state() == State_Campaign && GuideFrame::m_pThis->IsReady()); ++i) {
            obey();
            game.run(0.25f);
        }
        ASSERT_EQ(Game::state(), State_Campaign);
    }
};

TEST_F(GuideOffTheRoad, WhoReadsThroughTheFirstBattleIsLedOn) {
    ASSERT_NO_FATAL_FAILURE(enterTheFirstBattle());
    // He touches nothing at all. After 35 the preparation of 30 is over and the fight must have
    // begun by itself. Another 180 make 215, which is past the 210 at which the fight runs out.
    constexpr float Preparing = 30, Fighting = 180;
    game.run(Preparing + 5);
    EXPECT_EQ(BattleFrame::m_pThis->GetStatus(), BattleStatus_Fight);
    game.run(Fighting);
    EXPECT_TRUE(BattleReportFrame::m_pThis.Shown()) << where();
    EXPECT_TRUE(learn(Guide_FirstBattleEnd)) << where();
}

TEST_F(GuideOffTheRoad, LentTroopsWinTheFirstBattle) {
    ASSERT_NO_FATAL_FAILURE(enterTheFirstBattle());
    // Follows the hand until the guide lets go of him. By then the lent troops must have been set
    // down.
    for (int i = 0; i < 100 && StepManager::m_pThis->IsGuide(); ++i) {
        obey();
        game.run(0.25f);
    }
    EXPECT_TRUE(SceneBattleProcessor::Instance()->policy.GetObjectNum(Camp_Attacker)) << "nobody could land";
    // Takes out what was sent so far, so that the count at the end covers only the rest of the
    // battle.
    game.sent();
    // 800 steps of 0.25 make 200, which is enough for the whole fight. He still obeys, since the
    // guide may speak again.
    for (int i = 0; i < 800 && !BattleReportFrame::m_pThis.Shown(); ++i) {
        obey();
        game.run(0.25f);
    }
    ASSERT_TRUE(BattleReportFrame::m_pThis.Shown()) << where();
    EXPECT_TRUE(BattleReportFrame::m_pThis->GetControl("CanvasCenter.CanvasFirst")->IsVisibleEx());
    EXPECT_EQ(std::ranges::count(game.sent(), 2007), 0) << "a lent hero's number may be that of an own one";
}

// He leaves after each story, and sees none of them twice.
TEST_F(GuideOffTheRoad, WhoLeavesInTheMiddleIsLedOnAtHisNextLogin) {
    begin();
    std::vector<E_Guide> told;
    for (E_Guide story :
         {Guide_Cartoon, Guide_BuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_BuildRes, Guide_Barracks,
          Guide_HeroAltar, Guide_DungenSub, Guide_NameYourself, Guide_CityCenter, Guide_LeadTask}) {
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
        if (story == Guide_NameYourself) {
            // The story only opens the screen for the name. He leaves without having chosen one.
            EXPECT_TRUE(std::ranges::count(game.screens(), "CreateRoleFrame")) << where();
        }
        if (story == Guide_DungenSub) {
            // This story has one more behind it, which is told without being asked for. He must
            // not leave before that one is known as well.
            EXPECT_TRUE(game.runUntil([&] { return knows(Guide_Battle); })) << where();
        }
        told.push_back(story);
        logInAgain(game);
        // The whole list is checked after every login and not just the last story, so progress
        // that is overwritten later is found too: after the third story these are three checks.
        for (E_Guide known : told) EXPECT_TRUE(knows(known)) << known << " after " << story;
        game.run(1);
        EXPECT_FALSE(GuideFrameCartoon::m_pThis.Shown()) << "after " << story;
    }
    EXPECT_TRUE(GetMainPlayer()->GetBuildingByBaseId(8)) << "his first tower";
    EXPECT_EQ(GetMainPlayer()->GetCityCenter()->level, 2);
}

// Many modes are open from the start. Their tours are spread over the first logins.
TEST_F(GuideOffTheRoad, EachLoginBringsTwoToursOfModes) {
    constexpr std::array Tours{Guide_DefensiveBattle, Guide_HeroBattle, Guide_HeroFate,    Guide_HolyRelic,
                               Guide_SandTable,       Guide_Pandora,    Guide_TeamDungeon, Guide_WorldBoss,
                               Guide_BuildingCamp,    Guide_Tower};
    begin();
    // Ten tours, two for each login: left runs through 10, 8, 6, 4 and 2, which makes five rounds.
    for (int left = int(Tours.size()); left > 0; left -= 2) {
        std::vector<E_Guide> due;
        // Tours that are put off count as known until their turn comes. So only those meant for
        // this login are left over here.
        std::ranges::copy_if(Tours, std::back_inserter(due), [this](E_Guide tour) { return !knows(tour); });
        EXPECT_EQ(int(due.size()), std::min(left, 2));
        // Finishing them stands for hearing them. Without it the same two would be due again after
        // the login.
        for (E_Guide tour : due) StepManager::m_pThis->FinishGuide(tour);
        game.run(1);
        logInAgain(game);
    }
    for (E_Guide tour : Tours) EXPECT_TRUE(knows(tour)) << tour;
}

TEST_F(GuideOffTheRoad, WhoKnowsAStoryAlreadyIsNoBeginner) {
    begin();
    StepManager::m_pThis->ResetAll();
    // Everything was forgotten just before, and now a single story is known. One is enough to show
    // that he has played before, although the first steps themselves aren't marked.
    StepManager::m_pThis->SetGuide(BitOf(Guide_SandTable), 0, 0);
    game.run(5);
    // Another story may well be running. Only one of the first steps would be wrong.
    EXPECT_FALSE(StepManager::m_pThis->IsGuide() && IsFirstStep(StepManager::m_pThis->GetCurrent())) << where();
}

TEST_F(GuideOffTheRoad, WhoSkipsTheWayToAGoalIsLedThereAtHisNextLogin) {
    // know() enters the city with all stories known except those in the list. Most tests below
    // begin like this, so that only the story in question can start.
    know({Guide_EquipInfo});
    StepManager* guide = StepManager::m_pThis;
    ASSERT_TRUE(guide->CheckGuideByFormShow(Guide_EquipInfo));
    // Closing is his refusal. It doesn't mark the story as known, but it holds back a new start
    // until the next login.
    guide->CloseGuide();
    EXPECT_FALSE(knows(Guide_EquipInfo));
    EXPECT_FALSE(guide->CheckGuideByFormShow(Guide_EquipInfo)) << "he has said no";
    logInAgain(game);
    EXPECT_TRUE(guide->CheckGuideByFormShow(Guide_EquipInfo)) << where();
}

TEST_F(GuideOffTheRoad, SetsUpHisDefendersOnTheLadder) {
    constexpr int Arena = 11;
    Json::Value& arena = game.player()["buildings"].append(Json::objectValue);
    arena["id"] = 900;
    arena["base"] = Arena;
    arena["level"] = 1;
    arena["x"] = arena["y"] = 27;
    know({Guide_Racing});
    // The ladder's entrance asks for strength and for a name. Both are set in the client only.
    GetMainPlayer()->SetBattlePower(5000);
    GetMainPlayer()->SetName("Alba");
    ASSERT_TRUE(learn(Guide_Racing, 240)) << where();
    // The team is read from the server's record, so his choice was really sent and kept, and not
    // just shown.
    EXPECT_GE(game.player()["racing"]["team"].size(), 2u);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

// The building was upgraded, but the line dropped before the game heard of it.
TEST_F(GuideOffTheRoad, WhatIsDoneAlreadyIsntAskedForAgain) {
    game.server->state["guests"]["somebody else's device"] = "1001";  // later players are led a shorter way
    begin();
    for (const auto& [id, tale] : GuideStory::GetAll())
        if (id != Guide_CityCenter) StepManager::m_pThis->FinishGuide(id);
    const auto pointsAtHall = [] { return GuideFrame::m_pThis->IsReady() && GuideFrame::m_pThis->GetTarget(); };
    // The step of the loop runs the game, so the target is looked for again after each bit of
    // time.
    for (int i = 0; i < 100 && !pointsAtHall(); ++i, game.run(0.25f)) obey();
    ASSERT_TRUE(pointsAtHall()) << where();
    // The client learns of the new level without any answer to a request, as after a login. The
    // story still stands at the row that asks for the upgrade.
    GetMainPlayer()->GetCityCenter()->level = 2;
    game.sent();
    // The limit is short on purpose: the story has to notice that its goal is reached instead of
    // waiting for a touch.
    ASSERT_TRUE(learn(Guide_CityCenter, 20)) << where();
    EXPECT_EQ(std::ranges::count(game.sent(), 1300), 0) << "a third level";
}

TEST_F(GuideOffTheRoad, AStoryThatWasBrokenOffBeginsAnew) {
    begin();
    ASSERT_TRUE(learn(Guide_Cartoon));
    GuideFrame* guide = GuideFrame::m_pThis;
    // Three rows in, the story is broken off. A restart that kept its place would show 3 below
    // instead of 0.
    for (int i = 0; i < 100 && guide->GetRow() < 3; ++i, game.run(0.25f)) obey();
    ASSERT_EQ(guide->GetRow(), 3) << where();
    StepManager::m_pThis->Pause();
    ASSERT_FALSE(StepManager::m_pThis->IsGuide());
    ASSERT_TRUE(StepManager::m_pThis->CheckGuideByFormShow(Guide_BuildTower));
    game.run(2);
    EXPECT_EQ(guide->GetRow(), 0);
}

TEST_F(GuideOffTheRoad, AQuestionInTheFirstBattleCanBeAnswered) {
    ASSERT_NO_FATAL_FAILURE(enterTheFirstBattle());
    // The question comes while the guide holds the screen. Its button must still get the touch,
    // and the story must go on afterwards.
    game.receive(sample::Message(6003, 120).text(17, 100, "https://store.example/reward"));
    game.run(1);
    ASSERT_TRUE(AlertFrame::m_pThis->IsShow());
    game.tap("AlertFrame", "CloseCanvas");
    game.run(1);
    EXPECT_FALSE(AlertFrame::m_pThis->IsShow());
    EXPECT_TRUE(learn(Guide_FirstBattleEnd)) << where();
}

TEST_F(GuideOffTheRoad, AStoryThatWaitsInVainGivesWayToATouch) {
    know({Guide_BattlePassRank});
    // Nothing hands this story over: it is found by its number once it has been constructed. It is
    // static so that it outlives the test. Its second row waits for a control that never comes.
    static const GuideStory s_vain(E_Guide(127), {.begins = [] { return Story_Begins; },
                                                  .rows = {{.says = 45463}, {.at = "EmailFrame:#Nowhere"}}});
    StepManager* guide = StepManager::m_pThis;
    ASSERT_TRUE(guide->CheckGuideByFormShow(E_Guide(127)));
    game.run(2);
    obey();
    game.run(2);
    ASSERT_EQ(guide->GetCurrent(), 127);
    // The story has been stuck since its first row was read. A touch on something else ends it,
    // and isn't swallowed by the guide.
    game.tap("MainUIStyle1", "#EmailCanvas");
    game.run(0.5f);
    EXPECT_FALSE(guide->IsGuide());
    EXPECT_TRUE(std::ranges::count(game.screens(), "EmailFrame")) << "the same touch opens it";
}

TEST_F(GuideOffTheRoad, AControlThatTheLayoutLacksStopsNoStory) {
    know({Guide_BattlePassRank});
    // Static, so that the row's touch can set it without a capture.
    static bool s_isLedOn;
    // Four rows, three of them with a control that doesn't exist: one without words, one with
    // words and one with an action. The last one has a real control, to show that the story gets
    // that far.
    static const GuideStory s_lacking(E_Guide(90),
                                      {.begins = [] { return Story_Begins; },
                                       .rows = {{.at = "GameFrame:#Nowhere"},
                                                {.says = 45463, .at = "GameFrame:#Nowhere"},
                                                {.at = "GameFrame:#Nowhere", .touch = [] { s_isLedOn = true; }},
                                                {.at = "GameFrame:#EmailCanvas"}}});
    ASSERT_TRUE(StepManager::m_pThis->CheckGuideByFormShow(E_Guide(90)));
    ASSERT_TRUE(game.runUntil([] { return GuideFrame::m_pThis->IsReady(); }));
    EXPECT_EQ(GuideFrame::m_pThis->GetRow(), 1) << "a hint without words is left out";
    EXPECT_FALSE(GuideFrame::m_pThis->GetTarget());
    // The touch on row 1 leads to 2, and the touch on 2 carries out its action and leads to 3.
    for (int row : {2, 3}) {
        obey();
        ASSERT_TRUE(game.runUntil([] { return GuideFrame::m_pThis->IsReady(); }));
        EXPECT_EQ(GuideFrame::m_pThis->GetRow(), row);
    }
    EXPECT_TRUE(s_isLedOn) << "any touch does what one on the control would have done";
    EXPECT_TRUE(GuideFrame::m_pThis->GetTarget());
}

// A chapter ends with the talk that its table names. Then the next chapter opens.
TEST_F(GuideOffTheRoad, ClaimsHisFirstChaptersReward) {
    // The five tasks of the first chapter are both done and taken, so only the chapter's own
    // reward is open. This is written before know() logs him in.
    for (const char* task : {"1", "2", "3", "4", "5"})
        for (const char* state : {"done", "taken"}) game.player()["mainTasks"][state][task] = true;
    know({Guide_MainTaskTalk});
    game.receive(sample::Message(1006, 12).set<u8>(4, sample::Money));  // there is room for coins
    for (int chapter : {1, 2}) {
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Main);
        game.run(1);
        // The first chapter is claimed by his tap and answered by the server. For the second, the
        // answer is sent to the client directly, since its tasks aren't done.
        if (chapter == 1) game.tap("TaskCollectionFrame", "MainCanvas.BottomCanvas_3.ReceiveBtn");
        if (chapter == 2) game.receive(sample::Message(1747, 10).set<i32>(4, 2).set<u8>(9, 1));
        // The collection steps aside for the talk and comes back when it is over. Each half is
        // checked, since a collection that never closed would pass the last check too.
        EXPECT_TRUE(game.runUntil([] { return !TaskCollectionFrame::m_pThis->IsShow(); })) << chapter;
        EXPECT_TRUE(game.runUntil([] { return GuideFrame::m_pThis->IsReady(); })) << chapter;
        EXPECT_FALSE(TaskCollectionFrame::m_pThis->IsShow()) << "somebody speaks first";
        EXPECT_TRUE(learn(Guide_MainTaskTalk)) << where();
        EXPECT_TRUE(TaskCollectionFrame::m_pThis->IsShow()) << chapter;
        TaskCollectionFrame::m_pThis->Close(false);
    }
}

TEST_F(GuideOffTheRoad, IsShownThePassWhenItsButtonIsThere) {
    know({Guide_BattlePass});
    // The story isn't known, and yet it must not start: below this limit he has no button for the
    // pass to which the hand could point.
    ASSERT_LT(int(GetMainPlayer()->GetBattlePower()), StaticDB::GetBattlePassGSLimit());
    game.run(3);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
    EXPECT_FALSE(knows(Guide_BattlePass));
}

TEST_F(GuideOffTheRoad, IsLedToModesWhenHeIsStrongEnough) {
    know({});
    // The threshold is 100, so 99 is just too weak and 100 just strong enough. After that the
    // missing name and the open chat each hold the tour back alone, one after the other.
    Player_Power::m_pThis->SetFeatureOpenBattlePower(Feature_SandTable, 100);
    GetMainPlayer()->SetBattlePower(99);
    // know() was called with an empty list, so this tour has to be made unknown again.
    StepManager::m_pThis->ResetGuideSubStep(Guide_SandTable);
    StepManager::m_pThis->UpdatePlayerPower();
    game.run(3);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide()) << where();
    GetMainPlayer()->SetBattlePower(100);
    GetMainPlayer()->SetName("");  // the entrances of modes ask for a name
    StepManager::m_pThis->UpdatePlayerPower();
    game.run(3);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide()) << where();
    GetMainPlayer()->SetName("Alba");
    ChatFrame::m_pThis->DoExpand(true);
    StepManager::m_pThis->UpdatePlayerPower();
    game.run(3);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide()) << "he may be writing";
    ChatFrame::m_pThis->DoExpand(false);
    // Nobody calls UpdatePlayerPower() after the chat is closed. The tour was only waiting and
    // begins by itself.
    EXPECT_TRUE(game.runUntil([] { return GuideFrame::m_pThis->IsReady(); }));
    engine::Director::instance()->keys().back();
    EXPECT_TRUE(StepManager::m_pThis->IsGuide()) << "that may have been meant for a screen";
    game.tap("GuideFrame", "CanvasStep_NPC_L.SkipCanvs");
    // For a tour of a mode, skipping counts as having seen it, unlike the way to a goal, which
    // comes back at the next login.
    EXPECT_TRUE(game.runUntil([&] { return knows(Guide_SandTable); })) << where();
}

TEST_F(GuideOffTheRoad, FindsTheSandTableWhileOtherButtonsAreOpenThere) {
    know({Guide_SandTable});
    GetMainPlayer()->SetBattlePower(100);
    GetMainPlayer()->SetName("Alba");  // the entrances of modes ask for a name
    // Opens the buttons at this place first, so that the story starts from a city that isn't in
    // its usual state.
    GetSelfScene()->MapTouched(Place_Campaigns, 0, 0, nullptr);
    ASSERT_TRUE(learn(Guide_SandTable)) << where();
    EXPECT_EQ(Game::state(), State_SandTable);
}

TEST_F(GuideOffTheRoad, IsLedDownIntoTheCellarOfHisCamp) {
    constexpr int HallOfBanners = 80;
    Json::Value& hall = game.player()["buildings"].append(Json::objectValue);
    hall["id"] = 900;
    hall["base"] = HallOfBanners;
    hall["level"] = 1;
    hall["x"] = hall["y"] = 27;
    game.player()["towers"]["next"][0] = 0;
    game.player()["towers"]["next"][1] = 1;
    know({Guide_CampDungeon});
    GetMainPlayer()->SetBattlePower(5000);
    GetMainPlayer()->SetName("Alba");
    // Obeys until he stands in the cellar and the guide waits for him there. The story is offered
    // again whenever it isn't running, for at most 480 steps of 0.25, so 120.
    for (int i = 0; i < 480 && !(Game::state() == State_CampDungeon && GuideFrame::m_pThis->IsReady()); ++i) {
        if (!StepManager::m_pThis->IsGuide()) StepManager::m_pThis->CheckGuideByFormShow(Guide_CampDungeon);
        obey();
        game.run(0.25f);
    }
    ASSERT_EQ(Game::state(), State_CampDungeon) << where();
    game.run(100);  // he reads slowly, and the battle begins without him
    ASSERT_TRUE(learn(Guide_CampDungeon)) << where();
    EXPECT_GT(SceneBattleProcessor::Instance()->policy.GetObjectNum(Camp_Attacker), 0) << "those who know the way";
}

// The second hero of the list serves at the first post already.
TEST_F(GuideOffTheRoad, PostsSomebodyWhoIsFree) {
    constexpr int HearthPost = 15;
    know({Guide_PutHeroOnSite});
    // Sorted with SortHero after leaving out those who can't fight, so that the second one here is
    // also the second in the game's list. The pointers are only borrowed from the player.
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (!hero->info->UnFight) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    std::vector<Building*> posts;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->baseId == HearthPost) posts.push_back(building);
    ASSERT_EQ(posts.size(), 2u);
    // Both posts are emptied first, since someone may stand there already. The game then runs
    // before the next change, so that the two requests don't overlap.
    for (Building* post : posts) my<Player_HeroPosts>()->SetHeroBase(post->id, -1);
    game.run(0.5f);
    my<Player_HeroPosts>()->SetHeroBase(posts[0]->id, heroes[1]->id);
    game.run(0.5f);
    GetMainPlayer()->SetBattlePower(1000);
    StepManager::m_pThis->ResetGuideSubStep(Guide_PutHeroOnSite);
    ASSERT_TRUE(learn(Guide_PutHeroOnSite)) << where();
    game.run(1);
    // The second post has gathered something, so somebody serves there. The story didn't stop at
    // the hero who was taken.
    EXPECT_GT(posts[1]->stored, 0);
}

TEST_F(GuideOffTheRoad, IsLedFromOneTourToTheNext) {
    know({Guide_HeroBattle, Guide_SandTable});
    GetMainPlayer()->SetBattlePower(100);
    GetMainPlayer()->SetName("Alba");  // the entrances of modes ask for a name
    StepManager* guide = StepManager::m_pThis;
    guide->UpdatePlayerPower();
    ASSERT_TRUE(game.runUntil([] { return GuideFrame::m_pThis->IsReady(); })) << where();
    // Either tour may come first. The other one is then expected, so the test doesn't depend on
    // their order.
    const E_Guide first = guide->GetCurrent(), next = first == Guide_SandTable ? Guide_HeroBattle : Guide_SandTable;
    game.tap("GuideFrame", "CanvasStep_NPC_L.SkipCanvs");
    ASSERT_TRUE(game.runUntil([&] { return knows(first); })) << where();
    EXPECT_TRUE(game.runUntil([&] { return guide->GetCurrent() == next; })) << where();
}

// The guide explains each screen when the player opens it for the first time.
TEST_F(GuideOffTheRoad, LearnsHowThreeTeamsFight) {
    know({Guide_Best3Team, Guide_Best3});
    // The mode is opened by hand in the client, as its button would only be open at certain times.
    // It is done again before the second screen.
    GameFrame::m_pThis->GetFunctionState(Function_BestOfThree)->open = 1;
    Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0);
    EXPECT_TRUE(learn(Guide_Best3Team, 20)) << where();
    FrameManager::m_pThis->PopToMain();
    GameFrame::m_pThis->GetFunctionState(Function_BestOfThree)->open = 1;
    Best3RacingFrame::m_pThis->Show();
    EXPECT_TRUE(learn(Guide_Best3, 20)) << where();
}

// The spell room and the bag have the buttons to which the guide points.
TEST_F(GuideOffTheRoad, LearnsWhereHisCardsAndSpellsAre) {
    constexpr u16 Hero = 11, SpellLoft = 12;
    know({Guide_UseHeroCard, Guide_Magic});
    // The card is given on the server's side, and the login that follows brings it to the client.
    sample::giveCard(*game.server->player(), Hero);
    logInAgain(game);  // the card still waits then
    game.run(1);
    ASSERT_FALSE(knows(Guide_UseHeroCard));
    ASSERT_TRUE(game.runUntil([] { return StepManager::m_pThis->IsGuide(); }));
    EXPECT_TRUE(learn(Guide_UseHeroCard, 60)) << where();
    EXPECT_TRUE(std::ranges::count(game.screens(), "ItemEntranceFrame")) << "the card is in the bag: " << where();
    // The alert and the bag are left from the first story. Both are closed, so that the second one
    // starts from the city.
    AlertFrame::m_pThis->Close(false);
    FrameManager::m_pThis->PopToMain();
    Json::Value& loft = game.player()["buildings"].append(Json::objectValue);
    loft["id"] = 900;
    loft["base"] = SpellLoft;
    loft["level"] = 1;
    game.receive(sample::Message(1301, 24).set<u32>(4, SpellLoft).set<u32>(12, 900).set<u16>(20, 37).set<u16>(22, 44));
    EXPECT_TRUE(learn(Guide_Magic, 60)) << where();
    EXPECT_FALSE(my<Player_Magic>()->GetMagicProps().empty()) << "his first spell";
}

// The Well of Fates stands, and the first prayer brings a die for certain.
TEST_F(GuideOffTheRoad, LearnsToPrayAtHisWell) {
    constexpr int Well = 26, Id = 901;
    know({Guide_PandoraPray});
    Json::Value& well = game.player()["buildings"].append(Json::objectValue);
    well["id"] = Id;
    well["base"] = Well;
    well["level"] = 1;
    game.receive(sample::Message(1301, 24).set<u32>(4, Well).set<u32>(12, Id).set<u16>(20, 37).set<u16>(22, 44));
    game.run(1);
    // The well was only announced by a message. This call tells the guide that it is finished,
    // which is what begins the story.
    StepManager::m_pThis->BuildCompleted(GetMainPlayer()->GetBuildingByBaseId(Well), false);
    ASSERT_TRUE(learn(Guide_PandoraPray)) << where();
    game.run(1);
    // The die with number 2 lies in the first slot, and none of its kind is left over. So the
    // story led him to pray and also to put the die in.
    EXPECT_EQ(game.player()["fateDice"]["slots"][0].asInt(), 2);
    EXPECT_EQ(game.player()["fateDice"]["held"]["2"].asInt(), 0);
}

// The player's first heroes include one that can be given up.
TEST_F(Guide, OneHerosSkillFeedsAnothers) {
    constexpr u16 Food = 503;
    begin();
    ASSERT_TRUE(learn(Guide_Cartoon));
    for (const auto& [id, tale] : GuideStory::GetAll())
        if (id != Guide_HeroDevour) StepManager::m_pThis->FinishGuide(id);
    FrameManager::m_pThis->PopToMain();
    game.run(0.5f);
    // Opening the list of heroes is what starts the story. Nothing else in the test asks for it.
    HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
    ASSERT_TRUE(game.runUntil([] { return StepManager::m_pThis->GetCurrent() == Guide_HeroDevour; }));
    ASSERT_TRUE(learn(Guide_HeroDevour)) << where();
    // The hero who was given up disappears only with the server's answer, so the game may have to
    // run on after the story has ended.
    EXPECT_TRUE(game.runUntil([] { return !GetMainPlayer()->GetHeroNumByBaseID(Food); }));
}

// A new login deletes the guide's screen. The deleted screen must not take touches any more.
TEST_F(Guide, TakesNoTouchesOnceItIsDeleted) {
    game.enterCity();
    // The screen is registered for touches by hand, so that there is surely an entry that its
    // deletion has to remove.
    engine::Director::instance()->touches().add(GuideFrame::m_pThis, INT_MIN, true);
    DeleteUnusedScreens();
    EXPECT_FALSE(GuideFrame::m_pThis.existing());
    // There is nothing to compare after this tap. If the entry were still there, the touch would
    // go to a deleted object.
    game.tap({200, 200});
}
