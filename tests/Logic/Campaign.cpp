// A stage of the campaign from its launch to the loot, with the stand-in server.
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetMessage.h"
#include "map/NormalMap.h"
#include "tests/Logic/Fight.h"

using sample::Message;

namespace {

// Plays stages as a player would, and compares what the game then shows with what the server has
// written down. A test prepares the account through kept(), the server's own record, launches a
// stage with attack(), and sends troops or reports. FinishAttack() then asks for the verdict,
// which comes later, so that the tests wait for it or let some time pass. Amounts are read before
// the battle and compared as differences, since both sides go on changing the same account.
struct Campaign : Fight {
    Json::Value& kept() { return game.server->player()->player(); }
    void attack(int stage) {
        player->AttackDungen(stage, false);
        // A failed ASSERT leaves only this function, not the test that has called it. The wait
        // matters because the steps after attack() need the battle's scene and the enemy's
        // buildings.
        ASSERT_TRUE(game.enter(State_Campaign));
    }
};

struct TaughtHeroes : Campaign {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        Json::Value& own = game.player();
        // Rank and skills are written before the base class sets up, so that they already belong
        // to the account at that point. The alliance is joined afterwards, by requests from the
        // running game.
        own["nobility"][0] = 4;
        for (const char* skill : {"1", "2"}) own["learning"]["skills"][skill] = 10;
        Campaign::SetUp();
        RequestJoinConsortia(HearthAndHome, 0);
        // The game has to run between the two requests: the second asks for the player's own
        // standing in the alliance, which exists only after he has been let in.
        game.run(1);
        RequestConsortiaMySelf();
        game.run(1);
    }
};

}  // namespace

TEST_F(Campaign, AStageIsFoughtAndBringsWhatItsTableSays) {
    const T_DungenInfo& stage = *StaticDB::GetDungenInfo(1);
    // Read before the attack, because the battle changes all three. The expectations below are
    // differences, so they don't depend on what a new account starts with.
    const int money = player->GetMoney(), crystal = player->GetCrystal(), attempts = player->GetEctypeNum();
    ASSERT_GT(attempts, 0);
    attack(1);
    EXPECT_GE(GetDungePlayer()->GetBuildingCount(), 7);
    send(60);
    fight();
    player->FinishAttack(0);
    // FinishAttack() only asks. Stars, loot and attempts are compared after the result has come,
    // or they would still be the old ones.
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    EXPECT_EQ(percent(), 100);
    EXPECT_EQ(player->GetDungensStar(1), 3);
    EXPECT_EQ(player->GetMoney(), money + int(stage.Gold));
    EXPECT_EQ(player->GetCrystal(), crystal + int(stage.Crystal));
    EXPECT_EQ(player->GetEctypeNum(), attempts - 1);
    // Winning a stage opens the next one, so stage 2 can be attacked now without a star being
    // written into the account.
    EXPECT_TRUE(player->IsCanAtkDungens(2));
}

