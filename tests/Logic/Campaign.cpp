// A stage of the campaign from its launch to the loot, with the stand-in server.
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/CmdMgr.h"
#include "Classes/Logic/DungePlayer.h"
#include "Classes/Net/NetMessage.h"
#include "tests/Logic/Fight.h"

using sample::Message;

namespace {

struct Campaign : Fight {
    void attack(int stage) {
        player->AttackDungen(stage, false);
        ASSERT_TRUE(game.enter(State_DungeonSideBattle));
    }
};

}  // namespace

TEST_F(Campaign, AStageIsFoughtAndBringsWhatItsTableSays) {
    const T_DungenInfo& stage = *StaticDB::GetDungenInfo(1);
    const int money = player->GetMoney(), crystal = player->GetCrystal(), attempts = player->GetEctypeNum();
    ASSERT_GT(attempts, 0);
    attack(1);
    EXPECT_GE(GetDungePlayer()->GetBuildingCount(), 7);
    send(60);
    fight();
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    EXPECT_EQ(percent(), 100);
    EXPECT_EQ(player->GetDungensStar(1), 3);
    EXPECT_EQ(player->GetMoney(), money + int(stage.Gold));
    EXPECT_EQ(player->GetCrystal(), crystal + int(stage.Crystal));
    EXPECT_EQ(player->GetEctypeNum(), attempts - 1);
    EXPECT_TRUE(player->IsCanAtkDungens(2));
}

TEST_F(Campaign, OnlyOpenStagesAreFoughtAndEachBattleEndsOnce) {
    player->AttackDungen(5, false);
    game.run(0.5f);
    EXPECT_EQ(game.state(), State_HomeCity);
    EXPECT_EQ(player->GetAttackMode(), Pending_None) << "he may try another one";

    attack(1);
    send(1);
    player->FinishAttack(0);
    game.run(0.3f);
    const int attempts = player->GetEctypeNum();
    player->FinishAttack(0);
    game.run(0.3f);
    EXPECT_EQ(player->GetEctypeNum(), attempts) << "there was no second battle";
    EXPECT_FALSE(player->IsCanAtkDungens(2));
}

// The connection falls silent during the battle and is taken up again: nothing is lost, and the result comes once.
TEST_F(Campaign, ABattleOutlivesItsConnection) {
    int results = 0, takenUp = 0;
    NC::AddListener(4308, &results, [&results] { ++results; });
    game.server->answer(551, [&](sample::Client& client, const Message& request) {
        ++takenUp;
        sample::answers().at(551)(client, request);
    });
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
    fallSilent();
    game.run(3);
    EXPECT_EQ(takenUp, 2);
    EXPECT_EQ(results, 1);
    NC::RemoveListener(4308, &results);
}

TEST_F(Campaign, ANewPlayerHasHeroesAtTheirPosts) {
    ASSERT_TRUE(player->CheckBattle());
    EXPECT_EQ(player->GetBattleHeroes().size(), 2);
}
