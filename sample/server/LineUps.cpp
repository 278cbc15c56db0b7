// Many battles begin with the heroes that the player takes along. player["lineUps"]: {game state: [heroes]}
#include "sample/server/LineUps.h"

ANSWER(4207) {
    constexpr int Room = 16;
    Json::Value heroes(Json::arrayValue);
    for (int i = 0; i < Room; ++i)
        if (const int hero = request.get<i32>(12 + 4 * i)) heroes.append(hero);
    client.player()["lineUps"][std::to_string(request.get<i32>(8))] = heroes;
}

std::vector<int> sample::sentLineUp(Client& client, int state) {
    std::vector<int> heroes;
    for (const Json::Value& hero : client.player()["lineUps"][std::to_string(state)]) heroes.push_back(hero.asInt());
    return heroes;
}
