// A player sees his battle power grow as soon as his city and his heroes do.
#include "sample/server/Opponents.h"

TICK(power) {
    constexpr u8 BattlePower = 4;  // in message 1006
    if (client.toldPower < 0 || std::exchange(client.powerTime, client.server.now()) == client.server.now()) return;
    const int power = sample::battlePower(client.player());
    if (std::exchange(client.toldPower, power) != power)
        client.send(sample::Message(1006, 12).set<u8>(4, BattlePower).set<i32>(8, power));
}
