// What players' relics, equipment and divinity bring into a battle, as messages tell it.
#pragma once
#include "Classes/Net/Record.h"

// What a player's holy relics bring into a battle.
struct WIRE HolyBattleData {
    struct WIRE Spirit {
        u32 id;
        i32 value;
    };
    i64 owner;
    std::array<Spirit, 120> spirits;
    std::array<u32, 7> attributes;
    u8 count;  // of the spirits
};

// What a hero's equipment does in battle.
struct EquipEffectBattleHeroData {
    struct Effect {
        u8 kind, filler;
        u16 id;
        i32 value;
    };
    u16 hero, count;
    std::array<Effect, 17> effects;
};
static_assert(sizeof(EquipEffectBattleHeroData) == 140);

using GodDemonInfo = std::array<i32, 13>;

struct DivinityBattleHeroData {
    i32 hero;
    GodDemonInfo attributes;
};
