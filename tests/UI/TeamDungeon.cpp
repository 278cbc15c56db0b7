// Dungeons for a team of four, by touches: from the battle hall to the reward, and once more.
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Visitor.h"

using sample::Message;

namespace {

void arm(Json::Value& player) {
    player["heroes"] = Json::Value(Json::arrayValue);
    for (int mark : {1, 4, 6, 7, 9}) {
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        hero["id"] = player["heroes"].size();
        hero["base"] = 10 * mark + 7;
        hero["exp"] = 200'000;
    }
}

void chooseTeam() {
    std::array<CHeroTeamMgr::Team, 3> teams;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) teams[0].push_back(int(id));
    for (CHeroTeamMgr::Team& team : teams) team.resize(CHeroTeamMgr::Positions);
    CHeroTeamMgr::m_pThis->UpdateTeam(Team_Dungeon, teams.data(), true);
    CHeroTeamMgr::m_pThis->SetTeamDungeonTeam(1);
}

struct TeamDungeon : BattlesByTouch {
    void SetUp() override {
        arm(game.player());
        ASSERT_NO_FATAL_FAILURE(enter());
        chooseTeam();
    }
    void open() {
        TeamDungeonFrame::m_pThis->Show();
        game.run(0.5f);
    }
    int entries() { return Player_Coop::m_pThis->GetEntries(Coop_Dungeon, false); }
    bool isVisible(std::string_view path) { return game.control("TeamDungeonFrame", path)->isVisible(); }
    bool isInRoom() { return isShown("TeamDungeonFrame") && isVisible("RoomCanvas"); }
};

}  // namespace

TEST_F(TeamDungeon, AMadeRoomFillsAndBringsAReward) {
    open();
    const int before = entries(), fame = sample::amount(*game.server->player(), sample::Reputation);
    tap("TeamDungeonFrame", "#CreateCanvs");
    ASSERT_TRUE(isInRoom());
    ASSERT_TRUE(game.runUntil([&] {
        return game.control("TeamDungeonFrame", "#PlayerCanvas.Player_2.CanvasHead")->isVisible();
    })) << "neighbours come";
    tap("TeamDungeonFrame", "#BeginBattleCanvs");
    ASSERT_TRUE(game.enter(State_TeamDungeon));
    EXPECT_EQ(entries(), before - 1);
    game.run(3);
    EXPECT_GT(SceneBattleProcessor::Instance()->GetAttackHeroList().size(), 10u);
    ASSERT_TRUE(game.runUntil([&] { return isShown("TeamDungeonBattleReportFrame"); }));
    game.run(1);
    EXPECT_TRUE(game.control("TeamDungeonBattleReportFrame", "RewardCanvas.FirstReward")->isVisible());
    EXPECT_GT(sample::amount(*game.server->player(), sample::Reputation), fame);

    tap("TeamDungeonBattleReportFrame", "#ReBtn");
    ASSERT_TRUE(game.runUntil([&] { return isInRoom(); })) << "the same room once more";
    EXPECT_EQ(Game::state(), State_HomeCity);
    tap("TeamDungeonFrame", "BtnClose");
    EXPECT_TRUE(isVisible("DungeonSelectCanvas"));
    tap("TeamDungeonFrame", "BtnClose");
    EXPECT_FALSE(isShown("TeamDungeonFrame"));
}
