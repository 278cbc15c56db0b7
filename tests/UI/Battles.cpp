// Battles that don't go as planned: refusals, late answers, a second tap.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Stage.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Fights.h"
#include "sample/server/Items.h"
#include "tests/UI/BattlesByTouch.h"
#include "uitoolkit/D_ListBox.h"

using sample::Client;
using sample::Message;

static size_t attackers() {
    const auto isAlive = [](const CBaseObject* object) { return object->GetCurrHP() > 0; };
    SceneBattlePolicy& policy = SceneBattleProcessor::Instance()->policy;
    return std::ranges::count_if(policy.GetHumanList(Camp_Attacker), isAlive) +
           std::ranges::count_if(policy.GetHeroList(Camp_Attacker), isAlive);
}

TEST_F(BattlesByTouch, ARefusedSearchLeadsHomeAndCostsNoProtection) {
    const auto refuse = [](Client& client, const Message&) { client.send(Message(1018, 68).set<i32>(4, 3)); };
    ASSERT_NO_FATAL_FAILURE(enter());
    player->SetProtectEndTime(3600);
    game.server->answer(1017, refuse);
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(-1, Entrance_None, false);
    game.run(1);
    EXPECT_GT(player->GetProtectEndTime(), 0u);

    game.server->answer(1017, sample::answers().at(1017));
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(-1, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    game.server->answer(1017, refuse);
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasNext"));
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("PlunderNewFrame")) << "another one can be looked for";
    EXPECT_FALSE(isShown("InterludeFrame"));
    PlunderNewFrame::m_pThis->Close(false);
    game.run(1);
    EXPECT_TRUE(isShown("GameFrame"));
}

TEST_F(BattlesByTouch, NobodyLandsBehindAPanel) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(-1, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    D_Control* panel = game.control("BattleFrame", "CanvasRightTop");
    const engine::Point ground = landing(), behind = Game::middle(panel);
    const engine::Size window = engine::Director::instance()->getWinSize();
    NormalMap* map = SceneManager::GetInstance()->GetBattleScene()->GetMapLayer();
    const engine::Point middle =
        map->ScenePointToMapPoint(ground - behind + engine::Point(window.width, window.height) / 2);
    map->CameraMoveTo(int(middle.x), int(middle.y), 0);
    for (bool isThere : {true, false}) {
        panel->setVisible(isThere);
        game.tap(behind);
        game.run(0.3f);
        EXPECT_EQ(attackers(), isThere ? 0 : 1);
    }
}

TEST_F(BattlesByTouch, AnOpponentWhoseCityNeverComesLeadsHome) {
    ASSERT_NO_FATAL_FAILURE(enter());
    game.server->answer(1017, [](Client& client, const Message&) { client.send(Message(1018, 68)); });
    player->AttackPlayer(9020, Entrance_None, false);
    game.run(1);
    ASSERT_TRUE(isShown("InterludeFrame"));
    game.run(40);
    EXPECT_FALSE(isShown("InterludeFrame"));
    EXPECT_TRUE(isShown("GameFrame"));
}

TEST_F(BattlesByTouch, WhoseBattleWasCutOffReadsAtTheNextLoginThatItCostNobody) {
    ASSERT_NO_FATAL_FAILURE(enter());
    openChapter();
    tap("DungenMapNewFrame", "CanvasButtons.ButtonBattle");
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    ASSERT_NO_FATAL_FAILURE(sendAll());
    game.run(2);
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
    EXPECT_TRUE(game.runUntil([] { return MsgInfoFrame::m_pThis->IsBulletinShown(); }));
    EXPECT_EQ(game.player()["troops"]["3"]["ready"]["1"].asInt(), 60);
}

TEST_F(BattlesByTouch, ABattleThatHasEndedIsntEndedAgain) {
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    game.tap(landing());
    game.run(1);
    game.server->answer(1019, [](Client&, const Message&) {});  // the battle's result is late
    game.sent();
    SceneBattleInterface::Instance()->FinishAttack();
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasCenter.BtnEndBattle"));
    EXPECT_EQ(std::ranges::count(game.sent(), 1019), 1);
}

