// The player's side of a battle, without the battle's screen.
#pragma once
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "map/NodeManager.h"
#include "tests/support/Game.h"

// Soldiers of the player that are ready: as the game counts them, and then as the server does.
inline int soldiersAtHome() {
    int all = 0;
    for (const auto& [barracks, held] : GetMainPlayer()->GetCompleteSoldiers())
        for (const auto& [kind, count] : held) all += count;
    return all;
}
inline int soldiersAtServer(Game& game) {
    int all = 0;
    for (const Json::Value& barracks : game.player()["troops"])
        for (const Json::Value& count : barracks["ready"]) all += count.asInt();
    return all;
}

struct Fight : testing::Test {
    void SetUp() override {
        game.enterCity();
        enlist(1000);
    }
    // Gives the player soldiers through the server, because only soldiers that the server knows of count.
    void enlist(int soldiers) {
        constexpr int Barracks = 3;
        for (const Json::Value& building : game.player()["buildings"])
            if (building["base"].asInt() == Barracks)
                game.player()["troops"][building["id"].asString()]["ready"]["1"] = soldiers;
    }
    // A place at the edge of the battlefield, from which soldiers have to walk.
    Kq_Point_ edge() {
        return SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(landing.x, landing.y, true);
    }
    void sendHeroes(int count) {
        std::vector<Hero*> heroes;
        player->GetSortedHeroes(heroes);
        for (int i = 0; i < count; ++i) {
            player->BattleLayHero(heroes[i]->id);
            ASSERT_TRUE(BattleScreen::SendHero(*heroes[i], edge().x, edge().y));
        }
    }
    void send(int soldiers) {
        NodeManager* nodes = NodeManager::GetInstance();
        if (!player->IsBattleBegun()) {
            ASSERT_TRUE(player->CheckBattle());
            player->Beginbattle();
            player->BattleLayHero(player->GetBattleHeroes().front()->id);
        }
        while (soldiers--) {
            INode* node = nodes->GetNode(5000 + 1, 1);
            ASSERT_TRUE(node);
            node->setPosition({float(edge().x), float(edge().y)});
            auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(1);
            SceneBattleInterface::Instance()->AddAttackerSoldier(node, soldier);
        }
    }
    // Tells the server what was robbed, as the battle's screen does.
    void tellLoot() {
        MSG_REQUEST_GETBATTLERESOURCE request{};
        SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
        for (const auto* robbed : {&battle->GetRobMoney(), &battle->GetRobCrystal()})
            for (auto [building, amount] : *robbed) request.robbed({u32(building), amount});
        RequesGetbattleResource(request);
    }
    void fight() {
        for (int steps = 0; steps < 1700 && SceneBattleProcessor::Instance()->GetBuildingNum(Camp_Defender, false);
             ++steps) {
            game.run(0.1f);
            tellLoot();
        }
    }
    // Gives every player a relic. The opponent's relics count once the battle has begun.
    void giveRelics() {
        for (Json::Value& each : game.server->state["players"]) each["holyRelics"]["1"]["level"] = 1;
    }
    void expectTheirRelics() {
        const BattleBonus& bonus = SceneBattleProcessor::Instance()->operation;
        EXPECT_EQ(bonus.GetHolySpiritAttribute(GetChoosePlayer()->GetUserId()).hp, 60);
    }
    int percent() { return Player_Attack::GetWinFlag(player->GetFinishedBattle()->result).percent; }

    Kq_Point_ landing{33, 70};  // a cell
    Game game;
    Player* player = my<Player>();
};
