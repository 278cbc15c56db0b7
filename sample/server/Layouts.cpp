// A whole layout of the city comes in packets of up to 250 buildings; the last one settles it.
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/City.h"
#include "sample/server/HolyFire.h"

ANSWER(MSG_REQUEST_HOMELAYOUT) {
    constexpr int HomeLayout = 0, HolyFireLayout = 1;
    const int layout = request.layout;
    std::map<int, std::pair<int, int>> places;
    for (const auto [building, x, y] : request.places()) places[building] = {x, y};
    if (layout == HolyFireLayout) sample::arrangeFire(client, places);
    for (Json::Value& building : client.player()["buildings"]) {
        const auto place = places.find(building["id"].asInt());
        if (layout != HomeLayout || place == places.end()) continue;
        sample::place(building, place->second.first, place->second.second);
    }
    if (request.count < request.Room) client.send(sample::Filled<MSG_RESP_CHANGEBUILDINGPOS>({.layout = u8(layout)}));
}
