// Battles with bosses that no event of the stand-in server opens.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "tests/UI/BattlesByTouch.h"

namespace {

// Starts battles that the test server has no way to begin. A test fills in the answer a server
// would give and hands it straight to the game's own handler, or calls the method that builds the
// battle. It then enters the battle's state and looks at who stands on the field and which
// controls take touches. Each test enters the city first, as the battles are begun from there.
constexpr u16 Boss = 73;

struct ShownBosses : BattlesByTouch {
    // Counts both sides, the boss included.
    size_t fighters() { return SceneBattleProcessor::Instance()->region.GetHeroList().size(); }
};

}  // namespace

TEST_F(ShownBosses, AnEventsBossFightsTheStrongestFive) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    GetDungePlayer()->CreateACBossFakeBattle(Boss);
    ASSERT_TRUE(game.enter(State_AllianceCityBoss));
    game.run(2);
    // One boss and at most five of the player's heroes: with three heroes 4 are expected, with
    // eight 6. The type is named because min needs both arguments to have the same one.
    EXPECT_EQ(fighters(), 1 + std::min<size_t>(player->GetHeroList().size(), 5));
    EXPECT_FALSE(ActionPlayer::GetInstance()->GetNumberPlayEnabled());

    // ActionPlayer is shared by all battles, so what this one switched off must be switched on
    // again by the time the city is back.
    SceneBattleInterface::Instance()->EndBattle();
    GameStateMgr::m_pThis->PopGameState(State_AllianceCityBoss);
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_TRUE(ActionPlayer::GetInstance()->GetNumberPlayEnabled()) << "other battles show them";
}

TEST_F(ShownBosses, WhoeverStandsByABossIsSeen) {
    // Byte offset within the message at which the record of the first attendant begins.
    constexpr int Attendants = 52;
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    SandTableMonster monster{};
    monster.x = monster.y = 33;
    monster.baseId = Boss;
    monster.id = 9;
    monster.level = 10;
    MSG_RESP_SAND_TABLE_BOSS_NEW message{};
    message.hp = message.maxHP = 5000;
    message.boss = monster;
    message.attendantCount = 1;
    // The message already holds its copy of the boss, so the same variable can serve for the
    // attendant. Only place and id change; kind and level stay.
    monster.x = monster.y = 36;
    monster.id = 4;
    std::memcpy(message.bytes + Attendants, &monster, sizeof monster);
    GetDungePlayer()->Server_RespSandTableBossNew(&message);
    ASSERT_TRUE(game.enter(State_SandTableBossRaid));
    // Being in the list of heroes isn't enough: each must also get a node, which may come some
    // frames later, hence the wait.
    for (int id : {9, 4}) {
        const Hero* hero = GetDungePlayer()->GetHeroById(id);
        ASSERT_TRUE(hero);
        EXPECT_TRUE(game.runUntil([=] { return hero->node; })) << id;
    }
}

TEST_F(ShownBosses, AThemesBossIsExchanged) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // Before the battle exists there is no boss to exchange, so this call must leave the present
    // player as he is.
    GetDungePlayer()->ChangeBoss_ThemeHoly(Boss);
    EXPECT_NE(GetDungePlayer()->GetUserId(), Boss) << "nobody is shown";
    GetDungePlayer()->CreateBattle_ThemeHoly(Boss);
    ASSERT_TRUE(game.enter(State_HolyThemeBattle));
    GetDungePlayer()->ChangeBoss_ThemeHoly(63);
    // The boss keeps his id 1 within the battle, while his kind changes from 73 to 63.
    EXPECT_EQ(GetDungePlayer()->GetHeroById(1)->baseId, 63);
}

TEST_F(ShownBosses, AnEmergencyIsFoughtWithTheSavedHeroes) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // No heroes have been saved yet, so the request must not lead out of the city.
    my<Player_BossBattles>()->AttackEmergencyBossBattle(1);
    game.run(0.5f);
    EXPECT_EQ(Game::state(), State_HomeCity) << "nobody was chosen";
    MSG_RESP_EMERGENCY_BOSS_BATTLE message{};
    message.opponent = 7;
    GuildBossHero boss{};
    boss.id = 1;
    boss.baseId = Boss;
    boss.level = 20;
    boss.hp = boss.maxHP = 500;
    boss.x = boss.y = 33;
    // Assigned only after its fields are filled, as the message takes them over at this moment.
    message.boss = boss;
    my<Player_BossBattles>()->Server_RespEmergencyBossBattle(&message);
    ASSERT_TRUE(game.enter(State_EmergencyBoss));
    EXPECT_TRUE(isShown("CampBattleFrame"));
    // The battle's player takes his id from the message's opponent field.
    EXPECT_EQ(GetDungePlayer()->GetUserId(), 7);
}

TEST_F(ShownBosses, AVortexTakesItsTimeAndEndsWithTheBattle) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    WB_UndeadBoss boss{};
    boss.heroId = Boss;
    boss.level = 20;
    MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS message{};
    message.boss = boss;
    message.x = message.y = 33;
    // The boss has to be known to the manager before the battle starts in the next line.
    WorldBossMgr::m_pThis->Server_RespWorldBossUnDeadBattle(&message);
    GetDungePlayer()->Server_RespWorldBossUndeadStart();
    ASSERT_TRUE(game.enter(State_WorldBossUndead));
    ASSERT_TRUE(isShown("WorldBossUndeadBattleFrame"));
    WorldBossUndeadBattleFrame* battle = WorldBossUndeadBattleFrame::m_pThis;
    // A vortex makes the canvas with the balls take touches, and its end must release them. The
    // test checks both directions.
    battle->CreateVortex(1430, 840);
    EXPECT_TRUE(battle->Get("CanvasBalls")->IsTouchEnable());
    battle->DestroyVortex();  // in the same frame: the battle catches up after a pause
    EXPECT_FALSE(battle->Get("CanvasBalls")->IsTouchEnable());
    game.run(2);
    EXPECT_TRUE(battle->Get("CanvasVortexCDTime")->isVisible()) << "the next one is on its way";
    // This time the vortex is still there when the frame closes, so closing has to release the
    // canvas by itself.
    battle->CreateVortex(1430, 840);
    battle->Close(false);
    EXPECT_FALSE(battle->Get("CanvasBalls")->IsTouchEnable()) << "it would take the touches of the next battle";
}

TEST_F(ShownBosses, AnotherLoginLeavesTheCopyOfTheCity) {
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    // Sets the state directly, without the event's screens, so that the new login finds the player
    // in the copied city.
    GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
    game.run(1);
    game.step(180);
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
}
