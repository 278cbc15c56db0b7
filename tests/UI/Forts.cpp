// The alliances' war for forts: a line-up marches, fights, and is watched.
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Territory/TerritoryBattleWatchFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "tests/UI/BattlesByTouch.h"

namespace {

struct Forts : BattlesByTouch {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        const i64 begun = time(nullptr) / 3600 * 3600 + 60;
        game.server->now = [begun, first = time(nullptr)] { return begun + time(nullptr) - first; };
        Json::Value& player = game.player();
        player["heroes"] = Json::arrayValue;
        for (int id = 1; id <= 8; ++id) {
            Json::Value& hero = player["heroes"].append(Json::objectValue);
            hero["id"] = id;
            hero["base"] = 10 * id + 7;
            hero["exp"] = 400'000;
        }
        ASSERT_NO_FATAL_FAILURE(enter());
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
        ASSERT_TRUE(game.runUntil([] { return war()->GetPhase() == Territory_Running; }));
        war()->GotoTerritoryWorld();
        ASSERT_TRUE(game.runUntil([&] { return isShown("TerritoryFrame"); }));
        game.run(1);
    }
    static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }
};

}  // namespace

TEST_F(Forts, ALineUpTakesAFort) {
    war()->MyRequestTySetLineup(0, {{1, 2}, {2, 3}, {3, 4}});
    ASSERT_TRUE(game.runUntil([&] { return war()->GetTerritoryLineup(0); }));
    const int camp = war()->GetTerritoryLineup(0)->fort, target = camp == 1 || camp == 13 ? camp + 1 : camp - 1;
    war()->MyRequestTerritoryMove(0, u8(target));
    ASSERT_TRUE(game.runUntil([&] { return war()->IsTerritoryLineupMoving(0); }));
    ASSERT_TRUE(game.runUntil([&] { return war()->IsTerritoryLineupFighting(0); }));
    war()->MyRequestTerritoryWatch(u8(target));
    ASSERT_TRUE(game.enter(State_TerritoryWatch));
    ASSERT_TRUE(game.runUntil([&] { return war()->GetTerritoryFort(target)->owner == war()->GetConsortiaID(); }));
}
