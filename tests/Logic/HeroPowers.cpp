// What heroes bring into battles: their protectors, and their divinity.
#include "Classes/Logic/ChoosePlayer.h"
#include "tests/Logic/Fight.h"

namespace {

constexpr i64 Strongest = 9040;

struct PowersInBattle : Fight {
    void SetUp() override {
        Json::Value& player = game.player();
        player["camps"]["1"]["protector"] = 12;
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        hero["id"] = 1;
        hero["base"] = 17;
        hero["exp"] = 5000;
        hero["topLevel"] = 60;
        hero["divinity"]["level"] = 4;
        Fight::SetUp();
    }
    const SceneBattleProcessor& battle() { return *SceneBattleProcessor::Instance(); }
};

}  // namespace

TEST_F(PowersInBattle, ProtectorsOfBothSidesAndDivineHeroesTakePart) {
    player->AttackPlayer(Strongest, Entrance_None, false, false);
    ASSERT_TRUE(game.enter(State_AttackCity));
    Region& region = SceneBattleProcessor::Instance()->region;
    ASSERT_TRUE(region.GetBaseProtector(player->GetUserId()));
    ASSERT_TRUE(region.GetBaseProtector(Strongest));
    EXPECT_TRUE(battle().protectorsEnabled);

    const GodDemonInfo* divine = battle().operation.GetGodDemonData(player->GetUserId(), 1);
    ASSERT_TRUE(divine);
    EXPECT_GT((*divine)[0], 0);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->ReSetTeamId(player->GetUserId());
    CBaseSoldier* hero =
        battles->PushAttackerHero(player->GetHeroById(1), region.stage.GetMapPositionByCell(30, 40, true), 0);
    ASSERT_TRUE(hero);
    SceneBattleProcessor::Instance()->PlayerHeroInit(hero);
    EXPECT_GT(hero->GetGodDemonAttr(0), 0u);
}
