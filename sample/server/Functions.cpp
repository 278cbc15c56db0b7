/*
 * Gathers what each registered mode tells about itself into one answer, from a map that is created
 * on first use because FUNCTION fills it from static initialisers, whose order across files isn't
 * fixed.
 */
#include "sample/server/Functions.h"

#include "Classes/Net/NetCenter/PlayerHandler.h"

std::map<int, sample::Teller>& sample::functions() {
    static std::map<int, Teller> functions;
    return functions;
}

sample::FunctionState sample::openIn(const Season& season, int phase, const Server& server, int count) {
    const i64 wait = season.until(server, phase);
    return {.state = u8(wait ? 2 : 1), .count = count, .seconds = wait ? wait : season.phaseLeft(server)};
}

// Modes with opening hours of their own are open until midnight here, every day.
static sample::FunctionState allDay(sample::Client& client) {
    constexpr int Day = 86400;
    // At 90000 seconds this is 86400 - 3600 = 82800. At midnight it is a full day, never 0.
    return {.count = 1, .seconds = Day - client.server.now() % Day};
}
FUNCTION(Function_TeamDungeon) { return allDay(client); }
FUNCTION(Function_TeamDefend) { return allDay(client); }

ANSWER(MSG_REQUEST_FUNCTIONSTATE) {
    sample::Filled<MSG_RESP_FUNCTION_STATE> answer;
    for (const auto& [function, tell] : sample::functions()) {
        const sample::FunctionState state = tell(client);
        answer->states(
            {.type = u8(function), .open = state.state, .count = u16(state.count), .seconds = u32(state.seconds)});
    }
    client.send(answer);
}
