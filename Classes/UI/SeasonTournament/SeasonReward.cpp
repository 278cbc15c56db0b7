/*
 * Fills a row's cells Item_1, Item_2 and so on with rewards. The general filler runs over them
 * first; then rewards other than items, hero souls and pets have the item control hidden and get a
 * plain picture and number.
 */
#include "Classes/UI/SeasonTournament/SeasonReward.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/PlainReward.h"
#include "uitoolkit/D_Canvas.h"

static bool isPlain(const TypeResInfoBig& reward) {
    return reward.kind != GoodsKind::Item && reward.kind != GoodsKind::HeroSoul && reward.kind != GoodsKind::Pet;
}

void ShowSeasonRewards(D_Paths& row, const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen) {
    row.Rewards("Item_%d", rewards);
    row.ForEach("Item_%d", 1, int(rewards.size()), [&](D_Canvas& place, int n) {
        const TypeResInfoBig& reward = rewards[size_t(n - 1)];
        // Set both ways, since a reused row may have hidden it for an earlier reward.
        ItemIn(place).setVisible(!isPlain(reward));
        if (!isPlain(reward)) return;
        ShowPlainReward(place, "Icon", "Num", &reward, screen);
        place.Image("Icon", "ui/res/giftbag/type_%d.png", int(reward.kind));
    });
}
