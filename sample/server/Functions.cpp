// Modes with opening hours of their own: here they are open until midnight, every day.
#include "sample/server/Server.h"

ANSWER(6166) {
    constexpr u8 Functions[] = {16, 21, 22}, Open = 1;
    constexpr int Day = 86400;
    const u32 left = u32(Day - client.server.now() % Day);
    sample::Message answer(6167, 1024);
    u32 count = 0;
    for (u8 function : Functions) {
        const size_t at = 16 + 8 * count++;
        answer.set<u8>(at, function).set<u8>(at + 1, Open).set<u32>(at + 4, left);
    }
    client.send(answer.set<u32>(4, count));
}
