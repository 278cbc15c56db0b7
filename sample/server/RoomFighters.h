// Heroes of several players who fight together, as all messages of such battles tell them: numbered anew, since the
// heroes of different players have the same numbers.
#pragma once
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"
#include "sample/server/Server.h"

namespace sample {

struct RoomFighter {
    RoomPlayerHero hero;
    RoomPlayerHeroAddAttr skins;
    std::optional<RoomPlayerPet> pet{};
    std::optional<RoomPlayerArms> arms{};
};
RoomFighter roomFighter(i64 user, const Json::Value& player, const Json::Value& hero, u16 id, i32 x = 0, i32 y = 0);

u32 skillExpOfPet(const Json::Value& player, int pet);
const Json::Value& heroIn(const Json::Value& player, int id);        // null: the player doesn't have this hero
std::vector<int> strongest(const Json::Value& player, size_t most);  // heroes: a neighbour's team

}  // namespace sample
