// Heroes are drawn with the chances that the previews show, for the prices that the buttons show.
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// These numbers are sent as they are in the request's kind, so they mustn't be renumbered.
enum E_Payment { ForCredit, ForHonour, Free, ForTickets = 5 };
constexpr int Ticket = 3326, HeroCoin = 2234, Plenty = 1'000'000;

Message lanterns(E_Payment payment, int heroes) {
    return Filled<MSG_REQUEST_CREATEHERO>({.kind = u32(payment), .draws = u8(heroes)});
}

// Tests of chances let ask() draw many thousand times and compare the tally with the weights the
// game shows, while tests of prices send single requests.
struct Altar : testing::Test {
    void SetUp() override { game.enterCity(); }
    Json::Value& kept(const char* name) { return game.player()[name]; }

    // How often each hero came (false), and how many of the hero's soul stones (true).
    using Tally = std::map<std::pair<int, bool>, double>;
    Tally ask(const Message& forTen, int times) {
        sample::Client asking = *game.server->player();  // a copy, whose answers the game doesn't get
        Tally tally;
        // The soul stones are emptied once and add up over all rounds, whereas the heroes are
        // emptied before each round and counted after it.
        kept("souls").clear();
        while (times--) {
            kept("heroes").clear();
            // Refilled in each round, so that no draw fails for want of a ticket or coin.
            for (int item : {Ticket, HeroCoin}) kept("items")[std::to_string(item)] = Plenty;
            // The server's answer is called directly, found by the number of the request.
            sample::answers().at(forTen.id())(asking, forTen);
            for (const Json::Value& hero : kept("heroes")) ++tally[{hero["base"].asInt(), false}];
        }
        for (const std::string& hero : kept("souls").getMemberNames())
            tally[{std::stoi(hero), true}] = kept("souls")[hero].asInt();
        return tally;
    }

    Game game;
};

constexpr int Tens = 10'000;
// Ten thousand requests for ten make 100,000 draws, so one arrival is 0.001 percent and 500
// arrivals are 0.5. The tolerance is in points of percent, not relative to the chance.
constexpr double Percent = 100.0 / (10 * Tens), Tolerance = 1;

}  // namespace

HABIT(lanterns) { return asks(client, lanterns(Free, 1)); }

TEST_F(Altar, KeepsToTheChancesOfItsPools) {
    const Tally tally = ask(lanterns(ForTickets, 10), Tens);
    double known = 0;
    for (i32 type : StaticDB::GetHeroRecruitList()) {
        const T_HolyBonusPool* pool = StaticDB::GetHeroHolyBonusPools(u16(type));
        ASSERT_TRUE(pool);
        double share = 0;
        // RuleWeight is in hundredths of a percent and is shared evenly within the pool: 250 with
        // five heroes is 2.5 percent for the pool and 0.5 for each of them.
        for (const auto& [hero, reward] : pool->rewards) {
            const auto came = tally.find({hero, false});
            ASSERT_NE(came, tally.end()) << "nobody has seen " << hero;
            share += came->second * Percent;
            EXPECT_NEAR(came->second * Percent, pool->RuleWeight / 100.0 / double(pool->rewards.size()), Tolerance)
                << hero;
        }
        EXPECT_NEAR(share, pool->RuleWeight / 100.0, Tolerance) << "pool " << type;
        known += share;
    }
    // A hero outside the pools would take draws away from them, and the sum would stay below 100.
    EXPECT_NEAR(known, 100, 1e-6) << "somebody came who isn't shown";
}

TEST_F(Altar, KeepsToTheChancesOfTheRiversGuests) {
    constexpr u8 Ten = 10;
    Tally tally = ask(Filled<MSG_REQUEST_HEROACGET>({.draw = Ten}), Tens);
    auto* pools = my<Player_HeroPools>();
    std::map<u16, u16> weights;
    double total = 0;
    // The assignment is done first and its value is then added, so one line fills the map and the
    // total.
    for (const PoolChance& chance : pools->GetHeroAcProbability().chances())
        total += weights[chance.key] = chance.weight;
    for (const PoolReward& reward : pools->GetHeroACInfo().rewards()) {
        const bool asSouls = reward.kind == GoodsKind::HeroSoul;
        // Soul stones are tallied one by one, so they are divided by the size of a portion: 6000
        // stones in portions of 20 came 300 times. A reward that never came counts as 0.
        const double came = tally[{reward.id, asSouls}] / (asSouls ? reward.amount : 1);
        EXPECT_NEAR(came * Percent, weights[reward.key] * 100 / total, Tolerance) << reward.id;
    }
}

