// 100,000 small messages through the connection and the dispatch table, compared with copying them to the same
// handlers.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "Classes/Net/CNetClient.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "bench/Measure.h"
#include "engine/Files.h"

namespace {

constexpr int Count = 100'000;
constexpr u16 First = 50'000, Kinds = 8;

union MSG_BENCH {
    RECORD(24);
    AT(4, i32 result);
    AT(8, i32 value);
};

// Both ways of delivery end in take and add to these two. The sum makes each handler read its
// message, and the count tells receiveMessages when a burst has been handled.
i64 s_sum;
int s_handled;

void take(const MSG_BENCH* message) {
    s_sum += message->result + message->value;
    ++s_handled;
}

// The numbers must follow First without a gap and in the order of Handlers, because copyMessages
// finds a handler by id - First: 50003 leads to Bench3.
HANDLER(50000, Bench0, MSG_BENCH) { take(m); }
HANDLER(50001, Bench1, MSG_BENCH) { take(m); }
HANDLER(50002, Bench2, MSG_BENCH) { take(m); }
HANDLER(50003, Bench3, MSG_BENCH) { take(m); }
HANDLER(50004, Bench4, MSG_BENCH) { take(m); }
HANDLER(50005, Bench5, MSG_BENCH) { take(m); }
HANDLER(50006, Bench6, MSG_BENCH) { take(m); }
HANDLER(50007, Bench7, MSG_BENCH) { take(m); }
constexpr Route::Handler Handlers[Kinds] = {Bench0, Bench1, Bench2, Bench3, Bench4, Bench5, Bench6, Bench7};

std::vector<MSG_BENCH> messages() {
    std::vector<MSG_BENCH> all(Count);
    for (int i = 0; i < Count; ++i) {
        // The ids go round: message 10 gets 50002.
        all[i].head = {MSG_BENCH::kLength, u16(First + i % Kinds)};
        all[i].value = i;
    }
    return all;
}

// Stays 1 if copyMessages has not run before, and receiveMessages then reports seconds instead of
// a ratio.
double s_copySeconds = 1;

// The baseline: each message is copied into a cleared buffer of the longest size and its handler
// is called directly, without socket or dispatch table.
void copyMessages(benchmark::State& state) {
    const auto all = messages();
    double total = 0;
    for (auto _ : state)
        total += seconds([&] {
            for (const MSG_BENCH& message : all) {
                char buffer[LongestMessage] = {};
                std::memcpy(buffer, &message, sizeof message);
                Handlers[message.head.id - First](buffer);
            }
        });
    s_copySeconds = total / state.iterations();
}

// The server sends in bursts that fit into the socket's buffer, and only the client's work between the bursts is
// measured.
void receiveMessages(benchmark::State& state) {
    char folder[] = "/tmp/bench.XXXXXX";
    engine::Files::instance()->setPackage(mkdtemp(folder));
    engine::Files::instance()->setWritable(folder);
    engine::Files::instance()->write("service.json", R"({"probeHost": "127.0.0.1"})");
    // The port stays 0, so the system picks a free one at bind. getsockname reads it back for the
    // client.
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener, 1);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    NetMessage::Instance()->GameSrvConnect("127.0.0.1", ntohs(address.sin_port), [](bool) {});
    // Waits until the client's connection has arrived. From here on this function plays the server
    // through peer.
    const int peer = accept(listener, nullptr, nullptr);

    const auto all = messages();
    // 1,000 messages of 24 bytes are 24,000 bytes, and a pass takes 100 such bursts.
    constexpr int Burst = 1000;
    double total = 0;
    for (auto _ : state)
        for (int sent = 0; sent < Count; sent += Burst) {
            if (write(peer, &all[sent], Burst * sizeof all[0]) < 0) return state.SkipWithError("the connection broke");
            // Counted from the present value, since copyMessages and earlier passes have raised
            // s_handled too. One call may handle only part of a burst, so the loop goes on until
            // all have arrived, and the next burst starts with none waiting.
            const int expected = s_handled + Burst;
            while (s_handled < expected) total += seconds([] { NetMessage::Instance()->NetMessageProcess(Burst); });
        }
    state.counters["times copying"] = total / state.iterations() / s_copySeconds;
    close(peer);
    close(listener);
    NetMessage::Instance()->CloseConnect();
}

BENCHMARK(copyMessages);
BENCHMARK(receiveMessages);

}  // namespace
