// Wars between alliances, without their screens.
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "tests/support/Game.h"

using sample::Message;

// Checks two kinds of war through the objects that hold their data: a recorded fight for a
// territory, replayed to its end, and the power war as the server's messages describe it. The
// replay keeps an order: the watch is prepared with both sides, the game changes its state, the
// heroes of both camps enter, and then the battle starts. The power war is fed with handmade
// messages whose fields are set by byte offset, and the resulting state is read back.
struct Wars : testing::Test {
    void SetUp() override { game.enterCity(); }
    Game game;
};

// One attacker of level 60 against the monsters of lineup 1. The hero's record is copied to byte
// 92 of the message, and attackerCount has to agree with the number of records there.
static TerritoryBattleVideoEx video() {
    TerritoryBattleVideoEx video{};
    video.id = 7;
    video.seed = 5;
    video.npcLineup = 1;
    video.attackerCount = 1;
    TerritoryHero hero{};
    hero.id = 1;
    hero.baseId = 17;
    hero.level = 60;
    hero.skillLevel = 1;
    hero.position = 2;
    std::memcpy(video.bytes + 92, &hero, sizeof hero);
    return video;
}

TEST_F(Wars, AFightForATerritoryIsWatchedToItsEnd) {
    BattleWatchPlayer* player = GetBattleWatchPlayer();
    player->StartTerritoryWatch(video(), nullptr, true);
    EXPECT_EQ(player->GetAttackHeroes().size(), 1u);
    EXPECT_EQ(player->GetDefendHeroes().size(), 2u) << "monsters hold it";
    EXPECT_GT(player->GetPower(Camp_Attacker), player->GetPower(Camp_Defender));
    GameLogic::m_pThis->SetGameState(State_TerritoryWatch);
    game.run(1);
    for (int camp : {Camp_Defender, Camp_Attacker}) player->DoTerritoryHeroEnter(camp);
    SceneBattleInterface::Instance()->Start(State_TerritoryWatch);
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    ASSERT_TRUE(game.runUntil([&] { return battle->gameState; }));
    size_t left = 2;
    // Stops when no defender is alive or when the battle is over, whichever comes first. If the
    // battle ends with defenders standing, left keeps their number and the check below fails.
    ASSERT_TRUE(game.runUntil([&] {
        left = size_t(std::ranges::count_if(battle->policy.GetHeroList(Camp_Defender),
                                            [](const CBaseObject* one) { return !one->GetIsDead(); }));
        return !left || !battle->gameState;
    }));
    EXPECT_EQ(left, 0u) << "the stronger one has won";
}

TEST_F(Wars, ThePowerWarIsKnownAsTheServerTellsIt) {
    Player_PowerWar* war = Player_PowerWar::m_pThis;
    game.run(1);
    EXPECT_NE(war->GetStage(), PowerWar_None) << "the server tells it at login";
    game.receive(Message(4451, 136).set<i32>(20, 900).set<i32>(24, 600).set<u8>(32, 2).set<u8>(33, 1));
    EXPECT_EQ(std::pair(war->GetStage(), war->GetCamp()), std::pair(2, 1));
    // The 600 in the message is a span and not a point in time, so the end lies that far from now,
    // give or take two seconds.
    EXPECT_NEAR(i64(war->GetEndTime()) - ServerNow(), 600, 2);
    EXPECT_LE(war->GetInfo().next, war->GetInfo().end) << "it is never asked for after the stage";
    EXPECT_TRUE(Player_PowerWar::CheckEntry());
    game.sent();
    war->AttackPW(9005, false);
    war->AttackPW(9006, false);
    game.run(0.5f);
    EXPECT_EQ(std::ranges::count(game.sent(), 4459), 1) << "one at a time";
    // An answer with a value other than zero at byte 40 must also release the waiting attack, or
    // no further one could be made.
    game.receive(Message(4460, 45).set<u8>(40, 3));
    EXPECT_EQ(my<Player_Attack>()->GetAttackMode(), Pending_None);
    game.receive(Message(4460, 45).set<i64>(24, 9005));
    // Two messages that differ in the grade alone: 12 is taken over, and the 13 after it must
    // change nothing.
    for (u32 grade : {12, 13}) game.receive(Message(4462, 32).set<u8>(16, 1).set<u8>(17, 1).set<u32>(24, grade));
    EXPECT_EQ(war->GetInfo().grade, 12u) << "it counts once";
}
