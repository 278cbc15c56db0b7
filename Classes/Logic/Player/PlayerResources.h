// A feature's own resources, as rows beside the feature:
//   static const PlayerResources s_resources({{.type = 179, .reward = 38, .held = [] { return i64(ashOf()); }}});
// Player_Res.h answers questions about all resources.
#pragma once
#include "engine/Std.h"

struct PlayerResource {
    enum Rule : u8 {
        Own,    // the player's amount and its cap count
        Free,   // there is no limit
        Other,  // what the server told counts (GetOtherResNum); a resource that it didn't tell has no limit
    };
    template <i64 Amount>
    static i64 UpTo() {
        return Amount;
    }

    u16 type;        // as E_PlayerResType
    int reward = 0;  // the number among rewards; 0: none of its own
    int item = 0;    // the type of items that bring the resource; 0: none
    i64 (*held)() = nullptr;
    // full: whether more fits; room: how much; pay: whether the player can pay with it.
    Rule full = Own, room = Own, pay = Own;
    i64 (*cap)() = UpTo<50'000'000>;
};

class PlayerResources {
  public:
    PlayerResources(std::initializer_list<PlayerResource> resources);
    static const std::map<u16, PlayerResource>& All();  // by type
};
