#include "sample/server/Stores.h"

#include "sample/server/City.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

int sample::capacity(const Json::Value& building) {
    Row level = findRow(findRow(table("Building"), building["base"].asInt()), building["level"].asInt(), "Lvl");
    return level ? level->IntAttribute("Resources_Stored") : 0;
}

int sample::room(Client& client, bool isMoney) {
    int room = -amount(client, isMoney ? Money : Crystal);
    for (const Json::Value& building : client.player()["buildings"])
        if (building["base"].asInt() == (isMoney ? MoneyStorage : CrystalStorage)) room += capacity(building);
    return std::max(room, 0);
}