TEST_F(BattlesByTouch, WhoeverWasAwayFindsTheBattleAsHeLeftIt) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    game.tap(landing());
    const auto clock = [this] {
        std::istringstream text(game.text("BattleFrame", "CanvasCenter.CanvasTime.LabelTime"));  // 2m58s
        int left = 0, number;
        for (char unit; text >> number >> unit;) left += unit == 'm' ? 60 * number : number;
        return left;
    };
    for (const int speed : {1, 2}) {
        Stage::m_pThis->SetSpeedUp(speed, false);
        game.run(3);
        const int left = clock(), fought = SceneBattleProcessor::Instance()->GetCurrFPS();
        ASSERT_GT(left, 10);
        engine::Application::instance()->applicationDidEnterBackground();
        game.run(100);
        engine::Application::instance()->applicationWillEnterForeground();
        game.run(2);
        EXPECT_NEAR(clock(), left - 2, 2) << speed;
        EXPECT_NEAR(SceneBattleProcessor::Instance()->GetCurrFPS(), fought + 60 * speed, 10) << speed;
    }
}

TEST_F(BattlesByTouch, WhoAwaitsTheResultOnASilentLineReadsIt) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    game.tap(landing());
    game.server->isSilent = true;
    game.run(1);
    SceneBattleInterface::Instance()->FinishAttack();
    game.run(7);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"), GetTextInfo(Awaited::StillWaits));
}

TEST_F(BattlesByTouch, ABeginnerCantGiveUpBeforeTheFirstTroops) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    EXPECT_FALSE(game.control("BattleFrame", "CanvasCenter.BtnEndBattle")->isVisible());
}

