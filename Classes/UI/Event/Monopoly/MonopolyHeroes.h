#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"

class D_HeroNewCanvas;

// Shows a hero of a duel, about whom the server tells only a few numbers; false: there is no such hero.
bool ShowHero(D_HeroNewCanvas& cell, const MonopolyRival& hero);
