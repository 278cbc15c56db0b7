#include "Classes/Logic/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/NodeManager.h"
#include "tests/battle/Battlefield.h"
#include "tests/support/World.h"

using F = Battlefield;

// The playback only shows: with nodes that walk about on a map the battle is the same.
TEST(ShownBattles, AreTheSameAsOthers) {
    World world;
    std::vector<INode*> nodes(6);  // made while the world's content is there
    for (INode*& node : nodes) node = NodeManager::GetInstance()->GetNode(300, 1);
    const auto fight = [&](bool isShown) {
        F field(9);
        std::vector<std::unique_ptr<Hero>> heroes;
        const auto show = [&](CBaseSoldier* soldier) {
            if (!isShown) return;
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
            all = all * 31 + field.digest();
        }
        EXPECT_TRUE(!isShown || heroes.back()->node->getPositionX() != start.x) << "the nodes don't follow";
        return all;
    };
    const u64 shown = fight(true);
    EXPECT_EQ(shown, fight(false));
}
