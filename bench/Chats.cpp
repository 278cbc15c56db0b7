// Ten thousand lines in each chat: the memory that they keep, and the time to scroll through the last lines.
#include <malloc.h>

#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "bench/Measure.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ScrollViewEx.h"

namespace {

// Feeds messages straight into the chat's handlers, as if they came from the server, with the chat
// window open. Ten thousand rounds come before the measuring, so that the chats are already long
// when the memory is first read. Then come ten thousand more, followed by 3,000 frames of
// scrolling. Each round brings a line to both public channels, one private letter and one frame.
constexpr double FrameTime = 1 / 30.0;
constexpr i64 Speaker = 9004;

void hear(int channel, int number) {
    MSG_RESP_GETWORLDCHAT lines{};
    lines.channel = channel;
    lines.count = 1;
    MSG_RESP_GETWORLDCHAT_TEMP line{};
    line.sender = Speaker;
    // Each line is a second later than the one before. Here time is in seconds, while write() uses
    // a value a thousand times as large.
    line.time = u32(number) + 1'600'000'000;
    ("Somebody " + std::to_string(number % 7)).copy(line.name.data(), line.name.size() - 1);
    ("Line " + std::to_string(number) + std::string(size_t(number * 7 % 90), 'm')).copy(line.text.data(), 127);
    std::memcpy(lines.bytes + 16, &line, sizeof line);
    my<Player_Chat>()->Server_RespGetWorldChat(&lines);
}

void write(int number) {
    MSG_REQUEST_SOCIAL_CHAT line{};
    // The letter goes from the same speaker to the player himself, so all letters gather in the
    // one list that is counted at the end.
    line.sender = Speaker;
    line.receiver = GetUserId();
    line.channel = Chat_Private;
    line.time = 1'600'000'000'000 + number;
    std::string("Somebody").copy(reinterpret_cast<char*>(line.bytes) + 30, 31);
    ("Letter " + std::to_string(number)).copy(reinterpret_cast<char*>(line.bytes) + 62, 127);
    my<Player_Chat>()->Server_RespChat(&line);
}

void hearAll(Game& game, int from, int count) {
    for (int i = from; i < from + count; ++i) {
        for (int channel : {Chat_World, Chat_Lan}) hear(channel, i);
        write(i);
        game.step();
    }
}

void longTalks(benchmark::State& state) {
    constexpr int Lines = 10'000, First = 10'000;
    Game game;
    game.enterCity();
    ChatFrame::m_pThis->DoExpand(true, ChatTab_World);
    hearAll(game, 0, First);
    game.requests();  // frees the test server's list of requests, which isn't the chats' memory
    const size_t held = mallinfo2().uordblks;
    double hearing = 0, scrolling = 0, slowest = 0;
    int frames = 0;
    for (auto _ : state) {
        // The numbers go on from 10,000, so these lines repeat none of the first ones. That holds
        // for a single iteration, which is what the registration asks for.
        hearing += seconds([&] { hearAll(game, First, Lines); });
        auto* view =
            dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", "#CanvasChat.CanvasWorld.ScrollViewWorld"));
        for (int i = 0; i < 3000; ++i, ++frames) {
            const double frame = seconds([&] {
                // The view moves 13 further each frame and jumps back near the start after 3,000:
                // frame 230 is at 2990, frame 231 at 3. So both small steps and long leaps are
                // measured.
                view->AdjustViewOffset({0, -float(i * 13 % 3000)});
                game.step();
            });
            scrolling += frame;
            slowest = std::max(slowest, frame);
        }
        state.counters["lines kept"] = double(view->GetContent()->GetControls().size());
    }
    game.requests();
    state.counters["letters kept"] = double(my<Player_Chat>()->GetUserChatList(Speaker)->lines.size());
    // If hearing took 50 seconds, a round would take 5 ms, which is 0.15 of a frame of 33.3 ms.
    state.counters["part of a frame, hearing"] = hearing / Lines / FrameTime;
    state.counters["part of a frame, scrolling"] = scrolling / frames / FrameTime;
    state.counters["slowest part of a frame"] = slowest / FrameTime;
    // Both are converted before subtracting, because the unsigned difference would wrap round if
    // less memory were in use than before.
    state.counters["bytes more"] = double(mallinfo2().uordblks) - double(held);
}

BENCHMARK(longTalks)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
