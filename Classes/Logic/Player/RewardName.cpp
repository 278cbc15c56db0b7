/*
 * Picks the static table that fits the reward's kind, finds a row there and turns its name id into
 * text. Items, heroes and dice are found by their id, the rest by kind alone.
 */
#include "Classes/Logic/Player/RewardName.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/Player_Res.h"

const char* GetRewardName(const TypeResInfoBig& reward) {
    // A null row gives text id 0, so an unknown id isn't dereferenced.
    const auto name = [](const auto* row, auto id) { return GetTextInfo(row ? row->*id : 0); };
    switch (reward.kind) {
        case GoodsKind::Item:
            return name(StaticDB::GetItemDBInfo(reward.id), &T_ItemInfo::NameId);
        case GoodsKind::HeroSoul:
        case GoodsKind::Hero:
        case GoodsKind::Pet:
            return name(StaticDB::GetHeroInfo(reward.id), &T_HeroInfo::NameID);
        case GoodsKind::FateDie:
            return name(StaticDB::GetPandoraDice(reward.id), &T_PandoraDice::NameId);
        default:
            return name(StaticDB::GetPlayerResInfo(RewardTypeChangeResType(reward.kind)), &PlayerResInfo::NameID);
    }
}
