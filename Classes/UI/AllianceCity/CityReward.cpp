/*
 * Shows a reward as an item cell or a picture, by its kind, and makes it explain itself on a tap.
 */
#include "Classes/UI/AllianceCity/CityReward.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"

void ShowCityReward(D_Canvas& place, const TypeResInfo& reward, BaseFrame* screen) {
    constexpr int AsItem = 1;
    const bool isItem = reward.kind == GoodsKind::Item;
    // Kinds in this range get neither the picture nor the cell here.
    const bool isHero = reward.kind >= GoodsKind::HeroSoul && reward.kind <= GoodsKind::Pet;
    place.Visible({{"ResImg", !isItem && !isHero}, {"CanvasItem", isItem}});
    if (isItem) place.Get<D_ItemCanvas>("CanvasItem")->SetItem(u16(reward.id), D_ItemCanvas::Part_Picture);
    if (!isItem && !isHero) place.Image("ResImg", "ui/res/giftbag/type_%d.png", int{reward.kind});
    place.SetTouchEnable(true);
    // The handler keeps a copy, since `reward` may be gone by the time of the tap.
    place.OnClick([screen, shown = TypeResInfoBig{u16(reward.kind), u16(reward.id), reward.amount}](D_Control*) {
        ShowRewardPopInfo(shown, screen, AsItem);
    });
}
