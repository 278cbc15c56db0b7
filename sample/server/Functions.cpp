#include "sample/server/Functions.h"

std::map<int, sample::Teller>& sample::functions() {
    static std::map<int, Teller> functions;
    return functions;
}

// Modes with opening hours of their own are open until midnight here, every day.
static sample::FunctionState allDay(sample::Client& client) {
    constexpr int Day = 86400;
    return {.count = 1, .seconds = Day - client.server.now() % Day};
}
FUNCTION(16) { return allDay(client); }
FUNCTION(21) { return allDay(client); }

ANSWER(6166) {
    sample::Message answer(6167, 1024);
    size_t at = 16;
    for (const auto& [function, tell] : sample::functions()) {
        const sample::FunctionState state = tell(client);
        answer.set<u8>(at, u8(function)).set<u8>(at + 1, state.state).set<u16>(at + 2, u16(state.count));
        answer.set<u32>(at + 4, u32(state.seconds));
        at += 8;
    }
    client.send(answer.set<u32>(4, u32(sample::functions().size())));
}
