// Shows tower heroes and the cards of a battle, for several screens of the Towers of the pass.
#pragma once
#include "Classes/DBC/StaticDB_TDHero.h"
#include "battle/EndlessEffect.h"

class D_Canvas;
class D_Paths;
class D_ScrollViewEx;

std::vector<const T_TDHero*> SortedTowerHeroes();  // all tower heroes, the player's own first
bool IsTowerHeroOwn(const T_TDHero& hero);
int GetTowerHeroLevel(const T_TDHero& hero);  // 0: the player doesn't have this hero

// ---- in cells
struct TowerHeroCell {
    const char *hero = "HeroNode", *camp = "ImageCamp";
};
void ShowTowerHero(D_Paths& cell, const T_TDHero& hero, const TowerHeroCell& names = {});
void ShowTowerStars(D_Paths& cell, const char* pattern, int first, const KqEffectCard& card);
KqEffectCard GetTowerStars(const EffectCards& cards, int hero);  // the stars that the battle has brought this hero
// The hero's figure, which changes as he awakens; needsStars: only once all his stars are lit.
int GetTowerModel(const T_TDHero& hero, const KqEffectCard& card, bool needsStars = false);

void ShowFromTop(D_ScrollViewEx& column);  // call after a change of the column's content

// ---- cards: slots with "Canvasback" and "CanvasFront"
void TurnTowerCard(D_Canvas& slot, const KqEffectCard& card);  // turns the card's front up
void FlyTowerCard(D_Canvas& slot);                             // the card's picture flies to the button of the heroes