// A hero at a post strikes soldiers who come near, and can be struck down.
TEST_F(Campaign, HeroesAtTheirPostsFightAndFall) {
    // A stage is open if the one before it has stars. One star for stage 5 opens stage 6 without
    // five battles before it.
    kept()["campaign"]["stars"]["5"] = 1;
    attack(6);
    SceneBattleProcessor& battle = *SceneBattleProcessor::Instance();
    // Held by reference, as the loop below waits for this list to become empty while the battle
    // goes on. A copy would stay as it is now.
    const ObjectList& defenders = battle.policy.GetHeroList(Camp_Defender);
    ASSERT_FALSE(defenders.empty());
    std::map<u16, i64> dealt;
    int heroesTold = 0;
    send(150);
    // At most 1700 steps of 0.1 seconds, which is 170 seconds of battle. The loop ends sooner if
    // no defending hero is left.
    for (int steps = 0; steps < 1700 && !defenders.empty(); ++steps) {
        // The totals are noted before each step, while the heroes are still in the list. Whoever
        // falls in the step keeps his last total in the map, though he can't be looked up through
        // the list any more.
        for (const CBaseObject* hero : defenders)
            dealt[hero->primaryID] = battle.magic.total.GetTotal(hero->primaryID, Total_DamageDealt);
        game.run(0.1f);
    }
    EXPECT_TRUE(defenders.empty());
    const auto struck = std::ranges::count_if(dealt, [](const auto& hero) { return hero.second > 0; });
    // One hero may have dealt nothing: of three, two must have struck. With a single hero the
    // difference is 0, and the maximum raises it to 1, so that he has to strike himself. The
    // signed size keeps an empty map from wrapping round to a huge number.
    EXPECT_GE(struck, std::max<i64>(ssize(dealt) - 1, 1)) << "one may fall before he strikes";

    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    // The fallen are in the part before the first semicolon, separated by #. std::stoi reads the
    // number at the start of an entry and ignores what follows it; numbers that belong to no hero
    // add nothing to the count.
    for (const std::string& entry :
         SplitStdString(SplitStdString(player->GetFinishedBattle()->battleInfo(), ";")[0], "#"))
        heroesTold += StaticDB::GetHeroInfo(u16(std::stoi(entry))) != nullptr;
    EXPECT_GT(heroesTold, 0) << "the report names who fell";
}

TEST_F(Campaign, ABeginnersHandPointsToWhereTroopsMayLand) {
    for (int stage : {0, 1}) {
        attack(stage);
        game.run(1);
        BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
        for (int place = 1; place <= 5; ++place) {
            const D_Control* hand = game.control("BattleFrame", "GuideHandCanvs.guide" + std::to_string(place));
            // The hand is placed on the screen, but landing is decided by the map. The middle of
            // the finger is therefore turned into a map position before its cell is looked up; a
            // value of 0 is what the test takes for open ground.
            const engine::Point at = scene->GetMapLayer()->ScenePointToMapPoint(Finger::middle(hand));
            int x = int(at.x), y = int(at.y);
            EXPECT_EQ(scene->GetCellValueByPosion(x, y, false), 0) << "place " << place << " of stage " << stage;
        }
        // The next stage is launched from the city, so the player goes home first, and the second
        // that follows gives the scenes time to change.
        GameLogic::m_pThis->SetGameState(State_HomeCity);
        game.run(1);
    }
}

TEST_F(Campaign, HeroesAreSeenWhereTheyFight) {
    constexpr float Cell = 32;
    attack(1);
    ASSERT_TRUE(player->CheckBattle());
    landing = {33, 60};
    sendHeroes(2);
    const Kq_Point_ start = edge();
    float walked = 0;
    // The battle is advanced frame by frame, because a figure that lags behind or jumps for a
    // moment would escape a check at the end. In each frame the drawn node must be less than one
    // cell, 32 units, from where the battle has the hero.
    for (int frame = 0; frame < 200; ++frame) {
        game.step();
        for (const CBaseObject* hero : SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Attacker)) {
            const engine::Point at{float(hero->getPosition().x), float(hero->getPosition().y)};
            ASSERT_LT(hero->GetINode()->getPosition().distance(at), Cell) << frame;
            // Keeps the greatest distance from the start, not the last one, as a hero may turn
            // back.
            walked = std::max(walked, at.distance({float(start.x), float(start.y)}));
        }
    }
    // More than 96 units. Without this the test would also pass if no hero had come or if they had
    // all stood still, since the check in the loop would then find nothing wrong.
    EXPECT_GT(walked, 3 * Cell);
}

