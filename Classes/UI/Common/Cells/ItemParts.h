#pragma once

class D_Paths;
struct T_ItemInfo;

// An item's picture as the smaller cells show it; runes and inscriptions also show their level and place. The parts
// have the same names in all cells: "Quality", "ImgIcon", "PosyIcon", "LvlImg", "PosImg", "LvlLabel" and "RunesBkg".
void DrawItemParts(D_Paths& cell, const T_ItemInfo* item, bool showPicture = true,
                   bool showQuality = true);  // item null: unknown
void HideItemParts(D_Paths& cell);
const char* ItemQualityColor(const T_ItemInfo* item);  // the colour in the names of pictures; "default": no quality
