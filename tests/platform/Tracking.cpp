/*
 * Sends tracking notifications to a running game and checks which calls reach the application
 * layer's double. The tests set the consent or the game's state, notify, and then read told(),
 * which also empties the record, so each check sees the calls since the one before.
 */
#include <numeric>

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Track.h"
#include "tests/support/Game.h"

namespace {

struct Tracking : testing::Test {
    std::vector<std::string> told() {
        // Taking the whole list leaves it empty, so calls of other methods are dropped as well,
        // not kept for a later check.
        std::vector<std::string> calls = std::exchange(game.platform.calls, {});
        std::erase_if(calls, [](const std::string& call) { return !call.starts_with("tracking"); });
        return calls;
    }
    static void reachLevel() { NC::Notify(Track::AfNobility, std::string("af_level:3")); }
    Game game;
};

}  // namespace

TEST_F(Tracking, WaitsForTheConsentAndCarriesNoSecret) {
    ASSERT_TRUE(game.enter(State_Login));
    ChannelEventMgr::getInstance();
    reachLevel();
    EXPECT_EQ(told(), std::vector<std::string>{});
    game.enterCity();
    const std::vector<std::string> calls = told();
    const std::string all = std::accumulate(calls.begin(), calls.end(), std::string());
    EXPECT_NE(all.find("af_level:3"), all.npos) << "what was held back is told now";
    EXPECT_EQ(all.find(game.player()["key"].asString()), all.npos);
    // The double gives this as the device's address, under which the server keeps the player's
    // account.
    EXPECT_EQ(all.find("device-1"), all.npos);
}

TEST_F(Tracking, NothingLeavesTheDeviceWithoutConsent) {
    GameLogic::m_pThis->SetVecCMPDisAgree(Purpose_Analytics);
    game.enterCity();
    reachLevel();
    EXPECT_EQ(told(), std::vector<std::string>{});
    GameLogic::m_pThis->SetVecCMPAgree(Purpose_Analytics);
    reachLevel();
    EXPECT_EQ(told().size(), 1);
}

TEST_F(Tracking, ADayOfReturnIsToldOnce) {
    game.enterCity();
    // Empties the record, so that what entering the city told isn't counted.
    told();
    for (int i = 0; i < 2; ++i) NC::Notify(Track::ReturnDay, 7);
    const std::vector<std::string> calls = told();
    EXPECT_EQ(std::ranges::count_if(calls, [](auto& call) { return call.find("AFEvent(DAY7_RETENTION") != call.npos; }),
              1);
}