// The heroes and soldiers of a player's first day are enough.
TEST_F(Campaign, ABeginnerWinsTheFirstChapter) {
    constexpr struct { int stage, heroes, soldiers; } battles[] = {{1, 2, 10}, {3, 2, 40}, {6, 3, 80}};
    for (const auto& [stage, heroes, soldiers] : battles) {
        // Opens the stage directly by a star for the one before it: "0" for stage 1, "2" for stage
        // 3 and "5" for stage 6. The stages between them needn't be fought.
        kept()["campaign"]["stars"][std::to_string(stage - 1)] = 1;
        attack(stage);
        send(soldiers);
        sendHeroes(heroes);
        fight();
        player->FinishAttack(0);
        // Waits for the stars of this very stage. None of the three has been given stars
        // beforehand, so the result of the preceding battle can't end the wait too early.
        ASSERT_TRUE(game.runUntil([&] { return player->GetDungensStar(stage) > 0; })) << stage;
        GameLogic::m_pThis->SetGameState(State_HomeCity);
        game.run(1);
    }
}

TEST_F(Campaign, OnlyOpenStagesAreFoughtAndEachBattleEndsOnce) {
    // Stage 4 has no stars, so stage 5 is closed. The refusal must also clear the pending attack,
    // or the player would be stuck waiting for a battle that doesn't come.
    player->AttackDungen(5, false);
    game.run(0.5f);
    EXPECT_EQ(game.state(), State_HomeCity);
    EXPECT_EQ(player->GetAttackMode(), Pending_None) << "he may try another one";

    attack(1);
    send(1);
    player->FinishAttack(0);
    game.run(0.3f);
    // Read after the first ending has been settled, so that a difference below could only come
    // from the second one.
    const int attempts = player->GetEctypeNum();
    player->FinishAttack(0);
    game.run(0.3f);
    EXPECT_EQ(player->GetEctypeNum(), attempts) << "there was no second battle";
    EXPECT_FALSE(player->IsCanAtkDungens(2));
}

// A victory that the referee hasn't seen doesn't count.
TEST_F(Campaign, WhoeverLiesWinsNothing) {
    int results = 0;
    // The address of the counter serves as the listener's key. The callback refers to a local
    // variable, so it is removed at the end of the test, before that variable is gone.
    NC::AddListener(RaidResultsChanged, &results, [&results] { ++results; });
    const int money = player->GetMoney();
    attack(1);
    player->Beginbattle();
    // A hero is reported as being in the battle, so that the claim isn't turned down merely
    // because nobody came. He is given no time to fight before the buildings are reported as lost.
    player->BattleLayHero(int(player->GetHeroList().begin()->first));
    for (const auto& [id, building] : GetDungePlayer()->GetBuildingList())
        RequesDefenderBattleLosing(Player_Battle::Loss_Building, 1000, id, 100);
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return results > 0; }));
    EXPECT_EQ(percent(), 0) << "buildings that nobody has touched";
    // Compared with the server's record, not with the amount on the player's screen, which a
    // changed client could set as it likes.
    EXPECT_EQ(kept()["money"].asInt(), money);
    NC::RemoveListener(RaidResultsChanged, &results);
}

// What an alliance and a rank have taught the player counts for his heroes here and there.
TEST_F(TaughtHeroes, FightAtTheRefereesAsTheyDoHere) {
    const Hero* hero = player->GetHeroList().begin()->second;
    // Makes sure that both bonuses have reached the game. Without them the two sides would agree
    // easily, and the test would prove nothing.
    EXPECT_GT(hero->GetConsortiaTechPersonSkillAdd(Attr_AllianceHP), 0u);
    EXPECT_GT(hero->add[Add_Nobility][0] + hero->add[Add_Nobility][1], 0u);
    // The referee's complaint is looked for in the error output, so capturing starts before the
    // battle does. It lasts until the text is fetched in the last line.
    testing::internal::CaptureStderr();
    attack(1);
    ASSERT_TRUE(player->CheckBattle());
    player->Beginbattle();
    sendHeroes(2);
    fight();
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    EXPECT_EQ(testing::internal::GetCapturedStderr().find("has seen another battle"), std::string::npos);
}

