/*
 * Finds or makes the item cell in which a layout shows goods, and hides the quality frame of goods
 * that do not keep one. PrizePicture puts a cell in the place of a drawn picture and finds it
 * again on later calls; ShowPrize fills a cell and makes it answer taps.
 */
#include "Classes/UI/Event/PrizePicture.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"

D_ItemNewCanvas& PrizePicture(D_Canvas& place, const char* picture) {
    if (auto* item = dynamic_cast<D_ItemNewCanvas*>(place.GetControl(picture))) return *item;
    constexpr auto Made = "MadePicture";
    const D_Control& drawn = *place.Get(picture);
    // The canvas is kept under its own name, so a repeated call on the same place adds no second
    // one.
    if (!place.GetControl(Made)) {
        auto* room = engine::autorelease(new D_Canvas(drawn._width(), drawn._height()));
        room->setPosition(drawn.getPosition());
        place.Append(room, Made);
        KeepAbove(place, drawn, *room);
    }
    place.HideLeftovers(
        {picture, "HeroCanvas", "SoulCanvas", "PetCanvas", "PosyCanvas", "PosyItem", "EquipCanvas", "Holy"});
    return ItemIn(*place.Get<D_Canvas>(Made));
}

void UnframeRewards(D_Canvas& row) {
    // The first missing number ends the row: with Item_1, Item_2 and Item_4, the last is not
    // reached.
    for (int n = 1; auto* place = dynamic_cast<D_Canvas*>(row.GetControl(FormatText("Item_%d", {n}))); ++n)
        if (place->isVisible()) Unframe(ItemIn(*place));
}

void Unframe(D_ItemNewCanvas& item) {
    constexpr i32 Framed[] = {ItemCell_Posy,  ItemCell_Rune, ItemCell_Pet,     ItemCell_PetEgg,
                              ItemCell_Equip, ItemCell_Holy, ItemCell_HolyChip};
    if (!std::ranges::count(Framed, item.GetItemData().kind)) item.SetQualityVisible(false);
}

void ShowPrize(D_ItemNewCanvas& item, const TypeResInfoBig& prize, BaseFrame* screen) {
    constexpr int AsPrize = 7;
    item.SetTypeResInfoBig(prize, prize.amount > 0);
    item.SetQualityVisible(false);
    // The prize is captured by copy and outlives the caller's object, but the screen is a bare
    // pointer and must still exist when the cell is tapped.
    item.SetCallback([=](D_Control*) { return ShowRewardPopInfo(prize, screen, AsPrize), true; }, true);
}
