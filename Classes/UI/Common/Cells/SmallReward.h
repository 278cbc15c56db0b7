#pragma once

class D_Canvas;
struct TypeResInfoBig;

// Fills a cell that has the picture "ImgRes", the item "Item" and the amount "Num". "NumPlus" behind it tells what the
// alliance's skill adds to points for the alliance.
void ShowSmallReward(D_Canvas& cell, const TypeResInfoBig& reward);
