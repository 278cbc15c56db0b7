// The curtain over the scene has to go even if the answer that it waits for comes late, or never.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "engine/Director.h"
#include "sample/server/Alliance.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Starts each way out of the home city, withholds or delays the server's answer, and checks that
// InterludeFrame comes down again. The table of ways feeds every test, and the fixture logs a
// player in before each one. The tests change the server's answers or its silence first, then call
// go, and then let game time pass.
constexpr i64 Neighbour = 9001;

// The request is the message whose answer a test can withhold. turnsBack marks the ways on which
// the test taps the curtain's back button.
struct Way {
    const char* name;
    u16 request;
    void (*go)();
    bool turnsBack;
};
const Way Ways[] = {
    {"Visit", 1015, [] { my<Player_Attack>()->VisitPlayer(Neighbour, Entrance_None); }, false},
    {"Stage", 1800, [] { my<Player_Attack>()->AttackDungen(1, false); }, false},
    {"Search", 1017, [] { my<Player_Attack>()->AttackPlayer(-1, Entrance_None, false); }, true},
    {"Duel", 1243, [] { my<Player_Friends>()->PlayerFriend(Neighbour, Entrance_None, false); }, true},
    {"AlliancesCity", 3501, [] { GetConsortiaPlayer()->GoToDomain(GetConsortiaPlayer()->GetConsortiaMySelf()); },
     false},
};
// GoogleTest finds this by its name and prints the way's name in failures instead of raw bytes.
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

struct Curtains : testing::TestWithParam<Way> {
    Curtains() {
        game.enterCity();
        // Only the way to the alliance's city needs an alliance. It is founded by calling the
        // server's handler directly, and the run afterwards gives the client time to learn of it.
        if (GetParam().request != 3501) return;
        const auto founds = Message(2204, 310).text(16, 31, "Lamp Lighters").text(48, 255, "Hello").set<u8>(308, 1);
        sample::answers().at(2204)(*game.server->player(), founds);
        game.run(1);
    }
    static bool isUp() { return InterludeFrame::m_pThis->IsShow(); }
    Game game;
};
// GoogleTest allows only letters, digits and underscores in these names, so a way's name may hold
// no spaces.
INSTANTIATE_TEST_SUITE_P(All, Curtains, testing::ValuesIn(Ways), [](const auto& info) { return info.param.name; });

}  // namespace

TEST_P(Curtains, GiveUpAndFreeTheNextAttack) {
    // The second round starts from what the first left, so the mode and the state have to be reset
    // each time.
    for (bool tapsItsButton : {false, true}) {
        game.server->answer(GetParam().request, nullptr);
        GetParam().go();
        game.run(1);
        engine::Director::instance()->keys().back();  // only asks whether to leave the game
        game.run(1);
        game.tap("ExitFrame", "CancelCanvs");
        // The runs so far add up to 1 + 1 + 8 = 10, when the curtain must still be up; after 25
        // more it must be gone.
        game.run(8);
        EXPECT_TRUE(isUp());
        if (tapsItsButton && GetParam().turnsBack) game.tap("InterludeFrame", "CanvasBack");
        game.run(25);
        EXPECT_FALSE(isUp());
        EXPECT_EQ(my<Player_Attack>()->GetAttackMode(), Pending_None);
        EXPECT_EQ(Game::state(), State_HomeCity);
    }
    // With the real answer back, the same way has to succeed, which shows that the abandoned tries
    // block nothing.
    game.server->answer(GetParam().request, sample::answers().at(GetParam().request));
    GetParam().go();
    EXPECT_TRUE(game.runUntil([] { return Game::state() != State_HomeCity && !isUp(); }));
}

TEST_P(Curtains, RiseWhenASilentLineIsTakenUp) {
    game.server->isSilent = true;
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Reconnecting; }));
    // The way is started while the line is down, and the server speaks again only once the client
    // is connecting. The request therefore has to outlast the break.
    GetParam().go();
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connecting; }));
    game.server->isSilent = false;
    EXPECT_TRUE(game.runUntil([] { return Game::state() != State_HomeCity && !isUp(); }));
}

TEST_P(Curtains, DoNotOutliveALogin) {
    game.server->answer(GetParam().request, nullptr);
    GetParam().go();
    game.run(1);
    game.step(180);
    EXPECT_FALSE(isUp());
    game.enterCity();
    game.run(1);
    EXPECT_FALSE(isUp());
}
