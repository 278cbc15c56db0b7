#pragma once

class BaseFrame;
class D_Canvas;
class D_ItemNewCanvas;
struct TypeResInfoBig;

// The item cell of a place that has texts of its own beside it. Where the layout draws the goods itself, as a picture
// and a part for each other kind, an item cell stands in the place of that picture.
D_ItemNewCanvas& PrizePicture(D_Canvas& place, const char* picture);

// Goods without a frame; runes, pets, equipment and relics keep theirs.
void Unframe(D_ItemNewCanvas& item);
void UnframeRewards(D_Canvas& row);  // those in "Item_1", "Item_2" and so on

// What a lottery can bring, without a frame. A tap explains it over the screen.
void ShowPrize(D_ItemNewCanvas& item, const TypeResInfoBig& prize, BaseFrame* screen);
