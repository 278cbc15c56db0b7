/*
 * Sends a wish or the claim of the box, routes the answers to Player_WishingWell, and turns the
 * rewards in the records into TypeResInfoBig.
 */
#include "Classes/Net/NetCenter/WishingWellHandler.h"

#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "Classes/Net/Message.h"

void RequestWishingWellWishing(u16 mark, u16 theme) {
    // The wish names the version of the static data it was made with.
    send(MSG_REQUEST_WISHINGWELLWISHING{
        .theme = theme, .mark = mark, .version = u16(StaticDB::GetWishingWellVersion())});
}
void RequestWishingWellRewards() { send<3604, 8>(); }

// Wish_Soul gives a hero's soul, and every other type counts as an item. The id is cut to sixteen
// bits, so it has to stay below 65536.
static TypeResInfoBig rewardOf(int type, u32 id, int count) {
    return {type == Wish_Soul ? GoodsKind::HeroSoul : GoodsKind::Item, u16(id), count};
}
TypeResInfoBig WishingWellReward::Reward() const { return rewardOf(type, id, count); }
TypeResInfoBig WishingWellGift::Reward() const { return rewardOf(type, id, amount); }

RESP(3601, WishingWellTheme, Player_WishingWell);
RESP(3603, WishingWellWishing, Player_WishingWell);
RESP(3605, WishingWellRewards, Player_WishingWell);
