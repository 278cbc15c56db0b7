/*
 * Shows that drawing a battle, and the pace at which it is drawn, leave its course alone. The
 * first two tests fight the same battle seen and unseen and compare digests of its state: one
 * after each frame with heroes on a map, the other in the running game after a fixed number of
 * steps. The last test counts the heroes that a totem brings onto the map. The staged battles
 * share the game's single battle and stage, so each has to end before the next begins.
 */
#include "Classes/AppDelegate.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "desktop/studio/StagedBattle.h"
#include "map/NodeManager.h"
#include "tests/battle/Battlefield.h"
#include "tests/support/Game.h"
#include "tests/support/World.h"

using F = Battlefield;

// Showing a battle doesn't change it, even with nodes that walk on a map.
TEST(ShownBattles, AreTheSameAsOthers) {
    World world;
    std::vector<INode*> nodes(6);  // made first, while the content of `world` is in place
    for (INode*& node : nodes) node = NodeManager::GetInstance()->GetNode(300, 1);
    // Both calls have to build the same battle in the same order; only what `show` does may
    // differ.
    const auto fight = [&](bool isShown) {
        F field(9);
        std::vector<std::unique_ptr<Hero>> heroes;
        const auto show = [&](CBaseSoldier* soldier) {
            if (!isShown) return;
            // The map and the soldier are given the hero's address. Each hero is allocated by
            // itself, so that the address survives the growth of the vector.
            Hero& hero = *heroes.emplace_back(std::make_unique<Hero>());
            hero.node = nodes[heroes.size() - 1];
            const Kq_Point_ at = soldier->getPosition();
            hero.node->setPosition({float(at.x), float(at.y)});
            world.map()->AddNode(hero.node, &hero, NormalMap::Layer_Ground, 100, 0);
            ActionPlayer::GetInstance()->RegisterRole(hero.node);
            soldier->gameObject = &hero;
        };
        for (int y : {14, 20, 26}) show(field.defend(F::Marksman, 26, y));
        field.start(State_BestOfThree);
        for (int y : {15, 21, 27}) show(field.attack(F::Fighter, 12, y));
        const engine::Point start = isShown ? heroes.back()->node->getPosition() : engine::Point();
        u64 all = 0;
        for (int frame = 0; frame < 400 && !field.battle.IsEnd(); ++frame) {
            field.battle.Run();
            if (isShown) world.frames(1, 1 / 30.0f);
            // Folding in the digest of each frame also catches a difference that has vanished
            // again by the end.
            all = all * 31 + field.digest();
        }
        // Guards the comparison below: if the nodes stood still, equal digests would prove little.
        EXPECT_TRUE(!isShown || heroes.back()->node->getPositionX() != start.x) << "the nodes don't follow";
        return all;
    };
    const u64 shown = fight(true);
    EXPECT_EQ(shown, fight(false));
}

// In the running game, battles don't depend on how the time passes.
TEST(ShownBattles, AreTheSameAtEverySpeedAfterAPauseAndInTheBackground) {
    constexpr int Steps = 750, FirstSteps = 33;
    Game game;
    game.enterCity();
    SceneBattleProcessor& battle = *SceneBattleProcessor::Instance();
    const auto begin = [](bool isShown) {
        staged::city(isShown);
        staged::strengthen(20);
    };
    begin(false);
    // The reference is made by calling the steps directly, without frames. The battle must not be
    // over by then, or the steps after its end could hide a difference in pace.
    for (int step = 0; step < Steps; ++step) battle.Run();
    const u64 unseen = digestOf(battle);
    EXPECT_FALSE(battle.IsEnd());
    staged::end();

    const auto leave = [&] {
        engine::Application::instance()->applicationDidEnterBackground();
        game.run(20);
        engine::Application::instance()->applicationWillEnterForeground();
    };
    const struct {
        const char* name;
        int speed;
        float frame;
        bool leaves;
    } cases[] = {{"at leisure", 1, 1 / 30.f, false},
                 {"fast", 4, 1 / 30.f, false},
                 {"on a fast screen", 2, 1 / 60.f, false},
                 {"in jerks", 1, 0.17f, false},
                 {"with a pause", 1, 1 / 30.f, true}};
    for (const auto& c : cases) {
        begin(true);
        // The stage gets 750 - 33 = 717 steps, while the checks below expect the battle to halt at
        // 750, so the first 33 don't count towards its number.
        Stage::m_pThis->SetBattleFrameCount(Steps - FirstSteps);
        Stage::m_pThis->SetSpeedUp(c.speed, false);
        // The limit of 2250 frames turns a battle that hangs into a failed check instead of an
        // endless loop.
        for (int frames = 0; frames < 3 * Steps && battle.GetCurrFPS() < Steps; ++frames) {
            if (c.leaves && frames == 200) leave();
            game.step(c.frame);
        }
        // More time passes here, so that a battle that runs on past step 750 is noticed by the
        // count.
        game.run(0.5f);
        EXPECT_EQ(battle.GetCurrFPS(), Steps) << c.name;
        EXPECT_EQ(digestOf(battle), unseen) << c.name;
        // Speed and frame count belong to the stage and not to a battle, so they are put back
        // before the next case.
        Stage::m_pThis->SetSpeedUp(1, false);
        Stage::m_pThis->ReSetBattleFrameCount();
        staged::end();
    }
}

TEST(ShownBattles, ATotemsHeroComesOutOnceForAllThatHeCasts) {
    constexpr u16 Totem = 76, Maren = 11;
    constexpr int HisId = 7, HisSkill = 101;
    struct Count {
        int heroes = 0;
        void add(INode* node) {
            // A node without info adds 0, and the check for it has to come before its id is read.
            heroes += node->GetNodeInfo() && node->GetNodeInfo()->nodeId == ActionPlayer::GetRealHoroId(Maren, nullptr);
        }
    } count;
    Game game;
    game.enterCity();
    staged::begin();
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(Maren);
    auto* totem = GameObjectManager::m_pThis->Create<Building>(Totem);
    ASSERT_TRUE(hero && totem);
    // The hero is listed under the number that the totem holds in `stored`, so the two have to
    // agree.
    GameLogic::m_pThis->GetBattlePlayer()->GetHeroList()[HisId] = hero;
    GameLogic::m_pThis->PushNodeObjectCache(totem);
    totem->SetLvl(1);
    totem->SetPos(36, 34);
    totem->stored = HisId;
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    scene->AddBuilding(totem);
    ASSERT_TRUE(totem->node);
    // Both casts have to succeed, since a second one that failed would leave a single hero as
    // well.
    for (int cast = 0; cast < 2; ++cast)
        EXPECT_GT(ActionPlayer::GetInstance()->LaunchSkill(totem->node, HisSkill, nullptr, Dir_Left), 0);
    scene->GetMapLayer()->ForeachNode({&count, &Count::add});
    EXPECT_EQ(count.heroes, 1);
    staged::end();
}
