/*
 * Keeps a weekly purse of event coins in the player's record, filled by won fights and used items
 * and emptied by payments. Reads and writes go through purse(), which puts 60 coins into a purse
 * that has none yet. Gains are told to the client at once; a payment leaves that to its caller.
 */
#include "sample/server/EventCoins.h"

#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Items.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;

static Json::Value& purse(Client& client) {
    constexpr int FirstCoins = 60;
    static const sample::Season s_week({{0, 7}}, sample::Season::RealDay);
    Json::Value& coins = s_week.kept(client.server, client.player()["eventCoins"])["coins"];
    if (coins.isNull()) coins = FirstCoins;
    return coins;
}

int sample::eventCoins(Client& client) { return purse(client).asInt(); }

bool sample::payEventCoins(Client& client, int price) {
    if (price < 0 || eventCoins(client) < price) return false;
    purse(client) = eventCoins(client) - price;
    return true;
}

void sample::tellEventCoins(Client& client) {
    constexpr u8 Coins = 1;
    client.send(Filled<MSG_CHARGESERVER_UPDATE_ACCOINS>({.value = u32(eventCoins(client)), .kind = Coins}));
}

static void add(Client& client, i64 coins) {
    // Summed in 64 bits and cut before narrowing: 999,990 and 15 more make 999,999.
    purse(client) = int(std::min<i64>(sample::eventCoins(client) + coins, 999'999));
    sample::tellEventCoins(client);
}

HEARS(eventCoins) {
    constexpr int CoinsOfFight = 5;
    if (deed == "fight.won") add(client, i64{CoinsOfFight} * count);
}

USE(28) {
    add(client, sample::worthOf(item, count));
    return true;
}
