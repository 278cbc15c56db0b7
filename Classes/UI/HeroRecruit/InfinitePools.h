#pragma once
#include "engine/Std.h"

class D_Canvas;
enum E_InfiniteOperation : int;
struct HeroInfinitePool;
struct T_HeroInfo;

// Whom a pool of the infinite recruitment can bring: its own heroes, or in a free one all but those left out.
std::vector<const T_HeroInfo*> HeroesOf(const HeroInfinitePool& pool);
void ShowHero(D_Canvas& cell, const T_HeroInfo* hero);  // a cell of a list of them
void ChooseInfinite(int pool, E_InfiniteOperation operation);  // unless a draw is still awaited
std::string TitleOf(const HeroInfinitePool& pool);
