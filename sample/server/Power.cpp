// The player sees the battle power grow as soon as the city and the heroes do.
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"

sample::Message sample::powerOf(const Client& client) {
    constexpr u8 BattlePower = 4;
    return amountMessage(BattlePower, client.toldPower);
}

void sample::tellPower(Client& client) {
    const int power = battlePower(client.player());
    if (std::exchange(client.toldPower, power) != power) client.send(powerOf(client));
}

TICK(power) {  // not before the client's powerTime
    const i64 now = client.server.now();
    if (client.toldPower < 0 || now <= client.powerTime) return;
    client.powerTime = now;
    sample::tellPower(client);
}

RESUME(power) { sample::tellPower(client); }
