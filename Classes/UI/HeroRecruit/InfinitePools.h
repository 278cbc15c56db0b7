#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Canvas;
enum E_InfiniteOperation : int;
struct HeroInfinitePool;
struct T_ItemCustomData;
struct TypeResInfoBig;

// The possible prizes of a pool of the infinite recruitment: its items, its heroes, or in a free pool all heroes except
// the excluded ones.
std::vector<T_ItemCustomData> ContentOf(const HeroInfinitePool& pool);
std::vector<TypeResInfoBig> ItemsOf(const HeroInfinitePool& pool);  // empty for a pool of heroes
void ShowContent(D_Canvas& cell, const T_ItemCustomData& content);  // cell: from a list of the pool's content
void ChooseInfinite(int pool, E_InfiniteOperation operation);  // does nothing while the answer to a draw is awaited
void ChoosePool(size_t place, BaseFrame* screen);  // asks first, or goes on with the pool that is chosen already
std::string TitleOf(const HeroInfinitePool& pool);
int PoolsToShow();  // the chosen one alone, or all
