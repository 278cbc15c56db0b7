// Requests with bodies by chance: whoever sends them, the server answers or refuses them, and plays on with all others.
#include <iostream>

#include "sample/server/Alliance.h"
#include "sample/server/Fault.h"
#include "tests/chance/Dice.h"
#include "tests/chance/Play.h"
#include "tests/chance/Veteran.h"
#include "tests/support/Friend.h"

using chance::Dice;
using sample::Client;
using sample::Message;

namespace {

enum Who { New, Rich, Member, Leader };

// Mostly small numbers and players, since these name something that there is.
Message anyRequest(u16 id, Dice& dice) {
    constexpr u32 Limits[] = {127, 128, 255, 32'767, 65'535, 0x7fffffff, 0x80000000, 0xffffffff};
    constexpr u32 Players[] = {1001, 9001};  // the first of those who are played, and of their neighbours
    constexpr u16 Lengths[] = {4, 8, 12, 16, 24, 40, 104, 400, 1024};
    Message request(id, dice.of(Lengths));
    const int small = dice.of(std::array{2, 12, 100, 2000}), filled = dice.of(std::array{10, 50, 100});
    for (size_t at = 4; at + 4 <= request.bytes().size();) {
        const size_t size = dice.of(std::array{1, 2, 4});
        const u32 value = dice.hits(5)    ? dice.of(Limits)
                          : dice.hits(10) ? dice.of(Players) + u32(dice.below(40))
                                          : u32(dice.below(small));
        if (dice.hits(filled)) std::memcpy(&request.bytes()[at], &value, size);
        at += size;
    }
    return request;
}

std::string hexOf(const std::string& bytes) {
    std::string text;
    char two[3];
    for (u8 byte : bytes.substr(0, bytes.find_last_not_of('\0') + 1))
        snprintf(two, sizeof two, "%02x", byte), text += two;
    return text;
}

// Earlier requests may have led him into an alliance, or out of it.
void leadBack(Game& game, Client& client, Who who) {
    Json::Value* alliance = sample::allianceOf(client);
    if (who < Member && alliance) sample::dismiss(client.server, *alliance, client.user);
    if (who >= Member && !alliance) chance::joinAlliance(game, who == Leader);
    if (who == Leader && alliance && !sample::leads(client)) sample::lead(client.server, *alliance, client.user);
}

}  // namespace

struct RequestTest : testing::TestWithParam<std::tuple<Who, u32>> {};

TEST_P(RequestTest, EndsNobodysGame) {
    constexpr int Bodies = 3;
    const auto [who, seed] = GetParam();
    Dice dice(seed);
    Game game;
    game.enterCity();
    if (who != New) chance::makeVeteran(game, dice);
    sample::Server& server = *game.server;
    std::optional<Friend> line(std::in_place, game, "device-1");  // the player's, from now on without his game
    i64 now = server.now();
    server.now = [&now] { return now; };
    for (int round = 0; round < Bodies; ++round)
        for (const auto& [id, answer] : sample::answers()) {
            if (!server.online(line->user())) line.emplace(game, "device-1");
            leadBack(game, line->client(), who);
            const Message request = anyRequest(id, dice);
            std::cout << "seed " << seed << ": " << id << ' ' << request.bytes().size() << ' ' << hexOf(request.bytes())
                      << std::endl;
            try {
                answer(line->client(), request);
            } catch (const std::exception& fault) {
                ADD_FAILURE() << fault.what();
            }
            now += 2;
            server.step();
            line->heard();
        }
}

INSTANTIATE_TEST_SUITE_P(Sent, RequestTest,
                         testing::Combine(testing::Values(New, Rich, Member, Leader),
                                          testing::ValuesIn(chance::seeds({1}))));
