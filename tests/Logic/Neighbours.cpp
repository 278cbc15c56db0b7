// Other players' cities are visited and attacked.
#include "Classes/Logic/ChoosePlayer.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "tests/Logic/Fight.h"

namespace {

constexpr i64 Weakest = 9001, Strongest = 9040;

struct Neighbours : Fight {
    Json::Value& neighbour(i64 id) { return game.server->player(std::to_string(id)); }
    ChoosePlayer* other = GetChoosePlayer();
};

}  // namespace

TEST_F(Neighbours, AreStrongerOneByOneAndCanBeVisited) {
    i64 power = 0;
    for (i64 id : {Weakest, Weakest + 15, Strongest}) {
        player->VisitPlayer(id, Entrance_None);
        ASSERT_TRUE(game.runUntil([&] { return other->GetUserId() == id; }));
        EXPECT_EQ(Game::state(), State_Visit);
        EXPECT_EQ(other->GetName(), neighbour(id)["name"].asString());
        EXPECT_EQ(other->GetBuildingCount(), int(neighbour(id)["buildings"].size()));
        EXPECT_EQ(other->GetHeroList().size(), neighbour(id)["heroes"].size());
        EXPECT_GT(other->GetBattlePower(), power);
        EXPECT_FALSE(SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false)) << "nobody fights";
        power = other->GetBattlePower();
        GameLogic::m_pThis->SetGameState(State_HomeCity);
    }
}

TEST_F(Neighbours, AreRobbedOfAShareAndLeftInPeaceThen) {
    player->VisitPlayer(player->GetUserId(), Entrance_None);
    player->AttackPlayer(Weakest, Entrance_None, false, false);
    player->AttackPlayer(Strongest, Entrance_None, false, false);  // one at a time
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_EQ(other->GetUserId(), Weakest);
    EXPECT_GT(SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false), 5);

    const int theirs = neighbour(Weakest)["money"].asInt(), own = player->GetMoney();
    send(80);
    fight();
    player->FinishAttack(0);
    ASSERT_TRUE(game.runUntil([&] { return player->GetFinishedBattle()->result; }));
    const int robbed = player->GetMoney() - own;
    EXPECT_GT(robbed, 0);
    EXPECT_LE(robbed, theirs / 4);
    EXPECT_EQ(neighbour(Weakest)["money"].asInt(), theirs - robbed);

    GameLogic::m_pThis->SetGameState(State_HomeCity);
    player->AttackPlayer(Weakest, Entrance_None, false, false);
    game.run(0.5f);
    EXPECT_EQ(Game::state(), State_HomeCity) << "he is protected now";
}

TEST_F(Neighbours, AreFoundByASearchThatCostsWhatTheGameSays) {
    const int money = player->GetMoney(), price = PlunderNewFrame::GetSearchPrice();
    player->AttackPlayer(-1, Entrance_None, false, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    EXPECT_EQ(player->GetMoney(), money - price);
}