TEST_F(Campaign, WhoeverSendsSoldiersThatHeDoesntHaveIsAlone) {
    int results = 0;
    game.battles.reset();  // the referee lets only one of them in
    NC::AddListener(RaidResultsChanged, &results, [&results] { ++results; });
    // One soldier is enlisted, but sixty are sent. In the first test sixty bring this stage down
    // completely, so a result under 100 shows that the invented ones weren't counted.
    enlist(1);
    attack(1);
    send(60);
    fight();
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return results > 0; }));
    EXPECT_LT(percent(), 100);
    NC::RemoveListener(RaidResultsChanged, &results);
}

TEST_F(Campaign, WhoFallsIsMissingInTheYardThatShowsIt) {
    constexpr int First = 3, Later = 104;  // barracks that are equally full
    Json::Value yard;
    // The copy is taken in the loop and appended after it, because the array mustn't grow while it
    // is being walked. It differs from the first barracks in its number alone.
    for (const Json::Value& building : kept()["buildings"])
        if (building["id"].asInt() == First) yard = building;
    yard["id"] = Later;
    kept()["buildings"].append(yard);
    enlist(10);
    // The account was changed behind the game's back. Sending the troops part of the greeting
    // again tells the game of the second barracks and its soldiers.
    for (const Message& troops : game.server->greeting(game.server->player()->user, {"troops"})) game.receive(troops);
    kept()["campaign"]["stars"]["5"] = 1;
    attack(6);
    send(1);
    // There are twenty at first, ten in each barracks, and the one who was sent is missing at
    // once. The server's count is awaited after the battle has been ended.
    ASSERT_TRUE(game.runUntil([] { return soldiersAtHome() == 19; }));
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([this] { return soldiersAtServer(game) == 19; }));
    // The sum alone wouldn't do: 9 and 10 here and 10 and 9 at the server both make 19. Each
    // barracks is therefore compared by itself.
    for (int barracks : {First, Later})
        EXPECT_EQ(player->GetCompleteSoldiers()[barracks][1],
                  kept()["troops"][std::to_string(barracks)]["ready"]["1"].asInt());
}

// The connection falls silent during the battle and is taken up again: nothing is lost, and the result comes once.
TEST_F(Campaign, ABattleOutlivesItsConnection) {
    int results = 0, takenUp = 0;
    NC::AddListener(RaidResultsChanged, &results, [&results] { ++results; });
    // Counts how often the game asks to go on, and then passes the request to the usual answer, so
    // that the server behaves as before.
    game.server->answer(551, [&](sample::Client& client, const Message& request) {
        ++takenUp;
        sample::answers().at(551)(client, request);
    });
    // The silence lasts until the game notices it and begins to connect again. The server must
    // speak again from then on, or the new connection would fail as well.
    const auto fallSilent = [&] {
        game.server->isSilent = true;
        ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
        game.server->isSilent = false;
    };
    attack(1);
    send(60);
    fallSilent();
    fight();
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return results > 0; }));
    EXPECT_EQ(percent(), 100);
    // A second silence, after the result has come. Taking up the connection again mustn't deliver
    // that result once more, which is why two resumptions go with one result.
    fallSilent();
    game.run(3);
    EXPECT_EQ(takenUp, 2);
    EXPECT_EQ(results, 1);
    NC::RemoveListener(RaidResultsChanged, &results);
}

TEST_F(Campaign, ANewPlayerHasHeroesAtTheirPosts) {
    ASSERT_TRUE(player->CheckBattle());
    EXPECT_EQ(player->GetBattleHeroes().size(), 2);
}

// What a stage's screen promises can be robbed in its battle.
TEST_F(Campaign, EveryStageHoldsWhatItsTableSays) {
    // Stars for every stage open them all, so that the few picked below can be attacked in a row
    // without winning what lies between.
    for (const auto& [id, stage] : StaticDB::GetDungens()) kept()["campaign"]["stars"][std::to_string(id)] = 1;
    for (int id : {2, 7, 13, 24}) {
        const T_DungenInfo& stage = *StaticDB::GetDungenInfo(u16(id));
        player->AttackDungen(id, false);
        ASSERT_TRUE(game.runUntil([] { return Game::state() != State_HomeCity; })) << id;
        EXPECT_EQ(GetDungePlayer()->GetStorageMoney(), int(stage.Gold)) << id;
        EXPECT_EQ(GetDungePlayer()->GetStorageCrystal(), int(stage.Crystal)) << id;
        GameLogic::m_pThis->SetGameState(State_HomeCity);
    }
}

