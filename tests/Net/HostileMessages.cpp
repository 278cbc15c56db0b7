// Whatever a server sends: no handler may crash, or read or write out of bounds.
#include <random>

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "tests/support/Game.h"

using sample::Message;

// The marker is a message with a handler of its own. It is sent behind each hostile message to
// show that the client got past it.
constexpr u16 Marker = 60'000, Shortest = 4, Longest = 1024;
static bool s_markerSeen;
HANDLER(Marker, RespMarker) { s_markerSeen = true; }

namespace {

std::vector<u16> handled() {
    std::vector<u16> ids;
    for (const Route* route = Route::first; route; route = route->next) ids.push_back(u16(route->id));
    std::ranges::sort(ids);  // the order of the rows depends on the linker
    return ids;
}

// Only the bytes behind the head are filled. The id and the length stay as the constructor wrote
// them, so the message still finds its handler.
Message filled(u16 id, u16 length, const std::function<u8()>& byte) {
    Message message(id, length);
    for (size_t i = sizeof(MsgHead); i < length; ++i) message.set<u8>(i, byte());
    return message;
}

bool isInCity(const Game& game) { return game.server->player() && Game::state() == State_HomeCity; }

void returnToCity(Game& game) {
    // An open alert counts as an excuse in the test, so one left over from this message would also
    // excuse the next.
    AlertFrame::m_pThis->Close(false);
    if (isInCity(game)) return;
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, false);
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->ConnectLoginSrv();
    game.enterCity();
}

// The marker follows on the same connection, so once it is seen, the message before it has been
// gone through.
bool isHandled(Game& game, const Message& message) {
    s_markerSeen = false;
    game.server->player()->send(message);
    game.server->player()->send(Message(Marker, Shortest));
    for (int frames = 0; frames < 30 && !s_markerSeen; ++frames) game.step();  // a new day brings a lot
    return s_markerSeen;
}

}  // namespace

struct QuarterOfTheMessages : testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(HostileMessages, QuarterOfTheMessages, testing::Range(0, 4));

TEST_P(QuarterOfTheMessages, HarmsNoHandler) {
    std::mt19937 random(u32(20260101 + GetParam()));
    const auto noise = [&] { return u8(random()); };
    const auto small = [&] { return u8(random() % 4); };  // small numbers, which look like real counts and results
    Game game;
    game.enterCity();
    const std::vector<u16> ids = handled();
    // Quarter 1 takes the sorted ids at 1, 5, 9 and so on, and the four quarters together cover
    // the whole list.
    for (size_t i = size_t(GetParam()); i < ids.size(); i += 4) {
        const u16 id = ids[i];
        SCOPED_TRACE(id);
        for (const Message& message :
             {Message(id, Shortest), Message(id, Longest), filled(id, Longest, [] { return u8(0xff); }),
              filled(id, Longest, noise), filled(id, Longest, small), filled(id, u16(5 + random() % 900), noise)}) {
            const bool handled = isHandled(game, message);
            // Some messages may end the session.
            EXPECT_TRUE(handled || !isInCity(game) || AlertFrame::m_pThis->IsShow());
            returnToCity(game);
            // A fatal check inside a helper leaves only that helper, so the test has to stop by
            // itself.
            if (HasFatalFailure()) return;
        }
    }
}
