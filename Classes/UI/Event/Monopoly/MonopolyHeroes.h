#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"

class D_HeroNewCanvas;

// A hero whom the board game tells in a few numbers, as his cell shows him; false: there is no such hero.
bool ShowHero(D_HeroNewCanvas& cell, const MonopolyRival& hero);
