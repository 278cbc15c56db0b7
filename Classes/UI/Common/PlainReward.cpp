/*
 * Finds the picture for a reward by its kind, and draws a reward as that picture with its amount.
 * ShowPlainReward takes the picture's path from PictureOf and writes into the caller's canvas.
 * Only the tap handler outlives a call.
 */
#include "Classes/UI/Common/PlainReward.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

std::string PictureOf(const TypeResInfoBig& reward) {
    if (reward.kind == GoodsKind::Item) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.id);
        return item ? item->icon.data() : "";
    }
    if (reward.kind == GoodsKind::RelicChip || reward.kind == GoodsKind::Relic) {
        const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(reward.id);
        return relic ? FormatText("icon/holy/%d.png", {relic->MarkId}) : "";
    }
    if (reward.kind == GoodsKind::Equipment) {
        const T_EquipBaseInfo* piece = StaticDB::GetEquipBaseInfo(reward.id);
        return piece ? FormatText("icon/equip/%s.png", {piece->EquipIcon.data()}) : "";
    }
    // Relies on the order of GoodsKind: whatever lies from HeroSoul to Pet is looked up as a hero
    // by its id below. Other kinds that get here count as resources, whose picture depends on the
    // kind alone.
    if (reward.kind < GoodsKind::HeroSoul || reward.kind > GoodsKind::Pet)
        return GetResIco(RewardTypeChangeResType(reward.kind));
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(reward.id);
    return hero ? GetHeroHeadIcon(*hero) : "";
}

void ShowPlainReward(D_Paths& canvas, std::string_view picture, std::string_view number, const TypeResInfoBig* reward,
                     BaseFrame* screen) {
    canvas.Visible(picture, reward);
    canvas.Visible(number, reward);
    if (!reward) return;
    canvas.Image(picture, PictureOf(*reward));
    canvas.Text(number, "%d", reward->amount);
    if (!screen) return;
    canvas.Get(picture)->SetTouchEnable(true);
    // The reward is copied because the caller's may be gone by the time of the tap. The screen is
    // kept as a pointer, so it must outlive this handler.
    canvas.Click(picture, [screen, explained = *reward] { ShowRewardPopInfo(explained, screen, 1); });
}
