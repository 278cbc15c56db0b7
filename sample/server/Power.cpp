// A player sees his battle power grow as soon as his city and his heroes do.
#include "sample/server/Opponents.h"

sample::Message sample::powerOf(const Client& client) {
    constexpr u8 BattlePower = 4;
    return Message(1006, 12).set<u8>(4, BattlePower).set<i32>(8, client.toldPower);
}

void sample::tellPower(Client& client) {
    const int power = battlePower(client.player());
    if (std::exchange(client.toldPower, power) != power) client.send(powerOf(client));
}

TICK(power) {
    if (client.toldPower < 0 || std::exchange(client.powerTime, client.server.now()) == client.server.now()) return;
    sample::tellPower(client);
}

RESUME(power) { sample::tellPower(client); }  // he is in his city
