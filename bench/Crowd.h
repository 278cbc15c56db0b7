// More heroes than any player has at the stand-in server, for benches of lists.
#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"

inline void addHeroes(int count, int firstId) {
    constexpr int Marks = 30;
    for (int i = 0; i < count; ++i) {
        auto* hero = new Hero;  // kept as long as the game
        hero->SetBaseID(u16(11 + i % Marks * 10));
        hero->id = firstId + i;
        hero->level = 1 + i % 20;
        GetMainPlayer()->GetHeroList()[u32(hero->id)] = hero;
    }
}
