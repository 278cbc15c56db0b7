// The player's spells in the running game, steered by touches.
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/studio/StagedBattle.h"
#include "engine/Accelerometer.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "platform/NativeEntries.h"
#include "tests/support/Game.h"

using engine::Point;

namespace {

constexpr int Swarm = 1, Kindle = 2, Lantern = 8, TownHall = 1, Militia = 1;

// One building, and a soldier who needs long to reach it.
struct PlayersSpells : testing::Test {
    void SetUp() override {
        game.enterCity();
        staged::begin();
        staged::build(TownHall, 36, 34);
        staged::start();
        staged::send(Militia, 8, 70);
        game.run(0.5f);
    }
    void TearDown() override { staged::end(); }

    // Casts a spell on a cell and waits until the battle has it, as AddMagic only starts the cast.
    // Returns the spell's node on the map, or null if it never shows, which the tests have to
    // check before they go on.
    INode* cast(int spell, int x, int y) {
        const Kq_Point_ at = battle.region.stage.GetMapPositionByCell(x, y, true);
        SceneManager::GetInstance()->GetBattleScene()->AddMagic(spell, 1, at.x, at.y);
        // Set inside the condition, so the object that ended the wait is still at hand afterwards.
        const CBaseSoldier* object = nullptr;
        EXPECT_TRUE(game.runUntil([&] { return (object = battle.magic.GetMagic(0)); })) << "it never shows";
        return object ? object->GetINode() : nullptr;
    }
    // Where the battle has the spell.
    Point place() {
        // The battle keeps its own position for the spell, apart from the node that is drawn. The
        // tests compare the two with some tolerance.
        const Kq_Point_ at = battle.magic.GetMagicPosition(0);
        return Point(at.x, at.y);
    }

    Game game;
    // Declared after `game`, so the processor is asked for only once the game has been set up.
    SceneBattleProcessor& battle = *SceneBattleProcessor::Instance();
};

}  // namespace

TEST_F(PlayersSpells, FlyWhereTheDeviceIsTilted) {
    const INode* swarm = cast(Swarm, 20, 34);
    ASSERT_TRUE(swarm);
    const Point start = place();
    const auto& device = engine::Accelerometer::instance();
    // The sensor is on while the spell flies and has to be off again when it has ended, as the
    // last line checks.
    ASSERT_TRUE(device.isOn());
    renderer::tilted(0.5f, 0);
    game.run(1);
    // Half a tilt to the right for one second moves the spell by about 130 on the map.
    EXPECT_NEAR(swarm->getPositionX(), start.x + 130, 15);
    EXPECT_NEAR(place().x, swarm->getPositionX(), 60) << "the battle follows some frames later";
    // A tilt this strong would carry the spell far past the left edge, so the x of exactly 0 shows
    // that it is held there.
    renderer::tilted(-100, 0);
    game.run(0.7f);
    EXPECT_EQ(swarm->getPositionX(), 0) << "the map ends there";
    game.run(4);
    EXPECT_FALSE(battle.magic.GetMagic(0));
    EXPECT_FALSE(device.isOn());
}

TEST_F(PlayersSpells, WalkTheWayThatAFingerDraws) {
    INode* light = cast(Kindle, 30, 50);
    ASSERT_TRUE(light);
    NormalMap* map = SceneManager::GetInstance()->GetMagicMap();
    const auto onScreen = [&](Point at) { return map->GetScenePointByMapPos(int(at.x), int(at.y)); };
    const Point start = light->getPosition(), offset = map->getContentOffset();
    // The finger has to come down on the light itself. Touches are given in places on the screen,
    // so each point of the map is converted first.
    game.press(onScreen(start + Point(0, 10)));
    // Twelve steps of (20, 10) draw a line with a slope of 0.5, which the way walked is compared
    // with below. The light needn't reach the end of it, at (240, 120), within the second it gets.
    for (int i = 1; i <= 12; ++i) game.move(onScreen(start + Point(20 * i, 10 * i)));
    game.lift();
    EXPECT_EQ(map->getContentOffset(), offset) << "the map doesn't scroll meanwhile";
    game.run(1);
    const Point way = light->getPosition() - start;
    EXPECT_GT(way.x, 80);
    EXPECT_NEAR(way.y / way.x, 0.5f, 0.25f);
    EXPECT_LT(place().distance(light->getPosition()), 60);
}

TEST_F(PlayersSpells, ShakeTheGroundOnWhichTheyFall) {
    g_bLowConfig = false;  // weak devices don't shake the ground
    const NormalMap* map = SceneManager::GetInstance()->GetMagicMap();
    const Kq_Point_ at = battle.region.stage.GetMapPositionByCell(20, 34, true);
    SceneManager::GetInstance()->GetBattleScene()->AddMagic(Lantern, 1, at.x, at.y);
    ASSERT_TRUE(game.runUntil([] { return MagicPlayer::GetInstance()->IsPlaying(); }));
    // Taken once the spell is playing, as the place from which the shaking is measured and to
    // which the map must return.
    const Point rest = map->getContentOffset();
    const auto away = [&] { return map->getContentOffset().distance(rest); };
    EXPECT_TRUE(game.runUntil([&] { return away() > 3; }));
    EXPECT_TRUE(game.runUntil([&] { return away() < 0.1f; }));
}

// The spell room shows how much damage a spell does.
TEST_F(PlayersSpells, HurtAsMuchAsTheirRoomSays) {
    const CBaseObject* hall = battle.region.GetBuildingList().front();
    const int before = hall->GetCurrHP();
    // The cell is the one on which the hall was built, so the spell strikes it.
    ASSERT_TRUE(cast(Swarm, 36, 34));
    game.run(4);
    // The table's number is cut to a whole one, as hit points are counted in whole numbers.
    EXPECT_EQ(before - hall->GetCurrHP(), int(StaticDB::GetMagicLvlInfo(Swarm, 1)->FixedAssault));
}

// The last soldier falls while the player casts the spell.
TEST(LastSpells, AreAwaitedFromTheirCastOn) {
    constexpr int AsksForResult = 1019;
    Game game;
    game.enterCity();
    staged::begin();
    staged::build(TownHall, 36, 34);
    staged::start();
    game.run(0.5f);
    game.sent();
    // Takes the last soldier off the field. The check for the end comes right after the cast, when
    // the spell may not have reached the battle yet, and must still count it.
    my<Player_Battle>()->ClearBattleObj();
    SceneManager::GetInstance()->GetBattleScene()->AddMagic(Swarm, 1, 500, 500);
    my<Player_Battle>()->CheckFinishAttack();
    // Each question takes away the messages sent so far, so a yes is given only once for a
    // request.
    const auto isOver = [&] { return std::ranges::count(game.sent(), AsksForResult) > 0; };
    game.run(3);
    EXPECT_FALSE(isOver());
    // The battle has to end by itself when the spell is over, without another call to
    // CheckFinishAttack.
    EXPECT_TRUE(game.runUntil(isOver));
    staged::end();
}