TEST_F(Altar, TakesSoulStonesAsTheCodexSays) {
    constexpr u16 Hero = 81, Wanted = 2;
    const T_HeroManualInfo& page = *StaticDB::GetHeroManualInfo(Hero);
    Json::Value& souls = kept("souls")[std::to_string(Hero)];
    // Exactly enough for one exchange of two: at 50 stones each, that is 100.
    souls = page.ExchangeNum * Wanted;
    const auto held = [&] { return kept("items")[std::to_string(page.Item)].asInt(); };
    const int before = held();
    const Message exchange = Filled<MSG_REQUEST_HEROMANUALEXCHANGE>({.hero = Hero, .count = Wanted});
    // The second request finds no stones left and must bring nothing, so two items are added in
    // all and not four.
    for (int i = 0; i < 2; ++i) asks(*game.server->player(), exchange);
    EXPECT_EQ(held(), before + Wanted);
    EXPECT_EQ(souls, 0);
}

TEST_F(Altar, TakesWhatTheButtonsShow) {
    auto* recruit = my<Player_HeroRecruit>();
    sample::Client& client = *game.server->player();
    // What is held is passed as a function, because it has to be read both before and after the
    // request.
    const auto price = [&](const Message& request, auto held) {
        kept("heroes").clear();
        const int before = held().asInt();
        EXPECT_TRUE(asks(client, request));
        return before - held().asInt();
    };
    kept("credit") = kept("honour") = Plenty;
    kept("items")[std::to_string(Ticket)] = Plenty;
    for (int heroes : {1, 10}) {
        EXPECT_EQ(price(lanterns(ForCredit, heroes), [&] { return kept("credit"); }),
                  recruit->GetPrivilegeHeroDrawCash(heroes));
        EXPECT_EQ(price(lanterns(ForTickets, heroes), [&] { return kept("items")[std::to_string(Ticket)]; }),
                  recruit->GetHeroDrawTickets(heroes));
    }
    int draws = 0;
    // The price in honour depends on the draws already made, and a negative one ends the loop. The
    // server counts them itself, but the game is told the new number by hand after each draw.
    for (int honour; (honour = recruit->GetHeroDrawHonor()) >= 0; recruit->SetHeroRecruitHonorNum(++draws))
        EXPECT_EQ(price(lanterns(ForHonour, 1), [&] { return kept("honour"); }), honour) << "draw " << draws + 1;
    // Makes sure that the loop has really compared several draws.
    EXPECT_GT(draws, 1);
    EXPECT_FALSE(asks(client, lanterns(ForHonour, 1))) << "there are no more today";
}

TEST(Prices, OfHeroesAreRoundedUpOnce) {
    // In the third case, ten heroes at 300 cost 2700 after 10 percent off. Three of them, at 270
    // each, are halved once more, which takes off 405 and leaves 2295. In the last case, 59.5
    // becomes 60.
    const struct {
        int each, count, percentOff, privileged, privilegePercent, price;
    } cases[] = {
        {300, 1, 0, 0, 0, 300},  {300, 10, 10, 0, 0, 2700}, {300, 10, 10, 3, 50, 2295},
        {300, 1, 10, 3, 0, 270}, {7, 10, 15, 0, 0, 60},
    };
    for (const auto& c : cases)
        EXPECT_EQ(Prices::OfHeroes(c.each, c.count, c.percentOff, c.privileged, c.privilegePercent), c.price)
            << c.price;
    EXPECT_EQ(Prices::OfHeroesInTickets(3, 10, 10), 27);
    EXPECT_EQ(Prices::OfHeroesInTickets(3, 10, 20), 25) << "a little more than 24 is 25";
    // A single draw at 20 percent off would be 2.4 tickets, which is rounded up to the full 3.
    EXPECT_EQ(Prices::OfHeroesInTickets(3, 1, 20), 3);
}