// The player reaches the alliance's boss from the Domain, returns there, and goes home: through the hall of battles, or
// at once.
TEST_F(BattlesByTouch, TheAlliancesBossLeadsBackToItsCityAndThatHome) {
    constexpr int HearthAndHome = 2, Boss = 12;
    ASSERT_NO_FATAL_FAILURE(enter());
    RequestJoinConsortia(HearthAndHome, 0);
    const MSG_RESP_CONSORTIAMYSELF& own = *player->GetConsortiaMySelf();
    ASSERT_TRUE(game.runUntil([&] { return own.IsIn() && own.boss.state; }));
    UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {game.player()["heroes"][0]["id"].asInt()};
    player->GetCityCenter()->level = 2;
    GetConsortiaPlayer()->GoToDomain(&own);
    ASSERT_TRUE(game.runUntil([] { return GetConsortiaPlayer()->IsLoaded(); }));
    game.run(1);
    for (const bool fights : {false, true}) {
        SCOPED_TRACE(fights);
        BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
        if (fights) {
            ConsortiaBossFrame::m_pThis->Show();
        } else {
            hall->Show(EntraceTab_Alliance, true);
            for (int taps = 0; taps < 2; ++taps) {
                game.run(0.5f);
                game.tap(hall->TouchActivity(Boss));
            }
        }
        game.run(0.5f);
        ASSERT_NO_FATAL_FAILURE(tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter"));
        ASSERT_NO_FATAL_FAILURE(arrive(State_AllianceBoss));
        if (fights) game.tap(landing());
        game.run(1);
        ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasCenter.BtnEndBattle"));
        if (fights) {
            ASSERT_TRUE(game.runUntil([this] { return isShown("BattleReportFrame"); }));
            game.run(1);
            ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
        }
        ASSERT_TRUE(game.enter(State_AllianceDomain));
        ASSERT_NO_FATAL_FAILURE(tap("ConsortiaBossFrame", "BackImg"));
        if (!fights) hall->Close(true);
        game.run(0.5f);
        EXPECT_TRUE(isShown("CD_MainFrame") && isShown("ChatFrame"));
    }
    ASSERT_NO_FATAL_FAILURE(tap("CD_MainFrame", "HomeBtn"));
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_TRUE(isShown("GameFrame"));
}

TEST_F(BattlesByTouch, ABattleWhoseResultNeverComesLeadsHome) {
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(9001, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    loseForGood(game, 1019, [this] { sendAll(); });
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_EQ(game.server->player("9001")["mails"].size(), 1u) << "the battle counts";
}

// The search begins after its effect, without a click.
TEST_F(BattlesByTouch, ASearchWhoseAnswerNeverComesShowsWhatItHasCost) {
    ASSERT_NO_FATAL_FAILURE(enter());
    const int before = GetMainPlayer()->GetMoney();
    ASSERT_TRUE(player->CheckBattle());
    loseForGood(game, 1017, [this] { player->AttackPlayer(-1, Entrance_None, false); });
    EXPECT_EQ(Game::state(), State_HomeCity);
    EXPECT_LT(GetMainPlayer()->GetMoney(), before);
}

// The last troops fall while a spell plays.
TEST_F(BattlesByTouch, ABattleWithoutTroopsEndsWithTheLastSpell) {
    constexpr i64 Strong = 9034;
    game.battles.reset();  // the referee doesn't weaken anybody
    for (int spell : {1, 3}) game.player()["spells"]["made"].append(spell);
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(Strong, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    ASSERT_NO_FATAL_FAILURE(sendAll());
    CBaseObject* last = SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Attacker).front();
    last->SetMaxHP(1'000'000);
    const auto weaken = [&] {
        for (CBaseObject* object : SceneBattleProcessor::Instance()->policy.GetHumanList(Camp_Attacker))
            object->SetCurrHP(std::min(object->GetCurrHP(), 1));
        for (CBaseObject* object : SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Attacker))
            object->SetCurrHP(object == last ? object->GetMaxHP() : std::min(object->GetCurrHP(), 1));
    };
    const auto cast = [&] {
        ASSERT_NO_FATAL_FAILURE(game.tap("BattleFrame", "CanvasMagic.ListBoxMagic[0].ImgMagic"));
        game.tap(landing());
    };
    ASSERT_TRUE(game.runUntil([&] { return weaken(), attackers() == 1; }));
    last = nullptr;
    cast();
    ASSERT_TRUE(game.runUntil([&] { return weaken(), !attackers(); }));
    game.run(15);
    EXPECT_FALSE(isShown("BattleReportFrame")) << "another spell is left";
    cast();
    game.run(15);
    EXPECT_TRUE(isShown("BattleReportFrame"));
}

// While an ally's spell of the same group plays, the player can still cast.
TEST_F(BattlesByTouch, OnlyOwnSpellsLockTheOthers) {
    for (int spell : {1, 8}) game.player()["spells"]["made"].append(spell);
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    const auto isFree = [this] {
        return static_cast<D_ListBox*>(game.control("BattleFrame", "CanvasMagic.ListBoxMagic"))
            ->Data(0)
            ->IsTouchEnable();
    };
    BattleFrame::m_pThis->MagicPlayBegin(2);
    EXPECT_TRUE(isFree());
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasMagic.ListBoxMagic[0].ImgMagic"));
    game.tap(landing());
    game.run(0.3f);
    EXPECT_FALSE(isFree());
    BattleFrame::m_pThis->MagicPlayBegin(2);
    EXPECT_TRUE(game.runUntil(isFree));
}

TEST_F(BattlesByTouch, AHeldFingerThatSendsSoldiersGoesOnWithSoldiersAlone) {
    constexpr size_t Militia = 5, Second = 4;
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    player->GetCompleteSoldiers()[3] = {{1, int(Militia)}, {2, int(Second)}, {3, 4}};
    ASSERT_TRUE(player->CheckBattle());
    const size_t heroes = player->GetBattleHeroes().size();
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    tap("BattleFrame", FormatText("CanvasSoldier.ListBoxSoldier[%d].CanvasCell1.ItemCanvas", {heroes}));
    const auto hold = [this] {
        game.press(landing());
        game.run(6);
        game.lift();
    };
    hold();
    EXPECT_EQ(attackers(), Militia) << "heroes wait for a touch of their own";
    for (size_t hero = 0; hero < heroes; ++hero) {
        game.tap(landing());
        game.run(0.3f);
    }
    ASSERT_EQ(attackers(), Militia + heroes);
    hold();
    EXPECT_GT(attackers(), Militia + heroes + Second);
}

// Some servers follow a battle step by step, and want to hear of each step.
TEST_F(BattlesByTouch, AServerThatFollowsIsToldEachStep) {
    constexpr u8 Followed = 1, SceneBattle = 1;
    game.player()["campaign"]["stars"]["1"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    ASSERT_TRUE(player->CheckBattle());
    player->AttackDungen(1, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_Campaign));
    game.receive(Message(4602, 12).set<u32>(4, 4711).set<u8>(8, Followed).set<u8>(10, SceneBattle));
    game.sent();
    game.tap(landing());
    game.run(6);
    EXPECT_TRUE(std::ranges::count(game.sent(), 4603));
}

TEST_F(BattlesByTouch, AnItemForRaidsIsChosenInTheReport) {
    const auto item = u16(StaticDB::GetPlunderItemID());
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::giveItem(*game.server->player(), item, 3);
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(9001, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(fight(State_AttackCity));
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "PlunderBtnCanvs.CheckTipsBtnCanvs"));
    EXPECT_TRUE(PlunderNewFrame::m_pThis->IsUseItem());
}

