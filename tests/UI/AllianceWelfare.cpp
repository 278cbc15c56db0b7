// What members are given for being active, and the eggs that they hatch together.
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Pet.h"
#include "Classes/Logic/Player_Welfare.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Diary.h"
#include "tests/support/Friend.h"

using sample::Client;
using sample::Message;

namespace {

struct AllianceWelfare : testing::Test {
    void SetUp() override {
        game.enterCity();
        join(me());
        ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }));
        game.run(0.5f);
    }
    Client& me() { return *game.server->player(); }
    static void join(Client& client) {
        constexpr int HearthAndHome = 2;
        sample::answers().at(2228)(client, Message(2228, 32).set<i32>(16, HearthAndHome));
    }
    Game game;
};

}  // namespace

TEST_F(AllianceWelfare, OpensBoxesForWhatWasDoneToday) {
    const DomainWelfareChestsInfo& first = *StaticDB::GetDomainWelfarePersonalChestInfo(1);
    Player_Welfare& welfare = *Player_Welfare::m_pThis;
    RequestDomainPersonalReward(1);
    game.run(0.3f);
    const int money = GetMainPlayer()->GetMoney();
    EXPECT_EQ(welfare.GetBox(1), Box_Locked);
    sample::did(me(), "fight.won", 5);
    ASSERT_TRUE(game.runUntil([&] { return welfare.GetBox(1) == Box_Ready; }));
    EXPECT_TRUE(welfare.HasReward());
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
    game.run(0.5f);
    game.tap("AllianceWelfareFrame", "CanvasMain.CanvasActivity.CanvasProgress.CanvasBox1.Image");
    game.run(0.5f);
    EXPECT_EQ(welfare.GetBox(1), Box_Taken);
    EXPECT_EQ(GetMainPlayer()->GetMoney() - money, first.rewards.front().amount);
    RequestDomainPersonalReward(1);
    game.run(0.3f);
    EXPECT_EQ(GetMainPlayer()->GetMoney() - money, first.rewards.front().amount) << "once a day";
}

TEST_F(AllianceWelfare, PaysTheSalaryThatIsShownOnceADay) {
    sample::memberOf(me())["joined"] = Json::Int64(game.server->now() - 2 * 86400);
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Salary, false);
    game.run(0.5f);
    const MSG_RESP_GUILD_SALARY_INFO due = Player_Welfare::m_pThis->GetSalary();
    ASSERT_GT(due.amount, 0u);
    ASSERT_EQ(due.kind, 3) << "a newcomer's is paid in honour";
    const i64 honour = GetMainPlayer()->GetHonorPoint();
    game.tap("AllianceWelfareFrame", "#ButtonGet");
    game.run(0.5f);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, i64(due.amount));
    EXPECT_FALSE(Player_Welfare::m_pThis->HasSalary());
    RequestDomainGuildSalaryReward();
    game.run(0.3f);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, i64(due.amount));
}

TEST_F(AllianceWelfare, AllHaveAChestWhenTheyHaveDoneEnoughTogether) {
    Friend other(game, "Mira");
    join(other.client());
    Json::Value& alliance = *sample::allianceOf(me());
    alliance["welfare"]["activity"] =
        StaticDB::GetDomainWelfareChestsInfo(u16(alliance["welfare"]["level"].asUInt()))->RequiredActivity - 1;
    Player_Welfare::m_pThis->SetHasChests(false);
    AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, false);
    game.run(0.5f);
    sample::did(other.client(), "fight.won");
    game.run(0.3f);
    EXPECT_TRUE(Player_Welfare::m_pThis->HasChests()) << "what another did counts for me";
    game.tap("AllianceWelfareFrame", "#ImageBox");
    game.run(0.5f);
    EXPECT_FALSE(Player_Welfare::m_pThis->HasChests());
}

TEST_F(AllianceWelfare, AFriendsHelpMakesAnEggHatchSooner) {
    Friend other(game, "Mira");
    join(other.client());
    Json::Value egg;
    egg["kind"] = 3;
    egg["seconds"] = 10'000;
    egg["ends"] = Json::Int64(game.server->now() + 10'000);
    me().player()["nest"].append(egg);
    RequestPetEggHatchInfo();
    game.run(0.3f);
    ConsortiaPetListFrame::m_pThis->Show(false);
    game.run(0.5f);
    game.tap("ConsortiaPetListFrame", "CanvasRankMain.ConsortiaInfoCanvs.HelpCanvs");
    game.run(0.5f);
    EXPECT_TRUE(Player_Pet::m_pThis->GetHatchInfo().isHelpAsked);
    const Message help = Message(3420, 30).set<i64>(16, GetUserId());
    other.asks(help);
    other.asks(help);
    EXPECT_EQ(game.text("ConsortiaPetListFrame", "CanvasRankMain.ConsortiaInfoCanvs.PowerLabel"), "1/10");
    EXPECT_NEAR(Player_Pet::m_pThis->GetHatchLeft(), 9500, 10) << "once, by a twentieth";
}

TEST_F(AllianceWelfare, BlessingsAreBoughtForAWhileAndBringTheLootThatTheyPromise) {
    const T_BuffInfo& blessing = *StaticDB::GetBuffInfo(1);
    Json::Value& city = sample::allianceCity(*game.server, *sample::allianceOf(me()));
    Json::Value house;
    house["id"] = 99;
    house["kind"] = 2;
    house["level"] = blessing.FrontID;
    city["buildings"].append(house);
    me().player()["allianceWealth"] = blessing.CostMoney;
    RequestDomainBuyBuffer(blessing.ID, 0);
    game.run(0.5f);
    EXPECT_GT(my<Player_Domain>()->GetDomainBuffSurplusTime(blessing.ID), 0);
    EXPECT_EQ(my<Player_Wealth>()->GetConsortiaWealth(), 0);
    EXPECT_EQ(sample::lootBonus(me()), blessing.ResourcesAddition);
    RequestDomainBuyBuffer(blessing.ID, 1);
    game.run(0.5f);
    EXPECT_EQ(my<Player_Domain>()->GetDomainBuffSurplusTime(blessing.ID), 0);
    EXPECT_EQ(sample::lootBonus(me()), 0);
}
