// For lists: more heroes than anybody has at the stand-in server.
#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"

inline void addHeroes(int count, int firstId) {
    constexpr int Marks = 30;
    for (int i = 0; i < count; ++i) {
        auto* hero = new Hero;  // for as long as the game
        hero->SetBaseID(u16(11 + i % Marks * 10));
        hero->id = firstId + i;
        hero->level = 1 + i % 20;
        GetMainPlayer()->GetHeroList()[u32(hero->id)] = hero;
    }
}