// Who passes over an opponent has his item back, so that the last one spares his troops against the next.
TEST_F(BattlesByTouch, TheLastItemForRaidsIsKeptForTheOpponentWhoIsFought) {
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::giveItem(*game.server->player(), StaticDB::GetPlunderItemID(), 1);
    game.run(0.5f);
    PlunderNewFrame::m_pThis->SetUseItem(true);
    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(-1, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    EXPECT_TRUE(player->AreTroopsSpared());
    EXPECT_TRUE(game.player()["fight"]["spared"].asBool());
    ASSERT_NO_FATAL_FAILURE(tap("BattleFrame", "CanvasNext"));
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    EXPECT_TRUE(player->AreTroopsSpared());
    EXPECT_TRUE(game.player()["fight"]["spared"].asBool());
}

// Only a fight uses up the item, not an opponent whom the player passes over.
TEST_F(BattlesByTouch, AnItemForRaidsIsUsedUpByAFight) {
    const int item = StaticDB::GetPlunderItemID();
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::giveItem(*game.server->player(), item, 3);
    game.run(0.5f);
    PlunderNewFrame::m_pThis->SetUseItem(true);
    player->AttackPlayer(-1, Entrance_None, false);
    for (int opponents : {1, 2}) {
        ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
        EXPECT_TRUE(player->AreTroopsSpared());
        EXPECT_TRUE(game.player()["fight"]["spared"].asBool());
        EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(u16(item)), 2) << opponents;
        if (opponents == 1) tap("BattleFrame", "CanvasNext");
    }
    tap("BattleFrame", "CanvasCenter.BtnEndBattle");
    ASSERT_TRUE(game.enter(State_HomeCity));
    game.run(0.5f);
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(u16(item)), 3) << "he has sent nobody";
}

TEST_F(BattlesByTouch, WhatARaidHasUsedUpComesBackWhenTheLineBreaks) {
    const int item = StaticDB::GetPlunderItemID();
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::Client& client = *game.server->player();
    const int before = sample::countOfItem(client, item);
    Json::Value& fight = client.player()["fight"];
    fight["begun"] = true;
    fight["soldiers"]["1"] = 1;
    fight["spent"] = item;
    fight["spells"]["3"] = 1;
    sample::greetings().at("fights")(client);
    EXPECT_EQ(sample::countOfItem(client, item), before + 1);
    EXPECT_EQ(client.player()["spells"]["made"][0].asInt(), 3);
}

TEST_F(BattlesByTouch, AFightAmongFriendsSparesAll) {
    ASSERT_NO_FATAL_FAILURE(enter());
    my<Player_Friends>()->PlayerFriend(9001, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_FriendBattle));
    EXPECT_TRUE(player->AreTroopsSpared());
    EXPECT_TRUE(game.player()["fight"]["spared"].asBool());
}