TEST_F(Campaign, SpellsAreCastOnceAndAreGoneThen) {
    constexpr int Spell = 1;
    // The server keeps two of this spell, but the game is told of one. After a single cast the
    // game has none left and the server has one, which shows that it took away exactly one.
    for (int i = 0; i < 2; ++i) kept()["spells"]["made"].append(Spell);
    game.server->player()->send(Message(1606, 8).set<i32>(4, Spell));
    game.run(0.1f);
    ASSERT_TRUE(player->CheckBattle());
    EXPECT_EQ(player->GetBattleMagics().count(Spell), 1);
    attack(1);
    player->Beginbattle();
    SceneManager::GetInstance()->GetBattleScene()->AddMagic(Spell, 1, 400, 400);
    game.run(3);
    EXPECT_TRUE(player->GetMagicProps().empty());
    EXPECT_EQ(kept()["spells"]["made"].size(), 1) << "the server knows of it";
}

// A changed client says that an alliance has lent it spells, and casts the strongest ones at every building.
TEST_F(Campaign, SpellsThatNobodyHasBringDownNothing) {
    constexpr int Own = 1, OfAnAlliance = 4, Casts = 3;
    constexpr u16 Strongest = 1025;
    game.battles.reset();  // his battle isn't the referee's
    kept()["spells"]["made"].append(Own);
    game.server->player()->send(Message(1606, 8).set<i32>(4, Own));
    game.run(0.1f);
    ASSERT_TRUE(player->CheckBattle());
    attack(1);
    player->Beginbattle();
    SceneManager::GetInstance()->GetBattleScene()->AddMagic(Own, 1, 400, 400);
    game.run(3);
    // Keeps the target nodes alive until the test ends, since a spell may still refer to its node
    // in the seconds after the cast.
    std::vector<engine::Ptr<INode>> places;
    const auto standing = [] { return SceneBattleProcessor::Instance()->policy.GetFortification(Camp_Defender); };
    const auto stands = [&](const CBaseObject* building) { return std::ranges::count(standing(), building) > 0; };
    // A copy, because buildings drop out of the battle's own list while the loop destroys them.
    const ObjectList buildings = standing();
    for (const CBaseObject* building : buildings)
        for (int i = 0; i < Casts && stands(building) && building->GetCurrHP() > 0; ++i) {
            INode* place = places.emplace_back(engine::Ptr<INode>::take(new INode));
            const Kq_Point_ cell = building->getPosition();
            const Kq_Point_ at =
                SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(cell.x, cell.y, true);
            place->setPosition({float(at.x), float(at.y)});
            RequesBattleLosing(OfAnAlliance, Own, -1);
            SceneBattleInterface::Instance()->CastMagicFromPlayer(place, Strongest);
            game.run(1);
        }
    // Shows that the trick works in the changed game itself. With 9 buildings, for example, 9 / 2
    // is 4, so at most 3 may stand. Only then does the zero below say something about the server.
    EXPECT_LT(SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false), int(buildings.size()) / 2);
    player->FinishAttack(0);
    game.run(2);
    EXPECT_EQ(percent(), 0);
    EXPECT_EQ(player->GetDungensStar(1), 0);
}

