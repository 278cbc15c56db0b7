#pragma once

class D_Paths;
struct T_ItemInfo;

// An item's picture as the smaller cells show it, runes and inscriptions with their level and place. Their parts have
// the same names everywhere: "Quality", "ImgIcon", "PosyIcon", "LvlImg", "PosImg", "LvlLabel" and "RunesBkg".
void DrawItemParts(D_Paths& cell, const T_ItemInfo* item, bool showPicture = true,
                   bool showQuality = true);  // null: unknown
void HideItemParts(D_Paths& cell);
const char* ItemQualityColor(const T_ItemInfo* item);  // in the names of pictures; "default": none