TEST_F(BattlesByTouch, TheDiamondPassBringsHeroesHomeFromRaids) {
    ASSERT_NO_FATAL_FAILURE(enter());
    const int id = int(player->GetHeroList().begin()->first);
    const auto own = [this](bool hasPass) {
        game.player()["pass"]["owns"] = Json::objectValue;
        if (hasPass) game.player()["pass"]["owns"]["diamond"] = true;
        RequsetNewBPInfo();
        game.run(0.5f);
    };
    sample::g_trustsPlayers = true;  // the server believes which heroes fell
    player->AttackPlayer(9001, Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    BattleFrame::m_pThis->SetStatus(BattleStatus_Fight);
    for (bool hasPass : {true, false}) {
        own(hasPass);
        SceneBattleInterface::Instance()->BattleLosingHero(true, u16(id));
        game.run(0.5f);
        EXPECT_EQ(player->GetHeroById(id)->reviveTime <= 0, hasPass);
        const Json::Value& heroes = game.player()["heroes"];
        const auto kept = std::ranges::find_if(heroes, [&](const Json::Value& hero) { return hero["id"] == id; });
        EXPECT_EQ((*kept)["revives"].asInt64() <= game.server->now(), hasPass);
    }
    sample::g_trustsPlayers = false;
}

// The battle hall's countdown stands still while the hall is closed. On opening, the hall asks the server again.
TEST_F(BattlesByTouch, AClosedModeStaysClosedWhenTheHallOpensAgain) {
    constexpr u8 Team = 16, CountingDown = 2;
    game.server->answer(6166, [](Client& client, const Message&) {
        client.send(Message(6167, 1024).set<u32>(4, 1).set<u8>(16, Team).set<u8>(17, CountingDown).set<u32>(20, 5000));
    });
    ASSERT_NO_FATAL_FAILURE(enter());
    player->SetBattlePower(900'000);
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
    for (int look = 1; look <= 2; ++look) {
        hall->Show(EntraceTab_Together, false);
        game.run(3);
        auto* card = static_cast<D_Canvas*>(hall->TouchActivity(Team));
        ASSERT_TRUE(card);
        EXPECT_TRUE(card->GetControl("CanvasTime")->isVisible()) << look;
        hall->Close(false);
        game.run(1);
    }
}

TEST_F(BattlesByTouch, TheHallSaysWhatTheCampsBossNeeds) {
    constexpr int NoCamp = 125643;
    ASSERT_NO_FATAL_FAILURE(enter());
    BattleEntraceFrame::m_pThis->ShowActivity(Function_CampBoss, EntraceTab_Seasons);
    game.run(0.5f);
    EXPECT_EQ(game.text("BattleEntraceFrame", "#CanvasBottom.LabelWants"), GetTextInfo(NoCamp));
    EXPECT_TRUE(game.control("BattleEntraceFrame", "#CanvasBottom.BtnRank")->isVisible());
}

// A totem gains no rage. So its hero needs a skill that is cast when an enemy comes near, wherever the totem sees him.
TEST(Totems, KnowASkillOfEachHeroThatNeedsNoRage) {
    Game game;
    const T_BuildInfo* building = StaticDB::GetBuildInfo(Base_Totem);
    const i16 seen = i16(building->Lattice1 + building->levels.front().Detonate);
    for (int hero = 11; hero < 310; hero += 10)
        for (u8 level = 1; level <= 5; ++level) {
            const HeroTotemSkill* totem = StaticDB::GetHeroTotemSkillInfo(u16(hero));
            ASSERT_TRUE(totem) << hero;
            const T_SkillInfo* skill = StaticDB::GetSkillInfo(totem->Mark, level);
            ASSERT_TRUE(skill) << hero << " at " << int(level);
            EXPECT_EQ(skill->Condition, On_Attack);
            EXPECT_GE(skill->cast_distance ? skill->cast_distance : skill->Cast_Range, Distance({}, {seen, seen}))
                << hero;
        }
}
