// The relics' lottery: its free draws, and the chances that it shows.
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Draws relics straight from the sample server and holds the results against what the client
// shows. One test moves the server's clock around the waiting time that the client gives, and
// expects a free draw to be granted just after it and not just before. The other makes 20,000 paid
// draws from either lottery, tallies what lands in the player's record, and compares the shares
// with the weights of the pools.
enum E_Lottery : u8 { ForCredit = 9, ForScrolls = 10 };

Message draw(E_Lottery lottery, bool isFree) {
    return Filled<MSG_REQUEST_HOLYDRAWLOTTERY>({.kind = u8(lottery), .count = 1, .isFree = u8(isFree)});
}

struct RelicLottery : testing::Test {
    void SetUp() override { game.enterCity(); }
    Game game;
};

}  // namespace

HABIT(relics) { return asks(client, draw(ForCredit, true)); }

TEST_F(RelicLottery, IsFreeAsOftenAsThePlayerIsTold) {
    i64 now = game.server->now();
    game.server->now = [&] { return now; };
    game.player()["credit"] = 0;
    const auto draws = [this] { return asks(*game.server->player(), draw(ForCredit, true)); };
    for (int times = 0; times < 3; ++times) {
        EXPECT_TRUE(draws());
        EXPECT_FALSE(draws());
        // The client has to get the answer first, or it would still tell the waiting time from
        // before the draw.
        game.run(0.2f);
        const int wait = int(Player_Holy::m_pThis->GetFreeResidueTime());
        ASSERT_GT(wait, 1);
        // If the wait is 100 seconds, the draw is refused after 99, and the next round begins at
        // 101 with one that must be granted.
        now += wait - 1;
        EXPECT_FALSE(draws());
        now += 2;
    }
    EXPECT_EQ(game.player()["credit"].asInt(), 0);
}

TEST_F(RelicLottery, KeepsToTheChancesThatItShows) {
    constexpr int Draws = 20'000, Scroll = 3388;
    constexpr double Tolerance = 1.2;
    sample::Client asking = *game.server->player();  // a copy, whose answers the game doesn't get
    Json::Value &relics = game.player()["holyRelics"], &items = game.player()["items"];
    for (const auto& [lottery, pools] :
         {std::pair(ForCredit, StaticDB::GetHeroHolyGemList()), {ForScrolls, StaticDB::GetHeroHolyItemList()}}) {
        std::map<std::pair<int, int>, double> percent;
        for (int i = 0; i < Draws; ++i) {
            // Both start empty, so what they hold after the draw came from it, apart from the
            // scroll that is put in to pay with.
            relics = items = Json::objectValue;
            items[std::to_string(Scroll)] = 1;
            game.player()["credit"] = 1000;
            sample::answers().at(2534)(asking, draw(lottery, false));
            for (const std::string& id : relics.getMemberNames())
                percent[{relics[id]["level"].asInt() ? GoodsKind::Relic : GoodsKind::RelicChip, std::stoi(id)}] +=
                    100.0 / Draws;
            for (const std::string& id : items.getMemberNames())
                if (std::stoi(id) != Scroll) percent[{GoodsKind::Item, std::stoi(id)}] += 100.0 / Draws;
        }
        double known = 0;
        for (i32 type : pools) {
            const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
            ASSERT_TRUE(pool);
            for (const auto& [id, reward] : pool->rewards) {
                const double came = percent[{reward.RewardType, id}];
                // A weight counts hundredths of a percent, and the rewards of a pool share it
                // evenly: 2000 among 10 rewards makes 2 percent for each.
                EXPECT_NEAR(came, pool->RuleWeight / 100.0 / double(pool->rewards.size()), Tolerance)
                    << type << " " << id;
                known += came;
            }
        }
        EXPECT_NEAR(known, 100, 1e-6) << "something came that isn't shown";
    }
}
