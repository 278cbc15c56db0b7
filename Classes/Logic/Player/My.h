#pragma once
#include "engine/Std.h"

class Player;
class PlayerBase;

// A feature of the signed-in player: my<Player_Hero>()->GetFirstHero(). Features keep their state in their source
// files, not in objects, so any object will do, and a screen needs the feature's own header only.
template <class Feature>
Feature* my() {
    static_assert(std::is_empty_v<Feature>);
    static Feature feature;
    return &feature;
}

template <>
Player* my<Player>();

PlayerBase* GetMainPlayer();  // the same player with what opponents have, too; null until the game has begun
i64 GetUserId();
