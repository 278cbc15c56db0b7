// What several screens of the newer tower defence show alike: its heroes, and the cards that a battle brings.
#pragma once
#include "Classes/DBC/StaticDB_TDHero.h"
#include "battle/EndlessEffect.h"

class D_Canvas;
class D_Paths;
class D_ScrollViewEx;

std::vector<const T_TDHero*> SortedTowerHeroes();  // all there are: the user's come first
bool IsTowerHeroOwn(const T_TDHero& hero);
int GetTowerHeroLevel(const T_TDHero& hero);  // 0: he isn't the user's

// ---- in cells
struct TowerHeroCell {
    const char *hero = "HeroNode", *camp = "ImageCamp";
};
void ShowTowerHero(D_Paths& cell, const T_TDHero& hero, const TowerHeroCell& names = {});
void ShowTowerStars(D_Paths& cell, const char* pattern, int first, const KqEffectCard& card);
KqEffectCard GetTowerStars(const EffectCards& cards, int hero);     // that a battle has brought him
int GetTowerModel(const T_TDHero& hero, const KqEffectCard& card);  // the awakened one with all his stars

void ShowFromTop(D_ScrollViewEx& column);  // what it holds has changed

// ---- cards: slots with "Canvasback" and "CanvasFront"
void TurnTowerCard(D_Canvas& slot, const KqEffectCard& card);  // its front shows
void FlyTowerCard(D_Canvas& slot);                             // what it shows flies to the button of the heroes
