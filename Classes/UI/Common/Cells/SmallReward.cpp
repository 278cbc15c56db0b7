/*
 * Fills one small reward cell: an item shows in the item control and other kinds as a plain
 * resource picture, followed by the amount and the alliance bonus, if there is one.
 */
#include "Classes/UI/Common/Cells/SmallReward.h"

#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"
#include "uitoolkit/D_ResImage.h"

void ShowSmallReward(D_Canvas& cell, const TypeResInfoBig& reward) {
    constexpr int Gap = 10;
    auto* picture = cell.Get<D_ResImage>("ImgRes");
    auto* item = cell.Get<D_ItemCanvas>("Item");
    const bool isItem = reward.kind == GoodsKind::Item;
    // Both are set on each call, or a cell used again would keep the other kind's picture.
    picture->setVisible(!isItem);
    item->setVisible(isItem);
    if (isItem)
        item->SetItem(reward.id, D_ItemCanvas::Part_Picture | D_ItemCanvas::Part_Quality);
    else
        picture->SetResID(RewardTypeChangeResType(reward.kind));
    cell.Text("Num", "%d", reward.amount);
    const int bonus = my<Player_Consortia>()->GetBossRewardBonus(reward);
    cell.Visible("NumPlus", bonus > 0);
    // NumPlus is hidden by now, so its old text doesn't matter.
    if (bonus <= 0) return;
    cell.Text("NumPlus", "(+%d)", bonus);
    PlaceAfter(cell.Get("Num"), cell.Get("NumPlus"), Gap);
}
