/*
 * Adds up what the player's money or crystal stores can hold, from the building table's row for
 * each store's level, and tells how much still fits.
 */
#include "sample/server/Stores.h"

#include "sample/server/City.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

int sample::capacity(const Json::Value& building) {
    Row level = findRow(findRow(table("Building"), building["base"].asInt()), building["level"].asInt(), "Lvl");
    return level ? level->IntAttribute("Resources_Stored") : 0;
}

int sample::storage(Client& client, bool isMoney) {
    int all = 0;
    for (const Json::Value& building : client.player()["buildings"])
        if (building["base"].asInt() == (isMoney ? Base_MoneyStore : Base_CrystalStore)) all += capacity(building);
    return all;
}

int sample::room(Client& client, bool isMoney) {
    // Never below 0, even if the player has more than his stores hold.
    return std::max(storage(client, isMoney) - amount(client, isMoney ? Money : Crystal), 0);
}
