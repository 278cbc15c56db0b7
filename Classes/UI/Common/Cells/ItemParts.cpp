/*
 * Draws an item into any cell that uses the common part names. DrawItemParts hides all parts,
 * shows the quality, and then takes one of two ways: runes and inscriptions go to drawRune, which
 * adds level and position, and everything else gets a plain icon. The quality's colour word serves
 * as part of a file name.
 */
#include "Classes/UI/Common/Cells/ItemParts.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "uitoolkit/D_Paths.h"

const char* ItemQualityColor(const T_ItemInfo* item) {
    constexpr const char* Colors[] = {"default", "green", "blue", "purple", "org"};
    // Quality 3 gives "purple". A null item, or a quality past the end of the table, gives
    // "default" instead of reading outside it.
    return Colors[item && item->Quality < std::size(Colors) ? item->Quality : 0];
}

void HideItemParts(D_Paths& cell) {
    cell.Visible({{"Quality", false},
                  {"ImgIcon", false},
                  {"PosyIcon", false},
                  {"LvlImg", false},
                  {"PosImg", false},
                  {"LvlLabel", false},
                  {"RunesBkg", false}});
}

static void drawRune(D_Paths& cell, const T_ItemInfo& item, bool show) {
    const T_EquipmentLvlInfo* level = StaticDB::GetConsumeItemInfo(item.Id);
    const bool isInscription = item.kind == ItemKind_Posy;
    cell.Visible({{"PosyIcon", show},
                  {"LvlImg", level && show},
                  {"LvlLabel", level && show},
                  {"PosImg", level && isInscription && show},
                  {"RunesBkg", level && !isInscription && level->owner && !level->owner->RunesType}});
    // Without a row for the level there is nothing to write on the other parts, which were hidden
    // above, so only a placeholder picture is set.
    if (!level) return cell.Image("PosyIcon", "icon/Posy/000.png");
    // An owner without a RunesType, or no owner at all, means that the icon comes from the Posy
    // folder.
    const bool isRune = level->owner && level->owner->RunesType;
    cell.Image("PosyIcon", FormatText(isRune ? "icon/Runes/%d.png" : "icon/Posy/%d.png", {level->Icon}));
    cell.Text("LvlLabel", "%d", level->level);
    if (isInscription) cell.Image("PosImg", "ui/res/hero/posy_pos_%d.png", level->position);
}

void DrawItemParts(D_Paths& cell, const T_ItemInfo* item, bool showPicture, bool showQuality) {
    constexpr u8 Best = 4;
    // A reused cell may still show the parts of the other kind, such as a rune's level under a
    // plain item, so everything is hidden first.
    HideItemParts(cell);
    // Only qualities 1 to 4 have a visible ground; 0 counts as no quality.
    cell.Visible("Quality", showQuality && item && item->Quality && item->Quality <= Best);
    cell.Image("Quality", "ui/res/bag/%s_quality.png", ItemQualityColor(item));
    if (item && (item->kind == ItemKind_Posy || item->kind == ItemKind_Rune)) return drawRune(cell, *item, showPicture);
    // An unknown item shows its placeholder even when the caller asked for no picture.
    cell.Visible("ImgIcon", !item || showPicture);
    cell.Image("ImgIcon", item ? item->icon.data() : "icon/bag/item0000.png");
}
