// A whole layout of the city comes in packets of up to 250 buildings; the last one settles it.
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "sample/server/City.h"
#include "sample/server/HolyFire.h"

ANSWER(1338) {
    constexpr int HomeLayout = 0, HolyFireLayout = 1, Room = 250;
    std::map<int, std::pair<int, int>> places;
    const int count = std::min<int>(request.get<u8>(18), Room), layout = request.get<u8>(19);
    for (int i = 0; i < count; ++i)
        places[request.get<u16>(24 + 4 * i)] = {request.get<u8>(26 + 4 * i), request.get<u8>(27 + 4 * i)};
    if (layout == HolyFireLayout) sample::arrangeFire(client, places);
    for (Json::Value& building : client.player()["buildings"]) {
        const auto place = places.find(building["id"].asInt());
        if (layout != HomeLayout || place == places.end()) continue;
        sample::place(building, place->second.first, place->second.second);
    }
    if (count < Room) client.send(sample::Filled<MSG_RESP_CHANGEBUILDINGPOS>({.layout = u8(layout)}));
}