// Answers to a visit or a battle that the player no longer waits for don't change the present battle.
TEST_F(Campaign, WhatNobodyWaitsForLeavesABattleAlone) {
    // Sends the answer to a visit without a request. It comes once at home, where it mustn't start
    // anything, and once in a battle, where it mustn't replace the enemy's buildings.
    const auto nobodyAsks = [this] {
        game.receive(Message(507, 840).set<i64>(8, 9001));
        game.run(0.5f);
    };
    nobodyAsks();
    EXPECT_EQ(Game::state(), State_HomeCity);
    attack(1);
    const int buildings = GetDungePlayer()->GetBuildingCount();
    for (const Message& message : {Message(1804, 1024), Message(2836, 418)}) game.receive(message);
    nobodyAsks();
    EXPECT_EQ(Game::state(), State_Campaign);
    EXPECT_EQ(GetDungePlayer()->GetBuildingCount(), buildings);
}

TEST_F(Campaign, NothingFallsToNobody) {
    attack(1);
    player->Beginbattle();
    // Every building is reported as lost, although neither a hero nor a soldier has been sent. The
    // result stays 0, so there is nothing to wait for, and the test just lets half a second pass.
    for (const auto& [id, building] : GetDungePlayer()->GetBuildingList()) RequesDefenderBattleLosing(2, 0, id, 0);
    const int money = player->GetMoney();
    player->FinishAttack(0);
    game.run(0.5f);
    EXPECT_EQ(player->GetFinishedBattle()->result, 0);
    EXPECT_EQ(player->GetDungensStar(1), 0);
    EXPECT_EQ(player->GetMoney(), money);
}

TEST_F(Campaign, SweepsCostAndBringWhatTheGameShows) {
    const T_DungenInfo& stage = *StaticDB::GetDungenInfo(2);
    kept()["campaign"]["stars"]["2"] = 3;
    // Written at the server alone. The game's own amount can match below only if it takes over the
    // server's balance with the answer.
    kept()["money"] = 5000;
    const int attempts = player->GetEctypeNum(), clips = kept()["heroClips"].asInt(), crystal = player->GetCrystal();
    player->MyRequestEctypeClean(2, 3);
    game.run(0.5f);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 3);
    // A sweep brings the stage's gold and costs its price, so three of them change the money by
    // three times the difference. With 400 gold and a price of 100, 5000 would become 5900.
    EXPECT_EQ(player->GetMoney(), 5000 + 3 * (int(stage.Gold) - SweepPrice(stage)));
    EXPECT_EQ(player->GetCrystal(), crystal + 3 * int(stage.Crystal));
    EXPECT_EQ(kept()["heroClips"].asInt(), clips + 3 * int(stage.HeroChip));

    // Clears what is pending from the first sweep, so that the second request isn't held back by
    // it and the server has to refuse it.
    player->SetAttackMode(Pending_None);
    player->MyRequestEctypeClean(1, 1);  // the player has never won this stage
    game.run(0.3f);
    EXPECT_EQ(player->GetEctypeNum(), attempts - 3);
}

TEST_F(Campaign, ChestsBringWhatTheirTableSaysOnce) {
    const T_DungenGroup& chapter = *StaticDB::GetDungenGroup(1);
    for (u16 stage = 1; stage <= 4; ++stage) kept()["campaign"]["stars"][std::to_string(stage)] = 3;
    std::array<int, 3> promised{};  // shards, honour and starlight in the first two chests
    // Adds up both chests by kind. The kind is used as an index, so it has to be 0, 1 or 2, in the
    // same order as the amounts that held() returns.
    for (int chest : {0, 1})
        for (const auto& [kind, amount] : chapter.starRewards[chest].rewards) promised[kind] += amount;
    const auto held = [&] {
        return std::array{kept()["heroClips"].asInt(), kept()["honour"].asInt(), kept()["credit"].asInt()};
    };
    const auto before = held();
    // The first request already brings both chests, and the second one adds nothing: the same sum
    // is expected after each. The index 1 at the end is that of the second chest, counted from 0.
    for (int i = 0; i < 2; ++i) {
        RequestEctypeReward(1);
        game.run(0.3f);
        for (int kind = 0; kind < 3; ++kind) EXPECT_EQ(held()[kind], before[kind] + promised[kind]) << kind;
    }
    EXPECT_EQ(player->GetEctypeRewardIndex(1), 1);
}
