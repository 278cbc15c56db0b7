#pragma once
#include "engine/Std.h"

class D_Canvas;
enum E_InfiniteOperation : int;
struct HeroInfinitePool;
struct T_ItemCustomData;
struct TypeResInfoBig;

// What a pool of the infinite recruitment can bring: its things, its heroes, or in a free one all heroes but those left
// out.
std::vector<T_ItemCustomData> ContentOf(const HeroInfinitePool& pool);
std::vector<TypeResInfoBig> ItemsOf(const HeroInfinitePool& pool);  // none in a pool of heroes
void ShowContent(D_Canvas& cell, const T_ItemCustomData& content);  // a cell of a list of it
void ChooseInfinite(int pool, E_InfiniteOperation operation);  // unless a draw is still awaited
std::string TitleOf(const HeroInfinitePool& pool);
