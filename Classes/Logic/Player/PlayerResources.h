// What a feature's own resources are, as rows beside the feature:
//   static const PlayerResources s_resources({{.type = 179, .reward = 38, .held = [] { return i64(ashOf()); }}});
// Player_Res.h tells of all of them.
#pragma once
#include "engine/Std.h"

struct PlayerResource {
    enum Rule : u8 {
        Own,    // the held amount counts, and the cap
        Free,   // there is no limit
        Other,  // what the server told besides counts (GetOtherResNum); what is absent there has no limit
    };
    template <i64 Amount>
    static i64 UpTo() {
        return Amount;
    }

    u16 type;        // as E_PlayerResType
    int reward = 0;  // among rewards; 0: that is no number of its own
    int item = 0;    // the type of items that bring it; 0: none
    i64 (*held)() = nullptr;
    Rule full = Own, room = Own, pay = Own;  // whether more fits, how much, and whether it pays for something
    i64 (*cap)() = UpTo<50'000'000>;
};

class PlayerResources {
  public:
    PlayerResources(std::initializer_list<PlayerResource> resources);
    static const std::map<u16, PlayerResource>& All();  // by type
};
